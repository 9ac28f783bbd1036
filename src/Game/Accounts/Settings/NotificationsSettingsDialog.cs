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

    protected override void OnStarted()
    {
        mainServer.UserService.GetPushNotificationConfig(new GetPushNotificationConfigReq()).SetTarget(this)
            .OnComplete(answer => Show(answer.Config ?? new()))
            .OnFailed(() =>
            {
                LogUtil.LogError("Failed to get notification config.");
                InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
                dialog.CloseDialog();
            });
        permission.TryRequestPermission();
    }

    private void Show(PushNotificationConfig choices)
    {
        Keep(privateMessage, choices.PrivateMessage, on => choices.PrivateMessage = on);
        Keep(friendRequest, choices.FriendRequests, on => choices.FriendRequests = on);
        Keep(fbFriendJoined, choices.FacebookFriendJoined, on => choices.FacebookFriendJoined = on);
        Keep(friendOnline, choices.FriendCameOnline, on => choices.FriendCameOnline = on);
        Keep(clubClash, choices.ClubClash, on => choices.ClubClash = on);
        var local = settings.Settings;
        hourlyBonus.Keeps(local.HourlyBonusNotificationsEnabled, on => settings.Modify(all => all.HourlyBonusNotificationsEnabled = on));
        comeBack.Keeps(local.ComeBackNotificationsEnabled, on => settings.Modify(all => all.ComeBackNotificationsEnabled = on));
        spinner.FadeOut(0.3f);

        // Each press is sent at once: the window may be closed before the dialog is.
        void Keep(Switch choice, bool value, Action<bool> store) => choice.Keeps(value, on =>
        {
            store(on);
            mainServer.UserService.SetPushNotificationConfig(new() { Config = choices }).NotSettingTargetOnPurpose()
                .OnFailed(static () => InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON));
        });
    }
}
