using System.Diagnostics;
using System.Text.Json;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Tests.Stage;

namespace Bench;

/// <summary>A long sitting on the stage: how long each dialog holds up the game as it first opens, and what memory is left in use.</summary>
internal sealed class WearMeasurement : IMeasurement
{
    public const string InThisProcess = "wear-in-this-process";

    private const double LongestStall = 50;
    private const long Megabyte = 1 << 20, MostMemory = 600, Drift = 20;

    public string Name => "wear";

    public IEnumerable<Figure> Measure() => JsonSerializer.Deserialize<Figure[]>(Publishing.Run(InThisProcess))!;

    public static int MeasureHere()
    {
        Console.WriteLine(JsonSerializer.Serialize(Sit()));
        return 0;
    }

    private static IEnumerable<Figure> Sit()
    {
        using var browser = new Browser();
        using var stage = new OnlineStage(level: 25, coins: 10_000_000, charges: 100, prepare: static (server, _) =>
        {
            foreach (var kind in (GameEventId[])[GameEventId.BLITZ_GAME, GameEventId.VIP_MIRVENS, GameEventId.ADVENT_CALENDAR]) server.Begin(kind);
        });
        var visitor = new Visitor(stage, new Random(1));
        visitor.Settle(presses: 0);
        var stalls = OpenDialogs(stage, Dialogs, isTimed: true);
        // Some open only at a table.
        OnlineGame.Begin(stage, TestGames.AboutToWin());
        stalls.AddRange(OpenDialogs(stage, Dialogs.Except(stalls.Select(static stall => stall.Path)), isTimed: true, isAtTable: true));
        stalls.Sort(static (a, b) => b.Milliseconds.CompareTo(a.Milliseconds));
        var slow = stalls.FindAll(static stall => stall.Milliseconds >= LongestStall);
        yield return new Figure("dialogs that open without a stall", $"{stalls.Count - slow.Count} of {stalls.Count}, painted by the processor", "all", slow.Count == 0);
        foreach (var (path, milliseconds) in slow) yield return new Figure("  " + DialogResNames.NameOf(path), $"{milliseconds:N0} ms", $"under {LongestStall} ms", false);

        Play(games: 50);
        long all = Environment.WorkingSet / Megabyte;
        yield return new Figure("after fifty games and every dialog", $"{all} MB", $"under {MostMemory} MB", all < MostMemory);
        // Memory levels off once caches are full. What the whole process uses still swings by 30 MB then, but its objects don't; a scene that each game
        // left behind would add 260 MB to them.
        Play(games: 50);
        long before = GC.GetTotalMemory(forceFullCollection: false);
        Play(games: 200);
        long gained = (GC.GetTotalMemory(forceFullCollection: false) - before) / Megabyte;
        yield return new Figure("objects gained from game 100 to game 300", $"{gained} MB", $"under {Drift} MB", gained < Drift);

        void Play(int games)
        {
            for (int game = 0; game < games; game++)
            {
                OnlineGame.Begin(stage, TestGames.AboutToWin(), $"room{game % 9}");
                visitor.Settle(presses: 0);
            }
            OpenDialogs(stage, Dialogs, isTimed: false);
            visitor.Settle(presses: 0);
            GC.Collect();
            GC.WaitForPendingFinalizers();
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        }
    }

    private static IEnumerable<string> Dialogs => DialogResNames.All.Except([DialogPreviewerDialog.Path, GameReconnectDialog.Path]);

    /// <returns>Those that could be opened here.</returns>
    private static List<(string Path, double Milliseconds)> OpenDialogs(OnlineStage stage, IEnumerable<string> paths, bool isTimed, bool isAtTable = false)
    {
        const int OpeningFrames = 20;
        List<(string, double)> stalls = [];
        using var watch = new FrameWatch(stage.World, isUnhurried: isAtTable);
        foreach (string path in paths)
        {
            if (!isAtTable) stage.RunUntilMenu();
            stage.UnseenPaintings = isTimed ? 0 : OpeningFrames / 2;
            var dialogs = stage.Get<DialogManager>();
            IDialog? opened = null;
            watch.Begin();
            ZuvoRun.TryRun(path, () => opened = dialogs.CreateDialog(path));
            double longest = watch.End() + watch.LongestOf(() => stage.Frames(1));
            longest = Math.Max(longest, watch.LongestOf(() => stage.Frames(OpeningFrames)));
            if (opened is not null) stalls.Add((path, longest));
            stage.UnseenPaintings = Stage.UsualUnseenPaintings;
            dialogs.ActiveDialogs.ForEach(static dialog => dialog.SceneObject.Destroy());
            stage.Frames(2);
        }
        return stalls;
    }

    /// <summary>Times what the game does in a frame, without the server, which here works in the same thread.</summary>
    private sealed class FrameWatch : IDisposable
    {
        private const int FrameMilliseconds = 16;

        private readonly World world;
        private readonly bool isUnhurried;
        private long start;
        private TimeSpan worked;
        private double longest;

        /// <param name="world">Whose frames are timed.</param>
        /// <param name="isUnhurried">What is prepared on other threads, as a table is, has the time that it has in a window.</param>
        public FrameWatch(World world, bool isUnhurried)
        {
            (this.world, this.isUnhurried) = (world, isUnhurried);
            world.OnFrame(FramePhase.Input, Begin);
            world.OnFrame(FramePhase.FrameEnd, Note);
        }

        public void Begin() => (start, worked) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);

        /// <summary>Others use the machine too: time in which this program did nothing is no stall of its own.</summary>
        public double End() =>
            Math.Min(Stopwatch.GetElapsedTime(start).TotalMilliseconds, (Environment.CpuUsage.TotalTime - worked).TotalMilliseconds);

        public double LongestOf(Action frames)
        {
            longest = 0;
            frames();
            return longest;
        }

        public void Dispose()
        {
            world.RemoveOnFrame(FramePhase.Input, Begin);
            world.RemoveOnFrame(FramePhase.FrameEnd, Note);
        }

        private void Note()
        {
            double taken = End();
            longest = Math.Max(longest, taken);
            if (isUnhurried) Thread.Sleep(Math.Max(0, FrameMilliseconds - (int)taken));
        }
    }
}
