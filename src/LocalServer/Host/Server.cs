using System.Buffers.Binary;
using DataMainServer.System;
using Microsoft.Data.Sqlite;
using WireRecords;

namespace LocalServer;

/// <summary>
/// Main server and game server, without sockets and without a thread: whoever owns it calls it from one loop. Each message, web
/// request and timer is one transaction, and nothing is told before that is stored.
/// </summary>
public sealed class Server
{
    private static readonly TimeSpan UnnoticedPause = TimeSpan.FromSeconds(2);

    private readonly ServerOptions options;
    private readonly Database db;
    private readonly Features features;
    private readonly Outbox outbox;
    private readonly Timers timers;
    private readonly Sessions sessions;
    private readonly MessageRouter<Session> main;
    private readonly MessageRouter<TableSocket> tables;
    private readonly WebRoutes web = new();
    private readonly HashSet<Connection> connections = [];
    private DateTime lastAwake;

    /// <exception cref="StartFailure">The data has a mistake, or the database is of a newer version.</exception>
    public Server(ServerOptions options, Database db, Addresses addresses)
    {
        (this.options, this.db) = (options, db);
        features = new Features(options, db, addresses);
        (outbox, timers, sessions) = (Get<Outbox>(), Get<Timers>(), Get<Sessions>());
        main = RouterFor<Session>();
        tables = RouterFor<TableSocket>();
        features.Tell(feature => feature.Serve(web));

        db.BeforeCommit = null;
        Do(() =>
        {
            Schema.Update(db, features.All);
            Get<ServerClock>().Start();
            Get<Errands>().Start();
            features.TellEach(feature => feature.Start());
        });
        RunDueTimers();
    }

    /// <summary>How long the loop may sleep when nothing comes; null for as long as it likes.</summary>
    public TimeSpan? UntilNextTimer => timers.NextDue - Get<ServerClock>().Now;

    public T Get<T>() where T : class => features.Get<T>();

    public static bool HasSocketAt(string path) => path is Addresses.MainPath or Addresses.DebugMainPath or Addresses.TablesPath;

    /// <param name="place">From where it comes, for the <see cref="Quotas"/>.</param>
    public Connection Connect(string path, IWire wire, string? place = null)
    {
        Connection connection =
            path == Addresses.TablesPath ? new TableSocket(outbox, wire) { Place = place } : new Session(outbox, wire) { Place = place };
        connections.Add(connection);
        return connection;
    }

    /// <summary>Unlike all else, this may be asked beside the loop.</summary>
    internal Price PriceOf(Connection from, ReadOnlySpan<byte> frame)
    {
        int id = frame.Length < sizeof(short) ? 0 : BinaryPrimitives.ReadInt16LittleEndian(frame);
        return from is Session ? main.PriceOf(id) : tables.PriceOf(id);
    }

    public void Receive(Connection from, ArraySegment<byte> frame)
    {
        RunDueTimers();
        if (!from.IsOpen || frame.Count < sizeof(short)) return;
        int id = BinaryPrimitives.ReadInt16LittleEndian(frame);
        var payload = frame[sizeof(short)..];
        byte[]? answer = from is Session session ? main.Handle(session, id, payload) : tables.Handle((TableSocket)from, id, payload);
        if (answer is not null) outbox.AddAnswer(from, id, answer);
        Send();
    }

    public void Disconnected(Connection connection)
    {
        if (!connections.Remove(connection)) return;
        connection.IsOpen = false;
        Try("A closed socket", () =>
        {
            if (connection is Session session) sessions.SignOut(session);
            else features.Tell(feature => feature.TableSocketClosed((TableSocket)connection));
        });
    }

    public WebAnswer Answer(string method, string pathAndQuery, byte[] body, string? place = null)
    {
        var answer = Begin(method, pathAndQuery, body, place);
        return answer.Beside is { } work ? Finish(work()) : answer;
    }

    /// <summary>The answer may have <see cref="WebAnswer.Beside"/>, to be done elsewhere; its result is for <see cref="Finish"/>.</summary>
    internal WebAnswer Begin(string method, string pathAndQuery, byte[] body, string? place) =>
        Answer(method, () => web.Answer(method, pathAndQuery, body, place));

