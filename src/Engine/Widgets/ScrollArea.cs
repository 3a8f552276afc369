using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// A window onto a longer content, which is its node's first child: pulled with the hand, thrown, or turned by the wheel.
/// </summary>
public sealed class ScrollArea : Touchable, IUpdate
{
    const float Friction = 5, Spring = 14, WheelStep = 60, ShortestHandle = 36;

    /// <summary>In units a second: what moves faster can't be aimed at.</summary>
    const float Aimable = 100;

    float _speed, _pulled, _range = -1;

    /// <summary>What pulls it. Other fingers only follow when that one lets go.</summary>
    Pointer? _hand;

    /// <summary>Sideways instead of up and down.</summary>
    public bool Sideways { get; init; }

    /// <summary>The handle of a scroll bar; its parent is the bar, which can be pulled, too, and hides when everything fits.</summary>
    public Node? Handle { get; init; }

    /// <summary>Raised whenever the place changes.</summary>
    public event Action<float>? Scrolled;

    public override bool WantsDrag => true;

    public Node Content => Node.Children[0];

    /// <summary>How far the content can move.</summary>
    public float Range => Math.Max(0, Along(Content.Size) - Along(Node.Size));

    /// <summary>0 at the beginning, 1 at the end.</summary>
    public float Part
    {
        get => Range > 0 ? Math.Clamp(Offset / Range, 0, 1) : 0;
        set => Offset = value * Range;
    }

    /// <summary>Units from the beginning.</summary>
    public float Offset
    {
        get => Sideways ? -Content.X : Content.Y;
        set
        {
            if (Math.Abs(Offset - value) < 0.01f)
                return;
            Content.Position = Sideways ? new(-value, Content.Y) : new(Content.X, value);
            ArrangeHandle();
            Scrolled?.Invoke(value);
        }
    }

    /// <summary>Glides on by so many units, or to the end.</summary>
    public void Glide(float units) => _speed = units * Friction;

    /// <summary>Moves as little as needed to show all of a node of the content.</summary>
    public void Reveal(Node node)
    {
        var box = node.Box;
        var middle = Node.FromScreen(node.ToScreen(new(box.MidX, -box.MidY))) + (Node.Place.Pivot - new Vector2(0.5f)) * Node.Size;
        var half = (Along(Node.Size) - Along(node.Size)) / 2;
        var at = Sideways ? middle.X : -middle.Y;
        if (Math.Abs(at) > half)
            Offset = Math.Clamp(Offset + at - Math.Sign(at) * Math.Max(0, half), 0, Range);
        _speed = 0;
    }

    protected internal override void Created()
    {
        Node.Clips = true;
        // The content hangs from the beginning, so that its offset counts from there however long it gets.
        Content.Place = Sideways
            ? Content.Place with { AnchorMin = Vector2.Zero, AnchorMax = new(0, 1), Pivot = new(0, 0.5f) }
            : Content.Place with { AnchorMin = new(0, 1), AnchorMax = Vector2.One, Pivot = new(0.5f, 1) };
        Handle?.Parent!.Add(new Bar(this));
    }

    protected internal override void Started() => ArrangeHandle();
    protected internal override bool Covers(Vector2 screenPoint) => Node.Contains(screenPoint);

    protected internal override void Shown() => Input.TouchBegan += Catch;

    protected internal override void Hidden()
    {
        Input.TouchBegan -= Catch;
        _speed = 0;
    }

    /// <summary>A touch stops it, whatever lies under the finger.</summary>
    void Catch(Pointer pointer)
    {
        for (var node = pointer.Pressed?.Node; node is not null; node = node.Parent)
            if (node == Node)
                _speed = 0;
    }

    protected internal override void Drag(Pointer pointer)
    {
        if ((_hand ??= pointer) != pointer)
            return;
        var way = Sideways ? -pointer.Delta.X : pointer.Delta.Y;
        if (Offset < 0 || Offset > Range)
            way *= 0.4f;   // beyond the ends it follows the hand reluctantly
        Offset += way;
        _pulled += way;
    }

