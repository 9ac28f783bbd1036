using Microsoft.Data.Sqlite;

namespace LocalServer;

/// <summary>Brings a database up to the tables that this build needs.</summary>
internal static class Schema
{
    /// <summary>Of the host's own tables. Each feature counts its steps apart.</summary>
    internal const int Version = 1;

    private const string HostTables = """
        CREATE TABLE schema_steps (feature TEXT PRIMARY KEY, done INTEGER NOT NULL);
        CREATE TABLE clock (started INTEGER NOT NULL, latest INTEGER NOT NULL, stamp INTEGER NOT NULL);
        CREATE TABLE shelves (owner TEXT NOT NULL, shelf TEXT NOT NULL, document TEXT NOT NULL, PRIMARY KEY (owner, shelf));
        CREATE INDEX shelves_by_name ON shelves (shelf);
        CREATE TABLE errands (
            id INTEGER PRIMARY KEY AUTOINCREMENT, due INTEGER NOT NULL, kind TEXT NOT NULL, document TEXT NOT NULL,
            UNIQUE (kind, document));
        CREATE INDEX errands_by_due ON errands (due);
        """;

    public static void Update(Database db, IEnumerable<Feature> features)
    {
        int version = db.One<int>($"PRAGMA user_version");
        if (version > Version) throw TooNew();
        if (version == 0) db.RunScript($"{HostTables} PRAGMA user_version = {Version};");

        var doneSteps = db.All<(string, int)>($"SELECT feature, done FROM schema_steps").ToDictionary();
        foreach (var feature in features)
        {
            var steps = feature.Schema;
            if (steps.Length == 0) continue;
            string name = Documents.NameOf(feature.GetType());
            int done = doneSteps.GetValueOrDefault(name);
            if (done > steps.Length) throw TooNew();
            // Its tables and this count may be from different days.
            if (db.Mended is not null) done = 0;
            if (done == steps.Length) continue;
            foreach (string step in steps[done..])
            {
                if (Take(db, step)) continue;
                // It may lack one of several tables all the same. What changes rows isn't done twice.
                foreach (string statement in step.Split(';', StringSplitOptions.TrimEntries))
                {
                    if (statement.StartsWith("CREATE ", StringComparison.Ordinal)) Take(db, statement);
                }
            }
            db.Run($"INSERT OR REPLACE INTO schema_steps VALUES ({name}, {steps.Length})");
        }
        Obsolete.Drop(db);
        IndexReferences(db);
    }

    /// <summary>
    /// SQLite names the tables only once, and without that page none of them could be read. <see cref="Salvage"/> finds these rows wherever they lie,
    /// so none that has grown old may stay on a free page. Twice, because a line with a wrong letter is known by two others that agree.
    /// </summary>
    public static void Repeat(Database db) => db.RunScript("""
        CREATE TABLE IF NOT EXISTS schema_again (type TEXT, name TEXT, tbl_name TEXT, rootpage INTEGER, sql TEXT);
        PRAGMA secure_delete = ON;
        DELETE FROM schema_again;
        INSERT INTO schema_again SELECT * FROM sqlite_schema WHERE sql IS NOT NULL;
        INSERT INTO schema_again SELECT * FROM sqlite_schema WHERE sql IS NOT NULL;
        PRAGMA secure_delete = FAST;
        """);

    /// <summary>False when a mended database had it already.</summary>
    private static bool Take(Database db, string step)
    {
        try
        {
            db.RunPart(() => db.RunScript(step));
            return true;
        }
        catch (SqliteException e) when (db.Mended is not null && WasTaken(e))
        {
            return false;
        }
    }

    /// <summary>SQLite has no code of its own for it.</summary>
    private static bool WasTaken(SqliteException failure) =>
        failure.Message.Contains("already exists", StringComparison.Ordinal)
        || failure.Message.Contains("duplicate column name", StringComparison.Ordinal);

    /// <summary>What is deleted takes along all that refers to it. Without an index each account that goes would have whole tables searched.</summary>
    private static void IndexReferences(Database db)
    {
        var missing = db.All<(string Table, string Column)>($"""
            SELECT tables.name, "from" FROM sqlite_schema AS tables, pragma_foreign_key_list(tables.name)
            WHERE type = 'table' AND NOT EXISTS (
                SELECT 1 FROM pragma_index_list(tables.name) AS indexes, pragma_index_info(indexes.name) AS columns
                WHERE NOT partial AND seqno = 0 AND columns.name = "from")
            """);
        foreach (var (table, column) in missing) db.RunScript($"CREATE INDEX {table}_of_{column} ON {table} ({column})");
    }

    private static StartFailure TooNew() => new("The server's database was written by a newer version of the game.");
}
