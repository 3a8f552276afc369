using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>An arena on the screen and on the server, whose clocks the test moves together.</summary>
public abstract class ArenaLive : ClientTest
{
    readonly LiveServer _server;
    int _mark = 1_000;

    protected ArenaLive()
    {
        Game._BundleLoader = new LocalBundles();
        Scene.Define("GameChickenFight", ChickenGameController.Template);
        Scene.Define("GameBoxing", BoxingGameController.Template);
        _server = new();
    }

    public override void Dispose()
    {
        _server.SignOut();
        base.Dispose();
        Game.SetChickenGame(null);
        Game.SetBoxingGame(null);
        _server.Dispose();
    }

    protected Server.Player Account => _server.Account;

    protected void WaitFor(Func<bool> done) => _server.WaitFor(done);

    /// <summary>Everything that the server has said until now has been read.</summary>
    protected void Sync()
    {
        _server.Mark(++_mark);
        WaitFor(() => Game.Me.Gold == _mark);
    }

    protected void Pass(double seconds)
    {
        for (var steps = (int)Math.Round(seconds * 10); steps > 0; steps--)
        {
            _server.Advance(0.1);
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
