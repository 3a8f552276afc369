/*
 * Tests how a player at an open table comes to more chips: the server's help, videos, the shop,
 * promotions and the package for a tournament. The constructor opens the sample store and the
 * table, and Dispose puts back the static state that the tests share. A test sets such state
 * directly, lets the loop run where the table has to take notice, presses nodes by their names and
 * checks which windows are open or what was sent.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

/// <summary>The ways to chips from a table.</summary>
public class TableOfferTests : OpenTableTest
{
    readonly FakeAds _ads = new();

    public TableOfferTests()
    {
        SampleStore.Open();
        Open();
    }

    /// <summary>
    /// xUnit makes a new instance for each test, so this runs after each one. The state is static
    /// and would otherwise reach the next test.
    /// </summary>
    public override void Dispose()
    {
        VideoAds.Reset();
        SampleStore.Close();
        Game.Forget();
        base.Dispose();
    }

    static bool IsOpen(string window) => Popups.Here!.IsOpen(window);

    /// <summary>
    /// Scene.Find sees only what is shown, so a press also proves that the node is in sight; a
    /// missing one fails with a null reference. The tenth of a second lets the click take effect.
    /// </summary>
    static void Press(string name)
    {
        Scene.Find(name)!.GetBelow<Button>()!.Click();
        Loop.Pass(0.1);
    }

    [Fact]
    public void Help_takes_one_touch_until_the_days_free_chips_are_gone()
    {
        FreeChips.OfferHelp(0, 2);
        // With this window out of the way, the check after the helper closes can tell that closing
        // has opened it again.
        Popups.Here!.Hide("CanvasBankrupt");
        Press("ChipFree");
        Assert.True(IsOpen("CanvasBankruptHelper"));
        Press("CanvasBankruptHelper/Window/Accept");
        Assert.Equal("30:", Sent());
        Assert.Null(Scene.Find("ChipFree"));

        // Who closes the banner is shown what else there is.
        FreeChips.OfferHelp(1, 2);
        Popups.Here!.Hide("CanvasBankrupt");
        Press("ChipFree");
        Press("CanvasBankruptHelper/Window/Close");
        Assert.True(!IsOpen("CanvasBankruptHelper") && IsOpen("CanvasBankrupt"));

        // With 0 or 1 of 2 claims used, ChipFree leads to the helper; at 2 of 2 it leads to
        // CanvasLastDance.
        FreeChips.OfferHelp(2, 2);
        Popups.Here!.Hide("CanvasBankrupt");
        Press("ChipFree");
        Assert.True(IsOpen("CanvasLastDance"));

        // Who has bought some elsewhere needs none any more: the server would refuse.
        Game.Me.Chip += 138_000_000;
        Loop.Pass(0.1);
        Assert.Null(Scene.Find("ChipFree"));
    }

    /// <summary>Whether he has nothing left the server knows.</summary>
    [Fact]
    public void The_promotions_show_free_chips_when_the_server_offers_some()
    {
        FreeChips.OfferHelp(0, 3);
        Press("CanvasBankrupt/Help/FreeChip");
        Popups.Here!.Open("CanvasPromotion");
        // Dropped on purpose, so that the next read holds only what the gift sends.
        Sent();
        Press("CanvasPromotion/Window/gift");
        Assert.Equal(("29:", "1/3"), (Sent(), UIBankrupt.Claims));
        Assert.True(Scene.Find("CanvasBankrupt/Help/FreeChip") is null && Scene.Find("CanvasBankrupt/Help/Video") is not null);
        FreeChips.OfferHelp(1, 3);
        Assert.NotNull(Scene.Find("CanvasBankrupt/Help/FreeChip"));
    }

    /// <summary>It was midnight, which nobody tells a table.</summary>
    [Theory]
    [InlineData("CanvasFreeChip", "Window/video", null, null)]
    [InlineData("CanvasBankrupt", "Help/Video", "วันนี้ดูวิดีโอครบแล้ว พรุ่งนี้มารับชิปฟรีใหม่นะคะ", "ดูวิดีโอสั้นๆ แล้วรับชิปฟรีไปเล่นต่อได้เลยค่ะ")]
    public void Who_has_watched_all_videos_is_offered_those_of_a_new_day(string window, string offer, string? comfort, string? invitation)
    {
        var web = new FakeWeb().On("/user.php", """{"max_view_daily": 1, "current": 1}""");
        VideoAds.Setup(new("20", "1.0.0", "video"));
        VideoAds.SetGameUserAndServerId("g2@7", 1);
        Until(static () => FreeChips.Watched == "1/1");
        // Holds back the second answer, so that the window can be checked while the old count of
        // 1/1 still stands.
        var answer = new TaskCompletionSource();
        WebRequest.Send = async (request, end) =>
        {
            await answer.Task;
            return await web.On("/user.php", """{"max_view_daily": 1, "current": 0}""").Answer(request, end);
        };
        Popups.Here!.Open(window);
        Loop.Frame();
        var button = Scene.Find($"{window}/{offer}")!.GetBelow<Button>()!;
        Assert.Equal((false, comfort), (button.Enabled, Says()));
        answer.SetResult();
        Until(static () => FreeChips.Watched == "0/1");
        // The button is checked once the new count and the latest advertisement's report are both
        // in. The index also demands that one has been requested.
        _ads.Loaded[^1].Report(AdEvent.Loaded);
        Assert.Equal((true, invitation), (button.Enabled, Says()));

        // Gives null if the node or its label is missing, which the row for CanvasFreeChip expects
        // both times.
        string? Says() => Scene.Find($"{window}/{offer}/Text")?.Get<Label>()?.Text;
    }

    [Fact]
    public void A_tournament_table_sells_chips_for_it_while_it_lasts()
    {
        Assert.Null(Scene.Find("QuickTourPackageA"));
        Game.GetSceneGame()!.SetTournamentIsOpen(true);
        Loop.Frame();
        Press("QuickTourPackageA");
        Assert.NotNull(Scene.Find("CanvasQuickTourPackageA"));
        Game.GetSceneGame()!.SetTournamentIsOpen(false);
        Loop.Frame();
        Assert.Null(Scene.Find("QuickTourPackageA"));
    }

    [Fact]
    public void The_promotions_forget_what_was_looked_at()
    {
        (Game.FirstPurchasePackage, Game.Me.chipFreeNotify) = (true, false);
        Game.SetHotChip(2, [], 900);
        Loop.Frame();
        Assert.True(UIPromotion.Notifies);
        Popups.Here!.Open("CanvasPromotion");
        Loop.Frame();
        Assert.Null(Scene.Find("CanvasPromotion/Window/newbie"));
        Press("CanvasPromotion/Window/hot_deal");
        Assert.True(!IsOpen("CanvasPromotion") && IsOpen("CanvasHotDeal"));
        // Two offers are new here, so looking at the hot deal alone leaves the notice on; it goes
        // out after the first purchase has been opened, too.
        Assert.True(UIPromotion.Notifies);
        Popups.Here!.Open("CanvasPromotion");
        Loop.Frame();
        Press("CanvasPromotion/Window/first_purchase");
        Assert.False(UIPromotion.Notifies);
    }

    [Fact]
    public void The_gold_leads_to_more_and_a_swipe_closes_the_free_chips()
    {
        Press("Gold");
        Assert.True(IsOpen("CanvasShop"));
        FreeChips.Open();
        Loop.Pass(0.4);
        Assert.True(IsOpen("CanvasFreeChip"));
        // Y grows upwards, so this is a swipe of 200 units towards the top.
        Input.PointerDown(0, -300);
        Input.PointerMove(0, -100);
        Input.PointerUp(0, -100);
        Loop.Frame();
        Assert.False(IsOpen("CanvasFreeChip"));
    }
}
