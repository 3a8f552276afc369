namespace Velmora.Engine;

/// <summary>Where the program keeps its files: the user's standard folders, or all below VELMORA_HOME when that is set.</summary>
public static class Home
{
    static string? Moved => Environment.GetEnvironmentVariable("VELMORA_HOME") is { Length: > 0 } home ? home : null;

    /// <summary>Settings and what must last.</summary>
    public static string Data => Folder(Moved is { } home ? Path.Combine(home, "data")
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Velmora"));

    /// <summary>What can be fetched or made again.</summary>
    public static string Cache
    {
        get
        {
            if (Moved is { } home)
                return Folder(Path.Combine(home, "cache"));
            if (OperatingSystem.IsWindows())
                return Folder(Path.Combine(Data, "cache"));
            var user = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
            return Folder(OperatingSystem.IsMacOS() ? Path.Combine(user, "Library", "Caches", "Velmora")
                : Path.Combine(Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } cache ? cache : Path.Combine(user, ".cache"), "velmora"));
        }
    }

    /// <summary>Files that the program cannot do without, once they exist.</summary>
    public static string[] Needed { get; set; } = [];

    /// <summary>The folder that takes no file of so many bytes, if there is one: its disk is full, or it is not for this user.</summary>
    public static string? Refuses(int bytes)
    {
        foreach (var folder in Needed.Select(static file => Path.GetDirectoryName(file)!).Prepend(Cache).Prepend(Data).Distinct())
            try
            {
                using var trial = new FileStream(Path.Combine(folder, $"trial-{Environment.ProcessId}"),
                    new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, PreallocationSize = bytes, Options = FileOptions.DeleteOnClose });
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                return folder;
            }
        return null;
    }

    /// <summary>A needed file that somebody else has made, if there is one.</summary>
    public static string? ForbiddenFile() => Needed.FirstOrDefault(IsForbidden);

    static bool IsForbidden(string file)
    {
        try
        {
            File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete).Dispose();
            return false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // it may be absent, or in use
            return e is UnauthorizedAccessException;
        }
    }

    /// <summary>
    /// Replaces a file as a whole: whoever reads it, also after a kill or a power cut, finds the old or the new text.
    /// </summary>
    /// <param name="further">Follows the first bytes.</param>
    public static void WriteSafely(string path, ReadOnlySpan<byte> bytes, ReadOnlySpan<byte> further = default)
    {
        // another window may be writing the same
        var next = $"{path}.{Environment.ProcessId}.new";
        using (var file = new FileStream(next, FileMode.Create, FileAccess.Write))
        {
            file.Write(bytes);
            file.Write(further);
            file.Flush(flushToDisk: true);
        }
        try
        {
            Insist(() => File.Move(next, path, overwrite: true));
        }
        catch
        {
            File.Delete(next);
            throw;
        }
    }

    /// <summary>Reads a file as a whole, also when somebody has it open just then.</summary>
    public static byte[] ReadSafely(string path)
    {
        byte[] bytes = [];
        Insist(() => bytes = File.ReadAllBytes(path));
        return bytes;
    }

    /// <summary>Windows keeps a file that somebody has open from others; who only looks into it, as a virus scanner does, is done in a moment.</summary>
    static void Insist(Action step)
    {
        for (var tries = 0; ; tries++)
            try
            {
                step();
                return;
            }
            catch (Exception e) when (tries < 10 && e is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(10);
            }
    }

    /// <summary>If it can't be made, reading finds nothing there, and writing fails.</summary>
    static string Folder(string path)
    {
        try
        {
            Directory.CreateDirectory(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
        }
        return path;
    }
}
