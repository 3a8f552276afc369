using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Large pictures behind everything, one over the other, drawn for 1600 x 900 units around the middle of the screen. They are
/// unpacked and fitted to the window on another thread, once for each size, and appear softly when that took a while. A scene
/// takes over the fitted pictures of the one before.
/// </summary>
public sealed class Backdrop(params Sprite?[] layers) : Drawing, IUpdate
{
    const float Width = 1600, Height = 900, FadeIn = 0.3f;

    static readonly SKSamplingOptions Fine = new(SKFilterMode.Linear, SKMipmapMode.Linear), Smooth = new(SKFilterMode.Linear);

    static readonly List<(Sprite?[] Layers, SKSizeI Size, SKImage Image)> Spare = [];

    readonly SKPaint _paint = new();
    SKImage? _image;
    SKSizeI _made;
    int _room;   // pixels that it is wider than the window on each side
    Task<SKImage>? _making;
    double _since = double.NegativeInfinity;
    bool _drawn;

    /// <summary>Moves slowly by so many units to both sides; the nearer a picture, the farther.</summary>
    public float Depth { get; init; }

    static Backdrop() => Scene.Loaded += static _ =>
    {
        Routine.Start(Drop());

        static IEnumerable<Wait> Drop()
        {
            yield return Wait.FrameEnd;
            foreach (var (_, _, image) in Spare)
                image.Dispose();
            Spare.Clear();
        }
    };

    /// <summary>The motion hangs on the clock alone, so that all layers and scenes keep step.</summary>
    public static float Swing(float depth) => depth * MathF.Sin((float)(Clock.Time * 0.4 % Math.Tau));

    protected override void Created() => Fit();

    public void Update()
    {
        if (_making is { IsCompleted: true } || Depth > 0 && !WindowLoop.Resting)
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
        var aside = Swing(MathF.Min(Depth, _room / Screen.Scale));
        if (WindowLoop.Window is not { OnCard: true })
            aside = MathF.Round(aside * Screen.Scale) / Screen.Scale;   // between two pixels it takes much longer
        var (width, height) = (image.Width / Screen.Scale, image.Height / Screen.Scale);
        canvas.DrawImage(image, SKRect.Create(aside - width / 2, -height / 2, width, height), Smooth, _paint);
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
        _room = (int)MathF.Min(MathF.Ceiling(Depth * Screen.Scale), (Width * scale - size.Width) / 2);
        size.Width += 2 * _room;
        var spare = Spare.FindIndex(s => s.Size == size && s.Layers.AsSpan().SequenceEqual(layers));
        if (spare >= 0)
        {
            _image?.Dispose();
            _image = Spare[spare].Image;
            Spare.RemoveAt(spare);
            return;
        }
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
        if (_image is not null)
            Spare.Add((layers, new(_image.Width, _image.Height), _image));
        _paint.Dispose();
    }
}
