using Externals;
using WireRecords;

namespace Game;

/// <summary>From where a wheel or a scratch card was opened.</summary>
[StoredAs("WheelOrigin")]
public enum WheelOrigin
{
    NONE,
    AFTER_COIN_IAP,
    AFTER_OFFER_IAP,
    DEBUG_CONSOLE,
    BASIC_WHEEL,
    SPINOMANIA,
    BLACK_FRIDAY_SPINOMANIA,
    CHRISTMAS_SPINOMANIA,
    HALLOWEEN_SPINOMANIA,
    SPINNING_FRENZY,
    BASIC_WHEEL_NON_HOURLY,
    START_SEQUENCE,
    SPINSANITY,
}

internal static class StoredOrigin
{
    public static WheelOrigin Read(string key) => StoredNames.Find<WheelOrigin>(ZuvoPlayerPrefs.GetString(key)) ?? WheelOrigin.NONE;

    public static void Write(string key, WheelOrigin origin) => ZuvoPlayerPrefs.SetString(key, StoredNames.Of(origin));
}
