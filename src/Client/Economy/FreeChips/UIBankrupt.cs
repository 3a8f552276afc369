/*
 * Keeps the day's count of free chips, and whether one is on offer, in static fields, and builds
 * the popup that shows them. Open drops the old offer, shows the popup and asks the server; Setup
 * takes in a count, a maximum and a close action, and UpdateOffer then chooses between free chip
 * and videos. Claim spends the offer, for this popup's button and for UIBankruptHelper alike. A
 * second window in the same popup sells two products, whose prices Update fills in until the store
 * is ready.
 */
using System.Globalization;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Help for who has lost everything: free chips a few times a day, then videos. Behind a button, never in the way, two cheap
/// offers.
/// </summary>
public sealed class UIBankrupt : Component, IVideoScreen, IClosing, IUpdate
{
    const string PRO10_PRODUCT_ID_KEY = "gold_a1", PRO99_PRODUCT_ID_KEY = "bankrupt_t3";

    /// <summary>Free chips taken today, and how often that is allowed.</summary>
    static int recieve_count, recieve_max;

    /// <summary>The server has offered one, and it was not taken yet.</summary>
    static bool _offered;

    /// <summary>
    /// Needs both an offer and a turn left: 2 of 3 with an offer gives true, 3 of 3 gives false,
    /// and so does 0 of 0 after Forget.
    /// </summary>
    public static bool CanClaim => _offered && recieve_count < recieve_max;
    public static string Claims => $"{recieve_count}/{recieve_max}";

    internal static void Forget() => (recieve_count, recieve_max, _offered) = (0, 0, false);

    /// <summary>Videos, and free chips if the server offers some again: it does so to who has nothing left.</summary>
    public static void Open()
    {
        // The old offer goes before the popup opens, so that UpdateOffer finds CanClaim false and
        // shows the videos; the free chip comes back when Setup marks a new offer. Without a line
        // nothing is asked, and the videos stay.
        _offered = Game.Me.chipFreeNotify = false;
        Popups.Here?.Open("CanvasBankrupt");
        GameNetwork.Line?.SendUserFreeChip();
    }

    /// <summary>Takes one of today's free chips. They come as a change of the balance; the server sends no other answer.</summary>
    public static bool Claim()
    {
        // Without a connection the method leaves before it changes anything, so the offer and the
        // count stay for another try.
        if (!CanClaim || GameNetwork.Line is null)
            return false;
        FreeChips.AcceptHelp();
        // Counted here because no answer brings a new count: 1/3 reads 2/3 at once. With the offer
        // cleared as well, a second touch finds CanClaim false and sends nothing.
        recieve_count++;
        _offered = Game.Me.chipFreeNotify = false;
        Scene.Find<OfferCorner>()?.HideHelp();
        return true;
    }

    readonly Node _Popup = new("Help", Place.Centre(580, 566, 0, -31)), _OfferFree = new("Offers", Place.Centre(700, 500, 0, -20));
    readonly Node _FreeChip = new("FreeChip"), _VdoFreeChip = new("Video");
    readonly Label _FreeChipText = Limit(), _VdoText = Limit();
    readonly DetectTextLang _VdoInvites = new();
    readonly PriceButton _VdoBtn = new(size: 36), _Pro10Text = new(size: 31), _Pro99Text = new(size: 31);
    readonly OfferTile _Pro10, _Pro99;
    Action? _OnClose;
    /// <summary>
    /// True once the prices were written with the store ready; until then Update writes them again
    /// each time.
    /// </summary>
    bool _priced;

    UIBankrupt()
    {
        // The price buttons are field initialisers, so they exist by now and can be wired and
        // handed to the tiles that hold them.
        _Pro10Text.Clicked += static () => Offer(PRO10_PRODUCT_ID_KEY);
        _Pro99Text.Clicked += static () => Offer(PRO99_PRODUCT_ID_KEY);
        (_Pro10, _Pro99) = (new(WareGround.Blue, "chip_2", 224, _Pro10Text, 104), new(WareGround.Violet, "chip_5", 224, _Pro99Text, 104));
    }

