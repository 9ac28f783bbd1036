using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>A friend has opened the player's gift. The news is used up by being shown.</summary>
public sealed class GiftClaimedByFriendDialog : Component
{
    public const string Path = "UI/GiftClaimedByFriendDialog";

    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    private readonly UserView friendView = SocialLook.HeroUser(30);

    public static ScreenObject Build()
    {
        var (dialog, prompt) = (new DialogSimple(), new GiftClaimedByFriendDialog());
        var ok = new GlazedButton { Text = LocText.OK_BUTTON, Kind = ButtonKind.Lemon };
        ok.Clicked += dialog.UI_Quit;
        var gift = new ScreenObject("Picture")
        {
            Place = (At.Center, 0, 0, 92, 92), Components = [new ThingGraphic { Thing = Things.Gift }],
        };
        return SocialLook.Prompt(
            "GiftClaimed", dialog, prompt, prompt.friendView, Theme.Leaf,
            Notice.Room("Gift", 96, gift),
            Notice.Row(Notice.Text(LocText.GIFT_CLAIMED_BY_FRIEND_TEXT)), Notice.Buttons(ok));
    }

    public void SetNotification(PersistentNotification notification)
    {
        friendView.Show(NetworkUtil.TryDeserializeThrift<NotificationGiftClaimed>(notification.Data ?? [])?.RecipientUserRep);
        notifications.RemoveNotification(notification.Id);
    }
}
