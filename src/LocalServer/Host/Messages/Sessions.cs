using WireRecords;

namespace LocalServer;

/// <summary>The people who are signed in, each on one socket.</summary>
public sealed class Sessions(Database db, Outbox outbox, Features features)
{
    private readonly Dictionary<string, Session> byUser = [];

    /// <summary>A push for an account without a socket. People miss it; residents don't.</summary>
    internal event Action<string, TBase>? PushedToAbsent;

    public IReadOnlyCollection<Session> All => byUser.Values;

    public bool IsSignedIn(string userId) => byUser.ContainsKey(userId);

    public Session? Find(string userId) => byUser.GetValueOrDefault(userId);

    /// <summary>Where to push to an account, whoever it is and whether it is here or not.</summary>
    public IEventReceiver Of(string userId) => Find(userId) ?? Unwired(userId);

    /// <summary>The socket stays open.</summary>
    public void SignOut(Session session)
    {
        if (session.SignedInAs is not { } userId) return;
        Seat(session, null);
        features.Tell(feature => feature.SignedOut(session, userId));
    }

    /// <summary>An account as a caller without a socket.</summary>
    internal Session Unwired(string userId) =>
        new(outbox, wire: null) { SignedInAs = userId, Hears = e => PushedToAbsent?.Invoke(userId, e) };

    /// <summary>Takes effect at once, and is taken back with the handler's work.</summary>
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
