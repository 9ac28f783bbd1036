/*
 * Plays many simulated months side by side and tells which of them failed. Measure runs as many
 * loops as there are processors. Each loop starts one child process after another, with the next
 * free seed. In the child, MeasureHere plays the month and answers through its exit code, 0 for
 * success and 1 for an exception.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Tests.Stage;

namespace Bench;

/// <summary>
/// As many newcomers' months as all cores can play in ten minutes. A process holds one world, so each has its own. Their reports are
/// written into the folder that MONTH_REPORTS names.
/// </summary>
internal sealed class MonthMeasurement : IMeasurement
{
    public const string InThisProcess = "month-in-this-process";

    private static readonly TimeSpan Time = TimeSpan.FromMinutes(10);

    public string Name => "month";

    public IEnumerable<Figure> Measure()
    {
        ConcurrentDictionary<int, bool> kept = [];
        var (watch, lastSeed) = (Stopwatch.StartNew(), 0);
        Parallel.For(0, Environment.ProcessorCount, _ =>
        {
            // Another month begins only if the longest one of this loop would still fit in: after
            // 8 minutes with a longest of 3, the loop ends.
            for (var longest = TimeSpan.Zero; watch.Elapsed + longest < Time;)
            {
                // The atomic increment gives each month a seed of its own, starting at 1, so no
                // result overwrites another.
                var (seed, begun) = (Interlocked.Increment(ref lastSeed), watch.Elapsed);
                using var month = Process.Start("dotnet", [typeof(MonthMeasurement).Assembly.Location, InThisProcess, $"{seed}"]);
                month.WaitForExit();
                kept[seed] = month.ExitCode == 0;
                longest = TimeSpan.FromTicks(Math.Max(longest.Ticks, (watch.Elapsed - begun).Ticks));
            }
        });
        string failed = string.Join(", ", kept.Where(static month => !month.Value).Select(static month => month.Key).Order());
        yield return new Figure("months of play", failed == "" ? $"{kept.Count} kept their books" : $"of {kept.Count}, failed: {failed}", "none fails", failed == "");
    }

    public static int MeasureHere(int seed)
    {
        using var month = new Month(seed);
        try
        {
            month.PlayWhole();
            return 0;
        }
        catch (Exception failure)
        {
            Console.Error.WriteLine($"MONTH_SEED={seed} ./test WholeGame repeats this:\n{failure}\n");
            return 1;
        }
        finally
        {
            // Being in the finally block, the report is written for a failed month too.
            if (Environment.GetEnvironmentVariable("MONTH_REPORTS") is { } folder)
                File.WriteAllLines(Path.Combine(folder, $"{seed}.txt"), month.Report());
        }
    }
}
