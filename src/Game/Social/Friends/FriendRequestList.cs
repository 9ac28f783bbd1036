/*
 * Keeps users by their id and tells observers when the list changes. Subclasses fill it from
 * server answers and events, and the notifyObservers flag lets several changes end in one event.
 */
using DataMainServer;

namespace Game;

public delegate void FriendRequestDelegate(string userId);

/// <summary>The players between whom and this one a request for friendship is open, in one of its two directions.</summary>
public abstract class FriendRequestList
{
    /// <summary>
    /// An update of a known id keeps its place and a new id goes to the end, so after Replace the
    /// order is the server's.
    /// </summary>
    private readonly OrderedDictionary<string, UserRep> friendRequests = [];

    public event Action? OnFriendRequestsUpdated;

    public UserRep? Get(string? userId) => userId is null ? null : friendRequests.GetValueOrDefault(userId);

    /// <summary>Not a copy.</summary>
    public IReadOnlyCollection<UserRep> GetAll() => friendRequests.Values;

    public bool IsFriendRequested(string? userId) => Get(userId) is not null;

    public int Count() => friendRequests.Count;

    public void AddOrUpdate(UserRep? user, bool notifyObservers)
    {
        // A null user, or one with a null or empty id, is skipped without an event.
        if (user?.UserId is not { Length: > 0 } userId) return;
        friendRequests[userId] = user;
        if (notifyObservers) OnFriendRequestsUpdated?.Invoke();
    }

    public void AddOrUpdate(IEnumerable<UserRep>? many, bool notifyObservers)
    {
        foreach (var user in many ?? []) AddOrUpdate(user, notifyObservers: false);
        if (notifyObservers) OnFriendRequestsUpdated?.Invoke();
    }

    public void Remove(string? userId, bool notifyObservers)
    {
        // The removal happens whatever the flag says; the event needs both the flag and an entry
        // that was there.
        if (userId is not null && friendRequests.Remove(userId) && notifyObservers) OnFriendRequestsUpdated?.Invoke();
    }

    public void RemoveAll(bool notifyObservers)
    {
        friendRequests.Clear();
        if (notifyObservers) OnFriendRequestsUpdated?.Invoke();
    }

    /// <summary>Observers hear of it once.</summary>
    public void Replace(IEnumerable<UserRep>? all)
    {
        // Cleared quietly, so observers don't see an empty list in between. The argument can't be
        // this list's own GetAll, which would be empty by now.
        RemoveAll(notifyObservers: false);
        AddOrUpdate(all, notifyObservers: true);
    }

    /// <summary>Asks the server for the whole list.</summary>
    public abstract void GetFriendRequests();
}
