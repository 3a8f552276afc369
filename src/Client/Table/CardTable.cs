using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What the tables with cards share: bets and pot, turns, hands, the end of a game, and the last ten games.</summary>
public abstract class CardTable : Table
{
    /// <summary>How a seat is framed.</summary>
    public enum FrameType { NORMAL, PLAYER, TURN, FOLD, KING }

    public sealed class TableEntry(int seats) : BaseTableEntry(seats)
    {
        /// <summary>Each seat's bet in this round of betting.</summary>
        public readonly long[] PlayerK = new long[seats];
        public int Dealer = -1;

        /// <summary>The antes, and these together with all bets since.</summary>
        public long Tong, AllChipOnTable;
    }

    /// <summary>One seat's line in the account of a game. It has won or lost <see cref="MoneySave"/> + <see cref="MoneyK"/>.</summary>
    public sealed class LastMatchInfo
    {
        /// <summary>Three backs and the kind -1 until the hand is shown.</summary>
        public Game.CardInfo Cards = new() { Cards = [Helper.CardBack, Helper.CardBack, Helper.CardBack], CardType = -1 };
        public GamePlayer.GamePlayerStatus Status = GamePlayer.GamePlayerStatus.PLAY;

        /// <summary>The ante and the bets of rounds that are over, below zero.</summary>
        public long MoneySave;

        /// <summary>The bet of this round, below zero, and what was won at the end.</summary>
        public long MoneyK;

        /// <summary>As the player wrote it: to be drawn as plain text.</summary>
        public string Name = "";
        public int Self;
    }

    /// <summary>A five-seat room uses every other place of the ring of nine.</summary>
    const int SmallRoom = 5;
    const int KeptGames = 10;

    /// <summary>What a turn lasts when the server doesn't say.</summary>
    const int TurnSeconds = 12;

    /// <summary>Longer than any bet is on its way.</summary>
    const float LongestFlight = 2.5f;

    public new CardScene _SceneGame => (CardScene)base._SceneGame;
    readonly ICardTableView? _View;

    /// <summary>Payouts that wait until the last bet has reached the table.</summary>
    List<Game.RewardInfo>? _RewardData;

    /// <summary>Cards of the own hand that are known already, but still on their way to it.</summary>
    int _comes;

    /// <summary>The own hand was dealt while nobody looked: its cards need not be opened.</summary>
    protected bool _HandWasDealt = true;

    protected CardTable(CardScene scene, TableEntry data, ICardTableView? view) : base(scene, data, view) =>
        (Data, _View) = (data, view);

    public TableEntry Data { get; }

    /// <summary>Whose turn it is, -1 for nobody's.</summary>
    public int PlayerTurn { get; private set; } = -1;

    /// <summary>The highest bet of this round; 0: nobody has bet.</summary>
    public long CurRaise { get; protected set; }

    /// <summary>What a seat's bet may reach in one round.</summary>
    public long TableMaxK { get; set; }

    /// <summary>Cards in the own hand, as the server sent it last.</summary>
    public int CardCount { get; set; }

    /// <summary>The most cards that a hand can have.</summary>
    public abstract int HandSize { get; }

    /// <summary>With the card at this place a hand is complete, for now or for good.</summary>
    public bool EndsDeal(int place) => place == HandSize - 1 || place == Game.GetRoom()?.Data.StartHand - 1;

    /// <summary>The account of the running game by seat, and those of the games before, the latest first.</summary>
    public Dictionary<int, LastMatchInfo> LastGameInfo { get; private set; } = [];
    public List<Dictionary<int, LastMatchInfo>> LastGameList { get; } = [];

    /// <summary>The game's name as its analytics events begin with it.</summary>
    public abstract string EventName { get; }

    public override bool IsSeatEmpty(int seat) =>
        base.IsSeatEmpty(seat) && !(seat % 2 == 1 && GetPlayers().Length > SmallRoom && Game.GetRoom()?.Data.PlayerMax == SmallRoom);

    public override void Open(IReadOnlyDictionary<int, GamePlayer.GamePlayerData> players)
    {
        base.Open(players);
        // A game may be running.
        if (Data.Player.Count(static p => p is not null) >= 2)
            _GameStart = true;
    }

    protected override void Seated(int seat)
    {
        if (seat == GetPlayerSeat() && PlayerAt(seat) is { } own)
        {
            _SceneGame.SetTutorialData(own);
            Qel.FirebaseAT.LogEvent(EventName + "_game_start");
        }
        ShowFrame(seat);
    }

    public override void TableGamePlayer(int seat, GamePlayer.GamePlayerData player_data)
    {
        base.TableGamePlayer(seat, player_data);
        ShowFrames();
    }

