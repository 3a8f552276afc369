using System.Collections.Concurrent;
using System.ComponentModel;
using System.Diagnostics;
using System.Text.RegularExpressions;
using Velmora.Content;

namespace Velmora.LocalServer;

/// <summary>
/// A build may leave bundles and news for later, so that the game opens its window sooner. Then they are made as soon as the server
/// starts, by a process of its own, and who asks for them waits.
/// </summary>
/// <param name="folder">The one that has the content.</param>
sealed partial class ContentMaker(string folder, Action<string> log)
{
    readonly string _unmade = Path.Combine(folder, ContentBuild.Unmade);

    /// <summary>Of the pictures and of the sounds, in percent.</summary>
    readonly ConcurrentDictionary<string, int> _made = [];

    /// <summary>How much is made, in percent.</summary>
    public int Percent => _made.Values.Sum() / 2;

    readonly TaskCompletionSource _lobby = new();
    readonly Lock _gate = new();
    Task _making = Task.CompletedTask;
    CancellationToken _stop;

    /// <summary>Ends when the title and the lobby can be handed out.</summary>
    public Task LobbyReady() => Task.WhenAny(_lobby.Task, Ready());

    /// <summary>Ends when everything stands there, or when it could not be made, as on a full disk: then it is tried again for who asks next.</summary>
    public Task Ready()
    {
        lock (_gate)
            return _making.IsCompleted && !_stop.IsCancellationRequested && File.Exists(_unmade) ? _making = Make() : _making;
    }

    /// <summary>What is finished when it is stopped needn't be made again.</summary>
    public void Start(CancellationToken stop)
    {
        _stop = stop;
        _ = Ready();
    }

    [GeneratedRegex(@"^(\w+ \w+): (\d+) %$")]
    private static partial Regex Step();

    async Task Make()
    {
        var tool = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Velmora.Content.exe" : "Velmora.Content");
        try
        {
            using var maker = Process.Start(new ProcessStartInfo(tool, [await File.ReadAllTextAsync(_unmade, _stop), folder, "awaited"]) { RedirectStandardOutput = true })!;
            maker.OutputDataReceived += (_, line) =>
            {
                if (line.Data is not { } text)
                    return;
                if (text == ContentBuild.LobbyReady)
                    _lobby.TrySetResult();
                var step = Step().Match(text);
                if (step.Success)
                    _made[step.Groups[1].Value] = int.Parse(step.Groups[2].Value);
                if (!step.Success || text.EndsWith("0 %"))
                    log(text);
            };
            maker.BeginOutputReadLine();
            using var end = _stop.Register(maker.Kill);
            // the game comes first
            maker.PriorityClass = ProcessPriorityClass.BelowNormal;
            await maker.WaitForExitAsync(_stop);
        }
        catch (Exception fault) when (fault is IOException or Win32Exception or InvalidOperationException or OperationCanceledException)
        {
            if (!_stop.IsCancellationRequested)
                log($"The game's content can't be made: {fault.Message}");
        }
    }
}
