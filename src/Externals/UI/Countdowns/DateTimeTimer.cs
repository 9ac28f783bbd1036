using System.Globalization;
using Zuvo.Localization;

namespace Externals;

/// <summary>Counts down in hours, minutes and seconds, and tells when the time is over.</summary>
public sealed class DateTimeTimer : Countdown
{
    /// <summary>Not once, but in every frame after the end.</summary>
    public event Action? OnTimeout;

    public string TimeFormat { get; set; } = ClockFormat;

    protected override string Format(TimeSpan left) => Clock(left, TimeFormat);

    protected override void OnOver() => OnTimeout?.Invoke();
}

/// <summary>Counts down in days and hours, and through the last day like a clock.</summary>
public sealed class DateTimeTimer_Above1dayDH_Under1dayHMS : Countdown
{
    /// <summary>Days and hours without leading zeros, for narrow places.</summary>
    public static string ShortDaysFormat => Translator.T(LocKey.DAYS_AND_HOURS_TIME, "{0}", "{1}");

    public string TimeFormatUnder1Day { get; set; } = ClockFormat;

    public string TimeFormatAbove1Day { get => field ??= Translator.T(LocKey.DAYS_AND_HOURS_TIME, "{0:00}", "{1:00}"); set; }

    protected override string Format(TimeSpan left) => left > TimeSpan.FromDays(1)
        ? string.Format(CultureInfo.InvariantCulture, TimeFormatAbove1Day, left.Days, left.Hours)
        : Clock(left, TimeFormatUnder1Day);
}

/// <summary>The clock of an offer that ends.</summary>
public sealed class TimedOfferTimer : Countdown
{
    public void SetEndTime(DateTime endTime) => SetDateTime(endTime);
}
