using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Downloaded bundles on disk: a folder for each name, in it a file for each version.</summary>
public sealed class BundleCache
{
    const string Stored = "BUNDLE_LOADED";

    static string Folder => Path.Combine(Home.Cache, "bundles");

    public static string FileOf(Content bundle) => Path.Combine(Folder, bundle.Name, bundle.Hash);

    public static void Store(Content bundle, byte[] bytes)
    {
        var file = FileOf(bundle);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        try
        {
            Home.WriteSafely(file, bytes);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException && File.Exists(file))
        {
            // another window was faster, and has it open
        }
    }

    /// <summary>Deletes a file that turned out to be damaged.</summary>
    public static void Drop(Content bundle) => Clear(bundle.Name);

    /// <summary>Deletes outdated versions, and bundles that the manifest no longer names. False: the disk refuses.</summary>
    public bool Setup(BundleManifest manifest)
    {
        var names = manifest.GetBundleName();
        var old = Load();
        Save(names);
        foreach (var name in names)
            if (!Clear(name, keep: manifest.GetContent(name)!.Hash))
            {
                Log.Error($"BundleCache.Setup: cannot clear other cache {name}");
                return false;
            }
        foreach (var name in GetDiff(old, names))
            if (!Clear(name))
            {
                Log.Error($"BundleCache.Setup: cannot clear cache {name}");
                return false;
            }
        return true;
    }

    public static IReadOnlyList<string> Load() => Preferences.GetString(Stored).Split(',', StringSplitOptions.RemoveEmptyEntries);

    public static void Save(IEnumerable<string> names) => Preferences.Set(Stored, string.Join(',', names));

    public static IEnumerable<string> GetDiff(IEnumerable<string> old, IReadOnlyList<string> now) => old.Where(name => !now.Contains(name));

    /// <summary>Deletes everything that was ever downloaded.</summary>
    public static void ClearAll()
    {
        try
        {
            if (Directory.Exists(Folder))
                Directory.Delete(Folder, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The downloaded content can't be deleted: {e.Message}");
        }
    }

    static bool Clear(string name, string? keep = null)
    {
        try
        {
            var folder = new DirectoryInfo(Path.Combine(Folder, name));
            if (folder.Exists && folder.Parent!.FullName == new DirectoryInfo(Folder).FullName)
                // what another window is storing just now begins with the same name
                foreach (var version in folder.EnumerateFiles().Where(f => keep is null || !f.Name.StartsWith(keep)))
                    version.Delete();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
