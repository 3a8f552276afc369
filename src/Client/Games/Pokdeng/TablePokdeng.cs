namespace Velmora.Client;

/// <summary>A Pokdeng table: everybody bets against the bank, which the house holds or a king in a seat of his own.</summary>
public sealed class TablePokdeng(CardScene scene, CardTable.TableEntry data, ITablePokdengView? view) : CardTable(scene, data, view)
{
    public enum CmdType { RAISE, HIT, STAY }

    public const int Seats = 10, KingsSeat = 9;

    readonly ITablePokdengView? _View = view;
    readonly TableChoices _choices = SceneGameData.Choices;

    /// <summary>The bank has its cards, or they are on their way.</summary>
    bool _dealt;

    public override string EventName => "pokdeng";
    public override int HandSize => 3;

    /// <summary>Nobody sits down in the king's place by himself.</summary>
    public override bool IsSeatEmpty(int seat) => seat != KingsSeat && base.IsSeatEmpty(seat);

    protected override bool IsSeen(GamePlayer.GamePlayerData player) => player.UserName != "bot_auto";

    bool HouseDeals => PlayerAt(KingsSeat) is null;

    // ---- coming and going

    /// <summary>Three cards lie before everybody until the server tells how many there are.</summary>
    public override void Open(IReadOnlyDictionary<int, GamePlayer.GamePlayerData> players)
    {
        base.Open(players);
        for (var seat = 0; seat < Seats && _GameStart; seat++)
            if (PlayerAt(seat) is not null)
                _View?.ShowBacks(seat, HandSize);
    }

    public override void TableGamePlayer(int seat, GamePlayer.GamePlayerData player_data)
    {
        base.TableGamePlayer(seat, player_data);
        _SceneGame.AllowKing(seat != KingsSeat);
    }

    protected override void StoodUp()
    {
        base.StoodUp();
        _SceneGame.AllowKing(false);
    }

    protected override void Left(int seat)
    {
        base.Left(seat);
        // The house plays on with the king's cards.
        if (seat == KingsSeat && BankPlays)
            _View?.ShowBacks(KingsSeat, Game.GetRoom()?.Data.StartHand ?? 0);
    }

    /// <summary>The bet. A king's hand is played to its end without him.</summary>
    protected override long LostByStanding(int seat) => Data.PlayerK[seat];

    bool BankPlays => _dealt && !_GameEnded;
    bool OwnBankPlays => BankPlays && IsPlayerSited && GetPlayerSeat() == KingsSeat;

    protected override bool HasStake => OwnBankPlays || base.HasStake;

    /// <summary>The bank wins the bet as many times as its hand says. What a king's own hand will bring nobody knows.</summary>
    protected override string StakeText => OwnBankPlays ? Const.TXT_STAKE_BANK : Const.TXT_STAKE_POKDENG;

    /// <summary>The game as it stands, for a player who joins it. Bets and the own hand follow.</summary>
    public void UpdateTableData(Dictionary<int, int> hands)
    {
        _GameStart = _HandWasDealt = _dealt = hands.Count > 0;
        for (var seat = 0; seat < Seats; seat++)
            _View?.ShowBacks(seat, hands.GetValueOrDefault(seat));
    }

    // ---- the course of a game

    /// <summary>No seat deals here.</summary>
    public override void NewGame(int dealer, long max_k, List<PlayersTong> player_tong)
    {
        base.NewGame(-1, max_k, player_tong);
        if (IsPlayerSited && GetPlayerSeat() != KingsSeat)
            _SceneGame.AllowKing(true);
    }

    public override void ClearData()
    {
        base.ClearData();
        _dealt = false;
    }

    /// <summary>Cards come after the bets.</summary>
    protected override void JoinGame() { }

    public void BetTurn(DataGameTurn d)
    {
        if (!IsPlayerSited || _View?.ShowBetUI() != true || d.Seat != GetPlayerSeat())
            return;
        _View.LightTurn(d.Seat, GetPlayerSeat());
        ShowTurn(d);
    }

