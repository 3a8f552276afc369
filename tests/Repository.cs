using System.Text.RegularExpressions;

namespace Velmora.Tests;

static class Repository
{
    /// <summary>The folder of the solution, above that of the running tests.</summary>
    public static readonly string Folder = Above(AppContext.BaseDirectory);

    /// <summary>What the first group of the pattern finds in the client's code.</summary>
    public static IEnumerable<string> Names(string pattern) =>
        from file in Directory.EnumerateFiles(Path.Combine(Folder, "src", "Client"), "*.cs", SearchOption.AllDirectories)
        from Match use in Regex.Matches(File.ReadAllText(file), pattern)
        from name in use.Groups[1].Captures
        select name.Value;

    static string Above(string? folder) => folder is null ? throw new DirectoryNotFoundException("The tests run outside of the repository")
        : File.Exists(Path.Combine(folder, "Velmora.slnx")) ? folder : Above(Path.GetDirectoryName(folder));
}
