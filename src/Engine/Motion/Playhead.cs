namespace Velmora.Engine;

/// <summary>The moment of a timeline that is shown: moves on with the clock, goes round, or stays at the end.</summary>
public sealed class Playhead
{
    int _next;
    float _time, _waited;
    bool _silent;

    public Timeline? Timeline { get; private set; }

    /// <summary>False: it stands until it is moved by hand.</summary>
    public bool Running { get; set; } = true;

    /// <summary>Not for what goes round.</summary>
    public bool Ended => Timeline is null || !Timeline.Loop && _time >= Timeline.Length;

    /// <summary>Called when a cue is due, with the seconds since then: many, when a motion was entered in the middle.</summary>
    public Action<Cue, float>? Cued { get; set; }

    /// <summary>Seconds from the beginning. Setting it shows that moment, with what was due shortly before.</summary>
    public float Time
    {
        get => _time;
        set
        {
            (_time, _next) = (Timeline is { Loop: false } line ? Math.Clamp(value, 0, line.Length) : Math.Max(0, value), 0);
            Tell();
        }
    }

    /// <param name="silent">Whoever plays along leaves the cues to the other one.</param>
    public void Play(Timeline timeline, float from = 0, bool silent = false)
    {
        (Timeline, _silent, Running, _waited) = (timeline, silent, true, 0);
        Time = from;
    }

    /// <summary>A frame further. False: nothing has changed.</summary>
    /// <param name="shows">Whether this frame shows a new moment. One with a cue always does: a blow is seen when it lands.</param>
    internal bool Step(bool shows = true)
    {
        if (!Running || Ended)
            return false;
        _waited += Clock.Delta;
        // What goes round breathes and sways: 20 pictures a second do.
        if (Timeline!.Loop ? !Clock.Sways : !shows && !IsDue(_time + _waited))
            return false;
        _time += _waited;
        _waited = 0;
        Tell();
        if (Timeline.Loop && _time >= Timeline.Length)
        {
            (_time, _next) = (_time % Timeline.Length, 0);
            Tell();
        }
        else if (Ended)
        {
            _time = Timeline.Length;
        }
        return true;
    }

    bool IsDue(float time) => Timeline is { } line && _next < line.Cues.Count && line.Cues[_next].At <= time;

    void Tell()
    {
        while (IsDue(_time))
        {
            var cue = Timeline!.Cues[_next++];
            if (!_silent)
                Cued?.Invoke(cue, _time - cue.At);
        }
    }
}
