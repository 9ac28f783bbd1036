using System.Globalization;
using System.Text.Json;
using DataMainServer.GameEvents;

namespace LocalServer;

/// <summary>A line in one of the files of assets/server/calendar: when an event comes round. Days begin at midnight UTC.</summary>
public sealed record CalendarRule : IChecked
{
    public const int LongestDays = 366;

    private const string Easter = "Easter";

    /// <summary>A Monday; every cycle has its day 0 here.</summary>
    private static readonly DateTime Epoch = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    public required GameEventId Event { get; init; }

    /// <summary>How long it runs. As long as its cycle, it is always on.</summary>
    public required double Days { get; init; }

    /// <summary>When it begins, counted from the beginning of its cycle or from its feast.</summary>
    public double Day { get; init; }

    /// <summary>The length of its cycle in days.</summary>
    public int Every { get; set; } = 28;

    /// <summary>Once a year instead: month and day, as "02-14", or "Easter".</summary>
    public string? Feast { get; init; }

    /// <summary>Events of one lane never run together: a feast displaces what comes by cycle.</summary>
    public string? Lane { get; init; }

    public int MinLevel { get; init; }

    /// <summary>Handed to the event's screens as it stands.</summary>
    public JsonElement? Extra { get; init; }

    public Occurrence StartingAt(DateTime start) => new(Event, start, start.AddDays(Days), Extra?.GetRawText(), MinLevel);

    public IEnumerable<Occurrence> Between(DateTime from, DateTime until) =>
        Starts(from.AddDays(-Days), until).Select(StartingAt).Where(occurrence => occurrence.Touches(from, until));

    public void Check(DataCheck check)
    {
        string entry = Event.ToString();
        check.That(Every is >= 1 and <= LongestDays, entry, $"its cycle must have 1 to {LongestDays} days");
        check.That(
            Days > 0 && Days <= (Feast is null ? Every : LongestDays - 1), entry, "it must last a while, and end before it comes again");
        check.That(Extra is null or { ValueKind: JsonValueKind.Object }, entry, "its extra data must be an object");
        check.That(Math.Abs(Day) < LongestDays, entry, "its day must lie within a year");
        check.That(
            Feast is null or Easter || DayOf(Feast, Epoch.Year + 1) is not null, entry, "a feast is \"Easter\" or a day such as \"02-14\"");
    }

    private IEnumerable<DateTime> Starts(DateTime from, DateTime until)
    {
        if (Feast is not null)
        {
            for (int year = from.Year - 1; year <= until.Year + 1; year++)
                yield return (Feast == Easter ? EasterSunday(year) : DayOf(Feast, year)!.Value).AddDays(Day);
            yield break;
        }
        var first = Epoch.AddDays(Day);
        for (var start = first.AddDays(Math.Floor((from - first).TotalDays / Every) * Every); start <= until; start = start.AddDays(Every))
            yield return start;
    }

    private static DateTime? DayOf(string feast, int year) =>
        DateOnly.TryParseExact($"{year}-{feast}", "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day)
            ? day.ToDateTime(default, DateTimeKind.Utc)
            : null;

    /// <summary>The first Sunday after the church's full moon of spring, in the Gregorian reckoning.</summary>
    private static DateTime EasterSunday(int year)
    {
        int century = year / 100, placeInMoonCycle = year % 19;
        int correction = century - (century / 4) - (((8 * century) + 13) / 25);
        int daysToFullMoon = ((19 * placeInMoonCycle) + 15 + correction) % 30;
        if (daysToFullMoon == 29 || (daysToFullMoon == 28 && placeInMoonCycle > 10)) daysToFullMoon--;
        var fullMoon = new DateTime(year, 3, 21, 0, 0, 0, DateTimeKind.Utc).AddDays(daysToFullMoon);
        return fullMoon.AddDays(7 - (int)fullMoon.DayOfWeek);
    }
}
