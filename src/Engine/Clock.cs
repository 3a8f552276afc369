namespace Velmora.Engine;

/// <summary>The one clock. The window's loop moves it, or a test.</summary>
public static class Clock
{
    /// <summary>The longest step that motion and the keep-alive see, however long a frame took.</summary>
    public const float LongestStep = 0.33f;

    static DateTime _start = DateTime.UtcNow;
    static TimeSpan _zone = TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow);

    /// <summary>Seconds since the start, uncapped: what countdowns to a moment read.</summary>
    public static double Now { get; private set; }

    /// <summary>Seconds since the start as motion saw them.</summary>
    public static double Time { get; private set; }

    /// <summary>Seconds of this frame as motion sees them.</summary>
    public static float Delta { get; private set; }

    public static long Frame { get; private set; }

    /// <summary>The calendar. It runs with <see cref="Now"/>, so a test can be at any date.</summary>
    public static DateTime Utc => _start.AddSeconds(Now);

    public static DateTime Local => DateTime.SpecifyKind(Utc + _zone, DateTimeKind.Local);

    public static void Step(double seconds)
    {
        Now += seconds;
        Delta = (float)Math.Min(seconds, LongestStep);
        Time += Delta;
        Frame++;
    }

    /// <summary>Sets the calendar, and the zone that local times are told in.</summary>
    public static void SetDate(DateTime utc, TimeSpan? zone = null)
    {
        _start = DateTime.SpecifyKind(utc, DateTimeKind.Utc).AddSeconds(-Now);
        _zone = zone ?? _zone;
    }
}
