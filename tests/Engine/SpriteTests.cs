/*
 * Draws a red stripe through the engine's frame loop and reads single pixels back, to check how
 * sprites are cut, placed and kept. Stripe makes the picture, Loop.Frame draws it and Red samples
 * the canvas, so a frame has to run between a change and its reading. The last test counts how
 * often a sprite's source is opened instead.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Tests;

public sealed class SpriteTests : ScreenTest
{
    readonly OffscreenCanvas _canvas = new(1280, 720);

    /// <summary>Red from 50 to 80, nothing around it.</summary>
    static SKImage Stripe()
    {
        using var surface = SKSurface.Create(new SKImageInfo(100, 100));
        using var red = new SKPaint { Color = SKColors.Red };
        surface.Canvas.DrawRect(50, 20, 30, 60, red);
        return surface.Snapshot();
    }

    /// <summary>How red the canvas is, so many units to the right of the picture's left edge.</summary>
    int Red(float x)
    {
        using var image = _canvas.Snapshot();
        using var pixels = SKBitmap.FromImage(image);
        // A picture 100 wide in the middle of 1280 begins at 640 - 50 = 590, and 360 is the middle
        // row of 720.
        return pixels.GetPixel((int)(590 + x), 360).Red;
    }

    /// <summary>
    /// The amount is measured over the whole 100 by 100 place: 0.6 from the left shows 0 to 60, so
    /// 55 is red and 75 is not. From the bottom, 0.4 ends below the middle row and 0.6 reaches past
    /// it. Half a circle round 50 holds both points; round the stripe's own middle, 65, it would
    /// part them.
    /// </summary>
    [Theory]
    [InlineData(PictureFill.FromLeft, 0.6f, 255, 0)]
    [InlineData(PictureFill.FromRight, 0.4f, 0, 255)]
    [InlineData(PictureFill.FromBottom, 0.4f, 0, 0)]
    [InlineData(PictureFill.FromBottom, 0.6f, 255, 255)]
    [InlineData(PictureFill.Radial, 0.5f, 255, 255)]
    public void Part_of_a_picture_is_part_of_the_whole_place_even_where_it_is_empty(PictureFill fill, float amount, int left, int right)
    {
        Scene.Add(new Node("picture", Place.Centre(100, 100)) { new Picture(new Sprite(Stripe()), PictureFit.Stretch) { Fill = fill, Amount = amount } });
        Loop.Frame(canvas: _canvas.Canvas);
        Assert.Equal((0, left, right, 0), (Red(45), Red(55), Red(75), Red(85)));
    }

    [Fact]
    public void What_drifts_between_two_pixels_is_soft_and_what_rests_there_lies_on_whole_ones()
    {
        var picture = Scene.Add(new Node("picture", Place.Centre(100, 100)) { new Picture(new Sprite(Stripe())) });
        Loop.Frame(canvas: _canvas.Canvas);
        foreach (var x in new[] { 0.25f, 0.5f })
        {
            picture.X = x;
            Loop.Frame(canvas: _canvas.Canvas);
        }
        // Moved by 0.5 the stripe covers 50.5 to 80.5, so pixels 50 and 80 are half red, about
        // 127.
        Assert.Equal((0, 255, 255, 0), (Red(49), Red(51), Red(79), Red(81)));
        Assert.InRange(Red(50), 120, 135);
        Assert.InRange(Red(80), 120, 135);

        Loop.Pass(0.1);
        Scene.Add(new Node("other", Place.Centre(10, 10, 300)) { new Picture(new Sprite(Stripe())) });
        Loop.Frame(canvas: _canvas.Canvas);
        // At rest the half is rounded up to a whole pixel: the stripe covers 51 to 81, which
        // leaves 50 empty and fills 80.
        Assert.Equal((0, 255, 255, 0), (Red(50), Red(51), Red(80), Red(81)));
    }

    [Fact]
    public void What_was_scaled_for_the_screen_goes_a_minute_after_it_was_last_seen()
    {
        var opened = (Stays: 0, Returns: 0);
        var stays = new Node("stays", Place.Centre(50, 50)) { new Picture(new Sprite(() => { opened.Stays++; return Stripe(); }, "stays")) };
        var returns = new Node("returns", Place.Centre(50, 50)) { new Picture(new Sprite(() => { opened.Returns++; return Stripe(); }, "returns")) };
        Scene.Add(stays);
        Scene.Add(returns);
        Loop.Frame(canvas: _canvas.Canvas);
        var before = opened;
        returns.Active = false;
        Loop.Frame(canvas: _canvas.Canvas);
        // One picture stays on screen during these 100 seconds and the other is hidden, so only
        // the hidden one has to be opened again.
        Loop.Pass(100);
        Scene.Add(new Node("new", Place.Centre(50, 50)) { new Picture(new Sprite(Stripe())) });
        Loop.Frame(canvas: _canvas.Canvas);
        returns.Active = true;
        Loop.Redraw();
        Loop.Frame(canvas: _canvas.Canvas);
        Assert.Equal((before.Stays, before.Returns + 1), opened);
    }
}