    protected override void StoodUp()
    {
        _View?.HideAutoCmdUI();
        _View?.HideCmdUI();
        _SceneGame.HideLoonCardUI();
    }

    public override void Clear()
    {
        base.Clear();
        TableMaxK = -1;
    }

    public override void ClearData()
    {
        CardCount = _comes = 0;
        Data.Tong = Data.AllChipOnTable = 0;
        Array.Clear(Data.PlayerK);
        _RewardData = null;
        if (_SceneGame.GamePlayerData is { } own)
            own.Cards = null;
        UpdateKChip();
        base.ClearData();
        _View?.HideWinCmdUI();
        for (var seat = 0; seat < Data.Player.Length; seat++)
            _View?.Seat(seat)?.SetPlayerFrame(seat == GetPlayerSeat() ? FrameType.PLAYER : FrameType.NORMAL);
    }

    // ---- a new game

    public override void NewGame(int dealer, long max_k, List<PlayersTong> player_tong)
    {
        ClearData();
        _GameStart = false;
        _SceneGame.ClearHighlightScore();
        Data.Dealer = dealer;
        TableMaxK = max_k;
        SetTong(player_tong);
        _HandWasDealt = false;
        if (_SceneGame.CatchesUp)
            JoinGame();
        else
            _View?.CoTableNewGame(player_tong);
    }

    /// <summary>The game began before anybody could see it. Where nothing else is told, its cards were dealt at once.</summary>
    protected virtual void JoinGame() => ShowDealtGame();

    /// <summary>The cards lie there already.</summary>
    protected void ShowDealtGame()
    {
        _HandWasDealt = true;
        ShowRunningGame();
        ShowBackCard(Game.GetRoom()?.Data.StartHand ?? 0);
    }

    /// <summary>The game as it stands, for who comes in the middle.</summary>
    protected void ShowRunningGame()
    {
        _GameStart = true;
        UpdateKChip();
        _View?.EnterRoom();
    }

    // ---- turns

