namespace Zuvo.NetworkRpc;

/// <summary>Makes the transports to all servers. Tests derive one that needs no network.</summary>
public class ZuvoRpcSocketConnectionFactory
{
    public virtual IZuvoRpcSocketConnection CreateSocketConnection(RpcCallManager callManager) =>
        new ZuvoRpcSocketConnectionWebSocket(callManager);
}
