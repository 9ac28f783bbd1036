namespace LocalServer;

/// <summary>The server's time, in UTC. It never goes back: when the system's clock does, this one runs on ahead of it.</summary>
public sealed class ServerClock(Database db, ServerOptions options)
{
    private long latest, lead, lastStamp;

    public DateTime Now
    {
        get
        {
            long system = options.Time.GetUtcNow().UtcTicks;
            lead = Math.Max(lead, latest - system);
            latest = system + lead;
            return new DateTime(latest, DateTimeKind.Utc);
        }
    }

    /// <summary>When this server ran for the first time.</summary>
    public DateTime FirstStart { get; private set; }

    /// <summary>For what happens at an hour of the player's own day.</summary>
    public TimeZoneInfo Zone => options.Time.LocalTimeZone;

    /// <summary>Now in ticks, and later than every stamp before it.</summary>
    public long Stamp() => lastStamp = Math.Max(lastStamp + 1, Now.Ticks);

    internal void Start()
    {
        if (!db.Any($"SELECT 1 FROM clock")) db.Run($"INSERT INTO clock VALUES ({Now}, {Now}, 0)");
        (FirstStart, latest, lastStamp) = db.One<(DateTime, long, long)>($"SELECT started, latest, stamp FROM clock");
        db.BeforeCommit = () => db.Run($"UPDATE clock SET latest = {Now}, stamp = {lastStamp}");
    }
}
