using Velmora.Engine;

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

    /// <summary>Counts the players anew from what the lobby was told.</summary>
    public static void PlayerCountMapper(int tour1, int tour2)
    {
        CCUNineK = Count(RoomCostCardsPlayer3, out CardsPlayer3) + Count(RoomCostCardsPlayer2, out CardsPlayer2)
            + Count(RoomCostCardsPlayer3_5, out CardsPlayer3_5) + Count(RoomCostCardsPlayer2_5, out CardsPlayer2_5);
        (Tour1Count, Tour2Count) = (tour1, tour2);
        CCUHilo = Count(RoomCostHilo, out HiloPlayer);
        CCUPokdeng = Count(RoomCostPokdeng, out PokdengPlayer);
        CCUTaoPuPla = Count(RoomCostTaoPuPla, out TaoPuPlaPlayer);
        CCUKang = Count(RoomCostKang, out KangPlayer);

        static int Count(Dictionary<int, int> rooms, out List<Room.PlayerCountData> list)
        {
            list = [.. rooms.Select(static r => new Room.PlayerCountData(r.Key, r.Value))];
            return (int)rooms.Values.Sum(static players => (long)players);
        }
    }

    /// <summary>Leads through the loading screen to the table or arena of the current game.</summary>
    public static void LoadGameScene() => Scene.Load("LoadGameScene");
}
