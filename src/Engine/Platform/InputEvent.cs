namespace Velmora.Engine;

public enum InputKind : byte { KeyDown, Text, Composition, PointerDown, PointerMove, PointerUp, PointerGone, Wheel, Resize, Redraw, Minimised, Close }

/// <summary>One thing that happened at the window. Places are canvas pixels, counted from the top left corner.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    public Key Key { get; init; }
    public KeyModifiers Modifiers { get; init; }

    /// <summary>What was typed; for a composition, the unfinished text ("" ends it).</summary>
    public string? Text { get; init; }

    /// <summary>In the unfinished text.</summary>
    public int Caret { get; init; }

    /// <summary>The mouse is 0, fingers are 1 and up.</summary>
    public int Pointer { get; init; }
    public bool Right { get; init; }
    public float X { get; init; }
    public float Y { get; init; }

    /// <summary>Notches turned: up is positive.</summary>
    public float Wheel { get; init; }
}
