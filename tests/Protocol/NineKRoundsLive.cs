using System.Diagnostics;
using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>
/// The game itself at a table of the local server, over a socket, in the model and on the screen. All clocks stand still until the test
/// moves them, so it can look at both ends in the same moment.
/// </summary>
public sealed class NineKRoundsLive : NineKTest
{
    readonly Server.GameServer _server;
    readonly BadLine _line;
    readonly List<string> _log = [];
    readonly int _oldServer = Game.ServerSelect;
    readonly Game.ServerConfig _oldConfig = Game.GetServerConfig(0);
    Server.NineK _room = null!;
    int _mark, _compared;
    Server.Seat? _asked;
    string _state = "";

    /// <summary>For so long the server's table has not changed.</summary>
    double _still;

    /// <summary>Bets of an earlier round, in the game into which the client came: nobody tells it of them.</summary>
    long _untold;

    public NineKRoundsLive()
    {
        _server = new(new() { Ports = [0], WebPort = 0, Speed = 0, Seed = 5 }, Note);
        _server.Start().Wait();
        _line = new(_server.Ports[0]);
        Log.Written += NoteError;
        Scene.Define("Game", SceneGameNineK.Template);
        Storage.GetInstance().LoonCard = false;
        Packet.NewConnection = static () => new PacketConnection();
        Game.SetServerConfig(0, new("127.0.0.1", _line.Port, "test"));
        Game.ServerSelect = 0;
        (Game._LoginData.Id, Game._LoginData.Pwd) = ("a@b.c", _server.IssueToken("g2", "a@b.c"));
        Game.DoLogin("g2");
        WaitFor(() => GameNetwork.GetRemote() is { Connected: true } && _server.World.Online.Any());
        Sync();
    }

    public override void Dispose()
    {
        Game.ServerSelect = _oldServer;
        Game.SetServerConfig(0, _oldConfig);
        Game.ResetLoginData();
        base.Dispose();
        Log.Written -= NoteError;
        _line.Dispose();
        _server.DisposeAsync().AsTask().Wait();
        Assert.Empty(_log);
    }

    Server.Player Account => _server.World.State.Players.Single();

    void NoteError(LogLevel level, string line)
    {
        if (level == LogLevel.Error)
            Note(line);
    }

    void Note(string line)
    {
        lock (_log)
            _log.Add(line);
    }

    /// <summary>Lets the client live in real time until the other end has come so far.</summary>
    void WaitFor(Func<bool> done)
    {
        var start = Stopwatch.GetTimestamp();
        for (var last = start; !Is(); Thread.Yield())
        {
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 10, "waited in vain");
            var now = Stopwatch.GetTimestamp();
            Loop.Frame(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }

        bool Is()
        {
            lock (_server.World.Gate)
                return done();
        }
    }

    /// <summary>Waits until the client has read everything that the server has said, as far as the line has let it through.</summary>
    void Sync(double seconds = 0)
    {
        lock (_server.World.Gate)
            Account.AddGold(++_mark - Account.Gold);
        WaitFor(() => _line.CameIn == _mark);
        _line.Pass(seconds);
        WaitFor(() => Game.Me.Gold == _line.WentOut);
    }

    void Pass(double seconds, bool compare = true)
    {
        for (var steps = (int)Math.Round(seconds * 10); steps > 0; steps--)
        {
            var game = _room.GameRunning;
            lock (_server.World.Gate)
                _server.World.Advance(TimeSpan.FromSeconds(0.1));
            if (!game || !_room.GameRunning)
                _untold = 0;
            Sync(0.1);
            Loop.Pass(0.1);
            var turn = _room.Turn;
            var state = $"{turn?.Number} {_room.Pot} {string.Join(' ', _room.Seated.Select(static s => (s.Number, s.Chip, s.Bet, s.Status, s.Cards.Length)))}";
            _still = state == _state ? _still + 0.1 : 0;
            _state = state;
            if (turn != _asked)
                _asked = null;
            // What the player has done may reach the server at any moment now.
            if (!compare || turn is null || turn == _asked || _still < 2.2 * _line.Delay)
                continue;
            Compare(turn);
            CompareScreen(turn);
            if (turn.Player != Account)
                continue;
            _asked = turn;
            Model.SendCheck();
            Model.SendCall();
            if (_line.Delay > 0)
                continue;
            WaitFor(() => _room.Turn != turn);
            _asked = null;
        }
    }

    void Compare(Server.Seat turn)
    {
        Assert.Equal(turn.Number, Model.PlayerTurn);
        Assert.Equal(_room.Dealer, Model.Data.Dealer);
        for (var number = 0; number < 9; number++)
        {
            var seat = _room.Seated.FirstOrDefault(seat => seat.Number == number);
            var shown = Model.PlayerAt(number);
            Assert.Equal((seat?.Player.UserID, seat?.Chip, (int?)seat?.Status), (shown?.UserID, shown?.Chip, (int?)shown?.Status));
            Assert.Equal(seat?.Bet ?? 0, Model.Data.PlayerK[number]);
        }
        Assert.Equal(_room.Seated.Max(seat => seat.Bet), Model.CurRaise);
        Assert.Equal(_room.Pot - _untold, Model.Data.AllChipOnTable);
        if (_room.Seated.FirstOrDefault(seat => seat.Player == Account) is { Status: Server.SeatStatus.PLAY } own)
            Assert.Equal(own.Cards, TableScene.GamePlayerData!.Cards!.Cards);
    }

