/*
 * Proves in up to three calls that a player reads the mail of an address. SendEmailLoginLink
 * writes a mail with a code and stores the code's hash; ProcessLoginLinkCode uses the code up. If
 * the address already has an account, the caller gets a token for that one. If not, a proof is put
 * on the shelf under the caller's id, and LinkAccountWithEmail turns it into a row of emails.
 * Addresses from requests go through Plain first, so that they compare equal however they were
 * typed.
 */
using System.Text.RegularExpressions;
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.AuthEmail;

namespace LocalServer;

/// <summary>
/// Links an e-mail address to an account, and signs whoever reads its mail in there. A mail is a file. Its link works only for the account that has
/// asked for it, or a forwarded mail could link another player's account to the sender's address.
/// </summary>
[StoredAs("EmailLogins")]
public sealed partial class EmailLogins(
    Database db, Accounts accounts, Quotas quotas, Ledger ledger, Shelf<EmailLogins.ProvedAddress> proofs, ServerClock clock,
    Random luck, ServerUrls urls, Wording wording, ServerOptions options) : Feature, IAuthEmailServiceHandler<Session>
{
    private const int LongestAddress = 254, FirstLinkCoins = 500;

    /// <summary>
    /// Counts for the code and then anew for the proof: with a mail of 12:00 and its code used at
    /// 12:29, linking is possible until 12:59.
    /// </summary>
    private static readonly TimeSpan Life = TimeSpan.FromMinutes(30);

    /// <summary>
    /// An account has at most one address, and an address at most one account. The codes have no
    /// column for the user, as HashOf mixes him into the hash.
    /// </summary>
    public override string[] Schema =>
    [
        """
        CREATE TABLE emails (user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, address TEXT NOT NULL UNIQUE);
        CREATE TABLE email_codes (hash BLOB PRIMARY KEY, address TEXT NOT NULL, ends_at INTEGER NOT NULL);
        """,
    ];

    public SendEmailLoginLinkRes SendEmailLoginLink(Session caller, SendEmailLoginLinkReq request)
    {
        // Comes before the address is checked, so a mistyped address uses up a try as well.
        if (!quotas.TryUse(Limits.LoginMails, caller.UserId)) return new() { Status = SendEmailLoginLinkStatus.RATE_LIMITED };
        string address = Plain(request.Email), code = luck.NewToken(), language = wording.Known(accounts.Get(caller.UserId).Language);
        // The order matters: the mail is written only for an address that has passed both checks,
        // and the code is stored only once the mail is written.
        if (address.Length > LongestAddress || !AddressPattern().IsMatch(address) || !TryWriteMail(address, caller.UserId, code, language))
            return new() { Status = SendEmailLoginLinkStatus.FAILED };
        db.Run($"DELETE FROM email_codes WHERE ends_at <= {clock.Now}");
        db.Run($"INSERT INTO email_codes VALUES ({HashOf(code, caller)}, {address}, {clock.Now + Life})");
        return new() { Status = SendEmailLoginLinkStatus.SUCCESS, IsProvidedEmailAlreadyLinkedToGameAccount = OwnerOf(address) is not null };
    }

    public ProcessLoginLinkCodeRes ProcessLoginLinkCode(Session caller, ProcessLoginLinkCodeReq request)
    {
        // Another account's code gives another hash, and so ends as CODE_NOT_FOUND, just like one
        // that is unknown or over.
        byte[] hash = HashOf(request.LoginCode, caller);
        if (db.One<string>($"SELECT address FROM email_codes WHERE hash = {hash} AND ends_at > {clock.Now}") is not { } address)
            return new() { Status = ProcessLoginLinkCodeStatus.CODE_NOT_FOUND };
        // Deleted before either outcome, so a code works once.
        db.Run($"DELETE FROM email_codes WHERE hash = {hash}");
        if (OwnerOf(address) is { } owner)
        {
            return new()
            {
                Status = ProcessLoginLinkCodeStatus.FOUND_EXISTING_ACCOUNT, Email = address, AuthToken = accounts.NewToken(owner),
                FoundUserRep = accounts.RepOf(owner),
            };
        }
        proofs.Put(caller.UserId, new(address, clock.Now + Life));
        return new() { Status = ProcessLoginLinkCodeStatus.REQUIRES_ACCOUNT_LINKING, Email = address };
    }

    /// <summary>Links the address that the caller has proved by his latest code. The one in the request must be the same.</summary>
    public LinkAccountWithEmailRes LinkAccountWithEmail(Session caller, LinkAccountWithEmailReq request)
    {
        string address = Plain(request.Email);
        // A repeated request for an address that is already the caller's succeeds without a proof
        // and without more coins.
        if (OwnerOf(address) == caller.UserId) return new();
        // The owner is looked up again here, because somebody else may have linked the address
        // since the code was used. The INSERT OR REPLACE below would otherwise take away his row,
        // as the address is unique.
        if (proofs.Find(caller.UserId) is not { } proof || proof.Address != address || proof.Until <= clock.Now || OwnerOf(address) is not null)
            throw new Refusal("The address is not proved, or not free");
        // Must run before the insert, since having no address yet is what marks the first link.
        // Whoever changes his address later gets nothing.
        if (AddressOf(caller.UserId) is null) ledger.GiveCoins(caller.UserId, FirstLinkCoins, CoinChangeReason.FIRST_TIME_LINKING_EMAIL);
        db.Run($"INSERT OR REPLACE INTO emails VALUES ({caller.UserId}, {address})");
        proofs.Remove(caller.UserId);
        return new();
    }

    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        string? address = AddressOf(account.Id);
        snapshot.EmailLoginInfoForAuth = new() { UserAlreadyLoggedInWithEmail = address is not null, LinkedEmail = address };
    }

    /// <summary>
    /// Accounts.Delete calls this while the account still exists, so its address can still be
    /// found. The row in emails is left to the cascade from accounts.
    /// </summary>
    public override void Forget(string userId)
    {
        if (AddressOf(userId) is not { } address) return;
        db.Run($"DELETE FROM email_codes WHERE address = {address}");
        // File names begin with the hash of the address, so this finds the mails to it whichever
        // account asked for them. Directory.Exists is false for null, which covers a server
        // without a mail folder.
        if (Directory.Exists(options.MailFolder))
            Directory.GetFiles(options.MailFolder, NameOf(address) + "*").ToList().ForEach(File.Delete);
    }

    [GeneratedRegex(@"^[\w\.-]+@([\w-]+\.)+[\w-]{2,}\z")]
    private static partial Regex AddressPattern();

    /// <summary>
    /// Sending and processing must both hash by this, with the same user id, or the code isn't
    /// found.
    /// </summary>
    private static byte[] HashOf(string? code, Session asker) => Luck.HashOf($"{asker.UserId} {code}");

    private static string NameOf(string address) => Convert.ToHexStringLower(Luck.HashOf(address));

    private static string Plain(string? address) => (address ?? "").Trim().ToLowerInvariant();

    private string? OwnerOf(string address) => db.One<string>($"SELECT user FROM emails WHERE address = {address}");

    private string? AddressOf(string userId) => db.One<string>($"SELECT address FROM emails WHERE user = {userId}");

    /// <summary>
    /// The name is made of address and asker, so a second mail for the same pair replaces the first
    /// file. Without a folder, or when the disk refuses, the answer is false, which the caller
    /// reports as FAILED; other exceptions pass through.
    /// </summary>
    private bool TryWriteMail(string address, string asker, string code, string language)
    {
        if (options.MailFolder is not { } folder) return false;
        try
        {
            // Unix file modes are not supported on Windows, where that overload throws. Elsewhere
            // a newly made folder is open to its owner only, as the mails hold working codes.
            if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
            else Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
            File.WriteAllLines(Path.Combine(folder, $"{NameOf(address)}-{asker}.txt"),
            [
                $"To: {address}", "Subject: " + wording.Of(language, "MAIL_LOGIN_SUBJECT"), "", wording.Of(language, "MAIL_LOGIN_TEXT"),
                urls.Web(LinkPage.PathOf("logincode", code)),
            ]);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Only the type is logged, as the exception's message may contain the path, and with
            // it the asker's id.
            options.Log.Fault($"A mail can't be written ({exception.GetType().Name}).");
            return false;
        }
    }

    [StoredAs("EmailLogins.ProvedAddress")]
    public sealed record ProvedAddress(string Address, DateTime Until);
}
