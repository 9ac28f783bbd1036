using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>A make-believe social network, for trying the social login: profiles with a name, a password and a picture.</summary>
[StoredAs("TestNetwork")]
public sealed class TestNetwork(Database db, Addresses addresses, ServerClock clock, Random luck, Quotas quotas, Profiles profiles) : Feature
{
    private const int LongestName = 40, LongestPassword = 128, FewestLetters = 12, MostPictureBytes = 200 * 1024, HashRounds = 210_000,
        MostEntryBytes = 3 * MostPictureBytes / 2, MostGuesses = 5, MostGuessesOfAll = 10, MostLogins = 20, MostUnused = 1000;

    private static readonly TimeSpan Pause = TimeSpan.FromMinutes(10), GuessesCount = TimeSpan.FromDays(1);

    public override string[] Schema =>
    [
        """
        CREATE TABLE test_profiles (
            id TEXT PRIMARY KEY, name TEXT NOT NULL UNIQUE COLLATE NOCASE, salt TEXT NOT NULL, password_hash BLOB NOT NULL, picture BLOB);
        CREATE TABLE test_access (hash BLOB PRIMARY KEY, profile TEXT NOT NULL REFERENCES test_profiles ON DELETE CASCADE);
        """,
        "CREATE TABLE test_guesses (profile TEXT NOT NULL REFERENCES test_profiles ON DELETE CASCADE, at INTEGER NOT NULL)",
        "ALTER TABLE test_guesses ADD COLUMN place TEXT",
    ];

    /// <summary>With the access token of that login.</summary>
    public event Action<string>? LoggedOut;

    /// <summary>Secrets travel in the body: addresses end up in logs.</summary>
    public override void Serve(WebRoutes web)
    {
        web.Post("/test-network/enter", call => Enter(Read(call.Body), call.Place));
        web.Post("/test-network/me", call => Me(Owner(call)));
        web.Post("/test-network/me/picture", call => PictureOf(Owner(call)));
        web.Post("/test-network/leave", call =>
        {
            string accessToken = Encoding.UTF8.GetString(call.Body);
            db.Run($"DELETE FROM test_access WHERE hash = {Luck.HashOf(accessToken)}");
            LoggedOut?.Invoke(accessToken);
            return WebAnswer.Text("");
        });
        web.Get("/test-network/pictures/{id}", call => PictureOf(call["id"]));
    }

    public string? ProfileOf(string? accessToken) =>
        db.One<string>($"SELECT profile FROM test_access WHERE hash = {Luck.HashOf(accessToken ?? "")}");

    public string? NameOf(string profile) => db.One<string>($"SELECT name FROM test_profiles WHERE id = {profile}");

    private static byte[] HashOf(string password, string salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, Encoding.UTF8.GetBytes(salt), HashRounds, HashAlgorithmName.SHA512, 32);

    /// <summary>
    /// The commonest passwords are a word with digits, a name, or few letters again and again. So only letters count, without the name, and
    /// each pair of neighbours once. The dialog tells the player this rule and its number.
    /// </summary>
    private static bool IsHardToGuess(string password, string name)
    {
        string letters = string.Concat(LettersOf(password).Split(LettersOf(name)));
        return letters.Zip(letters.Skip(1)).Distinct().Count() >= FewestLetters - 1;
    }

    private static string LettersOf(string text) => string.Concat(text.Where(char.IsLetter)).ToLowerInvariant();

    private static Entry Read(byte[] body)
    {
        try
        {
            return JsonSerializer.Deserialize<Entry>(body) ?? throw new JsonException();
        }
        catch (JsonException)
        {
            throw new Refusal("This is no login");
        }
    }

    private string Owner(WebCall call) => ProfileOf(Encoding.UTF8.GetString(call.Body)) ?? throw new Refusal("The access token is unknown");

