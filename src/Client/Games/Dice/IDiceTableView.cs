namespace Velmora.Client;

/// <summary>What a dice board shows besides its seats.</summary>
public interface IDiceTableView : ITableView
{
    /// <summary>So many fields has the board.</summary>
    int Fields { get; }

    /// <summary>A round opens.</summary>
    void TableNewGame();

    /// <summary>Bets are open for so many seconds.</summary>
    void SetCountDown(int time);

    /// <summary>The own chips at the table don't reach for a bet.</summary>
    void TooFewChips();

    /// <summary>Somebody's bet flies to its field.</summary>
    void TweenPlayerTang(int seat, long chip, int dice_type);

    /// <summary>Bets that lay there before the player came.</summary>
    void MakeChipOnTable(List<TableHilo.DownData> down);

    /// <summary>Those of them that are the own player's, who has just sat down.</summary>
    void ShowOwnBets(List<TableHilo.DownData> down);

    /// <summary>The dice are shown, then the fields that have won; the others lose their chips.</summary>
    void ShowEndGame(List<int> slot_right, int[] dice_face);

    /// <summary>Winnings come from the bank and go home.</summary>
    void TweenWin(List<TableHilo.RewardData> win_data);

    /// <summary>What the round has brought the own player.</summary>
    void ShowResult(long chip);

    /// <summary>The last rolls have changed.</summary>
    void ShowHistory();

    /// <summary>Marks who holds the bank.</summary>
    void MakeKingFrame();
}
