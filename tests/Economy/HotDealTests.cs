/*
 * Checks the hot deal window: which prices stand in its slots, when they can be touched, and what
 * the server hears after a purchase. The constructor enters the lobby, opens the store and signs a
 * user in. A test then sets an offer with Game.SetHotChip, directly or through Named, and opens
 * the window, which follows later offers while it stands open. The offer is static state, so
 * Dispose resets it.
 */
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

/// <summary>The hot deals over the lobby, in all forms of the offer.</summary>
public class HotDealTests : LobbyTest
{
    readonly SampleStore _store;

    public HotDealTests()
    {
        EnterLobby();
        _store = SampleStore.Open();
        GameNetwork.GetRemote()!.DoUserData(new() { UserID = 7 });
        Loop.Pass(6);   // what was said at the sign-in has gone
        // Empties what was sent at the sign-in, so that tests can compare the whole of Sent.
        Sent();
    }

    public override void Dispose()
    {
        SampleStore.Close();
        Game.ResetHotChip();
        base.Dispose();
    }

    static Node? Window => Scene.Find("CanvasHotDeal");

    static void Open()
    {
        Popups.Here!.Open("CanvasHotDeal");
        Loop.Pass(0.1);
    }

    /// <summary>
    /// Asks for the mode at each call, so the same place leads to the other layout as soon as a new
    /// offer has come. The window must be open.
    /// </summary>
    static Node Place(int place) => Window!.Find($"Window/{(Game.GetHotChip().mode == 3 ? "Nine" : "Three")}/Deal{place}")!;
    static PriceButton Button(int place) => Place(place).Find("Button")!.Get<PriceButton>()!;

    /// <summary>The prices that can be touched, by slot or tile.</summary>
    static string Prices(int places) => string.Join(' ', Enumerable.Range(0, places).Select(static place => !Place(place).Shown ? "-" : Button(place) is { Enabled: true } button ? button.Text.Text : "off"));

    /// <summary>
    /// Maps each product to its slot, so a product named twice throws, while a slot may be wrong or
    /// beyond the window. The offer lasts 900 seconds.
    /// </summary>
    static void Named(params (string Product, int Slot)[] deals) => Game.SetHotChip(deals.ToDictionary(static d => d.Product, static d => d.Slot), [], 0, 0, 0, 900);

    /// <summary>
    /// The span is how long ago the last purchase was. 3 days 23 hours still brings the larger
    /// prices, 4 days does not. A time in the future or one that cannot be read counts as no
    /// purchase, and the entry is removed.
    /// </summary>
    [Theory]
    [InlineData("", "THB99 THB489 THB1900", false)]
    [InlineData("3.23:00:00", "THB99 THB699 THB2800", true)]
    [InlineData("4.00:00:00", "THB99 THB489 THB1900", false)]
    [InlineData("-1.00:00:00", "THB99 THB489 THB1900", false)]
    [InlineData("nonsense", "THB99 THB489 THB1900", false)]
    public void Who_has_bought_lately_finds_larger_ones(string ago, string prices, bool kept)
    {
        if (TimeSpan.TryParse(ago, out var span))
            Moments.Keep("sysString", Clock.Local - span);
        else if (ago != "")
            Preferences.Set("sysString", ago);
        Game.SetHotChip(0, 1, 0, 900);
        Open();
        Assert.Equal(prices, Prices(3));
        Assert.Equal(kept, Preferences.Has("sysString"));
    }

    [Fact]
    public void A_slot_without_a_product_sells_nothing()
    {
        Named(("hotdeal_t5", 0), ("hotdeal_t14", 2), ("hotdeal_t24", 3), ("hotdeal_t99", 1));
        Open();
        // The second slot is hidden for a product that the store does not price, and the deal for
        // slot 3 finds no place, as the slots run from 0 to 2.
        Assert.Equal("THB179 - THB489", Prices(3));
        _store.Prices["hotdeal_t5"] = -1;
        Named(("hotdeal_t5", 0), ("hotdeal_t24", 1));
        Assert.Equal("- THB839 -", Prices(3));
    }

    [Fact]
    public void The_usual_amount_counts_whole_baht_in_one_form_only()
    {
        _store.Prices["hotdeal_t3"] = 34.99;
        Game.SetHotChip(0, 0, 0, 900);
        Open();
        // The price is cut down, not rounded: 34.99 gives 34M, where rounding would give 35M.
        // Named deals keep the fraction.
        Assert.Equal("34M", Place(0).FindBelow("Amount")!.GetBelow<Label>()!.Text);
        Named(("hotdeal_t3", 0));
        Assert.Equal("34.99M", Place(0).FindBelow("Amount")!.GetBelow<Label>()!.Text);
    }

    [Fact]
    public void Nine_tiles_some_bought()
    {
        // Tile 3 counts as bought. The tiles run from 0 to 8, so the 12 matches none and must not
        // disturb the others.
        Game.SetHotChip(2, [3, 12], 900);
        Open();
        Assert.Equal("THB99 THB69 THB179 off THB319 THB389 THB839 THB1050 THB1600", Prices(9));
        for (var i = 0; i < 6; i++)
            Game.SetHotChip(2, [3], 900);
        Assert.Equal("เหลือ 0", Place(3).FindBelow("Left")!.GetBelow<Label>()!.Text);
        Game.SetHotChip(0, [], 900);
        Assert.Equal("off off off off off off off off off", Prices(9));
        Game.SetHotChip(3, [], 2700);   // another one
        Assert.NotEqual("เหลือ 0", Place(3).FindBelow("Left")!.GetBelow<Label>()!.Text);
    }

    [Fact]
    public void The_server_hears_which_deal_was_bought_however_late_the_answer()
    {
        Named(("hotdeal_t5", 0), ("hotdeal_t14", 1), ("hotdeal_t24", 2));
        Open();
        Click(Place(2).Find("Button")!);
        Assert.Equal("THB179 THB489 off", Prices(3));
        // The offer changes while the first purchase is still open, so two purchases from
        // different offers now wait in the store.
        Game.SetHotChip(3, [], 900);
        Click(Place(0).Find("Button")!);
        _store.Answer(which: 0);
        // The answer is reported for the offer it was bought from, although the window already
        // shows another: 118 here, 121 for the nine tiles below.
        Assert.Equal("118:0302", Sent());
        // In the store 1 is a failure, unlike in the daily game's purchase answer. Nothing is sent
        // and the tile can be touched again.
        _store.Answer(code: 1);
        Assert.Equal("", Sent());
        Assert.Equal("THB99", Prices(1));
        Click(Place(0).Find("Button")!);
        _store.Answer();
        Assert.Equal("121:00", Sent());
        Assert.Equal("off", Prices(1));
        Assert.NotNull(Moments.Past("sysString"));
    }

    [Fact]
    public void Its_time_runs_on_while_nobody_looks()
    {
        Game.SetHotChip(3, [], 100);
        Loop.Pass(40);
        Open();
        // 100 − 40 − 0.1 seconds leave 59.9, shown as 59 because the clock cuts the fraction off.
        // The next 61 seconds close the window, and an offer that has run out does not open it
        // again.
        Assert.Equal("00:59", Text("CanvasHotDeal/Window/Nine/Time/Text/Text"));
        Loop.Pass(61);
        Assert.Null(Window);
        Open();
        Assert.Null(Window);
    }
}