    protected internal override void DragEnd(Pointer pointer)
    {
        if (_hand != pointer)
            return;
        if (_pulled != 0)
            Measure();
        _hand = null;
    }

    /// <summary>Once a frame, for some mice tell of each way in many small steps.</summary>
    void Measure()
    {
        if (Clock.Delta > 0)
            _speed = _speed * 0.6f + _pulled / Clock.Delta * 0.4f;
        _pulled = 0;
    }

    protected internal override bool Wheel(Pointer pointer, float lines)
    {
        if (Range <= 0)
            return false;
        _speed = 0;
        Offset = Math.Clamp(Offset - lines * WheelStep, 0, Range);
        return true;
    }

    public void Update()
    {
        if (Range != _range)
            ArrangeHandle();
        if (_hand is not null)
        {
            Measure();
            return;
        }
        var before = Offset;
        var beyond = Offset < 0 ? Offset : Offset > Range ? Offset - Range : 0;
        if (beyond != 0)
        {
            _speed = 0;
            Offset -= Math.Abs(beyond) < 0.5f ? beyond : beyond * Math.Min(1, Spring * Clock.Delta);
        }
        else if (_speed != 0)
        {
            Offset += _speed * Clock.Delta;
            _speed *= Math.Max(0, 1 - Friction * Clock.Delta);
            if (Math.Abs(_speed) < 5)
                _speed = 0;
        }
        // What flies past isn't meant: a touch gets to the list itself.
        Content.Touchable = Math.Abs(Offset - before) <= Aimable * Clock.Delta;
    }

    float Along(Vector2 size) => Sideways ? size.X : size.Y;

    void ArrangeHandle()
    {
        _range = Range;
        if (Handle is not { Gone: false } handle)
            return;
        handle.Parent!.Active = Range > 0;
        var shown = Math.Max(Along(Node.Size) / Math.Max(1, Along(Content.Size)), Math.Min(1, ShortestHandle / Math.Max(1, Along(Node.Size))));
        var start = Part * (1 - shown);
        handle.Place = Sideways
            ? Place.Fill with { AnchorMin = new(start, 0), AnchorMax = new(start + shown, 1) }
            : Place.Fill with { AnchorMin = new(0, 1 - start - shown), AnchorMax = new(1, 1 - start) };
    }

    /// <summary>Its handle follows the hand; pressed beside it, the handle comes there first.</summary>
    sealed class Bar(ScrollArea list) : Touchable
    {
        /// <summary>It is thin, and what lies beside it wants to be touched as well.</summary>
        const float Beside = 6;

        float _grip;

        public override bool WantsDrag => true;

        /// <summary>From where the handle begins to where it ends, as parts of the bar.</summary>
        (float Start, float End) Handle => list.Sideways
            ? (list.Handle!.Place.AnchorMin.X, list.Handle.Place.AnchorMax.X)
            : (1 - list.Handle!.Place.AnchorMax.Y, 1 - list.Handle.Place.AnchorMin.Y);

        protected internal override bool Covers(Vector2 screenPoint)
        {
            var box = Node.Box;
            var at = Node.FromScreen(screenPoint);
            return at.X >= box.Left - Beside && at.X <= box.Right + Beside && -at.Y >= box.Top - Beside && -at.Y <= box.Bottom + Beside;
        }

        protected internal override void Press(Pointer pointer)
        {
            var ((start, end), at) = (Handle, At(pointer));
            _grip = at >= start && at <= end ? at - start : (end - start) / 2;
            Pull(at);
        }

        protected internal override void Drag(Pointer pointer) => Pull(At(pointer));
        protected internal override bool Wheel(Pointer pointer, float lines) => list.Wheel(pointer, lines);

        float At(Pointer pointer)
        {
            var at = (Node.FromScreen(pointer.Position) + Node.Place.Pivot * Node.Size) / Node.Size;
            return list.Sideways ? at.X : 1 - at.Y;
        }

        void Pull(float at)
        {
            var (start, end) = Handle;
            list._speed = 0;
            list.Part = Math.Clamp((at - _grip) / (1 - end + start), 0, 1);
        }
    }
}
