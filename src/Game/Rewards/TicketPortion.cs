namespace Game;

/// <summary>Tickets that are claimed without a show, each by a call of its own.</summary>
public static class TicketPortion
{
    /// <summary>A server may tell of any number. Those beyond wait there like others that nobody has used.</summary>
    public const int Most = 100;

    /// <summary>The kind of each.</summary>
    public static List<TKind> Of<TKind>(IEnumerable<KeyValuePair<TKind, int>>? tickets) =>
        [.. (tickets ?? []).SelectMany(static held => Enumerable.Repeat(held.Key, Math.Clamp(held.Value, 0, Most))).Take(Most)];
}
