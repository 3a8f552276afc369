/*
 * Runs the client and the local server in one process over a loopback connection and checks that
 * both reach the same state. InitializeAsync starts a server in a new folder, points server entry
 * 0 at it and loads the login scene; the tests then sign in through Game.DoLogin and use Until to
 * run client frames until a condition holds. The client's state is static, so the connection
 * factory, the chosen server and the login data have to be set before DoLogin. DisposeAsync
 * searches the server's log for complaints, so a test whose own asserts hold can still fail there.
 */
using System.Diagnostics;
using Velmora.Client;
using Velmora.Engine;
using Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>The real client and the real server over a real line, which is not always a good one.</summary>
public sealed class ClientMeetsServer : ClientTest, IAsyncLifetime
{
    readonly string _folder = Directory.CreateTempSubdirectory("velmora-server").FullName;
    /// <summary>
    /// Filled under a lock, because the server may log from other threads than the test's, and read
    /// once the server is disposed.
    /// </summary>
    readonly List<string> _log = [];
    GameServer _server = null!;

    public async ValueTask InitializeAsync()
    {
        Packet.NewConnection = static () => new PacketConnection();
        // Port 0 lets the system pick a free port, so the real numbers can be read from Ports only
        // after Start. With Speed 0 the test moves the world's clock itself, through
        // World.Advance.
        _server = new(new() { Ports = [0, 0], WebPort = 0, Speed = 0, Seed = 5, Folder = _folder }, line =>
        {
            lock (_log)
                _log.Add(line);
        });
        await _server.Start();
        Game.ServerSelect = 0;
        Game.SetServerConfig(0, new("127.0.0.1", _server.Ports[^1], "local"));
        (Game._LoginData.Id, Game._LoginData.Pwd, Game._LoginData.Gender) = ("a@b.c", _server.IssueToken("g2", "a@b.c"), "none");
        Scene.Load("Login");
        Loop.Frame();
    }

    public async ValueTask DisposeAsync()
    {
        // The client goes before the server, and the folder last, when the server no longer needs
        // it.
        Dispose();
        Game.ServerSelect = 1;
        await _server.DisposeAsync();
        Directory.Delete(_folder, true);
        // The server is strict: it hangs up and says so when a message does not fit.
        Assert.DoesNotContain(_log, line => line.Contains("does not fit") || line.Contains("too many") || line.Contains("missing") || line.Contains("has no answer"));
    }

    /// <summary>The game's clock is never faster than the real one, or a busy machine's server would be given up; only who waits for just that is in a hurry.</summary>
    static async Task Until(Func<bool> done, string what, double frame = 0.001)
    {
        for (var start = Stopwatch.GetTimestamp(); !done() && Stopwatch.GetElapsedTime(start).TotalSeconds < 60;)
        {
            Loop.Frame(frame);
            // Waiting at least a real millisecond per frame keeps the default frame of 0.001 game
            // seconds from overtaking the real clock. With a frame of 0.1 the game may run up to a
            // hundred times as fast.
            await Task.Delay(1);
        }
        Assert.True(done(), $"never {what}; the dialog says {DialogText ?? "nothing"}");
    }

    static bool InLobby => Scene.Name == "ChangeGame" && Game.GetUser() is not null;

    [Fact]
    public async Task A_sign_in_leads_to_the_lobby_and_a_game_to_its_table()
    {
        // Set before DoLogin, so that the sign-in runs under this fault too, not only the way to
        // the table.
        _server.World.Faults.CutEvery = 211;
        Game.DoLogin("g2");
        await Until(() => InLobby, "in the lobby");
        Assert.Equal((1_000_000, 50, 1), (Game.Me.Chip, Game.Me.Gold, Game.Me.Level));
        Assert.NotEmpty(Game.CardsPlayer3);
        Assert.Equal(7, Game.ConstRoomCostCmd.Length);

        GameNetwork.GetRemote()!.Packet.SendUserQuickJoinGame(Game.PlayGame.NINEK, 1, 0);
        await Until(() => Scene.Name == "LoadGameScene", "at a table");
        Assert.Equal((9, 3), (Game.GetRoom()!.Data.PlayerMax, Game.GetRoom()!.Data.StartHand));
    }

