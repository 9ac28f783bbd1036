using System.Text.Json;
using DataMainServer.DataUploadService;

namespace LocalServer;

/// <summary>
/// All that players upload: pictures and voice clips of the chats, and their photos. Whoever knows a clip's address may use it, so it is too
/// long to guess, and its secret stands in the query, which clients keep out of their logs.
/// </summary>
[StoredAs("Uploads")]
public sealed class Uploads(
    Database db, ChatRules rules, Addresses addresses, Errands errands, Timers timers, ServerClock clock, Random luck, DataFiles files,
    ServerOptions options, Quotas quotas, Shelf<PlayRecord> records)
    : Feature, IDataUploadServiceHandler<Session>, IErrandRunner<Uploads.Sweep>
{
    /// <summary>The longest clip; a picture needs less.</summary>
    public const int MostBytes = 1_080_000;

    private const int MostUnfinished = 10, DeletedAtOnce = 20;

    /// <summary>However small, it counts as much: there are never so many that it takes long to go through them.</summary>
    private const int LeastBytes = 100_000;

    /// <summary>
    /// A household keeps as much as so many players, and all as much as so many households, or strangers with many accounts or addresses would fill
    /// any disk.
    /// </summary>
    private const int MostOwnersOfPlace = 5, MostPlaces = 5;

    /// <summary>Beside the <see cref="DataType"/>s. Each account has one at most, and keeps it longest.</summary>
    private const int Photo = 0;

    /// <summary>What a household keeps in any case, whatever else fills the disk.</summary>
    private const long LeastOfPlace = 50_000_000;

    private static readonly TimeSpan TimeToFinish = TimeSpan.FromMinutes(15), BetweenLooks = TimeSpan.FromMinutes(1);

    public override string[] Schema =>
    [
        """
        CREATE TABLE uploads (
            id TEXT PRIMARY KEY, owner TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, kind INTEGER NOT NULL, begun INTEGER NOT NULL,
            put_hash BLOB UNIQUE, read_key TEXT UNIQUE, content BLOB);
        CREATE INDEX uploads_by_owner ON uploads (owner, read_key);
        """,
        """
        ALTER TABLE uploads ADD COLUMN place BLOB;
        CREATE INDEX uploads_by_place ON uploads (place);
        """,
        """
        ALTER TABLE uploads ADD COLUMN bytes INTEGER;
        CREATE INDEX uploads_by_bytes ON uploads (place, bytes) WHERE bytes IS NOT NULL;
        """,
    ];

    /// <summary>Others have taken the room of this player's photo.</summary>
    public event Action<string>? PhotoGone;

    /// <summary>Which it counts for, in a day's uploads as in what is kept.</summary>
    public static int BytesOf(byte[] content) => Math.Max(content.Length, LeastBytes);

    /// <summary>Slots of twenty bytes, each empty or with a packet that the codec takes for 2.5 ms: its first byte says so.</summary>
    internal static bool IsVoice(ReadOnlySpan<byte> clip)
    {
        const int slot = 20, length = 0x98, shortest = 0x80;
        if (clip.Length % slot != 0) return false;
        for (; clip.Length > 0; clip = clip[slot..])
            if ((clip[0] & length) != shortest && clip[..slot].ContainsAnyExcept((byte)0)) return false;
        return true;
    }

    public override void Start()
    {
        MoveOut(after: 0);
        DeleteSome();
        timers.Every(BetweenLooks, LookAtDisk);
    }

    public override void Serve(WebRoutes web)
    {
        web.Put("/uploads", Take);
        // Developers have one picture that nobody needs to upload.
        web.Get("/media", call => options.IsStaging && call["key"] == "test-picture" ? WebAnswer.File(files.Bytes("adverts/voyage.png"))
            : Answer(call["key"]));
    }

    public BeginUploadRes BeginUpload(Session caller, BeginUploadReq request)
    {
        if (request.DataTypeToUpload is not (DataType.PRIVATE_CHAT_PHOTO or DataType.PRIVATE_CHAT_VOICE))
            throw new Refusal("Only pictures and voice clips are taken");
        var replaced = db.All<string>(
            $"""
            SELECT id FROM uploads WHERE owner = {caller.UserId} AND read_key IS NULL ORDER BY begun DESC LIMIT -1 OFFSET {MostUnfinished - 1}
            """);
        replaced.ForEach(one => errands.Cancel(new Sweep(one)));
        Drop(replaced);
        string id = luck.NewId(), token = luck.NewToken();
        db.Run(
            $"""
            INSERT INTO uploads (id, owner, kind, begun, put_hash, place)
            VALUES ({id}, {caller.UserId}, {(int)request.DataTypeToUpload}, {clock.Stamp()}, {Luck.HashOf(token)}, {HashOf(caller.Place)})
            """);
        errands.After(TimeToFinish, new Sweep(id));
        return new() { ObjectUID = id, PresignedURL = addresses.Web($"/uploads?key={token}") };
    }

    /// <summary>Asked again after a lost answer, it names the same address.</summary>
    public FinalizeUploadRes FinalizeUpload(Session caller, FinalizeUploadReq request)
    {
        string id = request.ObjectUID ?? "";
        bool isNew = db.Run(
            $"""
            UPDATE uploads SET read_key = {luck.NewToken()}
            WHERE id = {id} AND owner = {caller.UserId} AND kind = {(int)request.DataTypeToUpload} AND bytes IS NOT NULL AND read_key IS NULL
            """) > 0;
        if (isNew)
        {
            errands.Cancel(new Sweep(id));
            MakeRoom(caller.UserId, except: id);
        }
        return db.One<string>($"SELECT read_key FROM uploads WHERE id = {id} AND owner = {caller.UserId}") is { } key
            ? new() { FinalURL = addresses.Web("/media?key=" + key) }
            : throw new Refusal("Nothing was uploaded");
    }

    /// <param name="name">By which it is found, as a clip is by its key.</param>
    public void KeepPhoto(Session owner, string name, byte[] jpeg)
    {
        DropPhoto(owner.UserId);
        string id = luck.NewId();
        db.Run(
            $"""
            INSERT INTO uploads (id, owner, kind, begun, read_key, place, bytes)
            VALUES ({id}, {owner.UserId}, {Photo}, {clock.Stamp()}, {name}, {HashOf(owner.Place)}, {BytesOf(jpeg)})
            """);
        Store(id, jpeg);
        MakeRoom(owner.UserId, except: id);
    }

    public void DropPhoto(string userId)
    {
        Drop(db.All<string>($"SELECT id FROM uploads WHERE owner = {userId} AND kind = {Photo}"));
    }

    public WebAnswer Answer(string key, string contentType = WebAnswer.AnyContent)
    {
        var (id, content) = db.One<(string?, byte[]?)>($"SELECT id, content FROM uploads WHERE read_key = {key}");
        if (content is not null) return WebAnswer.File(content, contentType);
        return id is null ? WebAnswer.NotFound : options.Uploads.Answer(id, contentType);
    }

    public override void Forget(string userId) => Drop(db.All<string>($"SELECT id FROM uploads WHERE owner = {userId}"));

    public void Run(Sweep errand, DateTime due) =>
        Drop(db.All<string>($"SELECT id FROM uploads WHERE id = {errand.UploadId} AND read_key IS NULL"));

    /// <summary>
    /// Earlier builds kept all in the database. There may be gigabytes, so they go one by one, and moves between. What the disk has no room for
    /// stays until the next start: the database needs some, too, and grows no smaller at once.
    /// </summary>
    private void MoveOut(long after) => timers.After(TimeSpan.Zero, () =>
    {
        var (row, id, content) = db.One<(long, string?, byte[]?)>(
            $"SELECT rowid, id, content FROM uploads WHERE rowid > {after} AND content IS NOT NULL ORDER BY rowid LIMIT 1");
        if (id is null || content is null || !options.HasRoomForMedia()) return;
        try
        {
            options.Uploads.Put(id, content);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            options.Log.Note($"Pictures and clips stay in the database for now: {e.Message}");
            return;
        }
        db.Run($"UPDATE uploads SET content = NULL, bytes = {BytesOf(content)} WHERE rowid = {row}");
        MoveOut(after: row);
    });

    private static byte[]? HashOf(string? place) => place is null ? null : Luck.HashOf(place);

    private void Store(string id, byte[] content)
    {
        db.OnRollback(() => options.Uploads.Delete(id));
        options.Uploads.Put(id, content);
    }

    /// <summary>Thousands may go at once, and their files take a while. Until then they belong to a resident, and nobody finds them.</summary>
    private void Drop(List<string> ids)
    {
        if (ids.Count == 0) return;
        db.Run($"""
            UPDATE uploads SET owner = (SELECT id FROM accounts WHERE is_resident LIMIT 1), read_key = NULL, put_hash = NULL, bytes = NULL
            WHERE id IN (SELECT value FROM json_each({JsonSerializer.Serialize(ids)}))
            """);
        DeleteSome();
    }

    private void DeleteSome() => timers.After(TimeSpan.Zero, () =>
    {
        var some = db.All<string>(
            $"SELECT uploads.id FROM accounts CROSS JOIN uploads ON owner = accounts.id WHERE is_resident LIMIT {DeletedAtOnce}");
        foreach (string id in some)
        {
            options.Uploads.Delete(id);
            db.Run($"DELETE FROM uploads WHERE id = {id}");
        }
        if (some.Count == DeletedAtOnce) DeleteSome();
    });

    private void MakeRoom(string owner, string except)
    {
        DropAll(db.All<Kept>($"""
            SELECT id, owner, kind FROM (
                SELECT id, owner, kind, sum(bytes) OVER (ORDER BY kind = {Photo} DESC, id = {except} DESC, begun DESC) AS total
                FROM uploads WHERE owner = {owner} AND read_key IS NOT NULL)
            WHERE total > {rules.MediaBytesKept}
            """));
        byte[]? place = db.One<byte[]>($"SELECT place FROM uploads WHERE id = {except}");
        long most = rules.MediaBytesKept * MostOwnersOfPlace;
        if (db.One<long>($"SELECT sum(bytes) FROM uploads WHERE place = {place} AND bytes IS NOT NULL") > most) Shrink(place, most, except);
        if (db.One<long>($"SELECT sum(bytes) FROM uploads WHERE bytes IS NOT NULL") > most * MostPlaces) ShrinkHeaviest(except);
    }

    /// <summary>While it is nearly full, nothing new is taken; and so nothing else would ever make room.</summary>
    private void LookAtDisk()
    {
        if (!options.HasRoomForMedia()) ShrinkHeaviest(except: "", least: LeastOfPlace);
    }

    private void ShrinkHeaviest(string except, long least = 0)
    {
        var (heaviest, bytes) = db.One<(byte[]?, long)>($"""
            SELECT place, sum(bytes) AS sum FROM uploads WHERE bytes IS NOT NULL AND place IS NOT NULL GROUP BY place ORDER BY sum DESC LIMIT 1
            """);
        if (bytes <= least) return;
        if (least > 0) options.Log.Note("The disk is nearly full: the oldest pictures and clips make room for new ones.");
        Shrink(heaviest, bytes, except);
    }

    /// <summary>
    /// Of those who keep most there. Accounts are free, so all who have hardly played count as one, and among them again who keeps most. A program makes
    /// hundreds and plays with them, too: so half of the room is shared among all others, and half among the days on which their accounts were made. A
    /// tenth more than must go, because to choose among thousands takes long.
    /// </summary>
    private void Shrink(byte[]? place, long most, string except)
    {
        var regulars = db.All<string>($"SELECT DISTINCT owner FROM uploads WHERE place = {place} AND bytes IS NOT NULL")
            .FindAll(owner => records.Of(owner).IsOfRegular());
        DropAll(db.All<Kept>($"""
            WITH
                regulars AS MATERIALIZED (
                    SELECT accounts.id AS regular, created_at / {TimeSpan.TicksPerDay} AS day
                    FROM json_each({JsonSerializer.Serialize(regulars)}) JOIN accounts ON accounts.id = value),
                own AS (
                    SELECT id, owner, kind, bytes, regular, day,
                        sum(bytes) OVER (PARTITION BY owner ORDER BY kind = {Photo} DESC, id = {except} DESC, begun DESC) AS so_far
                    FROM uploads LEFT JOIN regulars ON regular = owner WHERE place = {place} AND read_key IS NOT NULL),
                shared AS (
                    SELECT id, owner, kind, bytes, sum(bytes) OVER (PARTITION BY regular ORDER BY so_far, id) AS of_regular,
                        sum(bytes) OVER (PARTITION BY day ORDER BY so_far, id) AS of_day
                    FROM own),
                ranked AS (
                    SELECT id, owner, kind, bytes,
                        min(sum(bytes) OVER (ORDER BY of_regular, id), sum(bytes) OVER (ORDER BY of_day, id)) AS so_far
                    FROM shared)
            SELECT id, owner, kind FROM (
                SELECT id, owner, kind, sum(bytes) OVER (ORDER BY id = {except} DESC, so_far, id) AS total FROM ranked)
            WHERE total > {most * 9 / 10}
            """));
    }

    private void DropAll(List<Kept> surplus)
    {
        Drop(surplus.ConvertAll(one => one.Id));
        foreach (var one in surplus.Where(one => one.Kind == Photo)) PhotoGone?.Invoke(one.Owner);
    }

    private Kept? SlotOf(WebCall call) => db.One<Kept>($"SELECT id, owner, kind FROM uploads WHERE put_hash = {Luck.HashOf(call["key"])}");

    private WebAnswer Take(WebCall call)
    {
        if (call.Body.Length is 0 or > MostBytes) return WebAnswer.Text($"An upload has 1 to {MostBytes} bytes.", call.Body.Length == 0 ? 400 : 413);
        if (SlotOf(call) is not var (id, owner, kind)) return WebAnswer.Text("This address takes nothing.", 403);
        if (quotas.AreUsedUp(Scarce.UploadedByte, call.Place, BytesOf(call.Body), owner)) return WebAnswer.Text("Too much was uploaded today.", 429);
        // Anybody may fetch it, and would find here whatever strangers like to store.
        if (kind == (int)DataType.PRIVATE_CHAT_PHOTO ? Jpeg.SizeOf(call.Body) is null : !IsVoice(call.Body))
            return WebAnswer.Text("This is no picture or voice clip of the game.", 415);
        quotas.Use(Scarce.UploadedByte, call.Place, BytesOf(call.Body), owner);
        db.Run($"UPDATE uploads SET bytes = {BytesOf(call.Body)}, put_hash = NULL WHERE id = {id}");
        Store(id, call.Body);
        return WebAnswer.Text("");
    }

    [StoredAs("Uploads.Sweep")]
    public sealed record Sweep(string UploadId);

    private sealed record Kept(string Id, string Owner, int Kind);
}
