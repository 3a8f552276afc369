using Velmora.Engine;

namespace Velmora.Client;

public partial class UILoginBonus
{
    /// <summary>Only the calendar was asked for: nothing else opens when it closes.</summary>
    public static bool CloseOnly { get; private set; }

    public static void Forget() => (Game.LoginBonusData, Game.LoginBonusDate, Game.LoginBonusRecieve) = ([], 0, false);

    public static bool Exists => Templates.Knows("Prefabs/CanvasLoginBonus");

    /// <summary>Opens the login calendar. False: there was nothing to show.</summary>
    public static bool DoOpen(bool close_only)
    {
        CloseOnly = close_only;
        if (Scene.Find("UILoginBonus") is not null)
            return true;
        if (Templates.Make("Prefabs/CanvasLoginBonus") is not { } calendar)
            return false;
        calendar.Name = "UILoginBonus";
        Scene.Add(calendar);
        return true;
    }
}
