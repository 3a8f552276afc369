namespace Velmora.LocalServer;

/// <summary>
/// The codes that were sent by e-mail and still count, in a file of the server's folder: the windows of this user show them, whichever
/// program has the server. A web service would hand them to everybody on this machine.
/// </summary>
public static class MailCodes
{
    static string FileOf(string folder) => Path.Combine(folder, "codes");

    internal static void Write(string folder, IEnumerable<(string Reference, string Code, DateTimeOffset Until)> codes)
    {
        using var file = new StreamWriter(State.Create(FileOf(folder)));
        foreach (var (reference, code, until) in codes)
            file.Write($"{reference} {code} {until.ToUnixTimeSeconds()}\n");
    }

    /// <summary>The code that was sent with this reference; none once it doesn't count any more, or where another machine has sent it.</summary>
    public static string? Find(string folder, string reference, DateTimeOffset now)
    {
        try
        {
            // The server may write at the same time.
            using var file = new StreamReader(new FileStream(FileOf(folder), FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            while (file.ReadLine() is { } line)
                if (line.Split(' ') is [var sent, var code, var until] && sent == reference && long.TryParse(until, out var end) && now.ToUnixTimeSeconds() <= end)
                    return code;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
        }
        return null;
    }
}