    [Fact]
    public async Task The_arenas_fights_and_bets_are_known_on_both_sides()
    {
        Game.DoLogin("g2");
        await Until(() => InLobby, "in the lobby");
        var packet = GameNetwork.GetRemote()!.Packet;
        packet.SendUserQuickJoinChickenRoom(Game.PlayGame.CHICKEN);
        var data = ChickenGameData.GetInstance();
        // The array's length alone would not show that its entries are filled, so the last arena
        // must have its description as well.
        await Until(() => data.ArenaData.Length == 3 && data.ArenaData[2].BlueChickenDescription is not null, "in the arena");
        var room = (ArenaRoom)_server.World.State.Players.Single().Room!;
        Assert.Equal((room.SmallestBet, room.LargestBet), (data.RoomCostMin, data.RoomCostMax));
        packet.SendPlayerSitChicken();
        await Until(() => data.IsSit, "seated");

        var ring = room.Arenas.First(arena => arena.IsOpen);
        var shown = data.ArenaData[ring.Index];
        var entered = ring.Round;
        packet.SendPlayerBetChicken(ring.Index, 60_000, Client.Side.Red);
        await Until(() => shown.PlayerBetPoolRed == 60_000, "bet on red");
        // The server's fight moves one second at a time, and the client must catch up before the
        // next step, so a difference shows at the second where it arises. Hit points are left out
        // while the round is still the one the player entered in; the rates are compared with a
        // tolerance because the client keeps them as floats.
        while (ring.Winner is null)
        {
            lock (_server.World.Gate)
                _server.World.Advance(TimeSpan.FromSeconds(1));
            // Who comes in the middle of a round is told what its blows have left by then.
            await Until(() => (shown.CurrentRound, shown.BetState) == (ring.Round, ring.IsOpen)
                && (ring.Round == entered || (shown.RedHP, shown.BlueHP) == (ring.RedHp, ring.BlueHp))
                && MathF.Abs(shown.CurrentRedRate - (float)ring.Odds.Red) < 0.001f && MathF.Abs(shown.CurrentBlueRate - (float)ring.Odds.Blue) < 0.001f
                && ring.Blue["FirstName"]!.Equals(shown.BlueChickenDescription!.FirstName), "in step");
        }
        // Each side has its own enum for the result, so they are compared by number.
        await Until(() => (int)shown.WinResult == (int)ring.Winner && shown.TotalPlayerBetChip == 60_000, "told who has won");
        Assert.Equal(ring.Income(_server.World.State.Players.Single()), shown.PlayerIncome);
    }

    [Fact]
    public async Task Cut_off_at_any_moment_the_player_ends_signed_in_again()
    {
        Game.DoLogin("g2");
        // Frames is 0, 6, 12 and 18 in the four passes, so the cut comes at a different point of
        // the sign-in each time.
        for (var frames = 0; frames < 20; frames += 6)
        {
            for (var i = 0; i < frames; i++)
            {
                Loop.Frame(0.001);
                await Task.Delay(1);
            }
            // Without a connection there would be nothing to cut.
            if (GameNetwork.GetRemote() is null)
                await Until(() => GameNetwork.GetRemote() is not null, "connected");
            await _server.Refuse(TimeSpan.FromMilliseconds(1));
            // A blank user takes the old one's place, so that the check at the end does not rest
            // on what an earlier sign-in left behind.
            Game.NewUser(new());
        }
        await Until(() => InLobby && GameNetwork.GetRemote() is { Connected: true } && Game.Me.Chip == 1_000_000, "signed in again");
        Assert.Null(DialogText);
    }

    [Fact]
    public async Task Senseless_messages_stop_nothing()
    {
        Game.DoLogin("g2");
        await Until(() => InLobby, "in the lobby");
        // The dialog comes last on purpose: once its text is shown, the client has read past the
        // four raw messages before it.
        foreach (var message in new[] { "raw 4660 3", "raw 16 2", "raw 176 65535", "raw 18 1", "dialog still here" })
            _server.Command(message);
        await Until(() => DialogText == "still here", "heard of again");
        Assert.True(GameNetwork.GetRemote()!.Connected);
    }

    [Theory]
    [InlineData("shut on")]
    [InlineData("silent on")]
    public async Task A_server_that_is_there_and_says_nothing_ends_in_a_question(string fault)
    {
        Game.DoLogin("g2");
        await Until(() => InLobby, "in the lobby");
        // The fault comes before the drop, so that the client already meets it when it tries to
        // return.
        _server.Command(fault);
        _server.Command("drop");
        await Until(() => DialogText is not null, "asked what to do", frame: 0.1);
    }

    [Fact]
    public async Task A_wrong_token_is_refused_with_a_word()
    {
        // Replaces the valid token from InitializeAsync.
        Game._LoginData.Pwd = "wrong";
        Game.DoLogin("g2");
        await Until(() => DialogText is not null && GameNetwork.GetRemote() is null, "refused");
        Assert.Equal("Login", Scene.Name);
    }
}
