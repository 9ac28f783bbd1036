using DataMainServer.GameEvents;

namespace LocalServer;

/// <summary>The rules of all files in assets/server/calendar together. It never runs out.</summary>
public sealed class Timetable
{
    private const string Folder = "calendar";

    private readonly CalendarRule[] rules;

    public Timetable(DataFiles files)
    {
        rules = [.. files.ReadAll<CalendarRule[]>(Folder).SelectMany(file => file)];
        var check = new DataCheck(files, Folder);
        var someYear = new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        foreach (var lane in Planned(someYear, someYear.AddYears(1))
            .GroupBy(planned => LaneOf(planned.Rule), planned => planned.Occurrence))
        {
            var inOrder = lane.OrderBy(occurrence => occurrence.Start).ToList();
            foreach (var (one, next) in inOrder.Zip(inOrder.Skip(1)).Where(pair => pair.First.Overlaps(pair.Second)))
                check.That(false, next.Event.ToString(), $"on {next.Start:yyyy-MM-dd} it meets {one.Event} in the lane \"{lane.Key}\"");
        }
    }

    public IEnumerable<Occurrence> Between(DateTime from, DateTime until) => Planned(from, until).Select(planned => planned.Occurrence);

    /// <summary>The first line of this kind.</summary>
    public CalendarRule? RuleOf(GameEventId kind) => Array.Find(rules, rule => rule.Event == kind);

    /// <summary>Whether two kinds never run together.</summary>
    public bool AreRivals(GameEventId one, GameEventId other) =>
        one == other || (RuleOf(one)?.Lane is { } lane && lane == RuleOf(other)?.Lane);

    /// <summary>A kind without a lane is its own: the client sees only one occurrence of a kind.</summary>
    private static string LaneOf(CalendarRule rule) => rule.Lane ?? rule.Event.ToString();

    private IEnumerable<(CalendarRule Rule, Occurrence Occurrence)> Planned(DateTime start, DateTime until) =>
        from rule in rules
        from occurrence in rule.Between(start, until)
        where rule.Feast is not null || !IsDisplaced(rule, occurrence)
        select (rule, occurrence);

    private bool IsDisplaced(CalendarRule rule, Occurrence occurrence) =>
        rules.Where(feast => feast.Feast is not null && LaneOf(feast) == LaneOf(rule))
            .Any(feast => feast.Between(occurrence.Start, occurrence.End).Any(occurrence.Overlaps));
}

/// <summary>Events that a staging server holds from its start, whatever the season.</summary>
[DataFile("staging.json")]
public sealed record StagingCalendar(GameEventId[] Events);
