using System.Diagnostics;
using System.Globalization;
using Engine;
using Externals;
using MainServer;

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
        var milliseconds = Publishing.Fastest(InThisProcess, Attempts);
        yield return new Figure("register all messages at client start", $"{milliseconds:N1} ms", "under 5 ms", milliseconds < 5);
    }

    public static int MeasureHere()
    {
        // By now the game has built objects, read its settings and written to its log.
        new SceneObject("Title").AddComponent<Title>();
        _ = new DataLocal.Settings();
        EngineLog.Output = _ => { };
        LogUtil.Log($"Started at {DateTime.Now}");
        var start = Stopwatch.GetTimestamp();
        _ = new Connection();
        Console.WriteLine(Stopwatch.GetElapsedTime(start).TotalMilliseconds.ToString(CultureInfo.InvariantCulture));
        return 0;
    }

    private sealed class Title : ZuvoBehaviour;

    private sealed class Connection : ConnectionServices;
}
