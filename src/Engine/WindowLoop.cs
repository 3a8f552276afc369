using System.Diagnostics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Runs the game in a window: reports what happens there, moves on 60 times a second, draws only what changed.</summary>
public static class WindowLoop
{
    /// <summary>Without a touch for so many seconds, small motions of the background rest.</summary>
    const double Bored = 60;

    /// <summary>After so many frames without anything new the loop only looks at the clock now and then, in seconds.</summary>
    const int StillFrames = 30;
    const double Nap = 0.05;

    /// <summary>Memory that small things have left behind goes back to the system every few minutes.</summary>
    const double TidyEvery = 300;

    /// <summary>A window that keeps its size for so many seconds is laid out and drawn anew.</summary>
    const double SizeRests = 0.15;

    /// <summary>How often another thread tells that the program runs, while this one may be held.</summary>
    static readonly TimeSpan Beats = TimeSpan.FromSeconds(0.25);

    /// <summary>The last picture before the window's size began to change, stretched while it does.</summary>
    static SKImage? _stretched;
    static double _resized;

    static bool _quit;
    static volatile bool _naps;
    static double _shakeUntil;
    static double _heldUntil;

    /// <summary>The open window; none in tests.</summary>
    public static Window? Window { get; private set; }

    /// <summary>
    /// There is a window or soon will be: what takes long may go on beside the frames. Without one only a test or a picture's maker moves
    /// the clock, and can't wait. Who loads a scene before <see cref="Run"/> says so first.
    /// </summary>
    public static bool Expected { get; set; }

    /// <summary>The first picture has been shown. What belongs to it was worth waiting for.</summary>
    public static bool HasBegun { get; private set; }

    /// <summary>True while nobody looks: backgrounds stand still.</summary>
    public static bool Resting => Window is { Focused: false } || Clock.Now - Input.LastUse > Bored;

    /// <summary>Raised when a frame is on the screen.</summary>
    public static event Action? Presented;

    /// <summary>Ends the run after this frame.</summary>
    public static void Quit() => _quit = true;

    /// <summary>Something has come for the game: it is dealt with at once. From any thread.</summary>
    public static void Wake()
    {
        if (_naps)
            Window.Wake();
    }

