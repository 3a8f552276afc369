using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Follows the quick tournament's period: counts down to its end, and looks again when that is reached or the server says something
/// new. Whatever it switches on and off lies below its node, which stays.
/// </summary>
public abstract class PeriodClock : Component, IUpdate
{
    protected const string REMAIN_TEXT = "เหลือเวลา: ";

    string _PrefixTime = "";
    long _end, _second = -1, _looked;

    protected TournamentData _TournamentData { get; private set; } = Tournament.GetData();

    /// <summary>Now, as the server counts it.</summary>
    internal static long Now => new DateTimeOffset(Clock.Utc).ToUnixTimeSeconds();

    /// <summary>A moment of the server's, on the clock of this device.</summary>
    internal static string LocalTime(int time, string format = "HH.mm") =>
        (DateTimeOffset.FromUnixTimeSeconds(time).DateTime + (Clock.Local - Clock.Utc)).ToString(format, System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>Shows or hides what belongs to the period, and begins to count.</summary>
    protected abstract void Evaluate();

    protected abstract void Write(string prefix, string time);

    protected override void Attached() => Tournament.OnUpdateTournamentData += Look;
    protected override void Destroyed() => Tournament.OnUpdateTournamentData -= Look;
    protected override void Shown() => Look();

    void Look()
    {
        _TournamentData = Tournament.GetData();
        Evaluate();
    }

    protected void CountDown(string prefix, int end)
    {
        (_PrefixTime, _end, _second) = (prefix, end, -1);
        Show();
    }

    protected void Stop() => _end = 0;

    public void Update()
    {
        if (_end > Now)
        {
            Show();
            return;
        }
        // nothing can have changed within a second
        if (Now is var now && now == _looked)
            return;
        _looked = now;
        Evaluate();
    }

    /// <summary>Whole days are left out.</summary>
    void Show()
    {
        if (_end - Now is var second && second == _second)
            return;
        _second = second;
        var left = TimeSpan.FromSeconds(second);
        Write(LangDB._T(_PrefixTime), $"{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}");
    }
}
