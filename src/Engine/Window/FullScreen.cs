using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Lets the window fill the display, and puts it back to where it was.</summary>
internal sealed unsafe class FullScreen(SDL_Window* window)
{
    /// <summary>How often to wait a tenth of a second for a slow window manager.</summary>
    private const int Patience = 5;

    /// <summary>Where the window stood before it was made to fill the display without anybody's help.</summary>
    private SDL_Rect? former;

    public bool IsOn
    {
        get => former is not null || (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set
        {
            if (value == IsOn) return;
            if (value) Enter();
            else Leave();
        }
    }

    private void Enter()
    {
        SDL_Rect place, display;
        SDL_GetWindowPosition(window, &place.x, &place.y);
        SDL_GetWindowSize(window, &place.w, &place.h);
        SDL_SetWindowFullscreen(window, true);
        for (int i = 0; i < Patience; i++)
        {
            SDL_SyncWindow(window);
            if (IsOn) return;
        }
        // There is no window manager who would do it.
        SDL_SetWindowFullscreen(window, false);
        if (!SDL_GetDisplayBounds(SDL_GetDisplayForWindow(window), &display)) return;
        former = place;
        SDL_SetWindowBordered(window, false);
        Place(display);
    }

    private void Leave()
    {
        if (former is { } place)
        {
            former = null;
            SDL_SetWindowBordered(window, true);
            Place(place);
        }
        else
        {
            SDL_SetWindowFullscreen(window, false);
        }
    }

    private void Place(SDL_Rect place)
    {
        SDL_SyncWindow(window);
        SDL_SetWindowPosition(window, place.x, place.y);
        SDL_SetWindowSize(window, place.w, place.h);
    }
}
