namespace LocalServer;

/// <summary>Where clients find this server.</summary>
/// <param name="root">Such as "http://127.0.0.1:5002".</param>
public sealed class Addresses(Uri root)
{
    public const string MainPath = "/websocketMS", DebugMainPath = "/websocket", TablesPath = "/tables";

    /// <summary>Such as "ws://127.0.0.1:5002".</summary>
    public string Sockets { get; } = $"{(root.Scheme == Uri.UriSchemeHttps ? "wss" : "ws")}://{root.Authority}";

    public string Tables => Sockets + TablesPath;

    /// <param name="path">Begins with a slash.</param>
    public string Web(string path) => root.GetLeftPart(UriPartial.Authority) + path;
}
