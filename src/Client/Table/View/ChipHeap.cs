using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The pot's chips: small stacks in two rows. The heap grows from its middle to the sides, then upwards.</summary>
public sealed class ChipHeap : Component
{
    /// <summary>The farther row first, as they are drawn.</summary>
    static readonly Vector2[] Columns = [new(-54, 4), new(-18, 4), new(18, 4), new(54, 4), new(-72, -15), new(-36, -15), new(0, -15), new(36, -15), new(72, -15)];
    static readonly int[] FromMiddle = [6, 1, 2, 5, 7, 0, 3, 4, 8];

    /// <summary>So many stand on each other; what comes then lies among them.</summary>
    const int Highest = 5;

    readonly int[] _high = new int[Columns.Length];

    /// <summary>Such a stack comes from where it is now, in so many seconds.</summary>
    public void Take(Node chips, float seconds)
    {
        var column = FromMiddle.MinBy(c => _high[c]);
        chips.SetParent(Node, keepPlaceOnScreen: true);
        chips.Index = _high.Take(column + 1).Sum();
        var to = Columns[column] + new Vector2(0, Math.Min(_high[column]++, Highest - 1) * Helper.StackHeight * Helper.InPot);
        if (seconds > 0)
            chips.MoveTo(to.X, to.Y, seconds).Arc(34);
        else
            chips.Position = to;
    }

    /// <summary>The heap draws together in its middle.</summary>
    public void Gather()
    {
        foreach (var chips in Node.Children)
        {
            chips.FadeTo(0, 0.4f).With(Eases.InQuad);
            chips.MoveTo(0, 0, 0.8f);
        }
    }

    public void Clear()
    {
        Node.RemoveChildrenNow();
        Array.Clear(_high);
    }
}
