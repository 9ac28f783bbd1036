namespace LocalServer;

/// <summary>
/// Counts what players do against the <see cref="Limits"/>: <c>quotas.Use(Limits.Gifts, userId)</c>. The counts are kept in memory, and begin anew after
/// a restart.
/// </summary>
public sealed class Quotas(ServerClock clock)
{
    /// <summary>So many entries are worth no sweep.</summary>
    private const int Few = 1000;

    /// <summary>For each limit and player the time from which he may do all in a row again.</summary>
    private readonly Dictionary<(Limit, string), DateTime> free = [];
    private int sweepAt = Few;

    /// <summary>Counts it, or refuses the request.</summary>
    public void Use(Limit limit, string? who, long count = 1)
    {
        if (!TryUse(limit, who, count)) throw new Refusal("This was asked too often, see Limits");
    }

    /// <summary>The same for a handler whose answer has a status for it: false is the refusal.</summary>
    /// <param name="who">The player's id, or the address; null for the server's own, whom nothing bounds.</param>
    public bool TryUse(Limit limit, string? who, long count = 1)
    {
        if (who is null) return true;
        var now = clock.Now;
        var from = free.GetValueOrDefault((limit, who));
        var until = (from > now ? from : now) + (limit.Pause * count);
        if (until - now > limit.Pause * limit.InARow) return false;
        free[(limit, who)] = until;
        if (free.Count >= sweepAt)
        {
            foreach (var (key, end) in free)
                if (end <= now) free.Remove(key);
            sweepAt = Math.Max(Few, 2 * free.Count);
        }
        return true;
    }
}
