/*
 * Damages a stored server in several ways and checks that opening it again gives either what was
 * last stored or what the copy holds. The constructor builds the folder Original with one player,
 * makes a copy and then gives him 5000 coins, so that the texts copied and latest differ. Tests of
 * damage spoil a CopyOfFolder, call OpenDatabase and compare StateIn with these texts, while Wire
 * plays a client where it matters what the player is told. Others look at locking, at waiting for
 * the disk and at which copies are kept.
 */
using System.Collections.Concurrent;
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.CollectablesService;
using DataMainServer.PersistentNotifications;
using WireRecords;

namespace LocalServer.Tests;

/// <summary>A server that finds its database damaged, on a real disk.</summary>
public sealed class MendingTests : IDisposable
{
    /// <summary>
    /// PageBytes has to match the page size of the database file, or the damage would not go page
    /// by page.
    /// </summary>
    private const int PageBytes = 4096, Scratch = 200;

    private readonly string root = Directory.CreateTempSubdirectory("mending-").FullName;
    private readonly ConcurrentBag<string> faults = [];
    private readonly string playerId, token;

    private readonly string latest, copied;

    public MendingTests()
    {
        // Both are closed at the end of the constructor. SQLite then moves its log into server.db,
        // so a test can read that file alone.
        using var folder = new ServerFolder(Original);
        using var db = folder.OpenDatabase(Options.Log);
        var server = new Server(Options, db, new ServerUrls(TestServer.Address));
        (playerId, token) = server.Do(() =>
        {
            var accounts = server.Get<Accounts>();
            var player = accounts.Create(guest => guest with { Name = "Anna", Level = 30, AvatarData = "1", Language = "de" });
            server.Get<Collectables>().GiveCards(player.Id, new ItemCards(CollectablesServiceConstants.BoardsCollectablesId, 3));
            server.Get<Friendships>().Begin(player.Id, server.Get<Residents>().All.First().Id);
            return (player.Id, accounts.NewToken(player.Id));
        });
        // The order matters: with the coins given before the copy both texts would be equal, and
        // no test could tell a mended database from a sound one.
        copied = StateIn(db);
        Assert.True(folder.Copies.Make(DateTime.UtcNow));
        server.Do(() => server.Get<Ledger>().GiveCoins(playerId, 5000, CoinChangeReason.BET_GAME_WIN));
        latest = StateIn(db);
    }

    private string Original => Path.Combine(root, "original");

    private ServerOptions Options => new() { Log = new(_ => { }, faults.Add), ResidentsHaveHabits = false };

    public void Dispose() => Directory.Delete(root, recursive: true);

    [Fact]
    public void Whichever_page_is_damaged_all_is_as_it_was_or_as_the_copy_has_it()
    {
        byte[] sound = File.ReadAllBytes(Path.Combine(Original, "server.db"));
        int mended = 0;
        Parallel.For(0, sound.Length / PageBytes, new ParallelOptions { MaxDegreeOfParallelism = 4 }, page =>
        {
            var luck = new Random(page);
            byte[] damaged = [.. sound];
            // As a rule a few bytes, which are harder to notice.
            var (start, length) = page % 4 == 0 ? (0, PageBytes) : (luck.Next(PageBytes - Scratch), Scratch);
            // Next(3896) gives at most 3895, so the 200 bytes end within the page. Pages 0, 4, 8
            // and so on are overwritten whole.
            luck.NextBytes(damaged.AsSpan((page * PageBytes) + start, length));
            string path = CopyOfFolder($"page{page}", damaged);

            using var folder = new ServerFolder(path);
            using var db = folder.OpenDatabase(Options.Log);
            Assert.Equal(db.Mended is null ? latest : copied, StateIn(db));
            if (db.Mended is not null) Interlocked.Increment(ref mended);
        });
        // Keeps the test from passing when damage mostly goes unnoticed: at least half of the
        // pages must have led to a mending.
        Assert.InRange(mended, sound.Length / PageBytes / 2, sound.Length / PageBytes);
    }

