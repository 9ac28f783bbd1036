/*
 * Brings a game to its end within moments and times the frames that show the winner's dialog.
 * Measure gets the figure through Publishing.Fastest, since a first game can only be had in a new
 * process. MeasureHere is that one run: it starts the game at the table on a stepped clock, moves
 * the player's checkers home by hand, lets him roll, and prints the longest frame with the dialog
 * present.
 */
using System.Diagnostics;
using System.Globalization;
using Board;
using Engine;
using Game;

namespace Bench;

/// <summary>The dialog at the end of the first game after the start: from the frame that opens it until all of it has come.</summary>
internal sealed class GameEndMeasurement : IMeasurement
{
    public const string InThisProcess = "game-end-in-this-process";

    private const double Goal = 8, SecondsToCome = 3;
    private const int Attempts = 10;

    public string Name => "dialog";

    public IEnumerable<Figure> Measure()
    {
        double longest = Publishing.Fastest(InThisProcess, Attempts);
        yield return new Figure("the end of the first game", $"{longest:N1} ms, painted by the processor", $"under {Goal} ms", longest < Goal);
    }

    /// <summary>Wins a game, and writes how long the longest frame of its last dialog took.</summary>
    public static int MeasureHere()
    {
        Materials.Prepare().Wait();
        var folder = Directory.CreateTempSubdirectory("game-end-");
        EngineLog.Output = static _ => { };
        // The store is replaced before the game starts, and its file doesn't exist yet, so the
        // game begins without any stored preferences.
        PreferenceStore.Own = new PreferenceStore(Path.Combine(folder.FullName, "preferences.json"));
        var clock = new SteppedClock();
        using var world = new World(clock);
        using var view = new OffscreenView(world);
        GameProgram.StartAtTable(world);
        RunUntil(() => world.Find<GameController>() is { GameState: GameController.State.RUNNING });
        Win();
        double longest = 0;
        // Only frames with the dialog count towards the three seconds, which are the world's time
        // and not real time: about 180 frames.
        for (double shown = 0; shown < SecondsToCome;)
        {
            double taken = Step();
            // The search comes after the step, so the very frame that created the dialog is
            // counted too.
            if (world.Find<SingleplayerWinDialog>() is null) continue;
            shown += 1 / 60.0;
            longest = Math.Max(longest, taken);
        }
        Console.WriteLine(longest.ToString(CultureInfo.InvariantCulture));
        folder.Delete(recursive: true);
        return 0;

        void RunUntil(Func<bool> condition)
        {
            while (!condition()) Step();
        }

        double Step()
        {
            clock.Advance(1 / 60.0);
            // The clock has been advanced already, so the time covers nothing but the frame.
            var start = Stopwatch.GetTimestamp();
            world.Frame();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        // All checkers are home already when the player throws next.
        void Win()
        {
            var services = world.Scenes!.Current!.Container;
            var (board, sides) = (services.Resolve<GameBoard>(), services.Resolve<BoardHomesAndBars>());
            var player = (ControllerUser)world.Find<GameController>()!.Controllers[0];
            // Each point is asked again after every checker taken, until none of the player's is
            // left there. The other side's checkers stay where they are.
            for (int point = 0; point < GameBoardRules.PointCount; point++)
            {
                while (board.HasCheckerOfColor(point, player.CheckerColor)) sides.GetHome(player.Direction).PlaceChecker(board.PopCheckerOnTop(point), setPosition: true);
            }
            // A turn in the middle of its moves is ended first, and frames run until the player
            // may roll again.
            if (player.TurnState == ControllerTurnState.MOVE) player.EndTurn();
            RunUntil(() => player.TurnState == ControllerTurnState.ROLL);
            // Win returns right after the roll. The dialog comes up in the frames that the caller
            // steps and times.
            player.Roll();
        }
    }
}
