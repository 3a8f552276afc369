using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Turns silence on the line into a ping, a warning and a new connection. Any message from the server starts the clock
/// afresh. What to do about silence, the server says; before that, only the signal falls.
/// </summary>
public sealed class Ping
{
    enum State { START, REQUEST, BAD_TIME, TIME_OUT }

    State _State;
    bool _Runs;

    /// <summary>Seconds of silence; without a connection, ten times the signal that is left.</summary>
    float _CurTime;

    public int PingSec { get; private set; } = 5;
    public int PingMax { get; private set; } = 10;
    public int PingTimeout { get; private set; } = 15;

    public Action? DoBadTime { get; set; }
    public Action? DoTimeout { get; set; }
    public Action? SendPingTime { get; set; }

    /// <summary>1 for a good connection, 0 for a bad one.</summary>
    public float StableValue { get; private set; }

    /// <summary>What the signal icon shows: after the end of a connection it fades.</summary>
    public float GetSignalStrange() => _Runs ? StableValue : _CurTime / 10;

    public void SetGamePingConfig(int sec, int max, int timeout, Action? do_bad_time, Action? do_time_out, Action? send_ping_time)
    {
        (PingSec, PingMax, PingTimeout) = (sec, max, timeout);
        (DoBadTime, DoTimeout, SendPingTime) = (do_bad_time, do_time_out, send_ping_time);
    }

    public void NewGamePing()
    {
        _Runs = true;
        StartNewState();
    }

    public void RemoveGamePing()
    {
        if (!_Runs)
            return;
        _Runs = false;
        _CurTime = StableValue * 10;
    }

    /// <summary>Something has arrived.</summary>
    public void StartNewState()
    {
        if (!_Runs)
            return;
        (_State, _CurTime) = (State.START, 0);
        StableValue = GetStableValue();
    }

    /// <summary>Once a frame.</summary>
    public void DoUpdate()
    {
        if (!_Runs)
        {
            _CurTime = Math.Max(0, _CurTime - Clock.Delta);
            return;
        }
        _CurTime += Clock.Delta;
        StableValue = GetStableValue();
        var (limit, action) = _State switch
        {
            State.START => (PingSec, SendPingTime),
            State.REQUEST => (PingMax, DoBadTime),
            State.BAD_TIME => (PingTimeout, DoTimeout),
            _ => (int.MaxValue, null),
        };
        if (_CurTime < limit)
            return;
        _State++;
        action?.Invoke();
    }

    float GetStableValue()
    {
        var range = PingMax - PingSec;
        return range <= 0 ? _CurTime < PingSec ? 1 : 0 : 1 - Math.Clamp(_CurTime - PingSec, 0, range) / range;
    }
}
