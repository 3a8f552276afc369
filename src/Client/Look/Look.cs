/*
 * Builds the shared palette once, in layers: colours first, then gradients, then surfaces and text
 * styles that refer to them. Static initialisers run from top to bottom, so an entry must stand
 * below everything it reads; moved above, it would pick up a colour of zero or a null gradient
 * without a compile error. The methods make a new surface or style per call from the same parts.
 * The static constructor comes after the fields and registers the Burmese face.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The colours, materials and letters that all screens are made of.</summary>
public static class Look
{
    // Colours
    public static readonly SKColor White = SKColors.White;
    public static readonly SKColor Amount = new(0xff, 0xd7, 0x5e);
    /// <summary>
    /// The same value as Amount, copied when the class starts, so a change to Amount changes both.
    /// </summary>
    public static readonly SKColor GoldLight = Amount;
    public static readonly SKColor Quiet = new(0xe9, 0xe0, 0xff);
    public static readonly SKColor Quieter = new(0xd9, 0xcc, 0xff);
    public static readonly SKColor OnFelt = new(0xff, 0xe9, 0xa8);
    public static readonly SKColor OnGold = new(0x4a, 0x24, 0x08);
    /// <summary>
    /// Outlined uses this colour; Title and ButtonText set darker or redder ones of their own.
    /// </summary>
    public static readonly SKColor Outline = new(0x1a, 0x0b, 0x38);

    // Gradients, from top to bottom unless said
    public static readonly Gradient Room = Gradient.Round((0, "#3a2466"), (0.55f, "#1d1240"), (1, "#0c0720"));
    public static readonly Gradient Felt = Gradient.Round((0, "#1f8f6a"), (0.6f, "#0f6149"), (1, "#083a2d"));
    /// <summary>
    /// One instance serves as rim for plates, pills, toasts, windows, tiles and buttons, and as
    /// body for the chosen tab and the scroll handle, so a change here reaches them all.
    /// </summary>
    public static readonly Gradient Gold = Gradient.Down((0, "#fff0b8"), (0.35f, "#f2c14e"), (0.7f, "#c8861d"), (1, "#8a5310"));
    public static readonly Gradient PanelBody = Gradient.Down((0, "#36236b"), (1, "#1a1140"));
    /// <summary>
    /// The stop at 0.12 puts a quick change into the top eighth, which reads as a lit upper edge;
    /// the rest darkens slowly.
    /// </summary>
    public static readonly Gradient WindowBody = Gradient.Down((0, "#4a2f92"), (0.12f, "#3a2476"), (0.6f, "#2a1859"), (1, "#1c1043"));
    public static readonly Gradient Green = Gradient.Down((0, "#8ff09a"), (0.5f, "#2fb457"), (1, "#14703a"));
    public static readonly Gradient Blue = Gradient.Down((0, "#8fd2ff"), (0.5f, "#2b86e0"), (1, "#124a9a"));
    public static readonly Gradient Red = Gradient.Down((0, "#ff7a6b"), (0.5f, "#e0392f"), (1, "#9c1717"));
    public static readonly Gradient Violet = Gradient.Down((0, "#c9a2ff"), (0.5f, "#7a45d6"), (1, "#43208f"));
    public static readonly Gradient Plaque = Gradient.Down((0, "#f26a58"), (0.5f, "#c92a2c"), (1, "#7d1018"));
    public static readonly Gradient Off = Gradient.Down((0, "#6a6088"), (1, "#3f3763"));
    /// <summary>
    /// Eight digits put the alpha first: 8c is 140 of 255, about 55 percent white at the top, and
    /// 0d is 13, about 5 percent at the bottom.
    /// </summary>
    public static readonly Gradient Shine = Gradient.Down((0, "#8cffffff"), (1, "#0dffffff"));
    /// <summary>
    /// Both stops are equal, so this is a flat colour at d9, 217 of 255 or about 85 percent,
    /// written as text to carry its alpha.
    /// </summary>
    public static readonly Gradient Dark = Gradient.Down((0, "#d9160c36"), (1, "#d9160c36"));

    // For tiles
    public static readonly Gradient Jade = Gradient.Down((0, "#5fe08c"), (0.45f, "#1f9a58"), (1, "#0b4a34"));
    /// <summary>
    /// The tile colours from Jade to Amber share the stops 0, 0.45 and 1, so that tiles side by
    /// side shade at the same height.
    /// </summary>
    public static readonly Gradient Amethyst = Gradient.Down((0, "#a67cf0"), (0.45f, "#6a3cc8"), (1, "#331a78"));
    public static readonly Gradient Sapphire = Gradient.Down((0, "#5aa8f0"), (0.45f, "#2a62c4"), (1, "#16306e"));
    public static readonly Gradient Ruby = Gradient.Down((0, "#ff8f7a"), (0.45f, "#cf3040"), (1, "#6a1030"));
    public static readonly Gradient Rose = Gradient.Down((0, "#ff9ac0"), (0.45f, "#cf3f86"), (1, "#5e1450"));
    public static readonly Gradient Amber = Gradient.Down((0, "#ffcf6a"), (0.45f, "#d9822a"), (1, "#6e2f0c"));

    // Surfaces
    /// <summary>Behind a scene's pictures, until they are there.</summary>
    public static readonly Surface Sky = new() { Body = Room, Radius = 0 };
    /// <summary>Over everything that a pop-up covers.</summary>
    public static readonly Surface Veil = new() { Body = new SKColor(0x0a, 0x05, 0x20, 168), Radius = 0 };
    /// <summary>Name plates and small panels.</summary>
    public static readonly Surface Plate = new() { Body = PanelBody, Rim = Gold, RimWidth = 1.6f, Radius = 12, Shadow = 4, ShadowDown = 3 };
    /// <summary>Counters and pills.</summary>
    public static readonly Surface Pill = new() { Body = PanelBody, Rim = Gold, RimWidth = 1.6f, Radius = -0.5f, Shadow = 5 };
    /// <summary>A small dark note on a coloured tile.</summary>
    public static readonly Surface Tag = new() { Body = new SKColor(0x12, 0x0a, 0x2c, 184), Rim = new SKColor(0xff, 0xd7, 0x5e, 115), RimWidth = 1.2f, Radius = -0.5f };
    public static readonly Surface Toast = new() { Body = Gradient.Down((0, "#f0160c36"), (1, "#f0120a2c")), Rim = Gold, RimWidth = 2, Radius = -0.5f, Shadow = 5 };
    /// <summary>A row, a field, a tab that is not chosen.</summary>
    public static readonly Surface Field = new() { Body = Dark, Rim = new SKColor(0x8f, 0x6a, 0xd8, 153), RimWidth = 1.5f, Radius = 16 };
    /// <summary>
    /// Derived from Field, so that body and radius follow it; only glow and rim are given anew. It
    /// must stay below both Field and Gold.
    /// </summary>
    public static readonly Surface FieldFocused = Field.With(glow: new SKColor(0xff, 0xd7, 0x5e, 120), rim: Gold);
    /// <summary>
    /// Radius 16 matches Field, which a tab wears while it is not chosen, so its corners keep their
    /// shape when it changes.
    /// </summary>
    public static readonly Surface TabOn = new() { Body = Gold, Radius = 16, Gloss = 1, GlossHeight = 0.35f, Shadow = 4, ShadowDown = 3 };
    /// <summary>
    /// WindowLight relies on these numbers: it lies 6 inside the window, the rim's width, and
    /// rounds its clip by 28, which is 34 - 6. Change rim or radius here and that clip no longer
    /// meets the rim.
    /// </summary>
    public static readonly Surface Window = new() { Body = WindowBody, Rim = Gold, RimWidth = 6, Radius = 34, Hairline = 7, Shadow = 14, ShadowDown = 10 };
    /// <summary>The dark room for a list inside a window.</summary>
    public static readonly Surface Well = new() { Body = Gradient.Down((0, "#8c0e0726"), (1, "#660e0726")), Rim = new SKColor(0x8f, 0x6a, 0xd8, 70), RimWidth = 1.2f, Radius = 18 };
    /// <summary>
    /// The alpha b3 is 179 of 255, about 70 percent, so what lies behind a row shows through.
    /// </summary>
    public static readonly Surface Row = new() { Body = Gradient.Down((0, "#b3463089"), (1, "#b32c1c60")), Rim = new SKColor(0x8f, 0x6a, 0xd8, 110), RimWidth = 1.2f, Radius = 14 };
    public static readonly Surface ScrollTrack = new() { Body = Gradient.Down((0, "#cc0e0726"), (1, "#cc0e0726")), Radius = -0.5f };
    /// <summary>
    /// Radius 6 is half of the 12 that ScrollList gives the bar as its width, which makes the ends
    /// round.
    /// </summary>
    public static readonly Surface ScrollHandle = new() { Body = Gold, Radius = 6 };

    /// <summary>A coloured tile with a gold rim, for offers and games.</summary>
    public static Surface Tile(Gradient colour) => new() { Body = colour, Rim = Gold, RimWidth = 4, Radius = 22, Gloss = 0.45f, GlossHeight = 0.2f, Shadow = 5 };

    /// <summary>The body of a button with words on it.</summary>
    public static Surface Button(Gradient colour) => new() { Body = colour, Rim = Gold, RimWidth = 3, Radius = -0.32f, Gloss = 1, Shadow = 5 };

    // Letters
    /// <summary>The fonts of all languages but Burmese, and those of Burmese; see <see cref="Fonts"/>.</summary>
    public const string ThaiFace = "Fonts/TS-SOM-TUM-np", BurmeseFace = "Fonts/ZawgyiOne";

    /// <summary>
    /// The base of the other styles here. The colour is nullable because a default must be a
    /// constant, which White is not; null therefore stands for White.
    /// </summary>
    public static TextStyle Text(float size, int weight = 600, SKColor? colour = null) =>
        new() { Face = ThaiFace, Size = size, Weight = weight, Colour = colour ?? White };

    /// <summary>For texts on pictures and bright colours.</summary>
    public static TextStyle Outlined(float size, float width = 4, SKColor? colour = null) =>
        Text(size, 800, colour) with { Outline = width, OutlineColour = Outline };

    /// <summary>
    /// The first style made while the class starts: Text already reads White here, which works
    /// because the colours stand above.
    /// </summary>
    public static readonly TextStyle Title = Text(34, 800) with
    {
        Gradient = [new(0xff, 0xfb, 0xe0), new(0xff, 0xe0, 0x8a), new(0xf2, 0xb0, 0x3a)], Outline = 5, OutlineColour = new(0x5a, 0x0a, 0x10),
    };
    public static readonly TextStyle Message = Text(24, 600);
    public static readonly TextStyle Body = Text(20, 600, Quiet);
    public static readonly TextStyle Small = Text(16, 600, Quieter);
    public static readonly TextStyle Counter = Text(20, 800, Amount) with { EvenDigits = true };
    public static readonly TextStyle ToastText = Text(19, 700);
    public static readonly TextStyle SeatName = Text(14, 600);
    public static readonly TextStyle SeatChips = Text(15, 800, Amount);

    /// <summary>
    /// The outline is black at 77 of 255, about 30 percent, so it darkens whichever button colour
    /// lies under it.
    /// </summary>
    public static TextStyle ButtonText(float size) => Text(size, 800) with { Outline = 3, OutlineColour = new(0, 0, 0, 77) };

    /// <summary>
    /// Runs before the first use of a field or method here, but reading a constant such as
    /// BurmeseFace alone doesn't trigger it. Fonts.Standard must hold at least three entries, and
    /// they are passed in the order 2, 0, 1.
    /// </summary>
    static Look() => Fonts.Register(BurmeseFace, Fonts.Standard[2], Fonts.Standard[0], Fonts.Standard[1]);
}
