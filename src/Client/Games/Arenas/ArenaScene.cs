using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// What both arenas do around their fights: player list, gifts and emotions between players, and the seat. An arena says who is shown
/// beside it, and under which numbers its gestures travel. Offers stand below menu and chat, for the upper edge belongs to the fight.
/// </summary>
public abstract partial class ArenaScene() : PlayScene(new(Place.TopRight(50, 50, 17, 76), Place.TopLeft(50, 50, 17, 76))), IArenaScreen, IUpdate
{
    /// <summary>What stands for the place of somebody who has none.</summary>
    const int NoPlace = 10;

    /// <summary>Where gifts come from and go to when the player has no place beside the ring.</summary>
    static readonly Vector2 _NonHilightPos = new(0, 190);

    // ---- what each arena does its own way

    /// <summary>The smallest bet: gifts are priced by it.</summary>
    public abstract long Stake { get; }

    protected abstract UIGamePlayerFighting OwnPanel { get; }
    protected abstract ArenaBetPanel BetPanel { get; }

    /// <summary>The places of the arena that is looked at.</summary>
    protected abstract HilightSlotController Places { get; }
    protected abstract void SendGift(Packet line, int idx, int place);
    protected abstract void SendEmotion(Packet line, int emo_id, int place);
    protected abstract void RequestPlayerInfo(Packet line, int user_id);
    protected abstract void RequestSeat(Packet line);

    /// <summary>Asks for everybody in the room.</summary>
    public abstract override void ListPlayers();

    public abstract void RecvPlayerChangeEquipment(List<int> slots, int item_id);

    protected static void Event(string name) => Qel.FirebaseAT.LogEvent(name);

    // ---- life

    protected override void Created() => Qel.FirebaseAT.SetCurrentScreen(Scene.Name, "");

    /// <summary>The back key closes what is open, the bet panel last; with nothing open it leads to the menu.</summary>
    public void Update()
    {
        if (Input.Pressed(Key.Escape) && !_windows.Back() && !PutBetsAway())
            _windows.Open("CanvasOptions");
    }

    /// <summary>The panel hides the fighters' feet: a touch beside it clears the view, too. False: it was not there.</summary>
    bool PutBetsAway()
    {
        if (!BetPanel.IsOpen)
            return false;
        BetPanel.PutAway();
        return true;
    }

    /// <summary>Whoever has a place on the screen, and its number; for what he says. Who stands speaks from the way to a seat.</summary>
    public (int Place, Node? Seat) FindSeat(int user_id) =>
        user_id == Game.Me.UserID ? (Places.GetSlot().Count, OwnPanel.Node.Active ? OwnPanel.Node : _sitNode)
            : Places.PlaceOf(user_id) is >= 0 and var place ? (place, Places.GetSlot()[place].Node) : (-1, null);

    /// <summary>Everybody in the room.</summary>
    public void UpdatePlayerList(List<GamePlayer.GamePlayerData> players, int user_count) =>
        _windows.Get<UIUIPlayer>("CanvasUIPlayer")?.UpdatePlayerList(players, user_count, Places.PlaceOf(Game.Me.UserID) >= 0);

    public override void LeaveRoom() => UIRoom.LeaveRoom();

    // ---- other players

    /// <summary>A touch on a place: the own profile, or whoever is there.</summary>
    protected void ShowPlayer(int place)
    {
        var user = Places.GetSlot()[place].GetID();
        if (user < 0)
            return;
        if (user == Game.Me.UserID)
        {
            ProfileButton();
        }
        else if (GameNetwork.Line is { } line)
        {
            _windows.Open("CanvasPlayerInfo");
            RequestPlayerInfo(line, user);
        }
    }

    public void RecvRequestPlayerInfo(int seat, User.UserEntry player) => Scene.Find<UIPlayerInfo>()?.SetData(player);

    public void SendChip(int idx, int user_id)
    {
        if (GameNetwork.Line is { } line)
            SendGift(line, idx, PlaceToSend(user_id));
    }

    public void SendPlayerEmotion(int emo_id, int user_id)
    {
        if (GameNetwork.Line is { } line)
            SendEmotion(line, emo_id, PlaceToSend(user_id));
    }

    int PlaceToSend(int user_id) => Places.PlaceOf(user_id) is >= 0 and var place ? place : NoPlace;

    /// <summary>Who has a place; the own player is always at the foot.</summary>
    PlayerWidget? SeatAt(int place) =>
        (uint)place >= (uint)Places.GetSlot().Count ? null : Places.GetSlot()[place] is var slot && slot.GetID() == Game.Me.UserID ? OwnPanel : slot;

    static Vector2 FaceOf(UIGamePlayerChild? seat, Vector2 otherwise) => seat switch
    {
        null => otherwise,
        UIHilightSlot => seat.Node.ToScreen(new(0, SeatWidget.FaceHeight)),
        _ => seat.Node.Find("BG")!.ScreenPosition,
    };

    public void RecvPlayerChip(int idx, int seat, int other_seat) =>
        Emotes.Give(idx, _above, FaceOf(SeatAt(seat), _NonHilightPos), FaceOf(SeatAt(other_seat), default));

    public void RecvPlayerEmotion(int emo_id, int seat, int other_seat)
    {
        if (Emotes.Find(emo_id) is not { } emote || SeatAt(seat) is { } from && Game.Me.MutedUser.ContainsKey(from.PlayerData.UserID))
            return;
        var to = SeatAt(other_seat);
        Emotes.Throw(emote, _above, FaceOf(SeatAt(seat), _NonHilightPos), FaceOf(to, default));
        to?.CoEmotionLastEffect(emo_id);
    }
}
