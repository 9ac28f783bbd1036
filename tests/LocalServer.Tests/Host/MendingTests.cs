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
    private const int PageBytes = 4096, Scratch = 200, LogHeadBytes = 32, LogFrameBytes = PageBytes + 24;

    private readonly string root = Directory.CreateTempSubdirectory("mending-").FullName;
    private readonly ConcurrentBag<string> faults = [];
    private readonly string playerId, token;

    /// <summary>Came when the last copy was made already.</summary>
    private readonly string newcomerId;
    private readonly string latest, copied;

    public MendingTests()
    {
        using var folder = new ServerFolder(Original);
        using var db = folder.OpenDatabase(Options.Log);
        var server = new Server(Options, db, new Addresses(TestServer.Address));
        (playerId, token) = server.Do(() =>
        {
            var accounts = server.Get<Accounts>();
            var player = accounts.Create(guest => guest with { Name = "Anna", Level = 30, AvatarData = "1", Language = "de" });
            server.Get<Collectables>().GiveCards(player.Id, new ItemCards(CollectablesServiceConstants.BoardsCollectablesId, 3));
            server.Get<Friendships>().Begin(player.Id, server.Get<Residents>().All.First().Id);
            return (player.Id, accounts.NewToken(player.Id));
        });
        copied = StateIn(db);
        Assert.True(folder.Copies.Make(DateTime.UtcNow));
        server.Do(() => server.Get<Ledger>().GiveCoins(playerId, 5000, CoinChangeReason.BET_GAME_WIN));
        newcomerId = server.Do(() => server.Get<Accounts>().Create()).Id;
        latest = StateIn(db);
    }

    private string Original => Path.Combine(root, "original");

    private ServerOptions Options => new() { Log = new(_ => { }, faults.Add), ResidentsHaveHabits = false };

    public void Dispose() => Directory.Delete(root, recursive: true);

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Whichever_page_is_damaged_all_is_kept_but_what_stood_on_it(bool hasCopies)
    {
        byte[] sound = File.ReadAllBytes(Path.Combine(Original, "server.db"));
        var outcomes = new ConcurrentBag<(bool IsLatest, bool HasNewcomer)>();
        Parallel.For(0, sound.Length / PageBytes, new ParallelOptions { MaxDegreeOfParallelism = 4 }, page =>
        {
            var luck = new Random(page);
            byte[] damaged = [.. sound];
            // As a rule a few bytes, which are harder to notice. The first pages hold little, so that few bytes would mostly miss it.
            var (start, length) = page < 8 || page % 4 == 0 ? (0, PageBytes) : (luck.Next(PageBytes - Scratch), Scratch);
            luck.NextBytes(damaged.AsSpan((page * PageBytes) + start, length));
            string path = CopyOfFolder($"page{page}-{hasCopies}", damaged, hasCopies);

            using var folder = new ServerFolder(path);
            using var db = folder.OpenDatabase(Options.Log);
            string state = StateIn(db);
            Assert.True(state == latest || db.Mended is not null, $"Page {page}: {state}");
            // Coins are also in the log.
            if (hasCopies) Assert.StartsWith(copied[..copied.IndexOf("Coins", StringComparison.Ordinal)], state, StringComparison.Ordinal);
            outcomes.Add((state == latest, db.Any($"SELECT 1 FROM accounts WHERE id = {newcomerId}")));
        });
        Assert.InRange(outcomes.Count(outcome => !outcome.IsLatest), 0, 5);
        Assert.InRange(outcomes.Count(outcome => !outcome.HasNewcomer), 0, 1);
    }

    /// <summary>In the table's name, the number of its page, or the statement: one such bit once cost all that was newer than the copies.</summary>
    [Theory]
    [InlineData(5, true), InlineData(5, false), InlineData(21, false), InlineData(30, true), InlineData(30, false)]
    public void A_wrong_bit_where_a_table_is_named_costs_nothing(int place, bool hasCopies)
    {
        byte[] sound = File.ReadAllBytes(Path.Combine(Original, "server.db"));
        List<int> lines = [];
        for (int at = 0; sound.AsSpan(at).IndexOf("tableaccountsaccounts"u8) is >= 0 and var next; at = lines[^1] + 1) lines.Add(at + next);
        Assert.Equal([false, false, true], lines.Select(line =>
        {
            byte[] damaged = [.. sound];
            damaged[line + place] ^= 1;
            using var folder = new ServerFolder(CopyOfFolder($"bit{line}", damaged, hasCopies));
            using var db = folder.OpenDatabase(Options.Log);
            _ = new Server(Options, db, new Addresses(TestServer.Address));
            Assert.Equal(latest, StateIn(db));
            return db.Mended is not null;
        }).Order());
    }

    /// <summary>It once made a guest with the first coins of a player at level 30.</summary>
    [Theory]
    [InlineData("index", true, "repariert")]
    [InlineData("everything", true, "repariert")]
    [InlineData("everything", false, "nicht mehr zu retten")]
    [InlineData("gone", true, "repariert")]
    [InlineData("copies", false, "nicht mehr zu retten")]
    public void He_is_told_in_his_language_and_never_made_a_newcomer_without_a_word(string damage, bool hasCopies, string told)
    {
        byte[] bytes = File.ReadAllBytes(Path.Combine(Original, "server.db"));
        if (damage == "index") new Random(1).NextBytes(bytes.AsSpan((PageOfTokenIndex() * PageBytes) + 1, Scratch));
        else Array.Clear(bytes);
        string path = CopyOfFolder("told", bytes, hasCopies);
        if (damage == "gone") File.Delete(Path.Combine(path, "server.db"));
        if (damage == "copies") File.WriteAllBytes(Path.Combine(path, "copies", "000001-2026-12-27-120000.db"), []);

        using var folder = new ServerFolder(path);
        using var db = folder.OpenDatabase(Options.Log);
        var socket = new Wire(new Server(Options, db, new Addresses(TestServer.Address)));
        var answer = socket.Call<AuthenticateRes>(new AuthenticateReq { AuthToken = token, SetUserLanguageCode = "de" });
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
        Assert.Equal(damage != "gone", File.Exists(Path.Combine(path, "server.db.damaged")));

        var again = socket.Call<AuthenticateRes>(new AuthenticateReq { AuthToken = answer.AuthTokenUsed });
        Assert.Equal(answer.PersistentNotifications.Notifications!.Count, again.PersistentNotifications!.Notifications!.Count);
    }

    [Fact]
    public void Whose_account_lay_in_a_folder_that_is_gone_reads_where_it_was_expected()
    {
        string path = Path.Combine(root, "elsewhere");
        using var folder = new ServerFolder(path);
        using var db = folder.OpenDatabase(Options.Log);
        var server = new Server(Options with { KnownFolder = path }, db, new Addresses(TestServer.Address));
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
    public void A_mending_that_was_cut_short_is_finished_without_what_belongs_to_the_damaged_one()
    {
        string path = CopyOfFolder("halfway", []);
        File.Move(Directory.GetFiles(Path.Combine(path, "copies")).Single(), Path.Combine(path, "server.db.mended"));
        File.Delete(Path.Combine(path, "server.db"));
        using (var original = new ServerFolder(Original))
        {
            using var damaged = original.OpenDatabase(Options.Log);
            damaged.Run($"UPDATE accounts SET coins = 1");
            File.Copy(Path.Combine(Original, "server.db-wal"), Path.Combine(path, "server.db-wal"));
        }

        using var folder = new ServerFolder(path);
        using var db = folder.OpenDatabase(Options.Log);
        Assert.Equal(copied, StateIn(db));
        Assert.Single(Directory.GetFiles(path, "server.db.damaged*-wal"));
    }

    /// <summary>All of a young world stands in the log beside its database.</summary>
    [Theory]
    [InlineData("server.db"), InlineData("server.db-wal")]
    public void A_world_that_was_killed_young_is_there_again_whatever_is_damaged(string file)
    {
        string young = Path.Combine(root, "young"), path = Path.Combine(root, "killed");
        Directory.CreateDirectory(path);
        string lastId;
        using (var first = new ServerFolder(young))
        {
            using var running = first.OpenDatabase(Options.Log);
            var server = new Server(Options, running, new Addresses(TestServer.Address));
            Assert.True(first.Copies.Make(DateTime.UtcNow));
            lastId = server.Do(() => server.Get<Accounts>().Create()).Id;
            Directory.CreateDirectory(Path.Combine(path, "copies"));
            foreach (string one in (string[])["server.db", "server.db-wal", Path.GetRelativePath(young, first.Copies.All[0])])
                File.Copy(Path.Combine(young, one), Path.Combine(path, one));
        }
        using (var damaged = File.OpenWrite(Path.Combine(path, file)))
        {
            damaged.Position = damaged.Length / 2;
            damaged.Write(new byte[Scratch]);
        }
        using var folder = new ServerFolder(path);
        using var db = folder.OpenDatabase(Options.Log);
        var again = new Server(Options, db, new Addresses(TestServer.Address));
        Assert.NotEmpty(again.Get<Residents>().All);
        Assert.NotNull(again.Get<Accounts>().Find(lastId));
    }

    /// <summary>SQLite itself takes the first broken place for the end, as a power cut leaves one.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Wherever_the_log_of_a_killed_server_is_damaged_what_stands_behind_is_kept(bool hasIndex)
    {
        var (files, newcomers) = KilledAfterPlay();
        byte[] log = files["server.db-wal"];
        if (!hasIndex) files.Remove("server.db-shm");
        int frames = log.Length / LogFrameBytes;
        bool EndsTransaction(int frame) => log.AsSpan(LogHeadBytes + (frame * LogFrameBytes) + 4, 4).ContainsAnyExcept((byte)0);
        int lastBegins = Enumerable.Range(0, frames - 1).Last(EndsTransaction) + 1;
        var found = new ConcurrentBag<int>();
        const int places = 96;
        Parallel.For(0, places, new ParallelOptions { MaxDegreeOfParallelism = 4 }, place =>
        {
            // The log's own head, then heads and pages of its frames.
            int frame = frames * place / places, at = place == 0 ? 0 : LogHeadBytes + (frame * LogFrameBytes);
            byte[] damaged = [.. log];
            new Random(place).NextBytes(damaged.AsSpan(at + (place % 3 * 700), 8));
            using var folder = new ServerFolder(KilledFolder($"log{place}-{hasIndex}", files, damaged));
            using var db = folder.OpenDatabase(Options.Log);
            // Without the index, the last transaction might as well have met a power cut.
            Assert.Equal(hasIndex || frame < lastBegins, db.Mended is not null);
            found.Add(newcomers.Count(id => db.Any($"SELECT 1 FROM accounts WHERE id = {id}")));
        });
        Assert.InRange(found.Count(all => all < newcomers.Count), 0, 6);
        Assert.InRange(found.Min(), newcomers.Count - 2, newcomers.Count);
    }

    [Theory]
    [InlineData(0.5, false, false), InlineData(0.5, true, true), InlineData(0.0, true, true), InlineData(1.0, true, false)]
    public void A_log_that_only_ends_early_is_no_damage_unless_more_of_it_is_known(double left, bool hasIndex, bool isTold)
    {
        var (files, newcomers) = KilledAfterPlay();
        byte[] log = files["server.db-wal"];
        if (!hasIndex) files.Remove("server.db-shm");
        using var folder = new ServerFolder(KilledFolder("cut", files, log[..(int)(log.Length * left)]));
        using var db = folder.OpenDatabase(Options.Log);
        Assert.Equal(isTold, db.Mended is not null);
        Assert.Equal(left == 1, db.Any($"SELECT 1 FROM accounts WHERE id = {newcomers[^1]}"));
        Assert.True(db.Any($"SELECT 1 FROM accounts WHERE id = {newcomerId}"));
    }

    /// <summary>While a copy is made, the log only grows. Beyond two gigabytes the server once never started again.</summary>
    [Fact]
    public void However_long_the_log_of_a_killed_server_is_it_starts_again()
    {
        var (files, newcomers) = KilledAfterPlay();
        files.Remove("server.db-shm");
        string path = KilledFolder("long", files, files["server.db-wal"]);
        using (var log = File.OpenWrite(Path.Combine(path, "server.db-wal"))) log.SetLength(3_000_000_000);
        using var folder = new ServerFolder(path);
        using var db = folder.OpenDatabase(Options.Log);
        Assert.Null(db.Mended);
        Assert.True(db.Any($"SELECT 1 FROM accounts WHERE id = {newcomers[^1]}"));
    }

    /// <summary>The system ends whoever takes too much of it: on a small machine a large world was never there again.</summary>
    [Fact]
    public void What_is_too_large_for_the_memory_comes_from_the_copy()
    {
        byte[] damaged = File.ReadAllBytes(Path.Combine(Original, "server.db"));
        Array.Clear(damaged, damaged.Length / PageBytes / 2 * PageBytes, PageBytes);
        using var folder = new ServerFolder(CopyOfFolder("large", damaged)) { Memory = 2 * damaged.Length };
        using var db = folder.OpenDatabase(Options.Log);
        Assert.Equal(copied, StateIn(db));
        Assert.Null(db.Mended!.FilledFrom);
    }

    /// <summary>A backup or a synchronised folder can bring it back.</summary>
    [Fact]
    public void A_log_of_an_earlier_day_takes_nothing_from_a_newer_database()
    {
        byte[] earlier = KilledAfterPlay().Files["server.db-wal"];
        var (_, newcomers) = KilledAfterPlay();
        var (files, _) = KilledAfterPlay();
        using var folder = new ServerFolder(KilledFolder("earlier", files, earlier));
        using var db = folder.OpenDatabase(Options.Log);
        Assert.NotNull(db.Mended);
        Assert.All(newcomers, id => Assert.True(db.Any($"SELECT 1 FROM accounts WHERE id = {id}")));
    }

    /// <summary>When a page is taken from a copy that is older than the last update of the game, the server once never started again.</summary>
    [Fact]
    public void A_mended_database_gets_the_tables_that_it_lacks_whatever_it_says_of_them()
    {
        using var folder = new ServerFolder(Original);
        using var db = folder.OpenDatabase(Options.Log);
        db.Run($"UPDATE schema_steps SET done = 1 WHERE feature LIKE 'A%'");
        db.Run($"DELETE FROM schema_steps WHERE feature LIKE 'R%'");
        db.RunScript("DROP TABLE uploads; DROP TABLE club_trophies;");
        db.Mended = new(DateTime.UtcNow);
        var answer = new Wire(new Server(Options, db, new Addresses(TestServer.Address))).Call<AuthenticateRes>(new AuthenticateReq { AuthToken = token });
        Assert.Equal(playerId, answer.UserRep!.UserId);
        Assert.Equal(2, db.One<int>($"SELECT count(*) FROM sqlite_master WHERE name IN ('uploads', 'club_trophies')"));
    }

    [Fact]
    public void What_was_deleted_gives_back_its_room_at_the_next_start()
    {
        string path = CopyOfFolder("gaps", File.ReadAllBytes(Path.Combine(Original, "server.db")));
        OpenAndClose(db => db.RunScript("CREATE TABLE much AS SELECT zeroblob(120000000); DROP TABLE much;"));
        Assert.InRange(new FileInfo(Path.Combine(path, "server.db")).Length, 120_000_000, long.MaxValue);
        OpenAndClose(db => Assert.Equal(latest, StateIn(db)));
        Assert.InRange(new FileInfo(Path.Combine(path, "server.db")).Length, 1, 20_000_000);

        void OpenAndClose(Action<Database> use)
        {
            using var folder = new ServerFolder(path);
            using var db = folder.OpenDatabase(Options.Log);
            use(db);
        }
    }

    [Fact]
    public void A_folder_in_the_place_of_the_log_is_moved_away()
    {
        string path = CopyOfFolder("folder", File.ReadAllBytes(Path.Combine(Original, "server.db")));
        Directory.CreateDirectory(Path.Combine(path, "server.db-wal"));
        using var folder = new ServerFolder(path);
        using var db = folder.OpenDatabase(Options.Log);
        Assert.Equal(latest, StateIn(db));
        Assert.Empty(faults);
    }

    [Fact]
    public void What_stands_only_in_the_log_of_an_emptied_database_is_kept()
    {
        string path = CopyOfFolder("emptied", []);
        using (var original = new ServerFolder(Original))
        {
            using var running = original.OpenDatabase(Options.Log);
            running.Run($"UPDATE accounts SET coins = 77 WHERE id = {playerId}");
            File.Copy(Path.Combine(Original, "server.db-wal"), Path.Combine(path, "server.db-wal"));
        }
        using var folder = new ServerFolder(path);
        using var db = folder.OpenDatabase(Options.Log);
        Assert.Equal(77, db.One<long>($"SELECT coins FROM accounts WHERE id = {playerId}"));
        Assert.Equal(copied[copied.IndexOf('\n')..], StateIn(db)[StateIn(db).IndexOf('\n')..]);
    }

    /// <summary>As whoever opens it for a copy does.</summary>
    [Fact]
    public void Work_waits_while_somebody_holds_the_database_for_a_moment()
    {
        using var folder = new ServerFolder(Original);
        using var db = folder.OpenDatabase(Options.Log);
        using var other = new Database(Path.Combine(Original, "server.db"));
        other.RunScript("BEGIN IMMEDIATE");
        var end = new Thread(() =>
        {
            Thread.Sleep(50);
            other.RunScript("ROLLBACK");
        });
        Assert.Equal(1, db.Transact(() =>
        {
            Assert.True(db.Any($"SELECT 1 FROM clock"));
            end.Start();
            return db.Run($"UPDATE clock SET latest = latest");
        }));
        end.Join();
    }

    [Fact]
    public void The_last_three_copies_are_kept_and_nobody_else_can_read_them()
    {
        using var folder = new ServerFolder(Original);
        folder.OpenDatabase(Options.Log).Dispose();
        var now = DateTime.UtcNow;
        for (int day = 1; day <= 4; day++) Assert.True(folder.Copies.Make(now.AddDays(day)));
        Assert.Equal(3, folder.Copies.All.Length);
        Assert.Contains($"{now.AddDays(4):yyyy-MM-dd}", folder.Copies.All[0]);
        if (OperatingSystem.IsWindows()) return;
        const UnixFileMode mine = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        foreach (string file in (string[])[Path.Combine(Original, "server.db"), .. folder.Copies.All]) Assert.Equal(mine, File.GetUnixFileMode(file));
    }

    /// <summary>Only where they are large enough to help; and the newest always stays, and what is somebody else's.</summary>
    [Theory]
    [InlineData(1000, 0, 3)]
    [InlineData(499, 0, 3)]
    [InlineData(499, 60, 2)]
    [InlineData(400, 60, 1)]
    [InlineData(0, 0, 1)]
    public void Older_copies_make_room_before_the_disk_is_full(int freeMegabytes, int megabytesOfCopy, int left)
    {
        const long megabyte = 1_000_000;
        string other = Path.Combine(Original, "copies", "my.db");
        string[] all = [];
        using var folder = new ServerFolder(Original)
        {
            FreeBytes = () => (freeMegabytes * megabyte) + (all.Count(one => !File.Exists(one)) * megabytesOfCopy * megabyte),
        };
        folder.OpenDatabase(Options.Log).Dispose();
        for (int day = 1; day <= 3; day++) Assert.True(folder.Copies.Make(DateTime.UtcNow.AddDays(day)));
        all = folder.Copies.All;
        foreach (string one in all)
        {
            using var file = File.OpenWrite(one);
            file.SetLength(Math.Max(file.Length, megabytesOfCopy * megabyte));
        }
        File.WriteAllText(other, "mine");
        folder.MakeRoom();
        Assert.Equal([.. all[..left], other], folder.Copies.All);
    }

    [Theory]
    [InlineData("before-update.db"), InlineData("my.db"), InlineData("000009-x.db"), InlineData("2026.db")]
    public void What_somebody_puts_beside_the_copies_ends_neither_them_nor_the_start(string name)
    {
        string other = Path.Combine(Original, "copies", name);
        using (var before = new ServerFolder(Original)) File.Copy(before.Copies.All[0], other);
        using var folder = new ServerFolder(Original);
        using (var db = folder.OpenDatabase(Options.Log)) Assert.Equal(latest, StateIn(db));
        for (int day = 1; day <= 4; day++) Assert.True(folder.Copies.Make(DateTime.UtcNow.AddDays(day)));
        Assert.Equal(name[0] != '0', File.Exists(other));
    }

    private string CopyOfFolder(string name, byte[] database, bool hasCopies = true)
    {
        string path = Path.Combine(root, name), copies = Path.Combine(path, "copies");
        Directory.CreateDirectory(copies);
        File.WriteAllBytes(Path.Combine(path, "server.db"), database);
        foreach (string copy in hasCopies ? Directory.GetFiles(Path.Combine(Original, "copies")) : [])
            File.Copy(copy, Path.Combine(copies, Path.GetFileName(copy)));
        return path;
    }

    /// <summary>All files as they lie there when the process is killed, and who has come since the start.</summary>
    private (Dictionary<string, byte[]> Files, List<string> Newcomers) KilledAfterPlay()
    {
        using var folder = new ServerFolder(Original);
        using var db = folder.OpenDatabase(Options.Log);
        // None of this has come home when the server is killed.
        db.RunScript("PRAGMA wal_autocheckpoint = 0");
        var server = new Server(Options, db, new Addresses(TestServer.Address));
        List<string> newcomers = [.. Enumerable.Range(0, 40).Select(_ => server.Do(() => server.Get<Accounts>().Create()).Id)];
        string[] names = ["server.db", "server.db-wal", "server.db-shm"];
        return (names.ToDictionary(name => name, name => ReadShared(Path.Combine(Original, name))), newcomers);
    }

    private string KilledFolder(string name, Dictionary<string, byte[]> files, byte[] log)
    {
        string path = CopyOfFolder(name, []);
        foreach (var (file, content) in files) File.WriteAllBytes(Path.Combine(path, file), file == "server.db-wal" ? log : content);
        return path;
    }

    private static byte[] ReadShared(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        byte[] content = new byte[file.Length];
        file.ReadExactly(content);
        return content;
    }

    private int PageOfTokenIndex()
    {
        using var folder = new ServerFolder(Original);
        using var db = folder.OpenDatabase(Options.Log);
        return db.One<int>($"SELECT rootpage FROM sqlite_master WHERE name = 'sqlite_autoindex_tokens_1'") - 1;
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

        public Wire(Server server) => (this.server, connection) = (server, server.Connect(Addresses.MainPath, this));

        public T Call<T>(TBase request) where T : TBase, new()
        {
            int id = Messages.Of(request.GetType()).Id;
            server.Receive(connection, Messages.Frame(id, [0, 0, 0, .. request.ToBytes()]));
            byte[] answer = frames.FindLast(frame => Messages.IdOf(frame) == id)!;
            return Records.Read<T>(answer[(Messages.IdLength + Messages.CallHeaderLength)..]);
        }

        public void Send(byte[] frame) => frames.Add(frame);

        public void Close() { }
    }
}
