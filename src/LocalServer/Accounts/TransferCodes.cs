/*
 * Moves an account to another device by a short-lived code: GenerateTicket stores its hash and end
 * for the caller, and FindTicket trades a valid code for a new token of that account.
 */
using DataMainServer.AuthGeneratedTicket;

namespace LocalServer;

/// <summary>Ten digits that lead another device to an account: once, and for a quarter of an hour.</summary>
[StoredAs("TransferCodes")]
public sealed class TransferCodes(Database db, Accounts accounts, Quotas quotas, ServerClock clock, Random luck)
    : Feature, IAuthGeneratedTicketServiceHandler<Session>
{
    private static readonly TimeSpan Life = TimeSpan.FromMinutes(15);

    public override string[] Schema =>
    [
        """
        CREATE TABLE transfer_codes (
            user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, hash BLOB NOT NULL UNIQUE, ends_at INTEGER NOT NULL)
        """,
    ];

    public GenerateTicketRes GenerateTicket(Session caller, GenerateTicketReq request)
    {
        // Two draws make the halves: 12345 and 678 give 1234500678. The first half starts at
        // 10,000, so there is no leading zero for a number to lose.
        long code = (luck.Next(10_000, 100_000) * 100_000L) + luck.Next(100_000);
        var end = clock.Now + Life;
        // The user is the primary key, so a new code replaces the account's earlier one.
        db.Run($"INSERT OR REPLACE INTO transfer_codes VALUES ({caller.UserId}, {HashOf(code)}, {end})");
        return new() { Code = code, ValidUntilUTCTimestamp = end.Ticks };
    }

    public FindTicketRes FindTicket(Session caller, FindTicketReq request)
    {
        // Wrong guesses count as well, since the quota comes before the look-up.
        if (!quotas.TryUse(Limits.TransferCodes, caller.UserId)) return new() { Result = FindTicketResult.RATE_LIMITED };
        if (db.One<string>($"SELECT user FROM transfer_codes WHERE hash = {HashOf(request.Code)} AND ends_at > {clock.Now}") is not { } owner)
            return new() { Result = FindTicketResult.NOT_FOUND };
        // Deleted before the token is made, so the code can't be used twice.
        db.Run($"DELETE FROM transfer_codes WHERE user = {owner}");
        return new() { Result = FindTicketResult.FOUND, AuthToken = accounts.NewToken(owner), FoundUserRep = accounts.RepOf(owner) };
    }

    private static byte[] HashOf(long code) => Luck.HashOf($"{code}");
}
