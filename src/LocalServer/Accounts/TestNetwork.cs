/*
 * Serves a small login service over HTTP, with its profiles and access tokens in two tables. Enter
 * either makes a profile or checks the password of a known one, and both ways end in LetIn, which
 * hands out a new token. The client sends that token as the whole body of later calls, where Owner
 * turns it into a profile id. SocialLogins uses ProfileOf in the same way to learn whose token a
 * player holds. Only hashes of tokens and passwords are stored, so neither can be read back from
 * the tables.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>A make-believe social network, for trying the social login: profiles with a name, a password and a picture.</summary>
[StoredAs("TestNetwork")]
public sealed class TestNetwork(Database db, ServerUrls urls, Random luck, Quotas quotas, Profiles profiles) : Feature
{
    /// <summary>
    /// No row records HashRounds, so another value would make the stored password hashes stop
    /// matching. Names may be longer than a player's 20 runes, which is why Enter asks IsFit and
    /// not IsAllowed.
    /// </summary>
    private const int LongestName = 40, LongestPassword = 128, MostPictureBytes = 200 * 1024, HashRounds = 210_000;

    public override string[] Schema =>
    [
        """
        CREATE TABLE test_profiles (
            id TEXT PRIMARY KEY, name TEXT NOT NULL UNIQUE COLLATE NOCASE, salt TEXT NOT NULL, password_hash BLOB NOT NULL, picture BLOB);
        CREATE TABLE test_access (hash BLOB PRIMARY KEY, profile TEXT NOT NULL REFERENCES test_profiles ON DELETE CASCADE);
        """,
        .. Obsolete.Steps(2),
    ];

    /// <summary>Secrets travel in the body: addresses end up in logs.</summary>
    public override void Serve(WebRoutes web)
    {
        web.Post("/test-network/enter", call => Enter(Read(call.Body), call.Address));
        web.Post("/test-network/me", call => Me(Owner(call)));
        web.Post("/test-network/me/picture", call => PictureOf(Owner(call)));
        web.Post("/test-network/leave", call =>
        {
            // Ends this one token; others of the same profile stay valid. An unknown token deletes
            // nothing and gets the same empty answer.
            db.Run($"DELETE FROM test_access WHERE hash = {Luck.HashOf(Encoding.UTF8.GetString(call.Body))}");
            return WebAnswer.Text("");
        });
        // Me builds its picture url for this route.
        web.Get("/test-network/pictures/{id}", call => PictureOf(call["id"]));
    }

    /// <summary>
    /// Null means that no such token is stored; Owner and SocialLogins.Proved turn that into a
    /// Refusal.
    /// </summary>
    public string? ProfileOf(string? accessToken) =>
        db.One<string>($"SELECT profile FROM test_access WHERE hash = {Luck.HashOf(accessToken ?? "")}");

    public string? NameOf(string profile) => db.One<string>($"SELECT name FROM test_profiles WHERE id = {profile}");

    private static byte[] HashOf(string password, string salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, Encoding.UTF8.GetBytes(salt), HashRounds, HashAlgorithmName.SHA512, 32);

    private static Entry Read(byte[] body)
    {
        try
        {
            // A body of JSON null deserializes to null without an error, so it is thrown into the
            // same catch as malformed text.
            return JsonSerializer.Deserialize<Entry>(body) ?? throw new JsonException();
        }
        catch (JsonException)
        {
            throw new Refusal("This is no login");
        }
    }

    private string Owner(WebCall call) => ProfileOf(Encoding.UTF8.GetString(call.Body)) ?? throw new Refusal("The access token is unknown");

    /// <summary>A new name makes a profile; a known one wants its password. To hash one takes a tenth of a second.</summary>
    private WebAnswer Enter(Entry entry, string? address)
    {
        // The name is trimmed first, so spaces alone count as empty, and every later step uses the
        // trimmed name. A picture may be missing, but one that is sent must have a size that Jpeg
        // can read.
        if (entry.Name?.Trim() is not { Length: > 0 and <= LongestName } name || name.Any(char.IsControl)
            || entry.Password is not { Length: > 0 and <= LongestPassword } password
            || (entry.Picture is { } picture && (picture.Length > MostPictureBytes || Jpeg.SizeOf(picture) is null)))
        {
            throw new Refusal("Name, password or picture don't fit");
        }
        // Counted per address and name, before the look-up, so tries at new names count too. Small
        // letters keep "Ann" and "ANN" on one count.
        if (!quotas.TryUse(Limits.Passwords, $"{address} {name.ToLowerInvariant()}")) return WebAnswer.Text("Too many passwords.", 429);
        // The pattern matches only if Find returned a row; otherwise the name is new and the code
        // below makes a profile.
        if (Find(name) is var (id, salt, known))
        {
            // The first function does the slow hashing and the second gets its result. The
            // comparison takes the same time wherever the hashes differ.
            return WebAnswer.After(
                () => CryptographicOperations.FixedTimeEquals(known, HashOf(password, salt)),
                isRight => isRight ? LetIn(id, entry.Picture) : WebAnswer.Text("Wrong password.", 401));
        }
        // Friends are shown it.
        if (!profiles.IsFit(name)) throw new Refusal("The name isn't allowed");
        string newSalt = luck.NewToken();
        return WebAnswer.After(() => HashOf(password, newSalt), hash =>
        {
            // No row is added if the name was taken while the hash was being made; LetIn must not
            // run then, as newId has no profile.
            string newId = luck.NewId();
            // Somebody may have taken the name meanwhile.
            return db.Run($"INSERT OR IGNORE INTO test_profiles VALUES ({newId}, {name}, {newSalt}, {hash}, NULL)") > 0
                ? LetIn(newId, entry.Picture)
                : WebAnswer.Text("Wrong password.", 401);
        });
    }

    /// <summary>
    /// The column's NOCASE makes "Ann" and "ann" one profile, but SQLite folds only ASCII letters
    /// this way. The name is unique, so there is one row or none.
    /// </summary>
    private (string Id, string Salt, byte[] Hash)? Find(string name) =>
        db.All<(string, string, byte[])>($"SELECT id, salt, password_hash FROM test_profiles WHERE name = {name}") is [var found] ? found : null;

    private WebAnswer LetIn(string id, byte[]? picture)
    {
        // A login without a picture keeps the earlier one.
        if (picture is not null) db.Run($"UPDATE test_profiles SET picture = {picture} WHERE id = {id}");
        string token = luck.NewToken();
        // Each login adds a row, so a profile can be logged in on several devices at once.
        db.Run($"INSERT INTO test_access VALUES ({Luck.HashOf(token)}, {id})");
        return WebAnswer.Text(token);
    }

    private WebAnswer Me(string id)
    {
        string name = NameOf(id)!;
        // The first name is what stands before the first space: "Ann Lee" gives "Ann", and a name
        // without a space is given whole.
        var me = new JsonObject { ["id"] = id, ["name"] = name, ["first_name"] = name.Split(' ')[0] };
        if (PictureOf(id).Status == 200)
            me["picture"] = new JsonObject { ["data"] = new JsonObject { ["url"] = urls.Web($"/test-network/pictures/{id}") } };
        return WebAnswer.Text(me.ToJsonString());
    }

    /// <summary>
    /// A profile without a picture and an unknown id both give NotFound, and Me then leaves
    /// "picture" out.
    /// </summary>
    private WebAnswer PictureOf(string id) =>
        db.One<byte[]>($"SELECT picture FROM test_profiles WHERE id = {id} AND picture IS NOT NULL") is { } jpeg
            ? WebAnswer.File(jpeg, "image/jpeg")
            : WebAnswer.NotFound;

    /// <summary>
    /// The JSON keys must be written with these capitals, and the picture comes as base64 text.
    /// </summary>
    private sealed record Entry(string? Name, string? Password, byte[]? Picture);
}
