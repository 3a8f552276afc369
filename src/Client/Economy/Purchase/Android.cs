/*
 * Connects the game's purchases to the Android billing plugin. Setup registers the products and
 * hands the plugin the listener's Receive; from then on results arrive there as named messages and
 * leave as this class's events. Consumable products go through SubmitPurchaseToken, non-consumable
 * ones are acknowledged directly. SetGameUserAndServerId has to come before a consumable can be
 * posted, and what was missed is taken up again with the next IapRefresh.
 */
using System.Text.Json;
using Velmora.Engine;

namespace Velmora.Client.Qel.IAP.Provider;

/// <summary>
/// The store of an Android phone, through the maker's plugin. Each purchase is proved to the payment service, and used up in
/// the store only when that has accepted it: until then the store goes on reporting it, and it is posted again.
/// </summary>
public sealed class Android(string googlePlayKey) : IIAPProvider
{
    const string Listener = "RemoteIAP-Android";
    /// <summary>
    /// Codes in the plugin's IapPurchaseFailed message; all others become UnknownError.
    /// </summary>
    const int USER_CANCELLED_CODE = 1, ITEM_UNAVAILABLE_CODE = 4;

    static readonly string serverUrl = Settings.Get("payment_service") + "/android.php";

    /// <summary>The plugin learns its products once in the life of a process.</summary>
    static bool binded;

    readonly UserData userData = new();
    /// <summary>
    /// purchasingProductId is the product last asked for, and stands in when a failure message
    /// names none.
    /// </summary>
    string gameId = "", purchasingProductId = "";
    /// <summary>
    /// Which set holds a product decides how its purchase is finished; one in neither is only
    /// announced.
    /// </summary>
    HashSet<string> consumable = [], nonConsumable = [];
    AndroidNativeListener? iapNativeListener;

    public event Action? OnReady, OnRestored, OnRestoreFailed;
    /// <summary>
    /// This store class never raises it, so handlers are accepted and dropped.
    /// </summary>
    public event Action? OnPurchaseDeferred { add { } remove { } }
    public event Action<PurchaseDetails>? OnPurchased;
    public event Action<string, Remote.PurchaseFailedType, string>? OnPurchaseFailed;

    /// <summary>
    /// Turns true with the message IapReady "ok" and is not taken back.
    /// </summary>
    public bool IsReady { get; private set; }

    public void Setup(string gameId, IReadOnlyCollection<string> consumableProducts, IReadOnlyCollection<string> nonConsumableProducts)
    {
        this.gameId = gameId;
        (consumable, nonConsumable) = ([.. consumableProducts], [.. nonConsumableProducts]);
        // Must exist before Bind, which is given its Receive.
        iapNativeListener = new(this);
        Scene.Add(new Node(Listener) { iapNativeListener }).Stay = true;
        // Only the list of products is skipped on a second Setup; Bind runs again, so that
        // messages reach the new listener.
        if (!binded)
            foreach (var product in consumableProducts.Concat(nonConsumableProducts))
                Phone.Billing?.BindAdd(product);
        binded = true;
        Phone.Billing?.Bind(googlePlayKey, iapNativeListener.Receive);
    }

    /// <summary>
    /// Lets the next Setup hand over the products again.
    /// </summary>
    internal static void Reset() => binded = false;

    /// <summary>
    /// Null when there is no billing or it doesn't know the product; both are logged alike.
    /// </summary>
    public ProductDetails? GetProductDetails(string productId)
    {
        if (Phone.Billing?.GetProductDetails(productId) is { } listing)
            return listing;
        Log.Error($"IAP product id not found: {productId}");
        return null;
    }

    public void Purchase(string productId)
    {
        // Kept before the plugin is called, as a failure may need it straight away.
        purchasingProductId = productId;
        Phone.Billing?.Purchase(productId);
    }

    public void SetGameUserAndServerId(string user, int serverId)
    {
        userData.SetUser(user);
        userData.SetServerId(serverId);
    }

