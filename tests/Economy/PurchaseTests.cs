/*
 * Follows a purchase through RemoteIAP, from the request to the phone's store, by way of the
 * payment service, to the using up of the product. The test class is itself the billing: Bind
 * hands it the callback through which it speaks as the store, and its lists keep what RemoteIAP
 * asks of it. Setup and then "IapReady ok" have to come before a purchase, which is what Open
 * does. Revenue and outcomes go into the same list, so their order can be compared too.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Client.Qel.IAP;
using Velmora.Engine;
using Remote = Velmora.Client.Qel.IAP.Remote;

namespace Velmora.Tests;

/// <summary>The road of a purchase, with the test as the phone's store and as the payment service.</summary>
public class PurchaseTests : ScreenTest, IBilling
{
    const string Gold = "com.lorvanta.dorel.gold_t4", Deal = "com.lorvanta.dorel.hotdeal_t3";

    readonly FakeWeb _web = new();
    readonly List<string> _bound = [], _bought = [], _consumed = [], _results = [];
    /// <summary>
    /// Does nothing until Setup leads to Bind, which puts the real callback here.
    /// </summary>
    Action<string, string> _tell = static (_, _) => { };

    /// <summary>
    /// Has to stand before RemoteIAP.Setup runs, which looks for the billing to bind to.
    /// </summary>
    public PurchaseTests() => (Phone.Billing, Phone.Attribution) = (this, new Revenue(_results));

    public override void Dispose()
    {
        (Phone.Billing, Phone.Attribution) = (null, null);
        // RemoteIAP is static; without this the next test would find it already set up.
        RemoteIAP.Reset();
        base.Dispose();
    }

    void IBilling.BindAdd(string product) => _bound.Add(product);
    void IBilling.Bind(string publicKey, Action<string, string> tell) => _tell = tell;
    /// <summary>
    /// Two products are known to this store. For another one the null leads to ProductIdNotfound.
    /// </summary>
    ProductDetails? IBilling.GetProductDetails(string product) => product is Gold or Deal ? new(product, "", "", "฿139.00", 139, "THB") : null;
    void IBilling.Purchase(string product) => _bought.Add(product);
    void IBilling.Consume(string product) => _consumed.Add(product);
    /// <summary>
    /// Throws instead of keeping a list, since products here are to be consumed and a call would be
    /// an error.
    /// </summary>
    void IBilling.Acknowledge(string product) => throw new InvalidOperationException("Nothing that lasts is sold");

    sealed class Revenue(List<string> seen) : IAttribution
    {
        public void Start(Adjust.AdjustArgs app, Adjust.LogLevel level, bool production) { }
        public void SetDeviceToken(string token) { }
        public void TrackRevenue(string eventToken, double price, string currency) => seen.Add($"{price} {currency}");
    }

    /// <summary>
    /// The transaction is made from the product's last two characters, "T-t4" for Gold. The
    /// acknowledged value is put in bare, so that a test can pass a quoted string as well as a
    /// boolean.
    /// </summary>
    static string Record(string product, string acknowledged = "false") =>
        $$"""{ "productId": "{{product}}", "transaction": "T-{{product[^2..]}}", "signature": "S", "acknowledged": {{acknowledged}} }""";

    void Open()
    {
        RemoteIAP.Setup();
        _tell("IapReady", "ok");
    }

    void Buy(string product) => RemoteIAP.Purchase(product, r => _results.Add($"{r.result} {r.productId}"));

    [Fact]
    public void Sold_at_once_and_used_up_when_the_payment_service_agrees()
    {
        var answer = """{ "status": "busy" }""";
        // The answer is read when the request comes, so changing the variable later changes what
        // the service says.
        _web.On("/android.php", () => (200, System.Text.Encoding.UTF8.GetBytes(answer)));
        Open();
        Assert.Equal(29, _bound.Count);
        RemoteIAP.Instance.SetGameUserAndServerId("g2@before", 1);
        // The later player replaces the earlier one: the post carries c=2 and the escaped ln@U7.
        RemoteIAP.Instance.SetGameUserAndServerId("ln@U7", 2);
        Buy(Gold);
        Assert.Equal([Gold], _bought);
        _tell("IapPurchased", Record(Gold));
        // Both entries are there before the loop runs on: the buyer is told at once, revenue
        // first, and the post to the service follows afterwards.
        Assert.Equal(["139 THB", $"Purchased {Gold}"], _results);
        Loop.Pass(0.1);
        Assert.EndsWith("/android.php g=20&c=2&u=ln%40U7&t=T-t4&s=S", Assert.Single(_web.Asked));
        // While the service is busy the product must stay unconsumed, so that the store reports it
        // again.
        Assert.Empty(_consumed);

        // The store goes on reporting it, also after a restart, for who signed in last; that is no new sale.
        answer = """{ "status": "ok" }""";
        // Acts out a restart. The player isn't set again, yet the posts below still carry him.
        RemoteIAP.Reset();
        Scene.Clear();
        Open();
        _tell("IapRefresh", $"[{Record(Gold)}, {Record(Deal, "\"true\"")}]");
        Loop.Pass(0.1);
        // Deal's record says acknowledged with the text "true", and it has to be read like the
        // boolean.
        Assert.Equal([Gold, Deal], _consumed);
        Assert.Equal(2, _results.Count);
        // One post from the busy round and one for each of the two records.
        Assert.Equal(3, _web.Count("u=ln%40U7"));
    }

    [Fact]
    public void Without_a_player_nothing_is_posted()
    {
        // No player has been set. The buyer still hears of his purchase, but without an account to
        // credit, the product is neither posted nor consumed.
        Open();
        Buy(Gold);
        _tell("IapPurchased", Record(Gold));
        Loop.Pass(0.1);
        Assert.Contains($"Purchased {Gold}", _results);
        Assert.Empty(_web.Asked);
        Assert.Empty(_consumed);
    }

    [Fact]
    public void Refusals_come_inside_the_call_and_leave_a_running_purchase_alone()
    {
        var types = new List<Remote.PurchaseFailedType>();
        void Ask(string product) => RemoteIAP.Instance.Purchase(product, null, failed => types.Add(failed.type));
        // Each refusal belongs to a stage: before Setup, after Setup but before the store is
        // ready, and for a product that the store doesn't know. "IapReady" with another text than
        // "ok" doesn't count as ready.
        Ask(Gold);
        RemoteIAP.Setup();
        Ask(Gold);
        _tell("IapReady", "no line");
        Assert.False(RemoteIAP.Instance.IsReady);
        _tell("IapReady", "ok");
        Buy(Deal);
        Ask("com.lorvanta.dorel.gold_t1");
        Assert.Equal([Remote.PurchaseFailedType.NotInitial, Remote.PurchaseFailedType.NotReady, Remote.PurchaseFailedType.ProductIdNotfound], types);
        // The failure names no product, so it has to go to the purchase that is running. That is
        // still Deal, although another request was refused in between.
        _tell("IapPurchaseFailed", """{ "code": 1, "productId": "", "error": "" }""");
        Assert.Equal([$"PurchaseFailed {Deal}"], _results);
    }

    /// <summary>
    /// A code without a name of its own, such as 7, becomes UnknownError. The product is taken from
    /// the message, "other", and not from the request for Gold.
    /// </summary>
    [Theory]
    [InlineData(1, Remote.PurchaseFailedType.UserCancelled)]
    [InlineData(4, Remote.PurchaseFailedType.ProductUnavailable)]
    [InlineData(7, Remote.PurchaseFailedType.UnknownError)]
    public void The_stores_codes_have_names(int code, Remote.PurchaseFailedType type)
    {
        (string, Remote.PurchaseFailedType, string)? seen = null;
        Open();
        RemoteIAP.Instance.Purchase(Gold, null, failed => seen = failed);
        _tell("IapPurchaseFailed", $$"""{ "code": {{code}}, "productId": "other", "error": "why" }""");
        Assert.Equal(("other", type, "why"), seen);
    }
}
