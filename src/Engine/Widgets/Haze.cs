using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// All that stands behind its root as one still picture: out of focus, and under a material. Once it is there in full, nothing behind it is
/// drawn any more. Its node fills the screen.
/// </summary>
public sealed class Haze(Material over) : Drawing, ILateUpdate
{
    /// <summary>It is drawn at half the canvas' size, where this softens it as much as twice as much would in the end.</summary>
    const float Softness = 1.3f;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    static readonly List<Haze> Stale = [];

    readonly SKPaint _paint = new();
    SKImage? _picture;
    float _scale;
    bool _clear;

    protected internal override void Shown()
    {
        Screen.Resized += Renew;
        if (_picture is null)
            Renew();
    }

    protected internal override void Hidden()
    {
        Screen.Resized -= Renew;
        Stale.Remove(this);
        Node.Root.Covers = false;
        Drop();
    }

    /// <summary>Something else stands behind it: the picture is taken anew before the next drawing.</summary>
    public void Renew()
    {
        if (IsShown && !_clear && !Stale.Contains(this))
            Stale.Add(this);
        Changed();
    }

    /// <summary>From now on only the material lies over what stands behind it, which goes on in sight.</summary>
    public void Clear()
    {
        _clear = true;
        Stale.Remove(this);
        Drop();
        Changed();
    }

    /// <summary>Hands the picture over to one that takes its place; this one has none any more.</summary>
    public Haze Leave()
    {
        var other = new Haze(over) { _picture = _picture, _scale = _scale, _clear = _clear };
        _picture = null;
        return other;
    }

    public void LateUpdate() => Node.Root.Covers = _picture is not null && Node.Opacity >= 0.996f;

    /// <summary>Before a frame is drawn.</summary>
    internal static void TakeAll()
    {
        foreach (var haze in Stale)
            haze.Take();
        Stale.Clear();
    }

    void Take()
    {
        using var small = SKSurface.Create(new SKImageInfo((int)(Screen.Width / 2), (int)(Screen.Height / 2)));
        Painter.PaintBehind(Node.Root, small.Canvas, new Vector2(small.Canvas.DeviceClipBounds.Width, small.Canvas.DeviceClipBounds.Height) / Screen.Size);
        using var behind = small.Snapshot();

        _scale = Screen.Scale;
        var size = Screen.Size * _scale;
        using var large = SKSurface.Create(new SKImageInfo((int)MathF.Round(size.X), (int)MathF.Round(size.Y), SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        var (canvas, whole) = (large.Canvas, SKRect.Create(behind.Width, behind.Height));
        using var soft = SKImageFilter.CreateBlur(Softness, Softness, SKShaderTileMode.Clamp);
        using var blurred = behind.ApplyImageFilter(soft, SKRectI.Truncate(whole), SKRectI.Truncate(whole), out var part, out SKPoint _);
        canvas.DrawImage(blurred, part, SKRect.Create(size.X, size.Y), Smooth);
        canvas.Scale(_scale);
        over.Paint(canvas, SKRect.Create(Screen.Width, Screen.Height));
        Drop();
        _picture = large.Snapshot();
    }

    protected internal override SKRect Reach(SKRect box) => box;

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        _paint.Color = SKColors.White.WithAlpha((byte)(opacity * 255 + 0.5f));
        if (_clear)
            Stills.Draw(canvas, over, box, _paint);
        else if (_picture is { } picture)
            Lay(canvas, picture, SKRect.Create(box.Left, box.Top, picture.Width / _scale, picture.Height / _scale), _paint);
    }

    void Drop()
    {
        _picture?.Dispose();
        _picture = null;
    }

    protected internal override void Destroyed()
    {
        Drop();
        _paint.Dispose();
    }
}
