using System.Text.Json;
using DataMainServer;

namespace LocalServer;

/// <summary>Everybody who plays here, people and residents alike, and the tokens by which people sign in.</summary>
[StoredAs("Accounts")]
public sealed class Accounts(Database db, ServerClock clock, Random luck, Features features, Sessions sessions, Errands errands) : Feature
{
    /// <summary>Of one account: every device has its own, and each login makes one.</summary>
    private const int MostTokens = 100;

    /// <summary>Of those who have been away for long.</summary>
    private const int MostWhoNeverPlayed = 20_000;

    private static readonly TimeSpan TimeToSignIn = TimeSpan.FromDays(7), TimeToComeBack = TimeSpan.FromDays(30);

    public override string[] Schema =>
    [
        """
        CREATE TABLE accounts (
            id TEXT PRIMARY KEY, is_resident INTEGER NOT NULL, created_at INTEGER NOT NULL, name TEXT NOT NULL, avatar_data TEXT,
            picture_url TEXT, country TEXT NOT NULL, language TEXT NOT NULL, level INTEGER NOT NULL, xp INTEGER NOT NULL,
            coins INTEGER NOT NULL CHECK (coins >= 0), max_coins INTEGER NOT NULL, charges INTEGER NOT NULL CHECK (charges >= 0),
            active_dice_id INTEGER NOT NULL, avatar_frame_id INTEGER NOT NULL, last_seen_at INTEGER NOT NULL, consent_at INTEGER);
        CREATE TABLE tokens (hash BLOB PRIMARY KEY, user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE);
        CREATE INDEX tokens_by_user ON tokens (user);
        """,
        "CREATE INDEX accounts_that_never_played ON accounts (last_seen_at) WHERE level = 1 AND xp = 0 AND NOT is_resident",
        "CREATE INDEX accounts_of_residents ON accounts (id) WHERE is_resident",
        """
        DROP INDEX IF EXISTS accounts_that_never_played;
        CREATE INDEX accounts_never_used ON accounts (created_at) WHERE last_seen_at = 0;
        """,
        "CREATE INDEX accounts_that_never_played ON accounts (last_seen_at) WHERE level = 1 AND xp = 0 AND NOT is_resident",
        .. Obsolete.Steps(1),
    ];

    public Account? Find(string? userId) => db.One<Account>($"SELECT * FROM accounts WHERE id = {userId}");

    public Account Get(string userId) => Find(userId) ?? throw new Refusal("There is no such account");

    /// <summary>All at once, in this order. One by one, hundreds of friends would take several times as long.</summary>
    public List<Account> Of(IEnumerable<string> userIds) =>
        db.All<Account>($"SELECT accounts.* FROM json_each({JsonSerializer.Serialize(userIds)}) CROSS JOIN accounts ON accounts.id = value");

    public Account? FindByToken(string? token) => token is null
        ? null
        : db.One<Account>($"SELECT accounts.* FROM tokens JOIN accounts ON id = user WHERE hash = {Luck.HashOf(token)}");

    public List<Account> Residents() => db.All<Account>($"SELECT * FROM accounts WHERE is_resident");

    /// <summary>The whole of each takes ten times as long, and whoever looks for a game asks for all.</summary>
    public List<(string Id, int Level)> LevelsOfResidents() => db.All<(string, int)>($"SELECT id, level FROM accounts WHERE is_resident");

    public UserRep RepOf(string userId) => RepOf(Get(userId));

    public UserRep RepOf(Account account) => RepsOf([account])[0];

    /// <inheritdoc cref="Of"/>
    public List<UserRep> RepsOf(IEnumerable<string> userIds) => RepsOf(Of(userIds));

    public List<UserRep> RepsOf(List<Account> accounts)
    {
        var players = accounts.ConvertAll(account => (Account: account, Rep: new UserRep
        {
            UserId = account.Id,
            Name = account.Name,
            PictureURL = account.PictureUrl,
            AvatarData = account.AvatarData,
            Coins = account.Coins,
            Level = account.Level,
            CountryCode = account.Country,
            ActiveDiceId = account.ActiveDiceId,
            AvatarFrameId = account.AvatarFrameId,
        }));
        features.Tell(feature => feature.Describe(players));
        return players.ConvertAll(player => player.Rep);
    }

