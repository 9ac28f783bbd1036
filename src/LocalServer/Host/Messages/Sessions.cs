using WireRecords;

namespace LocalServer;

/// <summary>The people who are signed in, each on one socket.</summary>
public sealed class Sessions(Database db, Outbox outbox, Features features)
{
    private readonly Dictionary<string, Session> byUser = [];

    /// <summary>Something was pushed to a player who isn't signed in. Residents get it from here; people find it at their next sign-in.</summary>
    internal event Action<string, TBase>? PushedToAbsent;

    public IReadOnlyCollection<Session> All => byUser.Values;

    public bool IsSignedIn(string userId) => byUser.ContainsKey(userId);

    public Session? Find(string userId) => byUser.GetValueOrDefault(userId);

    /// <summary>Where to push to an account, whoever it is and whether it is here or not.</summary>
    public IEventReceiver Of(string userId) => Find(userId) ?? Unwired(userId);

    /// <summary>Ends the session of the player. The socket stays open.</summary>
    public void SignOut(Session session)
    {
        if (session.SignedInAs is not { } userId) return;
        Seat(session, null);
        features.Tell(feature => feature.SignedOut(session, userId));
    }

    /// <summary>An account as a caller without a socket.</summary>
    internal Session Unwired(string userId) =>
        new(outbox, wire: null) { SignedInAs = userId, Hears = e => PushedToAbsent?.Invoke(userId, e) };

    /// <summary>Signs the session in as this player, or out. It is taken back if the handler fails.</summary>
    internal void Seat(Session session, string? userId)
    {
        string? before = session.SignedInAs;
        Set(session, userId);
        // A closed socket is gone, whatever becomes of the work that its end has caused.
        if (session.IsOpen) db.OnRollback(() => Set(session, before));
    }

    private void Set(Session session, string? userId)
    {
        if (session.SignedInAs is { } former) byUser.Remove(former);
        session.SignedInAs = userId;
        if (userId is not null) byUser[userId] = session;
    }
}
