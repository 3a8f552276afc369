/*
 * Plays the lobby's pig, its packages, the help for a player short of chips and the referral text
 * against the running client. The test speaks for the server with Line.Say and for the store with
 * SampleStore, lets the game run with Loop.Pass, and then compares labels, buttons and what Sent()
 * returns. Sent() gives packet numbers with their bytes in hex and begins anew after each call, so
 * a bare call drops what earlier steps have sent. Game, PiggyBank and the store are reached
 * through statics, which is why the constructor signs in before it opens the store and Dispose
 * empties both again.
 */
using System.Text;
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

/// <summary>Pig, packages, help and the way to them, with the test as the server and the store.</summary>
public class OfferTests : LobbyTest
{
    /// <summary>
    /// Answer() without a code completes the purchase under way and another code makes it fail; a
    /// price of -1 stands for a product that the store doesn't list.
    /// </summary>
    readonly SampleStore _store;

    public OfferTests()
    {
        EnterLobby();
        _store = SampleStore.Open();
        Loop.Pass(6);   // what was said at the sign-in has gone
        // Drops what the sign-in has sent, so that a test's first Sent() holds its own packets.
        Sent();
    }

    public override void Dispose()
    {
        // Both are static and outlive the test; left as they are, the next test would start with
        // this one's store and offers.
        SampleStore.Close();
        Game.Forget();
        base.Dispose();
    }

    static void Open(string window)
    {
        Popups.Here!.Open(window);
        // Gives the window time to build itself and to send the request that goes with its
        // opening.
        Loop.Pass(0.2);
    }

    /// <summary>
    /// A wrong path ends in a null reference, so tests that expect something to be absent ask
    /// Scene.Find themselves.
    /// </summary>
    static Button ButtonOf(string path) => Scene.Find(path)!.GetBelow<Button>()!;

    // ---- the pig

    void Pig(long chips, decimal seconds, long max = 1_129_000_000, int cps = 2000)
    {
        // The order of the fields is that of the wire. The time travels in hundredths of a second,
        // so 100 seconds go out as 10,000; the last number is what falls in per second.
        Line.Say(Packet.PacketId.SC_PIGGY_DATA, w => { w.WriteInt64(chips); w.WriteInt64(max); w.WriteInt32((int)(seconds * 100)); w.WriteInt32(cps); });
        Loop.Pass(0.1);
    }

    /// <summary>
    /// The badge is for the last day: at 86,399 seconds it shows the hours, at exactly 86,400 it is
    /// null. 90,061 is 86,400 + 3,600 + 60 + 1, one of each unit.
    /// </summary>
    [Theory]
    [InlineData(86_399, "0 วัน 23:59:59", "23:59:59")]
    [InlineData(86_400, "1 วัน 00:00:00", null)]
    [InlineData(90_061, "1 วัน 01:01:01", null)]
    public void The_pig_tells_its_time(int seconds, string text, string? badge)
    {
        PiggyBank.NewPiggyBankData(new() { time = seconds });
        Assert.Equal(badge, PiggyBankButton.LastDay());
        Popups.Here!.Open("CanvasPiggyBank");
        // One frame instead of Open's 0.2 seconds, so that hardly any of the countdown has run
        // when the text is read.
        Loop.Frame();
        Assert.Equal(text, Text("CanvasPiggyBank/Window/Time/Text"));
    }

    /// <summary>
    /// The limits belong to the smaller step: 100,000,000 is still 0.8, and one chip more makes it
    /// 0.9. The maximum of two billion lies above every row and so doesn't interfere.
    /// </summary>
    [Theory]
    [InlineData(100_000_000, 0.8f)]
    [InlineData(100_000_001, 0.9f)]
    [InlineData(1_000_000_000, 0.9f)]
    [InlineData(1_000_000_001, 1f)]
    public void It_grows_in_three_steps(long chips, float scale)
    {
        PiggyBank.NewPiggyBankData(new() { cur_chip = chips, max_chip = 2_000_000_000 });
        Open("CanvasPiggyBank");
        Assert.Equal(scale, Scene.Find("CanvasPiggyBank/Window/Pig/Body")!.Scale.X);
    }

