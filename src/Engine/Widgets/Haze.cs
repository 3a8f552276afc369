using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// All that stands behind its root as one still picture: out of focus, and under a material. Once it is there in full, nothing behind it is
/// drawn any more. Its node fills the screen.
/// </summary>
/// <param name="comes">True while what stands behind still comes in: it does so in sight, under the material alone, and goes out of focus when it is there.</param>
public sealed class Haze(Material over, Func<bool>? comes = null) : Drawing, ILateUpdate
{
    /// <summary>In seconds.</summary>
    const float OutOfFocus = 0.25f;

    /// <summary>It is drawn at half the canvas' size, where this softens it as much as twice as much would in the end.</summary>
    const float Softness = 1.3f;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    static readonly List<Haze> Stale = [];

    readonly SKPaint _paint = new();
    SKImage? _picture;

    /// <summary>The next picture: in a window it is made on another thread, and the last one stays until it is there.</summary>
    Task<SKImage>? _making;
    float _scale, _strength = 1;
    bool _clear;

    protected internal override void Shown()
    {
        Screen.Resized += Renew;
        if (_picture is not null)
            return;
        _strength = 1;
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
        GiveUp();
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
        var other = new Haze(over) { _clear = _clear || _picture is null };
        other.Follow(this);
        return other;
    }

    /// <summary>Goes on with the picture of the one whose place it takes, until it has its own.</summary>
    public void Follow(Haze? before)
    {
        if (_picture is null && before?._picture is not null)
            (_picture, _scale, _strength, before._picture) = (before._picture, before._scale, before._strength, null);
    }

    public void LateUpdate()
    {
        if (Stale.Contains(this))
            Changed();
        else if (_picture is not null)
            Set(ref _strength, MathF.Min(1, _strength + Clock.Delta / OutOfFocus));
        Node.Root.Covers = _picture is not null && _strength == 1 && Node.Opacity >= 0.996f;
    }

    /// <summary>Before a frame is drawn.</summary>
    internal static void TakeAll() => Stale.RemoveAll(static haze => haze.Take());

    /// <summary>False: it is too early.</summary>
    bool Take()
    {
        if (comes?.Invoke() == true)
        {
            if (_picture is null)
                _strength = 0;
            return false;
        }
        var (units, scale) = (Screen.Size, Screen.Scale);
        var size = new SKSizeI((int)MathF.Round(units.X * scale), (int)MathF.Round(units.Y * scale));
        if (_making is null)
        {
            using var small = SKSurface.Create(new SKImageInfo((int)(units.X / 2), (int)(units.Y / 2)));
            Painter.PaintBehind(Node.Root, small.Canvas, new Vector2(small.Canvas.DeviceClipBounds.Width, small.Canvas.DeviceClipBounds.Height) / units);
            var behind = small.Snapshot();
            _making = Task.Run(() => Make(behind, size, units, scale));
        }
        // One for another size of the window would leave a part of it bare.
        if (WindowLoop.Expected && !_making.IsCompleted && (_picture is null || _picture.Info.Size == size))
        {
            if (_picture is null)
                _strength = 0;
            return false;
        }
        _picture?.Dispose();
        (_picture, _scale, _making) = (_making.Result, scale, null);
        return true;
    }

    SKImage Make(SKImage behind, SKSizeI size, Vector2 units, float scale)
    {
        using var large = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        var (canvas, whole) = (large.Canvas, SKRectI.Create(behind.Width, behind.Height));
        using var soft = SKImageFilter.CreateBlur(Softness, Softness, SKShaderTileMode.Clamp);
        using (behind)
        using (var blurred = behind.ApplyImageFilter(soft, whole, whole, out var part, out SKPoint _))
            canvas.DrawImage(blurred, part, SKRect.Create(units.X * scale, units.Y * scale), Smooth);
        canvas.Scale(scale);
        over.Paint(canvas, SKRect.Create(units.X, units.Y));
        return large.Snapshot();
    }

    protected internal override SKRect Reach(SKRect box) => box;

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        _paint.Color = SKColors.White.WithAlpha((byte)(opacity * 255 + 0.5f));
        if (_clear || _strength < 1)
            Stills.Draw(canvas, over, box, _paint);
        if (_picture is not { } picture)
            return;
        _paint.Color = SKColors.White.WithAlpha((byte)(opacity * _strength * 255 + 0.5f));
        Lay(canvas, picture, SKRect.Create(box.Left, box.Top, picture.Width / _scale, picture.Height / _scale), _paint);
    }

    void GiveUp()
    {
        _making?.ContinueWith(static made => made.Result.Dispose());
        _making = null;
    }

    void Drop()
    {
        GiveUp();
        _picture?.Dispose();
        _picture = null;
    }

    protected internal override void Destroyed()
    {
        Drop();
        _paint.Dispose();
    }
}