    /// <summary>A new name makes a profile; a known one wants its password. To hash one takes a tenth of a second.</summary>
    private WebAnswer Enter(Entry entry, string? place)
    {
        if (entry.Name?.Trim() is not { Length: > 0 and <= LongestName } name || name.Any(char.IsControl)
            || entry.Password is not { Length: > 0 and <= LongestPassword } password
            || (entry.Picture is { } picture && (picture.Length > MostPictureBytes || Jpeg.SizeOf(picture) is null)))
        {
            throw new Refusal("Name, password or picture don't fit");
        }
        var profile = Find(name);
        if (profile is null)
        {
            // Friends and those who shall become some read it.
            if (!profiles.IsFit(name)) throw new Refusal("The name isn't allowed");
            if (quotas.AreUsedUp(Scarce.NewLogin, place)) return WebAnswer.Text("Too many new profiles.", 429);
            if (!IsHardToGuess(password, name)) return WebAnswer.Text("The password is too easy to guess.", 422);
        }
        string owner = profile?.Id ?? name;
        if (quotas.AreUsedUp(Scarce.Password, place, account: owner)) return WebAnswer.Text("Too many passwords.", 429);
        quotas.Use(Scarce.Password, place, account: owner);
        int bytes = entry.Picture?.Length ?? 0;
        if (quotas.AreUsedUp(Scarce.UploadedByte, place, bytes, owner)) return WebAnswer.Text("Too much was uploaded today.", 429);
        quotas.Use(Scarce.UploadedByte, place, bytes, owner);
        if (profile is var (id, salt, known))
        {
            db.Run($"DELETE FROM test_guesses WHERE at <= {clock.Now - GuessesCount}");
            // Of each place, or strangers could lock the owner out. Where many guess, each but his own has its few for the whole day, and no easy one is
            // heard: only earlier profiles have such.
            bool isThronged = db.One<long>($"SELECT count(*) FROM test_guesses WHERE profile = {id}") >= MostGuessesOfAll && !IsHome(id, place);
            var since = clock.Now - (isThronged ? GuessesCount : Pause);
            if ((isThronged && !IsHardToGuess(password, name))
                || db.One<long>($"SELECT count(*) FROM test_guesses WHERE profile = {id} AND place IS {place} AND at > {since}") >= MostGuesses)
                return WebAnswer.Text("Too many wrong passwords.", 429);
            // It is wrong until it has proved right, or many could be tried at once.
            long guess = db.Insert($"INSERT INTO test_guesses VALUES ({id}, {clock.Now}, {place})");
            return WebAnswer.After(() => CryptographicOperations.FixedTimeEquals(known, HashOf(password, salt)), isRight =>
            {
                if (!isRight) return WebAnswer.Text("Wrong password.", 401);
                db.Run($"DELETE FROM test_guesses WHERE rowid = {guess}");
                return LetIn(id, entry.Picture);
            });
        }
        quotas.Use(Scarce.NewLogin, place);
        string newSalt = luck.NewToken();
        return WebAnswer.After(() => HashOf(password, newSalt), hash =>
        {
            db.Run($"""
                DELETE FROM test_profiles WHERE id IN (
                    SELECT id FROM test_profiles WHERE NOT EXISTS (SELECT 1 FROM social_links WHERE profile = id)
                    ORDER BY rowid DESC LIMIT -1 OFFSET {MostUnused})
                """);
            string newId = luck.NewId();
            // Somebody may have taken the name meanwhile.
            return db.Run($"INSERT OR IGNORE INTO test_profiles VALUES ({newId}, {name}, {newSalt}, {hash}, NULL)") > 0
                ? LetIn(newId, entry.Picture)
                : WebAnswer.Text("Wrong password.", 401);
        });
    }

    private (string Id, string Salt, byte[] Hash)? Find(string name) =>
        db.All<(string, string, byte[])>($"SELECT id, salt, password_hash FROM test_profiles WHERE name = {name}") is [var found] ? found : null;

    private bool IsHome(string id, string? place) => place is null || db.One<bool>($"""
        SELECT EXISTS (SELECT 1 FROM social_links JOIN places USING (user) WHERE profile = {id} AND {Luck.HashOf(place)} IN (place, born))
        """);

    private WebAnswer LetIn(string id, byte[]? picture)
    {
        if (picture is not null) db.Run($"UPDATE test_profiles SET picture = {picture} WHERE id = {id}");
        string token = luck.NewToken();
        db.Run($"INSERT INTO test_access VALUES ({Luck.HashOf(token)}, {id})");
        db.Run($"""
            DELETE FROM test_access
            WHERE rowid IN (SELECT rowid FROM test_access WHERE profile = {id} ORDER BY rowid DESC LIMIT -1 OFFSET {MostLogins})
            """);
        return WebAnswer.Text(token);
    }

    private WebAnswer Me(string id)
    {
        string name = NameOf(id)!;
        var me = new JsonObject { ["id"] = id, ["name"] = name, ["first_name"] = name.Split(' ')[0] };
        if (PictureOf(id).Status == 200)
            me["picture"] = new JsonObject { ["data"] = new JsonObject { ["url"] = addresses.Web($"/test-network/pictures/{id}") } };
        return WebAnswer.Text(me.ToJsonString());
    }

    private WebAnswer PictureOf(string id) =>
        db.One<byte[]>($"SELECT picture FROM test_profiles WHERE id = {id} AND picture IS NOT NULL") is { } jpeg
            ? WebAnswer.File(jpeg, "image/jpeg")
            : WebAnswer.NotFound;

    private sealed record Entry(string? Name, string? Password, byte[]? Picture);
}
