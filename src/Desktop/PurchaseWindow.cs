using System.Text.Json;
using Velmora.Client;
using Velmora.Client.Qel.IAP;
using Velmora.Engine;
using WebRequest = Velmora.Client.WebRequest;

namespace Velmora.Desktop;

/// <summary>
/// Where a phone's store would ask for a fingerprint: the product, its price, yes or no. It can also refuse the payment, or
/// keep its answer to itself; what it has sold by then is reported later as owned.
/// </summary>
public sealed partial class PurchaseWindow : ClosableUI
{
    const int Cancelled = 1, Refused = 4, Failed = 6;
    const float Patience = 15, TickSeconds = 0.6f;

    readonly ProductDetails _product;
    readonly string _address;
    readonly Action<string, string> _tell;
    bool _told;

    PurchaseWindow(ProductDetails product, string address, Action<string, string> tell) => (_product, _address, _tell) = (product, address, tell);

    public static void Open(ProductDetails product, string address, Action<string, string> tell)
    {
        var window = new PurchaseWindow(product, address, tell);
        Scene.Add(new Node("Purchase") { window, window.Layout() }.Over(Layer.Phone, window.Cancel));
    }

    /// <param name="silent">It is paid, but the game does not hear of it.</param>
    void Buy(bool silent = false)
    {
        if (!_ok.Enabled)
            return;
        ShowWaiting();
        Run(Steps());

        IEnumerable<Wait> Steps()
        {
            if (int.TryParse(Client.Settings.Get("answer_store", "works"), out var code))
            {
                Fail(code, "The settings let the store refuse");
                yield break;
            }
            var works = StandIns.Answer("store", true);
            yield return Wait.Until(() => works.IsCompleted);
            if (!works.IsCompletedSuccessfully)
            {
                Fail(Failed, "The store does not answer");
                yield break;
            }
            var late = Clock.Now + Patience;
            var request = WebRequest.PostForm($"{_address}/buy", ("product", _product.ProductId), ("user", Game._LoginData.User));
            yield return Wait.Until(() => request.Done || Clock.Now > late);
            if (silent)
                yield break;
            if (request is { Ok: true, Json.ValueKind: JsonValueKind.Object })
            {
                ShowTick();
                yield return Wait.Seconds(TickSeconds);
                Tell("IapPurchased", request.Text);
            }
            else if (request is { Done: true, Status: 400 })
            {
                Tell("IapPurchaseFailed", request.Text);
            }
            else
            {
                Fail(Failed, request.Error ?? "The store does not answer");
            }
        }
    }

    void Cancel()
    {
        // The tick says that it is bought.
        if (!_ticked)
            Fail(Cancelled, "");
    }

    void Fail(int code, string error) => Tell("IapPurchaseFailed", JsonSerializer.Serialize(new { code, productId = _product.ProductId, error }));

    /// <summary>The window goes first: what the game shows next may stand at the same place.</summary>
    void Tell(string message, string text)
    {
        if (_told)
            return;
        _told = true;
        DoClose();
        _tell(message, text);
    }
}
