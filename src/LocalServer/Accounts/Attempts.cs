namespace LocalServer;

/// <summary>
/// Counts what a player may do only five times in ten minutes. For codes of ten digits that is enough, however many accounts somebody has: his
/// place pays for twenty guesses in a second, and would need years.
/// </summary>
[StoredAs("Attempts")]
public sealed class Attempts(Database db, ServerClock clock) : Feature
{
    private const int Most = 5, ForgottenAtOnce = 20;

    private static readonly TimeSpan Span = TimeSpan.FromMinutes(10);

    public override string[] Schema =>
    [
        "CREATE TABLE attempts (user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, kind TEXT NOT NULL, at INTEGER NOT NULL)",
        "CREATE INDEX attempts_by_time ON attempts (at)",
        "CREATE INDEX attempts_by_user ON attempts (user, kind, at)",
    ];

    public bool AreUsedUp(string userId, string kind) =>
        db.One<long>($"SELECT count(*) FROM attempts WHERE user = {userId} AND kind = {kind} AND at > {clock.Now - Span}") >= Most;

    /// <summary>Forgets a few that are over, too: never all at once, and never in a call that may be taken back.</summary>
    public void Count(string userId, string kind)
    {
        db.Run($"DELETE FROM attempts WHERE rowid IN (SELECT rowid FROM attempts WHERE at <= {clock.Now - Span} ORDER BY at LIMIT {ForgottenAtOnce})");
        db.Run($"INSERT INTO attempts VALUES ({userId}, {kind}, {clock.Now})");
    }
}
