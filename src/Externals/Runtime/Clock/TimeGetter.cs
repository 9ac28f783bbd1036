namespace Externals;

/// <summary>The program's clock for dates. Developers may shift it.</summary>
public static class TimeGetter
{
    private static long diffFromRealUtcNowTicks;

    /// <summary>Where the time comes from; tests hand in a clock that they step.</summary>
    public static TimeProvider Source { get; set; } = TimeProvider.System;

    public static DateTime UtcNow => Source.GetUtcNow().UtcDateTime.AddTicks(Volatile.Read(ref diffFromRealUtcNowTicks));

    public static void SetDiff(long ticks)
    {
        var isAllowed = ZuvoDebugCheck.IsDebugWeakCheck();
        if (!isAllowed) LogUtil.LogWarning("Calling this will not work in non-debug!");
        Volatile.Write(ref diffFromRealUtcNowTicks, isAllowed ? ticks : 0);
    }
}
