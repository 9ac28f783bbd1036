using Engine;
using Externals;

namespace Game;

/// <summary>Puts below itself the notes of those events that run, and that have something to say after this kind of game.</summary>
public sealed class GameEndEventNotificationSpawner : Component
{
    [Inject] private readonly GameEndEventNotification[] eventNotifications = null!;
    [Inject] private readonly GameEventsManager gameEventsManager = null!;
    [Inject] private readonly GameLaunchSettings launchSettings = null!;
    [Inject] private readonly Container container = null!;

    protected override void OnStarted()
    {
        foreach (var notification in eventNotifications)
        {
            if (!gameEventsManager.IsEventActive(notification.GameEventId) || !IsForThisGame(notification)) continue;
            if (notification.NotificationTemplate.Load() is { } template) container.CreateTree(template, Transform);
        }
    }

    private bool IsForThisGame(GameEndEventNotification notification)
    {
        switch (launchSettings.GameType)
        {
            case GameType.SINGLE_PLAYER: return notification.ShowInSinglePlayerWinDialog;
            case GameType.NETWORK: return notification.ShowInNetworkWinDialog;
            case GameType.NETWORK_SPECTATOR: return notification.ShowInNetworkSepectaorWinDialog;
            case GameType.TUTORIAL: return notification.ShowInTutorialWinDialog;
            default:
                LogUtil.LogError("GameType not implemented here.");
                return false;
        }
    }
}
