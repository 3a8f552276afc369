namespace Velmora.Client;

/// <summary>What Pokdeng's model asks of the table's drawing, beyond what all card tables ask.</summary>
public interface ITablePokdengView : ICardTableView
{
    /// <summary>Nine seats, or five of them.</summary>
    void SetRoomSeat(int max_seat);

    /// <summary>Asks the own player for a bet. False: it has asked already.</summary>
    bool ShowBetUI();

    void DealCard();

    /// <summary>A third card flies to a hand.</summary>
    void DealOneCard(int seat);

    /// <summary>The house's hand, after a moment.</summary>
    void ShowDealerCard(Game.CardInfo info);

    /// <summary>Lost bets go to the bank (2 s), it pays the winners (2.8 s), they take everything home (3.6 s), and the results show (4.8 s).</summary>
    void ShowEndGame(List<Game.RewardInfo> win_data);
}
