using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client.Widgets;

/// <summary>
/// Pages of news or of a notice, one at a time in an endless row. Three pages exist: the current one and its neighbours, on a strip that
/// moves between 0 (the left page shows) and 1 (the right one). After each move the strip is built anew around the current.
/// </summary>
public sealed class ControlSlide : Touchable
{
    public const float Ratio = 16 / 9f;
    const float Speed = 0.5f;

    /// <summary>Turns of the wheel that follow each other more quickly, in seconds, are one.</summary>
    const double OneSwipe = 0.15;

    readonly Node Rect = new("Rect");
    readonly Node DotRoot;
    readonly ToggleGroup _group = new();
    readonly List<Node> Objs = [];
    int[] AllowIndex = [];
    int Count;
    Routine? Task;
    float Delta, _scroll = 0.5f;
    double _wheelAt = double.NegativeInfinity;

    readonly Func<int> _count;
    readonly Func<int, Node> _page;
    readonly Action<string> _viewed;

    /// <param name="dots">Where the dots go, one for each page.</param>
    /// <param name="count">How many pages there are when it starts.</param>
    /// <param name="page">Makes a page anew.</param>
    /// <param name="viewed">Called with the name of each page that comes to the middle.</param>
    public ControlSlide(Node dots, Func<int> count, Func<int, Node> page, Action<string> viewed) =>
        (DotRoot, _count, _page, _viewed) = (dots, count, page, viewed);

    public float PageRatio { get; init; } = Ratio;

    /// <summary>A shorter pull turns no page; a part of the width.</summary>
    public float ShortestPull { get; init; }

    public int CurIndex { get; private set; }

    public override bool WantsDrag => true;

    /// <summary>The strip's place, 0 to 1.</summary>
    public float Scroll
    {
        get => _scroll;
        private set
        {
            _scroll = Math.Clamp(value, 0, 1);
            Rect.X = (0.5f - _scroll) * 2 * Node.Size.X;
            // At rest the neighbours' frames would show at the edges.
            for (var slot = 0; slot < Objs.Count; slot++)
                Objs[slot].Opacity = slot == 1 || (slot == 0 ? _scroll < 0.5f : _scroll > 0.5f) ? 1 : 0;
        }
    }

    protected override void Attached()
    {
        Node.Clips = true;
        Node.Add(Rect);
    }

    protected override void Started()
    {
        Count = _count();
        if (Count == 0)
            return;
        BuildRect(CurIndex);
        for (var i = 0; i < Count; i++)
            DotRoot.Add(BuildDot(i));
    }

    /// <summary>A window that was closed while the strip moved opens with a whole page.</summary>
    protected override void Shown()
    {
        if (Objs.Count > 0)
            BuildRect(CurIndex);
    }

    protected override bool Covers(Vector2 screenPoint) => Node.Contains(screenPoint);

    // ---- the strip

    int MoveIndex(int v) => v < 0 ? v + Count : v >= Count ? v - Count : v;

    void BuildRect(int index, int left = -1, int right = -1)
    {
        foreach (var page in Objs)
            page.RemoveNow();
        Objs.Clear();
        AllowIndex = [left >= 0 ? left : MoveIndex(index - 1), MoveIndex(index), right >= 0 ? right : MoveIndex(index + 1)];
        for (var slot = 0; slot < 3; slot++)
            InsertObject(AllowIndex[slot], slot - 1);
        Scroll = 0.5f;
        _viewed(Objs[1].Name);
    }

    void InsertObject(int index, int slot)
    {
        var page = _page(index);
        page.X = slot * Node.Size.X;
        Fit(page, Node);
        if (page.Children.Count > 0)
            Fit(page.Children[0], page);
        Rect.Add(page);
        page.Active = true;
        Objs.Add(page);

        void Fit(Node node, Node target)
        {
            var fitter = new RectRatioFitter();
            fitter.Setup(target, PageRatio, null);
            node.Add(fitter);
        }
    }

    // ---- the hand

    /// <summary>A page's width, as the pointer counts it.</summary>
    float WidthOnScreen => Node.ToScreen(new(Node.Size.X, 0)).X - Node.ScreenPosition.X;

    protected override void DragStart(Pointer pointer)
    {
        if (Task is { Done: false })
            Catch();
        Delta = 0;
    }

