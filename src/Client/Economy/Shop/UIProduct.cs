/*
 * Makes the shop's tiles through static factories: one for money, one for gold or chips, and two
 * for what costs nothing. A factory fills in title, picture, button and perhaps an extra node, and
 * the parts go under the tile's own node once it is placed in the window. Clicks on money tiles go
 * to RemoteIAP; clicks on item tiles ask the player and then send the server a tab and an index. A
 * tile shows the state it was built with, so a change needs a new tile from UIShop.
 */
using Velmora.Client.Qel;
using Velmora.Client.Qel.IAP;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>One tile of the shop: what it is, its picture, and the button with its price.</summary>
public sealed class UIProduct : Component
{
    const float PictureY = 4;

    readonly WareGround _ground;
    readonly Pair _title = new(Look.Outlined(28, 5), 34);
    /// <summary>
    /// Has no size until Show gives it that of the sprite.
    /// </summary>
    readonly Node _picture = new("Picture", Place.Centre(0, 0, 0, PictureY));
    readonly PriceButton _button;

    UIProduct(WareGround ground, Action clicked) => (_ground, _button) = (ground, new(clicked));

    protected override void Attached()
    {
        Node.Add(new Panel(_ground));
        Node.Add(_picture);
        Node.Add(new Node("Title", Place.Top(10, 44, 0, 6)) { _title });
        Node.Add(new Node("Button", Place.Bottom(194, 48, 0, 8)) { _button });
    }

    /// <summary>
    /// Without a picture the node stays empty and the rest of the tile still works. The scale
    /// applies to the sprite's own size: at 1.3 a sprite of 100 by 80 is shown as 130 by 104.
    /// </summary>
    void Show(Sprite? picture, float scale = 1)
    {
        if (picture is null)
            return;
        _picture.Resize(picture.Size * scale);
        _picture.Add(new Picture(picture));
    }

    // ---- for money

    public static UIProduct InitIAP(ProductDetails product, int vip, WareGround ground)
    {
        var tile = new UIProduct(ground, () => Purchase(product));
        tile._title.Text.Text = product.Title;
        tile._button.Show(product.Price);
        // The image number comes from PurchaseDB: gold_t10 has 2 and shows pack2, while a product
        // missing there gets pack0.
        tile.Show(Resources.Sprite($"UI/gold/pack{PurchaseDB.GetImage(product.ProductId)}"));
        // Moved left of the middle, as the VIP points take up the right side.
        tile._picture.X = -14;
        tile._extra = new("VipPoint", Place.TopRight(76, 96, 2, 52))
        {
            new Node("Medal", Place.Top(56, 56)) { new Picture(Resources.Sprite("UI/Item/Other/vip")) },
            new Node("VIP", Place.Top(76, 18, 0, 55)) { new Label(Look.Outlined(13), "VIP") },
            new Node("Points", Place.Top(76, 20, 0, 71)) { new Label(Look.Outlined(14, 4, Look.Amount), $"+{vip:#,#}") },
        };
        return tile;
    }

    /// <summary>
    /// Has to be set before the tile is placed, because Created adds it just once; null for a tile
    /// without an extra.
    /// </summary>
    Node? _extra;

    protected override void Created()
    {
        if (_extra is not null)
            Node.Add(_extra);
    }

    static void Purchase(ProductDetails product)
    {
        SoundManager.Click();
        // Asked again at the click: without a ready store RemoteIAP.Purchase would answer at once
        // with a failure and a notice, whereas here the click only makes its sound.
        if (RemoteIAP.Instance.IsReady)
            RemoteIAP.Purchase(product.ProductId, answer => RemoteIAP.Notify(answer.result, product));
    }

    // ---- for gold or chips

