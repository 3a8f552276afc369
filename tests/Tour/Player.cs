using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Velmora.Tests.Tour;

/// <summary>
/// A person before the real program, which runs on its own: with a display, a home and a server of its own, so that many can play
/// side by side. The player sees the window, asks the program only where things are, and uses mouse and keyboard. What does not come
/// in time fails with words and a picture.
/// </summary>
sealed partial class Player : IDisposable
{
    const double Patience = 120;
    const int Speed = 3;

    /// <summary>Every tour begins on a Wednesday morning, so that no draw, new day or new week falls into it.</summary>
    static readonly DateTimeOffset Begins = new(2026, 7, 15, 9, 0, 0, TimeSpan.FromHours(7));

    /// <summary>What is played: the program as it was built, unless the tour has another.</summary>
    public string Program { get; init; } = Path.Combine(Repository.Folder, "src/Desktop/bin/Release/net10.0/Velmora");

    readonly Display _display = new();
    readonly string _pictures;
    readonly string _home = Directory.CreateTempSubdirectory("velmora-tour").FullName;
    readonly Player? _host;
    readonly List<string> _said = [];
    readonly Queue<string> _answers = [];
    readonly StreamWriter _log;
    Process? _game;
    int _number;

    /// <param name="tour">The folder below artifacts/tour for the pictures and the program's log.</param>
    /// <param name="script">Cards, dice and moves of the first games; Script.cs tells how they are written.</param>
    /// <param name="host">Somebody who plays already: this one comes to his server.</param>
    public Player(string tour, string script = "", Player? host = null)
    {
        _host = host;
        _pictures = Path.Combine(Repository.Folder, "artifacts", "tour", tour);
        if (Directory.Exists(_pictures))
            Directory.Delete(_pictures, true);
        Directory.CreateDirectory(_pictures);
        _log = new(Path.Combine(_pictures, "log.txt")) { AutoFlush = true };
        if (host is null)
        {
            MakeHome(script);
            return;
        }
        var data = Directory.CreateDirectory(Path.Combine(_home, "data")).FullName;
        File.Copy(Path.Combine(host._home, "data", "settings.json"), Path.Combine(data, "settings.json"));
        Directory.CreateSymbolicLink(Path.Combine(data, "server"), Path.Combine(host._home, "data", "server"));
    }

    public void Dispose()
    {
        if (_game is { HasExited: false })
            _game.Kill();
        _game?.WaitForExit();
        _game?.Dispose();
        _display.Dispose();
        _log.Dispose();
        Directory.Delete(_home, true);
    }

    static int _lastPort = 20_000 + Environment.ProcessId * 100 % 12_000;

    /// <summary>Below those that the system lends to connections: nobody takes it before the server does.</summary>
    static int FreePort()
    {
        while (true)
            try
            {
                var port = Interlocked.Increment(ref _lastPort);
                using var listener = new TcpListener(IPAddress.Loopback, port);
                listener.Start();
                return port;
            }
            catch (SocketException)
            {
                // somebody else's; the next one
            }
    }

    /// <summary>With ports of its own: another server may be running on this machine.</summary>
    void MakeHome(string script)
    {
        var ports = Enumerable.Range(0, 4).Select(static _ => FreePort()).ToArray();
        var server = Directory.CreateDirectory(Path.Combine(_home, "data", "server")).FullName;
        File.WriteAllText(Path.Combine(server, "settings.yaml"), $"ports: [{ports[0]}, {ports[1]}, {ports[2]}]\nweb_port: {ports[3]}\nspeed: {Speed}\nscript: games.txt\n"
            + string.Create(CultureInfo.InvariantCulture, $"hours_ahead: {(Begins - DateTimeOffset.UtcNow).TotalHours:0.000}\n"));
        File.WriteAllText(Path.Combine(server, "games.txt"), script);
        using var settings = new StreamReader(typeof(Client.Settings).Assembly.GetManifestResourceStream("settings.json")!);
        File.WriteAllText(Path.Combine(_home, "data", "settings.json"), Regex.Replace(settings.ReadToEnd(), @"(?<=127\.0\.0\.1:)\d+",
            port => $"{ports[Array.IndexOf(["12000", "29190", "29191", "12080"], port.Value)]}"));
    }

