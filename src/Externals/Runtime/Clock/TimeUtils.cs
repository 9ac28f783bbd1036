namespace Externals;

public static class TimeUtils
{
    /// <summary>Whole seconds since 1970, rounded down. A date that doesn't say its zone counts as local.</summary>
    public static double ToUnixTimestamp(DateTime date) => Math.Floor((date.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds);

    /// <summary>The local time so many milliseconds after 1970 began.</summary>
    public static DateTime ToDateTime(long unixTimestamp) => DateTime.UnixEpoch.AddMilliseconds(unixTimestamp).ToLocalTime();
}
