/*
 * Maps SDL's key codes and modifier flags to the engine's Key and KeyModifiers, without any state.
 * WindowEvents calls both Translate overloads for each key event. Runs of neighbouring keys are
 * mapped by their distance from the first, the others one by one, and what has no match becomes
 * Key.None.
 */
using SDL;
using static SDL.SDL_Keycode;

namespace Engine;

/// <summary>The window system's keys in the engine's terms.</summary>
internal static class WindowKeys
{
    /// <summary>
    /// The ranges need Key to declare its letters, digits and function keys in unbroken order, as
    /// SDL does: SDLK_C lies 2 after SDLK_A and becomes Key.A + 2. Keypad 0 has its own line
    /// because SDL places it after keypad 9.
    /// </summary>
    public static Key Translate(SDL_Keycode key) => key switch
    {
        >= SDLK_A and <= SDLK_Z => From(Key.A, key - SDLK_A),
        >= SDLK_0 and <= SDLK_9 => From(Key.Digit0, key - SDLK_0),
        >= SDLK_F1 and <= SDLK_F12 => From(Key.F1, key - SDLK_F1),
        >= SDLK_KP_1 and <= SDLK_KP_9 => From(Key.Digit1, key - SDLK_KP_1),
        SDLK_KP_0 => Key.Digit0,
        SDLK_LEFT => Key.Left,
        SDLK_RIGHT => Key.Right,
        SDLK_UP => Key.Up,
        SDLK_DOWN => Key.Down,
        SDLK_HOME => Key.Home,
        SDLK_END => Key.End,
        SDLK_PAGEUP => Key.PageUp,
        SDLK_PAGEDOWN => Key.PageDown,
        SDLK_RETURN => Key.Enter,
        SDLK_KP_ENTER => Key.KeypadEnter,
        SDLK_ESCAPE or SDLK_AC_BACK => Key.Escape,
        SDLK_TAB or SDLK_LEFT_TAB => Key.Tab,
        SDLK_SPACE => Key.Space,
        SDLK_BACKSPACE => Key.Backspace,
        SDLK_DELETE => Key.Delete,
        SDLK_INSERT => Key.Insert,
        SDLK_LSHIFT => Key.LeftShift,
        SDLK_RSHIFT => Key.Shift,
        SDLK_LCTRL => Key.LeftControl,
        SDLK_RCTRL => Key.Control,
        SDLK_LALT or SDLK_RALT => Key.Alt,
        SDLK_LGUI or SDLK_RGUI => Key.Command,
        SDLK_MINUS or SDLK_KP_MINUS => Key.Minus,
        SDLK_EQUALS => Key.Equals,
        SDLK_COMMA => Key.Comma,
        SDLK_PERIOD or SDLK_KP_PERIOD => Key.Period,
        SDLK_SLASH or SDLK_KP_DIVIDE => Key.Slash,
        SDLK_GRAVE => Key.Backquote,
        _ => Key.None,
    };

    /// <summary>
    /// Each SDL mask used here covers the left and the right key, so any common bit is enough.
    /// Locks such as Caps Lock are left out.
    /// </summary>
    public static KeyModifiers Translate(SDL_Keymod held)
    {
        var modifiers = KeyModifiers.None;
        if ((held & SDL_Keymod.SDL_KMOD_SHIFT) != 0) modifiers |= KeyModifiers.Shift;
        if ((held & SDL_Keymod.SDL_KMOD_CTRL) != 0) modifiers |= KeyModifiers.Control;
        if ((held & SDL_Keymod.SDL_KMOD_ALT) != 0) modifiers |= KeyModifiers.Alt;
        if ((held & SDL_Keymod.SDL_KMOD_GUI) != 0) modifiers |= KeyModifiers.Command;
        return modifiers;
    }

    private static Key From(Key first, uint offset) => (Key)((uint)first + offset);
}
