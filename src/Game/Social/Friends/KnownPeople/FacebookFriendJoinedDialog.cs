/*
 * Shows one stored notification that an acquaintance has joined, and offers to send him a friend
 * request. SetNotification must be called after the dialog is created: it unpacks the data, fills
 * the view, decides whether the button appears, then removes the notification and reports a quest
 * event. A click on the button goes through FriendSentRequestsManager, whose callback closes the
 * dialog.
 */
using DataMainServer;
using DataMainServer.PersistentNotifications;
using DataMainServer.Quests;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Somebody whom the player knows has begun to play. The news is used up by being shown.</summary>
public sealed class FacebookFriendJoinedDialog : Component
{
    public const string Path = "UI/FacebookFriendJoinedDialog";

    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly FriendSentRequestsManager sentRequests = null!;
    [Inject] private readonly QuestManager questManager = null!;
    [Inject] private readonly ServerAddress server = null!;
    [Inject] private readonly IDialog dialog = null!;
    private readonly UserView userView = SocialLook.HeroUser(30);
    private readonly GlazedButton addFriendButton = new()
    {
        Text = LocText.ADD_TO_FRIENDS_BUTTON, Sign = Signs.AddPerson, Kind = ButtonKind.Lemon,
    };
    private UserRep? userRep;

    public static ScreenObject Build()
    {
        var prompt = new FacebookFriendJoinedDialog();
        return SocialLook.Prompt(
            "KnownPersonJoined", new DialogSimple(), prompt, prompt.userView, Theme.Aegean,
            Notice.Row(Notice.Text($"{LocText.FB_FRIEND_JOINED_TITLE}\n{LocText.FB_FRIEND_JOINED_FOOTER}")),
            Notice.Buttons(prompt.addFriendButton));
    }

    public void SetNotification(PersistentNotification notification)
    {
        // Missing or unreadable data ends in an empty record, so the dialog still opens, without
        // flag or button, and the notification is still used up.
        var news = NetworkUtil.TryDeserializeThrift<NotificationFacebookFriendJoined>(notification.Data ?? []) ?? new();
        userRep = news.UserRep;
        // As the network knows him; the face that he has in the game shows where it has no picture.
        userView.Show(new UserRep
        {
            Name = news.FacebookName, CountryCode = userRep?.CountryCode, AvatarData = userRep?.AvatarData,
            PictureURL = server.Web($"test-network/pictures/{Uri.EscapeDataString(news.FacebookId ?? "")}")?.ToString(),
        });
        userView.FlagImage!.SceneObject.Active = userRep is not null;
        // Hidden when there is no game account to ask or he is a friend already. This also guards
        // the click handler, which relies on userRep being set.
        addFriendButton.SceneObject.Active = userRep is not null && !friendsManager.IsYourFriend(userRep.UserId);
        // From here the next menu entry no longer finds this news.
        notifications.RemoveNotification(notification.Id);
        questManager.HandleQuestEvent(QuestType.INVITE_FRIEND_TO_INSTALL);
    }

    protected override void OnCreated() => addFriendButton.Clicked += () => sentRequests.Ask(userRep!, addFriendButton, () =>
    {
        addFriendButton.Text = LocText.REQUEST_PENDING_INFO;
        dialog.CloseDialog();
    });
}