    /// <summary>It once made a guest with the first coins of a player at level 30.</summary>
    [Theory]
    [InlineData("everything", true, "repariert")]
    [InlineData("everything", false, "nicht mehr zu retten")]
    [InlineData("gone", true, "repariert")]
    [InlineData("copies", false, "nicht mehr zu retten")]
    public void He_is_told_in_his_language_and_never_made_a_newcomer_without_a_word(string damage, bool hasCopies, string told)
    {
        string path = CopyOfFolder("told", new byte[100_000], hasCopies);
        if (damage == "gone") File.Delete(Path.Combine(path, "server.db"));
        // An empty file under the name of a copy can't be restored, so he fares as if there were
        // none.
        if (damage == "copies") File.WriteAllBytes(Path.Combine(path, "copies", "000001-2026-12-27-120000.db"), []);

        using var folder = new ServerFolder(path);
        using var db = folder.OpenDatabase(Options.Log);
        var socket = new Wire(new Server(Options, db, new ServerUrls(TestServer.Address)));
        var answer = socket.Call<AuthenticateRes>(new AuthenticateReq { AuthToken = token, SetUserLanguageCode = "de" });
        // Without a copy his token is unknown, and he becomes a guest over the same connection.
        // The message must then reach this new account.
        if (!hasCopies)
        {
            Assert.Equal(AuthenticationResult.NOT_FOUND_IN_DB, answer.Result);
            string newToken = socket.Call<NewGuestRes>(new NewGuestReq()).AuthToken!;
            answer = socket.Call<AuthenticateRes>(new AuthenticateReq { AuthToken = newToken, SetUserLanguageCode = "de" });
        }
        Assert.Equal(hasCopies, answer.UserRep!.UserId == playerId);
        var news = Assert.Single(answer.PersistentNotifications!.Notifications!, one => one.Type == PersistentNotificationType.AdminMessage);
        string text = Records.Read<NotificationAdminMessage>(news.Data!).MessageText!;
        Assert.Contains(told, text);
        Assert.Single(faults);

        var again = socket.Call<AuthenticateRes>(new AuthenticateReq { AuthToken = answer.AuthTokenUsed });
        Assert.Equal(answer.PersistentNotifications.Notifications!.Count, again.PersistentNotifications!.Notifications!.Count);
    }

    [Fact]
    public void Whose_account_lay_in_a_folder_that_is_gone_reads_where_it_was_expected()
    {
        string path = Path.Combine(root, "elsewhere");
        using var folder = new ServerFolder(path);
        using var db = folder.OpenDatabase(Options.Log);
        var server = new Server(Options with { KnownFolder = path }, db, new ServerUrls(TestServer.Address));
        // Plays one visitor who may show tokens from elsewhere, becomes a guest on the same
        // connection and gives back the messages he finds. The token inside is the guest's own and
        // hides the field, which the calls below pass in.
        List<string> Told(params string[] tokens)
        {
            var socket = new Wire(server);
            if (tokens.Length > 0) socket.Call<AuthenticateRes>(new AuthenticateReq { AuthTokenList = [.. tokens] });
            string token = socket.Call<NewGuestRes>(new NewGuestReq()).AuthToken!;
            var answer = socket.Call<AuthenticateRes>(new AuthenticateReq { AuthToken = token, SetUserLanguageCode = "de" });
            return [.. from news in answer.PersistentNotifications!.Notifications!
                       where news.Type == PersistentNotificationType.AdminMessage
                       select Records.Read<NotificationAdminMessage>(news.Data!).MessageText];
        }
        Assert.Contains($"Dein Konto lag in {path}", Assert.Single(Told(token)));
        // A friend who comes later has lost his elsewhere.
        Assert.Empty(Told(token));
        Assert.Empty(Told());
    }

    [Fact]
    public void A_copy_whose_restoring_was_cut_short_is_restored_without_what_belongs_to_the_damaged_database()
    {
        // CopyOfFolder always writes a server.db, which a restoring cut short has not put in place
        // yet, so it is deleted again.
        string path = CopyOfFolder("halfway", []);
        File.Delete(Path.Combine(path, "server.db"));
        File.WriteAllText(Path.Combine(path, "server.db.fresh"), "half");
        using (var original = new ServerFolder(Original))
        {
            using var damaged = original.OpenDatabase(Options.Log);
            damaged.Run($"UPDATE accounts SET coins = 1");
            // Copied while the database is open, because closing it would clear the log away. Left
            // beside the restored file, this log could bring back coins = 1, so it has to be set
            // aside under another name.
            File.Copy(Path.Combine(Original, "server.db-wal"), Path.Combine(path, "server.db-wal"));
        }

        using var folder = new ServerFolder(path);
        using var db = folder.OpenDatabase(Options.Log);
        Assert.Equal(copied, StateIn(db));
        Assert.Single(Directory.GetFiles(path, "server.db.damaged*-wal"));
    }

