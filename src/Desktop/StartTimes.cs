using System.Diagnostics;
using Velmora.Client;
using Velmora.Engine;
using Velmora.LocalServer;
using Clock = Velmora.Engine.Clock;

namespace Velmora.Desktop;

/// <summary>How long a start takes, counted from the process' first moment, and how long the way from the sign-in to the lobby.</summary>
static class StartTimes
{
    /// <summary>So many seconds even a quick player looks at the title screen before he plays.</summary>
    const double Pause = 2;

    const string Player = "level8@velmora.test";

    public static void Print(HomeServer? server)
    {
        var first = true;
        double? opened = null;
        long? entered = null;
        WindowLoop.Presented += () =>
        {
            if (first)
                Tell("start.window.ms", SinceStart);
            first = false;
            if (Scene.Name == "Login" && opened is null)
            {
                Tell("start.login.ms", SinceStart);
                opened = Clock.Now;
            }
            else if (entered is null && Clock.Now > opened + Pause)
            {
                entered = Stopwatch.GetTimestamp();
                if (!Probe.Enter(server, Player))
                    WindowLoop.Quit();
            }
            else if (entered is { } since && Scene.Find<UILobby>() is not null && Scene.Find<Backdrop>() is { Stands: true })
            {
                Tell("start.lobby.ms", Stopwatch.GetElapsedTime(since));
                WindowLoop.Quit();
            }
        };
    }

    static TimeSpan SinceStart
    {
        get
        {
            using var process = Process.GetCurrentProcess();
            return DateTime.Now - process.StartTime;
        }
    }

    static void Tell(string name, TimeSpan time) => Console.WriteLine($"{name} {time.TotalMilliseconds:0}");
}
