/*
 * Plays the server for everything that can open on the way into the lobby: the calendar of daily
 * presents, the card game, the greeting, and the offer of help to a player without chips. Tell and
 * Cards bring the day's messages, mostly before EnterLobby, and Opens looks for a window by name.
 * The shows follow one another: closing the calendar brings the cards, and closing those brings
 * the greeting. Sent both returns and forgets what went out, so a call without an assertion clears
 * the record. Much of the state is static and has to be reset.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>The way into the lobby, and the calendar on it, with the test as the server.</summary>
public class CalendarTests : LobbyTest
{
    const string Receive = "UILoginBonus/Window/Receive";

    public override void Dispose()
    {
        Game.Forget();
        // Static, and one of the tests puts a recorder there.
        Phone.Notices = null;
        base.Dispose();
    }

    /// <param name="days">How many rewards each day brings.</param>
    void Tell(int date, bool receivable = true, params int[] days)
    {
        // Without days the month has 18 of them, with one reward each.
        if (days.Length == 0)
            days = [.. Enumerable.Repeat(1, 18)];
        Line.Say(Packet.PacketId.SC_LOGIN_BONUS_DATA, w =>
        {
            // The number of days comes first, then for each day its number of rewards and the
            // rewards themselves, and last the date and whether its present can still be taken.
            w.WriteUInt8(days.Length);
            foreach (var rewards in days)
            {
                w.WriteUInt8(rewards);
                for (var i = 0; i < rewards; i++)
                {
                    // The first reward of a day is item 361 without a time limit; any further one
                    // is item 1503 for 7 days.
                    w.WriteUInt32(i == 0 ? 361 : 1503);
                    w.WriteUInt32(1);
                    w.WriteUInt8(i == 0 ? 0 : 7);
                }
            }
            w.WriteUInt8(date);
            w.WriteBool(receivable);
        });
        Loop.Pass(0.1);
    }

    /// <summary>
    /// By default the strings are well formed, four digits and two; Odd_messages_open_nothing
    /// passes broken ones.
    /// </summary>
    void Cards(string reward = "0525", string unselect = "34")
    {
        Line.Say(Packet.PacketId.SC_DAILY_BONUS_DATA, w =>
        {
            w.WriteString(reward);
            w.WriteString(unselect);
            w.WriteUInt32(50_000);
            w.WriteUInt8(0);
            w.WriteUInt8(0);
        });
        Loop.Pass(0.1);
    }

    static bool Opens(string window) => Scene.Find(window) is not null;

    /// <summary>
    /// The place counts from 1 to 9 on the page in view, so it is not the date: on the second page
    /// place 1 is day 10.
    /// </summary>
    static Node Day(int place) => Scene.Find($"UILoginBonus/Window/Day{place}/Day")!;

    [Fact]
    public void The_games_behind_the_calendar_stay_when_it_closes()
    {
        Tell(1);
        EnterLobby();
        Loop.Pass(1);
        Popups.Here!.Back();
        Loop.Frame();
        Assert.False(Opens("UILoginBonus"));
        // Only one frame has passed since the calendar closed, so the tiles must not be fading in
        // a second time.
        Assert.All(Scene.Find<UILobby>()!.Games.Values, static tile => Assert.Equal(1, tile.Node.Opacity, 0.01));
    }

    /// <summary>Who went broke yesterday may not be any more once he has taken his presents: the server knows.</summary>
    [Fact]
    public void Help_waits_behind_the_presents_of_the_day()
    {
        Tell(1);
        EnterLobby();
        Sent();
        OfferHelp();
        // The offer came while the calendar was open, so it is not shown.
        Assert.Equal((true, false), (Opens("UILoginBonus"), Opens("CanvasBankrupt")));
        Popups.Here!.Back();
        Loop.Pass(2);
        // Closing the calendar asks the server anew instead of using the old offer; only a fresh
        // answer opens the help.
        Assert.Contains("29:", Sent());
        Assert.False(Opens("CanvasBankrupt"));
        OfferHelp();
        Assert.True(Opens("CanvasBankrupt"));

        void OfferHelp()
        {
            Line.Say(Packet.PacketId.SC_FREE_CHIP_V2, static w => { w.WriteUInt8(0); w.WriteUInt8(3); });
            Loop.Pass(0.1);
        }
    }

    [Fact]
    public void A_new_day_leads_through_all_shows_into_the_lobby()
    {
        // Static, and true once the greeting has been shown; without this it might not come at the
        // end.
        UISocialLoginController.alreadyopen = false;
        // Day 2 brings two rewards, so both kinds must appear on the tiles.
        Tell(2, true, 1, 2, 1);
        Cards();
        EnterLobby();
        Sent();
        Assert.True(Opens("UILoginBonus"));

        Loop.Pass(1);
        Input.KeyDown(Key.Return);
        Loop.Frame();
        Scene.Find(Receive)!.GetBelow<Button>()!.Click();
        // The return key and the click both ask for the present, but only one request may go out.
        Assert.Equal("114:", Sent());
        Line.Say(Packet.PacketId.SC_LOGIN_BONUS_RECIEVE);
        Loop.Pass(1);
        // Sorted, so the order of the tiles doesn't matter.
        Assert.Equal(["500,000 ชิป", "ลูกโป่งหัวใจ (7 วัน)"], Scene.Find("UILoginBonus/Reward/Tiles")!.Children.Select(static tile => tile.Find("Name")!.GetBelow<Label>()!.Text).Order());
        // Time enough for the calendar to show the rewards and close by itself.
        Loop.Pass(4);

        Assert.False(Opens("UILoginBonus"));
        Assert.True(Opens("CanvasGameShow"));
        // The greeting has to wait until the cards are closed.
        Assert.False(Opens("CanvasSocialLogin"));
        Popups.Here!.Back();
        Loop.Pass(0.1);
        // Leaving the cards without playing is told to the server too.
        Assert.Contains("116:00", Sent());
        Assert.False(Opens("CanvasGameShow"));
        Assert.True(Opens("CanvasSocialLogin"));
    }

    /// <summary>They come once a day, and what was in front of them closes in the same way.</summary>
    [Fact]
    public void Who_closes_twice_keeps_the_days_cards()
    {
        Tell(1);
        Cards();
        EnterLobby();
        Loop.Pass(1);
        Twice();
        // The first Escape closed the calendar. The second came half a second later, when the
        // cards had just opened, and is ignored.
        Assert.Equal((false, true), (Opens("UILoginBonus"), Opens("CanvasGameShow")));
        // The same must hold when a dialog or the cards' own help is what the first Escape closes.
        foreach (var covers in new Action[] { static () => Game.ShowDialog(""), static () => Scene.Find("Sums")!.GetBelow<Button>()!.Click() })
        {
            covers();
            Loop.Pass(1);
            Twice();
            Assert.True(Opens("CanvasGameShow"));
        }
        // Together with the half second at the end of Twice, the cards have now been in front long
        // enough for Escape to count.
        Loop.Pass(0.5);
        Input.KeyDown(Key.Escape);
        Loop.Frame();
        Assert.False(Opens("CanvasGameShow"));

        static void Twice()
        {
            for (var i = 0; i < 2; i++)
            {
                Input.KeyDown(Key.Escape);
                Loop.Pass(0.5);
            }
        }
    }

    /// <summary>Their cross comes to lie where the calendar's has been. It also closes their help, and a calm press then leaves them.</summary>
    [Theory, InlineData(0.2), InlineData(0.65)]
    public void A_double_click_on_a_cross_keeps_the_days_cards(double pace)
    {
        Tell(1);
        Cards();
        EnterLobby();
        Loop.Pass(1);
        // Taken while the calendar is still open. The point lies a little off the middle of its
        // cross, where the cross of the cards will lie as well.
        var at = Scene.Find("UILoginBonus/Window")!.FindBelow("Close")!.ScreenMiddle + new System.Numerics.Vector2(0, 20);
        Tap(2);
        // Makes sure that the second tap really fell on the cards' cross; otherwise their staying
        // open would prove nothing.
        Assert.Equal(("CanvasGameShow", "Close"), (Input.Hit(at)?.Node.Root.Name, Input.Hit(at)?.Node.Name));

        Scene.Find("Sums")!.GetBelow<Button>()!.Click();
        Loop.Pass(1);
        Tap(2);
        // The first tap closed the help, and the second was meant for it too.
        Assert.Equal((true, false), (Opens("CanvasGameShow"), Opens("Faq")));
        // At a pace of 0.2 the next tap comes 0.2 + 0.2 + 0.35 = 0.75 seconds after the one that
        // closed the help. At the other pace 0.65 seconds were still too soon.
        Loop.Pass(0.35);
        Tap(1);
        Assert.False(Opens("CanvasGameShow"));

        void Tap(int times)
        {
            for (; times > 0; times--)
            {
                Input.PointerDown(at.X, at.Y);
                Loop.Pass(0.1);
                Input.PointerUp(at.X, at.Y);
                // The press itself took 0.1 seconds, so taps begin exactly one pace apart.
                Loop.Pass(pace - 0.1);
            }
        }
    }

    /// <summary>Also for who closes the calendar before there was time to make it ready.</summary>
    [Theory, InlineData(0.5), InlineData(3)]
    public void The_card_game_opens_on_a_stage_that_stands(double after)
    {
        Tell(1);
        Cards();
        EnterLobby();
        WindowLoop.Expected = true;
        try
        {
            Loop.Pass(after);
            Popups.Here!.Back();
            // The clock stands: its patience doesn't end before the picture is there.
            Assert.True(SpinWait.SpinUntil(static () =>
            {
                // Frames go on without moving the clock, while SpinUntil allows up to a minute of
                // real time for the picture to load.
                Loop.Frame(0);
                return Opens("CanvasGameShow");
            }, 60_000));
            // Checked in the very frame in which the window appears: it must not open first and
            // fill its stage later.
            Assert.True(Scene.Find("CanvasGameShow/Window/Stage")!.Get<Backdrop>()!.Stands);
        }
        finally
        {
            // Static, so it is taken back even when an assertion above has failed.
            WindowLoop.Expected = false;
        }
    }

    [Fact]
    public void Between_the_card_game_and_the_greeting_the_lobby_is_neither_seen_nor_pressed()
    {
        UISocialLoginController.alreadyopen = false;
        // No calendar is told, so the cards are the first thing to open.
        Cards();
        EnterLobby();
        Loop.Pass(1);
        WindowLoop.Expected = true;
        Popups.Here!.Back();
        WindowLoop.Expected = false;
        Loop.Frame();
        var greeting = Scene.Find("CanvasSocialLogin")!;
        // While the greeting fades in, the picture of what was there before has to cover the lobby
        // completely, in every frame.
        for (; greeting.Opacity < 1; Loop.Frame())
            Assert.Equal(1, Scene.Find("Afterimage")?.Opacity);
        // With the greeting gone at once, a touch in the middle must still meet the picture and
        // not the lobby behind it.
        greeting.RemoveNow();
        Assert.Equal("Afterimage", Input.Hit(default)?.Node.Name);
        Loop.Pass(1);
        Assert.Null(Scene.Find("Afterimage"));
    }

    /// <summary>What the server says wrongly costs its show, never the way into the lobby.</summary>
    [Theory]
    [InlineData(1, new int[0], "052", "34")]
    [InlineData(19, new int[0], "0525", "3")]
    [InlineData(0, new int[0], "052x", "34")]
    [InlineData(2, new[] { 1, 0, 1 }, "๐525", "34")]
    [InlineData(2, new[] { 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1 }, "", "")]
    public void Odd_messages_open_nothing(int date, int[] days, string reward, string unselect)
    {
        // Date 1 is a valid day, so it is told as already taken; otherwise the calendar would
        // rightly open. The other rows are wrong in themselves: a date of 0 or 19 in a month of 18
        // days, a day without rewards, or 19 days.
        Tell(date, date != 1, days);
        Cards(reward, unselect);
        EnterLobby();
        Assert.False(Opens("UILoginBonus"));
        Assert.False(Opens("CanvasGameShow"));
        Assert.True(Lobby.Node.Shown);
    }

    [Fact]
    public void A_second_sign_in_on_the_same_day_shows_nothing()
    {
        Tell(3, receivable: false);
        Cards("", "");
        EnterLobby();
        Assert.False(Opens("UILoginBonus") || Opens("CanvasGameShow"));

        // By its button it leads nowhere, and its present is taken.
        Lobby.LoginBonusButton();
        Loop.Pass(0.1);
        Assert.False(Scene.Find(Receive)!.GetBelow<Button>()!.Enabled);
        // The greeting would be free to open now, so its absence shows that a calendar opened by
        // its button starts no further shows.
        UISocialLoginController.alreadyopen = false;
        Popups.Here!.Back();
        Loop.Pass(0.1);
        Assert.False(Opens("UILoginBonus") || Opens("CanvasSocialLogin"));
    }

    /// <summary>What is pressed is paid as it was last told.</summary>
    [Fact]
    public void A_line_that_comes_back_after_midnight_brings_the_new_day()
    {
        Tell(2, receivable: false);
        EnterLobby();
        ComeBack(3);
        // The calendar was not open before, as day 2 had been taken; the new date opens it.
        Assert.Equal((true, true), (Opens("UILoginBonus"), Day(3).Find("Light")!.Active));
        ComeBack(1);
        // It was still open and has to be drawn anew. With the date back at 1, day 3 must no
        // longer be as it was.
        Assert.Equal((true, true), (Day(1).Find("Light")!.Active, Day(3).Find("Dark") is { Active: false }));
        Popups.Here!.Back();
        Loop.Pass(0.1);
        ComeBack(1);
        // The same date a second time, after the calendar was closed, opens nothing.
        Assert.False(Opens("UILoginBonus"));

        void ComeBack(int date)
        {
            // Signs the same player in again, as after a lost line; the messages of the day
            // follow, and then the lobby.
            GameNetwork.GetRemote()!.DoUserData(new() { UserID = Game.Me.UserID });
            Tell(date);
            EnterLobby();
        }
    }

    /// <summary>Not over what he is at: then its button shows the new day.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Midnight_in_the_lobby_brings_the_new_day(bool busy)
    {
        Tell(2, receivable: false);
        EnterLobby();
        if (busy)
            Popups.Here!.Open("CanvasFreeChip");
        Tell(3);
        Cards();
        Loop.Pass(1);
        // The mark on the button comes on in both cases; only the window itself depends on whether
        // something else is open.
        Assert.Equal((!busy, true), (Opens("UILoginBonus"), Scene.Find<UILobby>()!.EffectDailyBonus.Active));
        Popups.Here!.Back();
        Loop.Pass(0.1);
        // The cards follow the calendar. Closing the free chips, which were open instead, doesn't
        // bring them.
        Assert.Equal(!busy, Opens("CanvasGameShow"));
        if (!busy)
            return;
        Lobby.LoginBonusButton();
        Loop.Pass(0.1);
        Assert.True(Day(3).Find("Light")!.Active);
    }

    [Fact]
    public void The_button_waits_for_the_servers_word()
    {
        EnterLobby();
        Lobby.LoginBonusButton();
        // No calendar was told, so there is nothing to show yet.
        Assert.False(Opens("UILoginBonus"));
    }

    /// <summary>l lit, t taken, d dark, b bright.</summary>
    [Theory]
    [InlineData(2, true, "tlbdddbdb", "วันที่ 1", "500K")]
    [InlineData(9, false, "ttttttttt", "วันที่ 1", "500K")]
    [InlineData(10, true, "ldddddddd", "วันที่ 10", "500K")]
    [InlineData(12, false, "tttdddddd", "วันที่ 10", "500K")]
    public void Each_day_says_how_it_stands(int date, bool receivable, string marks, string first, string brings)
    {
        // A page has nine days: date 9 still shows days 1 to 9, while 10 and 12 show 10 to 18. So
        // with date 12 taken, the first three places are marked.
        Tell(date, receivable);
        EnterLobby();
        Lobby.LoginBonusButton();
        Loop.Pass(0.1);
        // Looked at in this order, so a lit day counts as lit whatever else is on it.
        Assert.Equal(marks, string.Concat(Enumerable.Range(1, 9).Select(static place =>
            Day(place).Find("Light")!.Active ? 'l' : Day(place).Find("Taken")!.Active ? 't' : Day(place).Find("Dark")!.Active ? 'd' : 'b')));
        Assert.Equal((first, brings), (Day(1).Find("Date")!.GetBelow<Label>()!.Text, Day(1).Find("Name")!.GetBelow<Label>()!.Text));
        // Tell gave this day one reward like the others, so the box in its name doesn't come from
        // a second one.
        Assert.EndsWith("+กล่องโชคดี</color>", Day(3).Find("Name")!.GetBelow<Label>()!.Text);
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void Tomorrows_present_is_called_to_mind_until_it_is_taken(int date, bool reminds)
    {
        // Records the calls instead of passing them to a phone, so the test can read their names.
        Phone.Notices = (INotices)ScreenRecorder.New();
        Tell(date, receivable: false);
        EnterLobby();
        Lobby.LoginBonusButton();
        Loop.Pass(0.1);
        // Only the last call counts: it decides whether a reminder is left standing.
        Assert.Equal(reminds ? "Schedule" : "Cancel", ScreenRecorder.Calls[^1].Name);
    }

    [Fact]
    public void Without_a_line_the_present_can_be_asked_for_again()
    {
        Tell(2);
        EnterLobby();
        Line.HangUp();
        var button = Scene.Find(Receive)!.GetBelow<Button>()!;
        // Clears what entering the lobby has sent, so the click is seen alone.
        Sent();
        button.Click();
        Assert.Equal("", Sent());
        Assert.True(button.Enabled);
        // The request never left, so the present still counts as open and the button stays ready
        // for another try.
        Assert.True(Game.LoginBonusRecieve);
    }
}
