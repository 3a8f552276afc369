namespace Velmora.LocalServer;

/// <summary>What is due later, in seconds. The running server moves it with the wall clock, a test by hand.</summary>
public sealed class Clock
{
    readonly PriorityQueue<Due, (TimeSpan, long)> _waiting = new();
    long _order;

    public TimeSpan Now { get; private set; }

    /// <summary>Hears of a step that failed, so that the others still run. Without it, as in a test, the fault is thrown.</summary>
    public Action<Exception>? Failed { get; set; }

    public sealed class Due(Action action)
    {
        internal Action? Action = action;
        public void Cancel() => Action = null;
    }

    /// <summary>Actions due at the same moment run in the order in which they were asked for.</summary>
    public Due After(double seconds, Action action)
    {
        var due = new Due(action);
        _waiting.Enqueue(due, (Now + TimeSpan.FromSeconds(seconds), _order++));
        return due;
    }

    /// <summary>A step of this moment, with the same care as one that was waited for.</summary>
    public void Run(Action step)
    {
        try
        {
            step();
        }
        catch (Exception fault) when (Failed != null)
        {
            Failed(fault);
        }
    }

    /// <summary>Runs everything that falls due on the way, each at its own moment.</summary>
    public void Advance(TimeSpan time)
    {
        var end = Now + time;
        while (_waiting.TryPeek(out _, out var next) && next.Item1 <= end)
        {
            var due = _waiting.Dequeue();
            if (next.Item1 > Now)
                Now = next.Item1;
            if (due.Action is { } action)
                Run(action);
        }
        Now = end;
    }

    /// <summary>Time goes by in which nothing can happen. What falls due in it happens once, behind it.</summary>
    public void Skip(TimeSpan time) => Now += time;

    public void Advance(double seconds) => Advance(TimeSpan.FromSeconds(seconds));
}