    /// <summary>A guest, unless it is made somebody else.</summary>
    public Account Create(Func<Account, Account>? becomes = null)
    {
        var guest = new Account(luck.NewId(), IsResident: false, clock.Now, $"Guest{luck.Next(1000, 10000)}", LastSeenAt: clock.Now);
        var account = becomes?.Invoke(guest) ?? guest;
        Store(account);
        features.Tell(feature => feature.AccountCreated(account));
        return Get(account.Id);
    }

    /// <summary>
    /// A machine can make guests without end. So two are forgotten for each who comes: those to whom nobody ever signed in, and of very many who
    /// never earned a point and have no login whoever has been away longest. Nobody else's account makes room for others.
    /// </summary>
    public override void AccountCreated(Account account)
    {
        if (account.IsResident) return;
        db.All<string>($"SELECT id FROM accounts WHERE last_seen_at = 0 AND created_at < {clock.Now - TimeToSignIn} LIMIT 2").ForEach(Delete);
        db.All<string>($"""
            SELECT id FROM accounts WHERE level = 1 AND xp = 0 AND NOT is_resident AND last_seen_at < {clock.Now - TimeToComeBack}
                AND NOT EXISTS (SELECT 1 FROM emails WHERE user = id) AND NOT EXISTS (SELECT 1 FROM social_links WHERE user = id)
            ORDER BY last_seen_at DESC LIMIT 2 OFFSET {MostWhoNeverPlayed}
            """).ForEach(Delete);
    }

    /// <summary>
    /// One more token that signs in to the account. Only its hash is kept, so it can't be asked for again. Of too many, the one goes that has been used
    /// least lately.
    /// </summary>
    public string NewToken(string userId)
    {
        string token = luck.NewToken();
        db.Run($"INSERT INTO tokens VALUES ({Luck.HashOf(token)}, {userId})");
        db.Run($"""
            DELETE FROM tokens WHERE rowid IN (SELECT rowid FROM tokens WHERE user = {userId} ORDER BY rowid DESC LIMIT -1 OFFSET {MostTokens})
            """);
        return token;
    }

    /// <summary>Somebody has signed in with it. The last that was used has the highest number.</summary>
    public void NoteUse(string token) =>
        db.Run($"UPDATE tokens SET rowid = (SELECT max(rowid) + 1 FROM tokens) WHERE hash = {Luck.HashOf(token)}");

    /// <summary>
    /// For name, look and the like. Coins and charges go through the <see cref="Ledger"/>, XP through <see cref="Levels"/>.
    /// </summary>
    public Account Change(string userId, Func<Account, Account> change)
    {
        var before = Get(userId);
        var after = change(before);
        if (after == before) return after;
        Store(after);
        features.Tell(feature => feature.AccountChanged(before, after));
        return after;
    }

    /// <summary>With all that any feature has of it. Its socket stays open, signed out.</summary>
    public void Delete(string userId)
    {
        if (sessions.Find(userId) is { } session) sessions.SignOut(session);
        // Backwards, so that a feature still finds what it stands on.
        foreach (var feature in features.All.Reverse()) feature.Forget(userId);
        db.Run($"DELETE FROM shelves WHERE owner = {userId}");
        errands.Forget(userId);
        db.Run($"DELETE FROM accounts WHERE id = {userId}");
    }

    private void Store(Account a) => db.Run(
        $"""
        INSERT INTO accounts VALUES (
            {a.Id}, {a.IsResident}, {a.CreatedAt}, {a.Name}, {a.AvatarData}, {a.PictureUrl}, {a.Country}, {a.Language}, {a.Level}, {a.Xp},
            {a.Coins}, {a.MaxCoins}, {a.Charges}, {a.ActiveDiceId}, {a.AvatarFrameId}, {a.LastSeenAt}, {a.ConsentAt})
        ON CONFLICT DO UPDATE SET
            name = excluded.name, avatar_data = excluded.avatar_data, picture_url = excluded.picture_url, country = excluded.country,
            language = excluded.language, level = excluded.level, xp = excluded.xp, coins = excluded.coins, max_coins = excluded.max_coins,
            charges = excluded.charges, active_dice_id = excluded.active_dice_id, avatar_frame_id = excluded.avatar_frame_id,
            last_seen_at = excluded.last_seen_at, consent_at = excluded.consent_at
        """);
}
