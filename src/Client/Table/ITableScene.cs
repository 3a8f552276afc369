namespace Velmora.Client;

/// <summary>What the server's messages ask of an open card or dice table.</summary>
public interface ITableScene : IFreeChipScreen, IFirstPurchaseScreen, IChatScreen
{
    /// <summary>The table stands and can be played on. Until then messages wait under the key "Game".</summary>
    bool TableReady { get; }

    void TableNewGame(int dealer, long max_k, List<Table.PlayersTong> players);
    void TableChangeTurn(Table.DataGameTurn turn);
    void TableDealerReturn(int seat, int emo);
    void ClearTableData();
    void ClearTable();
    void Clear();

    void RecvSit(int seat, GamePlayer.GamePlayerData player);
    void RecvStand(int seat);

    /// <summary>The own seat, -1 while standing.</summary>
    int GetTablePlayerSeat();
    void SetTablePlayerSeat(int seat);

    void UpdateTablePlayerChip(int seat, long chip);
    void UpdateTablePlayerStatus(int seat, GamePlayer.GamePlayerStatus status);
    void TableUpdatePlayerKChip(int seat, long chip);
    void UpdateTableExp(int exp);
    void UpdateTableLevel();
    void UpdateUserChip();
    void UpdateUserGold();
    void UpdateTax();

    void RecvPlayerEmotion(int emo_id, int seat, int other_seat);
    void RecvRequestPlayerInfo(int seat, User.UserEntry player);
    void RecvPlayerChip(int idx, int seat, int other_seat);
    void RecvPlayerChangeEquipment(int seat, int item_id);
    void RecvPlayerUnEquipment(int seat, int item_id);
    void RecvPlayerTip(int seat, int cost);
    void AddKingList(bool state, List<int> seats);
    void RecvLostChipStatus(bool on);

    /// <summary>A quick tournament began or ended. On a change a result that waits is shown.</summary>
    void SetTournamentIsOpen(bool open);
}

/// <summary>A table where cards are dealt: it keeps the own hand until it can be shown.</summary>
public interface ICardScene : ITableScene
{
    /// <summary>The most cards that a hand can have.</summary>
    int HandSize { get; }

    /// <summary>Cards already dealt to the player in this game.</summary>
    int TableCardCount { get; set; }

    /// <summary>The own seat's record; none while standing or before the table is built.</summary>
    GamePlayer.GamePlayerData? GetGamePlayerData();

    void SetPlayerDataCard(Game.CardInfo cards);
    void ConsoleShowCard(Game.CardInfo cards);

    /// <summary>Shows how far the ladder is.</summary>
    void SetTourRoom();

    /// <summary>Replayed from the key "TournamentCountdown"; <see cref="Game.TournamentMarkTime"/> tells when it came.</summary>
    void TournamentCountdownToStart(float seconds);
}
