using System.Text.Json;
using Velmora.Client;
using Velmora.Client.Qel.IAP;
using Velmora.Engine;
using WebRequest = Velmora.Client.WebRequest;

namespace Velmora.Desktop;

/// <summary>
/// The phone's store with its plugin. Our own server keeps what was bought, so that a purchase outlives the program, and
/// reports it until the game has used it up.
/// </summary>
public sealed class StoreKit : IBilling
{
    const float Retry = 5, RefreshEvery = 60;

    static readonly string _address = Client.Settings.Get("store");

    readonly Dictionary<string, ProductDetails> _products = [];
    readonly HashSet<string> _asked = [];
    Action<string, string> _tell = static (_, _) => { };

    public void BindAdd(string product) => _asked.Add(product);

    public void Bind(string publicKey, Action<string, string> tell)
    {
        _tell = tell;
        Routine.Start(Steps());

        IEnumerable<Wait> Steps()
        {
            while (_products.Count == 0)
            {
                var products = WebRequest.Get($"{_address}/products");
                yield return products;
                if (products.Ok && products.Json is { ValueKind: JsonValueKind.Array } list)
                    foreach (var listing in list.Deserialize<List<ProductDetails>>(JsonSerializerOptions.Web)!.Where(listing => _asked.Contains(listing.ProductId)))
                        _products[listing.ProductId] = listing;
                if (_products.Count == 0)
                {
                    _tell("IapReady", products.Error ?? "nothing is sold");
                    yield return Wait.Seconds(Retry);
                }
            }
            _tell("IapReady", "ok");

            // The payment service may have been away when something was bought.
            while (true)
            {
                var owned = WebRequest.Get($"{_address}/owned");
                yield return owned;
                if (owned.Ok && owned.Json is { ValueKind: JsonValueKind.Array } list && list.GetArrayLength() > 0)
                    _tell("IapRefresh", owned.Text);
                yield return Wait.Seconds(RefreshEvery);
            }
        }
    }

    public ProductDetails? GetProductDetails(string product) => _products.GetValueOrDefault(product);

    public void Purchase(string product) => PurchaseWindow.Open(_products[product], _address, _tell);

    public void Consume(string product) => WebRequest.PostForm($"{_address}/consume", ("product", product));

    /// <summary>Nothing that lasts is sold.</summary>
    public void Acknowledge(string product) { }
}
