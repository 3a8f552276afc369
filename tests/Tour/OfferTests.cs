/*
 * Two tours play the real program through Player and judge it by what the screen shows. The first
 * buys gold, cancels a purchase, pays for a gift, and closes the program with a purchase still
 * open, to see it paid after the next start. The second buys a deal and the pig, then goes broke
 * at a table and is helped. Each step needs the window and the sum that the step before has left.
 */
using System.Globalization;

namespace Velmora.Tests.Tour;

/// <summary>All that turns money or luck into chips: bought at the store's stand-in, and given by the server.</summary>
public sealed class OfferTests
{
    [Fact]
    public void What_is_bought_arrives_also_after_a_restart()
    {
        using var player = Player.InLobby("shop");
        // The sums below are counted from this one figure, so it is read before anything is
        // bought.
        var gold = Gold(player);
        player.PressInLobby("Foot > shop");
        player.Press("CanvasShop > Page1", "chips");
        player.Press("CanvasShop > 1 > Button", "gold");
        player.Press("Purchase > OK", "store");
        Wait(gold + 350);
        player.Photograph("paid");

        // If the message is not seen within 5 seconds, the whole purchase is made and cancelled
        // once more. However often that happens, the gold must stay the same.
        player.Until("the shop tells that nothing was bought", () =>
        {
            player.Press("CanvasShop > 1 > Button");
            player.Press("Purchase > Cancel");
            return player.Comes(() => player.Sees("UINotifyMsg > ซื้อ 350 โกลด์ ไม่สำเร็จค่ะ ลองใหม่อีกครั้งนะคะ"), 5);
        });
        player.Photograph("cancelled");

        player.Press("CanvasShop > Page2");
        player.Press("CanvasShop > 4 > Button", "gifts");
        player.Press("CanvasDialog > OK", "question");
        // 350 bought less 5 for the gift. A cancelled purchase that was paid all the same would
        // show here as 350 too many.
        Wait(gold + 345);

        // The program ends after the store has sold, and before the game has heard of it.
        player.Press("CanvasShop > Page1");
        player.Press("CanvasShop > 2 > Button");
        player.Press("Purchase > Wait");
        player.Look();
        player.Photograph("waiting");
        player.Close();
        // The new process gets the same home folder, so it finds what the last one has saved.
        player.ComeIn("back");
        Wait(gold + 345 + 1390);

        player.PressInLobby("Foot > bag");
        player.Press("CanvasProfile > ของขวัญ");
        player.Press("CanvasProfile > inv1", "bag");
        player.Until("the gift is worn", () => player.Sees("CanvasProfile > Worn"));
        player.Look();
        player.Photograph("worn");
        player.Press("CanvasProfile > Close");
        player.PressInLobby("Foot > Play");
        player.SitDown();
        player.Until("the table shows the player's gift", () => player.Sees("Seats > Item"));
        player.Photograph("at-the-table");
        player.Close();

        // Waits for exactly this amount: gold that has jumped past it, as when paid twice at once,
        // runs into the time limit.
        void Wait(long amount) => player.Until($"there are {amount} gold", () => Gold(player) == amount);
    }

    [Fact]
    public void Offers_for_who_wants_more_and_help_for_who_has_nothing()
    {
        using var player = Player.InLobby("offers");
        player.PressInLobby("BtnHotDeal");
        player.Press("CanvasHotDeal > Deal1 > Button", "deals");
        player.Press("Purchase > OK");
        player.Until("the deal is marked as bought", () => player.Sees("CanvasHotDeal > ซื้อแล้ว"));
        player.Look();
        player.Photograph("deal-bought");
        player.Press("CanvasHotDeal > Close");

        player.Scroll("BtnHotDeal", until: "BtnPiggyBank");
        player.Press("BtnPiggyBank", "column");
        player.Press("CanvasPiggyBank > Buy", "pig");
        player.Press("Purchase > OK");
        player.Press("CanvasPiggyBank > BreakEffect > OK", "broken");
        player.Press("CanvasPiggyBank > Close", "new-pig");

        player.PressInLobby("Foot > Play");
        player.Until("the table stands", () => player.Scene == "Game" && player.Sees("Buttons > Menu"));
        player.Tell("chip -10000000000");
        player.Tell("bankrupt");
        player.Press("CanvasBankrupt > FreeChip > Button", "broke");
        player.Until("there are free chips", () => player.Text("HUD > Chips") == "10,000");
        player.Press("Buttons > Menu", "helped");
        player.Press("CanvasOptions > gift > Button", "menu");
        player.Press("CanvasPromotion > newbie", "promotions");
        player.Press("CanvasNewbiePackage > Close", "newbie");

        player.Press("Buttons > Menu");
        player.Press("CanvasOptions > piggy > Button");
        player.Press("CanvasFreeChip > video > Button", "free-chips");
        player.Press("รับรางวัล", "film");
        // 10,000 from before and 50,000 for the video. The tour takes no seat, so no bet of its
        // own changes the figure.
        player.Until("the video is paid", () => player.Text("HUD > Chips") == "60,000");
        player.Close();
    }

    /// <summary>
    /// Reads "1,350" as 1350. Text that is no number gives -1, which no awaited sum equals, so the
    /// wait goes on.
    /// </summary>
    static long Gold(Player player) =>
        long.TryParse(player.Text("HUD > Gold"), NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var gold) ? gold : -1;
}
