namespace Velmora.Client;

/// <summary>Hilo and TaoPuPla.</summary>
public interface IDiceScene : ITableScene
{
    /// <summary>A king holds the bank.</summary>
    bool KingState { get; }

    /// <summary>The own player beside the board, for those who have no seat.</summary>
    void EquipPlayer(int item_id);

    void SetKingMoney(long amount);
    void MakeChipOnTable(List<TableHilo.DownData> bets);
    void MakeGameHistory(List<int[]> history);
    void TweenPlayerTang(int seat, long chip, int dice_type);
    void TableGameEnd(int[] dice, List<TableHilo.RewardData> rewards, long chip);
}

public interface ISceneGameHilo : IDiceScene;

public interface ISceneGameTaoPuPla : IDiceScene;
