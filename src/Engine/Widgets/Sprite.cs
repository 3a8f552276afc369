using System.Numerics;
using System.Runtime.InteropServices;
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

    /// <summary>So many seconds after a picture was last on the screen its sizes go: over an evening all that there are come by once.</summary>
    const double Kept = 60, Between = 10;

    static readonly List<Sprite> Scaled = [];
    static double _tidied;

    static readonly SKSamplingOptions Fine = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly List<(int Width, int Height, bool Round, SKImage Image)> _sizes = [];

    public Sprite(SKImage image, Vector2 size, string name = "") => (Image, Pixels, Size, Name) = (image, new(image.Width, image.Height), size, name);

    public Sprite(SKImage image, float density = 2, string name = "")
        : this(image, new Vector2(image.Width, image.Height) / density, name) { }

    public SKImage Image { get; }
    public Vector2 Size { get; }
    public string Name { get; }
    internal SKSizeI Pixels { get; }

    /// <summary>When it was last on the screen. While nothing changes there it is not drawn.</summary>
    internal double Seen { get; set; }

    /// <summary>
    /// The picture for a place of so many pixels a unit; cut to a circle where asked for. It has a clear rim, and the place grows by it: so its
    /// edges come out soft wherever it stands, without the slow drawing of soft shapes.
    /// </summary>
    internal SKImage For(ref SKRect place, float pixels, bool round)
    {
        var (width, height) = (Fit(place.Width, Pixels.Width), Fit(place.Height, Pixels.Height));
        place.Inflate(place.Width / width, place.Height / height);
        Seen = Clock.Now;
        foreach (ref readonly var size in CollectionsMarshal.AsSpan(_sizes))
            if (size.Width == width && size.Height == height && size.Round == round)
                return size.Image;
        Tidy();
        if (_sizes.Count == 0)
            Scaled.Add(this);
        if (_sizes.Count == MostSizes)
        {
            _sizes[0].Image.Dispose();
            _sizes.RemoveAt(0);
        }
        var made = Scale(width, height, round);
        _sizes.Add((width, height, round, made));
        return made;

        int Fit(float units, int most) => Math.Clamp((int)MathF.Ceiling(units * pixels - 0.01f), 1, most);
    }

    SKImage Scale(int width, int height, bool round)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width + 2, height + 2));
        var inside = SKRect.Create(1, 1, width, height);
        if (round)
        {
            using var circle = new SKPathBuilder();
            circle.AddOval(inside);
            using var path = circle.Detach();
            surface.Canvas.ClipPath(path, antialias: true);
        }
        DrawOnce(surface.Canvas, inside, Fine);
        return surface.Snapshot();
    }

    /// <summary>For who keeps the result: the picture is unpacked for this alone, and not kept as well.</summary>
    public void DrawOnce(SKCanvas canvas, SKRect place, SKSamplingOptions sampling)
    {
        using var unpacked = Image.IsLazyGenerated ? Image.ToRasterImage(true) : null;
        canvas.DrawImage(unpacked ?? Image, place, sampling);
    }

    static void Tidy()
    {
        if (Math.Abs(Clock.Now - _tidied) < Between)
            return;
        _tidied = Clock.Now;
        for (var i = Scaled.Count - 1; i >= 0; i--)
            if (Clock.Now - Scaled[i].Seen > Kept)
                Scaled[i].Shrink();
    }

    /// <summary>Lets all sizes go that were made; they are made again when needed.</summary>
    public static void Forget()
    {
        while (Scaled is [.., var last])
            last.Shrink();
    }

    void Shrink()
    {
        foreach (var size in _sizes)
            size.Image.Dispose();
        _sizes.Clear();
        Scaled.Remove(this);
    }

    public void Dispose()
    {
        Shrink();
        Image.Dispose();
    }
}
