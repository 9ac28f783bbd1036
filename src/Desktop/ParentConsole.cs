using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// On Windows the game is a program without a console, so that none opens beside its window. What it says still reaches the console from
/// which it was started, or the file or pipe that was put in that one's place.
/// </summary>
internal static partial class ParentConsole
{
    private const int OfParent = -1, OpenExisting = 3;
    private const uint ReadAndWrite = 0xC0000000, Shared = 3;

    /// <summary>Input, output and errors, as Windows numbers them.</summary>
    private static readonly int[] streams = [-10, -11, -12];

    /// <summary>To be called before anything is written.</summary>
    public static void Attach()
    {
        if (!OperatingSystem.IsWindows()) return;
        nint[] given = [.. streams.Select(GetStdHandle)];
        if (!AttachConsole(OfParent)) return;
        foreach (var (stream, handle) in streams.Zip(given))
        {
            // Attaching may have put the console in the place of a file.
            SetStdHandle(stream, IsUsable(handle) ? handle : CreateFile(
                stream == streams[0] ? "CONIN$" : "CONOUT$", ReadAndWrite, Shared, 0, OpenExisting, 0, 0));
        }
    }

    private static bool IsUsable(nint handle) => handle is not (0 or -1) && GetFileType(handle) != 0;

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);

    [LibraryImport("kernel32")]
    private static partial nint GetStdHandle(int stream);

    [LibraryImport("kernel32")]
    private static partial int SetStdHandle(int stream, nint handle);

    [LibraryImport("kernel32")]
    private static partial int GetFileType(nint handle);

    [LibraryImport("kernel32", EntryPoint = "CreateFileW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial nint CreateFile(string name, uint access, uint sharing, nint security, int creation, int flags, nint template);
}
