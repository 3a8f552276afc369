namespace Velmora.Engine;

/// <summary>Keys that screens ask for. What is written into a field arrives as text, too.</summary>
public enum Key
{
    None, Escape, Return, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown, Space, Insert,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9, Plus, Minus,
}

[Flags]
public enum KeyModifiers { None = 0, Shift = 1, Control = 2, Alt = 4, LeftControl = 8, LeftAlt = 16, Repeat = 32 }

/// <summary>A widget that takes what is typed. One has the focus at a time.</summary>
public interface ITyping
{
    /// <summary>True when the key did something here.</summary>
    bool KeyDown(Key key, KeyModifiers modifiers);
    void Type(string text);

    /// <summary>Text that the input method has not settled yet.</summary>
    void Compose(string text, int caret);
    void FocusChanged(bool focused);
}
