/*
 * Plays three scripted chicken fights at once, all from the same Rounds and timetable but each a
 * third of a cycle apart. Enter signs in, makes the arena data, lets CatchUp bring every arena to
 * its own second, and opens the room. Fight then supplies the timed messages for one arena. The
 * times 38, 71 and 78 stand in both CatchUp and Fight, and the points sent at 45 and 78 repeat the
 * last rows of Rounds, so these have to change together.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>Three chicken fights as a server would send them, 108 seconds each and shifted by 36.</summary>
public sealed class ChickenScript() : ArenaScript(3, Cycle)
{
    /// <summary>
    /// Three times 36 is 108, so the arenas are spread evenly over the cycle.
    /// </summary>
    public const float Cycle = 108, Shift = 36;

    /// <summary>Move, attacker (1 blue, 2 red), damage, and what both have left: red, blue.</summary>
    static readonly int[][][] Rounds =
    [
        [[0, 1, 3, 97, 100], [2, 2, 4, 97, 96], [1, 1, 2, 95, 96], [3, 2, 5, 95, 91], [4, 1, 3, 92, 91], [0, 2, 2, 92, 89], [5, 1, 2, 90, 89], [1, 2, 3, 90, 86], [2, 1, 2, 88, 86], [4, 2, 2, 88, 84]],
        [[1, 1, 4, 84, 84], [0, 1, 3, 81, 84], [3, 2, 2, 81, 82], [2, 1, 2, 79, 82], [5, 2, 2, 79, 80], [4, 1, 3, 76, 80], [0, 2, 1, 76, 79], [1, 1, 1, 75, 79], [2, 2, 1, 75, 78], [3, 1, 1, 74, 78]],
        [[2, 1, 3, 71, 78], [1, 2, 3, 71, 75], [4, 1, 4, 67, 75], [0, 2, 2, 67, 73], [5, 1, 2, 65, 73], [3, 2, 1, 65, 72], [1, 1, 2, 63, 72], [2, 2, 1, 63, 71], [0, 1, 3, 60, 71], [4, 2, 1, 60, 70]],
    ];

    /// <summary>
    /// One entry for each arena, with blue first. The calls in NewPair take red first.
    /// </summary>
    static readonly (string Blue, string BlueLast, string Red, string RedLast)[] Names = [("สายฟ้า", "ลูกทุ่ง", "เพลิงทอง", "ท่าเรือ"), ("เมฆคราม", "บ้านดอน", "ทับทิม", "เมืองเหนือ"), ("นิลกาฬ", "ริมโขง", "ดาวแดง", "ทุ่งใหญ่")];

    /// <summary>Enters the room when the first arena's fight has run for so many seconds, and stays.</summary>
    public static ChickenGameController Enter(float time, bool sits = true, long chips = 2_480_000, int min = 5_000)
    {
        SignIn(chips);
        Scene.Define("GameChickenFight", ChickenGameController.Template);
        var script = new ChickenScript();
        var line = script._line;
        // The arenas have to exist before anything is sent to them, and the payout in Fight later
        // reads this same data.
        ChickenGameData.GetInstance().NewArenaData(3);
        line.DoUserEnterChickenRoom(min, min * 100L, 3);
        // The remainder keeps each time within the cycle: entering at 90 puts the arenas at 90, 18
        // and 54 seconds.
        for (var arena = 0; arena < 3; arena++)
            script.CatchUp(arena, (time + arena * Shift) % Cycle);
        line.DoPlayerSitChicken(sits);
        line.DoPlayerUpdateChipChicken(chips);
        return script.Open<ChickenGameController>("GameChickenFight");
    }

    /// <summary>What a newcomer is told: everything that counts now, and the phase with the time that is left.</summary>
    void CatchUp(int arena, float time)
    {
        _time[arena] = time;
        NewPair(arena);
        // The phases meet at 12, 45 and 78 and end at 108, the length of the cycle. They must stay
        // in rising order for Last to find the running one.
        var phases = new (float At, float Length, int State, int Round)[] { (0, 12, 1, 0), (12, 33, 2, 1), (45, 33, 2, 2), (78, 30, 2, 3) };
        var phase = phases.Last(p => p.At <= time);
        // Counts the blows that have landed, one second into each two-second move. At 60 seconds
        // all ten of round 1 count, and in round 2 those at 50, 52, 54, 56 and 58, which makes 15.
        // The one due at exactly 60 does not count yet.
        var hits = Enumerable.Range(1, 3).Sum(round => Rounds[round - 1].Where((_, i) => StartOf(round) + 2 * i + 1 < time).Count());
        // Turns the count into a row, which works only while each round has ten moves. With 15
        // hits it is Rounds[1][4], which leaves red 79 and blue 80. Without a hit there is no row
        // to read, so both have 100.
        var (red, blue) = hits == 0 ? (100, 100) : Rounds[(hits - 1) / 10][(hits - 1) % 10] is var last ? (last[3], last[4]) : default;
        _line.DoUpdateHPChicken(arena, red, blue);
        Odds(arena, time < 38 ? 0 : time < 71 ? 1 : 2);
        if (phase.Round > 0)
            _line.DoGameMoveListChicken(arena, Moves(phase.Round));
        // At 60 seconds this sends round 2 with 33,000 milliseconds in all and 18,000 left.
        _line.DoGameFieldStateChicken(arena, phase.State, phase.Round, (int)(phase.Length * 1000), (int)((phase.At + phase.Length - time) * 1000));
        // Matches the messages in Fight that open the bets at 2 and close them at 78.
        _line.DoUpdateBetStateChicken(arena, time is >= 2 and < 78);
        for (var seat = 0; seat < 4; seat++)
            _line.DoUpdateHilightPlayer(arena, Person(seat));
        // Only the first arena holds a stake of the player's own, and only if he enters after
        // second 4.
        _line.DoPlayerCurrentBetChicken(arena, 0, 0, arena == 0 && time > 4 ? 50_000 : 0);
    }

    /// <summary>
    /// Each round's blows begin four seconds after its phase, at 12 + 4, 45 + 4 and 78 + 4.
    /// </summary>
    static float StartOf(int round) => round switch { 1 => 16, 2 => 49, _ => 82 };

    protected override IEnumerable<(float At, Action Send)> Fight(int arena)
    {
        yield return (0, () => NewPair(arena));
        yield return (0, () => _line.DoUpdateHPChicken(arena, 100, 100));
        yield return (0, () => Odds(arena, 0));
        yield return (0, () => _line.DoGameFieldStateChicken(arena, 1, 0, 12_000, 12_000));
        yield return (2, () => _line.DoUpdateBetStateChicken(arena, true));
        yield return (12, () => Play(arena, 1, 33));
        yield return (38, () => Odds(arena, 1));
        // 88 and 84 are what the last row of round 1 leaves. They are sent before the new moves,
        // so that round 2 starts from the right points.
        yield return (45, () => { _line.DoUpdateHPChicken(arena, 88, 84); Play(arena, 2, 33); });
        yield return (71, () => Odds(arena, 2));
        yield return (78, () => { _line.DoUpdateHPChicken(arena, 74, 78); Play(arena, 3, 30); _line.DoUpdateBetStateChicken(arena, false); });
        for (var bet = 0; bet < 12; bet++)
        {
            // Locals of the loop body, so that each delayed bet keeps its own bettor and side. The
            // last bet falls at 5 + 11 * 5.5 = 65.5 seconds, before betting closes.
            var (who, side) = (bet % 4 + 1, (Side)(bet * 2 % 3 + 1));
            yield return (5 + bet * 5.5f, () => _line.DoPlayerBetChicken(900 + who, arena, who * 25_000, side));
        }
        // The last blow of round 3 lands at 82 + 18 + 1 = 101, so the result follows it by a
        // second and a half.
        yield return (102.5f, () =>
        {
            // Blue wins each fight, 70 to 60, so the blue pool alone decides the payout: 50,000
            // brings 97,500.
            var stake = ChickenGameData.GetInstance().ArenaData[arena].PlayerBetPoolBlue;
            _line.DoUpdatePlayerIncomeChicken(arena, (long)(stake * 1.95), stake);
            for (var seat = 0; seat < 4; seat++)
                _line.DoUpdateHilightPlayerIncome(arena, seat, (seat + 1) % 2 * (seat + 1) * 32_500);
            _line.DoUpdateResultChicken(arena, Side.Blue);
        });
    }

    /// <summary>
    /// A round begins with its whole length still to run, so the same number is sent twice.
    /// </summary>
    void Play(int arena, int round, int seconds)
    {
        _line.DoGameMoveListChicken(arena, Moves(round));
        _line.DoGameFieldStateChicken(arena, 2, round, seconds * 1000, seconds * 1000);
    }

    void NewPair(int arena)
    {
        var names = Names[arena];
        // The part numbers are 0 and 1 in the first arena, 3 and 4 in the second, and 0 and 1
        // again in the third, since 6 % 6 is 0.
        _line.DoGameComponentChicken(arena, Looks("เหลืองหางขาว", arena * 3 % 6), Looks("ทองแดงหางดำ", (arena * 3 + 1) % 6));
        _line.DoGameChickenData(arena, new() { FirstName = names.Red, LastName = names.RedLast, Tactic = "เชิงม้าล่อ" }, new() { FirstName = names.Blue, LastName = names.BlueLast, Tactic = "เชิงขี่ทับ" });
        _line.DoGameWordsChicken(arena, "“วิ่งเร็ว สวนกลับไว”", "“ใจเด็ด ตีแม่น ไม่มีถอย”");
        _line.DoGamePropertiesChicken(arena,
            new() { MainMight = 88, MainVigor = 71, MainWit = 79, MainSkill = 83, MainSpirit = 90, AddOnVigor = 4, AddOnSkill = 6 },
            new() { MainMight = 82, MainVigor = 76, MainWit = 90, MainSkill = 85, MainSpirit = 93, AddOnMight = 5, AddOnWit = 3 });
    }

    static ChickenComponent Looks(string breed, int part) => new()
    {
        TypeName = breed, Scale = 1000, Head = part, Body = part, Wing = part, BodyDown = part, Tail = part, LegLeft = part, LegRight = part,
    };

    /// <summary>
    /// Counts changes of the odds, not rounds. The first rate climbs from 0.95 to 1.2 and 1.35,
    /// while the second stays at 0.95 and drops to 0.8 at step 2.
    /// </summary>
    void Odds(int arena, int round) => _line.DoUpdateBetRateChicken(arena, round switch { 0 => 0.95f, 1 => 1.2f, _ => 1.35f }, round == 2 ? 0.8f : 0.95f, 8);

    /// <summary>
    /// The seventh move of a round gets -1 for both cheer values, whatever its damage. Elsewhere
    /// damage of 3 or more gives type 0 and less gives 1, and the value goes round 0, 1, 2. The
    /// eighth move of round 1, with 3 damage, gets type 0, value 1 and effect 0.
    /// </summary>
    public static List<MoveData> Moves(int round) => [.. Rounds[round - 1].Select(static (m, i) => new MoveData
    {
        Index = m[0], Attacker = m[1], Damage = m[2], RedHp = m[3], BlueHp = m[4], MoveDuration = 2, HitDuration = 0.8f,
        CheerType = i == 6 ? -1 : m[2] >= 3 ? 0 : 1, CheerValue = i == 6 ? -1 : i % 3, EffectIndex = m[2] >= 3 ? 0 : 1,
    })];
}
