using System.Text.Json;

namespace LocalServer;

/// <summary>
/// Where players are: at an address, or in a customer's network. Accounts and levels can be had for nothing, addresses can't. So whatever many share
/// is shared out among places, and nobody's accounts keep out anybody else.
/// </summary>
[StoredAs("Places")]
public sealed class Places(Database db, Shelf<PlayRecord> records, ServerClock clock) : Feature
{
    /// <summary>So many of one origin take from the residents no more than anybody else.</summary>
    public const int Household = 2;

    /// <summary>All of it may ask their teacher at once, and nobody's strangers part it.</summary>
    public const int LargestClass = 30;

    /// <summary>Ends their origin.</summary>
    public const string WhoHavePlayed = "+";

    /// <summary>Of all who wait for somebody's answer.</summary>
    private const int MostTold = 200;

    /// <summary>So long others can still block whoever has deleted his account.</summary>
    private static readonly TimeSpan Farewell = TimeSpan.FromDays(3);

    public override string[] Schema =>
    [
        "CREATE TABLE places (user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, place BLOB NOT NULL)",
        "ALTER TABLE places ADD COLUMN network BLOB",
        "ALTER TABLE places DROP COLUMN network",
        // Where his account was made. He can't change that, as he can where he is.
        "ALTER TABLE places ADD COLUMN born BLOB; UPDATE places SET born = place",
        """
        CREATE TABLE places_of_gone (who BLOB PRIMARY KEY, place BLOB NOT NULL, has_played INTEGER NOT NULL, at INTEGER NOT NULL);
        CREATE INDEX places_of_gone_by_time ON places_of_gone (at);
        """,
    ];

    /// <summary>A name for where he was last; null for a resident.</summary>
    public string? Of(string userId) => db.One<string>($"SELECT hex(place) FROM places WHERE user = {userId}");

    /// <summary>
    /// The same for where his account was made, even if it has just ended: whoever has let others down from there doesn't shed that with it, or by a
    /// walk with his phone.
    /// </summary>
    public string? FirstOf(string userId) => db.One<string>($"""
        SELECT hex(born) FROM places WHERE user = {userId}
        UNION ALL SELECT hex(place) FROM places_of_gone WHERE who = {Luck.HashOf(userId)}
        """);

    /// <summary>
    /// Those with whom he has his part of what many share: all newcomers of his place, or all there who have played. Whatever came from them is stored
    /// with it, for accounts can go elsewhere afterwards.
    /// </summary>
    public string? OriginOf(string userId) =>
        Of(userId) is { } place ? records.Of(userId).IsOfRegular() ? place + WhoHavePlayed : place : null;

    /// <summary>
    /// The one rule of all lists that fill. Who is there stays, whoever comes. Of one origin no more come in than leave as many seats to others; but a
    /// list grows for the first of each, and until all who are there, and one more, have equal parts.
    /// </summary>
    /// <param name="present">The origins of those who are there.</param>
    public bool HaveRoomFor(string userId, List<string?> present, int room)
    {
        int own = OriginOf(userId) is { } origin ? present.Count(other => other == origin) : 0;
        return own == 0 || own < Math.Max(room - present.Count, room / (present.Distinct().Count() + 1));
    }

    /// <summary>
    /// A list grows for the first of each origin, so thousands of addresses make one that no answer can hold. Then nobody hides all others from whoever
    /// is asked: who came first, who came last, who has really played and who hasn't have equal parts, and in the last two the origins take turns. The
    /// rest comes as he answers.
    /// </summary>
    /// <param name="waiting">In the order in which they came.</param>
    public static List<T> Told<T>(List<T> waiting, Func<T, string?> originOf)
    {
        if (waiting.Count <= MostTold) return waiting;
        int[][] parts = [[.. Enumerable.Range(0, waiting.Count)], [.. Enumerable.Range(0, waiting.Count).Reverse()], InTurns(true), InTurns(false)];
        HashSet<int> told = [];
        for (int i = 0; told.Count < MostTold; i++) told.UnionWith(parts.Where(part => i < part.Length).Select(part => part[i]));
        return [.. told.Order().Select(i => waiting[i])];

        int[] InTurns(bool havePlayed) =>
        [
            .. Enumerable.Range(0, waiting.Count)
                .GroupBy(i => originOf(waiting[i])).Where(group => (group.Key?.EndsWith(WhoHavePlayed) != false) == havePlayed)
                .SelectMany(group => group.Index()).OrderBy(one => one).Select(one => one.Item),
        ];
    }

    /// <summary>How many of these are where he is.</summary>
    public int CountWith(string userId, IEnumerable<string> userIds) => db.One<int>($"""
        SELECT count(*) FROM json_each({JsonSerializer.Serialize(userIds)}) JOIN places ON user = value
        WHERE place = (SELECT place FROM places WHERE user = {userId})
        """);

    /// <summary>
    /// How many of these are where he is, or have their accounts from where his was made: whoever has taken something here still has it when he walks on
    /// with his phone.
    /// </summary>
    public int CountAkin(string userId, IEnumerable<string> userIds) => db.One<int>($"""
        SELECT count(*) FROM json_each({JsonSerializer.Serialize(userIds)}) JOIN places AS other ON other.user = value JOIN places AS own
        WHERE own.user = {userId} AND (own.place = other.place OR own.born = other.born)
        """);

    public override void SignedIn(Session session)
    {
        db.Run($"DELETE FROM places_of_gone WHERE at < {clock.Now - Farewell}");
        if (session.Place is null) return;
        byte[] place = Luck.HashOf(session.Place);
        db.Run($"INSERT INTO places VALUES ({session.UserId}, {place}, {place}) ON CONFLICT DO UPDATE SET place = excluded.place");
    }

    /// <summary>Accounts are free: whoever does harm and is gone may be back with the next one. Only who knows his id can ask for him.</summary>
    public override void Forget(string userId) => db.Run($"""
        INSERT OR REPLACE INTO places_of_gone
        SELECT {Luck.HashOf(userId)}, born, {records.Of(userId).IsOfRegular()}, {clock.Now} FROM places WHERE user = {userId}
        """);
}
