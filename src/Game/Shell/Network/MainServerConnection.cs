using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>
/// The one connection with the main server; every service of that server is a property of it. It opens a socket only when it is
/// told where, and signs nobody in: until then no event comes, and calls fail as they do without a network.
/// </summary>
public sealed class MainServerConnection : MainServer.ConnectionServices
{
    [Inject] private readonly ZuvoRpcSocketConnectionFactory socketFactory = null!;
    private IZuvoRpcSocketConnection? connection;

    /// <summary>False also after an attempt that failed.</summary>
    public event Action<bool>? OnConnectionStateChanged;

    public bool IsConnected => connection is { IsConnected: true };

    public void Connect(string url)
    {
        if (connection is null)
        {
            connection = socketFactory.CreateSocketConnection(CallManager);
            connection.OnStateChanged += Follow;
        }
        connection.Connect(url);
    }

    /// <summary>So that the server's silence during the load doesn't count.</summary>
    public void SendPingBeforeLongLoad() => connection?.BeforeLongLoad();

    protected override void OnUpdated()
    {
        base.OnUpdated();
        connection?.Update();
    }

    protected override void OnDestroyed() => connection?.Dispose();

    private void Follow(ZuvoRpcSocketState newState, ZuvoRpcSocketState prevState)
    {
        LogUtil.LogWarning($"MAIN SERVER {prevState} -> {newState}");
        if (newState != ZuvoRpcSocketState.CONNECTING) OnConnectionStateChanged?.Invoke(newState == ZuvoRpcSocketState.CONNECTED);
    }
}
