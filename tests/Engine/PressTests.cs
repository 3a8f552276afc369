/*
 * Checks which presses reach a button, slider or text field, and which are held back as part of a
 * double click or a quick series. Each test builds nodes in Scene, feeds Input, lets time pass
 * with Loop.Frame or Loop.Pass, and then compares values or counters that the callbacks raise.
 * Coordinates start at the middle of the screen. Press serves the tests that time a series: its
 * pause runs after the press, so it is the distance to the next one.
 */
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>Which presses count, and where.</summary>
public sealed class PressTests : ScreenTest
{
    [Fact]
    public void A_touch_that_is_taken_away_changes_nothing_more()
    {
        var (slider, button, clicks) = (new Slider(), new Button(), 0);
        button.Clicked += () => clicks++;
        Scene.Add(new Node("slider", Place.Centre(200, 50)) { slider });
        Scene.Add(new Node("button", Place.Centre(100, 50, 0, 200)) { button });
        Loop.Frame();

        // The slider is 200 wide around 0, so x = 50 gives (50 + 100) / 200 = 0.75, which has to
        // stay when the finger is gone.
        Input.PointerDown(0, 0, id: 1);
        Input.PointerMove(50, 0, id: 1);
        Input.PointerGone(id: 1);
        Loop.Frame();
        Assert.Equal(0.75f, slider.Value, 3);

        Input.PointerDown(50, 0);
        Input.PointerMove(0, 0);
        Loop.Frame();
        Input.LetGo();
        Input.PointerMove(-50, 0);
        Loop.Frame();
        Assert.Equal(0.5f, slider.Value, 3);

        Input.PointerDown(0, 200);
        Loop.Frame();
        Input.PointerDown(0, 0, right: true);   // the second button, elsewhere
        Loop.Frame();
        Assert.False(button.Held);
        Input.PointerUp(0, 0, right: true);
        Input.PointerUp(0, 200);
        Loop.Frame();
        Assert.Equal(0, clicks);
    }

