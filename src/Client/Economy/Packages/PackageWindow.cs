using System.Globalization;
using SkiaSharp;
using Velmora.Client.Qel;
using Velmora.Client.Qel.IAP;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A window that shows an offer with a multiplier.</summary>
public interface IPromotionWindow
{
    void UpdatePromotion();
}

/// <summary>
/// A window that sells one product: what it brings, and one button with the price. The chips come later, as a change of the
/// balance like any other.
/// </summary>
/// <param name="product">Its short name.</param>
/// <param name="points">The VIP points that come with it, as they are written.</param>
public abstract class PackageWindow(string product, string points) : Component, IUpdate
{
    /// <summary>What the pictures stand on, from the window's lower edge.</summary>
    const float Ground = 204;

    readonly Label _title = new(Look.Outlined(46, 8, Look.Amount)) { Rich = true };
    readonly VipPoints VipExp = new(Look.Text(21, 800), 30);
    readonly Seal _multiply = new();
    readonly Node _Promotion = new("Promotion", Place.Centre(84, 84, 178, 84)), _vip = new("VIP", Place.Bottom(224, 46, 0, 126)) { new Panel(Look.Tag) };
    bool _filled;

    protected PriceButton PayPrice { get; } = new(size: 38);

    // ---- what it looks like

    /// <param name="hostess">Who brings it; 0 for nobody, and a smaller window.</param>
    protected Node Build(string name, string title, SKColor light, int hostess, Place button, params Node[] pictures)
    {
        var window = hostess == 0 ? new Node("Window", Place.Centre(440, 516, 0, -30)) : new Node("Window", Place.Centre(560, 556, 110, -30));
        window.Add(new WindowFrame(title, Close, hostess == 0 ? 210 : 280) { Ground = new WindowLight(light, 300, 230, 0, 38, 0.7f, rayStrength: 0.09f).Make() });
        foreach (var picture in pictures)
            window.Add(picture);
        window.Add(new Node("Sparkles") { new Sparkles(new(-0.32f * window.Size.X, 100, 26), new(0.31f * window.Size.X, 116, 30), new(0.36f * window.Size.X, -10, 18)) });
        window.Add(new Node("Chips", Place.TopBar(66, 56, 24)) { _title });
        _vip.Add(VipExp);
        window.Add(_vip);
        _title.FontSize = hostess == 0 ? 40 : 46;
        _Promotion.Add(_multiply);
        _Promotion.Active = false;
        window.Add(_Promotion);
        window.Add(new Node("Buy", button) { PayPrice });
        PayPrice.Clicked += Purchase;
        var canvas = new Node(name) { this, window };
        if (hostess > 0)
            canvas.Add(new Node("Hostess", Place.At(0.5f, 0, 501, 640, -322, 306)) { new Hostess(hostess) });   // before the window's edge, and on the screen's
        return canvas;
    }

    /// <summary>The wide button below everything.</summary>
    protected static Place Alone(float width) => Place.Bottom(width, 82, 0, 21);

    /// <summary>One of the large pictures, on the window's ground.</summary>
    protected static Node Standing(string picture, float size, float x = 0) =>
        new(picture, Place.Bottom(size, size, x, Ground - size * 18 / 240)) { new Picture(Resources.Sprite("UI/large/" + picture)) };

    // ---- what it says

    protected override void Shown()
    {
        (_filled, PayPrice.Enabled) = (false, false);
        (_title.Text, _vip.Active) = ("", false);
        PayPrice.Show(LangDB._T("รอสักครู่นะคะ"));
        Update();
    }

    /// <summary>The store takes a moment at the start of the program.</summary>
    public virtual void Update()
    {
        if (_filled || !RemoteIAP.Instance.IsReady)
            return;
        _filled = true;
        if (RemoteIAP.Find(product) is not { } listing)
        {
            PayPrice.Show(LangDB._T("ยังไม่เปิดขายค่ะ"));
            return;
        }
        PayPrice.Enabled = _vip.Active = true;
        _title.Text = Title(listing);
        VipExp.Text = $"VIP <color=yellow>{points}</color>";
        PayPrice.Show(Price(listing));
        Filled();
    }

    protected virtual string Title(ProductDetails listing) => LangDB._T(listing.Title);

    /// <summary>The amount first, and no space.</summary>
    internal static string Price(ProductDetails listing) => listing.PriceAmount.ToString(CultureInfo.InvariantCulture) + listing.CurrencyCode;

    /// <summary>The window is open, and the store sells the product.</summary>
    protected virtual void Filled() { }

    protected void ShowMultiply(int multiply) => (_Promotion.Active, _multiply.Text) = (multiply > 1, $"x{multiply}");

    // ---- what it does

    protected virtual void Purchase() => RemoteIAP.Buy(product, OnPurchased);

    protected abstract void OnPurchased();

    /// <summary>As if the player had pressed the cross.</summary>
    protected virtual void Close()
    {
        if (!Gone)
            Popups.Here?.Close(Node);
    }
}
