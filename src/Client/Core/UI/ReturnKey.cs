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
        if (IsPressed(_since, MathF.Max(Surprise, button.PressableAfter)))
            button.Click();
    }

    /// <summary>Return is pressed, and meant for what stands there since then.</summary>
    /// <param name="after">So many seconds it must have stood there.</param>
    public static bool IsPressed(double since, float after = Surprise) => Input.Pressed(Key.Return) && Clock.FrameBegan - since > after && Input.ReturnMeans(since);

    protected override void Hidden() => _since = double.PositiveInfinity;
}
