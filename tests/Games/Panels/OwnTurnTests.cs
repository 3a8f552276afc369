/*
 * Tries what a player can do with his turn at a NineK table: the arithmetic of raises in Stakes,
 * the panel of the own turn (UIPlayCmd) and the choices made ahead of it (UIPlayAuto). Most tests
 * start a game with Play, bring up a panel directly or through a change of turn, press something
 * and compare Sent() with PlayOf, where 1 is fold, 2 check, 3 call and 4 raise. Time matters
 * throughout: both panels refuse presses for a while after they appear, so the pauses between
 * steps are part of what is tested.
 */
using System.Numerics;
using Velmora.Client;
using Velmora.Engine;
using static Velmora.Client.UIPlayAuto;

namespace Velmora.Tests;

/// <summary>Fold, check, call and raise, now or chosen ahead.</summary>
public class OwnTurnTests : OpenTableTest
{
    /// <summary>
    /// Brings up the own turn without a message from the server. The frame lets the panel appear
    /// before it is looked up.
    /// </summary>
    static UIPlayCmd Panel()
    {
        Scene.Find<UIGamePlayerParent>()!.ShowCmdUI();
        Loop.Frame();
        return Scene.Find<UIPlayCmd>()!;
    }

    [Fact]
    public void What_can_be_raised_lies_between_the_highest_bet_and_stack_or_table()
    {
        var stakes = new Stakes(100, 0, 5_000, 1_000);
        // The order is highest bet, own bet, stack, table limit. A raise must beat the highest bet
        // by one chip, so 101, and what was already bet counts against the limit: 1,000 less 100
        // leaves 900.
        Assert.Equal((101, 1_000, 100), (stakes.CalMinRaise, stakes.CalMaxRaise, stakes.GetMaxAutoCall));
        Assert.Equal(900, (stakes with { Bet = 100 }).CalMaxRaise);
        // A quick raise is the highest bet plus a share of the way from the smallest to the
        // largest raise, rounded. For 0.75 that is 100 + 0.75 × 899 = 774.25, so 774; starting
        // from 101 or taking 900 as the way would give 775.
        Assert.Equal([190, 325, 397, 550, 774], new[] { 0.1f, 0.25f, 0.33f, 0.5f, 0.75f }.Select(stakes.CalQuickRaise));
        // Halves go to the even neighbour.
        Assert.Equal([2, 4], new[] { 6L, 8L }.Select(static max => new Stakes(0, 0, 100, max).CalQuickRaise(0.5f)));
        // The smallest raise would be 1,001 and the largest is 1,000, so there is none. The quick
        // raise still has to give a usable number.
        Assert.False(new Stakes(1_000, 0, 5_000, 1_000).CanRaise);
        Assert.Equal(1_000, new Stakes(1_000, 0, 5_000, 1_000).CalQuickRaise(0.5f));
    }

    [Theory]
    [InlineData(100_000_005)]
    [InlineData(16_777_222)]
    public void The_end_of_the_slider_is_all_that_the_player_has(long chip)
    {
        var stakes = new Stakes(0, 0, chip, 1_000_000_000_000);
        // Above 16,777,216 a float can't hold every whole number: 100,000,005 would become
        // 100,000,008, more than the player has. So the end of the slider must give the stack
        // itself, and a value just below it must not go over.
        Assert.Equal((1, chip), (stakes.RaiseAt(0), stakes.RaiseAt(1)));
        Assert.InRange(stakes.RaiseAt(0.9999999f), 1, chip);
    }

