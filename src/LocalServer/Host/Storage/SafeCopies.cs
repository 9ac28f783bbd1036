using System.Globalization;
using Microsoft.Data.Sqlite;

namespace LocalServer;

/// <summary>Whole copies of the database, made while it is in use: the last of each of the last three days, in a folder beside it.</summary>
public sealed class SafeCopies(string folder, string databasePath)
{
    private const int Kept = 3;

    private const string Ending = ".db", Unfinished = ".part";

    /// <summary>The newest first.</summary>
    public string[] All => Directory.Exists(folder)
        ? [.. Directory.GetFiles(folder, "*" + Ending).OrderByDescending(NumberOf).ThenByDescending(path => path, StringComparer.Ordinal)]
        : [];

    /// <summary>All but the newest, and the oldest first.</summary>
    public IEnumerable<string> Older => Own.Skip(1).Reverse();

    /// <summary>What has no number was put there by somebody else.</summary>
    private string[] Own => Array.FindAll(All, static path => NumberOf(path) > 0);

    /// <summary>From any thread, beside the server's own work.</summary>
    /// <returns>False when what was copied isn't whole; the older copies stay then.</returns>
    /// <exception cref="SqliteException">It can't be read, or the disk is full.</exception>
    public bool Make(DateTime now)
    {
        if (File.Exists(folder)) PrivateFiles.SetAside(folder);
        PrivateFiles.CreateFolder(folder);
        // Numbered, since the clock may have been wrong.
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
                copy.RunScript("PRAGMA journal_mode = DELETE;");
                if (!Soundness.IsWhole(copy)) return false;
            }
            File.Move(part, path, overwrite: true);
            string[] own = Own;
            foreach (string old in own.Except(own.DistinctBy(DayOf).Take(Kept))) File.Delete(old);
            // Or the copy would be newer than the database, should that lose its log.
            source.RunScript("PRAGMA wal_checkpoint");
            return true;
        }
        finally
        {
            File.Delete(part);
        }
    }

    private static int NumberOf(string path) => Path.GetFileName(path) is var name && name.IndexOf('-') == 6
        && int.TryParse(name[..6], NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : 0;

    private static string DayOf(string path) => Path.GetFileName(path).PadRight(17)[7..17];
}
