/*
 * Checks which of several layers answers a touch, a click or the back key. The constructor
 * registers two templates: One, 600 by 400 with a cross, and Two, 300 by 200 without. The tests
 * open them through Popups and then touch points counted from the middle of the screen. Time
 * matters here: presses that follow too soon count as the second half of a double click, so the
 * tests let the loop run between them.
 */
using Velmora.Client;
using Velmora.Client.Qel.Auth.Lorvanta;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>Windows over windows: who is in front, and what closes it.</summary>
public class PopupTests : ScreenTest
{
    /// <summary>
    /// Sits in window One and is asked before it closes; returning false from Closing keeps the
    /// window open.
    /// </summary>
    sealed class Asks : Component, IClosing
    {
        public int Asked;
        public bool Stays;

        public bool Closing()
        {
            Asked++;
            return !Stays;
        }
    }

    readonly Popups _windows = new();
    /// <summary>
    /// The template puts in this very instance, so a test can set Stays and read Asked from
    /// outside.
    /// </summary>
    readonly Asks _asks = new();

    public PopupTests()
    {
        // The node gets its real name when it is opened: a test finds it later as "One".
        Templates.Register("Prefabs/One", () => new("?") { _asks, new Node("Window", Place.Centre(600, 400)) { new WindowFrame("One", closes: true) } });
        Templates.Register("Prefabs/Two", static () => new("?") { new Node("Window", Place.Centre(300, 200)) { new WindowFrame("Two") } });
        Scene.Add(new Node("Scene") { _windows });
    }

    /// <summary>
    /// The names come in this fixed order whatever window is in front, so it tells what is open,
    /// not how it is stacked.
    /// </summary>
    string Open => string.Join(' ', new[] { "One", "Two" }.Where(_windows.IsOpen));

    static void Touch(float x, float y)
    {
        // A second of rest keeps this touch from counting as the second half of an earlier one.
        Loop.Pass(1);
        Input.PointerDown(x, y);
        Input.PointerUp(x, y);
        Loop.Frame();
    }

    [Fact]
    public void A_touch_beside_the_window_in_front_closes_it_and_one_inside_does_not()
    {
        _windows.Open("One");
        _windows.Open("Two");
        Touch(100, 50);
        Assert.Equal("One Two", Open);
        // x = 250 lies outside Two, which reaches to 150, but inside One, which reaches to 300. So
        // the first touch here closes Two, and the same touch again does nothing.
        Touch(250, 50);
        Assert.Equal("One", Open);
        Touch(250, 50);
        Assert.Equal("One", Open);
        _asks.Stays = true;
        Touch(500, 300);
        // One was asked once and refused. The cross below asks a second time and is allowed.
        Assert.Equal(("One", 1), (Open, _asks.Asked));
        _asks.Stays = false;
        Click("Close");
        Assert.Equal(("", 2, null), (Open, _asks.Asked, Scene.Find("Block")));
    }

    [Fact]
    public void A_double_click_beside_a_window_closes_no_other_but_who_goes_on_does()
    {
        _windows.Open("One");
        _windows.Open("Two");
        Touch(500, 300);
        // Right after the touch that closed Two, a press must spare One; after a pause of 0.45
        // seconds it closes One.
        foreach (var (pause, open) in new[] { (0, "One"), (0.45, "") })
        {
            Loop.Pass(pause);
            Input.PointerDown(500, 300);
            Input.PointerUp(500, 300);
            Loop.Frame();
            Assert.Equal(open, Open);
        }
    }

    /// <summary>It shows or chooses something; a press some time later takes that back.</summary>
    [Theory]
    [InlineData("rooms/ninek", "RoomMode")]
    [InlineData("race/ranking", "Prizes")]
    [InlineData("lotto/many", "ShowMore")]
    [InlineData("chat/empty", "Fold")]
    public void The_second_half_of_a_double_click_does_not_undo_the_first(string trial, string name)
    {
        Trials.Trial.Named(trial).Open();
        var (before, once) = (Shown(), "");
        // The pause follows the press. The second press comes 0.6 seconds after the first and must
        // change nothing; the third, 0.7 seconds later, takes the first one back.
        foreach (var pause in new[] { 0.6, 0.7, 0 })
        {
            // Looked up anew for each press, so a button that was rebuilt in between is found too.
            Scene.FindAll<Button>().First(button => button.Node.Name == name).Click();
            Loop.Frame();
            once = once == "" ? Shown() : once;
            Assert.Equal((pause > 0, pause == 0), (Shown() == once, Shown() == before));
            Loop.Pass(pause);
        }

        // Clocks go on meanwhile.
        string Shown() => string.Join('\n', Scene.FindAll<Label>().Where(static label => label.Text.Length > 0 && !label.Text.Contains(':')).Select(static label => $"{label.Node} {label.Text}"));
    }

