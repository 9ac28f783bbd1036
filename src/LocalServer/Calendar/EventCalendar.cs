using DataMainServer.Auth;
using DataMainServer.GameEvents;

namespace LocalServer;

/// <summary>
/// Which events run when. It is a function of the clock; all that is stored is how far the features have been told of beginnings
/// and ends, and what is held by hand.
/// </summary>
public sealed class EventCalendar(
    Timetable timetable,
    StagingCalendar staging,
    Shelf<EventCalendar.State> shelf,
    ServerOptions options,
    ServerClock clock,
    Errands errands,
    Sessions sessions,
    Features features) : Feature, IGameEventsServiceHandler<Session>, IErrandRunner<EventCalendar.Turn>
{
    /// <summary>So long before an event starts, clients learn of it.</summary>
    private static readonly TimeSpan Notice = TimeSpan.FromDays(1);

    private static readonly TimeSpan Year = TimeSpan.FromDays(CalendarRule.LongestDays + 31), UsualLength = TimeSpan.FromDays(3);

    private static readonly TimeSpan BetweenLooks = TimeSpan.FromHours(1), Month = TimeSpan.FromDays(31);

    /// <summary>A cache of the events in the year after that moment: to gather them takes long, and each sign-in asks for them.</summary>
    private (DateTime At, List<Occurrence> Occurrences) year = (default, []);

    /// <summary>The same from a month before that moment until a day after it. Each sign-in asks for some of these a dozen times.</summary>
    private (DateTime At, List<Occurrence> Occurrences) month = (default, []);

    public Occurrence? Running(GameEventId kind) => Running().Find(occurrence => occurrence.Event == kind);

    public List<Occurrence> Running() => RunningAt(clock.Now);

    public List<Occurrence> RunningAt(DateTime time) => Between(time, time).FindAll(occurrence => occurrence.IsRunningAt(time));

    public bool IsRunning(GameEventId kind) => Running(kind) is not null;

    /// <summary>It runs, and the player has the level for it.</summary>
    public bool IsRunningFor(Account account, GameEventId kind) => account.Level >= Running(kind)?.RequiredLevel;

    /// <summary>Of any of these kinds.</summary>
    public Occurrence? RunningOrNext(params GameEventId[] kinds)
    {
        var now = clock.Now;
        if (now < year.At || now >= year.At + BetweenLooks) year = (now, Gather(now, now + Year));
        return year.Occurrences.Find(occurrence => kinds.Contains(occurrence.Event) && occurrence.End > now);
    }

    /// <summary>By their starts.</summary>
    public List<Occurrence> Between(DateTime start, DateTime until)
    {
        var now = clock.Now;
        if (now < month.At || now >= month.At + BetweenLooks) month = (now, Gather(now - Month, now + BetweenLooks + Notice));
        return start < month.At - Month || until > month.At + BetweenLooks + Notice
            ? Gather(start, until)
            : month.Occurrences.FindAll(occurrence => occurrence.Touches(start, until));
    }

    /// <summary>Holds an event out of turn, as its rule describes it. Its rivals give way.</summary>
    /// <param name="start">Now, unless another time is named.</param>
    public Occurrence Hold(GameEventId kind, TimeSpan? length = null, DateTime? start = null)
    {
        var begin = start ?? clock.Now;
        var usual = timetable.RuleOf(kind)?.StartingAt(begin) ?? new Occurrence(kind, begin, begin + UsualLength);
        return Hold(usual with { End = begin + length ?? usual.End });
    }

    /// <inheritdoc cref="Hold(GameEventId, TimeSpan?, DateTime?)"/>
    public Occurrence Hold(Occurrence occurrence)
    {
        var now = clock.Now;
        shelf.Change(Shelf.House, state => state.Held = [.. state.Held.Where(held => held.End > now - Year), occurrence]);
        year = month = default;
        TurnSoon();
        return occurrence;
    }

    public override void Start()
    {
        TurnSoon();
        if (!options.IsStaging) return;
        foreach (var kind in staging.Events.Where(kind => !IsRunning(kind))) Hold(kind);
    }

    /// <summary>Tells what has ended and begun at this moment, and waits for the next at which anything does.</summary>
    public void Run(Turn errand, DateTime due)
    {
        var running = RunningAt(due);
        var told = shelf.Of(Shelf.House).Told;
        shelf.Change(Shelf.House, state => state.Told = running);
        foreach (var ended in told.ExceptBy(running.Select(GuidOf), GuidOf)) features.Tell(feature => feature.EventEnded(ended));
        foreach (var begun in running.ExceptBy(told.Select(GuidOf), GuidOf)) features.Tell(feature => feature.EventBegan(begun));

        var changes = Between(due, due + (2 * Notice)).SelectMany(
            occurrence => new[] { occurrence.Start - Notice, occurrence.Start, occurrence.End });
        var next = changes.Where(time => time > due).Append(due + Notice).Min();
        errands.At(next, errand);
        if (next > clock.Now) PushIfChanged();
    }

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.GameEventsInfo = Info();

    public GetActiveEventsRes GetActiveEvents(Session caller, GetActiveEventsReq request) => new() { Info = Info() };

    private static string GuidOf(Occurrence occurrence) => occurrence.Guid;

    private List<Occurrence> Gather(DateTime start, DateTime until)
    {
        var held = shelf.Of(Shelf.House).Held;
        var planned = options.FollowsCalendar
            ? timetable.Between(start, until).Concat(features.All.SelectMany(feature => feature.OwnEvents(start, until)))
            : [];
        // What began before a rival was held has been told to have begun, so it ends there instead of vanishing.
        var giving = from occurrence in planned
                     let rival = held.Find(rival => rival.Overlaps(occurrence) && timetable.AreRivals(rival.Event, occurrence.Event))
                     where rival is null || rival.Start > occurrence.Start
                     select rival is null ? occurrence : occurrence with { End = rival.Start };
        return [.. held.Concat(giving).Where(occurrence => occurrence.Touches(start, until)).OrderBy(occurrence => occurrence.Start)];
    }

    /// <summary>Looks at the calendar now. A look that is overdue stays where it is, for it begins with what has happened since then.</summary>
    private void TurnSoon()
    {
        if (errands.DueOf(new Turn()) is not { } due || due > clock.Now) errands.At(clock.Now, new Turn());
    }

    private void PushIfChanged()
    {
        var info = Info();
        byte[] bytes = info.ToBytes();
        if (bytes.SequenceEqual(shelf.Of(Shelf.House).Pushed)) return;
        shelf.Change(Shelf.House, state => state.Pushed = bytes);
        foreach (var session in sessions.All) session.PushGameEventInfoChanged(new GameEventInfoChangedEvt { Info = info });
    }

    private GameEventsInfo Info()
    {
        var now = clock.Now;
        var near = Between(now, now + Notice);
        return new GameEventsInfo
        {
            ActiveEvents = [.. near.Where(occurrence => occurrence.IsRunningAt(now)).Select(occurrence => occurrence.ToRecord(now))],
            UpcomingEvents = [.. near.Where(occurrence => occurrence.Start > now).Select(occurrence => occurrence.ToRecord(now))],
        };
    }

    [StoredAs("EventCalendar.Turn")]
    public sealed record Turn;

    [StoredAs("EventCalendar.State")]
    public sealed class State
    {
        public List<Occurrence> Held { get; set; } = [];

        /// <summary>Those of which the features know that they run.</summary>
        public List<Occurrence> Told { get; set; } = [];

        /// <summary>The calendar as the clients have it.</summary>
        public byte[] Pushed { get; set; } = [];
    }
}
