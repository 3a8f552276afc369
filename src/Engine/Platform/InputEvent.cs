namespace Velmora.Engine;

public enum InputKind : byte
{
    KeyDown, KeyUp, Text, Composition,
    PointerDown, PointerMove, PointerUp, PointerCancel, PointerLeave, Wheel,
    Resize, FocusGained, FocusLost, Redraw, Close,
}

/// <summary>The mouse is pointer 0, fingers are 1 and up. A finger always presses with Left.</summary>
public enum PointerButton : byte { None, Left, Middle, Right }

/// <summary>One thing that happened at the window. Places are canvas pixels, counted from the top left corner.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    public Key Key { get; init; }
    public KeyModifiers Modifiers { get; init; }

    /// <summary>What was typed; for a composition, the unfinished text ("" ends it) with its marked stretch.</summary>
    public string? Text { get; init; }
    public int MarkStart { get; init; }
    public int MarkLength { get; init; }

    public int Pointer { get; init; }
    public PointerButton Button { get; init; }
    /// <summary>2 for the second press of a double click, and so on.</summary>
    public byte Clicks { get; init; }
    public float X { get; init; }
    public float Y { get; init; }
    /// <summary>Notches turned: up and right are positive.</summary>
    public float WheelX { get; init; }
    public float WheelY { get; init; }
}
