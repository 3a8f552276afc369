using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What is left of a turn, as a ring from twelve o'clock; its colour goes from yellow over orange to violet.</summary>
public sealed class TurnRing : Drawing
{
    const float Radius = 44.4f, Stroke = 5.6f;

    /// <summary>So many pixels make the way round: smaller steps would only cost time.</summary>
    static float Steps => MathF.Round(Radius * MathF.Tau * Screen.Scale);

    readonly SKPaint _paint = new() { IsAntialias = true, IsStroke = true, StrokeWidth = Stroke, StrokeCap = SKStrokeCap.Round };
    float _fill, _shown;

    /// <summary>From 1 to 0.</summary>
    public float Fill
    {
        get => _fill;
        set
        {
            _fill = Math.Clamp(value, 0, 1);
            var shown = MathF.Round(_fill * Steps) / Steps;
            if (_shown != shown && ColourAt(_fill) is { } colour)
                _paint.Color = colour;
            Set(ref _shown, shown);
        }
    }

    /// <summary>None: it keeps the one that it has.</summary>
    public static SKColor? ColourAt(float fill)
    {
        if (fill <= 0.1f)
            return null;
        var high = fill > 0.55f;
        var t = high ? (1 - fill) / 0.45f : (0.55f - fill) / 0.45f;
        return high ? Mix(251 + 4 * t, 255 - 152 * t, 42 - 14 * t) : Mix(255 - 9 * t, 103 - 103 * t, 28 + 225 * t);

        static SKColor Mix(float red, float green, float blue) => new((byte)MathF.Round(red), (byte)MathF.Round(green), (byte)MathF.Round(blue));
    }

    protected override SKRect Reach(SKRect box) => new(-Radius - Stroke, -Radius - Stroke, Radius + Stroke, Radius + Stroke);

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (_shown <= 0)
            return;
        _paint.Color = _paint.Color.WithAlpha((byte)(255 * opacity));
        canvas.DrawArc(new(-Radius, -Radius, Radius, Radius), -90, -360 * _shown, false, _paint);
    }

    protected override void Destroyed() => _paint.Dispose();
}
