/*
 * Tests the rules of the node tree: the order of hooks, removal, search, change of scene, layout,
 * touches and drawing. Diary components write their hooks into one shared list, and reading Lines
 * empties it, so a check sees only what came since the last. Showing and hiding act at once, while
 * Started, Update, Remove and Scene.Load wait for a frame; that is why Loop.Frame stands where it
 * does. For drawing, Dot counts how often it was painted.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Tests;

public class NodeTests : ScreenTest
{
    sealed class Diary(List<string> lines, string name, Action? shown = null) : Component, IUpdate
    {
        protected override void Created() => lines.Add(name + " created");
        protected override void Shown()
        {
            // Written before the action runs, so whatever the action sets off comes later in the
            // list.
            lines.Add(name + " shown");
            shown?.Invoke();
        }
        protected override void Started() => lines.Add(name + " started");
        protected override void Hidden() => lines.Add(name + " hidden");
        protected override void Destroyed() => lines.Add(name + " destroyed");
        public void Update() => lines.Add(name + " update");
    }

    readonly List<string> _lines = [];

    /// <summary>
    /// Reading has an effect: a second read gives an empty string. Look at _lines to see the
    /// entries without losing them.
    /// </summary>
    string Lines
    {
        get
        {
            var lines = string.Join(", ", _lines);
            _lines.Clear();
            return lines;
        }
    }

    [Fact]
    public void Hooks_come_in_order_through_the_tree()
    {
        var child = new Node("child") { new Diary(_lines, "b") };
        var late = new Node("late") { Active = false };
        late.Add(new Diary(_lines, "c"));
        var root = new Node("root") { new Diary(_lines, "a"), child, late };
        // A tree outside the scene calls no hooks, however it is put together.
        Assert.Empty(_lines);

        Scene.Add(root);
        // A parent's components are created and shown before those of its children. "c" is silent
        // because its node is not active.
        Assert.Equal("a created, a shown, b created, b shown", Lines);
        Loop.Frame();
        // Everything new is started before the first update, so an update can rely on its
        // neighbours having started.
        Assert.Equal("a started, b started, a update, b update", Lines);

        child.Active = false;
        late.Active = true;
        // Setting Active calls hooks at once, and "c" is created only now that it is first shown.
        Assert.Equal("b hidden, c created, c shown", Lines);
        child.Active = true;
        Loop.Frame();
        // Coming back shows "b" again but neither creates nor starts it a second time.
        Assert.Equal("b shown, c started, a update, b update, c update", Lines);

        root.Remove();
        // Remove makes the whole branch gone and not to be found at once, but its hooks wait for
        // the frame. There all are hidden before the first is destroyed.
        Assert.True(child.Gone);
        Assert.Null(Scene.Find("child"));
        Assert.Empty(_lines);
        Loop.Frame();
        Assert.Equal("a hidden, b hidden, c hidden, a destroyed, b destroyed, c destroyed", Lines);
    }

    [Fact]
    public void Showing_and_hiding_leave_out_nobody_whose_sibling_goes_elsewhere()
    {
        // Set to null first because the actions below refer to the variables; they run only once
        // the root is in the scene.
        Node first = null!, second = null!;
        var other = new Node("other") { Active = false };
        first = new Node("first") { new Diary(_lines, "a", () => first.ToFront()) };
        second = new Node("second") { new Diary(_lines, "b", () => second.SetParent(other)) };
        var root = new Node("root") { first, second, new Node("third") { new Diary(_lines, "c") } };
        Scene.Add(other);
        Scene.Add(root);
        // While the children are being shown, "a" moves behind its siblings and "b" into a hidden
        // parent. "a" must not be shown twice nor "c" left out, as would happen if one simply
        // counted through the changing list.
        Assert.Equal("a created, a shown, b created, b shown, b hidden, c created, c shown", Lines);
        root.Active = false;
        // "a" comes last since it moved to the front, and "b" is missing since it belongs to the
        // other node now.
        Assert.Equal("c hidden, a hidden", Lines);
    }

    [Fact]
    public void Showing_stops_where_a_hook_hides_or_removes_the_node()
    {
        Node root = null!;
        root = new Node("root")
        {
            new Diary(_lines, "a", () => root.Active = false),
            new Diary(_lines, "b"),
            new Node("child") { new Diary(_lines, "c") },
        };
        Scene.Add(root);
        // Neither the next component of the same node nor its child is even created once the first
        // has hidden the root.
        Assert.Equal("a created, a shown, a hidden", Lines);

        var gone = new Node("gone");
        // Added after the node is made, because the method is bound to an existing node here.
        gone.Add(new Diary(_lines, "d", gone.RemoveNow));
        gone.Add(new Diary(_lines, "e"));
        Scene.Add(gone);
        Assert.Equal("d created, d shown, d hidden, d destroyed", Lines);
    }

    [Fact]
    public void All_children_can_go_at_once_even_if_one_is_gone_already()
    {
        var first = new Node("first");
        var list = new Node("list") { first, new Node("second") { new Diary(_lines, "second") } };
        Scene.Add(list);
        // Remove leaves the node among the children until the next frame, so the call below meets
        // one that is already gone.
        first.Remove();
        list.RemoveChildrenNow();
        Assert.Equal("second created, second shown, second hidden, second destroyed", Lines);
        Loop.Frame();
        Assert.Empty(list.Children);
    }

    [Fact]
    public void Only_what_is_shown_is_found()
    {
        Scene.Add(new Node("CanvasMain")
        {
            new Node("root") { new Node("lobby") { Tag = "Player" } },
            new Node("hidden") { Active = false }.Holding(new Node("inside")),
        });
        Assert.NotNull(Scene.Find("lobby"));
        Assert.NotNull(Scene.Find("CanvasMain/root/lobby"));
        // A path has to name each step; "root" is left out here.
        Assert.Null(Scene.Find("CanvasMain/lobby"));
        Assert.Null(Scene.Find("inside"));
        Assert.Null(Scene.Find("CanvasMain/hidden"));
        Assert.Single(Scene.FindTag("Player"));
        // A search that starts from a node also finds what is hidden, unlike Scene.Find.
        Assert.NotNull(Scene.Find("CanvasMain")!.Find("hidden/inside"));
    }

    [Fact]
    public void A_change_of_scene_keeps_only_what_stays()
    {
        Scene.Define("One", () => new Node("one"));
        Scene.Define("Two", () => new Node("two") { new Diary(_lines, "two") });
        Scene.Load("One");
        Loop.Frame();
        Scene.Add(new Node("music") { Stay = true });
        Assert.Equal("One", Scene.Name);

        Scene.Load("Two");
        // Between Load and the next frame there is no scene: the name is empty, the old nodes are
        // gone and only what stays is found.
        Assert.Equal("", Scene.Name);
        Assert.Null(Scene.Find("one"));
        Assert.NotNull(Scene.Find("music"));
        Loop.Frame();
        Assert.Equal("Two", Scene.Name);
        Assert.NotNull(Scene.Find("two"));
        Assert.NotNull(Scene.Find("music"));
        Assert.Equal("two created, two shown", Lines);

        // What would begin in a scene that closes finds nothing any more.
        Scene.Load("One");
        Loop.Frame();
        // "two started" is missing: it would have come with this frame, but the scene was closed
        // before it.
        Assert.Equal("two hidden, two destroyed", Lines);
    }

    [Fact]
    public void Places_hang_on_their_anchors()
    {
        var corner = new Node("corner", Place.TopRight(100, 40, 16, 8));
        var filling = new Node("filling", Place.Inset(10, 20, 30, 40));
        var inner = new Node("inner", Place.Centre(20, 20, 5, 0));
        Scene.Add(new Node("root") { corner, filling });
        filling.Add(inner);

        // The window reaches to 640 and 360 from its middle; less the margins of 16 and 8 that
        // gives the corner.
        Assert.Equal(new Vector2(624, 352), corner.ScreenPosition);
        // 1280 - 10 - 30 and 720 - 20 - 40.
        Assert.Equal(new Vector2(1240, 660), filling.Size);
        // The uneven margins put the middle of "filling" at (-10, 10), and "inner" lies 5 to the
        // right of it.
        Assert.Equal(new Vector2(-5, 10), inner.ScreenPosition);

        filling.Scale = new(2);
        filling.Rotation = 90;
        // The offset of (5, 0) doubles to (10, 0) and turns to (0, 10), which added to (-10, 10)
        // gives (-10, 20).
        Assert.True(Vector2.Distance(new(-10, 20), inner.ScreenPosition) < 0.001f, $"{inner.ScreenPosition}");
        inner.SetParent(corner, keepPlaceOnScreen: true);
        Assert.True(Vector2.Distance(new(-10, 20), inner.ScreenPosition) < 0.001f, $"{inner.ScreenPosition}");
    }

    [Theory]
    [InlineData(1920, 1080, 1280, 720)]   // the same shape
    [InlineData(2000, 1000, 1440, 720)]   // wider: more to the sides
    [InlineData(1024, 768, 1280, 960)]    // narrower: more above and below
    public void The_canvas_fits_any_window(int width, int height, float unitsWide, float unitsHigh)
    {
        // At least 1280 by 720 units have to fit in: 1024 by 768 pixels allow 0.8 pixels a unit,
        // which makes 1280 by 960.
        Screen.Fit(width, height);
        Assert.Equal(new Vector2(unitsWide, unitsHigh), Screen.Size);
        Assert.Equal(new Vector2(-unitsWide / 2, unitsHigh / 2), Screen.FromPixel(0, 0));
        // The size is static, and other tests count on this one.
        Screen.Fit(1280, 720);
    }

    [Fact]
    public void The_topmost_thing_gets_the_touch_and_a_list_takes_over_a_drag()
    {
        var clicks = 0;
        var content = new Node("content", Place.TopBar(900)) { new Node("button", Place.Top(200, 60)) { new Button(() => clicks++) } };
        var list = new Node("list", Place.Centre(300, 300)) { content, new ScrollArea() };
        Scene.Add(list);
        Loop.Frame();

        Click("button");
        Assert.Equal(1, clicks);

        // The button reaches from 150 down to 90, so the drag begins on it. After 80 units upwards
        // the list has scrolled, and the button must not take the release for a click.
        Input.PointerDown(0, 120);
        Input.PointerMove(0, 170);
        Input.PointerMove(0, 200);
        Input.PointerUp(0, 200);
        Loop.Frame();
        Assert.Equal(1, clicks);
        Assert.True(list.Get<ScrollArea>()!.Offset > 50);

        Scene.Add(new Node("cover") { new Block() });
        Click(content.Find("button")!);
        Assert.Equal(1, clicks);
    }

    sealed class Dot(Action? fault = null) : Drawing
    {
        public int Drawn;

        public void Change() => Changed();

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            // Counted before the fault, so a painting that fails counts as well.
            Drawn++;
            using var paint = new SKPaint { Color = SKColors.Lime };
            canvas.DrawRect(box, paint);
            fault?.Invoke();
        }
    }

    [Fact]
    public void A_drawing_that_fails_is_left_out()
    {
        var (bad, good) = (new Dot(() => throw new DivideByZeroException()), new Dot());
        Scene.Add(new Node("dots") { bad, good });
        using var canvas = new OffscreenCanvas(64, 36);
        Loop.Draw(canvas.Canvas);
        Loop.Draw(canvas.Canvas);
        Expect<DivideByZeroException>();
        // The bad one is tried once and then left out, while the good one beside it is painted
        // both times.
        Assert.Equal((1, 2), (bad.Drawn, good.Drawn));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(-4.5f)]
    public void A_shaken_picture_leaves_no_side_of_the_window_bare(float aside)
    {
        Scene.Add(new Node("ground") { new Dot() });
        using var canvas = new OffscreenCanvas(1280, 720);
        Loop.Draw(canvas.Canvas, aside);
        using var picture = canvas.Snapshot();
        using var pixels = SKBitmap.FromImage(picture);
        // A shift to one side would bare the outermost column on the other, so both are checked
        // for either direction.
        Assert.Equal((SKColors.Lime, SKColors.Lime), (pixels.GetPixel(0, 300), pixels.GetPixel(1279, 300)));
    }

    [Fact]
    public void A_root_moves_among_those_of_its_order()
    {
        foreach (var (name, order) in new[] { ("a", 0), ("b", 0), ("c", 1), ("d", 1) })
            Scene.Add(new Node(name).OnTop(order));
        Scene.Find("a")!.ToFront();
        Scene.Find("d")!.ToBack();
        // ToFront and ToBack move a root only among those of its own order: "a" passes "b" but not
        // "c".
        Assert.Equal(["b", "a", "d", "c"], Scene.Roots.Select(static root => root.Name));
    }

    [Fact]
    public void Only_what_changed_is_drawn_again()
    {
        var (still, moved, other) = (new Dot(), new Dot(), new Dot());
        Scene.Add(new Node("still", Place.Centre(100, 100, -400)) { still });
        Scene.Add(new Node("moved", Place.Centre(100, 100)) { moved });
        Scene.Add(new Node("other", Place.Centre(100, 100, 400)) { other });
        using var canvas = new OffscreenCanvas(1280, 720);
        Assert.Equal(1280, Loop.Draw(canvas.Canvas)[0].Width);
        Assert.Empty(Loop.Draw(canvas.Canvas).ToArray());

        moved.Node.X += 10;
        var part = Assert.Single(Loop.Draw(canvas.Canvas).ToArray());
        // The square's old and new place together are 110 wide; the part drawn again is 96 to 100
        // wider than that.
        Assert.InRange(part.Width, 206, 210);
        moved.Node.Opacity = 0;
        other.Change();
        // The two changes lie far apart and are drawn as two parts. At opacity 0 "moved" is not
        // painted again, so its count stays at 2.
        Assert.Equal(2, Loop.Draw(canvas.Canvas).Length);
        Assert.Equal((1, 2, 2), (still.Drawn, moved.Drawn, other.Drawn));

        // What lay below lies above now.
        moved.Node.Opacity = 1;
        // Now the two squares overlap, and a change of order alone, without a move, must have that
        // part drawn again.
        other.Node.X = 20;
        Loop.Draw(canvas.Canvas);
        moved.Node.Order = 1;
        Assert.Single(Loop.Draw(canvas.Canvas).ToArray());
    }

    /// <summary>Who doesn't find a node goes on without it, unless he insists with "!".</summary>
    [Fact]
    public void Names_that_code_looks_for_are_given_somewhere()
    {
        // Takes names in Find or FindBelow unless "!" follows the call; the second pattern takes
        // quoted names that do not stand directly in such a call.
        var sought = Repository.Names("""\bFind(?:Below)?\("([\w/]+)"\)(?!!)""");
        var given = Repository.Names("""(?<!\bFind(?:Below)?\()"([\w/]+)(?=")""");
        // Paths are compared step by step: for "hidden/inside" both "hidden" and "inside" must be
        // given somewhere, though not together. A failure lists the missing names.
        Assert.Equal([], sought.SelectMany(static name => name.Split('/')).Except(given.SelectMany(static name => name.Split('/'))));
    }
}
