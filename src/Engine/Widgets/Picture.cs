/*
 * Draws a sprite into a node's box, stretched or fitted, and can cut it to a side or a slice of a
 * circle. Setters for sprite and amount go through Set, while the tint rebuilds the paint's colour
 * filter and reports the change itself. Draw asks the sprite for an image scaled to the pixels it
 * takes on the screen, then lays it with the one shared paint, clipped if only a part shows.
 */
using SkiaSharp;

namespace Velmora.Engine;

public enum PictureFit { Stretch, Contain }

public enum PictureFill { Whole, FromLeft, FromRight, FromBottom, Radial }

/// <summary>Shows a sprite in the node's box, whole or in part.</summary>
public sealed class Picture : Drawing
{
    readonly SKPaint _paint = new();
    Sprite? _sprite;
    SKColor _tint = SKColors.White;
    float _amount = 1;
    byte _alpha = 255;

    public Picture(Sprite? sprite = null, PictureFit fit = PictureFit.Contain) => (_sprite, Fit) = (sprite, fit);

    public PictureFit Fit { get; init; }
    public PictureFill Fill { get; init; }

    /// <summary>Cuts it to the circle in the box.</summary>
    public bool Round { get; init; }

    public Sprite? Sprite
    {
        get => _sprite;
        set => Set(ref _sprite, value);
    }

    /// <summary>Multiplies the colours.</summary>
    public SKColor Tint
    {
        get => _tint;
        set
        {
            if (_tint == value)
                return;
            _tint = value;
            _paint.ColorFilter?.Dispose();
            // The filter carries only the colour; the tint's alpha joins the opacity in Draw.
            // White would change nothing, so it needs no filter.
            _paint.ColorFilter = value.WithAlpha(255) == SKColors.White ? null : SKColorFilter.CreateBlendMode(value.WithAlpha(255), SKBlendMode.Modulate);
            Changed();
        }
    }

    /// <summary>How much of it shows, 0 to 1, when it fills from one side or round.</summary>
    public float Amount
    {
        get => _amount;
        set => Set(ref _amount, Math.Clamp(value, 0, 1));
    }

    protected internal override SKRect Reach(SKRect box)
    {
        if (_sprite is null)
            return default;
        // Marked here as well as in Sprite.For, since Sprite.Tidy drops the scaled sizes of
        // sprites not seen for a while.
        _sprite.Seen = Clock.Now;
        return box;
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (_sprite is not { } sprite || _amount <= 0 && Fill != PictureFill.Whole)
            return;
        var alpha = (byte)(opacity * _tint.Alpha + 0.5f);
        if (alpha != _alpha)
            _paint.Color = SKColors.White.WithAlpha(_alpha = alpha);
        var whole = Fit == PictureFit.Contain ? box.AspectFit(sprite.Pixels) : box;
        // For narrows this to the part that is not empty; the cut below must still be measured on
        // the whole picture.
        var at = whole;
        var image = sprite.For(ref at, Screen.Scale * Enlarged, Round);
        if (Fill == PictureFill.Whole || _amount == 1)
        {
            Lay(canvas, image, at, _paint);
            return;
        }
        canvas.Save();
        if (Fill == PictureFill.Radial)
        {
            using var path = Slice(whole);
            canvas.ClipPath(path, antialias: true);
        }
        else
        {
            canvas.ClipRect(Part(whole), antialias: true);
        }
        Lay(canvas, image, at, _paint);
        canvas.Restore();
    }

    /// <summary>How much the nodes above enlarge it, in steps: a picture that swells is not scaled anew for every frame.</summary>
    float Enlarged
    {
        get
        {
            ref readonly var matrix = ref Node.Matrix;
            // The longer of the two transformed axes, squared.
            var by = MathF.Max(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY, matrix.SkewX * matrix.SkewX + matrix.ScaleY * matrix.ScaleY);
            // Enlarged 1.3 times, by is 1.69 and the result 1.5; up to about 1.05 times counts as
            // 1.
            return by <= 1.1f ? 1 : MathF.Ceiling(MathF.Sqrt(by) * 2) / 2;
        }
    }

    SKRect Part(SKRect whole) => Fill switch
    {
        PictureFill.FromLeft => whole with { Right = whole.Left + whole.Width * _amount },
        PictureFill.FromRight => whole with { Left = whole.Right - whole.Width * _amount },
        _ => whole with { Top = whole.Bottom - whole.Height * _amount },
    };

    /// <summary>From twelve o'clock, with the clock.</summary>
    SKPath Slice(SKRect at)
    {
        using var path = new SKPathBuilder();
        var around = at;
        // The half axes become 0.75 of the sides, so the arc passes outside the corners and only
        // the slice's straight edges cut the picture.
        around.Inflate(at.Width / 4, at.Height / 4);
        path.MoveTo(at.MidX, at.MidY);
        // An amount of 0.25 sweeps 90 degrees, from the top to the right. A full turn doesn't get
        // here, as Draw lays it unclipped.
        path.ArcTo(around, -90, 360 * _amount, false);
        path.Close();
        return path.Detach();
    }

    protected internal override void Destroyed()
    {
        _paint.ColorFilter?.Dispose();
        _paint.Dispose();
    }
}
