using System.Buffers.Binary;
using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;

namespace Engine.Tests;

/// <summary>A screen that exists only in memory: real windows open on it, and nobody else does anything there.</summary>
public sealed class VirtualScreen : IDisposable
{
    private const int BytesPerLineAt = 48, ColorsAt = 76, BytesPerColor = 12;
    private const string X11 = "libX11.so.6";

    private readonly Process server;
    private readonly DirectoryInfo memory = Directory.CreateTempSubdirectory("screen");
    private readonly string display;

    public VirtualScreen()
    {
        Xunit.Assert.SkipUnless(OperatingSystem.IsLinux(), "Virtual screens are a thing of Linux.");
        server = Start("Xvfb", $"-displayfd 1 -screen 0 1600x900x24 -nolisten tcp -noreset -fbdir {memory.FullName}");
        display = ":" + (server.StandardOutput.ReadLine() ?? throw new InvalidOperationException(server.StandardError.ReadToEnd()));
        UseDisplay(display);
    }

    /// <summary>Where windows open from now on; null leaves them no place. The runtime's own variables don't reach the window system.</summary>
    public static void UseDisplay(string? name)
    {
        SDL3.SDL_unsetenv_unsafe("WAYLAND_DISPLAY");
        if (name is null) SDL3.SDL_unsetenv_unsafe("DISPLAY");
        else SDL3.SDL_setenv_unsafe("DISPLAY", name, 1);
    }

    /// <summary>What is to be seen there.</summary>
    public SKColor ColorAt(int x, int y) => ColorsOf(y)[x];

    public SKColor[] ColorsOf(int y) => [.. Line(y).Chunk(4).Select(static pixel => new SKColor(pixel[2], pixel[1], pixel[0]))];

    /// <summary>Something stands on the screen that is not black.</summary>
    public bool ShowsSomething
    {
        get
        {
            // The pointer rests in the middle.
            for (int y = 200; y < 700; y += 25)
            {
                if (Line(y).AsSpan(0, 780 * 4).ContainsAnyExcept((byte)0)) return true;
            }
            return false;
        }
    }

    /// <summary>Moves the mouse and types as a person would; see the manual of xdotool.</summary>
    public void Do(string doings)
    {
        using var hand = Start("xdotool", doings);
        hand.WaitForExit();
        if (hand.ExitCode != 0) throw new InvalidOperationException($"xdotool {doings}: {hand.StandardError.ReadToEnd()}");
    }

    /// <summary>Tells a window what a desktop tells it when its cross is clicked. Here there is no desktop to do so.</summary>
    public void CloseWindow(string title)
    {
        const int ClientMessage = 33, BitsOfData = 32;
        using var search = Start("xdotool", $"search --name ^{title}$");
        nint window = nint.Parse(search.StandardOutput.ReadLine()!), link = XOpenDisplay(display);
        var message = new nint[24];
        (message[0], message[4], message[6]) = (ClientMessage, window, BitsOfData);
        (message[5], message[7]) = (XInternAtom(link, "WM_PROTOCOLS", false), XInternAtom(link, "WM_DELETE_WINDOW", false));
        _ = XSendEvent(link, window, false, 0, message);
        _ = XCloseDisplay(link);
    }

    /// <summary>Starts a program whose windows open here.</summary>
    public Process Start(string program, string arguments, params (string Name, string Value)[] settings)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        if (display is not null) start.Environment["DISPLAY"] = display;
        foreach (var (name, value) in settings) start.Environment[name] = value;
        return Process.Start(start) ?? throw new InvalidOperationException($"{program} does not start.");
    }

    public void Dispose()
    {
        UseDisplay(null);
        server.Kill();
        server.WaitForExit();
        server.Dispose();
        memory.Delete(recursive: true);
    }

    [DllImport(X11)]
    private static extern nint XOpenDisplay(string name);

    [DllImport(X11)]
    private static extern nint XInternAtom(nint link, string name, bool onlyIfKnown);

    [DllImport(X11)]
    private static extern int XSendEvent(nint link, nint window, bool propagates, nint mask, nint[] message);

    [DllImport(X11)]
    private static extern int XCloseDisplay(nint link);

    /// <summary>Four bytes a pixel: blue, green, red, nothing.</summary>
    private byte[] Line(int y)
    {
        using var file = new FileStream(Path.Combine(memory.FullName, "Xvfb_screen0"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        Span<byte> head = stackalloc byte[100];
        file.ReadExactly(head);
        int width = Number(head, BytesPerLineAt);
        file.Position = Number(head, 0) + (Number(head, ColorsAt) * BytesPerColor) + (y * width);
        var line = new byte[width];
        file.ReadExactly(line);
        return line;

        static int Number(Span<byte> from, int at) => BinaryPrimitives.ReadInt32BigEndian(from[at..]);
    }
}
