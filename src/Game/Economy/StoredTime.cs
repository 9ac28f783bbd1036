using System.Globalization;
using Externals;

namespace Game;

/// <summary>A moment that is kept on the device as the decimal text of its ticks.</summary>
internal static class StoredTime
{
    /// <returns>Null for a text that is no time.</returns>
    public static DateTime? Read(string key, DateTime missing)
    {
        if (!ZuvoPlayerPrefs.HasKey(key)) return missing;
        return long.TryParse(ZuvoPlayerPrefs.GetString(key), CultureInfo.InvariantCulture, out long ticks)
            && ticks >= 0 && ticks <= DateTime.MaxValue.Ticks
            ? new DateTime(ticks, DateTimeKind.Utc)
            : null;
    }

    public static void Write(string key, DateTime time)
    {
        ZuvoPlayerPrefs.SetString(key, time.Ticks.ToString(CultureInfo.InvariantCulture));
        ZuvoPlayerPrefs.Save();
    }
}
