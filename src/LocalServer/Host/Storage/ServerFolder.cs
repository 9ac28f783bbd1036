using System.Globalization;
using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace LocalServer;

/// <summary>The folder with a server's database. One process at a time holds it.</summary>
public sealed class ServerFolder : IDisposable
{
    internal const string DiskIsFull = "The disk is full: the server can't store anything until there is room again.";

    private static readonly string[] DatabaseEndings = ["", "-wal", "-shm"];

    private readonly string path;
    private readonly FileStream hold;

    /// <exception cref="StartFailure">Another process holds it, or it can't be made.</exception>
    public ServerFolder(string path)
    {
        this.path = path;
        string holdPath = Path.Combine(path, "in-use");
        try
        {
            if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
            else Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
            hold = new FileStream(holdPath, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException e) when (File.Exists(holdPath))
        {
            throw new StartFailure($"Another server is using the folder {path}.", e);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new StartFailure($"The server can't use the folder {path}: {e.Message}", e);
        }
    }

    /// <summary>The one on which the server listened last: addresses stand in saved games and in messages.</summary>
    public int? Port
    {
        get => File.Exists(PortPath) && ushort.TryParse(File.ReadAllText(PortPath), out ushort port) && port > 0 ? port : null;
        set => File.WriteAllText(PortPath, value?.ToString(CultureInfo.InvariantCulture));
    }

    private string PortPath => Path.Combine(path, "port");

    private string DatabasePath => Path.Combine(path, "server.db");

    /// <summary>A damaged one is set aside, and a new one begun.</summary>
    public Database OpenDatabase(ServerLog log)
    {
        if (TryOpen() is { } db) return db;
        log.Fault($"The server's database is damaged; it is kept as {SetAside()}, and a new one is begun.");
        return TryOpen() ?? throw new StartFailure($"The server can't make a sound database in {path}.");
    }

    public void Dispose() => hold.Dispose();

    private Database? TryOpen()
    {
        Database? db = null;
        bool isSound = false;
        try
        {
            db = new Database(DatabasePath);
            if (db.One<string>($"PRAGMA quick_check(1)") != "ok") return null;
            db.RunScript("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA secure_delete = FAST;");
            isSound = true;
            return db;
        }
        catch (SqliteException e) when (e.SqliteErrorCode is SQLITE_CORRUPT or SQLITE_NOTADB)
        {
            return null;
        }
        finally
        {
            if (!isSound) db?.Dispose();
        }
    }

    private string SetAside()
    {
        string kept = DatabasePath + ".damaged";
        for (int i = 2; DatabaseEndings.Any(ending => File.Exists(kept + ending)); i++) kept = $"{DatabasePath}.damaged{i}";
        foreach (string ending in DatabaseEndings.Where(ending => File.Exists(DatabasePath + ending)))
            File.Move(DatabasePath + ending, kept + ending);
        return kept;
    }
}
