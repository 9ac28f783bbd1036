using System.Text.Json;

namespace LocalServer;

/// <summary>
/// From where each player came last: an address, or a customer's network. Accounts and levels can be had for nothing, addresses can't. So where
/// there isn't room for all, it is shared out among places, and nobody's accounts keep out anybody else.
/// </summary>
[StoredAs("Places")]
public sealed class Places(Database db) : Feature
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
    /// Who is there stays, whoever comes. So of one place no more are let in than leave as many seats to others.
    /// </summary>
    public bool HaveRoomFor(string userId, List<string> present, int room) => CountWith(userId, present) < room - present.Count;

    public override void SignedIn(Session session)
    {
        if (session.Place is null) return;
        byte[] place = Luck.HashOf(session.Place);
        db.Run($"INSERT OR REPLACE INTO places VALUES ({session.UserId}, {place}, {place})");
    }
}
