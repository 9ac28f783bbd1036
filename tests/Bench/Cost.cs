using System.Diagnostics;

namespace Bench;

/// <summary>What one run of an action takes, once it is warm.</summary>
internal readonly record struct Cost(double Nanoseconds, double Bytes)
{
    public static Cost Of(Action action)
    {
        var batch = 1;
        for (var warmUp = Stopwatch.StartNew(); warmUp.Elapsed < TimeSpan.FromMilliseconds(100);)
            batch = Math.Max(batch, (int)(200_000 / RunBatch(batch, action).Nanoseconds));

        // Others use the machine too: the quietest of many short rounds is the one that tells.
        return Enumerable.Range(0, 2000).Select(_ => RunBatch(batch, action)).MinBy(cost => cost.Nanoseconds);
    }

    /// <summary>What the result of an action holds in memory for as long as it is kept.</summary>
    public static double KeptBytes(Func<object> action)
    {
        var results = new object[1000];
        var before = GC.GetTotalMemory(forceFullCollection: true);
        for (var i = 0; i < results.Length; i++)
            results[i] = action();
        var after = GC.GetTotalMemory(forceFullCollection: true);
        GC.KeepAlive(results);
        return (double)(after - before) / results.Length;
    }

    private static Cost RunBatch(int runs, Action action)
    {
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < runs; i++)
            action();
        var time = Stopwatch.GetElapsedTime(start);
        return new Cost(time.TotalNanoseconds / runs, (double)(GC.GetAllocatedBytesForCurrentThread() - bytes) / runs);
    }
}
