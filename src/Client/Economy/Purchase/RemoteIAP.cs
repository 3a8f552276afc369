using Velmora.Client.Qel.IAP;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Where screens buy. They ask <c>Instance.IsReady</c> first, and name products by <see cref="IAPProductFinder"/>.</summary>
public static class RemoteIAP
{
    public enum PurchaseResult { Purchased, PurchaseFailed, PurchaseDeferred }

    public static IAP.Remote Instance { get; private set; } = new();

    public static void Setup() => Instance.Setup(
        new(new IAP.Provider.Android(PluginInfo.IAPGooglePlayKey), PluginInfo.LORVANTAGameID, PluginInfo.IAPConsumableProductsID, PluginInfo.IAPNonConsumableProductsID),
        new(static () => Log.Info("IAP Ready"), static () => Log.Info("IAP Restored"), static () => Log.Info("IAP Restored failed")));

    /// <summary>A deferred purchase names no product.</summary>
    public static void Purchase(string productId, Action<(PurchaseResult result, string productId)>? result) =>
        Instance.Purchase(productId, details =>
        {
            if (Instance.GetProductDetails(details.ProductId) is { } listing)
                Adjust.SetupRevenueEvent(PluginInfo.AdjustPurchaseToken, listing.PriceAmount, listing.CurrencyCode);
            result?.Invoke((PurchaseResult.Purchased, details.ProductId));
        }, failed => result?.Invoke((failed.type == IAP.Remote.PurchaseFailedType.Deferred ? PurchaseResult.PurchaseDeferred : PurchaseResult.PurchaseFailed, failed.productId)));

    /// <summary>What the store says about a product of this short name; none when it doesn't sell it, or is not ready.</summary>
    public static ProductDetails? Find(string key) => Instance.IsReady ? Instance.GetProductDetails(IAPProductFinder.GetIAPProduct(key)) : null;

    /// <summary>Buys a product of this short name and tells the player how it ended. Nothing happens while the store is not ready.</summary>
    public static void Buy(string key, Action purchased, Action? failed = null)
    {
        if (Find(key) is { } product)
            Purchase(product.ProductId, answer =>
            {
                // The store may also report something that was begun before.
                var other = answer.productId != "" && answer.productId != product.ProductId;
                Notify(answer.result, other ? Instance.GetProductDetails(answer.productId) ?? product : product);
                if (!other)
                    (answer.result == PurchaseResult.Purchased ? purchased : failed)?.Invoke();
            });
    }

    /// <summary>Tells the player how it ended, as all screens do.</summary>
    public static void Notify(PurchaseResult result, ProductDetails product) => Game.ShowNotify(string.Format(LangDB._T(result == PurchaseResult.Purchased
        ? "ขอบคุณค่ะที่ซื้อ {0} ระบบกำลังจัดส่งให้ภายใน 3 นาทีนะคะ" : "ซื้อ {0} ไม่สำเร็จค่ะ ลองใหม่อีกครั้งนะคะ"), product.Description));

    internal static void Reset()
    {
        Instance = new();
        IAP.Provider.Android.Reset();
    }
}
