namespace Zuvo.NetworkRpc;

/// <summary>Makes the transports to all servers. Tests derive one that needs no network.</summary>
public class ZuvoRpcSocketConnectionFactory
{
    /// <summary>
    /// What says to the server at an address who comes, or null where that is nobody's business. Whom it knows it lets in also while others throng.
    /// </summary>
    public Func<Uri, string?>? TokenFor { get; set; }

    public virtual IZuvoRpcSocketConnection CreateSocketConnection(RpcCallManager callManager) =>
        new ZuvoRpcSocketConnectionWebSocket(callManager) { TokenFor = TokenFor };
}
