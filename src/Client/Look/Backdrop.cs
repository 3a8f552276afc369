using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Large pictures behind everything, one over the other, drawn for 1600 x 900 units around the middle of the screen. They are
/// unpacked and fitted to the window on another thread, once for each size, and appear softly when that took a while.
/// </summary>
public sealed class Backdrop(params Sprite?[] layers) : Drawing, IUpdate
{
    const float Width = 1600, Height = 900, FadeIn = 0.3f;

    static readonly SKSamplingOptions Fine = new(SKFilterMode.Linear, SKMipmapMode.Linear), Smooth = new(SKFilterMode.Linear);

    readonly SKPaint _paint = new();
    SKImage? _image;
    SKSizeI _made;
    Task<SKImage>? _making;
    double _since = double.NegativeInfinity;
    bool _drawn;

    protected override void Created() => Fit();

    public void Update()
    {
        if (_making is { IsCompleted: true })
            Changed();
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        Fit();
        // A picture that is taken without a window can't wait for the next frame.
        if (_making is { } making && (making.IsCompleted || WindowLoop.Window is null))
        {
            if (_image is null && _drawn && WindowLoop.Window is not null)
                _since = Clock.Time;
            _image?.Dispose();
            _image = making.GetAwaiter().GetResult();
            _making = null;
        }
        _drawn = true;
        if (_image is not { } image)
            return;
        var shown = (float)Math.Clamp((Clock.Time - _since) / FadeIn, 0, 1);
        _paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity * shown));
        canvas.DrawImage(image, SKRect.Create(-Screen.Width / 2, -Screen.Height / 2, Screen.Width, Screen.Height), Smooth, _paint);
        if (shown < 1)
            Changed();
    }

    void Fit()
    {
        var size = new SKSizeI((int)MathF.Round(Screen.Width * Screen.Scale), (int)MathF.Round(Screen.Height * Screen.Scale));
        if (_making is not null || size == _made)
            return;
        _made = size;
        var scale = Screen.Scale * MathF.Max(1, MathF.Max(Screen.Width / Width, Screen.Height / Height));
        _making = Task.Run(() => Compose(size, scale));
    }

    SKImage Compose(SKSizeI size, float scale)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var at = SKRect.Create((size.Width - Width * scale) / 2, (size.Height - Height * scale) / 2, Width * scale, Height * scale);
        foreach (var layer in layers)
            if (layer is not null)
                surface.Canvas.DrawImage(layer.Image, SKRect.Create(layer.Image.Width, layer.Image.Height), at, Fine);
        return surface.Snapshot();
    }

    protected override void Destroyed()
    {
        _image?.Dispose();
        _paint.Dispose();
    }
}
