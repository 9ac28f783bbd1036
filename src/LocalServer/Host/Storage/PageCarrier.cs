using System.Diagnostics;
using Microsoft.Win32.SafeHandles;

namespace LocalServer;

/// <summary>
/// What is written stands in SQLite's log first, and its pages are brought home into the database now and then. A slow disk needs a second for that, and
/// everybody would wait if the server's own connection did it. So it is done here, beside its work.
/// </summary>
internal sealed class PageCarrier : IDisposable
{
    /// <summary>In pages of the log: four megabytes, thirty, and sixty.</summary>
    private const int Many = 1000, TooMany = 8 * Many, FarTooMany = 2 * TooMany;

    /// <summary>A slow disk brings them home in a fifth of a second.</summary>
    private const int Few = 30;

    private const int TimesSlower = 4;

    private static readonly TimeSpan Short = TimeSpan.FromMilliseconds(50), LongestPause = TimeSpan.FromMilliseconds(100),
        LongestUnsafe = TimeSpan.FromSeconds(1);

    private readonly Database beside;
    private readonly SafeFileHandle database, log;
    private Task round = Task.CompletedTask;
    private volatile bool isUnderway;
    private TimeSpan took, tookForPage;

    /// <summary>In pages: the log, what was written since the last round began, and what was written before it.</summary>
    private int length, written, carried;

    /// <summary>Somebody still reads what stood there before, such as who makes a copy.</summary>
    private bool isHeld;

    /// <param name="path">Of a database that is open, and has a log.</param>
    public PageCarrier(string path)
    {
        beside = new Database(path);
        // SQLite looks for the log only when it reads.
        beside.RunScript("SELECT count(*) FROM sqlite_master");
        (database, log) = (Open(path), Open(path + "-wal"));
    }

    /// <summary>Whoever waited for the disk now would wait for all that is brought home.</summary>
    public bool IsUnderway => isUnderway;

    /// <summary>After each transaction of the server's own connection.</summary>
    /// <param name="pages">That it has written.</param>
    public void Follow(Database server, int pages)
    {
        written += pages;
        // It begins anew only when all of it is home at once: at a moment at which next to nothing is left.
        bool isLong = length + written > TooMany;
        double excess = (double)(length + written) / FarTooMany;
        if (!round.IsCompleted)
        {
            // Where more is written than the disk can take, that moment comes only if whoever writes waits for it.
            if (excess > 1) Thread.Sleep(new[] { LongestPause * excess, TimesSlower * tookForPage * pages }.Min());
        }
        else if (isLong && !isHeld && (written <= Few * Math.Max(1, excess) || took < Short))
        {
            Note(server.BringHome());
            written = 0;
            if (!isHeld) length = 0;
        }
        else if (written >= (isLong && !isHeld ? 1 : Many))
        {
            (carried, written, isUnderway) = (written, 0, true);
            round = Task.Factory.StartNew(Carry, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        }
    }

    /// <summary>With all that was stored before.</summary>
    public void ReachDisk() => Flush(log);

    /// <summary>After the server's own connection.</summary>
    public void Dispose()
    {
        round.Wait();
        log.Dispose();
        beside.Dispose();
        // Last, for with it the system drops the locks that SQLite holds there.
        database.Dispose();
    }

    private static SafeFileHandle Open(string path) => File.OpenHandle(path, access: FileAccess.Write, share: FileShare.ReadWrite | FileShare.Delete);

    private static void Flush(SafeFileHandle file)
    {
        try
        {
            RandomAccess.FlushToDisk(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // SQLite hears of it as well, and says so when the server writes next.
        }
    }

    private void Carry()
    {
        long began = Stopwatch.GetTimestamp();
        Note(beside.BringHome());
        // SQLite does that only when nothing was written meanwhile. What is written now shall reach the disk within moments, too.
        var home = Task.Run(() => Flush(database));
        while (!home.Wait(LongestUnsafe)) ReachDisk();
        took = Stopwatch.GetElapsedTime(began);
        if (!isHeld) tookForPage = took / carried;
        ReachDisk();
        isUnderway = false;
        // For what was written while that took its time.
        ReachDisk();
    }

    private void Note((int Log, int Home) pages) => (length, isHeld) = (pages.Log, pages.Home < pages.Log);
}
