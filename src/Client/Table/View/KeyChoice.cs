using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The buttons beside each other on its node, for the keyboard: the arrows choose one, Return presses it.</summary>
public sealed class KeyChoice : Component, IUpdate
{
    static readonly Surface Ring = new() { Body = SKColors.Transparent, Rim = SKColors.White, RimWidth = 3, Radius = -0.32f };

    readonly Node _mark = new("Chosen", Place.Inset(-3, -3, -3, -3)) { Touchable = false, Active = false };

    protected override void Attached()
    {
        _mark.Add(new Panel(Ring));
        Node.Add(_mark);
    }

    protected override void Hidden() => _mark.Active = false;

    public void Update()
    {
        // Somebody writes, or answers a question.
        if (Input.Focus is not null || Scene.Find<UIDialog>() is not null)
            return;
        var chosen = _mark.Active ? _mark.Parent!.Get<Button>() : null;
        // A window may lie over it.
        if (Input.Pressed(Key.Return) && chosen is not null && Input.Hit(chosen.Node.ScreenMiddle) == chosen)
            chosen.Click();
        var step = Input.Pressed(Key.Right) ? 1 : Input.Pressed(Key.Left) ? -1 : 0;
        if (step == 0)
            return;
        var buttons = Node.Children.Where(static node => node.Shown && node.Get<Button>() is { Enabled: true }).OrderBy(static node => node.ScreenPosition.X).ToList();
        if (buttons.Count == 0)
            return;
        var at = buttons.FindIndex(node => node == chosen?.Node);
        _mark.SetParent(buttons[at < 0 ? 0 : Math.Clamp(at + step, 0, buttons.Count - 1)]);
        _mark.Active = true;
    }
}
