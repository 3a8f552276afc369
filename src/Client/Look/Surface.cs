/*
 * Paints a rounded box from a set of fixed values and serves as a value that can be compared.
 * Paint works from back to front: glow or shadow, rim, body, gloss, hairline, with one SKPaint
 * passed through all the steps, so each step clears the shader or mask filter it has set. The rim
 * narrows the box and radius that the later steps use. Equality and hash both come from the Looks
 * tuple, so a new property that changes the picture belongs there and in With as well.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// A rounded surface with all that makes it look made: rim, body, gloss, hairline, shadow or glow. Two that look the same are equal, and
/// share their picture.
/// </summary>
public sealed class Surface : Material
{
    public required Gradient Body { get; init; }
    public Gradient? Rim { get; init; }
    /// <summary>
    /// Counts only when Rim is set; without one the body fills the whole box.
    /// </summary>
    public float RimWidth { get; init; } = 3;

    /// <summary>In units; negative: as a part of the height, −0.5 is fully round.</summary>
    public float Radius { get; init; } = 12;

    /// <summary>Strength of the white band over the top.</summary>
    public float Gloss { get; init; }
    public float GlossHeight { get; init; } = 0.38f;

    /// <summary>A thin gold line so far inside the rim.</summary>
    public float Hairline { get; init; }

    public float Shadow { get; init; }
    public float ShadowDown { get; init; } = 5;

    /// <summary>"Look here": a soft light all around instead of the shadow.</summary>
    public SKColor? Glow { get; init; }

    /// <summary>
    /// Room the blur needs outside the box, taken as three sigmas: a glow has 2 + 3 * 8 = 26, a
    /// shadow of 5 moved down by 5 has 20. Change it together with the blurs in Paint.
    /// </summary>
    public override float Margin => Glow is not null ? 26 : Shadow > 0 ? Shadow * 3 + ShadowDown : 1;

    /// <summary>The same, changed a little.</summary>
    public Surface With(Gradient? body = null, SKColor? glow = null, float? gloss = null, float? shadow = null, Gradient? rim = null) => new()
    {
        Body = body ?? Body, Rim = rim ?? Rim, RimWidth = RimWidth, Radius = Radius, Gloss = gloss ?? Gloss, GlossHeight = GlossHeight,
        Hairline = Hairline, Shadow = shadow ?? Shadow, ShadowDown = ShadowDown, Glow = glow ?? Glow,
    };

    /// <summary>
    /// 0 means not yet computed. Keeping the hash is sound because the properties can only be set
    /// at initialisation.
    /// </summary>
    int _hash;

    public override bool Equals(object? other) => ReferenceEquals(this, other) || other is Surface surface && Looks.Equals(surface.Looks);
    public override int GetHashCode() => _hash != 0 ? _hash : _hash = Looks.GetHashCode();

    (Gradient, Gradient?, float, float, float, float, float, float, float, SKColor?) Looks =>
        (Body, Rim, RimWidth, Radius, Gloss, GlossHeight, Hairline, Shadow, ShadowDown, Glow);

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        // A negative radius scales with the height: -0.5 in a box 40 high gives 20. The cap at
        // half the shorter side holds for both kinds.
        var radius = Math.Min(Radius < 0 ? -Radius * box.Height : Radius, Math.Min(box.Width, box.Height) / 2);
        using var paint = new SKPaint { IsAntialias = true };
        if (Glow is { } glow)
        {
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 8);
            paint.MaskFilter = blur;
            paint.Color = glow;
            canvas.DrawRoundRect(Grown(box, 2), radius + 2, radius + 2, paint);
            paint.MaskFilter = null;
        }
        else if (Shadow > 0)
        {
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Shadow);
            paint.MaskFilter = blur;
            paint.Color = new SKColor(0, 0, 0, 140);
            var below = box;
            below.Offset(0, ShadowDown);
            canvas.DrawRoundRect(below, radius, radius, paint);
            paint.MaskFilter = null;
        }

        var inner = box;
        if (Rim is { } rim)
        {
            inner = Grown(box, -RimWidth);
            // A rim as thick as the radius or thicker would otherwise leave zero or less.
            var innerRadius = Math.Max(1, radius - RimWidth);
            // One translucent stop is enough to need the ring; an opaque body simply covers the
            // middle of a filled rim.
            if (Array.Exists(Body.Stops, static s => s.Colour.Alpha < 255))
                Ring(canvas, paint, rim, box, radius, inner, innerRadius);
            else
                Fill(canvas, paint, rim, box, radius);
            radius = innerRadius;
        }
        Fill(canvas, paint, Body, inner, radius);
        if (Gloss > 0)
        {
            // With a box 60 high, a rim of 3 and a radius of 12, side is 5, the band starts 3
            // below the inner edge, and its corners get 9 - 3 = 6.
            var side = Math.Min(5, inner.Height * 0.1f);
            var band = new SKRect(inner.Left + side, inner.Top + side * 0.6f, inner.Right - side, inner.Top + side * 0.6f + box.Height * GlossHeight);
            var round = Math.Min(band.Height / 2, Math.Max(1, radius - side * 0.6f));
            Fill(canvas, paint, Look.Shine.WithOpacity(Gloss), band, round);
        }
        if (Hairline > 0)
        {
            // The paint stays on stroke from here, so any fill has to come before this.
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = 1.4f;
            paint.Color = Look.GoldLight.WithAlpha(71);
            canvas.DrawRoundRect(Grown(inner, -Hairline), radius - Hairline, radius - Hairline, paint);
        }
    }

    static void Fill(SKCanvas canvas, SKPaint paint, Gradient gradient, SKRect box, float radius)
    {
        using var shader = gradient.Shader(box);
        paint.Shader = shader;
        // The shader gives the colours, but the paint's alpha still multiplies them; opaque black
        // undoes the shadow's 140.
        paint.Color = SKColors.Black;
        canvas.DrawRoundRect(box, radius, radius, paint);
        paint.Shader = null;
    }

    /// <summary>Only the rim: a body that lets light through would show its colour.</summary>
    static void Ring(SKCanvas canvas, SKPaint paint, Gradient gradient, SKRect box, float radius, SKRect inner, float innerRadius)
    {
        using var shader = gradient.Shader(box);
        using var outside = new SKRoundRect(box, radius);
        using var inside = new SKRoundRect(inner, innerRadius);
        paint.Shader = shader;
        paint.Color = SKColors.Black;
        canvas.DrawRoundRectDifference(outside, inside, paint);
        paint.Shader = null;
    }

    static SKRect Grown(SKRect box, float by)
    {
        // SKRect is a struct, so the caller's box stays as it was; a negative value shrinks.
        box.Inflate(by, by);
        return box;
    }
}
