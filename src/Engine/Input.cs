using System.Numerics;

namespace Velmora.Engine;

/// <summary>A finger or the mouse, while it touches or hovers.</summary>
public sealed class Pointer(int id)
{
    public int Id { get; } = id;

    /// <summary>On the canvas, y upwards.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Where it went down.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>The way since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    public bool Down { get; internal set; }
    public bool RightButton { get; internal set; }

    /// <summary>Between these two moments of the clock it was pressed: a frame's beginning and its end.</summary>
    public double PressedAt { get; internal set; } = -1;
    public double PressedBefore { get; internal set; } = -1;

    /// <summary>What was pressed and has not been released.</summary>
    public Touchable? Pressed { get; internal set; }

    /// <summary>Where on it: what gives way under the finger is held at the same place.</summary>
    internal Vector2 Grip { get; set; }

    /// <summary>Tells which presses are meant.</summary>
    public PressSeries Series { get; } = new();

    /// <summary>What is being dragged.</summary>
    public Touchable? Dragged { get; internal set; }

    /// <summary>What lies under it now.</summary>
    public Touchable? Over { get; internal set; }
}

/// <summary>
/// Touches and keys. The window, or a test, reports them at any time; they are delivered at the start of the next frame,
/// in order.
/// </summary>
public static class Input
{
    enum What { Down, Move, Up, Gone, Wheel, Key, Text, Compose }
    readonly record struct Event(What What, int Id, Vector2 At, float Amount, bool Right, Key Key, KeyModifiers Modifiers, string? Text);

    const float DragDistance = 10;

    /// <summary>The two presses of a double click follow each other within so many seconds, as Windows has it.</summary>
    public const double DoubleClick = 0.5;

    /// <summary>And those of a slow one: what costs something takes no second press before that.</summary>
    public const float SlowDoubleClick = 0.65f;

    static readonly List<Event> Waiting = [];
    static readonly List<Pointer> Pointers = [];
    static readonly List<(Key Key, KeyModifiers Modifiers)> Keys = [];
    static readonly KeySeries Typed = new();
    static ITyping? _focus;

    /// <summary>Raised for every touch that begins or ends, whatever it hits: for swipes.</summary>
    public static event Action<Pointer>? TouchBegan, TouchEnded;

    /// <summary>The last moment somebody touched, moved or typed.</summary>
    public static double LastUse { get; private set; }

    /// <summary>What the first touch or the mouse is doing.</summary>
    public static Pointer First { get; private set; } = Get(0);

    /// <summary>What takes the typing; none while nothing is being written.</summary>
    public static ITyping? Focus
    {
        get => _focus;
        set
        {
            if (_focus == value)
                return;
            var old = _focus;
            _focus = value;
            Typed.Left(byItself: value is null && IsUnseen(old));
            old?.FocusChanged(false);
            if (_focus == value)
                value?.FocusChanged(true);
        }
    }

    /// <summary>Somebody writes, or goes on with it though his field has gone by itself.</summary>
    public static bool Writing => _focus is not null || Typed.GoesOn;

    // ---- reports, with places on the canvas

    public static void PointerDown(float x, float y, int id = 0, bool right = false) => Waiting.Add(new(What.Down, id, new(x, y), 0, right, default, default, null));
    public static void PointerMove(float x, float y, int id = 0) => Waiting.Add(new(What.Move, id, new(x, y), 0, false, default, default, null));
    public static void PointerUp(float x, float y, int id = 0, bool right = false) => Waiting.Add(new(What.Up, id, new(x, y), 0, right, default, default, null));

    /// <summary>The mouse left the window, or the system took the touch away: nothing was clicked, and what was pulled stays where it is.</summary>
    public static void PointerGone(int id = 0) => Waiting.Add(new(What.Gone, id, default, 0, false, default, default, null));

    /// <summary>Every finger and the mouse are gone: nobody hears how they are lifted.</summary>
    public static void LetGo()
    {
        foreach (var pointer in Pointers)
            PointerGone(pointer.Id);
    }

