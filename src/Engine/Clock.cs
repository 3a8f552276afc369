namespace Velmora.Engine;

/// <summary>The one clock. The window's loop moves it, or a test.</summary>
public static class Clock
{
    /// <summary>The longest step that motion and the keep-alive see, however long a frame took, at the usual speed.</summary>
    public const float LongestStep = 0.33f;

    /// <summary>Three frames, though they come a little early.</summary>
    const float SlowStep = 0.045f;

    /// <summary>Two frames, though they come a little early.</summary>
    const float PoseStep = 0.028f;

    static float _saved, _posed;
    static DateTime _start = DateTime.UtcNow;
    static readonly TimeSpan _zone = TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow);

    /// <summary>Seconds since the start, uncapped: what countdowns to a moment of the calendar read.</summary>
    public static double Now { get; private set; }

    /// <summary>The same without those in which the whole program stood still: what countdowns to something that a server ends read.</summary>
    public static double Awake { get; private set; }

    /// <summary>Seconds since the start as motion saw them.</summary>
    public static double Time { get; private set; }

    /// <summary>Seconds of this frame as motion sees them.</summary>
    public static float Delta { get; private set; }

    /// <summary>When this frame began. Nobody can tell when in it something was pressed: it counts from here.</summary>
    public static double FrameBegan { get; private set; }

    /// <summary>
    /// For motions without an end, like those of backgrounds: it goes on 20 times a second, which nobody can tell from 60 there, and stands
    /// still while nobody looks.
    /// </summary>
    public static double Slow { get; private set; }

    /// <summary>By how much <see cref="Slow"/> has moved in this frame; 0 in most.</summary>
    public static float SlowDelta { get; private set; }

    /// <summary>Every third frame, whoever looks: those in which things that only sway go on, all at once.</summary>
    public static bool Sways { get; private set; }

    /// <summary>Every second frame: those in which figures take a new pose, all at once.</summary>
    public static bool Poses { get; private set; }

    public static long Frame { get; private set; }

    /// <summary>In the window, so many seconds pass in one of real time: a server that runs faster needs a game that keeps up.</summary>
    public static double Speed { get; set; } = 1;

    /// <summary>The calendar. It runs with <see cref="Now"/>, so a test can be at any date.</summary>
    public static DateTime Utc => _start.AddSeconds(Now);

    public static DateTime Local => DateTime.SpecifyKind(Utc + _zone, DateTimeKind.Local);

    public static void Step(double seconds) => Step(seconds, seconds);

    /// <summary>In so many of the seconds the program ran.</summary>
    public static void Step(double seconds, double awake)
    {
        Now += seconds;
        Awake += awake;
        Delta = (float)Math.Min(seconds, LongestStep * Speed);
        FrameBegan = Time;
        Time += Delta;
        Frame++;
        _saved += Delta;
        Sways = _saved >= SlowStep;
        SlowDelta = Sways && !WindowLoop.Resting ? _saved : 0;
        Slow += SlowDelta;
        if (Sways)
            _saved = 0;
        _posed += Delta;
        Poses = _posed >= PoseStep;
        if (Poses)
            _posed = 0;
    }

    /// <summary>Sets the calendar.</summary>
    public static void SetDate(DateTime utc) =>
        _start = DateTime.SpecifyKind(utc, DateTimeKind.Utc).AddSeconds(-Now);
}
