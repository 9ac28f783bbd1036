using DataMainServer.PersistentNotifications;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Words for a place in a ranking that has ended. They are read when its player comes back, which may be months later.</summary>
public static class RankNews
{
    /// <param name="span">For so long after the ranking's end, "yesterday" or "last week" is true.</param>
    /// <param name="recentKey">Of a text that takes the rank.</param>
    /// <param name="datedKey">Of a text that takes the rank and the ranking's last day.</param>
    public static string TellOfRank(this PersistentNotification news, int rank, TimeSpan span, string recentKey, string datedKey)
    {
        var end = new DateTime(Math.Clamp(news.TimestampUTC, TimeSpan.TicksPerDay, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
        return TimeGetter.UtcNow - end <= span
            ? Translator.T(recentKey, rank)
            : Translator.T(datedKey, rank, end.AddTicks(-1).ToShortDateString());
    }
}