    public static void WheelTurned(float x, float y, float lines) => Waiting.Add(new(What.Wheel, 0, new(x, y), lines, false, default, default, null));
    public static void KeyDown(Key key, KeyModifiers modifiers = default) => Waiting.Add(new(What.Key, 0, default, 0, false, key, modifiers, null));
    public static void TextTyped(string text) => Waiting.Add(new(What.Text, 0, default, 0, false, default, default, text));
    public static void TextComposed(string text, int caret) => Waiting.Add(new(What.Compose, 0, default, caret, false, default, default, text));

    // ---- questions, for this frame

    /// <summary>True in the frame in which the key went down and nothing that is being written used it.</summary>
    public static bool Pressed(Key key)
    {
        foreach (var (pressed, modifiers) in Keys)
            if (pressed == key && (modifiers & KeyModifiers.Repeat) == 0)
                return true;
        return false;
    }

    /// <summary>The same, only with these modifiers held.</summary>
    public static bool Pressed(Key key, KeyModifiers with)
    {
        foreach (var (pressed, modifiers) in Keys)
            if (pressed == key && (modifiers & with) == with)
                return true;
        return false;
    }

    /// <summary>
    /// Whether a Return that has just come can be meant for what stands there since then. The second of two quick ones isn't for what the first has
    /// brought.
    /// </summary>
    public static bool ReturnMeans(double since) => Typed.ReturnMeans(since);

    /// <summary>The topmost thing at a place. Nothing where that is still unseen, because its pictures are being made.</summary>
    public static Touchable? Hit(Vector2 at) => Hit(at, unseen: false);

    internal static Touchable? Hit(Vector2 at, bool unseen)
    {
        var roots = Scene.Roots;
        for (var i = roots.Count - 1; i >= 0; i--)
            if (Hit(roots[i], at) is { } hit)
                return !unseen && roots[i].Arrival is { Complete: false } ? null : hit;
        return null;
    }

    static Touchable? Hit(Node node, Vector2 at)
    {
        if (!node.Shown || node.Gone || !node.Touchable || node.Clips && !node.Contains(at))
            return null;
        var children = node.Children;
        for (var i = children.Count - 1; i >= 0; i--)
            if (Hit(children[i], at) is { } hit)
                return hit;
        var components = node.Components;
        for (var i = components.Count - 1; i >= 0; i--)
            if (components[i] is Touchable touchable && touchable.Covers(at))
                return touchable;
        return null;
    }

    internal static void Deliver()
    {
        foreach (var pointer in Pointers)
            pointer.Series.Watch();
        for (var i = 0; i < Waiting.Count; i++)
        {
            LastUse = Clock.Now;
            LeaveUnseen();
            Loop.Guard(Waiting[i], static e => Deliver(e));
        }
        Waiting.Clear();
        LeaveUnseen();
    }

    static void LeaveUnseen()
    {
        if (IsUnseen(_focus))
            Focus = null;
    }

    static bool IsUnseen(ITyping? field) => field is Component { IsShown: false } or Component { Gone: true };

    internal static void EndFrame() => Keys.Clear();

    internal static void Tidy()
    {
        foreach (var pointer in Pointers)
        {
            pointer.Over = Standing(pointer.Over);
            pointer.Pressed = Standing(pointer.Pressed);
            pointer.Dragged = Standing(pointer.Dragged);
        }
    }

    static Touchable? Standing(Touchable? touched) => touched is { Gone: true } ? null : touched;

    static void Deliver(in Event e)
    {
        switch (e.What)
        {
            case What.Key:
                if (!Typed.Press(e.Key, e.Modifiers, inField: _focus is not null) && _focus?.KeyDown(e.Key, e.Modifiers) != true)
                    Keys.Add((e.Key, e.Modifiers));
                return;
            case What.Text:
                Typed.Write();
                _focus?.Type(e.Text!);
                return;
            case What.Compose:
                Typed.Write();
                _focus?.Compose(e.Text!, (int)e.Amount);
                return;
        }
        var pointer = Get(e.Id);
        if (!First.Down)
            First = pointer;
        if (e.What == What.Gone)
        {
            if (pointer.Down)
                Up(pointer, null);
            Hover(pointer, null);
            return;
        }
        pointer.Delta = e.At - pointer.Position;
        pointer.Position = e.At;
        var hit = Hit(e.At);
        switch (e.What)
        {
            case What.Down:
                Hover(pointer, hit);
                Down(pointer, hit, e.Right);
                break;
            case What.Move:
                Hover(pointer, hit);
                if (pointer.Down)
                    Move(pointer);
                break;
            case What.Up:
                // Where it was touched, wherever that is now, and the finger's own way since.
                Up(pointer, pointer.Pressed is { Gone: false } pressed ? Hit(pressed.Node.ToScreen(pointer.Grip) + e.At - pointer.Start) : null);
                if (pointer.Id > 0)
                    Hover(pointer, null);   // a finger hovers over nothing
                break;
            case What.Wheel:
                Turn(pointer, hit, e.Amount);
                Hover(pointer, Hit(e.At));   // something else may lie there now
                break;
        }
    }

