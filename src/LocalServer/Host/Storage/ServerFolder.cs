using System.Globalization;
using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace LocalServer;

/// <summary>The folder with a server's database. One process at a time holds it.</summary>
public sealed class ServerFolder : IDisposable
{
    internal const string DiskIsFull = "The disk is full: the server can't store anything until there is room again.";

    internal const string DatabaseIsDamaged = "The server's database is damaged. Start the server again, and it mends what it can.";

    private const long EnoughBytes = 1_000_000, EnoughBesideMedia = 500_000_000;

    /// <summary>A hundred megabytes.</summary>
    private const int ManyPages = 25_000;

    /// <summary>It stays far shorter, unless much is written while a copy is made. What is longer SQLite reads without our help.</summary>
    private const long LongestLog = 500_000_000;

    /// <summary>That is what a database needs there, with all its rows.</summary>
    private const int TimesInMemory = 4;

    /// <summary>A copy that is so much smaller than what is free makes no room worth its loss.</summary>
    private const int TimesTooSmall = 10;

    private const string HoldName = "in-use", AddressName = "address", PortName = "port", NewsName = "mended", DatabaseName = "server.db";

    private static readonly string[] DatabaseEndings = ["", "-wal", "-shm"];

    private readonly string path;
    private readonly FileStream hold;