    /// <summary>The screen shows what the model says.</summary>
    void CompareScreen(Server.Seat turn)
    {
        _compared++;
        Assert.Equal($"{Model.Data.AllChipOnTable:n0}", TextOf(Scene.Find("Total")!));
        Assert.Equal(Model.Data.PlayerK.Where(static bet => bet > 0).Select(Helper.ChipText),
            Scene.FindAll<UIChip>().Where(static chip => chip.Node.Parent!.Name == "Bet").Select(static chip => chip.Text));
        foreach (var seat in _room.Seated)
        {
            var slot = Scene.Find($"Slot{seat.Number + 1}")!;
            Assert.Equal(UIGamePlayerChild.ChipsOf(seat.Chip), slot.FindBelow("Chips")!.Get<Label>()!.Text);
            Assert.Equal(seat == turn, slot.FindBelow("Seconds")!.Shown);
            if (seat.Player != Account)
                continue;
            var hand = seat.Status == Server.SeatStatus.WAIT ? [] : seat.Cards;
            Assert.Equal(hand.Select(static card => Helper.LoadCard(card)),
                Enumerable.Range(1, 3).Select(i => slot.FindBelow("card" + i)!).Where(static card => card.Shown).Select(static card => card.Get<Picture>()!.Sprite));
            Assert.Equal(seat == turn, Scene.Find("CanvasPlayCmd") is not null);
        }

        static string TextOf(Node node) => node.Find("Text")!.Get<Label>()!.Text;
    }

    /// <summary>A lively table, seen by somebody else until its game is under way.</summary>
    void Join(int mode, int cards = 3)
    {
        lock (_server.World.Gate)
        {
            _room = (Server.NineK)_server.World.Rooms.WithFreeSeat(_server.World.Contents.Table(Server.PlayGame.NINEK, 1, mode))!;
            _room.Enter(new Server.Player { UserID = 1 }, autoSit: false);
            while (_room.Turn?.Cards.Length != cards || _room.Seated.All(seat => seat.Bet == 0))
                _room.Clock.Advance(0.1);
        }
        GameNetwork.GetRemote()!.Packet.SendJoinRoomByID(Game.PlayGame.NINEK, _room.Id);
        WaitFor(() => Account.Room == _room);
        Came();
    }

    void Came()
    {
        _untold = _room.Pot - _room.Seated.Where(seat => seat.Status != Server.SeatStatus.WAIT).Sum(seat => _room.Table.Cost + seat.Bet);
        Sync();
    }

    [Theory]
    [InlineData(0, 3, 0)]
    [InlineData(2, 3, 5)]
    [InlineData(1, 2, 5)]
    [InlineData(3, 3, 0)]
    public void Who_comes_in_the_middle_sees_what_the_server_sees(int mode, int cards, double loading)
    {
        Join(mode, cards);
        Pass(loading, compare: false);
        OpenTable();
        Pass(60);
        SitDown();
        Pass(120);
        Assert.NotEmpty(Model.LastGameList);
    }

    void SitDown()
    {
        Model.SendSit(_room.Places.First(place => !_room.Seats.ContainsKey(place)), 5_000, false);
        WaitFor(() => _room.SeatOf(Account) != null);
    }

    [Theory]
    [InlineData(0, 0, 5)]
    [InlineData(0, 5, 0)]
    [InlineData(1, 0, 0)]
    public void Who_is_cut_off_returns_to_his_hand(int mode, double away, double loading)
    {
        Join(mode, mode == 0 ? 3 : 2);
        OpenTable();
        SitDown();
        do
            Pass(0.1);
        while (_room.Turn is not { } turn || _room.SeatOf(Account) is not { Status: Server.SeatStatus.PLAY } || turn.Player == Account);

        _line.Cut();
        WaitFor(() => Account.Link == null);
        lock (_server.World.Gate)
            _server.World.Advance(TimeSpan.FromSeconds(away));
        WaitFor(() => Account.Link != null);
        Came();
        Pass(loading, compare: false);
        OpenTable();
        Pass(60);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void On_a_slow_line_the_table_is_only_late(int mode)
    {
        Join(mode, mode == 0 ? 3 : 2);
        _line.Delay = 0.3;
        Pass(5, compare: false);
        OpenTable();
        Pass(10);
        _line.Delay = 0;
        SitDown();
        _line.Delay = 0.3;
        Pass(80);
        Assert.NotEmpty(Model.LastGameList);
        Assert.True(_compared > 100);
    }
}
