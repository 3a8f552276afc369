using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>
/// The window draws only what has changed. Here the same is done for a while, and the picture compared with one that is drawn at once.
/// They differ where a drawing changes without saying so, or draws beyond its reach.
/// </summary>
public static class Seams
{
    const int Unseen = 20;

    /// <summary>Lets the open screen move on, and tells in words where its picture has seams.</summary>
    public static string? Find(OffscreenCanvas canvas, int frames = 40)
    {
        for (var i = 0; i < frames; i++)
            Loop.Frame(1 / 60.0, canvas.Canvas);
        var size = canvas.Canvas.DeviceClipBounds.Size;
        using var fresh = new OffscreenCanvas(size.Width, size.Height);
        Loop.Draw(fresh.Canvas);

        var different = Difference(canvas, fresh);
        if (different.IsEmpty)
            return null;
        var names = Scene.FindAll<Drawing>().Where(drawing => Touches(drawing.Node, different)).OrderBy(static drawing => drawing.Node.Size.X * drawing.Node.Size.Y)
            .Take(4).Select(static drawing => $"{drawing.GetType().Name} of {drawing.Node}");
        return $"drawn in parts it differs at {different.Left}, {different.Top}, {different.Width} × {different.Height}. Perhaps one of these: {string.Join("; ", names)}";
    }

    /// <summary>The part of the screen that looks different after something that takes no time.</summary>
    public static SKRectI Changed(Action by)
    {
        using var before = new OffscreenCanvas((int)Screen.Width, (int)Screen.Height);
        using var after = new OffscreenCanvas((int)Screen.Width, (int)Screen.Height);
        Loop.Draw(before.Canvas);
        by();
        Loop.Draw(after.Canvas);
        return Difference(before, after);
    }

    static SKRectI Difference(OffscreenCanvas a, OffscreenCanvas b)
    {
        using var parts = a.Snapshot();
        using var whole = b.Snapshot();
        using var some = parts.PeekPixels();
        using var all = whole.PeekPixels();
        return Difference(some.GetPixelSpan(), all.GetPixelSpan(), parts.Width);
    }

    /// <summary>Soft edges come out a little different where they are cut: only what is thicker than a line counts.</summary>
    static SKRectI Difference(ReadOnlySpan<byte> a, ReadOnlySpan<byte> b, int width)
    {
        var different = SKRectI.Empty;
        for (var i = 0; i < a.Length - 4 * width - 4; i++)
            if (Differs(a, b, i) && Differs(a, b, i + 4) && Differs(a, b, i + 4 * width) && Differs(a, b, i + 4 * width + 4))
            {
                var pixel = SKRectI.Create(i / 4 % width, i / 4 / width, 2, 2);
                different = different.IsEmpty ? pixel : SKRectI.Union(different, pixel);
            }
        return different;
    }

    static bool Differs(ReadOnlySpan<byte> a, ReadOnlySpan<byte> b, int at) => Math.Abs(a[at] - b[at]) > Unseen;

    static bool Touches(Node node, SKRectI pixels)
    {
        var at = Screen.FromPixel((pixels.Left + pixels.Right) / 2f, (pixels.Top + pixels.Bottom) / 2f);
        var size = node.Size;
        var from = node.FromScreen(at);
        return Math.Abs(from.X) < size.X / 2 + 60 && Math.Abs(from.Y) < size.Y / 2 + 60;
    }
}
