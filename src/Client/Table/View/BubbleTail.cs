/*
 * Draws a triangle that hangs from the top edge of its box, with one paint shared by all tails.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The point of a speech bubble, downwards.</summary>
public sealed class BubbleTail : Drawing
{
    static readonly SKPaint Paint = new() { IsAntialias = true, Color = new(0xe9, 0xe2, 0xf7) };

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        // Set from the opacity alone, not from the last alpha, or the tail would grow fainter with
        // each drawing.
        Paint.Color = Paint.Color.WithAlpha((byte)(255 * opacity));
        using var path = new SKPathBuilder();
        path.MoveTo(box.Left, box.Top);
        path.LineTo(box.Right, box.Top);
        path.LineTo(box.MidX - 3, box.Bottom);
        path.Close();
        using var tail = path.Detach();
        canvas.DrawPath(tail, Paint);
    }
}
