/*
 * Drives StoreKit from the buttons of its purchase window to the messages that it hands the game,
 * with FakeWeb answering for the store's service. The constructor brings every test to the same
 * point: the product is bound, the store has reported ready, the window for p.gold is open and the
 * list of messages is empty again. The setting answer_store chooses how the store behaves.
 */
using Velmora.Desktop;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>The desktop's store: what the player does in its window reaches the game in the plugin's words.</summary>
public class PurchaseWindowTests : ScreenTest
{
    readonly FakeWeb _web = new();
    readonly List<string> _told = [];
    readonly StoreKit _store = new();

    public PurchaseWindowTests()
    {
        _web.On("/store/owned", "[]").On("/store/products", """[{ "productId": "p.gold", "title": "100 gold", "price": "฿35.00" }, { "productId": "p.other" }]""");
        _store.BindAdd("p.gold");
        _store.Bind("", (message, text) => _told.Add($"{message} {text}"));
        Loop.Pass(0.1);
        Assert.Equal(["IapReady ok"], _told);
        // The service lists p.other, but it was not bound, so the game must not get to see it.
        Assert.Null(_store.GetProductDetails("p.other"));
        // Drops "IapReady", so that Assert.Single in the tests counts what follows the purchase.
        _told.Clear();
        _store.Purchase("p.gold");
        Loop.Pass(0.4);
    }

    public override void Dispose()
    {
        // The setting is static and would otherwise decide the answers of the next test.
        Client.Settings.Set("answer_store", "works");
        base.Dispose();
    }

    /// <summary>
    /// With 200 and with 400 the service's own record is passed on, as a sale or as a failure. A
    /// 500 or a text that isn't a record gives code 6. A number as the mode is itself the code, and
    /// like "fails" it wins over a service that would have agreed.
    /// </summary>
    [Theory]
    [InlineData("works", 200, "{}", "IapPurchased {}")]
    [InlineData("works", 400, "{}", "IapPurchaseFailed {}")]
    [InlineData("works", 500, "{}", """IapPurchaseFailed {"code":6,""")]
    [InlineData("works", 200, "no record", """IapPurchaseFailed {"code":6,""")]
    [InlineData("4", 200, "{}", """IapPurchaseFailed {"code":4,""")]
    [InlineData("fails", 200, "{}", """IapPurchaseFailed {"code":6,""")]
    public void Confirmed(string mode, int status, string answer, string told)
    {
        Client.Settings.Set("answer_store", mode);
        _web.On("/store/buy", answer, status);
        Click("Purchase/Window/OK");
        Loop.Pass(1);
        Assert.StartsWith(told, Assert.Single(_told));
        Assert.Null(Scene.Find("Purchase"));
    }

    [Fact]
    public void Refused()
    {
        Click("Purchase/Window/Others/Refuse");
        // Told within the click, without any time passing.
        Assert.StartsWith("IapPurchaseFailed {\"code\":4,", Assert.Single(_told));
    }

    /// <summary>As if the program ended in the middle: it is sold, and the store reports it later.</summary>
    [Fact]
    public void Sold_without_a_word()
    {
        // The service does book the sale, which the one request proves, but for 20 seconds the
        // game hears nothing. Cancel then ends the wait with code 1, as if nothing had been
        // bought.
        _web.On("/store/buy", "sold");
        Click("Purchase/Window/Others/Wait");
        Loop.Pass(20);
        Assert.Empty(_told);
        Assert.Equal(1, _web.Count("/store/buy"));
        Click("Purchase/Window/Cancel");
        Assert.StartsWith("IapPurchaseFailed {\"code\":1,", Assert.Single(_told));
    }

    [Fact]
    public void Given_up_while_the_store_thinks()
    {
        Client.Settings.Set("answer_store", "never");
        Click("Purchase/Window/OK");
        // A minute goes by without an answer, and the purchase is still open. Closing the window
        // must end it as cancelled and name its product, or the game would wait on.
        Loop.Pass(60);
        Click("Close");
        Loop.Pass(1);
        Assert.StartsWith("""IapPurchaseFailed {"code":1,"productId":"p.gold",""", Assert.Single(_told));
    }

    [Fact]
    public void What_is_owned_is_reported_every_minute()
    {
        // Replaces the empty list that the constructor set up. 61 seconds hold one full minute, so
        // there is exactly one report.
        _web.On("/store/owned", """[{ "productId": "p.gold" }]""");
        Loop.Pass(61);
        Assert.StartsWith("IapRefresh [", Assert.Single(_told));
    }
}
