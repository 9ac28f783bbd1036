using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using System.Text.Unicode;
using Microsoft.Data.Sqlite;

namespace LocalServer;

/// <summary>What a database is still good for.</summary>
/// <param name="IsWhole">Nothing is damaged, as far as anybody can tell.</param>
/// <param name="AreTablesWhole">At most its indexes are damaged, and those can be made again from the tables.</param>
internal readonly record struct Soundness(bool IsWhole, bool AreTablesWhole)
{
    private static readonly string[] HarmlessForTables =
        ["row ", "wrong # of entries in index", "non-unique entry in index", "Freelist", "*** in"];

    public static Soundness Of(Database db)
    {
        try
        {
            var indexes = db.All<int>($"SELECT rootpage FROM sqlite_master WHERE type = 'index'").ToHashSet();
            var (complaints, isCutShort) = Complaints(db);
            if (complaints is ["ok"] && !isCutShort) return HasSoundTexts(db) ? new(true, true) : new(false, false);

            // Where no index itself is broken, a row that it lacks was changed in the table.
            bool blamesIndex = complaints.Exists(one => TreeIn(one) is { } tree && indexes.Contains(tree));
            bool areTablesWhole = blamesIndex && complaints.TrueForAll(one => TreeIn(one) is { } tree ? indexes.Contains(tree) : IsHarmless(one));
            return new(false, areTablesWhole && HasSoundTexts(db));
        }
        catch (SqliteException)
        {
            return new(false, false);
        }
    }

    private static bool IsHarmless(string complaint) =>
        HarmlessForTables.Any(start => complaint.StartsWith(start, StringComparison.Ordinal))
        || complaint.EndsWith("never used", StringComparison.Ordinal);

    private static int? TreeIn(string complaint) => Regex.Match(complaint, @"^Tree (\d+) ") is { Success: true } match
        ? int.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture)
        : null;

    /// <summary>A broken index can end the check before its end.</summary>
    private static (List<string>, bool IsCutShort) Complaints(Database db)
    {
        List<string> complaints = [];
        try
        {
            foreach (string some in db.Each<string>($"PRAGMA integrity_check(100000)")) complaints.AddRange(some.Split('\n'));
            return (complaints, false);
        }
        catch (SqliteException)
        {
            return (complaints, true);
        }
    }

    /// <summary>SQLite knows nothing of what stands within a value, but noise is hardly ever a text, and never a document.</summary>
    private static bool HasSoundTexts(Database db)
    {
        foreach (var (table, column) in db.All<(string, string)>($"""
            SELECT tables.name, columns.name FROM sqlite_master AS tables JOIN pragma_table_info(tables.name) AS columns
            WHERE tables.type = 'table' AND columns.type = 'TEXT'
            """))
        {
            // The names are those of our own schema, and no holes.
            string texts = $"SELECT CAST({column} AS BLOB) FROM {table} NOT INDEXED WHERE {column} IS NOT NULL";
            string noDocuments = $"SELECT 1 FROM {table} NOT INDEXED WHERE NOT json_valid({column})";
            if (db.Each<byte[]>(FormattableStringFactory.Create(texts)).Any(text => !Utf8.IsValid(text))) return false;
            if (column == "document" && db.Any(FormattableStringFactory.Create(noDocuments))) return false;
        }
        return true;
    }
}
