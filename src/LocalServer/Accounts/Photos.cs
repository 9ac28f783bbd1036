using System.Security.Cryptography;
using System.Text;
using DataMainServer.User;

namespace LocalServer;

/// <summary>The photos that players show in place of their avatars. Clients keep what they fetch, so a new one has a new address.</summary>
[StoredAs("Photos")]
public sealed class Photos(
    Database db, Accounts accounts, Uploads uploads, ServerUrls urls, ServerClock clock, ProfileRules rules, Quotas quotas)
    : Feature, IUserServiceHandler<Session>
{
    private const int Side = 256, MostBytes = 200 * 1024;

    public override string[] Schema =>
    [
        "CREATE TABLE photos (user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, name TEXT NOT NULL UNIQUE, jpeg BLOB NOT NULL);",
        // Photos are stored with all other uploads now.
        """
        INSERT OR IGNORE INTO uploads (id, owner, kind, begun, read_key, content)
            SELECT lower(hex(randomblob(8))), user, 0, 0, name, jpeg FROM photos;
        DROP TABLE photos;
        """,
    ];

    public override void Serve(WebRoutes web) => web.Get("/photos/{source}/{name}", call => uploads.Answer(call["name"], "image/jpeg"));

    /// <summary>Corrects the photos' addresses, for the server takes another port when its own is in use.</summary>
    public override void Start() => db.Run(
        $"""
        UPDATE accounts SET picture_url = {urls.Web("")} || substr(picture_url, instr(picture_url, '/photos/'))
        WHERE picture_url IS NOT NULL
        """);

    /// <summary>Deletes the photo of a player who has chosen an avatar instead.</summary>
    public override void AccountChanged(Account before, Account after)
    {
        if (before.PictureUrl is not null && after.PictureUrl is null) uploads.DropPhoto(after.Id);
    }

    /// <summary>Stores a photo. Its price comes with the client's report of charges.</summary>
    public SetPictureDataRes SetPictureData(Session caller, SetPictureDataReq request)
    {
        if (rules.UploadsBarredUntil.TryGetValue(caller.UserId, out var until) && until > clock.Now)
            return new() { Result = SetPictureDataResult.ADMIN_BLOCKED, BlockedUntilUTC = until.Ticks };
        if (request.PictureDataJpg is not { Length: <= MostBytes } jpeg || Jpeg.SizeOf(jpeg) != (Side, Side))
            throw new Refusal($"A photo must be a JPEG of {Side} × {Side}, of {MostBytes} bytes at most");

        quotas.Use(Limits.UploadedBytes, caller.Address, jpeg.Length);

        string name = $"{Convert.ToHexStringLower(SHA256.HashData([.. Encoding.UTF8.GetBytes(caller.UserId), .. jpeg]), 0, 16)}.jpg";
        // Clients tell by the "/F/" that a photo came from the social network.
        string address = urls.Web($"/photos/{(request.Source == PictureDataSource.FACEBOOK ? "F" : "C")}/{name}");
        uploads.KeepPhoto(caller.UserId, name, jpeg);
        accounts.Change(caller.UserId, account => account with { PictureUrl = address });
        return new() { Result = SetPictureDataResult.SUCCESS, UserPictureURL = address };
    }
}
