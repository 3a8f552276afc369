using SkiaSharp;
using Velmora.Engine;
using YamlDotNet.Serialization;
using YamlDotNet.Serialization.NamingConventions;

namespace Velmora.Client;

/// <summary>What is built into the program: pictures by path, like "UI/cards/card00". Kept once read.</summary>
public static class Resources
{
    static readonly Dictionary<string, Sprite?> Kept = [];

    /// <summary>Where the files lie.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "resources");

    public static Sprite? Sprite(string path)
    {
        if (Kept.TryGetValue(path, out var kept))
            return kept;
        var file = Path.Combine(Folder, path + ".png");
        Sprite? sprite = null;
        if (File.Exists(file))
            sprite = new(() => SKImage.FromEncodedData(file), path[(path.LastIndexOf('/') + 1)..]);
        else
            Log.Warning($"There is no picture {path}");
        return Kept[path] = sprite;
    }

    /// <summary>What was asked for in vain.</summary>
    internal static IEnumerable<string> Absent => Kept.Where(static kept => kept.Value is null).Select(static kept => kept.Key);

    /// <summary>The file of such a picture.</summary>
    public static FileInfo? FileOf(Sprite sprite) =>
        Kept.FirstOrDefault(kept => kept.Value == sprite).Key is { } path ? new(Path.Combine(Folder, path + ".png")) : null;

    /// <summary>All pictures of a folder, for sets that are picked from by name.</summary>
    public static IEnumerable<Sprite> Sprites(string path)
    {
        var folder = Path.Combine(Folder, path);
        return !Directory.Exists(folder) ? []
            : Directory.EnumerateFiles(folder, "*.png").Order().Select(f => Sprite($"{path}/{Path.GetFileNameWithoutExtension(f)}")!);
    }

    /// <summary>A text file as a record: maps, lists and plain values, with names as they are written there.</summary>
    public static T Data<T>(string path) => Read<T>(File.ReadAllText(Path.Combine(Folder, path)));

    /// <summary>The same for a text that is here already.</summary>
    public static T Read<T>(string text) =>
        new DeserializerBuilder().WithNamingConvention(UnderscoredNamingConvention.Instance).IgnoreUnmatchedProperties().Build().Deserialize<T>(text);

    public static Sprite? Icon(string name) => Sprite($"UI/icon/{name}");
}
