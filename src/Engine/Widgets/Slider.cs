using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// A value that is set by pulling a handle along the node's longer side. Changes made by code are reported as well.
/// </summary>
public sealed class Slider : Touchable
{
    float _value, _min, _max = 1;

    public Slider(float min = 0, float max = 1, Action<float>? changed = null)
    {
        (_min, _max, _value) = (min, max, min);
        Changed = changed;
    }

    public event Action<float>? Changed;

    /// <summary>Raised when the hand lets go.</summary>
    public event Action? Released;

    /// <summary>The part that is pulled; it is kept at its place along the way.</summary>
    public Node? Handle { get; init; }

    /// <summary>The part of the way that has been gone, stretched from the low end to the handle.</summary>
    public Node? Filled { get; init; }

    public bool Enabled { get; set; } = true;
    public override bool WantsDrag => Enabled;

    public float Min { get => _min; set { _min = value; Value = _value; } }
    public float Max { get => _max; set { _max = value; Value = _value; } }

    public float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, _min, Math.Max(_min, _max));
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
        _value = Math.Clamp(value, _min, Math.Max(_min, _max));
        Arrange();
    }

    /// <summary>0 to 1.</summary>
    public float Part => _max > _min ? (_value - _min) / (_max - _min) : 0;

    bool Upright => Node.Size.Y > Node.Size.X;

    protected internal override void Started() => Arrange();
    protected internal override void Press(Pointer pointer) => Follow(pointer);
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
        Value += lines * (_max - _min) / 20;
        return true;
    }

    void Follow(Pointer pointer)
    {
        if (!Enabled)
            return;
        var at = (Node.FromScreen(pointer.Position) + Node.Place.Pivot * Node.Size) / Node.Size;
        Value = _min + (_max - _min) * Math.Clamp(Upright ? at.Y : at.X, 0, 1);
    }

    void Arrange()
    {
        if (Gone)
            return;
        var end = Upright ? new Vector2(0.5f, Part) : new Vector2(Part, 0.5f);
        if (Handle is { } handle)
            handle.Place = handle.Place with { AnchorMin = end, AnchorMax = end, Position = Vector2.Zero };
        if (Filled is { } filled)
            filled.Place = filled.Place with { AnchorMin = Vector2.Zero, AnchorMax = Upright ? new(1, Part) : new(Part, 1) };
    }
}
