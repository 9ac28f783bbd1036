using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace LocalServer;

/// <summary>Whether a database is damaged, as far as anybody can tell.</summary>
internal static class Soundness
{
    /// <exception cref="SqliteException">It can't be read for now: that says nothing of what stands in it.</exception>
    public static bool IsWhole(Database db)
    {
        try
        {
            return db.All<string>($"PRAGMA integrity_check(1)") is ["ok"] && HasSoundTexts(db);
        }
        catch (SqliteException e) when (e.SqliteErrorCode is SQLITE_CORRUPT or SQLITE_NOTADB or SQLITE_IOERR or SQLITE_ERROR)
        {
            return false;
        }
    }

    /// <summary>
    /// Whether all texts are valid UTF-8, and all documents JSON. SQLite's own check looks at the structure of the file and not into the values.
    /// </summary>
    private static bool HasSoundTexts(Database db)
    {
        foreach (var (table, columns, hasDocuments) in db.All<(string, string, bool)>($"""
            SELECT tables.name, group_concat(columns.name), max(columns.name = 'document')
            FROM sqlite_master AS tables JOIN pragma_table_info(tables.name) AS columns
            WHERE tables.type = 'table' AND columns.type = 'TEXT' GROUP BY tables.name
            """))
        {
            // The names are those of our own schema, and no holes.
            string texts = $"SELECT {columns} FROM {table} NOT INDEXED", noDocuments = $"SELECT 1 FROM {table} NOT INDEXED WHERE NOT json_valid(document)";
            if (!db.HasSoundTexts(FormattableStringFactory.Create(texts))) return false;
            if (hasDocuments && db.Any(FormattableStringFactory.Create(noDocuments))) return false;
        }
        return true;
    }
}