    [Fact]
    public void It_fills_between_two_messages_up_to_what_it_holds()
    {
        Pig(1_000, 100, max: 5_500);
        Open("CanvasPiggyBank");
        // Opening the window asks the server for fresh data, with an empty packet.
        Assert.Equal("192:", Sent());
        Loop.Pass(2);
        // 2.3 seconds have passed since the message, yet the sum is 1,000 + 2 × 2,000: it grows by
        // whole seconds. Five seconds later it would be far beyond 5,500, where the maximum holds
        // it.
        Assert.Equal("5,000", Text("CanvasPiggyBank/Window/Inside/Amount"));
        Loop.Pass(5);
        Assert.Equal("5,500", Text("CanvasPiggyBank/Window/Inside/Amount"));
        // One frame of 200 seconds is longer than the time that was left, and the text has to stop
        // at zero instead of going below it.
        Loop.Frame(200);   // the machine slept
        Assert.Equal("0 วัน 00:00:00", Text("CanvasPiggyBank/Window/Time/Text"));
    }

    [Fact]
    public void What_falls_into_it_stands_on_its_button()
    {
        Pig(1_000, 100);
        // The first sum is the gain over what the pig held, 1,700 - 1,000 = 700. The daily 300 is
        // put aside by DailyReceiveData and shown by DoDailyReceive, which uses it up: the second
        // call adds no label.
        PiggyBank.UpdatePiggyBank(1_700, 1_000_000, 100);
        PiggyBank.DailyReceiveData(300);
        PiggyBank.DoDailyReceive();
        PiggyBank.DoDailyReceive();
        Assert.Equal(["+700", "+300"], Scene.Find<PiggyBankButton>()!.Node.Children.Where(static part => part.Name == "Chips").Select(static sum => sum.Get<Label>()!.Text));
    }

    [Fact]
    public void Breaking_it_locks_the_button_for_three_minutes()
    {
        // The pig has 100,000 seconds left, so that it can't end during the three minutes and
        // switch the button off for another reason.
        Pig(1_000, 100_000);
        Open("CanvasPiggyBank");
        Sent();
        var buy = ButtonOf("CanvasPiggyBank/Window/Buy");
        buy.Click();
        Assert.StartsWith("194:", Sent());
        // A purchase that fails must leave the button on for another try; the lock comes with the
        // success below.
        _store.Answer(code: 1);
        Assert.True(buy.Enabled);
        buy.Click();
        _store.Answer();
        Assert.False(buy.Enabled);

        Popups.Here!.Hide("CanvasPiggyBank");
        // 179 seconds and the 0.2 of Open are still short of 180. One more second and another Open
        // bring it to about 180.4, past the end of the lock. The window is closed and opened each
        // time, so what is tested is the lock as an opening window sees it.
        Loop.Pass(179);
        Open("CanvasPiggyBank");
        Assert.False(buy.Enabled);
        Popups.Here!.Hide("CanvasPiggyBank");
        Loop.Pass(1);
        Open("CanvasPiggyBank");
        Assert.True(buy.Enabled);

        // Nor does somebody else's purchase.
        buy.Click();
        _store.Answer();
        // The lock belongs to the player who bought. It has just been set again, and the logout
        // must lift it long before the three minutes are over.
        Game.Logout();
        Popups.Here!.Hide("CanvasPiggyBank");
        Open("CanvasPiggyBank");
        Assert.True(buy.Enabled);

        // A moment that can't be, or that nobody can read, locks nothing.
        foreach (var stored in new[] { Clock.Local.AddDays(1).ToBinary().ToString(), "12/25/2026 8:15:00 PM" })
        {
            // The moment of the purchase is kept as text in the preferences. The first value has
            // the right form but lies a day ahead, as after a clock was set back; the second is a
            // written date instead of the number that ToBinary gives.
            Preferences.Set("Piggybank_LastBuy_Time", stored);
            Popups.Here!.Hide("CanvasPiggyBank");
            Open("CanvasPiggyBank");
            Assert.True(buy.Enabled);
        }
    }

    [Fact]
    public void The_next_pig_is_not_full_any_more()
    {
        Pig(5_000, 100_000, max: 5_000);
        Open("CanvasPiggyBank");
        var full = Scene.Find<PiggyBankButton>()!.Node.Find("Full")!;
        foreach (var chips in new[] { 4_000, 5_000 })
        {
            // An update carries no rate, and its 10,000,000 hundredths are again 100,000 seconds.
            // At 2,000 chips a second the 4,000 would soon be full, so the sign is read after a
            // tenth of a second.
            Line.Say(Packet.PacketId.SC_PIGGY_UPDATE, w => { w.WriteInt64(chips); w.WriteInt64(5_000); w.WriteInt32(10_000_000); });
            Loop.Pass(0.1);
            Assert.Equal(chips == 5_000, full.Active);
        }
        // The sign is on from the last round of the loop, and a new, empty pig has to put it out
        // as well.
        Pig(0, 100_000, max: 5_000);
        Assert.False(full.Active);
    }

