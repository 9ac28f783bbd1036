using DataMainServer.ClubService;
using WireRecords;

namespace LocalServer;

/// <summary>Who is whose friend, and who has blocked whom. A friendship has two rows, one from each side.</summary>
[StoredAs("Friendships")]
public sealed class Friendships(Database db, Places places, Shelf<PlayRecord> records, ServerClock clock) : Feature
{
    public const int MostFriends = 200;

    /// <summary>Of one player. Then one of them goes. Those who have deleted their accounts are as many besides.</summary>
    private const int MostBlocked = 300, MostOfNewcomer = 30;

    /// <summary>Those that he has borne for longest.</summary>
    private const int MostFormerNames = 10;

    private const int ForgottenAtOnce = 1000, RememberedAtOnce = 250, OwnForgottenAtOnce = 100;

    /// <summary>So many of one place whom somebody has blocked may all be one person, who comes back with the next account.</summary>
    private const int SeveralOfPlace = 3;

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
        """
        UPDATE blocks SET place = (SELECT places.place FROM places WHERE places.user = blocked) WHERE place IS NULL;
        UPDATE blocks SET at = (unixepoch() + 62135596800) * 10000000 WHERE at = 0;
        CREATE INDEX blocks_by_place ON blocks (user, place, at);
        DROP INDEX blocked_and_gone_by_user;
        CREATE INDEX blocked_and_gone_by_place ON blocked_and_gone (user, place, at);
        """,
        "CREATE INDEX blocked_and_gone_by_time ON blocked_and_gone (at)",
        """
        ALTER TABLE blocked_and_gone ADD COLUMN who BLOB;
        CREATE UNIQUE INDEX blocked_and_gone_by_person ON blocked_and_gone (user, who);
        """,
        // Once a new name moved the friend to the end of each of his friends' rows.
        """
        CREATE TABLE renamings (user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, at INTEGER NOT NULL);
        INSERT INTO renamings
        SELECT friend, max(latest)
        FROM (SELECT friend, since, max(since) OVER (PARTITION BY user ORDER BY rowid) AS latest FROM friendships)
        WHERE latest > since GROUP BY friend;
        """,
        """
        ALTER TABLE renamings ADD COLUMN name TEXT;
        CREATE TABLE former_names (
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, name TEXT NOT NULL, taken INTEGER NOT NULL, until INTEGER NOT NULL);
        CREATE INDEX former_names_by_user ON former_names (user, name);
        """,
    ];

    /// <summary>The two have become friends. The second has had the last word.</summary>
    public event Action<string, string>? Began;

    /// <summary>The first has removed or blocked the second, or has deleted his account.</summary>
    public event Action<string, string>? Ended;

    /// <summary>The first has blocked the second. Their friendship has ended by then.</summary>
    public event Action<string, string>? Barred;

    public bool AreFriends(string? userId, string? otherId) =>
        db.Any($"SELECT 1 FROM friendships WHERE user = {userId} AND friend = {otherId}");

    /// <summary>
    /// First those whom he has known by their present name for longest. Who comes back to it has kept it, if she had borne it for most of the time: else
    /// whoever takes it meanwhile would pass for her.
    /// </summary>
    public List<string> Of(string userId) => db.All<string>($"""
        SELECT friend FROM friendships LEFT JOIN renamings ON renamings.user = friend
        WHERE friendships.user = {userId} ORDER BY ifnull((
            SELECT min(max(since, taken)) AS known FROM former_names
            WHERE former_names.user = friend AND former_names.name = renamings.name AND until > since
            HAVING 2 * sum(until - max(since, taken)) > at - known), max(since, ifnull(at, 0))), friendships.rowid
        """);

    public bool HasBlocked(string? userId, string? otherId) =>
        db.Any($"SELECT 1 FROM blocks WHERE user = {userId} AND blocked = {otherId}");

    /// <summary>By anybody.</summary>
    public bool IsBlocked(string userId) => db.Any($"SELECT 1 FROM blocks WHERE blocked = {userId}");

    /// <summary>One of them has blocked the other.</summary>
    public bool AreBarred(string? userId, string? otherId) => HasBlocked(userId, otherId) || HasBlocked(otherId, userId);

    /// <summary>
    /// He has blocked him, or several of his place. That keeps away what comes to him, or is shown to him, unasked, and nothing else. Who has played
    /// there pays only for others who have, and not if the two have met in a game today.
    /// </summary>
    /// <param name="isFellow">
    /// He speaks to their whole club. Nobody is silent there for what others have done who has really played, who was a member before, or whom people
    /// have let in: residents let in everybody. And its leader hears all, whom he can send away.
    /// </param>
    public bool Shuns(string userId, string? otherId, bool isFellow = false)
    {
        if (HasBlocked(userId, otherId)) return true;
        if (otherId is null || otherId == userId) return false;
        if (WhenSeveral(userId, otherId) is not { } since || AreFriends(userId, otherId)) return false;
        if (records.Of(otherId).IsOfRegular())
            return !isFellow && WhenSeveral(userId, otherId, havePlayed: true) is not null;
        return !isFellow || !db.Any($"""
            SELECT 1 FROM club_members AS own JOIN club_members AS his USING (club) JOIN clubs ON id = club
            WHERE own.user = {userId} AND his.user = {otherId} AND (
                own.rank = {ClubMemberRank.Leader} OR his.joined_at < {since}
                OR (his.entry = {MemberAquireMethod.RequestInvitation} AND founded_from IS NOT NULL))
            """);
    }

    /// <summary>He may <see cref="Shuns">shun</see> others than those whom he has blocked.</summary>
    public bool ShunsPlaces(string userId) => db.Any($"""
        SELECT 1 FROM (
            SELECT place FROM blocks WHERE user = {userId}
            UNION ALL SELECT place FROM blocked_and_gone WHERE user = {userId} AND at > {clock.Now - Forgotten})
        GROUP BY place HAVING count(*) >= {SeveralOfPlace}
        """);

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

    /// <summary>Also one who has just deleted his account, and so was out of reach before anybody could do it.</summary>
    public void Block(string userId, string otherId)
    {
        int most = records.Of(userId).IsOfRegular() ? MostBlocked : MostOfNewcomer;
        db.Run($"""
            INSERT OR IGNORE INTO blocks
            SELECT {userId}, id, born, name, {records.Of(otherId).IsOfRegular()}, {clock.Now}
            FROM accounts LEFT JOIN places ON places.user = id WHERE id = {otherId}
            """);
        db.Run($"""
            INSERT OR IGNORE INTO blocked_and_gone
            SELECT {userId}, place, has_played, {clock.Now}, who FROM places_of_gone WHERE who = {Luck.HashOf(otherId)}
            """);
        db.Run($"""
            DELETE FROM blocked_and_gone WHERE rowid IN (
                SELECT rowid FROM blocked_and_gone WHERE user = {userId} ORDER BY at DESC LIMIT -1 OFFSET {most})
            """);
        if (BlockedBy(userId).Count > most) Unblock(userId, LeastMissed(userId, otherId));
        End(userId, otherId);
        Barred?.Invoke(userId, otherId);
    }

    /// <summary>
    /// Throwaway accounts push out each other: if the oldest went, whoever was blocked could have himself forgotten by sending some. Those who have really
    /// played stay, and then those of whose place there are fewest.
    /// </summary>
    private string LeastMissed(string userId, string latest) => db.One<string>($"""
        SELECT blocked FROM (SELECT rowid AS number, *, count(*) OVER (PARTITION BY place) AS of_place FROM blocks WHERE user = {userId})
        WHERE blocked <> {latest} ORDER BY has_played, of_place DESC, number LIMIT 1
        """)!;

    public void Unblock(string userId, string otherId)
    {
        db.Run($"DELETE FROM blocks WHERE user = {userId} AND blocked = {otherId}");
        db.Run($"DELETE FROM blocked_and_gone WHERE user = {userId} AND who = {Luck.HashOf(otherId)}");
    }

    public override void AccountChanged(Account before, Account after)
    {
        var (former, name) = (PlainLetters.LettersOf(before.Name), PlainLetters.LettersOf(after.Name));
        if (former == name) return;
        db.Run($"""
            INSERT INTO former_names
            SELECT id, {former}, ifnull(at, created_at), {clock.Now} FROM accounts LEFT JOIN renamings ON user = id WHERE id = {after.Id}
            """);
        db.Run($"""
            DELETE FROM former_names WHERE rowid IN (
                SELECT rowid FROM former_names WHERE user = {after.Id} ORDER BY until - taken DESC LIMIT -1 OFFSET {MostFormerNames})
            """);
        db.Run($"INSERT OR REPLACE INTO renamings VALUES ({after.Id}, {clock.Now}, {name})");
    }

    public override bool ForgetSome(string userId)
    {
        // His own lie all over the database: with all of them at once, megabytes would be written.
        if (db.Run($"""
            DELETE FROM blocked_and_gone WHERE rowid IN (SELECT rowid FROM blocked_and_gone WHERE user = {userId} LIMIT {OwnForgottenAtOnce})
            """) == OwnForgottenAtOnce) return true;
        if (db.Run($"""
            DELETE FROM blocks WHERE rowid IN (SELECT rowid FROM blocks WHERE user = {userId} LIMIT {OwnForgottenAtOnce})
            """) == OwnForgottenAtOnce) return true;
        long next = db.One<long>($"SELECT rowid FROM blocks WHERE blocked = {userId} ORDER BY rowid LIMIT 1 OFFSET {RememberedAtOnce}");
        if (next == 0) return false;
        RememberBlocks(userId, next);
        db.Run($"DELETE FROM blocks WHERE blocked = {userId} AND rowid < {next}");
        return true;
    }

    public override void Forget(string userId)
    {
        Of(userId).ForEach(friend => End(userId, friend));
        db.Run($"""
            DELETE FROM blocked_and_gone WHERE rowid IN (
                SELECT rowid FROM blocked_and_gone WHERE at < {clock.Now - Forgotten} LIMIT {ForgottenAtOnce})
            """);
        RememberBlocks(userId, before: long.MaxValue);
    }

    /// <summary>Who has been blocked, and deletes his account for the next one, still counts as one of his place for a while.</summary>
    private void RememberBlocks(string userId, long before) => db.Run($"""
        INSERT OR REPLACE INTO blocked_and_gone
        SELECT user, place, has_played, at, {Luck.HashOf(userId)} FROM blocks
        WHERE blocked = {userId} AND place IS NOT NULL AND rowid < {before}
        """);

    /// <summary>When he had blocked several of the other's place, however many more by now.</summary>
    private DateTime? WhenSeveral(string userId, string otherId, bool havePlayed = false) => db.All<DateTime>($"""
        SELECT at FROM (
            SELECT place, has_played, at FROM blocks WHERE user = {userId}
            UNION ALL SELECT place, has_played, at FROM blocked_and_gone WHERE user = {userId} AND at > {clock.Now - Forgotten})
        WHERE place = (SELECT born FROM places WHERE user = {otherId}) AND has_played >= {havePlayed}
        ORDER BY at LIMIT 1 OFFSET {SeveralOfPlace - 1}
        """) is [var time] ? time : null;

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
