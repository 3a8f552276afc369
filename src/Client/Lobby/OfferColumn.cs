/*
 * Builds the column of offers and keeps it in step with what can be had now. The constructor makes
 * all tiles once, in the order in which they stand; Attached puts their list into a scroll area
 * and adds the fade and the arrow at its lower end. From then on Update switches the tiles that
 * come and go, and the arrow, by the present state of the game. ShowVideo notes whether a video
 * can be watched, for the two tiles that depend on it.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The offers at the lobby's right side. What doesn't exist, or is over, leaves no gap.</summary>
public sealed class OfferColumn : Component, IUpdate, IVideoScreen
{
    static readonly Surface Column = new() { Body = new SKColor(0x12, 0x0a, 0x2c, 204), Rim = Look.Gold, RimWidth = 1.6f, Radius = 24 };
    static readonly Surface More = new() { Body = Gradient.Down((0, "#00120a2c"), (0.7f, "#f0120a2c"), (1, "#ff120a2c")), Radius = 20 };
    static readonly Surface Offer = new() { Body = Look.Amethyst, Rim = Look.Gold, RimWidth = 3, Radius = 18, Gloss = 0.35f, GlossHeight = 0.2f, Shadow = 4 };

    /// <summary>
    /// A tile's height and the gap of the rows, 113 together; it must follow both, as the arrow
    /// glides by two steps, 226.
    /// </summary>
    const float TileStep = 104 + 9;

    public static readonly Place Place = new(new(1, 0), Vector2.One, new(1, 0.5f), new(-16, 5), new(180, -30));

    readonly Node _list = new("BTN") { new Rows { Gap = 9, Margin = (1, 2, 1, 14) } };
    static readonly Surface Race = new() { Body = Look.Ruby, Rim = Look.Gold, RimWidth = 3, Radius = 18, Gloss = 0.35f, GlossHeight = 0.2f, Shadow = 4 };

    readonly QuickTournamentBTN _race;
    readonly Node _hotDeal, _newbie, _firstPurchase, _video;
    readonly Node _more = new("More", Engine.Place.BottomBar(50, 2, 2)) { new Panel(More), new Node("Down", Engine.Place.Bottom(22, 22, 0, 6)) { new Picture(Resources.Icon("down")) { Tint = Look.Amount } } };
    readonly Node _on = new("On", Engine.Place.BottomBar(36));
    ScrollArea? _area;
    bool _canWatch;

    public OfferColumn(Action firstPurchase)
    {
        _race = new() { Button = new Node("BtnQuickTournament", Engine.Place.Centre(142, 104)) };
        _race.Button.Add(new OfferButton(Race, Resources.Icon("colour/cup"), "แข่งจำกัดเวลา", _race.OnClick, left: () => _race.Time));
        _list.Add(_race.Button);
        Add("BtnProgressiveIap", "wheel", "วงล้อ", Popups.Opens("CanvasProgressiveIap")).Add(UISpinWheelNotify.Dot(11));
        _hotDeal = Add("BtnHotDeal", "hot_deal", "ดีลร้อน", Popups.Opens("CanvasHotDeal"), static () => Helper.TimeText(Game.GetHotChip().Left));
        Add("BtnFreeChip", "gift", "ชิปฟรี", FreeChips.Open, waits: () => _canWatch);
        _newbie = Add("BtnNewbiePackage", "newbie", "มือใหม่", Popups.Opens("CanvasNewbiePackage"), static () => Helper.DateTimeText(Game.NewbiePackageLeft));
        Add("BtnPiggyBank", "piggy", "กระปุกหมู", Popups.Opens("CanvasPiggyBank"), PiggyBankButton.LastDay).Add(new PiggyBankButton());
        Add("BtnLotto", "lotto", "ล็อตโต้", Popups.Opens("CanvasLottoStock"));
        _firstPurchase = Add("BtnNewFirstPurchase", "first_purchase", "ซื้อครั้งแรก", firstPurchase);
        // An empty text becomes null here, so the tile gets either a real caption or none.
        _video = Add("BtnVideo", "video", "ดูวิดีโอ", FreeChips.WatchVideo, static () => FreeChips.Watched is { Length: > 0 } watched ? watched : null);
        Add("BtnReferral", "referral", "ชวนเพื่อน", FreeChips.ShareGame);
    }

    Node Add(string name, string picture, string text, Action? clicked, Func<string?>? left = null, Func<bool>? waits = null)
    {
        var offer = new Node(name, Engine.Place.Centre(142, 104)) { new OfferButton(Offer, LobbyArt.Get("offer/" + picture), text, clicked, left: left, waits: waits) };
        _list.Add(offer);
        return offer;
    }

    protected override void Attached()
    {
        // The fade lies over the last tiles and must not take their touches.
        _more.Touchable = false;
        var scroll = ScrollList.Make(_list, 8);
        _area = scroll.GetBelow<ScrollArea>();
        // What the arrow covers can't be meant.
        _area!.Node.Add(_on);
        _on.Add(new Button(() => _area.Glide(2 * TileStep)));
        // The component sits on the column and only its button is in the list, so a hidden button
        // leaves the component's own node active.
        Node.Add(_race);
        Node.Add(new Panel(Column));
        Node.Add(scroll);
        Node.Add(_more);
    }

    protected override void Shown()
    {
        ShowVideo();
        Update();
    }

    /// <summary>
    /// One value goes to both places: the field is read by the waits function of the free chips
    /// tile, the video tile is switched directly.
    /// </summary>
    public void ShowVideo() => _video.Get<OfferButton>()!.Enabled = _canWatch = FreeChips.CanWatch;

    public void Update()
    {
        (_hotDeal.Active, _newbie.Active, _firstPurchase.Active) = (HotDeals.Open, Game.NewbiePackageLeft > 0, Game.FirstPurchasePackage);
        // No arrow before the scroll area exists, when nothing can scroll, or near the end: a Part
        // of 0.96 already hides it.
        _on.Active = _area is { Range: > 0, Part: <= 0.95f };
        _more.Opacity = _on.Active ? 1 : 0;
    }
}
