/*
 * Drains SDL's event queue and turns each event into a call on the owning window, a request to the
 * world or an InputEvent posted to world.Input. The HandOut without parameters polls until the
 * queue is empty and passes each event to Handle, whose switch acts at once or picks the HandOut
 * overload for mouse buttons, keys or text being composed. Kinds without a case are dropped. The
 * only state kept from one event to the next is the last press and whether it was an echo.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Turns what the window system tells into input and news for the world.</summary>
internal sealed unsafe class WindowEvents(GameWindow owner, SDL_Window* window, World world)
{
    /// <summary>Nobody presses twice in so short a time, in nanoseconds.</summary>
    private const ulong BetweenPresses = 50_000_000;

    /// <summary>
    /// The latest press of a known button, echoes included, so in a run of echoes each is measured
    /// against the one just before it.
    /// </summary>
    private SDL_MouseButtonEvent lastPress;
    /// <summary>
    /// Stays as the last press set it until the next press, so that the release belonging to an
    /// echo is dropped along with it.
    /// </summary>
    private bool isEcho;

    /// <summary>Hands out all that happened since the last call.</summary>
    public void HandOut()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened)) Handle(happened);
    }

    private void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                world.RequestQuit();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED
                or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                owner.FitDisplay();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                owner.PaintAll();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
                owner.SetHidden(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_SHOWN or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                owner.SetHidden(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                world.Focus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                // SDL stamps events in nanoseconds and Time takes seconds: 1,500,000,000 becomes
                // 1.5.
                world.Input.Post(new InputEvent(InputKind.FocusLost) { Time = e.window.timestamp / 1e9 });
                world.Focus(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                world.Input.Post(new InputEvent(InputKind.PointerLeft));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                world.Input.Post(InputEvent.Moved(InPixels(e.motion.x, e.motion.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                HandOut(e.button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // Only the pointer's position is scaled to pixels; the amount scrolled isn't a
                // place in the window and goes on as SDL gives it.
                world.Input.Post(InputEvent.Scrolled(InPixels(e.wheel.mouse_x, e.wheel.mouse_y), new Vector2(e.wheel.x, e.wheel.y)));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                HandOut(e.key);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                if (e.text.GetText() is { Length: > 0 } typed) world.Input.Post(InputEvent.Typed(typed));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                HandOut(e.edit);
                break;
        }
    }

    private void HandOut(in SDL_MouseButtonEvent e)
    {
        PointerButton? button = e.Button switch
        {
            SDLButton.SDL_BUTTON_LEFT => PointerButton.Left,
            SDLButton.SDL_BUTTON_RIGHT => PointerButton.Right,
            SDLButton.SDL_BUTTON_MIDDLE => PointerButton.Middle,
            _ => null,
        };
        // Other buttons end here, before they can touch lastPress or isEcho.
        if (button is not { } known) return;
        // A window manager that watches for clicks may hand a quick one on a second time.
        if (e.down)
        {
            // An echo has the same button at exactly the same spot. After a press at
            // 1,000,000,000, one at 1,020,000,000 is 20,000,000 later and dropped; had it come at
            // 1,060,000,000, it would count as a second click.
            isEcho = e.Button == lastPress.Button && (e.x, e.y) == (lastPress.x, lastPress.y)
                && e.timestamp - lastPress.timestamp < BetweenPresses;
            lastPress = e;
        }
        if (isEcho) return;
        var position = InPixels(e.x, e.y);
        world.Input.Post((e.down ? InputEvent.Pressed(position, known) : InputEvent.Released(position, known)) with { Time = e.timestamp / 1e9 });
    }

    private void HandOut(in SDL_KeyboardEvent e)
    {
        var key = WindowKeys.Translate(e.key);
        var modifiers = WindowKeys.Translate(e.mod);
        if (key == Key.F11)
        {
            // F11 is kept from the world, press and release alike. Repeats are passed over, or
            // holding the key would flip the window back and forth.
            if (e.down && !e.repeat) owner.IsFullScreen = !owner.IsFullScreen;
            return;
        }
        world.Input.Post(e.down ? InputEvent.KeyDown(key, modifiers, e.repeat) : InputEvent.KeyUp(key, modifiers));
    }

    private void HandOut(in SDL_TextEditingEvent e)
    {
        string text = e.GetText() ?? "";
        // Both ends are converted, not the length, as letters may take one unit or two. In "a😀b",
        // start 1 and length 1 give the ends 1 and 3, so a length of 2.
        int start = Units(text, e.start), end = Units(text, e.start + e.length);
        world.Input.Post(InputEvent.Composed(text, start, end - start));
    }

    /// <summary>The window system counts letters, a string counts UTF-16 units.</summary>
    private static int Units(string text, int letters)
    {
        int units = 0;
        foreach (var letter in text.EnumerateRunes())
        {
            // A count of 0 or less gives 0, and one past the end gives the whole length, so the
            // result is a valid place in the text.
            if (letters-- <= 0) break;
            units += letter.Utf16SequenceLength;
        }
        return units;
    }

    /// <summary>
    /// SDL reports positions in window coordinates. At a density of 2, (100, 50) becomes (200,
    /// 100); asking anew each time keeps this right after a move to another display.
    /// </summary>
    private Vector2 InPixels(float x, float y) => new Vector2(x, y) * SDL_GetWindowPixelDensity(window);
}
