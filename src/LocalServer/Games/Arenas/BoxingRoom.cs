/*
 * Supplies the boxing side of the cycle that ArenaRoom runs: its timing, attacks, pairs and
 * messages. Each fight begins with Pair and Describe, and its rounds send their moves through
 * TellMoves. After the bets are paid, Ended writes the outcome into Books, from which Boxer takes
 * the figures for later pairs.
 */
namespace Velmora.LocalServer;

/// <summary>What a boxer has done since his record in contents.yaml.</summary>
public sealed class BoxerBook
{
    /// <summary>
    /// A draw raises neither this nor Lose.
    /// </summary>
    public int Win { get; set; }
    public int Lose { get; set; }
    /// <summary>Chips that bets on him have won.</summary>
    public long Chip { get; set; }
}

/// <summary>One ring, and the same eight boxers again and again.</summary>
public class BoxingRoom(int id, Table table, Contents contents, Random random) : ArenaRoom(id, table, contents, random, arenas: 1)
{
    /// <summary>
    /// Must stay above _attacks and _pace: static fields are initialized in the order of the text,
    /// and both read it.
    /// </summary>
    static readonly IReadOnlyDictionary<string, Motion> _boxers = Motion.ReadAll("boxing.yaml");

    /// <summary>
    /// A move without hits gets 0 as its second value. The Hp values of a move are added up to a
    /// single one.
    /// </summary>
    static readonly Attack[] _attacks = [.. new[] { "jab", "cross", "low_kick", "combo", "knee", "miss" }.Select(name => _boxers[name])
        .Select(move => new Attack(move.Length, move.Hit is [.., var last] ? last[0] : 0, [move.Hp.Sum()]))];

    /// <summary>The client counts from a phase's start, so that what is left over is the break.</summary>
    static readonly Pace _pace = new(Begin: 20, Opens: 0, Entry: _boxers["idle_in"].Length, Odds: _boxers["idle_out"].Length,
        Break: _boxers["idle_out"].Length + 10, Result: 3, Landing: 7.5, End: 11.5, Slack: 0);

    /// <summary>By their numbers. All rooms write in the same books.</summary>
    public Dictionary<int, BoxerBook> Books { get; init; } = [];

    /// <summary>
    /// Send appends it to the message names, as in SC_PLAYER_BET_BOXING.
    /// </summary>
    protected override string Kind => "BOXING";
    protected override Pace Pace => _pace;
    protected override IReadOnlyList<Attack> Attacks => _attacks;
    /// <summary>
    /// The lower bound also enters Cycle, by which Open advances the clock: here 96.5 seconds plus
    /// three times idle_in and twice idle_out.
    /// </summary>
    protected override (double, double) RoundLength => (15, 16.5);

    protected override (Fields Red, Fields Blue) Pair(Arena arena)
    {
        var red = Random.Next(Contents.Boxers.Count);
        // The step from red is at least 1 and less than the count, so nobody meets himself as long
        // as there are two or more. With eight boxers, red 6 and step 3 give blue 9 % 8 = 1.
        return (Boxer(red), Boxer((red + Random.Next(1, Contents.Boxers.Count)) % Contents.Boxers.Count));
    }

    Fields Boxer(int id)
    {
        var boxer = Contents.Boxers[id];
        // The empty book only stands in for the sums below and is not kept; Ended adds the real
        // one.
        var book = Books.GetValueOrDefault(id) ?? new();
        // Looks follow from the id, so a boxer keeps them from fight to fight: id 5 has skin 2 and
        // hair 1. Wins and losses are capped only here, while the book counts on.
        return new(
            ("id", id), ("chip", boxer.Chip + book.Chip),
            ("skin", id % 4 + 1), ("hair", id % 5 + 1), ("hand", 1), ("pants", 1),
            ("prefix", ""), ("firstName", boxer.FirstName), ("lastName", boxer.LastName), ("manner", boxer.Manner), ("campName", boxer.Camp), ("word", boxer.Word),
            ("mainMight", boxer.Stats[0]), ("mainVigor", boxer.Stats[1]), ("mainWit", boxer.Stats[2]), ("mainSkill", boxer.Stats[3]), ("mainSpirit", boxer.Stats[4]),
            ("win", Math.Min(boxer.Win + book.Win, 255)), ("lose", Math.Min(boxer.Lose + book.Lose, 255)), ("knock", boxer.Knock),
            ("weight", boxer.Weight), ("height", boxer.Height));
    }