    [Fact]
    public void The_second_press_of_a_double_click_is_not_for_what_the_first_one_opened()
    {
        var pressed = 0;
        var next = new Node("next") { new Button(() => pressed++) };
        next.Active = false;
        Scene.Add(new Node("root") { new Node("first") { new Button(() => next.Active = true) }, next });
        Loop.Pass(1);
        // The second press comes 0.1 s after the first has opened the node and is held back. The
        // third, 0.55 s later, counts, and so does the fourth, quick as it is, because nothing new
        // has opened before it.
        foreach (var (pause, presses) in new[] { (0.1, 0), (0.55, 0), (0.1, 1), (0.1, 2) })
        {
            Press(pause);
            Assert.Equal(presses, pressed);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nor_is_it_for_what_the_first_one_uncovered(bool slides)
    {
        var pressed = 0;
        var cover = new Node("cover");
        // The cover is either switched off or stays active and jumps 2000 units aside; what lies
        // below is uncovered both ways.
        cover.Add(new Button(() => (cover.Active, cover.X) = (slides, 2000)));
        Scene.Add(new Node("root") { new Node("below") { new Button(() => pressed++) }, cover });
        Loop.Pass(1);
        // Presses fall at 0, 0.15, 0.5, 0.85 and 1.35 s. The first takes the cover away, the next
        // three belong to its series, and the last, after a pause of 0.5 s, counts.
        foreach (var (pause, presses) in new[] { (0.15, 0), (0.35, 0), (0.35, 0), (0.5, 0), (0.1, 1) })
        {
            Press(pause);
            Assert.Equal(presses, pressed);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_quick_series_that_finds_nothing_is_not_for_what_comes_there_by_itself(bool closes)
    {
        var pressed = 0;
        var open = Scene.Add(new Node("open") { Active = closes });
        open.Add(new Button(open.Remove));
        Loop.Pass(1);
        Press(0.25);
        Press(0.25);
        Scene.Add(new Node("late") { new Button(() => pressed++) });
        // Comes 0.25 s after the last press, on a button that has just appeared, so it still
        // belongs to the series. The 0.65 s after it end that.
        Press(0.65);
        Assert.Equal(0, pressed);
        Press(0.25);
        Assert.Equal(1, pressed);
    }

    [Fact]
    public void Nor_for_what_slides_there()
    {
        var pressed = 0;
        var node = Scene.Add(new Node("late", Place.Centre(100, 50, 0, 300)) { new Button(() => pressed++) });
        Loop.Pass(1);
        for (var i = 0; i < 3; i++)
        {
            // The first press finds nothing. Then the node is moved under the pointer, and the
            // next two come there 0.2 s apart, too soon to count.
            Press(0.1);
            node.Position = new(50, 50);
            Loop.Pass(0.1);
        }
        Assert.Equal(0, pressed);
    }

    /// <summary>A press takes something away at 0 s; others follow at an even pace. The first of them that what lay below it takes, or none.</summary>
    [Theory]
    [InlineData(0.15, false, false, 1.05)]
    [InlineData(0.35, false, false, 1.05)]
    [InlineData(0.47, false, false, 0.94)]
    [InlineData(0.55, false, false, 0.55)]
    [InlineData(0.15, true, false, 3.15)]    // a bet
    [InlineData(0.6, true, false, 3.6)]
    [InlineData(0.7, true, false, 0.7)]
    [InlineData(0.35, true, true, 1.05)]     // beside a window
    [InlineData(0.45, true, true, 0.45)]
    [InlineData(0.45, false, true, 0.45)]
    public void A_series_takes_notice_of_what_it_uncovers(double pace, bool final, bool beside, double expected)
    {
        var (taken, start) = (0.0, 0.0);
        var cover = new Node("cover");
        void Uncover() => cover.Active = false;
        cover.Add(beside ? new Block { Clicked = Uncover } : new Button(Uncover));
        Scene.Add(new Node("root") { new Node("below") { new Button(() => taken = taken > 0 ? taken : Clock.Time - start) { IsFinal = final } }, cover });
        Loop.Pass(1);
        // Time counts from the frame that takes the first press. At a pace of 0.35 s the presses
        // at 0.35 and 0.7 s are held back and the one at 1.05 s is taken; with IsFinal, a pace of
        // 0.15 s gets nothing before 3.15 s.
        start = Clock.Time + 1 / 60.0;
        while (taken == 0 && Clock.Time < start + 5)
            Press(pace);
        Assert.Equal(expected, taken, 0.04);
    }

    /// <summary>A hand doesn't keep still. But who goes elsewhere means what he saw there all along, also when it doesn't take his first press.</summary>
    [Theory]
    [InlineData(20, 0, 0)]
    [InlineData(30, 0, 2)]
    [InlineData(30, 1, 1)]
    public void A_series_belongs_to_its_place(float way, float pressableAfter, int expected)
    {
        var pressed = 0;
        var cover = new Node("cover");
        cover.Add(new Button(() => cover.Active = false));
        Scene.Add(new Node("root") { new Node("below") { new Button(() => pressed++) { PressableAfter = pressableAfter } }, cover });
        Loop.Pass(0.6);
        // Presses come 0.6, 0.8 and 1.1 s after the start. At 20 units the later two are still in
        // the same place and held back. At 30 both count, unless PressableAfter is 1: then 0.8 s
        // is too early and just the last is taken.
        Press(0.2);
        Press(0.3, way);
        Press(0.1, way);
        Assert.Equal(expected, pressed);
    }

    /// <summary>Two bets on different things are no double click.</summary>
    [Fact]
    public void What_rests_after_a_press_takes_the_next_one_when_another_button_was_pressed_between()
    {
        var (bets, choices) = (0, 0);
        Scene.Add(new Node("bet") { new Button(() => bets++) { Rests = true } });
        Scene.Add(new Node("other", Place.Centre(100, 100, 350, 50)) { new Button(() => choices++) });
        Loop.Pass(1);
        // The way of 300 puts a press at x = 350, on the other button. After it the first button
        // takes a bet again, only 0.3 s after the press it had ignored, and then ignores the
        // fifth.
        foreach (var (way, expected) in new[] { (0, (1, 0)), (0, (1, 0)), (300, (1, 1)), (0, (2, 1)), (0, (2, 1)) })
        {
            Press(0.15, way);
            Assert.Equal(expected, (bets, choices));
        }
    }

    /// <summary>
    /// From press to press, however long the finger is down, and at so many pictures a second: slow double clicks, one of them a tap on a touchpad,
    /// and who bets as steadily as he can.
    /// </summary>
    [Theory]
    [InlineData(0.6, 0.02, 60, 5)]
    [InlineData(0.65, 0.1, 60, 5)]
    [InlineData(0.6, 0.2, 5, 5)]
    [InlineData(0.75, 0.2, 60, 10)]
    [InlineData(0.75, 0.5, 60, 10)]
    [InlineData(0.75, 0.2, 20, 10)]
    public void What_rests_takes_every_press_but_the_second_of_a_double_click(double pace, double held, int pictures, int expected)
    {
        var bets = 0;
        Scene.Add(new Node("bet") { new Button(() => bets++) { Rests = true } });
        Loop.Pass(1);
        // At a pace of 0.6 or 0.65 s every second press is taken for a double click, which leaves
        // 5 of 10; at 0.75 s all count, whether held for 0.2 or 0.5 s.
        for (var i = 0; i < 10; i++)
        {
            Input.PointerDown(0, 0);
            Wait(held);
            Input.PointerUp(0, 0);
            Wait(pace - held);
        }
        Assert.Equal(expected, bets);

        void Wait(double seconds)
        {
            // Rounds to whole frames: at 60 a second, 0.02 s becomes 1 and 0.58 s becomes 35,
            // together the 0.6 s of the pace.
            for (var frames = Math.Round(seconds * pictures); frames > 0; frames--)
                Loop.Frame(1.0 / pictures);
        }
    }

    /// <summary>The next letter takes the place of what is marked.</summary>
    [Theory]
    [InlineData(0, "one x")]
    [InlineData(-200, "one twox")]
    public void Two_presses_mark_a_word_only_in_the_same_place(float from, string text)
    {
        var field = new WritingField(new() { Size = 20 }) { Text = "one two" };
        Scene.Add(new Node("field", Place.Centre(400, 50, 0, 50)) { field });
        Loop.Frame();
        // From 0, both presses are at x = 50 and mark "two", which the x replaces. From -200, the
        // first is at -150, so the second marks nothing and the x goes behind the text.
        Press(0.3, from);
        Press(0.1);
        Input.TextTyped("x");
        Loop.Frame();
        Assert.Equal(text, field.Text);
    }

    /// <summary>The second press hits something else in what has opened.</summary>
    [Theory]
    [InlineData(0.2, 0, true)]
    [InlineData(0.6, 0, true)]
    [InlineData(0.7, 0, false)]
    [InlineData(0.2, 100, false)]
    public void Who_opens_a_field_by_a_double_click_writes_there(double pause, float way, bool writes)
    {
        var field = new WritingField(new());
        var window = new Node("window") { Active = false };
        window.Add(new Button());
        window.Add(new Node("field", Place.Centre(100, 50, 0, 300)) { field });
        // The window has a button of its own, and a second press that counts there takes the
        // writing away from the field. Up to 0.6 s later in the same place it is held back; at 0.7
        // s, or 100 units aside, it counts and the letter is lost.
        Scene.Add(new Node("root") { new Button(() => { window.Active = true; field.Focus(); }), window });
        Loop.Pass(1);
        Press(pause);
        Press(0.1, way);
        Input.TextTyped("a");
        Loop.Frame();
        Assert.Equal(writes ? "a" : "", field.Text);
    }

    /// <summary>The first press of a series comes too early for the button, and the next ones don't begin anything new.</summary>
    [Fact]
    public void Nor_does_it_begin_anew_on_a_button_that_does_not_take_it_yet()
    {
        var pressed = 0;
        Scene.Add(new Node("next") { new Button(() => pressed++) { PressableAfter = 0.4f } });
        Loop.Pass(0.2);
        // Presses come when the button is 0.2, 0.45 and 0.7 s old. The last two are past its 0.4 s
        // and yet held back, as they continue the series that began too early. The one at 0.95 s
        // counts.
        for (var i = 0; i < 3; i++)
            Press(0.25);
        Assert.Equal(0, pressed);
        Press(0.1);
        Assert.Equal(1, pressed);
    }

    /// <summary>Nobody knows when in a frame it was pressed: these two may follow each other within a quarter of a second.</summary>
    [Fact]
    public void A_double_click_is_one_in_long_frames_too()
    {
        const double Long = 0.21;
        var pressed = 0;
        var next = new Node("next") { Active = false };
        next.Add(new Button(() => pressed++));
        Scene.Add(new Node("root") { new Node("first") { new Button(() => next.Active = true) }, next });
        Loop.Pass(1);
        Press(0);
        Loop.Frame(Long);
        Loop.Frame(Long);
        Press(0);
        Loop.Frame(Long);
        Assert.Equal((true, 0), (next.Shown, pressed));

        // Nor was there time to see what is new.
        Scene.Add(new Node("answer") { new Button(() => pressed++) { PressableAfter = 0.4f } });
        // Frames of 0.21 s add up to 0.42 s before the third press, the first that comes after the
        // 0.4 s of PressableAfter.
        foreach (var (finger, presses) in new[] { (1, 0), (2, 0), (3, 1) })
        {
            Input.PointerDown(0, 0, finger);
            Input.PointerUp(0, 0, finger);
            Loop.Frame(Long);
            Assert.Equal(presses, pressed);
        }
    }

    [Fact]
    public void What_gives_way_under_the_finger_is_pressed_all_the_same()
    {
        var clicks = 0;
        var button = new Button(() => clicks++);
        var node = Scene.Add(new Node("field", Place.Centre(400, 200)) { button });
        // While held, the node shrinks from 400 to 360 wide and moves 15 to the right, so its left
        // edge goes from -200 to -165, away from a finger at -195.
        button.LookChanged += _ => (node.Scale, node.X) = (new(button.Held ? 0.9f : 1), button.Held ? 15 : 0);
        Loop.Frame();
        // Touched at its edge, and pulled by so much.
        foreach (var (way, counts) in new[] { (0, 1), (-9, 1), (30, 2), (-30, 2) })
        {
            // Releases fall at -195, -204, -165 and -225. The first and third are within the
            // button's unpressed width, which ends at -200, and count; the other two are outside.
            Input.PointerDown(-195, 0);
            Loop.Frame();
            Input.PointerMove(-195 + way, 0);
            Input.PointerUp(-195 + way, 0);
            Loop.Pass(1);
            Assert.Equal(counts, clicks);
        }
    }

    [Fact]
    public void A_sliders_handle_stays_under_the_finger_that_takes_it()
    {
        var slider = new Slider { Handle = new("Handle", Place.Centre(80, 80)) };
        Scene.Add(new Node("Way", Place.Centre(400, 16)) { slider.Handle, slider });
        Loop.Frame();
        // The way runs from -200 to 200, the handle 40 to each side of its value. At 0 it covers
        // -240 to -160, so touching it at -235 or -165 changes nothing, and pulling it by 100 of
        // 400 gives 0.25. A press at 100, beside the handle, jumps to 300 / 400 = 0.75. At 235
        // there is by then neither way nor handle.
        foreach (var (at, way, value) in new[] { (-235, 0, 0f), (-165, 0, 0), (-235, 100, 0.25f), (-65, 0, 0.25f), (100, 0, 0.75f), (235, 0, 0.75f) })
        {
            Input.PointerDown(at, 0);
            Input.PointerMove(at + way, 0);
            Input.PointerUp(at + way, 0);
            Loop.Pass(1);
            Assert.Equal(value, slider.Value, 3);
        }

        // Who only touches it has chosen nothing.
        var changes = 0;
        slider.Changed += _ => changes++;
        for (var part = 0.01f; part < 1; part += 0.07f)
        {
            slider.SetSilently(part);
            // The handle's middle is at 400 * part - 200, so this touches it 13 units to the left.
            // A slider that jumped to the finger would raise Changed.
            Input.PointerDown(400 * part - 213, 0);
            Input.PointerUp(400 * part - 213, 0);
            Loop.Pass(1);
        }
        Assert.Equal(0, changes);
    }

    static void Press(double pause, float way = 0)
    {
        Input.PointerDown(50 + way, 50);
        Input.PointerUp(50 + way, 50);
        Loop.Pass(pause);
    }
}
