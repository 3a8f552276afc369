using YamlDotNet.Serialization;

namespace Velmora.LocalServer;

/// <summary>How the server runs on this machine: settings.yaml in its folder, where that exists.</summary>
public sealed class Settings
{
    /// <summary>Every server row of the client has its port here. For tests, 0 takes a free one.</summary>
    public int[] Ports { get; set; } = [12000, 29190, 29191];
    public int WebPort { get; set; } = 12080;
    /// <summary>Sign-ins with game-master rights, "g2:mail@example.com". Nothing that a client sends gives them.</summary>
    public List<string> GameMasters { get; set; } = [];
    /// <summary>Who does not sign in, or does not take what is sent to him, is let go after so many seconds.</summary>
    public double Patience { get; set; } = 30;
    /// <summary>2 makes every waiting time half as long. The game that starts this server runs as fast.</summary>
    public double Speed { get; set; } = 1;
    /// <summary>By so much the calendar of server and game is ahead of this machine's.</summary>
    public double HoursAhead { get; set; }

    /// <summary>The same cards and computer players at each start. Without it nobody can foresee a card.</summary>
    public int? Seed { get; set; }
    /// <summary>A file in this folder with the first games of every table. Script.cs tells what stands in it.</summary>
    public string? Script { get; set; }
    [YamlIgnore] public string? ScriptFile => Script is { } name ? Path.Combine(Folder ?? "", name) : null;

    /// <summary>Where accounts and logs are kept; null keeps nothing.</summary>
    [YamlIgnore] public string? Folder { get; set; }

    /// <summary>Holds the folders "bundles" and "news" that the web services hand out: the program's own.</summary>
    [YamlIgnore] public string Content { get; set; } = AppContext.BaseDirectory;

    /// <summary>The user's standard folder, or one below VELMORA_HOME when that is set.</summary>
    public static string StandardFolder =>
        Environment.GetEnvironmentVariable("VELMORA_HOME") is { Length: > 0 } home ? Path.Combine(home, "data", "server")
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Velmora", "server");

    /// <param name="ports">Where other ones are taken than the file names; see HomePorts.Find.</param>
    public static Settings Load(string folder, IReadOnlyDictionary<int, int>? ports = null)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        var file = Path.Combine(folder, "settings.yaml");
        var text = File.Exists(file) ? File.ReadAllText(file) : "";
        // Most players have none, and its reader would take a part of the game's start.
        var settings = text == "" ? new() : Yaml.Read<Settings>(text, file);
        if (settings.Fault() is var (key, fault))
            throw new IOException($"{file}, line {Yaml.LineOf(key, text)}: {fault}");
        settings.Folder = folder;
        if (ports != null)
            (settings.Ports, settings.WebPort) = ([.. settings.Ports.Select(Moved)], Moved(settings.WebPort));
        return settings;

        int Moved(int port) => ports.GetValueOrDefault(port, port);
    }

    /// <summary>What nobody could play with, and behind which key it stands.</summary>
    (string Key, string Fault)? Fault()
    {
        const string Apart = "each port needs a number of its own, from 1 to 65535";
        return Speed is not (>= 0.1 and <= 100) ? ("speed", "speed goes from 0.1 to 100")
            : Patience is not (>= 1 and <= 3600) ? ("patience", "patience goes from 1 to 3600")
            : HoursAhead is not (>= -100_000 and <= 100_000) ? ("hours_ahead", "hours_ahead goes from -100000 to 100000")
            : !AreApart(Ports) ? ("ports", Apart)
            : !AreApart([.. Ports, WebPort]) ? ("ports|web_port", Apart)
            : null;

        static bool AreApart(int[] ports) => ports.All(port => port is > 0 and <= 65535) && ports.Distinct().Count() == ports.Length;
    }
}
