/*
 * Plays one scripted boxing fight into the client through static calls of BoxingGameController and
 * the room calls of _line. Enter signs the player in, defines the scene, lets CatchUp send the
 * state at the chosen second, and then opens the room. Fight hands the base class the timed
 * messages of a whole cycle. CatchUp and Fight both draw on Rounds, but the times 38 and 77 are
 * written out in each of them, so a change to the timetable has to be made in both and in Phases.
 */
using Velmora.Client;

namespace Velmora.Trials;

/// <summary>A boxing fight as a server would send it, 106 seconds long. Red wins by two points.</summary>
public sealed class BoxingScript() : ArenaScript(1, Cycle)
{
    public const float Cycle = 106;

    /// <summary>Move, attacker (1 blue, 2 red), damage, and what both have left: red, blue.</summary>
    static readonly int[][][] Rounds =
    [
        [[0, 1, 2, 98, 100], [1, 2, 3, 98, 97], [3, 1, 7, 91, 97], [2, 2, 3, 91, 94], [5, 1, 0, 91, 94], [4, 2, 4, 91, 90], [0, 2, 2, 91, 88], [1, 1, 3, 88, 88]],
        [[4, 1, 4, 84, 88], [0, 2, 2, 84, 86], [2, 1, 3, 81, 86], [3, 2, 7, 81, 79], [1, 1, 3, 78, 79], [5, 2, 0, 78, 79], [4, 1, 4, 74, 79], [0, 2, 2, 74, 77]],
        [[3, 1, 7, 67, 77], [1, 2, 3, 67, 74], [4, 2, 4, 67, 70], [0, 1, 2, 65, 70], [2, 2, 3, 65, 67], [5, 1, 0, 65, 67], [3, 2, 7, 65, 60], [1, 1, 3, 62, 60]],
    ];

    /// <summary>
    /// The phases join without a gap: 20, then 20 + 28 = 48, 48 + 29 = 77, and 77 + 29 = 106, which
    /// is Cycle. They must stay in rising order, because CatchUp takes the last one that has begun.
    /// </summary>
    static readonly (float At, float Length, int State, int Round)[] Phases = [(0, 20, 1, 0), (20, 28, 2, 1), (48, 29, 2, 2), (77, 29, 2, 3)];

    /// <summary>
    /// Only the announced result and the payout follow this. The hit points come from Rounds and
    /// end at 62 to 60 for red even when Blue or Draw is set.
    /// </summary>
    Side _winner = Side.Red;

    /// <summary>Enters the room when the fight has run for so many seconds, and stays.</summary>
    public static BoxingGameController Enter(float time, bool sits = true, long chips = 2_480_000, int min = 5_000, Side winner = Side.Red, long own = 50_000)
    {
        SignIn(chips);
        Engine.Scene.Define("GameBoxing", BoxingGameController.Template);
        var script = new BoxingScript { _winner = winner };
        // The factor is a long so that the product is too: a min of 500,000,000 gives
        // 50,000,000,000, which an int cannot hold.
        script._line.DoUserEnterBoxingRoom(min, min * 100L, 1);
        script.CatchUp(time, own);
        if (sits)
            BoxingGameController.DoSit();
        else
            BoxingGameController.DoStand();
        BoxingGameController.DoUpdatePlayerChip(chips);
        return script.Open<BoxingGameController>("GameBoxing");
    }

    /// <summary>
    /// Rounds are counted from 1. The row [3, 2, 7, 81, 79] becomes move 3 by red for 7 damage,
    /// which leaves red 81 and takes blue from 86 to 79.
    /// </summary>
    public static List<MoveData> Moves(int round) =>
        [.. Rounds[round - 1].Select(static m => new MoveData { Index = m[0], Attacker = m[1], Damage = m[2], RedHp = m[3], BlueHp = m[4] })];

    /// <summary>What a newcomer is told: everything that counts now, and the phase with the time that is left.</summary>
    void CatchUp(float time, long own)
    {
        _time[0] = time;
        // Sets both fighters to 100 points, so it has to run before the points of a later round
        // are sent.
        NewPair();
        // Needs a time of zero or more, since Last throws when no phase has begun.
        var (at, length, state, round) = Phases.Last(p => p.At <= time);
        // A round starts from the last row of the round before it. At 58.5 seconds round 2 is on,
        // so both get 88, the end of round 1. Blows already struck in the running round are not
        // taken off here.
        if (round > 1)
            BoxingGameController.UpdateHP(0, Rounds[round - 2][^1][3], Rounds[round - 2][^1][4]);
        if (round > 0)
            BoxingGameController.DoGameMoveListBoxing(0, Moves(round));
        // Length and time left go out in milliseconds. At 58.5 seconds that is 29,000 and (48 + 29
        // - 58.5) * 1000 = 18,500.
        BoxingGameController.UpdateFieldStateBoxing(0, state, round, (int)(length * 1000), (int)((at + length - time) * 1000));
        Odds(time < 38 ? 0 : 1);
        if (own > 0)
            BoxingGameController.DoPlayerBet(Me, 0, own, Side.Blue);
        BoxingGameController.DoCurrentBet(0, 1_370_000, 215_000, 1_840_000);
        BoxingGameController.UpdateBetState(0, time < 77);
        for (var seat = 0; seat < 4; seat++)
            BoxingGameController.UpdateHilightPlayer(0, Person(seat));
    }

