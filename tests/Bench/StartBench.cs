using System.Diagnostics;
using System.Globalization;

namespace Velmora.Bench;

/// <summary>
/// The built program from its first moment to the first picture and to the login screen, and from the sign-in to the lobby, with content cached.
/// </summary>
static class StartBench
{
    const int Starts = 5;

    public static IEnumerable<(string, double)> Run()
    {
        var home = Directory.CreateTempSubdirectory("velmora-bench-").FullName;
        try
        {
            Start(home);   // fetches the content
            var starts = Enumerable.Range(0, Starts).Select(_ => Start(home)).ToArray();
            return [.. starts[0].Keys.Select(name => (name, starts.Select(s => s[name]).Order().ElementAt(Starts / 2)))];
        }
        finally
        {
            Directory.Delete(home, recursive: true);
        }
    }

    static Dictionary<string, double> Start(string home)
    {
        using var game = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Velmora"), "--time")
        {
            Environment = { ["VELMORA_HOME"] = home }, RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        var errors = game.StandardError.ReadToEndAsync();
        var figures = game.StandardOutput.ReadToEnd().Split('\n').Where(line => line.StartsWith("start.")).Select(line => line.Split(' '))
            .ToDictionary(line => line[0], line => double.Parse(line[1], CultureInfo.InvariantCulture));
        game.WaitForExit();
        return game.ExitCode == 0 ? figures : throw new UnmeasuredException(errors.Result.Trim());
    }
}

/// <summary>The game can't be measured; the message is what it said about it.</summary>
sealed class UnmeasuredException(string message) : Exception(message);
