using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Bench;

/// <summary>
/// What the engine adds to drawing: a full table in motion against a flat list of the same parts, each drawn as one plain
/// picture at the same place. Drawn in memory, in turns, so that the machine's mood hits both.
/// </summary>
static class FrameBench
{
    const int Pairs = 201, PerSample = 3, PerMoment = 20;

    readonly record struct Part(SKImage Image, SKPoint Corner, SKMatrix Matrix);

    /// <summary>An arena at its fullest moment: a blow lands, feathers and chips fly, everybody has bet.</summary>
    public static IEnumerable<(string, double)> Arena()
    {
        using var canvas = new OffscreenCanvas(1280, 720);
        yield return ("arena.ratio", Compare(canvas, Blow).Whole);

        static void Blow()
        {
            Scene.Clear();
            ChickenScript.Enter(50);
            Loop.Pass(9.5);
            for (var who = 1; who <= 4; who++)
                Game.GetChickenGame()!.DoBet(0, 900 + who, (Side)(who % 3 + 1), 1_888_000);
            Loop.Pass(0.3);
        }
    }

    public static IEnumerable<(string, double)> Run()
    {
        using var canvas = new OffscreenCanvas(1280, 720);
        using var nothing = new SKNoDrawCanvas(1280, 720);
        var (ratio, own) = Compare(canvas, static () =>
        {
            Scene.Clear();
            TableTrials.FullInMotion();
            Loop.Pass(1);
        });
        yield return ("frame.ratio", ratio);
        yield return ("frame.own", own);

        const int frames = 300;
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < frames; i++)
            Loop.Frame(1 / 60.0, canvas.Canvas);
        yield return ("frame.busy.bytes", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames);

        // The lobby a while after the last touch: its small motions rest.
        Trial.Named("lobby/normal").Open();
        for (var i = 0; i < 65 * 60; i++)
            Loop.Frame(1 / 60.0, nothing);
        // Every ten seconds the news are asked for again, which nobody answers here: the windows of five between count.
        var (bytes, cpu) = (double.MaxValue, 0.0);
        for (var window = 0; window < 3; window++)
        {
            before = GC.GetAllocatedBytesForCurrentThread();
            var start = ThreadTime();
            for (var i = 0; i < frames; i++)
                Loop.Frame(1 / 60.0, canvas.Canvas);
            bytes = Math.Min(bytes, (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames);
            cpu = Math.Max(cpu, (ThreadTime() - start) / (frames / 60.0));
        }
        yield return ("frame.idle.bytes", bytes);
        yield return ("frame.idle.cpu", cpu);
    }

    /// <param name="begin">Opens the moment that is measured: it lasts less than a second.</param>
    static (double Whole, double Own) Compare(OffscreenCanvas canvas, Action begin)
    {
        using var nothing = new SKNoDrawCanvas(1280, 720);
        var smooth = new SKSamplingOptions(SKFilterMode.Linear);
        var pictures = new Dictionary<Drawing, (SKImage, SKPoint)>();
        var (whole, own) = (new List<double>(), new List<double>());
        for (var i = 0; i < Pairs; i++)
        {
            if (i % PerMoment == 0)
            {
                begin();
                pictures.Clear();
            }
            var flat = Flatten(pictures);
            var engine = Time(() => WholeFrame(canvas.Canvas), false);
            whole.Add(engine / Time(() => Draw(flat, canvas.Canvas, smooth), false));
            var bare = Time(() => WholeFrame(nothing), true);
            own.Add(bare / Time(() => Draw(flat, nothing, smooth), true));
        }
        return (Median(whole), Median(own));
    }

    /// <summary>Not only what has changed.</summary>
    static void WholeFrame(SKCanvas canvas)
    {
        Loop.Redraw();
        Loop.Frame(1 / 60.0 / PerSample, canvas);
    }

    /// <summary>The pictures are made once; the places are those of this moment.</summary>
    static Part[] Flatten(Dictionary<Drawing, (SKImage Image, SKPoint Corner)> pictures)
    {
        var parts = new List<Part>();
        foreach (var drawing in Scene.FindAll<Drawing>())
        {
            var box = drawing.Node.Box;
            var at = drawing.Node.Matrix with { TransX = drawing.Node.Matrix.TransX + 640, TransY = drawing.Node.Matrix.TransY + 360 };
            if (drawing is Figure figure)
            {
                parts.AddRange(figure.Parts(MathF.Abs(at.ScaleY)).Select(p => new Part(p.Image, default, SKMatrix.Concat(at, p.Place))));
                continue;
            }
            if (!pictures.TryGetValue(drawing, out var picture))
            {
                const float margin = 50;
                using var surface = SKSurface.Create(new SKImageInfo((int)(box.Width + 2 * margin) + 1, (int)(box.Height + 2 * margin) + 1));
                surface.Canvas.Translate(margin - box.Left, margin - box.Top);
                drawing.Draw(surface.Canvas, box, 1);
                using var all = surface.Snapshot();
                var drawn = Drawn(all);
                pictures[drawing] = picture = (all.Subset(drawn), new(box.Left - margin + drawn.Left, box.Top - margin + drawn.Top));
            }
            parts.Add(new(picture.Image, picture.Corner, at));
        }
        return [.. parts];
    }

    /// <summary>The part of a picture that is not empty.</summary>
    static SKRectI Drawn(SKImage image)
    {
        using var pixels = SKBitmap.FromImage(image);
        var (left, top, right, bottom) = (image.Width, image.Height, 1, 1);
        for (var y = 0; y < image.Height; y++)
            for (var x = 0; x < image.Width; x++)
                if (pixels.GetPixel(x, y).Alpha > 0)
                    (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
        return left < right ? new(left, top, right, bottom) : new(0, 0, 1, 1);
    }

    static void Draw(Part[] parts, SKCanvas canvas, SKSamplingOptions smooth)
    {
        foreach (var part in parts)
        {
            canvas.SetMatrix(part.Matrix);
            canvas.DrawImage(part.Image, part.Corner, smooth);
        }
    }

    static double Time(Action frame, bool cpu)
    {
        var start = cpu ? ThreadTime() : 0;
        var watch = Stopwatch.GetTimestamp();
        for (var i = 0; i < PerSample; i++)
            frame();
        return cpu ? ThreadTime() - start : Stopwatch.GetElapsedTime(watch).TotalSeconds;
    }

    static double Median(List<double> values)
    {
        values.Sort();
        return values[values.Count / 2];
    }

    /// <summary>Seconds of processor time that this thread has used.</summary>
    static double ThreadTime()
    {
        if (!OperatingSystem.IsLinux())
            return Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
        clock_gettime(3, out var time);
        return time.Seconds + time.Nanoseconds / 1e9;
    }

    struct TimeSpec { public long Seconds, Nanoseconds; }

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out TimeSpec time);
}
