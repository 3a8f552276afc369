using SkiaSharp;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>Pictures that other threads make for what comes into sight in a window.</summary>
public sealed class ArrivalTests : ScreenTest
{
    readonly OffscreenCanvas _canvas = new(1280, 720);
    readonly ManualResetEventSlim _may = new(true);

    /// <summary>In milliseconds, for a picture that may be made.</summary>
    int _takes;

    public ArrivalTests()
    {
        WindowLoop.Expected = true;
        Seen();   // a window's very first picture waits for everything
    }

    public override void Dispose()
    {
        WindowLoop.Expected = false;
        _may.Set();
        base.Dispose();
    }

    /// <summary>A red square whose file is read as soon as the test allows it, beside a green panel.</summary>
    Node Slow(string name)
    {
        var sprite = new Sprite(() =>
        {
            _may.Wait();
            Thread.Sleep(_takes);
            using var surface = SKSurface.Create(new SKImageInfo(200, 200));
            surface.Canvas.Clear(SKColors.Red);
            return surface.Snapshot();
        }, name);
        return new Node(name)
        {
            new Node("Picture", Place.Centre(100, 100)) { new Picture(sprite), new Block() },
            new Node("Panel", Place.Centre(100, 100, 200)) { new Panel(new Surface { Body = SKColors.Lime }) },
        };
    }

    (int Red, int Green, int Blue) Seen()
    {
        Loop.Frame(canvas: _canvas.Canvas);
        using var image = _canvas.Snapshot();
        using var pixels = SKBitmap.FromImage(image);
        return (pixels.GetPixel(640, 360).Red, pixels.GetPixel(840, 360).Green, pixels.GetPixel(20, 360).Blue);
    }

    [Fact]
    public void A_window_is_seen_once_all_its_pictures_are_there_and_everything_else_goes_on()
    {
        var ground = new Panel(new Surface { Body = SKColors.Blue });
        Scene.Define("Scene", () => new Node("Scene") { ground, new Block() });
        Scene.Load("Scene");
        Loop.Frame();
        Assert.Equal((0, 0, 255), Seen());

        var window = Slow("window");
        _may.Reset();
        Scene.Add(window);
        Assert.Equal((0, 0, 255), Seen());
        ground.Material = new Surface { Body = new SKColor(0, 0, 100) };
        Assert.Equal((0, 0, 100), Seen());
        // A press gets neither to what nobody sees yet nor through it; beside it everything goes on here, too.
        Assert.Equal((null, "Scene"), Hit());
        _may.Set();
        Until(() => Seen() == (255, 255, 100));
        Assert.Equal(("Picture", "Scene"), Hit());

        static (string?, string?) Hit() => (Input.Hit(default)?.Node.Name, Input.Hit(new(400, 0))?.Node.Name);

        // What has gone meanwhile leaves nothing behind.
        var other = Slow("other");
        _may.Reset();
        Scene.Add(other);
        Seen();
        _may.Set();
        Afterimage.Leave(other);
        other.RemoveNow();
        window.RemoveNow();
        Assert.Equal((0, 0, 100), Seen());
    }

    /// <summary>Two more presses follow the one that opens a window: the first before it is seen, the second once it is.</summary>
    [Theory]
    [InlineData(0, false, 0)]     // a quick series at one place
    [InlineData(30, false, 1)]    // the hand has gone to where the window's button will be
    [InlineData(30, true, 0)]     // which costs something
    public void What_a_press_has_opened_feels_no_other_press_of_the_same_series(float x, bool final, int pressed)
    {
        var (window, felt) = (Slow("window"), 0);
        window.Find("Picture")!.Add(new Button(() => felt++) { IsFinal = final });
        Scene.Add(new Node("ground") { new Button(() => Scene.Add(window)) });
        Loop.Pass(1);
        _may.Reset();
        Press(0);
        Seen();
        Press(x);
        _may.Set();
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Loop.Frame(0, _canvas.Canvas);
            return Input.Hit(default)?.Node.Name == "Picture";
        }, 60_000));
        Press(x);
        Assert.Equal(pressed, felt);

        static void Press(float x)
        {
            Input.PointerDown(x, 0);
            Input.PointerUp(x, 0);
            Loop.Pass(0.1);
        }
    }

    [Fact]
    public void A_window_that_takes_anothers_place_is_waited_for_a_little_longer()
    {
        var window = Over("first");
        _may.Reset();
        Scene.Add(window);
        Assert.Equal(0, Seen().Red);
        _may.Set();
        Until(() => Seen().Red == 255);
        _takes = 30;
        // A busy machine may take longer than anybody waits.
        Until(() =>
        {
            window.Remove();
            window = Scene.Add(Over("next"));
            return Seen().Red == 255;
        });

        Node Over(string name) => Slow(name).Over(Layer.Above, static () => { });
    }

    [Fact]
    public void A_new_scene_is_seen_whole_from_its_first_picture_on()
    {
        Scene.Define("Scene", () => Slow("Scene"));
        Scene.Load("Scene");
        Loop.Frame();
        _may.Reset();
        _ = Task.Delay(50, TestContext.Current.CancellationToken).ContinueWith(_ => _may.Set(), TaskScheduler.Default);
        Assert.Equal((255, 255, 0), Seen());
    }
}
