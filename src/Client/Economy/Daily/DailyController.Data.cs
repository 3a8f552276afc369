namespace Velmora.Client;

// What the server said about today's card game.
public partial class DailyController
{
    /// <summary>One digit for each of the four reward boxes; a game is waiting only when there are four.</summary>
    public static string _ServerReward = "";

    /// <summary>The digits of the two cards that are left over.</summary>
    public static string _ServerUnSelect = "";

    /// <summary>Today's chips. The bonuses come in when the game begins.</summary>
    public static long _TotalChip;

    /// <summary>Today's video, which pays more than others, was watched already.</summary>
    public static bool _IsRecvAdsBonus;

    /// <summary>Today's super chip deal is bought already.</summary>
    public static bool _IsRecvSuperchipBonus;

    public static void SetData(string reward, string unselect, long totalReward, bool adsBonus, bool superchipBonus) =>
        (_ServerReward, _ServerUnSelect, _TotalChip, _IsRecvAdsBonus, _IsRecvSuperchipBonus) = (reward, unselect, totalReward, adsBonus, superchipBonus);

    public static void Forget() => SetData("", "", 0, false, false);

    /// <summary>The lobby opens with it: the calendar was closed before.</summary>
    public static bool ComesFirst => Waits && !Game.LoginBonusRecieve;

    public static bool Waits => _ServerReward.Length == BoxCount && _ServerUnSelect.Length == CardCount - BoxCount && (_ServerReward + _ServerUnSelect).All(char.IsAsciiDigit);
}
