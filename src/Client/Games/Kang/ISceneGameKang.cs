namespace Velmora.Client;

/// <summary>What the server's messages ask of an open Kang table.</summary>
public interface ISceneGameKang : ICardScene
{
    /// <summary>Who deals the running game, for a player who joins it.</summary>
    int Dealer { set; }

    /// <summary>Cards left in the deck.</summary>
    int CardCount { set; }

    void SetTableLaiInfo(TableKang.LaiInfo info);
    void MakeHandSeat(int seat, int count);
    void TablePlayerHit(int seat);
    void TablePlayerDiscard(int seat, List<int> cards, int flag);
    void TablePlayerShowLai(int seat, int hua_seat, int chip);
    void TableGameEnd(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards, int kang_seat, int end_state);
}
