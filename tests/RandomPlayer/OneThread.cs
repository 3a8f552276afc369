using System.Collections.Concurrent;

namespace Velmora.Tests;

/// <summary>What is awaited goes on here, when the test says so: nothing happens in another order the next time.</summary>
sealed class OneThread : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Step, object? State)> _steps = [];

    public override void Post(SendOrPostCallback step, object? state) => _steps.Enqueue((step, state));

    /// <summary>Until nobody has anything to do.</summary>
    public void Run()
    {
        while (_steps.TryDequeue(out var next))
            next.Step(next.State);
    }
}