    /// <summary>The best first.</summary>
    public static void TellRanking(Player player, Contents contents, Dictionary<int, BoxerBook> books) => player.Send("SC_BOXER_RANK", ("stats",
        contents.Boxers.Select((boxer, id) => new Fields(("id", id), ("name", $"{boxer.FirstName} {boxer.LastName}"), ("chip", boxer.Chip + (books.GetValueOrDefault(id)?.Chip ?? 0))))
            .OrderByDescending(row => (long)row["chip"]!)));

    /// <summary>
    /// Runs after PayOut and before the next Begin clears the bets, which are still needed here.
    /// </summary>
    protected override void Ended(Arena arena)
    {
        foreach (var (boxer, side) in new[] { (arena.Red, Side.RED), (arena.Blue, Side.BLUE) })
        {
            // Unboxing demands the exact type: Boxer must go on storing the id as an int.
            var id = (int)boxer["id"]!;
            if (!Books.TryGetValue(id, out var book))
                Books[id] = book = new();
            if (arena.Winner == side)
            {
                book.Win++;
                // Pays includes the stake, which is no winning: 100 chips at odds of 1.5 pay 250
                // and add 150.
                book.Chip += arena.Bets.Where(bet => bet.Side == side).Sum(bet => bet.Pays(side) - bet.Chips);
            }
            else if (arena.Winner != Side.DRAW)
                book.Lose++;
        }
    }

    /// <summary>Odds and bets come behind the phase, which may put fresh pools in place.</summary>
    protected override void Describe(Player? to, Arena arena)
    {
        Send(to, "SC_GAME_COMPONENT", arena.Index, arena.Red, arena.Blue);
        Send(to, "SC_GAME_DATA", arena.Index, arena.Red, arena.Blue);
        Send(to, "SC_GAME_PROPERTIES", arena.Index, arena.Red, arena.Blue);
        // This name has no ending for the kind, so Send, which appends one, can't be used.
        var gained = new Fields(("field", arena.Index), ("redID", arena.Red["id"]), ("redChip", arena.Red["chip"]), ("blueID", arena.Blue["id"]), ("blueChip", arena.Blue["chip"]));
        if (to == null)
            Tell("SC_BOXER_GAIN_CHIP", gained);
        else
            to.Send("SC_BOXER_GAIN_CHIP", gained);
        TellHp(to, arena);
        // During the introduction there are no moves yet. When a fight begins everybody is told in
        // round 0, so only newcomers get moves from here.
        if (arena.Round > 0)
            TellMoves(to, arena);
        TellPhase(to, arena);
        TellOdds(to, arena);
        // each of these adds to the totals, which are put right behind them
        foreach (var side in Enum.GetValues<Side>())
            if (to != null && arena.Stake(to, side) is > 0 and var stake)
                Send(to, "SC_PLAYER_BET", to.UserID, arena.Index, stake, 0, (int)side, 0);
        // Send matches values to fields by position, so red, draw, blue must stay in this order.
        Send(to, "SC_GAME_PLAYER_CURRENT_BET", arena.Index, arena.Stake(null, Side.RED), arena.Stake(null, Side.DRAW), arena.Stake(null, Side.BLUE));
    }

    /// <summary>
    /// The HP in each row are those after the move, so TellHp has to give the starting values
    /// first. A newcomer too gets the whole round, not just what is left of it.
    /// </summary>
    protected override void TellMoves(Player? to, Arena arena) => Send(to, "SC_GAME_MOVE_LIST", arena.Index, arena.Moves.Select(move => new Fields(
        ("Index", move.Index), ("Attacker", (int)move.Attacker), ("MoveDuration", move.Length), ("Damage", move.Damage), ("RedHp", move.RedHp), ("BlueHp", move.BlueHp))));

    /// <summary>The client adds them up itself.</summary>
    protected override void TellOwnBets(Player player, Arena arena) { }
}
