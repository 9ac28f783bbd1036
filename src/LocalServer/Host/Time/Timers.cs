namespace LocalServer;

/// <summary>
/// Work for later, run on the loop like a handler and stored or taken back like one. Timers end with the process; what must
/// outlast it is one of the <see cref="Errands"/>. Setting and cancelling are taken back with the handler that did it.
/// </summary>
public sealed class Timers(Database db, ServerClock clock)
{
    private readonly SortedSet<Alarm> waiting = new(Comparer<Alarm>.Create((a, b) => (a.Due, a.Number).CompareTo((b.Due, b.Number))));
    private long count;

    internal DateTime? NextDue => waiting.Min?.Due;

    public Alarm After(TimeSpan delay, Action work) => At(clock.Now + delay, work);

    public Alarm At(DateTime due, Action work)
    {
        var alarm = new Alarm(this, due, ++count, work);
        waiting.Add(alarm);
        db.OnRollback(() => waiting.Remove(alarm));
        return alarm;
    }

    /// <summary>Does the work again and again, also after a failure. What was missed in a pause is not made up for.</summary>
    public void Every(TimeSpan period, Action work) => After(period, () =>
    {
        db.OnRollback(() => Every(period, work));
        work();
        Every(period, work);
    });

    internal Alarm? TakeDue()
    {
        if (waiting.Min is not { } first || first.Due > clock.Now) return null;
        waiting.Remove(first);
        return first;
    }

    internal void Cancel(Alarm alarm)
    {
        if (waiting.Remove(alarm)) db.OnRollback(() => waiting.Add(alarm));
    }
}

/// <summary>One timer that was set.</summary>
public sealed class Alarm(Timers timers, DateTime due, long number, Action work)
{
    public DateTime Due => due;

    internal long Number => number;

    internal Action Work => work;

    /// <summary>Does nothing when the timer has run already.</summary>
    public void Cancel() => timers.Cancel(this);
}
