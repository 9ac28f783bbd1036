using Externals;

namespace Game;

/// <summary>
/// Where the main server is. The game's own server starts beside the window, so its address is only known a moment later.
/// </summary>
/// <param name="root">Such as "ws://127.0.0.1:5002". It comes when the server listens, and fails when there will be none.</param>
public sealed class ServerAddress(Task<Uri> root)
{
    private readonly string? elsewhere;

    /// <summary>Somebody else's server.</summary>
    /// <param name="root">With the server's key, if it is known by that.</param>
    public ServerAddress(Uri root) : this(Task.FromResult(root)) =>
        // No name of a machine has a comma in it, but an address of numbers has colons.
        elsewhere = "-at-" + (KnownServers.KeyIn(root) ?? $"{root.IdnHost.Replace(':', ',')}-{root.Port}");

    /// <summary>For a program that plays on the device alone.</summary>
    public static ServerAddress None { get; } = new(Task.FromCanceled<Uri>(new CancellationToken(canceled: true)));

    /// <summary>The game's own counts as one, whatever port it took.</summary>
    public bool IsOwn => elsewhere is null;

    /// <summary>
    /// Stands in the names of the files that belong to this server alone, as the player's accounts do. A server with a key keeps it wherever it
    /// moves; any other is known by its address.
    /// </summary>
    public string Mark => elsewhere ?? (MainServerConnection.TargetServerKind == ServerKind.STAGING ? "-staging" : "");

    /// <summary>Whether it is surely the same server when it listens elsewhere: the game's own, and one that has shown its key.</summary>
    private bool MayMove => IsOwn || KnownServers.KeyIn(root.Result) is not null;

    /// <summary>Whether there is a server, and where, is not known yet.</summary>
    public bool IsAwaited => !root.IsCompleted;

    /// <summary>As the player has named it; null for the game's own server.</summary>
    public string? Given { get; init; }

    /// <summary>Only for a server in this very process.</summary>
    public IServerNearby? Nearby { get; init; }

    /// <summary>Whether the player's own server runs there, though it didn't when the game started.</summary>
    public Func<bool> IsOwnAfterAll { private get; init; } = static () => false;

    /// <summary>Where it leaves its mails, if this game can read them: no server sends any.</summary>
    public string? MailFolder { get; init; }

    /// <summary>And can't be reached from any other.</summary>
    public bool IsOnThisComputer => root.IsCompletedSuccessfully && root.Result.IsLoopback;

    /// <summary>Tokens travel to this address: without encryption, only to this machine.</summary>
    public static bool IsSafe(Uri address) =>
        address.IsAbsoluteUri && (IsEncrypted(address) || (address.Scheme is "ws" or "http" && address.IsLoopback));

    /// <summary>The player's own, if it was only started after the game.</summary>
    public ServerAddress? FindOwnAfterAll() => !IsOwn && IsOwnAfterAll() ? new(root) : null;

    /// <summary>Whether a link leads to this server. The game's own may have had another port when it gave one, so it takes all.</summary>
    public bool HasGiven(Uri link) => IsOwn || link.Scheme is not ("http" or "https") || IsAt(link);

    public bool IsAt(Uri page) => root.IsCompletedSuccessfully && (page.Authority == root.Result.Authority
        // "localhost" and "127.0.0.1" are the same.
        || (page.IsLoopback && root.Result.IsLoopback && page.Port == root.Result.Port));

    /// <summary>The address of one of its sockets; null while it is awaited, and when there is no server that can be trusted.</summary>
    public string? Socket(string path) => Of("ws", path);

    /// <summary>The same for one of its pages or files.</summary>
    public string? Web(string path) => Of("http", path);

    /// <summary>Where a socket is by now whose address was stored: the server may have had another one then.</summary>
    public string? Present(string? stored) =>
        MayMove && Uri.TryCreate(stored, UriKind.Absolute, out var former) ? Socket(former.AbsolutePath) ?? stored : stored;

    /// <summary>To be called when it has let the game in, and so has proved its key.</summary>
    public void Remember() => KnownServers.Remember(root.Result);

    private static bool IsEncrypted(Uri address) => address.Scheme is "wss" or "https";

    private string? Of(string scheme, string path) => root.IsCompletedSuccessfully && root.Result is var known && IsSafe(known)
        ? $"{scheme}{(IsEncrypted(known) ? "s" : "")}://{known.Authority}/{path.TrimStart('/')}"
        : null;
}
