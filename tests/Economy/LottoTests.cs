/*
 * Drives the lotto window with the test answering as the server: taps send requests, Line.Say
 * brings the replies, and the checks read the nodes and the bytes sent. Open must come first in a
 * test, since it answers the window's first request with the draws and the player's tickets.
 * Numbers, history and recommendations are kept in static state, which Dispose empties for the
 * next test.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>The lotto over the lobby, with the test as the server.</summary>
public class LottoTests : LobbyTest
{
    /// <summary>
    /// Unix seconds. Today is the time of the coming draw and names its row; earlier draws lie
    /// whole days before it.
    /// </summary>
    const int Today = 1_800_000_000, Day = 86_400;
    const string Window = "CanvasLottoStock/Window";

    /// <summary>The last draw, as it is sent.</summary>
    static readonly string Yesterday = Convert.ToHexString(BitConverter.GetBytes(Today - Day));

    public LottoTests()
    {
        EnterLobby();
        Sent();
    }

    public override void Dispose()
    {
        UILotto.UpdateRewardHistory(0, 0, [], true);
        UILotto.UpdateRecommendedNumber([], 0, 0, []);
        Game.Forget();
        base.Dispose();
    }

    /// <summary>
    /// Opens the window, checks that it asks for its data, and replies with two packets. The fields
    /// must be written in the order and width in which the client reads them. Day counts draws back
    /// from the coming one, which is 0.
    /// </summary>
    void Open(params (int Number, int Amount, int Day, bool Win, bool Received)[] tickets)
    {
        Popups.Here!.Open("CanvasLottoStock");
        Assert.Equal("770:", Sent());
        Line.Say(Packet.PacketId.SC_SEND_LOTTO_STOCK_REWARD, w =>
        {
            w.WriteUInt32(Today);
            // Sales end ten minutes before the draw.
            w.WriteUInt32(Today - 600);
            w.WriteUInt8(2);
            foreach (var (day, number) in new[] { (1, 47), (2, 8) })
            {
                w.WriteUInt32(Today - day * Day);
                w.WriteUInt16(number);
            }
            w.WriteBool(false);
        });
        Line.Say(Packet.PacketId.SC_SEND_LOTTO_STOCK_HISTORY, w =>
        {
            // The count is a single byte, so at most 255 tickets fit.
            w.WriteUInt8(tickets.Length);
            foreach (var ticket in tickets)
            {
                w.WriteUInt16(ticket.Number);
                w.WriteUInt32(ticket.Amount);
                w.WriteBool(ticket.Received);
                w.WriteUInt32(Today - ticket.Day * Day);
                w.WriteBool(ticket.Win);
            }
        });
        Loop.Pass(0.3);
    }

    /// <summary>
    /// Brings the server's word that tickets were bought, without the player having asked, so a
    /// test can add tickets directly.
    /// </summary>
    void Bought(int number, int amount)
    {
        Line.Say(Packet.PacketId.SC_SEND_BUY_LOTTO_STOCK_COMPLETE, w => { w.WriteUInt16(number); w.WriteUInt32(amount); });
        Loop.Pass(0.1);
    }

    /// <summary>
    /// Rows that were removed can still be among the children, so those marked Gone are left out.
    /// The names are the draw times in seconds.
    /// </summary>
    static string[] Rows => [.. Scene.Find("Well")!.Find("Buy/List")!.FindBelow("Content")!.Children.Where(static row => !row.Gone).Select(static row => row.Name)];

    static Node Row(int day) => Scene.Find($"{Today - day * Day}")!;

    /// <summary>Each ticket's number and how many there are.</summary>
    static string Tickets(int day) => string.Join(' ', Row(day).Find("Numbers")!.Children.Select(static ticket => $"{ticket.Name}:{ticket.Find("Face/Amount/Text")!.Get<Label>()!.Text}"));

    static string Count => Text("Well/Buy/Count");

    static void Tap(string path) => Scene.Find(path)!.GetBelow<Button>()!.Click();

    static (int Tens, int Ones) Number => (Scene.Find($"{Window}/Digit0")!.Get<LottoReel>()!.Digit, Scene.Find($"{Window}/Digit1")!.Get<LottoReel>()!.Digit);

    [Fact]
    public void A_number_is_chosen_and_bought()
    {
        Open((7, 10, 0, false, false), (9, 5, 0, false, false), (7, 1, 1, false, false));
        // The newest draw stands first. The count of 15 is 10 + 5 from the coming draw;
        // yesterday's ticket is not in it.
        Assert.Equal([$"{Today}", $"{Today - Day}"], Rows);
        Assert.Equal("คุณซื้อหวยไปแล้ว <color=yellow>15</color> ใบ", Count);
        // The window may start at any number, so the tens are turned up until they come round to
        // 0, and then the ones down to 9.
        while (Number != (0, 9))
            Tap($"{Window}/{(Number.Tens != 0 ? "Plus0" : "Minus1")}");
        Tap($"{Window}/Plus1");
        // Going from 9 to 0 carries nothing over: the tens stay at 0.
        Assert.Equal((0, 0), Number);
        Tap($"{Window}/Minus1");
        Tap($"{Window}/Buy50");
        // Number, then amount, with the lowest byte first: 9 is 0900 in two bytes and 50 is
        // 32000000 in four.
        Assert.Equal("768:090032000000", Sent());

        Line.Say(Packet.PacketId.SC_SEND_CONFIRM_BUY_LOTTO_STOCK, w => { w.WriteUInt16(9); w.WriteUInt32(50); w.WriteInt64(50_000_000); });
        Loop.Pass(0.1);
        Assert.Equal(["lotto/digit0", "lotto/digit9"], Scene.Find("CanvasLottoStock/Confirm/Ticket")!.Children.Where(static part => part.Name == "Digit").Select(static digit => digit.Find("Number")!.Get<Picture>()!.Sprite!.Name));
        Assert.Equal("50,000,000 ชิป", Scene.Find("CanvasLottoStock/Confirm/Ticket/Chips")!.GetBelow<Label>()!.Text);
        Tap("CanvasLottoStock/Confirm/OK");
        Assert.Equal("769:090032000000", Sent());
        Assert.Null(Scene.Find("CanvasLottoStock/Confirm"));

        // What is bought comes to the front, together with what was there.
        Bought(9, 2);
        Bought(9, 3);
        // 5 + 2 + 3 = 10 tickets with number 9, joined into one and moved before the 7.
        Assert.Equal("09:10 07:10", Tickets(0));
        Bought(55, 1);
        Assert.Equal("55:1 09:10 07:10", Tickets(0));
        Assert.Equal("คุณซื้อหวยไปแล้ว <color=yellow>21</color> ใบ", Count);
    }

    /// <summary>The buttons stay free while the price is on its way, and the press that says yes must pay what stood there.</summary>
    [Fact]
    public void Of_several_questions_only_the_last_is_asked_and_once()
    {
        Open();
        foreach (var amount in new[] { 1, 10, 10 })
            Tap($"{Window}/Buy{amount}");
        // Three taps make two requests, because the second 10 repeats the one still waiting.
        Assert.Equal(2, Sent().Split(' ').Length);
        // A price for 1 arrives after 10 was asked for, so it must not be put to the player, who
        // would otherwise confirm the wrong amount.
        Assert.Null(Price(1));
        Assert.Equal("10 ใบ", Price(10));
        Popups.Here!.Back();
        // The question was answered by going back, so the same price arriving again opens nothing.
        Assert.Null(Price(10));
    }

    /// <summary>
    /// A repeated request is held back while the first one waits. Each case ends that waiting in
    /// its own way, after which the same tap must send again.
    /// </summary>
    [Theory]
    [InlineData("no answer")]
    [InlineData("a refusal")]
    [InlineData("another line")]
    [InlineData("another visit")]
    public void The_same_is_asked_again_after(string what)
    {
        Open();
        Tap($"{Window}/Buy50");
        switch (what)
        {
            case "no answer":
                Loop.Pass(3.1);
                break;
            case "a refusal":
                Line.Say(Packet.PacketId.SC_DIALOG, static w => w.WriteString("ปิดรับซื้อสำหรับงวดนี้แล้วค่ะ"));
                Loop.Pass(0.1);
                break;
            case "another line":
                Line.HangUp();
                Loop.Pass(1.5);
                break;
            case "another visit":
                Popups.Here!.Back();
                Popups.Here!.Open("CanvasLottoStock");
                // The earlier visit's question no longer counts: its price, coming late, must not
                // open in the new window.
                Assert.Null(Price(50));
                break;
        }
        Sent();
        Tap($"{Window}/Buy50");
        Assert.StartsWith("768:", Sent());
        Assert.Equal("50 ใบ", Price(50));
    }

    /// <summary>The server names one, and how many tickets the player is asked about then.</summary>
    static string? Price(int amount)
    {
        var number = Number.Tens * 10 + Number.Ones;
        // Speaks on the newest line, since one of the cases has hung up the earlier one. The price
        // is 1,000,000 a ticket, counted in int, so amounts above 2147 would overflow.
        TestLine.Last.Say(Packet.PacketId.SC_SEND_CONFIRM_BUY_LOTTO_STOCK, w => { w.WriteUInt16(number); w.WriteUInt32(amount); w.WriteInt64(amount * 1_000_000); });
        Loop.Pass(0.1);
        return Scene.Find("CanvasLottoStock/Confirm/Ticket/Amount")?.GetBelow<Label>()!.Text;
    }

    [Fact]
    public void The_first_ticket_of_a_draw_opens_its_row()
    {
        Open((7, 1, 1, false, false));
        Bought(7, 1500);
        Assert.Equal([$"{Today}", $"{Today - Day}"], Rows);
        Assert.Equal("07:1.5K", Tickets(0));
    }

    [Fact]
    public void Of_many_tickets_ten_are_shown_until_more_are_wanted()
    {
        // Ten tickets fit without the button, eleven do not: the two rows stand on either side of
        // the limit.
        Open([.. Enumerable.Range(0, 10).Select(static i => (i, 1, 0, false, false)), .. Enumerable.Range(0, 11).Select(static i => (i, 1, 1, false, false))]);
        Assert.False(Row(0).Find("ShowMore")!.Active);
        Assert.Equal(10, Row(1).Find("Numbers")!.Children.Count);
        var more = Row(1).Find("ShowMore")!;
        more.Get<Button>()!.Click();
        Assert.Equal((11, "ดูน้อยลง"), (Row(1).Find("Numbers")!.Children.Count, more.Find("Text")!.Get<Label>()!.Text));
    }

    [Fact]
    public void A_prize_that_waits_stands_first()
    {
        // Both 3 and 11 have won, but 3 is already paid and keeps its place. Without the change of
        // order, 11 would be the twelfth ticket and hidden behind the button.
        Open([.. Enumerable.Range(0, 12).Select(static i => (i, 1, 1, i is 3 or 11, i == 3))]);
        Assert.StartsWith("11:1 00:1", Tickets(1));
    }

    [Fact]
    public void A_prize_is_claimed_once()
    {
        Open((47, 2, 1, true, false), (47, 2, 2, true, true), (8, 3, 1, false, false));
        Assert.Equal("47 08", string.Join(' ', Scene.Find("Draws")!.Children.Select(static draw => draw.Find("Ball/Number")!.Get<Label>()!.Text)));
        Row(1).Find("Numbers/47")!.Get<Button>()!.Click();
        // 47 is 2F00 and the two tickets are 02000000, followed by the draw's time. The record
        // opens only when the server has confirmed.
        Assert.Equal("771:2F0002000000" + Yesterday, Sent());
        Assert.Null(Scene.Find("CanvasLottoStock/Record"));
        Line.Say(Packet.PacketId.SC_SEND_CONFIRM_RECIEVE_LOTTO_STOCK, w => { w.WriteUInt16(47); w.WriteUInt32(2); w.WriteInt64(120_000_000); w.WriteUInt32(Today - Day); });
        Loop.Pass(0.1);
        Tap("CanvasLottoStock/Record/Recieve");
        // The claim itself carries number and draw but no amount.
        Assert.Equal("772:2F00" + Yesterday, Sent());
        Line.Say(Packet.PacketId.SC_SEND_RECIEVE_LOTTO_STOCK_COMPLETE, static w => w.WriteInt64(120_000_000));
        Loop.Pass(1);
        Assert.Equal("120,000,000", Scene.Find("CanvasLottoStock/Result/Chips/Amount")!.GetBelow<Label>()!.Text);
        Loop.Pass(1.5);
        Assert.Null(Scene.Find("CanvasLottoStock/Result"));

        // Own tickets can be looked at; the cross closes them first.
        foreach (var (day, number, chips, stamped) in new[] { (2, "47", "120,000,000 ชิป", true), (1, "08", "3,000,000 ชิป", false) })
        {
            Row(day).Find("Numbers/" + number)!.Get<Button>()!.Click();
            Loop.Frame();
            var ticket = Scene.Find("CanvasLottoStock/Record/Ticket")!;
            Assert.Equal((chips, stamped), (ticket.Find("Chips")!.GetBelow<Label>()!.Text, ticket.Find("Stamp")!.Active));
            Popups.Here!.Back();
            Assert.True(Popups.Here!.IsOpen("CanvasLottoStock") && Scene.Find("CanvasLottoStock/Record") is null);
        }
        Assert.Equal("", Sent());
    }

    [Fact]
    public void Numbers_and_winners_are_asked_for_every_five_minutes()
    {
        Open();
        UILotto.UpdateRecommendedNumber([5, 60, 7], 4, 300, [new() { first_name = "มะลิ", last_name = "ใจดี", total_chip = 60_000_000 }]);
        // The balls are read from last to first: three numbers fill the first three of five places
        // and the rest show a dash. The 04 is the current number.
        Assert.Equal("- - 07 60 05 04", string.Join(' ', new[] { "Popular", "Current" }.SelectMany(static well => Scene.Find(well)!.Children.Where(static child => child.Name == "Ball").Reverse()).Select(static ball => ball.Find("Number")!.Get<Label>()!.Text)));
        Loop.Pass(0.05);
        Assert.Equal("04:59", Scene.Find("Current")!.Find("Time")!.Get<Label>()!.Text);
        // 0.05 + 299.9 = 299.95 seconds, just short of the 300 given by the server; the next 0.2
        // passes them and brings the request.
        Loop.Pass(299.9);
        Assert.Equal("", Sent());
        Loop.Pass(0.2);
        Assert.Equal("773:", Sent());

        Scene.Find($"{Window}/Winners")!.Get<Button>()!.Click();
        string Of(int place, string what) => Scene.Find($"Top{place}")!.Find(what)!.Get<Label>()!.Text;
        // One winner was sent, so the second place must show its text for no data instead of
        // failing.
        Assert.Equal(("47", "มะลิ ใจดี", "60M", "ไม่มีข้อมูล", "-"), (Scene.Find("TopPlayer")!.Find("Ball/Number")!.Get<Label>()!.Text, Of(1, "Name"), Of(1, "Chips"), Of(2, "Name"), Of(2, "Chips")));
    }

    [Fact]
    public void The_help_has_the_times_of_the_players_own_clock()
    {
        Open();
        // A DateTime without a kind is taken as local time, so midnight is right in whatever time
        // zone the test runs.
        var midnightHere = (int)new DateTimeOffset(new DateTime(2027, 1, 16)).ToUnixTimeSeconds();
        UILotto.UpdateRewardHistory(midnightHere, midnightHere - 600, [], true);
        Tap($"{Window}/Help");
        Assert.Equal("ซื้อได้ถึง 23:50 น. แล้วออกรางวัลเวลา 00:00 น. ทุกวัน", Text($"{Window}/FAQ/Lines/Line2/Text"));
    }

    [Fact]
    public void The_players_wish_to_be_told_is_sent()
    {
        Open();
        var bell = Scene.Find($"{Window}/Notify")!.Get<Switch>()!;
        Assert.False(bell.On);
        bell.Click();
        Assert.Equal("774:01", Sent());
    }

    /// <summary>
    /// The amounts lie at the edges of the bands: 49 and 50, 99 and 100, 9999 and 10,000. Blue
    /// alone is compared, so bands that share its value, as 49 and 1000 do, are not told apart
    /// here.
    /// </summary>
    [Theory]
    [InlineData(49, 255)]
    [InlineData(50, 0)]
    [InlineData(99, 0)]
    [InlineData(100, 0x99)]
    [InlineData(1000, 255)]
    [InlineData(9999, 255)]
    [InlineData(10_000, 0xeb)]
    [InlineData(50_000, 255)]
    public void The_band_tells_how_many(int amount, int blue) => Assert.Equal(blue, LottoNumber.GetColor(amount).Blue);
}
