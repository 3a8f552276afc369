using Velmora.Engine;

namespace Velmora.Client;

// Tournaments, offers and codes that screens share.
public static partial class Game
{
    /// <summary>The tournament that is being played; none at an ordinary table.</summary>
    public static TournamentInfo? TourInfo { get; set; }
    public static List<TournamentData> TournamentDataList { get; set; } = [];
    public static int TournamentIndex { get; set; }
    public static float TournamentMarkTime { get; set; }
    public static List<TournamentConfig> TourConfig { get; set; } = [];
    public static bool IsTournamentOpen { get; set; }

    /// <summary>Wherever the player comes in, it is no tournament until the server says so.</summary>
    public static void LeaveTournament() => (TourInfo, TournamentIndex, IsTournamentOpen) = (null, 0, false);

    /// <summary>The player stands up as a step of leaving.</summary>
    public static bool IsStandLeaveRoom { get; set; }

    /// <summary>Run once by the lobby, then forgotten.</summary>
    public static Action? CallbackTourTrophy { get; set; }
    public static Action? CallbackEnterLobby { get; set; }

    /// <summary>Rows by tab.</summary>
    public static List<List<Shop.ShopData>> ShopData { get; set; } = [];

    /// <summary>What each day of the calendar brings; today, from 1; and whether today's can still be taken.</summary>
    public static List<List<LoginBonus.LoginBonusData>> LoginBonusData { get; set; } = [];
    public static int LoginBonusDate { get; set; }
    public static bool LoginBonusRecieve { get; set; }

    /// <summary>A day has begun that the calendar has not shown yet.</summary>
    public static bool LoginBonusIsNew { get; set; }

    /// <summary>End of the period in which payments add up for the spin wheel.</summary>
    public static DateTime ProgessiveIAP_Time_Left { get; set; }

    /// <summary>What may be shared to the social network without asking.</summary>
    public static bool AutoShareFirstLogin { get; set; }
    public static bool AutoShareLevelUp { get; set; }
    public static bool AutoShareGoodCard { get; set; }

    /// <summary>Codes from a link, waiting for the redeem screen.</summary>
    public static string EventCode { get; set; } = "";
    public static string RewardCode { get; set; } = "";
    public static bool IsRedeemCode => EventCode != "" || RewardCode != "";

    // ---- hot deals

    static HotChipData _HotChip = new();

    public static HotChipType HotChipCurType { get; set; }
    public static HotChipData GetHotChip() => _HotChip;
    public static void ResetHotChip() => _HotChip = new() { Told = 0 };

    public static void SetHotChip(int deal1, int deal2, int deal3, int time) =>
        SetHotChip(new() { deal1 = deal1, deal2 = deal2, deal3 = deal3, time = time, mode = 1 });

    public static void SetHotChip(Dictionary<string, int> names, List<int> hot, int deal1, int deal2, int deal3, int time) =>
        SetHotChip(new() { dealNameList = names, dealHotList = hot, deal1 = deal1, deal2 = deal2, deal3 = deal3, time = time, mode = 2 });

    public static void SetHotChip(int remainPurchase, List<int> purchasedIndex, int time)
    {
        _HotChip.remainPurchase = remainPurchase;
        _HotChip.purchasedIndex = purchasedIndex;
        _HotChip.time = time;
        _HotChip.mode = 3;
        _HotChip.Told = Clock.Now;
        _HotChip.Bought.Clear();
        Scene.Find<IHotDealWindow>()?.UpdateDeal(remainPurchase, purchasedIndex);
    }

    static void SetHotChip(HotChipData offer)
    {
        offer.remainPurchase = _HotChip.remainPurchase;
        offer.purchasedIndex = _HotChip.purchasedIndex;
        _HotChip = offer;
        Scene.Find<IHotDealWindow>()?.UpdateDeal();
    }
}
