namespace Velmora.Engine;

public enum InputKind : byte
{
    KeyDown, KeyUp, Text, Composition,
    PointerDown, PointerMove, PointerUp, PointerCancel, PointerLeave, Wheel,
    Resize, FocusGained, FocusLost, Redraw, Close,
}

/// <summary>The mouse is pointer 0, fingers are 1 and up. A finger always presses with Left.</summary>
public enum PointerButton : byte { None, Left, Middle, Right }

[Flags]
public enum Modifiers : byte { None = 0, Shift = 1, Control = 2, Alt = 4, Command = 8 }

/// <summary>One thing that happened at the window. Places are canvas pixels, counted from the top left corner.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    public Key Key { get; init; }
    public Modifiers Modifiers { get; init; }
    /// <summary>The key is held down, and the system sends it again.</summary>
    public bool Repeat { get; init; }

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

    /// <summary>Ctrl, or Command on a Mac: the key that goes with C, V and A.</summary>
    public bool Shortcut => (Modifiers & (OperatingSystem.IsMacOS() ? Modifiers.Command : Modifiers.Control)) != 0;
}

/// <summary>Keys by what they do; letters and digits by their Latin meaning, also on a Thai keyboard.</summary>
public enum Key : uint
{
    None = 0,
    Backspace = 8, Tab = 9, Return = 13, Escape = 27, Space = 32, Delete = 127,
    Comma = ',', Minus = '-', Period = '.', Slash = '/', Equal = '=',
    D0 = '0', D1, D2, D3, D4, D5, D6, D7, D8, D9,
    A = 'a', B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,

    // The others are the place of the key on the keyboard, marked by one high bit.
    F1 = 0x4000003A, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Insert = 0x40000049, Home, PageUp,
    End = 0x4000004D, PageDown, Right, Left, Down, Up,
    LeftControl = 0x400000E0, LeftShift, LeftAlt, LeftCommand, RightControl, RightShift, RightAlt, RightCommand,
}
