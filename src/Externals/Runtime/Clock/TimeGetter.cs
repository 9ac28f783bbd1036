namespace Externals;

/// <summary>The program's clock for dates: the server's time, however wrong the device's own clock is. Developers may shift it.</summary>
public static class TimeGetter
{
    private static long serverOffset, diffFromRealUtcNowTicks;

    /// <summary>The device's clock; tests hand in one that they step.</summary>
    public static TimeProvider Source
    {
        get;
        set => (field, ServerOffset) = (value, default);
    } = TimeProvider.System;

    /// <summary>By how much the server's clock is ahead of the device's. Nothing until the server has told its time.</summary>
    public static TimeSpan ServerOffset
    {
        get => new(Volatile.Read(ref serverOffset));
        set => Volatile.Write(ref serverOffset, value.Ticks);
    }

    public static DateTime UtcNow => Source.GetUtcNow().UtcDateTime + ServerOffset + new TimeSpan(Volatile.Read(ref diffFromRealUtcNowTicks));

    /// <summary>The same moment where the device is.</summary>
    public static DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(UtcNow, Source.LocalTimeZone);

    public static void SetDiff(long ticks)
    {
        var isAllowed = ZuvoDebugCheck.IsDebugWeakCheck();
        if (!isAllowed) LogUtil.LogWarning("Calling this will not work in non-debug!");
        Volatile.Write(ref diffFromRealUtcNowTicks, isAllowed ? ticks : 0);
    }
}