    [Fact]
    public void Raising_takes_two_presses_and_quick_raises_bet_what_stands_on_them()
    {
        Play(raise: 2_200, bet: 2_000, chip: 4_900, max: 100_000);
        var panel = Panel();
        Loop.Pass(0.5);
        // Who presses quickly has not seen yet how much it would be.
        for (var presses = 0; presses < 4; presses++)
        {
            panel.Node.Find("Raise")!.Get<Button>()!.Click();
            Loop.Pass(0.6);
        }
        // The first press only opens the raise at its minimum, 2,200 - 2,000 + 1 = 201. The three
        // that follow 0.6 seconds apart are swallowed, and the fifth, 2.4 seconds after the
        // opening, sends it.
        Assert.Equal((true, 201, ""), (panel.UIRaise.Active, panel.Raise, Sent()));
        // Who goes on has.
        panel.Node.Find("Raise")!.Get<Button>()!.Click();
        Assert.Equal(PlayOf(4, 201), Sent());
        // The base is the whole highest bet and not only the 200 still to be called: 2,200 + 0.1 ×
        // 4,699 gives 2,670. Quick5 would come to 5,724 and is cut to the stack of 4,900.
        foreach (var (button, amount) in new[] { ("Quick1", 2_670L), ("Quick2", 3_375), ("Quick3", 3_751), ("Quick4", 4_550), ("Quick5", 4_900) })
        {
            Assert.Equal($"{amount:n0}", panel.UIRaise.Find(button)!.GetBelow<Label>()!.Text);
            Click(panel.UIRaise.Find(button)!);
            Assert.Equal(PlayOf(4, amount), Sent());
        }
        panel.NegativeButton();
        // One press on minus takes off 10 chips.
        Assert.Equal(4_890, panel.Raise);
        panel.Slider.Value = 1;
        Assert.True(panel.Node.Find("Raise/AllIn")!.Active);
        panel.SendRaise();
        Assert.Equal(PlayOf(4, 4_900), Sent());
    }

    /// <summary>The others can't put more against it. Either way the slider sounds at its top.</summary>
    [Theory]
    [InlineData(5_000, 1_000, 200, "เพิ่ม 800", false)]
    [InlineData(5_000, 5_200, 200, "เพิ่ม 4,511", true)]   // the words lie over the last amount
    public void Only_who_bets_his_last_chip_goes_all_in(long chip, long max, long bet, string text, bool all)
    {
        Play(raise: 300, bet, chip, max);
        var panel = Panel();
        panel.SendRaise();
        // Made after the panel has opened, so that only the slider's own sounds are counted.
        using var device = new CountingDevice();
        panel.Slider.Value = 0.9f;
        Assert.Equal(0, device.Count("chip_step_max"));
        panel.Slider.Value = 1;
        Assert.Equal(1, device.Count("chip_step_max"));
        // In the first case the table limit leaves 1,000 - 200 = 800 and the player keeps chips,
        // so it isn't all in. In the second 5,200 - 200 is just his stack; the button keeps the
        // 4,511 from the slider at 0.9, because the all-in words cover it.
        Assert.Equal((Math.Min(chip, max - bet), text, all), (panel.Raise, panel.Node.Find("Raise")!.Get<GoldButton>()!.Text.Text, panel.Node.Find("Raise/AllIn")!.Active));
    }

    [Fact]
    public void Who_has_chosen_an_amount_raises_as_quickly_as_he_can()
    {
        Play(raise: 200, max: 100_000);
        var panel = Panel();
        Loop.Pass(0.5);
        var raise = panel.Node.Find("Raise")!.Get<Button>()!;
        raise.Click();
        Loop.Pass(0.25);
        // Changing the amount shows that he has seen it, so the press half a second after the
        // opening counts. It sends 201 + 10.
        panel.UIRaise.Find("Plus")!.Get<Button>()!.Click();
        Loop.Pass(0.25);
        raise.Click();
        Assert.Equal(PlayOf(4, 211), Sent());
    }

    [Fact]
    public void Who_tips_in_his_turn_is_offered_what_is_left()
    {
        var table = Play(raise: 4_000, chip: 4_900, max: 100_000);
        var panel = Panel();
        panel.SendRaise();
        panel.Slider.Value = 1;
        table.UpdateTablePlayerChip(Own, 4_400);
        // Slider and quick raises follow the smaller stack: 4,000 + 0.75 × 399 gives 4,299.
        Assert.Equal((4_400, "4,299"), (panel.Raise, panel.UIRaise.Find("Quick5")!.GetBelow<Label>()!.Text));
        table.UpdateTablePlayerChip(Own, 3_900);
        // 3,900 no longer covers the 4,000 to be called. The open raise closes, its button goes
        // dead, and the call offers what is left.
        Assert.Equal((false, false, "ตาม 3,900"), (panel.UIRaise.Active, panel.Node.Find("Raise")!.Get<GoldButton>()!.Enabled, panel.Node.Find("Call")!.GetBelow<Label>()!.Text));

        // His call waits for the next turn, and says what it was.
        table.TableUpdatePlayerKChip(Own, 3_900);
        table.UpdateTablePlayerChip(Own, 0);
        Assert.Equal("ตาม 3,900", panel.Node.Find("Call")!.GetBelow<Label>()!.Text);
    }

