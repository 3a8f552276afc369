using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Bench;

/// <summary>
/// What the engine adds to drawing: a full table in motion against a flat list of the same parts, each drawn as one plain
/// picture at the same place. Drawn in memory, in turns, so that the machine's mood hits both.
/// </summary>
static class FrameBench
{
    const int Pairs = 201, PerSample = 3;

    readonly record struct Part(SKImage Image, SKPoint Corner, SKMatrix Matrix);

    public static IEnumerable<(string, double)> Run()
    {
        TableTrials.FullInMotion();
        Loop.Pass(1);
        using var canvas = new OffscreenCanvas(1280, 720);
        using var nothing = new SKNoDrawCanvas(1280, 720);
        var smooth = new SKSamplingOptions(SKFilterMode.Linear);
        var pictures = new Dictionary<Drawing, (SKImage, SKPoint)>();

        var (whole, own) = (new List<double>(), new List<double>());
        for (var i = 0; i < Pairs; i++)
        {
            var flat = Flatten(pictures);
            var engine = Time(() => Loop.Frame(1 / 60.0 / PerSample, canvas.Canvas), false);
            whole.Add(engine / Time(() => Draw(flat, canvas.Canvas, smooth), false));
            var bare = Time(() => Loop.Frame(1 / 60.0 / PerSample, nothing), true);
            own.Add(bare / Time(() => Draw(flat, nothing, smooth), true));
        }
        yield return ("frame.ratio", Median(whole));
        yield return ("frame.own", Median(own));

        const int frames = 300;
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < frames; i++)
            Loop.Frame(1 / 60.0, canvas.Canvas);
        yield return ("frame.busy.bytes", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames);

        // The lobby a while after the last touch: its small motions rest.
        Trial.All.First(t => t.Name == "lobby/normal").Open();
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

    /// <summary>The pictures are made once; the places are those of this moment.</summary>
    static Part[] Flatten(Dictionary<Drawing, (SKImage Image, SKPoint Corner)> pictures)
    {
        var parts = new List<Part>();
        foreach (var drawing in Scene.FindAll<Drawing>())
        {
            var box = drawing.Node.Box;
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
            var m = drawing.Node.Matrix;
            parts.Add(new(picture.Image, picture.Corner, m with { TransX = m.TransX + 640, TransY = m.TransY + 360 }));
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
