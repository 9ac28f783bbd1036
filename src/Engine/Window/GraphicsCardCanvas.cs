using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Paints through OpenGL.</summary>
internal sealed unsafe class GraphicsCardCanvas : WindowCanvas
{
    private const int Renderer = 0x1F01, Rgba8 = 0x8058;
    private const long TextureMemory = 512L << 20;
    private static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "swrast", "software", "GDI Generic"];

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* state;
    private readonly GRContext context;
    private readonly delegate* unmanaged<uint> resetStatus;
    private GRBackendRenderTarget? target;
    private SKSurface? surface;

    private GraphicsCardCanvas(SDL_Window* window, SDL_GLContextState* state, GRContext context)
    {
        this.window = window;
        this.state = state;
        this.context = context;
        context.SetResourceCacheLimit(TextureMemory);
        if (SDL_GL_ExtensionSupported("GL_ARB_robustness"u8))
            resetStatus = (delegate* unmanaged<uint>)SDL_GL_GetProcAddress("glGetGraphicsResetStatusARB"u8);
        WaitsForDisplay = SDL_GL_SetSwapInterval(1);
    }

    public override bool WaitsForDisplay { get; }

    /// <summary>False when there is surely no card: asking OpenGL would only cost time at the start.</summary>
    public static bool MayExist =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidiactl") || File.Exists("/dev/dxg");

    /// <summary>To be called before the window is created.</summary>
    public static void Prepare()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
    }

    public static GraphicsCardCanvas? TryCreate(SDL_Window* window, bool takesSoftware)
    {
        var state = CreateContext(window);
        if (state == null)
        {
            EngineLog.Info($"No OpenGL ({SDL_GetError()}): painting in memory.");
            return null;
        }
        string renderer = NameOfRenderer();
        using var gl = !takesSoftware && IsSoftware(renderer) ? null : GRGlInterface.Create();
        var context = gl is null ? null : GRContext.CreateGl(gl);
        if (context is not null) return new GraphicsCardCanvas(window, state, context);
        EngineLog.Info($"No graphics card ({renderer}): painting in memory.");
        SDL_GL_DestroyContext(state);
        return null;
    }

    public override SKCanvas? Begin(SKSizeI size)
    {
        if (surface is null || target!.Width != size.Width || target.Height != size.Height)
        {
            surface?.Dispose();
            target?.Dispose();
            target = new GRBackendRenderTarget(size.Width, size.Height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
            surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }
        return surface?.Canvas;
    }

    public override bool Show(IReadOnlyList<SKRectI> changed)
    {
        context.Flush();
        SDL_GL_SwapWindow(window);
        return !context.IsAbandoned && (resetStatus == null || resetStatus() == 0);
    }

    public override void Dispose()
    {
        surface?.Dispose();
        target?.Dispose();
        context.AbandonContext(releaseResources: true);
        context.Dispose();
        SDL_GL_DestroyContext(state);
    }

    /// <summary>One that tells when it loses its pictures, if the card knows how.</summary>
    private static SDL_GLContextState* CreateContext(SDL_Window* window)
    {
        const SDL_GLAttr whenLost = SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION;
        SDL_GL_SetAttribute(whenLost, (int)SDL_GLContextResetNotification.SDL_GL_CONTEXT_RESET_LOSE_CONTEXT);
        var state = SDL_GL_CreateContext(window);
        if (state != null) return state;
        SDL_GL_SetAttribute(whenLost, (int)SDL_GLContextResetNotification.SDL_GL_CONTEXT_RESET_NO_NOTIFICATION);
        return SDL_GL_CreateContext(window);
    }

    private static string NameOfRenderer()
    {
        var getString = (delegate* unmanaged<int, byte*>)SDL_GL_GetProcAddress("glGetString"u8);
        return getString == null ? "" : Marshal.PtrToStringUTF8((nint)getString(Renderer)) ?? "";
    }

    private static bool IsSoftware(string renderer) =>
        SoftwareRenderers.Any(name => renderer.Contains(name, StringComparison.OrdinalIgnoreCase));
}
