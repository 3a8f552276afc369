using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>What a player sees of himself and of the best.</summary>
static class ProfileTrials
{
    public static readonly Trial[] All =
    [
        new("profile/normal", () => Open("CanvasProfile")),
        new("profile/fullest", () =>
        {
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
            Game.NewUser(new() { UserID = 9, FirstName = "Guest", LastName = "" });
            Popups.Here!.Open("CanvasProfile");
        }),
        new("profile/name", () => { Open("CanvasProfile"); Popups.Here!.Show("CanvasEditName"); }),
        new("profile/name for gold", () => { Open("CanvasProfile"); Game.Me.FirstNameChange = 1; Popups.Here!.Show("CanvasEditName"); }),
        new("vip/normal", () => Open("CanvasVIPBenefit")),
        new("vip/highest", () =>
        {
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
        new("code/empty", () => Open("CanvasRedeem")),
        new("code/written", () => { Game.EventCode = "52719"; Open("CanvasRedeem"); Game.EventCode = ""; }),
        new("vip/help", () => { Open("CanvasVIPBenefit"); Scene.Find<UIVIPBenefit>()!.OpenFAQ(); }),
    ];

    /// <summary>Over the lobby of somebody who has played for a while.</summary>
    internal static void Open(string window)
    {
        LobbyTrials.Lobby();
        var me = Game.Me;
        (me.Rank, me.Honor, me.GameWin, me.PlayCount, me.HighChip, me.HighWinChip) = (118, 42, 1204, 5210, 88_000_000, 6_450_000);
        (me.ScoreTong, me.ScoreStraightFlush, me.ScoreXian, me.ScoreStraight, me.ScoreFlush, me.TrophyGold, me.TrophySilver) = (12, 9, 31, 140, 355, 1, 3);
        (me.VIPExp, me.VIPExpNextLevel, me.VIPWinExp, me.VIPWinExpMax) = (3650, 5000, 120, 500);
        me.Inv = [new() { ItemID = 2005, Quantity = 1 }, new() { ItemID = 1501, Quantity = 3 }, new() { ItemID = 402, Quantity = 2 }];
        Popups.Here!.Open(window);
    }
}
