namespace Velmora.Tests;

static class Repository
{
    /// <summary>The folder of the solution, above that of the running tests.</summary>
    public static readonly string Folder = Above(AppContext.BaseDirectory);

    static string Above(string? folder) => folder is null ? throw new DirectoryNotFoundException("The tests run outside of the repository")
        : File.Exists(Path.Combine(folder, "Velmora.slnx")) ? folder : Above(Path.GetDirectoryName(folder));
}
