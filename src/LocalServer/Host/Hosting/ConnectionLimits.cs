namespace LocalServer;

/// <summary>What one connection, or one address, may take of the server.</summary>
internal static class ConnectionLimits
{
    /// <summary>A player has two or three, so a whole school fits behind its address.</summary>
    public const int OfAddress = 1000;

    /// <summary>Or half of the files that the process may open, if that is less: the database and the uploads need some, too.</summary>
    public const int InAll = 4000;

    /// <summary>A game that starts asks some fifty things; a quick player sends three messages a second.</summary>
    public const int MessagesAtOnce = 200, MessagesInSecond = 20;

    /// <summary>The longest message carries a photo of 200 KB.</summary>
    public const int MessageBytes = 250_000;

    /// <summary>What waits for a client that doesn't read. The longest answer has a tenth of it.</summary>
    public const int UnreadBytes = 1_000_000;

    /// <summary>The longest upload is a voice clip.</summary>
    public const int BodyBytes = 1_200_000;

    /// <summary>A player whose cable is out is noticed after it.</summary>
    public static readonly TimeSpan Silence = TimeSpan.FromSeconds(30);

    public static readonly TimeSpan Headers = TimeSpan.FromSeconds(10);
}
