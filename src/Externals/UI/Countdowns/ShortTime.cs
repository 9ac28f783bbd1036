using Zuvo.Localization;

namespace Externals;

/// <summary>A length of time with the language's short word for its unit: "3h".</summary>
public static class ShortTime
{
    public static string Days(int days) => Translator.T(LocKey.DAYS_TIME, days);

    public static string Hours(int hours) => Translator.T(LocKey.HOURS_TIME, hours);

    public static string Minutes(int minutes) => Translator.T(LocKey.MINUTES_TIME, minutes);

    public static string Seconds(string number) => Translator.T(LocKey.SECONDS_TIME, number);
}
