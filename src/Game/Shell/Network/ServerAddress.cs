namespace Game;

/// <summary>
/// Where the main server is. The game's own server starts beside the window, so its address is only known a moment later.
/// </summary>
/// <param name="root">Such as "ws://127.0.0.1:5002". It comes when the server listens, and fails when there will be none.</param>
public sealed class ServerAddress(Task<Uri> root)
{
    public ServerAddress(Uri root) : this(Task.FromResult(root))
    {
    }

    /// <summary>For a program that plays on the device alone.</summary>
    public static ServerAddress None { get; } = new(Task.FromCanceled<Uri>(new CancellationToken(canceled: true)));

    /// <summary>Whether there is a server, and where, is not known yet.</summary>
    public bool IsAwaited => !root.IsCompleted;

    /// <summary>As the player has named it; null for the game's own server.</summary>
    public string? Given { get; init; }

    /// <summary>Where a server on this machine leaves its mails, if that is known.</summary>
    public string? MailFolder { get; set; }

    /// <summary>Tokens travel to this address: without encryption, only to this machine.</summary>
    public static bool IsSafe(Uri address) =>
        address.IsAbsoluteUri && (IsEncrypted(address) || (address.Scheme is "ws" or "http" && address.IsLoopback));

    /// <summary>The address of one of its sockets; null while it is awaited, and when there is no server that can be trusted.</summary>
    public string? Socket(string path) => Of("ws", path);

    /// <summary>The same for one of its pages or files.</summary>
    public string? Web(string path) => Of("http", path);

    private static bool IsEncrypted(Uri address) => address.Scheme is "wss" or "https";

    private string? Of(string scheme, string path) => root.IsCompletedSuccessfully && root.Result is var known && IsSafe(known)
        ? $"{scheme}{(IsEncrypted(known) ? "s" : "")}://{known.Authority}/{path.TrimStart('/')}"
        : null;
}
