namespace Velmora.Content;

/// <summary>
/// Files that took time to make, each under a name that holds the hash of what it was made from. Several programs may
/// use a folder of them at once, so a file is never changed, and goes only when nobody has asked for it in a month.
/// </summary>
static class Made
{
    /// <summary>A folder for everything on this machine that builds the game.</summary>
    public static string Folder(string kind)
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        var cache = Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } set ? set
            : OperatingSystem.IsWindows() ? Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData)
            : OperatingSystem.IsMacOS() ? Path.Combine(home, "Library", "Caches")
            : Path.Combine(home, ".cache");
        return Path.Combine(cache, "velmora-content", kind);
    }

    /// <summary>Whether the file is there; if so, it is wanted for another month.</summary>
    public static bool Has(string path)
    {
        var file = new FileInfo(path);
        if (!file.Exists)
            return false;
        if (file.LastAccessTimeUtc < DateTime.UtcNow.AddDays(-1))
            file.LastAccessTimeUtc = DateTime.UtcNow;
        return true;
    }

    /// <summary>Nobody ever sees half of a file. Whoever makes the same one at the same time replaces it by its equal.</summary>
    public static void Write(string path, byte[] bytes)
    {
        var part = Path.Combine(Directory.CreateDirectory(Path.GetDirectoryName(path)!).FullName, $"part-{Guid.NewGuid():N}");
        File.WriteAllBytes(part, bytes);
        File.Move(part, path, overwrite: true);
    }

    /// <summary>Waits until no other build makes anything: what it made needn't be made again. Dispose the result at the end.</summary>
    public static IDisposable? Alone()
    {
        var file = Path.Combine(Directory.CreateDirectory(Folder("")).FullName, "busy");
        for (var tries = 0; tries < 600; tries++)
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException)
            {
                Thread.Sleep(200);
            }
        }
        return null;
    }

    public static void Tidy()
    {
        foreach (var file in new DirectoryInfo(Folder("")).GetFiles("*", SearchOption.AllDirectories).Where(f => f.LastAccessTimeUtc < DateTime.UtcNow.AddDays(-30)))
            file.Delete();
    }
}