    /// <summary>A page that is still on its way is the one in hand, with its own neighbours, where it is.</summary>
    void Catch()
    {
        Task!.Stop();
        var beside = _scroll > 0.5f && AllowIndex[2] == CurIndex ? 0.5f : _scroll < 0.5f && AllowIndex[0] == CurIndex ? -0.5f : 0;
        var at = _scroll - beside;
        BuildRect(CurIndex);
        Scroll = at;
    }

    protected override void Drag(Pointer pointer)
    {
        if (Objs.Count == 0)
            return;
        Delta += pointer.Delta.X;
        Scroll -= pointer.Delta.X / (2 * WidthOnScreen);
    }

    protected override void DragEnd(Pointer pointer)
    {
        if (Objs.Count == 0)
            return;
        var dir = Math.Abs(Delta) > ShortestPull * WidthOnScreen ? -Math.Sign(Delta) : 0;
        Delta = 0;
        Move(AllowIndex.Contains(MoveIndex(CurIndex + dir)) ? CurIndex + dir : CurIndex);
    }

    protected override bool Wheel(Pointer pointer, float lines)
    {
        // A trackpad tells of one swipe in many steps, for longer than a page needs. This one may have come at the beginning of its frame.
        if (Objs.Count > 0 && Task is not { Done: false } && Clock.FrameBegan - _wheelAt >= OneSwipe)
            Move(CurIndex - Math.Sign(lines));
        _wheelAt = Clock.Time;
        return true;
    }

    /// <summary>To the page whose dot was pressed: it comes in from the side on which it lies.</summary>
    public void MoveTo(int to)
    {
        var dir = GetDir(CurIndex, to);
        Task?.Stop();
        BuildRect(CurIndex, dir < 0 ? to : 0, dir < 0 ? 0 : to);
        Move(CurIndex + dir, to);
    }

    int GetDir(int from, int to)
    {
        var last = Count - 1;
        return from == 0 && to == last && last > 1 ? -1 : to == 0 && from == last && last > 1 ? 1 : from < to ? 1 : -1;
    }

    // ---- the motion

    void Move(int index, int force_dot = -1) => Task = Run(Moving(index, force_dot));

    IEnumerable<Wait> Moving(int index, int force_dot)
    {
        var start = Scroll;
        var dir = Math.Sign(index - CurIndex);
        var target = dir > 0 ? 1 : dir < 0 ? 0 : 0.5f;
        if (dir != 0)
            MoveDot(dir, force_dot);
        var duration = Math.Abs(start - target) / Speed;
        for (var elapsed = 0f; elapsed < duration;)
        {
            var part = Math.Clamp(TranslateHelper.GetFraction(elapsed, duration, MovingObject.InterpolateFuntion.ExpoOut), 0, 1);
            elapsed = Math.Min(duration, elapsed + Clock.Delta);
            Scroll = start + part * (target - start);
            yield return Wait.FrameEnd;
        }
        BuildRect(CurIndex);
    }

    void MoveDot(int dir, int force_dot)
    {
        CurIndex = force_dot >= 0 ? force_dot : MoveIndex(CurIndex + dir);
        if (DotRoot.Find(CurIndex.ToString())?.GetBelow<Toggle>() is { } dot)
            dot.On = true;
    }

    Node BuildDot(int page) => new(page.ToString(), Place.Centre(MathF.Min(44, Node.Size.X / Count), 34))
    {
        new Dot(_group, page == CurIndex, on =>
        {
            if (on && page != CurIndex)
                MoveTo(page);
        }),
    };

    /// <summary>Gold where the reader is.</summary>
    sealed class Dot : Toggle
    {
        static readonly Surface Here = new() { Body = Look.Gold, Radius = -0.5f, Glow = new SKColor(0xff, 0xd7, 0x5e, 110) };
        static readonly Surface There = new() { Body = new SKColor(0x12, 0x0a, 0x2c, 220), Rim = new SKColor(0xb9, 0x9a, 0xf0), RimWidth = 1.6f, Radius = -0.5f };

        readonly Panel _panel = new(There);

        public Dot(ToggleGroup group, bool on, Action<bool> changed) : base(on, changed)
        {
            Group = group;
            Switched += _ => Refresh();
        }

        protected override void Attached()
        {
            Node.Add(new Node("Dot", Place.Centre(16, 16)) { _panel });
            Refresh();
        }

        void Refresh() => _panel.Material = On ? Here : There;
    }
}