    [Fact]
    public void The_server_pays_and_the_pig_breaks()
    {
        Pig(1_000, 100_000);
        Open("CanvasPiggyBank");
        Line.Say(Packet.PacketId.SC_PIGGY_BREAK_COMPLETE, static w => w.WriteInt64(182_450_000));
        // The amount is read two seconds after the message, when the effect has come to its final
        // sum.
        Loop.Pass(2);
        Assert.Equal("182,450,000 ชิป", Text("CanvasPiggyBank/Window/BreakEffect/Won/Chips"));
        // The first Back takes away the effect and leaves the window; the second closes the window
        // itself.
        Popups.Here!.Back();
        Loop.Frame();
        Assert.Null(Scene.Find("CanvasPiggyBank/Window/BreakEffect"));
        Popups.Here!.Back();
        Assert.False(Popups.Here!.IsOpen("CanvasPiggyBank"));
    }

    [Fact]
    public void A_pig_that_ends_is_not_sold_any_more()
    {
        // Two seconds are left, of which 0.3 are gone when the button is first checked; the three
        // seconds further down carry it over the end.
        Pig(1_000, 2);
        Open("CanvasPiggyBank");
        var buy = ButtonOf("CanvasPiggyBank/Window/Buy");
        Assert.True(buy.Enabled);
        Sent();
        Loop.Pass(3);
        Assert.False(buy.Enabled);
        // At the end the client asks for the next pig by itself. With the new data, 604,800
        // seconds or seven days, the button is on again and the asking stops.
        Assert.StartsWith("192:", Sent());
        Pig(0, 604_800);
        Assert.True(buy.Enabled);
        Loop.Pass(5);
        Assert.Equal("", Sent());
    }

    [Fact]
    public void A_pig_breaks_when_its_window_opens_next()
    {
        Pig(1_000, 100_000);
        // The message comes while the window is closed, so the sum has to be kept until the window
        // opens. It is used up by that showing: the second opening has no effect any more.
        Line.Say(Packet.PacketId.SC_PIGGY_BREAK_COMPLETE, static w => w.WriteInt64(182_450_000));
        Loop.Pass(2);
        Open("CanvasPiggyBank");
        Loop.Pass(2);
        Assert.Equal("182,450,000 ชิป", Text("CanvasPiggyBank/Window/BreakEffect/Won/Chips"));
        Popups.Here!.Hide("CanvasPiggyBank");
        Open("CanvasPiggyBank");
        Assert.Null(Scene.Find("CanvasPiggyBank/Window/BreakEffect"));
    }

    // ---- packages

    [Fact]
    public void The_first_purchase_ends_the_offer_and_closes_its_window()
    {
        // The empty message puts the offer's button into the lobby. The window then asks for the
        // promotion with 195, and the byte in the answer, 3, becomes the "x3".
        Line.Say(Packet.PacketId.SC_USER_FIRST_PURCHASE_PACKAGE);
        Loop.Pass(0.1);
        Assert.NotNull(Scene.Find("BtnNewFirstPurchase"));
        Open("CanvasFirstPurchase");
        Assert.Equal("195:", Sent());
        Line.Say(Packet.PacketId.SC_FIRST_PURCHASE_PROMO, static w => w.WriteUInt8(3));
        Loop.Pass(0.1);
        Assert.Equal(("x3", "VIP <color=yellow>13,950</color>"), (Text("CanvasFirstPurchase/Window/Promotion/Text"), Text("CanvasFirstPurchase/Window/VIP/Points")));
        ButtonOf("CanvasFirstPurchase/Window/Buy").Click();
        // A failed purchase keeps the window open, so that the same button can be pressed again.
        _store.Answer(code: 4);
        Assert.True(Popups.Here!.IsOpen("CanvasFirstPurchase"));
        ButtonOf("CanvasFirstPurchase/Window/Buy").Click();
        _store.Answer();
        Loop.Frame();
        Assert.False(Popups.Here!.IsOpen("CanvasFirstPurchase"));
        Assert.Null(Scene.Find("BtnNewFirstPurchase"));

        // Whoever has bought something else has had his first one, too.
        Line.Say(Packet.PacketId.SC_USER_FIRST_PURCHASE_PACKAGE);
        // Nothing passes between the two messages, so their order decides: the offer arrives first
        // and the sum paid ends it before the button is looked for.
        Line.Say(Packet.PacketId.SC_USER_UPDATE_ACC_PAY, static w => w.WriteInt32(35));
        Loop.Pass(0.1);
        Assert.Null(Scene.Find("BtnNewFirstPurchase"));
    }

