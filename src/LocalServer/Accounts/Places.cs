using System.Text.Json;

namespace LocalServer;

/// <summary>
/// From where each player came first, and last: an address, or a customer's network. Accounts and levels can be had for nothing, addresses can't. So
/// where there isn't room for all, it is shared out among places, and nobody's accounts keep out anybody else.
/// </summary>
[StoredAs("Places")]
public sealed class Places(Database db) : Feature
{
    /// <summary>So many of one network take from the residents no more than anybody else.</summary>
    public const int Household = 2;

    /// <summary>How many times as many as there is room for may be there, when they come from so many places.</summary>
    public const int Stretch = 2;

    public override string[] Schema =>
    [
        "CREATE TABLE places (user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, place BLOB NOT NULL)",
        // From where he came first: else many accounts that go from one address to another would count as nobody's at either.
        "ALTER TABLE places ADD COLUMN network BLOB",
    ];

    /// <summary>A name for the last; null for a resident.</summary>
    public string? Of(string userId) => db.One<string>($"SELECT hex(place) FROM places WHERE user = {userId}");

    /// <summary>How many of these have first come from the same place as he.</summary>
    public int CountWith(string userId, IEnumerable<string> userIds) => db.One<int>($"""
        SELECT count(*) FROM json_each({JsonSerializer.Serialize(userIds)}) JOIN places ON user = value
        WHERE network = (SELECT network FROM places WHERE user = {userId})
        """);

    /// <summary>
    /// Who is there stays, whoever comes. So of one place no more are let in than leave as many seats to others, and the first of a place even when
    /// others have taken them all.
    /// </summary>
    public bool HaveRoomFor(string userId, List<string> present, int room) =>
        CountWith(userId, present) is > 0 and var own ? own < room - present.Count : present.Count < room * Stretch;

    public override void SignedIn(Session session)
    {
        if (session.Place is null) return;
        byte[] place = Luck.HashOf(session.Place);
        db.Run($"""
            INSERT INTO places VALUES ({session.UserId}, {place}, {place})
            ON CONFLICT (user) DO UPDATE SET place = excluded.place, network = coalesce(network, excluded.network)
            """);
    }
}
