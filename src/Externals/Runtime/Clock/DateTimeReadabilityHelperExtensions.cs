/*
 * Compares times with TimeGetter.UtcNow by plain DateTime comparison, which ignores the kind, so
 * callers must pass UTC. The present moment counts as past.
 */
namespace Externals;

/// <summary>Questions about a time, asked of the program's clock.</summary>
public static class DateTimeReadabilityHelperExtensions
{
    public static bool IsFuture(this DateTime time) => time > TimeGetter.UtcNow;

    public static bool IsPast(this DateTime time) => time <= TimeGetter.UtcNow;

    /// <summary>
    /// At 12:00 with a span of five minutes, 11:56 and 12:00 pass; 11:55 doesn't, and belongs to
    /// OccuredMoreThanXAgo.
    /// </summary>
    public static bool OccuredWithinLast(this DateTime time, TimeSpan span) =>
        time.IsPast() && time.WillOccurInFutureOrOccuredWithinLast(span);

    public static bool WillOccurInFutureOrOccuredWithinLast(this DateTime time, TimeSpan span) => time > TimeGetter.UtcNow - span;

    public static bool OccuredMoreThanXAgo(this DateTime time, TimeSpan span) => time <= TimeGetter.UtcNow - span;

    public static bool WillOccureAfter(this DateTime time, TimeSpan span) => time > TimeGetter.UtcNow + span;

    /// <summary>
    /// At 12:00 with five minutes, 12:05 passes but 12:00 doesn't.
    /// </summary>
    public static bool WillOccurWithinNext(this DateTime time, TimeSpan span) =>
        time.IsFuture() && time.AlreadyOccuredOrWillOccurWithinNext(span);

    public static bool AlreadyOccuredOrWillOccurWithinNext(this DateTime time, TimeSpan span) => time <= TimeGetter.UtcNow + span;
}
