using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

namespace Velmora.Content;

/// <summary>
/// Makes what the game loads out of content/. A program's folder gets "resources", which it reads itself, and "bundles" and
/// "news", which its server hands out as they are. Only what changed since the last time takes time.
/// </summary>
public static class ContentBuild
{
    /// <summary>Stands in a program's folder while its bundles and news are still to be made, and names the sources.</summary>
    public const string Unmade = "bundles/unmade";

    /// <summary>Progress hears a line now and then, from any thread.</summary>
    /// <param name="later">Only what the program reads itself: its server sees to the rest.</param>
    /// <param name="steps">So many lines for the pictures, and as many for the sounds. With a hundred nothing is too quick for one.</param>
    public static void Run(string content, string program, bool later = false, Action<string>? progress = null, int steps = 10)
    {
        var files = Files(content).ToLookup(f => Path.GetRelativePath(content, f).Split(Path.DirectorySeparatorChar)[0]);
        var unmade = Path.Combine(program, Unmade);
        if (later)
        {
            Made.Write(unmade, Encoding.UTF8.GetBytes(Path.GetFullPath(content)));
            Copy(files["resources"], Path.Combine(content, "resources"), Draw(files["resources"]), Path.Combine(program, "resources"));
            return;
        }
        // Side by side, and the sounds first: a piece of music takes longest, and nobody can share its work.
        var sounds = Task.Run(() => SoundBuilder.Build(content, Made.Folder("sounds"), SoundBuilder.Bundles.Where(files.Contains), Tell("Making sounds")));
        var pictures = Draw(files.SelectMany(f => f));
        var clips = sounds.GetAwaiter().GetResult();

        foreach (var folder in new[] { "resources", "news" })
            Copy(files[folder], Path.Combine(content, folder), pictures, Path.Combine(program, folder));
        BundleBuilder.Build(Path.Combine(program, "bundles"), bundle => SoundBuilder.Bundles.Contains(bundle)
            ? clips.Where(c => c.Key.Bundle == bundle).Select(c => new Asset(AssetKind.Sound, c.Key.Name, c.Value, Path.GetFileName(c.Value)))
            : files[bundle].Select(file =>
            {
                var name = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(content, bundle), file), null).Replace('\\', '/');
                return pictures.TryGetValue(file, out var png)
                    ? new Asset(AssetKind.Picture, name, png, Path.GetFileName(png))
                    : new Asset(AssetKind.Text, name, file, Convert.ToHexStringLower(SHA256.HashData(File.ReadAllBytes(file))));
            }));
        File.Delete(unmade);

        Dictionary<string, string> Draw(IEnumerable<string> all) =>
            PictureBuilder.Build(all.Where(f => f.EndsWith(".svg")), Made.Folder("pictures"), Tell("Drawing pictures"));

        Action<double> Tell(string what)
        {
            var (start, shown) = (Stopwatch.GetTimestamp(), 0);
            return ready =>
            {
                var step = (int)(ready * steps);
                if ((steps == 100 || Stopwatch.GetElapsedTime(start).TotalSeconds > 0.5) && Interlocked.Exchange(ref shown, step) < step)
                    progress?.Invoke($"{what}: {step * 100 / steps} %");
            };
        }
    }

    /// <summary>Makes the folder equal to its source, with PNGs in place of the SVGs.</summary>
    static void Copy(IEnumerable<string> files, string from, Dictionary<string, string> pictures, string to)
    {
        var old = Files(to).ToHashSet();
        foreach (var file in files)
        {
            var source = new FileInfo(pictures.GetValueOrDefault(file, file));
            var copy = new FileInfo(Path.Combine(to, Path.ChangeExtension(Path.GetRelativePath(from, file), source.Extension)));
            old.Remove(copy.FullName);
            // a copy has the time of its source
            if (copy.Exists && copy.Length == source.Length && copy.LastWriteTimeUtc == source.LastWriteTimeUtc)
                continue;
            copy.Directory!.Create();
            source.CopyTo(copy.FullName, overwrite: true);
        }
        foreach (var gone in old)
            File.Delete(gone);
    }

    /// <summary>All files below a folder, except hidden ones; none where there is no folder.</summary>
    static string[] Files(string folder) => !Directory.Exists(folder) ? []
        : [.. Directory.GetFiles(Path.GetFullPath(folder), "*", new EnumerationOptions { RecurseSubdirectories = true }).Order(StringComparer.Ordinal)];
}
