namespace Velmora.Client;

/// <summary>What the server's messages ask of an open arena, chicken fight or boxing.</summary>
public interface IArenaScreen : IFreeChipScreen, IChatScreen
{
    void RecvPlayerEmotion(int emo_id, int seat, int other_seat);
    void RecvRequestPlayerInfo(int seat, User.UserEntry player);
    void RecvPlayerChip(int idx, int seat, int other_seat);

    /// <summary>The changing player's place in each arena from 0, -1 where they are not shown.</summary>
    void RecvPlayerChangeEquipment(List<int> slots, int item_id);

    void DoPlayerSit();
    void DoPlayerStand();
    void UpdatePlayerList(List<GamePlayer.GamePlayerData> players, int user_count);
}

/// <summary>The room chooser of an arena.</summary>
public interface IArenaRoomChooser
{
    /// <summary>A new list begins.</summary>
    void ClearRoom();
    void InsertRoom(RoomData room);
}

public interface IChickenRoomChooser : IArenaRoomChooser;

public interface IBoxingRoomChooser : IArenaRoomChooser;

/// <summary>The lobby's panel with the boxers by chips won.</summary>
public interface IBoxerRanking
{
    void UpdateObject();
}