    // ---- the program

    public void Start()
    {
        _game = new()
        {
            StartInfo = new(Program, "--probe --log")
            {
                RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, Environment = { ["VELMORA_HOME"] = _home, ["DISPLAY"] = _display.Name, ["WAYLAND_DISPLAY"] = null },
            },
        };
        _game.OutputDataReceived += (_, line) => Heard(line.Data);
        _game.ErrorDataReceived += (_, line) => Heard(line.Data);
        _game.Start();
        _game.BeginOutputReadLine();
        _game.BeginErrorReadLine();
    }

    /// <summary>With the button of the window's frame. Nothing may have gone wrong meanwhile.</summary>
    public void Close()
    {
        _display.CloseWindow();
        Until("the program has ended", () => _game!.HasExited);
        Assert.Equal(0, _game!.ExitCode);
        lock (_said)
            Assert.DoesNotContain(_said, static line => line.StartsWith("Error"));
    }

    void Heard(string? line)
    {
        if (line is null)
            return;
        lock (_said)
            if (line.StartsWith("= "))
                _answers.Enqueue(line[2..]);
            else
            {
                _said.Add(line);
                _log.WriteLine(line);
            }
    }

    /// <summary>The server's own figure for the account, as it stands on the disk; none while it is being written.</summary>
    public long? Balance() => Account(static account => account.GetProperty("Chip").GetInt64() + account.GetProperty("ChipAtTable").GetInt64());

    public long? Id => Account(static account => account.GetProperty("UserID").GetInt64());

    long? Account(Func<JsonElement, long> figure)
    {
        var file = Path.Combine((_host ?? this)._home, "data", "server", "state.json");
        if (!File.Exists(file))
            return null;
        using var state = JsonDocument.Parse(File.ReadAllBytes(file));
        foreach (var account in state.RootElement.GetProperty("Players").EnumerateArray())
            if (account.GetProperty("Logins").EnumerateArray().Any(own => own.GetString() == "g2:" + Email))
                return figure(account);
        return null;
    }

    // ---- eyes

    public string Scene => Ask("scene");
    public string Text(string what) => Ask($"text {what}");
    public string Typed => Ask("typed");
    public int Count(string what) => int.Parse(Ask($"count {what}"));
    public bool Sees(string what) => Count(what) > 0;
    public bool CanPress(string what) => IsPlace(Ask($"place {what}"));

    /// <summary>Gives what has just begun to move a moment to get somewhere, for a better picture.</summary>
    public void Look() => Thread.Sleep(700);

    /// <summary>What the display shows now.</summary>
    public void Photograph(string name) => _display.Photograph(Path.Combine(_pictures, $"{++_number:00}-{name}.png"));

    string Ask(string question)
    {
        _game!.StandardInput.WriteLine(question);
        var clock = Stopwatch.StartNew();
        while (clock.Elapsed.TotalSeconds < Patience && !_game.HasExited)
        {
            lock (_said)
                if (_answers.TryDequeue(out var answer))
                    return answer;
            Thread.Sleep(5);
        }
        throw Lost(_game.HasExited ? "The program has ended by itself" : $"The program hangs: it does not answer \"{question}\"");
    }

    public void Until(string what, Func<bool> condition, double seconds = Patience)
    {
        if (!Comes(condition, seconds))
            throw Lost($"After {seconds:0} s still not true: {what}");
    }

    /// <summary>Whether something happens within so many seconds.</summary>
    public bool Comes(Func<bool> condition, double seconds)
    {
        var clock = Stopwatch.StartNew();
        while (!condition())
        {
            if (clock.Elapsed.TotalSeconds > seconds)
                return false;
            Thread.Sleep(50);
        }
        return true;
    }

