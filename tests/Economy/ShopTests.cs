/*
 * Checks the shop's pages: which tiles they show and in what order, what a purchase with gold
 * sends to the server, and how one at the store ends. A tile made from a list bears the number of
 * its row, counted from 1, and the last row stands first, so "3" is the third row wherever it is
 * shown. Game.ShopData plays the server's list and SampleStore the products that cost money.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

/// <summary>The shop over the lobby, with the store and the server's list as the tests want them.</summary>
public class ShopTests : LobbyTest
{
    readonly SampleStore _store;

    public ShopTests()
    {
        EnterLobby();
        _store = SampleStore.Open();
        // The first list fills Page0 and the second Page2. Item 5000 is not in the client's
        // catalogue and brings its own name and icon along; the others are named by the catalogue.
        Game.ShopData =
        [
            [new() { ItemID = 362, Gold = 10 }, new() { ItemID = 363, Gold = 45 }],
            [
                new() { ItemID = 1001, Chip = 50_000, Quantity = 2, Rent = 7 },
                new() { ItemID = 5000, Gold = 3, ItemEntry_ = new() { Name = "ใหม่", Icon = "../../cards/card00" } },
                new() { ItemID = 1503, Gold = 5 },
            ],
        ];
    }

    public override void Dispose()
    {
        SampleStore.Close();
        base.Dispose();
    }

    static void Open(int page)
    {
        UIShop.Open(page);
        // Lets the window come up and fill itself before tiles are read or pressed.
        Loop.Pass(0.7);
    }

    static Node List => Scene.Find("CanvasShop/Window/List/Scroll/View/Content")!;
    static string[] Tiles => [.. List.Children.Select(static tile => tile.Name)];
    static string Title(string tile) => List.Find(tile + "/Title")!.GetBelow<Label>()!.Text;
    static void Buy(string tile) => Click(List.Find(tile + "/Button")!);

    [Fact]
    public void Each_page_shows_the_last_row_first()
    {
        Open(Const.MODE_SHOP_GOLD);
        Assert.Equal(["6", "5", "4", "3", "2", "1"], Tiles);
        Assert.Equal(("35,000 โกลด์", "+175,000"), (Title("6"), List.Find("6/VipPoint/Points")!.GetBelow<Label>()!.Text));
        Click("Page0");
        Assert.Equal(["2", "1", "freechip", "CrossPervalo", "CrossTaskorn"], Tiles);
        Click("Page2");
        // The title is put together from the catalogue's name, the quantity of 2 and the rent of 7
        // days.
        Assert.Equal("น้ำตาลปั้น 2 ชิ้น (7 วัน)", Title("1"));
        Assert.Equal("ใหม่", Title("2"));
        var price = List.Find("2/Button")!.GetBelow<Pair>()!;
        // The row has a price in gold, so the button carries the coin beside the 3.
        Assert.Equal(("3", Resources.Sprite("UI/gold/coin")), (price.Text.Text, price.Icon));
        Click("Page3");
        Assert.Empty(Tiles);
    }

    [Fact]
    public void The_fifth_page_is_the_first_with_the_video_in_sight()
    {
        // Doubles the two rows, so that the page is longer than the window and has to scroll. The
        // video's tile comes after the rows, and so the list must open at its far end, which is 1.
        Game.ShopData[0].AddRange(Game.ShopData[0]);
        Open(Const.MODE_SHOP_VDO);
        Assert.Equal(1, Scene.Find("CanvasShop")!.GetBelow<ScrollArea>()!.Part);
    }

    [Fact]
    public void What_was_confirmed_is_what_is_bought()
    {
        Open(Const.MODE_SHOP_GIFT);
        Buy("2");                                     // unknown to the catalogue: not for sale
        Assert.Null(Scene.Find("CanvasDialog"));
        Buy("3");
        // Drops earlier packets; what the confirmation sends is compared below.
        Sent();
        // After a lost line the server sends the same list anew.
        Game.ShopData = [.. Game.ShopData.Select(static tab => tab.Select(static row => row with { }).ToList())];
        Click("CanvasDialog/Window/OK");
        // 02 is the page and 03 the row. The rows are copies by now, equal in content but other
        // objects, so the confirmed one has to be compared by its values.
        Assert.Equal("22:0203", Sent());

        Buy("3");
        // Now the third row holds another item at another price. The old confirmation must not buy
        // it: nothing is sent, and the tile already shows the new item.
        Game.ShopData = [[], [new() { ItemID = 2005, Gold = 60 }, new() { ItemID = 2005, Gold = 60 }, new() { ItemID = 2005, Gold = 60 }]];
        Click("CanvasDialog/Window/OK");
        Assert.Equal("", Sent());
        Assert.Equal("ปี่เซียะ", Title("3"));
    }

    /// <summary>
    /// Code 0 is the purchase that went through and 1 one that failed; the notice names the same
    /// 350 gold either way.
    /// </summary>
    [Theory]
    [InlineData(0, "ขอบคุณค่ะที่ซื้อ 350 โกลด์ ระบบกำลังจัดส่งให้ภายใน 3 นาทีนะคะ")]
    [InlineData(1, "ซื้อ 350 โกลด์ ไม่สำเร็จค่ะ ลองใหม่อีกครั้งนะคะ")]
    public void Gold_is_bought_at_the_store(int code, string notice)
    {
        Open(Const.MODE_SHOP_GOLD);
        Loop.Pass(6);   // the notice of the sign-in has gone
        Buy("1");
        // The tile knows the short name, and the store is asked for the full one that the finder
        // gives.
        Assert.Equal([IAPProductFinder.GetIAPProduct("gold_t1")], _store.Bought);
        _store.Answer(code);
        Loop.Pass(0.5);
        Assert.Equal(notice, Scene.Find<UINotifyMsg>()!.Node.GetBelow<Label>()!.Text);
    }

    [Fact]
    public void A_store_that_opens_late_fills_the_page()
    {
        SampleStore.Close();
        Open(Const.MODE_SHOP_GOLD);
        Loop.Pass(3);
        // Without a store there are no prices and so no tiles, however long one waits. When it
        // opens, the page that is already showing must fill itself.
        Assert.Empty(Tiles);
        SampleStore.Open();
        Loop.Pass(0.1);
        Assert.Equal(6, Tiles.Length);
    }

    [Fact]
    public void Points_are_those_that_the_price_brings()
    {
        // gold_a1 and the second tournament's packages show none
        var products = Velmora.LocalServer.Contents.Load().Products.Where(static product => product.Key is not ("gold_a1" or "tournament_t3"));
        // The two lists are compared by position, so the products without points have to be taken
        // out before the first 25 are counted; one left in would shift everything behind it.
        Assert.Equal(products.Take(25).Select(static product => product.Value.Baht * Const.VIP_EXP_PER_BATH), Const.VIP_EXP_PER_PRODUCT.Take(25).Select(static points => (long)points));
    }
}
