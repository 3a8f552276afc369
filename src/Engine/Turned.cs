using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// Draws pictures that are turned, mixing the four pixels around each point as Skia does. On a processor Skia takes four times as long for
/// these, and they were most of what an arena cost.
/// </summary>
static unsafe class Turned
{
    /// <summary>A little more than a power of two: rows right below each other would fight for the same places in the processor's memory.</summary>
    const int Width = 2064, Rows = 128;

    /// <summary>Fractions of a pixel: 16 bits.</summary>
    const double One = 1 << 16;

    /// <summary>The picture is turned into here, strip by strip, and laid on the canvas from here.</summary>
    static readonly uint[] Strip = GC.AllocateArray<uint>(Width * Rows, pinned: true);
    static readonly SKImage StripImage = SKImage.FromPixels(new SKImageInfo(Width, Rows), (nint)Unsafe.AsPointer(ref Strip[0]), Width * sizeof(uint));

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    static readonly SKPixmap Source = new();

    /// <param name="image">With a clear rim, as sprites have it.</param>
    public static void Draw(SKCanvas canvas, SKImage image, SKRect place, SKPaint? paint)
    {
        var own = canvas.TotalMatrix;
        var matrix = SKMatrix.Concat(own, new(place.Width / image.Width, 0, place.Left, 0, place.Height / image.Height, place.Top, 0, 0, 1));
        var area = SKRectI.Ceiling(matrix.MapRect(SKRect.Create(image.Width, image.Height)), outwards: true);
        area.Intersect(canvas.DeviceClipBounds);
        if (area.IsEmpty)
            return;
        // What only notes down the drawing would find another picture in the strip later.
        if (!Painter.OnPixels || canvas.Surface is null || area.Width > Width || !image.PeekPixels(Source) || !matrix.TryInvert(out var back))
        {
            canvas.DrawImage(image, place, Smooth, paint);
            return;
        }
        canvas.ResetMatrix();
        for (var top = area.Top; top < area.Bottom; top += Rows)
        {
            var part = area with { Top = top, Bottom = Math.Min(top + Rows, area.Bottom) };
            Fill(part, back);
            canvas.DrawImage(StripImage, SKRect.Create(part.Width, part.Height), part, SKSamplingOptions.Default, paint);
        }
        canvas.SetMatrix(own);
    }

    /// <param name="back">From the canvas to the picture.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Fill(SKRectI area, in SKMatrix back)
    {
        var pixels = (byte*)Source.GetPixels();
        var row = Source.RowBytes;
        var (alongX, alongY) = (Fixed(back.ScaleX), Fixed(back.SkewY));
        for (var y = area.Top; y < area.Bottom; y++)
        {
            // From the middle of the picture's first pixel to that of this row's first one.
            var startX = Fixed(back.TransX + back.ScaleX / 2 + back.SkewX * (y + 0.5) - 0.5) + alongX * area.Left;
            var startY = Fixed(back.TransY + back.SkewY / 2 + back.ScaleY * (y + 0.5) - 0.5) + alongY * area.Left;
            var (from, end) = (0, area.Width);
            Cut(startX, alongX, Source.Width - 1, ref from, ref end);
            Cut(startY, alongY, Source.Height - 1, ref from, ref end);
            (from, end) = from < end ? (from, end) : (0, 0);
            var to = (uint*)Unsafe.AsPointer(ref Strip[(y - area.Top) * Width]);
            new Span<uint>(to, from).Clear();
            new Span<uint>(to + end, area.Width - end).Clear();
            var (atX, atY) = ((int)(startX + from * alongX), (int)(startY + from * alongY));
            for (var x = from; x < end; x++, atX += (int)alongX, atY += (int)alongY)
            {
                var at = pixels + (atY >> 16) * row + (atX >> 16) * sizeof(uint);
                var (above, below) = (Two(at), Two(at + row));
                var both = ((above << 8) + (below - above) * Vector128.Create((ushort)(atY >> 8 & 255))) >> 8;
                var right = Vector128.Shuffle(both.AsUInt64(), Vector128.Create(1ul, 1)).AsUInt16();
                var mixed = ((both << 8) + (right - both) * Vector128.Create((ushort)(atX >> 8 & 255))) >> 8;
                to[x] = Vector128.Narrow(mixed, mixed).AsUInt32().ToScalar();
            }
        }
    }

    static long Fixed(double value) => (long)Math.Round(value * One);

    /// <summary>Two pixels side by side, with room to reckon.</summary>
    static Vector128<ushort> Two(byte* at) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(*(ulong*)at).AsByte());

    /// <summary>Leaves the steps at which a value that begins at <paramref name="start"/> lies between 0 and <paramref name="limit"/>.</summary>
    static void Cut(long start, long step, int limit, ref int from, ref int end)
    {
        var last = ((long)limit << 16) - 1;
        if (step < 0)
            (start, step) = (last - start, -step);
        if (start > last || step == 0 && start < 0)
            end = 0;
        else if (step > 0)
            (from, end) = ((int)Math.Clamp((step - 1 - start) / step, from, Width), (int)Math.Min(end, (last - start) / step + 1));
    }
}
