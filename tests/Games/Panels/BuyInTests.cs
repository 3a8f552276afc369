/*
 * Tries the window in which a player chooses how many chips to bring to a seat. A helper opens it
 * by clicking an empty seat; the tests then slide, press, type or change the balance, and read the
 * window or the message that went out. Reading Sent() empties the record, so a check sees only
 * what was sent since the last reading. A sit message is 80, then the seat, the amount in eight
 * bytes with the lowest first, and the switch.
 */
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

public class BuyInTests : OpenTableTest
{
    /// <summary>
    /// The own seat 2 isn't among 0, 1 and 3, so the player still stands and can pick one. Balance
    /// and limits are set before the click, so that the window opens with them.
    /// </summary>
    UIChipIn OpenWindow(long chips = 50_000, long min = 1_000, long max = 10_000)
    {
        Open(0, 1, 3);
        Game.Me.Chip = chips;
        (Game.GetRoom()!.Data.CostMin, Game.GetRoom()!.Data.CostMax) = (min, max);
        Click(Scene.Find("Slot5")!);
        Loop.Pass(0.4);
        return Scene.Find<UIChipIn>()!;
    }

    /// <summary>Without touching anything, and with a press elsewhere that ends it.</summary>
    static void Write(UIChipIn window, string text)
    {
        Loop.Frame();
        Input.TextTyped(text);
        Loop.Frame();
        // The press on Min takes the field's focus away, and only then is the text turned into an
        // amount within the limits.
        Click(window.Node.Find("Min")!);
    }

    static void Press(Key key)
    {
        Input.KeyDown(key);
        Loop.Frame();
    }

    [Fact]
    public void The_amount_stays_between_what_the_room_and_the_player_allow()
    {
        var window = OpenWindow();
        // With 50,000 chips only the room limits the choice, and 5,500 is the middle of 1,000 and
        // 10,000.
        Assert.Equal((5_500, "5,500", 0.5f), (window.Chip, window.Field.Text, window.Slider.Value));
        window.PlusButton();
        // A step is about 1,000 but not exactly: 5,500 goes up to 6,499, and further down 9,500
        // falls to 8,499.
        Assert.Equal(6_499, window.Chip);

        // The Thai digit counts as 1, while the letter and the comma drop out. A lone minus leaves
        // no digit, so the amount from before stays.
        Write(window, "๑2a,34");
        Assert.Equal((1_234, "1234"), (window.Chip, window.Field.Text));
        Write(window, "999999999999999");
        Assert.Equal(10_000, window.Chip);
        Write(window, "-");
        Assert.Equal(10_000, window.Chip);
        foreach (var (from, plus, then) in new[] { ("1500", true, 2_500L), ("1500", false, 1_000), ("9500", false, 8_499) })
        {
            Write(window, from);
            if (plus)
                window.PlusButton();
            else
                window.NegativeButton();
            Assert.Equal(then, window.Chip);
        }
    }

    [Theory]
    [InlineData(4_000, 1_000, 10_000, 4_000)]
    [InlineData(50_000, 3_000, 3_000, 3_000)]
    [InlineData(1_500, 2_000, 10_000, 1_500)]
    public void Bounds_that_meet_or_cross_leave_one_amount(long chips, long min, long max, long amount)
    {
        // In the first case the window opens at the top of 1,000 to 4,000: plus can't go higher,
        // and minus and plus cancel out. In the last the balance of 1,500 wins over the room's
        // minimum of 2,000.
        var window = OpenWindow(chips, min, max);
        Assert.Equal(amount, window.Chip);
        window.PlusButton();
        window.NegativeButton();
        window.PlusButton();
        Assert.Equal(amount, window.Chip);
    }

    [Fact]
    public void The_window_follows_the_balance_and_keeps_what_was_chosen()
    {
        var window = OpenWindow(chips: 8_000);
        window.Slider.Value = 0.5f;
        Assert.Equal((4_500, "8,000", "8,000"), (window.Chip, Text("Balance/Text"), Text("Max")));
        window.Node.FindBelow("Switch")!.GetBelow<Switch>()!.On = false;
        Balance(9_000);
        // The amount is kept and the slider moves instead: 3,500 of the 8,000 between the limits
        // is 0.4375.
        Assert.Equal((4_500, "4,500", 0.4375f, "9,000", "9,000"), (window.Chip, window.Field.Text, window.Slider.Value, Text("Balance/Text"), Text("Max")));
        Balance(3_000);
        Assert.Equal((3_000, "3,000", 1f), (window.Chip, window.Field.Text, window.Slider.Value));

        // Who is writing goes on, and what he has written counts in the end.
        Input.TextTyped("7000");
        Loop.Frame();
        Balance(2_000);
        Assert.Equal("7000", window.Field.Text);
        Balance(50_000);
        Click(window.Node.Find("OK")!);
        // 1B58 is 7,000, so the balance of 2,000 in between has not cut what was typed. The last
        // byte is 00 because the switch was turned off.
        Assert.Equal("80:05581B00000000000000", Sent());

        string Text(string place) => window.Node.Find(place)!.Get<Label>()!.Text;

        static void Balance(long chips) => GameNetwork.GetRemote()!.DoUserUpdateChip(chips);
    }

