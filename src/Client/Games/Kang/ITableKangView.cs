namespace Velmora.Client;

/// <summary>What Kang's model asks of the table's drawing, beyond what all card tables ask.</summary>
public interface ITableKangView : ICardTableView
{
    /// <summary>Cards left in the draw pile.</summary>
    void SetCardCount(int count);

    /// <summary>So many hands have left the pile unseen.</summary>
    void TakeHands(int hands);

    /// <summary>A card flies from the pile to a hand.</summary>
    void DealOneCard(int seat);

    /// <summary>Cards fly from a hand to the heap in the middle, where they can be claimed.</summary>
    void PlayerDiscard(int seat, List<int> cards);

    /// <summary>Nothing on the heap can be claimed any more.</summary>
    void CloseDiscard();

    void PlayerShowLai(int seat, int hua_seat, int chip);

    /// <param name="lai_seat">Whose discard was claimed last; -1 for nobody's.</param>
    void ShowEndGame(List<Game.RewardInfo> win_data, int kang_seat, int end_state, int lai_seat);
}
