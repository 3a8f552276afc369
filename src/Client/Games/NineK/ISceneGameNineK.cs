namespace Velmora.Client;

/// <summary>What the server's messages ask of an open NineK table.</summary>
public interface ISceneGameNineK : ICardScene
{
    /// <summary>The running game, for a player who joins it: bets by seat, dealer, and what a bet may reach.</summary>
    void UpdateTableData(Dictionary<int, int> player_k, int dealer, long max_k);
    void TableEndFirstRound(List<long> chips, long maxk);
    void TableGameEnd(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards);
    void TablePlayerShowCard(int seat, Game.CardInfo card);
    void TablePlayerTalk(string cmd, string gender, bool allin);
}
