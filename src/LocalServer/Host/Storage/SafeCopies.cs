using System.Globalization;
using Microsoft.Data.Sqlite;

namespace LocalServer;

/// <summary>Whole copies of the database, made while it is in use: the last two, and the last of each of the two days before.</summary>
public sealed class SafeCopies(string folder, string databasePath)
{
    private const int Latest = 2, Days = 3;

    private const string Ending = ".db", Unfinished = ".part";

    /// <summary>The newest first. They are numbered, since the clock may have been wrong; what has no number was put there by somebody else.</summary>
    public string[] All => Directory.Exists(folder)
        ? [.. Directory.GetFiles(folder, "*" + Ending).Where(path => NumberOf(path) > 0).OrderByDescending(NumberOf)]
        : [];

    /// <summary>All but the newest, and the oldest first.</summary>
    public IEnumerable<string> Older => All.Skip(1).Reverse();

    /// <summary>Makes one more copy, on any thread, while the server works on.</summary>
    /// <returns>False when what was copied isn't whole; the older copies stay then.</returns>
    /// <exception cref="SqliteException">It can't be read, or the disk is full.</exception>
    public bool Make(DateTime now)
    {
        PrivateFiles.CreateFolder(folder);
        int number = All.Select(NumberOf).FirstOrDefault() + 1;
        string path = Path.Combine(folder, FormattableString.Invariant($"{number:D6}-{now:yyyy-MM-dd-HHmmss}{Ending}")), part = path + Unfinished;
        try
        {
            // With what SQLite puts beside them.
            foreach (string old in Directory.GetFiles(folder, $"*{Unfinished}*")) File.Delete(old);
            PrivateFiles.Create(part);
            using var source = new Database(databasePath);
            using (var copy = source.CopyTo(part))
            {
                // One file is all that there is to it.
                copy.RunScript("PRAGMA journal_mode = DELETE");
                if (!Soundness.IsWhole(copy)) return false;
            }
            File.Move(part, path);
            string[] all = All;
            foreach (string old in all.Skip(Latest).Except(all.DistinctBy(DayOf).Take(Days))) File.Delete(old);
            // Or the copy would be newer than the database, should that lose its log.
            source.RunScript("PRAGMA wal_checkpoint");
            return true;
        }
        finally
        {
            File.Delete(part);
        }
    }

    /// <summary>Copies the newest that is whole to this path.</summary>
    /// <returns>The time whose state it holds; null when there is none.</returns>
    public DateTime? Restore(string path)
    {
        foreach (string copy in All)
        {
            File.Copy(copy, path, overwrite: true);
            using var db = new Database(path);
            if (Soundness.IsWhole(db) && db.Any($"SELECT 1 FROM sqlite_master WHERE name = 'clock'")) return db.One<DateTime>($"SELECT latest FROM clock");
        }
        return null;
    }

    private static int NumberOf(string path) => Path.GetFileName(path) is var name && name.IndexOf('-') == 6
        && int.TryParse(name[..6], NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : 0;

    private static string DayOf(string path) => Path.GetFileName(path).PadRight(17)[7..17];
}