    [Fact]
    public void The_newbie_package_counts_from_its_arrival()
    {
        Line.Say(Packet.PacketId.SC_USER_NEWBIE_PACKAGE, static w => w.WriteInt32(90_061));
        // 90,061 - 60.5 leaves 90,000.5 seconds, which is one day, one hour and half a second; the
        // text drops the fraction.
        Loop.Pass(60.5);
        Assert.Equal("1 วัน 01:00:00", Scene.Find("BtnNewbiePackage")!.FindBelow("Time")!.GetBelow<Label>()!.Text);
        Open("CanvasNewbiePackage");
        // A second message replaces the time that was running. Of its 5 seconds 4 have gone at the
        // first check and 6 at the second, when window and button must both have disappeared.
        Line.Say(Packet.PacketId.SC_USER_NEWBIE_PACKAGE, static w => w.WriteInt32(5));
        Loop.Pass(4);
        Assert.True(Popups.Here!.IsOpen("CanvasNewbiePackage"));
        Loop.Pass(2);
        Assert.False(Popups.Here!.IsOpen("CanvasNewbiePackage"));
        Assert.Null(Scene.Find("BtnNewbiePackage"));
    }

    /// <summary>
    /// Level 15 brings half as much again, 199,000,000 × 1.5 = 298,500,000, and a level beyond it,
    /// such as 99, brings no more. The price stays the same for all three.
    /// </summary>
    [Theory]
    [InlineData(0, "199,000,000 ชิป")]
    [InlineData(15, "298,500,000 ชิป")]
    [InlineData(99, "298,500,000 ชิป")]
    public void The_last_dance_brings_more_to_loyal_players(int vip, string text)
    {
        Game.Me.VIPLevel = vip;
        Open("CanvasLastDance");
        Assert.Equal(text, Text("CanvasLastDance/Window/Chips"));
        Assert.Equal("99THB", Text("CanvasLastDance/Window/Buy"));
    }

    [Fact]
    public void A_package_that_the_store_does_not_sell_waits_for_it()
    {
        // The constructor has opened the store, so it is closed first. Without it the window holds
        // back its button and also its question to the server; both must follow by themselves once
        // the store is there.
        SampleStore.Close();
        Game.FirstPurchasePackage = true;
        Open("CanvasFirstPurchase");
        Assert.False(ButtonOf("CanvasFirstPurchase/Window/Buy").Enabled);
        Assert.Equal("", Sent());
        SampleStore.Open();
        Loop.Pass(0.1);
        Assert.Equal("279THB", Text("CanvasFirstPurchase/Window/Buy"));
        Assert.Equal("195:", Sent());
    }

    [Fact]
    public void A_product_that_the_store_never_lists_is_said_to_be_missing_once()
    {
        // Unlike a store that is closed, an open one that doesn't list the product gives the final
        // answer: the button says that it isn't on sale yet, and stays off.
        _store.Prices["buyonce_t8"] = -1;
        Game.FirstPurchasePackage = true;
        Open("CanvasFirstPurchase");
        Assert.Equal("ยังไม่เปิดขายค่ะ", Text("CanvasFirstPurchase/Window/Buy"));
        Assert.False(ButtonOf("CanvasFirstPurchase/Window/Buy").Enabled);
    }

    // ---- help

    void Offer(int taken, int allowed)
    {
        // First the number already taken, then the number allowed in a day. The message opens
        // CanvasBankrupt by itself, so the tests don't call Open after it.
        Line.Say(Packet.PacketId.SC_FREE_CHIP_V2, w => { w.WriteUInt8(taken); w.WriteUInt8(allowed); });
        Loop.Pass(0.1);
    }

