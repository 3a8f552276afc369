using System.Diagnostics;
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>An arena on the screen and on the server, whose clocks the test moves together.</summary>
public abstract class ArenaLive : ClientTest
{
    readonly Server.GameServer _server;
    readonly Game.ServerConfig _oldConfig = Game.GetServerConfig(0);
    readonly int _oldServer = Game.ServerSelect;
    int _mark;

    protected ArenaLive()
    {
        _server = new(new() { Ports = [0], WebPort = 0, Speed = 0, Seed = 5 }, static _ => { });
        _server.Start().Wait();
        Packet.NewConnection = static () => new PacketConnection();
        Game._BundleLoader = new LocalBundles();
        Scene.Define("GameChickenFight", ChickenGameController.Template);
        Scene.Define("GameBoxing", BoxingGameController.Template);
        Game.SetServerConfig(0, new("127.0.0.1", _server.Ports[0], "test"));
        Game.ServerSelect = 0;
        (Game._LoginData.Id, Game._LoginData.Pwd) = ("a@b.c", _server.IssueToken("g2", "a@b.c"));
        Game.DoLogin("g2");
        WaitFor(() => GameNetwork.GetRemote() is { Connected: true } && _server.World.Online.Any(), step: 0.0001);
    }

    public override void Dispose()
    {
        Game.ServerSelect = _oldServer;
        Game.SetServerConfig(0, _oldConfig);
        Game.ResetLoginData();
        base.Dispose();
        Game.SetChickenGame(null);
        Game.SetBoxingGame(null);
        _server.DisposeAsync().AsTask().Wait();
    }

    protected Server.Player Account => _server.World.State.Players.Single();

    /// <summary>The screen's clock stands meanwhile, or it would run ahead of the server's on a busy machine.</summary>
    protected void WaitFor(Func<bool> done, double step = 0)
    {
        for (var start = Stopwatch.GetTimestamp(); !Is(); Thread.Yield())
        {
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 60, "waited in vain");
            Loop.Frame(step);
        }

        bool Is()
        {
            lock (_server.World.Gate)
                return done();
        }
    }

    /// <summary>Everything that the server has said until now has been read.</summary>
    protected void Sync()
    {
        lock (_server.World.Gate)
            Account.AddGold(++_mark + 1_000 - Account.Gold);
        WaitFor(() => Game.Me.Gold == _mark + 1_000);
    }

    protected void Pass(double seconds)
    {
        for (var steps = (int)Math.Round(seconds * 10); steps > 0; steps--)
        {
            lock (_server.World.Gate)
                _server.World.Advance(TimeSpan.FromSeconds(0.1));
            Sync();
            Loop.Pass(0.1);
        }
    }

    /// <summary>Waits until the server has let the player in, and opens the scene.</summary>
    protected void Enter(string scene, Action join)
    {
        Sync();
        join();
        WaitFor(() => Account.Room is Server.ArenaRoom);
        Sync();
        Scene.Load(scene);
        Loop.Frame();
        Loop.Frame();
    }

    protected void Balance() => Assert.Equal($"{Account.Chip:n0}", Scene.Find("CanvasOwn/Player/Chips/Text")!.Get<Label>()!.Text);
}