    internal WebAnswer Finish(Func<WebAnswer> rest) => Answer("web", rest);

    /// <summary>After a wait, or other work: a clock that has gone much further shows that the machine has slept, or the process stood.</summary>
    public void Wake(TimeSpan expected)
    {
        var (before, now) = (lastAwake, Get<ServerClock>().Now);
        lastAwake = now;
        if (before != default && now - before > expected + UnnoticedPause)
            Try("A pause", () => features.Tell(feature => feature.Paused(before, now)));
    }

    private WebAnswer Answer(string method, Func<WebAnswer> answer)
    {
        RunDueTimers();
        try
        {
            return Do(answer);
        }
        catch (Exception e)
        {
            // Not by its address, which may open something.
            Report($"A {method} request", e);
            return e is Refusal ? WebAnswer.Text("This is not allowed.", 400) : WebAnswer.Text("The server has failed.", 500);
        }
    }

    public void RunDueTimers()
    {
        while (timers.TakeDue() is { } alarm) Try("A timer", alarm.Work);
    }

    /// <summary>Runs work as if it were a handler: stored whole or not at all, and then told.</summary>
    public T Do<T>(Func<T> work)
    {
        var result = Transact(work);
        Send();
        return result;
    }

    /// <inheritdoc cref="Do{T}"/>
    public void Do(Action work) => Do(() =>
    {
        work();
        return 0;
    });

    /// <summary>Warns the players and closes their sockets. To the features nobody leaves: they find things as they were.</summary>
    public void Stop()
    {
        Try("The stop", () =>
        {
            foreach (var session in connections.OfType<Session>()) session.PushServerUpcomingRestart(new ServerUpcomingRestartEvt());
            features.Tell(feature => feature.Stop());
        });
        foreach (var connection in connections)
        {
            connection.IsOpen = false;
            connection.Wire?.Close();
        }
        connections.Clear();
    }

    private MessageRouter<TClient> RouterFor<TClient>() where TClient : Connection
    {
        var router = new MessageRouter<TClient> { Around = Admit };
        router.Failed += (id, e) => Report($"Message {id}", e);
        features.Tell(router.Add);
        return router;
    }

    private TBase? Admit(Connection caller, Route route, Func<TBase?> handle)
    {
        if (route.IsForDevelopers && !options.IsStaging) throw new Refusal($"{route.Name} is for staging only");
        if (caller is Session { SignedInAs: null } && !route.IsOpenBeforeSignIn) throw new Refusal($"{route.Name} came before the sign-in");
        return Transact(caller is Session { SignedInAs: not null } ? () => Weigh(caller, handle) : handle);
    }

    /// <summary>
    /// Whatever a client can make grow has a bound of its own. This one holds for what nobody has thought of, and for many accounts together.
    /// </summary>
    private TBase? Weigh(Connection caller, Func<TBase?> handle)
    {
        long before = db.Size;
        var answer = handle();
        long grown = db.Size - before;
        if (grown <= 0) return answer;
        if (Get<Quotas>().AreUsedUp(Scarce.KeptByte, caller.Place, grown)) throw new Refusal("Too much was stored for this place today");
        Get<Quotas>().Use(Scarce.KeptByte, caller.Place, grown);
        return answer;
    }

    private T Transact<T>(Func<T> work)
    {
        try
        {
            return db.Transact(work);
        }
        catch
        {
            outbox.Discard();
            throw;
        }
    }

    private void Try(string what, Action work)
    {
        try
        {
            Do(work);
        }
        catch (Exception e)
        {
            Report(what, e);
        }
    }

    private void Send()
    {
        foreach (var connection in outbox.Send())
        {
            connection.Wire?.Close();
            Disconnected(connection);
        }
    }

    private void Report(string what, Exception e)
    {
        if (e is Refusal) options.Log.Note($"{what} was refused: {e.Message}.");
        else if (e is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_FULL }) options.Log.Fault(ServerFolder.DiskIsFull);
        else if (e is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB })
            options.Log.Fault(ServerFolder.DatabaseIsDamaged);
        else options.Log.Fault($"{what} has failed: {e}");
    }
}
