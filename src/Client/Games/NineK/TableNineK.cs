namespace Velmora.Client;

/// <summary>A NineK table: two rounds of betting in rooms that begin with two cards, one where three are dealt at once.</summary>
public sealed class TableNineK(CardScene scene, CardTable.TableEntry data, ITableNineKView? view) : CardTable(scene, data, view)
{
    public enum CmdType { FOLD, CHECK, CALL, RAISE }

    public const int Seats = 9;

    /// <summary>In rooms of this cost payouts take their time.</summary>
    public const int SlowRoom = 20;

    /// <summary>
    /// When the pot is paid out, in seconds from the game's end: once it has gathered, the winners' piles lie there, then one after the
    /// other leaves. The server begins the next game by the same times.
    /// </summary>
    public readonly record struct Payouts(float First, float Each)
    {
        public const float Gathered = 1.5f;

        public static Payouts In(int cost) => cost == SlowRoom ? new(5.6f, 2) : new(2.6f, 1);

        /// <summary>Counted from when the pot has gathered; behind the last one, the table is cleared.</summary>
        public float Leaves(int number) => First + Each * number;
    }

    readonly ITableNineKView? _View = view;

    /// <summary>The own player takes part in the running game, and it isn't over for him.</summary>
    bool _plays;

    /// <summary>The running game began before this table stood here, and its books are still to be opened.</summary>
    bool _Joins = true;

    public override string EventName => "ninek";
    public override int HandSize => 3;

    // ---- the course of a game

    public override void NewGame(int dealer, long max_k, List<PlayersTong> player_tong)
    {
        _Joins = false;
        base.NewGame(dealer, max_k, player_tong);
    }

    public override void ClearData()
    {
        base.ClearData();
        _plays = false;
    }

    /// <summary>The game as it stands, for a player who joins it: bets by seat, dealer and maximum.</summary>
    public void UpdateTableData(Dictionary<int, int> player_k, int dealer, long max_k)
    {
        foreach (var (seat, bet) in player_k)
        {
            if (!Has(seat))
                continue;
            Data.PlayerK[seat] = bet;
            if (PlayerAt(seat) is not { } player)
                continue;
            _View?.Seat(seat)?.SetData(player);
            ShowFrame(seat);
            if (seat == GetPlayerSeat())
                _SceneGame.SetTutorialData(player);
        }
        Data.Dealer = dealer;
        TableMaxK = max_k;
        if (_Joins)
        {
            // Nobody has told what was paid in: an ante by everybody who plays.
            var cost = Game.GetRoom()?.Data.Cost ?? 0;
            SetTong([.. Enumerable.Range(0, Seats).Where(seat => PlayerAt(seat) is { Status: not GamePlayer.GamePlayerStatus.WAIT }).Select(seat => new PlayersTong { seat = seat, tong = cost })]);
            Data.AllChipOnTable += Data.PlayerK.Sum();
        }
        else
        {
            // What was paid in holds these bets.
            foreach (var (seat, line) in LastGameInfo)
                (line.MoneySave, line.MoneyK) = (line.MoneySave + Data.PlayerK[seat], -Data.PlayerK[seat]);
            Data.Tong -= Data.PlayerK.Sum();
        }
        _Joins = false;
        ShowRunningGame();
        ShowBackCard(CardCount > 0 ? CardCount : Game.GetRoom()?.Data.StartHand ?? 0);
    }

    /// <summary>Who comes back learns from the own hand how many cards everybody has.</summary>
    public override void ConsoleShowCard(Game.CardInfo cards)
    {
        if (_GameStart && _HandWasDealt)
            ShowBackCard(cards.Cards.Count);
        base.ConsoleShowCard(cards);
    }

    protected override void OthersTurn(int seat)
    {
        if (GetTablePlayerData() is { Status: GamePlayer.GamePlayerStatus.PLAY, Chip: > 0 })
            _View?.ShowAutoCmdUI();
        base.OthersTurn(seat);
    }

    // ---- the own result

    protected override void OwnGame() => _plays = true;

    protected override void StoodUp()
    {
        base.StoodUp();
        CountOwnGame();
    }

    /// <summary>All that was paid in, and won, counts for the visit when the game ends, or the player stands up in it.</summary>
    void CountOwnGame()
    {
        if (!_plays)
            return;
        _plays = false;
        Game.CountGame(OwnResult);
    }

    /// <summary>All that was paid in, below zero, and what was won at the end.</summary>
    long OwnResult => LastGameInfo.Values.Where(static line => line.Self == 1).Sum(static line => line.MoneySave + line.MoneyK);

    protected override long OwnStake => _plays && GetTablePlayerData() is { Status: GamePlayer.GamePlayerStatus.PLAY } ? -OwnResult : 0;

    // ---- the end of a round, and of a game

    /// <summary>
    /// The first of two rounds of betting is over. The view gathers the bets as they lie there; in the books they are in the pot at
    /// once, so that no bet of the next round is taken for one of this.
    /// </summary>
    public void EndFirstRound(List<long> chips, long maxk)
    {
        TableMaxK = maxk;
        EndTurns();
        CardComes();
        _View?.ShowEndRound(chips);
        foreach (var (seat, line) in LastGameInfo)
            (line.MoneySave, line.MoneyK) = (line.MoneySave - Data.PlayerK[seat], 0);
        Array.Clear(Data.PlayerK);
        UpdateKChip();
    }

    /// <summary>The hands that are shown, and the payouts, the main winner's first.</summary>
    public void GameEnd(Dictionary<int, Game.CardInfo> info, List<Game.RewardInfo> win_data)
    {
        var won = IsPlayerSited && win_data.Count > 0 && win_data[0].Seat == GetPlayerSeat();
        if (!won && GetTablePlayerData() is { Status: GamePlayer.GamePlayerStatus.PLAY })
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_POINT_OTHER);
        EnterResults(info, win_data, changes: false);
        CountOwnGame();
        ShowHands(info);
        if (won && info.Count == 1)
            _View?.ShowWinCmdUI();
        PayOut(win_data);
        Finish();
    }

    protected override void ShowEndGame(List<Game.RewardInfo> win_data)
    {
        _View?.ShowEndGame(win_data);
        Later(Payouts.Gathered + Payouts.In(Game.GetRoom()?.Data.Cost ?? 0).Leaves(win_data.Count), ClearData);
    }

    public void PlayerTalk(string cmd, string gender, bool allin) => _View?.PlayTalk(cmd, gender, allin);

    // ---- what the player does

    public Stakes Stakes => GetTablePlayerData() is { } own ? new(CurRaise, Data.PlayerK[GetPlayerSeat()], own.Chip, TableMaxK) : default;

    public void SendFold() => Play(CmdType.FOLD);

    public void SendCheck()
    {
        if (CurRaise == 0)
            Play(CmdType.CHECK);
    }

    public void SendCall() => Play(CmdType.CALL);

    /// <summary>Adds so many chips to the own bet. When the highest bet can't rise any more, it is a call.</summary>
    public void SendRaise(long raise)
    {
        if (CurRaise == TableMaxK)
            SendCall();
        else
            Play(CmdType.RAISE, Math.Min(raise, TableMaxK));
    }

    static void Play(CmdType cmd, long chip = 0) => GameNetwork.Line?.SendPlayerPlay((int)cmd, chip);
}
