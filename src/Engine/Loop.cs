using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// One frame after the other. Its order: input, the driver's step, tasks, updates, motion, drawing, tasks that waited
/// for the frame's end, removals, a change of scene. Nothing here allocates while nothing happens.
/// </summary>
public static class Loop
{
    static readonly List<Component> Starting = [];
    static readonly List<IUpdate> Updating = [];
    static readonly List<ILateUpdate> UpdatingLate = [];
    static readonly List<Node> Removed = [];

    /// <summary>Runs first in every frame, right after the input: the network's events, then what hangs on them.</summary>
    public static event Action? Driver;

    /// <summary>A fault that only ended the step it happened in. It was logged already.</summary>
    public static event Action<Exception>? Faulted;

    /// <summary>Something that shows has changed since the last drawing.</summary>
    public static bool NeedsDrawing { get; private set; } = true;

    /// <summary>Everything is drawn again, whatever has changed.</summary>
    public static void Redraw()
    {
        Painter.Forget();
        Changed();
    }

    /// <summary>Something may have changed; the painter finds out what.</summary>
    internal static void Changed() => NeedsDrawing = true;

    /// <summary>A whole frame; without a canvas nothing is drawn, as in most tests.</summary>
    public static void Frame(double seconds = 1 / 60.0, SKCanvas? canvas = null)
    {
        Step(seconds);
        if (canvas is not null && NeedsDrawing)
            Draw(canvas);
        End();
    }

    /// <summary>Moves on by so many seconds, in steps of a sixtieth.</summary>
    public static void Pass(double seconds)
    {
        for (var frames = (int)Math.Round(seconds * 60); frames > 0; frames--)
            Frame();
    }

    /// <summary>The part of a frame before drawing.</summary>
    public static void Step(double seconds) => Step(seconds, seconds);

    /// <summary>In so many of the seconds the program ran.</summary>
    public static void Step(double seconds, double awake)
    {
        Clock.Step(seconds, awake);
        Input.Deliver();
        if (Driver is { } driver)
            Guard(driver, static d => d());
        Routine.StepAll(frameEnd: false);
        Start();
        for (var i = 0; i < Updating.Count; i++)
            if (Updating[i] is Component { IsStarted: true } component && Lives(component))
                Guard(Updating[i], static c => c.Update());
        for (var i = 0; i < UpdatingLate.Count; i++)
            if (UpdatingLate[i] is Component { IsStarted: true } component && Lives(component))
                Guard(UpdatingLate[i], static c => c.LateUpdate());
        Tween.StepAll();
        Start();
    }

    /// <summary>
    /// Draws what has changed since the last time; all of it on another canvas than the last one. Gives the parts that were drawn, in
    /// pixels. While the picture shakes, it lies some units aside.
    /// </summary>
    public static ReadOnlySpan<SKRectI> Draw(SKCanvas canvas, float aside = 0)
    {
        NeedsDrawing = false;
        return Painter.Paint(canvas, aside);
    }

    /// <summary>The part of a frame after drawing.</summary>
    public static void End()
    {
        Routine.StepAll(frameEnd: true);
        for (var i = 0; i < Removed.Count; i++)
            Removed[i].Unlink();
        Removed.Clear();
        if (Scene.Next is not null)
            Scene.Change();
        Input.EndFrame();
        Tidy();
    }

    /// <summary>Forgets what is not shown any more: a whole scene would stay in memory with it.</summary>
    internal static void Tidy()
    {
        Updating.RemoveAll(static c => c is not Component { IsShown: true });
        UpdatingLate.RemoveAll(static c => c is not Component { IsShown: true });
        Input.Tidy();
    }

    internal static void AtFrameEnd(Node removed) => Removed.Add(removed);

    internal static void Register(Component component)
    {
        if (!component.IsStarted)
            Starting.Add(component);
        // Hidden and shown again within one frame, it still stands in the lists.
        if (component is IUpdate update && !Updating.Contains(update))
            Updating.Add(update);
        if (component is ILateUpdate late && !UpdatingLate.Contains(late))
            UpdatingLate.Add(late);
    }

    /// <summary>In a scene that closes nothing begins or goes on: it would find nothing any more.</summary>
    static bool Lives(Component component) => component is { IsShown: true, Gone: false } && (Scene.Next is null || component.Node.Root.Stay);

    static void Start()
    {
        for (var i = 0; i < Starting.Count; i++)
        {
            var component = Starting[i];
            if (component.IsStarted || !Lives(component))
                continue;
            component.IsStarted = true;
            Guard(component, static c => c.Started());
        }
        Starting.Clear();
    }

    /// <summary>Runs a step whose fault must not end the frame.</summary>
    internal static void Guard<T>(T what, Action<T> step)
    {
        try
        {
            step(what);
        }
        catch (Exception e)
        {
            Fault($"{what} failed", e);
        }
    }

    /// <summary>Reports a fault that ended only what it happened in.</summary>
    public static void Fault(string what, Exception e)
    {
        Log.Error(what, e);
        Faulted?.Invoke(e);
    }
}
