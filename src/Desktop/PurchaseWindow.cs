using System.Text.Json;
using Velmora.Client;
using Velmora.Client.Qel.IAP;
using Velmora.Engine;
using WebRequest = Velmora.Client.WebRequest;

namespace Velmora.Desktop;

/// <summary>
/// Where a phone's store would ask for a fingerprint: the product, its price, yes or no. While the store thinks, the player can
/// still give up; what it has sold by then is reported later as owned.
/// </summary>
public sealed class PurchaseWindow : ClosableUI, IUpdate
{
    const int Cancelled = 1, Failed = 6;
    const float Patience = 15;

    readonly ProductDetails _product;
    readonly string _address;
    readonly Action<string, string> _tell;
    readonly Node _spinner = new("Waiting", Place.Bottom(44, 44, 216, 44)) { new Spinner() };
    readonly GoldButton _ok;
    bool _told;

    PurchaseWindow(ProductDetails product, string address, Action<string, string> tell)
    {
        (_product, _address, _tell) = (product, address, tell);
        _ok = new(product.Price, Look.Green, Buy, 30);
    }

    public static void Open(ProductDetails product, string address, Action<string, string> tell)
    {
        var window = new PurchaseWindow(product, address, tell);
        Scene.Add(new Node("Purchase") { window, window._blockBackground, window.Layout() }.OnTop(20000));
        window.EnableBlockingBackground();
    }

    Node Layout()
    {
        _spinner.Active = false;
        return new Node("Window", Place.Centre(560, 330, 0, -14))
        {
            new WindowFrame("ร้านค้า", Cancel),
            new Node("Product", Place.Top(480, 44, 0, 74)) { new Label(Look.Text(28, 800), _product.Title) { BestFit = true, MinSize = 18 } },
            new Node("Note", Place.Top(480, 60, 0, 124))
            {
                new Label(Look.Text(18, 600, Look.Quiet), "นี่คือร้านค้าจำลองของเครื่องนี้\nไม่มีการเก็บเงินจริง") { Wraps = true },
            },
            new Node("OK", Place.Bottom(300, 76, 0, 30)) { _ok },
            _spinner,
        };
    }

    void Buy()
    {
        if (!_ok.Enabled)
            return;
        (_ok.Enabled, _spinner.Active) = (false, true);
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
            var request = WebRequest.PostForm($"{_address}/buy", ("product", _product.ProductId));
            yield return Wait.Until(() => request.Done || Clock.Now > late);
            if (request.Ok)
                Tell("IapPurchased", request.Text);
            else if (request is { Done: true, Status: 400 })
                Tell("IapPurchaseFailed", request.Text);
            else
                Fail(Failed, request.Error ?? "The store does not answer");
        }
    }

    void Cancel() => Fail(Cancelled, "");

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

    public void Update()
    {
        if (Input.Pressed(Engine.Key.Escape))
            Cancel();
    }
}
