/*
 * Makes and removes the two panels of the own turn, the commands in _cmd and the choices made
 * ahead in _auto, and passes touches on seats to the scene. A panel counts as open only while its
 * field is set and not Gone, so each method checks both.
 */
using Velmora.Engine;

namespace Velmora.Client;

// The panels of the own turn and the windows that a touch on a seat opens.
public sealed partial class UIGamePlayerParent : IBuyInTable
{
    UIPlayCmd? _cmd;
    UIPlayAuto? _auto;

    partial void OpenBuyIn()
    {
        if (Scene_ is { } scene)
            scene._CanvasChipIn.Open(scene.PopupBlock);
    }

    partial void OpenProfile() => Scene_?.ProfileButton();
    partial void OpenPlayerInfo() => Scene_?.PlayerInfo();
    partial void ShowTutorial(int step) => Scene_?.ShowTutorial(step);

    partial void ShowCmd()
    {
        if (_cmd is null or { Gone: true })
        {
            Scene_?.HideChatInput();
            _cmd = new();
            Node.Add(new Node("CanvasPlayCmd") { _cmd });
        }
        _cmd.CheckOrCall();
    }

    partial void HideCmd()
    {
        if (_cmd is { Gone: false } cmd)
            cmd.Node.RemoveNow();
        _cmd = null;
    }

    partial void ShowAutoCmd()
    {
        // Remembered before _auto is replaced, because only a new panel has its toggles cleared; a
        // repeated call mustn't wipe a choice.
        var comes = _auto is null or { Gone: true };
        if (comes)
            Node.Add(new Node("CanvasPlayAuto") { (_auto = new()) });
        _auto!.SetAutoCmd();
        if (comes)
            _auto.ClearToggle();
    }

    partial void HideAutoCmd()
    {
        if (_auto is { Gone: false } auto)
            auto.Node.RemoveNow();
        _auto = null;
    }

    partial void DoAuto()
    {
        // Without an open panel nothing was chosen ahead, so the commands are shown instead.
        if (_auto is not { Gone: false } auto)
        {
            ShowCmdUI();
            return;
        }
        Scene_?.HideChatInput();
        Run(auto.DoAutoCmd(ShowCmdUI));
        HideAutoCmd();
    }
}
