using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A soft light without an edge, for a panel that lies under a thing.</summary>
/// <param name="y">How far down its middle lies, as a part of the height.</param>
public sealed class SoftLight(SKColor colour, float strength, float y = 0.5f) : Material
{
    public override void Paint(SKCanvas canvas, SKRect box)
    {
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Save();
        canvas.ClipRect(box);
        WareGround.Spot(canvas, paint, new(box.MidX, box.Top + box.Height * y), box.Width / 2, box.Height * Math.Min(y, 1 - y), colour, strength);
        canvas.Restore();
    }
}

/// <summary>Rays and a soft light on a window's body, behind what it is about. They end at the rim: for <see cref="WindowFrame.Ground"/>.</summary>
/// <param name="width">Of the light, from its middle; <paramref name="x"/> and <paramref name="y"/> lead there from that of the window, y upwards.</param>
public sealed class WindowLight(SKColor colour, float width, float height, float x = 0, float y = 0, float strength = 0.5f, int rays = 22, float rayStrength = 0.07f) : Material
{
    static readonly SKColor Ray = new(0xff, 0xf0, 0xd0);

    public Node Make() => new("Light", Place.Inset(6, 6, 6, 6)) { new Panel(this) };

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        using var inside = new SKRoundRect(box, 28);
        using var paint = new SKPaint { IsAntialias = true };
        var middle = new SKPoint(box.MidX + x, box.MidY - y);
        canvas.Save();
        canvas.ClipRoundRect(inside, antialias: true);
        WareGround.Spot(canvas, paint, middle, width, height, colour, strength);
        paint.Color = Ray.WithAlpha((byte)(255 * rayStrength));
        WareGround.Rays(canvas, paint, middle, rays, 0.13f, box.Width + box.Height);
        canvas.Restore();
    }
}

/// <summary>Over a lobby that a window covers: dark, with a violet light behind the window.</summary>
public sealed class WindowVeil : Material
{
    public static readonly WindowVeil Instance = new();

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        using var paint = new SKPaint { IsAntialias = true };
        Look.Veil.Paint(canvas, box);
        WareGround.Spot(canvas, paint, new(box.MidX, box.MidY + 20), 760, 460, new(0x8a, 0x4f, 0xe8), 0.34f);
    }
}

/// <summary>Golden rays behind something that was won.</summary>
/// <param name="turning">By so many degrees a second, to the left.</param>
public sealed class SunRays(float turning = 0) : Component
{
    protected override void Attached()
    {
        Node.Add(new Picture(Resources.Sprite("UI/effect/win_sunburst")));
        if (turning != 0)
            Node.Add(new Life((node, t) => node.Rotation = -t * turning));
    }
}

/// <summary>A band of light that crosses a button, or the bright parts of a picture, every four seconds.</summary>
public sealed class Shine(Sprite? shape = null, float delay = 0) : Drawing, IUpdate
{
    const double Every = 4;
    const float Crossing = 0.9f, Slant = 0.35f;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    static readonly SKColor[] Light = [SKColors.Transparent, SKColors.White.WithAlpha(150), SKColors.Transparent];
    static readonly SKColor[] StrongLight = [SKColors.Transparent, SKColors.White.WithAlpha(230), SKColors.Transparent];

    readonly SKPaint _paint = new() { IsAntialias = true };
    SKImage? _bright;
    float _way = 2;

    /// <summary>0 to 1 while it crosses, beyond that otherwise. A button that is off has no light.</summary>
    public void Update() => Set(ref _way, WindowLoop.Resting || Node.GetAbove<Button>() is { Enabled: false } ? 2 : MathF.Min((float)((Clock.Time + Every - delay) % Every) / Crossing, 2));

    protected override SKRect Reach(SKRect box) => _way > 1 ? default : SKRect.Intersect(Band(box), box);

    SKRect Band(SKRect box)
    {
        var (width, lean) = (box.Height * 0.55f, box.Height * Slant);
        var left = box.Left - width - lean + (box.Width + 2 * (width + lean)) * _way;
        return new(left - lean / 2, box.Top, left + width + lean / 2, box.Bottom);
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (_way > 1)
            return;
        var band = Band(box);
        var lean = box.Height * Slant;
        var leaning = SKMatrix.Concat(SKMatrix.CreateTranslation(band.Left + lean / 2, box.MidY), SKMatrix.CreateSkew(-Slant, 0));
        using var light = SKShader.CreateLinearGradient(default, new(band.Width - lean, 0), shape is null ? Light : StrongLight, null, SKShaderTileMode.Clamp, leaning);
        _paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity));
        if (shape is null)
        {
            canvas.Save();
            box.Inflate(-3, -3);
            using var inside = new SKRoundRect(box, box.Height * 0.3f);
            canvas.ClipRoundRect(inside, antialias: true);
            _paint.Shader = light;
            canvas.DrawRect(band, _paint);
            canvas.Restore();
            return;
        }
        _bright ??= Brightness(shape);
        using var bright = _bright.ToShader(SKShaderTileMode.Decal, SKShaderTileMode.Decal, Smooth,
            SKMatrix.Concat(SKMatrix.CreateTranslation(box.Left, box.Top), SKMatrix.CreateScale(box.Width / _bright.Width, box.Height / _bright.Height)));
        using var both = SKShader.CreateCompose(light, bright, SKBlendMode.DstIn);
        _paint.Shader = both;
        canvas.DrawRect(SKRect.Intersect(band, box), _paint);
    }

    /// <summary>A picture takes the light where it is bright, like gold; its dark rim stays dark.</summary>
    static SKImage Brightness(Sprite shape)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)shape.Size.X, (int)shape.Size.Y));
        using var filter = SKColorFilter.CreateLumaColor();
        using var paint = new SKPaint { ColorFilter = filter };
        surface.Canvas.DrawImage(shape.Image, SKRect.Create(surface.Canvas.DeviceClipBounds.Size), Smooth, paint);
        return surface.Snapshot();
    }

    protected override void Destroyed()
    {
        _bright?.Dispose();
        _paint.Dispose();
    }
}

/// <summary>A light that swells and fades.</summary>
public sealed class Breathing : Component, IUpdate
{
    public void Update() => Node.Opacity = 0.7f + 0.3f * MathF.Sin((float)(Clock.Slow * 2.2 % Math.Tau));
}
