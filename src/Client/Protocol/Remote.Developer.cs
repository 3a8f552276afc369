/*
 * Passes server messages to the lobby or the table if one is open, and turns on debugging only
 * after a confirmed question.
 */
using Velmora.Engine;

namespace Velmora.Client;

public sealed partial class Remote
{
    public void DoOpenGMCmd() => Scene.Find<ILobbyScreen>()?.OpenGMCmd();

    public void DoDialogBeta(string message) =>
        Ask(message, static () => DebugMenuController.ActiveDebug(true));

    public void DoLostChipStatus(bool on) => Game.GetSceneGame()?.RecvLostChipStatus(on);
}
