/*
 * Draws one test picture twice, through the scene's nodes and by plain Skia calls, and compares
 * the two bitmaps byte by byte. The reference repeats by hand the placing, turning, scaling and
 * opacity that the node was given. Both sides get their image from Leaf, so a difference comes
 * from how it was drawn and not from what was drawn.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Tests;

public sealed class TurnedTests : ScreenTest
{
    /// <summary>Turned, mirrored, enlarged, half outside the window: always what Skia makes of it.</summary>
    [Theory]
    [InlineData(3, 1, 1, 0, 1)]
    [InlineData(-40, -1.3f, 0.8f, 0, 0.5f)]
    [InlineData(90, 1, 1, 0, 1)]
    [InlineData(180, 1, 1, 0, 1)]
    [InlineData(200, 3, 3, 500, 1)]
    public void A_turned_picture_looks_as_it_should(float turn, float wide, float high, float aside, float opacity)
    {
        using var sprite = new Sprite(Leaf(), 1);
        var node = new Node("leaf", Place.Centre(200, 120, aside, 40)) { new Picture(sprite, PictureFit.Stretch) };
        (node.Rotation, node.Scale, node.Opacity) = (turn, new(wide, high), opacity);
        Scene.Add(new Node("Canvas") { node });
        using var drawn = new OffscreenCanvas(1280, 720);
        Loop.Frame(0.1, drawn.Canvas);

        using var plain = new OffscreenCanvas(1280, 720);
        using var leaf = Leaf();
        // Rounded to the nearest byte: an opacity of 0.5 gives 0.5 * 255 + 0.5 = 128.
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(opacity * 255 + 0.5f)) };
        plain.Canvas.Clear(SKColors.Black);
        // Places count from the middle of 1280 by 720 with y upwards, Skia from the top left with
        // y downwards; so 40 up becomes 360 - 40, and the turn below changes its sign.
        plain.Canvas.Translate(640 + aside, 360 - 40);
        plain.Canvas.RotateDegrees(-turn);
        plain.Canvas.Scale(wide, high);
        plain.Canvas.DrawImage(leaf, SKRect.Create(-100, -60, 200, 120), new SKSamplingOptions(SKFilterMode.Linear), paint);

        using var one = SKBitmap.FromImage(drawn.Snapshot());
        using var other = SKBitmap.FromImage(plain.Snapshot());
        var (a, b) = (one.Bytes, other.Bytes);
        // Bytes may differ by 6 of 255, which leaves room for rounding at smoothed edges but not
        // for a shifted picture.
        Assert.InRange(a.Zip(b, static (x, y) => Math.Abs(x - y)).Max(), 0, 6);
    }

    static SKImage Leaf()
    {
        using var surface = SKSurface.Create(new SKImageInfo(200, 120));
        using var paint = new SKPaint { Color = SKColors.Orange, IsAntialias = true };
        surface.Canvas.DrawOval(100, 60, 90, 50, paint);
        paint.Color = SKColors.Blue;
        surface.Canvas.DrawRect(40, 50, 70, 9, paint);
        return surface.Snapshot();
    }
}
