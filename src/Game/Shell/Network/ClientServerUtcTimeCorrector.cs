using DataMainServer.System;
using Externals;

namespace Game;

/// <summary>
/// Knows what time it is on the server. The first message of a connection says how far the device's clock is off; later ones
/// can only lessen that.
/// </summary>
public sealed class ClientServerUtcTimeCorrector
{
    /// <summary>How long a message is taken to travel; and what is too little to be told from that.</summary>
    private static readonly TimeSpan TravelTime = TimeSpan.FromMilliseconds(30), LeastOffset = TimeSpan.FromMilliseconds(60);

    private TimeSpan serverTimeOffset;
    private bool resetServerTimeOffset = true;

    public ClientServerUtcTimeCorrector(MainServerConnection mainServerConnection)
    {
        mainServerConnection.OnConnectionStateChanged += isConnected => resetServerTimeOffset |= !isConnected;
        mainServerConnection.SystemService.OnServerUtcTime += Learn;
    }

    public DateTime NowServerTime => ClientToServerTime(DeviceNow);

    /// <summary>Without what developers shift it by.</summary>
    private static DateTime DeviceNow => TimeGetter.Source.GetUtcNow().UtcDateTime;

    public DateTime ClientToServerTime(DateTime dateTime) => dateTime + serverTimeOffset;

    public DateTime ServerToClientTime(DateTime dateTime) => dateTime - serverTimeOffset;

    public DateTime ServerToClientTime(long ticksUtc) => ServerToClientTime(new DateTime(ticksUtc, DateTimeKind.Utc));

    private void Learn(ServerUtcTimeEvt message)
    {
        var offset = new DateTime(message.ServerUtcTimeTicks, DateTimeKind.Utc) + TravelTime - DeviceNow;
        if (!resetServerTimeOffset && offset.Duration() >= serverTimeOffset.Duration()) return;
        resetServerTimeOffset = false;
        serverTimeOffset = offset.Duration() < LeastOffset ? TimeSpan.Zero : offset;
        LogUtil.Log($"Calculated the real time offset to be: {offset} - using offset value: {serverTimeOffset}. AssumedServerTime: {NowServerTime}");
    }
}