    static void Turn(Pointer pointer, Touchable? hit, float lines)
    {
        for (var node = hit?.Node; node is not null; node = node.Parent)
            foreach (var component in node.Components)
                if (component is Touchable touchable && touchable.Wheel(pointer, lines))
                    return;
    }

    static void Down(Pointer pointer, Touchable? hit, bool right)
    {
        // A second button: the first one's press ends without a click.
        if (pointer.Down)
            Up(pointer, null);
        // Who opens a field by a double click writes there.
        var goesOn = pointer.Series.GoesOn(pointer.Position);
        // One that isn't meant for what lies there can still stop or pull the list around it.
        if (!pointer.Series.Press(hit, pointer.Position))
            hit = hit?.Node.GetAbove<ScrollArea>();
        pointer.Down = true;
        pointer.RightButton = right;
        pointer.Start = pointer.Position;
        (pointer.PressedAt, pointer.PressedBefore) = (Clock.FrameBegan, Clock.Time);
        pointer.Pressed = hit;
        pointer.Grip = hit?.Node.FromScreen(pointer.Position) ?? default;
        pointer.Dragged = null;
        if (_focus is Component writing && hit != writing && !goesOn)
            Focus = null;
        Typed.Left(byItself: false);
        TouchBegan?.Invoke(pointer);
        hit?.Press(pointer);
    }

    static void Move(Pointer pointer)
    {
        if (pointer.Dragged is null && Vector2.Distance(pointer.Position, pointer.Start) > DragDistance && Dragger(pointer.Pressed) is { } dragger)
        {
            var pressed = pointer.Pressed;
            pointer.Pressed = null;
            pointer.Dragged = dragger;
            pointer.Series.End();
            if (pressed is { Gone: false })
                pressed.Release(pointer, false);
            dragger.DragStart(pointer);
        }
        if (pointer.Dragged is { Gone: false } dragged)
            dragged.Drag(pointer);
    }

    static void Up(Pointer pointer, Touchable? hit)
    {
        var (pressed, dragged) = (pointer.Pressed, pointer.Dragged);
        (pointer.Pressed, pointer.Dragged, pointer.Down) = (null, null, false);
        TouchEnded?.Invoke(pointer);
        if (dragged is { Gone: false })
            dragged.DragEnd(pointer);
        if (pressed is not { Gone: false })
            return;
        // What has come up anew since is something else.
        var inside = pressed == hit && (pressed as Button)?.Takes(pointer.PressedAt) != false;
        pressed.Release(pointer, inside);
        if (inside && pressed is { Gone: false, IsShown: true })
            pressed.Click(pointer);
    }

    static void Hover(Pointer pointer, Touchable? hit)
    {
        if (pointer.Over == hit)
            return;
        var old = pointer.Over;
        pointer.Over = hit;
        if (old is { Gone: false })
            old.Leave(pointer);
        hit?.Enter(pointer);
    }

    static Touchable? Dragger(Touchable? pressed)
    {
        for (var node = pressed is { Gone: false } ? pressed.Node : null; node is not null; node = node.Parent)
            foreach (var component in node.Components)
                if (component is Touchable { WantsDrag: true } touchable)
                    return touchable;
        return null;
    }

    static Pointer Get(int id)
    {
        foreach (var pointer in Pointers)
            if (pointer.Id == id)
                return pointer;
        var made = new Pointer(id);
        Pointers.Add(made);
        return made;
    }
}
