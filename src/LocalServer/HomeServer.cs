using System.Net.NetworkInformation;

namespace Velmora.LocalServer;

/// <summary>
/// Sees to it that this machine has a server while the game runs. When none listens this process starts one; also later, when the
/// window that had it was closed.
/// </summary>
public sealed class HomeServer : IAsyncDisposable
{
    static readonly TimeSpan _lookEvery = TimeSpan.FromSeconds(0.5), _afterFault = TimeSpan.FromSeconds(2);

    readonly CancellationTokenSource _stop = new();
    readonly TaskCompletionSource _ready = new();
    readonly Task _watching;
    GameServer? _server;

    /// <summary>The folder has the accounts and settings, see Settings.Load.</summary>
    public HomeServer(string folder, Action<string> log) => _watching = Task.Run(() => Watch(folder, log));

    /// <summary>Ends when there is a server, or when it is known that there can be none.</summary>
    public Task Ready => _ready.Task;
    public bool HasOwn => _server != null;

    /// <summary>As the settings have it; the game must run as fast.</summary>
    public double Speed { get; private set; } = 1;
    /// <summary>And have the same calendar.</summary>
    public double HoursAhead { get; private set; }

    /// <summary>The one of this program; none before it is ready, or while another program has one.</summary>
    public GameServer? Own => _server;

    async Task Watch(string folder, Action<string> log)
    {
        string? told = null;
        while (_server == null && !_stop.IsCancellationRequested)
        {
            var pause = _lookEvery;
            try
            {
                var settings = Settings.Load(folder);
                (Speed, HoursAhead) = (settings.Speed, settings.HoursAhead);
                if (!IsRunning(settings))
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
            catch (Exception fault)
            {
                if (told != fault.Message)
                    log($"The game's own server does not start: {told = fault.Message}");
                pause = _afterFault;
            }
            _ready.TrySetResult();
            await Task.Delay(pause, _stop.Token).ContinueWith(_ => { });
        }
    }

    static bool IsRunning(Settings settings) =>
        IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Any(listener => listener.Port == settings.Ports[0]);

    public async ValueTask DisposeAsync()
    {
        await _stop.CancelAsync();
        await _watching;
        if (_server != null)
            await _server.Stop();
    }
}
