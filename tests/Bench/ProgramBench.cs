using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text.RegularExpressions;

namespace Velmora.Bench;

/// <summary>
/// What the real program takes while a player only looks on: on the title screen, at a NineK table where computer players play, at a chicken
/// fight, and in the lobby in a large window. Its server runs inside it and counts.
/// </summary>
static class ProgramBench
{
    const double TitleSeconds = 15, TableSeconds = 60, ArenaSeconds = 60, LobbySeconds = 20;
    const int Faster = 20;

    public static IEnumerable<(string, double)> Run()
    {
        using var game = new Game();
        Until(game.Process, "place LoginPlay > Play");
        yield return ("title.cpu", Share(game.Process, TitleSeconds));
        Watch(game.Process);
        yield return ("table.cpu", Share(game.Process, TableSeconds));
        game.Process.Refresh();
        yield return ("table.mb", game.Process.WorkingSet64 / 1048576.0);
    }

    public static IEnumerable<(string, double)> Arena()
    {
        using var game = new Game();
        SignIn(game.Process);
        Until(game.Process, "press CHICKEN > Choose", Greetings);
        Until(game.Process, "press CanvasRoomChicken > 5000");
        Until(game.Process, "place CanvasOwn > Sit");
        yield return ("arena.cpu", Share(game.Process, ArenaSeconds));
    }

    public static IEnumerable<(string, double)> Lobby()
    {
        using var game = new Game(options: "--size 1920x1080");
        SignIn(game.Process);
        Until(game.Process, "place CHICKEN > Choose", Greetings);
        yield return ("lobby.1080.cpu", Share(game.Process, LobbySeconds));
    }

    /// <summary>What an hour at the table adds. All clocks run faster, so that it takes three minutes.</summary>
    public static IEnumerable<(string, double)> Hour()
    {
        using var game = new Game(Faster);
        Watch(game.Process);
        Thread.Sleep(TimeSpan.FromMinutes(10) / Faster);
        var early = Memory();
        Thread.Sleep(TimeSpan.FromMinutes(50) / Faster);
        yield return ("memory.hour.mb", Memory() - early);

        double Memory() => double.Parse(Ask(game.Process, "memory"), CultureInfo.InvariantCulture);
    }

    /// <summary>What greets the player in the lobby is closed.</summary>
    static readonly string[] Greetings = ["press CanvasSocialLogin > Skip", "press Window > Close"];

    static void SignIn(Process game)
    {
        Until(game, "place LoginPlay > Play");
        Ask(game, "enter level8@velmora.test");
    }

    /// <summary>From the title screen to a table where others play.</summary>
    static void Watch(Process game)
    {
        SignIn(game);
        Until(game, "press NINEK > Choose", Greetings);
        Until(game, "press CanvasSelectRoom > Basic");
        Until(game, "press CanvasRoom > 500");
        // Any table with a few people and a free seat; which there are is chance.
        Until(game, "place Seats > Free", [.. new[] { 6, 5, 7, 8, 4 }.Select(static seated => $"press CanvasRoom > {seated}/9")]);
    }

    /// <summary>The program with a home of its own.</summary>
    sealed class Game : IDisposable
    {
        readonly string _home = Directory.CreateTempSubdirectory("velmora-bench-").FullName;

        public Process Process { get; }

        public Game(int speed = 1, string options = "")
        {
            MakeHome(_home, speed);
            Process = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Velmora"), $"--probe --memory {options}")
            {
                Environment = { ["VELMORA_HOME"] = _home }, RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
            })!;
            Process.ErrorDataReceived += static (_, _) => { };
            Process.BeginErrorReadLine();
        }

        public void Dispose()
        {
            Process.Kill();
            Process.WaitForExit();
            Process.Dispose();
            Directory.Delete(_home, recursive: true);
        }
    }

    /// <summary>Of one core, in processor time.</summary>
    static double Share(Process game, double seconds)
    {
        Thread.Sleep(3000);   // what has just opened has come to rest
        game.Refresh();
        var (before, watch) = (game.TotalProcessorTime, Stopwatch.StartNew());
        Thread.Sleep(TimeSpan.FromSeconds(seconds));
        game.Refresh();
        return (game.TotalProcessorTime - before) / watch.Elapsed;
    }

    /// <summary>Asks again and again. What else is given is done meanwhile, like closing what greets the player in the lobby.</summary>
    static void Until(Process game, string question, params string[] meanwhile)
    {
        var watch = Stopwatch.StartNew();
        while (!char.IsDigit(Ask(game, question)[0]))
        {
            if (watch.Elapsed.TotalSeconds > 60)
                throw new InvalidOperationException($"The game does not get to \"{question}\": {Ask(game, question)}. There are {Ask(game, "buttons")}");
            Thread.Sleep(300);
            foreach (var other in meanwhile)
                Ask(game, other);
        }
        Thread.Sleep(700);   // a press that comes sooner belongs to a double click
    }

    static string Ask(Process game, string question)
    {
        game.StandardInput.WriteLine(question);
        while (game.StandardOutput.ReadLine() is { } line)
            if (line.StartsWith("= "))
                return line[2..];
        throw new InvalidOperationException("The game has ended by itself");
    }

    /// <summary>A player who was here before, and ports of their own for the server.</summary>
    static void MakeHome(string home, int speed)
    {
        var listeners = Enumerable.Range(0, 4).Select(static _ => new TcpListener(IPAddress.Loopback, 0)).ToList();
        listeners.ForEach(static listener => listener.Start());
        var ports = listeners.ConvertAll(static listener => ((IPEndPoint)listener.LocalEndpoint).Port);
        listeners.ForEach(static listener => listener.Dispose());

        var data = Directory.CreateDirectory(Path.Combine(home, "data")).FullName;
        var server = Directory.CreateDirectory(Path.Combine(data, "server")).FullName;
        File.WriteAllText(Path.Combine(server, "settings.yaml"), $"ports: [{ports[0]}, {ports[1]}, {ports[2]}]\nweb_port: {ports[3]}\nseed: 9\nspeed: {speed}\n");
        using var settings = new StreamReader(typeof(Client.Settings).Assembly.GetManifestResourceStream("settings.json")!);
        File.WriteAllText(Path.Combine(data, "settings.json"), Regex.Replace(settings.ReadToEnd(), @"(?<=127\.0\.0\.1:)\d+",
            port => $"{ports[Array.IndexOf(["12000", "29190", "29191", "12080"], port.Value)]}"));
        File.WriteAllText(Path.Combine(data, "preferences.json"),
            """{ "LoginType": 1, "TOSConfirmed": 1, "_NotFirstTime": "Y", "_Lang": "TH", "tutorial": 7, "desktop_facebook_name": "Somchai" }""");
    }
}
