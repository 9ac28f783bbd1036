namespace LocalServer;

/// <summary>All tables, and the one way to change one: read, bring up to now, change, store, and wake it when its time comes.</summary>
[StoredAs("Tables")]
public sealed class Tables(Database db, TableTime time, Audience audience, Timers timers, ServerClock clock, ServerLog log) : Feature
{
    /// <summary>So many games can be found to watch. Clients show fewer.</summary>
    public const int MostOnShow = 40;

    /// <summary>A finished table can still be joined for a day, by a player who has yet to learn how his game ended.</summary>
    private static readonly TimeSpan KeptFor = TimeSpan.FromDays(1);

    private static readonly TimeSpan BetweenSweeps = TimeSpan.FromHours(1), PauseAfterFailure = TimeSpan.FromSeconds(5);

    /// <summary>Whoever looks for a game to watch may see residents' games as they stood so long ago.</summary>
    private static readonly TimeSpan MostBehind = TimeSpan.FromSeconds(3);

    private readonly Dictionary<string, Alarm?> alarms = [];

    /// <summary>The tables that are being changed. Whoever asks for one meanwhile gets it from here, for the stored one is out of date.</summary>
    private readonly Dictionary<string, Table> changing = [];

    /// <summary>A table was given up before its game began. The seats that are to blame are not ready.</summary>
    public event Action<Table>? CalledOff;

    public override string[] Schema =>
    [
        """
        CREATE TABLE game_tables (id TEXT PRIMARY KEY, ended_at INTEGER, document TEXT NOT NULL);
        CREATE INDEX game_tables_by_end ON game_tables (ended_at);
        CREATE TABLE last_tables (
            user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, game_table TEXT NOT NULL REFERENCES game_tables ON DELETE CASCADE);
        CREATE INDEX last_tables_by_table ON last_tables (game_table);
        """,
        """
        ALTER TABLE game_tables ADD COLUMN on_show INTEGER NOT NULL DEFAULT 0;
        UPDATE game_tables SET on_show = 1 WHERE ended_at IS NULL;
        CREATE INDEX game_tables_on_show ON game_tables (on_show) WHERE on_show;
        """,
    ];

    /// <summary>A table as it is now, to read only: what is changed in it isn't stored.</summary>
    public Table? Find(string? id)
    {
        var table = Load(id);
        return table is not null && !table.IsOver() && !IsAttended(table) ? Change(table.Id, _ => { }) : table;
    }

    /// <summary>The table at which a player sits, or sat last within a day.</summary>
    public Table? LastOf(string? userId) => Find(LastIdOf(userId));

    public string? LastIdOf(string? userId) => db.One<string>($"SELECT game_table FROM last_tables WHERE user = {userId}");

    /// <summary>The game that a player is in at this moment.</summary>
    public Table? RunningOf(string? userId) => Find(UnfinishedIdOf(userId)) is { Phase: TablePhase.Running } table ? table : null;

    /// <summary>The youngest games that anybody may watch.</summary>
    public List<Table> OnShow()
    {
        var youngest = db.All<string>($"SELECT id FROM game_tables WHERE on_show ORDER BY rowid DESC LIMIT {MostOnShow}");
        var upToDate =
            youngest.Select(Load).OfType<Table>().Select(table => table.Clock.ReckonedAt < clock.Now - MostBehind ? Find(table.Id) : table);
        return [.. upToDate.OfType<Table>().Where(table => table.Phase == TablePhase.Running)];
    }

    /// <summary>The residents at tables that are not over, and those who play with them.</summary>
    public List<string> Seated() => db.All<string>($"""
        SELECT user FROM last_tables WHERE game_table IN (
            SELECT game_table FROM accounts CROSS JOIN last_tables ON user = accounts.id CROSS JOIN game_tables ON game_tables.id = game_table
            WHERE is_resident AND ended_at IS NULL)
        """);

    /// <returns>The table as it is then; null when there is none.</returns>
    public Table? Change(string? id, Action<Table> change) => Load(id) is { } table ? Change(table, clock.Now, change) : null;

    /// <summary>Changes the table that this socket has joined.</summary>
    /// <exception cref="Refusal">The socket has joined none.</exception>
    public void Change(TableSocket socket, Action<Table, Attendee> change)
    {
        if (audience.Find(socket) is not { } attendee || Change(attendee.TableId, Let) is null) throw new Refusal("This socket is at no table");

        void Let(Table table)
        {
            if (!attendee.IsWatcher) table.Seats[attendee.Seat].IsMissing = false;
            change(table, attendee);
        }
    }

    /// <summary>The table that this socket has joined, to read only. Nothing is stored unless something was due.</summary>
    /// <exception cref="Refusal">The socket has joined none.</exception>
    public Table Look(TableSocket socket)
    {
        if (Load(audience.Find(socket)?.TableId) is not { } table) throw new Refusal("This socket is at no table");
        if (time.NextDue(table) <= clock.Now) return Change(table.Id, _ => { })!;
        table.RunUntil(clock.Now);
        return table;
    }

    public void Add(Table table)
    {
        Store(table);
        foreach (var seat in table.Seats.Where(seat => seat.UserId is not null)) Seat(seat, table);
    }

