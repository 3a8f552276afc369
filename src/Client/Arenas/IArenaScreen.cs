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

public interface IChickenScreen : IArenaScreen, IFirstPurchaseScreen
{
    void OnUpdateUserChip();
    void DoUpdateEXP(int exp);
    void DoUpdateLevel();
    void EquipOwn(int item_id);
    void UnEquipOwn(int item_id);

    void DoSetUp(int arena);
    void DoStart(int arena, float fullTime, float time);
    void DoPlay(int arena, float fullTime, float time);

    /// <summary>Whatever the phase: the arena's tab counts down, and tab and bet sheet show the round.</summary>
    void ShowRound(int arena, int round, float time);

    void DoBetState(int arena);

    /// <summary>The odds in the arena and in the bet sheet.</summary>
    void DoRateText(int arena);
    void DoSetGaugeToCurrentHP(int arena);
    void UpdateNames(int arena);
    void DoUpdateHilightUI(int arena);
    void DoCurrentBetChicken(int arena);

    /// <summary>Called for an own bet before <see cref="DoBet"/>: the sheet counts the arenas that were bet on.</summary>
    void UpdateBetCount(int arena);
    void DoBet(int arena, int user_id, int side, long chips);
    void DoUpdateUserChip(long chips);
    void DoGiveReward(int arena, int side);
    void InsertRecord(RecordData record);
}

public interface IBoxingScreen : IArenaScreen
{
    void DoStart(int fieldId, float fullTime, float waitTime);
    void DoPlay(int fieldId, float fullTime, float remainTime);
    void CaptureBoxer();
    void DoUpdateBoxingData();
    void DoUpdateHP();
    void UpdateBetPool();
    void PlayerBet(int userId, int fieldId, long betChip, int betColor);
    void UpdatePlayerChip();
    void DoUpdateHilightPlayer();
    void DoRemoveHilightPlayer(int fieldId, int seat);
    void ShowResult(int fieldId, int winColor);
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