    /// <summary>He waited for the next game, but his chips counted for what a bet may reach.</summary>
    [Fact]
    public void Quick_raises_bet_what_stands_on_them_when_somebody_has_left()
    {
        var table = Play(max: 900);
        table.UpdateTablePlayerStatus(8, GamePlayer.GamePlayerStatus.WAIT);
        var panel = Panel();
        panel.SendRaise();
        var quick = panel.UIRaise.Find("Quick1")!;
        // Nobody has bet, so it is 0.1 × 899, rounded to 90.
        Assert.Equal("90", quick.GetBelow<Label>()!.Text);
        table.RecvStand(8);
        // What the button says after the leaving is read and not fixed here; the test only asks
        // that the same number is sent. Sent() then clears the record for that comparison.
        var stands = quick.GetBelow<Label>()!.Text;
        Sent();
        Click(quick);
        Assert.Equal(PlayOf(4, long.Parse(stands.Replace(",", ""))), Sent());
    }

    /// <summary>The panel turns around a corner, in which somebody sits.</summary>
    [Fact]
    public void Who_can_be_seen_beside_the_open_raise_panel_can_be_touched()
    {
        Play();
        var panel = Panel();
        panel.SendRaise();
        Loop.Pass(0.5);
        // Both points belong to the panel and must stop a press, while Slot1 beside it must still
        // let one through to the player.
        foreach (var between in new Vector2[] { new(-50, 200), new(-161, 66) })
            Assert.IsType<Block>(Input.Hit(panel.UIRaise.ToScreen(between)));
        Click("Slot1");
        Assert.True(Popups.Here!.IsOpen("CanvasPlayerInfo"));
    }

    [Fact]
    public void There_is_a_check_or_a_call_but_never_both()
    {
        Play();
        var panel = Panel();
        Assert.Equal((true, false), (panel.Node.Find("Check")!.Active, panel.Node.Find("Call")!.Active));
        panel.SendCheck();
        Assert.Equal(PlayOf(2), Sent());

        // The bet equals the table limit of 1,000, so a call is possible but a raise to 1,001 is
        // not. The panel is hidden and shown again to take up the new bet.
        Game.GetSceneGame<SceneGameNineK>()!.TableUpdatePlayerKChip(Other, 1_000);
        Scene.Find<UIGamePlayerParent>()!.HideCmdUI();
        panel = Panel();
        Assert.Equal((false, true), (panel.Node.Find("Check")!.Active, panel.Node.Find("Call")!.Active));
        Assert.False(panel.Node.Find("Raise")!.Get<GoldButton>()!.Enabled);
        // Without a check on offer this sends nothing, so the record holds the call alone.
        panel.SendCheck();
        panel.SendCall();
        Assert.Equal(PlayOf(3), Sent());
    }

    /// <summary>Chosen while nobody has bet, or 200 are to be called; then somebody may bet; then it is the own turn.</summary>
    [Theory]
    [InlineData(0, "AlwaysCheck", 0, 2)]
    [InlineData(0, "AlwaysCheck", 200, 0)]
    [InlineData(0, "CheckOrFold", 0, 2)]
    [InlineData(0, "CheckOrFold", 200, 1)]
    [InlineData(0, "AlwaysCall", 0, 2)]
    [InlineData(0, "AlwaysCall", 200, 3)]
    [InlineData(200, "CallCurrent", 0, 3)]
    [InlineData(200, "CallCurrent", 400, 0)]
    [InlineData(200, "AlwaysFold", 400, 1)]
    [InlineData(200, "", 0, 0)]
    public void What_was_chosen_ahead_is_done_a_second_into_the_turn(long bet, string choice, long then, int cmd)
    {
        // A cmd of 0 means that nothing is sent and the player is asked. That happens when the
        // choice no longer fits, such as a check against 200 or a call of 200 against 400, and
        // when nothing was chosen.
        var table = Play(raise: bet);
        var view = Scene.Find<UIGamePlayerParent>()!;
        view.ShowAutoCmdUI();
        var panel = Scene.Find<UIPlayAuto>()!;
        // The choices take no press during their first second.
        Loop.Pass(1);
        if (choice.Length > 0)
            Click(panel.Node.Find("Choices/" + choice)!);
        if (then > 0)
        {
            table.TableUpdatePlayerKChip(Other, then);
            view.ShowAutoCmdUI();
        }
        Sent();

        view.DoAutoCmd();
        Loop.Frame();
        Assert.Null(Scene.Find<UIPlayAuto>());
        if (choice.Length == 0)
            Assert.NotNull(Scene.Find<UIPlayCmd>());
        // The choice isn't carried out at once. With 1.1 seconds more it has either been sent or
        // given way to the panel of the own turn.
        Assert.Equal("", Sent());
        Loop.Pass(1.1);
        Assert.Equal(cmd > 0 ? PlayOf(cmd) : "", Sent());
        Assert.Equal(cmd == 0, Scene.Find<UIPlayCmd>() is not null);
    }

