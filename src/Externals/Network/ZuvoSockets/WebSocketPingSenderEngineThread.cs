using Engine;

namespace Zuvo.NetworkRpc;

/// <summary>A simpler keep-alive for servers that answer no pings: it pings only when nothing else was sent for a while.</summary>
public sealed class WebSocketPingSenderEngineThread(IWebsocketPingSender socket)
{
    private const double LongestPause = 3;

    private double lastMessageSendTicks = Now;

    private static double Now => World.Current.Time.Realtime;

    public void Update()
    {
        if (Now - lastMessageSendTicks > LongestPause) SendPingBeforeLongLoad();
    }

    public void MarkMessageSent() => lastMessageSendTicks = Now;

    public void SendPingBeforeLongLoad()
    {
        socket.SendPing();
        MarkMessageSent();
    }
}
