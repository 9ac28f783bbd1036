using System.Diagnostics;
using System.Globalization;
using NetworkClient.MainServer;
using Zuvo.NetworkRpc;

namespace Bench;

/// <summary>
/// The part of the game's start in which the clients of all services tell the call manager their messages. It happens once, in code
/// that never ran before, so each attempt takes a process of its own, published as the game is.
/// </summary>
internal sealed class RegistrationMeasurement : IMeasurement
{
    public const string InThisProcess = "registration-in-this-process";

    private const int Attempts = 10;

    public string Name => "registration";

    public IEnumerable<Figure> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("published");
        Publishing.Publish("tests/Bench", folder.FullName);
        var milliseconds = Enumerable.Range(0, Attempts).Min(_ => MeasureInNewProcess(Path.Combine(folder.FullName, "Bench.dll")));
        folder.Delete(recursive: true);
        yield return new Figure("register all messages at client start", $"{milliseconds:N1} ms", "under 5 ms", milliseconds < 5);
    }

    public static int MeasureHere()
    {
        // The game has written to its log by now, which needs the time's format, and that all that is known of cultures.
        _ = DateTime.Now.ToString(CultureInfo.InvariantCulture);
        var constructors = typeof(ServiceAuthService).Assembly.GetTypes()
            .Where(type => type.Namespace == typeof(ServiceAuthService).Namespace && type.IsSubclassOf(typeof(ServiceClient)))
            .Select(type => type.GetConstructors().Single())
            .ToArray();
        var start = Stopwatch.GetTimestamp();
        object[] callManager = [new RpcCallManager(defaultTimeoutSecs: 10)];
        foreach (var constructor in constructors) constructor.Invoke(callManager);
        Console.WriteLine(Stopwatch.GetElapsedTime(start).TotalMilliseconds.ToString(CultureInfo.InvariantCulture));
        return 0;
    }

    private static double MeasureInNewProcess(string program)
    {
        using var process = Process.Start(new ProcessStartInfo("dotnet", [program, InThisProcess])
        {
            RedirectStandardOutput = true,
            Environment = { ["DOTNET_TieredCompilation"] = "1" },
        })!;
        return double.Parse(process.StandardOutput.ReadToEnd(), CultureInfo.InvariantCulture);
    }
}
