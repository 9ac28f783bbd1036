namespace LocalServer;

/// <summary>
/// The server's time, in UTC. It is the system's, and never goes back while the features run. When the system's clock is set back, this one stands still
/// until the server has started them again, with all stored times corrected (see <see cref="Restamping"/>).
/// </summary>
public sealed class ServerClock(Database db, ServerOptions options)
{
    /// <summary>When the system's clock is set back by less, the server's stands until the other has caught up.</summary>
    private static readonly TimeSpan Flicker = TimeSpan.FromSeconds(5);

    /// <summary>More can't pass between two looks at the clock, so it was set.</summary>
    private static readonly TimeSpan Leap = TimeSpan.FromMinutes(5);

    private readonly Restamping stamps = new(db);
    private long latest, lead, lastStamp;
    private DateTime? held;
    private bool isInDoubt, hasLeapt;

    public DateTime Now
    {
        get
        {
            if (held is { } moment) return moment;
            long system = SystemTicks();
            hasLeapt |= isInDoubt && system - latest > Leap.Ticks;
            latest = Math.Max(latest, system);
            return new DateTime(latest, DateTimeKind.Utc);
        }
    }

    /// <summary>When this server ran for the first time.</summary>
    public DateTime FirstStart { get; private set; }

    /// <summary>The machine's time zone, for what happens at an hour of the player's own day.</summary>
    public TimeZoneInfo Zone => options.Time.LocalTimeZone;

    /// <summary>Whether the system's clock was set, so that the features must be started again with the right time.</summary>
    internal bool HasProvedWrong => Now.Ticks - SystemTicks() > Flicker.Ticks || hasLeapt;

    /// <summary>Now in ticks, and later than every stamp before it.</summary>
    public long Stamp() => lastStamp = Math.Max(lastStamp + 1, Now.Ticks);

    /// <summary>Holds the time still during one piece of work, or lets it go on.</summary>
    internal void Hold(bool isHeld)
    {
        held = null;
        if (isHeld) held = Now;
    }

    internal void Start()
    {
        held = null;
        if (!db.Any($"SELECT 1 FROM clock"))
        {
            latest = options.BuiltOn.Ticks;
            db.Run($"INSERT INTO clock VALUES ({Now}, {Now}, 0)");
        }
        (FirstStart, latest, lastStamp) = db.One<(DateTime, long, long)>($"SELECT started, latest, stamp FROM clock");
        long system = SystemTicks();
        if (latest - system > Flicker.Ticks)
        {
            stamps.Draw(new DateTime(latest, DateTimeKind.Utc), new DateTime(system, DateTimeKind.Utc));
            (latest, lastStamp) = (system, Math.Max(system, lastStamp - (latest - system)));
            FirstStart = db.One<DateTime>($"SELECT started FROM clock");
        }
        else
        {
            stamps.TakeBack(new DateTime(system, DateTimeKind.Utc));
        }
        (isInDoubt, hasLeapt) = (stamps.IsInDoubt, false);
        db.Run($"UPDATE clock SET latest = {Now}");
        db.BeforeCommit = () => db.Run($"UPDATE clock SET latest = {Now}, stamp = {lastStamp}");
    }

    /// <summary>
    /// The system's time. If that lies before the day of the build, the machine has lost its date, and only the time that passes is taken from it.
    /// </summary>
    private long SystemTicks()
    {
        long system = options.Time.GetUtcNow().UtcTicks;
        lead = system < options.BuiltOn.Ticks ? Math.Max(lead, latest - system) : 0;
        return system + lead;
    }
}
