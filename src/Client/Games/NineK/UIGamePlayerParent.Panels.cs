/*
 * Creates and removes the panels for the own turn, and the button that shows a winning hand. Each
 * is made when first needed and kept in a field; one that is null or Gone counts as absent and is
 * made anew. TableNineK opens the panel for choices made ahead while others play, and DoAutoCmd
 * later carries out that choice or falls back to ShowCmdUI.
 */
using Velmora.Engine;

namespace Velmora.Client;

// The panels of the own turn.
public sealed partial class UIGamePlayerParent
{
    UIPlayCmd? _cmd;
    UIPlayAuto? _auto;
    Node? _CanvasWinCmdUI;

    public void ShowCmdUI()
    {
        if (!Table._GameStart)
            return;
        if (_cmd is null or { Gone: true })
        {
            Scene.Find<UIChat>()?.HideChatInput();
            _cmd = new();
            Node.Add(new Node("CanvasPlayCmd") { _cmd });
        }
        // Done for a panel that was already open too, since the bets may have changed since.
        _cmd.CheckOrCall();
        // A beginner is told where bets lie as soon as there is something to press.
        if (Preferences.GetInt(Const.TUTORIAL_STATE) is 1 or 3)
            After(0.4f, static () => NineKScene?.ShowTutorial(2));
    }

    public void HideCmdUI()
    {
        if (_cmd is { Gone: false } cmd)
            cmd.Node.RemoveNow();
        _cmd = null;
    }

    public void ShowAutoCmdUI()
    {
        // Kept for the end of the method: only a new panel has its choices cleared, while an open
        // one keeps what the player chose during earlier turns.
        var comes = _auto is null or { Gone: true };
        if (comes)
            Node.Add(new Node("CanvasPlayAuto") { (_auto = new()) });
        _auto!.SetAutoCmd();
        if (comes)
            _auto.ClearToggle();
    }

    public void HideAutoCmdUI()
    {
        if (_auto is { Gone: false } auto)
            auto.Node.RemoveNow();
        _auto = null;
    }

    public void DoAutoCmd()
    {
        if (_auto is not { Gone: false } auto)
        {
            ShowCmdUI();
            return;
        }
        Scene.Find<UIChat>()?.HideChatInput();
        // The routine may wait a second before it acts, and the panel is taken away meanwhile.
        // ShowCmdUI is what it calls when no choice fits.
        Run(auto.DoAutoCmd(ShowCmdUI));
        HideAutoCmdUI();
    }

    // ---- the button that shows a hand nobody has paid for

    public void ShowWinCmdUI()
    {
        // Only between games, and only one button at a time.
        if (Table._GameStart || _CanvasWinCmdUI is { Gone: false })
            return;
        _CanvasWinCmdUI = new Node("CanvasWinCmdUI", Place.BottomRight(250, 58, 16, 12)) { new UIWinCmd() };
        Node.Add(_CanvasWinCmdUI);
    }

    public void HideWinCmdUI()
    {
        _CanvasWinCmdUI?.RemoveNow();
        _CanvasWinCmdUI = null;
    }
}
