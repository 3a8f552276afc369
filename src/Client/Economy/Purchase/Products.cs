using Velmora.Client.Qel.IAP;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Screens name products by the last word of the store's id: "gold_t4".</summary>
public static class IAPProductFinder
{
    static readonly Dictionary<string, string> _IAPProductList = [];

    static IAPProductFinder()
    {
        Setup(PluginInfo.IAPConsumableProductsID);
        Setup(PluginInfo.IAPNonConsumableProductsID);
    }

    public static void Setup(string[] products)
    {
        foreach (var product in products)
            if (product.LastIndexOf('.') is >= 0 and var point)
                _IAPProductList.Add(product[(point + 1)..], product);
            else
                Log.Error($"Incorrect IAP Product Format: {product}");
    }

    public static string GetIAPProduct(string key)
    {
        if (_IAPProductList.TryGetValue(key, out var product))
            return product;
        Log.Error($"IAPProductFinder Key not found :{key}");
        return "";
    }
}

/// <summary>How a product is shown where it is sold.</summary>
/// <param name="ShowInDayState">The three-deal offer sells it on days of these kinds.</param>
public sealed record PurchaseEntry(string key, int ImageIndex, bool ShowInShop, params int[] ShowInDayState)
{
    public string ID { get; } = IAPProductFinder.GetIAPProduct(key);
}

public static class PurchaseDB
{
    public static readonly IReadOnlyList<PurchaseEntry> _DB =
    [
        new("gold_t1", 0, true), new("gold_t4", 1, true), new("gold_t10", 2, true),
        new("gold_t20", 3, true), new("gold_t50", 4, true), new("gold_t60", 5, true),
        new("hotdeal_t3", 1, false, 0, 1), new("hotdeal_t14", 1, false, 0), new("hotdeal_t20", 3, false, 1),
        new("hotdeal_t51", 1, false, 0), new("hotdeal_t56", 1, false, 1),
    ];

    static readonly Dictionary<string, PurchaseEntry> _Data = _DB.ToDictionary(static entry => entry.ID);

    public static PurchaseEntry? GetPurchaseEntry(string productId) => _Data.GetValueOrDefault(productId);
    public static int GetImage(string productId) => GetPurchaseEntry(productId)?.ImageIndex ?? 0;
}

public static partial class Helper
{
    /// <summary>The store's listings by a product's place, which also tells its VIP points; empty until the store is ready.</summary>
    public static ProductDetails?[] GetAllProductDetails() => Qel.RemoteIAP.Instance.IsReady
        ? Array.ConvertAll(PluginInfo.IAPConsumableProductsID, Qel.RemoteIAP.Instance.GetProductDetails) : [];

    public static string[] GetAllProductIds() => [.. PluginInfo.IAPConsumableProductsID, .. PluginInfo.IAPNonConsumableProductsID];
}
