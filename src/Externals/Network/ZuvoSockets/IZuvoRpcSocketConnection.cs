namespace Zuvo.NetworkRpc;

public enum ZuvoRpcSocketState
{
    DISCONNECTED = 0,
    CONNECTING = 1,
    CONNECTED = 2,
}

public delegate void ZuvoRpcSocket_OnStateChangedHandler(ZuvoRpcSocketState newState, ZuvoRpcSocketState prevState);

public delegate void ZuvoRpcSocket_OnOpenHandler(ZuvoRpcSocketState prevState);

public delegate void ZuvoRpcSocket_OnCloseHandler(ZuvoRpcSocketState prevState, string reason, bool wasClean);

/// <summary>
/// The transport under one call manager. From <see cref="ZuvoRpcSocketState.CONNECTING"/> to
/// <see cref="ZuvoRpcSocketState.DISCONNECTED"/> an attempt failed; from <see cref="ZuvoRpcSocketState.CONNECTED"/> the connection
/// was lost or ended.
/// </summary>
public interface IZuvoRpcSocketConnection : IDisposable
{
    bool IsConnected { get; }

    event ZuvoRpcSocket_OnCloseHandler? OnClose;

    event ZuvoRpcSocket_OnOpenHandler? OnOpen;

    event ZuvoRpcSocket_OnStateChangedHandler? OnStateChanged;

    /// <summary>Replaces the present socket, if any.</summary>
    void Connect(string url);

    void Disconnect();

    /// <summary>To be called before a load that blocks frames, so that the server's silence meanwhile doesn't count.</summary>
    void BeforeLongLoad();

    /// <summary>Once a frame, after the call manager's.</summary>
    void Update();
}
