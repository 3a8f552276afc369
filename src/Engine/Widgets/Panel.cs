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

    public Panel(Material? material) => _material = material;

    public Material? Material
    {
        get => _material;
        set => Set(ref _material, value);
    }

    protected internal override SKRect Reach(SKRect box) => _material is { Margin: var margin } ? SKRect.Inflate(box, margin, margin) : default;

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (_material is not { } material || box.Width < 0.5f || box.Height < 0.5f)
            return;
        _paint.Color = SKColors.White.WithAlpha((byte)(opacity * 255 + 0.5f));
        Stills.Draw(canvas, material, box, _paint);
    }

    protected internal override void Destroyed() => _paint.Dispose();
}

/// <summary>Surfaces as pictures, shared by all panels of the same material and size. The least used go first.</summary>
public static class Stills
{
    const long MostBytes = 96 << 20;
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    sealed class Still(SKImage image)
    {
        public readonly SKImage Image = image;
        public long Used;
    }

    static readonly Dictionary<(Material, int, int), Still> Kept = [];
    static long _bytes;
    static float _scale;

    /// <summary>Draws the material into the box.</summary>
    public static void Draw(SKCanvas canvas, Material material, SKRect box, SKPaint? paint = null)
    {
        if (_scale != Screen.Scale)
        {
            Forget();
            _scale = Screen.Scale;
        }
        var key = (material, (int)MathF.Ceiling(box.Width), (int)MathF.Ceiling(box.Height));
        if (!Kept.TryGetValue(key, out var still))
            Kept[key] = still = Make(material, key.Item2, key.Item3);
        still.Used = Clock.Frame;
        var margin = material.Margin;
        canvas.DrawImage(still.Image, new SKRect(box.Left - margin, box.Top - margin, box.Right + margin, box.Bottom + margin), Smooth, paint);
    }

    /// <summary>Lets all of them go; they are drawn again when needed.</summary>
    public static void Forget()
    {
        foreach (var still in Kept.Values)
            still.Image.Dispose();
        Kept.Clear();
        _bytes = 0;
    }

    static Still Make(Material material, int width, int height)
    {
        var margin = material.Margin;
        var info = new SKImageInfo((int)MathF.Ceiling((width + 2 * margin) * _scale), (int)MathF.Ceiling((height + 2 * margin) * _scale));
        using var surface = SKSurface.Create(info);
        var canvas = surface.Canvas;
        canvas.Scale(info.Width / (width + 2 * margin), info.Height / (height + 2 * margin));
        canvas.Translate(margin, margin);
        material.Paint(canvas, SKRect.Create(width, height));
        _bytes += info.BytesSize;
        if (_bytes > MostBytes)
            DropOldest();
        return new(surface.Snapshot());
    }

    static void DropOldest()
    {
        foreach (var (key, still) in Kept.OrderBy(static k => k.Value.Used).ToArray())
        {
            if (_bytes < MostBytes / 2 || still.Used >= Clock.Frame - 1)
                return;
            _bytes -= still.Image.Info.BytesSize;
            still.Image.Dispose();
            Kept.Remove(key);
        }
    }
}
