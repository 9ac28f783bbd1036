using WireRecords;

namespace LocalServer;

/// <summary>
/// Keeps the last answer to each kind of request by which a player opens something, so that a client whose connection was lost before the answer can ask
/// again. Its repeat has no key. It is known by three things: the client has just signed in, the request is the same, and the ticket for it is spent.
/// </summary>
[StoredAs("LastAnswers")]
public sealed class LastAnswers(Database db) : Feature
{
    /// <summary>The kinds of answers that each player has had since he signed in.</summary>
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

    /// <summary>The answer to the same request before, if it may have been lost; else null.</summary>
    public T? Lost<T>(string userId, TBase request) where T : TBase =>
        told.Add((userId, typeof(T).Name)) ? To<T>(userId, request) : default;

    /// <summary>The answer to the last request of this kind, if that was the same; else null.</summary>
    public T? To<T>(string userId, TBase request) where T : TBase => db.One<T>(
        $"SELECT answer FROM last_answers WHERE user = {userId} AND kind = {typeof(T).Name} AND request = {request}");

    public override void SignedOut(Session session, string userId) => told.RemoveWhere(one => one.UserId == userId);
}
