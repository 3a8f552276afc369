using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The way in which the quick tournament's numbers grow: some 74 equal steps, the last of which may go a little too far for a moment.</summary>
static class CountUp
{
    const float Part = 0.013575731f, Pause = 0.020363595f;

    /// <param name="write">Gets every number that is shown.</param>
    public static IEnumerable<Wait> Steps(long from, long to, Action<long> write)
    {
        // a small difference grows by ones
        var step = Math.Max(1, (long)((to - (float)from) * Part));
        while (from < to)
        {
            from += step;
            write(from);
            yield return Wait.Seconds(Pause);
        }
        write(to);
    }
}
