using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.Matchmaking;
using WireRecords;

namespace LocalServer;

/// <summary>
/// Something that the server does for its players. Every class that derives from this is made at the start, with whatever its
/// constructor asks for (see <see cref="Features"/>), and gets the messages of the handler interfaces that it implements for a
/// <see cref="Session"/> or a <see cref="TableSocket"/>. Below stands all else that it can take part in. Everything runs on the one
/// loop, inside a transaction; the constructor doesn't, and should do nothing.
/// </summary>
public abstract class Feature
{
    /// <summary>
    /// The statements that make its tables. Each runs once in a database's life, so a change is a further one. A column that
    /// <c>REFERENCES accounts ON DELETE CASCADE</c> makes its row go with the account.
    /// </summary>
    public virtual string[] Schema => [];

    /// <summary>The rooms that it adds to the bet rooms.</summary>
    public virtual IEnumerable<Room> OwnRooms => [];

    /// <summary>Tells clients of its <see cref="OwnRooms"/>.</summary>
    public virtual void ListRooms(RoomInfos infos) { }

    /// <summary>At every start, before any message: the place to set timers.</summary>
    public virtual void Start() { }

    /// <summary>Before a clean stop. Nothing may depend on it.</summary>
    public virtual void Stop() { }

    /// <summary>The machine has slept, or the process stood: nobody could do anything in that time.</summary>
    public virtual void Paused(DateTime from, DateTime until) { }

    public virtual void Serve(WebRoutes web) { }

    /// <summary>A guest or a resident.</summary>
    public virtual void AccountCreated(Account account) { }

    /// <summary>Anything of it: name, look, coins, level.</summary>
    public virtual void AccountChanged(Account before, Account after) { }

    /// <summary>Once for each level.</summary>
    public virtual void LevelReached(string userId, int level) { }

    /// <summary>Before an account is deleted. Its shelves, errands that name it and rows that refer to it go by themselves.</summary>
    public virtual void Forget(string userId) { }

    /// <summary>Adds to what others see of these players. There may be hundreds.</summary>
    public virtual void Describe(List<(Account Account, UserRep Rep)> players) { }

    /// <summary>Before the snapshot is made: the place to grant or settle what it shall hold. Pushes don't reach the player yet.</summary>
    public virtual void SigningIn(Account account) { }

    /// <summary>A reconnect drops pushes, so the snapshot holds everything.</summary>
    public virtual void FillSnapshot(Account account, AuthenticateRes snapshot) { }

    /// <summary>After the snapshot. People only.</summary>
    public virtual void SignedIn(Session session) { }

    /// <summary>The socket has closed, or the account has left it.</summary>
    public virtual void SignedOut(Session session, string userId) { }

    public virtual void TableSocketClosed(TableSocket socket) { }

    /// <summary>False keeps a player out of a room that level and coins would let him into.</summary>
    public virtual bool Admits(Account account, Room room) => true;

    /// <summary>The stakes are taken. The table is still being changed.</summary>
    public virtual void GameBegan(Table table) { }

    /// <summary>After coins and XP are paid, and before the players are told of the end.</summary>
    public virtual void GameFinished(FinishedGame game) { }

    /// <summary>In place of <see cref="GameFinished"/>, when it counts for nobody: one of the two hasn't come back since the server was off.</summary>
    public virtual void VoidGameFinished(FinishedGame game) { }

    /// <summary>The owner of this kind of ticket pushes the new count.</summary>
    public virtual void TicketsChanged(string userId, TicketKind kind) { }

    /// <summary>Events whose times no rule of the calendar's data can tell: those that touch this span.</summary>
    public virtual IEnumerable<Occurrence> OwnEvents(DateTime from, DateTime until) => [];

    /// <summary>Once for each occurrence and in order, also when the server was off at the time.</summary>
    public virtual void EventBegan(Occurrence occurrence) { }

    /// <inheritdoc cref="EventBegan"/>
    public virtual void EventEnded(Occurrence occurrence) { }

    /// <summary>
    /// Gets what is pushed to a resident, once that is stored. It answers as a client would, through the handlers, with this session
    /// as the caller; after a while, if it is to seem human.
    /// </summary>
    public virtual void ResidentHears(Session resident, TBase push) { }
}
