namespace Velmora.Client;

public partial class UIShop
{
    public static bool Exists => Popups.Exists("CanvasShop");

    /// <summary>Opens the shop on a tab: 0 chips, 1 gold, 2 gifts, 3 more, 4 videos.</summary>
    public static void Open(int tab) => Popups.Here?.Show("CanvasShop")?.GetBelow<IShopScreen>()?.OpenTab(tab);

    /// <summary>From where chips are needed.</summary>
    public static void OpenChips()
    {
        Open(Const.MODE_SHOP_CHIP);
        Qel.FirebaseAT.LogEvent(Helper.CurrentGameToString() + "ChooseRoom_BuyChip");
    }

    public static void OpenGold()
    {
        Open(Const.MODE_SHOP_GOLD);
        Qel.FirebaseAT.LogEvent("shop_open");
    }
}
