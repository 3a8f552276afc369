/*
 * Checks when a Backdrop stands, what it does about a new window size, and how pictures kept on
 * disk serve a later start. Two tests use a sprite whose drawing function waits at a
 * ManualResetEventSlim, so the test decides when a picture can be ready. Screen size,
 * WindowLoop.Expected, Resources.Folder and Backdrop.KeptAfter are static, so the tests put back
 * what they changed in finally blocks, or later tests would inherit it.
 */
using SkiaSharp;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

public sealed class BackdropTests : ScreenTest
{
    [Fact]
    public void A_scene_that_comes_right_after_another_size_does_not_keep_the_picture_of_the_old_one()
    {
        // Counts the calls of the drawing function. These may come from another thread, hence
        // Interlocked.
        var asked = 0;
        var may = new ManualResetEventSlim(true);
        var sprite = new Sprite(() =>
        {
            Interlocked.Increment(ref asked);
            may.Wait();
            return SKImage.Create(new SKImageInfo(1600, 900));
        }, "ground", 1);
        // Both scenes share one sprite, which is what lets the second begin with the first one's
        // picture.
        foreach (var scene in new[] { "One", "Two" })
            Scene.Define(scene, () => new Node(scene) { new Backdrop(sprite) });
        WindowLoop.Expected = true;
        try
        {
            Scene.Load("One");
            Until(static () => Scene.Find<Backdrop>() is { Stands: true });
            // The gate is shut before the size changes, so the picture for 1920 by 1080 is asked
            // for but cannot be finished.
            may.Reset();
            Screen.Fit(1920, 1080);
            // By the sprite itself, for the first size, and in vain for the second one.
            Until(() => asked == 3);
            Scene.Load("Two");
            Loop.Frame();
            // The gate is still shut, so no new picture can be ready: the scene stands with what
            // there was before.
            Assert.True(Scene.Find<Backdrop>()!.Stands);
            // A fourth call shows that the second scene does ask for a picture of its own and does
            // not settle for the old size.
            Until(() => asked == 4);
        }
        finally
        {
            // Lets go of drawings that still wait, or their threads would stay blocked after the
            // test.
            may.Set();
            WindowLoop.Expected = false;
            Screen.Fit(1280, 720);
        }
    }

    [Fact]
    public void A_missing_picture_is_none_in_any_window()
    {
        Screen.Fit(320, 180);
        try
        {
            // A picture that is null has nothing to wait for, so the backdrop must count as
            // standing after one drawn frame.
            Scene.Add(new Node("Scenery") { new Backdrop([null]) });
            using var canvas = new OffscreenCanvas(320, 180);
            Loop.Frame(canvas: canvas.Canvas);
            Assert.True(Scene.Find<Backdrop>()!.Stands);
        }
        finally
        {
            Screen.Fit(1280, 720);
        }
    }

    [Fact]
    public void The_window_shows_a_scene_only_with_its_pictures_however_long_it_took_to_build()
    {
        var may = new ManualResetEventSlim(true);
        var sprite = new Sprite(() =>
        {
            may.Wait();
            return SKImage.Create(new SKImageInfo(1600, 900));
        }, "ground", 1);
        // Shut from here on, so "After" cannot have its picture before the gate opens in its fifth
        // frame.
        may.Reset();
        Scene.Define("Before", static () => new Node("Before"));
        Scene.Define("After", () => new Node("After") { new LastPicture(), new Backdrop(sprite) });
        Scene.Load("Before");
        Loop.Frame();
        var frames = 0;
        bool? whole = null;
        // Moves the clock on by 10 whenever a scene is loaded, as a slow build would. The time
        // spent building must not count as time spent waiting for pictures.
        Scene.Loaded += TakeLong;
        WindowLoop.Presented += Look;
        try
        {
            // Loads "After" once the window has begun, opens the gate in the fifth frame of that
            // scene, and quits when Look has noted its answer.
            RunInWindow(() =>
            {
                if (WindowLoop.HasBegun && Scene.Name == "Before")
                    Scene.Load("After");
                else if (Scene.Name == "After" && ++frames == 5)
                    may.Set();
                if (whole is not null)
                    WindowLoop.Quit();
            });
        }
        finally
        {
            // Needed when the loop ends before the fifth frame, so that no drawing stays blocked.
            may.Set();
            Scene.Loaded -= TakeLong;
            WindowLoop.Presented -= Look;
        }
        // Also fails on null, which means that "After" was never presented.
        Assert.True(whole);

        static void TakeLong(string scene) => Clock.Step(10);

        // Notes only the first time that "After" is presented. A later frame with its picture
        // cannot make up for an early one without it.
        void Look()
        {
            if (Scene.Name == "After")
                whole ??= Scene.Find<Backdrop>()!.Stands;
        }
    }

