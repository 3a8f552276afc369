using System.Diagnostics;
using Velmora.Engine;

namespace Velmora.Desktop;

/// <summary>How long a start takes, counted from the process' first moment.</summary>
static class StartTimes
{
    public static void Print()
    {
        var first = true;
        WindowLoop.Presented += () =>
        {
            if (first)
                Tell("start.window.ms");
            first = false;
            if (Scene.Name != "Login")
                return;
            Tell("start.login.ms");
            WindowLoop.Quit();
        };
    }

    static void Tell(string name)
    {
        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"{name} {(DateTime.Now - process.StartTime).TotalMilliseconds:0}");
    }
}
