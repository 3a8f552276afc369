namespace Velmora.Engine;

/// <summary>
/// Tells for how long the program has run. Several threads let it beat; where none did for a while, all of it stood still, and with it a server
/// inside: the machine has slept, or somebody has stopped the program. While a window is held by its frame, only the window's thread stands still.
/// </summary>
public sealed class Pulse
{
    /// <summary>No beat takes so long to come while the program runs. A server on the same machine says the same of its own ticks.</summary>
    const double Sleep = 3;

    readonly Lock _gate = new();
    double _last, _awake;

    /// <summary>Takes the seconds since the start, which another thread may have given later ones of. Gives those in which the program ran.</summary>
    public double Beat(double now)
    {
        lock (_gate)
        {
            if (now - _last is > 0 and var passed)
            {
                _last = now;
                if (passed < Sleep)
                    _awake += passed;
            }
            return _awake;
        }
    }
}
