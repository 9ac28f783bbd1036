using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Opens the window where it was left last time, if that place can still be seen.</summary>
internal sealed unsafe class WindowPlacement(PreferenceStore? store)
{
    private const int SmallestWidth = 480, SmallestHeight = 270;

    /// <summary>Milliseconds. On its way to being maximized, a window has sizes that nobody chose.</summary>
    private const ulong Settling = 500;

    private (int X, int Y, int Width, int Height)? place, chosen;
    private ulong since;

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

    /// <summary>Once a frame: keeps in mind what size the player gave the window, for when it is maximized no more.</summary>
    public void Follow(SDL_Window* window, bool fullScreen)
    {
        var now = PlaceOf(window, fullScreen);
        if (now == place) return;
        ulong time = SDL_GetTicks();
        if (place is not null && time - since >= Settling) chosen = place;
        (place, since) = (now, time);
    }

    public void Remember(SDL_Window* window, bool fullScreen)
    {
        if (store is null) return;
        Follow(window, fullScreen);
        store.SetInt("fullScreen", fullScreen ? 1 : 0);
        if (!fullScreen) store.SetInt("maximized", SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) ? 1 : 0);
        if ((place ?? chosen) is { } last)
        {
            store.SetInt("x", last.X);
            store.SetInt("y", last.Y);
            store.SetInt("width", last.Width);
            store.SetInt("height", last.Height);
        }
        store.Save();
    }

    /// <summary>Null while it isn't the player who says how large it is.</summary>
    private static (int X, int Y, int Width, int Height)? PlaceOf(SDL_Window* window, bool fullScreen)
    {
        const SDL_WindowFlags elsewhere = SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_MINIMIZED;
        int x, y, width, height;
        return !fullScreen && (SDL_GetWindowFlags(window) & elsewhere) == 0
            && SDL_GetWindowPosition(window, &x, &y) && SDL_GetWindowSize(window, &width, &height) ? (x, y, width, height) : null;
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
