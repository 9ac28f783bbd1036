using System.Text.Json;
using DataMainServer.ClubService;
using WireRecords;

namespace LocalServer;

/// <summary>Who is whose friend, and who has blocked whom. A friendship has two rows, one from each side.</summary>
[StoredAs("Friendships")]
public sealed class Friendships(Database db, Places places, Encounters encounters, Shelf<PlayRecord> records, ServerClock clock) : Feature
{
    public const int MostFriends = 200;

    /// <summary>So many of one place whom somebody has blocked may all be one person, who comes back with the next account.</summary>
    private const int SeveralOfPlace = 3, LatelyBlocked = 20;

    private static readonly TimeSpan Forgotten = TimeSpan.FromDays(30);

    public override string[] Schema =>
    [
        """
        CREATE TABLE friendships (
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, friend TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            since INTEGER NOT NULL, PRIMARY KEY (user, friend));
        CREATE INDEX friendships_by_friend ON friendships (friend);
        """,
        """
        CREATE TABLE blocks (
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, blocked TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            PRIMARY KEY (user, blocked));
        CREATE INDEX blocks_by_blocked ON blocks (blocked);
        """,
        """
        ALTER TABLE friendships ADD COLUMN origin TEXT;
        ALTER TABLE blocks ADD COLUMN place BLOB;
        """,
        """
        ALTER TABLE blocks ADD COLUMN name TEXT;
        UPDATE blocks SET name = (SELECT name FROM accounts WHERE id = blocked);
        """,
        "ALTER TABLE blocks ADD COLUMN has_played INTEGER NOT NULL DEFAULT 0",
        """
        CREATE TABLE blocked_and_gone (
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, place BLOB NOT NULL, has_played INTEGER NOT NULL, at INTEGER NOT NULL);
        CREATE INDEX blocked_and_gone_by_user ON blocked_and_gone (user);
        """,
        "ALTER TABLE blocks ADD COLUMN at INTEGER NOT NULL DEFAULT 0",
    ];

    /// <summary>The two have become friends. The second has had the last word.</summary>
    public event Action<string, string>? Began;

    /// <summary>The first has removed or blocked the second, or has deleted his account.</summary>
    public event Action<string, string>? Ended;

    /// <summary>The first has blocked the second. Their friendship has ended by then.</summary>
    public event Action<string, string>? Barred;

    public bool AreFriends(string? userId, string? otherId) =>
        db.Any($"SELECT 1 FROM friendships WHERE user = {userId} AND friend = {otherId}");

    /// <summary>First those whom he has known by their present name for longest.</summary>
    public List<string> Of(string userId) => db.All<string>($"SELECT friend FROM friendships WHERE user = {userId} ORDER BY rowid");

    public bool HasBlocked(string? userId, string? otherId) =>
        db.Any($"SELECT 1 FROM blocks WHERE user = {userId} AND blocked = {otherId}");

    /// <summary>One of them has blocked the other.</summary>
    public bool AreBarred(string? userId, string? otherId) => HasBlocked(userId, otherId) || HasBlocked(otherId, userId);

    /// <inheritdoc cref="ShunnedBy"/>
    public bool Shuns(string userId, string? otherId, bool isFellow = false) =>
        otherId is not null && ShunnedBy(userId, [otherId], isFellow).Count > 0;

    /// <summary>
    /// He has blocked him, or lately several of his place. That keeps away words and requests that come to him unasked, and nothing else. Who has
    /// played there pays only for others who have, and not if the two have met in a game today.
    /// </summary>
    /// <param name="areFellows">
    /// They speak to his whole club. Nobody is silent there for what others have done who was a member before, or whom people have let in: residents
    /// let in everybody.
    /// </param>
    public List<string> ShunnedBy(string userId, List<string> others, bool areFellows = false) =>
        !db.Any($"SELECT 1 FROM blocks WHERE user = {userId} UNION ALL SELECT 1 FROM blocked_and_gone WHERE user = {userId}") ? []
        : db.All<(string Id, bool IsBlocked, int Players)>($"""
            WITH
                latest AS (
                    SELECT * FROM (
                        SELECT ifnull(blocks.place, places.place) AS place, has_played, at FROM blocks JOIN places ON places.user = blocked
                        WHERE blocks.user = {userId} ORDER BY blocks.rowid DESC LIMIT {LatelyBlocked})
                    UNION ALL SELECT place, has_played, at FROM blocked_and_gone WHERE user = {userId} AND at > {clock.Now - Forgotten}),
                shunned AS (
                    SELECT place, sum(has_played) AS players, max(at) AS since FROM latest GROUP BY place HAVING count(*) >= {SeveralOfPlace}),
                own AS (
                    SELECT id, entry = {MemberAquireMethod.RequestInvitation} AND founded_from IS NOT NULL AS is_guarded
                    FROM club_members JOIN clubs ON id = club WHERE user = {userId} AND {areFellows})
            SELECT value, value IN (SELECT blocked FROM blocks WHERE user = {userId}) AS is_blocked, ifnull(players, 0)
            FROM json_each({JsonSerializer.Serialize(others)}) LEFT JOIN places ON user = value LEFT JOIN shunned USING (place)
            WHERE value <> {userId}
                AND (is_blocked OR (players IS NOT NULL AND value NOT IN (
                    SELECT friend FROM friendships WHERE user = {userId}
                    UNION ALL SELECT user FROM own JOIN club_members ON club = id WHERE joined_at < since OR is_guarded)))
            """).FindAll(other => other.IsBlocked || !records.Of(other.Id).IsOfRegular()
                || (other.Players >= SeveralOfPlace && !encounters.HavePlayedToday(userId, other.Id)))
            .ConvertAll(other => other.Id);

