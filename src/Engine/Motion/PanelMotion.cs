using System.Numerics;

namespace Velmora.Engine;

/// <summary>Plays timelines on the panels of a screen: the names in them are those of nodes below its own, or bound to others.</summary>
public sealed class PanelMotion : Component, IUpdate
{
    readonly record struct Home(Node Node, Vector2 Position, Vector2 Scale, float Rotation);

    readonly Dictionary<string, Home?> _homes = [];
    Movement? _movement;

    public Playhead Playhead { get; } = new();

    /// <summary>For a panel that hangs elsewhere.</summary>
    public void Bind(string name, Node node) => _homes[name] = new(node, node.Position, node.Scale, node.Rotation);

    /// <summary>What another motion still moves jumps to its end first: nothing stays half way.</summary>
    public void Play(Timeline timeline, float from = 0)
    {
        if (Playhead is { Running: true, Ended: false, Timeline: { Loop: false } before })
            Show(before.Length);
        _movement = timeline.For("self", timeline.Loose);
        Playhead.Play(timeline, from);
        Arrange();
    }

    /// <summary>Shows one moment of what it plays.</summary>
    public void Show(float time)
    {
        Playhead.Time = time;
        Arrange();
    }

    /// <summary>Shows the last frame at once.</summary>
    public void PlayAtEnd(Timeline timeline) => Play(timeline, timeline.Length);

    /// <summary>Back to the first frame.</summary>
    public void Stop()
    {
        Playhead.Running = false;
        Show(0);
    }

    public void Update()
    {
        if (Playhead.Step())
            Arrange();
    }

    void Arrange()
    {
        if (_movement is not { } movement || Playhead.Timeline is not { } line)
            return;
        var (time, parts) = (Playhead.Time, line.Loose.Parts);
        for (var part = 0; part < parts.Length; part++)
        {
            if (HomeOf(parts[part].Name) is not { } home)
                continue;
            home.Node.Position = home.Position + new Vector2(movement.Get(part, Property.X, time), movement.Get(part, Property.Y, time));
            home.Node.Scale = home.Scale * new Vector2(movement.Get(part, Property.Wide, time), movement.Get(part, Property.High, time));
            home.Node.Rotation = home.Rotation + movement.Get(part, Property.Turn, time);
            home.Node.Opacity = Math.Clamp(movement.Get(part, Property.Fade, time), 0, 1);
        }
    }

    /// <summary>A panel and where it stood before anything moved it.</summary>
    Home? HomeOf(string name)
    {
        if (!_homes.TryGetValue(name, out var home))
            _homes[name] = home = Node.FindBelow(name) is { } node ? new(node, node.Position, node.Scale, node.Rotation) : null;
        return home;
    }
}
