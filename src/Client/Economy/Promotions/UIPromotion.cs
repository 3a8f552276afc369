/*
 * Leads the player to the current offers. UIPromotion holds four tiles, shows those whose offer
 * exists and arranges them in two columns; a tile hides the menu and opens its own window.
 * PromotionBTN is the dot outside the menu, and follows UIPromotion.Notifies. Both read the notify
 * flags on Game.Me, which the tiles' actions clear, so a dot goes out without being told.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The dot on whatever leads to the promotions, while something there is new.</summary>
public sealed class PromotionBTN : Component, IUpdate
{
    readonly Node _Notify = new("Notify") { new Panel(Reminder.Red) };

    /// <summary>In the upper right corner of a button.</summary>
    public static Node Dot => new("PromotionDot", Place.At(1, 1, 18, 18, -5, -5)) { new PromotionBTN() };

    protected override void Attached()
    {
        // The dot lies on a button and must not take the touches meant for it.
        Node.Touchable = false;
        Node.Add(_Notify);
    }

    /// <summary>
    /// Read anew each time, so nobody has to report a change. A first purchase or hot deal counts
    /// only while that offer exists.
    /// </summary>
    public void Update() => _Notify.Active = UIPromotion.Notifies;
}

/// <summary>What is on offer, in the place of a table's menu, so that the game can be seen going on.</summary>
public sealed class UIPromotion : Component, IUpdate
{
    const float Width = 186, Height = 198, Gap = 12;

    readonly Node _window = new("Window", Place.TopLeft(444, 500, 16, 100));
    readonly Node _chipFree, _hotDeal, _newbie, _firstPurchase;
    /// <summary>
    /// How many tiles the present layout was made for; 0 before the first.
    /// </summary>
    int _shown;

    /// <summary>Something new waits behind the button that leads here.</summary>
    public static bool Notifies => Game.Me is var me && (me.chipFreeNotify || me.firstPurchaseNotify && Game.FirstPurchasePackage || me.hotdealNotify && HotDeals.Open);

    UIPromotion()
    {
        _chipFree = Tile("gift", "ชิปฟรี", Look.Jade, OpenChipFree, null, static () => Game.Me.chipFreeNotify);
        _hotDeal = Tile("hot_deal", "ดีลร้อน", Look.Amethyst, OpenHotdeal, static () => Helper.TimeText(Game.GetHotChip().Left), static () => Game.Me.hotdealNotify);
        _newbie = Tile("newbie", "มือใหม่", Look.Amethyst, OpenNewbiePackage, static () => Helper.DateTimeText(Game.NewbiePackageLeft), static () => Game.Me.newbieNotify);
        _firstPurchase = Tile("first_purchase", "ซื้อครั้งแรก", Look.Amethyst, OpenFirstPurchase, null, static () => Game.Me.firstPurchaseNotify);
    }

    /// <summary>
    /// The picture's name also names the node. Without a left function the tile has no time to
    /// tell; waits says whether its offer is still new.
    /// </summary>
    static Node Tile(string picture, string name, Gradient colour, Action open, Func<string?>? left, Func<bool> waits) =>
        new(picture, Place.Top(Width, Height)) { new OfferButton(Look.Tile(colour), Resources.Sprite("UI/large/" + picture), name, open, true, left, waits) };

    public static Node Template()
    {
        var menu = new UIPromotion();
        return new("CanvasPromotion") { menu, menu._window };
    }

    protected override void Attached()
    {
        _window.Add(new WindowFrame("โปรโมชั่น", titleWidth: 196, closes: true) { Ground = new WindowLight(new(0xff, 0x9a, 0x4a), 260, 230, strength: 0.35f, rays: 20, rayStrength: 0.06f).Make() });
        // Update takes the tiles in the order of the window's children, so this order decides who
        // comes first in the grid.
        foreach (var tile in new[] { _chipFree, _hotDeal, _newbie, _firstPurchase })
            _window.Add(tile);
    }

    /// <summary>
    /// Puts the tiles in place before the menu is first seen, not one update later.
    /// </summary>
    protected override void Shown() => Update();

    /// <summary>What doesn't exist, or has run out, leaves its place to the others.</summary>
    public void Update()
    {
        (_hotDeal.Active, _newbie.Active, _firstPurchase.Active) = (HotDeals.Open, Game.NewbiePackageLeft > 0, Game.FirstPurchasePackage);
        // The window's frame is a child as well; asking for an OfferButton leaves only tiles.
        var tiles = _window.Children.Where(static tile => tile.Active && tile.Get<OfferButton>() is not null).ToArray();
        if (tiles.Length == _shown)
            return;
        _shown = tiles.Length;
        // Adding one before halving rounds the rows up: three tiles need two rows, 80 + 2 * 210 =
        // 500, and one or two tiles need 290.
        _window.Height = 80 + (tiles.Length + 1) / 2 * (Height + Gap);
        for (var i = 0; i < tiles.Length; i++)
        {
            // Only an odd last tile has no neighbour, and it goes to the middle.
            var alone = i % 2 == 0 && i == tiles.Length - 1;
            // The columns lie at -99 and 99. i / 2 is a whole-number division, so tiles 0 and 1
            // share y -58, and tiles 2 and 3 share -268.
            tiles[i].Position = new(alone ? 0 : (i % 2 - 0.5f) * (Width + Gap), -58 - i / 2 * (Height + Gap));
        }
    }

    void OpenChipFree()
    {
        // Unlike the other tiles, this one leaves its notify flag as it is and opens through
        // UIBankrupt.
        Popups.Here?.Hide(Node);
        UIBankrupt.Open();
    }

    void OpenHotdeal()
    {
        // Cleared on opening, whether or not the player buys; the dots follow at their next
        // update.
        Game.Me.hotdealNotify = false;
        Open("CanvasHotDeal");
    }

    void OpenNewbiePackage()
    {
        Game.Me.newbieNotify = false;
        Open("CanvasNewbiePackage");
    }

    void OpenFirstPurchase()
    {
        Game.Me.firstPurchaseNotify = false;
        Open("CanvasFirstPurchase");
    }

    /// <summary>The menu makes way.</summary>
    void Open(string window)
    {
        Popups.Here?.Hide(Node);
        Popups.Here?.Open(window);
    }
}
