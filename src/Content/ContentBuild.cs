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

    /// <summary>What is told when the game can come as far as its lobby, while the rest is being made.</summary>
    public const string LobbyReady = "The title and the lobby are made";

    /// <summary>Progress hears a line now and then, from any thread.</summary>
    /// <param name="later">Only what the program reads itself: its server sees to the rest.</param>
    /// <param name="awaited">Somebody waits: what the title and the lobby need comes first, and progress hears of each hundredth.</param>
    public static void Run(string content, string program, bool later = false, Action<string>? progress = null, bool awaited = false)
    {
        var files = Files(content).ToLookup(f => Path.GetRelativePath(content, f).Split(Path.DirectorySeparatorChar)[0]);
        var unmade = Path.Combine(program, Unmade);
        if (later)
        {
            Made.Write(unmade, Encoding.UTF8.GetBytes(Path.GetFullPath(content)));
            Copy(files["resources"], Path.Combine(content, "resources"), Draw(files["resources"]), Path.Combine(program, "resources"));
            return;
        }
        if (awaited)
        {
            Make(static folder => folder != "news" && !BundleBuilder.ComesWithTable(folder));
            progress?.Invoke(LobbyReady);
        }
        var all = Make(static _ => true);
        foreach (var folder in new[] { "resources", "news" })
            Copy(files[folder], Path.Combine(content, folder), all, Path.Combine(program, folder));
        File.Delete(unmade);

        // The bundles of some folders; the manifest names the others, too. Gives the pictures.
        Dictionary<string, string> Make(Func<string, bool> now)
        {
            // Side by side, and the sounds first: a piece of music takes longest, and nobody can share its work.
            var sounds = Task.Run(() => SoundBuilder.Build(content, Made.Folder("sounds"), SoundBuilder.Bundles.Where(files.Contains), Tell("Making sounds"), now));
            var pictures = Draw(files.SelectMany(f => f), files.Where(f => now(f.Key)).SelectMany(f => f).ToHashSet().Contains);
            var clips = sounds.GetAwaiter().GetResult();
            BundleBuilder.Build(Path.Combine(program, "bundles"), bundle => SoundBuilder.Bundles.Contains(bundle)
                ? clips.Where(c => c.Key.Bundle == bundle).Select(c => new Asset(AssetKind.Sound, c.Key.Name, c.Value, Path.GetFileName(c.Value)))
                : files[bundle].Select(file =>
                {
                    var name = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(content, bundle), file), null).Replace('\\', '/');
                    return pictures.TryGetValue(file, out var png)
                        ? new Asset(AssetKind.Picture, name, png, Path.GetFileName(png))
                        : new Asset(AssetKind.Text, name, file, Convert.ToHexStringLower(SHA256.HashData(File.ReadAllBytes(file))));
                }), now);
            return pictures;
        }

        Dictionary<string, string> Draw(IEnumerable<string> all, Func<string, bool>? now = null) =>
            PictureBuilder.Build(all.Where(f => f.EndsWith(".svg")), Made.Folder("pictures"), Tell("Drawing pictures"), now);

        Action<double> Tell(string what)
        {
            var (start, shown, steps) = (Stopwatch.GetTimestamp(), 0, awaited ? 100 : 10);
            return ready =>
            {
                var step = (int)(ready * steps);
                if ((awaited || Stopwatch.GetElapsedTime(start).TotalSeconds > 0.5) && Interlocked.Exchange(ref shown, step) < step)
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
