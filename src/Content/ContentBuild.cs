using System.Security.Cryptography;

namespace Velmora.Content;

/// <summary>Makes what the game loads out of content/. Only what changed since the last time takes time.</summary>
public static class ContentBuild
{
    /// <summary>
    /// Makes the content bundles and their manifest in <paramref name="output"/>. Gives the file to serve at each
    /// address: "/android/config.yaml", "/android/bgm" and so on. Progress hears a line now and then, from any thread.
    /// </summary>
    public static IReadOnlyDictionary<string, string> Run(string content, string output, Action<string>? progress = null)
    {
        var files = BundleBuilder.Bundles.ToDictionary(b => b.Name, b => Files(Path.Combine(content, b.Name)));
        var pictures = Pictures(files.Values.SelectMany(f => f), progress);
        var clips = SoundBuilder.Build(content, Made.Folder("sounds"), SoundBuilder.Clips.Keys.Where(b => files[b].Length > 0), Tenths("Making sounds", progress));
        return BundleBuilder.Build(output, bundle => SoundBuilder.Clips.ContainsKey(bundle)
            ? clips.Where(c => c.Key.Bundle == bundle).Select(c => new Asset(AssetKind.Sound, c.Key.Name, c.Value, Path.GetFileName(c.Value)))
            : files[bundle].Select(file =>
            {
                var name = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(content, bundle), file), null).Replace('\\', '/');
                return pictures.TryGetValue(file, out var png)
                    ? new Asset(AssetKind.Picture, name, png, Path.GetFileName(png))
                    : new Asset(AssetKind.Text, name, file, Convert.ToHexStringLower(SHA256.HashData(File.ReadAllBytes(file))));
            }));
    }

    /// <summary>Makes a program's resources folder equal to content/resources, with PNGs in place of the SVGs.</summary>
    public static void UpdateResources(string content, string resources, Action<string>? progress = null)
    {
        var files = Files(content);
        var pictures = Pictures(files, progress);
        var wanted = new HashSet<string>();
        foreach (var file in files)
        {
            var source = new FileInfo(pictures.GetValueOrDefault(file, file));
            var copy = new FileInfo(Path.Combine(resources, Path.ChangeExtension(Path.GetRelativePath(content, file), source.Extension)));
            wanted.Add(copy.FullName);
            // a copy has the time of its source
            if (copy.Exists && copy.Length == source.Length && copy.LastWriteTimeUtc == source.LastWriteTimeUtc)
                continue;
            copy.Directory!.Create();
            source.CopyTo(copy.FullName, overwrite: true);
        }
        foreach (var old in Files(resources).Where(f => !wanted.Contains(Path.GetFullPath(f))))
            File.Delete(old);
    }

    static Dictionary<string, string> Pictures(IEnumerable<string> files, Action<string>? progress) =>
        PictureBuilder.Build(files.Where(f => f.EndsWith(".svg")), Made.Folder("pictures"), Tenths("Drawing pictures", progress));

    /// <summary>All files below a folder, except hidden ones; none where there is no folder.</summary>
    static string[] Files(string folder) => !Directory.Exists(folder) ? []
        : [.. Directory.GetFiles(folder, "*", new EnumerationOptions { RecurseSubdirectories = true }).Order(StringComparer.Ordinal)];

    static Action<int, int> Tenths(string what, Action<string>? progress)
    {
        var shown = 0;
        return (ready, all) =>
        {
            var tenth = ready * 10 / all;
            if (Interlocked.Exchange(ref shown, tenth) < tenth)
                progress?.Invoke($"{what}: {ready} of {all}");
        };
    }
}
