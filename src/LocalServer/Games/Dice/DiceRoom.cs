namespace Velmora.LocalServer;

public sealed class DiceSeat(int number, Player player) : Seat(number, player)
{
    /// <summary>Of this round, in their order.</summary>
    public readonly List<(int Field, long Chips)> Bets = [];
}

/// <summary>
/// Hilo and TaoPuPla: everybody bets against the bank while the clock runs, then the dice are shown. The waits are as long as what the
/// client draws.
/// </summary>
public class DiceRoom(int id, Table table, Contents contents, Random random, DiceRules rules) : GameRoom<DiceSeat>(id, table, contents, random)
{
    const double Opening = 2.5, ChipsAreHome = 9.6, Pause = 1.4;
    const int BettingTime = 15;
    /// <summary>For bets that are still on their way when the client's clock has run out.</summary>
    const double Patience = 0.5;
    /// <summary>More can nobody tap, and all must fit into one message.</summary>
    const int MostBets = 200;
    const int KingsPlace = 0, KingsStakes = 1000;

    readonly Queue<int[]> _rolls = new(Enumerable.Range(0, 12).Select(_ => Roll(random)));
    readonly long[] _steps = [.. contents.BetSteps[table.Game].Where(step => step >= table.Cost).Take(5)];
    Kings? _kings;
    Phase _phase;
    TimeSpan _opened;

    Kings Kings => _kings ??= new(this, KingsPlace, KingsStakes);
    bool IsOpen => GameRunning && _phase == Phase.Betting;
    /// <summary>Who sits down now still plays this round.</summary>
    bool TakesPlayers => GameRunning && _phase != Phase.Shown;
    protected override bool StacksCount => TakesPlayers;

    enum Phase { Opening, Betting, Shown }

    /// <summary>The last ones, the newest at the end.</summary>
    public IEnumerable<int[]> Rolls => _rolls;

    /// <summary>While no person holds the bank, a computer player does.</summary>
    public bool KeepsKing { get; init; } = random.Next(3) == 0;

    // Coming and going

    public override IEnumerable<int> Places => Enumerable.Range(1, Table.SeatCount - 1);
    public override int MostBots => 14;
    protected override int FewestPlayers => 1;
    protected override Contents.Talking Talk => Contents.DiceTalk;

    /// <summary>Any free seat will do, the first ones stand around the table. Where bets of somebody who has gone lie, nobody sits yet.</summary>
    protected internal override int? PlaceFor(Player player, int number)
    {
        if (LeftBy(player) is { } left)
            return left.Number;
        var free = Places.Where(place => !Seats.ContainsKey(place) && Players.All(seat => seat.Number != place || seat.Bets.Count == 0)).ToList();
        return free.Contains(number) && !player.IsComputer ? number : free.Count > 0 ? free[0] : null;
    }

    /// <summary>The seat with his bets of this round, if he stood up and comes back while they are open.</summary>
    DiceSeat? LeftBy(Player player) => IsOpen ? Players.Find(seat => seat.Player == player && seat.IsLeft && seat.Bets.Count > 0) : null;

    protected override DiceSeat NewSeat(int number, Player player)
    {
        if (LeftBy(player) is not { } left)
            return new(number, player) { Status = TakesPlayers ? SeatStatus.PLAY : SeatStatus.WAIT };
        left.IsLeft = false;
        return left;
    }

    protected override void Sat(Seat seat)
    {
        if (TakesPlayers && !Players.Contains(seat))
            Players.Add((DiceSeat)seat);
        base.Sat(seat);
    }

    protected override void Stood(Seat seat) => Kings.Forget(seat);

    protected override void Entered(Player player)
    {
        Kings.TellList(player);
        player.Send("SC_GAME_HISTORY_HILO", ("history", _rolls));
        if (IsOpen)
            player.Send("SC_GAME_STATUS_HILO",
                ("downs", Stakes(field => Players.Exists(seat => seat.Bets.Exists(bet => bet.Field == field)))),
                ("Seat", 0), ("CurWait_t", Math.Min((int)Math.Ceiling((Clock.Now - _opened).TotalSeconds), BettingTime)), ("Wait_t", BettingTime));
    }

    protected override void Settle()
    {
        base.Settle();
        Kings.Change();
        if (KeepsKing)
            Kings.Invite();
    }

    // A round

    protected override void Begin()
    {
        _phase = Phase.Opening;
        foreach (var seat in Players)
            seat.Bets.Clear();
        Tell("SC_GAME_START", ("dealer", -1), ("max_k", 0), ("player_tong", Array.Empty<Fields>()));
        Next(Opening, Open);
    }