    /// <summary>
    /// The window keeps its last picture for so many seconds, or until there is another scene: for one that most players would only see
    /// flash by. They are those of <see cref="Clock.Time"/>, so that a long frame, like the one that builds the scene, doesn't use them up.
    /// </summary>
    public static void Hold(double seconds) => _heldUntil = Clock.Time + seconds;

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
        (Window, Expected) = (window, true);
        _quit = false;
        var events = new List<InputEvent>();
        var still = 0;
        var opened = false;
        var start = Stopwatch.GetTimestamp();
        var last = start;
        var date = DateTime.UtcNow;
        // This thread stands still while somebody holds the window by its frame.
        var (pulse, awake) = (new Pulse(), 0.0);
        using var beside = new Timer(_ => pulse.Beat(Stopwatch.GetElapsedTime(start).TotalSeconds), null, Beats, Beats);
        var trims = Clock.Now + TidyEvery;
        Screen.Fit(window.PixelWidth, window.PixelHeight);
        Loop.Redraw();
        while (!_quit)
        {
            // Said before anybody looks for news, so that what comes later ends the sleep.
            _naps = still >= StillFrames;
            events.Clear();
            window.PumpEvents(events);
            // While a scene is being built the window shows the last one: what is pressed then, or during its first drawing, is not meant for it.
            var opens = Scene.Opens;
            foreach (var e in events)
                if (!(opens || opened) || e.Kind is not (InputKind.PointerDown or InputKind.KeyDown))
                    Report(window, e);
            opened = opens;

            var (now, today) = (Stopwatch.GetTimestamp(), DateTime.UtcNow);
            var (seconds, passed) = (Stopwatch.GetElapsedTime(last, now).TotalSeconds, (today - date).TotalSeconds);
            var ran = pulse.Beat(Stopwatch.GetElapsedTime(start, now).TotalSeconds);
            // A computer that was suspended has not counted the time meanwhile.
            Loop.Step((passed > seconds + 2 ? passed : seconds) * Clock.Speed, (ran - awake) * Clock.Speed);
            // One whose clock was set back has another date; what began before goes on.
            if (passed < seconds - 2)
                Clock.SetDate(Clock.Utc.AddSeconds(passed - seconds));
            (last, date, awake) = (now, today, ran);
            window.Cursor = Input.First.Over is WritingField { IsShown: true } ? Cursor.Text : Cursor.Arrow;
            eachFrame?.Invoke();
            // A change of scene does the same, but somebody may sit at one table all evening.
            if (Clock.Now > trims)
            {
                trims = Clock.Now + TidyEvery;
                _ = Task.Run(LargeBlocks.Trim);
            }
            if (_stretched is not null)
            {
                if (Clock.Now - _resized < SizeRests * Clock.Speed)
                {
                    Stretch(window, _stretched);
                    Loop.End();
                    window.WaitFrame();
                    continue;
                }
                _stretched.Dispose();
                _stretched = null;
                Screen.Fit(window.PixelWidth, window.PixelHeight);
                Loop.Redraw();
            }
            var shaking = Clock.Now < _shakeUntil;
            if ((Loop.NeedsDrawing || shaking) && window.Visible && Clock.Time >= _heldUntil)
            {
                var canvas = window.BeginFrame();
                // A card shows pictures in turns: each of them must be whole.
                if (window.OnCard)
                    Loop.Redraw();
                var parts = Loop.Draw(canvas, shaking ? MathF.Sin((float)Clock.Now * 90) * 5 * (float)(_shakeUntil - Clock.Now) / 0.35f : 0);
                if (shaking)
                    Loop.Changed();   // once more afterwards, at rest
                window.EndFrame(parts);
                HasBegun = true;
                Presented?.Invoke();
                still = 0;
            }
            Loop.End();
            if (!_naps)
                window.WaitFrame();
            else if (window.WaitEvent(Nap))
                still = 0;
            still++;
        }
        _naps = false;
        (Window, Expected, HasBegun) = (null, false, false);
    }

    /// <summary>To lay everything out and to scale each picture takes up to half a second, and a hand that pulls at the frame asks for it all the time.</summary>
    static void Stretch(Window window, SKImage picture)
    {
        if (!window.Visible)
            return;
        var canvas = window.BeginFrame();
        var whole = SKRectI.Create(window.PixelWidth, window.PixelHeight);
        canvas.DrawImage(picture, whole, new SKSamplingOptions(SKFilterMode.Linear));
        window.EndFrame([whole]);
    }

    /// <summary>What the window shows, at the size that it had.</summary>
    static SKImage Picture()
    {
        var size = Screen.Size * Screen.Scale;
        using var canvas = new OffscreenCanvas((int)MathF.Round(size.X), (int)MathF.Round(size.Y));
        Loop.Draw(canvas.Canvas);
        return canvas.Snapshot();
    }

    static void Report(Window window, in InputEvent e)
    {
        var at = Screen.FromPixel(e.X, e.Y);
        switch (e.Kind)
        {
            case InputKind.PointerDown:
                Input.PointerDown(at.X, at.Y, e.Pointer, e.Right);
                break;
            case InputKind.PointerMove:
                Input.PointerMove(at.X, at.Y, e.Pointer);
                break;
            case InputKind.PointerUp:
                Input.PointerUp(at.X, at.Y, e.Pointer, e.Right);
                break;
            case InputKind.PointerGone:
                Input.PointerGone(e.Pointer);
                break;
            case InputKind.Wheel:
                Input.WheelTurned(at.X, at.Y, e.Wheel);
                break;
            case InputKind.KeyDown:
                Input.KeyDown(e.Key, e.Modifiers);
                break;
            case InputKind.Text:
                Input.TextTyped(e.Text!);
                break;
            case InputKind.Composition:
                Input.TextComposed(e.Text!, e.Caret);
                break;
            case InputKind.Resize when HasBegun:
                _stretched ??= Picture();
                _resized = Clock.Now;
                break;
            case InputKind.Resize:
                Screen.Fit(window.PixelWidth, window.PixelHeight);
                Loop.Redraw();
                break;
            case InputKind.Redraw:
                Loop.Redraw();
                break;
            case InputKind.Minimised:
                Input.LetGo();
                break;
            case InputKind.Close:
                _quit = true;
                break;
        }
    }
}