    public static UIProduct InitItem(Shop.ShopData row, int tab, int index, WareGround ground)
    {
        // The real action needs the finished name, so it is added to Clicked further down.
        var tile = new UIProduct(ground, () => { });
        var known = ItemsDB.IsExist(row.ItemID);
        var own = row.ItemEntry_;
        var name = LangDB._T(own?.Name ?? ItemsDB.GetName(row.ItemID));
        if (row.Quantity > 1)
            name = string.Format(LangDB._T("{0} {1} ชิ้น"), LangDB._T(ItemsDB.GetName(row.ItemID)), $"{row.Quantity:n0}");
        // A rent of 7 adds "(7 วัน)" after the name and any quantity; the confirming question
        // repeats this whole text.
        if (row.Rent > 0)
            name += $" ({row.Rent} {LangDB._T("วัน")})";
        tile._title.Text.Text = name;
        tile.Show(own is null ? ItemsDB.GetIcon(row.ItemID) : Picture(row.ItemID, own.Icon), 1.3f);
        if (tab == 0)
            tile._title.Icon = Resources.Sprite("UI/chips/chip5");
        // Gold goes first: 50 gold shows 50 with a coin, and only a row without gold shows its
        // chips. With neither above zero the button gets no price.
        var (price, icon) = row.Gold > 0 ? (row.Gold, "UI/gold/coin") : (row.Chip, "UI/chips/chip5");
        if (price > 0)
            tile._button.Show(Helper.ChipText(price), Resources.Sprite(icon));
        // A number that the catalogue doesn't know is still shown, but can't be bought, even when
        // the server sent its own name and picture.
        tile._button.Enabled = known;
        tile._button.Clicked += () => Ask(row, tab, index, name);
        return tile;
    }

    /// <summary>The server names the picture: only a plain name becomes part of a path.</summary>
    static Sprite? Picture(int item, string icon) =>
        icon.Length > 0 && icon.All(static c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-')
            ? Resources.Sprite($"UI/Item/{(ItemsDB.GetItem(item).Type == 2 ? "Equipment" : "Other")}/{icon}") : Resources.Sprite("UI/Item/Other/item_default");

    /// <summary>
    /// The row is the one the tile was built from. Records compare by value, so a newer list that
    /// says the same at this place still lets the purchase through; a changed price or a vanished
    /// row rebuilds the shop and buys nothing.
    /// </summary>
    static void Ask(Shop.ShopData row, int tab, int index, string name)
    {
        SoundManager.Click();
        if (GameNetwork.GetRemote() is null)
            return;
        Game.ShowDialog(string.Format(LangDB._T("นายท่านต้องการซื้อ {0} ใช่ไหมคะ?"), name), () =>
        {
            // The message names only the place: what lies there by now may be something else.
            if (UIShop.RowAt(tab, index) == row)
                GameNetwork.Line?.SendUserBuyItem(tab, index);
            else
                Scene.Find<UIShop>()?.UpdateShop();
        }, static () => { }, UIDialog.Type.OK_CANCEL);
    }

    // ---- for nothing

    public static UIProduct FreeVideo()
    {
        var tile = new UIProduct(WareGround.Green, FreeChips.WatchVideo);
        tile._title.Text.Text = LangDB._T("ดูวิดีโอ รับชิปฟรี");
        // Until the lobby's art is ready the tile goes without a picture.
        tile.Show(LobbyArt.Ready ? LobbyArt.Get("offer/video") : null, 1.06f);
        tile._button.Show(LangDB._T("ดูเลย"));
        // Read only now; UIShop.ShowVideo replaces the whole tile when this or the count has to be
        // shown anew.
        tile._button.Enabled = FreeChips.CanWatch;
        if (FreeChips.Watched != "")
            tile._extra = new("Count", Place.TopRight(64, 32, 14, 60))
            {
                new Panel(Look.Tag), new Label(Look.Text(17, 700, Look.Amount), FreeChips.Watched),
            };
        return tile;
    }

    /// <summary>Another game of the maker's. One that is installed has nothing to offer here any more.</summary>
    public static UIProduct SiblingApp(string name, string app)
    {
        var package = $"com.lorvanta.{app}";
        // Looked up once while building, so an app installed while the page is open shows its
        // check mark only after the next rebuild.
        var installed = Native.IsAppInstalled(package);
        var tile = new UIProduct(WareGround.Blue, () =>
        {
            SoundManager.Click();
            Native.Open(package);
        });
        tile._title.Text.Text = name;
        tile.Show(Resources.Sprite($"UI/app/{app}"), 1.1f);
        tile._button.Show(LangDB._T("ดาวน์โหลด"));
        tile._button.Enabled = !installed;
        if (installed)
            tile._extra = new("Installed", Place.Centre(40, 40, 44, -36)) { new Picture(Resources.Icon("check")) };
        return tile;
    }
}
