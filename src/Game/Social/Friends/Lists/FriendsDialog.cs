using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>For developers: what the server counts as unread, and the way to every list.</summary>
public sealed class FriendsDialog : Component
{
    public const string Path = "UI/FriendsDialog";

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly PrivateChatForwarder forwarder = null!;
    private readonly Label
        totalUnreadMessages = Writing.Line("0", Theme.Number, At.Right), unreadConversations = Writing.Line("0", Theme.Number, At.Right);

    public static ScreenObject Build()
    {
        var (dialog, hub) = (new DialogSimple(), new FriendsDialog());
        var panel = Notice.Panel(
            "FriendsHub", Notice.Crest(CafeArt.TwoCups, Theme.Aegean),
            Count("Unread messages", hub.totalUnreadMessages), Count("Unread conversations", hub.unreadConversations),
            Way(LocText.FRIENDS, FriendListDialog.Path), Way(LocText.CONVERSATION_LIST_TITLE, ConversationListDialog.Path),
            Way(LocText.FRIEND_REUQESTS_DIALOG_TITLE, FriendRequestsListDialog.Path),
            Way(LocText.FRIEND_SENT_REQUESTS_TITLE, FriendsSentRequestsDialog.Path),
            Way(LocText.BLOCKED_USERS_DIALOG_TITLE, BlockedUsersListDialog.Path), Notice.Close(dialog));
        panel.AddComponent(hub);
        return DialogScreen.Around(dialog, panel);

        static ScreenObject Count(string what, Label count) => Notice.Room(
            what, 28, new ScreenObject("What") { Fill = new(12, 0), Components = [Writing.Line(what, Theme.Body)] },
            new ScreenObject("Count") { Fill = new(12, 0), Components = [count] });

        static ScreenObject Way(string text, string path) => new("Way")
        {
            Components = [new GlazedButton { Text = text }, new OpensDialog(path), new LayoutElement { PreferredHeight = 50 }],
        };
    }

    protected override void OnStarted()
    {
        mainServer.PrivateChatService.OnMessageReceived += OnMessageReceived;
        forwarder.OnConversationRead += OnConversationRead;
        FetchCounts();
    }

    protected override void OnDestroyed()
    {
        mainServer.PrivateChatService.OnMessageReceived -= OnMessageReceived;
        forwarder.OnConversationRead -= OnConversationRead;
    }

    private void OnMessageReceived(MessageReceivedEvt received) => FetchCounts();

    private void OnConversationRead(long conversationId) => FetchCounts();

    private void FetchCounts()
    {
        mainServer.PrivateChatService.GetTotalUnreadMessageCount(new()).SetTarget(this)
            .OnComplete(answer => totalUnreadMessages.Text = $"{answer.TotalUnreadMessageCount}");
        mainServer.PrivateChatService.GetUnreadConversationCount(new()).SetTarget(this)
            .OnComplete(answer => unreadConversations.Text = $"{answer.UnreadConversationCount}");
    }
}
