namespace Velmora.Client;

public partial class DebugMenuController
{
    /// <summary>Tables show the developer's panel from their next start on.</summary>
    static bool _SetActive;

    public static void ActiveDebug(bool status) => _SetActive = status;
    public static bool IsActive => _SetActive;
}
