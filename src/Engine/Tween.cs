using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// A motion of a node over some time. Each step adds its own difference, so motions by an amount run beside others; a
/// motion to a value ends an earlier one of the same kind to a value when it begins. It ends with its node, without a
/// call, and pauses for nothing.
/// </summary>
public sealed class Tween
{
    enum Kind { Move, Scale, Rotate, Turn, Fade, Shake, ShakeScale, Value }

    static readonly List<Tween> All = [];

    readonly Node? _node;
    readonly Kind _kind;
    readonly bool _to;
    Vector2 _from, _way, _last;
    float _seconds, _delay, _elapsed, _arc;
    bool _begun, _done, _pingPong;
    Ease _ease = Eases.OutExpo;
    Action? _completed;
    Action<float>? _value;
    Func<bool>? _alive;
    long _frame = Clock.Frame;

    Tween(Node? node, Kind kind, bool to, Vector2 way, float seconds)
    {
        (_node, _kind, _to, _way, _seconds) = (node, kind, to, way, Math.Max(0, seconds));
        All.Add(this);
    }

    public bool Done => _done;

    // ---- starting one; the position is the node's own, from its anchor

    internal static Tween MoveTo(Node node, Vector2 position, float seconds) => new(node, Kind.Move, true, position, seconds);
    internal static Tween MoveBy(Node node, Vector2 distance, float seconds) => new(node, Kind.Move, false, distance, seconds);
    internal static Tween ScaleTo(Node node, Vector2 scale, float seconds) => new(node, Kind.Scale, true, scale, seconds);
    internal static Tween RotateTo(Node node, float degrees, float seconds) => new(node, Kind.Rotate, true, new(degrees, 0), seconds);
    internal static Tween RotateBy(Node node, float degrees, float seconds) => new(node, Kind.Rotate, false, new(degrees, 0), seconds);
    internal static Tween TurnTo(Node node, float degrees, float seconds) => new(node, Kind.Turn, true, new(degrees, 0), seconds);
    internal static Tween FadeTo(Node node, float opacity, float seconds) => new(node, Kind.Fade, true, new(opacity, 0), seconds);
    internal static Tween Shake(Node node, Vector2 amount, float seconds) => new(node, Kind.Shake, false, amount, seconds);
    internal static Tween ShakeScale(Node node, Vector2 amount, float seconds) => new(node, Kind.ShakeScale, false, amount, seconds);

    /// <summary>Hands a number on its way from one value to another to a callback, while the component is shown.</summary>
    public static Tween Value(Component? host, float from, float to, float seconds, Action<float> set) =>
        new(null, Kind.Value, false, new(to - from, 0), seconds)
        {
            _from = new(from, 0),
            _value = set,
            _alive = host is null ? null : () => host.IsShown && !host.Gone,
        };

    // ---- how

    /// <summary>The default is easeOutExpo.</summary>
    public Tween With(Ease ease)
    {
        _ease = ease;
        return this;
    }

    public Tween After(float delay)
    {
        _delay = Math.Max(0, delay);
        return this;
    }

    /// <summary>A motion from place to place rises so high on its way, like something that is thrown.</summary>
    public Tween Arc(float height)
    {
        _arc = height;
        return this;
    }

    /// <summary>Called once at the end, not when it is stopped or its node goes away.</summary>
    public Tween Then(Action completed)
    {
        _completed += completed;
        return this;
    }

    /// <summary>There and back again until it is stopped. It rests while nobody looks.</summary>
    public Tween PingPong()
    {
        _pingPong = true;
        return this;
    }

    public void Stop() => _done = true;

    internal static void StopAll(Node node)
    {
        foreach (var tween in All)
            if (tween._node == node)
                tween._done = true;
    }

    internal static void Clear() => All.Clear();
    internal static void Tidy() => All.RemoveAll(static t => t._node is { Gone: true });

    internal static void StepAll()
    {
        if (All.Count == 0)
            return;
        for (var i = 0; i < All.Count; i++)
        {
            var tween = All[i];
            if (!tween._done && tween._frame != Clock.Frame)
                tween.Step();
        }
        All.RemoveAll(static t => t._done);
    }

