/*
 * Publishes the game into a temporary folder and plays it from outside, by clicks, keys, log lines
 * and the colours on a virtual screen. All sittings share one home folder, so their order matters:
 * the first takes a newcomer to the menu, the next five are timed as the starts of a returning
 * player, and the last is left at rest. Its processor time is measured first with the window
 * shown, then with it hidden.
 */
using System.Diagnostics;
using Desktop.Tests;
using Engine.Tests;

namespace Bench;

/// <summary>The published game of a returning player, server included: how soon the menu is there, and what it costs at rest.</summary>
internal sealed class MenuMeasurement : IMeasurement
{
    /// <summary>Only there can a newcomer skip all lessons at once.</summary>
    private const string Staging = "--staging";

    private static readonly TimeSpan Settling = TimeSpan.FromSeconds(15), Rest = TimeSpan.FromSeconds(20);

    public string Name => "menu";

    public IEnumerable<Figure> Measure()
    {
        string folder = Directory.CreateTempSubdirectory("published").FullName, program = Path.Combine(folder, "backgammon");
        Publishing.Publish("src/Desktop", folder);
        using var screen = new VirtualScreen();
        // Nothing is timed in this sitting. It leaves behind the home folder of a player who has
        // reached the menu.
        using (var first = Sit())
        {
            first.Until(() => first.HasWritten("Starting tutorial: GameFirst"), "consent", () => first.TryClickYellow());
            first.Until(() => ShowsMenu(first), "menu", () => first.Click(1210, 160));
            first.CloseWindow();
        }

        double fastest = Enumerable.Range(0, 5).Min(_ => SecondsUntilMenu());
        yield return new Figure("a second start reaches the menu", $"{fastest:N2} s", "under 1.5 s", fastest < 1.5);

        using (var last = Sit())
        {
            // A dimmed band means that something lies over the menu. Twice a second a yellow
            // button is tried first, and only if there is none is Escape pressed.
            for (var watch = Stopwatch.StartNew(); watch.Elapsed < Settling; Thread.Sleep(500))
            {
                // The welcome gift wants to be taken, all else to be closed.
                if (!IsBandBright(last) && !last.TryClickYellow()) screen.Do("mousemove 170 100 key Escape");
            }
            // With a dialog still open the figure would not be that of the menu, so the
            // measurement stops here.
            if (!IsBandBright(last)) throw new InvalidOperationException("The menu doesn't come to rest.");
            double shown = ShareOfACore(last.Game);
            yield return new Figure("the menu at rest", $"{shown:P1} of a core, painted by the processor", "under 3 %", shown < 0.03);
            // With --sync the command returns only once the window is gone, so no shown frame
            // falls into the second figure.
            screen.Do("search --name Backgammon windowunmap --sync");
            double hidden = ShareOfACore(last.Game);
            yield return new Figure("the menu, minimised", $"{hidden:P1} of a core", "under 1 %", hidden < 0.01);
        }
        Directory.Delete(folder, recursive: true);

        Sitting Sit() => new(screen, Path.Combine(folder, "home"), Staging, program);

        double SecondsUntilMenu()
        {
            // The watch starts before the process does, so launching it counts, while closing it
            // doesn't.
            var watch = Stopwatch.StartNew();
            using var sitting = Sit();
            sitting.Until(() => ShowsMenu(sitting), "menu");
            double seconds = watch.Elapsed.TotalSeconds;
            sitting.CloseWindow();
            return seconds;
        }
    }

    /// <summary>By the blue band at its foot, also where a dialog dims it.</summary>
    private static bool ShowsMenu(Sitting sitting) =>
        sitting.HasWritten("UserState: IN_MENUS") && sitting.ColorAt(640, 716) is { Red: < 80, Blue: > 60 };

    private static bool IsBandBright(Sitting sitting) => sitting.ColorAt(1200, 690) is { Red: > 220 };

    /// <summary>
    /// Process keeps the values it has read, so without the second Refresh the difference would be
    /// zero. The time is summed over all cores: 0.6 s of work within the 20 s is 3 %, and several
    /// busy threads could exceed 100 %.
    /// </summary>
    private static double ShareOfACore(Process game)
    {
        game.Refresh();
        var before = game.TotalProcessorTime;
        Thread.Sleep(Rest);
        game.Refresh();
        return (game.TotalProcessorTime - before) / Rest;
    }
}
