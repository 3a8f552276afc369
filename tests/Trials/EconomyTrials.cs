using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Client.Qel.IAP;
using Velmora.Engine;
using Velmora.LocalServer;

namespace Velmora.Trials;

/// <summary>The shop and all that turns money or luck into chips, over the lobby.</summary>
static class EconomyTrials
{
    public static readonly Trial[] All =
    [
        new("shop/gold", () => Shop(Const.MODE_SHOP_GOLD)),
        new("shop/chips", () => Shop(Const.MODE_SHOP_CHIP)),
        new("shop/video", () => Shop(Const.MODE_SHOP_VDO)),
        new("shop/gifts", () => Shop(Const.MODE_SHOP_GIFT)),
        new("shop/items", () => Shop(Const.MODE_SHOP_ETC)),
        new("shop/waiting", () => { SampleStore.Close(); Lobby(); UIShop.Open(Const.MODE_SHOP_GOLD); }),
    ];

    static void Shop(int page)
    {
        Lobby();
        UIShop.Open(page);
    }

    /// <summary>The lobby of a signed-in player, with the store and the server's list at hand.</summary>
    internal static void Lobby()
    {
        LobbyTrials.Lobby();
        SampleStore.Open();
        Game.ShopData = [.. Contents.Load().Shop.Select(static tab => tab.Select(static row => new Client.Shop.ShopData
        {
            ItemID = row.Item, Quantity = row.Quantity, Gold = (int)row.Gold, Chip = (int)row.Chip, Rent = row.Rent,
            ItemEntry_ = row.Name == "" ? null : new() { Name = row.Name, Desc = row.Desc, Icon = row.Icon },
        }).ToList())];
    }
}

/// <summary>A store that sells what the server's does; whoever buys there is asked what comes of it.</summary>
public sealed class SampleStore : IBilling
{
    const string Package = "com.lorvanta.dorel.";

    static readonly IReadOnlyDictionary<string, Contents.Product> Products = Contents.Load().Products;

    Action<string, string> _tell = static (_, _) => { };

    /// <summary>The products for which the game opened the store.</summary>
    public List<string> Bought { get; } = [];

    /// <summary>What costs something else here than at the server's store; below 0 it is not listed.</summary>
    public Dictionary<string, double> Prices { get; } = [];

    public static SampleStore Open()
    {
        Close();
        var store = new SampleStore();
        Phone.Billing = store;
        RemoteIAP.Setup();
        store._tell("IapReady", "ok");
        return store;
    }

    public static void Close()
    {
        Scene.Find("RemoteIAP-Android")?.RemoveNow();
        Phone.Billing = null;
        RemoteIAP.Reset();
    }

    /// <summary>A purchase succeeds, or fails with the store's code; the last one, unless told otherwise.</summary>
    public void Answer(int code = 0, int which = -1)
    {
        var product = Bought[which < 0 ? ^1 : which];
        if (code == 0)
            _tell("IapPurchased", $$"""{ "productId": "{{product}}" }""");
        else
            _tell("IapPurchaseFailed", $$"""{ "code": {{code}}, "productId": "{{product}}", "error": "" }""");
    }

    void IBilling.BindAdd(string product) { }
    void IBilling.Bind(string publicKey, Action<string, string> tell) => _tell = tell;
    void IBilling.Purchase(string product) => Bought.Add(product);
    void IBilling.Consume(string product) { }
    void IBilling.Acknowledge(string product) { }

    ProductDetails? IBilling.GetProductDetails(string id)
    {
        var key = id[Package.Length..];
        if (!Products.TryGetValue(key, out var product) || Prices.GetValueOrDefault(key, product.Baht) is var price && price < 0)
            return null;
        return new(id, product.Name, product.Name, $"฿{price:n2}", price, "THB");
    }
}
