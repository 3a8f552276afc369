/*
 * Builds the shop's window and fills it with one page of tiles at a time. Template joins the tabs
 * to Show; Open brings up the window, and OpenTab picks the page at once but leaves its tiles to a
 * delayed UpdateShop. That method does the full rebuilds: it empties _content and fills it by
 * _Mode, with the store's listings for gold and Game.ShopData for the other pages. Update repeats
 * this when the store becomes ready under an open gold page, and ShowVideo swaps a single tile.
 */
using Velmora.Client.Qel.IAP;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The shop: gold for money, chips, gifts and items for gold or chips. It stands over any scene. The server's list feeds the
/// pages when they are built; a newer one does not change what the player looks at.
/// </summary>
public sealed class UIShop : Component, IShopScreen, IVideoScreen, IUpdate
{
    /// <summary>
    /// Only pages with a tab count here; mode 4, the free video, shares the chips page.
    /// </summary>
    const int PageCount = 4;
    /// <summary>
    /// ShowVideo finds the tile by this node name.
    /// </summary>
    const string FreeVideo = "freechip";
    const float TileWidth = 302, TileHeight = 232, BuildAfter = 0.5f;

    /// <summary>
    /// The first list goes by page, the second by the mode asked for, and so has one more entry for
    /// the video.
    /// </summary>
    static readonly string[] PageEvents = ["chip", "gold", "amulet", "etc"], OpenEvents = ["Chip", "Gold", "Gift", "Misc", "VDO"];
    /// <summary>
    /// By page, then by the tiles already placed. The last colour serves all further tiles, so no
    /// row may be empty.
    /// </summary>
    static readonly WareGround[][] Colours =
    [
        [WareGround.Red, WareGround.Violet, WareGround.Violet, WareGround.Blue],
        [WareGround.Red, WareGround.Violet, WareGround.Violet, WareGround.Blue],
        [WareGround.Violet, WareGround.Violet, WareGround.Rose, WareGround.Rose, WareGround.Blue],
        [WareGround.Violet, WareGround.Blue],
    ];

    readonly Node _content = new("Content") { new Rows { Columns = 3, Gap = 12, ColumnGap = 13, Margin = (10, 6, 0, 8) } };
    readonly Node _wait = new("Wait", Place.Centre(500, 60, 0, -40)) { new Label(Look.Message), new DetectTextLang("รอสักครู่นะคะ") };
    readonly ToggleGroup _group = new();
    readonly Tab[] _pages;
    /// <summary>
    /// -1 while no page is chosen. It keeps 4 for the video although the chips page is built, since
    /// UpdateShop scrolls by it.
    /// </summary>
    int _Mode = -1;
    bool _waitsForStore;

    public UIShop() => _pages =
    [
        Page("ชิป", "UI/chips/chip5"), Page("โกลด์", "UI/gold/coin"), Page("ของขวัญ", "UI/icon/colour/gift"), Page("ไอเทม", "UI/Item/Other/ticket"),
    ];

    Tab Page(string name, string icon) => new(name, _group, icon: Resources.Sprite(icon));

    public static Node Template()
    {
        var shop = new UIShop();
        var window = new Node("Window", Place.Centre(1000, 618, 0, -41))
        {
            new WindowFrame("ร้านค้า", closes: true) { Ground = new("Awning", Place.Top(988, 46, 0, 6)) { new Picture(Resources.Sprite("UI/shop/awning")) } },
            new Node("Chips", RimBalance.On(46)) { new RimBalance(gold: false, full: 1_000_000) },
            new Node("Gold", RimBalance.On(-46)) { new RimBalance(gold: true, full: 1_000_000) },
            new Node("List", Place.TopLeft(964, 492, 24, 105)) { ScrollList.Make(shop._content, margin: 0) },
            shop._wait,
        };
        for (var page = 0; page < PageCount; page++)
        {
            // A for loop has one variable for all its rounds: without this copy each tab's handler
            // would see the final value, 4.
            var mode = page;
            shop._pages[page].Changed += on =>
            {
                // Changed also comes for the tab that is switched off, which must not build
                // anything.
                if (on)
                    shop.Show(mode, build: true);
            };
            window.Add(new Node($"Page{page}", Place.TopLeft(225.5f, 46, 34 + page * 235.5f, 50)) { shop._pages[page] });
        }
        return new("CanvasShop") { shop, window };
    }

    // ---- opening and closing

    public static bool Exists => Popups.Exists("CanvasShop");

    /// <summary>Opens the shop on a page: 0 chips, 1 gold, 2 gifts, 3 more, 4 chips with the free video in sight.</summary>
    public static void Open(int mode)
    {
        // Where no window can be shown the chain ends in null and nothing opens, but the event is
        // still logged.
        Popups.Here?.Show("CanvasShop")?.GetBelow<IShopScreen>()?.OpenTab(mode);
        var game = Game.CurrentGame switch { Game.PlayGame.HILO => "Hilo", Game.PlayGame.POKDENG => "Pokdeng", _ => "" };
        // Mode 2 during Hilo logs "HiloOpenShop_Gift"; a mode out of range counts as Chip here.
        Qel.FirebaseAT.LogEvent($"{game}OpenShop_{OpenEvents[mode is >= 0 and <= Const.MODE_SHOP_VDO ? mode : 0]}");
    }

    /// <summary>From where chips are needed.</summary>
    public static void OpenChips()
    {
        Open(Const.MODE_SHOP_CHIP);
        Qel.FirebaseAT.LogEvent(Helper.CurrentGameToString() + "ChooseRoom_BuyChip");
    }

    public static void OpenGold()
    {
        Open(Const.MODE_SHOP_GOLD);
        Qel.FirebaseAT.LogEvent("shop_open");
    }

