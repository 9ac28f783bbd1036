using System.Globalization;
using Externals;

namespace Game;

/// <summary>Numbers and times as the whole game writes them.</summary>
public static class GameUtil
{
    public static string FormatWithCommas(long val) => CoinFormats.ComaSeparated(val);

    public static string FormatChips(long chips) => FormatWithCommas(chips);

    /// <summary>A moment counted in ticks, as the player's clock and habits show it.</summary>
    public static string ToLocalTime(long ticks, DateTimeKind dateTimeKind) => Local(ticks, dateTimeKind).ToString("G", CultureInfo.CurrentCulture);

    public static string ToLocalTimeHours(long ticks, DateTimeKind dateTimeKind) => Local(ticks, dateTimeKind).ToString("hh:mm:ss", CultureInfo.InvariantCulture);

    private static DateTime Local(long ticks, DateTimeKind dateTimeKind) => new DateTime(ticks, dateTimeKind).ToLocalTime();
}
