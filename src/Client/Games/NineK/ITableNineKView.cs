namespace Velmora.Client;

/// <summary>What NineK's model asks of the table's drawing, beyond what all card tables ask.</summary>
public interface ITableNineKView : ICardTableView
{
    /// <summary>Nine seats, or five of them.</summary>
    void SetRoomSeat(int max_seat);

    /// <summary>The bets go into the pot, which then stands there in these amounts; the third cards are dealt.</summary>
    void ShowEndRound(List<long> chips);

    /// <summary>
    /// Bets to the pot (1 s), the pot gathers (0.5 s), then one payout after the other, the main winner's first. The model clears the
    /// table afterwards.
    /// </summary>
    void ShowEndGame(List<Game.RewardInfo> win_data);

    void PlayTalk(string cmd, string gender, bool allin);
}
