using SkiaSharp;

namespace Velmora.Engine;

/// <summary>How a surface looks at any size: a gradient, its rim, its gloss and its shadow.</summary>
public abstract class Material
{
    /// <summary>Room for what is drawn outside the box, like a shadow.</summary>
    public virtual float Margin => 0;

    public abstract void Paint(SKCanvas canvas, SKRect box);
}

/// <summary>A surface of some material in the node's box. It is drawn once for each size and kept as a picture.</summary>
public sealed class Panel : Drawing
{
    readonly SKPaint _paint = new();
    Material? _material;
    Still? _still;

    public Panel(Material? material) => _material = material;

    public Material? Material
    {
        get => _material;
        set => Set(ref _material, value);
    }

    protected internal override SKRect Reach(SKRect box)
    {
        if (_material is not { Margin: var margin })
            return default;
        _still?.Seen = Clock.Now;
        return SKRect.Inflate(box, margin, margin);
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (_material is not { } material || box.Width < 0.5f || box.Height < 0.5f)
            return;
        _paint.Color = SKColors.White.WithAlpha((byte)(opacity * 255 + 0.5f));
        _still = Stills.Get(material, box);
        Lay(canvas, _still.Image, SKRect.Inflate(box, material.Margin, material.Margin), _paint);
    }

    protected internal override void Destroyed() => _paint.Dispose();
}

/// <summary>A surface that was drawn once.</summary>
sealed class Still(SKImage image)
{
    public readonly SKImage Image = image;

    /// <summary>When it was last on the screen. While nothing changes there it is not drawn.</summary>
    public double Seen;
}

/// <summary>
/// Surfaces as pictures, shared by all panels of the same material and size. They go a minute after they were last seen; when there are very
/// many, like those of a panel that grows, the least used go first.
/// </summary>
public static class Stills
{
    const long MostBytes = 96 << 20;
    const double Kept = 60;
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    static readonly Dictionary<(Material, int, int), Still> All = [];
    static long _bytes;
    static float _scale;

    /// <summary>Draws the material into the box.</summary>
    public static void Draw(SKCanvas canvas, Material material, SKRect box, SKPaint? paint = null) =>
        canvas.DrawImage(Get(material, box).Image, SKRect.Inflate(box, material.Margin, material.Margin), Smooth, paint);

    internal static Still Get(Material material, SKRect box)
    {
        if (_scale != Screen.Scale)
        {
            Forget();
            _scale = Screen.Scale;
        }
        var key = (material, (int)MathF.Ceiling(box.Width), (int)MathF.Ceiling(box.Height));
        if (!All.TryGetValue(key, out var still))
        {
            if (Arrival.Asks)
                return Ask(key, _scale);
            Keep(key, Make(key, _scale), _scale);
            still = All[key];
        }
        still.Seen = Clock.Now;
        return still;
    }

    static Still Ask((Material, int, int) key, float scale) => new(Arrival.Ask(key, () => Make(key, scale), image => Keep(key, image, scale)));

    static void Keep((Material, int, int) key, SKImage image, float scale)
    {
        if (scale != _scale || All.ContainsKey(key))
        {
            image.Dispose();
            return;
        }
        _bytes += image.Info.BytesSize64;
        if (_bytes > MostBytes)
            Drop(All.Where(static one => one.Value.Seen < Clock.Now).OrderBy(static one => one.Value.Seen), MostBytes / 2);
        All[key] = new(image) { Seen = Clock.Now };
    }

    /// <summary>Lets all of them go; they are drawn again when needed.</summary>
    public static void Forget()
    {
        foreach (var still in All.Values)
            still.Image.Dispose();
        All.Clear();
        _bytes = 0;
    }

    static SKImage Make((Material, int, int) key, float scale)
    {
        var (material, width, height) = key;
        var margin = material.Margin;
        var info = new SKImageInfo((int)MathF.Ceiling((width + 2 * margin) * scale), (int)MathF.Ceiling((height + 2 * margin) * scale));
        using var surface = SKSurface.Create(info);
        var canvas = surface.Canvas;
        canvas.Scale(info.Width / (width + 2 * margin), info.Height / (height + 2 * margin));
        canvas.Translate(margin, margin);
        material.Paint(canvas, SKRect.Create(width, height));
        return surface.Snapshot();
    }

    internal static void Tidy() => Drop(All.Where(static one => Clock.Now - one.Value.Seen > Kept));

    static void Drop(IEnumerable<KeyValuePair<(Material, int, int), Still>> stills, long untilBytes = 0)
    {
        foreach (var (key, still) in stills.ToArray())
        {
            if (_bytes < untilBytes)
                return;
            _bytes -= still.Image.Info.BytesSize64;
            still.Image.Dispose();
            All.Remove(key);
        }
    }
}
