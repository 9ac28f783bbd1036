using System.Text.Json;
using DataMainServer;

namespace LocalServer;

/// <summary>Everybody who plays here, people and residents alike, and the tokens by which people sign in.</summary>
[StoredAs("Accounts")]
public sealed class Accounts(Database db, ServerClock clock, Random luck, Features features, Sessions sessions, Errands errands) : Feature
{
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
        .. Obsolete.Steps(4),
        "CREATE INDEX IF NOT EXISTS accounts_of_residents ON accounts (id) WHERE is_resident",
    ];

    public Account? Find(string? userId) => db.One<Account>($"SELECT * FROM accounts WHERE id = {userId}");

    public Account Get(string userId) => Find(userId) ?? throw new Refusal("There is no such account");

    /// <summary>Reads many at once, in this order. One by one, hundreds of friends would take several times as long.</summary>
    public List<Account> Of(IEnumerable<string> userIds) =>
        db.All<Account>($"SELECT accounts.* FROM json_each({JsonSerializer.Serialize(userIds)}) CROSS JOIN accounts ON accounts.id = value");

    public Account? FindByToken(string? token) => token is null
        ? null
        : db.One<Account>($"SELECT accounts.* FROM tokens JOIN accounts ON id = user WHERE hash = {Luck.HashOf(token)}");

    public List<Account> Residents() => db.All<Account>($"SELECT * FROM accounts WHERE is_resident");

    /// <summary>For every search for an opponent. To read the whole accounts would take ten times as long.</summary>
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

    /// <summary>Makes an account: a guest's, unless <paramref name="becomes"/> changes it.</summary>
    public Account Create(Func<Account, Account>? becomes = null)
    {
        var guest = new Account(luck.NewId(), IsResident: false, clock.Now, $"Guest{luck.Next(1000, 10000)}", LastSeenAt: clock.Now);
        var account = becomes?.Invoke(guest) ?? guest;
        Store(account);
        features.Tell(feature => feature.AccountCreated(account));
        return Get(account.Id);
    }

    /// <summary>Makes one more token that signs in to the account. Only its hash is kept, so it can't be asked for again.</summary>
    public string NewToken(string userId)
    {
        string token = luck.NewToken();
        db.Run($"INSERT INTO tokens VALUES ({Luck.HashOf(token)}, {userId})");
        return token;
    }

    /// <summary>
    /// Changes name, look and the like. Coins and charges go through the <see cref="Ledger"/>, XP through <see cref="Levels"/>.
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

    /// <summary>Deletes the account, with all that any feature has stored of it. Its socket stays open, signed out.</summary>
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
