using Velmora.Engine;

namespace Velmora.Client;

// The panels of the own turn.
public abstract partial class CardTableView
{
    CmdPanel? _cmd;

    /// <summary>What was chosen ahead is on its way.</summary>
    Routine? _chosen;
    AutoPanel? _auto;
    Node? _CanvasWinCmdUI, _host;

    /// <summary>The buttons of the own turn.</summary>
    protected abstract CmdPanel NewCmdPanel();

    /// <summary>What can be chosen before the own turn comes; none in games where nothing can.</summary>
    protected virtual AutoPanel? NewAutoPanel() => null;

    /// <summary>Something lies over the table while turns go on: the buttons of the own one stay in reach on it. None: back to the table.</summary>
    public void ShowPanelsOn(Node? window)
    {
        _host = window;
        _cmd?.Node.SetParent(window ?? Node);
        _auto?.Node.SetParent(window ?? Node);
    }

    public virtual void ShowCmdUI()
    {
        if (Model._GameStart)
            ShowPanel("CanvasPlayCmd", NewCmdPanel);
    }

    /// <summary>Makes the buttons of this moment, unless they are there, and lets them offer what can be done. False: they were there.</summary>
    protected bool ShowPanel(string name, Func<CmdPanel> make)
    {
        var comes = _cmd is null or { Gone: true };
        if (comes)
        {
            Scene.Find<UIChat>()?.HideChatInput();
            _cmd = make();
            (_host ?? Node).Add(new Node(name) { _cmd });
        }
        _cmd!.Offer();
        return comes;
    }

    public void OfferAnew()
    {
        if (_cmd is { Gone: false } cmd)
            cmd.Offer();
    }

    public void OfferRaises()
    {
        if (_cmd is RaisePanel)
            OfferAnew();
    }

    public virtual void HideCmdUI()
    {
        if (_cmd is { Gone: false } cmd)
            cmd.Node.RemoveNow();
        _cmd = null;
        _chosen?.Stop();
    }

    public void ShowAutoCmdUI()
    {
        var comes = _auto is null or { Gone: true };
        if (comes && (_auto = NewAutoPanel()) is { } made)
            (_host ?? Node).Add(new Node("CanvasPlayAuto") { made });
        _auto?.SetAutoCmd();
        if (comes)
            _auto?.ClearToggle();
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
        _chosen?.Stop();
        _chosen = Run(auto.DoAutoCmd(ShowCmdUI));
        HideAutoCmdUI();
    }

    // ---- the button that shows a hand nobody has paid for

    public void ShowWinCmdUI()
    {
        if (Model._GameStart || _CanvasWinCmdUI is { Gone: false })
            return;
        _CanvasWinCmdUI = new Node("CanvasWinCmdUI", Place.BottomRight(250, 58, 16, 12)) { new UIWinCmd(Model._SceneGame) };
        Node.Add(_CanvasWinCmdUI);
    }

    public void HideWinCmdUI()
    {
        _CanvasWinCmdUI?.RemoveNow();
        _CanvasWinCmdUI = null;
    }
}

/// <summary>The buttons of the own turn. It is made when the turn comes, and goes with it.</summary>
public abstract class CmdPanel : Component
{
    protected override void Created() => Node.Add(new KeyChoice());

    protected override void Shown()
    {
        Node.Y = -90;
        Node.MoveTo(0, 0, 0.3f).With(Eases.OutBack);
    }

    /// <summary>Offers what can be done as the game stands.</summary>
    public abstract void Offer();
}

/// <summary>While others are at it, the player chooses what to do when the own turn comes.</summary>
public abstract class AutoPanel : Component
{
    /// <summary>Offers what makes sense as the game stands.</summary>
    public abstract void SetAutoCmd();
    public abstract void ClearToggle();

    /// <summary>Does what was chosen, a second later, or calls for the panel. To be run by somebody who outlives this one.</summary>
    public abstract IEnumerable<Wait> DoAutoCmd(Action show_cmd);

    protected override void Shown()
    {
        Node.Y = -80;
        Node.MoveTo(0, 0, 0.3f).With(Eases.OutBack);
    }
}
