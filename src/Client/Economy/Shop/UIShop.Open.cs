using Velmora.Engine;

namespace Velmora.Client;

public partial class UIShop
{
    public static bool Exists => Templates.Knows("Prefabs/CanvasShop");

    /// <summary>Opens the shop anew on a tab: 0 chips, 1 gold, 2 gifts, 3 more, 4 videos.</summary>
    public static void Open(int tab)
    {
        Scene.Find("UIShop")?.Remove();
        if (Templates.Make("Prefabs/CanvasShop") is not { } shop)
            return;
        shop.Name = "UIShop";
        Scene.Add(shop);
        shop.GetBelow<IShopScreen>()?.OpenTab(tab);
    }
}