    /// <summary>What was written last stands in a log beside the database. A power cut can leave it short, an accident with noise in it.</summary>
    [Fact]
    public void Wherever_the_log_of_a_killed_server_ends_or_is_damaged_the_server_goes_on_from_a_moment_that_has_been()
    {
        var (files, newcomers) = KilledAfterPlay();
        byte[] log = files["server.db-wal"];
        const int places = 40;
        var found = new ConcurrentBag<int>();
        Parallel.For(0, places, new ParallelOptions { MaxDegreeOfParallelism = 4 }, place =>
        {
            byte[] damaged = [.. log];
            // Forty evenly spaced points: in a log of 400,000 bytes place 10 is cut at 100,000.
            // The long keeps the product from overflowing.
            int at = (int)((long)log.Length * place / places);
            if (place % 2 == 0) damaged = damaged[..at];
            else new Random(place).NextBytes(damaged.AsSpan(at, Scratch));
            string path = CopyOfFolder($"log{place}", files["server.db"]);
            File.WriteAllBytes(Path.Combine(path, "server.db-wal"), damaged);

            using var folder = new ServerFolder(path);
            using var db = folder.OpenDatabase(Options.Log);
            bool[] isThere = [.. newcomers.Select(id => db.Any($"SELECT 1 FROM accounts WHERE id = {id}"))];
            // Sorting puts each true before the first false, so newcomers may be missing only at
            // the end: true, true, false passes, while true, false, true doesn't.
            Assert.Equal(isThere.OrderDescending(), isThere);
            Assert.Contains(StateIn(db), (string[])[latest, copied]);
            found.Add(isThere.Count(one => one));
        });
        // At least 30 of 40 must have survived in one case, or dropping the whole log each time
        // would pass as well.
        Assert.InRange(found.Max(), newcomers.Count * 3 / 4, newcomers.Count);
    }

    /// <summary>The connection that makes a copy does so.</summary>
    [Fact]
    public void Work_waits_while_somebody_holds_the_database_for_a_moment()
    {
        using var folder = new ServerFolder(Original);
        using var db = folder.OpenDatabase(Options.Log);
        using var other = new Database(Path.Combine(Original, "server.db"));
        // Takes the write lock at once, so the update below waits until the thread rolls back
        // after 50 milliseconds. Although it changes no value, it needs the lock and counts one
        // row.
        other.RunScript("BEGIN IMMEDIATE");
        // A thread of its own, as a task may wait for seconds until the tests beside this one leave it one.
        var end = new Thread(() =>
        {
            Thread.Sleep(50);
            other.RunScript("ROLLBACK");
        });
        end.Start();
        Assert.Equal(1, db.Transact(() => db.Run($"UPDATE clock SET latest = latest")));
        end.Join();
    }

    /// <summary>The last message may have nothing to store, and the work of those before it must reach the disk all the same.</summary>
    [Fact]
    public void Whoever_is_served_last_waits_for_the_disk_and_stores_something_for_all()
    {
        using var folder = new ServerFolder(Original);
        using var db = folder.OpenDatabase(Options.Log);
        var server = new Server(Options, db, new ServerUrls(TestServer.Address));
        db.Run($"UPDATE clock SET latest = 0");
        foreach (bool awaits in (bool[])[false, true])
        {
            Assert.Equal(0, db.One<long>($"SELECT latest FROM clock"));
            // 1 is NORMAL and 2 is FULL, and with a write-ahead log only the latter of these waits
            // for the disk at each commit. The setting writes nothing by itself, so with true
            // something must also be stored, and that commit takes the earlier ones along. With
            // false latest stays 0, as the next round checks.
            server.AwaitDisk(awaits);
            Assert.Equal(awaits ? 2 : 1, db.One<int>($"PRAGMA synchronous"));
        }
        Assert.NotEqual(0, db.One<long>($"SELECT latest FROM clock"));
    }

    [Fact]
    public void The_last_copies_and_one_of_each_day_are_kept_and_nobody_else_can_read_them()
    {
        using var folder = new ServerFolder(Original);
        folder.OpenDatabase(Options.Log).Dispose();
        // Noon of tomorrow is later than the copy that the constructor made.
        var noon = DateTime.UtcNow.Date.AddHours(36);
        for (int copy = 0; copy < 16; copy++) Assert.True(folder.Copies.Make(noon.AddHours(6 * copy)));
        // With six hours between them, 15 and 14 fall on the last day, 13 is the last of the day
        // before and 9 the last of the day before that. So the newest three stay and the last of
        // three days, while 5, the last of a fourth, is gone.
        string[] kept = [.. ((int[])[15, 14, 13, 9]).Select(copy => $"{noon.AddHours(6 * copy):yyyy-MM-dd-HHmmss}")];
        Assert.Equal(kept, folder.Copies.All.Select(path => Path.GetFileNameWithoutExtension(path)[7..]));
        if (OperatingSystem.IsWindows()) return;
        const UnixFileMode mine = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        foreach (string file in (string[])[Path.Combine(Original, "server.db"), .. folder.Copies.All]) Assert.Equal(mine, File.GetUnixFileMode(file));
    }