    [Fact]
    public void A_start_begins_with_the_pictures_of_the_last_one_unless_they_are_damaged_or_of_other_files()
    {
        var (folder, after) = (Resources.Folder, Backdrop.KeptAfter);
        Resources.Folder = Directory.CreateTempSubdirectory().FullName;
        Backdrop.KeptAfter = 0;
        WindowLoop.Expected = true;
        var kept = Path.Combine(Home.Cache, "backdrops", "shore");
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(kept)!);
            // Three leftovers beside the kept picture: one under an older name, a fresh ".new"
            // file that may still be in use, and one two days old. Only the fresh one may survive.
            File.WriteAllText(kept + "-before", "of another time");
            var another = kept + ".1.new";
            File.WriteAllText(another, "what another window is storing");
            File.WriteAllText(kept + ".2.new", "what a window has left behind that was killed");
            File.SetLastWriteTimeUtc(kept + ".2.new", DateTime.UtcNow.AddDays(-2));
            Draw("shore", SKColors.Teal);
            var first = Start();
            // The kept file is written in the background, so it may appear some time after the
            // first frame.
            Until(() => File.Exists(kept));
            Assert.Equal([kept, another], Directory.GetFiles(Path.GetDirectoryName(kept)!).Order());
            // Anything made anew would be written anew.
            var written = Stamp();
            Assert.Equal(first, Start());
            Assert.Equal(written, File.GetLastWriteTimeUtc(kept));

            var whole = File.ReadAllBytes(kept);
            // Empty, cut in two places, four bytes too long, and one byte inverted near the front
            // and at the end. Then fields that hold impossible values: 255, 255, 255, 127 is
            // 2,147,483,647, so width times height does not fit an int.
            byte[][] damaged =
            [
                [], whole[..40], whole[..^4], [.. whole, 0, 0, 0, 0], With(9, (byte)~whole[9]), With(whole.Length - 1, (byte)~whole[^1]),
                // width, height, and kinds of transparency that there are not
                With(36, 255, 255, 255, 127, 255, 255, 255, 127), With(44, 0), With(44, 99),
            ];
            // Each damaged file must lead to the same first frame as a sound one, and then be
            // replaced by exactly the bytes that were there before.
            foreach (var bytes in damaged)
            {
                File.WriteAllBytes(kept, bytes);
                // Stamped after the damage is written, or that write itself would pass for the
                // repair.
                written = Stamp();
                Assert.Equal(first, Start());
                Until(() => File.GetLastWriteTimeUtc(kept) != written);
                Assert.Equal(whole, File.ReadAllBytes(kept));
            }

            // The same name with other contents: the kept picture of the teal file must not be
            // shown for it.
            Draw("shore", SKColors.Coral);
            Assert.NotEqual(first, Start());

            // Overwrites bytes from a position on and keeps the length, so it is not the length
            // that gives the damage away.
            byte[] With(int at, params byte[] bytes) => [.. whole[..at], .. bytes, .. whole[(at + bytes.Length)..]];
        }
        finally
        {
            (Resources.Folder, Backdrop.KeptAfter, WindowLoop.Expected) = (folder, after, false);
        }

        static void Draw(string name, SKColor colour)
        {
            using var canvas = new OffscreenCanvas(2000, 1000);
            using var paint = new SKPaint { Color = colour, IsAntialias = true };
            // The oval leaves clear ground around it and has soft edges, so lost or wrong
            // transparency shows in the compared pixels.
            canvas.Canvas.DrawOval(1000, 600, 700, 210, paint);
            using var picture = canvas.Snapshot();
            using var file = picture.Encode(SKEncodedImageFormat.Png, 100);
            File.WriteAllBytes(Path.Combine(Resources.Folder, name + ".png"), file.ToArray());
        }

        // Sets a fixed old time and returns it as the file system gives it back, which may be
        // rounded. Any later write makes the time differ.
        DateTime Stamp()
        {
            File.SetLastWriteTimeUtc(kept, new(2020, 1, 1, 0, 0, 0, DateTimeKind.Utc));
            return File.GetLastWriteTimeUtc(kept);
        }

        // Returns the pixels of the very first frame drawn with the backdrop. It acts as a new
        // start by passing through an empty scene first.
        byte[] Start()
        {
            // Nothing is taken over from the scene before.
            Scene.Define("Empty", static () => new Node("Empty"));
            Scene.Load("Empty");
            Loop.Frame();
            Loop.Frame();
            Scene.Add(new Node("First") { new Backdrop(Resources.Sprite("shore")) });
            using var canvas = new OffscreenCanvas(1280, 720);
            Loop.Frame(canvas: canvas.Canvas);
            using var picture = canvas.Snapshot();
            using var pixels = SKBitmap.FromImage(picture);
            return pixels.Bytes;
        }
    }
}
