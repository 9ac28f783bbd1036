namespace LocalServer;

/// <summary>
/// Work for later, run on the loop like a handler and stored or taken back like one. Timers end with the process; what must
/// outlast it is one of the <see cref="Errands"/>. Setting and cancelling are taken back with the handler that did it.
/// </summary>
public sealed class Timers(Database db, ServerClock clock)
{
    private static readonly Comparer<Alarm> ByTime = Comparer<Alarm>.Create((a, b) => (a.Due, a.Number).CompareTo((b.Due, b.Number)));

    private readonly SortedSet<Alarm> prompt = new(ByTime), patient = new(ByTime);
    private long count;

    internal DateTime? NextDue => First(alsoPatient: true)?.Due;

    public Alarm After(TimeSpan delay, Action work) => At(clock.Now + delay, work);

    /// <param name="canWait">
    /// For what many players can have many of: messages go before it, which find all as if it had been done already.
    /// </param>
    public Alarm At(DateTime due, Action work, bool canWait = false)
    {
        var alarm = new Alarm(this, due, ++count, work, canWait);
        SetOf(alarm).Add(alarm);
        db.OnRollback(() => SetOf(alarm).Remove(alarm));
        return alarm;
    }

    /// <summary>Again and again, also after a failure. Turns that were missed are not made up for.</summary>
    public void Every(TimeSpan period, Action work) => After(period, () =>
    {
        db.OnRollback(() => Every(period, work));
        work();
        Every(period, work);
    });

    internal Alarm? TakeDue(bool alsoPatient)
    {
        if (First(alsoPatient) is not { } first || first.Due > clock.Now) return null;
        SetOf(first).Remove(first);
        return first;
    }

    internal void Cancel(Alarm alarm)
    {
        if (SetOf(alarm).Remove(alarm)) db.OnRollback(() => SetOf(alarm).Add(alarm));
    }

    private SortedSet<Alarm> SetOf(Alarm alarm) => alarm.CanWait ? patient : prompt;

    private Alarm? First(bool alsoPatient) =>
        alsoPatient && patient.Min is { } second && (prompt.Min is not { } first || ByTime.Compare(second, first) < 0) ? second : prompt.Min;
}

/// <summary>One timer.</summary>
public sealed class Alarm(Timers timers, DateTime due, long number, Action work, bool canWait)
{
    public DateTime Due => due;

    internal long Number => number;

    internal bool CanWait => canWait;

    internal Action Work => work;

    /// <summary>Harmless when it has rung already.</summary>
    public void Cancel() => timers.Cancel(this);
}
