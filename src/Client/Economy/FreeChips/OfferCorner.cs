using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The offers around a table or an arena: help after running out of chips, and the first purchase.</summary>
public sealed class OfferCorner(Place? help = null, Place? package = null) : Component, IUpdate
{
    readonly Node _ChipFreeBTN = new("ChipFree", help ?? Place.TopRight(50, 50, 250, 13)) { Active = false };
    readonly Node _FirstPackageBTN = new("FirstPackage", package ?? Place.TopRight(50, 50, 310, 13));

    protected override void Attached()
    {
        _ChipFreeBTN.Add(new RoundButton(Resources.Icon("colour/piggy"), Look.Violet, static () => Popups.Here?.Open(UIBankrupt.CanClaim ? "CanvasBankruptHelper" : "CanvasLastDance"), 5));
        _FirstPackageBTN.Add(new RoundButton(Resources.Icon("colour/package"), Look.Violet, static () => Popups.Here?.Open("CanvasFirstPurchase"), 5));
        Node.Add(_ChipFreeBTN);
        Node.Add(_FirstPackageBTN);
        RefreshFirstPurchase();
    }

    public void ShowHelp() => _ChipFreeBTN.Active = true;
    public void HideHelp() => _ChipFreeBTN.Active = false;
    public void RefreshFirstPurchase() => _FirstPackageBTN.Active = Game.FirstPurchasePackage;

    /// <summary>It may have been bought.</summary>
    public void Update() => RefreshFirstPurchase();
}
