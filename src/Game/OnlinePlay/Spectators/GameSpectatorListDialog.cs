using DataGameServer;
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Who watches the table, as it was when the dialog opened.</summary>
public sealed partial class GameSpectatorListDialog : Component
{
    public const string Path = "UI/GameSpectatorListDialog";

    [Inject] private readonly GameServerConnection gameServerConnection = null!;
    [Inject] private readonly Container container = null!;

    public required SceneObject LoadingSpinner { get; init; }

    /// <summary>Switched off at first.</summary>
    public required SceneObject Nobody { get; init; }

    public required Template<UserView> ItemTemplate { get; init; }

    public required Transform ContentParent { get; init; }

    protected override void OnStarted() => gameServerConnection.GameService.GetSpectatorList(new GetSpectatorListReq())
        .SetTarget(this)
        .OnComplete(answer =>
            Show([.. (answer.SpectatorUserReps ?? []).Select(NetworkUtil.TryDeserializeThrift<UserRep>).OfType<UserRep>()]))
        .OnFailed(() =>
        {
            LoadingSpinner.Active = false;
            LogUtil.LogError("Failed to get games to spectate.");
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        });

    private void Show(List<UserRep> spectators)
    {
        (LoadingSpinner.Active, Nobody.Active) = (false, spectators.Count == 0);
        foreach (var user in spectators) container.Create(ItemTemplate, ContentParent).Show(user);
    }
}
