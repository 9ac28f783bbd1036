using Engine;

namespace Zuvo.NetworkRpc;

/// <summary>Keeps one socket alive with regular pings, and notices when the server stops answering them.</summary>
public sealed class WebSocketPingPongHandler(IWebsocketPingSender socket)
{
    public const float WEBSOCKET_PING_REPEAT_TIME = 6;
    public const float WEBSOCKET_PONG_TIMEOUT = 15;

    private double lastPingSentTime = Now;
    private double lastPongRecvTime = Now;

    /// <summary>Gets the seconds since the last pong, in every update until one arrives.</summary>
    public Action<float>? OnPongTimedout { get; set; }

    // Goes on while no frames run, as in the background.
    private static double Now => World.Current.Time.Realtime;

    public void Update()
    {
        if (Now - lastPingSentTime > WEBSOCKET_PING_REPEAT_TIME) SendPing();
        var silence = Now - lastPongRecvTime;
        if (silence > WEBSOCKET_PONG_TIMEOUT) OnPongTimedout?.Invoke((float)silence);
    }

    public void MarkPongReceived() => lastPongRecvTime = Now;

    public void HandleConnectionOpen() => lastPongRecvTime = Now;

    public void BeforeLongLoad()
    {
        SendPing();
        lastPongRecvTime = Now;
    }

    private void SendPing()
    {
        socket.SendPing();
        lastPingSentTime = Now;
    }
}
