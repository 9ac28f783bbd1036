using System.Text.Json;

namespace LocalServer;

/// <summary>
/// From where each player came last: an address, or a customer's network. Accounts and levels can be had for nothing, addresses can't. So where
/// there isn't room for all, it is shared out among places, and nobody's accounts keep out anybody else.
/// </summary>
[StoredAs("Places")]
public sealed class Places(Database db, Shelf<PlayRecord> records) : Feature
{
    /// <summary>So many of one network take from the residents no more than anybody else.</summary>
    public const int Household = 2;

    public override string[] Schema =>
    [
        "CREATE TABLE places (user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, place BLOB NOT NULL)",
        // Once a place could be a part of a network. Now the two are the same.
        "ALTER TABLE places ADD COLUMN network BLOB",
    ];

    /// <summary>A name for it; null for a resident.</summary>
    public string? Of(string userId) => db.One<string>($"SELECT hex(place) FROM places WHERE user = {userId}");

    /// <summary>How many of these come from the same place as he.</summary>
    public int CountWith(string userId, IEnumerable<string> userIds) => db.One<int>($"""
        SELECT count(*) FROM json_each({JsonSerializer.Serialize(userIds)}) JOIN places ON user = value
        WHERE place = (SELECT place FROM places WHERE user = {userId})
        """);

    /// <summary>
    /// The first of each network are let in before the second of any, and there who has played before who hasn't. To be asked when one more wants
    /// to come: he is compared with all others.
    /// </summary>
    /// <param name="userIds">In the order in which they came: nobody makes room for a later one of his place who hasn't played more.</param>
    /// <returns>Those for whom there is no room.</returns>
    public List<string> BeyondRoom(List<string> userIds, int room)
    {
        if (userIds.Count <= room) return [];
        var regularsFirst = userIds.OrderByDescending(userId => records.Of(userId).IsOfRegular());
        return db.All<string>($"""
            SELECT value FROM json_each({JsonSerializer.Serialize(regularsFirst)}) LEFT JOIN places ON user = value
            ORDER BY row_number() OVER (PARTITION BY coalesce(network, value) ORDER BY key), key LIMIT -1 OFFSET {room}
            """);
    }

    public override void SignedIn(Session session)
    {
        if (session.Place is null) return;
        byte[] place = Luck.HashOf(session.Place);
        db.Run($"INSERT OR REPLACE INTO places VALUES ({session.UserId}, {place}, {place})");
    }
}