    /// <summary>
    /// The entries are not in order of time: the bets, from 5 to 65.5 seconds, come after the entry
    /// for 77.
    /// </summary>
    protected override IEnumerable<(float At, Action Send)> Fight(int arena)
    {
        yield return (0, NewPair);
        yield return (0, static () => BoxingGameController.UpdateFieldStateBoxing(0, 1, 0, 20_000, 20_000));
        yield return (0, () => { Odds(0); BoxingGameController.DoCurrentBet(0, 0, 0, 0); BoxingGameController.UpdateBetState(0, true); });
        yield return (20, static () => Play(1, 28));
        yield return (38, () => Odds(1));
        yield return (48, static () => Play(2, 29));
        yield return (67, () => Odds(1));
        yield return (77, static () => { Play(3, 29); BoxingGameController.UpdateBetState(0, false); });
        for (var bet = 0; bet < 12; bet++)
        {
            // Four bettors take turns while the sides go 1, 3, 2 and repeat. Both values are
            // locals of the loop body, so each delayed action keeps its own pair.
            var (who, side) = (bet % 4 + 1, (Side)(bet * 2 % 3 + 1));
            yield return (5 + bet * 5.5f, () => BoxingGameController.DoPlayerBet(900 + who, 0, who * 25_000, side));
        }
        yield return (97.5f, () =>
        {
            var field = BoxingGameController.Field;
            // Read when the action runs, so it holds whatever the player has staked on the three
            // outcomes by then.
            var stake = field.blueBetPool.player_bet_chip + field.redBetPool.player_bet_chip + field.drawBetPool.player_bet_chip;
            // Only the winner's pool pays. The 50,000 that Enter puts on Blue brings 97,500 if
            // Blue wins and 0 if Red does, with the stake at 50,000 either way.
            BoxingGameController.UpdatePlayerIncome(0, (long)(field.Pool(_winner)!.player_bet_chip * 1.95), stake);
            // Gives the four seats 32,500, 0, 97,500 and 0, so winners and losers are both seen.
            for (var seat = 0; seat < 4; seat++)
                BoxingGameController.UpdateHilightPlayerIncome(0, seat, (seat + 1) % 2 * (seat + 1) * 32_500);
            _line.DoUpdateResultBoxing(0, _winner);
        });
    }

    static void Play(int round, int seconds)
    {
        BoxingGameController.DoGameMoveListBoxing(0, Moves(round));
        BoxingGameController.UpdateFieldStateBoxing(0, 2, round, seconds * 1000, seconds * 1000);
    }

    static void NewPair()
    {
        BoxingGameController.UpdateComponentsBoxing(0, new() { skin = 3, hair = 2 }, new() { skin = 2, hair = 1 });
        BoxingGameController.UpdateBoxingData(0, new() { firstName = "เพลิงดำ", lastName = "ศิษย์ครูทอง", manner = "มวยหมัด", campName = "ค่ายครูทอง", word = "“หมัดไวกว่าสายตา”" },
            new() { firstName = "สายฟ้า", lastName = "ลูกเขาใหญ่", manner = "มวยเข่า", campName = "ค่ายลูกเขาใหญ่", word = "“เข่าเดียวจอด”" });
        BoxingGameController.UpdatePropertiesBoxing(0, new() { win = 38, lose = 9, knock = 21, weight = 62_250, height = 175 }, new() { win = 42, lose = 7, knock = 18, weight = 61_500, height = 172 });
        BoxingGameController.UpdateTotalGainChip(0, 6, 12_000_000, 5, 9_500_000);
        BoxingGameController.UpdateHP(0, 100, 100);
    }

    /// <summary>
    /// The number is a step of the odds and not a round of the fight: 0 gives 0.95 for the first
    /// rate, anything else 1.2.
    /// </summary>
    static void Odds(int round) => BoxingGameController.DoUpdateBetRate(0, round == 0 ? 0.95f : 1.2f, 0.95f, 8);
}