    /// <summary>They lie where the buttons of the own turn were.</summary>
    [Fact]
    public void A_press_that_was_meant_for_the_own_turn_chooses_nothing_for_the_next()
    {
        var table = Play(max: 100_000);
        var panel = Panel();
        Loop.Pass(0.5);
        Click(panel.Node.Find("Raise")!);
        Loop.Pass(0.5);
        Click(panel.UIRaise.Find("Quick1")!);
        table.TableChangeTurn(new() { Seat = Other, Wait_t = 12 });
        var ahead = Scene.Find<UIPlayAuto>()!;
        // The first click comes too early and is dropped; the next one counts.
        Choose("AlwaysCall", AutoCmdType.NONE);
        Choose("AlwaysCall", AutoCmdType.ALWAYS_CALL);

        // A bet brings other boxes; the one that was there before can still be pressed.
        table.TableUpdatePlayerKChip(Other, 200);
        table.TableChangeTurn(new() { Seat = Other + 1, Wait_t = 12 });
        // The fold box is new after the bet and refuses its first press, so the call chosen before
        // stays. The call box was there already, and pressing it again takes the choice back.
        Choose("AlwaysFold", AutoCmdType.ALWAYS_CALL);
        Choose("AlwaysCall", AutoCmdType.NONE);
        Choose("AlwaysFold", AutoCmdType.ALWAYS_FOLD);

        void Choose(string choice, AutoCmdType chosen)
        {
            Click(ahead.Node.Find("Choices/" + choice)!);
            Assert.Equal(chosen, ahead.Chosen);
        }
    }

    /// <summary>A second goes by before they take a press, and again when a raise has made another one of them.</summary>
    [Fact]
    public void Choices_for_the_next_turn_are_fully_there_as_soon_as_they_can_be_pressed()
    {
        var table = Play(raise: 200, max: 100_000);
        table.TableChangeTurn(new() { Seat = Other, Wait_t = 12 });
        var choices = Scene.Find<UIPlayAuto>()!.Node.Find("Choices")!;
        Fades("CallCurrent");
        table.TableUpdatePlayerKChip(Other, 900);
        table.TableChangeTurn(new() { Seat = Other + 1, Wait_t = 12 });
        // Only the box whose meaning has changed fades in again; the other stays fully visible.
        Assert.Equal(1, choices.Find("AlwaysCall")!.Opacity, 0.001);
        Fades("CallCurrent");

        void Fades(string choice)
        {
            var shown = choices.Find(choice)!;
            Loop.Pass(0.8);
            // After 0.8 seconds the box is half there and refuses a press; at one second it is
            // fully there and takes one. What is seen and what can be pressed must change
            // together.
            Assert.InRange(shown.Opacity, 0.2f, 0.8f);
            Assert.False(shown.Get<Choice>()!.Takes(Clock.Time));
            Loop.Pass(0.2);
            Assert.Equal((1, true), (MathF.Round(shown.Opacity, 3), shown.Get<Choice>()!.Takes(Clock.Time)));
        }
    }

