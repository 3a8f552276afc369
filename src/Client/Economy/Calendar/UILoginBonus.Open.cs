using Velmora.Engine;

namespace Velmora.Client;

public partial class UILoginBonus
{
    const int Places = 9, LongestRun = 2 * Places;

    /// <summary>Only the calendar was asked for: the greeting does not follow when it closes.</summary>
    public static bool CloseOnly { get; private set; }

    public static void Forget() => (Game.LoginBonusData, Game.LoginBonusDate, Game.LoginBonusRecieve, Game.LoginBonusIsNew) = ([], 0, false, false);

    public static bool Exists => Templates.Knows("Prefabs/CanvasLoginBonus");

    /// <summary>The server has told a run that can be shown, with today in it.</summary>
    static bool HasRun => Game.LoginBonusData is { Count: <= LongestRun } days && Game.LoginBonusDate >= 1 && Game.LoginBonusDate <= days.Count && days.TrueForAll(static day => day.Count > 0);

    /// <summary>Opens the login calendar. False: there was nothing to show.</summary>
    public static bool DoOpen(bool close_only)
    {
        CloseOnly = close_only;
        if (Scene.Find("UILoginBonus") is not null)
            return true;
        if (!HasRun || Templates.Make("Prefabs/CanvasLoginBonus") is not { } calendar)
            return false;
        Scene.Add(calendar);
        return true;
    }
}
