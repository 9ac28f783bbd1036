using DataGameServer;

namespace LocalServer;

/// <summary>
/// Those who look on at a table: people on their sockets, and a resident who has dropped in. The incognito are never told
/// of. Who has blocked one of them hears nothing of him.
/// </summary>
public sealed class Watchers(Audience audience, Accounts accounts, Renown renown, Friendships friendships)
{
    public List<byte[]> RepsAt(Table table, string readerId) =>
        renown.For(readerId, accounts.RepsOf(SeenAt(table))).ConvertAll(static rep => rep.ToBytes());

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

    /// <summary>For one who has just joined.</summary>
    public void TellCount(Table table, TableSocket socket)
    {
        if (SeenAt(table).Count() is > 0 and var count)
            socket.PushSpectatorCountChanged(new SpectatorCountChangedEvt { Count = count, PreviousCount = count });
    }

    public void TellOfNew(Table table, string userId) => TellOfChange(table, +1, userId);

    public void TellOfGone(Table table) => TellOfChange(table, -1, newcomer: null);

    /// <summary>All there who haven't blocked him.</summary>
    public IEventReceiver HearersOf(Table table, string userId) => audience.Those(table, reader => !friendships.HasBlocked(reader, userId));

    /// <summary>The client looks up a seat for every message, so a watcher's bears seat 0.</summary>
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

    /// <summary>Who has blocked him learns only how many they are.</summary>
    private void TellOfChange(Table table, int change, string? newcomer)
    {
        int count = SeenAt(table).Count();
        var news = new SpectatorCountChangedEvt { Count = count, PreviousCount = count - change };
        audience.Those(table, reader => friendships.HasBlocked(reader, newcomer)).PushSpectatorCountChanged(news);
        news.NewSpectatorUserRep = newcomer is null ? null : accounts.RepOf(newcomer).ToBytes();
        audience.Those(table, reader => !friendships.HasBlocked(reader, newcomer)).PushSpectatorCountChanged(news);
    }
}