    /// <summary>Who then looks away would be folded.</summary>
    [Fact]
    public void A_double_click_chooses_ahead_and_a_later_press_takes_it_back()
    {
        var table = Play(raise: 200, max: 100_000);
        table.TableChangeTurn(new() { Seat = Other, Wait_t = 12 });
        Loop.Pass(1);
        var ahead = Scene.Find<UIPlayAuto>()!;
        var at = ahead.Node.Find("Choices/AlwaysCall")!.ScreenMiddle;
        // The pause follows the press. So the second press comes after 0.5 seconds and is taken as
        // part of a double click, while the third comes after 0.7 and clears the choice.
        foreach (var (pause, chosen) in new[] { (0.5, AutoCmdType.ALWAYS_CALL), (0.7, AutoCmdType.ALWAYS_CALL), (0.1, AutoCmdType.NONE) })
        {
            Input.PointerDown(at.X, at.Y);
            Input.PointerUp(at.X, at.Y);
            Loop.Pass(pause);
            Assert.Equal(chosen, ahead.Chosen);
        }
    }

    /// <summary>A raise is known half a second before the choice says so.</summary>
    [Fact]
    public void A_call_chosen_ahead_pays_what_stood_on_it_or_asks()
    {
        var table = Play(raise: 200, max: 100_000);
        table.TableChangeTurn(new() { Seat = Other, Wait_t = 12 });
        Loop.Pass(1);
        var ahead = Scene.Find<UIPlayAuto>()!;
        var call = ahead.Node.Find("Choices/CallCurrent")!;
        // The bet is known, but the box still says 200 until the turn changes. The press therefore
        // chooses a call of 200, and the change of turn takes it back.
        table.TableUpdatePlayerKChip(Other, 900);
        Choose(AutoCmdType.CALL_CURRENT);

        table.TableChangeTurn(new() { Seat = Other + 1, Wait_t = 12 });
        Assert.Equal(("ตาม 900", AutoCmdType.NONE), (call.GetBelow<Label>()!.Text, ahead.Chosen));
        // The box now stands for 900 and is new again, so a press right after the change must not
        // choose it.
        Choose(AutoCmdType.NONE);
        Loop.Pass(0.5);
        // Somebody raises while the finger is on it.
        Loop.Pass(1);
        Input.PointerDown(call.ScreenMiddle.X, call.ScreenMiddle.Y);
        Loop.Frame();
        table.TableUpdatePlayerKChip(Other, 1_000);
        table.TableChangeTurn(new() { Seat = Other + 2, Wait_t = 12 });
        // The finger went down on 900 and comes up on 1,000. It must not agree to an amount that
        // it did not press on.
        Input.PointerUp(call.ScreenMiddle.X, call.ScreenMiddle.Y);
        Loop.Pass(1);
        Assert.Equal(("ตาม 1,000", AutoCmdType.NONE), (call.GetBelow<Label>()!.Text, ahead.Chosen));

        Choose(AutoCmdType.CALL_CURRENT);
        // The box still stands for 1,000. Taking the choice back and choosing again does not bind
        // the player to the 2,000, so his turn asks him and pays nothing.
        table.TableUpdatePlayerKChip(Other + 1, 2_000);
        Choose(AutoCmdType.NONE);
        Choose(AutoCmdType.CALL_CURRENT);
        Sent();
        table.TableChangeTurn(new() { Seat = Own, Wait_t = 12 });
        Loop.Pass(1.1);
        Assert.Equal((true, ""), (Scene.Find<UIPlayCmd>() is not null, Sent()));

        void Choose(AutoCmdType chosen)
        {
            Click(call);
            Assert.Equal(chosen, ahead.Chosen);
        }
    }

    /// <summary>What can be chosen ahead lies in the same place until then, and means something else.</summary>
    [Theory]
    [InlineData(0, "Fold", 1)]
    [InlineData(0, "Check", 2)]
    [InlineData(200, "Call", 3)]
    public void The_own_turn_takes_no_press_that_began_as_it_came(long bet, string button, int cmd)
    {
        Play(raise: bet);
        var at = Panel().Node.Find(button)!;
        // The press begins 0.35 seconds into the turn and ends at 0.55. Its beginning decides, so
        // the release sends nothing, and a fresh click works.
        Loop.Pass(0.35);
        Sent();
        Input.PointerDown(at.ScreenMiddle.X, at.ScreenMiddle.Y);
        Loop.Pass(0.2);
        Input.PointerUp(at.ScreenMiddle.X, at.ScreenMiddle.Y);
        Loop.Frame();
        Assert.Equal("", Sent());
        Click(at);
        Assert.Equal(PlayOf(cmd), Sent());
    }

