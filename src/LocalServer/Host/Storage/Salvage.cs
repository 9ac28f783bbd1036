using Microsoft.Data.Sqlite;

namespace LocalServer;

/// <summary>Writes a new database with all that can still be read of a damaged one.</summary>
internal static class Salvage
{
    /// <returns>Whether every row of every table was there.</returns>
    /// <exception cref="SqliteException">Not even its list of tables can be read.</exception>
    public static bool Copy(string damaged, string fresh)
    {
        using SqliteConnection from = Open(damaged), to = Open(fresh);
        var schema = Read(from, "SELECT type, name, sql FROM sqlite_master WHERE sql IS NOT NULL AND name NOT LIKE 'sqlite_%' ORDER BY rowid");
        Run(to, "PRAGMA foreign_keys = OFF; PRAGMA synchronous = OFF; BEGIN");
        bool isWhole = true;
        foreach (object[] table in schema.Where(entry => entry[0] is "table"))
        {
            Run(to, (string)table[2]);
            // From the other end one comes to what lies behind a damaged page.
            isWhole &= CopyRows(from, to, (string)table[1], "ASC") || (CopyRows(from, to, (string)table[1], "DESC") && false);
        }
        if (schema.Any(entry => ((string)entry[2]).Contains("AUTOINCREMENT", StringComparison.Ordinal)))
        {
            Run(to, "DELETE FROM sqlite_sequence");
            isWhole &= CopyRows(from, to, "sqlite_sequence", "ASC");
        }
        foreach (object[] other in schema.Where(entry => entry[0] is not "table")) Run(to, (string)other[2]);
        while (Read(to, "PRAGMA foreign_key_check") is { Count: > 0 } orphans)
        {
            isWhole = false;
            foreach (object[] orphan in orphans) Run(to, $"DELETE FROM {orphan[0]} WHERE rowid = {orphan[1]}");
        }
        Run(to, $"PRAGMA user_version = {Read(from, "PRAGMA user_version")[0][0]}; COMMIT; PRAGMA synchronous = FULL; PRAGMA journal_mode = WAL");
        return isWhole;
    }

    /// <returns>False when it came to a row that can't be read or stored.</returns>
    private static bool CopyRows(SqliteConnection from, SqliteConnection to, string table, string direction)
    {
        string[] columns = [.. Read(from, $"SELECT name FROM pragma_table_info('{table}')").Select(column => (string)column[0])];
        // Rows are told in the order in which they came. Where a column is the row's id, it is named twice.
        string names = string.Join(", ", columns.Prepend("rowid"));
        string places = string.Join(", ", Enumerable.Range(0, columns.Length + 1).Select(place => $"@p{place}"));
        using var insert = to.CreateCommand();
        insert.CommandText = $"INSERT OR IGNORE INTO {table} ({names}) VALUES ({places})";
        for (int i = 0; i <= columns.Length; i++) insert.Parameters.Add(new SqliteParameter { ParameterName = $"@p{i}" });
        using var select = from.CreateCommand();
        select.CommandText = $"SELECT {names} FROM {table} NOT INDEXED ORDER BY rowid {direction}";
        bool isWhole = true;
        try
        {
            using var rows = select.ExecuteReader();
            while (rows.Read())
            {
                for (int i = 0; i <= columns.Length; i++) insert.Parameters[i].Value = rows.GetValue(i);
                isWhole &= insert.ExecuteNonQuery() == 1;
            }
            return isWhole;
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    private static SqliteConnection Open(string path)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    private static List<object[]> Read(SqliteConnection db, string sql)
    {
        using var command = db.CreateCommand();
        command.CommandText = sql;
        using var reader = command.ExecuteReader();
        List<object[]> rows = [];
        while (reader.Read())
        {
            var row = new object[reader.FieldCount];
            reader.GetValues(row);
            rows.Add(row);
        }
        return rows;
    }

    private static void Run(SqliteConnection db, string sql)
    {
        using var command = db.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
