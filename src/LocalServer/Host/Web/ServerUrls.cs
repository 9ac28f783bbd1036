namespace LocalServer;

/// <summary>Where clients find this server.</summary>
/// <param name="root">Such as "ws://127.0.0.1:5002"; "http" means the same.</param>
public sealed class ServerUrls(Uri root)
{
    public const string MainPath = "/websocketMS", DebugMainPath = "/websocket", TablesPath = "/tables";

    private readonly string letter = root.Scheme is "wss" or "https" ? "s" : "";

    /// <summary>Such as "ws://127.0.0.1:5002".</summary>
    public string Sockets => $"ws{letter}://{root.Authority}";

    public string Tables => Sockets + TablesPath;

    /// <param name="path">Begins with a slash.</param>
    public string Web(string path) => $"http{letter}://{root.Authority}{path}";
}
