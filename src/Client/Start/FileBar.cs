/*
 * Draws a framed bar cut into equal parts, one for each file. Show stores the progress and reports
 * the change, and Draw paints the frame, then the parts, clipped to a rounded inside. The shader
 * and that inner shape are kept between draws and made again when the box changes.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A part of the bar for each file of a download: those that are here are full, the next one fills.</summary>
public sealed class FileBar : Drawing
{
    static readonly Surface Way = new() { Body = Look.Dark, Rim = Look.Gold, RimWidth = 2, Radius = -0.5f, Shadow = 4 };
    const float Rim = 5, Gap = 2;

    readonly SKPaint _paint = new() { IsAntialias = true };
    SKRect _box;
    SKShader? _fill;
    SKRoundRect? _inside;
    int _files = 1, _done;
    float _value;

    /// <summary>Of the file that is on its way, 0 to 1.</summary>
    public float Value => _value;

    /// <summary>
    /// At least one file is assumed, as Draw divides by the count.
    /// </summary>
    public void Show(int done, int files, float value)
    {
        (_done, _files, _value) = (done, Math.Max(1, files), Math.Clamp(value, 0, 1));
        Changed();
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        // The paint still carries the fill of the last draw, which would colour the frame.
        _paint.Shader = null;
        _paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity));
        Stills.Draw(canvas, Way, box, _paint);
        box.Inflate(-Rim, -Rim);
        if (_box != box)
        {
            _box = box;
            _fill?.Dispose();
            _fill = Look.Gold.Shader(box);
            _inside?.Dispose();
            _inside = new(box, box.Height / 2);
        }
        _paint.Shader = _fill;
        canvas.Save();
        canvas.ClipRoundRect(_inside, antialias: true);
        // A width of 298 and 3 files give a step of 100: parts of 98 and gaps of 2. With one done
        // and a value of 0.5, they fill 98 and 49.
        var step = (box.Width + Gap) / _files;
        for (var i = 0; i <= Math.Min(_done, _files - 1); i++)
            canvas.DrawRect(box.Left + i * step, box.Top, (step - Gap) * (i < _done ? 1 : _value), box.Height, _paint);
        canvas.Restore();
    }

    protected override void Destroyed()
    {
        _paint.Dispose();
        _fill?.Dispose();
        _inside?.Dispose();
    }
}
