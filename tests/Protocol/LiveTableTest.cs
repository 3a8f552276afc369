using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>The game itself at a table of the local server, over a socket, in the model and on the screen.</summary>
public abstract class LiveTableTest<TScene, TRoom> : TableTest<TScene> where TScene : CardScene, new() where TRoom : Server.TableRoom
{
    readonly LiveServer _server;
    readonly List<string> _log = [];
    BadLine _line = null!;
    int _mark;
    Server.Seat? _asked;
    string _state = "";

    /// <summary>For so long the server's table has not changed.</summary>
    double _still;

    /// <summary>The server's table.</summary>
    protected TRoom Room { get; private set; } = null!;

    /// <summary>How often both ends were compared.</summary>
    protected int Compared { get; private set; }

    // ---- what each game says

    protected abstract Server.Seat? TurnOf(TRoom room);

    /// <summary>All that changes at the server's table while somebody has the turn.</summary>
    protected abstract string StateOf(TRoom room);
    protected abstract void Compare(Server.Seat turn);

    /// <summary>Makes the own move.</summary>
    protected abstract void Play();

    /// <summary>So long after a change cards may still be turning over.</summary>
    protected virtual double Settles => 0;

    /// <summary>Nobody has the turn.</summary>
    protected virtual void Meanwhile() { }

    protected LiveTableTest(Game.PlayGame game, string scene, Func<Node> template) : base(game, scene)
    {
        Log.Written += NoteError;
        Scene.Define(scene, template);
        Storage.GetInstance().LoonCard = false;
        _server = new(Note, port => (_line = new(port)).Port);
        Sync();
    }

    public override void Dispose()
    {
        _server.SignOut();
        base.Dispose();
        Log.Written -= NoteError;
        _line.Dispose();
        _server.Dispose();
        Assert.Empty(_log);
    }

    protected Server.Player Account => _server.Account;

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

    protected void WaitFor(Func<bool> done, bool connects = false) => _server.WaitFor(done, connects);

    /// <summary>Waits until the client has read everything that the server has said, as far as the line has let it through.</summary>
    void Sync(double seconds = 0)
    {
        _server.Mark(++_mark);
        WaitFor(() => _line.CameIn == _mark);
        _line.Pass(seconds);
        WaitFor(() => Game.Me.Gold == _line.WentOut);
    }

    protected void Pass(double seconds, bool compare = true)
    {
        for (var steps = (int)Math.Round(seconds * 10); steps > 0; steps--)
        {
            _server.Advance(0.1);
            Sync(0.1);
            Loop.Pass(0.1);
            var turn = TurnOf(Room);
            var state = $"{turn?.Number} {StateOf(Room)}";
            _still = state == _state ? _still + 0.1 : 0;
            _state = state;
            if (turn != _asked)
                _asked = null;
            // What the player has done may reach the server at any moment now.
            if (compare && turn is null)
                Meanwhile();
            if (!compare || turn is null || turn == _asked || _still < Settles + 2.2 * _line.Delay)
                continue;
            Compared++;
            Compare(turn);
            if (turn.Player != Account)
                continue;
            _asked = turn;
            Play();
            if (_line.Delay > 0)
                continue;
            WaitFor(() => TurnOf(Room) != turn);
            _asked = null;
        }
    }

    /// <summary>A single frame.</summary>
    protected void Frame(double seconds)
    {
        _server.Advance(seconds);
        Sync();
        Loop.Frame(seconds);
    }

    // ---- coming and going

    /// <summary>A lively table, seen by somebody else until its game has come so far.</summary>
    protected void Join(Server.PlayGame game, int mode, Func<TRoom, bool> underWay)
    {
        lock (_server.World.Gate)
        {
            Room = (TRoom)_server.World.Rooms.WithFreeSeat(_server.World.Contents.Table(game, 1, mode))!;
            Room.Enter(new Server.Player { UserID = 1 }, autoSit: false);
            while (!underWay(Room))
                Room.Clock.Advance(0.1);
        }
        GameNetwork.GetRemote()!.Packet.SendJoinRoomByID((Game.PlayGame)game, Room.Id);
        WaitFor(() => Account.Room == Room);
        Came();
    }

