/*
 * Moves interface nodes by fading and scaling, and supplies easing curves for motions computed
 * elsewhere. UIFade changes opacity frame by frame in coroutines and, after a fade-out, notifies a
 * screen found in the scene. UIAnimateScale leaves the work to ScaleTo and reports the end through
 * two flags. TranslateHelper only calculates and keeps no state.
 */
using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Fades in each time it is shown; fades out when asked, and then tells the screen it covers.</summary>
public sealed class UIFade(float speed = 1) : Component
{
    readonly float _Speed = speed;

    protected override void Shown() => Run(FadeIn());

    IEnumerable<Wait> FadeIn()
    {
        // The fade starts from the present opacity and stops at the first value of 0.95 or more,
        // so a node that is already opaque is left alone.
        while (Node.Opacity < 0.95f)
        {
            Node.Opacity += Clock.Delta * _Speed;
            yield return Wait.FrameEnd;
        }
    }

    /// <summary>
    /// The action runs once the opacity is down to 0, and only if the coroutine is run to its end;
    /// at 0 already, it runs without waiting a frame.
    /// </summary>
    IEnumerable<Wait> FadeOut(Action then)
    {
        while (Node.Opacity > 0)
        {
            Node.Opacity -= Clock.Delta * _Speed;
            yield return Wait.FrameEnd;
        }
        then();
    }

    /// <summary>
    /// The display is looked up when the fade is over, not when it begins; if there is none by
    /// then, nothing is told.
    /// </summary>
    public IEnumerable<Wait> FadeOutRewardBonus() => FadeOut(static () => Scene.Find<IRewardDisplay>()?.DoRewardShow(false));
    public IEnumerable<Wait> FadeOutGametuto01() => FadeOut(static () => Tutorial?.HideGame01Tutorial());
    public IEnumerable<Wait> FadeOutGametuto02() => FadeOut(static () => Tutorial?.HideGame02Tutorial());
    public IEnumerable<Wait> FadeOutGametuto05() => FadeOut(static () => Tutorial?.HideGame05Tutorial());

    static ITableTutorial? Tutorial => Scene.Find<ITableTutorial>();
}

/// <summary>The login calendar's display of a reward.</summary>
public interface IRewardDisplay
{
    void DoRewardShow(bool show);
}

/// <summary>The table whose first steps are explained.</summary>
public interface ITableTutorial
{
    void HideGame01Tutorial();
    void HideGame02Tutorial();
    void HideGame05Tutorial();
}

/// <summary>Grows into place when it starts, and shrinks away when it is told to.</summary>
public sealed class UIAnimateScale : Component
{
    public enum MoveStateType { FORWARD, BACKWARD }

    static readonly Vector2 Tiny = new(0.01f);

    MoveStateType _MoveState;

    /// <summary>
    /// Both flags begin as true, meaning that no motion is under way; each turns false only while
    /// its own motion runs.
    /// </summary>
    public bool isEnddForward { get; private set; } = true;
    public bool isEndBackward { get; private set; } = true;

    public MoveStateType MoveState
    {
        get => _MoveState;
        // Assigning starts the motion even if the state is the same, so setting FORWARD twice
        // plays it twice.
        set => Tween(value);
    }

    protected override void Started() => PlayIn();

    public void PlayIn()
    {
        _MoveState = MoveStateType.FORWARD;
        // Growing begins at a hundredth of the size whatever the scale was, while PlayOut shrinks
        // from the present scale.
        Node.Scale = Tiny;
        isEnddForward = false;
        Node.ScaleTo(1, 0.5f).Then(EndForward);
    }

    public void PlayOut()
    {
        _MoveState = MoveStateType.BACKWARD;
        isEndBackward = false;
        Node.ScaleTo(Tiny, 0.5f).Then(EndBackward);
    }

    public void Tween(MoveStateType state)
    {
        if (state == MoveStateType.BACKWARD)
            PlayOut();
        else
            PlayIn();
    }

    public void EndForward() => isEnddForward = true;
    public void EndBackward() => isEndBackward = true;
}

public static class MovingObject
{
    public enum InterpolateFuntion { Linear, SquareIn, ExpoOut, CubicOut, CubicOutBack, Spring }
}

/// <summary>The curves of motions that are worked out by hand, in single precision.</summary>
public static class TranslateHelper
{
    /// <summary>
    /// Maps elapsed time to a share of the way. Nothing is clamped, so cur should lie between 0 and
    /// time, and time must not be 0. With cur 1 and time 2, SquareIn gives 0.25 and CubicOut 0.875.
    /// </summary>
    public static float GetFraction(float cur, float time, MovingObject.InterpolateFuntion ease)
    {
        var r = cur / time;
        switch (ease)
        {
            case MovingObject.InterpolateFuntion.SquareIn:
                return r * r;
            case MovingObject.InterpolateFuntion.ExpoOut:
                // At the end this is 1 - 1/1024, about 0.999, not exactly 1.
                return 1 - MathF.Pow(2, -10 * r);
            case MovingObject.InterpolateFuntion.CubicOut:
                return 1 - (1 - r) * (1 - r) * (1 - r);
            case MovingObject.InterpolateFuntion.CubicOutBack:
                // s runs from -1 to 0, so the curve goes from 0 to 1, overshooting to 1.08 at s =
                // -0.4, where r is about 0.77.
                var s = r * r - 1;
                return s * s * (2.5f * s + 1.5f) + 1;
            case MovingObject.InterpolateFuntion.Spring:
                // The cosine first crosses zero at r = 0.2, where the target is passed; at 0.4 the
                // value is about 1.09, and at 1 it is back at 1.
                return 1 - MathF.Exp(-6 * r) * MathF.Cos(2.5f * 3.1415927f * r);
            default:
                return r;
        }
    }
}
