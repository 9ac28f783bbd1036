using Externals;
using Zuvo.Localization;

namespace Game;

public enum ConnectFailReason
{
    /// <summary>No socket opened in time.</summary>
    FAILED_TO_CONNECT,

    /// <summary>The request for a place got no answer.</summary>
    FAILED_TO_JOIN,

    /// <summary>The server has no such place.</summary>
    JOIN_RETURNED_FALSE,
}

/// <summary>One attempt to reach a table. It owns its connection until it hands it over, and fails at most once.</summary>
internal sealed class TableConnector(GameServerConnectionManager connections, Action<ConnectFailReason>? onFail)
{
    private const string FailureTag = "The table can't be reached";

    private Run? timeLimit;
    private bool hasEnded;

    public GameServerConnection Connection { get; } = connections.CreateConnection();

    /// <summary>From the moment the socket opens its events wait, until the table is there to show them.</summary>
    public void Connect(string? url, float? secondsAtMost, Action onConnected)
    {
        if (secondsAtMost is { } seconds) timeLimit = Run.After(seconds, () => Fail(ConnectFailReason.FAILED_TO_CONNECT));
        Connection.Connect(url ?? "", isConnected =>
        {
            if (hasEnded) return;
            timeLimit?.Abort();
            if (!isConnected)
            {
                InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_CANTCONNECTGAMESERVER, FailureTag);
                Fail(ConnectFailReason.FAILED_TO_CONNECT);
                return;
            }
            InGameNotificationManagerSingleton.HideNotificationTag(FailureTag, clearAllScheduled: true);
            Connection.PauseEventCallbacks();
            onConnected();
        });
    }

    /// <summary>The connection is the table's from now on.</summary>
    public void HandOver() => hasEnded = true;

    public void Fail(ConnectFailReason reason)
    {
        if (hasEnded) return;
        Abandon();
        ZuvoRun.TryRun("Telling of a failed join", () => onFail?.Invoke(reason));
    }

    /// <summary>Ends it without a word.</summary>
    public void Abandon()
    {
        if (hasEnded) return;
        hasEnded = true;
        if (Connection.IsConnected) Connection.Disconnect();
        connections.RemoveConnection(Connection);
    }
}
