using System.Diagnostics;
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;
using Server = Velmora.LocalServer;
using Side = Velmora.Client.ChickenGameData.Type;

namespace Velmora.Tests;

/// <summary>The chicken room on the screen and on the server, whose clocks the test moves together.</summary>
public sealed class ChickenArenaLive : ClientTest
{
    readonly Server.GameServer _server;
    readonly Game.ServerConfig _oldConfig = Game.GetServerConfig(0);
    readonly int _oldServer = Game.ServerSelect;
    int _mark;

    public ChickenArenaLive()
    {
        _server = new(new() { Ports = [0], WebPort = 0, Speed = 0, Seed = 5 }, static _ => { });
        _server.Start().Wait();
        Packet.NewConnection = static () => new PacketConnection();
        Game._BundleLoader = new LocalBundles();
        Scene.Define("GameChickenFight", ChickenGameController.Template);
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
        _server.DisposeAsync().AsTask().Wait();
    }

    Server.Player Account => _server.World.State.Players.Single();

    /// <summary>The screen's clock stands meanwhile, or it would run ahead of the server's on a busy machine.</summary>
    void WaitFor(Func<bool> done, double step = 0)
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
    void Sync()
    {
        lock (_server.World.Gate)
            Account.AddGold(++_mark + 1_000 - Account.Gold);
        WaitFor(() => Game.Me.Gold == _mark + 1_000);
    }

    void Pass(double seconds)
    {
        for (var steps = (int)Math.Round(seconds * 10); steps > 0; steps--)
        {
            lock (_server.World.Gate)
                _server.World.Advance(TimeSpan.FromSeconds(0.1));
            Sync();
            Loop.Pass(0.1);
        }
    }

    [Fact]
    public void Bets_on_all_sides_of_all_arenas_leave_a_balance_that_is_right_to_the_chip()
    {
        Sync();
        GameNetwork.GetRemote()!.Packet.SendRequestJoinRoomChicken(5_000, Game.PlayGame.CHICKEN);
        WaitFor(() => Account.Room is Server.ArenaRoom);
        Sync();
        Scene.Load("GameChickenFight");
        Loop.Frame();
        Loop.Frame();
        var room = Scene.Find<ChickenGameController>()!;
        if (!ChickenGameData.GetInstance().IsSit)
        {
            Click("CanvasOwn/Sit");
            WaitFor(() => ChickenGameData.GetInstance().IsSit);
        }

        var (bets, start) = (0, Account.Chip);
        for (var arena = 0; arena < 3; arena++)
        {
            if (room.GetSelectedArena() != arena)
                room.GetSelectArenaButton(arena).SelectArena();
            for (var waited = 0; !ChickenGameData.GetInstance().ArenaData[arena].BetState; waited++)
            {
                Assert.True(waited < 120, "bets never open");
                Pass(1);
            }
            Pass(1.2);
            foreach (var side in new[] { "Blue", "Draw", "Red" })
            {
                var before = Account.Chip;
                Click($"CanvasMain/Arenas/Arena{arena}/Bets/{side}");
                Loop.Pass(0.3);
                room.GetBetCMD().DoBet10Percent();
                Assert.Equal(50_000, room.GetBetCMD().BetAmount);
                room.GetBetCMD().ConfirmButton.Click();
                WaitFor(() => Account.Chip == before - 50_000);
                Sync();
                Assert.Equal(50_000, ChickenGameData.GetInstance().ArenaData[arena].OwnBet(Enum.Parse<Side>(side)));
                bets++;
            }
            Balance();
        }
        Assert.Equal((9, start - 450_000), (bets, Account.Chip));
        Pass(115);
        Assert.NotEqual(start - 450_000, Account.Chip);
        Balance();

        void Balance() => Assert.Equal($"{Account.Chip:n0}", Scene.Find("CanvasOwn/Player/Chips/Text")!.Get<Label>()!.Text);
    }

    [Fact]
    public void The_screen_shows_the_fight_that_the_server_tells()
    {
        Sync();
        GameNetwork.GetRemote()!.Packet.SendUserQuickJoinChickenRoom(Game.PlayGame.CHICKEN);
        WaitFor(() => Account.Room is Server.ArenaRoom);
        Sync();
        Pass(1.7);
        Scene.Load("GameChickenFight");
        Loop.Frame();
        var ring = ((Server.ArenaRoom)Account.Room!).Arenas[0];
        var (seen, phases) = (0, new HashSet<ArenaUIController.PlayPhase>());
        for (var i = 0; i < 120; i++)
        {
            Pass(1);
            var view = Scene.Find<ChickenGameController>()!.GetFocusArena();
            phases.Add(view._State);
            if (view._State is not (ArenaUIController.PlayPhase.PlayUIEndRound or ArenaUIController.PlayPhase.PlayUIResult))
                continue;
            // The blows are over: what has been taken off one by one is what the server has counted.
            seen++;
            Assert.Equal(($"{ring.Moves[^1].BlueHp}", $"{ring.Moves[^1].RedHp}"), (Hp("Blue"), Hp("Red")));
        }
        Assert.True(seen > 5);
        Assert.Equal(8, phases.Count(static p => p != ArenaUIController.PlayPhase.None));

        static string Hp(string side) => Scene.Find($"CanvasMain/Arenas/Arena0/Bar/{side}HP")!.Get<Label>()!.Text;
    }
}
