namespace LocalServer;

/// <summary>
/// Counts what a player may do only five times in ten minutes; the <see cref="Quotas"/> see to it that more accounts don't help. They don't
/// hold for who has played: accounts that were made for guessing must not keep him from his own codes.
/// </summary>
[StoredAs("Attempts")]
public sealed class Attempts(Database db, Quotas quotas, Shelf<PlayRecord> records, ServerClock clock) : Feature
{
    private const int Most = 5;

    private static readonly TimeSpan Span = TimeSpan.FromMinutes(10);

    public override string[] Schema =>
        ["CREATE TABLE attempts (user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, kind TEXT NOT NULL, at INTEGER NOT NULL)"];

    public bool AreUsedUp(Session caller, string kind)
    {
        if (quotas.AreUsedUp(Scarce.WrongCode, caller.Place) && !records.Of(caller.UserId).IsOfRegular()) return true;
        db.Run($"DELETE FROM attempts WHERE at <= {clock.Now - Span}");
        return db.One<long>($"SELECT count(*) FROM attempts WHERE user = {caller.UserId} AND kind = {kind}") >= Most;
    }

    public void Count(Session caller, string kind)
    {
        quotas.Use(Scarce.WrongCode, caller.Place);
        db.Run($"INSERT INTO attempts VALUES ({caller.UserId}, {kind}, {clock.Now})");
    }
}
