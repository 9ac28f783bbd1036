namespace LocalServer;

/// <summary>Who is whose friend. A friendship has two rows, one from each side.</summary>
public sealed class Friendships(Database db, ServerClock clock) : Feature, IFriendKeeper
{
    public override string[] Schema =>
    [
        """
        CREATE TABLE friendships (
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, friend TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            since INTEGER NOT NULL, PRIMARY KEY (user, friend));
        CREATE INDEX friendships_by_friend ON friendships (friend);
        """,
    ];

    public bool AreFriends(string userId, string otherId) =>
        db.One<string>($"SELECT friend FROM friendships WHERE user = {userId} AND friend = {otherId}") is not null;

    /// <summary>False when they are friends already, or one and the same.</summary>
    public bool Begin(string userId, string otherId) => userId != otherId
        && db.Run($"INSERT OR IGNORE INTO friendships VALUES ({userId}, {otherId}, {clock.Now}), ({otherId}, {userId}, {clock.Now})") > 0;
}
