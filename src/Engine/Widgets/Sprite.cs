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
    const double Kept = 60;

    static readonly List<Sprite> Users = [];

    static readonly SKSamplingOptions Fine = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <param name="Part">Where its image lies in it: empty edges are left away.</param>
    readonly record struct Scaled(int Width, int Height, bool Round, SKImage Image, SKRectI Part);

    readonly List<Scaled> _sizes = [];
    readonly Func<SKImage>? _open;
    SKImage? _image;

    public Sprite(SKImage image, Vector2 size, string name = "") => (_image, Pixels, Size, Name) = (image, new(image.Width, image.Height), size, name);

    public Sprite(SKImage image, float density = 2, string name = "")
        : this(image, new Vector2(image.Width, image.Height) / density, name) { }

    /// <summary>
    /// A picture in a file. It is opened for each use, on any thread: once unpacked, an open one holds on to its file and what unpacked it.
    /// </summary>
    public Sprite(Func<SKImage> open, string name, float density = 2)
    {
        using var image = open();
        (_open, Pixels, Size, Name) = (open, new(image.Width, image.Height), new Vector2(image.Width, image.Height) / density, name);
    }

    /// <summary>All its pixels, for who draws it in a way of his own.</summary>
    public SKImage Image => _image ??= _open!();
    public Vector2 Size { get; }
    public string Name { get; }
    internal SKSizeI Pixels { get; }

    /// <summary>When it was last on the screen. While nothing changes there it is not drawn.</summary>
    internal double Seen { get; set; }

    /// <summary>
    /// The picture for a place of so many pixels a unit; cut to a circle where asked for. The place becomes that of its part which is not empty,
    /// with a clear rim: so its edges come out soft wherever it stands, without the slow drawing of soft shapes.
    /// </summary>
    internal SKImage For(ref SKRect place, float pixels, bool round)
    {
        var (width, height) = (Fit(place.Width, Pixels.Width), Fit(place.Height, Pixels.Height));
        Seen = Clock.Now;
        var at = Find(width, height, round);
        if (at < 0)
        {
            // One without a file may be disposed of while another thread is at it.
            if (Arrival.Asks && _open is not null)
                return Ask(width, height, round);
            Keep(Scale(width, height, round));
            at = _sizes.Count - 1;
        }
        return Take(CollectionsMarshal.AsSpan(_sizes)[at], ref place);

        int Fit(float units, int most) => Math.Clamp((int)MathF.Ceiling(units * pixels - 0.01f), 1, most);
    }

    int Find(int width, int height, bool round)
    {
        var sizes = CollectionsMarshal.AsSpan(_sizes);
        for (var i = 0; i < sizes.Length; i++)
            if (sizes[i].Width == width && sizes[i].Height == height && sizes[i].Round == round)
                return i;
        return -1;
    }

    SKImage Ask(int width, int height, bool round) => Arrival.Ask((this, width, height, round), () => Scale(width, height, round), Keep);

    void Keep(Scaled made)
    {
        if (Find(made.Width, made.Height, made.Round) >= 0)
        {
            made.Image.Dispose();
            return;
        }
        if (_sizes.Count == 0)
            Users.Add(this);
        if (_sizes.Count == MostSizes)
        {
            _sizes[0].Image.Dispose();
            _sizes.RemoveAt(0);
        }
        _sizes.Add(made);
    }

    static SKImage Take(in Scaled size, ref SKRect place)
    {
        var (x, y) = (place.Width / size.Width, place.Height / size.Height);
        place = new(place.Left + x * size.Part.Left, place.Top + y * size.Part.Top, place.Left + x * size.Part.Right, place.Top + y * size.Part.Bottom);
        return size.Image;
    }

    Scaled Scale(int width, int height, bool round)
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
        var part = Drawn(surface);
        var image = surface.Snapshot(part);
        part.Offset(-1, -1);
        return new(width, height, round, image, part);
    }

    /// <summary>The part that is not empty, and one pixel around it.</summary>
    static SKRectI Drawn(SKSurface surface)
    {
        using var drawn = surface.PeekPixels();
        var (width, height) = (drawn.Width, drawn.Height);
        var pixels = MemoryMarshal.Cast<byte, uint>(drawn.GetPixelSpan());
        var (left, top, right, bottom) = (width, height, 0, 0);
        for (var y = 0; y < height; y++)
        {
            var row = pixels.Slice(y * width, width);
            if (row.IndexOfAnyExcept(0u) is >= 0 and var first)
                (left, top, right, bottom) = (Math.Min(left, first), Math.Min(top, y), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1), y + 1);
        }
        return left < right ? new(left - 1, top - 1, right + 1, bottom + 1) : new(0, 0, 1, 1);
    }

    /// <summary>For who keeps the result: the picture is unpacked for this alone.</summary>
    public void DrawOnce(SKCanvas canvas, SKRect place, SKSamplingOptions sampling)
    {
        using var file = _open?.Invoke();
        using var unpacked = file?.ToRasterImage(true);
        canvas.DrawImage(unpacked ?? Image, place, sampling);
    }

    internal static void Tidy()
    {
        for (var i = Users.Count - 1; i >= 0; i--)
            if (Clock.Now - Users[i].Seen > Kept)
                Users[i].Shrink();
    }

    /// <summary>Lets all sizes go that were made; they are made again when needed.</summary>
    public static void Forget()
    {
        while (Users is [.., var last])
            last.Shrink();
    }

    void Shrink()
    {
        foreach (var size in _sizes)
            size.Image.Dispose();
        _sizes.Clear();
        Users.Remove(this);
    }

    public void Dispose()
    {
        Shrink();
        _image?.Dispose();
    }
}
