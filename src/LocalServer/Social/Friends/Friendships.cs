namespace LocalServer;

/// <summary>Who is whose friend, and who has blocked whom. A friendship has two rows, one from each side.</summary>
[StoredAs("Friendships")]
public sealed class Friendships(Database db, ServerClock clock) : Feature
{
    public const int MostFriends = 200;

    /// <summary>The most players whom one can block. For one more, the earliest is unblocked.</summary>
    private const int MostBlocked = 300;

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
        .. Obsolete.Steps(10),
    ];

    /// <summary>Two players have become friends. The second has agreed to it last.</summary>
    public event Action<string, string>? Began;

    /// <summary>The first has removed or blocked the second, or has deleted his account.</summary>
    public event Action<string, string>? Ended;

    /// <summary>The first has blocked the second. Their friendship has ended by then.</summary>
    public event Action<string, string>? Blocked;

    public bool AreFriends(string? userId, string? otherId) =>
        db.Any($"SELECT 1 FROM friendships WHERE user = {userId} AND friend = {otherId}");

    /// <summary>The oldest friend first.</summary>
    public List<string> Of(string userId) => db.All<string>($"SELECT friend FROM friendships WHERE user = {userId} ORDER BY rowid");

    public bool HasBlocked(string? userId, string? otherId) =>
        db.Any($"SELECT 1 FROM blocks WHERE user = {userId} AND blocked = {otherId}");

    /// <summary>Whether one of the two has blocked the other.</summary>
    public bool IsBlockBetween(string? userId, string? otherId) => HasBlocked(userId, otherId) || HasBlocked(otherId, userId);

    public List<string> BlockedBy(string userId) => db.All<string>($"SELECT blocked FROM blocks WHERE user = {userId} ORDER BY rowid");

    /// <summary>Whether two players can become friends: they aren't yet, neither has blocked the other, and each has room for one more.</summary>
    public bool CanBegin(string userId, string otherId) =>
        userId != otherId && !AreFriends(userId, otherId) && !IsBlockBetween(userId, otherId) && HasRoom(userId) && HasRoom(otherId);

    /// <summary>Makes two players friends if it <see cref="CanBegin"/>. <see cref="FriendNews.Introduce"/> tells them.</summary>
    public bool Begin(string userId, string otherId)
    {
        if (!CanBegin(userId, otherId)) return false;
        db.Run($"INSERT INTO friendships VALUES ({userId}, {otherId}, {clock.Now}), ({otherId}, {userId}, {clock.Now})");
        Began?.Invoke(userId, otherId);
        return true;
    }

    /// <summary>Ends a friendship; false if there was none.</summary>
    public bool End(string userId, string otherId)
    {
        if (db.Run($"DELETE FROM friendships WHERE (user, friend) IN (VALUES ({userId}, {otherId}), ({otherId}, {userId}))") == 0)
            return false;
        Ended?.Invoke(userId, otherId);
        return true;
    }

    public void Block(string userId, string otherId)
    {
        db.Run($"INSERT OR IGNORE INTO blocks VALUES ({userId}, {otherId})");
        db.Run($"""
            DELETE FROM blocks WHERE rowid IN (SELECT rowid FROM blocks WHERE user = {userId} ORDER BY rowid DESC LIMIT -1 OFFSET {MostBlocked})
            """);
        End(userId, otherId);
        Blocked?.Invoke(userId, otherId);
    }

    public void Unblock(string userId, string? otherId) => db.Run($"DELETE FROM blocks WHERE user = {userId} AND blocked = {otherId}");

    public override void Forget(string userId) => Of(userId).ForEach(friend => End(userId, friend));

    private bool HasRoom(string userId) => db.One<int>($"SELECT count(*) FROM friendships WHERE user = {userId}") < MostFriends;
}
