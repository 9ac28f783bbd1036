using DataMainServer.DataUploadService;

namespace LocalServer;

/// <summary>
/// Pictures and voice clips of all chats. Whoever knows an address may use it, so it is too long to guess, and its secret stands in
/// the query, which clients keep out of their logs.
/// </summary>
[StoredAs("Uploads")]
public sealed class Uploads(
    Database db, ChatRules rules, Addresses addresses, Errands errands, ServerClock clock, Random luck, DataFiles files,
    ServerOptions options, Quotas quotas)
    : Feature, IDataUploadServiceHandler<Session>, IErrandRunner<Uploads.Sweep>
{
    /// <summary>The longest clip; a picture needs less.</summary>
    public const int MostBytes = 1_080_000;

    private const int MostUnfinished = 10;

    /// <summary>However small, it counts as much: there are never so many that it takes long to go through them.</summary>
    private const int LeastBytes = 100_000;

    /// <summary>
    /// A household keeps as much as so many players, and all as much as so many households, or strangers with many accounts or addresses would fill
    /// any disk. There lie three copies besides.
    /// </summary>
    private const int MostOwnersOfPlace = 5, MostPlaces = 5;

    private static readonly TimeSpan TimeToFinish = TimeSpan.FromMinutes(15);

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
    ];

    public override void Serve(WebRoutes web)
    {
        web.Put("/uploads", Take);
        web.Get("/media", call => Find(call["key"]) is { } content ? WebAnswer.File(content) : WebAnswer.NotFound);
    }

    public BeginUploadRes BeginUpload(Session caller, BeginUploadReq request)
    {
        if (request.DataTypeToUpload is not (DataType.PRIVATE_CHAT_PHOTO or DataType.PRIVATE_CHAT_VOICE))
            throw new Refusal("Only pictures and voice clips are taken");
        var replaced = db.All<string>(
            $"""
            DELETE FROM uploads WHERE id IN (
                SELECT id FROM uploads WHERE owner = {caller.UserId} AND read_key IS NULL
                ORDER BY begun DESC LIMIT -1 OFFSET {MostUnfinished - 1})
            RETURNING id
            """);
        foreach (string one in replaced) errands.Cancel(new Sweep(one));
        string id = luck.NewId(), token = luck.NewToken();
        byte[]? place = caller.Place is null ? null : Luck.HashOf(caller.Place);
        db.Run(
            $"""
            INSERT INTO uploads (id, owner, kind, begun, put_hash, place)
            VALUES ({id}, {caller.UserId}, {(int)request.DataTypeToUpload}, {clock.Stamp()}, {Luck.HashOf(token)}, {place})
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
            WHERE id = {id} AND owner = {caller.UserId} AND kind = {(int)request.DataTypeToUpload} AND content IS NOT NULL AND read_key IS NULL
            """) > 0;
        if (isNew)
        {
            errands.Cancel(new Sweep(id));
            DropOldestBeyondQuota(caller.UserId, except: id);
        }
        return db.One<string>($"SELECT read_key FROM uploads WHERE id = {id} AND owner = {caller.UserId}") is { } key
            ? new() { FinalURL = addresses.Web("/media?key=" + key) }
            : throw new Refusal("Nothing was uploaded");
    }

    public void Run(Sweep errand, DateTime due) => db.Run($"DELETE FROM uploads WHERE id = {errand.UploadId} AND read_key IS NULL");

    private void DropOldestBeyondQuota(string owner, string except)
    {
        db.Run($"""
            DELETE FROM uploads WHERE id IN (
                SELECT id FROM (
                    SELECT id, sum(max(length(content), {LeastBytes})) OVER (ORDER BY id = {except} DESC, begun DESC) AS total
                    FROM uploads WHERE owner = {owner} AND read_key IS NOT NULL)
                WHERE total > {rules.MediaBytesKept})
            """);
        byte[]? place = db.One<byte[]>($"SELECT place FROM uploads WHERE id = {except}");
        long most = rules.MediaBytesKept * MostOwnersOfPlace;
        if (db.One<long>($"SELECT sum(max(length(content), {LeastBytes})) FROM uploads WHERE place = {place} AND read_key IS NOT NULL") > most)
            Shrink(place, most, except);
        // All else that is stored is little.
        if (db.Size <= most * MostPlaces) return;
        var (heaviest, bytes) = db.One<(byte[]?, long)>($"""
            SELECT place, sum(max(length(content), {LeastBytes})) AS bytes FROM uploads WHERE read_key IS NOT NULL AND place IS NOT NULL
            GROUP BY place ORDER BY bytes DESC LIMIT 1
            """);
        Shrink(heaviest, bytes, except);
    }

    private void Shrink(byte[]? place, long most, string except)
    {
        // Of those who keep most there. A tenth more than must go, because to choose among thousands takes long.
        db.Run($"""
            DELETE FROM uploads WHERE id IN (
                SELECT id FROM (
                    SELECT id, sum(bytes) OVER (ORDER BY id = {except} DESC, so_far, id) AS total FROM (
                        SELECT id, max(length(content), {LeastBytes}) AS bytes,
                            sum(max(length(content), {LeastBytes})) OVER (PARTITION BY owner ORDER BY id = {except} DESC, begun DESC) AS so_far
                        FROM uploads WHERE place = {place} AND read_key IS NOT NULL))
                WHERE total > {most * 9 / 10})
            """);
    }

    /// <summary>Developers have one picture that nobody needs to upload.</summary>
    private byte[]? Find(string key) => options.IsStaging && key == "test-picture"
        ? files.Bytes("adverts/voyage.png")
        : db.One<byte[]>($"SELECT content FROM uploads WHERE read_key = {key}");

    private WebAnswer Take(WebCall call)
    {
        if (call.Body.Length is 0 or > MostBytes)
            return WebAnswer.Text($"An upload has 1 to {MostBytes} bytes.", call.Body.Length == 0 ? 400 : 413);
        byte[] hash = Luck.HashOf(call["key"]);
        if (db.One<string>($"SELECT owner FROM uploads WHERE put_hash = {hash}") is not { } owner)
            return WebAnswer.Text("This address takes nothing.", 403);
        if (quotas.AreUsedUp(Scarce.UploadedByte, call.Place, call.Body.Length, owner))
            return WebAnswer.Text("Too much was uploaded today.", 429);
        quotas.Use(Scarce.UploadedByte, call.Place, call.Body.Length, owner);
        db.Run($"UPDATE uploads SET content = {call.Body}, put_hash = NULL WHERE put_hash = {hash}");
        return WebAnswer.Text("");
    }

    [StoredAs("Uploads.Sweep")]
    public sealed record Sweep(string UploadId);
}