    void Open()
    {
        _phase = Phase.Betting;
        _opened = Clock.Now;
        Tell("SC_GAME_TURN", ("Seat", 0), ("CurWait_t", 0), ("Wait_t", BettingTime));
        foreach (var seat in Players.Where(seat => seat.IsBot && seat != Kings.King))
        {
            var written = Written?.Moves(seat.Number).Select(move => (1.0, int.Parse(move[1]), long.Parse(move[2]))).ToList() ?? [];
            foreach (var (at, field, chips) in written.Count > 0 ? written : DiceBot.Bets(seat.Chip, _steps, rules, _rolls.LastOrDefault(), BettingTime, Random))
                Meanwhile(at, () => Bet(seat, field, chips));
        }
        Next(BettingTime + Patience, Show);
    }

    protected override void Play(Seat seat, string message, Fields values)
    {
        if (message == "CS_PLAYER_PLAY")
            Bet((DiceSeat)seat, values.Int("cmd"), values.Long("chip"));
        else if (message == "CS_PLAYER_KING_REGISTER" && Kings.Register(seat) is { } refusal)
            seat.Player.Send("SC_DIALOG", ("message", refusal));
    }

    void Bet(DiceSeat seat, int field, long chips)
    {
        if (!IsOpen || !IsHere(seat) || seat.Status != SeatStatus.PLAY || seat == Kings.King || seat.Bets.Count == MostBets
            || field < 0 || field >= rules.Fields.Count || chips < Table.Cost || chips > seat.Chip)
            return;
        seat.Pay(chips);
        seat.Bets.Add((field, chips));
        Tell("SC_PLAYER_DOWN", ("dice_type", field), ("seat", seat.Number), ("chip", chips));
        TellChip(seat);
    }

    void Show()
    {
        _phase = Phase.Shown;
        Kings.Hold(DiceRules.Rolls.Max(roll => Players.Sum(seat => Back(seat, roll) - seat.Paid)));
        var dice = Written?.Dice is { Length: 3 } written ? written
            : Players.Find(seat => seat.Player.LosesAlways) is { } loser ? Enumerable.Range(0, 30).Select(_ => Roll(Random)).MinBy(roll => Back(loser, roll))!
            : Roll(Random);
        _rolls.Enqueue(dice);
        if (_rolls.Count > 15)
            _rolls.Dequeue();

        var results = new Dictionary<Player, long>();
        var bank = 0L;
        foreach (var seat in Players.Where(seat => seat.Bets.Count > 0))
        {
            var back = Back(seat, dice);
            var won = back - seat.Paid;
            bank -= won;
            seat.Paid = 0;
            if (IsHere(seat))
                Give(seat, back);
            else
                // who still watches is told when the chips are home
                seat.Player.Chip += back;
            results[seat.Player] = results.GetValueOrDefault(seat.Player) + won;
        }
        var king = Kings.King;
        if (king != null)
        {
            results[king.Player] = Kings.Collect(bank);
            bank -= results[king.Player];
        }
        House += bank;

        var end = new Fields(("dice", dice), ("rewards", Stakes(field => rules.Factor(field, dice) > 0).ToArray()), ("flag", false));
        foreach (var person in People)
            person.Send("SC_GAME_END_HILO", end.And(("chip", results.GetValueOrDefault(person))));
        king?.Player.Send("SC_KING_MONEY", ("amount", results[king.Player]));
        foreach (var (player, won) in results)
            Reward(player, won);
        Next(ChipsAreHome, BringHome);
    }

    void BringHome()
    {
        foreach (var seat in Seated)
            Land(seat);
        foreach (var player in People.Concat(Players.Select(seat => seat.Player)).Distinct())
            player.AddChip(0);
        End(Pause);
    }

    /// <summary>What a roll gives back to a seat: each stake that has won, and its gain.</summary>
    long Back(DiceSeat seat, int[] dice) =>
        seat.Bets.Sum(bet => rules.Factor(bet.Field, dice) is > 0 and var factor ? bet.Chips + (long)(bet.Chips * factor) : 0);

    /// <summary>What lies on some of the fields. A field that has won is told without bets, too: it lights up.</summary>
    IEnumerable<Fields> Stakes(Func<int, bool> chosen) =>
        from field in Enumerable.Range(0, rules.Fields.Count)
        where chosen(field)
        select new Fields(("dice_type", field), ("bonus", 0), ("seats",
            (from seat in Players
             let bets = seat.Bets.Where(bet => bet.Field == field).Select(bet => bet.Chips).ToArray()
             where bets.Length > 0
             select new Fields(("seat", seat.Number), ("amounts", bets))).ToArray()));

    static int[] Roll(Random random) => [random.Next(1, 7), random.Next(1, 7), random.Next(1, 7)];
}
