/*
 * Keeps one multiplier for each of two offers, and each setter stores the new value before
 * broadcasting UpdatePromotion, so that a window reading it during that call already finds the new
 * one.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A window that shows an offer with a multiplier.</summary>
public interface IPromotionWindow
{
    void UpdatePromotion();
}

public partial class UIFirstPurchase
{
    public static int Multiply { get; private set; } = 1;

    public static void SetFirstPurchaseMultiply(int multiply)
    {
        Multiply = multiply;
        Scene.Broadcast<IPromotionWindow>(static w => w.UpdatePromotion());
    }
}

public partial class UINewbiePackage
{
    public static int Multiply { get; private set; } = 1;

    public static void SetNewbieMultiply(int multiply)
    {
        Multiply = multiply;
        Scene.Broadcast<IPromotionWindow>(static w => w.UpdatePromotion());
    }
}
