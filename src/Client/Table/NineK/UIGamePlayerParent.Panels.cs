using Velmora.Engine;

namespace Velmora.Client;

// What opens over the table. The panels and windows themselves are built in Table/Panels.
public sealed partial class UIGamePlayerParent
{
    // ---- what the windows add

    partial void OpenBuyIn();
    partial void OpenProfile();
    partial void OpenPlayerInfo();
    partial void ShowTutorial(int step);

    // ---- the panels

    partial void ShowCmd();
    partial void HideCmd();
    partial void ShowAutoCmd();
    partial void HideAutoCmd();
    partial void DoAuto();

    public void ShowCmdUI()
    {
        if (!Table._GameStart)
            return;
        ShowCmd();
        // A beginner is told where bets lie as soon as there is something to press.
        if (Preferences.GetInt("tutorial") is 1 or 3)
            After(0.4f, () => ShowTutorial(2));
    }

    public void HideCmdUI() => HideCmd();
    public void ShowAutoCmdUI() => ShowAutoCmd();
    public void HideAutoCmdUI() => HideAutoCmd();
    public void DoAutoCmd() => DoAuto();

    // ---- the button that shows a hand nobody has paid for

    Node? _CanvasWinCmdUI;

    public void ShowWinCmdUI()
    {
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
