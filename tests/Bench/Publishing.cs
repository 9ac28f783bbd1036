using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace Bench;

/// <summary>Builds a program as players get it: compiled beforehand, so that it starts without a compiler.</summary>
internal static class Publishing
{
    private static readonly Lazy<string> bench = new(() =>
    {
        var folder = Directory.CreateTempSubdirectory("published").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
        Publish("tests/Bench", folder);
        return Path.Combine(folder, "Bench.dll");
    });

    /// <summary>
    /// The least milliseconds that something takes in code that never ran before: each attempt is a new process of the published
    /// bench, which writes them.
    /// </summary>
    public static double Fastest(string measurementInThisProcess, int attempts) =>
        Enumerable.Range(0, attempts).Min(_ => double.Parse(Run(measurementInThisProcess), CultureInfo.InvariantCulture));

    /// <summary>What a new process of the published bench writes.</summary>
    public static string Run(string measurementInThisProcess)
    {
        using var process = Process.Start(new ProcessStartInfo("dotnet", [bench.Value, measurementInThisProcess])
        {
            RedirectStandardOutput = true,
            Environment = { ["DOTNET_TieredCompilation"] = "1" },
        })!;
        return process.StandardOutput.ReadToEnd();
    }

    public static void Publish(string project, string folder)
    {
        string path = Path.Combine(AppContext.BaseDirectory, "../../../../..", project);
        using var publishing = Process.Start("dotnet", ["publish", path, "-c", "Release", "-r", RuntimeInformation.RuntimeIdentifier,
            "--self-contained", "false", "-o", folder, "-v", "quiet", "--nologo"]);
        publishing.WaitForExit();
        if (publishing.ExitCode != 0) throw new InvalidOperationException($"{project} can't be published.");
    }
}
