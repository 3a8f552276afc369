using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Return presses the button on this node, whenever a touch could.</summary>
public sealed class ReturnKey : Component, IUpdate
{
    /// <summary>Who presses it for what lay over the button, or stood there before, does not mean this one.</summary>
    public const float Surprise = 0.3f;

    double _since = double.PositiveInfinity;

    public void Update()
    {
        var button = Node.Get<Button>()!;
        var ready = button.Enabled && Input.Focus is null or WritingField { LeavesKeys: true } && Input.Hit(Node.ScreenMiddle) == button;
        _since = ready ? Math.Min(_since, Clock.Time) : double.PositiveInfinity;
        if (Clock.FrameBegan - _since > MathF.Max(Surprise, button.PressableAfter) && Input.Pressed(Key.Return))
            button.Click();
    }

    protected override void Hidden() => _since = double.PositiveInfinity;
}
