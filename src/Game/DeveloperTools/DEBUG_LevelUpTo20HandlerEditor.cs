using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>When asked by a stored flag, makes the player one of level 20 with a board, spares him the dialogs of it, and signs in anew.</summary>
public sealed class DEBUG_LevelUpTo20HandlerEditor : Component
{
    public const string RequestKey = "DEBUG_LEVEL_UP_TO_20_PREFS_KEY";

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    [Inject] private readonly AuthenticationManager authentication = null!;

    protected override void OnUpdated()
    {
        bool isSigningIn = authentication.AuthenticationState is AuthenticationState.NOT_AUTHENTICATED
            or AuthenticationState.INPROGRESS_CREATING_NEW_USER or AuthenticationState.INPROGRESS_AUTHENTICATING;
        if (isSigningIn || !ZuvoPlayerPrefs.GetBool(RequestKey)) return;
        ZuvoPlayerPrefs.SetBool(RequestKey, false);
        mainServer.CollectablesService.DEBUG_MarkAsCollected(
            new() { CollectionId = CollectablesServiceConstants.BoardsCollectablesId, ItemId = SharedRandom.Range(1, 50) });
        mainServer.DebugService.DEBUG_AddLevel(new() { LevelChangeAmount = 20 }).NotSettingTargetOnPurpose()
            .OnComplete(_ =>
            {
                EngineLog.Info("DEBUG_LevelUpTo20Handler set lvl to 20.");
                Run.After(0.5f, RemoveNotificationsAndSignInAgain);
            })
            .OnFailed(static () => EngineLog.Error("DEBUG_LevelUpTo20Handler failed to set lvl to 20."));
    }

    private void RemoveNotificationsAndSignInAgain()
    {
        var all = notifications.GetAll().ToArray();
        int awaited = all.Length;
        if (awaited == 0) mainServer.Disconnect();
        foreach (var notification in all) notifications.RemoveNotification(notification.Id, _ => Answered(), Answered);

        void Answered()
        {
            if (--awaited == 0) mainServer.Disconnect();
        }
    }
}
