namespace Velmora.Content;

/// <summary>Makes what the game downloads out of content/.</summary>
public static class ContentBuild
{
    /// <summary>Finished pictures, shared by everything on this machine that builds the game.</summary>
    public static string Pictures => Path.Combine(
        Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } cache ? cache
            : Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) is var home && OperatingSystem.IsMacOS() ? Path.Combine(home, "Library", "Caches")
            : OperatingSystem.IsWindows() ? Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData)
            : Path.Combine(home, ".cache"),
        "velmora-content");
}
