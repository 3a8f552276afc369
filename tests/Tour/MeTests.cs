/*
 * Goes through the windows around a player's own account and keeps count of what he should have.
 * The expected balance is carried along: the code adds to it, the donation takes from it, and the
 * lobby must agree after each. Side windows are opened through the menu and closed together with
 * it, so each step starts from a free lobby. At the end another account signs in with the same
 * program, to show that neither history nor name is left over.
 */
using System.Globalization;

namespace Velmora.Tests.Tour;

/// <summary>Oneself and the best: a code, a donation, all rankings, VIP levels and another name; then somebody else signs in.</summary>
public sealed class MeTests
{
    /// <summary>
    /// What the redeemed code pays.
    /// </summary>
    const long Code = 100_000;

    [Fact]
    public void A_player_redeems_gives_looks_and_gets_a_new_name()
    {
        using var player = Player.InLobby("me");
        var chips = player.Chips();

        Open(player, "แลกรางวัล");
        player.Press("CanvasRedeem > Event");
        player.Type("52719");
        player.Press("CanvasRedeem > ClaimEvent", "code");
        player.Press("CanvasDialog > OK", "redeemed");
        Close(player, "CanvasRedeem");
        // Changes the expected balance and compares in one step, so later checks build on it.
        Assert.Equal(chips += Code, player.Chips());

        Open(player, "บริจาค");
        player.Press("CanvasDonate > Donate", "donors");
        player.Press("CanvasDonateInput > Plus");
        player.Press("CanvasDonateInput > Amount");
        // Read from the field, so the test doesn't depend on how much Plus adds. Only bare digits
        // are parsed; a thousands separator would throw.
        var given = long.Parse(player.Typed, CultureInfo.InvariantCulture);
        player.Write("CanvasDonateInput > Message", "chok dee na ka");
        player.Press("CanvasDonateInput > Donate", "donation");
        player.Press("CanvasDialog > OK", "question");
        player.Press("CanvasDonate > Tab1");
        // Amount and message must both be there, the amount with separators: 20000 is looked for
        // as "20,000".
        player.Until("the donation is told", () => player.Text("CanvasDonate > History > Chip") == Written(given) && player.Sees("CanvasDonate > chok dee na ka"));
        Close(player, "CanvasDonate", "given");
        Assert.Equal(chips -= given, player.Chips());

        LookAtRankings(player);
        Open(player, "สิทธิพิเศษ วีไอพี");
        player.Press("CanvasVIPBenefit > Following");
        Close(player, "CanvasVIPBenefit", "vip");

        player.PressInLobby("HUD > UserProfile");
        player.Until("the profile has the balance", () => player.Text("CanvasProfile > Chip > Amount") == Written(chips));
        player.Press("CanvasProfile > Edit", "profile");
        // The old name must stand in the field before typing, or it could arrive late and mix with
        // the new one.
        player.Until("the old name is there to be written over", () => player.Text("HUD > Name") == player.Typed);
        player.Type("Malee");
        player.Press("CanvasEditName > OK", "name");
        player.Press("CanvasDialog > OK", "renamed");
        player.Enter();
        player.ArriveInLobby("new-name");
        Assert.Equal("Malee", player.Text("HUD > Name"));
        Assert.Equal(chips, player.Chips());

        // Another player finds nothing of this one.
        Open(player, "ออกจากล็อบบี้");
        // Must be set before Enter, which signs in with it.
        player.Email = "level10@velmora.test";
        player.Enter();
        player.ArriveInLobby("somebody-else");
        Open(player, "บริจาค");
        player.Press("CanvasDonate > Tab1");
        // Waits for the sign of an empty list; merely missing entries could also mean that the
        // list is still loading.
        player.Until("he has given nothing", () => player.Sees("CanvasDonate > History > Empty"));
        Close(player, "CanvasDonate", "nothing-given");
        player.PressInLobby("HUD > UserProfile");
        player.Look();
        Assert.False(player.Sees("Malee"));
        player.Photograph("his-profile");
        player.Close();
    }

    static string Written(long chips) => chips.ToString("n0", CultureInfo.InvariantCulture);

    /// <summary>
    /// The row is given by the text it shows. Rows further down are reached by turning the wheel
    /// over the settings row, so that one has to be there first.
    /// </summary>
    static void Open(Player player, string row)
    {
        player.PressInLobby("HUD > Menu");
        player.Until("the menu is open", () => player.CanPress("MenuPanel > ตั้งค่า"));
        player.Scroll(over: "MenuPanel > ตั้งค่า", until: $"MenuPanel > {row}");
        player.Press($"MenuPanel > {row}");
    }

    /// <summary>And the panel at the side from which it was opened.</summary>
    static void Close(Player player, string window, string? photograph = null)
    {
        player.Press($"{window} > Close", photograph);
        // Escape is meant for the side panel, so the window must be gone before it is pressed.
        player.Until("the window is gone", () => !player.Sees(window));
        player.Escape();
    }

    /// <summary>Each is there, this week's and the last one's, and begins with the largest amount.</summary>
    static void LookAtRankings(Player player)
    {
        player.PressInLobby("Ranks");
        player.Press("RankPanel > All", "drawer");
        foreach (var week in new[] { "Present", "Pass" })
        {
            player.Press($"CanvasRanking > {week}");
            for (var tab = 0; tab < 8; tab++)
            {
                player.Press($"CanvasRanking > Tab{tab}");
                // Unreadable amounts count as 0, so an empty ranking never passes: 0 > 0 is false.
                // Equal amounts don't pass either.
                player.Until("the ranking is there", () => Amount(player, "Step1") > Amount(player, "Step2") && Amount(player, "Step2") > Amount(player, "Step3") && player.Sees("CanvasRanking > List > Rank"));
                // All 16 rankings are checked, but only tabs 0, 3, 6 and 7 of each week are
                // photographed.
                if (tab % 3 != 0 && tab != 7)
                    continue;
                player.Look();
                player.Photograph($"ranking-{week.ToLowerInvariant()}-{tab}");
            }
        }
        player.Press("CanvasRanking > Close");
    }

    /// <summary>
    /// Gives 0 while the text is missing or no number, so the caller just keeps looking.
    /// </summary>
    static long Amount(Player player, string step) =>
        long.TryParse(player.Text($"CanvasRanking > {step} > Amount"), NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var amount) ? amount : 0;
}
