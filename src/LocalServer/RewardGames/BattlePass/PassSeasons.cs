/*
 * Lays the seasons in a row from a stored founding day, and finds the latest, the running one and
 * their numbers. A cycle is a season with its pause, so Latest looks back by one cycle.
 */
using DataMainServer.GameEvents;

namespace LocalServer;

/// <summary>The seasons of the pass. They count from the day on which the server was first started.</summary>
public sealed class PassSeasons(PassRules rules, Shelf<PassSeasons.State> shelf, Lazy<EventCalendar> calendar, ServerClock clock) : Feature
{
    /// <summary>The running one, or in a pause the one before.</summary>
    public Occurrence? Latest => calendar.Value.Between(clock.Now - Cycle, clock.Now)
        .FindLast(static occurrence => occurrence.Event == GameEventId.BATTLE_PASS);

    public Occurrence? Running => Latest is { } season && season.IsRunningAt(clock.Now) ? season : null;

    private TimeSpan Cycle => TimeSpan.FromDays(rules.SeasonDays);

    private DateTime Founding => shelf.Find(Shelf.House)?.Founding ?? clock.Now.Date;

    public int NumberOf(Occurrence season) => CyclesUntil(season.Start) + 1;

    /// <summary>
    /// This fixes the founding day; until it is stored, it would move with the clock's date.
    /// </summary>
    public override void Start() => shelf.Put(Shelf.House, new State { Founding = Founding });

    public override IEnumerable<Occurrence> OwnEvents(DateTime from, DateTime until)
    {
        for (var start = Founding + (Cycle * CyclesUntil(from)); start <= until; start += Cycle)
            yield return new Occurrence(GameEventId.BATTLE_PASS, start, start + Cycle - TimeSpan.FromDays(rules.PauseDays));
    }

    /// <summary>
    /// With cycles of 30 days, day 65 gives 2, so its season is number 3. Times before the founding
    /// give 0.
    /// </summary>
    private int CyclesUntil(DateTime time) => Math.Max(0, (int)((time - Founding) / Cycle));

    [StoredAs("PassSeasons.State")]
    public sealed class State
    {
        public DateTime Founding { get; set; }
    }
}
