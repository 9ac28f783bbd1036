namespace LocalServer;

/// <summary>One player's search, from its request until he has a table.</summary>
/// <param name="Number">The client's own, by which it knows that an event is about this search.</param>
internal sealed record Search(Session Session, string UserId, int Number, Room Room, TableSetup? Setup)
{
    public IReadOnlyList<string> Avoided { get; init; } = [];

    public bool IgnoresBlocks { get; init; }

    /// <summary>Waits, and would take a person.</summary>
    public bool IsOpen { get; init; }

    public Entrant? Opponent { get; init; }

    /// <summary>Of two people, the one from whose side a <see cref="TableSetup"/> is told.</summary>
    public bool IsFirst { get; init; }

    public bool HasAccepted { get; init; }

    /// <summary>Ends the wait for an opponent, and then that for the acceptance.</summary>
    public Alarm? Alarm { get; init; }

    public bool Suits(Search waiting) =>
        waiting.IsOpen && waiting.Room == Room
        && (IgnoresBlocks || waiting.IgnoresBlocks || !(Avoided.Contains(waiting.UserId) || waiting.Avoided.Contains(UserId)));
}
