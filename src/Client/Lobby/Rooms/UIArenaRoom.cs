/*
 * Lists an arena's rooms as the server reports them and joins one by its stake. When the window is
 * shown, the base class empties the list and asks for the rooms through RequestRooms; ClearRoom
 * and InsertRoom then take the answer, adding up the players as rows come in. The two subclasses
 * supply the game, the title, the lobby's player count and the packet to send.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The rooms of an arena. The server lists them when it is asked; a room is joined by its stake.</summary>
public abstract class UIArenaRoom(Game.PlayGame game) : Component, IArenaRoomChooser
{
    readonly Label _TxtChip = new(Look.Counter), _CCU = RoomHead.Players();
    readonly Node _RoomContainer = new("Rooms") { RoomRow.Rows };
    readonly Question _question = new() { Waiting = new("Waiting", Place.Centre(72, 72, 0, -30)) { new Spinner() } };
    readonly Node _Empty = RoomHead.NoRooms(game);
    long _players;

    protected static Node Template(UIArenaRoom rooms, string title) => new("CanvasRoomArena")
    {
        rooms,
        new Node("Window", Place.Centre(980, 590, 0, -10))
        {
            new WindowFrame(title, closes: true),
            RoomHead.Chips(rooms._TxtChip, rooms.UpdateChip),
            new Node("CCU", Place.TopRight(400, 44, 40, 46)) { rooms._CCU },
            new Node("RoomList", RoomHead.List) { ScrollList.Make(rooms._RoomContainer, 0) },
            rooms._question,
            rooms._Empty,
        },
    };

    /// <summary>As the lobby was told; the rooms know better.</summary>
    protected abstract int Players { get; }
    protected abstract void RequestRooms(Packet packet);

    /// <summary>
    /// ClearRoom must come first: it sets the count to 0, shows the notice for an empty list and
    /// marks the question as answered. The lines after it undo that while the answer is awaited.
    /// </summary>
    protected override void Shown()
    {
        ClearRoom();
        ShowPlayers(Players);
        _Empty.Active = false;
        _question.Ask(RequestRooms);
    }

    void UpdateChip() => _TxtChip.Text = Helper.ChipText(Game.Me.Chip);

    void ShowPlayers(long players)
    {
        _players = players;
        _CCU.Text = string.Format(LangDB._T(Const.TXT_PLAYING), $"{players:n0}");
    }

    /// <summary>
    /// Also ends the waiting, and leaves the notice for an empty list up until a first InsertRoom
    /// takes it away. The sum of players starts again from 0.
    /// </summary>
    public void ClearRoom()
    {
        _RoomContainer.RemoveChildrenNow();
        _question.Answered();
        ShowPlayers(0);
        _Empty.Active = true;
    }

    /// <summary>Rooms come in any order and stand by their stake; equal ones in the order in which they came.</summary>
    public void InsertRoom(RoomData room)
    {
        _Empty.Active = false;
        ShowPlayers(_players + room.user_count);
        var stake = room.min_cost;
        // Each row's name is its stake in digits, so it must stay a plain number. With rows of
        // 100, 500 and 500, a new 500 gets index 3 and a new 200 gets index 1. Counted before the
        // row is added, or it would count itself.
        var before = _RoomContainer.Children.Count(row => long.Parse(row.Name) <= stake);
        var row = RoomRow.Make(RoomRow.KindOf(stake), stake, room.user_count, () => Game.JoinFromLobby(() => Join(stake), UIRoom.LeaveRoom));
        _RoomContainer.Add(row);
        row.Index = before;
        // All rows are sized anew, since their number decides: three are 440 high, a fourth makes
        // them 214.
        RoomRow.Fit(_RoomContainer);
    }

    void Join(long stake)
    {
        // Set before the loading scene opens, which picks bundle and table by the current game.
        // The stake names the room here, so the index stays 0.
        Game.CurrentGame = game;
        Game.GoToLoadGameSceneByChooseRoom(0, stake);
    }
}

public sealed class UIRoomChicken() : UIArenaRoom(Game.PlayGame.CHICKEN), IChickenRoomChooser
{
    public static Node Template() => Template(new UIRoomChicken(), "ไก่ชน");

    protected override int Players => Game.CCUChicken;
    protected override void RequestRooms(Packet packet) => packet.SendUserRoomListChicken();
}

public sealed class UIRoomBoxing() : UIArenaRoom(Game.PlayGame.BOXING), IBoxingRoomChooser
{
    public static Node Template() => Template(new UIRoomBoxing(), "มวยไทย");

    protected override int Players => Game.CCUBoxing;
    protected override void RequestRooms(Packet packet) => packet.SendUserRoomListBoxing();
}