    /// <exception cref="StartFailure">Another process holds it, or it can't be made.</exception>
    public ServerFolder(string path)
    {
        this.path = path;
        try
        {
            PrivateFiles.CreateFolder(path);
            foreach (string file in (string[])[HoldName, AddressName, PortName, NewsName, .. DatabaseEndings.Select(ending => DatabaseName + ending)])
                PrivateFiles.ClearWay(PathOf(file));
            hold = new FileStream(PathOf(HoldName), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            // Until it listens, somebody else may do so where it was.
            ForgetAddress();
        }
        catch (IOException e) when (IsHeld(e))
        {
            throw new StartFailure($"Another server is using the folder {path}.", e) { Obstacle = Obstacle.FolderInUse };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new StartFailure($"The server can't use the folder {path}: {e.Message}", e) { Obstacle = ObstacleIn(e) };
        }
        FreeBytes = () => new DriveInfo(Path.GetFullPath(path)).AvailableFreeSpace;
        Copies = new SafeCopies(PathOf("copies"), DatabasePath);
        Uploads = new UploadFiles(PathOf("uploads"));
    }

    /// <summary>The one on which the server listened last: addresses stand in saved games and in messages.</summary>
    public int? Port
    {
        get => File.Exists(PortPath) && ushort.TryParse(File.ReadAllText(PortPath), out ushort port) && port > 0 ? port : null;
        set => File.WriteAllText(PortPath, value?.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>In bytes.</summary>
    internal long Memory { get; init; } = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes;

    /// <summary>On its disk.</summary>
    internal Func<long> FreeBytes { get; init; }

    public SafeCopies Copies { get; }

    public UploadFiles Uploads { get; }

    /// <summary>Enough to read a damaged database page by page. The system would else end the server at that, at each start anew.</summary>
    private bool HasMemory => LengthOf(DatabasePath) + LengthOf(DatabasePath + "-wal") < Memory / TimesInMemory;

    private string PortPath => PathOf(PortName);

    private string DatabasePath => PathOf(DatabaseName);

    /// <summary>Waits here, finished, while the damaged one is set aside.</summary>
    private string MendedPath => PathOf("server.db.mended");

    /// <summary>As of when the mended one stands, until a server has told its players.</summary>
    private string NewsPath => PathOf(NewsName);

    /// <summary>
    /// Where the server of this folder listens, if it runs and is meant by this address. This machine has several names for itself, and under
    /// another of them somebody else may listen on the same port: so it is this answer that leads to the server.
    /// </summary>
    /// <param name="waits">For one that has just been started, until it says where it listens.</param>
    public static Uri? FindServer(string path, Uri address, bool waits = true)
    {
        string note = Path.Combine(path, AddressName);
        for (int looks = 0; waits && looks < 100 && !File.Exists(note) && IsInUse(path); looks++) Thread.Sleep(100);
        try
        {
            return File.Exists(note) && Uri.TryCreate(File.ReadAllText(note), UriKind.Absolute, out var known) && known.Port == address.Port
                && (known.Host == address.Host || (known.IsLoopback && address.IsLoopback)) && IsInUse(path) ? known : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Enough to go on for a while, lest the next move find the disk full again.</summary>
    public bool HasRoom() => FreeBytes() > EnoughBytes;

    /// <summary>A copy that filled the disk would stop the game.</summary>
    public bool HasRoomForCopy() => FreeBytes() > EnoughBytes + (2 * new FileInfo(DatabasePath).Length);

    public bool HasRoomForMedia() => FreeBytes() > EnoughBesideMedia + (2 * new FileInfo(DatabasePath).Length);

    /// <summary>The older copies go before new pictures are refused, and then everything.</summary>
    public void MakeRoom()
    {
        foreach (string copy in Copies.Older)
        {
            if (HasRoomForMedia() || FreeBytes() > TimesTooSmall * LengthOf(copy)) return;
            File.Delete(copy);
        }
    }

    /// <summary>Whole at once: who found it empty would be a stranger at his own server.</summary>
    public void NoteAddress(Uri address)
    {
        string draft = PathOf($"{AddressName}.new");
        File.WriteAllText(draft, address.AbsoluteUri);
        File.Move(draft, PathOf(AddressName), overwrite: true);
    }

    /// <summary>Before the server stops listening: afterwards anybody may do so there.</summary>
    public void ForgetAddress() => File.Delete(PathOf(AddressName));

    /// <summary>
    /// In place of a damaged one comes all of it that can be read, with what can't from the newest whole copy. The damaged one is set aside,
    /// never overwritten.
    /// </summary>
    public Database OpenDatabase(ServerLog log)
    {
        if (!File.Exists(DatabasePath) && File.Exists(MendedPath))
        {
            // A mending was cut short. What still lies here belongs to the damaged one, and SQLite would write it into the mended.
            SetAside();
            File.Move(MendedPath, DatabasePath);
        }
        if (TryOpen() is not { } db)
        {
            var mending = Mend();
            File.WriteAllText(NewsPath, $"{mending.AsOf?.Ticks} {mending.FilledFrom?.Ticks}");
            string kept = SetAside() is { } aside ? $"is damaged; it is kept as {aside}" : "is gone";
            if (File.Exists(MendedPath)) File.Move(MendedPath, DatabasePath);
            string now = mending.AsOf is { } time ? $"everything is now as it was on {time:yyyy-MM-dd HH:mm} UTC" : "a new one is begun";
            log.Fault($"The server's database {kept}, and {now}.");
            db = TryOpen(isMended: true) ?? throw new StartFailure($"The server can't make a sound database in {path}.");
        }
        if (File.Exists(NewsPath))
        {
            string[] times = File.ReadAllText(NewsPath).Split(' ');
            db.Mended = new(TimeIn(times[0]), TimeIn(times.ElementAtOrDefault(1)));
        }
        return db;
    }

    /// <summary>The server has stored that its database was mended.</summary>
    public void ForgetMending() => File.Delete(NewsPath);

    public void Dispose() => hold.Dispose();

    /// <summary>Nothing can be stored for now, whatever it is.</summary>
    internal static bool IsOfDisk(Exception e) =>
        e is SqliteException { SqliteErrorCode: SQLITE_FULL or SQLITE_IOERR or SQLITE_READONLY or SQLITE_CANTOPEN };

    internal static bool IsDiskFull(Exception e) => e is SqliteException { SqliteErrorCode: SQLITE_FULL }
        or IOException { HResult: 28 or unchecked((int)0x80070070) };

    internal static Obstacle ObstacleIn(Exception e) => IsDiskFull(e) ? Obstacle.FullDisk
        : e is UnauthorizedAccessException or IOException or SqliteException { SqliteErrorCode: SQLITE_READONLY or SQLITE_CANTOPEN }
            ? Obstacle.ClosedFolder : Obstacle.Other;

    /// <summary>By another process; the numbers are those of Linux, macOS and Windows.</summary>
    private static bool IsHeld(Exception e) => e is IOException { HResult: 11 or 35 or unchecked((int)0x80070020) };

    private static bool IsInUse(string path)
    {
        try
        {
            new FileStream(Path.Combine(path, HoldName), FileMode.Open, FileAccess.Write, FileShare.None).Dispose();
            return false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return IsHeld(e);
        }
    }

    private static DateTime? TimeIn(string? ticks) => long.TryParse(ticks, out long known) ? new DateTime(known, DateTimeKind.Utc) : null;

    private string PathOf(string name) => Path.Combine(path, name);

    /// <param name="isMended">Then an empty one is all that there is.</param>
    private Database? TryOpen(bool isMended = false)
    {
        // A crash of the machine can leave a file without its content, or none, which SQLite would take for a new database.
        bool hasCopies = !isMended && Copies.All.Length > 0;
        if (!isMended && !HasContent(DatabasePath) && (hasCopies || HasContent(DatabasePath + "-wal"))) return null;
        if (!isMended && HasMemory && LengthOf(DatabasePath + "-wal") <= LongestLog && new DatabaseLog(DatabasePath).IsDamaged) return null;
        PrivateFiles.Create(DatabasePath);
        foreach (string ending in DatabaseEndings) PrivateFiles.Close(DatabasePath + ending);
        Database? db = null;
        bool isSound = false;
        try
        {
            db = new Database(DatabasePath) { KeepsLog = true };
            if (!Soundness.IsWhole(db) || (hasCopies && !db.Any($"SELECT 1 FROM sqlite_master"))) return null;
            db.KeepsLog = false;
            CloseGaps(db);
            db.RunScript("PRAGMA journal_mode = WAL; PRAGMA secure_delete = FAST; PRAGMA journal_size_limit = 50000000;");
            // On some disks there can be no log, and so nothing to bring home.
            if (db.One<string>($"PRAGMA journal_mode") == "wal") db.Carrier = new PageCarrier(DatabasePath);
            db.AwaitsDisk = true;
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

    /// <summary>What much that was deleted has left. Each copy would hold it, too.</summary>
    private void CloseGaps(Database db)
    {
        var (pages, free) = db.One<(long, long)>($"SELECT page_count, freelist_count FROM pragma_page_count, pragma_freelist_count");
        if (free <= Math.Max(pages / 2, ManyPages) || !HasRoomForCopy()) return;
        try
        {
            db.RunScript("VACUUM");
        }
        catch (SqliteException e) when (IsOfDisk(e))
        {
            // It also needs room for a while where the system keeps such files. Another time, then.
        }
    }

    private static bool HasContent(string file) => LengthOf(file) > 0;

    private static long LengthOf(string file) => new FileInfo(file) is { Exists: true, Length: var length } ? length : 0;

    private Mending Mend()
    {
        string? copy = Array.Find(Copies.All, one => TimeOf(one) is not null);
        // Where there is no copy, nothing else is left to try.
        if ((HasMemory || copy is null) && TrySalvage(copy) is { } mending) return mending;
        Drop(MendedPath);
        if (copy is null) return new(AsOf: null);
        File.Copy(copy, MendedPath);
        return new(TimeOf(MendedPath));
    }

    private Mending? TrySalvage(string? copy)
    {
        Drop(MendedPath);
        PrivateFiles.Create(MendedPath);
        try
        {
            return Salvage.Mend(DatabasePath, copy, MendedPath) is { } hasFilled && TimeOf(MendedPath) is { } time
                ? new(time, hasFilled ? TimeOf(copy!) : null) : null;
        }
        catch (Exception e) when (e is SqliteException or IOException or ArgumentException && !IsDiskFull(e))
        {
            return null;
        }
    }

    /// <summary>When it was last changed; null when it isn't whole, or no server's.</summary>
    private static DateTime? TimeOf(string database)
    {
        try
        {
            using var db = new Database(database);
            if (!Soundness.IsWhole(db)) return null;
            // That may have stood on the damaged page, alone.
            return db.One<DateTime?>($"SELECT latest FROM clock") ?? File.GetLastWriteTimeUtc(database);
        }
        catch (SqliteException e) when (e.SqliteErrorCode != SQLITE_FULL)
        {
            return null;
        }
    }

    private static void Drop(string database)
    {
        foreach (string ending in DatabaseEndings) File.Delete(database + ending);
    }

    /// <summary>Null when there is nothing.</summary>
    private string? SetAside()
    {
        if (!DatabaseEndings.Any(ending => File.Exists(DatabasePath + ending))) return null;
        string kept = DatabasePath + ".damaged";
        for (int i = 2; DatabaseEndings.Any(ending => File.Exists(kept + ending)); i++) kept = $"{DatabasePath}.damaged{i}";
        foreach (string ending in DatabaseEndings.Where(ending => File.Exists(DatabasePath + ending)))
            File.Move(DatabasePath + ending, kept + ending);
        return kept;
    }
}

/// <summary>A database took the place of a damaged one.</summary>
/// <param name="AsOf">The state that it holds; null when nothing could be saved.</param>
/// <param name="FilledFrom">That of the copy which gave what couldn't be read.</param>
public sealed record Mending(DateTime? AsOf, DateTime? FilledFrom = null);
