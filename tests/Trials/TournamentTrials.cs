/*
 * Scenes for the ladder tournament, the points race and their notices, each an entry of All that
 * Trial opens by name. Ladder scenes go through Page, which builds the lobby, sets the player's
 * run and then shows the tournament's page; Reward and Open carry on from there. Race scenes go
 * through Race, which sets the period and the open flag before it enters a table, and Live adds
 * the ranking panel with made-up racers. The data lies in static members of Game and Tournament,
 * so it has to be set before the screen that reads it is opened.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>Both tournaments: the ladder with its reward, and the race for points.</summary>
static class TournamentTrials
{
    /// <summary>
    /// Where an entry has a number, the picture is taken that many seconds after the action ends.
    /// Time that the action itself spends in Loop.Pass comes on top.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("ladder/rooms", () => { Lobby(3); Popups.Here!.Open("CanvasTournament"); }),
        new("ladder/rooms of somebody poor", () => { Lobby(0); Game.Me.Chip = 20; Game.PlayerCountMapper(0, 0); Popups.Here!.Open("CanvasTournament"); }),
        new("ladder/join", () => Page(1)),
        new("ladder/join premium", () => Page(2)),
        new("ladder/no ticket", () => Page(2, tickets: 0)),
        new("ladder/matching", () => { Page(1); Scene.Find<UITourLobby>()!.WaitMatching(12.5f); }, 3.4f),
        new("ladder/second win", () => Page(2, 2)),
        new("ladder/climbs", () => { Page(2, 1); Run(2, 2); Scene.Find<UITourLobby>()!.ResetTourData(); }, 0.78f),
        new("ladder/top", () => Page(1, 3)),
        new("ladder/lost at once", () => Page(1, 0, end: 1)),
        new("ladder/cut off at once", () => Page(1, 0)),
        new("ladder/reward", () => Reward(9003, 9013, 9003, 9003, 9023)),
        new("ladder/reward opens", () => { Reward(9003, 9013, 9003, 9003, 9023); Open(1, 3, 1); Open(3, 1, 1_250_000); }, 0.62f),
        new("ladder/reward open", () => { Reward(9001, 9011, 9012); Open(0, 1, 10_000); Open(2, 2, 3); Open(4, 3, 1); Scene.Find<UITourLobby>()!.ShowOk(); }, 2.5f),
        new("ladder/all bags", () => { Page(2, 4); Scene.Find<UITourLobby>()!.ShowReward([.. new[] { 9005, 9014, 9015, 9002, 9001 }.Select(static id => new TournamentRewardEgg { ItemID = id })]); }),
        new("ladder/silver cup", () => { Page(1, 3); UITourTrophy.Open(1); }, 2.5f),
        new("ladder/gold cup", () => { Page(2, 4); UITourTrophy.Open(2); }, 2.5f),
        new("race/in the lobby", () => { Period(-300, 2538); EconomyTrials.Lobby(); }),
        new("race/banner", () => { Period(-300, 2538); EconomyTrials.Lobby(); Popups.Here!.Open("CanvasSelectRoom"); }),
        new("race/banner before", () => { Period(900, 2538); EconomyTrials.Lobby(); Popups.Here!.Open("CanvasRoom"); }),
        new("race/at a table", () => Race()),
        new("race/at kang", () => Race(static () => KangTrials.Enter([0, 1, 2, 3, 4])), 1.5f),
        new("race/at pokdeng", () => Race(static () => PokdengTrials.Enter(TableTrials.Everybody)), 1.5f),
        new("race/at hilo", () => Race(static () => DiceTrials.Enter(Enumerable.Range(0, 14))), 1.5f),
        new("race/opens", () => { Race(); UIQuickTourRank.Open(); }, 0.8f),
        new("race/ranking", () => Live(14), 6),
        new("race/first", () => Live(1), 6),
        new("race/overtaken", () =>
        {
            Live(5);
            // Lets the first ranking run for six seconds before the second arrives; otherwise both
            // would come at the same moment and there would be no change to watch.
            Loop.Pass(6);
            var now = Racers(7);
            (now[2].point, now[7].point) = (now[0].point + 340, now[3].point + 50);
            Rank(now);
        }, 2.2f),
        new("race/without prizes", () => { Live(14); Scene.Find<UIQuickTourRank>()!.ShowHideRewardList(); }, 6),
        new("race/rules", () => { Live(14); Scene.Find<UIQuickTourRank>()!.OpenHelp(); }, 5),
        new("race/over", () => { Live(14); Game.IsTournamentOpen = false; Rank(Racers(14)); }),
        new("race/last period", () =>
        {
            Lobby(0);
            UIQuickTournamentRanking.Open();
            // The ranks arrive after the panel has been opened, as an answer would.
            Tournament.UpdateLastRank(Sorted(Racers(14)));
        }, 1.5f),
        new("race/no last period", () => { Lobby(0); UIQuickTournamentRanking.Open(); Tournament.UpdateLastRank([]); }),
        new("race/won", () => Result(2, 35_000_000), 1.6f),
        new("race/won nothing", () => Result(47, 0), 1.6f),
        new("tournament notices/info", () => { Lobby(0); Popups.Here!.Open("CanvasTourInfo"); Scene.Find<UITourInfo>()!.SetTourData(2); Scene.Find<UITourInfo>()!.ChangeUIMode(1); }),
        new("tournament notices/rewards", () => { Lobby(0); Popups.Here!.Open("CanvasTourInfo"); Scene.Find<UITourInfo>()!.SetTourData(2); Scene.Find<UITourInfo>()!.ChangeTab(2); }),
        new("tournament notices/room is ready", () => { Lobby(0); Game.TourNotify(24); }),
        new("tournament notices/result", () => { Lobby(0); Game.ShowTourResult(1, 0); }),
    ];

    // ---- the ladder

    static void Lobby(int tickets)
    {
        EconomyTrials.Lobby();
        Game.PlayerCountMapper(902, 382);
        Game.TourConfig = [new() { tour_id = 1, tour_max = 3, tour_strike_chip = 300 }, new() { tour_id = 2, tour_max = 3 }];
        // Emptied so that no run of an earlier scene shows. For this reason Page calls Run only
        // after Lobby.
        Game.TournamentDataList = [];
        if (tickets > 0)
            Game.Me.Inv = [new() { ItemID = 402, Quantity = tickets }];
    }

    /// <summary>
    /// A win of -1 leaves the list of runs empty, as for somebody who has not joined. 0 is a run
    /// without a win, and end is passed on only when there is a run.
    /// </summary>
    static void Page(int id, int win = -1, int end = 0, int tickets = 3)
    {
        UITourLobby.Forget();
        Lobby(tickets);
        if (win >= 0)
            Run(id, win, end);
        // Needs the SceneLobby that Lobby has opened, and comes last so that the page finds
        // tickets and run in place.
        Scene.Find<SceneLobby>()!.ShowTourInfo(id);
    }

    /// <summary>
    /// Replaces the whole list with one run. The climbing scene uses this: it opens the page with
    /// one win, puts two in the data and has the page read it again.
    /// </summary>
    static void Run(int id, int win, int end = 0) => Game.TournamentDataList = [new() { ID = id, Win = win, End = end }];

    static void Reward(params int[] bags)
    {
        Page(2, 2);
        Scene.Find<UITourLobby>()!.ShowReward([.. bags.Select(static bag => new TournamentRewardEgg { ItemID = bag })]);
        // The bags have half a second on the screen before a scene goes on to open some of them.
        Loop.Pass(0.5);
    }

    /// <summary>
    /// The slot is not the position in the array of bags: the scene with three bags opens slots 0,
    /// 2 and 4.
    /// </summary>
    static void Open(int slot, int kind, int quantity) => Scene.Find<UITourLobby>()!.EggRewardVisual(slot, kind, quantity, true);

    // ---- the race

    /// <summary>Begins and ends so many seconds from now.</summary>
    internal static void Period(int from, int to)
    {
        // Unix seconds by the game's own clock. From -300 to 2538 is a race that began five
        // minutes ago and has 42 minutes and 18 seconds left; a start of 900 is still a quarter of
        // an hour away.
        var now = (int)new DateTimeOffset(Clock.Utc).ToUnixTimeSeconds();
        Tournament.UpdateData(new() { startTime = now + from, endTime = now + to, rewardList = [60_000_000, 35_000_000, 20_000_000, 8_000_000, 3_950_000] });
    }

    static void Race() => Race(static () => TableTrials.Enter([0, 1, 3, 4, 6]));

    /// <summary>
    /// The period and the flag come before enter, so the table opens into a race that is already
    /// running.
    /// </summary>
    static void Race(Action enter)
    {
        Period(-300, 2538);
        Game.IsTournamentOpen = true;
        enter();
    }

    /// <summary>
    /// The place of the player among the racers, counted from 1. The panel is opened before the
    /// ranks are sent to it.
    /// </summary>
    static void Live(int own)
    {
        Race();
        UIQuickTourRank.Open();
        Rank(Racers(own));
    }

    static void Rank(TournamentPlayer[] racers) => Tournament.UpdateRank(Sorted(racers), 250_000_000);

    static Dictionary<int, TournamentPlayer> Sorted(TournamentPlayer[] racers)
    {
        var rank = 0;
        // Sorts into a new array, so the caller's keeps its order, but the racers are the same
        // objects and get their rank written into them. Equal points would still get different
        // ranks.
        foreach (var racer in racers = [.. racers.OrderByDescending(static racer => racer.point)])
            racer.rank = ++rank;
        // Throws if two racers share an ID. Result takes the first three values as the winners, so
        // it counts on the entries coming out in the order they went in.
        return racers.ToDictionary(static racer => racer.userID);
    }

    /// <summary>
    /// Points fall with the root of the place, steeply at the top and gently below: 11,280, 10,568
    /// and 10,021 for the first three, and still above zero for the 48th. The player's own ID must
    /// not be one of the others' 101 to 148. With a place outside 1 to 48 the player is missing,
    /// and Result would throw when it looks him up.
    /// </summary>
    static TournamentPlayer[] Racers(int own)
    {
        string[] names = ["เจ๊แดง", "พี่เก่ง", "มะลิ ใจดี", "ลุงหมาน", "อามีนา", "สมชาย แซ่ตั้ง", "ฟ้าใส วงศ์ทอง", "ลุงชัย", "ชื่อยาวมากจนไม่น่าจะพอดีกับช่องนี้เลย"];
        return [.. Enumerable.Range(1, 48).Select(i => new TournamentPlayer
        {
            userID = i == own ? Game.Me.UserID : 100 + i, firstName = i == own ? "ภูผา" : names[(i - 1) % names.Length], point = 13_000 - (long)(Math.Sqrt(i) * 1720),
        })];
    }

    static void Result(int rank, long prize)
    {
        TableTrials.Enter([0, 1, 3, 4, 6]);
        var racers = Sorted(Racers(rank));
        var now = (int)new DateTimeOffset(Clock.Utc).ToUnixTimeSeconds();
        Scene.Add(UITournamentResult.Template()).Get<UITournamentResult>()!.Setup(Game.PlayGame.NINEK, [.. racers.Values.Take(3)], racers[Game.Me.UserID], prize, now + 300, now + 900);
    }
}
