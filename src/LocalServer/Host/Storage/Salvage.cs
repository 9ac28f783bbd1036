using System.Buffers.Binary;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace LocalServer;

/// <summary>
/// Writes a new database with all that can still be read of a damaged one, whichever page was hit. A copy gives only what can't be read.
/// </summary>
internal sealed class Salvage : IDisposable
{
    private const int PageBytes = DatabasePages.PageBytes, HeadBytes = 100;

    private const string Sequences = "sqlite_sequence";

    private readonly SqliteConnection to;
    private readonly SqliteConnection? spare;
    private readonly DatabasePages pages;
    private readonly byte[] file;
    private readonly Dictionary<string, Column[]> columns = [];

    private Salvage(string damaged, string? copy, string fresh)
    {
        to = Open(fresh);
        Run(to, $"PRAGMA user_version = {Schema.Version}");
        file = ReadWithLog(damaged, copy ?? fresh);
        pages = new DatabasePages(file);
        spare = copy is null ? null : Open(copy);
    }

    /// <param name="damaged">Stays as it is.</param>
    /// <param name="copy">The newest that is whole, if there is any.</param>
    /// <returns>Whether the copy had to give anything; null when nothing is left at all.</returns>
    public static bool? Mend(string damaged, string? copy, string fresh)
    {
        using var salvage = new Salvage(damaged, copy, fresh);
        return salvage.Mend();
    }

    public void Dispose()
    {
        to.Dispose();
        spare?.Dispose();
    }

    private bool? Mend()
    {
        var schema = ReadSchema();
        if (!schema.Exists(entry => entry.Type == "table")) return null;
        Run(to, "PRAGMA foreign_keys = OFF; PRAGMA synchronous = OFF; BEGIN");
        schema.ForEach(entry =>
        {
            if (entry is { Type: "table", Name: not Sequences }) Run(to, entry.Sql);
        });
        if (schema.Exists(entry => entry.Name == Sequences)) Run(to, $"DELETE FROM {Sequences}");

        List<(string Table, List<FoundRow> Suspects, List<RowSpan> Lost)> broken = [];
        foreach (var (_, table, root, _) in schema.Where(entry => entry.Type == "table"))
        {
            List<RowSpan> lost = [];
            var rows = pages.Read(root, lost).ToLookup(row => !Fits(table, row) ? (bool?)null : row.IsSuspect);
            lost.AddRange(rows[null].Select(noise => new RowSpan(noise.Id - 1, noise.Id)));
            Insert(table, rows[false]);
            if (lost.Count > 0) broken.Add((table, [.. rows[true]], lost));
            else Insert(table, rows[true]);
        }
        bool hasFilled = Fill(broken);

        foreach (var other in schema.Where(entry => entry.Type != "table")) Run(to, other.Sql);
        while (Read(to, "PRAGMA foreign_key_check") is { Count: > 0 } orphans)
        {
            foreach (object[] orphan in orphans) Run(to, $"DELETE FROM {orphan[0]} WHERE rowid = {orphan[1]}");
        }
        // It may be older than the tables, which then stood in the log, or noise.
        int version = Math.Clamp(NumberAt(file, 60), 1, Schema.Version);
        Run(to, $"PRAGMA user_version = {version}; COMMIT; PRAGMA synchronous = FULL; PRAGMA journal_mode = WAL");
        return hasFilled;
    }

    /// <summary>First from pages to which no tree leads any more, then from the copy.</summary>
    private bool Fill(List<(string Table, List<FoundRow> Suspects, List<RowSpan> Lost)> broken)
    {
        bool hasFilled = false;
        List<FoundRow> stray = broken.Count > 0 ? [.. pages.ReadStray()] : [];
        foreach (var (table, suspects, lost) in broken)
        {
            foreach (var span in lost)
            {
                Insert(table, stray.Where(row => span.Contains(row.Id) && Fits(table, row)));
                // What was deleted since then comes back with what is lost: nobody can tell them apart.
                hasFilled |= Insert(table, SpareRows(table, span)) > 0;
            }
            Insert(table, suspects);
        }
        return hasFilled;
    }

    private List<Entry> ReadSchema()
    {
        // Its own pages are read apart: only here do stray rows count before the tables are known.
        var all = new DatabasePages(file);
        var found = all.Read(root: 1, []).Concat(all.ReadStray()).Select(row => row.Values)
            .Where(values => values is ["table" or "index", string, string, long, string])
            .Select(values => new Entry((string)values[0]!, (string)values[1]!, (int)(long)values[3]!, (string)values[4]!))
            .GroupBy(entry => entry).ToDictionary(alike => alike.Key, alike => alike.Count());
        // See Schema.Repeat. An older database has each but once.
        int most = found.Values.DefaultIfEmpty().Max();
        var spares = spare is null ? [] : Read(spare, "SELECT type, name, rootpage, sql FROM sqlite_master WHERE sql IS NOT NULL")
            .ConvertAll(row => new Entry((string)row[0], (string)row[1], (int)(long)row[2], (string)row[3]));
        var sound = found.Keys.Where(entry => 2 * found[entry] >= most
            && (spares.Exists(one => one.Name == entry.Name && one.Sql == entry.Sql) || IsStatement(entry.Sql)));
        return [.. sound.Concat(spares).DistinctBy(entry => entry.Name).OrderBy(entry => entry.Name == Sequences)];
    }

