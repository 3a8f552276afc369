using HarfBuzzSharp;
using ICU4N;
using ICU4N.Globalization;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Velmora.Engine;

/// <summary>
/// Fonts by key: those that a published program brings, else the system's. A key stands for several families, because no
/// single one holds Latin, Thai and Burmese; each character is drawn with the first family that has it.
/// </summary>
public static class Fonts
{
    /// <summary>The families behind every key that has none of its own. "A|B" means A, or B where A isn't installed.</summary>
    public static readonly string[] Standard =
    [
        "Noto Sans|Segoe UI|Helvetica Neue",
        "Noto Sans Thai|Leelawadee UI|Thonburi",
        "Noto Sans Myanmar|Myanmar Text|Myanmar Sangam MN",
    ];

    static readonly string[] Emoji = ["Noto Color Emoji", "Segoe UI Emoji", "Apple Color Emoji"];

    static readonly Dictionary<string, string[]> Families = [];
    static readonly Dictionary<(string Key, int Weight), FaceSet> Sets = [];
    static readonly Dictionary<(string Family, int Weight), Face?> Faces = [];
    static readonly Dictionary<string, Face?> Files = [];
    static readonly Dictionary<nint, Face> ByTypeface = [];
    static readonly Dictionary<(int Character, int Weight), Face?> Strays = [];

    /// <summary>What a published program brings: FAMILY-Regular.ttf and FAMILY-Bold.ttf, without spaces.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "fonts");

    /// <summary>Fonts and the scratch memory of the layouts are used by one thread at a time.</summary>
    internal static readonly Lock Gate = new();

    public static void Register(string key, params string[] families)
    {
        lock (Gate)
        {
            Families[key] = families;
            Sets.Clear();
        }
    }

    /// <summary>
    /// Reads the fonts and dictionaries on another thread, and says in the log what is missing. Without it the first texts take
    /// half a second.
    /// </summary>
    public static Task Prepare() => Task.Run(() =>
    {
        foreach (var weight in (int[])[600, 800])
            lock (Gate)
                Get("", weight);
        TextBreaks.Lines("ภาษาไทย မြန်မာ", []);
        if (Missing() is { } advice)
            Log.Warning(advice);
    });

    /// <summary>What to tell the player when a needed font isn't installed, or null.</summary>
    public static string? Missing()
    {
        lock (Gate)
        {
            var missing = Families.Values.Append(Standard).SelectMany(set => set).Distinct()
                .Where(choice => choice.Split('|').All(family => Find(family, 600) == null))
                .Select(choice => choice.Split('|')[0]).Distinct().ToArray();
            return missing.Length == 0 ? null
                : $"Please install the font{(missing.Length > 1 ? "s" : "")} {string.Join(", ", missing)}"
                  + (OperatingSystem.IsLinux() ? " (on Debian and Ubuntu: sudo apt install fonts-noto-core)." : ".");
        }
    }

    internal static FaceSet Get(string key, int weight)
    {
        if (Sets.TryGetValue((key, weight), out var set))
            return set;
        var families = Families.GetValueOrDefault(key, Standard);
        var faces = Choose(weight);
        // A family may stop at bold where its neighbour goes on to black: all take the weight that the lightest one has.
        if (faces.Length > 0 && faces.Min(face => face.Weight) is var common && common < weight)
            faces = Choose(common);
        return Sets[(key, weight)] = new FaceSet(faces, weight);

        Face[] Choose(int wanted) =>
            [.. families.Select(choice => choice.Split('|').Select(family => Find(family, wanted)).FirstOrDefault(face => face != null)).OfType<Face>()];
    }

    /// <summary>A font for a character that no family of the set has; null means that it isn't drawn.</summary>
    internal static Face? Stray(int character, int weight)
    {
        if (Strays.TryGetValue((character, weight), out var face))
            return face;
        if (UChar.HasBinaryProperty(character, UProperty.Emoji_Presentation))
            face = OfEmoji(character);
        if (face == null && SKFontManager.Default.MatchCharacter(null, Normal(weight), null, character) is { } typeface)
            face = Open(typeface);
        return Strays[(character, weight)] = face?.Has(character) == true ? face : null;
    }

    internal static Face? OfEmoji(int character) => Emoji.Select(static family => Find(family, 400)).FirstOrDefault(emoji => emoji?.Has(character) == true);