    // ---- what it looks like

    public static Node Template()
    {
        // The component and both windows lie side by side under the canvas, so Node is the whole
        // popup: hiding it takes the help and the offers away together.
        var help = new UIBankrupt();
        return new("CanvasBankrupt") { help, help._Popup, help._OfferFree };
    }

    protected override void Attached()
    {
        _Popup.Add(new WindowFrame("ไม่เป็นไรนะคะ", titleWidth: 290, closes: true) { Ground = new WindowLight(new(0x8f, 0xc8, 0xff), 300, 210, 0, 70, 0.6f, rayStrength: 0.08f).Make() });
        _Popup.Add(new Node("Broke", Place.Centre(252, 252, -20, 76)) { new Picture(Resources.Sprite("UI/large/broke")) });
        _Popup.Add(new Node("Chips", Place.Centre(130, 130, 140, 12)) { new Picture(Resources.Sprite("UI/large/chip_2")) });
        _Popup.Add(new Node("Sparkles") { new Sparkles(new(166, 70, 22), new(-176, 154, 18)) });

        var claim = new PriceButton(RecieveFreeChip, 36);
        claim.Show(LangDB._T("รับชิปฟรี"), Resources.Sprite("UI/chips/chip5"));
        // Both blocks have the same layout and lie in the same place in the window; UpdateOffer
        // has to keep just one of them active.
        Fill(_FreeChip, new("ชิปหมดแล้ว รับชิปฟรีไปเล่นต่อได้เลยค่ะ"), claim, _FreeChipText);
        _VdoBtn.Clicked += WatchVideoButton;
        _VdoBtn.Show(LangDB._T("ดูวิดีโอ"), Resources.Icon("colour/video"));
        Fill(_VdoFreeChip, _VdoInvites, _VdoBtn, _VdoText);
        _Popup.Add(new Node("More", Place.BottomRight(220, 50, 36, 23)) { new GoldButton("ข้อเสนอพิเศษ", Look.Violet, ShowOffer, 21) });

        _OfferFree.Add(new WindowFrame("ข้อเสนอพิเศษ", titleWidth: 290, closes: true) { Ground = new WindowLight(new(0xff, 0x9a, 0x4a), 400, 240, strength: 0.4f, rayStrength: 0.06f).Make() });
        _OfferFree.Add(new Node("Pro10", Place.TopLeft(308, 398, 34, 66)) { _Pro10 });
        _OfferFree.Add(new Node("Pro99", Place.TopRight(308, 398, 34, 66)) { _Pro99 });

        void Fill(Node block, DetectTextLang text, PriceButton button, Label limit)
        {
            block.Add(new Node("Text", Place.TopBar(36, 339, 30)) { new Label(Look.Text(21, 700, Look.Quiet)), text });
            block.Add(new Node("Button", Place.Top(360, 82, 0, 389)) { button, new ReturnKey() });
            // The text brings its own sizes, for letters more than twice as large as these.
            block.Add(new Node("Limit", Place.BottomLeft(600, 90, 44, 30).WithPivot(0, 0)) { Scale = new(0.425f) }.Holding(limit));
            _Popup.Add(block);
        }
    }

    /// <summary>
    /// Rich, because the text carries a size tag. At the block's scale of 0.425 the 54 comes out at
    /// about 23, and the tagged 40 at 17.
    /// </summary>
    static Label Limit() => new(Look.Text(54, 800, Look.Amount) with { AlignX = AlignX.Left }) { Rich = true };

    // ---- what it says

    public void Setup(int count, int max, Action? on_close)
    {
        (recieve_count, recieve_max, _offered, _OnClose) = (count, max, true, on_close);
        (_Popup.Active, _OfferFree.Active) = (true, false);
        // The offer is marked even when count has reached max; CanClaim then still says no, and
        // the videos are shown. A null on_close replaces an earlier action too.
        UpdateOffer();
    }

