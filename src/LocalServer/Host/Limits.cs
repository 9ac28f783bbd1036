namespace LocalServer;

/// <summary>So many in a row; after that one more each time the pause has passed.</summary>
public sealed class Limit(long inARow, TimeSpan pause)
{
    public long InARow => inARow;

    public TimeSpan Pause => pause;
}

/// <summary>
/// What one player, or one address, may do. All are far above what anybody does in an evening, or a whole school behind its address. Whoever meets
/// one is told so on the screen.
/// </summary>
public static class Limits
{
    // By account.
    public static readonly Limit
        FriendRequests = new(100, TimeSpan.FromMinutes(1)),
        Challenges = new(60, TimeSpan.FromSeconds(10)),
        Gifts = new(200, TimeSpan.FromMinutes(1)),
        ChatLines = new(100, TimeSpan.FromSeconds(1)),
        ClubRequests = new(100, TimeSpan.FromMinutes(1)),
        NewClubs = new(10, TimeSpan.FromHours(1)),
        Reports = new(50, TimeSpan.FromMinutes(30)),
        GameCodes = new(30, TimeSpan.FromSeconds(10)),
        GiftCodes = new(30, TimeSpan.FromSeconds(10)),
        TransferCodes = new(10, TimeSpan.FromMinutes(1)),
        LoginMails = new(5, TimeSpan.FromMinutes(2));

    // By address.
    public static readonly Limit
        NewAccounts = new(1000, TimeSpan.FromSeconds(10)),
        // Of one profile.
        Passwords = new(10, TimeSpan.FromMinutes(1)),
        // 10 KB a second.
        UploadedBytes = new(300_000_000, TimeSpan.FromMicroseconds(100));

    // Of all that connects. A player has two or three connections, so a school fits behind its address; in all there are never more than half of the
    // files that the process may open, for the database and the uploads need some, too.
    public const int ConnectionsOfAddress = 1000, Connections = 4000;

    // By account; before the sign-in, by address. Who sends more waits.
    public static readonly Limit Messages = new(200, TimeSpan.FromMilliseconds(50));

    // By connection, in bytes.
    public const int
        // A photo has 200 KB.
        Message = 250_000,
        // What a client hasn't read yet: ten times the longest answer.
        Unread = 1_000_000,
        // The longest voice clip has 1.08 MB.
        RequestBody = 1_200_000;

    // By connection. Whoever has vanished without a word, because his cable is out, is noticed after the first: his opponent waits for him.
    public static readonly TimeSpan Silence = TimeSpan.FromSeconds(10), RequestHeaders = TimeSpan.FromSeconds(10);
}
