namespace Velmora.Client;

/// <summary>What the server's messages ask of an open Pokdeng table.</summary>
public interface ISceneGamePokdeng : ICardScene
{
    void TableBetTurn(Table.DataGameTurn turn);
    void TableDealCard();
    void TablePlayerHit(int seat);
    void TablePlayerShowCard(int seat, Game.CardInfo card);
    void TableGameEnd(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards);
}
