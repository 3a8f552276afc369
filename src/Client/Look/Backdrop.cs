using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Large pictures that never change, one over the other around the node's middle. They are unpacked and brought to the
/// window's size on another thread, and appear softly when that takes a while. A scene takes over those of the one before.
/// Backgrounds are drawn for 1600 x 900 units; where the window shows more than that, all of them grow together.
/// </summary>
public sealed partial class Backdrop(params Sprite?[] layers) : Drawing, IUpdate
{
    const float Width = 1600, Height = 900, FadeIn = 0.3f;

    static readonly SKSamplingOptions Fine = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    /// <param name="Place">In units from the node's middle, y down.</param>
    /// <param name="Size">What it was made for.</param>
    readonly record struct Fitted(SKImage Image, SKRect Place, Size Size)
    {
        public Fitted(SKBitmap pixels, SKRect place, Size size) : this(Shared(pixels), place, size) { }

        /// <summary>An image copies the pixels only if they may still change.</summary>
        static SKImage Shared(SKBitmap pixels)
        {
            pixels.SetImmutable();
            return SKImage.FromBitmap(pixels);
        }
    }

    /// <param name="Room">What a picture that moves has more than the window on each side, in units.</param>
    readonly record struct Size(Vector2 Screen, float Scale, float Growth, float Room);

    static readonly List<(Sprite?[] Layers, Fitted Fitted)> Spare = [];

    readonly SKPaint _paint = new();
    readonly CancellationTokenSource _gone = new();
    Fitted? _fitted;
    Size _size;
    Task<Fitted>? _making;
    Kept? _kept;
    double _since = double.NegativeInfinity;
    bool _missed;
    float _aside, _strength = 1;

    /// <summary>Moves slowly by so many units to both sides; the nearer a picture, the farther.</summary>
    public float Depth { get; init; }

    /// <summary>What is seen until the picture is there.</summary>
    public SKColor? Ground { get; init; }

    /// <summary>For what has a place and a size of its own, and does not grow with the backgrounds.</summary>
    public bool Fixed { get; init; }

    /// <summary>So many layers, from the back, grow with the window; what other things stand on keeps its size.</summary>
    public int Growing { get; init; } = int.MaxValue;

    static Backdrop() => Scene.Loaded += static _ =>
    {
        Routine.Start(Drop());

        static IEnumerable<Wait> Drop()
        {
            yield return Wait.FrameEnd;
            foreach (var (_, fitted) in Spare)
                fitted.Image.Dispose();
            Spare.Clear();
        }
    };

    /// <summary>How much larger than drawn backgrounds are, so that they fill the window.</summary>
    public static float Growth => MathF.Max(1, MathF.Max(Screen.Width / Width, Screen.Height / Height));

    /// <summary>The motion hangs on the clock alone, so that all layers and scenes keep step.</summary>
    public static float Swing(float depth)
    {
        var aside = depth * MathF.Sin((float)(Clock.Slow * 0.4 % Math.Tau));
        // Between two pixels it takes much longer.
        return WindowLoop.Window is { OnCard: true } ? aside : MathF.Round(aside * Screen.Scale) / Screen.Scale;
    }

    protected override void Created() => Update();

    /// <summary>Makes pictures ready, unseen, for the scene that comes next, so that it stands complete from its first moment.</summary>
    public static Wait Prepare(Node node, params Backdrop[] pictures)
    {
        var hidden = new Node("Ahead") { Opacity = 0 };
        foreach (var picture in pictures)
            hidden.Add(picture);
        node.Add(hidden);
        return Wait.Until(() => pictures.All(static p => p.Ready));
    }

    /// <summary>It can be seen.</summary>
    public bool Stands => _fitted is not null;

    // Without a window nobody sees it, and tests move the clock faster than any picture is made.
    bool Ready => _fitted is not null || _making is { IsCompleted: true } || !WindowLoop.Expected;

    public void Update()
    {
        Fit();
        if (_making is { IsCompleted: true })
        {
            if (_fitted is null && _missed)
                _since = Clock.Time;
            Take();
            Changed();
        }
        Set(ref _aside, Swing(MathF.Min(Depth, _size.Room)));
        Set(ref _strength, (float)Math.Clamp((Clock.Time - _since) / FadeIn, 0, 1));
    }

    void Take()
    {
        _fitted?.Image.Dispose();
        _fitted = _making!.GetAwaiter().GetResult();
        // That of the last start may be for another window.
        _size = _fitted.Value.Size;
        _making = null;
    }

    /// <summary>
    /// A picture that is taken without a window can't wait for the next frame, and is not made before. The window's very first one is
    /// waited for.
    /// </summary>
    Fitted? Now
    {
        get
        {
            if (_making is not null && !WindowLoop.HasBegun)
            {
                if (_making.Status is TaskStatus.Created)
                    _making.RunSynchronously();
                Take();
            }
            return _fitted;
        }
    }

