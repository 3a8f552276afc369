/*
 * Declares the calls by which bets, rolls, the king's money and a round's end reach a dice scene,
 * with one empty interface for each of the two games.
 */
namespace Velmora.Client;

/// <summary>Hilo and TaoPuPla.</summary>
public interface IDiceScene : ITableScene
{
    /// <summary>A king holds the bank.</summary>
    bool KingState { get; }

    void SetKingMoney(long amount);
    void MakeChipOnTable(List<TableHilo.DownData> bets);
    void MakeGameHistory(List<int[]> history);
    void AddRoll(int[] dice);
    void TweenPlayerTang(int seat, long chip, int dice_type);
    void TableGameEnd(int[] dice, List<TableHilo.RewardData> rewards, long chip);
}

public interface ISceneGameHilo : IDiceScene;

public interface ISceneGameTaoPuPla : IDiceScene;
