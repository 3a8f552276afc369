namespace Velmora.Engine;

/// <summary>
/// Lays the node's children out one after the other, or in a grid, and gives the node the length that they need. Children
/// keep their own size; hidden ones take no room.
/// </summary>
public sealed class Rows : Component, ILateUpdate
{
    /// <summary>Children in a row before the next one begins; 0 puts all into one row, sideways.</summary>
    public int Columns { get; init; } = 1;

    public float Gap { get; init; }

    /// <summary>Between columns, when it differs from <see cref="Gap"/>.</summary>
    public float ColumnGap { get; init; } = float.NaN;

    /// <summary>Free room around all of them: left, top, right, bottom.</summary>
    public (float Left, float Top, float Right, float Bottom) Margin { get; init; }

    /// <summary>Leaves the node's own size alone.</summary>
    public bool KeepSize { get; init; }

    int _seen;

    /// <summary>Lays out now, for who needs the places in the same frame.</summary>
    public void Arrange()
    {
        var gap = float.IsNaN(ColumnGap) ? Gap : ColumnGap;
        var (x, y, tallest, inRow) = (Margin.Left, Margin.Top, 0f, 0);
        var widest = x;
        foreach (var child in Node.Children)
        {
            if (!child.Active || child.Gone)
                continue;
            if (Columns > 0 && inRow == Columns)
            {
                (x, y, tallest, inRow) = (Margin.Left, y + tallest + Gap, 0, 0);
            }
            var size = child.Size;
            var pivot = child.Place.Pivot;
            child.Place = new(new(0, 1), new(0, 1), pivot, new(x + size.X * pivot.X, -y - size.Y * (1 - pivot.Y)), size);
            x += size.X + gap;
            widest = Math.Max(widest, x - gap);
            tallest = Math.Max(tallest, size.Y);
            inRow++;
        }
        if (!KeepSize)
            Node.Resize(Columns > 0 ? new(Node.Size.X, y + tallest + Margin.Bottom) : new(widest + Margin.Right, Node.Size.Y));
        _seen = Fingerprint();
    }

    protected internal override void Shown() => Arrange();

    public void LateUpdate()
    {
        if (Fingerprint() != _seen)
            Arrange();
    }

    int Fingerprint()
    {
        var hash = new HashCode();
        var children = Node.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is { Active: true, Gone: false } child)
            {
                hash.Add(child.GetHashCode());
                hash.Add(child.Size);
            }
        return hash.ToHashCode();
    }
}
