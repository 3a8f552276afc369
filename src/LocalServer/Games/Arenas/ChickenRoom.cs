/*
 * Supplies what sets the cockfight apart from other arenas: its timing, its attacks, two random
 * cocks for a fight and the messages that show an arena to a client. Clip lengths come from YAML
 * once for the type, and all rooms share them. Pair draws breeds and names for both cocks, and
 * Cock turns them into the fields that Describe later sends. Describe tells the whole state of an
 * arena in a row, through the same TellMoves that also overrides a step of the base class.
 */
namespace Velmora.LocalServer;

/// <summary>Three rings in which cocks fight. Nobody is hurt for long: the loser sits down and sees stars.</summary>
public class ChickenRoom(int id, Table table, Contents contents, Random random) : ArenaRoom(id, table, contents, random, arenas: 3)
{
    /// <summary>
    /// Must stay above the other static fields: initializers run from top to bottom, and both the
    /// attacks and the pace read these tables.
    /// </summary>
    static readonly IReadOnlyDictionary<string, Motion> _cocks = Motion.ReadAll("cocks.yaml"), _phases = Motion.ReadAll("phases.yaml");

    /// <summary>In the order of their list.</summary>
    static readonly Attack[] _attacks =
        [.. new[] { "leap", "peck", "slap", "double", "feint", "charge" }.Select(name => new Attack(_cocks[name].Length, _cocks[name].Hit[^1][0], [1, 2, 2, 3, 3, 4, 5]))];

    /// <summary>
    /// A phase is as long as its clips and a second more: each of them may overrun by a frame, and a phase that is too short is not shown.
    /// </summary>
    static readonly Pace _pace = new(
        Begin: Clip("wait_game") + Clip("start_game") + Clip("stat_in") + 1 + 1, Opens: Clip("wait_game"),
        Entry: Clip("stat_out") + Clip("start_game"), Odds: Clip("end_round"), Break: Clip("end_round") + Clip("stat_in") + 1 + 1,
        Result: 0.5, Landing: 4, End: Clip("result_draw") + 1, Slack: 1);

    protected override string Kind => "CHICKEN";
    protected override Pace Pace => _pace;
    /// <summary>
    /// Round.Draft stores the position in this list as Move.Index, and TellMoves sends it on, so a
    /// new order changes which attack is named.
    /// </summary>
    protected override IReadOnlyList<Attack> Attacks => _attacks;
    /// <summary>
    /// With equal bounds, Round.Draft accepts only attacks whose lengths add up to exactly 20. The
    /// clips must allow such a sum, as Round.Write draws until it has enough drafts.
    /// </summary>
    protected override (double, double) RoundLength => (20, 20);

    static double Clip(string name) => _phases[name].Length;

    protected override (Fields Red, Fields Blue) Pair(Arena arena)
    {
        var cocks = Contents.Cocks;
        var breeds = Two(cocks.Breeds.Count);
        var (names, surnames) = (Two(cocks.Names.Count), Two(cocks.Surnames.Count));
        return (Cock(breeds.Item1, names.Item1, surnames.Item1), Cock(breeds.Item2, names.Item2, surnames.Item2));

        (int, int) Two(int count)
        {
            var first = Random.Next(count);
            // The step is 1 to count - 1, never a full circle, so the two differ if there are at
            // least two entries: with 5 entries, first 3 and step 4 give 7 % 5 = 2.
            return (first, (first + Random.Next(1, count)) % count);
        }
    }

    Fields Cock(int breed, int name, int surname)
    {
        var cocks = Contents.Cocks;
        // a cross breed now and then
        int Part() => Random.Next(8) == 0 ? Random.Next(cocks.Breeds.Count) : breed;
        string Any(List<string> list) => list[Random.Next(list.Count)];
        // Drawn once, so that both legs match, while wing and tail are drawn apart.
        var leg = Part();
        // Upper bounds are exclusive: Scale runs from 940 to 1060 in tens, the main values from 55
        // to 95, the additions from 0 to 7.
        return new(
            ("TypeName", cocks.Breeds[breed]), ("Scale", Random.Next(94, 107) * 10),
            ("Head", breed), ("Body", breed), ("Wing", Part()), ("BodyDown", breed), ("Tail", Part()), ("LegLeft", leg), ("LegRight", leg),
            ("Prefix", Any(cocks.Prefixes)), ("FirstName", cocks.Names[name]), ("LastName", cocks.Surnames[surname]),
            ("Tactic", Any(cocks.Tactics)), ("Farm", Any(cocks.Farms)), ("Words", Any(cocks.Words)),
            ("MainMight", Random.Next(55, 96)), ("MainVigor", Random.Next(55, 96)), ("MainWit", Random.Next(55, 96)), ("MainSkill", Random.Next(55, 96)), ("MainSpirit", Random.Next(55, 96)),
            ("AddOnMight", Random.Next(8)), ("AddOnVigor", Random.Next(8)), ("AddOnWit", Random.Next(8)), ("AddOnSkill", Random.Next(8)), ("AddOnSpirit", Random.Next(8)));
    }

    protected override void Describe(Player? to, Arena arena)
    {
        // Blue comes first here, but red in the messages below.
        Send(to, "SC_GAME_COMPONENT", arena.Index, arena.Blue, arena.Red);
        Send(to, "SC_GAME_DATA", arena.Index, arena.Red, arena.Blue);
        Send(to, "SC_GAME_WORDS", arena.Index, arena.Red["Words"], arena.Blue["Words"]);
        Send(to, "SC_GAME_PROPERTIES", arena.Index, arena.Red, arena.Blue);
        TellHp(to, arena);
        TellOdds(to, arena);
        if (arena.Round > 0)
            TellMoves(to, arena);
        TellPhase(to, arena);
        if (to != null)
            TellBets(to, arena);
    }

    /// <summary>A newcomer hears of all others' bets as one for each side. Who laid them may have lost their places: somebody who has one stands for them.</summary>
    void TellBets(Player to, Arena arena)
    {
        TellOwnBets(to, arena);
        var other = Array.Find(arena.Places, other => other != null && other != to);
        // Own stakes are taken off the total: 500 on a side with 200 of his leaves 300 to tell.
        foreach (var side in Enum.GetValues<Side>())
            if (other != null && arena.Stake(null, side) - arena.Stake(to, side) is > 0 and var stake)
                Send(to, "SC_PLAYER_BET", other.UserID, arena.Index, stake, 0, (int)side, 0);
    }

    protected override void TellMoves(Player? to, Arena arena) => Send(to, "SC_GAME_MOVE_LIST", arena.Index, arena.Moves.Select(move =>
    {
        // Damage 1 or 2 gives 1, from 3 on 0. A silent move has -1 as both cheer type and value,
        // but keeps this as its effect.
        var mild = move.Damage < 3 ? 1 : 0;
        return new Fields(("Index", move.Index), ("Attacker", (int)move.Attacker), ("MoveDuration", move.Length), ("HitDuration", move.Hit), ("Damage", move.Damage),
            ("CheerType", move.Cheer < 0 ? -1 : mild), ("CheerValue", move.Cheer), ("EffectIndex", mild), ("RedHp", move.RedHp), ("BlueHp", move.BlueHp));
    }));

    /// <summary>
    /// The order is red, draw, blue, not that of the enum.
    /// </summary>
    protected override void TellOwnBets(Player player, Arena arena) => Send(player, "SC_GAME_PLAYER_CURRENT_BET", arena.Index,
        arena.Stake(player, Side.RED), arena.Stake(player, Side.DRAW), arena.Stake(player, Side.BLUE));
}
