using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using DataMainServer.User;

namespace LocalServer;

/// <summary>The photos that players show in place of their avatars. Clients keep what they fetch, so a new one has a new address.</summary>
[StoredAs("Photos")]
public sealed class Photos(
    Database db, Accounts accounts, Uploads uploads, Addresses addresses, ServerClock clock, ProfileRules rules, Quotas quotas)
    : Feature, IUserServiceHandler<Session>
{
    private const int Side = 256, MostBytes = 200 * 1024;

    public override string[] Schema =>
    [
        "CREATE TABLE photos (user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, name TEXT NOT NULL UNIQUE, jpeg BLOB NOT NULL);",
        // They lie with all other uploads.
        """
        INSERT OR IGNORE INTO uploads (id, owner, kind, begun, read_key, content)
            SELECT lower(hex(randomblob(8))), user, 0, 0, name, jpeg FROM photos;
        DROP TABLE photos;
        """,
    ];

    public override void Serve(WebRoutes web) => web.Get("/photos/{source}/{name}", call => uploads.Answer(call["name"], "image/jpeg"));

    /// <summary>The server takes another port when its own is in use, and the photos move with it.</summary>
    public override void Start()
    {
        uploads.PhotoGone += userId => accounts.Change(userId, static account => account with { PictureUrl = null });
        db.Run(
            $"""
            UPDATE accounts SET picture_url = {addresses.Web("")} || substr(picture_url, instr(picture_url, '/photos/'))
            WHERE picture_url IS NOT NULL
            """);
    }

    /// <summary>A photo that its owner has given up is not served any longer.</summary>
    public override void AccountChanged(Account before, Account after)
    {
        if (before.PictureUrl is not null && after.PictureUrl is null) uploads.DropPhoto(after.Id);
    }

    /// <summary>Its price comes with the client's report of charges.</summary>
    [Costs(Price.Word)]
    public SetPictureDataRes SetPictureData(Session caller, SetPictureDataReq request)
    {
        if (rules.UploadsBarredUntil.TryGetValue(caller.UserId, out var until) && until > clock.Now)
            return new() { Result = SetPictureDataResult.ADMIN_BLOCKED, BlockedUntilUTC = until.Ticks };
        if (request.PictureDataJpg is not { Length: <= MostBytes } jpeg || SizeOf(jpeg) != (Side, Side))
            throw new Refusal($"A photo must be a JPEG of {Side} × {Side}, of {MostBytes} bytes at most");

        if (quotas.AreUsedUp(Scarce.UploadedByte, caller.Place, Uploads.BytesOf(jpeg), caller.UserId))
            throw new Refusal("Too much was uploaded today");
        quotas.Use(Scarce.UploadedByte, caller.Place, Uploads.BytesOf(jpeg), caller.UserId);

        string name = $"{Convert.ToHexStringLower(SHA256.HashData([.. Encoding.UTF8.GetBytes(caller.UserId), .. jpeg]), 0, 16)}.jpg";
        // Clients tell by the "/F/" that a photo came from the social network.
        string address = addresses.Web($"/photos/{(request.Source == PictureDataSource.FACEBOOK ? "F" : "C")}/{name}");
        uploads.KeepPhoto(caller, name, jpeg);
        accounts.Change(caller.UserId, account => account with { PictureUrl = address });
        return new() { Result = SetPictureDataResult.SUCCESS, UserPictureURL = address };
    }

    /// <summary>
    /// As the header of its frame says; null for what is no whole JPEG. Readers pass over fill bytes, stray ones and parts without a length:
    /// no photo of the game has any, and whoever reads them otherwise would see another picture.
    /// </summary>
    private static (int Width, int Height)? SizeOf(ReadOnlySpan<byte> file)
    {
        if (file is not [0xFF, 0xD8, .. var rest, 0xFF, 0xD9]) return null;
        while (rest is [0xFF, var marker, _, _, _, _, _, _, _, ..])
        {
            // Baseline, extended or progressive: its length, the precision, then height and width.
            if (marker is 0xC0 or 0xC1 or 0xC2)
                return (BinaryPrimitives.ReadUInt16BigEndian(rest[7..]), BinaryPrimitives.ReadUInt16BigEndian(rest[5..]));
            // Tables, notes of programs, and comments.
            if (marker is not (0xC4 or 0xDB or 0xDD or (>= 0xE0 and <= 0xEF) or 0xFE)) return null;
            rest = rest[Math.Min(rest.Length, 2 + BinaryPrimitives.ReadUInt16BigEndian(rest[2..]))..];
        }
        return null;
    }
}
