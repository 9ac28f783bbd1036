using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>By what a window is painted.</summary>
public enum WindowPainter
{
    /// <summary>
    /// The graphics card if there is one. Software that merely plays the part of one is far slower than painting in
    /// memory, so it is passed over.
    /// </summary>
    Automatic,

    /// <summary>OpenGL, whoever provides it.</summary>
    OpenGl,

    Memory,
}

/// <summary>What a frame is painted on until it is shown in the window.</summary>
internal abstract unsafe class WindowCanvas : IDisposable
{
    /// <summary>Showing a frame waits until the display has taken it.</summary>
    public virtual bool WaitsForDisplay => false;

    /// <summary>Whether the window must be one on which OpenGL can paint.</summary>
    public static bool NeedsOpenGl(WindowPainter painter) =>
        painter == WindowPainter.OpenGl || (painter == WindowPainter.Automatic && GraphicsCardCanvas.MayExist);

    public static WindowCanvas Create(SDL_Window* window, WindowPainter painter)
    {
        bool mayBeCard = painter != WindowPainter.Memory && (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_OPENGL) != 0;
        var card = mayBeCard ? GraphicsCardCanvas.TryCreate(window, takesSoftware: painter == WindowPainter.OpenGl) : null;
        return (WindowCanvas?)card ?? new MemoryCanvas(window);
    }

    /// <summary>The canvas that was begun still holds the last frame: only what changed must be painted.</summary>
    public virtual bool HoldsLastFrame => false;

    /// <summary>The window has another size: the last frame fills it, until one that fits is painted.</summary>
    /// <param name="size">In pixels.</param>
    public virtual void Stretch(SKSizeI size) { }

    /// <summary>The canvas for the next frame. Null when there is nothing to paint on at present.</summary>
    public abstract SKCanvas? Begin(SKSizeI size);

    /// <summary>Shows the frame. False when the canvas was lost with all it knew: make a new one.</summary>
    /// <param name="changed">Where it differs from the last one, in pixels.</param>
    public abstract bool Show(IReadOnlyList<SKRectI> changed);

    public abstract void Dispose();
}

/// <summary>Paints by the processor, straight into the window's own memory.</summary>
internal sealed unsafe class MemoryCanvas : WindowCanvas
{
    private const int MostSmoothPixels = 4_000_000;

    private readonly SDL_Window* window;
    private SDL_Surface* pixels;
    private SKSurface? surface;
    private bool isNew;

    public MemoryCanvas(SDL_Window* window)
    {
        this.window = window;
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
    }

    public override bool HoldsLastFrame => !isNew;

    public override void Stretch(SKSizeI size)
    {
        if (surface is null || surface.Canvas.DeviceClipBounds.Size == size || !SDL_WindowHasSurface(window)) return;
        using var last = surface.Snapshot();
        if (Begin(size) is not { } canvas) return;
        // On a large display, smoothing would take longer than the next frame.
        var edges = (long)size.Width * size.Height > MostSmoothPixels ? SKFilterMode.Nearest : SKFilterMode.Linear;
        canvas.DrawImage(last, SKRect.Create(canvas.DeviceClipBounds.Size), new SKSamplingOptions(edges));
        SDL_UpdateWindowSurface(window);
    }

    public override SKCanvas? Begin(SKSizeI size)
    {
        // The window gives out new memory when its size changes.
        var now = SDL_GetWindowSurface(window);
        if (now != null && (now != pixels || surface is null || surface.Canvas.DeviceClipBounds.Size != new SKSizeI(now->w, now->h)))
        {
            isNew = true;
            surface?.Dispose();
            pixels = now;
            surface = SKSurface.Create(new SKImageInfo(now->w, now->h, ColorsOf(now->format), SKAlphaType.Opaque), (nint)now->pixels, now->pitch);
        }
        if (now != null && surface is not null) return surface.Canvas;
        EngineLog.Warning($"The window can't be painted on at present: {SDL_GetError()}");
        return null;
    }

    public override bool Show(IReadOnlyList<SKRectI> changed)
    {
        isNew = false;
        var areas = stackalloc SDL_Rect[changed.Count];
        for (int i = 0; i < changed.Count; i++) areas[i] = new SDL_Rect { x = changed[i].Left, y = changed[i].Top, w = changed[i].Width, h = changed[i].Height };
        if (changed.Count > 0) SDL_UpdateWindowSurfaceRects(window, areas, changed.Count);
        return true;
    }

    public override void Dispose()
    {
        surface?.Dispose();
        surface = null;
        SDL_DestroyWindowSurface(window);
    }

    private static SKColorType ColorsOf(SDL_PixelFormat format) => format switch
    {
        SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_RGB565 => SKColorType.Rgb565,
        _ => throw new NotSupportedException($"The display wants its colours as {format}, which can't be painted."),
    };
}
