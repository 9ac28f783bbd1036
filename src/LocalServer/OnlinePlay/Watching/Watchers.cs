using DataGameServer;

namespace LocalServer;

/// <summary>
/// Those who look on at a table: people on their sockets, and a resident who has dropped in. The incognito are never told
/// of. Who has blocked one of them hears nothing of him.
/// </summary>
public sealed class Watchers(
    Database db, Audience audience, Accounts accounts, Renown renown, Friendships friendships, Spaced spaced, ServerClock clock)
{
    /// <summary>
    /// At one table. Each reaction bears a face, and forty who applaud without end once filled a player's slow line until his time was up. But whoever
    /// hasn't been heard for a while always is.
    /// </summary>
    private static readonly TimeSpan ForReaction = TimeSpan.FromSeconds(0.5), MostReactions = TimeSpan.FromSeconds(5), AWhile = TimeSpan.FromSeconds(15);

    private readonly Burdens<(string TableId, string? UserId)> applause = new(clock, db);

    public List<byte[]> RepsAt(Table table, string readerId)
    {
        var reader = renown.CircleOf(readerId);
        return [.. SeenAt(table).Select(accounts.Find).OfType<Account>().Select(account => renown.RepFor(reader, account).ToBytes())];
    }

    public void Come(Table table, Attendee watcher)
    {
        audience.Add(watcher);
        if (watcher.IsIncognito) TellCount(table, watcher.Socket);
        else TellOfChange(table, +1, watcher.IsAnnounced ? watcher.UserId : null);
    }

    public void Leave(Table table, Attendee watcher)
    {
        audience.Remove(watcher);
        if (!watcher.IsIncognito) TellOfGone(table);
    }

    /// <summary>For one who has just joined.</summary>
    public void TellCount(Table table, TableSocket socket)
    {
        if (SeenAt(table).Count() is > 0 and var count)
            socket.PushSpectatorCountChanged(new SpectatorCountChangedEvt { Count = count, PreviousCount = count });
    }

    public void TellOfNew(Table table, string userId) => TellOfChange(table, +1, userId);

    public void TellOfGone(Table table) => TellOfChange(table, -1, newcomer: null);

    /// <summary>All there who haven't blocked him.</summary>
    /// <param name="isMeant">Of those; all if none is given.</param>
    public IEventReceiver HearersOf(Table table, string userId, Predicate<string>? isMeant = null) =>
        audience.Those(table, reader => !friendships.HasBlocked(reader, userId) && isMeant?.Invoke(reader) != false);

    /// <summary>
    /// The client looks up a seat for every message, so a watcher's bears seat 0. In the noise of many some aren't heard.
    /// </summary>
    public void React(Table table, string userId, string reaction)
    {
        if (applause.Of((table.Id, userId)) > TimeSpan.Zero && applause.Of((table.Id, null)) >= MostReactions) return;
        applause.Add((table.Id, null), ForReaction);
        applause.Remove((table.Id, userId));
        applause.Add((table.Id, userId), AWhile);
        foreach (var (face, isFor) in renown.FacesOf(userId))
        {
            HearersOf(table, userId, isFor).PushChatMessage(new ChatMessageEvt
            {
                SenderSeatId = 0,
                Message = new ChatMessageData { MessageType = ChatMessageType.SPECTATOR_REACTION, Data = reaction },
                SpectatorUserRep = face.ToBytes(),
            });
        }
    }

    private IEnumerable<string> SeenAt(Table table)
    {
        var people = audience.At(table)
            .Where(attendee => attendee is { IsWatcher: true, IsIncognito: false })
            .Select(attendee => attendee.UserId);
        return table.Visitor is { IsHere: true } visitor ? people.Append(visitor.UserId) : people;
    }

    private void TellOfChange(Table table, int change, string? newcomer) => spaced.Tell($"watchers of {table.Id}", () =>
    {
        int count = SeenAt(table).Count();
        var news = new SpectatorCountChangedEvt { Count = count, PreviousCount = count - change };
        if (accounts.Find(newcomer) is null)
        {
            audience.Everyone(table).PushSpectatorCountChanged(news);
            return;
        }
        foreach (var (face, isFor) in renown.FacesOf(newcomer!))
        {
            news.NewSpectatorUserRep = face.ToBytes();
            audience.Those(table, isFor).PushSpectatorCountChanged(news);
        }
    });
}