    protected override void Shown()
    {
        VideoAds.AskAgain(newDay: false);
        (_Popup.Active, _OfferFree.Active, _priced) = (true, false, false);
        // Prices are asked for anew at each showing, since _priced was just reset, and Update is
        // called directly so that they needn't wait for the next frame.
        UpdateOffer();
        Update();
    }

    public void UpdateOffer()
    {
        // Writes the player's notify flag as well as the screen, so whoever calls this also brings
        // that flag in line with CanClaim.
        Game.Me.chipFreeNotify = CanClaim;
        (_FreeChip.Active, _VdoFreeChip.Active) = (CanClaim, !CanClaim);
        const string Limit = "<size=40>จำกัดต่อวัน</size> {0}/{1}";
        _FreeChipText.Text = string.Format(Limit, recieve_count, recieve_max);
        _VdoText.Text = string.Format(Limit, VideoAds.DisplayCurrent, VideoAds.DisplayMax);
        // The text about tomorrow needs a known maximum: with DisplayMax 0 the usual invitation
        // stays, even though DisplayCount may be 0 too.
        _VdoInvites.key_name = VideoAds.DisplayMax > 0 && VideoAds.DisplayCount <= 0
            ? "วันนี้ดูวิดีโอครบแล้ว พรุ่งนี้มารับชิปฟรีใหม่นะคะ" : "ดูวิดีโอสั้นๆ แล้วรับชิปฟรีไปเล่นต่อได้เลยค่ะ";
        _VdoBtn.Enabled = FreeChips.CanWatch;
    }

    public void ShowVideo() => UpdateOffer();

    /// <summary>The store takes a moment at the start of the program.</summary>
    public void Update()
    {
        if (_priced)
            return;
        // Readiness is read before the prices. If the store gets ready in between, _priced is
        // still false and the next Update writes them once more, instead of leaving empty ones for
        // good.
        _priced = RemoteIAP.Instance.IsReady;
        ShowPrice(_Pro10, _Pro10Text, PRO10_PRODUCT_ID_KEY);
        ShowPrice(_Pro99, _Pro99Text, PRO99_PRODUCT_ID_KEY);
    }

    static void ShowPrice(OfferTile tile, PriceButton price, string key)
    {
        // A product that isn't found leaves an empty title and an empty, disabled button, so it
        // can't be bought before the store knows it.
        var product = RemoteIAP.Find(key);
        tile.Title.Text = LangDB._T(product?.Title ?? "");
        price.Enabled = product is not null;
        // An amount of 35 in THB reads ฿35; other currencies show the bare number. The invariant
        // culture keeps the decimal point the same on every device.
        price.Show(product is null ? "" : (product.CurrencyCode == "THB" ? "฿" : "") + product.PriceAmount.ToString(CultureInfo.InvariantCulture));
    }

    // ---- what it does

    void RecieveFreeChip()
    {
        // A claim that fails leaves the popup open, with the button still there.
        if (Claim())
            Popups.Here?.Hide(Node);
    }

    void WatchVideoButton()
    {
        // The popup makes way only for a video that can be watched, but WatchVideo is called in
        // either case.
        if (FreeChips.CanWatch)
            Popups.Here?.Hide(Node);
        FreeChips.WatchVideo("game");
    }

    void ShowOffer()
    {
        SoundManager.Click();
        (_Popup.Active, _OfferFree.Active) = (false, true);
    }

    /// <summary>
    /// The action given to the store is static and holds no popup: it looks up the corner and the
    /// canvas when it runs, so it doesn't depend on this instance still being shown.
    /// </summary>
    static void Offer(string product) => RemoteIAP.Buy(product, static () =>
    {
        Game.Me.chipFreeNotify = false;
        Scene.Find<OfferCorner>()?.HideHelp();
        Popups.Here?.Hide("CanvasBankrupt");
    });

    /// <summary>
    /// Doesn't hold up the closing. The action stays set until the next Setup replaces it.
    /// </summary>
    public bool Closing()
    {
        _OnClose?.Invoke();
        return true;
    }
}
