using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The offers around a table or an arena: help after running out of chips, the first purchase, and chips for a quick tournament.</summary>
public sealed class OfferCorner(Place? help = null, Place? package = null) : Component, IUpdate
{
    readonly Node _ChipFreeBTN = new("ChipFree", help ?? Place.TopRight(50, 50, 250, 13)) { Active = false };
    readonly Node _FirstPackageBTN = new("FirstPackage", package ?? Place.TopRight(50, 50, 310, 13));
    readonly Node _TourPackageBTN = new("QuickTourPackageA", Place.TopRight(50, 50, 310, 13)) { Active = false };

    /// <summary>The balance of who was offered help.</summary>
    long _broke;

    protected override void Attached()
    {
        _ChipFreeBTN.Add(new RoundButton(Resources.Icon("colour/piggy"), Look.Violet, static () => Popups.Here?.Open(UIBankrupt.CanClaim ? "CanvasBankruptHelper" : "CanvasLastDance"), 5));
        _FirstPackageBTN.Add(new RoundButton(Resources.Icon("colour/package"), Look.Violet, static () => Popups.Here?.Open("CanvasFirstPurchase"), 5));
        _TourPackageBTN.Add(new RoundButton(Resources.Icon("colour/cup"), Look.Violet, static () => { SoundManager.Click(); UIQuickTourPackageA.Open(); }, 5));
        Node.Add(_ChipFreeBTN);
        Node.Add(_FirstPackageBTN);
        Node.Add(_TourPackageBTN);
        RefreshFirstPurchase();
    }

    public void ShowHelp() => (_ChipFreeBTN.Active, _broke) = (true, Game.Me.Chip);
    public void HideHelp() => _ChipFreeBTN.Active = false;
    public void RefreshFirstPurchase() => _FirstPackageBTN.Active = Game.FirstPurchasePackage;

    /// <summary>Something may have been bought, and a tournament begins and ends.</summary>
    public void Update()
    {
        RefreshFirstPurchase();
        // He has got some elsewhere: the server would refuse him free ones.
        if (Game.Me.Chip > _broke)
            HideHelp();
        _TourPackageBTN.Active = Game.GetSceneGame<SceneGame>() is { TournamentIsOpen: true };
        _TourPackageBTN.X = _FirstPackageBTN.X - (_FirstPackageBTN.Active ? 60 : 0);
    }
}
