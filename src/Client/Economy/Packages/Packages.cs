/*
 * Three windows that each sell one product through PackageWindow: Template calls Build, the
 * inherited Update waits for the store and then calls Filled, and a finished purchase ends in
 * OnPurchased. The first two also carry a multiplier, kept in a static field so that it can be set
 * while no window is open. Its setter broadcasts UpdatePromotion to the windows that are there,
 * and Filled shows the last known value on opening. The third has no multiplier but a second
 * button, for a video.
 */
using Velmora.Client.Qel;
using Velmora.Client.Qel.IAP;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>For who has never paid before.</summary>
public sealed class UIFirstPurchase() : PackageWindow("buyonce_t8", $"{Const.VIP_EXP_PER_PRODUCT[Const.VIP_EXP_BUYONCE_T8]:#,#}"), IPromotionWindow
{
    /// <summary>
    /// At 1 the seal stays hidden, as ShowMultiply shows it only above 1; 2 gives "x2".
    /// </summary>
    static int _FirstPurchaseMultiply = 1;

    public static void SetFirstPurchaseMultiply(int multiply)
    {
        // Stored before the broadcast, because UpdatePromotion reads this field rather than
        // getting the value passed.
        _FirstPurchaseMultiply = multiply;
        Scene.Broadcast<IPromotionWindow>(static window => window.UpdatePromotion());
    }

    public static Node Template() => new UIFirstPurchase().Build("CanvasFirstPurchase", "ซื้อครั้งแรก", new(0xff, 0xb3, 0x5a), 0, Alone(290),
        Standing("chip_2", 110, -136), Standing("chip_1", 96, 142), Standing("first_purchase", 220));

    protected override void Filled()
    {
        // Asks for fresh data and shows the known multiplier without waiting; a new one comes in
        // through the setter. With no line to the server the known one simply stays.
        GameNetwork.Line?.SendFirstPurchaseRequestData();
        UpdatePromotion();
    }

    public void UpdatePromotion() => ShowMultiply(_FirstPurchaseMultiply);

    protected override void Purchase()
    {
        // Logged before the store is asked, so it counts presses, not purchases.
        FirebaseAT.LogEvent("B1_Buy");
        base.Purchase();
    }

    protected override void OnPurchased()
    {
        // The store calls back later, perhaps after the window has gone: the flag is cleared even
        // then, while Close does nothing once the component is gone.
        Game.FirstPurchasePackage = false;
        Close();
    }
}

/// <summary>For new players, for a few days.</summary>
public sealed class UINewbiePackage() : PackageWindow("newbie_t4", $"{Const.VIP_EXP_PER_PRODUCT[Const.VIP_EXP_NEWBIE_T4]:#,#}"), IPromotionWindow
{
    static int NewbieMultiply = 1;

    public static void SetNewbieMultiply(int multiply)
    {
        NewbieMultiply = multiply;
        Scene.Broadcast<IPromotionWindow>(static window => window.UpdatePromotion());
    }

    /// <summary>
    /// A hostess above 0 makes Build use the larger window, moved 110 to the right to leave her
    /// room.
    /// </summary>
    public static Node Template() => new UINewbiePackage().Build("CanvasNewbiePackage", "แพ็กเกจมือใหม่", new(0x8f, 0xe0, 0x6a), 3, Alone(320),
        Standing("chip_4", 146, -150), Standing("chip_2", 136, 152), Standing("newbie", 246));

    protected override void Filled()
    {
        GameNetwork.Line?.SendNewbieRequestData();
        UpdatePromotion();
    }

    public void UpdatePromotion() => ShowMultiply(NewbieMultiply);

    public override void Update()
    {
        // Checked at every update, also after the window is filled, so an offer that runs out
        // hides its open window. Since Shown calls Update too, a window opened with no time left
        // hides at once.
        if (Game.NewbiePackageLeft > 0)
            base.Update();
        else
            Popups.Here?.Hide(Node);
    }

    protected override void OnPurchased()
    {
        Game.NewbiePackage = false;
        Close();
    }
}

/// <summary>For who has lost everything at a table, and has had today's free chips.</summary>
public sealed class UILastDance() : PackageWindow("bankrupt_t3", $"+{Const.VIP_EXP_PER_PRODUCT[Const.VIP_EXP_BANKRUPT_T3]:#,#}"), IVideoScreen
{
    readonly GlossyButton _video = new(Look.Button(Look.Violet))
    {
        Face =
        {
            new Node("Picture", Place.Left(72, 72, 10, 2)) { new Picture(Resources.Sprite("UI/large/video")) },
            new Node("What", Place.TopRight(134, 34, 12, 7)) { new Label(Look.ButtonText(23)), new DetectTextLang("ดูวิดีโอ") },
            new Node("Why", Place.BottomRight(134, 28, 12, 9)) { new Label(Look.Outlined(18, 3, Look.OnFelt)), new DetectTextLang("รับชิปฟรี") },
        },
    };

    public static Node Template()
    {
        var window = new UILastDance();
        // The two buttons share the lower edge: the price spans 1 to 247 from the middle and the
        // video -240 to -12. Widening either uses up the gap of 13.
        var canvas = window.Build("CanvasLastDance", "ไปต่อกันไหมคะ", new(0xff, 0x8a, 0xd0), 1, Place.Bottom(246, 78, 124, 23),
            new Node("Rays", Place.Centre(300, 300, 0, 40)) { Opacity = 0.5f }.Holding(new SunRays()), Standing("chip_8", 252));
        window._video.Clicked += window.WatchVideo;
        canvas.Find("Window")!.Add(new Node("Video", Place.Bottom(228, 78, -126, 23)) { window._video });
        return canvas;
    }

    /// <summary>More than at the shop, the higher the player's VIP level.</summary>
    protected override string Title(ProductDetails listing) => $"{VIPBenefit.LASTDANCE[VIPBenefit.Row(Game.Me.VIPLevel)]:n0} {LangDB._T("ชิป")}";

    protected override void Shown()
    {
        // The base resets the price button and leaves the video button alone, which does not
        // depend on the store and is set separately.
        base.Shown();
        ShowVideo();
    }

    /// <summary>
    /// Only enables or greys the button; it can be called again whenever the answer of CanWatch may
    /// have changed.
    /// </summary>
    public void ShowVideo() => _video.Enabled = FreeChips.CanWatch;

    void WatchVideo()
    {
        FreeChips.Event("LastDanceVideoAds_OnVideoClicked");
        // Asked again, as the answer may have changed since the button was enabled. Both events
        // are logged either way, so neither proves that a video ran.
        if (FreeChips.CanWatch)
        {
            SoundManager.Click();
            VideoAds.ShowVideoAds(FreeChips.Watch, "none");
        }
        FreeChips.Event("LastDance_VideoAds");
    }

    protected override void Purchase()
    {
        SoundManager.Click();
        base.Purchase();
    }

    /// <summary>The chips are on their way: nothing is left to do here.</summary>
    protected override void OnPurchased()
    {
        // The corner may be missing from the scene, and then only the window closes.
        Scene.Find<OfferCorner>()?.HideHelp();
        Close();
    }
}