    /// <summary>The client is in the room, and reads what it is told.</summary>
    protected virtual void Came() => Sync();

    protected void SitDown()
    {
        TableScene.Model!.SendSit(Room.Places.First(place => !Room.Seats.ContainsKey(place)), 5_000, false);
        WaitFor(() => Room.SeatOf(Account) != null);
    }

    /// <summary>The own player waits for the others' moves, and has chips in the game.</summary>
    protected void WaitInGame()
    {
        do
            Pass(0.1);
        while (TurnOf(Room) is not { } turn || Room.SeatOf(Account) is not { Status: Server.SeatStatus.PLAY } own || turn.Player == Account || !HasBet(own));
    }

    protected virtual bool HasBet(Server.Seat own) => true;

    protected void CutOff(double away)
    {
        _line.Cut();
        WaitFor(() => Account.Link == null);
        _server.Advance(away);
        _line.Mend();
        WaitFor(() => Account.Link != null, connects: true);
        Came();
    }

    protected double Delay { set => _line.Delay = value; }

    // ---- a player's evening; both ends are compared all the time

    /// <summary>The scene takes so long to load; the player watches for a while, and then plays.</summary>
    protected void ComesInTheMiddle(double loading, double watches, double plays, double delay = 0)
    {
        Pass(loading, compare: false);
        OpenTable();
        Pass(watches);
        SitDown();
        Delay = delay;
        Pass(plays);
    }

    /// <summary>The line is lost in the middle of a game, for so long.</summary>
    protected void IsCutOff(double away, double loading, double plays)
    {
        OpenTable();
        SitDown();
        WaitInGame();
        CutOff(away);
        Pass(loading, compare: false);
        OpenTable();
        Pass(plays);
    }

    /// <summary>Leaves the table in the middle of a hand. Gives what the question has said, what he had in the game, and how many chips he is short of then.</summary>
    protected (string Said, long Paid, long Lost) LeavesHisHand()
    {
        OpenTable();
        SitDown();
        WaitInGame();
        var own = Room.SeatOf(Account)!;
        var (paid, chips) = (own.Paid, Account.Chip + own.Chip + own.Paid);
        TableScene.LeaveRoom();
        var said = DialogText!;
        Click("OK");
        WaitFor(() => Account.Room == null);
        return (said, paid, chips - Account.Chip);
    }

    /// <summary>Who sits where, with which chips: the same on both ends.</summary>
    protected void CompareSeats(Server.Seat turn)
    {
        var model = TableScene.Model!;
        Assert.Equal(turn.Number, model.PlayerTurn);
        for (var number = 0; number < model.GetPlayers().Length; number++)
        {
            var seat = Room.Seats.GetValueOrDefault(number);
            var shown = model.PlayerAt(number);
            Assert.Equal((seat?.Player.UserID, seat?.Chip, (int?)seat?.Status), (shown?.UserID, shown?.Chip, (int?)shown?.Status));
            if (seat is null)
                continue;
            var slot = Scene.Find($"Slot{number + 1}")!;
            Assert.Equal(UIGamePlayerChild.ChipsOf(seat.Chip), slot.FindBelow("Chips")!.Get<Label>()!.Text);
            Assert.Equal(seat == turn, slot.FindBelow("Seconds")!.Shown);
            if (seat.Player == Account)
                Assert.Equal(seat == turn, Scene.Find("CanvasPlayCmd") is not null);
        }
    }

    /// <summary>The cards that lie before a seat.</summary>
    protected static IEnumerable<Sprite?> CardsAt(int seat) => Enumerable.Range(1, TableScene.HandSize)
        .Select(i => Scene.Find($"Slot{seat + 1}")!.FindBelow("card" + i)!).Where(static card => card.Shown).Select(static card => card.Get<Picture>()!.Sprite);
}