    public List<string> BlockedBy(string userId) => db.All<string>($"SELECT blocked FROM blocks WHERE user = {userId} ORDER BY rowid");

    /// <summary>With the names by which he knew them: theirs of today would speak to him there.</summary>
    public List<(string Id, string Name)> BlockedByName(string userId) =>
        db.All<(string, string)>($"SELECT blocked, name FROM blocks WHERE user = {userId} ORDER BY rowid");

    /// <summary>They are two, not yet friends, not barred, and each has room for one more.</summary>
    public bool CanBegin(string userId, string otherId) =>
        userId != otherId && !AreFriends(userId, otherId) && !AreBarred(userId, otherId) && HasRoomFor(userId, otherId) && HasRoomFor(otherId, userId);

    /// <summary>False unless it <see cref="CanBegin"/>. Nobody is told: <see cref="FriendNews.Introduce"/> does that.</summary>
    public bool Begin(string userId, string otherId)
    {
        if (!CanBegin(userId, otherId)) return false;
        db.Run($"""
            INSERT INTO friendships VALUES
                ({userId}, {otherId}, {clock.Now}, {places.OriginOf(otherId)}), ({otherId}, {userId}, {clock.Now}, {places.OriginOf(userId)})
            """);
        Began?.Invoke(userId, otherId);
        return true;
    }

    /// <summary>False when they were no friends.</summary>
    public bool End(string userId, string otherId)
    {
        if (Delete(userId, otherId) == 0) return false;
        Ended?.Invoke(userId, otherId);
        return true;
    }

    public void Block(string userId, string otherId)
    {
        db.Run($"""
            INSERT OR IGNORE INTO blocks
            SELECT {userId}, id, place, name, {records.Of(otherId).IsOfRegular()}, {clock.Now}
            FROM accounts LEFT JOIN places ON places.user = id WHERE id = {otherId}
            """);
        End(userId, otherId);
        Barred?.Invoke(userId, otherId);
    }

    public void Unblock(string userId, string? otherId) => db.Run($"DELETE FROM blocks WHERE user = {userId} AND blocked = {otherId}");

    public override void AccountChanged(Account before, Account after)
    {
        if (!PlainLetters.AreAlike(before.Name, after.Name))
            db.Run($"INSERT OR REPLACE INTO friendships SELECT * FROM friendships WHERE friend = {after.Id}");
    }

    /// <summary>Who has been blocked, and deletes his account for the next one, still counts as one of his place for a while.</summary>
    public override void Forget(string userId)
    {
        Of(userId).ForEach(friend => End(userId, friend));
        db.Run($"DELETE FROM blocked_and_gone WHERE at < {clock.Now - Forgotten}");
        db.Run($"""
            INSERT INTO blocked_and_gone
            SELECT blocks.user, ifnull(blocks.place, places.place), has_played, at FROM blocks JOIN places ON places.user = blocked
            WHERE blocked = {userId}
            """);
    }

    private int Delete(string userId, string otherId) =>
        db.Run($"DELETE FROM friendships WHERE (user, friend) IN (VALUES ({userId}, {otherId}), ({otherId}, {userId}))");

    private int CountOf(string userId) => db.One<int>($"SELECT count(*) FROM friendships WHERE user = {userId}");

    private bool HasRoomFor(string userId, string newcomerId) =>
        !db.Any($"SELECT 1 FROM accounts WHERE id = {userId} AND is_resident") ? CountOf(userId) < MostFriends
            // They take nearly everybody. Who hasn't come for long keeps his friend, and nobody else from making one.
            : places.HaveRoomFor(newcomerId, db.All<string?>($"""
                SELECT origin FROM friendships JOIN accounts ON id = friend WHERE user = {userId} AND last_seen_at > {clock.Now - Forgotten}
                """), MostFriends);
}
