using System.Diagnostics;
using Engine.Tests;

namespace Bench;

/// <summary>The published game, seen from outside: how long until something is to be seen, and what it costs at rest.</summary>
internal sealed class StartMeasurement : IMeasurement
{
    /// <summary>Until the table is laid, the computer has played if it begins, the dice are thrown for who doesn't throw them, and a move is awaited.</summary>
    private const int OpeningSeconds = 32;

    private const int RestSeconds = 10;

    public string Name => "start";

    public IEnumerable<Figure> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("published");
        Publishing.Publish("src/Desktop", folder.FullName);
        using var screen = new VirtualScreen();
        double fastest = double.MaxValue, atRest = double.MaxValue;
        for (int i = 0; i < 5; i++)
        {
            var watch = Stopwatch.StartNew();
            using var game = screen.Start(Path.Combine(folder.FullName, "backgammon"), "", ("XDG_DATA_HOME", Path.Combine(folder.FullName, "data")));
            while (!screen.ShowsSomething)
            {
                if (game.HasExited || watch.Elapsed.TotalSeconds > 30) throw new InvalidOperationException("The game shows nothing.");
                Thread.Sleep(2);
            }
            fastest = Math.Min(fastest, watch.Elapsed.TotalSeconds);
            if (i == 0) atRest = CostAtRest(game);
            game.Kill();
            game.WaitForExit();
            while (screen.ShowsSomething) Thread.Sleep(2);
        }
        folder.Delete(recursive: true);
        yield return new Figure("from the start to the first picture", $"{fastest * 1000:N0} ms", "under 1 s", fastest < 1);
        yield return new Figure("a screen at rest", $"{atRest:P2} of a core", "under 1 %", atRest < 0.01);
    }

    private static double CostAtRest(Process game)
    {
        Thread.Sleep(OpeningSeconds * 1000);
        game.Refresh();
        var before = game.TotalProcessorTime;
        Thread.Sleep(RestSeconds * 1000);
        game.Refresh();
        return (game.TotalProcessorTime - before).TotalSeconds / RestSeconds;
    }
}
