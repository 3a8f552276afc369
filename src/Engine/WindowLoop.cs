using System.Diagnostics;

namespace Velmora.Engine;

/// <summary>Runs the game in a window: reports what happens there, moves on 60 times a second, draws only what changed.</summary>
public static class WindowLoop
{
    /// <summary>Without a touch for so many seconds, small motions of the background rest.</summary>
    const double Bored = 60;

    static bool _quit;
    static double _shakeUntil;

    /// <summary>The open window; none in tests.</summary>
    public static Window? Window { get; private set; }

    /// <summary>True while nobody looks: backgrounds stand still.</summary>
    public static bool Resting => Window is { Focused: false } || Clock.Now - Input.LastUse > Bored;

    /// <summary>Asked when the player closes the window; false keeps it open.</summary>
    public static Func<bool>? Closing { get; set; }

    /// <summary>Raised when a frame is on the screen.</summary>
    public static event Action? Presented;

    /// <summary>Ends the run after this frame.</summary>
    public static void Quit() => _quit = true;

    /// <summary>What a phone says by vibrating: a short shake, or a call for attention when another window is in front.</summary>
    public static void Vibrate()
    {
        if (Window is { Focused: false })
            Window.RequestAttention();
        else
            _shakeUntil = Clock.Now + 0.35;
    }

    public static void Run(WindowOptions options, Action? eachFrame = null)
    {
        using var window = Window.Open(options);
        Window = window;
        _quit = false;
        var events = new List<InputEvent>();
        var last = Stopwatch.GetTimestamp();
        Screen.Fit(window.PixelWidth, window.PixelHeight);
        Loop.Redraw();
        while (!_quit)
        {
            events.Clear();
            window.PumpEvents(events);
            foreach (var e in events)
                Report(window, e);

            var now = Stopwatch.GetTimestamp();
            Loop.Step(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
            eachFrame?.Invoke();
            var shaking = Clock.Now < _shakeUntil;
            if ((Loop.NeedsDrawing || shaking) && window.Visible)
            {
                var canvas = window.BeginFrame();
                Loop.Draw(canvas, shaking ? MathF.Sin((float)Clock.Now * 90) * 5 * (float)(_shakeUntil - Clock.Now) / 0.35f : 0);
                if (shaking)
                    Loop.Redraw();   // once more afterwards, at rest
                window.EndFrame();
                Presented?.Invoke();
            }
            Loop.End();
            window.WaitFrame();
        }
        Window = null;
    }

    static void Report(Window window, in InputEvent e)
    {
        var at = Screen.FromPixel(e.X, e.Y);
        switch (e.Kind)
        {
            case InputKind.PointerDown:
                Input.PointerDown(at.X, at.Y, e.Pointer, e.Button == PointerButton.Right);
                break;
            case InputKind.PointerMove:
                Input.PointerMove(at.X, at.Y, e.Pointer);
                break;
            case InputKind.PointerUp:
                Input.PointerUp(at.X, at.Y, e.Pointer, e.Button == PointerButton.Right);
                break;
            case InputKind.PointerCancel or InputKind.PointerLeave:
                Input.PointerMove(-1e6f, -1e6f, e.Pointer);
                if (e.Kind == InputKind.PointerCancel)
                    Input.PointerUp(-1e6f, -1e6f, e.Pointer);
                break;
            case InputKind.Wheel:
                Input.WheelTurned(at.X, at.Y, e.WheelY);
                break;
            case InputKind.KeyDown when e.Key == Key.F11:
                window.FullScreen = !window.FullScreen;
                break;
            case InputKind.KeyDown:
                Input.KeyDown(e.Key, e.Modifiers);
                break;
            case InputKind.Text:
                Input.TextTyped(e.Text!);
                break;
            case InputKind.Composition:
                Input.TextComposed(e.Text!, e.MarkStart + e.MarkLength);
                break;
            case InputKind.Resize:
                Screen.Fit(window.PixelWidth, window.PixelHeight);
                Loop.Redraw();
                break;
            case InputKind.Redraw:
                Loop.Redraw();
                break;
            case InputKind.Close:
                if (Closing?.Invoke() != false)
                    _quit = true;
                break;
        }
    }
}
