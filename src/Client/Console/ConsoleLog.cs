using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Lines that only those want to see who look for a fault in that part: add its tag here.</summary>
public static class ConsoleLog
{
    static readonly HashSet<string> _Tags = [];

    public static void Print(string tag, string message)
    {
        if (_Tags.Contains(tag))
            Log.Info(message);
    }
}
