using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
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
    private static readonly TimeSpan UnnoticedPause = TimeSpan.FromSeconds(2), BetweenAttempts = TimeSpan.FromSeconds(2);

    /// <summary>So long at most overdue timers run after a pause before any message is handled. Those of a night need much less.</summary>
    private static readonly TimeSpan LongestCatchingUp = TimeSpan.FromSeconds(1);

    /// <summary>The same at the start, when nobody is here yet. To catch up with a year takes two seconds.</summary>
    private static readonly TimeSpan LongestAtStart = TimeSpan.FromSeconds(5);

    private readonly ServerOptions options;
    private readonly Database db;
    private readonly ServerUrls urls;
    private readonly HashSet<Connection> connections = [];
    private Features features;
    private ServerClock clock;
    private Outbox outbox;
    private Timers timers;
    private Sessions sessions;
    private MessageRouter<Session> main;
    private MessageRouter<TableSocket> tables;
    private WebRoutes web;
    private DateTime lastLook;

    /// <summary>How long the loop waits at most before it looks at the clock again. Null where no loop runs the server: then no wait is too long.</summary>
    private TimeSpan? longestWait;

    /// <exception cref="StartFailure">The data has a mistake, or the database is of a newer version.</exception>
    public Server(ServerOptions options, Database db, ServerUrls urls)
    {
        (this.options, this.db, this.urls) = (options, db, urls);
        StartFeatures();
        RunDueTimers(LongestAtStart);
    }

    /// <summary>How long the loop may sleep when nothing comes; null for as long as it likes.</summary>
    public TimeSpan? UntilNextTimer => IsStuck ? BetweenAttempts : timers.NextDue - clock.Now;

    /// <summary>
    /// Whether the disk is full, or can't be written. All sockets are closed then, and no game's clock runs, until the server can store again.
    /// </summary>
    public bool IsStuck { get; private set; }

    public T Get<T>() where T : class => features.Get<T>();

    public static bool HasSocketAt(string path) => path is ServerUrls.MainPath or ServerUrls.DebugMainPath or ServerUrls.TablesPath;

    /// <param name="address">See <see cref="Connection.Address"/>.</param>
    public Connection Connect(string path, IWire wire, string? address = null)
    {
        Connection connection =
            path == ServerUrls.TablesPath ? new TableSocket(outbox, wire) { Address = address } : new Session(outbox, wire) { Address = address };
        connections.Add(connection);
        return connection;
    }

    public void Receive(Connection from, ArraySegment<byte> frame)
    {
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

    public WebAnswer Answer(string method, string pathAndQuery, byte[] body, string? address = null)
    {
        var answer = BeginRequest(method, pathAndQuery, body, address);
        return answer.Beside is { } work ? FinishRequest(work()) : answer;
    }

    /// <summary>If the answer has work <see cref="WebAnswer.Beside"/>, do that on another thread, and hand its result to <see cref="FinishRequest"/>.</summary>
    internal WebAnswer BeginRequest(string method, string pathAndQuery, byte[] body, string? address) =>
        TryAnswer(method, () => web.Answer(method, pathAndQuery, body, address));

    internal WebAnswer FinishRequest(Func<WebAnswer> answer) => TryAnswer("web", answer);

    /// <summary>
    /// To be called before the loop waits. If more time than this passes until the server looks at the clock again, the machine has slept, or the
    /// process was halted, and that time counts for no game.
    /// </summary>
    public void WillWait(TimeSpan? longest)
    {
        if (longestWait is null) lastLook = clock.Now;
        longestWait = longest;
    }

    private WebAnswer TryAnswer(string method, Func<WebAnswer> answer)
    {
        if (IsStuck) return WebAnswer.Text("The server can't store anything.", 507);
        try
        {
            return Do(answer);
        }
        catch (Exception e)
        {
            // The log doesn't name the address, for it may hold a token.
            Report($"A {method} request", e);
            return e is Refusal ? WebAnswer.Text("This is not allowed.", 400) : WebAnswer.Text("The server has failed.", 500);
        }
    }

    /// <summary>
    /// Whether each transaction from now on waits until the disk has it. Those that didn't are on the disk as soon as it awaits that again.
    /// </summary>
    /// <returns>False when they aren't, for the disk can't be written.</returns>
    internal bool AwaitDisk(bool awaits)
    {
        db.AwaitsDisk = awaits;
        // Whatever is stored now takes along all before it.
        return !awaits || (!IsStuck && Try("Storing the time", () => db.Run($"UPDATE clock SET latest = {clock.Now}")));
    }

    public void RunDueTimers() => RunDueTimers(TimeSpan.MaxValue);

    /// <summary>Runs the timers that are due, in the order of time.</summary>
    /// <param name="longest">After so long it leaves the rest for later; one runs in any case. After a pause it takes longer.</param>
    internal void RunDueTimers(TimeSpan longest)
    {
        if (IsStuck || clock.HasProvedWrong) StartAnew();
        // Read once, as the system's clock may be set between two readings.
        var now = clock.Now;
        if (!IsStuck && HasPausedBy(now))
        {
            // Every transaction begins with EndPause.
            Try("The end of a pause", static () => { });
            longest = LongestCatchingUp;
        }
        if (lastLook < now) lastLook = now;
        long began = options.Time.GetTimestamp();
        while (!IsStuck && !clock.HasProvedWrong && timers.TakeDue() is { } alarm)
        {
            Try("A timer", alarm.Work);
            if (options.Time.GetElapsedTime(began) >= longest) break;
        }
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
        CloseAll();
    }

    /// <summary>Makes all features anew, and starts them on what the database holds.</summary>
    [MemberNotNull(nameof(features), nameof(clock), nameof(outbox), nameof(timers), nameof(sessions), nameof(main), nameof(tables), nameof(web))]
    private void StartFeatures()
    {
        features = new Features(options, db, urls);
        (clock, outbox, timers, sessions, web) = (Get<ServerClock>(), Get<Outbox>(), Get<Timers>(), Get<Sessions>(), new());
        main = RouterFor<Session>();
        tables = RouterFor<TableSocket>();
        features.Tell(feature => feature.Serve(web));

        db.BeforeCommit = null;
        Do(() =>
        {
            Schema.Update(db, features.All);
            // It writes at least its own time, and so shows whether anything can be stored.
            clock.Start();
            Get<Errands>().Start();
            features.TellEach(feature => feature.Start());
        });
        (lastLook, longestWait) = (clock.Now, longestWait is null ? null : TimeSpan.Zero);
    }

    /// <summary>
    /// Starts again on what is stored, when the disk was full or the clock wrong. The players' clients connect by themselves, and their games have waited.
    /// </summary>
    private void StartAnew()
    {
        if (IsStuck && !options.HasRoom()) return;
        if (!IsStuck) Stop();
        // The players have heard already.
        db.Mended = null;
        try
        {
            StartFeatures();
            if (IsStuck) options.Log.Note("The server can store again, and goes on.");
            IsStuck = false;
        }
        catch (Exception e)
        {
            if (!IsStuck) Report("The new start", e);
            IsStuck = true;
        }
    }

    private void CloseAll()
    {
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
        router.Failed += (message, e) => Report($"Message {message}", e);
        // The player's window shows a roll or a move that the server doesn't have. It connects again, and then shows the table as it is.
        router.FailedWithoutAnswer += (client, e) =>
        {
            if (e is not Refusal) client.Close();
        };
        features.Tell(router.Add);
        return router;
    }

    private TBase? Admit(Connection caller, Route route, Func<TBase?> handle)
    {
        if (route.IsForDevelopers && !options.IsStaging) throw new Refusal("It is for staging only");
        if (caller is Session { SignedInAs: null } && !route.IsOpenBeforeSignIn) throw new Refusal("It came before the sign-in");
        return Transact(handle);
    }

    private T Transact<T>(Func<T> work)
    {
        clock.Hold(true);
        try
        {
            EndPause();
            return db.Transact(work);
        }
        catch
        {
            outbox.Discard();
            throw;
        }
        finally
        {
            clock.Hold(false);
        }
    }

    /// <summary>If the machine has slept, gives all players the time back before anything else happens.</summary>
    private void EndPause()
    {
        var (before, now) = (lastLook, clock.Now);
        if (HasPausedBy(now))
        {
            long began = options.Time.GetTimestamp();
            db.Transact(() =>
            {
                features.TellEach(feature => feature.Paused(before, now));
                return 0;
            });
            // With thousands of tables that takes long, and would look like the next pause.
            now += options.Time.GetElapsedTime(began);
        }
        lastLook = now;
        if (longestWait is not null) longestWait = TimeSpan.Zero;
    }

    private bool HasPausedBy(DateTime now) => now - lastLook > longestWait + UnnoticedPause;

    /// <returns>Whether it was stored.</returns>
    internal bool Try(string what, Action work)
    {
        try
        {
            Do(work);
            return true;
        }
        catch (Exception e)
        {
            Report(what, e);
            return false;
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

    internal void Report(string what, Exception e)
    {
        if (ServerFolder.IsOfDisk(e) && !IsStuck)
        {
            IsStuck = true;
            CloseAll();
        }
        if (e is Refusal) options.Log.Note($"{what} was refused: {e.Message}.");
        else if (e is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_FULL }) options.Log.Fault(ServerFolder.DiskIsFull);
        else if (e is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB })
            options.Log.Fault(ServerFolder.DatabaseIsDamaged);
        else options.Log.Fault($"{what} has failed: {e}");
    }
}
