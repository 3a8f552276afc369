namespace Velmora.LocalServer;

/// <summary>
/// Sees to it that this user has a server while the game runs. When there is none this process starts one; also later, when the
/// window that had it was closed.
/// </summary>
public sealed class HomeServer : IAsyncDisposable
{
    static readonly TimeSpan _lookEvery = TimeSpan.FromSeconds(0.5), _afterFault = TimeSpan.FromSeconds(2);

    readonly CancellationTokenSource _stop = new();
    readonly TaskCompletionSource _ready = new();
    readonly Task _watching;
    GameServer? _server;

    /// <summary>The folder has the accounts and settings, see Settings.Load; the ports are those of HomePorts.Find.</summary>
    public HomeServer(string folder, IReadOnlyDictionary<int, int> ports, Action<string> log) => _watching = Task.Run(() => Watch(folder, ports, log));

    /// <summary>Ends when there is a server, or when it is known that there can be none. What somebody has to mend is waited for.</summary>
    public Task Ready => _ready.Task;

    /// <summary>What somebody has to mend in the folder before the server starts, as the last try found it: each has a new one.</summary>
    public Exception? Fault { get; private set; }

    public bool HasOwn => _server != null;

    /// <summary>As the settings have it; the game must run as fast.</summary>
    public double Speed { get; private set; } = 1;

    /// <summary>And have the same calendar.</summary>
    public double HoursAhead { get; private set; }

    /// <summary>The one of this program; none before it is ready, or while another program has one.</summary>
    public GameServer? Own => _server;

    async Task Watch(string folder, IReadOnlyDictionary<int, int> ports, Action<string> log)
    {
        string? told = null;
        while (_server == null && !_stop.IsCancellationRequested)
        {
            var (pause, known) = (_lookEvery, true);
            Exception? lasting = null;
            try
            {
                var settings = Settings.Load(folder, ports);
                (Speed, HoursAhead) = (settings.Speed, settings.HoursAhead);
                if (GameServer.IsRunning(folder))
                {
                    // another window that was opened in the same moment is still starting it
                    known = HomePorts.Taken().Contains(settings.WebPort);
                }
                else
                {
                    var server = new GameServer(settings, log);
                    try
                    {
                        await server.Start();
                        _server = server;
                    }
                    finally
                    {
                        // or it would keep its folder from the next try
                        if (_server == null)
                            await server.DisposeAsync();
                    }
                }
            }
            catch (Exception) when (GameServer.IsRunning(folder))
            {
                // what is wrong in the files concerns whoever starts the next server
            }
            catch (Exception fault)
            {
                // Accounts that somebody else has just now will be free again. Behind a port that he has may be his server, not this game's
                if (!State.IsInUse(fault))
                    fault = lasting = fault.Message.Contains(folder) ? fault : new IOException($"{folder}: {fault.Message}", fault);
                if (told != fault.Message)
                    log($"The game's own server does not start: {told = fault.Message}");
                pause = _afterFault;
            }
            Fault = lasting;
            if (known && lasting == null)
                _ready.TrySetResult();
            await Task.Delay(pause, _stop.Token).ContinueWith(_ => { });
        }
    }

    public async ValueTask DisposeAsync()
    {
        await _stop.CancelAsync();
        await _watching;
        if (_server != null)
            await _server.Stop();
    }
}
