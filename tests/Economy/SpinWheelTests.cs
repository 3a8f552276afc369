/*
 * Plays the wheel in its lobby window and in the small one at a table. Tell sends the whole state
 * of the wheel and Decide just the field on which a spin ends. The usual course is: Open sets the
 * sum paid and the gold and sends a state, Press asks for a spin with 305, Decide answers, and
 * once the wheel rests the prize is taken with 306, followed by 304, which asks for the next
 * state. Free spins follow from the sum paid and the tier, so tests choose the two together.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>The wheel of fortune in both its forms, with the test as the server.</summary>
public class SpinWheelTests : LobbyTest
{
    const string Lobby_ = "CanvasProgressiveIap", Table = "CanvasProgressiveIapGame";

    public SpinWheelTests() => EnterLobby();

    public override void Dispose()
    {
        // What was paid and the state of the wheel are static and would reach into the next test.
        Game.Forget();
        base.Dispose();
    }

    void Open(string window, int paid, string state, int spins = 0, int result = 0, int tier = 3)
    {
        (Game.Me.AccumulatePay, Game.Me.Gold, Game.ProgessiveIAP_Time_Left) = (paid, 1, Clock.Local.AddDays(1));
        // The window is there before the state arrives, as in the game. Opening it sends a
        // request, which the Sent() at the end drops.
        Popups.Here!.Open(window);
        Tell(state, spins, result, tier);
        Loop.Pass(0.7);
        Sent();
    }

    void Tell(string state, int spins, int result, int tier)
    {
        // The order and the widths of the wire: text, two bytes for the spins, one for the result
        // and one for the tier.
        Line.Say(Packet.PacketId.SC_SEND_WHEEL_DATA, w => { w.WriteString(state); w.WriteUInt16(spins); w.WriteUInt8(result); w.WriteUInt8(tier); });
        Loop.Pass(0.05);
    }

    void Decide(int result)
    {
        Line.Say(Packet.PacketId.SC_SEND_WHEEL_RESULT, w => w.WriteUInt8(result));
        Loop.Pass(0.05);
    }

    /// <summary>In capitals what can be pressed, in small letters what is off, and nothing for what is not there.</summary>
    static string Buttons(string window) => string.Concat(new[] { "Spin", "Accept", "Shop", "Again" }.Select(name =>
        Scene.Find($"{window}/Window/{name}")?.GetBelow<Button>() is { } button ? button.Enabled ? name[..1] : name[..1].ToLowerInvariant() : ""));

    /// <summary>
    /// The face may have turned many times or backwards, so the angle is brought into 0 to 360: -90
    /// becomes 270.
    /// </summary>
    static float Turned => ((Scene.Find<SpinWheel>()!.Node.Find("face")!.Rotation % 360) + 360) % 360;

    static string Prize => Scene.Find($"{Lobby_}/Window/Waiting/Prize/Amount")!.GetBelow<Label>()!.Text;

    static void Press(string window, string button) => Scene.Find($"{window}/Window/{button}")!.GetBelow<Button>()!.Click();

    /// <summary>
    /// The letters follow the order Spin, Accept, Shop, Again, so "AA" is Accept and Again, and
    /// "sS" is a Spin that is off beside a Shop that is on. Result 200 is no field of the wheel: it
    /// can't be accepted, but another spin can be had. The last column is the price of that spin, 1
    /// gold after one spin and 2 after four.
    /// </summary>
    [Theory]
    [InlineData("pending", 4, 3, 3, "AA", "420,000,000", "2")]
    [InlineData("disable", 1, 3, 3, "aa", "420,000,000", "1")]
    [InlineData("ready", 0, 0, 3, "SS", "0", "0")]
    [InlineData("ready", 0, 0, 4, "sS", null, "0")]
    [InlineData("pending", 1, 8, 7, "sS", "0", "0")]
    [InlineData("pending", 1, 200, 3, "aA", "0", "1")]
    public void The_lobbys_wheel_offers_what_the_server_allows(string state, int spins, int result, int tier, string buttons, string? prize, string gold)
    {
        Open(Lobby_, 700, state, spins, result, tier);
        Assert.Equal((buttons, gold), (Buttons(Lobby_), $"{UISpinWheel.Gold}"));
        // No prize is expected where the window tells what is missing instead: 700 are paid, tier
        // 4 needs 1,500, and 800 remain.
        if (prize is not null)
            Assert.Equal(prize, Prize);
        else
            Assert.Equal("ขาดอีก <color=#FFFF00>฿ 800</color>\nเพื่อหมุนฟรีอีกครั้ง", Scene.Find($"{Lobby_}/Window/Waiting/Missing")!.GetBelow<Label>()!.Text);
        Assert.Equal(tier > 6 ? "คุณอยู่ในระดับสูงสุดแล้ว" : "ชิปโบนัสของคุณ 70M", Scene.Find($"{Lobby_}/Window/Bonus/Text")!.GetBelow<Label>()!.Text);
    }

    /// <summary>It rests in the middle of the field that the server has chosen, on a fast line and on a slow one.</summary>
    [Theory]
    [InlineData(1, 0.2, 46)]
    [InlineData(8, 0.2, 1)]
    [InlineData(5, 5, 226)]
    public void The_wheel_stops_on_the_servers_prize(int result, double answers, float rests)
    {
        Open(Lobby_, 800, "ready");
        Press(Lobby_, "Spin");
        // The number in the packet is the gold spent, and zero means a free spin.
        Assert.Equal("305:00000000", Sent());
        Assert.Equal("ss", Buttons(Lobby_));
        Loop.Pass(answers);
        Decide(result);
        // The result is known but must not show before the wheel has stopped.
        Assert.Equal("0", Prize);
        // The wheel turns for at least 2 seconds, or until the answer if that takes longer, and
        // then needs 5.4 to come to rest. With an answer after 0.2 seconds 7.2 are left to wait,
        // after 5 seconds 5.4.
        Loop.Pass(Math.Max(2, answers) + 5.4 - answers);
        // There are eight fields of 45 degrees, and field n rests at 45n + 1: field 5 at 226, and
        // field 8 at 361, which is 1.
        Assert.Equal(rests, Turned, 0.01);
        Assert.Equal("AA", Buttons(Lobby_));
        Loop.Pass(1);
        Assert.Equal($"{70_000_000L * UISpinWheel.MULT_RATE[result]:n0}", Prize);

        Press(Lobby_, "Accept");
        // The prize goes out as eight bytes, and the question for the next state follows at once.
        Assert.Equal($"306:{Convert.ToHexString(BitConverter.GetBytes(70_000_000L * UISpinWheel.MULT_RATE[result]))} 304:", Sent());
        // After the prize is taken, Back may not close the window, whether it reports having done
        // something or not.
        Assert.False(Popups.Here!.Back() && !Popups.Here!.IsOpen(Lobby_));
        Tell("ready", 0, 0, 4);
        Loop.Pass(2);
        Assert.Equal("sS", Buttons(Lobby_));
    }

    [Fact]
    public void A_server_that_does_not_answer_is_asked_what_became_of_it()
    {
        Open(Lobby_, 800, "ready");
        Press(Lobby_, "Spin");
        Sent();
        // Longer than the client waits for a result. It then asks for the state, since the spin
        // may have been counted although its answer was lost.
        Loop.Pass(16);
        Assert.Equal("304:", Sent());
        Assert.Equal("SS", Buttons(Lobby_));
        // Half a field past field 8: 1 + 22.5.
        Assert.Equal(23.5, Turned, 0.1);   // on a rib, which promises nothing
        // The prize had been won after all. The wheel goes to field 4, at 181 degrees, and no
        // failure may be reported later on.
        Tell("pending", 1, 4, 3);
        Loop.Pass(1);
        Assert.Equal(("AA", "560,000,000", 181f), (Buttons(Lobby_), Prize, Turned));
        Loop.Pass(5);
        Assert.Null(Notice);
    }

    static string? Notice => Scene.Find("UINotifyMsg")?.GetBelow<Label>()?.Text;

    [Theory]
    [InlineData(Lobby_, true)]
    [InlineData(Table, false)]
    public void A_spin_without_a_prize_is_told(string window, bool answers)
    {
        Open(window, 800, "ready");
        Press(window, "Spin");
        Loop.Pass(16);
        // The wheel has given up waiting, but the player isn't told yet, as the state may still
        // bring a prize. The notice comes when the state shows none, or when that answer stays
        // away as well, some 20 seconds after the press.
        Assert.Null(Notice);
        if (answers)
            Tell("ready", 0, 0, 3);
        else
            Loop.Pass(4.5);
        Assert.Equal("ไม่สามารถเชื่อมต่อกับเซิร์ฟเวอร์ได้ กรุณาลองใหม่", Notice);
    }

    [Fact]
    public void A_prize_is_taken_once_however_late_the_server_tells_what_comes_next()
    {
        Open(Lobby_, 800, "pending", spins: 1, result: 1);
        Press(Lobby_, "Accept");
        Loop.Pass(3);
        // Until the server tells what comes next, neither button may work, or the prize could be
        // taken twice. Closing and opening the window asks again with 304.
        Assert.Equal("aa", Buttons(Lobby_));
        Sent();
        Popups.Here!.Back();
        Popups.Here!.Open(Lobby_);
        Assert.Equal("304:", Sent());
        Tell("ready", 0, 0, 4);
        Assert.Equal("sS", Buttons(Lobby_));
    }

    [Fact]
    public void Closed_in_mid_turn_it_has_ended_by_the_next_showing()
    {
        Open(Lobby_, 800, "ready");
        Press(Lobby_, "Spin");
        Decide(2);
        Popups.Here!.Back();
        // Half a second is far less than a turn takes. The reopened window must still show the end
        // of it, field 2 at 91 degrees, with the prize ready to be taken.
        Loop.Pass(0.5);
        Popups.Here!.Open(Lobby_);
        Loop.Frame();
        Assert.Equal((91f, "AA"), (Turned, Buttons(Lobby_)));
    }

    [Fact]
    public void Another_spin_costs_gold_and_is_asked_for()
    {
        Open(Lobby_, 800, "pending", spins: 1, result: 1);
        Press(Lobby_, "Again");
        Assert.Equal("ใช้ 1 โกลด์เพื่อหมุนกงล้อใหม่ไหมคะ\nรางวัลใหม่จะมาแทนรางวัลนี้ค่ะ", DialogText);
        Click("Cancel");
        Assert.Equal("", Sent());
        // The question about the price comes first and the gold is checked after it is confirmed,
        // so with none left a second dialog offers to buy some.
        Game.Me.Gold = 0;
        Press(Lobby_, "Again");
        Scene.Find<UIDialog>()!.OkButton();
        Loop.Frame();
        Assert.Equal("จำนวนโกลด์ของคุณไม่พอ ต้องการเพิ่มโกลด์ไหมคะ", DialogText);
        Scene.Find<UIDialog>()!.CloseButton();
        Loop.Frame();
        Game.Me.Gold = 1;
        Press(Lobby_, "Again");
        Scene.Find<UIDialog>()!.OkButton();
        // Paid this time: the packet names 1 gold, low byte first.
        Assert.Equal("305:01000000", Sent());
    }

    [Fact]
    public void At_a_table_the_prize_is_taken_at_once()
    {
        Open(Table, 800, "ready");
        Assert.Equal("คุณมี <color=yellow>1 สิทธิ</color> ในการหมุนฟรี!", Scene.Find($"{Table}/Window/Remain")!.GetBelow<Label>()!.Text);
        Press(Table, "Spin");
        Decide(8);
        // The 2 seconds of turning and the 5.4 of coming to rest, with a little to spare. Here the
        // prize comes up by itself, without an Accept.
        Loop.Pass(7.5);
        Assert.Equal("คุณได้ชิปเพิ่ม X10 จากการหมุน", Scene.Find($"{Table}/RecievePopup/Words")!.GetBelow<Label>()!.Text);
        Sent();
        // With the line gone the press can't reach the server, so the popup stays and the
        // 700,000,000, 70 million × 10, are kept for another try.
        Line.HangUp();
        Scene.Find($"{Table}/RecievePopup/OK")!.GetBelow<Button>()!.Click();
        Assert.NotNull(Scene.Find($"{Table}/RecievePopup"));
        Assert.Equal(700_000_000, UISpinWheel.rechip);
    }

    [Fact]
    public void At_a_table_too_gold_that_is_missing_can_be_bought()
    {
        // After four spins the next one costs 2 gold, and Open has given 1. The offer to buy gold
        // comes before anything is sent.
        Open(Table, 800, "disable", spins: 4, result: 3);
        Press(Table, "Spin");
        Loop.Frame();
        Assert.Equal("จำนวนโกลด์ของคุณไม่พอ ต้องการเพิ่มโกลด์ไหมคะ", DialogText);
        Assert.Equal("", Sent());
    }

    [Fact]
    public void A_prize_that_waits_is_there_when_the_small_wheel_opens()
    {
        Open(Table, 800, "pending", spins: 1, result: 3);
        // This window opens with the popup already there, and the wheel stands on field 3, 3 × 45
        // + 1, without having turned.
        Assert.Equal((136f, "s"), (Turned, Buttons(Table)));
        Scene.Find($"{Table}/RecievePopup/OK")!.GetBelow<Button>()!.Click();
        Assert.EndsWith(" 304:", Sent());
        Assert.Null(Scene.Find($"{Table}/RecievePopup"));
        Tell("ready", 0, 0, 4);
        // 800 of the 1,500 for tier 4 are paid.
        Assert.Equal("เติมอีก <color=#FFFF00>700 บาท</color> เพื่อหมุนฟรีอีกครั้ง", Scene.Find($"{Table}/Window/Next")!.GetBelow<Label>()!.Text);
    }

    /// <summary>
    /// The first tier needs 50. With 800 paid and tier 2 next, tiers 2 and 3 are both reached,
    /// which makes two spins; a prize that is pending uses up one, but the count doesn't go below
    /// zero. Tier 7 lies beyond the last and gives nothing.
    /// </summary>
    [Theory]
    [InlineData(49, 1, "", 0)]
    [InlineData(50, 1, "", 1)]
    [InlineData(800, 2, "", 2)]
    [InlineData(800, 2, "pending", 1)]
    [InlineData(20, 1, "pending", 0)]
    [InlineData(9000, 7, "", 0)]
    public void Free_spins_are_counted(int paid, int tier, string state, int free)
    {
        Game.Me.AccumulatePay = paid;
        UISpinWheel.SetData(state, 0, 0, tier);
        Assert.Equal(free, UISpinWheel.remainCount);
        Assert.Equal(free > 0, Dot);
    }

    static bool Dot => Scene.Find("WheelDot")!.Find("Notify")!.Active;

    /// <summary>A new line tells what was paid, and nothing of the wheel.</summary>
    [Fact]
    public void A_spin_that_was_paid_for_without_a_line_has_its_dot()
    {
        // The first tier is next and hasn't been paid for. The sum of 50 that follows reaches it,
        // and the dot must be worked out anew from that message alone.
        Tell("ready", 0, 0, 1);
        Assert.False(Dot);
        Line.Say(Packet.PacketId.SC_USER_UPDATE_ACC_PAY, static w => w.WriteInt32(50));
        Loop.Pass(0.05);
        Assert.True(Dot);
    }

    /// <summary>
    /// The bar is linear within a tier: the first 50 fill 0.22, so 20 give 0.22 × 20 / 50 = 0.088.
    /// One baht before the last tier it stands at 0.97, and 8,900 takes it to the full 1.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(20, 0.088)]
    [InlineData(50, 0.22)]
    [InlineData(300, 0.37)]
    [InlineData(2750, 0.745)]
    [InlineData(8899, 0.97)]
    [InlineData(8900, 1)]
    public void The_bar_goes_from_tier_to_tier(int paid, double part) => Assert.Equal(part, WheelTiers.UpdateProgress(paid), 0.0001);

    [Fact]
    public void The_end_of_the_period_is_asked_for_once()
    {
        Open(Lobby_, 800, "ready");
        // 93,784.5 seconds are 86,400 + 7,200 + 180 + 4.5. The half second keeps the text at 04
        // after the pass of 0.1.
        Game.ProgessiveIAP_Time_Left = Clock.Local.AddSeconds(93_784.5);
        Loop.Pass(0.1);
        Assert.Equal("รีเซตในอีก 1วัน 02:03:04", Scene.Find($"{Lobby_}/Window/TimeLeft")!.GetBelow<Label>()!.Text);
        Game.ProgessiveIAP_Time_Left = Clock.Local.AddSeconds(1);
        // Two seconds go by after the end, and in spite of the many frames the question is sent a
        // single time.
        Loop.Pass(3);
        Assert.Equal("304:", Sent());
    }
}
