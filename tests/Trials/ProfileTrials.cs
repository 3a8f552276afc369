/*
 * Opens the windows about profile, VIP, ranking, donations and codes over the lobby, each with
 * data written by hand. Open enters the lobby, fills Game.Me with middling numbers and then opens
 * the window; trials that need other numbers go through LobbyTrials.Lobby themselves or change
 * Game.Me afterwards. Rankings are kept in Game and are put there before the window opens, whereas
 * donations are handed to the window once it is open.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>What a player sees of himself and of the best.</summary>
static class ProfileTrials
{
    /// <summary>
    /// Static values outlive a trial, so "code/written" clears the event code once the window is
    /// open, and "ranking/waiting" clears the ranking before it opens.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("profile/normal", () => Open("CanvasProfile")),
        new("profile/fullest", () =>
        {
            // Does not go through Open, which would put its own rank and scores over these before
            // the window opens.
            LobbyTrials.Lobby();
            var me = Game.Me;
            (me.FirstName, me.LastName, me.VIPLevel, me.Level, me.Chip, me.Gold, me.LoginType) = ("ณัฐวุฒิธนากร", "เจริญรุ่งเรืองกิจ", 15, 250, 999_999_999_999, 2_000_000_000, "fb");
            (me.Rank, me.Honor, me.GameWin, me.PlayCount, me.HighChip, me.HighWinChip) = (1_000_000, 123_456_789, 1_250_000, 9_999_999, 999_999_999_999, 88_888_888_888);
            (me.ScoreTong, me.ScoreStraightFlush, me.ScoreXian, me.ScoreStraight, me.ScoreFlush, me.TrophyGold, me.TrophySilver) = (100_000, 88_888, 77_777, 66_666, 1_234_567, 120, 999);
            Popups.Here!.Open("CanvasProfile");
        }),
        new("profile/emptiest", () =>
        {
            LobbyTrials.Lobby();
            // Replaces the user after the lobby is there and before the window opens, so all that
            // is not named here keeps its default.
            Game.NewUser(new() { UserID = 9, FirstName = "Guest", LastName = "" });
            Popups.Here!.Open("CanvasProfile");
        }),
        new("profile/name", () => { Open("CanvasProfile"); Popups.Here!.Show("CanvasEditName"); }),
        new("profile/name for gold", () => { Open("CanvasProfile"); Game.Me.FirstNameChange = 1; Popups.Here!.Show("CanvasEditName"); }),
        new("vip/normal", () => Open("CanvasVIPBenefit")),
        new("vip/highest", () =>
        {
            // Open writes 3650 to VIPExp, so the highest values can only be set after it. The
            // window is open by then and has to be hidden and opened again to start from them.
            Open("CanvasVIPBenefit");
            (Game.Me.VIPLevel, Game.Me.VIPExp) = (15, 5000);
            Popups.Here!.Hide("CanvasVIPBenefit");
            Popups.Here.Open("CanvasVIPBenefit");
        }),
        new("vip/unknown points", () =>
        {
            LobbyTrials.Lobby();
            Game.NewUser(new() { UserID = 9 });
            Popups.Here!.Open("CanvasVIPBenefit");
        }),
        new("ranking/normal", () => { Rankings(40); Open("CanvasRanking"); }, 2.5f),
        new("ranking/two", () => { Rankings(2); Open("CanvasRanking"); }, 2.5f),
        new("ranking/waiting", () => { Game.ClearRanking(); Open("CanvasRanking"); }),
        new("ranking/drawer", () => { Rankings(40); LobbyTrials.Lobby(); Scene.Find<UILobby>()!.OpenRanks(); }),
        new("donate/ranking", () => Donations(12), 2.5f),
        new("donate/history", () => { Donations(12); Click("Tab1"); }, 1.5f),
        new("donate/nobody", () => { Donations(0); Click("Tab1"); }, 1.5f),
        new("donate/amount", () => Message("ขอให้ทุกคนโชคดีทั้งเดือนเลยนะคะ"), 1.5f),
        new("donate/long message", () => Message(string.Concat(Enumerable.Repeat("ขอให้ทุกคนโชคดีทั้งเดือนเลยนะคะ ", 6))), 1.5f),
        new("code/empty", () => Open("CanvasRedeem")),
        new("code/written", () => { Game.EventCode = "52719"; Open("CanvasRedeem"); Game.EventCode = ""; }),
        new("vip/help", () => { Open("CanvasVIPBenefit"); Scene.Find<UIVIPBenefit>()!.OpenFAQ(); }),
    ];

    static readonly string[] Names = ["เจ๊แดง", "ลุงชัย", "มะลิ", "สมชาย", "ฟ้าใส", "โอ๊ต", "น้ำหวาน", "พี่เก่ง", "อามีนา", "ลุงหมาน"];

    /// <summary>
    /// Needs the donation window in the scene, so Donations must have run before.
    /// </summary>
    static void Click(string tab) => Scene.Find("CanvasDonate")!.Find("Window/" + tab)!.Get<Tab>()!.Click();

    static void Message(string text)
    {
        Donations(3);
        // Comes after Donations, which enters the lobby anew, and before the input window opens.
        Game.Me.Chip = 84_250_000;
        UIDonateInput.Open();
        var field = Scene.Find("CanvasDonateInput")!.FindBelow("Message")!.Get<WritingField>()!;
        field.Focus();
        field.Text = text;
    }

    static void Donations(int count)
    {
        Open("CanvasDonate");
        // The division is done in whole numbers before the doubling: row 0 gets 98,450,200, row 1
        // gets 32,816,733 * 2 = 65,633,466. The amounts fall from row to row, so the list needs no
        // sorting. A count of 0 gives an empty list.
        var rows = Enumerable.Range(0, count).Select(i => new User.DonateData
        {
            user_id = i, first_name = Names[i % Names.Length], last_name = "ใจดี", chip = 98_450_200 / (i + 2) * 2, message = "ขอให้ทุกคนโชคดีทั้งเดือนเลยนะคะ", date = "25/12/2026 20:15",
        }).ToList();
        // Requests fail in the trials, so both answers are given to the window directly. The total
        // is an int product and fits up to a count of 171.
        Scene.Find<IDonateWindow>()!.OnReceivedRanking(rows);
        Scene.Find<IDonateWindow>()!.OnReceivedHistory(rows, 12_500_000 * count);
    }

    static void Rankings(int count)
    {
        // Names repeat after ten rows, so 40 rows show each name four times; the VIP level runs
        // from 0 to 3 and starts again.
        Game.Ranking_UserDataAll = [.. Enumerable.Range(0, count).Select(i => new User.UserEntry
        {
            UserID = 100 + i, FirstName = Names[i % Names.Length], Chip = 98_450_200 / (i + 2) * 2, VIPLevel = i % 4,
        })];
        // Counted from the present, so both updates lie ahead whenever the trial is run: one in 2
        // days and 3 hours, the other in 4 minutes and 32 seconds.
        Game.Ranking_AllGame_NextUpdate = Clock.Local.AddDays(2).AddHours(3);
        Game.Ranking_AllMaxChip_NextUpdate = Clock.Local.AddSeconds(272);
    }

    /// <summary>Over the lobby of somebody who has played for a while.</summary>
    internal static void Open(string window)
    {
        LobbyTrials.Lobby();
        var me = Game.Me;
        (me.Rank, me.Honor, me.GameWin, me.PlayCount, me.HighChip, me.HighWinChip) = (118, 42, 1204, 5210, 88_000_000, 6_450_000);
        (me.ScoreTong, me.ScoreStraightFlush, me.ScoreXian, me.ScoreStraight, me.ScoreFlush, me.TrophyGold, me.TrophySilver) = (12, 9, 31, 140, 355, 1, 3);
        (me.VIPExp, me.VIPExpNextLevel, me.VIPWinExp, me.VIPWinExpMax) = (3650, 5000, 120, 500);
        // Replaces the whole inventory, so nothing from the lobby's own user is left in it.
        me.Inv = [new() { ItemID = 2005, Quantity = 1 }, new() { ItemID = 1501, Quantity = 3 }, new() { ItemID = 402, Quantity = 2 }];
        // Last, so that the window opens on the values above.
        Popups.Here!.Open(window);
    }
}
