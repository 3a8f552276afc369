namespace Velmora.Client;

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

    /// <summary>Names, words or statistics of the two have come, perhaps late.</summary>
    void UpdateFighters(int arena);
    void DoUpdateHilightUI(int arena);
    void DoCurrentBetChicken(int arena);

    /// <summary>Called for an own bet before <see cref="DoBet"/>: the sheet counts the arenas that were bet on.</summary>
    void UpdateBetCount(int arena);
    void DoBet(int arena, int user_id, Side side, long chips);
    void DoUpdateUserChip(long chips);
    void DoGiveReward(int arena);
    void InsertRecord(RecordData record);
}