    /// <summary>The newest always stays, and what is somebody else's.</summary>
    [Theory]
    [InlineData(1000, 3)]
    [InlineData(499, 2)]
    [InlineData(400, 1)]
    [InlineData(0, 1)]
    public void Older_copies_make_room_before_the_disk_is_full(int freeMegabytes, int left)
    {
        const long megabyte = 1_000_000;
        string other = Path.Combine(Original, "copies", "my.db");
        string[] all = [];
        using var folder = new ServerFolder(Original)
        {
            FreeBytes = () => (freeMegabytes + (60 * all.Count(one => !File.Exists(one)))) * megabyte,
        };
        folder.OpenDatabase(Options.Log).Dispose();
        for (int day = 1; day <= 3; day++) Assert.True(folder.Copies.Make(DateTime.UtcNow.AddDays(day)));
        // Until here all is empty and the free space stays as given. From now on each copy that
        // goes adds 60 megabytes: 499 becomes 559 after one, 400 becomes 520 after two.
        all = folder.Copies.All;
        File.WriteAllText(other, "mine");
        Assert.Equal(freeMegabytes > 0 || left < all.Length, folder.HasRoom());
        Assert.Equal(all[..left], folder.Copies.All);
        Assert.True(File.Exists(other));
    }

    /// <summary>
    /// Brings no log along. Each caller needs a name of its own, since File.Copy doesn't overwrite
    /// and some callers run side by side.
    /// </summary>
    private string CopyOfFolder(string name, byte[] database, bool hasCopies = true)
    {
        string path = Path.Combine(root, name), copies = Path.Combine(path, "copies");
        Directory.CreateDirectory(copies);
        File.WriteAllBytes(Path.Combine(path, "server.db"), database);
        foreach (string copy in hasCopies ? Directory.GetFiles(Path.Combine(Original, "copies")) : [])
            File.Copy(copy, Path.Combine(copies, Path.GetFileName(copy)));
        return path;
    }

    /// <summary>The files as they lie there when the process is killed, and who has come since the start.</summary>
    private (Dictionary<string, byte[]> Files, List<string> Newcomers) KilledAfterPlay()
    {
        using var folder = new ServerFolder(Original);
        using var db = folder.OpenDatabase(Options.Log);
        // None of this has reached the database itself when the server is killed.
        db.RunScript("PRAGMA wal_autocheckpoint = 0");
        var server = new Server(Options, db, new ServerUrls(TestServer.Address));
        // A Do for each, so each is stored by himself and a shortened log loses the latest first.
        List<string> newcomers = [.. Enumerable.Range(0, 40).Select(_ => server.Do(() => server.Get<Accounts>().Create()).Id)];
        // Read before the database is closed, which would empty the log into it.
        return (((string[])["server.db", "server.db-wal"]).ToDictionary(name => name, name => ReadShared(Path.Combine(Original, name))), newcomers);
    }

    private static byte[] ReadShared(string path)
    {
        // SQLite still has the file open for writing, so the sharing must allow that;
        // File.ReadAllBytes doesn't.
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        byte[] content = new byte[file.Length];
        file.ReadExactly(content);
        return content;
    }

    /// <summary>Coins, level, items and friends.</summary>
    private string StateIn(Database db) => string.Join('\n', (IEnumerable<string>)
    [
        $"{db.One<Account>($"SELECT * FROM accounts NOT INDEXED WHERE id = {playerId}")}",
        .. db.All<string>($"SELECT document FROM shelves WHERE owner = {playerId} ORDER BY shelf"),
        .. db.All<string>($"SELECT user || ' ' || friend FROM friendships WHERE user = {playerId} OR friend = {playerId} ORDER BY 1"),
    ]);

    private sealed class Wire : IWire
    {
        private readonly Server server;
        private readonly Connection connection;
        private readonly List<byte[]> frames = [];

        /// <summary>
        /// Field initialisers run first, so frames is ready if Connect sends something at once.
        /// </summary>
        public Wire(Server server) => (this.server, connection) = (server, server.Connect(ServerUrls.MainPath, this));

        public T Call<T>(TBase request) where T : TBase, new()
        {
            int id = Messages.Of(request.GetType()).Id;
            server.Receive(connection, Messages.Frame(id, [0, 0, 0, .. request.ToBytes()]));
            // The answer must be there when Receive returns. It is the latest frame with the
            // request's id, whatever else came between, and without one the next line throws.
            byte[] answer = frames.FindLast(frame => Messages.IdOf(frame) == id)!;
            return Records.Read<T>(answer[(Messages.IdLength + Messages.CallHeaderLength)..]);
        }

        public void Send(byte[] frame) => frames.Add(frame);

        public void Close() { }
    }
}
