/*
 * Holds colour stops from 0 to 1 and turns them into a Skia shader fitted to a box. Colours come
 * in by conversion or as parsed text, and the variants are made as copies by `with`. Equality goes
 * by content, so two gradients built apart from the same stops are equal.
 */
using SkiaSharp;

namespace Velmora.Client;

/// <summary>Colours from top to bottom, or from the middle outwards.</summary>
public sealed record Gradient(params (float At, SKColor Colour)[] Stops)
{
    public bool Radial { get; init; }

    /// <summary>From left to right.</summary>
    public bool Sideways { get; init; }

    /// <summary>
    /// Written by hand because a record would compare the array by reference.
    /// </summary>
    public bool Equals(Gradient? other) => other is not null && Radial == other.Radial && Sideways == other.Sideways && Stops.AsSpan().SequenceEqual(other.Stops);
    /// <summary>
    /// Samples just the count and both ends, which equal gradients share; it needs at least one
    /// stop.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(Radial, Sideways, Stops.Length, Stops[0], Stops[^1]);

    public static implicit operator Gradient(SKColor colour) => new((0, colour), (1, colour));

    public static Gradient Down(params (float, string)[] stops) => new([.. stops.Select(s => (s.Item1, SKColor.Parse(s.Item2)))]);

    public static Gradient Round(params (float, string)[] stops) => Down(stops) with { Radial = true };

    /// <summary>The same, so much lighter.</summary>
    public Gradient Lighter(float part) => this with { Stops = [.. Stops.Select(s => (s.At, Mix(s.Colour, SKColors.White, part)))] };

    public Gradient WithOpacity(float opacity) =>
        this with { Stops = [.. Stops.Select(s => (s.At, s.Colour.WithAlpha((byte)(s.Colour.Alpha * opacity))))] };

    /// <summary>
    /// Part 0 gives a and 1 gives b, but the alpha stays that of a.
    /// </summary>
    public static SKColor Mix(SKColor a, SKColor b, float part) => new(
        (byte)(a.Red + (b.Red - a.Red) * part), (byte)(a.Green + (b.Green - a.Green) * part), (byte)(a.Blue + (b.Blue - a.Blue) * part), a.Alpha);

    /// <summary>
    /// Radial wins over Sideways. A box of 100 by 50 at the origin gets its centre at (50, 20) and
    /// radius 62.
    /// </summary>
    public SKShader Shader(SKRect box)
    {
        var colours = Array.ConvertAll(Stops, s => s.Colour);
        var places = Array.ConvertAll(Stops, s => s.At);
        return Radial
            ? SKShader.CreateRadialGradient(new(box.MidX, box.Top + box.Height * 0.4f), Math.Max(box.Width, box.Height) * 0.62f, colours, places, SKShaderTileMode.Clamp)
            : SKShader.CreateLinearGradient(new(box.Left, box.Top), Sideways ? new(box.Right, box.Top) : new(box.Left, box.Bottom), colours, places, SKShaderTileMode.Clamp);
    }
}
