using System.Collections;
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// A thing on the screen: a name, a tag, a place, components, and children that are drawn in order on top of it.
/// Showing and hiding run at once through everything below, and stop where a hook hides or removes the node.
/// </summary>
public sealed class Node : IEnumerable
{
    readonly List<Component> _components = [];
    readonly List<Node> _children = [];
    Place _place;
    Vector2 _scale = Vector2.One;
    float _rotation, _turn, _opacity = 1;
    int _order;
    bool _active = true;

    SKMatrix _matrix;      // from here to the canvas, y down
    Vector2 _size;
    bool _placed;

    public Node(string name = "", Place? place = null)
    {
        Name = name;
        _place = place ?? Place.Fill;
    }

    // ---- the tree

    public string Name { get; set; }
    public string Tag { get; set; } = "";

    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => _children;
    public IReadOnlyList<Component> Components => _components;

    /// <summary>Survives a change of scene. Counts for roots only.</summary>
    public bool Stay { get; set; }

    /// <summary>True from the moment it was removed: nothing finds it any more, and calls on it do nothing.</summary>
    public bool Gone { get; private set; }

    /// <summary>In the scene, with everything above it active: updated, drawn and found.</summary>
    public bool Shown { get; private set; }

    /// <summary>Clock time of the last showing.</summary>
    public double ShownAt { get; private set; }

