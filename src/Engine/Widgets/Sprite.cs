using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// A picture as the screen uses it: its pixels, and the size in units that it was drawn for. The game keeps pictures at
/// twice that size; what is drawn again and again is scaled once to the pixels that it really takes.
/// </summary>
public sealed class Sprite : IDisposable
{
    /// <summary>More than any screen shows at once: each further one would be made anew in every frame.</summary>
    const int MostSizes = 16;

    static readonly SKSamplingOptions Fine = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly List<(int Width, int Height, bool Round, SKImage Image)> _sizes = [];

    public Sprite(SKImage image, Vector2 size, string name = "") => (Image, Size, Name) = (image, size, name);

    public Sprite(SKImage image, float density = 2, string name = "")
        : this(image, new Vector2(image.Width, image.Height) / density, name) { }

    public SKImage Image { get; }
    public Vector2 Size { get; }
    public string Name { get; }

    /// <summary>The picture for a place of so many pixels; cut to a circle where asked for.</summary>
    internal SKImage For(float width, float height, bool round)
    {
        var (w, h) = ((int)MathF.Ceiling(width - 0.01f), (int)MathF.Ceiling(height - 0.01f));
        if (!round && (w >= Image.Width || h >= Image.Height) || w <= 0 || h <= 0)
            return Image;
        foreach (var size in _sizes)
            if (size.Width == w && size.Height == h && size.Round == round)
                return size.Image;
        if (_sizes.Count == MostSizes)
        {
            _sizes[0].Image.Dispose();
            _sizes.RemoveAt(0);
        }
        var made = Scale(w, h, round);
        _sizes.Add((w, h, round, made));
        return made;
    }

    SKImage Scale(int width, int height, bool round)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        if (round)
        {
            using var circle = new SKPathBuilder();
            circle.AddOval(SKRect.Create(width, height));
            using var path = circle.Detach();
            surface.Canvas.ClipPath(path, antialias: true);
        }
        DrawOnce(surface.Canvas, SKRect.Create(width, height), Fine);
        return surface.Snapshot();
    }

    /// <summary>For who keeps the result: the picture is unpacked for this alone, and not kept as well.</summary>
    public void DrawOnce(SKCanvas canvas, SKRect place, SKSamplingOptions sampling)
    {
        using var unpacked = Image.IsLazyGenerated ? Image.ToRasterImage(true) : null;
        canvas.DrawImage(unpacked ?? Image, place, sampling);
    }

    public void Dispose()
    {
        foreach (var size in _sizes)
            size.Image.Dispose();
        _sizes.Clear();
        Image.Dispose();
    }
}
