/*
 * Plays a five-seat Kang table by calling the table's own methods at fixed times, in place of a
 * server. Enter seats the players and Begin deals; from there the scripts build on each other,
 * Discard on Draw, Draw on Play. A whole script is handed to After before any of it runs, so its
 * times all count from the same start. Claim and End branch off at Begin with throws of their own.
 */
using Velmora.Client;
using Velmora.Engine;
using static Velmora.Client.GamePlayer.GamePlayerStatus;
using static Velmora.Trials.TableTrials;

namespace Velmora.Trials;

/// <summary>The Kang table at every moment of a game, played by a script without a server.</summary>
public static class KangTrials
{
    /// <summary>
    /// One hand per seat, by index. Lengths differ because End shows what is left: seat 0 holds
    /// four cards after throwing one, seat 3 three after throwing two. Discard names the cards of
    /// row 2 outright, so the two must change together.
    /// </summary>
    static readonly int[][] Hands = [[8, 29, 40, 7], [17, 34, 47, 21, 13], [2, 8, 25, 24, 15], [6, 37, 51], [23, 25]];

    /// <summary>
    /// The closing number is chosen against the times in the script: "knocked" and "knocked at
    /// first" both play End(1, 2), whose end comes at 9, and look at it at 13 and at 10.6.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("kang/standing", () => Enter([0, 1, 3]), 1.5f),
        new("kang/somebody in the own place", () => Enter([0, 1, 4]).RecvSit(Own, new() { UserID = 1, FirstName = "มะลิ", BotIdx = 1, Chip = 9_000 }), 1.5f),
        new("kang/deal", () => Begin(Enter([0, 1, 2, 3, 4])), 3.4f),
        new("kang/first turn", () => Play(), 7.2f),
        new("kang/claim", Claim, 12),
        new("kang/drawn", () => Draw(), 10.4f),
        new("kang/six cards", () => Draw(), 11),
        new("kang/others' turn", Discard, 13),
        new("kang/called", () => End(Own, 0), 13),
        new("kang/lost", () => End(Own, 0, -2_000), 13),
        new("kang/called by another", () => End(3, 0), 13),
        new("kang/knocked", () => End(1, 2), 13),
        new("kang/knocked at first", () => End(1, 2), 10.6f),
        new("kang/claimed out", () => End(3, 1), 10.6f),
        new("kang/special", () => End(0, 4), 13),
        new("kang/stood up", () => { End(0, 4); var table = Scene.Find<SceneGameKang>()!; table.After(12.5f, () => table.RecvStand(Own)); }, 14),
        new("kang/everybody speaks", () => { End(3, 0); var table = Scene.Find<SceneGameKang>()!; table.After(12.5f, table.EverybodySpeaks); }, 12.5f + Talk.AllSaid),
        new("kang/help", () => { var table = Play(); table.After(9, table.ShowHelpUI); }, 10),
    ];

    /// <summary>
    /// The type argument makes this call reach the generic Enter of TableTrials instead of itself.
    /// </summary>
    public static SceneGameKang Enter(int[] seats, int cost = 500) => Enter<SceneGameKang>(Game.PlayGame.KANG, SceneGameKang.Template, seats, 5, 5, cost);

    /// <summary>
    /// Sorts into a new list, so the arrays in Hands keep their order for the next trial.
    /// </summary>
    static Game.CardInfo Hand(params int[] cards) => new() { Cards = [.. cards.Order()], CardType = -1 };

    public static SceneGameKang Begin(SceneGameKang table)
    {
        for (var seat = 0; seat < 5; seat++)
            table.UpdateTablePlayerStatus(seat, PLAY);
        table.TableNewGame(3, 0, []);
        table.SetPlayerDataCard(Hand(Hands[Own]));
        table.TableCardCount = 5;
        return table;
    }

    public static SceneGameKang Play()
    {
        var table = Begin(Enter([0, 1, 2, 3, 4]));
        table.After(5.7f, () => table.TableChangeTurn(new() { Seat = Own, Wait_t = 15 }));
        return table;
    }

    static void Throw(SceneGameKang table, float at, int seat, params int[] cards) => table.After(at, () => table.TablePlayerDiscard(seat, [.. cards], 0));

    static void Claim()
    {
        var table = Begin(Enter([0, 1, 2, 3, 4]));
        // Seats 3, 4, 0 and 1 throw in turn, 0.6 apart, which leads round the table to seat 2.
        Throw(table, 6, 3, 48, 49);
        Throw(table, 6.6f, 4, 45);
        Throw(table, 7.2f, 0, 38);
        Throw(table, 7.8f, 1, 27);
        table.After(9, () => table.TableChangeTurn(new() { Seat = Own, Wait_t = 15 }));
    }

    static SceneGameKang Draw()
    {
        var table = Play();
        table.After(9, () =>
        {
            table.TablePlayerHit(Own);
            table.SetPlayerDataCard(Hand([.. Hands[Own], 27]));
            table.ConsoleShowCard(Hand([.. Hands[Own], 27]));
        });
        table.After(9.8f, () => table.TableChangeTurn(new() { Seat = Own, Wait_t = 15 }));
        return table;
    }

    static void Discard()
    {
        var table = Draw();
        table.After(11, () =>
        {
            // Six cards less these three leave 2, 8 and 15, the hand shown next.
            table.TablePlayerDiscard(Own, [24, 25, 27], 0);
            table.ConsoleShowCard(Hand(2, 8, 15));
        });
        table.After(12, () => table.TableChangeTurn(new() { Seat = 3, Wait_t = 15 }));
        table.After(12.4f, () => table.TablePlayerShowLai(3, Own, 500));
    }

    /// <summary>
    /// The state goes with the trial names: 0 called, 1 claimed out, 2 knocked, 4 special. With a
    /// gain of 1,880 the other four lose 500 each; with a loss of 2,000 they get 475 each, so the
    /// sums don't cancel out.
    /// </summary>
    static void End(int kang, int state, long change = 1_880)
    {
        var table = Begin(Enter([0, 1, 2, 3, 4]));
        Throw(table, 6, 3, 48, 49);
        Throw(table, 6.6f, 4, 45);
        Throw(table, 7.2f, 0, 38);
        var others = new[] { 0, 1, 2, 3, 4 }.Where(seat => seat != kang);
        // In states 1 and 2 the seat that ends the game shows an empty hand: End(1, 2) gives seat
        // 1 no cards and the others theirs from Hands.
        table.After(9, () => table.TableGameEnd(
            Enumerable.Range(0, 5).ToDictionary(seat => seat, seat => Hand(seat == kang && state is 1 or 2 && seat == kang ? [] : Hands[seat])),
            [new() { Seat = kang, Chip = change }, .. others.Select(seat => new Game.RewardInfo { Seat = seat, Chip = change > 0 ? -500 : 475 })], kang, state));
    }
}
