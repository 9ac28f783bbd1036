using WireRecords;

namespace LocalServer;

/// <summary>
/// What each kind of opening has last told a player. Those requests have no key, so a client that repeats one because the answer was
/// lost looks like one that asks too often. But only the former has signed in anew, and asks for what he no longer has a ticket for.
/// </summary>
[StoredAs("LastAnswers")]
public sealed class LastAnswers(Database db) : Feature
{
    /// <summary>Since his sign-in.</summary>
    private readonly HashSet<(string UserId, string Kind)> told = [];

    public override string[] Schema =>
    [
        """
        CREATE TABLE last_answers (
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, kind TEXT NOT NULL, request BLOB NOT NULL, answer BLOB NOT NULL,
            PRIMARY KEY (user, kind));
        """,
    ];

    public T Keep<T>(string userId, TBase request, T answer) where T : TBase
    {
        db.Run($"INSERT OR REPLACE INTO last_answers VALUES ({userId}, {typeof(T).Name}, {request}, {answer})");
        told.Add((userId, typeof(T).Name));
        return answer;
    }

    /// <summary>Null unless the last request of this kind was the same, and its answer may have been lost.</summary>
    public T? Lost<T>(string userId, TBase request) where T : TBase =>
        told.Add((userId, typeof(T).Name)) ? To<T>(userId, request) : default;

    /// <summary>Null unless the last request of this kind was the same.</summary>
    public T? To<T>(string userId, TBase request) where T : TBase => db.One<T>(
        $"SELECT answer FROM last_answers WHERE user = {userId} AND kind = {typeof(T).Name} AND request = {request}");

    public override void SignedOut(Session session, string userId) => told.RemoveWhere(one => one.UserId == userId);
}
