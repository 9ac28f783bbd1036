namespace LocalServer;

/// <summary>
/// Counts what a player may do only five times in ten minutes; the <see cref="Quotas"/> see to it that more accounts hardly help.
/// </summary>
[StoredAs("Attempts")]
public sealed class Attempts(Database db, Quotas quotas, ServerClock clock) : Feature
{
    private const int Most = 5;

    private static readonly TimeSpan Span = TimeSpan.FromMinutes(10);

    public override string[] Schema =>
        ["CREATE TABLE attempts (user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, kind TEXT NOT NULL, at INTEGER NOT NULL)"];

    /// <param name="ofPlace">What all of his place have of it together.</param>
    public bool AreUsedUp(Session caller, string kind, Scarce ofPlace = Scarce.WrongCode)
    {
        if (quotas.AreUsedUp(ofPlace, caller.Place, account: caller.UserId)) return true;
        db.Run($"DELETE FROM attempts WHERE at <= {clock.Now - Span}");
        return db.One<long>($"SELECT count(*) FROM attempts WHERE user = {caller.UserId} AND kind = {kind}") >= Most;
    }

    public void Count(Session caller, string kind, Scarce ofPlace = Scarce.WrongCode)
    {
        quotas.Use(ofPlace, caller.Place, account: caller.UserId);
        db.Run($"INSERT INTO attempts VALUES ({caller.UserId}, {kind}, {clock.Now})");
    }
}
