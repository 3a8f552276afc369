using Velmora.Engine;
using YamlDotNet.Core;
using YamlDotNet.Serialization;

namespace Velmora.Client.Qel;

/// <summary>The list of all content bundles with their present versions.</summary>
public sealed class BundleManifest
{
    public List<Content> Content { get; set; } = [];

    /// <summary>The first entry of that name, or none.</summary>
    public Content? GetContent(string name) => Content.Find(c => c.Name == name);
    public IReadOnlyList<string>? GetDependencies(string name) => GetContent(name)?.Dependencies;
    public List<string> GetBundleName() => Content.ConvertAll(static c => c.Name);

    /// <summary>None when it is no manifest. Names become addresses and folders, so entries without a plain one are left out.</summary>
    public static BundleManifest? Read(string yaml)
    {
        BundleManifest? manifest;
        try
        {
            manifest = new DeserializerBuilder().Build().Deserialize<BundleManifest?>(yaml);
        }
        catch (YamlException e)
        {
            Log.Error($"The list of content bundles can't be read: {e.Message}");
            return null;
        }
        if (manifest?.Content is null)
            return null;
        foreach (var entry in manifest.Content.Where(static c => c is not { IsSafe: true }))
            Log.Error($"The list of content bundles has a bad entry: {entry?.Name}");
        manifest.Content.RemoveAll(static c => c is not { IsSafe: true });
        foreach (var entry in manifest.Content)
            entry.Dependencies?.RemoveAll(string.IsNullOrEmpty);
        return manifest;
    }
}

/// <summary>One bundle of the manifest.</summary>
public sealed class Content
{
    public string Name { get; set; } = "";
    public uint CRC { get; set; }

    /// <summary>The version, in 32 hexadecimal digits.</summary>
    public string Hash { get; set; } = "";
    public long Size { get; set; }
    public List<string>? Dependencies { get; set; }
    public bool Transient { get; set; }

    internal bool IsSafe =>
        Name is { Length: > 0 and < 100 } && Name[0] != '.' && Name.All(static c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-' or '.')
        && Hash is { Length: 32 } && Hash.All(char.IsAsciiHexDigit);
}
