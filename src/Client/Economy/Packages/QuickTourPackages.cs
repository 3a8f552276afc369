/*
 * Sells chips around a quick tournament in two windows: one product before it, three after it.
 * QuickTour.Open adds them straight to the scene tree instead of through Popups, so they take
 * themselves away by removing their root. The first builds on PackageWindow; the second holds
 * three products and does its own waiting for the store, filling and buying. In both, the player's
 * closing is logged and then goes to CloseUI, while a purchase goes to CloseUI directly.
 */
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What a quick tournament sells. Its windows belong to no scene: they stay until they are closed or something is bought.</summary>
static class QuickTour
{
    public static void Open(Func<Node> template)
    {
        // Stay is what lets the window outlive a change of scene. The language update follows the
        // adding, when the new texts are already in the tree.
        Scene.Add(template()).Stay = true;
        LangDB.UpdateLang();
    }

    /// <summary>
    /// The prefix is added here, so callers leave it out: "Package_B" with "_Buy" is logged as
    /// "QT_Package_B_Buy".
    /// </summary>
    public static void Event(string name) => FirebaseAT.LogEvent("QT_" + name);
}

/// <summary>Before it: chips for who wants to take part.</summary>
public sealed class UIQuickTourPackageA() : PackageWindow("tournament_t5", $"{Const.VIP_EXP_PER_PRODUCT[Const.VIP_EXP_TOURNAMENT1_T5]:#,#}")
{
    public static Node Template()
    {
        var package = new UIQuickTourPackageA();
        // The instance is kept in a variable because Over needs its Close as well as the window's
        // cross; both ways out therefore log the same event.
        return package.Build("CanvasQuickTourPackageA", "แพ็กเกจนักแข่ง", new(0xff, 0xb3, 0x5a), 2, Alone(320),
            Standing("chip_4", 146, -152), Standing("chip_3", 136, 154), new("Cup", Place.Bottom(186, 220, 0, 200)) { new Picture(Resources.Sprite("UI/cup/gold")) })
            .Over(Layer.Above, package.Close, blurs: true);
    }

    public static void Open() => QuickTour.Open(Template);

    protected override void Created() => QuickTour.Event("Package_A_Open");

    protected override void Purchase()
    {
        QuickTour.Event("Package_A_Buy");
        base.Purchase();
    }

    protected override void OnPurchased()
    {
        QuickTour.Event("Package_A_Buy_Success");
        // Not Close, which would log a purchase as a window closed without one.
        CloseUI();
    }

    /// <summary>
    /// Replaces the base's way through Popups, which did not open this window.
    /// </summary>
    protected override void Close()
    {
        QuickTour.Event("Package_A_Close");
        CloseUI();
    }

    /// <summary>
    /// Starts from the root, so that anything Over has put around the canvas goes too.
    /// </summary>
    public void CloseUI() => Node.Root.Remove();
}

/// <summary>Behind its result: three packages for the next time.</summary>
public sealed class UIQuickTourPackageBCD : Component, IUpdate
{
    /// <summary>
    /// The index links everything: entry 1 belongs to tile 1, price button 1 and
    /// PurchasedPackage(1). Event is only a stem, to which "_Buy" and "_Buy_Success" are added.
    /// </summary>
    static readonly (string Product, string Event, WareGround Ground, string Picture, float Size)[] Packages =
    [
        ("tournament_t3", "Package_B", WareGround.Blue, "chip_4", 210), ("tournament_t6", "Package_C", WareGround.Violet, "chip_6", 226), ("tournament_t8", "Package_D", WareGround.Red, "chip_7", 238),
    ];

    readonly OfferTile[] _tiles = new OfferTile[Packages.Length];
    readonly PriceButton[] _prices = new PriceButton[Packages.Length];
    bool _filled;

    public static Node Template()
    {
        var packages = new UIQuickTourPackageBCD();
        var window = new Node("Window", Place.Centre(980, 580, 0, -34))
        {
            new WindowFrame("แพ็กเกจนักแข่ง", packages.CloseUIBtn, 280) { Ground = new WindowLight(new(0xff, 0x9a, 0x4a), 520, 320, rays: 24, rayStrength: 0.06f).Make() },
            new Node("Text", Place.TopBar(36, 56, 40)) { new Label(Look.Text(21, 700, Look.Quiet)), new DetectTextLang("เตรียมชิปให้พร้อม แล้วพบกันรอบหน้านะคะ") },
        };
        for (var i = 0; i < Packages.Length; i++)
        {
            // The lambda needs this copy; the loop's own i would be 3 at the time of a press,
            // beyond the last package.
            var (place, (_, _, ground, picture, size)) = (i, Packages[i]);
            // Disabled until Update finds the product, so nothing can be bought before its price
            // is shown.
            var price = packages._prices[i] = new(() => packages.PurchasedPackage(place), 31) { Enabled = false };
            var tile = packages._tiles[i] = new(ground, picture, size, price, 110);
            // Tiles stand at 31, 341 and 651; the last ends at 949, which leaves 31 at the right
            // as at the left. A fourth would not fit.
            window.Add(new Node($"Package{i}", Place.TopLeft(298, 446, 31 + i * 310, 100)) { tile, new Node("Cup", Place.Bottom(66, 78, 96, 104)) { new Picture(Resources.Sprite("UI/cup/gold")) } });
        }
        // The component joins the tree only now, with both arrays filled, because Created calls
        // Update and that may write to them at once.
        return new Node("CanvasQuickTourPackageBCD") { packages, window }.Over(Layer.Above, packages.CloseUIBtn, blurs: true);
    }

    public static void Open() => QuickTour.Open(Template);

    protected override void Created()
    {
        QuickTour.Event("Package_BCD_Open");
        Update();
    }

    public void Update()
    {
        if (_filled || !RemoteIAP.Instance.IsReady)
            return;
        // Set before the search, so the products are looked up once. One that the store lacks
        // keeps its disabled button, and the others still sell.
        _filled = true;
        for (var i = 0; i < Packages.Length; i++)
            if (RemoteIAP.Find(Packages[i].Product) is { } product)
            {
                _tiles[i].Title.Text = LangDB._T(product.Title);
                _prices[i].Show(PackageWindow.Price(product));
                _prices[i].Enabled = true;
            }
    }

    void PurchasedPackage(int package)
    {
        var (product, name, _, _, _) = Packages[package];
        QuickTour.Event(name + "_Buy");
        RemoteIAP.Buy(product, () =>
        {
            // Logged even if the window was closed while the store was busy.
            QuickTour.Event(name + "_Buy_Success");
            CloseUI();
        });
    }

    public void CloseUIBtn()
    {
        QuickTour.Event("Package_BCD_Close");
        CloseUI();
    }

    public void CloseUI()
    {
        // A purchase can finish after the player has closed the window, and then there is nothing
        // left to remove.
        if (!Gone)
            Node.Root.Remove();
    }
}
