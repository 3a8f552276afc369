using System.Diagnostics;
using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>The local server, with the game signed in there. All clocks stand until the test moves them, so it can look at both ends in the same moment.</summary>
sealed class LiveServer : IDisposable
{
    readonly Server.GameServer _server;
    readonly Game.ServerConfig _oldConfig = Game.GetServerConfig(0);
    readonly int _oldServer = Game.ServerSelect;

    /// <param name="way">From the server's port to the one that the game connects to, if something lies between them.</param>
    public LiveServer(Action<string>? log = null, Func<int, int>? way = null)
    {
        _server = new(new() { Ports = [0], WebPort = 0, Speed = 0, Seed = 5 }, log);
        _server.Start().Wait();
        Packet.NewConnection = static () => new PacketConnection();
        Game.SetServerConfig(0, new("127.0.0.1", way?.Invoke(_server.Ports[0]) ?? _server.Ports[0], "test"));
        Game.ServerSelect = 0;
        (Game._LoginData.Id, Game._LoginData.Pwd) = ("a@b.c", _server.IssueToken("g2", "a@b.c"));
        Game.DoLogin("g2");
        WaitFor(() => GameNetwork.GetRemote() is { Connected: true } && World.Online.Any(), connects: true);
    }

    public Server.World World => _server.World;
    public Server.Player Account => World.State.Players.Single();

    /// <summary>The game may still have a line to it.</summary>
    public void Dispose() => _server.DisposeAsync().AsTask().Wait();

    public void SignOut()
    {
        Game.ServerSelect = _oldServer;
        Game.SetServerConfig(0, _oldConfig);
        Game.ResetLoginData();
    }

    public void Advance(double seconds)
    {
        lock (World.Gate)
            World.Advance(TimeSpan.FromSeconds(seconds));
    }

    /// <summary>A message that tells how far the game has read.</summary>
    public void Mark(int gold)
    {
        lock (World.Gate)
            Account.AddGold(gold - Account.Gold);
    }

    /// <summary>
    /// Lets frames pass until the other end has come so far. The game's clock stands meanwhile, or it would run ahead of the server's on a
    /// busy machine; only who connects may have to pause between two attempts.
    /// </summary>
    public void WaitFor(Func<bool> done, bool connects = false)
    {
        var start = Stopwatch.GetTimestamp();
        for (var last = start; !Is(); Thread.Yield())
        {
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 60, "waited in vain");
            var now = Stopwatch.GetTimestamp();
            Loop.Frame(connects ? Math.Min(Stopwatch.GetElapsedTime(last, now).TotalSeconds, 0.01) : 0);
            last = now;
        }

        bool Is()
        {
            lock (World.Gate)
                return done();
        }
    }
}
