/*
 * Keeps which sockets sit at or watch which table, and builds the receivers through which events
 * reach them. Enter and Leave change both dictionaries together and mark the socket with its seat
 * and user. Add and Remove wrap them and register the opposite step with the database, so that a
 * rollback restores the audience, too.
 */
using WireRecords;

namespace LocalServer;

/// <summary>A socket at a table.</summary>
/// <param name="Seat"><see cref="Seat.Nobody"/> for a watcher.</param>
public sealed record Attendee(TableSocket Socket, string TableId, int Seat, string UserId, bool IsIncognito = false)
{
    /// <summary>
    /// Qualified because Seat alone is the record's own number here.
    /// </summary>
    public bool IsWatcher => Seat == LocalServer.Seat.Nobody;
}

/// <summary>Which socket is at which table. Like the sockets, this ends with the process.</summary>
public sealed class Audience(Database db)
{
    private readonly Dictionary<TableSocket, Attendee> bySocket = [];
    /// <summary>
    /// Holds no empty lists: Leave drops a table with its last socket.
    /// </summary>
    private readonly Dictionary<string, List<Attendee>> byTable = [];

    public Attendee? Find(TableSocket socket) => bySocket.GetValueOrDefault(socket);

    /// <summary>
    /// This is the live list, not a copy. Who adds or removes attendees while going through it must
    /// copy it first, as DismissAll does.
    /// </summary>
    public IReadOnlyList<Attendee> At(Table table) => byTable.GetValueOrDefault(table.Id) ?? [];

    /// <summary>All of a player's sockets, at whichever tables.</summary>
    public List<Attendee> Of(string userId) => [.. bySocket.Values.Where(attendee => attendee.UserId == userId)];

    public TableSocket? SocketOf(Table table, int seat) => At(table).FirstOrDefault(attendee => attendee.Seat == seat)?.Socket;

    public IEventReceiver Everyone(Table table) => new Group(At(table));

    public IEventReceiver Those(Table table, Predicate<string> isMeant) => new Group(At(table).Where(attendee => isMeant(attendee.UserId)));

    /// <summary>
    /// With Seat.Nobody it reaches the watchers.
    /// </summary>
    public IEventReceiver Only(Table table, int seat) => new Group(At(table).Where(attendee => attendee.Seat == seat));

    /// <summary>The other seat and the watchers.</summary>
    public IEventReceiver AllBut(Table table, int seat) => new Group(At(table).Where(attendee => attendee.Seat != seat));

    public void Add(Attendee attendee)
    {
        Enter(attendee);
        db.OnRollback(() => Leave(attendee));
    }

    public void Remove(Attendee attendee)
    {
        Leave(attendee);
        // A socket that has closed isn't put back, as nothing could be sent to it.
        if (attendee.Socket.IsOpen) db.OnRollback(() => Enter(attendee));
    }

    /// <summary>Takes a socket from its table and closes it. Its player doesn't count as disconnected.</summary>
    public void Dismiss(Attendee attendee)
    {
        // Removed first, so that the handler of closed sockets no longer finds it.
        Remove(attendee);
        attendee.Socket.Close();
    }

    public void DismissAll(string tableId)
    {
        foreach (var attendee in byTable.GetValueOrDefault(tableId)?.ToArray() ?? []) Dismiss(attendee);
    }

    private void Enter(Attendee attendee)
    {
        // Throws if the socket is already at a table.
        bySocket.Add(attendee.Socket, attendee);
        (attendee.Socket.Seat, attendee.Socket.SignedInAs) = (attendee.Seat, attendee.UserId);
        if (!byTable.TryAdd(attendee.TableId, [attendee])) byTable[attendee.TableId].Add(attendee);
    }

    private void Leave(Attendee attendee)
    {
        bySocket.Remove(attendee.Socket);
        (attendee.Socket.Seat, attendee.Socket.SignedInAs) = (null, null);
        // The attendee must have been entered: without an entry for the table this throws.
        var atTable = byTable[attendee.TableId];
        atTable.Remove(attendee);
        if (atTable.Count == 0) byTable.Remove(attendee.TableId);
    }

    private sealed class Group(IEnumerable<Attendee> members) : IEventReceiver
    {
        public void Push(int messageId, TBase e)
        {
            foreach (var member in members) member.Socket.Push(messageId, e);
        }
    }
}
