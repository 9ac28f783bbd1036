/*
 * Turns stored notifications about invited friends into one dialog with a picture, a name and a
 * button that opens a chat. ShowJoined and ShowAdded go through ShowAll, which queues the dialog
 * and feeds it each notification whose sender is still a friend. SetNotification then shows the
 * sender, counts him and removes the notification. The two Build variants differ only in title and
 * sentence.
 */
using DataMainServer;
using DataMainServer.PersistentNotifications;
using DataMainServer.Quests;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>An invitation has made two players friends: shows the other one, and offers to write to him. One card tells of all who came.</summary>
public sealed class InvitationFriendJoinedDialog : Component
{
    /// <summary>For who has invited, and for who has followed the link.</summary>
    public const string JoinedPath = "UI/InvitationFriendJoinedDialog", AddedPath = "UI/InvitationFriendAddedDialog";

    [Inject] private readonly StartSequence startSequence = null!;
    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    [Inject] private readonly QuestManager questManager = null!;
    [Inject] private readonly FriendsManager friendsManager = null!;
    private readonly DialogSimple dialog = new();
    private readonly GlazedButton okButton = new()
    {
        Text = LocText.FRIEND_INVITATION_SAY_HELLO, Sign = Signs.Chat, Kind = ButtonKind.Lemon,
    };
    private readonly UserView friend = new()
    {
        AvatarImage = new PlayerPicture(), UsernameText = Writing.Line("", Theme.Round(24, Theme.SeaDeep), At.Center), OpensProfile = false,
    };

    private readonly Label sentence = Notice.Text();
    private UserRep? friendUserRep;
    /// <summary>
    /// Counts the notifications taken in by this card; it decides whether the sentence from Build
    /// stays or is replaced by a number.
    /// </summary>
    private int friendCount;

    public static ScreenObject BuildJoined() => Build(LocText.FRIEND_INVITATION_JOINED_TITLE, LocText.FRIEND_INVITATION_JOINED_TEXT);

    public static ScreenObject BuildAdded() => Build(LocText.FRIEND_ADDED, LocText.FRIEND_INVITATION_ADDED_TEXT);

    public static void ShowJoined(MenuEntry entry) => ShowAll(entry, PersistentNotificationType.FriendInvitationJoined, JoinedPath);

    public static void ShowAdded(MenuEntry entry) => ShowAll(entry, PersistentNotificationType.FriendInvitationProcessed, AddedPath);

    /// <summary>The last one is shown, and all are counted. Whoever was new when he came has his name by now.</summary>
    public void SetNotification(PersistentNotification notification)
    {
        // Null when the data can't be read as a friend's record. The friends manager's own record
        // is preferred, and the one inside the notification is the fallback.
        var cameAs = FriendIn(notification);
        SetUserInfo(friendsManager.Get(cameAs?.UserId)?.UserRep ?? cameAs);
        // With one friend the sentence from Build stays. With three, the second call writes 2 and
        // the third writes 3, so the last number stands.
        if (++friendCount > 1) sentence.Text = Translator.T(LocKey.FRIEND_REQUESTS_ACCEPTED, friendCount);
        // Removing while the caller goes through its list works because FindAll in OfFriends gave
        // it a list of its own.
        notifications.RemoveNotification(notification.Id);
        questManager.HandleQuestEvent(QuestType.INVITE_FRIEND_TO_INSTALL);
    }

    /// <summary>
    /// Keeps the record as well as showing it, since OpenChat needs it later. With several
    /// notifications the last call decides whom the button writes to.
    /// </summary>
    public void SetUserInfo(UserRep? userRep) => friend.Show(friendUserRep = userRep);

    public void OpenChat()
    {
        dialog.CloseDialog();
        // Goes in at the front of the start sequence, so the chat comes before the steps still
        // waiting there. Without a friend's record the button only closes the dialog.
        if (friendUserRep is not null) startSequence.Insert(0, new OpenChatAndWaitTillClosed(friendUserRep));
    }

    protected override void OnCreated() => okButton.Clicked += OpenChat;

    /// <summary>By the time of the card some may be friends no more.</summary>
    private static void ShowAll(MenuEntry entry, PersistentNotificationType type, string path)
    {
        // A cheap look at the raw count, to queue nothing when there is no news of this type.
        // Friendship is tested only in the lambdas below.
        if (entry.Notifications(type).Count == 0) return;
        // Both lambdas call OfFriends afresh instead of holding a list from the time of queueing.
        // If nobody is left, isWanted is false. Notifications from people who are no longer
        // friends are not passed to SetNotification, so this dialog doesn't remove them.
        entry.Queue.AddDialog(entry.Dialog<InvitationFriendJoinedDialog>(
            path, joined => OfFriends().ForEach(joined.SetNotification), isWanted: () => OfFriends().Count > 0));

        List<PersistentNotification> OfFriends() =>
            entry.Notifications(type).FindAll(news => entry.Get<FriendsManager>().IsYourFriend(FriendIn(news)?.UserId));
    }

    /// <summary>
    /// Missing data becomes an empty array, and a failed read gives null instead of a record, so
    /// callers must expect null.
    /// </summary>
    private static UserRep? FriendIn(PersistentNotification notification) =>
        NetworkUtil.TryDeserializeThrift<NotificationFriendInvitationJoined>(notification.Data ?? [])?.FriendUserRep;

    private static ScreenObject Build(string title, string sentence)
    {
        var joined = new InvitationFriendJoinedDialog { sentence = { Text = sentence } };
        var panel = Notice.Panel(
            "FriendJoined", Notice.Crest(joined.friend.AvatarImage!), Notice.Row(Notice.Title(title)),
            Notice.Room("Friend", 34, new ScreenObject("Name") { Fill = new(0), Components = [joined.friend.UsernameText!] }),
            Notice.Row(joined.sentence), Notice.Buttons(joined.okButton), Notice.Close(joined.dialog));
        // The panel is made from graphics that belong to these components, so the very same
        // instances must be attached; new ones would show their changes nowhere.
        panel.AddComponent(joined.friend);
        panel.AddComponent(joined);
        return DialogScreen.Around(joined.dialog, panel);
    }
}
