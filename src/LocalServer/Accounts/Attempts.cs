namespace LocalServer;

/// <summary>
/// Counts what a player may do only five times in ten minutes. For codes of ten digits that is enough, however many accounts somebody has: his
/// place pays for twenty guesses in a second, and would need years.
/// </summary>
[StoredAs("Attempts")]
public sealed class Attempts(Database db, ServerClock clock) : Feature
{
    private const int Most = 5;

    private static readonly TimeSpan Span = TimeSpan.FromMinutes(10);

    public override string[] Schema =>
    [
        "CREATE TABLE attempts (user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, kind TEXT NOT NULL, at INTEGER NOT NULL)",
        "CREATE INDEX attempts_by_time ON attempts (at)",
    ];

    public bool AreUsedUp(string userId, string kind)
    {
        db.Run($"DELETE FROM attempts WHERE at <= {clock.Now - Span}");
        return db.One<long>($"SELECT count(*) FROM attempts WHERE user = {userId} AND kind = {kind}") >= Most;
    }

    public void Count(string userId, string kind) => db.Run($"INSERT INTO attempts VALUES ({userId}, {kind}, {clock.Now})");
}
