namespace Velmora.Client;

/// <summary>A Kang table: five hands, a pile to draw from, and the discard that can be claimed.</summary>
public sealed partial class TableKang(CardScene scene, CardTable.TableEntry data, ITableKangView? view) : CardTable(scene, data, view)
{
    public enum CmdType { KANG, DRAW, DISCARD, LAI }

    public const int Seats = 5;

    readonly ITableKangView? _View = view;
    readonly int[] _held = new int[Seats];
    int _LastSeatTurn = -1, _KangSeat = -1, _EndState = -1;
    bool _offersWithoutHand;

    public override string EventName => "kang";

    /// <summary>Five, and one that was drawn.</summary>
    public override int HandSize => 6;

    public LaiInfo Lai { get; set; } = new();

    /// <summary>The rank that can be claimed, 0 for none. Who pays for it must still be there: he may have gone while the table was loading.</summary>
    public int Claimable => PlayerAt(Lai.seat) is { Status: GamePlayer.GamePlayerStatus.PLAY } ? Lai.card : 0;

    /// <summary>The same seat has the turn again: it has drawn, and can only discard.</summary>
    public bool IsSecondTurn { get; private set; }

    /// <summary>-1 is any seat: the server chooses.</summary>
    public override bool IsSeatEmpty(int seat) => seat == -1 ? !IsPlayerSited : base.IsSeatEmpty(seat);

    // ---- the course of a game

    /// <summary>Hands of this round, also those of players who have gone since.</summary>
    public int Hands { get; private set; }

    public static int StartHand => Game.GetRoom()?.Data.StartHand ?? 5;

    /// <summary>How many cards the player there holds, also while the deal is still being shown.</summary>
    public int HeldBy(int seat) => _held[seat];

    /// <summary>Who comes in the middle of a game is told how many cards everybody holds.</summary>
    public void DoHandSeat(int seat, int count)
    {
        if (!Has(seat))
            return;
        _held[seat] = count;
        _View?.ShowBacks(seat, count);
    }

    public override void NewGame(int dealer, long max_k, List<PlayersTong> player_tong)
    {
        Array.Fill(_held, StartHand);
        Hands = player_tong.Count > 0 ? player_tong.Count : GetPlayers().Count(static player => player is { Status: GamePlayer.GamePlayerStatus.PLAY });
        base.NewGame(dealer, max_k, player_tong);
    }

    protected override void JoinGame()
    {
        base.JoinGame();
        _View?.TakeHands(Hands);
    }

    /// <summary>Who would pay for the open discard has gone: nobody can claim it any more.</summary>
    protected override void Left(int seat)
    {
        base.Left(seat);
        if (Lai.card == 0 || Lai.seat != seat)
            return;
        Lai = new();
        _View?.CloseDiscard();
        _View?.OfferAnew();
    }

    public override void ClearData()
    {
        (_LastSeatTurn, _KangSeat, _EndState, _offersWithoutHand) = (-1, -1, -1, false);
        Lai = new();
        base.ClearData();
    }

    public override void ChangeTurn(DataGameTurn d)
    {
        if (!Has(d.Seat))
            return;
        IsSecondTurn = d.Seat == _LastSeatTurn;
        _LastSeatTurn = d.Seat;
        base.ChangeTurn(d);
    }

    /// <summary>What can be done depends on the hand. It comes behind the turn when a player comes back in the middle of his own.</summary>
    public override void ConsoleShowCard(Game.CardInfo cards)
    {
        base.ConsoleShowCard(cards);
        if (!_offersWithoutHand || PlayerTurn != GetPlayerSeat() || _GameEnded)
            return;
        _offersWithoutHand = false;
        _View?.DoAutoCmd();
    }

    protected override void OwnTurn()
    {
        _offersWithoutHand = GetTablePlayerData()?.Cards is null;
        base.OwnTurn();
    }

    /// <summary>A stake for the winner.</summary>
    protected override long LostByStanding(int seat) => Math.Min(PlayerAt(seat)?.Chip ?? 0, Game.GetRoom()?.Data.Cost ?? 0);

    /// <summary>Between two games nobody holds cards.</summary>
    protected override long OwnStake => GetTablePlayerData()?.Cards is null ? 0 : base.OwnStake;

    /// <summary>The stake still lies at his seat: it is taken at the end.</summary>
    public override long ChipsOutside => base.ChipsOutside - AtStake;

    /// <summary>Who has gone while the table was loading had drawn his card all the same.</summary>
    public void PlayerHit(int seat)
    {
        if (!Has(seat))
            return;
        _held[seat]++;
        Lai = new();
        _View?.CloseDiscard();
        Moved(seat);
        if (seat == GetPlayerSeat() && !_SceneGame.CatchesUp)
            CardComes();
        _View?.DealOneCard(seat);
    }

    /// <summary>The server has taken the own move: until the next turn no button would do anything.</summary>
    void Moved(int seat)
    {
        if (seat == GetPlayerSeat())
            _View?.HideCmdUI();
    }

    /// <summary>A rank that is open already stays at the cost of who discarded it first.</summary>
    public void PlayerDiscard(int seat, List<int> cards)
    {
        if (!Has(seat) || cards.Count == 0)
            return;
        _held[seat] -= cards.Count;
        Moved(seat);
        _View?.PlayerDiscard(seat, cards);
        var rank = Helper.CardToTypeKang(cards[0]);
        if (Lai.card != rank)
            Lai = new() { seat = seat, card = rank };
        if (Claimable == 0)
            _View?.CloseDiscard();
    }

    public void PlayerShowLai(int seat, int hua_seat, int chip)
    {
        _View?.PlayerShowLai(seat, hua_seat, chip);
        if (!IsPlayerSited)
            return;
        if (seat == GetPlayerSeat())
            Game.CountChips(chip);
        if (hua_seat == GetPlayerSeat())
            Game.CountChips(-chip);
    }

    /// <summary>The hands that are shown, and what everybody has won or lost, the winner first.</summary>
    public void GameEnd(Dictionary<int, Game.CardInfo> info, List<Game.RewardInfo> win_data, int kang_seat, int end_state)
    {
        (_KangSeat, _EndState) = (kang_seat, end_state);
        if (win_data.Count > 0 && win_data[0].Seat != GetPlayerSeat() && GetTablePlayerData() is { Status: GamePlayer.GamePlayerStatus.PLAY })
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_POINT_OTHER);
        EnterResults(info, win_data, changes: true);
        ShowHands(info);
        PayOut(win_data);
        Finish();
    }

    protected override void ShowEndGame(List<Game.RewardInfo> win_data) => _View?.ShowEndGame(win_data, _KangSeat, _EndState, Claimable > 0 ? Lai.seat : -1);

    // ---- what the player does

    public static void SendKang() => Send(CmdType.KANG, []);
    public static void SendDraw() => Send(CmdType.DRAW, []);

    /// <param name="card">Places in the own hand.</param>
    public static void SendDiscard(int[] card) => Send(CmdType.DISCARD, card);
    public static void SendLai(int[] card) => Send(CmdType.LAI, card);

    static void Send(CmdType cmd, int[] card) => GameNetwork.Line?.SendPlayerPlayCards((int)cmd, card);
}
