using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Two fighters against each other, and what flies around them. Its node stands on the ground between the two.</summary>
public sealed class FightRing : Component, IUpdate
{
    /// <summary>What a fighter does when he has done what he does now.</summary>
    readonly Dictionary<Figure, Queue<Timeline>> _next = [];

    /// <summary>Who plays an effect that goes round, like the stars of somebody dazed, until he does something else.</summary>
    readonly Dictionary<Figure, Node> _staying = [];

    readonly Node _blows = new("Blows"), _around = new("Around"), _fighters = new("Fighters");
    readonly float _apart;
    string? _blow;

    /// <param name="apart">The distance at which their attacks are written.</param>
    public FightRing(Motions motions, float apart)
    {
        (_apart, Blue, Red) = (apart, motions.Figure(), motions.Figure());
        (_next[Blue], _next[Red]) = ([], []);
        Blue.Wear("corner", "blue");
        Red.Wear("corner", "red");
        Blue.Playhead.Cued = (cue, late) => Cue(Blue, cue, late);
        Red.Playhead.Cued = (cue, late) => Cue(Red, cue, late);
    }

    public Figure Blue { get; }
    public Figure Red { get; }

    /// <summary>A sound of the fight is due.</summary>
    public event Action<string>? Sounded;

    protected override void Attached()
    {
        _fighters.Add(new Node("Blue", Stand(-_apart / 2)) { Blue });
        _fighters.Add(new Node("Red", Stand(_apart / 2)) { Scale = new(-1, 1) }.Holding(Red));
        _fighters.Add(_blows);
        Node.Add(_fighters);
        Node.Add(_around);
    }

    static Place Stand(float x) => Place.Centre(640, 480, x).WithPivot(0.5f, 0.1f);

    /// <summary>One of them alone, one motion after the other.</summary>
    public void Play(Figure who, params ReadOnlySpan<Timeline> timelines)
    {
        Calm(who);
        foreach (var next in timelines[1..])
            _next[who].Enqueue(next);
        who.Play(timelines[0]);
    }

    public void Update()
    {
        foreach (var (who, next) in _next)
            if (next.Count > 0 && who.Playhead.Ended)
            {
                DropStars(who);
                who.Play(next.Dequeue());
            }
    }

    /// <summary>One attacks the other. The last blow shows the effect, earlier ones a weak one; without an effect there is none.</summary>
    public void Attack(Figure attacker, Timeline timeline, float from = 0, string? effect = "strong")
    {
        var victim = attacker == Blue ? Red : Blue;
        Calm(attacker);
        Calm(victim);
        // a blow flashes between the two
        _blows.ToBack();
        victim.Node.ToBack();
        _blow = effect;
        victim.Play(timeline, "victim", from);
        attacker.Play(timeline, "attacker", from);
    }

    /// <summary>Holds both at one moment of what they play, with what flies around then.</summary>
    public void Show(float time)
    {
        _blows.RemoveChildrenNow();
        _around.RemoveChildrenNow();
        _staying.Clear();
        foreach (var figure in new[] { Blue, Red })
        {
            figure.Playhead.Running = false;
            figure.Show(time);
        }
    }

    void Calm(Figure who)
    {
        _next[who].Clear();
        DropStars(who);
    }

    void DropStars(Figure who)
    {
        if (_staying.Remove(who, out var effect))
            effect.Remove();
    }

    void Cue(Figure who, in Cue cue, float late)
    {
        var at = new Vector2(who.Node.X + cue.X * who.Node.Scale.X, cue.Y);
        if (cue.Sound is { } sound && late < 0.1f)
            Sounded?.Invoke(sound);
        if (cue.Blow && _blow is { } blow)
            Spark(who, IsLast(who, cue) ? blow : "weak", at, late, _blows);
        if (cue.Effect is { } effect)
            Spark(who, effect, at, late, _around);
    }

    static bool IsLast(Figure who, in Cue blow)
    {
        foreach (var other in who.Playhead.Timeline!.Cues)
            if (other.Blow && other.At > blow.At)
                return false;
        return true;
    }

    void Spark(Figure who, string name, Vector2 at, float late, Node layer)
    {
        if (!Motions.Sparks.Timelines.TryGetValue(name, out var effect) || (effect.Loop ? _staying.ContainsKey(who) : late >= effect.Length))
            return;
        var spark = Motions.Sparks.Figure();
        var node = new Node(name, Place.Centre(300, 300, at.X, at.Y)) { spark };
        layer.Add(node);
        spark.Play(effect, from: effect.Loop ? late % effect.Length : late);
        spark.Playhead.Running = who.Playhead.Running;
        if (effect.Loop)
            _staying[who] = node;
        else if (spark.Playhead.Running)
            node.Remove(effect.Length - late);
    }
}
