/*
 * Checks how stacked windows close, and what remains after an account is deleted. Both tests start
 * in the lobby and go through the settings; the first turns back at the last question, the second
 * answers it and ends at the title.
 */
using System.Text.RegularExpressions;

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
        // The language has to change in the settings as well, though they lie behind the window in
        // which it was chosen.
        player.Until("the window behind speaks English", () => player.Sees("CanvasSettings > English"));
        player.Press("CanvasSettingsLanguage > ไทย");
        player.Escape();
        // One Escape may take only the front window; the settings must still be there.
        player.Until("only the settings are left", () => !player.Sees("CanvasSettingsLanguage") && player.Sees("CanvasSettings"));
        player.Press("CanvasSettings > Delete");
        player.Press("DialogChoice > Confirm", "delete");
        player.Press("DialogConfirmDeleteAccount > Cancel", "confirm");
        player.Escape();
        player.Until("the lobby lies open", () => player.CanPress("NINEK > Choose"));
        player.Close();
    }

    [Fact]
    public void A_deleted_account_leads_to_the_title_and_is_forgotten()
    {
        using var player = Player.InLobby("goodbye");
        player.PressInLobby("HUD > settings");
        player.Press("CanvasSettings > Delete");
        player.Press("DialogChoice > Confirm");
        player.Until("it asks for the number", () => player.Sees("DialogConfirmDeleteAccount"));
        // The number to type in is the first run of digits in the question itself.
        player.Write("DialogConfirmDeleteAccount > ID", Regex.Match(player.Text("DialogConfirmDeleteAccount > Question"), @"\d+").Value);
        player.Press("DialogConfirmDeleteAccount > Submit", "number");
        player.Until("the server has hung up", () => player.Sees("DialogNotice"));
        // The notice has to stay: after three seconds it must still be there to be pressed.
        Thread.Sleep(3000);
        player.Press("DialogNotice > Confirm", "gone");
        // The offer to sign in by mail, in place of a way straight back in, shows that the account
        // is forgotten.
        player.Until("the title asks who plays", () => player.Scene == "Login" && player.Sees("FirstPlay > signin_mail"));
        player.Photograph("title");
        player.Close();
    }
}
