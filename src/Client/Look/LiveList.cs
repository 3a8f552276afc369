using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>One entry of a <see cref="LiveList{T}"/>. It gives its node the height that it needs.</summary>
public abstract class ListRow<T> : Component
{
    /// <summary>Called when it is new, and again with each refresh.</summary>
    public abstract void Setup(T data);
}

/// <summary>
/// A scrolling list of things that come, go and change while somebody reads it: who stays in it keeps his row, and the reader his
/// place. While nothing has come yet it says so, and an empty one shows what was given for that.
/// </summary>
/// <param name="key">What an entry is known by; its row's node has this name.</param>
/// <param name="make">A new row for an entry.</param>
public sealed class LiveList<T>(Func<T, object> key, Func<T, ListRow<T>> make, float gap = 8) : Component
{
    const float Fade = 26, RowDelay = 0.04f;

    readonly Dictionary<object, ListRow<T>> _rows = [];
    readonly Node _content = new("Content") { new Rows { Gap = gap } };
    readonly Node _wait = new("Wait") { Active = false }, _end = new("End", Place.BottomBar(Fade)) { Active = false, Touchable = false };
    ScrollArea _scroll = null!;
    bool _entered;

    /// <summary>What stands there instead of no rows; see <see cref="EmptyList"/>.</summary>
    public Node? Empty { get; init; }

    public string WaitText { get; init; } = "รอสักครู่นะคะ";

    /// <summary>The colour behind the list, into which its lower end fades where it goes on; none for a hard edge.</summary>
    public SKColor? Ground { get; init; } = new SKColor(0x23, 0x12, 0x50);

    /// <summary>Between the rows and the bar.</summary>
    public float BarGap { get; init; } = 8;

    public IEnumerable<ListRow<T>> Rows => _rows.Values;

    /// <summary>Nothing has come yet.</summary>
    public bool Waits => _wait.Active;

    public ListRow<T>? Find(object key) => _rows.GetValueOrDefault(key);

    protected override void Attached()
    {
        var list = ScrollList.Make(_content, margin: 0, BarGap);
        _scroll = list.GetBelow<ScrollArea>()!;
        _scroll.Scrolled += _ => ShowEnd();
        if (Ground is { } ground)
            _end.Add(new Panel(new Surface { Body = new((0, ground.WithAlpha(0)), (1, ground.WithAlpha(242))), Radius = 0 }));
        _scroll.Node.Parent!.Add(new Node("Fade", Place.Inset(0, 0, 12 + BarGap, 0)) { _end });
        _wait.Add(new Node("Ring", Place.Centre(64, 64, 0, 24)) { new Spinner() });
        _wait.Add(new Node("Text", Place.Centre(500, 40, 0, -38)) { new Label(Look.Body), new DetectTextLang(WaitText) });
        Node.Add(list);
        Node.Add(_wait);
        if (Empty is not null)
        {
            Empty.Active = false;
            Node.Add(Empty);
        }
    }

    /// <summary>Shows what is in it now, in this order; null while it is awaited, which leaves the rows that are there.</summary>
    public void Show(IEnumerable<T>? entries)
    {
        var waits = entries is null && _rows.Count == 0;
        if (waits && !_wait.Active)
        {
            // What comes at once needs no sign that it is awaited.
            _wait.Opacity = 0;
            _wait.FadeTo(1, 0.2f).After(0.3f);
        }
        _wait.Active = waits;
        if (Empty is not null && (_wait.Active || entries is not null))
            Empty.Active = false;
        if (entries is null)
            return;

        var seen = FirstSeen();
        var left = new HashSet<object>(_rows.Keys);
        var place = 0;
        foreach (var entry in entries)
        {
            var name = key(entry);
            while (!left.Remove(name) && _rows.ContainsKey(name))
                name = (name, "again");   // whoever sends one twice gets two rows
            if (!_rows.TryGetValue(name, out var row))
            {
                _rows[name] = row = make(entry);
                _content.Add(new Node($"{name}", Place.Top(_content.Size.X, 0)) { row });
            }
            row.Setup(entry);
            while (_content.Children[place].Gone)
                place++;
            if (_content.Children[place] != row.Node)
                row.Node.Index = place;
            place++;
        }
        foreach (var gone in left)
        {
            _rows.Remove(gone, out var row);
            row!.Node.Remove();
        }
        _content.Get<Rows>()!.Arrange();
        KeepPlace(seen);
        ShowEnd();
        if (Empty is not null)
            Empty.Active = _rows.Count == 0;
        if (!_entered && _rows.Count > 0)
            Enter();
    }

    public void ToStart() => _scroll.Part = 0;

    public void ToEnd()
    {
        _content.Get<Rows>()!.Arrange();
        _scroll.Part = 1;
    }

    // ---- the reader's place

    /// <summary>The rows from the first one in sight on, and how far each begins below the list's upper edge.</summary>
    List<(Node Row, float Below)> FirstSeen()
    {
        var seen = new List<(Node, float)>();
        var offset = _scroll.Offset;
        if (offset > 1)
            foreach (var row in _content.Children)
                if (!row.Gone && Bottom(row) > offset)
                    seen.Add((row, Top(row) - offset));
        return seen;
    }

    void KeepPlace(List<(Node Row, float Below)> seen)
    {
        foreach (var (row, below) in seen)
            if (!row.Gone)
            {
                _scroll.Offset = Math.Clamp(Top(row) - below, 0, _scroll.Range);
                return;
            }
        _scroll.Offset = Math.Clamp(_scroll.Offset, 0, _scroll.Range);
    }

    static float Top(Node row) => -row.Y - row.Size.Y * (1 - row.Place.Pivot.Y);
    static float Bottom(Node row) => Top(row) + row.Size.Y;

    void ShowEnd() => _end.Active = Ground is not null && _scroll.Offset < _scroll.Range - 2;

    /// <summary>The first rows follow each other, once.</summary>
    void Enter()
    {
        _entered = true;
        var delay = 0f;
        foreach (var row in _content.Children)
        {
            if (row.Gone || Top(row) > _scroll.Node.Size.Y)
                continue;
            (row.Opacity, row.Scale) = (0, new Vector2(0.96f));
            row.FadeTo(1, 0.2f).After(delay);
            row.ScaleTo(1, 0.25f).After(delay);
            delay += RowDelay;
        }
    }
}
