using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

public enum PictureFit { Stretch, Contain, Cover }

public enum PictureFill { Whole, FromLeft, FromRight, FromBottom, Radial }

/// <summary>Shows a sprite in the node's box, whole or in part.</summary>
public sealed class Picture : Drawing
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    readonly SKPaint _paint = new() { IsAntialias = true };
    Sprite? _sprite;
    SKColor _tint = SKColors.White;
    float _amount = 1;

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

    protected internal override SKRect Reach(SKRect box) => _sprite is null ? default : box;

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (_sprite is not { } sprite || _amount <= 0 && Fill != PictureFill.Whole)
            return;
        _paint.Color = SKColors.White.WithAlpha((byte)(opacity * _tint.Alpha + 0.5f));
        var at = box;
        var whole = new SKSize(sprite.Image.Width, sprite.Image.Height);
        SKImage image;
        SKRect source;
        if (Fit == PictureFit.Cover)
        {
            image = sprite.Image;
            source = SKRect.Create(whole).AspectFit(box.Size);
        }
        else
        {
            if (Fit == PictureFit.Contain)
                at = box.AspectFit(whole);
            var pixels = Screen.Scale * Enlarged(canvas);
            image = sprite.For(at.Width * pixels, at.Height * pixels, Round);
            source = SKRect.Create(image.Width, image.Height);
        }

        if (Fill == PictureFill.Radial && _amount < 1)
        {
            canvas.Save();
            using var path = Slice(at);
            canvas.ClipPath(path, antialias: true);
            canvas.DrawImage(image, source, at, Smooth, _paint);
            canvas.Restore();
            return;
        }
        if (Fill is not (PictureFill.Whole or PictureFill.Radial))
            (at, source) = Part(at, source);
        canvas.DrawImage(image, source, at, Smooth, _paint);
    }

    /// <summary>How much the nodes above enlarge it, in steps: a picture that swells is not scaled anew for every frame.</summary>
    static float Enlarged(SKCanvas canvas)
    {
        var matrix = canvas.TotalMatrix;
        var by = MathF.Max(new Vector2(matrix.ScaleX, matrix.SkewY).LengthSquared(), new Vector2(matrix.SkewX, matrix.ScaleY).LengthSquared()) / (Screen.Scale * Screen.Scale);
        return by <= 1.1f ? 1 : MathF.Ceiling(MathF.Sqrt(by) * 2) / 2;
    }

    (SKRect, SKRect) Part(SKRect at, SKRect source)
    {
        var (width, height) = (at.Width * (1 - _amount), at.Height * (1 - _amount));
        var (sourceWidth, sourceHeight) = (source.Width * (1 - _amount), source.Height * (1 - _amount));
        return Fill switch
        {
            PictureFill.FromLeft => (new(at.Left, at.Top, at.Right - width, at.Bottom), new(source.Left, source.Top, source.Right - sourceWidth, source.Bottom)),
            PictureFill.FromRight => (new(at.Left + width, at.Top, at.Right, at.Bottom), new(source.Left + sourceWidth, source.Top, source.Right, source.Bottom)),
            _ => (new(at.Left, at.Top + height, at.Right, at.Bottom), new(source.Left, source.Top + sourceHeight, source.Right, source.Bottom)),
        };
    }

    /// <summary>From twelve o'clock, with the clock.</summary>
    SKPath Slice(SKRect at)
    {
        using var path = new SKPathBuilder();
        var around = at;
        around.Inflate(at.Width / 4, at.Height / 4);
        path.MoveTo(at.MidX, at.MidY);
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
