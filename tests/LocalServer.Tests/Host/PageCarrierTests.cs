namespace LocalServer.Tests;

/// <summary>What is written reaches the database beside the server's work, on a real disk.</summary>
public sealed class PageCarrierTests : IDisposable
{
    private const int Rows = 2000, RowsAtOnce = 20;

    private readonly string root = Directory.CreateTempSubdirectory("carrier-").FullName;
    private readonly Random luck = new(1);
    private int last;

    public void Dispose() => Directory.Delete(root, recursive: true);

    /// <summary>SQLite begins it anew only when all of it is in the database, and while somebody always writes that is never so by itself.</summary>
    [Fact]
    public void The_log_stays_short_while_writing_never_pauses()
    {
        const int Megabyte = 1_000_000;
        using var folder = new ServerFolder(root);
        using var db = Open(folder);
        long longest = 0;
        Write(300, () => longest = Math.Max(longest, Log.Length));
        Assert.InRange(longest, 10 * Megabyte, 200 * Megabyte);
        // As who makes a copy.
        using (NewReader("server.db"))
        {
            Write(70);
            Assert.InRange(Log.Length, 65 * Megabyte, long.MaxValue);
        }
        for (int more = 0; more < 300 && Log.Length > 50 * Megabyte; more += 10) Write(10);
        Assert.InRange(Log.Length, 0, 50 * Megabyte);

        void Write(int megabytes, Action? look = null)
        {
            for (int pages = 0; pages < megabytes * Megabyte / 4096; pages += RowsAtOnce)
            {
                Change(db);
                look?.Invoke();
            }
        }
    }

    [Fact]
    public void Whenever_the_server_is_killed_all_is_there_that_was_told()
    {
        using (var folder = new ServerFolder(root))
        using (var db = Open(folder))
        {
            for (int kill = 0; kill < 25; kill++)
            {
                for (int change = luck.Next(100); change >= 0; change--) Change(db);
                string killed = Path.Combine(root, $"killed{kill}");
                Directory.CreateDirectory(killed);
                // The log doesn't begin anew before the next change; what is being brought home meanwhile may be there or not.
                foreach (string name in (string[])["server.db", "server.db-wal"]) File.WriteAllBytes(Path.Combine(killed, name), Read(name));
                using var after = new ServerFolder(killed);
                using var found = after.OpenDatabase(new(_ => { }, Assert.Fail));
                Assert.Equal(last, found.One<int>($"SELECT max(latest) FROM pages"));
                Assert.Equal(Sum(db), Sum(found));
            }
            for (int change = 0; change < 100; change++) Change(db);
        }
        // Nobody holds it any more.
        Assert.False(Log.Exists);
    }

    /// <summary>The log reaches the disk before its pages go home, and these reach it only when all of them are there.</summary>
    [Fact]
    public void After_a_power_cut_what_was_brought_home_is_still_in_the_log()
    {
        const int LostBytes = 30_000;
        using var folder = new ServerFolder(Path.Combine(root, "server"));
        string cut = Path.Combine(root, "cut");
        Directory.CreateDirectory(cut);
        Database? reader = null;
        using var db = Open(folder, () =>
        {
            File.WriteAllBytes(Path.Combine(cut, "server.db"), Read("server/server.db"));
            reader = NewReader("server/server.db");
        });
        // As long as somebody reads, the log doesn't begin anew, and what he doesn't need any more goes home.
        using var later = NewReader("server/server.db");
        reader!.Dispose();
        for (int change = 0; change < 100; change++) Change(db);
        SpinWait.SpinUntil(() => !db.Carrier!.IsUnderway);
        Change(db);
        File.WriteAllBytes(Path.Combine(cut, "server.db-wal"), Read("server/server.db-wal")[..^LostBytes]);
        File.WriteAllBytes(Path.Combine(cut, "server.db-shm"), Read("server/server.db-shm"));
        using var after = new ServerFolder(cut);
        using var found = after.OpenDatabase(new(_ => { }, _ => { }));
        Assert.Equal(Rows, found.One<int>($"SELECT count(*) FROM pages"));
        Assert.Equal(last - 1, found.One<int>($"SELECT max(latest) FROM pages"));
    }