    protected override SKRect Reach(SKRect box)
    {
        if (Now is not { } fitted)
            return box;
        var place = At(fitted);
        return Ground is null ? place : SKRect.Union(place, box);
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        var fitted = Now;
        if (Ground is { } ground && (fitted is null || _strength < 1))
        {
            _paint.Color = ground.WithAlpha((byte)(255 * opacity));
            canvas.DrawRect(box, _paint);
        }
        if (fitted is not { } made)
        {
            _missed = true;
            return;
        }
        _paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity * _strength));
        Lay(canvas, made.Image, At(made), _paint);
    }

    /// <summary>One that was made for a smaller window fills a larger one until its successor is there.</summary>
    SKRect At(in Fitted made)
    {
        var (place, grown) = (made.Place, Fixed ? 1 : MathF.Max(1, MathF.Max(Screen.Width / made.Size.Screen.X, Screen.Height / made.Size.Screen.Y)));
        return new(place.Left * grown + _aside, place.Top * grown, place.Right * grown + _aside, place.Bottom * grown);
    }

    void Fit()
    {
        var growth = Fixed ? 1 : Growth;
        var size = new Size(Screen.Size, Screen.Scale, growth, MathF.Min(Depth, (Width * growth - Screen.Width) / 2));
        if (_making is null && size != _size)
            Begin(size);
    }

    void Begin(Size size)
    {
        _size = size;
        var spare = Spare.FindIndex(s => s.Fitted.Size == size && s.Layers.AsSpan().SequenceEqual(layers));
        // Better one of another size than none, until its successor is there.
        if (spare < 0 && _fitted is null)
            spare = Spare.FindIndex(s => s.Layers.AsSpan().SequenceEqual(layers));
        if (spare >= 0)
        {
            _fitted?.Image.Dispose();
            _fitted = Spare[spare].Fitted;
            Spare.RemoveAt(spare);
        }
        if (_fitted?.Size == size)
            return;
        if (WindowLoop.Expected && !WindowLoop.HasBegun)
        {
            _kept ??= Kept.Of(layers);
            _making = new(() => _kept?.Read() ?? Compose(size), _gone.Token);
        }
        else
            _making = new(() => Compose(size), _gone.Token);
        if (WindowLoop.Expected)
            _making.Start(TaskScheduler.Default);
    }

    Fitted Compose(Size size)
    {
        var largest = layers.Aggregate(Vector2.One, (most, layer) => Vector2.Max(most, layer?.Size ?? default)) * size.Growth;
        var pixels = Vector2.Min(largest, size.Screen + new Vector2(2 * size.Room, 0)) * size.Scale;
        // Missing pictures are as good as one of a single pixel.
        var info = new SKImageInfo(Math.Max(1, (int)MathF.Round(pixels.X)), Math.Max(1, (int)MathF.Round(pixels.Y)), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        for (var i = 0; i < layers.Length; i++)
            if (layers[i] is { } layer)
            {
                _gone.Token.ThrowIfCancellationRequested();
                var scale = (i < Growing ? size.Growth : 1) * size.Scale;
                var (width, height) = (layer.Size.X * scale, layer.Size.Y * scale);
                layer.DrawOnce(surface.Canvas, SKRect.Create((info.Width - width) / 2, (info.Height - height) / 2, width, height), Fine);
            }

        // Empty rows need no drawing, and what has no hole is drawn much faster.
        using var drawn = surface.PeekPixels();
        var all = MemoryMarshal.Cast<byte, uint>(drawn.GetPixelSpan());
        var (from, to) = (0, info.Height);
        while (from < to - 1 && !Row(all, from).ContainsAnyExcept(0u))
            from++;
        while (to > from + 1 && !Row(all, to - 1).ContainsAnyExcept(0u))
            to--;
        var place = SKRect.Create(-info.Width / 2f / size.Scale, (from - info.Height / 2f) / size.Scale, info.Width / size.Scale, (to - from) / size.Scale);
        var alpha = all.ContainsAnyInRange(0u, 0xfeffffffu) ? SKAlphaType.Premul : SKAlphaType.Opaque;
        var bitmap = new SKBitmap(new SKImageInfo(info.Width, to - from, info.ColorType, alpha));
        drawn.GetPixelSpan()[(from * info.RowBytes)..(to * info.RowBytes)].CopyTo(bitmap.GetPixelSpan());
        var made = new Fitted(bitmap, place, size);
        if (_kept is { } kept)
            kept.Write(bitmap, place, size);
        else
            bitmap.Dispose();
        return made;

        ReadOnlySpan<uint> Row(ReadOnlySpan<uint> pixels, int row) => pixels.Slice(row * info.Width, info.Width);
    }

    protected override void Destroyed()
    {
        _gone.Cancel();
        if (_making is { IsCompletedSuccessfully: true })
            Take();
        if (_fitted is { } fitted)
            Spare.Add((layers, fitted));
        _paint.Dispose();
    }
}
