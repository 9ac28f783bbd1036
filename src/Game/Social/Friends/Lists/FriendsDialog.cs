/*
 * Shows two unread counts and opens the lists of friends, conversations, received requests, sent
 * requests and blocked users. Build lays out the panel around the two Gain fields of the hub
 * component and then adds the hub to it. Once started, the hub fetches both counts, and does so
 * again whenever a message comes in or a conversation is read, until it is destroyed.
 */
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
    /// <summary>
    /// Both show 0 until their first answers arrive.
    /// </summary>
    private readonly Gain
        totalUnreadMessages = new() { Thing = Things.Letter, Tone = Theme.Bloom, Amount = "0", What = "unread messages" },
        unreadConversations = new() { Thing = CafeArt.TwoCups, Tone = Theme.Sea, Amount = "0", What = "conversations" };

    public static ScreenObject Build()
    {
        // The hub is made before the panel because the panel's content takes in its two Gain
        // fields.
        var (dialog, hub) = (new DialogSimple(), new FriendsDialog());
        var panel = Notice.Panel(
            "FriendsHub", 640,
            Notice.Room("View", 200, new ScreenObject("Picture") { Fill = new(16 - Notice.Side, -4), Children = [CafeArt.Terrace()] }),
            Notice.Row(Notice.Title(LocText.FRIENDS)),
            Notice.Room(
                "Unread", 88,
                new ScreenObject("Messages") { Place = (At.Left, 0, 0, 276, 88), Components = [hub.totalUnreadMessages] },
                new ScreenObject("Conversations") { Place = (At.Right, 0, 0, 276, 88), Components = [hub.unreadConversations] }),
            Ways(
                (LocText.FRIENDS, Signs.People, FriendListDialog.Path),
                (LocText.CONVERSATION_LIST_TITLE, Signs.Chat, ConversationListDialog.Path)),
            Ways(
                (LocText.FRIEND_REUQESTS_DIALOG_TITLE, Signs.AddPerson, FriendRequestsListDialog.Path),
                (LocText.FRIEND_SENT_REQUESTS_TITLE, Signs.Send, FriendsSentRequestsDialog.Path)),
            Ways((LocText.BLOCKED_USERS_DIALOG_TITLE, Signs.Barred, BlockedUsersListDialog.Path)),
            Notice.Close(dialog));
        panel.AddComponent(hub);
        return DialogScreen.Around(dialog, panel);

        // Makes one row of buttons, each of which opens the dialog at its own path.
        static ScreenObject Ways(params (string Text, string Sign, string Path)[] ways)
        {
            GlazedButton[] buttons = [.. ways.Select(static way => new GlazedButton { Text = way.Text, Sign = way.Sign })];
            var row = Notice.Buttons(48, buttons);
            // Zip pairs by position. That fits because the buttons were made from the ways one by
            // one, in the same order.
            foreach (var (button, way) in buttons.Zip(ways)) button.SceneObject.AddComponent(new OpensDialog(way.Path));
            return row;
        }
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

    /// <summary>
    /// The event only triggers the fetch. The totals come from the server and aren't added up here,
    /// so they can't drift from its count.
    /// </summary>
    private void OnMessageReceived(MessageReceivedEvt received) => FetchCounts();

    private void OnConversationRead(long conversationId) => FetchCounts();

    private void FetchCounts()
    {
        // The two requests are independent: each answer sets its own number, in whatever order
        // they arrive, and a request that fails leaves the former number standing.
        mainServer.PrivateChatService.GetTotalUnreadMessageCount(new()).SetTarget(this)
            .OnComplete(answer => totalUnreadMessages.Amount = $"{answer.TotalUnreadMessageCount}");
        mainServer.PrivateChatService.GetUnreadConversationCount(new()).SetTarget(this)
            .OnComplete(answer => unreadConversations.Amount = $"{answer.UnreadConversationCount}");
    }
}
