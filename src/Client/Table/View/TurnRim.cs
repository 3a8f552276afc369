using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What is left of a turn, as a line along the rim of a window that lies over the seats; it begins at the top, like <see cref="TurnRing"/>.</summary>
/// <param name="left">From 1 to 0.</param>
public sealed class TurnRim(float radius, Func<float> left) : Drawing, IUpdate
{
    const float Stroke = 8;

    readonly SKPaint _paint = new() { IsAntialias = true, IsStroke = true, StrokeWidth = Stroke, StrokeCap = SKStrokeCap.Round };
    float _fill;

    public void Update()
    {
        // Smaller steps would only cost pictures.
        var fill = MathF.Ceiling(left() * 400) / 400;
        if (fill == _fill)
            return;
        _fill = fill;
        if (TurnRing.ColourAt(fill) is { } colour)
            _paint.Color = colour;
        Changed();
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (_fill <= 0)
            return;
        box.Inflate(-Stroke / 4, -Stroke / 4);
        var length = 2 * (box.Width + box.Height) - (8 - MathF.Tau) * radius;
        using var way = new SKPathBuilder();
        way.MoveTo(box.MidX, box.Top);
        way.ArcTo(new SKPoint(box.Right, box.Top), new SKPoint(box.Right, box.MidY), radius);
        way.ArcTo(new SKPoint(box.Right, box.Bottom), new SKPoint(box.MidX, box.Bottom), radius);
        way.ArcTo(new SKPoint(box.Left, box.Bottom), new SKPoint(box.Left, box.MidY), radius);
        way.ArcTo(new SKPoint(box.Left, box.Top), new SKPoint(box.MidX, box.Top), radius);
        way.Close();
        using var path = way.Detach();
        using var dash = SKPathEffect.CreateDash([length * _fill, length], 0);
        _paint.PathEffect = dash;
        _paint.Color = _paint.Color.WithAlpha((byte)(255 * opacity));
        canvas.DrawPath(path, _paint);
        _paint.PathEffect = null;
    }

    protected override void Destroyed() => _paint.Dispose();
}
