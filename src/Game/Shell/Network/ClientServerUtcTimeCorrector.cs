using DataMainServer.System;
using Externals;

namespace Game;

/// <summary>
/// Sets <see cref="TimeGetter"/> by the server's clock. The first message of a connection says how far the device's own is off; later ones
/// can only lessen that.
/// </summary>
public sealed class ClientServerUtcTimeCorrector
{
    /// <summary>How long a message is taken to travel; and what is too little to be told from that.</summary>
    private static readonly TimeSpan TravelTime = TimeSpan.FromMilliseconds(30), LeastOffset = TimeSpan.FromMilliseconds(60);

    private bool resetServerTimeOffset = true;

    public ClientServerUtcTimeCorrector(MainServerConnection mainServerConnection)
    {
        mainServerConnection.OnConnectionStateChanged += isConnected => resetServerTimeOffset |= !isConnected;
        mainServerConnection.SystemService.OnServerUtcTime += Learn;
    }

    /// <summary>Without what developers shift it by.</summary>
    public DateTime NowServerTime => DeviceNow + TimeGetter.ServerOffset;

    private static DateTime DeviceNow => TimeGetter.Source.GetUtcNow().UtcDateTime;

    private void Learn(ServerUtcTimeEvt message)
    {
        var offset = new DateTime(message.ServerUtcTimeTicks, DateTimeKind.Utc) + TravelTime - DeviceNow;
        if (!resetServerTimeOffset && offset.Duration() >= TimeGetter.ServerOffset.Duration()) return;
        resetServerTimeOffset = false;
        TimeGetter.ServerOffset = offset.Duration() < LeastOffset ? TimeSpan.Zero : offset;
        LogUtil.Log($"Calculated the real time offset to be: {offset} - using offset value: {TimeGetter.ServerOffset}. AssumedServerTime: {NowServerTime}");
    }
}
