using SkiaSharp;

namespace Velmora.Engine;

public enum AlignX { Left, Centre, Right }

public enum AlignY { Top, Middle, Bottom }

/// <summary>How a text looks.</summary>
public sealed record TextStyle
{
    /// <summary>The key of the fonts, see <see cref="Fonts.Register"/>.</summary>
    public string Face { get; init; } = "";
    public float Size { get; init; } = 20;
    /// <summary>400 is regular, 800 is what most of the game uses.</summary>
    public int Weight { get; init; } = 800;
    public SKColor Colour { get; init; } = SKColors.White;
    /// <summary>Colours of the letters from top to bottom, instead of <see cref="Colour"/>.</summary>
    public SKColor[]? Gradient { get; init; }
    /// <summary>Where each colour of the gradient stands, from 0 to 1; null spaces them evenly.</summary>
    public float[]? GradientStops { get; init; }
    /// <summary>Width of the stroke behind the letters; half of it shows around them.</summary>
    public float Outline { get; init; }
    public SKColor OutlineColour { get; init; } = new(0x1a, 0x0b, 0x38);
    /// <summary>From line to line, in units of the size. With less than 1.5 the marks of two Thai lines can touch.</summary>
    public float LineHeight { get; init; } = 1.5f;
    public AlignX AlignX { get; init; } = AlignX.Centre;
    public AlignY AlignY { get; init; } = AlignY.Middle;
    /// <summary>All digits equally wide, so that a counter doesn't jump.</summary>
    public bool EvenDigits { get; init; }
}

/// <summary>The room that a text has; 0 means no limit.</summary>
/// <param name="Width">Longer lines wrap.</param>
/// <param name="Height">Looked at only when the size may shrink.</param>
/// <param name="Lines">The text ends with "…" where more lines would follow.</param>
/// <param name="MinSize">The text shrinks down to this size until it fits.</param>
public readonly record struct TextRoom(float Width = 0, float Height = 0, int Lines = 0, float MinSize = 0);
