namespace LocalServer;

/// <summary>One player's search, from its request until he has a table.</summary>
/// <param name="Number">The client's own, by which it knows that an event is about this search.</param>
internal sealed record Search(Session Session, string UserId, int Number, Room Room, TableSetup? Setup)
{
    public IReadOnlyList<string> Avoided { get; init; } = [];

    public bool IgnoresBlocks { get; init; }

    /// <summary>It waits for a person.</summary>
    public bool IsOpen { get; init; }

    public Entrant? Opponent { get; init; }

    /// <summary>Of two people who are matched, this one is the first player of a <see cref="TableSetup"/>.</summary>
    public bool IsFirst { get; init; }

    public bool HasAccepted { get; init; }

    /// <summary>Ends the wait for an opponent, and then that for the acceptance.</summary>
    public Alarm? Alarm { get; init; }

    public bool Suits(Search waiting) =>
        waiting.IsOpen && waiting.Room == Room
        && (IgnoresBlocks || waiting.IgnoresBlocks || !(Avoided.Contains(waiting.UserId) || waiting.Avoided.Contains(UserId)));
}
