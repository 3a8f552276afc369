using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// A value from 0 to 1 that is set by pulling a handle along the node's longer side. Changes made by code are reported as well.
/// </summary>
public sealed class Slider(Action<float>? changed = null) : Touchable
{
    float _value;

    /// <summary>How far from the handle's middle the finger holds it, as a part of the way.</summary>
    float _grip;

    public event Action<float>? Changed = changed;

    /// <summary>Raised when the hand lets go.</summary>
    public event Action? Released;

    /// <summary>The part that is pulled; it is kept at its place along the way, and reaches beyond its ends.</summary>
    public Node? Handle { get; init; }

    /// <summary>The part of the way that has been gone, stretched from the low end to the handle.</summary>
    public Node? Filled { get; init; }

    public bool Enabled { get; set; } = true;
    public override bool WantsDrag => Enabled;

    public float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (_value == value || float.IsNaN(value))
            {
                Arrange();
                return;
            }
            _value = value;
            Arrange();
            Changed?.Invoke(value);
        }
    }

    public void SetSilently(float value)
    {
        _value = Math.Clamp(value, 0, 1);
        Arrange();
    }

    bool Upright => Node.Size.Y > Node.Size.X;

    protected internal override void Started() => Arrange();
    protected internal override bool Covers(Vector2 screenPoint) => base.Covers(screenPoint) || Handle?.Contains(screenPoint) == true;

    /// <summary>The handle stays where it is under the finger that takes it; pressed beside it, it comes there.</summary>
    protected internal override void Press(Pointer pointer)
    {
        var holds = Handle?.Contains(pointer.Position) == true;
        _grip = holds ? At(pointer) - _value : 0;
        if (!holds)
            Follow(pointer);
    }

    protected internal override void Drag(Pointer pointer) => Follow(pointer);
    protected internal override void DragEnd(Pointer pointer) => Released?.Invoke();

    protected internal override void Release(Pointer pointer, bool inside)
    {
        if (pointer.Dragged is null)
            Released?.Invoke();
    }

    protected internal override bool Wheel(Pointer pointer, float lines)
    {
        if (!Enabled)
            return false;
        Value += lines / 20;
        return true;
    }

    void Follow(Pointer pointer)
    {
        if (Enabled)
            Value = At(pointer) - _grip;
    }

    float At(Pointer pointer)
    {
        var at = (Node.FromScreen(pointer.Position) + Node.Place.Pivot * Node.Size) / Node.Size;
        return Upright ? at.Y : at.X;
    }

    void Arrange()
    {
        if (Gone)
            return;
        var end = Upright ? new Vector2(0.5f, _value) : new Vector2(_value, 0.5f);
        if (Handle is { } handle)
            handle.Place = handle.Place with { AnchorMin = end, AnchorMax = end, Position = Vector2.Zero };
        if (Filled is { } filled)
            filled.Place = filled.Place with { AnchorMin = Vector2.Zero, AnchorMax = Upright ? new(1, _value) : new(_value, 1) };
    }
}
