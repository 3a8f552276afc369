using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// One pointer's presses that follow each other quickly in one place. They mean what was seen there: what has come to lie there since the last
/// one that was meant takes another only once it could be seen for a while, or after a pause. What can't be taken back waits longer for both.
/// </summary>
public sealed class PressSeries
{
    /// <summary>No hand keeps still.</summary>
    const float Sway = 25;

    /// <summary>Who closes one window after the other doesn't wait for longer.</summary>
    const double BesideWindow = 0.4;

    Vector2 _at;
    double _pressedAt = double.NegativeInfinity;

    /// <summary>What the last press that was meant has hit, if anything, and when.</summary>
    Touchable? _last;
    double _lastAt;

    /// <summary>What lies there now, and since when, if that has changed since the last press that was meant.</summary>
    Touchable? _lies;
    double _changedAt;

    /// <summary>Whether a press at this moment would be meant for what it hits.</summary>
    public bool IsMeant(Touchable? hit, Vector2 at)
    {
        // One that comes too early for a button was meant for what lay there before, or belongs to a double click.
        if (hit is Button button && !button.Takes(Clock.FrameBegan))
            return false;
        if (!GoesOn(at))
            return true;
        // What has opened there may still be unseen.
        if (hit is null)
            return false;
        var since = hit == _last ? hit.Node.ShownAt : Math.Max(hit.Node.ShownAt, _changedAt);
        if (since < _lastAt)
            return true;
        // Who has touched beside a window saw all along what lies there, and may close the next one.
        var (sight, pause) = _last is Block { Clicked: not null } ? (0.9, BesideWindow) : hit is Button { IsFinal: true } ? (3, Input.SlowDoubleClick) : (0.9, Input.DoubleClick);
        return Clock.FrameBegan - since >= sight || Clock.FrameBegan - _pressedAt >= pause;
    }

    /// <summary>Takes note of a press. False: it isn't meant for what it hits.</summary>
    internal bool Press(Touchable? hit, Vector2 at)
    {
        Watch();
        var isMeant = IsMeant(hit, at);
        if (isMeant)
            (_last, _lastAt, _changedAt) = (hit ?? Coming(at), Clock.Time, double.NegativeInfinity);
        else if (!GoesOn(at))
            (_last, _lastAt, _changedAt) = (null, double.NegativeInfinity, double.NegativeInfinity);
        (_at, _pressedAt, _lies) = (at, Clock.Time, hit);
        return isMeant;
    }

    /// <summary>Once a frame: notices when something else comes to lie there.</summary>
    internal void Watch()
    {
        if (GoesOn(_at) && Input.Hit(_at) is var hit && hit != _lies)
            (_lies, _changedAt) = (hit, Clock.Time);
    }

    /// <summary>The press has become a pull: what follows begins anew.</summary>
    internal void End() => _pressedAt = double.NegativeInfinity;

    /// <summary>Whoever presses where something is about to be seen means it, unless it costs something.</summary>
    static Touchable? Coming(Vector2 at) => Input.Hit(at, unseen: true) is var coming && coming is Button { IsFinal: true } ? null : coming;

    /// <summary>Whether a press at this moment would follow the last one quickly, in the same place.</summary>
    internal bool GoesOn(Vector2 at) => Clock.FrameBegan - _pressedAt < Input.SlowDoubleClick && IsSamePlace(at, _at);

    internal static bool IsSamePlace(Vector2 one, Vector2 other) => Vector2.Distance(one, other) <= Sway;
}
