namespace Velmora.Client;

/// <summary>What the server's messages ask of an open Pokdeng table.</summary>
public interface ISceneGamePokdeng : ICardScene
{
    /// <summary>The running game, for a player who joins it: how many cards each seat holds.</summary>
    void UpdateTableData(Dictionary<int, int> hands);
    void TableBetTurn(Table.DataGameTurn turn);
    void TableDealCard();
    void TablePlayerHit(int seat);
    void TablePlayerShowCard(int seat, Game.CardInfo card);
    void TableGameEnd(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards);
}
