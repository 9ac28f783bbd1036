using System.Diagnostics;
using System.Globalization;
using Engine;
using Game;

namespace Bench;

/// <summary>The first game after the start: from the first picture until the first turn, while the board opens and checkers fly in.</summary>
internal sealed class OpeningMeasurement : IMeasurement
{
    public const string InThisProcess = "opening-in-this-process";

    /// <summary>Of a display that shows sixty pictures a second.</summary>
    private const double Goal = 1000 / 60.0;

    /// <summary>The scene is built in the first, and seen in the second.</summary>
    private const int FramesOfFirstPicture = 2;

    private const int Attempts = 10;

    public string Name => "opening";

    public IEnumerable<Figure> Measure()
    {
        double longest = Publishing.Fastest(InThisProcess, Attempts);
        yield return new Figure("the opening of the first game", $"{longest:N1} ms, painted by the processor", $"under {Goal:N1} ms", longest < Goal);
    }

    /// <summary>Writes how long the longest frame took.</summary>
    public static int MeasureHere()
    {
        var folder = Directory.CreateTempSubdirectory("opening-");
        EngineLog.Output = static _ => { };
        PreferenceStore.Own = new PreferenceStore(Path.Combine(folder.FullName, "preferences.json"));
        var clock = new SteppedClock();
        using var world = new World(clock);
        using var view = new OffscreenView(world);
        GameProgram.StartAtTable(world);
        double longest = 0;
        for (int frame = 0; world.Find<GameController>() is not { GameState: GameController.State.RUNNING }; frame++)
        {
            clock.Advance(1 / 60.0);
            var start = Stopwatch.GetTimestamp();
            world.Frame();
            double taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            if (frame >= FramesOfFirstPicture) longest = Math.Max(longest, taken);
            // What is prepared on other threads has the time that it has in a window.
            Thread.Sleep((int)Math.Max(0, Goal - taken));
        }
        Console.WriteLine(longest.ToString(CultureInfo.InvariantCulture));
        folder.Delete(recursive: true);
        return 0;
    }
}
