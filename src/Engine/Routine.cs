namespace Velmora.Engine;

/// <summary>What a stepwise task waits for.</summary>
public readonly struct Wait
{
    internal enum Kind { Frame, FrameEnd, Seconds, Until, Routine }

    internal Kind For { get; private init; }
    internal double Time { get; private init; }
    internal object? What { get; private init; }

    /// <summary>Goes on in the next frame.</summary>
    public static readonly Wait Frame = default;

    /// <summary>Goes on after this frame was drawn.</summary>
    public static readonly Wait FrameEnd = new() { For = Kind.FrameEnd };

    public static Wait Seconds(float seconds) => new() { For = Kind.Seconds, Time = seconds };

    /// <summary>Asks once a frame, at once the first time.</summary>
    public static Wait Until(Func<bool> condition) => new() { For = Kind.Until, What = condition };

    static Wait After(Routine other) => new() { For = Kind.Routine, What = other };

    public static implicit operator Wait(Routine other) => After(other);
}

/// <summary>
/// A stepwise task on the main thread, a coroutine. The first step runs at once. Tasks that are due in the same frame go on in the
/// order in which they were started; one that fails ends alone.
/// </summary>
public sealed class Routine
{
    static readonly List<Routine> All = [];
    static int _stepping;

    readonly Component? _owner;
    readonly IEnumerator<Wait> _steps;
    Wait _wait;
    double _due;
    long _frame;
    bool _running;

    Routine(Component? owner, IEnumerable<Wait> steps)
    {
        _owner = owner;
        _steps = steps.GetEnumerator();
    }

    public bool Done { get; private set; }

    /// <summary>Starts a task. Without an owner it lives until it ends by itself, whatever the scene.</summary>
    public static Routine Start(Component? owner, IEnumerable<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        if (owner is { IsShown: false } or { Gone: true })
        {
            routine.Stop();
            return routine;
        }
        All.Add(routine);
        if (owner is not null)
            (owner.Routines ??= []).Add(routine);
        routine.Step();
        return routine;
    }

    public static Routine Start(IEnumerable<Wait> steps) => Start(null, steps);

    public void Stop()
    {
        if (Done)
            return;
        Done = true;
        _owner?.Routines?.Remove(this);
        if (!_running)
            Close();
    }

    internal static void StopAll(Component owner)
    {
        while (owner.Routines is { Count: > 0 } routines)
            routines[^1].Stop();
    }

    /// <summary>Ends every task, for a program or a test that starts afresh.</summary>
    internal static void Clear()
    {
        foreach (var routine in All.ToArray())
            routine.Stop();
        All.Clear();
    }

    internal static void StepAll(bool frameEnd)
    {
        _stepping++;
        for (var i = 0; i < All.Count; i++)
        {
            var routine = All[i];
            if (!routine.Done && routine.IsDue(frameEnd))
                routine.Step();
        }
        if (--_stepping == 0)
            All.RemoveAll(static r => r.Done);
    }

    bool IsDue(bool frameEnd)
    {
        if (_owner is { Gone: true })
            return false;
        if (_wait.For == Wait.Kind.FrameEnd)
            return frameEnd;
        if (frameEnd || _frame == Clock.Frame)
            return false;
        return _wait.For switch
        {
            Wait.Kind.Seconds => Clock.Time >= _due - 1e-6,
            Wait.Kind.Until => Ask((Func<bool>)_wait.What!),
            Wait.Kind.Routine => ((Routine)_wait.What!).Done,
            _ => true,
        };
    }

    bool Ask(Func<bool> condition)
    {
        try
        {
            return condition();
        }
        catch (Exception e)
        {
            Loop.Fault("A task's condition failed", e);
            Stop();
            return false;
        }
    }

    void Step()
    {
        _frame = Clock.Frame;
        do
        {
            _running = true;
            var more = false;
            try
            {
                more = _steps.MoveNext();
            }
            catch (Exception e)
            {
                Loop.Fault("A task failed", e);
            }
            _running = false;
            if (Done)
            {
                Close();
                return;
            }
            if (!more)
            {
                Stop();
                return;
            }
            _wait = _steps.Current;
        }
        while (_wait.For == Wait.Kind.Routine && ((Routine)_wait.What!).Done
            || _wait.For == Wait.Kind.Until && Ask((Func<bool>)_wait.What!) && !Done);
        _due = Clock.Time + _wait.Time;
    }

    void Close()
    {
        try
        {
            _steps.Dispose();
        }
        catch (Exception e)
        {
            Loop.Fault("A task failed while it was ended", e);
        }
    }
}