    /// <summary>Proves a purchase to the payment service, and uses it up when that says "ok".</summary>
    IEnumerable<Wait> SubmitPurchaseToken(PurchaseDetails purchase)
    {
        // Without a user nothing is posted or used up, so the purchase stays open in the store and
        // can come back with IapRefresh.
        if (userData.GetUser() is not { } user)
        {
            Log.Info("no user, can't submit transaction.");
            yield break;
        }
        var request = WebRequest.PostForm(serverUrl,
            ("g", gameId), ("c", $"{userData.GetServerId()}"), ("u", user), ("t", purchase.Transaction), ("s", purchase.Signature));
        yield return request;
        // A failed request, an answer that isn't an object and any other status all end here
        // without Consume, which leaves the purchase to be posted again.
        if (request.Json is { ValueKind: JsonValueKind.Object } answer && answer.TryGetProperty("status", out var status) && status.ValueEquals("ok"))
            Phone.Billing?.Consume(purchase.ProductId);
    }

    /// <summary>The plugin's messages, by name, with a text each.</summary>
    sealed class AndroidNativeListener(Android android) : Component
    {
        /// <summary>
        /// Unknown messages are ignored, and so is an IapPurchased whose text gives no purchase.
        /// The order of the two IapReady cases matters: the second takes whatever isn't "ok".
        /// </summary>
        public void Receive(string message, string text)
        {
            switch (message)
            {
                case "IapReady" when text == "ok":
                    android.IsReady = true;
                    android.OnReady?.Invoke();
                    break;
                case "IapReady":
                    Log.Error($"IapReady error: {text}");
                    break;
                case "IapPurchased" when PurchaseDetails.FromJson(text) is { } purchase:
                    // A consumable is posted by Submit, which then returns true; only otherwise is
                    // acknowledging considered.
                    if (!Submit(purchase) && android.nonConsumable.Contains(purchase.ProductId))
                        Phone.Billing?.Acknowledge(purchase.ProductId);
                    // Raised for each purchase that could be read, without waiting for the payment
                    // service's answer.
                    android.OnPurchased?.Invoke(purchase);
                    break;
                case "IapPurchaseFailed":
                    PurchaseFailed(text);
                    break;
                case "IapRefresh":
                    Refresh(text);
                    break;
                case "IapRestored":
                    android.OnRestored?.Invoke();
                    break;
                case "IapRestoreFailed":
                    android.OnRestoreFailed?.Invoke();
                    break;
            }
        }

        /// <summary>
        /// Tells whether the product is consumable and its posting was started, not whether the
        /// service accepted it.
        /// </summary>
        bool Submit(PurchaseDetails purchase)
        {
            if (!android.consumable.Contains(purchase.ProductId))
                return false;
            Run(android.SubmitPurchaseToken(purchase));
            return true;
        }

        void PurchaseFailed(string text)
        {
            using var json = JsonDocument.Parse(text);
            var data = json.RootElement;
            // A missing code counts as 0, and so as UnknownError. The text {"code":1} alone
            // reports purchasingProductId, UserCancelled and an empty error.
            var code = data.TryGetProperty("code", out var number) ? number.GetInt32() : 0;
            var product = data.TryGetProperty("productId", out var id) ? id.GetString() : null;
            android.OnPurchaseFailed?.Invoke(string.IsNullOrEmpty(product) ? android.purchasingProductId : product, code switch
            {
                USER_CANCELLED_CODE => Remote.PurchaseFailedType.UserCancelled,
                ITEM_UNAVAILABLE_CODE => Remote.PurchaseFailedType.ProductUnavailable,
                _ => Remote.PurchaseFailedType.UnknownError,
            }, data.TryGetProperty("error", out var error) ? error.GetString() ?? "" : "");
        }

        /// <summary>All that the store says the player owns: what was never accepted is posted again.</summary>
        void Refresh(string text)
        {
            using var json = JsonDocument.Parse(text);
            // The text must be a JSON array; anything else throws. OnPurchased isn't raised for
            // these.
            foreach (var element in json.RootElement.EnumerateArray())
            {
                var purchase = PurchaseDetails.FromDictionary(element);
                // The store lists acknowledged purchases too, and those are passed over here. A
                // consumable is posted whatever its Acknowledged says.
                if (!Submit(purchase) && !purchase.Acknowledged && android.nonConsumable.Contains(purchase.ProductId))
                    Phone.Billing?.Acknowledge(purchase.ProductId);
            }
        }
    }
}
