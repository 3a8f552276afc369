namespace Velmora.Client;

// Which rooms there are, what they cost and how many people play in them.
public static partial class Game
{
    /// <summary>The NineK rooms chosen in the lobby: 0 three cards, 1 two cards, 2 and 3 the same with five seats.</summary>
    public static int RoomCardMode { get; set; }

    // Room cost to player count.
    public static readonly Dictionary<int, int>
        RoomCostCardsPlayer3 = [], RoomCostCardsPlayer2 = [], RoomCostCardsPlayer3_5 = [], RoomCostCardsPlayer2_5 = [],
        RoomCostHilo = [], RoomCostPokdeng = [], RoomCostTaoPuPla = [], RoomCostKang = [], RoomCostChicken = [];

    // The same as lists for the room choosers, in the order in which the server named the costs.
    public static List<Room.PlayerCountData>
        CardsPlayer3 = [], CardsPlayer2 = [], CardsPlayer3_5 = [], CardsPlayer2_5 = [],
        HiloPlayer = [], PokdengPlayer = [], TaoPuPlaPlayer = [], KangPlayer = [];

    /// <summary>Players online, in all and by game.</summary>
    public static int CCU, CCUNineK, CCUHilo, CCUPokdeng, CCUTaoPuPla, CCUKang, CCUChicken, CCUBoxing;

    public static int Tour1Count, Tour2Count;

    /// <summary>The lobby offers to switch games.</summary>
    public static bool ChangeGameEnable { get; set; } = true;

    /// <summary>Two tables of amounts, one row for each game.</summary>
    public static int[][] ConstRoomCost { get; set; } = [];
    public static int[][] ConstRoomCostCmd { get; set; } = [];

    /// <summary>The chosen row of a room chooser, and the room index that the server reported.</summary>
    public static int enterGame_RoomNumber, enterGame_RoomIndex;
    public static long enterGame_RoomDataMinCost;
}
