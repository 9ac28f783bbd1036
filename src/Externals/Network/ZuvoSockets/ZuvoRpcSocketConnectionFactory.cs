namespace Zuvo.NetworkRpc;

public sealed class ZuvoRpcSocketConnectionFactory
{
    public IZuvoRpcSocketConnection CreateSocketConnection(RpcCallManager callManager) => new ZuvoRpcSocketConnectionWebSocket(callManager);
}
