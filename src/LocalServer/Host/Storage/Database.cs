using System.Globalization;
using System.Text.Unicode;
using Microsoft.Data.Sqlite;
using SQLitePCL;
using static SQLitePCL.raw;

namespace LocalServer;

/// <summary>
/// All that the server knows. Statements are interpolated strings whose holes become parameters, so no value is ever read as SQL:
/// <c>db.All&lt;(string Id, long Coins)&gt;($"SELECT id, coins FROM accounts WHERE level = {level}")</c>. See <see cref="Rows"/> for
/// the types of values and rows.
/// </summary>
public sealed class Database : IDisposable
{
    private const int PagesOfStep = 1000;

    /// <summary>While a copy is begun, its connection holds the database for some milliseconds, and for longer on a busy machine.</summary>
    private const int SecondsToWait = 5;

    private readonly SqliteConnection connection;
    private readonly Dictionary<string, sqlite3_stmt> statements = [];
    private readonly List<Action> takeBacks = [];
    private bool isInTransaction;

    internal Database(string source)
    {
        connection = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = source, Pooling = false, ForeignKeys = true, DefaultTimeout = SecondsToWait }.ToString());
        connection.Open();
        sqlite3_busy_timeout(connection.Handle, 1000 * SecondsToWait);
    }

    /// <summary>Set when this database took the place of a damaged one.</summary>
    public Mending? Mended { get; internal set; }

    /// <summary>Whether each transaction waits until the disk has it, with all before it. Not to be changed within one.</summary>
    internal bool AwaitsDisk
    {
        get;
        set => RunScript($"PRAGMA synchronous = {((field = value) ? "FULL" : "NORMAL")}");
    }

    /// <summary>The SQL of all statements that were run so far.</summary>
    internal IEnumerable<string> Statements => statements.Keys;

    /// <summary>Runs last in every transaction that has changed something.</summary>
    internal Action? BeforeCommit { get; set; }

    /// <summary>After some failures, a full disk among them, SQLite has rolled back by itself.</summary>
    private bool IsUnderway => sqlite3_get_autocommit(connection.Handle) == 0;

    public static Database InMemory() => new(":memory:");

    public Database CopyToMemory()
    {
        var copy = InMemory();
        connection.BackupDatabase(copy.connection);
        return copy;
    }

    /// <summary>
    /// Copies the database as it is at this moment, by SQLite's online backup, while others go on writing to it. The copy is flushed to the disk bit by
    /// bit: a large one, flushed at the end, would hold up the others' writing for seconds.
    /// </summary>
    internal Database CopyTo(string path)
    {
        var copy = new Database(path);
        try
        {
            using var file = File.OpenHandle(path, access: FileAccess.Write, share: FileShare.ReadWrite);
            RunScript("BEGIN; SELECT count(*) FROM sqlite_master");
            using var backup = sqlite3_backup_init(copy.connection.Handle, "main", connection.Handle, "main");
            int result;
            while ((result = sqlite3_backup_step(backup, PagesOfStep)) == SQLITE_OK) RandomAccess.FlushToDisk(file);
            if (result != SQLITE_DONE) SqliteException.ThrowExceptionForRC(result, copy.connection.Handle);
            RunScript("COMMIT");
            return copy;
        }
        catch
        {
            copy.Dispose();
            throw;
        }
    }

    /// <returns>How many rows it has changed.</returns>
    public int Run(FormattableString sql)
    {
        _ = Step(sql).Count();
        return sqlite3_changes(connection.Handle);
    }

    /// <summary>Runs an INSERT; answers the new row's integer key.</summary>
    public long Insert(FormattableString sql)
    {
        Run(sql);
        return One<long>($"SELECT last_insert_rowid()");
    }

    public List<T> All<T>(FormattableString sql) => [.. Each<T>(sql)];

    /// <summary>Reads rows one by one, where they are too many to hold at once, or the first may do.</summary>
    internal IEnumerable<T> Each<T>(FormattableString sql) => Step(sql).Select(Rows.Read<T>);

    /// <summary>The first row; null or 0 when there is none.</summary>
    public T? One<T>(FormattableString sql) => Each<T>(sql).FirstOrDefault();

    public bool Any(FormattableString sql) => Step(sql).Any();

    /// <summary>Undoes what a handler has changed in memory: runs if its work is rolled back, the latest first.</summary>
    public void OnRollback(Action takeBack)
    {
        if (isInTransaction) takeBacks.Add(takeBack);
    }

    /// <summary>Whether all that this query finds is valid UTF-8. To read it as strings would take five times as long.</summary>
    internal bool HasSoundTexts(FormattableString sql)
    {
        foreach (var row in Step(sql))
        {
            for (int i = 0; i < sqlite3_column_count(row); i++)
            {
                if (!Utf8.IsValid(sqlite3_column_blob(row, i))) return false;
            }
        }
        return true;
    }

    public void Dispose()
    {
        foreach (var statement in statements.Values) statement.Dispose();
        connection.Dispose();
    }

    /// <summary>Runs work as one transaction.</summary>
    internal T Transact<T>(Func<T> work)
    {
        Run($"BEGIN IMMEDIATE");
        isInTransaction = true;
        int changes = sqlite3_total_changes(connection.Handle);
        try
        {
            var result = work();
            if (sqlite3_total_changes(connection.Handle) != changes) BeforeCommit?.Invoke();
            Run($"COMMIT");
            return result;
        }
        catch
        {
            isInTransaction = false;
            if (IsUnderway) Run($"ROLLBACK");
            TakeBack(downTo: 0);
            throw;
        }
        finally
        {
            isInTransaction = false;
            takeBacks.Clear();
        }
    }

    /// <summary>Runs a part of a transaction. If it fails, only its own work is rolled back, and whoever catches the exception may go on.</summary>
    internal void RunPart(Action work)
    {
        int before = takeBacks.Count;
        Run($"SAVEPOINT part");
        try
        {
            work();
        }
        catch
        {
            if (IsUnderway)
            {
                Run($"ROLLBACK TO part");
                TakeBack(downTo: before);
            }
            throw;
        }
        finally
        {
            if (IsUnderway) Run($"RELEASE part");
        }
    }

    /// <summary>Runs several statements, which take no values from outside.</summary>
    internal void RunScript(string script)
    {
        using var command = connection.CreateCommand();
        command.CommandText = script;
        command.ExecuteNonQuery();
    }

    private void TakeBack(int downTo)
    {
        for (int i = takeBacks.Count - 1; i >= downTo; i--) takeBacks[i]();
        takeBacks.RemoveRange(downTo, takeBacks.Count - downTo);
    }

    /// <summary>Runs a statement, and returns it once for each row.</summary>
    private IEnumerable<sqlite3_stmt> Step(FormattableString sql)
    {
        var statement = Prepare(sql);
        try
        {
            int result;
            while ((result = sqlite3_step(statement)) == SQLITE_ROW) yield return statement;
            Check(result);
        }
        finally
        {
            sqlite3_reset(statement);
        }
    }

    private sqlite3_stmt Prepare(FormattableString sql)
    {
        if (!statements.TryGetValue(sql.Format, out var statement))
        {
            object[] names = [.. Enumerable.Range(1, sql.ArgumentCount).Select(place => $"?{place}")];
            Check(sqlite3_prepare_v2(connection.Handle, string.Format(CultureInfo.InvariantCulture, sql.Format, names), out statement));
            statements[sql.Format] = statement;
        }
        for (int i = 0; i < sql.ArgumentCount; i++) Check(Rows.Bind(statement, i + 1, sql.GetArgument(i)));
        return statement;
    }

    private void Check(int result) => SqliteException.ThrowExceptionForRC(result, connection.Handle);
}
