using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.Matchmaking;
using WireRecords;

namespace LocalServer;

/// <summary>
/// Something that the server does for its players. Every class that derives from this is made at the start, with whatever its
/// constructor asks for (see <see cref="Features"/>), and gets the messages of the handler interfaces that it implements for a
/// <see cref="Session"/> or a <see cref="TableSocket"/>. The methods below tell it of all else that happens. Each call runs on the server's one
/// thread, inside a transaction; the constructor doesn't, and should do nothing.
/// </summary>
public abstract class Feature
{
    /// <summary>
    /// The SQL that makes its tables, in steps. Each step runs once in a database's life, so a change is a further step. A column that
    /// <c>REFERENCES accounts ON DELETE CASCADE</c> makes its row go with the account.
    /// </summary>
    public virtual string[] Schema => [];

    /// <summary>The rooms that it adds to the bet rooms.</summary>
    public virtual IEnumerable<Room> OwnRooms => [];

    /// <summary>Tells clients of its <see cref="OwnRooms"/>.</summary>
    public virtual void ListRooms(RoomInfos infos) { }

    /// <summary>Called at every start, before any message: the place to set timers.</summary>
    public virtual void Start() { }

    /// <summary>Called before a clean stop. After a power cut it wasn't, so nothing may depend on it.</summary>
    public virtual void Stop() { }

    /// <summary>The machine has slept, or the process was halted: nobody could do anything in that time.</summary>
    public virtual void Paused(DateTime from, DateTime until) { }

    public virtual void Serve(WebRoutes web) { }

    /// <summary>A guest or a resident has got an account.</summary>
    public virtual void AccountCreated(Account account) { }

    /// <summary>Name, look, coins, level or anything else of an account has changed.</summary>
    public virtual void AccountChanged(Account before, Account after) { }

    /// <summary>Called once for each level that a player reaches.</summary>
    public virtual void LevelReached(string userId, int level) { }

    /// <summary>Called before an account is deleted. Its shelves, errands that name it and rows that refer to it go by themselves.</summary>
    public virtual void Forget(string userId) { }

    /// <summary>Adds to what others see of these players. There may be hundreds.</summary>
    public virtual void Describe(List<(Account Account, UserRep Rep)> players) { }

    /// <summary>Called before the snapshot is made: the place to grant or settle what it shall hold. Pushes don't reach the player yet.</summary>
    public virtual void SigningIn(Account account) { }

    /// <summary>Writes what the client must know into the snapshot. It holds everything, since pushes are lost when a line breaks.</summary>
    public virtual void FillSnapshot(Account account, AuthenticateRes snapshot) { }

    /// <summary>Called after the snapshot; never for residents.</summary>
    public virtual void SignedIn(Session session) { }

    /// <summary>The socket has closed, or the account has left it.</summary>
    public virtual void SignedOut(Session session, string userId) { }

    public virtual void TableSocketClosed(TableSocket socket) { }

    /// <summary>False keeps a player out of a room that level and coins would let him into.</summary>
    public virtual bool Admits(Account account, Room room) => true;

    /// <summary>Called when the stakes are taken. The table is still being changed.</summary>
    public virtual void GameBegan(Table table) { }

    /// <summary>Called after coins and XP are paid, and before the players are told of the end.</summary>
    public virtual void GameFinished(FinishedGame game) { }

    /// <summary>
    /// Called in place of <see cref="GameFinished"/> when the game counts for nobody, since one of the two hasn't come back after the server was off.
    /// </summary>
    public virtual void VoidGameFinished(FinishedGame game) { }

    /// <summary>A player has more or fewer tickets. The feature to which this kind belongs pushes the new count.</summary>
    public virtual void TicketsChanged(string userId, TicketKind kind) { }

    /// <summary>Events in this span that the feature plans itself, as no rule in the calendar's data could.</summary>
    public virtual IEnumerable<Occurrence> OwnEvents(DateTime from, DateTime until) => [];

    /// <summary>Called once for each event and in order, also when the server was off at the time.</summary>
    public virtual void EventBegan(Occurrence occurrence) { }

    /// <inheritdoc cref="EventBegan"/>
    public virtual void EventEnded(Occurrence occurrence) { }

    /// <summary>
    /// Called with what is pushed to a resident, once that is stored. It answers as a client would, through the handlers, with this session
    /// as the caller; after a while, if it is to seem human.
    /// </summary>
    public virtual void ResidentHears(Session resident, TBase push) { }
}