    public void DealCard()
    {
        _dealt = true;
        EndOwnTurn();
        if (!_SceneGame.CatchesUp)
        {
            _View?.DealCard();
            return;
        }
        ShowDealtGame();
        if (HouseDeals)
            _View?.ShowBacks(KingsSeat, Game.GetRoom()?.Data.StartHand ?? 0);
    }

    /// <summary>The server has bet for who did not.</summary>
    protected override void OwnBet(long chip)
    {
        if (!_GameStart)
            EndOwnTurn();
    }

    /// <summary>The own bet is made, or it is too late for it; or the third card has been taken. No button would do anything now.</summary>
    void EndOwnTurn()
    {
        _View?.HideCmdUI();
        _View?.HideLight();
        if (!IsPlayerSited)
            return;
        _View?.Seat(GetPlayerSeat())?.ResetTimer();
        ShowFrame(GetPlayerSeat());
    }

    /// <summary>A choice can be made ahead while those who sit before the own seat play. With eight or nine in two cards there is none.</summary>
    protected override void OthersTurn(int seat)
    {
        if (seat < GetPlayerSeat() && GetTablePlayerData() is { Status: GamePlayer.GamePlayerStatus.PLAY, Chip: > 0 } own && !(own.Cards is { } hand && Helper.IsPok(hand)))
            _View?.ShowAutoCmdUI();
        base.OthersTurn(seat);
    }

    public void PlayerHit(int seat)
    {
        if (!Has(seat))
            return;
        // The bank draws last, and the house without a turn.
        if (seat == KingsSeat)
            EndTurns();
        if (seat == GetPlayerSeat())
        {
            EndOwnTurn();
            if (_SceneGame.CatchesUp)
                _HandWasDealt = true;
            else
                CardComes();
        }
        _View?.DealOneCard(seat);
    }

    public override void PlayerShowCard(int seat, Game.CardInfo card)
    {
        // Everybody sees them: there is nothing left to squeeze.
        if (IsPlayerSited && seat == GetPlayerSeat())
            _SceneGame.HideLoonCardUI();
        base.PlayerShowCard(seat, card);
    }

    /// <summary>The hands that are shown, the bank's among them, and what everybody has won or lost.</summary>
    public void GameEnd(Dictionary<int, Game.CardInfo> info, List<Game.RewardInfo> win_data)
    {
        EnterResults(info, win_data, changes: true);
        ShowHands(info);
        if (info.Count > 1 && HouseDeals && info.TryGetValue(KingsSeat, out var hand))
            _View?.ShowDealerCard(hand);
        PayOut(win_data);
        Finish();
    }

    protected override void ShowEndGame(List<Game.RewardInfo> win_data) => _View?.ShowEndGame(win_data);

    // ---- what the player does

    /// <summary>The last own bet at this table, 0 before the first.</summary>
    public long TableLastRaise => _choices.Raise;

    /// <summary>What can be bet. Who has fewer chips than the smallest bet has no choice.</summary>
    public (long Min, long Max) BetLimits => Game.GetRoom()?.Data is { } room ? (room.Cost, Math.Min(GetTablePlayerData()?.Chip ?? 0, room.CostMax / 10)) : default;

    public void SendRaise(long raise)
    {
        if (!IsPlayerSited || GameNetwork.Line is not { } line)
            return;
        EndOwnTurn();
        line.SendPlayerPlay((int)CmdType.RAISE, raise);
        _choices.Raise = raise;
    }

    public void SendSame() => SendRaise(TableLastRaise);
    public void Send2Time() => SendRaise(Math.Min(BetLimits.Max, 2 * TableLastRaise));

    public void SendHit() => Send(CmdType.HIT);
    public void SendStay() => Send(CmdType.STAY);

    /// <summary>Nothing else tells that the server has heard who stays.</summary>
    void Send(CmdType cmd)
    {
        if (!IsPlayerSited || GameNetwork.Line is not { } line)
            return;
        _View?.HideCmdUI();
        line.SendPlayerPlay((int)cmd, 0);
    }
}