    [Fact]
    public void OK_sits_down_and_closing_forgets_the_seat()
    {
        var window = OpenWindow();
        var closed = 0;
        window.SetupCloseAction(() => closed++);
        Popups.Here!.Close(window.Node);
        // Closing has dropped the seat, so there is nothing to ask for. The window is only hidden,
        // and the same object serves again below.
        Scene.Find<UIGamePlayerParent>()!.SendSit(5_000, true);
        Assert.Equal((1, "", false), (closed, Sent(), window.Node.Shown));

        Click(Scene.Find("Slot5")!);
        Loop.Pass(0.4);
        Click(window.Node.Find("OK")!);
        Assert.Equal("80:057C1500000000000001", Sent());
        Assert.Equal(1, closed);
    }

    [Fact]
    public void What_is_typed_is_the_amount_and_Return_brings_it_once_it_was_seen()
    {
        var window = OpenWindow();
        Click(window.Field.Node);
        Input.TextTyped("6000");
        Loop.Pass(0.7);
        Press(Key.Return);
        Assert.Equal("80:05701700000000000001", Sent());

        Click(Scene.Find("Slot5")!);
        Loop.Pass(0.4);
        window.Slider.Value = 0.5f;
        Input.TextTyped("60000");
        Loop.Pass(0.7);
        Press(Key.Return);
        // 60,000 is too much, so Return only puts 10,000 into the field; a changed amount must be
        // seen before it is sent. The same goes for the 6, which replaces the text and is lifted
        // to 1,000.
        Assert.Equal(("10000", ""), (window.Field.Text, Sent()));
        Input.TextTyped("6");
        Click(window.Node.Find("OK")!);
        Assert.Equal(("1000", ""), (window.Field.Text, Sent()));
        Click(window.Node.Find("OK")!);
        Assert.Equal("80:05E80300000000000001", Sent());
    }

    [Fact]
    public void A_message_over_the_window_gets_Return_and_Escape_first()
    {
        var window = OpenWindow();
        foreach (var key in new[] { Key.Return, Key.Escape })
        {
            Game.ShowDialog("ข่าว");
            Loop.Pass(1);
            Press(key);
            Assert.Equal((null, true, ""), (Scene.Find<UIDialog>(), window.Node.Shown, Sent()));
        }
        Press(Key.Escape);
        Assert.False(window.Node.Shown);
    }

    /// <summary>At the dice tables it opens by itself.</summary>
    [Fact]
    public void Who_writes_elsewhere_when_it_opens_goes_on_there()
    {
        Open(0, 1, 3).OpenChat();
        Loop.Pass(0.5);
        Input.TextTyped("12");
        Popups.Here!.Show("CanvasChipIn");
        Loop.Pass(1);
        Input.TextTyped("34");
        Press(Key.Return);
        Assert.Equal(("1234", true, ""), (Scene.Find<UIChat>()!.Field.Text, Scene.Find<UIChipIn>() is not null, Sent()));
        // With the talk gone the field gets the focus, but this Return still buys nothing.
        Scene.Find<UIChat>()!.HideChatInput();
        Loop.Pass(0.3);
        Press(Key.Return);
        Loop.Frame();
        Assert.Equal((true, ""), (Scene.Find<UIChipIn>()!.Field.HasFocus, Sent()));
    }

    [Fact]
    public void Who_reads_too_long_is_told_that_the_seat_is_taken()
    {
        var window = OpenWindow();
        // Seats count from 0 here and from 1 in the message, so seat 4 is the one behind Slot5.
        Scene.Find<SceneGameNineK>()!.RecvSit(4, TableTrials.Player(4));
        Click(window.Node.Find("OK")!);
        Assert.Equal(("", "มีคนนั่งแล้วจ้า"), (Sent(), ToastText));
    }
}
