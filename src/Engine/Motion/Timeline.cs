using YamlDotNet.Serialization;
using YamlDotNet.Serialization.NamingConventions;

namespace Velmora.Engine;

/// <summary>Something that happens beside a motion, measured from whoever plays it: a sound, an effect, or a blow that lands.</summary>
/// <param name="Hp">What the blow takes, where the motion decides that.</param>
public readonly record struct Cue(float At, float X, float Y, string? Sound, string? Effect, bool Blow, int Hp = 0);

/// <summary>A motion that was written down: who moves what, when and how. One figure plays it, or two against each other.</summary>
public sealed class Timeline
{
    static readonly IDeserializer Reader =
        new DeserializerBuilder().WithNamingConvention(UnderscoredNamingConvention.Instance).IgnoreUnmatchedProperties().Build();

    readonly Dictionary<string, List<Dictionary<string, object>>> _rows;
    readonly Dictionary<(string, Skeleton), Movement> _movements = [];
    Skeleton? _loose;

    Timeline(string name, Written line)
    {
        (Name, Length, Loop) = (name, line.Length, line.Loop);
        _rows = new() { ["self"] = line.Self, ["attacker"] = line.Attacker, ["victim"] = line.Victim };
        Cues = [.. line.Hit.Select((h, i) => new Cue(h[0], h[1], h[2], null, null, true, i < line.Hp.Length ? line.Hp[i] : 0))
            .Concat(line.Cues.Select(static c => new Cue(c.At, c.X, c.Y, c.Sound, c.Effect, false))).OrderBy(static c => c.At)];
    }

    /// <summary>Reads a file of timelines, by name.</summary>
    public static IReadOnlyDictionary<string, Timeline> ReadAll(string yaml) =>
        Reader.Deserialize<Dictionary<string, Written>>(yaml).ToDictionary(static l => l.Key, static l => new Timeline(l.Key, l.Value));

    public string Name { get; }
    public float Length { get; }

    /// <summary>Goes round; else the last frame stays.</summary>
    public bool Loop { get; }

    /// <summary>In the order in which they are due; blows are among them.</summary>
    public IReadOnlyList<Cue> Cues { get; }

    /// <summary>Written for an attacker and a victim.</summary>
    public bool ForTwo => _rows["attacker"].Count > 0;

    /// <summary>What one of them does: "self", "attacker" or "victim".</summary>
    public Movement For(string who, Skeleton skeleton)
    {
        if (!_movements.TryGetValue((who, skeleton), out var movement))
            _movements[(who, skeleton)] = movement = new(_rows[who], skeleton);
        return movement;
    }

    /// <summary>The parts that it names, for a motion of panels.</summary>
    public Skeleton Loose => _loose ??= new(_rows["self"].SelectMany(static row => row).Where(static cell => cell.Value is Dictionary<object, object>).Select(static cell => cell.Key));

    sealed class Written
    {
        public float Length { get; set; }
        public bool Loop { get; set; }
        public List<float[]> Hit { get; set; } = [];
        public int[] Hp { get; set; } = [];
        public List<WrittenCue> Cues { get; set; } = [];
        public List<Dictionary<string, object>> Self { get; set; } = [];
        public List<Dictionary<string, object>> Attacker { get; set; } = [];
        public List<Dictionary<string, object>> Victim { get; set; } = [];
    }

    sealed class WrittenCue
    {
        public float At { get; set; }
        public float X { get; set; }
        public float Y { get; set; }
        public string? Sound { get; set; }
        public string? Effect { get; set; }
    }
}
