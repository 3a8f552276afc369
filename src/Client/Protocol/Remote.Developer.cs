using Velmora.Engine;

namespace Velmora.Client;

public sealed partial class Remote
{
    public void DoOpenGMCmd() => Scene.Find<ILobbyScreen>()?.OpenGMCmd();

    public void DoDialogBeta(string message) =>
        Game.ShowDialog(message, static () => DebugMenuController.ActiveDebug(true), null, UIDialog.Type.OK_CANCEL);

    public void DoLostChipStatus(bool on) => Game.GetSceneGame()?.RecvLostChipStatus(on);
}
