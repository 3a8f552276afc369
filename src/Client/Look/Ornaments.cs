using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A band of light that crosses a button, or the shape of a picture, every four seconds.</summary>
public sealed class Shine(Sprite? shape = null, float delay = 0) : Drawing, IUpdate
{
    const double Every = 4;
    const float Crossing = 0.9f, Slant = 0.35f;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    // A picture takes the light where it is bright, like gold; its dark rim stays dark.
    readonly SKPaint _paint = new() { IsAntialias = true }, _cut = new() { BlendMode = SKBlendMode.DstIn, ColorFilter = SKColorFilter.CreateLumaColor() };
    SKShader? _light;
    float _width;
    bool _shown;

    /// <summary>0 to 1 while it crosses, beyond that otherwise.</summary>
    float Way => (float)((Clock.Time + Every - delay) % Every) / Crossing;

    public void Update()
    {
        var shown = Way <= 1 && !WindowLoop.Resting;
        if (shown || _shown)
            Changed();
        _shown = shown;
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (!_shown)
            return;
        var band = box.Height * 0.55f;
        if (_width != band)
        {
            _width = band;
            _light?.Dispose();
            _light = SKShader.CreateLinearGradient(new(0, 0), new(band, 0), [SKColors.Transparent, SKColors.White.WithAlpha(shape is null ? (byte)150 : (byte)230), SKColors.Transparent], SKShaderTileMode.Clamp);
            _paint.Shader = _light;
        }
        _paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity));
        var lean = box.Height * Slant;
        canvas.Save();
        if (shape is null)
        {
            box.Inflate(-3, -3);
            using var inside = new SKRoundRect(box, box.Height * 0.3f);
            canvas.ClipRoundRect(inside, antialias: true);
        }
        else
        {
            canvas.SaveLayer(box, null);
        }
        canvas.Save();
        canvas.Translate(box.Left - band - lean + (box.Width + 2 * (band + lean)) * Way, box.MidY);
        canvas.Skew(-Slant, 0);
        canvas.DrawRect(0, -box.Height / 2, band, box.Height, _paint);
        canvas.Restore();
        if (shape is not null)
        {
            canvas.DrawImage(shape.Image, box, Smooth, _cut);
            canvas.Restore();
        }
        canvas.Restore();
    }

    protected override void Destroyed()
    {
        _light?.Dispose();
        _paint.Dispose();
        _cut.Dispose();
    }
}

/// <summary>Sparkles that twinkle, each at its own time.</summary>
/// <param name="places">From the middle, y upwards, and the size.</param>
public sealed class Sparkles(params Vector3[] places) : Drawing, IUpdate
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly Sprite? _sprite = Resources.Sprite("UI/scene/sparkle");
    readonly SKPaint _paint = new();

    public void Update()
    {
        if (!WindowLoop.Resting)
            Changed();
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (_sprite is null)
            return;
        for (var i = 0; i < places.Length; i++)
        {
            var light = 0.5f + 0.5f * MathF.Sin((float)(Clock.Time * (1.3 + i % 3 * 0.4) + i * 2.1));
            var size = places[i].Z * (0.55f + 0.45f * light);
            _paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity * light));
            canvas.DrawImage(_sprite.Image, SKRect.Create(box.MidX + places[i].X - size / 2, box.MidY - places[i].Y - size / 2, size, size), Smooth, _paint);
        }
    }

    protected override void Destroyed() => _paint.Dispose();
}

/// <summary>Thin gold lines to both sides of a few words, with a diamond at their inner ends where there is room for one.</summary>
public sealed class GoldLines(float gap, bool diamonds = false) : Drawing
{
    static readonly SKColor Clear = Look.GoldLight.WithAlpha(0);

    readonly SKPaint _paint = new() { IsAntialias = true };

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        using var light = SKShader.CreateLinearGradient(new(box.Left, 0), new(box.Right, 0),
            [Clear, Look.GoldLight, Look.GoldLight, Clear], [0, 0.5f - gap / box.Width / 2, 0.5f + gap / box.Width / 2, 1], SKShaderTileMode.Clamp);
        _paint.Shader = light;
        _paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity));
        var length = (box.Width - gap) / 2;
        canvas.DrawRect(box.Left, box.MidY - 0.8f, length, 1.6f, _paint);
        canvas.DrawRect(box.Right - length, box.MidY - 0.8f, length, 1.6f, _paint);
        for (var side = -1; side <= 1 && diamonds; side += 2)
        {
            canvas.Save();
            canvas.Translate(box.MidX + side * (gap / 2 - 14), box.MidY);
            canvas.RotateDegrees(45);
            canvas.DrawRect(-4, -4, 8, 8, _paint);
            canvas.Restore();
        }
    }

    protected override void Destroyed() => _paint.Dispose();
}

/// <summary>Grows softly into place each time it is shown, some time after the scene.</summary>
public sealed class Appears(float delay) : Component
{
    protected override void Shown()
    {
        (Node.Opacity, Node.Scale) = (0, new(0.8f));
        Node.FadeTo(1, 0.2f).After(delay);
        Node.ScaleTo(1, 0.35f).With(Eases.OutBack).After(delay);
    }
}

/// <summary>
/// A small motion that goes on for ever, from the seconds it has run. It rests when nobody looks, and on devices that are
/// asked to spare their strength.
/// </summary>
public sealed class Life(Action<Node, float> move) : Component, IUpdate
{
    float _time;

    public static bool Rests => WindowLoop.Resting || !Storage.GetInstance().HightQuanlity;

    public void Update()
    {
        if (Rests)
            return;
        _time += Clock.Delta;
        move(Node, _time);
    }

    /// <summary>There and back: up and down by so many units, once in so many seconds.</summary>
    public static Life Float(float units, float seconds, float begin = 0) => new((node, t) => node.Y = MathF.Sin((t / seconds + begin) * MathF.Tau) * units);

    /// <summary>0, and from time to time up to 1 and back.</summary>
    public static float Pulse(float time, float every, float seconds)
    {
        var t = time % every / seconds;
        return t < 1 ? MathF.Sin(t * MathF.PI) : 0;
    }
}

/// <summary>A light that swells and fades.</summary>
public sealed class Breathing : Component, IUpdate
{
    public void Update()
    {
        if (!WindowLoop.Resting)
            Node.Opacity = 0.7f + 0.3f * MathF.Sin((float)(Clock.Time * 2.2 % Math.Tau));
    }
}

/// <summary>Closes the eyes on this picture for a moment now and then.</summary>
public sealed class Blinking : Component, IUpdate
{
    const double Every = 4.3, Closed = 0.14;

    protected override void Created() => Node.Opacity = 0;

    public void Update() => Node.Opacity = !WindowLoop.Resting && Clock.Time % Every > Every - Closed ? 1 : 0;
}
