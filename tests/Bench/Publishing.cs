using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Bench;

/// <summary>Builds a program as players get it: compiled beforehand, so that it starts without a compiler.</summary>
internal static class Publishing
{
    public static void Publish(string project, string folder)
    {
        string path = Path.Combine(AppContext.BaseDirectory, "../../../../..", project);
        using var publishing = Process.Start("dotnet", ["publish", path, "-c", "Release", "-r", RuntimeInformation.RuntimeIdentifier,
            "--self-contained", "false", "-o", folder, "-v", "quiet", "--nologo"]);
        publishing.WaitForExit();
        if (publishing.ExitCode != 0) throw new InvalidOperationException($"{project} can't be published.");
    }
}
