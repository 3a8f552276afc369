using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Something that can be touched: the topmost one under the pointer gets the press. A press that moves becomes a drag of
/// the nearest one above that wants drags, like a list under a button.
/// </summary>
public abstract class Touchable : Component
{
    /// <summary>The smallest side that a finger finds.</summary>
    const float SmallestSide = 44;

    public virtual bool WantsDrag => false;

    protected internal virtual void Press(Pointer pointer) { }

    /// <summary>The pointer went up, or a drag took it over: then it is not inside.</summary>
    protected internal virtual void Release(Pointer pointer, bool inside) { }

    /// <summary>Pressed and released inside.</summary>
    protected internal virtual void Click(Pointer pointer) { }

    protected internal virtual void DragStart(Pointer pointer) { }
    protected internal virtual void Drag(Pointer pointer) { }
    protected internal virtual void DragEnd(Pointer pointer) { }
    protected internal virtual void Enter(Pointer pointer) { }
    protected internal virtual void Leave(Pointer pointer) { }

    /// <summary>True when the turn of the wheel was used.</summary>
    protected internal virtual bool Wheel(Pointer pointer, float lines) => false;

    protected internal virtual bool Covers(Vector2 screenPoint)
    {
        var p = Node.FromScreen(screenPoint) + Node.Place.Pivot * Node.Size;
        var size = Node.Size;
        var grow = Vector2.Max(Vector2.Zero, new Vector2(SmallestSide) - size) / 2;
        return p.X >= -grow.X && p.Y >= -grow.Y && p.X <= size.X + grow.X && p.Y <= size.Y + grow.Y;
    }
}

/// <summary>Catches what would touch the things behind it.</summary>
public sealed class Block : Touchable
{
    /// <summary>Usually closes what lies in front of it. The second half of a slow double click doesn't: the first half has only just opened that.</summary>
    public Action? Clicked;

    /// <summary>In seconds from when it appears, as for a <see cref="Button"/>.</summary>
    public float PressableAfter { get; set; } = Input.SlowDoubleClick;

    protected internal override bool Covers(Vector2 screenPoint) => Node.Contains(screenPoint);

    protected internal override void Click(Pointer pointer)
    {
        if (pointer.PressedAt - Node.ShownAt >= PressableAfter)
            Clicked?.Invoke();
    }
}
