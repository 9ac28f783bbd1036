using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// By itself .NET may collect its garbage hundreds of times a second while strangers come by thousands, and everybody waits for each. How much may
/// gather before, it reads from the environment only, and only as it starts.
/// </summary>
internal static partial class ServerMemory
{
    private const string Setting = "DOTNET_GCgen0size", Bytes = "0x4000000";

    /// <summary>Starts the program anew, as the same process; who has chosen a size keeps it. Where that can't be done, the server runs without.</summary>
    public static void MakeRoom()
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable(Setting) is not null) return;
        try
        {
            // After the last word stands a zero, too.
            string[] words = File.ReadAllText("/proc/self/cmdline").Split('\0');
            if (SetVariable(Setting, Bytes, 1) != 0) return;
            // What diagnoses it finds it by this, and it can't open it twice.
            foreach (string door in Directory.GetFiles(Path.GetTempPath(), $"dotnet-diagnostic-{Environment.ProcessId}-*-socket")) File.Delete(door);
            Become(Environment.ProcessPath!, [.. words[..^1], null]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or DllNotFoundException or EntryPointNotFoundException)
        {
            // The system only looks like Linux.
        }
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int replaces);

    /// <summary>Comes back only when it fails.</summary>
    [LibraryImport("libc", EntryPoint = "execv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Become(string program, string?[] words);
}
