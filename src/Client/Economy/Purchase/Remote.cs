/*
 * Stands between the game's purchase screens and a phone's store. Setup keeps the provider and
 * ties its events to a pair of callbacks; Purchase first checks that the store can sell, then
 * swaps in the new buyer's callbacks and hands over to the provider, whose answer comes back
 * through those events. Until Setup has run, IsReady is false, lookups give null and each purchase
 * is refused. UserData has no part in that path: it keeps the account and server number in
 * Preferences.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Velmora.Engine;

namespace Velmora.Client.Qel.IAP;

/// <summary>A store's listing. <see cref="Price"/> is written as the store shows it.</summary>
public sealed record ProductDetails(string ProductId, string Title, string Description, string Price, double PriceAmount, string CurrencyCode);

/// <summary>Something bought: the store's record of it, and the signature that proves it.</summary>
public sealed record PurchaseDetails(
    [property: JsonPropertyName("productId")] string ProductId = "", [property: JsonPropertyName("transactionId")] string TransactionId = "",
    [property: JsonPropertyName("token")] string Token = "", [property: JsonPropertyName("transaction")] string Transaction = "",
    [property: JsonPropertyName("signature")] string Signature = "", [property: JsonPropertyName("acknowledged")] bool Acknowledged = false)
{
    /// <summary>
    /// The text "null" gives null; malformed JSON, or a value of the wrong kind, throws
    /// JsonException, where FromDictionary would take the value as missing.
    /// </summary>
    public static PurchaseDetails? FromJson(string json) => JsonSerializer.Deserialize<PurchaseDetails>(json);

    /// <summary>A value of another kind counts as missing: "acknowledged" as a text is not acknowledged.</summary>
    public static PurchaseDetails FromDictionary(JsonElement data)
    {
        // The data must be a JSON object, because TryGetProperty throws on any other kind.
        return new(Text("productId"), Text("transactionId"), Text("token"), Text("transaction"), Text("signature"),
            data.TryGetProperty("acknowledged", out var known) && known.ValueKind == JsonValueKind.True);

        string Text(string key) => data.TryGetProperty(key, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : "";
    }
}

/// <summary>A phone's store, with whatever it takes to prove a purchase.</summary>
public interface IIAPProvider
{
    event Action? OnReady, OnRestored, OnRestoreFailed, OnPurchaseDeferred;
    event Action<PurchaseDetails>? OnPurchased;
    event Action<string, Remote.PurchaseFailedType, string>? OnPurchaseFailed;

    bool IsReady { get; }
    ProductDetails? GetProductDetails(string productId);
    void Purchase(string productId);
    void SetGameUserAndServerId(string user, int serverId);
    void Setup(string gameId, IReadOnlyCollection<string> consumableProducts, IReadOnlyCollection<string> nonConsumableProducts);
}

public readonly record struct IAPData(IIAPProvider? Provider, string GameId, IReadOnlyCollection<string> ConsumableProducts, IReadOnlyCollection<string> NonConsumableProducts);

public sealed record RemoteCallback(Action? OnReady = null, Action? OnRestored = null, Action? OnRestoreFailed = null);

/// <summary>What the game knows of purchases. One is pending at a time: the store's news go to whoever bought last.</summary>
public sealed class Remote
{
    /// <summary>
    /// Purchase itself decides on the first three before the store is asked; Deferred is made in
    /// Setup out of an event that carries no product.
    /// </summary>
    public enum PurchaseFailedType { NotInitial, NotReady, ProductIdNotfound, Deferred, UserCancelled, ProductUnavailable, UnknownError }

    IAPData setupdata;
    /// <summary>
    /// Both stay set after an answer, so what the store reports later still reaches the last buyer.
    /// </summary>
    Action<PurchaseDetails>? onPurchasedCallback;
    Action<(string productId, PurchaseFailedType type, string error)>? onPurchaseFailedCallback;

    public bool IsReady => setupdata.Provider?.IsReady == true;

    public void Setup(IAPData data, RemoteCallback? callback)
    {
        // Checked before anything is stored or subscribed, so a refused Setup changes nothing.
        if (data.Provider is not { } provider)
            throw new ArgumentException("Invaild IAP provider");
        setupdata = data;
        provider.OnReady += () => callback?.OnReady?.Invoke();
        provider.OnRestored += () => callback?.OnRestored?.Invoke();
        provider.OnRestoreFailed += () => callback?.OnRestoreFailed?.Invoke();
        // The handler reads the field when the event comes, so Purchase only swaps the callbacks
        // and need not subscribe again.
        provider.OnPurchased += details => onPurchasedCallback?.Invoke(details);
        provider.OnPurchaseFailed += (productId, type, error) => onPurchaseFailedCallback?.Invoke((productId, type, error));
        provider.OnPurchaseDeferred += () => onPurchaseFailedCallback?.Invoke(("", PurchaseFailedType.Deferred, ""));
        // Comes last, so that events raised while the provider starts already find their handlers.
        provider.Setup(data.GameId, data.ConsumableProducts, data.NonConsumableProducts);
    }

    public ProductDetails? GetProductDetails(string productId) => setupdata.Provider?.GetProductDetails(productId);
    public void SetGameUserAndServerId(string user, int serverId) => setupdata.Provider?.SetGameUserAndServerId(user, serverId);

    /// <summary>A refusal comes inside the call and leaves an earlier purchase's callbacks alone.</summary>
    public void Purchase(string productId, Action<PurchaseDetails>? onPurchased, Action<(string productId, PurchaseFailedType type, string error)>? onPurchaseFailed)
    {
        // The order tells the reasons apart: IsReady is false without a provider too, so
        // NotInitial has to be tested before NotReady.
        PurchaseFailedType? refused = setupdata.Provider is null ? PurchaseFailedType.NotInitial
            : !IsReady ? PurchaseFailedType.NotReady
            : GetProductDetails(productId) is null ? PurchaseFailedType.ProductIdNotfound
            : null;
        if (refused is { } type)
        {
            onPurchaseFailed?.Invoke((productId, type, ""));
            return;
        }
        (onPurchasedCallback, onPurchaseFailedCallback) = (onPurchased, onPurchaseFailed);
        // The callbacks are in place by now, so a provider that answers inside this call reaches
        // the new buyer.
        setupdata.Provider!.Purchase(productId);
    }
}

/// <summary>Whom purchases are credited to: the last one who signed in, also after a restart.</summary>
public sealed class UserData
{
    /// <summary>
    /// Stored values lie under these keys: renaming one would lose the account or server number
    /// kept on the phone.
    /// </summary>
    const string USER_KEY = "_eiu", SERVER_KEY = "iap_server_id";

    string? user;

    public void SetUser(string user) => Preferences.Set(USER_KEY, Serialize.Encode(this.user = user, true));
    /// <summary>
    /// Preferences are read only while nothing is cached. A missing or empty entry gives null, and
    /// so does one that decodes to something other than a string; null is not remembered, so the
    /// next call reads again.
    /// </summary>
    public string? GetUser() => user ??= Preferences.GetString(USER_KEY) is { Length: > 0 } stored ? Serialize.Decode(stored, true) as string : null;

    public void SetServerId(int id) => Preferences.Set(SERVER_KEY, id);
    public int GetServerId() => Preferences.GetInt(SERVER_KEY);
}
