using System.Diagnostics;
using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Velmora.LocalServer;

/// <summary>
/// The whole server: game ports and web port, on this machine only. It runs as a program of its own or inside the game's process.
/// </summary>
public sealed class GameServer : IAsyncDisposable
{
    static readonly TimeSpan _tick = TimeSpan.FromMilliseconds(50);
    static readonly TimeSpan _saveEvery = TimeSpan.FromSeconds(3);

    readonly Settings _settings;
    readonly CancellationTokenSource _stop = new();
    readonly Dictionary<int, Session> _sessions = [];
    readonly SemaphoreSlim _door = new(1);
    readonly WebServices _web;
    readonly FileStream? _lock;
    WebApplication? _host;
    Task? _running;
    int _lastSession;

    /// <summary>Hold its Gate while you touch it.</summary>
    public World World { get; }
    public FrameLog Frames { get; } = new();
    /// <summary>The ports that were really taken, in the order of the settings.</summary>
    public int[] Ports { get; private set; } = [];
    public int WebPort { get; private set; }

    public GameServer(Settings settings, Action<string>? log = null, TimeProvider? time = null)
    {
        log ??= _ => { };
        _settings = settings;
        var own = settings.Folder == null ? null : Path.Combine(settings.Folder, "contents.yaml");
        // two servers in one folder would overwrite each other's accounts
        _lock = settings.Folder == null ? null : Lock(settings.Folder, FileAccess.Write);
        try
        {
            if (settings.Folder != null)
                TellPorts(settings);
            World = new World(settings, Contents.Load(File.Exists(own) ? own : null),
                settings.Folder == null ? new State() : State.Load(settings.Folder, log), log, time);
        }
        catch
        {
            _lock?.Dispose();
            throw;
        }
        World.Faults.Refuse = time => _ = Refuse(time);
        World.Faults.Send = SendRaw;
        _web = new WebServices(World, Frames);
    }

    /// <summary>Files that no server can do without, once they exist.</summary>
    public static string[] Needed(string folder) => [LockOf(folder), State.FileOf(folder)];

    static string LockOf(string folder) => Path.Combine(folder, "server.lock");

    /// <summary>Tells the user's other windows where the running server listens, the web port last.</summary>
    public static string PortsOf(string folder) => Path.Combine(folder, "ports");

    static void TellPorts(Settings settings)
    {
        try
        {
            File.WriteAllText(PortsOf(settings.Folder!), string.Join(' ', [.. settings.Ports, settings.WebPort]));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // a full disk is no reason not to play in this window
        }
    }

    static FileStream Lock(string folder, FileAccess access) => new(LockOf(folder), FileMode.OpenOrCreate, access, FileShare.None);

    /// <summary>
    /// Another program has the server of this folder, also where the disk takes nothing any more. Of all else that is wrong there
    /// whoever starts a server is told.
    /// </summary>
    public static bool IsRunning(string folder) => IsHeld(folder, FileAccess.Write) || IsHeld(folder, FileAccess.Read);

    static bool IsHeld(string folder, FileAccess access)
    {
        try
        {
            Lock(folder, access).Dispose();
            return false;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return State.IsInUse(fault);
        }
    }

    /// <summary>Throws an IOException when another program has one of the ports.</summary>
    public async Task Start()
    {
        await Listen(_settings.Ports, _settings.WebPort);
        // not before the ports are taken: another server may be writing there
        Frames.Open(_settings.Folder);
        _web.Start(_stop.Token);
        lock (World.Gate)
        {
            Lives.Begin(World);
            Tournaments.Begin(World);
            Lotto.Begin(World);
        }
        _running = Run();
    }

    public async Task Stop()
    {
        await _stop.CancelAsync();
        if (_running != null)
            await _running;
        // also a server that took its ports and then could not begin
        await Deafen();
        if (_running != null)
        {
            await World.Keeper.Save(isLast: true);
            Frames.Flush();
        }
        _lock?.Dispose();
    }

    public ValueTask DisposeAsync() => new(_stop.IsCancellationRequested ? Task.CompletedTask : Stop());

    /// <summary>A sign-in for a test account, or for somebody whom another service has let in.</summary>
    public string IssueToken(string loginType, string id)
    {
        lock (World.Gate)
            return World.Tokens.Issue(loginType, id);
    }

    /// <summary>A game master's command for the player who signed in last.</summary>
    public string Command(string line)
    {
        lock (World.Gate)
            return GameMaster.Run(World, World.Online.MaxBy(player => player.CameAt), line);
    }

    void SendRaw(int id, byte[] body)
    {
        byte[] frame = [(byte)body.Length, (byte)(body.Length >> 8), (byte)id, (byte)(id >> 8), .. body];
        lock (_sessions)
            foreach (var session in _sessions.Values)
                session.SendRaw(frame);
    }

    /// <summary>Nobody listens for a while, and who was connected is cut off.</summary>
    public async Task Refuse(TimeSpan time)
    {
        await Deafen();
        try
        {
            await Task.Delay(time, _stop.Token);
            await Listen(Ports, WebPort);
        }
        catch (OperationCanceledException)
        {
        }
    }

    async Task Listen(int[] ports, int webPort)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            foreach (var port in ports)
                kestrel.Listen(IPAddress.Loopback, port, options => options.Run(Serve));
            kestrel.Listen(IPAddress.Loopback, webPort);
            kestrel.Limits.MaxRequestBodySize = 256_000;
        });
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
        var host = builder.Build();
        _web.Map(host);
        try
        {
            await host.StartAsync();
        }
        catch
        {
            await host.DisposeAsync();
            throw;
        }
        var taken = host.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses
            .Select(address => new Uri(address).Port).ToArray();
        (Ports, WebPort, _host) = (taken[..^1], taken[^1], host);
    }

    async Task Deafen()
    {
        await _door.WaitAsync();
        try
        {
            if (_host is not { } host)
                return;
            _host = null;
            // players are cut off at once; there is nothing to wait for
            await host.StopAsync(new CancellationToken(true));
            await host.DisposeAsync();
        }
        finally
        {
            _door.Release();
        }
    }

    async Task Serve(ConnectionContext connection)
    {
        var number = Interlocked.Increment(ref _lastSession);
        var session = new Session(number, connection, World, Frames);
        lock (_sessions)
            _sessions[number] = session;
        try
        {
            await session.Run();
        }
        finally
        {
            lock (_sessions)
                _sessions.Remove(number);
        }
    }

    /// <summary>Moves the clocks of all rooms, and keeps the accounts.</summary>
    async Task Run()
    {
        using var timer = new PeriodicTimer(_tick);
        var last = Stopwatch.GetTimestamp();
        var saved = last;
        try
        {
            while (await timer.WaitForNextTickAsync(_stop.Token))
            {
                var now = Stopwatch.GetTimestamp();
                lock (World.Gate)
                    World.Pass(Stopwatch.GetElapsedTime(last, now));
                last = now;
                if (Stopwatch.GetElapsedTime(saved, now) < _saveEvery)
                    continue;
                saved = now;
                await World.Keeper.Save();
                Frames.Flush();
            }
        }
        catch (OperationCanceledException)
        {
        }
    }

    /// <summary>The host must not catch Ctrl+C: it may be a guest in the game's process.</summary>
    sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancel) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancel) => Task.CompletedTask;
    }
}