    [Fact]
    public void Free_chips_are_counted_without_an_answer()
    {
        Offer(1, 2);
        Assert.Equal("<size=40>จำกัดต่อวัน</size> 1/2", Text("CanvasBankrupt/Help/FreeChip/Limit"));
        Assert.True(Game.Me.chipFreeNotify);
        // One of two has been taken, and the press makes it two of two on the client's own count,
        // without a word from the server. Hence the notice goes out at once and the next showing
        // has no free chips left.
        ButtonOf("CanvasBankrupt/Help/FreeChip").Click();
        Assert.Equal("30:", Sent());
        Assert.False(Popups.Here!.IsOpen("CanvasBankrupt"));
        Assert.False(Game.Me.chipFreeNotify);

        // Opened again by itself it shows the last state: videos.
        Open("CanvasBankrupt");
        Assert.Null(Scene.Find("CanvasBankrupt/Help/FreeChip"));
        Assert.False(ButtonOf("CanvasBankrupt/Help/Video").Enabled);
    }

    [Fact]
    public void Free_chips_answer_the_question_whether_to_buy_some()
    {
        // Code 2 raises the question and has the client ask for free chips with 29. If the server
        // then offers some, the question is withdrawn.
        Line.Say(Packet.PacketId.SC_DIALOG_CODE, static w => w.WriteUInt8(2));
        Loop.Pass(0.1);
        Assert.NotNull(DialogText);
        Assert.Equal("29:", Sent());
        Offer(0, 3);
        Assert.Null(DialogText);
    }

    [Fact]
    public void An_offer_that_the_store_lacks_is_off()
    {
        // One missing product must switch off its own button and leave the neighbour for sale.
        _store.Prices["gold_a1"] = -1;
        Offer(0, 1);
        ButtonOf("CanvasBankrupt/Help/More").Click();
        Loop.Frame();
        Assert.False(ButtonOf("CanvasBankrupt/Offers/Pro10/Button").Enabled);
        Assert.Equal("฿99", Text("CanvasBankrupt/Offers/Pro99/Button"));
        ButtonOf("CanvasBankrupt/Offers/Pro99/Button").Click();
        _store.Answer();
        Assert.False(Popups.Here!.IsOpen("CanvasBankrupt"));
    }

    // ---- the invitation

    [Theory]
    [InlineData("Nok", "Jaidee", """{"name":"Nok Jaidee","picture":"","referral_code":""")]
    [InlineData("นก", "O'Neil+", """{"name":"\u0e19\u0e01 O'Neil+","picture":"","referral_code":""")]
    public void The_invitation_carries_every_name(string first, string last, string begins)
    {
        (Game.Me.FirstName, Game.Me.LastName, Game._LoginData.LineUrl, Game._LoginData.FBUrl) = (first, last, "", null);
        Assert.StartsWith(begins, Invitation());
    }

    /// <summary>Who comes again finds his own in the cache, and isn't told once more where it lies.</summary>
    [Theory]
    [InlineData("1234", "face.png")]
    [InlineData("nok@velmora.test", "")]
    public void The_invitation_holds_the_own_picture_only(string id, string picture)
    {
        var login = Game._LoginData;
        (login.Id, login.LineUrl, login.FBUrl) = ("1234", "", "face.png");
        // The id goes to the other player first. In the row "1234" the first one then returns and
        // finds face.png without a new address; in the other row the stranger stays and must not
        // inherit it.
        foreach (var next in new[] { "nok@velmora.test", id })
            login.Id = next;
        Assert.Contains($"\"picture\":\"{picture}\"", Invitation());
    }

    static string Invitation()
    {
        var text = Referral.MakeURL();
        // The text has one line break, and the data must run to its very end, because all that
        // follows "data=" (five characters) is decoded: first the percent signs, then Base64,
        // which would fail on them.
        Assert.Equal(2, text.Split('\n').Length);
        return Encoding.ASCII.GetString(Convert.FromBase64String(Uri.UnescapeDataString(text[(text.IndexOf("data=") + 5)..])));
    }

    // ---- who sees them

    [Fact]
    public void The_next_player_finds_nothing_of_the_last_one()
    {
        var remote = GameNetwork.GetRemote()!;
        Offer(1, 2);
        Game.SetHotChip(2, [], 900);
        Game.FirstPurchasePackage = true;
        Pig(1_000, 100);
        // The data of player 7 must leave the offers standing, which shows that they were there
        // and that user data alone don't clear them. The change to player 8 does, and each of the
        // four has to be gone.
        remote.DoUserData(new() { UserID = 7 });
        Assert.True(HotDeals.Open && UIBankrupt.CanClaim && PiggyBank.Data is not null);
        remote.DoUserData(new() { UserID = 8 });
        Assert.False(HotDeals.Open || UIBankrupt.CanClaim || Game.FirstPurchasePackage || PiggyBank.Data is not null);
    }
}