    /// <summary>The own switch. A node shows when all switches above are on, too.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value || Gone)
                return;
            _active = value;
            if (value && (Parent?.Shown ?? Scene.IsRoot(this)))
                Show();
            else if (!value)
                Hide();
            Loop.Changed();
        }
    }

    public Node Root
    {
        get
        {
            var node = this;
            while (node.Parent is { } parent)
                node = parent;
            return node;
        }
    }

    /// <summary>Place among the siblings, in drawing order. For roots their <see cref="Order"/> comes first.</summary>
    public int Index
    {
        get => Parent is { } parent ? parent._children.IndexOf(this) : Scene.IndexOf(this);
        set
        {
            if (Gone)
                return;
            if (Parent is { } parent)
            {
                parent._children.Remove(this);
                parent._children.Insert(Math.Clamp(value, 0, parent._children.Count), this);
            }
            else
            {
                Scene.MoveRoot(this, value);
            }
            Loop.Changed();
        }
    }

    public void ToFront() => Index = int.MaxValue;
    public void ToBack() => Index = 0;

    public void Add(Component component)
    {
        component.Node = this;
        _components.Add(component);
        component.Attached();
        if (Shown)
            Show(component);
        Loop.Changed();
    }

    public void Add(Node child) => child.SetParent(this);

    /// <summary>Adds something, for where an initializer already sets properties.</summary>
    public Node Holding(Component component)
    {
        Add(component);
        return this;
    }

    public Node Holding(Node child)
    {
        Add(child);
        return this;
    }

    /// <summary>Gives a root its drawing order, while it is being built.</summary>
    public Node OnTop(int order)
    {
        Order = order;
        return this;
    }

    /// <summary>Moves it under another node, last among the children, where its own place counts from then on.</summary>
    public void SetParent(Node? parent, bool keepPlaceOnScreen = false)
    {
        if (Gone || parent is { Gone: true } || parent == this)
            return;
        var at = keepPlaceOnScreen ? ScreenPosition : default;
        if (Parent is { } old)
            old._children.Remove(this);
        else
            Scene.RemoveRoot(this);
        Parent = parent;
        if (parent is null)
            Scene.AddRoot(this);
        else
            parent._children.Add(this);
        Displace();
        if (keepPlaceOnScreen)
            ScreenPosition = at;
        var shown = _active && (parent is null || parent.Shown);
        if (shown && !Shown)
            Show();
        else if (!shown && Shown)
            Hide();
        Loop.Changed();
    }

    /// <summary>Takes it away. It is gone for everybody at once; its hooks run at the end of the frame.</summary>
    public void Remove()
    {
        if (Gone)
            return;
        MarkGone();
        Loop.AtFrameEnd(this);
        Loop.Changed();
    }

    /// <summary>Takes it away with its hooks run before this returns.</summary>
    public void RemoveNow()
    {
        if (Gone)
            return;
        MarkGone();
        Unlink();
        Loop.Changed();
    }

    public void Remove(float seconds)
    {
        if (seconds <= 0)
            Remove();
        else
            Routine.Start(null, Later());

        IEnumerable<Wait> Later()
        {
            yield return Wait.Seconds(seconds);
            Remove();
        }
    }

    public void RemoveChildren()
    {
        for (var i = _children.Count - 1; i >= 0; i--)
            _children[i].Remove();
    }

    public void RemoveChildrenNow()
    {
        foreach (var child in _children.ToArray())
            child.RemoveNow();
    }

    // ---- finding

    public T? Get<T>() where T : class
    {
        if (!Gone)
            foreach (var component in CollectionsMarshal.AsSpan(_components))
                if (component is T wanted)
                    return wanted;
        return null;
    }

    /// <summary>The first component of this kind here or below, hidden ones included.</summary>
    public T? GetBelow<T>() where T : class
    {
        if (Gone)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in _children)
            if (child.GetBelow<T>() is { } found)
                return found;
        return null;
    }

    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node is not null; node = node.Parent)
            if (node.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The child at a path like "Window/OK", hidden ones included.</summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            node = node.Child(path.AsSpan()[part]);
            if (node is null)
                return null;
        }
        return node;
    }

    Node? Child(ReadOnlySpan<char> name)
    {
        foreach (var child in _children)
            if (!child.Gone && name.SequenceEqual(child.Name))
                return child;
        return null;
    }

    /// <summary>Here or below, at any depth, hidden ones included.</summary>
    public Node? FindBelow(string name)
    {
        if (Gone)
            return null;
        if (Name == name)
            return this;
        foreach (var child in _children)
            if (child.FindBelow(name) is { } found)
                return found;
        return null;
    }

    // ---- place

    public Place Place
    {
        get => _place;
        set
        {
            if (_place == value)
                return;
            _place = value;
            Displace();
        }
    }

    /// <summary>The pivot's distance from its anchor in the parent.</summary>
    public Vector2 Position
    {
        get => _place.Position;
        set => Place = _place with { Position = value };
    }

    public float X { get => Position.X; set => Position = Position with { X = value }; }
    public float Y { get => Position.Y; set => Position = Position with { Y = value }; }

    /// <summary>The size that the anchors and the place add up to.</summary>
    public Vector2 Size
    {
        get
        {
            Settle();
            return _size;
        }
    }

    public float Width { get => Size.X; set => Resize(new(value, Size.Y)); }
    public float Height { get => Size.Y; set => Resize(new(Size.X, value)); }

    /// <summary>Gives it this size, wherever its anchors are.</summary>
    public void Resize(Vector2 size) =>
        Place = _place with { Size = size - (_place.AnchorMax - _place.AnchorMin) * ParentSize };

    public Vector2 Scale
    {
        get => _scale;
        set
        {
            if (_scale == value)
                return;
            _scale = value;
            Displace();
        }
    }

    /// <summary>Degrees, against the clock; it may go on beyond a full turn.</summary>
    public float Rotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value)
                return;
            _rotation = value;
            Displace();
        }
    }

    /// <summary>Degrees about the vertical axis, for cards that turn over: the width shrinks with the cosine.</summary>
    public float Turn
    {
        get => _turn;
        set
        {
            if (_turn == value)
                return;
            _turn = value;
            Displace();
        }
    }

    /// <summary>The own pivot's place on the canvas, the origin in the middle, y upwards.</summary>
    public Vector2 ScreenPosition
    {
        get
        {
            var m = Matrix;
            return new(m.TransX, -m.TransY);
        }
        set
        {
            var parent = Parent?.Matrix ?? SKMatrix.Identity;
            if (!parent.TryInvert(out var back))
                return;
            var wanted = back.MapPoint(value.X, -value.Y);
            Position += new Vector2(wanted.X, -wanted.Y) - LocalPosition;
        }
    }

    /// <summary>The pivot's distance from the parent's pivot.</summary>
    public Vector2 LocalPosition
    {
        get => Anchor + _place.Position;
        set => Position = value - Anchor;
    }

    /// <summary>The middle of its box, on the canvas.</summary>
    public Vector2 ScreenMiddle => ToScreen(new(Box.MidX, -Box.MidY));

    /// <summary>A point given from the own pivot, on the canvas.</summary>
    public Vector2 ToScreen(Vector2 point)
    {
        var p = Matrix.MapPoint(point.X, -point.Y);
        return new(p.X, -p.Y);
    }

    /// <summary>A point of the canvas, told from the own pivot.</summary>
    public Vector2 FromScreen(Vector2 point)
    {
        if (!Matrix.TryInvert(out var back))
            return new(float.NaN);
        var p = back.MapPoint(point.X, -point.Y);
        return new(p.X, -p.Y);
    }

    public bool Contains(Vector2 screenPoint)
    {
        var p = FromScreen(screenPoint) + _place.Pivot * Size;
        return p.X >= 0 && p.Y >= 0 && p.X <= Size.X && p.Y <= Size.Y;
    }

    // ---- look and touch

    /// <summary>Of everything here and below, drawn as one layer while it fades.</summary>
    public float Opacity
    {
        get => _opacity;
        set
        {
            if (_opacity == value)
                return;
            _opacity = value;
            ShowChange();
        }
    }

    /// <summary>False: touches pass through everything here and below.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>Cuts what is below to the own box.</summary>
    public bool Clips { get; set; }

    /// <summary>Rounds the corners of the box that it cuts to.</summary>
    public float ClipRadius { get; set; }

    /// <summary>For roots only: the pictures that it was seen with first.</summary>
    internal Arrival? Arrival { get; set; }

    /// <summary>For roots only: it has just taken the place of one that closes, so it is waited for a little longer. Ends with the next showing.</summary>
    public bool TakesOver { get; set; }

    /// <summary>For roots only: nothing shows through it, so what stands behind it isn't drawn.</summary>
    internal bool Covers { get; set; }

    /// <summary>For roots only, 0 to 32767: a higher one is drawn on top. Others are drawn in the order of the list, see <see cref="Index"/>.</summary>
    public int Order
    {
        get => _order;
        set
        {
            if (_order == value)
                return;
            _order = value;
            if (Parent is null)
                Scene.SortRoots();
            Loop.Changed();
        }
    }

    /// <summary>From the own pivot to the canvas, with y running down.</summary>
    internal ref readonly SKMatrix Matrix
    {
        get
        {
            Settle();
            return ref _matrix;
        }
    }

    /// <summary>The own box around the pivot, with y running down.</summary>
    public SKRect Box
    {
        get
        {
            var size = Size;
            var left = -_place.Pivot.X * size.X;
            var top = (_place.Pivot.Y - 1) * size.Y;
            return new(left, top, left + size.X, top + size.Y);
        }
    }

    Vector2 ParentSize => Parent?.Size ?? Screen.Size;

    /// <summary>From the parent's pivot to the point that the position counts from.</summary>
    Vector2 Anchor
    {
        get
        {
            var pivot = Parent?._place.Pivot ?? new Vector2(0.5f);
            return (_place.AnchorMin + (_place.AnchorMax - _place.AnchorMin) * _place.Pivot - pivot) * ParentSize;
        }
    }

    void Settle()
    {
        if (_placed)
            return;
        _size = (_place.AnchorMax - _place.AnchorMin) * ParentSize + _place.Size;
        var at = Anchor + _place.Position;
        var width = _scale.X * (_turn == 0 ? 1 : MathF.Cos(_turn * MathF.PI / 180));
        SKMatrix own;
        if (_rotation == 0)
        {
            own = new(width, 0, at.X, 0, _scale.Y, -at.Y, 0, 0, 1);
        }
        else
        {
            var (sin, cos) = MathF.SinCos(-_rotation * MathF.PI / 180);
            own = new(cos * width, -sin * _scale.Y, at.X, sin * width, cos * _scale.Y, -at.Y, 0, 0, 1);
        }
        _matrix = Parent is { } parent ? SKMatrix.Concat(parent.Matrix, own) : own;
        _placed = true;
    }

    /// <summary>Places are worked out again when asked for.</summary>
    internal void Displace()
    {
        ShowChange();
        if (_placed)
            ForgetPlace();
    }

    /// <summary>What moves unseen costs no drawing.</summary>
    void ShowChange()
    {
        if (Shown)
            Loop.Changed();
    }

    void ForgetPlace()
    {
        _placed = false;
        foreach (var child in CollectionsMarshal.AsSpan(_children))
            if (child._placed)
                child.ForgetPlace();
    }

    // ---- showing and hiding

    internal void Show()
    {
        if (Shown || Gone || !_active)
            return;
        (Shown, ShownAt, Arrival, TakesOver) = (true, Clock.Time, null, false);
        for (var i = 0; i < _components.Count && Shown; i++)
            Show(_components[i]);
        // A hook may change their order, or take one away.
        foreach (var child in _children.ToArray())
            if (Shown && child.Parent == this)
                child.Show();
    }

    void Show(Component component)
    {
        if (component.IsShown)
            return;
        component.IsShown = true;
        if (!component.IsCreated)
        {
            component.IsCreated = true;
            Loop.Guard(component, static c => c.Created());
            if (!Shown || !component.IsShown)
                return;
        }
        Loop.Register(component);
        Loop.Guard(component, static c => c.Shown());
    }

    internal void Hide()
    {
        if (!Shown)
            return;
        Shown = false;
        for (var i = 0; i < _components.Count; i++)
        {
            var component = _components[i];
            if (!component.IsShown)
                continue;
            component.IsShown = false;
            Routine.StopAll(component);
            Loop.Guard(component, static c => c.Hidden());
        }
        foreach (var child in _children.ToArray())
            if (child.Parent == this)
                child.Hide();
    }

    void MarkGone()
    {
        for (var i = 0; i < _components.Count && Shown; i++)
            if (_components[i] is ILeaving leaving)
                leaving.Leaving();
        Gone = true;
        foreach (var child in _children)
            if (!child.Gone)
                child.MarkGone();
    }

    /// <summary>The second half of a removal.</summary>
    internal void Unlink()
    {
        Hide();
        Destroy();
        if (Parent is { } parent)
            parent._children.Remove(this);
        else
            Scene.RemoveRoot(this);
        FallApart();
    }

    /// <summary>Whoever still holds one of the removed nodes must not keep all the others, and their pictures, in memory.</summary>
    void FallApart()
    {
        Parent = null;
        foreach (var child in _children)
            child.FallApart();
        _children.Clear();
    }

    void Destroy()
    {
        for (var i = 0; i < _components.Count; i++)
            if (_components[i].IsCreated)
            {
                _components[i].IsCreated = false;
                Loop.Guard(_components[i], static c => c.Destroyed());
            }
        for (var i = 0; i < _children.Count; i++)
            _children[i].Destroy();
    }

    IEnumerator IEnumerable.GetEnumerator() => _children.GetEnumerator();

    public override string ToString() => Parent is { } parent ? $"{parent}/{Name}" : Name;
}