    /// <summary>That was on the disk before, and SQLite would put the old pages in front of the damage over newer ones.</summary>
    [Fact]
    public void Damage_in_what_was_brought_home_is_not_taken_for_a_power_cut()
    {
        string cut = Path.Combine(root, "cut"), log = Path.Combine(cut, "server.db-wal");
        Directory.CreateDirectory(cut);
        using var folder = new ServerFolder(root);
        using var db = Open(folder);
        using var reader = NewReader("server.db");
        for (int change = 0; change < 100; change++) Change(db);
        SpinWait.SpinUntil(() => !db.Carrier!.IsUnderway);
        foreach (string name in (string[])["server.db", "server.db-wal", "server.db-shm"]) File.WriteAllBytes(Path.Combine(cut, name), Read(name));
        byte[] written = Read("server.db-wal");
        written[400_000] ^= 1;
        File.WriteAllBytes(log, written);
        File.SetLastWriteTimeUtc(log, DateTime.UnixEpoch);
        using var after = new ServerFolder(cut);
        using var found = after.OpenDatabase(new(_ => { }, _ => { }));
        Assert.Equal(Sum(db), Sum(found));
    }

    /// <summary>What nobody waited for gets there in any order.</summary>
    /// <param name="hours">Since then the machine was started, or its clock went back with the power.</param>
    [Theory]
    [InlineData(-100_000)]
    [InlineData(1)]
    public void After_a_power_cut_with_gaps_in_the_log_no_half_of_a_transaction_is_left(int hours)
    {
        string cut = Path.Combine(root, "cut"), log = Path.Combine(cut, "server.db-wal");
        Directory.CreateDirectory(cut);
        using var folder = new ServerFolder(root);
        using var db = Open(folder);
        HashSet<long> sums = [];
        for (int change = 0; change < 30; change++)
        {
            Change(db);
            sums.Add(Sum(db));
        }
        File.WriteAllBytes(Path.Combine(cut, "server.db"), Read("server.db"));
        byte[] written = Read("server.db-wal");
        written.AsSpan(written.Length - 500_000, 4096).Clear();
        File.WriteAllBytes(log, written);
        File.SetLastWriteTimeUtc(log, DateTime.UtcNow.AddHours(hours));
        using var after = new ServerFolder(cut);
        using var found = after.OpenDatabase(new(_ => { }, Assert.Fail));
        Assert.Contains(Sum(found), sums);

        // The log goes on before the gap, and what stood behind it still lies there when this server is killed.
        Change(found);
        string killed = Path.Combine(root, "killed");
        Directory.CreateDirectory(killed);
        foreach (string name in (string[])["server.db", "server.db-wal", "server.db-shm"])
            File.WriteAllBytes(Path.Combine(killed, name), Read(Path.Combine("cut", name)));
        using var afterKill = new ServerFolder(killed);
        using var again = afterKill.OpenDatabase(new(_ => { }, Assert.Fail));
        Assert.Equal(Sum(found), Sum(again));
    }

    private FileInfo Log => new(Path.Combine(root, "server.db-wal"));

    private static Database Open(ServerFolder folder, Action? beforeWriting = null)
    {
        var db = folder.OpenDatabase(new(_ => { }, Assert.Fail));
        beforeWriting?.Invoke();
        db.RunScript("""
            CREATE TABLE clock (latest INTEGER NOT NULL);
            INSERT INTO clock VALUES (0);
            CREATE TABLE pages (id INTEGER PRIMARY KEY, latest INTEGER NOT NULL, content BLOB NOT NULL)
            """);
        db.Transact(() => db.Run($"""
            WITH RECURSIVE numbers(id) AS (SELECT 1 UNION ALL SELECT id + 1 FROM numbers WHERE id < {Rows})
            INSERT INTO pages SELECT id, 0, zeroblob(3000) FROM numbers
            """));
        return db;
    }

    private static long Sum(Database db) => db.One<long>($"SELECT sum(id * latest) FROM pages");

    private Database NewReader(string name)
    {
        var reader = new Database(Path.Combine(root, name));
        reader.RunScript("BEGIN; SELECT count(*) FROM sqlite_master");
        return reader;
    }

    private void Change(Database db) => db.Transact(() =>
    {
        last++;
        for (int row = 0; row < RowsAtOnce; row++) db.Run($"UPDATE pages SET latest = {last} WHERE id = {luck.Next(Rows) + 1}");
        return 0;
    });

    private byte[] Read(string name)
    {
        using var file = new FileStream(Path.Combine(root, name), FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        byte[] content = new byte[file.Length];
        file.ReadExactly(content);
        return content;
    }
}
