using DataGameServer;

namespace LocalServer;

/// <summary>
/// Those who watch a table: people on their sockets, and a resident who has dropped in. Nobody is told of a watcher whom he has blocked, or of a
/// developer who is incognito.
/// </summary>
public sealed class Watchers(Audience audience, Accounts accounts, PlayerViews playerViews, Friendships friendships)
{
    public List<byte[]> RepsAt(Table table, string readerId) =>
        playerViews.For(readerId, accounts.RepsOf(SeenAt(table))).ConvertAll(static rep => rep.ToBytes());

    public void Come(Table table, Attendee watcher)
    {
        audience.Add(watcher);
        if (watcher.IsIncognito) TellCount(table, watcher.Socket);
        else TellOfNew(table, watcher.UserId);
    }

    public void Leave(Table table, Attendee watcher)
    {
        audience.Remove(watcher);
        if (!watcher.IsIncognito) TellOfGone(table);
    }

    /// <summary>Tells somebody who has just joined how many watch.</summary>
    public void TellCount(Table table, TableSocket socket)
    {
        if (SeenAt(table).Count() is > 0 and var count)
            socket.PushSpectatorCountChanged(new SpectatorCountChangedEvt { Count = count, PreviousCount = count });
    }

    public void TellOfNew(Table table, string userId) => TellOfChange(table, +1, userId);

    public void TellOfGone(Table table) => TellOfChange(table, -1, newcomer: null);

    /// <summary>Everybody at the table who hasn't blocked this player.</summary>
    public IEventReceiver HearersOf(Table table, string userId) => audience.Those(table, reader => !friendships.HasBlocked(reader, userId));

    /// <summary>Shows a watcher's reaction. It names seat 0, for clients look up a seat for every message.</summary>
    public void React(Table table, string userId, string reaction) => HearersOf(table, userId).PushChatMessage(new ChatMessageEvt
    {
        SenderSeatId = 0,
        Message = new ChatMessageData { MessageType = ChatMessageType.SPECTATOR_REACTION, Data = reaction },
        SpectatorUserRep = accounts.RepOf(userId).ToBytes(),
    });

    private IEnumerable<string> SeenAt(Table table)
    {
        var people = audience.At(table)
            .Where(attendee => attendee is { IsWatcher: true, IsIncognito: false })
            .Select(attendee => attendee.UserId);
        return table.Visitor is { IsHere: true } visitor ? people.Append(visitor.UserId) : people;
    }

    /// <summary>Tells everybody how many watch, and who has just come. Those who have blocked him get only the number.</summary>
    private void TellOfChange(Table table, int change, string? newcomer)
    {
        int count = SeenAt(table).Count();
        var news = new SpectatorCountChangedEvt { Count = count, PreviousCount = count - change };
        audience.Those(table, reader => friendships.HasBlocked(reader, newcomer)).PushSpectatorCountChanged(news);
        news.NewSpectatorUserRep = newcomer is null ? null : accounts.RepOf(newcomer).ToBytes();
        audience.Those(table, reader => !friendships.HasBlocked(reader, newcomer)).PushSpectatorCountChanged(news);
    }
}