    [Fact]
    public void Who_stands_up_before_it_is_done_has_no_turn_any_more()
    {
        var table = Play();
        var view = Scene.Find<UIGamePlayerParent>()!;
        view.ShowAutoCmdUI();
        Loop.Pass(1);
        Click(Scene.Find<UIPlayAuto>()!.Node.Find("Choices/AlwaysCheck")!);
        // The bet spoils the chosen check, so the panel would come after a second. He stands up
        // halfway, and that must call it off.
        table.TableUpdatePlayerKChip(Other, 200);
        view.DoAutoCmd();
        Loop.Pass(0.5);
        table.RecvStand(Own);
        Sent();
        Loop.Pass(1);
        Assert.Equal((null, ""), (Scene.Find<UIPlayCmd>(), Sent()));
    }

    [Fact]
    public void Check_or_fold_turns_into_fold_when_somebody_bets()
    {
        var table = Play();
        var view = Scene.Find<UIGamePlayerParent>()!;
        view.ShowAutoCmdUI();
        Loop.Pass(1);
        var choices = Scene.Find<UIPlayAuto>()!.Node.Find("Choices")!;
        Click(choices.Find("CheckOrFold")!);
        table.TableUpdatePlayerKChip(Other, 200);
        view.ShowAutoCmdUI();
        // The two check boxes make way for boxes that fit a bet, and the mark moves to the fold,
        // so the player sees what his choice has become.
        Assert.Equal(["AlwaysFold", "CallCurrent", "AlwaysCall"], choices.Children.Where(static c => c.Active).Select(static c => c.Name));
        Assert.True(choices.Find("AlwaysFold")!.Get<Choice>()!.On);
    }

    [Fact]
    public void The_arrow_keys_reach_every_button_and_Return_presses_it()
    {
        Play(raise: 200);
        Panel();
        Loop.Pass(0.5);
        // With a bet to call, the keys go from fold to call to raise and stop there. The fourth
        // Right changes nothing, and Left goes back to the call.
        foreach (var key in new[] { Key.Right, Key.Right, Key.Right, Key.Right, Key.Left, Key.Return })
        {
            Input.KeyDown(key);
            Loop.Frame();
        }
        // Only the beginning is compared, so messages after the call don't matter.
        Assert.Equal(PlayOf(3), Sent()[..PlayOf(3).Length]);
    }

    [Fact]
    public void Who_is_writing_when_his_turn_comes_folds_nothing()
    {
        var table = Play(raise: 200);
        table.OpenChat();
        Loop.Pass(0.5);
        Input.TextTyped("ha");
        Loop.Pass(0.5);
        Panel();
        Loop.Pass(0.3);
        // These keys would call if the panel had them, but the player has not ended his writing.
        foreach (var key in new[] { Key.Right, Key.Right, Key.Return })
        {
            Input.KeyDown(key);
            Loop.Pass(0.2);
        }
        Assert.Equal("", Sent());
    }

    /// <summary>The turn has just closed the talk, which still slides away.</summary>
    [Fact]
    public void Who_closes_the_talk_as_his_turn_comes_does_not_ask_to_leave()
    {
        var table = Play(raise: 200);
        table.OpenChat();
        Loop.Pass(0.5);
        Panel();
        // This Escape belongs to the closing talk and must not open the question whether to leave.
        // Afterwards the arrow keys reach the buttons of the turn.
        Input.KeyDown(Key.Escape);
        Loop.Pass(0.3);
        Assert.Null(DialogText);
        foreach (var key in new[] { Key.Right, Key.Right, Key.Return })
        {
            Input.KeyDown(key);
            Loop.Frame();
        }
        Assert.Equal(PlayOf(3), Sent());
    }

    [Fact]
    public void Return_presses_nothing_that_a_window_covers()
    {
        Play(raise: 200);
        Panel();
        Loop.Pass(0.5);
        Input.KeyDown(Key.Right);
        Loop.Frame();
        Popups.Here!.Open("CanvasHelp");
        Loop.Pass(0.5);
        // Reading empties the record, so the two can only be equal if neither the opened window
        // nor Return has sent anything.
        var before = Sent();
        Input.KeyDown(Key.Return);
        Loop.Frame();
        Assert.Equal(before, Sent());
    }
}