    public Exception Lost(string why)
    {
        Photograph("lost");
        var seen = _game is { HasExited: false } && !why.Contains("hangs") ? $"\nScene {Scene}, to be pressed: {Ask("buttons")}" : "";
        lock (_said)
            return new InvalidOperationException($"{why}\nThe last picture is {_pictures}/{_number:00}-lost.png.{seen}\nThe last lines of the log:\n{string.Join('\n', _said.TakeLast(15))}");
    }

    // ---- hands

    /// <summary>Presses something as soon as it stands still and nothing covers it.</summary>
    public void Press(string what, string? photograph = null)
    {
        if (photograph is not null)
        {
            Until($"\"{what}\" can be pressed", () => Ask($"place {what}") is var place && (IsPlace(place) || Uncover(what, place)));
            Look();
            Photograph(photograph);
        }
        Until($"\"{what}\" is pressed", () => TryPress(what));
    }

    /// <summary>Presses something if it is there. False also if the hand came too late: it had moved, or something had opened over it.</summary>
    public bool TryPress(string what)
    {
        var place = Ask($"place {what}");
        if (!IsPlace(place))
            return Uncover(what, place);
        if (place != Ask($"place {what}"))
            return false;
        var (x, y) = Pixel(place);
        _display.Press(x, y);
        var pressed = "";
        Until("the program has felt the press", () => (pressed = Ask("pressed")) != "not yet");
        return pressed == "yes";
    }

    /// <summary>Windows that open when they like.</summary>
    static readonly string[] Uninvited = ["CanvasNews", "CanvasFirstPurchase", "CanvasRateUs", "CanvasBoxerStatus"];

    /// <summary>Who wants something behind one of them closes it. False: then he has to look again.</summary>
    bool Uncover(string what, string place)
    {
        if (Uninvited.FirstOrDefault(window => place.StartsWith($"covered by {window} ") && !what.StartsWith(window)) is { } guest)
            TryPress($"{guest} > Close");
        return false;
    }

    static bool IsPlace(string answer) => char.IsDigit(answer[0]);
    static (int X, int Y) Pixel(string place) => place.Split(' ') is [var x, var y] ? (int.Parse(x), int.Parse(y)) : throw new FormatException(place);

    /// <summary>Where something is, as soon as it can be touched.</summary>
    (int X, int Y) Find(string what)
    {
        var place = "";
        Until($"\"{what}\" is in sight", () => IsPlace(place = Ask($"place {what}")));
        return Pixel(place);
    }

    /// <summary>Pulls something to the middle of something else.</summary>
    public void Pull(string what, string to)
    {
        var ((x, y), (toX, toY)) = (Find(what), Find(to));
        var (dx, dy) = (toX - x, toY - y);
        _display.Move(x, y);
        _display.Button(true);
        for (var step = 1; step <= 8; step++)
            _display.Move(x + dx * step / 8, y + dy * step / 8);
        _display.Button(false);
    }

    /// <summary>Scrolls a list with the mouse's wheel over something in it, until something else can be pressed.</summary>
    public void Scroll(string over, string until)
    {
        var ((x, y), turns) = (Find(over), 0);
        Until($"\"{until}\" has come into sight", () =>
        {
            if (CanPress(until))
                return true;
            // Down, and up again for what has slipped by.
            _display.Turn(x, y, turns++ / 20 % 2 == 0 ? 2 : -2);
            return false;
        });
    }

    /// <summary>Writes into an empty field.</summary>
    public void Write(string field, string text)
    {
        Press(field);
        Until($"\"{field}\" waits for letters", () => Typed == "");
        _display.Type(text);
        Until($"\"{field}\" holds what was typed", () => Typed is var typed && (typed == text || typed == new string('*', text.Length)));
    }

    public void Type(string text) => _display.Type(text);
    public void Return() => _display.Return();
    public void Escape() => _display.Escape();
}
