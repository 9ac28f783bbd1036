using System.Globalization;
using Engine;

namespace Externals;

/// <summary>Writes the time that is left into a label, once for each second. Time that is over reads as zeros.</summary>
public abstract class Countdown : Component
{
    /// <summary>Hours, of which there may be any number, minutes and seconds.</summary>
    public const string ClockFormat = "{0:00}:{1:00}:{2:00}";

    private long lastTotalSeconds = -1;

    /// <summary>The one on the same object unless set.</summary>
    public Label TimeLeftText { get => field ??= GetComponent<Label>()!; set; }

    /// <summary>By <see cref="TimeGetter"/>. As long as it is the smallest date there is no end, and the label stays as it is.</summary>
    public DateTime EndUtcTime { get; set; }

    public static string Clock(TimeSpan left, string format = ClockFormat) =>
        string.Format(CultureInfo.InvariantCulture, format, (long)left.TotalHours, left.Minutes, left.Seconds);

    /// <param name="timestampUTC">In ticks, as the server counts.</param>
    public void SetTimestampUTC(long timestampUTC) =>
        SetDateTime(new DateTime(Math.Clamp(timestampUTC, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc));

    public void SetDateTime(DateTime endUtcTime)
    {
        (EndUtcTime, lastTotalSeconds) = (endUtcTime, -1);
        Write(EndUtcTime - TimeGetter.UtcNow);
    }

    protected virtual string Format(TimeSpan left) => Clock(left);

    /// <summary>In every frame after the end.</summary>
    protected virtual void OnOver() { }

    protected override void OnUpdated()
    {
        if (EndUtcTime == DateTime.MinValue) return;
        var left = EndUtcTime - TimeGetter.UtcNow;
        Write(left);
        if (left < TimeSpan.Zero) OnOver();
    }

    private void Write(TimeSpan left)
    {
        if (left < TimeSpan.Zero) left = TimeSpan.Zero;
        if ((long)left.TotalSeconds == lastTotalSeconds) return;
        lastTotalSeconds = (long)left.TotalSeconds;
        TimeLeftText.Text = Format(left);
    }
}
