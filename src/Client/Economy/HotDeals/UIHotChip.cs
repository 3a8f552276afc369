/*
 * Offers one product in a window of its own: Game.HotChipCurType picks the product, points,
 * picture and logged tier, a type above BIG hides the popup instead of showing it, and the
 * purchase itself is handed on to HotDeals.Buy.
 */
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A single deal, small or big as the server's kind of offer says.</summary>
public sealed class UIHotChip : PackageWindow
{
    readonly string _product;

    UIHotChip(string product, int points) : base(product, $"{Const.VIP_EXP_PER_PRODUCT[points]:#,#}") => _product = product;

    static bool Big => Game.HotChipCurType == Game.HotChipType.BIG;

    public static Node Template() => (Big ? new UIHotChip("hotdeal_t3", 7) : new UIHotChip("hotdeal_t2", 6))
        .Build("CanvasHotChip", "ซูเปอร์โบนัส", new(0xff, 0x9a, 0x4a), 0, Alone(290), Standing(Big ? "chip_8" : "chip_6", 230));

    protected override void Shown()
    {
        if (Game.HotChipCurType > Game.HotChipType.BIG)
            Popups.Here?.Hide(Node);
        else
            base.Shown();
    }

    protected override void Purchase()
    {
        SoundManager.Click();
        // UIHotDeal passes the index of a slot or tile as the first argument; a single deal has
        // none, hence -1.
        if (RemoteIAP.Find(_product) is { } product)
            HotDeals.Buy(-1, product);
        FirebaseAT.LogEvent($"HotDeal_Tier_{(Big ? 51 : 3)}");
        Popups.Here?.Hide(Node);
    }

    /// <summary>The hot deals tell how it ended.</summary>
    protected override void OnPurchased() { }
}
