using Externals;

namespace Game;

/// <summary>
/// Where the main server is. The game's own server starts beside the window, so its address is only known a moment later.
/// </summary>
/// <param name="root">Such as "ws://127.0.0.1:5002". It comes when the server listens, and fails when there will be none.</param>
public sealed class ServerAddress(Task<Uri> root)
{
    private readonly string? elsewhere;
    private volatile bool isOwnAfterAll;

    /// <summary>Somebody else's server.</summary>
    public ServerAddress(Uri root) : this(Task.FromResult(root)) =>
        // No name of a machine has a comma in it, but an address of numbers has colons.
        elsewhere = $"-at-{root.IdnHost.Replace(':', ',')}-{root.Port}";

    /// <summary>For a program that plays on the device alone.</summary>
    public static ServerAddress None { get; } = new(Task.FromCanceled<Uri>(new CancellationToken(canceled: true)));

    /// <summary>The game's own counts as one, whatever port it took.</summary>
    public bool IsOwn => elsewhere is null;

    /// <summary>
    /// Stands in the names of the files whose secrets only this server may see: with another's, it could open the player's accounts there.
    /// </summary>
    public string Mark => elsewhere ?? (MainServerConnection.TargetServerKind == ServerKind.STAGING ? "-staging" : "");

    /// <summary>Whether there is a server, and where, is not known yet.</summary>
    public bool IsAwaited => !root.IsCompleted;

    /// <summary>As the player has named it; null for the game's own server.</summary>
    public string? Given { get; init; }

    /// <summary>Only for a server in this very process.</summary>
    public IServerNearby? Nearby { get; init; }

    /// <summary>Where the player's own is, if that is meant, and another process runs it; null while none does.</summary>
    public Func<Uri?>? FindOwn { private get; init; }

    /// <summary>False once the player's own has ended: whoever listens there now would get what opens the account.</summary>
    public bool IsThere => FindOwn is null || !(IsOwn || isOwnAfterAll) || FindOwn()?.Authority == root.Result.Authority;

    /// <summary>Where a server on this machine leaves its mails, if that is known.</summary>
    public string? MailFolder { get; set; }

    /// <summary>Tokens travel to this address: without encryption, only to this machine.</summary>
    public static bool IsSafe(Uri address) =>
        address.IsAbsoluteUri && (IsEncrypted(address) || (address.Scheme is "ws" or "http" && address.IsLoopback));

    /// <summary>Whether it is the server itself that gets what is sent there, and nobody else can read it.</summary>
    public bool IsAt(Uri address) => IsNamedBy(address) && IsSafe(address) && IsThere;

    /// <summary>Whoever may listen there now.</summary>
    public bool IsNamedBy(Uri address) => root.IsCompletedSuccessfully && address.Authority == root.Result.Authority;

    /// <summary>The player's own, which is there after all, and was only started after the game.</summary>
    public ServerAddress? FindOwnAfterAll()
    {
        if (IsOwn || FindOwn?.Invoke() is not { } own || !IsAt(own)) return null;
        isOwnAfterAll = true;
        return new(Task.FromResult(own));
    }

    /// <summary>Whether a link is of this server. Another's opens something there, and so is told to nobody here; at home there is nobody to tell.</summary>
    public bool HasGiven(Uri link) => IsOwn || link.Scheme is not ("http" or "https") || IsAt(link)
        // This machine has several names for itself.
        || (link.IsLoopback && root.Result.IsLoopback && link.Port == root.Result.Port);

    /// <summary>Words of the server that would pass for the game's own.</summary>
    public string Says(string words) => Given is null ? words : $"{Given}: {words}";

    /// <summary>The address of one of its sockets; null while it is awaited, and when there is no server that can be trusted.</summary>
    public string? Socket(string path) => Of("ws", path);

    /// <summary>The same for one of its pages or files; null also once the player's own server has ended.</summary>
    public string? Web(string path) => IsThere ? Of("http", path) : null;

    /// <summary>Where a socket is by now whose address was stored: the game's own server may have had another port then.</summary>
    public string? Present(string? stored) =>
        IsOwn && Uri.TryCreate(stored, UriKind.Absolute, out var former) ? Socket(former.AbsolutePath) ?? stored : stored;

    private static bool IsEncrypted(Uri address) => address.Scheme is "wss" or "https";

    private string? Of(string scheme, string path) => root.IsCompletedSuccessfully && root.Result is var known && IsSafe(known)
        ? $"{scheme}{(IsEncrypted(known) ? "s" : "")}://{known.Authority}/{path.TrimStart('/')}"
        : null;
}
