namespace Engine;

/// <summary>A key by what it does in the player's own keyboard layout.</summary>
public enum Key : byte
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Left, Right, Up, Down, Home, End, PageUp, PageDown,
    Enter, KeypadEnter, Escape, Tab, Space, Backspace, Delete, Insert,
    Shift, Control, Alt, Command,
    Minus, Equals, Comma, Period, Slash, Backquote,

    /// <summary>Held and pressed together with <see cref="Shift"/> or <see cref="Control"/>: for who means only the left one.</summary>
    LeftShift, LeftControl,
}

[Flags]
public enum KeyModifiers : byte { None = 0, Shift = 1, Control = 2, Alt = 4, Command = 8 }

/// <summary>A key going down, as components see it.</summary>
public readonly record struct KeyPress(Key Key, KeyModifiers Modifiers, bool IsRepeat)
{
    public bool Shift => (Modifiers & KeyModifiers.Shift) != 0;

    /// <summary>The modifier of shortcuts such as copy: Command on a Mac, Control elsewhere.</summary>
    public bool Shortcut => (Modifiers & (OperatingSystem.IsMacOS() ? KeyModifiers.Command : KeyModifiers.Control)) != 0;

    /// <summary>The modifier that makes the caret jump by words: Alt on a Mac, Control elsewhere.</summary>
    public bool ByWord => (Modifiers & (OperatingSystem.IsMacOS() ? KeyModifiers.Alt : KeyModifiers.Control)) != 0;
}