    void Step()
    {
        if (_node is { Gone: true } || _alive is { } alive && !alive())
        {
            _done = true;
            return;
        }
        if (_pingPong && Clock.SlowDelta == 0)
            return;
        // What has just been opened is drawn for the first time, which may take as long as the whole motion.
        _elapsed += _pingPong ? Clock.SlowDelta : _elapsed == 0 ? MathF.Min(Clock.Delta, (float)(Clock.Speed / 60)) : Clock.Delta;
        if (_elapsed < _delay - 1e-5f)
            return;
        if (!_begun)
            Begin();

        var t = _seconds <= 0 ? 1 : (_elapsed - _delay) / _seconds;
        var end = t >= 1 - 1e-5f && !_pingPong;
        if (_pingPong)
        {
            t %= 2;
            t = t > 1 ? 2 - t : t;
        }
        else
        {
            t = Math.Min(t, 1);
        }

        if (_kind is Kind.Shake or Kind.ShakeScale)
        {
            var left = end ? 0 : 1 - t;
            Apply(new Vector2(Wobble(0) * _way.X, Wobble(1) * _way.Y) * left);
        }
        else
        {
            var part = end ? 1 : _ease(t);
            Apply(_way * part + new Vector2(0, _arc * 4 * part * (1 - part)));
        }
        if (!end)
            return;
        _done = true;
        if (_completed is { } completed)
            Loop.Guard(completed, static c => c());
    }

    float Wobble(int axis) => MathF.Sin((_elapsed * 61 + axis * 1.7f) * (1 + axis * 0.23f));

    void Begin()
    {
        _begun = true;
        if (!_to)
            return;
        foreach (var other in All)
            if (other != this && other._node == _node && other._kind == _kind && other._to && other._begun)
                other._done = true;
        _way -= Now;
    }

    Vector2 Now => _kind switch
    {
        Kind.Move => _node!.Position,
        Kind.Scale => _node!.Scale,
        Kind.Rotate => new(_node!.Rotation, 0),
        Kind.Turn => new(_node!.Turn, 0),
        Kind.Fade => new(_node!.Opacity, 0),
        _ => default,
    };

    void Apply(Vector2 gone)
    {
        var step = gone - _last;
        _last = gone;
        switch (_kind)
        {
            case Kind.Move or Kind.Shake:
                _node!.Position += step;
                break;
            case Kind.Scale or Kind.ShakeScale:
                _node!.Scale += step;
                break;
            case Kind.Rotate:
                _node!.Rotation += step.X;
                break;
            case Kind.Turn:
                _node!.Turn += step.X;
                break;
            case Kind.Fade:
                _node!.Opacity += step.X;
                break;
            case Kind.Value:
                Loop.Guard((_value!, _from.X + gone.X), static v => v.Item1(v.Item2));
                break;
        }
    }
}

/// <summary>Motions of a node, as it is written in a screen.</summary>
public static class Motion
{
    public static Tween MoveTo(this Node node, float x, float y, float seconds) => Tween.MoveTo(node, new(x, y), seconds);
    public static Tween MoveTo(this Node node, Vector2 position, float seconds) => Tween.MoveTo(node, position, seconds);
    public static Tween MoveBy(this Node node, float x, float y, float seconds) => Tween.MoveBy(node, new(x, y), seconds);

    /// <summary>To a place on the canvas, wherever the node hangs.</summary>
    public static Tween FlyTo(this Node node, Vector2 screen, float seconds)
    {
        var here = node.Position;
        node.ScreenPosition = screen;
        var there = node.Position;
        node.Position = here;
        return Tween.MoveTo(node, there, seconds);
    }

    public static Tween ScaleTo(this Node node, float scale, float seconds) => Tween.ScaleTo(node, new(scale), seconds);
    public static Tween ScaleTo(this Node node, Vector2 scale, float seconds) => Tween.ScaleTo(node, scale, seconds);
    public static Tween RotateTo(this Node node, float degrees, float seconds) => Tween.RotateTo(node, degrees, seconds);
    public static Tween RotateBy(this Node node, float degrees, float seconds) => Tween.RotateBy(node, degrees, seconds);
    public static Tween TurnTo(this Node node, float degrees, float seconds) => Tween.TurnTo(node, degrees, seconds);
    public static Tween FadeTo(this Node node, float opacity, float seconds) => Tween.FadeTo(node, opacity, seconds);
    public static Tween Shake(this Node node, float x, float y, float seconds) => Tween.Shake(node, new(x, y), seconds);
    public static Tween ShakeScale(this Node node, float amount, float seconds) => Tween.ShakeScale(node, new(amount), seconds);

    public static void StopMotion(this Node node) => Tween.StopAll(node);
}