    static Face? Find(string family, int weight)
    {
        if (!Faces.TryGetValue((family, weight), out var face))
            Faces[(family, weight)] = face = Brought(family, weight)
                ?? (SKFontManager.Default.MatchFamily(family, Normal(weight)) is { } typeface ? Open(typeface) : null);
        return face;
    }

    static Face? Brought(string family, int weight)
    {
        var file = Path.Combine(Folder, $"{family.Replace(" ", "")}-{(weight > 500 ? "Bold" : "Regular")}.ttf");
        if (!Files.TryGetValue(file, out var face))
            Files[file] = face = File.Exists(file) ? Open(SKTypeface.FromFile(file)) : weight > 500 ? Brought(family, 400) : null;
        return face;
    }

    static Face Open(SKTypeface typeface)
    {
        if (!ByTypeface.TryGetValue(typeface.Handle, out var face))
            ByTypeface[typeface.Handle] = face = new Face(typeface);
        return face;
    }

    static SKFontStyle Normal(int weight) => new(weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
}

/// <summary>The fonts of one key and weight, in the order in which they are asked for a character.</summary>
sealed class FaceSet(Face[] faces, int weight)
{
    /// <summary>Height of a capital letter in units of the font size. Half of it is where a line has its visual middle.</summary>
    public readonly float CapHeight = faces.Length > 0 ? faces[0].CapHeight : 0.7f;

    /// <param name="asEmoji">In colours, if there are any.</param>
    public Face? For(int character, bool asEmoji = false)
    {
        if (asEmoji && Fonts.OfEmoji(character) is { } emoji)
            return emoji;
        foreach (var face in faces)
            if (face.Has(character))
                return face;
        return Fonts.Stray(character, weight);
    }
}

/// <summary>One font, for shaping and for drawing. Measures are in units of the font size.</summary>
sealed class Face
{
    public readonly SKFont Font;
    public readonly int Weight;
    public readonly float CapHeight;
    public readonly float DigitWidth;
    /// <summary>Emoji bring their own colours and take no outline.</summary>
    public readonly bool Coloured;

    readonly HarfBuzzSharp.Font _shaper;
    readonly float _unit;

    public Face(SKTypeface typeface)
    {
        Weight = typeface.FontWeight;
        // Nothing snaps to pixels: a text keeps its proportions at every size and moves smoothly.
        Font = new SKFont(typeface, 1000) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
        CapHeight = Font.Metrics.CapHeight / 1000;

        using var blob = typeface.OpenStream(out var index).ToHarfBuzzBlob();
        using var face = new HarfBuzzSharp.Face(blob, index);
        Coloured = face.HasColorPng || face.HasColorLayers || face.HasColorSvg;
        _unit = 1f / face.UnitsPerEm;
        _shaper = new HarfBuzzSharp.Font(face);
        _shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        _shaper.SetFunctionsOpenType();
        if (typeface.VariationDesignPosition is { Length: > 0 } position)
            _shaper.SetVariations(Array.ConvertAll(position, axis => new Variation { Tag = (uint)axis.Axis, Value = axis.Value }));
        for (var digit = '0'; digit <= '9'; digit++)
            if (_shaper.TryGetNominalGlyph(digit, out var glyph))
                DigitWidth = Math.Max(DigitWidth, _shaper.GetHorizontalGlyphAdvance(glyph) * _unit);
    }

    /// <summary>A weight that isn't installed is drawn: by so much each stroke is thicker, in units of the font size.</summary>
    public float Thicker(int weight) => Coloured ? 0 : Math.Max(0, weight - Weight) * 0.0002f;

    public bool Has(int character) => _shaper.TryGetNominalGlyph(character, out _);

    public void Shape(HarfBuzzSharp.Buffer buffer) => _shaper.Shape(buffer);

    public float Scale(int units) => units * _unit;

    /// <summary>The box that a glyph's ink fills, y downwards from the baseline.</summary>
    public SKRect Ink(uint glyph) => _shaper.TryGetGlyphExtents(glyph, out var e)
        ? new SKRect(e.XBearing * _unit, -e.YBearing * _unit, (e.XBearing + e.Width) * _unit, -(e.YBearing + e.Height) * _unit)
        : SKRect.Empty;
}
