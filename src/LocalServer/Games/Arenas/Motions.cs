namespace Velmora.LocalServer;

/// <summary>A motion of the arenas, as far as the server has to know it: how long it takes, when its blows land, and what they take.</summary>
public sealed class Motion
{
    public double Length { get; set; }
    /// <summary>Each blow begins with its time.</summary>
    public List<double[]> Hit { get; set; } = [];
    public int[] Hp { get; set; } = [];

    /// <summary>The client plays the same files, which an artist edits by hand.</summary>
    public static IReadOnlyDictionary<string, Motion> ReadAll(string name) => Yaml.ReadPart<Dictionary<string, Motion>>(name);
}
