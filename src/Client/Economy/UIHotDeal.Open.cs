namespace Velmora.Client;

public partial class UIHotDeal
{
    /// <summary>The window opens next without having been asked for.</summary>
    public static bool Automatic { get; private set; }

    public static void AutoPopup() => Automatic = true;
}
