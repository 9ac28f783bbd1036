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
    // By account; Quotas counts them.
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

    // By address; Quotas counts them, too.
    public static readonly Limit
        NewAccounts = new(1000, TimeSpan.FromSeconds(10)),
        // Of one profile.
        Passwords = new(10, TimeSpan.FromMinutes(1)),
        // 10 KB a second.
        UploadedBytes = new(300_000_000, TimeSpan.FromMicroseconds(100));

    // Connections from one address, and in all; RateLimits counts them. A player has two or three, so a school fits behind its address. Where the system
    // lets the process open fewer than 8000 files, half of those are connections at most: the database and the uploads need some, too.
    public const int ConnectionsOfAddress = 1000, Connections = 4000;

    // Whoever sends more messages waits; RateLimits sees to it.
    public static readonly Limit
        // By account; requests over HTTP by address.
        Messages = new(200, TimeSpan.FromMilliseconds(50)),
        // By address. After a restart all players there sign in again at the same moment.
        MessagesBeforeSignIn = new(2000, TimeSpan.FromMilliseconds(5));

    // By connection, in bytes.
    public const int
        // A photo has 200 KB.
        Message = 250_000,
        // What a client hasn't read yet: ten times the longest answer.
        Unread = 1_000_000,
        // The longest voice clip has 1.08 MB.
        RequestBody = 1_200_000;

    // By connection.
    public static readonly TimeSpan
        // A client that sends nothing for so long, not even the answer to a ping, is disconnected: its player's opponent waits for him.
        Silence = TimeSpan.FromSeconds(10),
        RequestHeaders = TimeSpan.FromSeconds(10);
}
