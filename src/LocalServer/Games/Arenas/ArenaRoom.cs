namespace Velmora.LocalServer;

/// <summary>How long everything takes, in seconds. It follows from the client's clips.</summary>
/// <param name="Begin">The introduction of the two.</param>
/// <param name="Opens">From its start until bets are open.</param>
/// <param name="Entry">From a round's start to its first move.</param>
/// <param name="Odds">From the last move of a round to new odds.</param>
/// <param name="Break">From the last move of the first two rounds to the next round.</param>
/// <param name="Result">From the last move of all to the result.</param>
/// <param name="Landing">From there until the winnings have landed.</param>
/// <param name="End">From the last move of all to the next pair.</param>
/// <param name="Slack">By how much a newcomer sees every move later than the others.</param>
public sealed record Pace(double Begin, double Opens, double Entry, double Odds, double Break, double Result, double Landing, double End, double Slack);

/// <summary>
/// A room with one or more rings, where fights follow one another whether or not anybody watches. The two kinds of fights have the
/// same messages, each under names of its own; what differs stands in ChickenRoom and BoxingRoom.
/// </summary>
public abstract partial class ArenaRoom : Room
{
    const int Rounds = 3, FullHp = 100;

    int _run;

    protected ArenaRoom(int id, Table table, Contents contents, Random random, int arenas) : base(id, table, contents, random) =>
        Arenas = [.. Enumerable.Range(0, arenas).Select(index => new Arena(index))];

    public IReadOnlyList<Arena> Arenas { get; }
    /// <summary>Late or missing results, and phases that are too short.</summary>
    public Faults Faults { get; init; } = new();

    // What the two kinds write

    /// <summary>What their messages end with.</summary>
    protected abstract string Kind { get; }
    protected abstract Pace Pace { get; }
    protected abstract IReadOnlyList<Attack> Attacks { get; }
    /// <summary>All moves of a round together.</summary>
    protected abstract (double Least, double Most) RoundLength { get; }

    /// <summary>The next two, with everything that messages tell about them.</summary>
    protected abstract (Fields Red, Fields Blue) Pair(Arena arena);

    /// <summary>The whole fight as it stands, in the order that the client needs: to a newcomer, or to everybody when it begins.</summary>
    protected abstract void Describe(Player? to, Arena arena);

    protected abstract void TellMoves(Player? to, Arena arena);

    protected virtual void Ended(Arena arena) { }

    // One fight after another

    /// <summary>The fights of several rings are shifted, so that there is always something to bet on. They have been going on for a while.</summary>
    public void Open()
    {
        Begin();
        Clock.Advance(Cycle);
    }

    double Cycle => Pace.Begin + Rounds * (Pace.Entry + RoundLength.Least) + (Rounds - 1) * Pace.Break + Pace.End;

    void Begin()
    {
        foreach (var arena in Arenas)
            Later(arena.Index * Cycle / Arenas.Count, () => Begin(arena));
    }

    /// <summary>Unless the room has begun anew by then.</summary>
    void Later(double seconds, Action step)
    {
        var run = _run;
        Clock.After(seconds, () =>
        {
            if (run == _run)
                step();
        });
    }

    void Begin(Arena arena)
    {
        arena.Bets.Clear();
        arena.Told.Clear();
        arena.Moves = [];
        arena.Winner = null;
        arena.Leads = Story.Tell(Random);
        arena.Odds = Story.Start;
        (arena.RedHp, arena.BlueHp) = (FullHp, FullHp);
        (arena.Red, arena.Blue) = Pair(arena);
        BeginPhase(arena, 0, Pace.Begin);
        Describe(null, arena);
        if (Pace.Opens == 0)
            TellOpen(arena, true);
        else
            Later(Pace.Opens, () => TellOpen(arena, true));
        Later(Pace.Begin, () => Fight(arena, 1));
    }

    void Fight(Arena arena, int round)
    {
        if (arena.Moves is [.., var before])
            (arena.RedHp, arena.BlueHp) = (before.RedHp, before.BlueHp);
        var lead = arena.Leads[round - 1];
        arena.Moves = Round.Write(Random, Attacks, RoundLength, arena.RedHp, arena.BlueHp, lead);
        var over = Pace.Entry + arena.Moves.Sum(move => move.Length);
        var isLast = round == Rounds;
        BeginPhase(arena, round, over + (isLast ? Pace.End : Pace.Break));
        TellHp(null, arena);
        TellMoves(null, arena);
        TellPhase(null, arena);
        if (isLast)
        {
            TellOpen(arena, false);
            Later(over + (Faults.ResultAfter ?? Pace.Result), () => End(arena));
        }
        else
        {
            Later(over + Pace.Odds, () => ChangeOdds(arena, Story.Fair(round, lead)));
        }
        Later(arena.PhaseLength, () =>
        {
            if (isLast)
                Begin(arena);
            else
                Fight(arena, round + 1);
        });
    }

