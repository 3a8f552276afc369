using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// A piece of behaviour, or something to draw, on a node. The hooks come in this order: attached, created (once, when the node is
/// first shown), shown, started (once, before the next updates or drawing), hidden, destroyed.
/// </summary>
public abstract class Component
{
    internal bool IsCreated, IsShown, IsStarted;
    internal List<Routine>? Routines;
    Node? _node;

    /// <summary>The node that this is part of.</summary>
    public Node Node
    {
        get => _node ?? throw new InvalidOperationException($"{GetType().Name} is on no node yet");
        internal set => _node = value;
    }

    /// <summary>True once its node was removed; for a component that was never put on a node, too.</summary>
    public bool Gone => _node is null || _node.Gone;

    /// <summary>Put on its node: the moment to add what it is made of.</summary>
    protected internal virtual void Attached() { }

    protected internal virtual void Created() { }
    protected internal virtual void Shown() { }
    protected internal virtual void Started() { }
    protected internal virtual void Hidden() { }
    protected internal virtual void Destroyed() { }

    /// <summary>The component of this kind on the same node.</summary>
    public T? Get<T>() where T : class => Node.Get<T>();

    /// <summary>Starts a stepwise task. Its first step runs at once; it ends when this component is hidden or removed.</summary>
    public Routine Run(IEnumerable<Wait> steps) => Routine.Start(this, steps);

    /// <summary>Ends all tasks that this component started.</summary>
    public void StopAll() => Routine.StopAll(this);

    /// <summary>Runs something after so many seconds, unless this component is hidden or removed before.</summary>
    public Routine After(float seconds, Action action)
    {
        return Run(Steps());
        IEnumerable<Wait> Steps()
        {
            yield return Wait.Seconds(seconds);
            action();
        }
    }
}

/// <summary>Called in the instant in which its node is removed; the hooks follow at the frame's end, after its drawing.</summary>
public interface ILeaving
{
    void Leaving();
}

/// <summary>Called once a frame while shown, before motion.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>Called once a frame while shown, after all updates.</summary>
public interface ILateUpdate
{
    void LateUpdate();
}

/// <summary>
/// Something to draw. What it shows stands in fields that <see cref="Draw"/> only reads; whoever changes one of them uses
/// <see cref="Set"/>, or says <see cref="Changed"/>.
/// </summary>
public abstract class Drawing : Component
{
    internal bool Failed, IsChanged;

    /// <summary>Where it stood in the painter's list, and when.</summary>
    internal int Place, Pass = -1;

    /// <summary>It moves slowly, and has moved last in that frame of the clock.</summary>
    internal bool Drifts;
    internal long Drifted;

    /// <summary>
    /// Draws into the node's box. Here y runs down as Skia has it; (0, 0) is the node's pivot, and the opacity is that
    /// of the groups above which were not drawn as a layer of their own. It is called whenever something changes nearby, several
    /// times in a frame or not at all: it looks at no clock, and changes nothing.
    /// </summary>
    public abstract void Draw(SKCanvas canvas, SKRect box, float opacity);

    /// <summary>The area that it draws on: the box and 48 units around it, unless it knows better.</summary>
    protected internal virtual SKRect Reach(SKRect box) => SKRect.Inflate(box, 48, 48);

    /// <summary>
    /// Draws a picture with as many pixels as its place has. Laid on whole ones it needs no smoothing, which takes ten times as long; what
    /// drifts slowly would jerk from one to the next.
    /// </summary>
    protected void Lay(SKCanvas canvas, SKImage image, SKRect place, SKPaint? paint)
    {
        ref readonly var at = ref Painter.Here;
        if (!Drifts && at.SkewX == 0 && at.SkewY == 0 && Painter.OnPixels
            && MathF.Abs(place.Width * at.ScaleX - image.Width) < Exact && MathF.Abs(place.Height * at.ScaleY - image.Height) < Exact)
            place.Offset(Aside(place.Left * at.ScaleX + at.TransX) / at.ScaleX, Aside(place.Top * at.ScaleY + at.TransY) / at.ScaleY);
        if (at.SkewX != 0)
            Turned.Draw(canvas, image, place, paint);
        else
            canvas.DrawImage(image, place, Smooth, paint);

        static float Aside(float pixel) => MathF.Floor(pixel + 0.5f) - pixel;
    }

    const float Exact = 0.02f;
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    /// <summary>To be called after a change that shows. Place, size, opacity and order are looked after by the node.</summary>
    protected internal void Changed()
    {
        if (!IsShown)
            return;
        IsChanged = true;
        Loop.Changed();
    }

    /// <summary>Keeps a value that <see cref="Draw"/> reads, and draws again where it is another one.</summary>
    protected void Set<T>(ref T held, T value)
    {
        if (EqualityComparer<T>.Default.Equals(held, value))
            return;
        held = value;
        Changed();
    }
}