    void IShopScreen.OpenTab(int mode)
    {
        // Forgetting the page makes Choose go through even when the same one is asked for again.
        _Mode = -1;
        Clear();
        Choose(mode, build: false);
        // Until then the waiting text stands. UpdateShop reads _Mode when it runs, so a tab chosen
        // in the meantime is the one that gets built.
        After(BuildAfter, UpdateShop);
    }

    /// <summary>Chooses a page; the one that is shown already stays as it is.</summary>
    public void SetShopMode(int mode) => Choose(mode, build: true);

    void Choose(int mode, bool build)
    {
        if (mode == _Mode)
            return;
        SoundManager.Click();
        // Mode 4 gives 0, the chips tab, and the cast rules out a negative index. The tab is set
        // silently because Show follows here: its Changed handler would build the page even when
        // build is false.
        _pages[(uint)mode % PageCount].SetSilently(true);
        Show(mode, build);
    }

    void Show(int mode, bool build)
    {
        // Set before UpdateShop, which picks the page by it.
        _Mode = mode;
        if (build)
            UpdateShop();
        Qel.FirebaseAT.LogEvent($"shop_{(mode is >= 0 and < PageCount ? PageEvents[mode] : "unknown")}");
    }

    // The balances on the rim follow by themselves.
    void IBalanceScreen.UpdateUserChip() { }
    void IBalanceScreen.UpdateUserGold() { }

    // ---- the pages

    internal void UpdateShop()
    {
        // Comes first also because Colour counts the tiles that are there.
        Clear();
        var page = _Mode is >= 0 and < PageCount ? _Mode : 0;
        // Gold has no list from the server, so the pages after it are one ahead of their tabs:
        // page 2 shows tab 1, page 3 tab 2.
        if (page == Const.MODE_SHOP_GOLD)
            ShowGold();
        else
            ShowItems(page == 0 ? 0 : page - 1);
        // Added after the wares, so these stand at the end of the page and keep it from being
        // empty.
        if (page == 0)
        {
            Add(FreeVideo, UIProduct.FreeVideo());
            Add("CrossPervalo", UIProduct.SiblingApp("Pervalo", "pervaloth"));
            Add("CrossTaskorn", UIProduct.SiblingApp("Taskorn", "taskornth"));
        }
        // The waiting text stays on a page that got no tiles, as when the server's list or the
        // store isn't there yet.
        _wait.Active = _content.Children.Count == 0;
        // Tells Update that the gold page was built without the store.
        _waitsForStore = page == Const.MODE_SHOP_GOLD && !Qel.RemoteIAP.Instance.IsReady;
        _content.Get<Rows>()!.Arrange();
        // The video is among the last tiles, so its mode starts at the end of the list and the
        // others at the top.
        if (_content.Parent?.Get<ScrollArea>() is { } list)
            list.Part = _Mode == Const.MODE_SHOP_VDO ? 1 : 0;

        void Add(string name, Component tile) => _content.Add(Tile(name, tile));

        void ShowGold()
        {
            // Empty until the store is ready. A place counts in PluginInfo's consumables and in
            // VIP_EXP_PER_PRODUCT alike, so the two must keep the same order. Places without a
            // listing, and products not meant for the shop, are passed over without shifting the
            // rest.
            var products = Helper.GetAllProductDetails();
            for (var place = products.Length - 1; place >= 0; place--)
                if (products[place] is { } product && PurchaseDB.GetPurchaseEntry(product.ProductId) is { ShowInShop: true })
                    Add($"{place + 1}", UIProduct.InitIAP(product, Const.VIP_EXP_PER_PRODUCT[place], Colour()));
        }

        void ShowItems(int tab)
        {
            if (tab >= Game.ShopData.Count)
                return;
            // Shown from last to first, but each tile keeps its index in the list, since the
            // server buys by that: of three rows the first tile carries index 2.
            var rows = Game.ShopData[tab];
            for (var index = rows.Count - 1; index >= 0; index--)
                Add($"{index + 1}", UIProduct.InitItem(rows[index], tab, index, Colour()));
        }

        // On the last page, with two colours, the first tile is violet and all later ones take
        // index 1, blue.
        WareGround Colour() => Colours[page][Math.Min(_content.Children.Count, Colours[page].Length - 1)];
    }

    /// <summary>The store takes a moment at the start of the program.</summary>
    public void Update()
    {
        // The rebuild clears the flag, so this happens once. The mode is asked too, because
        // OpenTab changes it before the page is built anew.
        if (_waitsForStore && _Mode == Const.MODE_SHOP_GOLD && Qel.RemoteIAP.Instance.IsReady)
            UpdateShop();
    }

    void Clear()
    {
        // Goes over a copy, because removing a node changes the children.
        foreach (var old in _content.Children.ToArray())
            old.RemoveNow();
        _wait.Active = true;
    }

    static Node Tile(string name, Component tile) => new(name, Place.Centre(TileWidth, TileHeight)) { tile };

    /// <summary>Only its own tile changes: the player may be looking at another one.</summary>
    void IVideoScreen.ShowVideo()
    {
        if (_content.Find(FreeVideo) is not { } old)
            return;
        // Read before the removal: the new tile is added at the end and has to be put back in this
        // place before the rows are arranged.
        var place = old.Index;
        old.RemoveNow();
        var tile = Tile(FreeVideo, UIProduct.FreeVideo());
        _content.Add(tile);
        tile.Index = place;
        _content.Get<Rows>()!.Arrange();
    }

    /// <summary>What the server sells at a tile's place by now; none when the place is gone.</summary>
    internal static Shop.ShopData? RowAt(int tab, int index) =>
        tab < Game.ShopData.Count && index < Game.ShopData[tab].Count ? Game.ShopData[tab][index] : null;
}