    void BeginPhase(Arena arena, int round, double length) =>
        (arena.Round, arena.PhaseLength, arena.PhaseBegan) = (round, Faults.ShortPhases ? length - 1.1 : length, Clock.Now);

    void End(Arena arena)
    {
        arena.Winner = arena.Leads[^1] switch { > 0 => Side.BLUE, < 0 => Side.RED, _ => Side.DRAW };
        PayOut(arena);
        Ended(arena);
        if (!Faults.NoResult)
            foreach (var player in People)
                TellResult(player, arena, arena.Income(player), arena.Stake(player));
        Later(Pace.Landing, () => Land(arena));
        // earlier they would hide the winnings that are shown there
        Later(Pace.Landing + 0.5, () => TellPlaces(null, arena));
    }

    /// <summary>Telling comes later: whatever fails there, the fights go on.</summary>
    protected override void Recover()
    {
        _run++;
        foreach (var arena in Arenas)
        {
            var open = arena.Winner == null ? arena.Bets : [];
            foreach (var bet in open)
            {
                bet.Player.ChipInGame -= bet.Chips;
                bet.Player.Gain(bet.Chips);
            }
            foreach (var player in open.Select(bet => bet.Player).Union(arena.Landing.Keys))
                Clock.After(0, () => player.AddChip(0));
            arena.Bets.Clear();
            arena.Landing.Clear();
            // some wait long for their next pair, and until then a bet would be lost
            arena.IsOpen = false;
            Clock.After(0, () => Send(null, "SC_GAME_UPDATE_BET_STATE", arena.Index, false));
        }
        // what fails each time must not hold up the server
        Later(1, Begin);
    }

    // What is told

    /// <summary>To one, or to everybody. The values stand in the order of the message's fields.</summary>
    protected void Send(Player? to, string message, params ReadOnlySpan<object?> values)
    {
        var named = Messages.Named($"{message}_{Kind}");
        var fields = new Fields();
        for (var i = 0; i < values.Length; i++)
            fields[named.Fields[i].Name] = values[i];
        if (to == null)
            Tell(named.Name, fields);
        else
            to.Send(named.Name, fields);
    }

    /// <summary>A newcomer sees the moves that are still to come, and needs the HP before them.</summary>
    protected void TellHp(Player? to, Arena arena)
    {
        var (red, blue) = (arena.RedHp, arena.BlueHp);
        var time = (Clock.Now - arena.PhaseBegan).TotalSeconds - Pace.Entry - Pace.Slack;
        foreach (var move in arena.Moves)
        {
            if (time < 0 || to == null)
                break;
            (red, blue) = (move.RedHp, move.BlueHp);
            time -= move.Length;
        }
        Send(to, "SC_GAME_UPDATE_HP", arena.Index, red, blue);
    }

    protected void TellPhase(Player? to, Arena arena) => Send(to, "SC_GAME_FIELD_STATE", arena.Index, arena.Round == 0 ? 1 : 2, arena.Round,
        arena.PhaseLength, Math.Max(0, arena.PhaseLength - (Clock.Now - arena.PhaseBegan).TotalSeconds));

    protected void TellOdds(Player? to, Arena arena) => Send(to, "SC_GAME_UPDATE_BET_RATE", arena.Index, arena.Odds.Red, arena.Odds.Blue, arena.Odds.Draw);

    /// <summary>The client announces whatever it is told, also what is as it was.</summary>
    void ChangeOdds(Arena arena, Odds odds)
    {
        if (odds == arena.Odds)
            return;
        arena.Odds = odds;
        TellOdds(null, arena);
    }

    void TellOpen(Arena arena, bool open)
    {
        arena.IsOpen = open;
        Send(null, "SC_GAME_UPDATE_BET_STATE", arena.Index, open);
        if (open)
            Gather(arena);
    }

    /// <summary>The result reads what comes before it.</summary>
    void TellResult(Player player, Arena arena, long income, long stake)
    {
        Send(player, "SC_PLAYER_INCOME", arena.Index, income, stake);
        Send(player, "SC_GAME_HILIGHT_PLAYER_SEAT_INCOME", arena.Index,
            arena.Places.Select((other, place) => new Fields(("slot", place), ("Income", other == null ? 0 : arena.Income(other)))));
        Send(player, "SC_GAME_UPDATE_RESULT", arena.Index, (int)arena.Winner!);
        if (player.Link != null)
            arena.Told.Add(player);
    }
}
