using SkiaSharp;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>Pictures that other threads make for what comes into sight in a window.</summary>
public sealed class ArrivalTests : ScreenTest
{
    readonly OffscreenCanvas _canvas = new(1280, 720);
    readonly ManualResetEventSlim _may = new(true);

    public ArrivalTests() => WindowLoop.Expected = true;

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
