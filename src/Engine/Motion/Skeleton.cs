using System.Numerics;
using YamlDotNet.Serialization;
using YamlDotNet.Serialization.NamingConventions;

namespace Velmora.Engine;

/// <summary>How a figure is put together: parts that hang on parts, drawn in their order, and legs that reach from the hips to the feet.</summary>
public sealed class Skeleton
{
    static readonly IDeserializer Reader =
        new DeserializerBuilder().WithNamingConvention(UnderscoredNamingConvention.Instance).IgnoreUnmatchedProperties().Build();

    readonly Dictionary<string, int[]> _named = [];
    readonly Dictionary<string, Shape> _pictures = [];

    internal Part[] Parts { get; }
    internal Leg[] Legs { get; }

    /// <summary>The part that the shadow lies under; -1 for what has none.</summary>
    internal int Middle { get; } = -1;

    /// <summary>Reads the file of a figure.</summary>
    public static Skeleton Read(string yaml) => new(Reader.Deserialize<Written>(yaml));

    /// <summary>Loose parts without a figure, like the panels of a screen.</summary>
    public Skeleton(IEnumerable<string> parts)
        : this(new Written { Parts = parts.Distinct().ToDictionary(static name => name, static _ => new WrittenPart()) }) { }

    Skeleton(Written file)
    {
        var names = file.Parts.Keys.ToList();
        Parts = [.. file.Parts.Select(p => new Part(
            p.Key, p.Value.Of, p.Value.Picture ?? p.Key, p.Value.On is { } on ? names.IndexOf(on) : -1,
            p.Value.At is [var x, var y] ? new(x, y) : default,
            [0, 0, p.Value.Turn, p.Value.Wide, p.Value.High, p.Value.Fade],
            p.Value.Late is [var after, var swing, var fall] ? new(after, swing, fall) : null))];
        for (var i = 0; i < names.Count; i++)
            _named[names[i]] = [i];
        foreach (var (name, pair) in file.Pairs)
            _named[name] = [.. pair.Select(part => names.IndexOf(part))];
        Legs = [.. file.Legs.Select(l => new Leg(names.IndexOf(l.Pieces[0]), names.IndexOf(l.Pieces[1]), names.IndexOf(l.Pieces[2]), l.Lengths[0], l.Lengths[1], l.Bend))];
        if (file.Middle is { } middle)
            Middle = names.IndexOf(middle);
        foreach (var (name, shape) in file.Pictures)
            _pictures[name] = new(shape.Size[0], shape.Size[1], shape.Pivot[0], shape.Pivot[1]);
    }

    /// <summary>The part of that name, both of a pair, or none.</summary>
    public ReadOnlySpan<int> Named(string name) => _named.GetValueOrDefault(name);

    /// <summary>Sets like faces and hair share the shape of the part that they are for, left and right that of their kind.</summary>
    internal Shape ShapeOf(int part, string picture) =>
        _pictures.TryGetValue(picture, out var shape) || _pictures.TryGetValue(Parts[part].Name, out shape) ? shape
            : _pictures.GetValueOrDefault(picture.Split('_')[0]);

    /// <param name="On">The part that it hangs on, or -1.</param>
    /// <param name="Rest">The values of <see cref="Property"/> when nothing moves it.</param>
    internal sealed record Part(string Name, string? Of, string Picture, int On, Vector2 At, float[] Rest, Loose? Late);

    /// <summary>What hangs loose turns a moment after what it hangs on, and lifts when that falls.</summary>
    internal readonly record struct Loose(float After, float Swing, float Fall);

    internal readonly record struct Leg(int Upper, int Lower, int Foot, float UpperLength, float LowerLength, float Bend);

    /// <summary>A picture's size, and its pivot from the lower left corner.</summary>
    internal readonly record struct Shape(float Width, float Height, float PivotX, float PivotY);

    // ---- as it is written

    sealed class Written
    {
        public Dictionary<string, WrittenPart> Parts { get; set; } = [];
        public List<WrittenLeg> Legs { get; set; } = [];
        public string? Middle { get; set; }
        public Dictionary<string, string[]> Pairs { get; set; } = [];
        public Dictionary<string, WrittenShape> Pictures { get; set; } = [];
    }

    sealed class WrittenPart
    {
        public string? Of { get; set; }
        public string? Picture { get; set; }
        public string? On { get; set; }
        public float[]? At { get; set; }
        public float[]? Late { get; set; }
        public float Turn { get; set; }
        public float Wide { get; set; } = 1;
        public float High { get; set; } = 1;
        public float Fade { get; set; } = 1;
    }

    sealed class WrittenLeg
    {
        public string[] Pieces { get; set; } = [];
        public float[] Lengths { get; set; } = [];
        public float Bend { get; set; }
    }

    sealed class WrittenShape
    {
        public float[] Size { get; set; } = [];
        public float[] Pivot { get; set; } = [];
    }
}

/// <summary>What a timeline can change of a part, beside its picture.</summary>
enum Property { X, Y, Turn, Wide, High, Fade }
