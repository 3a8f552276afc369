using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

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

    /// <summary>The folder has the accounts and settings, see Settings.Load; the ports are those of FindPorts.</summary>
    public HomeServer(string folder, IReadOnlyDictionary<int, int> ports, Action<string> log) => _watching = Task.Run(() => Watch(folder, ports, log));

    /// <summary>
    /// The ports of this user's server, by those that the settings name. Another user of this machine may have these, or the system itself;
    /// then they are free ones, which the server tells the user's other windows.
    /// </summary>
    public static IReadOnlyDictionary<int, int> FindPorts(string folder)
    {
        var wanted = WantedPorts(folder);
        try
        {
            if (GameServer.IsRunning(folder))
                return Pair(File.ReadAllText(GameServer.PortsOf(folder)).Split(' ').Select(int.Parse));
            var taken = TakenPorts();
            var further = 0;
            while (wanted.Any(port => taken.Contains(port + further) || IsForbidden(port + further)))
                further += 100;
            return Pair(wanted.Select(port => port + further));
        }
        catch (Exception)
        {
            // whoever starts the server will be told why
            return Pair(wanted);
        }

        Dictionary<int, int> Pair(IEnumerable<int> ports) => wanted.Zip(ports).ToDictionary(pair => pair.First, pair => pair.Second);
    }

    /// <summary>While the settings can't be read, the usual ones: nothing else is known of where the server will be once they are mended.</summary>
    static int[] WantedPorts(string folder)
    {
        Settings settings;
        try
        {
            settings = Settings.Load(folder);
        }
        catch (Exception)
        {
            settings = new();
        }
        return [.. settings.Ports, settings.WebPort];
    }

    static HashSet<int> TakenPorts() => [.. IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Select(listener => listener.Port)];

    /// <summary>
    /// Windows keeps some ports for itself: nobody listens there, and nobody may. Elsewhere these are the low ones, and trying the others
    /// would only take time.
    /// </summary>
    static bool IsForbidden(int port)
    {
        if (port >= 1024 && !OperatingSystem.IsWindows())
            return false;
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
            return false;
        }
        catch (SocketException fault)
        {
            // any other fault may come from the user's second window, which is starting the server just now
            return fault.SocketErrorCode == SocketError.AccessDenied;
        }
    }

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
                    known = TakenPorts().Contains(settings.WebPort);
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
