using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The testers' panel at a table, which the server switches on: the own player loses every game.</summary>
public sealed class DebugMenuController : Component
{
    static bool _SetActive;

    readonly GoldButton _LostChip = new("Lost All Money : Off", Look.Violet, static () => GameNetwork.Line?.SendLostAll(), 16);

    /// <summary>From the next table on.</summary>
    public static void ActiveDebug(bool status) => _SetActive = status;

    /// <summary>A table calls it when it starts.</summary>
    public static void TryShowDebugMenu()
    {
        if (!_SetActive)
            return;
        var panel = new DebugMenuController();
        Scene.Add(new Node("DebugMenu") { panel, new Node("LostChip", Place.TopLeft(230, 44, 90, 16)) { panel._LostChip } }.OnTop(Layer.Testers));
    }

    public void UpdateLostChipEnable(bool enable) => _LostChip.Text.Text = "Lost All Money : " + (enable ? "On" : "Off");
}