    private static bool IsStatement(string sql)
    {
        try
        {
            using var scratch = Open(":memory:");
            // An index needs its table, so it is only looked at.
            if (sql.StartsWith("CREATE TABLE", StringComparison.Ordinal)) Run(scratch, sql.Replace(Sequences, "sequences", StringComparison.Ordinal));
            return sql.StartsWith("CREATE ", StringComparison.Ordinal);
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    /// <summary>SQLite knows nothing of what stands within a value, but noise is hardly ever of the right kind.</summary>
    private bool Fits(string table, FoundRow row) => ColumnsOf(table) is var known && row.Values.Length <= known.Length
        && row.Values.Zip(known).All(pair => pair.Second.Type switch
        {
            _ when pair.First is null => !pair.Second.IsNeeded,
            "INTEGER" => pair.First is long,
            "TEXT" => pair.First is string text && (pair.Second.Name != "document" || IsDocument(text)),
            "BLOB" => pair.First is byte[],
            _ => true,
        });

    private static bool IsDocument(string text)
    {
        try
        {
            using var document = JsonDocument.Parse(text);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private Column[] ColumnsOf(string table)
    {
        if (columns.TryGetValue(table, out var known)) return known;
        return columns[table] =
        [
            .. Read(to, $"SELECT name, type, \"notnull\", pk FROM pragma_table_info('{table}')")
                .Select(column => new Column((string)column[0], (string)column[1], column[2] is 1L, column is [_, "INTEGER", _, 1L])),
        ];
    }

    /// <returns>How many weren't there yet.</returns>
    private int Insert(string table, IEnumerable<FoundRow> rows)
    {
        int inserted = 0;
        // A row can be older than the last columns.
        foreach (var alike in rows.GroupBy(row => row.Values.Length))
        {
            string names = string.Join(", ", ColumnsOf(table).Take(alike.Key).Select(column => column.Name).Prepend("rowid"));
            using var insert = to.CreateCommand();
            string places = string.Join(", ", Enumerable.Range(0, alike.Key + 1).Select(place => $"@p{place}"));
            insert.CommandText = $"INSERT OR IGNORE INTO {table} ({names}) VALUES ({places})";
            for (int i = 0; i <= alike.Key; i++) insert.Parameters.Add(new SqliteParameter { ParameterName = $"@p{i}" });
            foreach (var row in alike)
            {
                insert.Parameters[0].Value = row.Id;
                // Where a column is the row's number, the page leaves it out.
                for (int i = 0; i < alike.Key; i++)
                    insert.Parameters[i + 1].Value = row.Values[i] ?? (ColumnsOf(table)[i].IsRowNumber ? row.Id : DBNull.Value);
                inserted += insert.ExecuteNonQuery();
            }
        }
        return inserted;
    }

    private List<FoundRow> SpareRows(string table, RowSpan span) =>
        spare is null || Read(spare, $"SELECT 1 FROM sqlite_master WHERE type = 'table' AND name = '{table}'").Count == 0 ? []
        : Read(spare, $"SELECT rowid, * FROM {table} WHERE rowid > {span.After} AND rowid <= {span.Last}")
            .ConvertAll(row => new FoundRow((long)row[0], [.. row.Skip(1).Select(value => value is DBNull ? null : value)]));

    /// <summary>The database with all that its log tells. If its head is lost, that of another will do.</summary>
    private static byte[] ReadWithLog(string damaged, string sound)
    {
        byte[] file = PrivateFiles.Read(damaged);
        List<LoggedPage> logged = [.. new DatabaseLog(damaged).Read(file)], unfinished = [];
        Dictionary<int, byte[]> former = [];
        long most = (Math.Max(file.Length, new FileInfo(sound).Length) / PageBytes) + logged.Count;
        foreach (var last in logged)
        {
            unfinished.Add(last);
            // Only the last page of a transaction says how many there are.
            if (last.Size <= 0 || (last.Size > most && !last.IsSound)) continue;
            int size = last.Size * PageBytes;
            if (file.Length < size) Array.Resize(ref file, size);
            foreach (var page in unfinished)
            {
                if (page.Number < 1 || page.Number > last.Size) continue;
                var place = file.AsSpan((page.Number - 1) * PageBytes, PageBytes);
                if (page.IsSound) former.Remove(page.Number);
                else former.TryAdd(page.Number, place.ToArray());
                page.Content.Span.CopyTo(place);
            }
            unfinished.Clear();
        }
        // Behind the end no tree leads to them, so they only give what can't be read of the latest.
        if (former.Count > 0) file = [.. file.AsSpan(0, file.Length / PageBytes * PageBytes), .. former.Values.SelectMany(page => page)];
        return WithHead(file, PrivateFiles.ReadStart(sound, HeadBytes));
    }

    private static byte[] WithHead(byte[] file, byte[] other)
    {
        const int LayoutBytes = 18, FreePages = 32;
        if (file.Length < PageBytes) Array.Resize(ref file, PageBytes);
        if (file.AsSpan(0, LayoutBytes).SequenceEqual(other.AsSpan(0, LayoutBytes))) return file;
        other.AsSpan(0, HeadBytes).CopyTo(file);
        file.AsSpan(FreePages, 8).Clear();
        return file;
    }

    private static int NumberAt(byte[] bytes, int at) => BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(at));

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

    private sealed record Entry(string Type, string Name, int Root, string Sql);

    private sealed record Column(string Name, string Type, bool IsNeeded, bool IsRowNumber);
}
