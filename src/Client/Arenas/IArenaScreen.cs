namespace Velmora.Client;

/// <summary>What the server's messages ask of an open arena, chicken fight or boxing.</summary>
public interface IArenaScreen
{
    void RecvPlayerEmotion(int emo_id, int seat, int other_seat);
    void RecvRequestPlayerInfo(int seat, User.UserEntry player);
    void RecvPlayerChip(int idx, int seat, int other_seat);
}

public interface IChickenScreen : IArenaScreen
{
    void OnUpdateUserChip();
    void DoUpdateEXP(int exp);
    void DoUpdateLevel();
    void EquipOwn(int item_id);
    void UnEquipOwn(int item_id);
}

public interface IBoxingScreen : IArenaScreen;
