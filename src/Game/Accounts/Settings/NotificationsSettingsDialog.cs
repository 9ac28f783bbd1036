using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What the player wants to be told while away. The server keeps five of the choices, the device two.</summary>
public sealed partial class NotificationsSettingsDialog : ZuvoBehaviour
{
    public const string Path = "UI/NotificationsSettingsDialog";

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly SettingsService settings = null!;
    [Inject] private readonly IPushNotificationPermissionRequester permission = null!;
    private PushNotificationConfig? config;

    protected override void OnStarted()
    {
        mainServer.UserService.GetPushNotificationConfig(new GetPushNotificationConfigReq()).SetTarget(this)
            .OnComplete(answer => Show(config = answer.Config ?? new()))
            .OnFailed(() =>
            {
                LogUtil.LogError("Failed to get notification config.");
                InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
                dialog.CloseDialog();
            });
        permission.TryRequestPermission();
    }

    protected override void OnDisabled()
    {
        if (config is null || World.IsQuitting) return;
        mainServer.UserService.SetPushNotificationConfig(new SetPushNotificationConfigReq { Config = config }).NotSettingTargetOnPurpose()
            .OnFailed(static () => InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON));
    }

    private void Show(PushNotificationConfig choices)
    {
        privateMessage.Keeps(choices.PrivateMessage, on => choices.PrivateMessage = on);
        friendRequest.Keeps(choices.FriendRequests, on => choices.FriendRequests = on);
        fbFriendJoined.Keeps(choices.FacebookFriendJoined, on => choices.FacebookFriendJoined = on);
        friendOnline.Keeps(choices.FriendCameOnline, on => choices.FriendCameOnline = on);
        clubClash.Keeps(choices.ClubClash, on => choices.ClubClash = on);
        var local = settings.Settings;
        hourlyBonus.Keeps(local.HourlyBonusNotificationsEnabled, on => settings.Modify(all => all.HourlyBonusNotificationsEnabled = on));
        comeBack.Keeps(local.ComeBackNotificationsEnabled, on => settings.Modify(all => all.ComeBackNotificationsEnabled = on));
        spinner.FadeOut(0.3f);
    }
}
