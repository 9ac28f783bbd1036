using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Opens the window where it was left last time, if that place can still be seen.</summary>
internal sealed unsafe class WindowPlacement(PreferenceStore? store)
{
    private const int SmallestWidth = 480, SmallestHeight = 270;

    public bool WasFullScreen => store?.GetInt("fullScreen") is not null and not 0;

    public static void LimitSize(SDL_Window* window) => SDL_SetWindowMinimumSize(window, SmallestWidth, SmallestHeight);

    /// <summary>The size it had last time, or the one drawn for; never larger than the display.</summary>
    public (int Width, int Height) FirstSize()
    {
        SDL_Rect usable;
        if (LastPlace is { w: > 0, h: > 0 } last)
        {
            if (SDL_GetDisplayUsableBounds(SDL_GetDisplayForRect(&last), &usable))
                (last.w, last.h) = (Math.Min(last.w, usable.w), Math.Min(last.h, usable.h));
            return (Math.Max(last.w, SmallestWidth), Math.Max(last.h, SmallestHeight));
        }
        var display = SDL_GetPrimaryDisplay();
        float scale = SDL_GetDisplayContentScale(display);
        if (scale <= 0) scale = 1;
        if (SDL_GetDisplayUsableBounds(display, &usable)) scale = MathF.Min(scale, MathF.Min(usable.w / 1280f, usable.h / 720f));
        return ((int)(1280 * scale), (int)(720 * scale));
    }

    public void Restore(SDL_Window* window)
    {
        if (store is null) return;
        // Who has only ever seen it maximized has no other place.
        if (store.HasKey("x")) Place(window);
        if (store.GetInt("maximized") != 0) SDL_MaximizeWindow(window);
    }

    public void Remember(SDL_Window* window, bool fullScreen)
    {
        if (store is null) return;
        var flags = SDL_GetWindowFlags(window);
        bool maximized = (flags & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0;
        store.SetInt("fullScreen", fullScreen ? 1 : 0);
        if (!fullScreen) store.SetInt("maximized", maximized ? 1 : 0);
        if (!fullScreen && !maximized && (flags & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) == 0)
        {
            int x, y, width, height;
            if (SDL_GetWindowPosition(window, &x, &y) && SDL_GetWindowSize(window, &width, &height))
            {
                store.SetInt("x", x);
                store.SetInt("y", y);
                store.SetInt("width", width);
                store.SetInt("height", height);
            }
        }
        store.Save();
    }

    private void Place(SDL_Window* window)
    {
        var place = LastPlace;
        (place.w, place.h) = FirstSize();
        SDL_Rect usable, visible;
        if (SDL_GetDisplayUsableBounds(SDL_GetDisplayForRect(&place), &usable) && SDL_GetRectIntersection(&place, &usable, &visible)
            && visible.w >= SmallestWidth / 2 && visible.h >= SmallestHeight / 2)
        {
            SDL_SetWindowPosition(window, place.x, place.y);
        }
    }

    private SDL_Rect LastPlace => store is null ? default
        : new SDL_Rect { x = store.GetInt("x"), y = store.GetInt("y"), w = store.GetInt("width"), h = store.GetInt("height") };
}