    [Fact]
    public void What_a_window_has_laid_over_itself_is_out_of_reach_behind_the_next_one()
    {
        var pressed = 0;
        _windows.Open("One");
        var over = Scene.Add(new Node("Over", Place.Centre(80, 80, 250)) { new Button(() => pressed++) });
        // One step above the window, so it lies in front of One but behind whatever opens next.
        over.Order = Scene.Find("One")!.Order + 1;
        Touch(250, 0);
        _windows.Open("Two");
        Touch(250, 0);
        // The touch fell beside Two and closed it; the button under the same point was not
        // pressed. Only the next touch reaches it.
        Assert.Equal(("One", 1), (Open, pressed));
        Touch(250, 0);
        Assert.Equal(("One", 2), (Open, pressed));
    }

    [Fact]
    public void The_back_key_means_what_is_in_front()
    {
        _windows.Open("One");
        Game.ShowDialog("first");
        Game.ShowDialog("second");
        DialogBuilder.NewDialogNotice("?", "?", "OK", null, 1);
        var ended = "";
        ZADEDAZIZA.Login("test", result => ended = result.status, null);
        // The dialogs go first, though the notice and the login were opened after them: the order
        // follows what lies in front, not what came last.
        foreach (var left in new[] { 1, 0 })
        {
            Assert.True(_windows.Back());
            Loop.Frame();
            Assert.Equal((left, true), (Scene.FindAll<UIDialog>().Count, Scene.Find<UIDialogNotice>() is not null));
        }
        // The tuple is read from left to right, so ended is still empty before this Back cancels
        // the login.
        Assert.Equal(("", true), (ended, _windows.Back()));
        Loop.Frame();
        Assert.Equal(("cancel", true), (ended, Scene.Find<UIDialogNotice>() is not null));
        Assert.True(_windows.Back());
        Loop.Frame();
        Assert.Equal((null, "One"), (Scene.Find<UIDialogNotice>(), Open));
        Assert.True(_windows.Back());
        // False means that nothing was left to close.
        Assert.False(_windows.Back());
    }

    [Fact]
    public void The_back_key_never_reaches_past_what_lies_over_the_screen()
    {
        _windows.Open("One");
        Game.TourNotify(20);
        Assert.True(_windows.Back());
        Loop.Frame();
        Assert.Equal((null, "One"), (Scene.Find("CanvasTourNotify"), Open));
        UILoading.Show();
        // While loading shows, the key is used up but closes nothing.
        Assert.True(_windows.Back());
        UILoading.Hide();
        Assert.Equal("One", Open);
    }

    [Fact]
    public void What_was_behind_comes_to_the_front_when_it_is_opened_again()
    {
        _windows.Open("One");
        _windows.Open("Two");
        _windows.Open("One");
        // Opening One again has moved it in front of Two, so Back closes One.
        _windows.Back();
        Assert.Equal("Two", Open);
        // A name without a template opens nothing and leaves the windows as they are.
        _windows.Open("Three");
        Assert.Equal((false, null, "Two"), (Popups.Exists("Three"), Popups.Opens("Three"), Open));
    }

    /// <summary>The button of a window that doesn't exist is off, and nobody says why.</summary>
    [Fact]
    public void Windows_that_code_names_have_a_template() =>
        // "Prefabs/HighChipRank", and "CanvasShop" unless that is only the name of a new node; lines of Popups.List go on with a named value
        Assert.Equal([], Repository.Names("""(?:"Prefabs/|(?<!new\(|Node\(|ShowPanel\()"(?=Canvas\w+")|"(?=Canvas\w+", \w+:))([\w/]+)""").Where(static name => !Popups.Exists(name)));
}
