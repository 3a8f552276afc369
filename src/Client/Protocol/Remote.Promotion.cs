using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A screen with the button of the first purchase.</summary>
public interface IFirstPurchaseScreen
{
    /// <summary>Shows it exactly while <see cref="Game.FirstPurchasePackage"/> is on.</summary>
    void RefreshFirstPurchasePackage();
}

public sealed partial class Remote
{
    public void DoUserNewbiePackage(int time)
    {
        (Game.NewbiePackageTimeLeft, Game.NewbiePackage) = (time, true);
        Scene.Find<ILobbyScreen>()?.RefreshNewbiePackage();
    }

    public void DoUserFirstPurchasePackage()
    {
        Game.FirstPurchasePackage = true;
        IFirstPurchaseScreen? screen = Scene.Find<ILobbyScreen>();
        screen ??= Game.GetSceneGame();
        screen ??= Game.GetChickenGame();
        screen?.RefreshFirstPurchasePackage();
    }

    public void DoPiggyBreakComplete(long chip) => PiggyBank.Broke(chip);
}
