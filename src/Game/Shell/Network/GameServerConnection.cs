using Engine;
using Externals;
using NetworkClient.GameServer;
using Zuvo.NetworkRpc;
using static Zuvo.NetworkRpc.RpcCallManager;

namespace Game;

/// <summary>The connection with the server of one table. It connects once; what to do when it drops is for the table to say.</summary>
public sealed class GameServerConnection : IDisposable
{
    private const float CallTimeoutSeconds = 10;

    private readonly RpcCallManager callManager = new(CallTimeoutSeconds);
    [Inject] private readonly ZuvoRpcSocketConnectionFactory socketFactory = null!;
    private IZuvoRpcSocketConnection? connection;
    private Action<bool>? onConnectDoneCallback;
    private bool disconnectCalled;

    public GameServerConnection()
    {
        GameService = new ServiceGameService(callManager);
        JoinService = new ServiceJoinService(callManager);
        InGameChatService = new ServiceInGameChatService(callManager);
    }

    /// <summary>False also after an attempt that failed.</summary>
    public event Action<bool>? OnConnectionStateChanged;

    /// <summary>A working socket dropped, and not by <see cref="Disconnect"/>.</summary>
    public event Action? OnUnexpectedDisconnection;

    public IServiceGameService GameService { get; }

    public IServiceJoinService JoinService { get; }

    public IServiceInGameChatService InGameChatService { get; }

    public bool IsConnected => connection is { IsConnected: true };

    public RpcDebugMode DebugMode { get => callManager.DebugMode; set => callManager.DebugMode = value; }

    public RpcLogMode LogMode { get => callManager.LogMode; set => callManager.LogMode = value; }

    /// <param name="url">As the main server has named it.</param>
    /// <param name="onDone">Told once, whether the socket has opened.</param>
    public void Connect(string url, Action<bool>? onDone)
    {
        connection = socketFactory.CreateSocketConnection(callManager);
        connection.OnStateChanged += Follow;
        onConnectDoneCallback = onDone;
        LogUtil.LogWarning($"Connecting to: {url}");
        try
        {
            connection.Connect(url);
        }
        catch (Exception exception) when (exception is UriFormatException or ArgumentException)
        {
            LogUtil.LogException(exception, "The game server's address can't be used.");
            Follow(ZuvoRpcSocketState.DISCONNECTED, ZuvoRpcSocketState.CONNECTING);
        }
    }

    public void Disconnect()
    {
        disconnectCalled = true;
        connection?.Disconnect();
    }

    /// <summary>So that the server's silence during the load doesn't count.</summary>
    public void SendPingBeforeLongLoad() => connection?.BeforeLongLoad();

    /// <summary>Events wait in the order in which they came, all but those of these ids.</summary>
    public void PauseEventCallbacks(List<int>? pauseIgnoreEventIds = null) => callManager.PauseEventCallbacks(pauseIgnoreEventIds);

    public void ResumeEventCallbacks() => callManager.ResumeEventCallbacks();

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        callManager.Update(World.Current.Time.Delta);
        connection?.Update();
    }

    /// <summary>Closes the socket without a word to anybody.</summary>
    public void Dispose()
    {
        LogUtil.LogWarning("GameServerConnection.Dispose");
        connection?.OnStateChanged -= Follow;
        connection?.Dispose();
        connection = null;
    }

    private void Follow(ZuvoRpcSocketState newState, ZuvoRpcSocketState prevState)
    {
        LogUtil.LogWarning($"GAME SERVER {prevState} -> {newState}");
        if (newState == ZuvoRpcSocketState.CONNECTING) return;
        bool isConnected = newState == ZuvoRpcSocketState.CONNECTED;
        if (isConnected) disconnectCalled = false;
        else if (prevState == ZuvoRpcSocketState.CONNECTED && !disconnectCalled) OnUnexpectedDisconnection?.Invoke();
        var onDone = onConnectDoneCallback;
        onConnectDoneCallback = null;
        OnConnectionStateChanged?.Invoke(isConnected);
        onDone?.Invoke(isConnected);
    }
}
