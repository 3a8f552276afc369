namespace Velmora.Tests.Tour;

/// <summary>Windows over windows, with mouse and keyboard.</summary>
public sealed class WindowTests
{
    [Fact]
    public void What_is_in_front_closes_first()
    {
        using var player = Player.InLobby("windows");
        player.PressInLobby("HUD > settings");
        player.Press("CanvasSettings > Language");
        player.Press("CanvasSettingsLanguage > English", "language");
        player.Until("the window behind speaks English", () => player.Sees("CanvasSettings > English"));
        player.Press("CanvasSettingsLanguage > ไทย");
        player.Escape();
        player.Until("only the settings are left", () => !player.Sees("CanvasSettingsLanguage") && player.Sees("CanvasSettings"));
        player.Press("CanvasSettings > Delete");
        player.Press("DialogChoice > Confirm", "delete");
        player.Press("DialogConfirmDeleteAccount > Cancel", "confirm");
        player.Escape();
        player.Until("the lobby lies open", () => player.CanPress("NINEK > Choose"));
        player.Close();
    }
}
