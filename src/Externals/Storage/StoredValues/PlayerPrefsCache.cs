using System.Globalization;

namespace Externals;

/// <summary>A text kept in the store together with the time it was saved. Another version number begins anew.</summary>
public sealed class PlayerPrefsCache(string key, int versionNumber)
{
    // The stored form of a date: its UTC ticks in the low 62 bits, and the top bit set.
    private const long TicksMask = 0x3FFF_FFFF_FFFF_FFFF;
    private const long DateMarker = long.MinValue;

    private readonly string playerPrefsDataKey = $"cache_{key}_V{versionNumber}_data";

    // Holds the time of saving, despite its name.
    private readonly string playerPrefsTimeKey = $"cache_{key}_V{versionNumber}_expiry";

    public void SetData(string data)
    {
        var now = TimeGetter.UtcNow.Ticks | DateMarker;
        ZuvoPlayerPrefs.SetString(playerPrefsTimeKey, now.ToString(CultureInfo.InvariantCulture));
        ZuvoPlayerPrefs.SetString(playerPrefsDataKey, data);
        ZuvoPlayerPrefs.Save();
    }

    public bool HasData() => ZuvoPlayerPrefs.HasKey(playerPrefsDataKey);

    public string? GetData() => ZuvoPlayerPrefs.GetString(playerPrefsDataKey, null);

    public void Clear()
    {
        ZuvoPlayerPrefs.DeleteKey(playerPrefsDataKey);
        ZuvoPlayerPrefs.DeleteKey(playerPrefsTimeKey);
        ZuvoPlayerPrefs.Save();
    }

    public DateTime? GetDataTime()
    {
        var stored = ZuvoPlayerPrefs.GetString(playerPrefsTimeKey);
        if (!long.TryParse(stored, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value)) return null;
        var ticks = value & TicksMask;
        return ticks <= DateTime.MaxValue.Ticks ? new DateTime(ticks, DateTimeKind.Utc) : null;
    }

    /// <summary>Also when the time of saving is unknown, or lies in the future because somebody set the clock back.</summary>
    public bool IsExpired(TimeSpan duration)
    {
        var now = TimeGetter.UtcNow;
        return GetDataTime() is not { } saved || saved > now || now - saved > duration;
    }
}
