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

    /// <summary>All of them were printed.</summary>
    public static bool Complete { get; private set; }

    public static void Print(HomeServer? server)
    {
        Routine.Start(NeedServer(server));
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
                Probe.Enter(server, Player);
            }
            else if (entered is { } since && Scene.Find<UILobby>() is not null && Scene.Find<Backdrop>() is not { Stands: false })
            {
                Tell("start.lobby.ms", Stopwatch.GetElapsedTime(since));
                Complete = true;
                WindowLoop.Quit();
            }
        };
    }

    /// <summary>Only a server of its own lets the player in who is measured.</summary>
    static IEnumerable<Wait> NeedServer(HomeServer? server)
    {
        // Only an open window can be closed.
        yield return Wait.Frame;
        yield return Wait.Until(() => server is not { Ready.IsCompleted: false, Fault: null });
        if (server is { HasOwn: true })
            yield break;
        Console.Error.WriteLine("--time needs a server of its own. Here it does not start, another program has it, or the settings name one elsewhere.");
        WindowLoop.Quit();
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
