/*
 * Checks how a ScrollArea follows fingers, the wheel and its bar, and how it flies on after a
 * throw. The constructor builds one list for each test, and Throw pulls it without letting go, so
 * that the test decides when and how the release comes. Offset is 0 at the top and grows as the
 * content is pulled up, and y grows upwards too. Loop.Pass afterwards gives a flight time to run
 * out, or the hand time to rest.
 */
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>A list under the hand.</summary>
public sealed class ScrollTests : ScreenTest
{
    readonly ScrollArea _list = new() { Handle = new("Handle") };
    readonly Button _first = new();

    public ScrollTests()
    {
        // The view shows 300 of 3000 units, so there are 2700 to scroll. "First" lies at the top
        // of the content, from y = 50 to 150, and the bar at the right, around x = 154.
        Scene.Add(new Node("Scroll", Place.Centre(320, 300))
        {
            new Node("View", Place.Inset(0, 0, 20, 0)) { new Node("Content", Place.TopBar(3000)) { new Node("Row") { new Button() }, new Node("First", Place.Top(300, 100)) { _first } }, _list },
            new Node("Bar", Place.Right(12, 300)) { _list.Handle! },
        });
        Loop.Pass(0.1);
    }

    /// <summary>For 0.2 s, 20 units in each frame, as the mouse tells it.</summary>
    static void Throw(int eventsAFrame)
    {
        // The pointer goes from -120 to 120 in 12 frames, whatever the number of events, and stays
        // down: the caller has to lift it at (0, 120).
        Input.PointerDown(0, -120);
        for (var step = 1; step <= 12 * eventsAFrame; step++)
        {
            Input.PointerMove(0, -120 + 20f * step / eventsAFrame);
            if (step % eventsAFrame == 0)
                Loop.Frame();
        }
    }

    [Fact]
    public void Pulled_up_quickly_from_the_same_spot_it_moves_each_time()
    {
        for (var row = 0; row < 30; row++)
            _list.Content.Add(new Node("Row" + row, Place.Top(300, 100, 0, 100 * row)) { new Button() });
        for (var pull = 1; pull <= 4; pull++)
        {
            Throw(1);
            // Each pull is 240 units long, and at least 200 of them must arrive, also when the
            // next one begins 0.1 s after the last release.
            Assert.InRange(_list.Offset, 200 * pull, 3000);
            Input.PointerUp(0, 120);
            Loop.Pass(0.1);
        }
    }

    [Fact]
    public void It_flies_as_fast_as_it_was_thrown_whatever_the_mouse_tells()
    {
        var ways = new List<float>();
        foreach (var events in new[] { 1, 2, 16 })
        {
            _list.Offset = 0;
            Throw(events);
            var before = _list.Offset;
            Input.PointerUp(0, 120);
            Loop.Pass(2);
            // Just the flight after the release is measured, not the pull before it. More events
            // in a frame must not change the speed that is worked out.
            ways.Add(_list.Offset - before);
        }
        Assert.InRange(ways[0], 150, 300);
        Assert.All(ways, way => Assert.Equal(ways[0], way, 20f));
    }

    /// <summary>The second one follows when the first has let go. Its first ten units are no pull yet.</summary>
    [Fact]
    public void Only_one_finger_pulls_it()
    {
        Input.PointerDown(0, -100, 1);
        Input.PointerDown(50, -100, 2);
        for (var step = 1; step <= 20; step++)
        {
            if (step == 11)
                Input.PointerUp(0, 0, 1);
            else if (step < 11)
                Input.PointerMove(0, -100 + 10 * step, 1);
            Input.PointerMove(50, -100 + 10 * step, 2);
            Loop.Frame();
            Assert.Equal(step < 11 ? 1 : 2, Input.First.Id);
        }
        // The first finger pulls 100 units in ten steps. The second takes over at step 11 and
        // moves 100 more, of which the first ten don't count: 100 + 90 = 190.
        Assert.Equal(190, _list.Offset, 1f);
        // Resting before the release takes the speed away, so the list must not fly on.
        Loop.Pass(0.3);
        Input.PointerUp(50, 100, 2);
        Loop.Pass(1);
        Assert.Equal(190, _list.Offset, 3f);
    }

    [Fact]
    public void It_stays_where_the_hand_has_come_to_rest()
    {
        Throw(1);
        Loop.Pass(0.3);
        var before = _list.Offset;
        Input.PointerUp(0, 120);
        Loop.Pass(1);
        Assert.Equal(before, _list.Offset, 3f);
    }

    [Fact]
    public void What_the_wheel_turns_away_is_not_pointed_at_any_more()
    {
        Input.PointerMove(0, 100);
        Loop.Frame();
        Assert.True(_first.Hovered);
        // The pointer itself doesn't move; the content goes away under it, and Hovered has to
        // follow that.
        Input.WheelTurned(0, 100, -2);
        Loop.Frame();
        Assert.False(_first.Hovered);
    }

    [Fact]
    public void Its_bar_can_be_pulled()
    {
        Input.PointerDown(154, 140);   // the handle is 36 high
        Loop.Frame();
        Assert.Equal(0, _list.Offset);
        // The handle has 300 - 36 = 264 units to go, and 140 - 8 = 132 is half of them.
        Input.PointerMove(154, 8);
        Loop.Frame();
        Assert.Equal(0.5f, _list.Part, 0.01f);
        Input.PointerMove(300, -500);
        Input.PointerUp(300, -500);
        Loop.Frame();
        Assert.Equal(1, _list.Part);
        // The handle is at the bottom now, so this press hits the bare bar and brings the list to
        // its middle.
        Input.PointerDown(154, 0);
        Input.PointerUp(154, 0);
        Loop.Frame();
        Assert.Equal(0.5f, _list.Part, 0.01f);
    }

    [Fact]
    public void A_touch_stops_it_and_presses_nothing_that_flies_past()
    {
        var pressed = 0;
        _list.Content.Find("Row")!.Get<Button>()!.Clicked += () => pressed++;
        // Long after a throw it hardly moves any more.
        foreach (var (after, presses) in new[] { (0.05, 0), (0.4, 0), (0.8, 1) })
        {
            _list.Offset = 0;
            pressed = 0;
            Throw(1);
            Input.PointerUp(0, 120);
            Loop.Pass(after);
            Input.PointerDown(0, 0);
            Loop.Frame();
            // Read after the frame that takes the touch: from here on the list has to stand still,
            // also in the round where the press counts.
            var before = _list.Offset;
            Loop.Pass(0.1);
            Input.PointerUp(0, 0);
            Loop.Pass(0.1);
            Assert.Equal((before, presses), (_list.Offset, pressed));

            // Who pulls it on at once does.
            Input.PointerDown(0, 0);
            // This frame lets the touch arrive before the pull. All 50 units must count here,
            // without the first ten being held back.
            Loop.Frame();
            Input.PointerMove(0, 50);
            Input.PointerUp(0, 50);
            Loop.Frame();
            Assert.InRange(_list.Offset, before + 50, 3000);
            Loop.Pass(2);
        }
    }
}
