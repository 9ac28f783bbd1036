/*
 * Moves a call manager's messages over one WebSocket at a time. Connect builds a client whose
 * callbacks are queued for the main thread, where they change the state, give the manager its
 * writer or take it away, and raise the events. Outgoing messages enter through the writer's
 * Write, and incoming ones go to the manager's ProcessMessage. Update has to be called regularly,
 * because it drives both the pings and the check for silence.
 */
using System.Buffers.Binary;
using Externals;

namespace Zuvo.NetworkRpc;

/// <summary>
/// Carries the messages of one call manager over a WebSocket, each as one binary message: its id in two bytes, then the payload.
/// Every event is raised on the main thread, inside the operation or callback that caused it; a handler may connect anew.
/// </summary>
public sealed class ZuvoRpcSocketConnectionWebSocket(RpcCallManager callManager)
    : IZuvoRpcSocketConnection, IServiceWriter, IWebsocketPingSender
{
    private const int MessageIdBytes = 2;
    private static readonly TimeSpan ConnectTimeout = TimeSpan.FromSeconds(7);
    private static readonly TimeSpan RequestTimeout = TimeSpan.FromSeconds(10);

    private WebSocketClient? websocket;
    private WebSocketPingPongHandler? pingSender;

    public event ZuvoRpcSocket_OnOpenHandler? OnOpen;
    public event ZuvoRpcSocket_OnCloseHandler? OnClose;
    public event ZuvoRpcSocket_OnStateChangedHandler? OnStateChanged;

    public ZuvoRpcSocketState State { get; private set; }

    public bool IsConnected => State == ZuvoRpcSocketState.CONNECTED;

    bool IServiceWriter.CanWrite => IsConnected;

    public void Connect(string url)
    {
        // Before anything ends: a bad address must not cost the present connection.
        var next = new WebSocketClient(new Uri(url), CallOnMainThread)
        {
            ConnectTimeout = ConnectTimeout,
            RequestTimeout = RequestTimeout,
            OnOpen = Websocket_OnOpen,
            OnClosed = Websocket_OnClosed,
            OnError = Websocket_OnError,
            OnBinary = Websocket_OnBinary,
            OnPong = Websocket_OnPong,
        };
        callManager.SetWriter(null);
        CleanUp();
        websocket = next;
        websocket.Open();
        pingSender = new WebSocketPingPongHandler(this) { OnPongTimedout = HandleSilence };
        // Comes last, since a handler may call Connect again and must find the new client and its
        // ping handler in place.
        SetState(ZuvoRpcSocketState.CONNECTING);
    }

    public void Disconnect()
    {
        // Held in a local because a handler of the state change may connect anew; the field would
        // then name the new client, and that one would be closed.
        var ending = websocket;
        SetState(ZuvoRpcSocketState.DISCONNECTED);
        callManager.SetWriter(null);
        ending?.Close();
    }

    public void BeforeLongLoad() => pingSender?.BeforeLongLoad();

    public void Update() => pingSender?.Update();

    /// <summary>Ends the socket without a word to anybody.</summary>
    public void Dispose() => CleanUp();

    void IServiceWriter.Write(int id, byte[] data)
    {
        var message = new byte[MessageIdBytes + data.Length];
        // Only the low 16 bits travel, low byte first: 258 becomes the bytes 2 and 1, and 40000
        // wraps to -25536 instead of throwing.
        BinaryPrimitives.WriteInt16LittleEndian(message, unchecked((short)id));
        data.CopyTo(message, MessageIdBytes);
        websocket?.Send(message);
    }

    void IWebsocketPingSender.SendPing() => websocket?.SendPing();

    /// <summary>
    /// Tasks are queued even on the main thread, so Open can't report back before Connect has set
    /// the ping handler and the CONNECTING state.
    /// </summary>
    private static void CallOnMainThread(Action task) =>
        MainThreadDeferer.CallOnEngineThread("WebSocket", task, allowInstantExecution: false);

    private void Websocket_OnOpen()
    {
        // The pong clock has run since Connect; restarting it keeps the time spent connecting from
        // counting as silence.
        pingSender?.HandleConnectionOpen();
        // Precedes the state change, so that handlers of both events find the writer set.
        callManager.SetWriter(this);
        var prevState = State;
        SetState(ZuvoRpcSocketState.CONNECTED);
        OnOpen?.Invoke(prevState);
    }

    private void Websocket_OnClosed(ushort statusCode, string reason)
    {
        LogUtil.Log_OnlyDebugBuilds($"Websocket.OnClose Code: {statusCode} - Reason: {reason}");
        var prevState = State;
        SetState(ZuvoRpcSocketState.DISCONNECTED);
        callManager.SetWriter(null);
        OnClose?.Invoke(prevState, reason, wasClean: true);
    }

    private void Websocket_OnError(string reason)
    {
        reason = $"Websocket_OnError({reason})";
        LogUtil.LogWarning("WebSocket.OnError " + reason);
        Websocket_OnClosed(0, reason);
    }

    /// <summary>
    /// A message under two bytes throws while its id is read and ends in the log; one of exactly
    /// two bytes has an empty payload.
    /// </summary>
    private void Websocket_OnBinary(byte[] message)
    {
        try
        {
            callManager.ProcessMessage(BinaryPrimitives.ReadInt16LittleEndian(message), message[MessageIdBytes..]);
        }
        catch (Exception e)
        {
            LogUtil.LogException(e, "Exception occured");
        }
    }

    private void Websocket_OnPong() => pingSender?.MarkPongReceived();

    private void HandleSilence(float seconds)
    {
        // Silence is reported in every update, also while connecting or after the end; only a
        // connected socket is ended for it.
        if (!IsConnected) return;
        LogUtil.LogWarning($"NO PONG FROM SERVER for {seconds} secs (more than {WebSocketPingPongHandler.WEBSOCKET_PONG_TIMEOUT})");
        Disconnect();
    }

    /// <summary>
    /// Raises nothing and leaves State as it is. With both fields null, later writes, pings and
    /// updates do nothing.
    /// </summary>
    private void CleanUp()
    {
        websocket?.Abandon();
        websocket = null;
        pingSender = null;
    }

    private void SetState(ZuvoRpcSocketState newState)
    {
        var prevState = State;
        State = newState;
        if (newState != prevState) OnStateChanged?.Invoke(newState, prevState);
    }
}
