namespace LocalServer;

/// <summary>
/// Work for later, run on the loop like a handler and stored or taken back like one. Timers end with the process; what must
/// outlast it is one of the <see cref="Errands"/>. Setting and cancelling are taken back with the handler that did it.
/// </summary>
/// <remarks>
/// Strangers can have thousands fall due together. So messages go between: a handler may come a moment before what is due. And what somebody
/// has set for later, himself or by what others then do, waits in his own line.
/// </remarks>
public sealed class Timers(Database db, ServerClock clock)
{
    private static readonly Comparer<Alarm> ByTime = Comparer<Alarm>.Create((a, b) => (a.Due, a.Number).CompareTo((b.Due, b.Number)));

    /// <summary>The latter two have their turns. The server's own keep their order even there: one may rest on another.</summary>
    private readonly SortedSet<Alarm> waiting = new(ByTime), due = new(ByTime), ownDue = new(ByTime);

    private readonly FairQueue<Alarm> turns = new();
    private long count;

    /// <summary>For whom the server works now; nobody when it does so by itself.</summary>
    internal (string? Place, string? Account, bool IsRegular) Served { get; set; }

    internal DateTime? NextDue => First?.Due;

    private Alarm? First => new[] { waiting.Min, due.Min, ownDue.Min }.OfType<Alarm>().Min(ByTime);

    /// <inheritdoc cref="At"/>
    public Alarm After(TimeSpan delay, Action work, bool isAwaited = false) => At(clock.Now + delay, work, isAwaited);

    /// <param name="isAwaited">Somebody sits there and waits for it: for a clock, a move, an opponent. It goes before the others.</param>
    public Alarm At(DateTime due, Action work, bool isAwaited = false)
    {
        var alarm = new Alarm(this, due, ++count, work) { Whose = Served, IsAwaited = isAwaited };
        waiting.Add(alarm);
        db.OnRollback(() => waiting.Remove(alarm));
        return alarm;
    }

    /// <summary>Again and again, also after a failure. Turns that were missed are not made up for.</summary>
    public void Every(TimeSpan period, Action work) => After(period, () =>
    {
        db.OnRollback(() => Every(period, work));
        work();
        Every(period, work);
    });

    /// <summary>A little of it now and a little in each later turn, until it answers false. Moves go between, however much has gathered.</summary>
    public void Repeat(Func<bool> work) => After(TimeSpan.Zero, () =>
    {
        if (work()) Repeat(work);
    });

    internal Alarm? TakeFirst()
    {
        if (First is not { } first || first.Due > clock.Now) return null;
        Remove(first);
        return first;
    }

    /// <summary>Not the first, but that of whoever is next. <see cref="Took"/> is to follow.</summary>
    internal Alarm? TakeInTurn()
    {
        while (waiting.Min is { } next && next.Due <= clock.Now)
        {
            waiting.Remove(next);
            (next.IsOwn ? ownDue : due).Add(next);
            turns.Add(next, next.Standing, next.Whose.Place ?? "", next.Whose.Account ?? "");
        }
        while (turns.TryTake(out var turn))
        {
            // Or it has been cancelled.
            if ((turn!.IsOwn ? ownDue.Min : turn) is { } alarm && Remove(alarm) is not null) return alarm;
        }
        return null;
    }

    internal void Took(TimeSpan time) => turns.Took(time);

    internal void Cancel(Alarm alarm)
    {
        if (Remove(alarm) is { } place) db.OnRollback(() => place.Add(alarm));
    }

    private SortedSet<Alarm>? Remove(Alarm alarm) => Array.Find([waiting, due, ownDue], place => place.Remove(alarm));
}

/// <summary>One timer.</summary>
public sealed class Alarm(Timers timers, DateTime due, long number, Action work)
{
    public DateTime Due => due;

    internal long Number => number;

    internal (string? Place, string? Account, bool IsRegular) Whose { get; init; }

    internal bool IsAwaited { get; init; }

    internal bool IsOwn => Whose == default && !IsAwaited;

    internal Standing Standing => (IsAwaited, Whose.IsRegular) switch
    {
        (true, true) => Standing.RegularPlaying,
        (true, false) => Standing.Playing,
        (false, true) => Standing.Regular,
        _ => Standing.Known,
    };

    /// <summary>Harmless when it has rung already.</summary>
    public void Cancel() => timers.Cancel(this);

    internal void Ring()
    {
        timers.Served = Whose;
        work();
    }
}