    public override void ChangeTurn(DataGameTurn d)
    {
        if (!Has(d.Seat))
            return;
        PlayerTurn = d.Seat;
        if (_GameEnded)
            return;
        _View?.LightTurn(d.Seat, GetPlayerSeat());
        if (d.Seat == GetPlayerSeat())
        {
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_TURN);
            if (Storage.GetInstance().Vibrate)
                WindowLoop.Vibrate();
            OwnTurn();
        }
        else
        {
            OthersTurn(d.Seat);
        }
        ShowFrames();
        ResetTimers();
        ShowTurn(d);
    }

    /// <summary>Frame and clock of whoever is asked for something.</summary>
    protected void ShowTurn(DataGameTurn d)
    {
        if (_View?.Seat(d.Seat) is not { } widget)
            return;
        widget.SetPlayerFrame(FrameType.TURN);
        widget.Timer(d.Seat, d.CurWait_t, d.Wait_t > 0 ? d.Wait_t : TurnSeconds);
    }

    protected virtual void OwnTurn()
    {
        // Whoever has the turn plays, whatever was shown of the deal.
        _GameStart = true;
        _View?.DoAutoCmd();
        _View?.HideAutoCmdUI();
    }

    protected virtual void OthersTurn(int seat) => _View?.HideCmdUI();

    /// <summary>Frames everybody who plays; those who wait keep what they have.</summary>
    protected void ShowFrames()
    {
        for (var seat = 0; seat < Data.Player.Length; seat++)
            if (PlayerAt(seat) is { Status: not GamePlayer.GamePlayerStatus.WAIT })
                ShowFrame(seat);
    }

    protected void ShowFrame(int seat) => _View?.Seat(seat)?.SetPlayerFrame(
        PlayerAt(seat)?.Status == GamePlayer.GamePlayerStatus.FOLD ? FrameType.FOLD
        : seat == GetPlayerSeat() ? FrameType.PLAYER
        : FrameType.NORMAL);

    void ResetTimers()
    {
        for (var seat = 0; seat < Data.Player.Length; seat++)
            if (PlayerAt(seat) is { Status: not GamePlayer.GamePlayerStatus.WAIT })
                _View?.Seat(seat)?.ResetTimer();
    }

    /// <summary>Everybody has moved: no clock runs, and no button would do anything.</summary>
    protected void EndTurns()
    {
        PlayerTurn = -1;
        ResetTimers();
        _View?.HideLight();
        _View?.HideAutoCmdUI();
        _View?.HideCmdUI();
    }

    /// <summary>What it costs a player to stand up now, where no end of the game will tell it. There only who stands up folds.</summary>
    protected virtual long LostByStanding(int seat) => 0;

    protected override long OwnStake => GetTablePlayerData() is { Status: GamePlayer.GamePlayerStatus.PLAY } ? LostByStanding(GetPlayerSeat()) : 0;

    public override void UpdatePlayerStatus(int seat, GamePlayer.GamePlayerStatus status)
    {
        var lost = status == GamePlayer.GamePlayerStatus.FOLD && PlayerAt(seat) is { Status: GamePlayer.GamePlayerStatus.PLAY } ? LostByStanding(seat) : 0;
        if (lost > 0 && seat == GetPlayerSeat())
            Game.CountGame(-lost);
        base.UpdatePlayerStatus(seat, status);
        ShowFrame(seat);
        if (status != GamePlayer.GamePlayerStatus.FOLD)
            return;
        if (LastGameInfo.TryGetValue(seat, out var line))
            (line.Status, line.MoneyK) = (status, lost > 0 ? -lost : line.MoneyK);
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_FOLD);
        _View?.FadeFold(seat);
        UpdateMaxK(seat);
    }

    protected override void Left(int seat) => UpdateMaxK(seat);

    // ---- bets

    /// <summary>Tips and gifts are paid from the chips that can be bet. Whose bet is made has nothing more to choose.</summary>
    public override void UpdatePlayerChip(int seat, long chip)
    {
        base.UpdatePlayerChip(seat, chip);
        if (Has(seat) && seat == GetPlayerSeat())
            OfferRaises();
    }

    void OfferRaises()
    {
        if (GetTablePlayerData() is { Status: GamePlayer.GamePlayerStatus.PLAY, Chip: > 0 } && (CurRaise == 0 || Data.PlayerK[GetPlayerSeat()] < CurRaise))
            _View?.OfferRaises();
    }

    public override void UpdatePlayerKChip(int seat, long chip)
    {
        if (!Has(seat))
            return;
        if (LastGameInfo.TryGetValue(seat, out var line))
            line.MoneyK = -chip;
        if (seat == GetPlayerSeat())
            OwnBet(chip);
        Data.AllChipOnTable += chip - Data.PlayerK[seat];
        Data.PlayerK[seat] = chip;
        CurRaise = Math.Max(CurRaise, chip);
        _View?.UpdatePlayerKChip(seat, chip);
    }

    /// <summary>The own bet of this round, all of it.</summary>
    protected virtual void OwnBet(long chip) { }

    /// <summary>Redraws all bets, and finds the highest anew.</summary>
    public void UpdateKChip()
    {
        CurRaise = Data.PlayerK.Max();
        _View?.UpdateKChip();
    }

    /// <summary>
    /// What a seat's bet may reach when this seat no longer counts: the second-largest of bet and stack together. Everybody else at the
    /// table counts, also who waits or has folded.
    /// </summary>
    protected void UpdateMaxK(int without)
    {
        var stakes = new long[Data.Player.Length];
        for (var seat = 0; seat < stakes.Length; seat++)
            if (seat != without && PlayerAt(seat) is { } player)
                stakes[seat] = Data.PlayerK[seat] + player.Chip;
        TableMaxK = CalMaxK(stakes);
        OfferRaises();
    }

    public static long CalMaxK(ReadOnlySpan<long> stakes)
    {
        long first = 0, second = 0;
        foreach (var stake in stakes)
            if (stake > first)
                (first, second) = (stake, first);
            else if (stake > second)
                second = stake;
        return second;
    }

    // ---- the account of a game

    /// <summary>Opens the account of a game with these antes in its pot.</summary>
    protected void SetTong(List<PlayersTong> antes)
    {
        LastGameInfo = [];
        for (var seat = 0; seat < Data.Player.Length; seat++)
            if (PlayerAt(seat) is { Status: not GamePlayer.GamePlayerStatus.WAIT } player)
                AddNewLastMatchData(seat, player, antes.Find(ante => ante.seat == seat)?.tong ?? 0);
        Data.Tong = Data.AllChipOnTable = antes.Sum(static ante => (long)ante.tong);
    }

    void AddNewLastMatchData(int seat, GamePlayer.GamePlayerData player, long ante)
    {
        var own = seat == GetPlayerSeat();
        LastGameInfo[seat] = new()
        {
            Name = $"{player.FirstName} {player.LastName}", Status = player.Status, Self = own ? 1 : 0, MoneySave = -ante, MoneyK = -Data.PlayerK[seat],
        };
        if (own)
            OwnGame();
    }

    /// <summary>The own player takes part in a game.</summary>
    protected virtual void OwnGame() { }

    /// <summary>Enters the hands that are shown, and what everybody has won.</summary>
    /// <param name="changes">The rows tell what the game has brought everybody, bets and all, and the own one counts for the visit; else what is paid out.</param>
    protected void EnterResults(Dictionary<int, Game.CardInfo> info, List<Game.RewardInfo> win_data, bool changes)
    {
        foreach (var (seat, hand) in info)
            if (LastGameInfo.TryGetValue(seat, out var line) && hand.Cards.Count > 0)
                line.Cards = hand;
        foreach (var reward in win_data)
        {
            if (LastGameInfo.TryGetValue(reward.Seat, out var line))
                line.MoneyK = (changes ? 0 : line.MoneyK) + reward.Chip;
            if (changes && IsPlayerSited && reward.Seat == GetPlayerSeat())
                Game.CountGame(reward.Chip);
        }
    }

    void KeepLastGame()
    {
        if (LastGameInfo.Count == 0)
            return;
        LastGameList.Insert(0, LastGameInfo);
        if (LastGameList.Count > KeptGames)
            LastGameList.RemoveAt(KeptGames);
    }

    // ---- hands

    /// <summary>
    /// A dealt card has reached its seat. Whoever watches sees the game begin with the first one, a player with the last of the own
    /// hand.
    /// </summary>
    public void CardLanded(int place, int seat)
    {
        var own = _SceneGame.GamePlayerData;
        if (own is null)
            _GameStart = !_GameEnded;
        else if (seat == GetPlayerSeat())
        {
            _comes = Math.Max(0, _comes - 1);
            if ((_GameEnded || !_SceneGame.Squeezes || !Storage.GetInstance().LoonCard) && place < own.CardShowBackup.Length)
                own.CardShowBackup[place] = true;
            if (EndsDeal(place))
                _GameStart = !_GameEnded;
        }
    }

    /// <summary>The own hand has come. Before the deal has shown it, it stays hidden.</summary>
    public virtual void ConsoleShowCard(Game.CardInfo cards)
    {
        if (_SceneGame.GamePlayerData is not { } own)
            return;
        own.Cards = cards;
        if (!_GameStart)
            return;
        if (_HandWasDealt)
            for (var i = 0; i < cards.Cards.Count && i < own.CardShowBackup.Length; i++)
                own.CardShowBackup[i] = true;
        _HandWasDealt = false;
        ShowCard();
    }

    /// <summary>So many backs in front of everybody who plays.</summary>
    protected void ShowBackCard(int cards)
    {
        for (var seat = 0; seat < Data.Player.Length; seat++)
            if (PlayerAt(seat) is { Status: not GamePlayer.GamePlayerStatus.WAIT })
                for (var place = 0; place < cards; place++)
                    _View?.Seat(seat)?.ShowCardBack(place);
    }

    /// <summary>Another card is dealt to who plays. The server may name it before it has landed.</summary>
    protected void CardComes()
    {
        if (GetTablePlayerData() is { Status: GamePlayer.GamePlayerStatus.PLAY })
            _comes++;
    }

    /// <summary>The own hand, with those cards open that the player has opened. It stays as it is while another card is on its way to it.</summary>
    public void ShowCard()
    {
        if (_comes == 0 && GetTablePlayerData()?.Cards is { } hand)
            _View?.Seat(GetPlayerSeat())?.ShowCard(hand, false);
    }

    public virtual void PlayerShowCard(int seat, Game.CardInfo card)
    {
        if (!Has(seat))
            return;
        _View?.Seat(seat)?.ShowCard(card, true);
        _View?.ShowOpenCardEffect(seat);
        _View?.HideWinCmdUI();
    }

    // ---- the end of a game

    /// <summary>Marks the game as ended and shows the hands, unless there is only the one of a winner whom nobody called.</summary>
    protected void ShowHands(Dictionary<int, Game.CardInfo> info)
    {
        _GameStart = false;
        _GameEnded = true;
        if (info.Count > 1)
            foreach (var (seat, hand) in info)
                _View?.Seat(seat)?.ShowCard(hand, true);
        EndTurns();
    }

    /// <summary>The game is over for the own player: nothing is left to squeeze, and it joins the last ones.</summary>
    protected void Finish()
    {
        Storage.GetInstance().LoonCardTutorial = false;
        _SceneGame.HideLoonCardUI();
        KeepLastGame();
        Qel.FirebaseAT.LogEvent($"{EventName}_game_finish");
    }

    /// <summary>Pays out, at once or as soon as the last bet has reached the table.</summary>
    protected void PayOut(List<Game.RewardInfo> win_data)
    {
        if (_View is not { ChipsFly: true })
        {
            ShowEndGame(win_data);
            return;
        }
        _RewardData = win_data;
        // Should a bet never arrive, the winner is paid all the same.
        Later(LongestFlight, ChipsLanded);
    }

    /// <summary>The last flying bet has arrived. A payout that waited for it begins, once.</summary>
    public void ChipsLanded()
    {
        if (_RewardData is not { } held || !_GameEnded)
            return;
        _RewardData = null;
        ShowEndGame(held);
    }

    protected abstract void ShowEndGame(List<Game.RewardInfo> win_data);
}
