using SkiaSharp;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

public sealed class BackdropTests : ScreenTest
{
    [Fact]
    public void A_scene_that_comes_right_after_another_size_does_not_keep_the_picture_of_the_old_one()
    {
        var asked = 0;
        var may = new ManualResetEventSlim(true);
        var sprite = new Sprite(() =>
        {
            Interlocked.Increment(ref asked);
            may.Wait();
            return SKImage.Create(new SKImageInfo(1600, 900));
        }, "ground", 1);
        foreach (var scene in new[] { "One", "Two" })
            Scene.Define(scene, () => new Node(scene) { new Backdrop(sprite) });
        WindowLoop.Expected = true;
        try
        {
            Scene.Load("One");
            Until(static () => Scene.Find<Backdrop>() is { Stands: true });
            may.Reset();
            Screen.Fit(1920, 1080);
            // By the sprite itself, for the first size, and in vain for the second one.
            Until(() => asked == 3);
            Scene.Load("Two");
            Loop.Frame();
            Assert.True(Scene.Find<Backdrop>()!.Stands);
            Until(() => asked == 4);
        }
        finally
        {
            may.Set();
            WindowLoop.Expected = false;
            Screen.Fit(1280, 720);
        }
    }
}