    /// <summary>After a restart a game waits for its people, however long. Its residents are free for others until somebody is back.</summary>
    public override void Start()
    {
        db.Run($"""
            DELETE FROM last_tables WHERE user IN (SELECT id FROM accounts WHERE is_resident) AND game_table NOT IN (
                SELECT game_table FROM accounts CROSS JOIN last_tables ON user = accounts.id WHERE is_resident GROUP BY game_table HAVING count(*) = 2)
            """);
        var residentsOwn = db.All<string>($"SELECT DISTINCT game_table FROM accounts CROSS JOIN last_tables ON user = accounts.id WHERE is_resident");
        // A table that this build can't read will never end, and would keep its residents.
        foreach (string id in residentsOwn.Where(id => Load(id) is null)) db.Run($"DELETE FROM last_tables WHERE game_table = {id}");
        db.Run($"""
            UPDATE game_tables SET on_show = 0 WHERE on_show AND NOT EXISTS (
                SELECT 1 FROM last_tables JOIN accounts ON accounts.id = user WHERE game_table = game_tables.id AND is_resident)
            """);
        Sweep();
        timers.Every(BetweenSweeps, Sweep);
    }

    /// <summary>Seats a table's residents again, unless they play elsewhere by now.</summary>
    public void CallBack(Table table)
    {
        foreach (var seat in table.Seats.Where(seat => seat is { Computer: not null, UserId: { } userId } && UnfinishedIdOf(userId) is null))
            Seat(seat, table);
    }

    /// <summary>When the server's machine has slept, the clocks of people leave that time out.</summary>
    public override void Paused(DateTime from, DateTime until)
    {
        foreach (var table in alarms.Keys.Where(IsAwake).ToList().Select(Load).OfType<Table>().Where(table => table.HasPeople()))
        {
            Change(table, from, _ =>
            {
                table.Clock.Skip(until);
                if (table.Phase == TablePhase.Running && until - from > TimeLimits.ToReturn) ExpectPeople(table);
            });
        }
    }

    /// <param name="now">The table is brought up to this time first.</param>
    private Table Change(Table table, DateTime now, Action<Table> change)
    {
        if (!changing.TryAdd(table.Id, table))
        {
            change(table);
            return table;
        }
        try
        {
            time.RunUntil(table, now);
            if (table.Phase != TablePhase.Void) change(table);
            Store(table);
            return table;
        }
        finally
        {
            changing.Remove(table.Id);
        }
    }

    private string? UnfinishedIdOf(string? userId) =>
        db.One<string>($"SELECT id FROM last_tables JOIN game_tables ON id = game_table WHERE user = {userId} AND ended_at IS NULL");

    private void Seat(Seat seat, Table table) => db.Run($"INSERT OR REPLACE INTO last_tables VALUES ({seat.UserId}, {table.Id})");

    /// <summary>Whether a timer waits for this table. Where people play, there is one as soon as one of them is back after a restart.</summary>
    private bool IsAwake(string id) => alarms.GetValueOrDefault(id) is not null;

    private Table? Load(string? id)
    {
        if (id is not null && changing.TryGetValue(id, out var table)) return table;
        string? document = db.One<string>(
            $"SELECT document FROM game_tables WHERE id = {id} AND (ended_at IS NULL OR ended_at > {clock.Now - KeptFor})");
        table = document is null ? null : Documents.Find<Table>(document, log);
        if (table is not null && !table.IsOver() && table.HasPeople() && !IsAwake(table.Id)) Halt(table);
        return table;
    }

    /// <summary>The clocks of people stand while the server is off, and until somebody is back.</summary>
    private static void Halt(Table table)
    {
        (table.Clock.IsHalted, table.Clock.RejoinBy) = (true, null);
        foreach (var seat in table.Seats) seat.AwayUntil = null;
        ExpectPeople(table);
    }

    private static void ExpectPeople(Table table)
    {
        foreach (var seat in table.Seats.Where(seat => seat.Computer is null))
        {
            seat.IsMissing = true;
            if (table.Phase == TablePhase.Created) seat.IsReady = false;
        }
    }

    private void Store(Table table)
    {
        if (table.Phase == TablePhase.Void)
        {
            Remove(table.Id);
            CalledOff?.Invoke(table);
            return;
        }
        time.Notice(table);
        db.Run(
            $"""
            INSERT INTO game_tables VALUES ({table.Id}, {table.EndedAt}, {Documents.Write(table)}, {table.IsOnShow()})
            ON CONFLICT DO UPDATE SET ended_at = excluded.ended_at, document = excluded.document, on_show = excluded.on_show
            """);
        WakeAt(table.Id, IsAttended(table) ? time.NextDue(table) : null);
    }

    /// <summary>Whether people play there or watch. Any other game needs no timer: it is played up to now when somebody asks for it.</summary>
    private bool IsAttended(Table table) => table.HasPeople() || audience.At(table).Count > 0;

    private void Remove(string id)
    {
        db.Run($"DELETE FROM game_tables WHERE id = {id}");
        audience.DismissAll(id);
        WakeAt(id, null);
    }

    private void Sweep() => db.All<string>($"SELECT id FROM game_tables WHERE ended_at <= {clock.Now - KeptFor}").ForEach(Remove);

    private void WakeAt(string id, DateTime? due)
    {
        alarms.Remove(id, out var before);
        before?.Cancel();
        db.OnRollback(() => alarms[id] = before);
        if (due is { } moment) alarms[id] = timers.At(moment, () => Wake(id));
    }

    private void Wake(string id)
    {
        db.OnRollback(() => WakeAt(id, clock.Now + PauseAfterFailure));
        Change(id, _ => { });
    }
}
