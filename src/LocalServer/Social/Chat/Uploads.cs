using DataMainServer.DataUploadService;

namespace LocalServer;

/// <summary>
/// All that players upload: pictures and voice clips of the chats, and their photos. Whoever has the address of one can load it, so the address holds
/// a random key. The key stands in the query, which clients keep out of their logs.
/// </summary>
[StoredAs("Uploads")]
public sealed class Uploads(
    Database db, ChatRules rules, ServerUrls urls, Errands errands, Timers timers, ServerClock clock, Random luck, DataFiles files,
    ServerOptions options, Quotas quotas)
    : Feature, IDataUploadServiceHandler<Session>, IErrandRunner<Uploads.Sweep>
{
    /// <summary>The size of the longest voice clip. Pictures are smaller.</summary>
    public const int MostBytes = 1_080_000;

    private const int MostUnfinished = 10;

    /// <summary>All players together may store as much as so many who have stored all that one may.</summary>
    private const int FullStores = 25;

    /// <summary>The kind of a profile photo; chats have the <see cref="DataType"/>s. Photos are never deleted to make room.</summary>
    private const int Photo = 0;

    private static readonly TimeSpan TimeToFinish = TimeSpan.FromMinutes(15);

    /// <summary>Uploads are files. Those that earlier builds have stored lie in the column "content".</summary>
    public override string[] Schema =>
    [
        """
        CREATE TABLE uploads (
            id TEXT PRIMARY KEY, owner TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, kind INTEGER NOT NULL, begun INTEGER NOT NULL,
            put_hash BLOB UNIQUE, read_key TEXT UNIQUE, content BLOB);
        CREATE INDEX uploads_by_owner ON uploads (owner, read_key);
        """,
        .. Obsolete.Steps(1),
        "ALTER TABLE uploads ADD COLUMN bytes INTEGER",
        "UPDATE uploads SET bytes = length(content) WHERE content IS NOT NULL",
    ];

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
        Drop(db.All<string>($"""
            SELECT id FROM uploads WHERE owner = {caller.UserId} AND read_key IS NULL ORDER BY begun DESC LIMIT -1 OFFSET {MostUnfinished - 1}
            """));
        string id = luck.NewId(), token = luck.NewToken();
        db.Run($"""
            INSERT INTO uploads (id, owner, kind, begun, put_hash)
            VALUES ({id}, {caller.UserId}, {(int)request.DataTypeToUpload}, {clock.Stamp()}, {Luck.HashOf(token)})
            """);
        errands.After(TimeToFinish, new Sweep(id));
        return new() { ObjectUID = id, PresignedURL = urls.Web($"/uploads?key={token}") };
    }

    /// <summary>Answers the address of a finished upload. A client that asks again, after a lost answer, gets the same one.</summary>
    public FinalizeUploadRes FinalizeUpload(Session caller, FinalizeUploadReq request)
    {
        string id = request.ObjectUID ?? "";
        bool isNew = db.Run($"""
            UPDATE uploads SET read_key = {luck.NewToken()}
            WHERE id = {id} AND owner = {caller.UserId} AND kind = {(int)request.DataTypeToUpload} AND bytes IS NOT NULL AND read_key IS NULL
            """) > 0;
        if (isNew)
        {
            errands.Cancel(new Sweep(id));
            DropOldest(caller.UserId, rules.MediaBytesKept);
        }
        return db.One<string>($"SELECT read_key FROM uploads WHERE id = {id} AND owner = {caller.UserId}") is { } key
            ? new() { FinalURL = urls.Web("/media?key=" + key) }
            : throw new Refusal("Nothing was uploaded");
    }

    /// <param name="name">The key by which <see cref="Answer"/> finds it.</param>
    public void KeepPhoto(string userId, string name, byte[] jpeg)
    {
        DropPhoto(userId);
        string id = luck.NewId();
        db.Run($"INSERT INTO uploads (id, owner, kind, begun, read_key) VALUES ({id}, {userId}, {Photo}, {clock.Stamp()}, {name})");
        Store(id, jpeg);
    }

    public void DropPhoto(string userId) => Drop(db.All<string>($"SELECT id FROM uploads WHERE owner = {userId} AND kind = {Photo}"));

    public WebAnswer Answer(string key, string contentType = WebAnswer.AnyContent)
    {
        var (id, content) = db.One<(string?, byte[]?)>($"SELECT id, content FROM uploads WHERE read_key = {key}");
        if (content is not null) return WebAnswer.File(content, contentType);
        return id is null ? WebAnswer.NotFound : options.Uploads.Answer(id, contentType);
    }

    public override void Forget(string userId) => Drop(db.All<string>($"SELECT id FROM uploads WHERE owner = {userId}"));

    public void Run(Sweep errand, DateTime due) =>
        Drop(db.All<string>($"SELECT id FROM uploads WHERE id = {errand.UploadId} AND read_key IS NULL"));

    private WebAnswer Take(WebCall call)
    {
        if (call.Body.Length is 0 or > MostBytes)
            return WebAnswer.Text($"An upload has 1 to {MostBytes} bytes.", call.Body.Length == 0 ? 400 : 413);
        if (db.One<string>($"SELECT id FROM uploads WHERE put_hash = {Luck.HashOf(call["key"])}") is not { } id)
            return WebAnswer.Text("This address takes nothing.", 403);
        if (!quotas.TryUse(Limits.UploadedBytes, call.Address, call.Body.Length)) return WebAnswer.Text("Too much was uploaded.", 429);
        if (!TryMakeRoom()) return WebAnswer.Text("The disk is full.", 507);
        db.Run($"UPDATE uploads SET bytes = {call.Body.Length}, put_hash = NULL WHERE id = {id}");
        Store(id, call.Body);
        return WebAnswer.Text("");
    }

    private void Store(string id, byte[] content)
    {
        db.OnRollback(() => options.Uploads.Delete(id));
        options.Uploads.Put(id, content);
    }

    /// <summary>
    /// Makes room for one more upload. If the disk is full, or all players together store too much, the oldest pictures and clips of the player who
    /// stores most are deleted.
    /// </summary>
    private bool TryMakeRoom()
    {
        long stored = db.One<long>($"SELECT ifnull(sum(bytes), 0) FROM uploads");
        if (options.HasRoomForMedia() && stored + MostBytes <= FullStores * rules.MediaBytesKept) return true;
        var (owner, bytes) = db.One<(string?, long)>($"""
            SELECT owner, sum(bytes) AS sum FROM uploads WHERE read_key IS NOT NULL AND bytes IS NOT NULL GROUP BY owner ORDER BY sum DESC LIMIT 1
            """);
        if (owner is null) return false;
        DropOldest(owner, bytes - MostBytes);
        return true;
    }

    private void DropOldest(string owner, long bytesKept) => Drop(db.All<string>($"""
        SELECT id FROM (
            SELECT id, sum(bytes) OVER (ORDER BY begun DESC) AS total
            FROM uploads WHERE owner = {owner} AND kind <> {Photo} AND read_key IS NOT NULL)
        WHERE total > {bytesKept}
        """));

    /// <summary>Deletes uploads. Their files go only after the transaction, which may still fail.</summary>
    private void Drop(List<string> ids)
    {
        foreach (string id in ids) db.Run($"DELETE FROM uploads WHERE id = {id}");
        if (ids.Count > 0) timers.After(TimeSpan.Zero, () => ids.ForEach(options.Uploads.Delete));
    }

    [StoredAs("Uploads.Sweep")]
    public sealed record Sweep(string UploadId);
}
