namespace LocalServer;

/// <summary>Brings a database up to the tables that this build needs.</summary>
internal static class Schema
{
    /// <summary>Of the host's own tables: <c>user_version</c> counts them. The steps of each feature are counted in <c>schema_steps</c>.</summary>
    private static readonly Action<Database>[] HostSteps =
    [
        db => db.RunScript("""
        CREATE TABLE schema_steps (feature TEXT PRIMARY KEY, done INTEGER NOT NULL);
        CREATE TABLE clock (started INTEGER NOT NULL, latest INTEGER NOT NULL, stamp INTEGER NOT NULL);
        CREATE TABLE shelves (owner TEXT NOT NULL, shelf TEXT NOT NULL, document TEXT NOT NULL, PRIMARY KEY (owner, shelf));
        CREATE INDEX shelves_by_name ON shelves (shelf);
        CREATE TABLE errands (
            id INTEGER PRIMARY KEY AUTOINCREMENT, due INTEGER NOT NULL, kind TEXT NOT NULL, document TEXT NOT NULL,
            UNIQUE (kind, document));
        CREATE INDEX errands_by_due ON errands (due)
        """),
        db => db.RunScript("DROP TABLE IF EXISTS schema_again"),
        Obsolete.Drop,
    ];

    public static void Update(Database db, IEnumerable<Feature> features)
    {
        int version = db.One<int>($"PRAGMA user_version");
        if (version > HostSteps.Length) throw TooNew();
        foreach (var step in HostSteps[version..]) step(db);
        db.RunScript($"PRAGMA user_version = {HostSteps.Length}");

        var doneSteps = db.All<(string, int)>($"SELECT feature, done FROM schema_steps").ToDictionary();
        foreach (var feature in features)
        {
            var steps = feature.Schema;
            if (steps.Length == 0) continue;
            string name = Documents.NameOf(feature.GetType());
            int done = doneSteps.GetValueOrDefault(name);
            if (done > steps.Length) throw TooNew();
            if (done == steps.Length) continue;
            foreach (string step in steps[done..]) db.RunScript(step);
            db.Run($"INSERT OR REPLACE INTO schema_steps VALUES ({name}, {steps.Length})");
        }
        IndexReferences(db);
    }

    /// <summary>
    /// Gives each column that refers to another table an index. When an account is deleted, SQLite looks there for all that refers to it, and would
    /// else search the whole table.
    /// </summary>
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
