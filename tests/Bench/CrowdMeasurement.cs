/*
 * Starts a server on a temporary folder and lets a hundred pairs of players use it at once, each
 * table on a thread of its own. PlayAll seats the pairs, holds them at a barrier until the last
 * one sits, and then lets Play time each move from its sending to its arrival at the other seat.
 * The delays of all tables end in one sorted list, from which Measure reads the median and the
 * 99th percentile by index.
 */
using System.Diagnostics;
using LocalServer;
using LocalServer.Tests;

namespace Bench;

/// <summary>How soon a move reaches the other seat while a hundred tables play, over real sockets and stored on disk.</summary>
internal sealed class CrowdMeasurement : IMeasurement
{
    private const int Tables = 100, Turns = 12;

    public string Name => "crowd";

    public IEnumerable<Figure> Measure()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            using var host = new ServerHost(folder.FullName, new ServerOptions(), new Uri("ws://127.0.0.1:0"));
            var delays = PlayAll(host.Address, Tables, Turns);
            // The list is sorted, so an index is a rank: of 1,000 delays, number 500 is the
            // median, and number 990 has only nine slower ones behind it.
            var (median, late) = (delays[delays.Count / 2], delays[delays.Count * 99 / 100]);
            var figure = $"{median:N1} ms, 99 of 100 within {late:N1} ms; {delays.Count:N0} moves";
            return [new($"a move at {Tables} tables", figure, "20 ms", late < 20)];
        }
        finally
        {
            // The host is declared inside the try, so it is disposed before its folder is deleted.
            folder.Delete(recursive: true);
        }
    }

    /// <returns>How many milliseconds each move took to the other seat, the shortest first.</returns>
    public static List<double> PlayAll(Uri server, int count, int turns, Action? whenSeated = null)
    {
        // The barrier calls whenSeated once, after the last table has arrived and before any table
        // is let go.
        using var allSeated = new Barrier(count, _ => whenSeated?.Invoke());
        // ToList starts every table before the first result is awaited. Without it the first table
        // would wait at the barrier for others that had not begun. LongRunning keeps these
        // blocking games from using up the thread pool.
        var tables = Enumerable.Range(0, count).Select(_ => Task.Factory.StartNew(PlayOne, TaskCreationOptions.LongRunning)).ToList();
        return [.. tables.SelectMany(table => table.Result).Order()];

        List<double> PlayOne()
        {
            var (one, two, roll) = RealPlayer.Meet(server);
            using RealPlayer starter = one, other = two;
            allSeated.SignalAndWait(TimeSpan.FromMinutes(1));
            return Play(starter, other, roll, turns);
        }
    }

    private static List<double> Play(RealPlayer mover, RealPlayer other, int[] roll, int turns)
    {
        var delays = new List<double>();
        // The seats are swapped after each turn, so mover is the one whose turn it is.
        for (var turn = 0; turn < turns; turn++, (mover, other) = (other, mover))
        {
            Pause();
            // The first roll came from the meeting of the two, so only later turns throw.
            if (turn > 0) roll = mover.Roll();
            foreach (var move in mover.Think(roll))
            {
                Pause();
                var sent = Stopwatch.GetTimestamp();
                mover.Play(move);
                other.Table.Next<TableMove>();
                delays.Add(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
            }
            Pause();
            mover.HandOver(other);
        }
        return delays;
    }

    /// <summary>Brisker than people play, even in blitz.</summary>
    private static void Pause() => Thread.Sleep(Random.Shared.Next(200, 600));
}
