using System.Runtime.CompilerServices;
using SDL;
using Velmora.Client;
using Velmora.Engine;

// The screen, the clock and the game's state exist once, so tests take turns.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Velmora.Tests;

/// <summary>
/// For tests of anything that lives on the screen: begins with an empty one and no preferences, and fails when something
/// went wrong that the game itself only logged.
/// </summary>
public abstract class ScreenTest : IDisposable
{
    readonly List<Exception> _faults = [];

    protected ScreenTest()
    {
        Scene.Clear();
        // Any test may come before this one: their order hangs on the folder that they lie in.
        Clock.SetDate(DateTime.UtcNow);
        LangDB.SelectLangCode(LangCode.TH);
        Preferences.DeleteAll();
        Storage.Reset();
        // Every finger is lifted, and nobody writes any more. What the last test pressed is long past, or the first press here would be the
        // second of a double click; what it has removed is gone, and what went wrong there is reported.
        Input.PointerDown(0, 0);
        Input.LetGo();
        for (var i = 0; i < 4; i++)
            Loop.Frame(Clock.LongestStep);
        Loop.Faulted += _faults.Add;
    }

    /// <summary>Faults that this test is about.</summary>
    protected void Expect<T>() where T : Exception
    {
        Assert.Contains(_faults, f => f is T);
        _faults.RemoveAll(f => f is T);
    }

    /// <summary>Presses and releases the widget that a player would hit there.</summary>
    protected static void Click(Node node)
    {
        Loop.Pass(0.7);   // two presses in quick succession are a double click, and questions wait for their answer
        var at = node.ScreenMiddle;
        Input.PointerDown(at.X, at.Y);
        Input.PointerUp(at.X, at.Y);
        Loop.Frame();
    }

    protected static void Click(string name) => Click(Scene.Find(name) ?? throw new InvalidOperationException($"{name} is not on the screen"));

    /// <summary>Lets frames pass until something is done on another thread.</summary>
    protected static void Until(Func<bool> done) => Assert.True(Trials.Offline.Until(done), "waited in vain");

    /// <summary>Where there is no display, windows open on none: all but the glass behaves the same.</summary>
    internal static void NeedNoDisplay()
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") is null or "")
            SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "dummy");
    }

    /// <summary>Runs the game in a real window, until <see cref="WindowLoop.Quit"/>.</summary>
    protected static void RunInWindow(Action eachFrame)
    {
        NeedNoDisplay();
        try
        {
            WindowLoop.Run(new("Velmora tests", 640, 360) { DrawWith = DrawWith.Memory }, eachFrame);
        }
        finally
        {
            Screen.Fit(1280, 720);
        }
    }

    public virtual void Dispose()
    {
        Loop.Faulted -= _faults.Add;
        WebRequest.Send = Trials.Offline.Nobody;
        Scene.Clear();
        Game._BundleLoader = null;
        // Somebody may have left his own store, videos and phone, or the machine without a network.
        Trials.SampleStore.Close();
        (Phone.Ads, Phone.Native) = (null, null);
        Device.IsOnline = static () => true;
        if (_faults.Count > 0)
            throw new AggregateException("The game went on, but something failed", _faults);
    }

    [ModuleInitializer]
    internal static void OwnHome()
    {
        var home = Path.Combine(Path.GetTempPath(), $"velmora-tests-{Environment.ProcessId}");
        Environment.SetEnvironmentVariable("VELMORA_HOME", home);
        Log.ToTerminal = false;
        GoOffline();
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            if (Directory.Exists(home))
                Directory.Delete(home, true);
        };
    }

    /// <summary>On its own, because it reads settings as soon as it is compiled: the home must be another one by then.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void GoOffline()
    {
        WebRequest.Send = Trials.Offline.Nobody;
        // Nobody on the web answers, but the machine has a network, also where it has none.
        Device.IsOnline = static () => true;
        // Nor does it depend on the machine which settings a new player begins with.
        (Device.MemoryMB, Device.Processors) = (8_000, 4);
    }
}
