using DataMainServer;
using DataMainServer.Friends;
using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>
/// One private conversation. Its host tells it with whom before it starts, and switches it off when it hides: while any panel is
/// on, no message makes a toast.
/// </summary>
public sealed partial class ConversationPanel : ZuvoBehaviour
{
    private const int PageSize = 100;
    private const float HighlightSeconds = 2;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly ConversationsManager conversationsManager = null!;
    [Inject] private readonly ConversationMessagesCache cache = null!;
    [Inject] private readonly PrivateChatForwarder forwarder = null!;
    [Inject] private readonly MessageNotificationDisplayer notificationDisplayer = null!;
    private readonly HashSet<long> shownIds = [];
    private bool hasStarted;

    /// <summary>It asks its host to close it.</summary>
    public event Action? OnCloseButtonClick;

    /// <summary>None until the first message is sent.</summary>
    public Conversation? Conversation { get; set; }

    public UserRep? RecipientUserRep { get; set; }

    public required MessageList Messages { get; init; }

    public required ChatInput Input { get; init; }

    public required UserView Header { get; init; }

    private string? RecipientId => (RecipientUserRep ?? Conversation?.UserRep)?.UserId;

    public void OpenConversation(Conversation? conversation, UserRep recipient) =>
        (Conversation, RecipientUserRep) = (conversation, recipient);

    public void StartConversation(UserRep recipient) => RecipientUserRep = recipient;

    protected override void OnEnabled()
    {
        notificationDisplayer.Handlers.Register(0, NeedsNoToast);
        mainServer.PrivateChatService.OnMessageReceived += OnMessageReceived;
        mainServer.OnAuthenticated += OnAuthenticated;
        forwarder.OnMessageSent += OnMessageSent;
        conversationsManager.OnConversationRemoved += OnConversationRemoved;
        friendsManager.OnFriendUpdated += OnFriendUpdated;
        friendsManager.OnFriendAddedOrUpdated += OnFriendAdded;
        friendsManager.OnUserBlocked += OnParted;
        friendsManager.OnFriendRemoved += OnParted;
        if (hasStarted) Refresh();
    }

    protected override void OnStarted()
    {
        hasStarted = true;
        ShowRecipient();
        if (RecipientId is { } id) Input.Set(id, Send);
        Refresh();
    }

    protected override void OnDisabled()
    {
        notificationDisplayer.Handlers.Unregister(NeedsNoToast);
        mainServer.PrivateChatService.OnMessageReceived -= OnMessageReceived;
        mainServer.OnAuthenticated -= OnAuthenticated;
        forwarder.OnMessageSent -= OnMessageSent;
        conversationsManager.OnConversationRemoved -= OnConversationRemoved;
        friendsManager.OnFriendUpdated -= OnFriendUpdated;
        friendsManager.OnFriendAddedOrUpdated -= OnFriendAdded;
        friendsManager.OnUserBlocked -= OnParted;
        friendsManager.OnFriendRemoved -= OnParted;
    }

    private bool NeedsNoToast(MessageReceivedEvt received) => true;

    private void ShowRecipient() => Header.Show(RecipientUserRep);

    private void Refresh()
    {
        if (Conversation is null)
        {
            FindConversation();
            return;
        }
        LoadPage(Conversation.ConversationId);
        Input.SetSendingMessages(friendsManager.IsYourFriend(Conversation.UserRep?.UserId));
    }

    private void FindConversation()
    {
        if (RecipientId is null) return;
        Messages.BeginLoading();
        mainServer.PrivateChatService.GetConversationWithUser(new() { UserId = RecipientId }).SetTarget(this)
            .OnComplete(answer =>
            {
                Conversation = answer.Conversation;
                Input.SetSendingMessages(Conversation?.AllowWriting ?? true);
                if (Conversation is null) ShowMessages([]);
                else LoadPage(Conversation.ConversationId);
            })
            .OnFailed(Messages.FailLoading);
    }

    private void LoadPage(long conversationId)
    {
        Messages.BeginLoading();
        var request = new GetMessagesReq
        {
            ConversationId = conversationId, BeforeTimestamp = 0, Count = PageSize, CanInterpretJSON = true,
        };
        if (cache.GetCachedMessages(request) is { } cached)
        {
            Show(cached);
            return;
        }
        mainServer.PrivateChatService.GetMessages(request).SetTarget(this)
            .OnComplete(page =>
            {
                cache.StoreResult(request, page);
                Show(page);
            })
            .OnFailed(() =>
            {
                Messages.FailLoading();
                LogUtil.LogError("Failed to load conversation: " + conversationId);
            });

        void Show(GetMessagesRes page)
        {
            ShowMessages(page.Messages ?? []);
            if (page.UnreadMessages > 0 && IsActive) MarkAsConversationRead(conversationId);
        }
    }

    /// <summary>Rows that stand already are kept, with their translations and whatever they play.</summary>
    private void ShowMessages(List<ConversationMessage> page)
    {
        // If none of this page is known, messages between it and the shown ones are missing.
        if (page.Count > 0 && !page.Exists(message => shownIds.Contains(message.MessageId))) RemoveAll();
        Messages.AddPage(page, message =>
        {
            if (shownIds.Add(message.MessageId)) Messages.Add(TemplateOf(message), row => Fill(row, message));
        });
    }

    private void RemoveAll()
    {
        shownIds.Clear();
        foreach (var row in Messages.Rows.ToList()) Messages.Remove(row);
    }

    private void ShowNew(ConversationMessage message, string sound)
    {
        if (!shownIds.Add(message.MessageId)) return;
        ChatSounds.Play(sound);
        Messages.AddNew(TemplateOf(message), row => Fill(row, message), IsOwn(message)).Highlight(HighlightSeconds, HighlightSeconds);
    }

    private bool IsOwn(ConversationMessage message) => message.SourceUserId == userRepStorage.UserRepData?.UserId;

    private Template<MessageListItem> TemplateOf(ConversationMessage message) =>
        IsOwn(message) ? MessageListItem.Sent : MessageListItem.Received;

    private void Fill(MessageListItem row, ConversationMessage message) =>
        row.SetMessage(message, IsOwn(message) ? userRepStorage.UserRepData : RecipientUserRep);

    private void MarkAsConversationRead(long conversationId) =>
        mainServer.PrivateChatService.MarkConversationAsRead(new() { ConversationId = conversationId }).NotSettingTargetOnPurpose()
            .OnComplete(_ => forwarder.NotifyConversationRead(conversationId));

    /// <summary>The calls outlive the panel: the list, the cache and the charges must hear of what the server has taken.</summary>
    private void Send(string text, Action<bool> onDone)
    {
        var service = mainServer.PrivateChatService;
        if (Conversation is not { ConversationId: var id })
        {
            service.SendMessageToUser(new() { TargetUserId = RecipientId, Message = text }).Patiently()
                .OnComplete(answer => Settle(answer.Result, answer.Message, answer.ConversationId)).OnFailed(Fail);
            return;
        }
        service.SendMessageToConversation(new() { ConversationId = id, Message = text }).Patiently()
            .OnComplete(answer =>
            {
                Settle(answer.Result, answer.Message, id);
                Analytics.Event(
                    "ChatMessageSent",
                    new() { ["MessageLength"] = text.Length, ["FriendOnline"] = friendsManager.IsFriendOnline(RecipientId) });
            })
            .OnFailed(Fail);

        void Settle(SendMessageResult result, ConversationMessage? message, long conversationId)
        {
            if (result == SendMessageResult.SUCCESS && message is not null)
            {
                forwarder.NotifyMessageSent(message, conversationId);
                onDone(true);
                if (IsActive && Conversation is null) OnFirstMessage(message, ChatSounds.Sent);
            }
            else if (result == SendMessageResult.BANNED_BY_ADMIN)
            {
                InGameNotificationManagerSingleton.DisplayNotification(
                    LocText.BANNED_CHAT_NOTIFICATION_WHEN_TRYING_TO_SEND, notificationType: InGameNotificationType.NEGATIVE);
                onDone(false);
            }
            else
            {
                Fail();
                if (!IsDestroyed) Input.SetSendingMessages(false);
            }
        }

        void Fail()
        {
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_SENDINGMESSAGEFAILED);
            onDone(false);
        }
    }

    /// <summary>Also what was still on its way when an earlier panel of this conversation closed.</summary>
    private void OnMessageSent(ConversationMessage message, long conversationId)
    {
        if (conversationId == Conversation?.ConversationId) ShowNew(message, ChatSounds.Sent);
    }

    private void OnMessageReceived(MessageReceivedEvt received)
    {
        if (received.Message is not { SourceUserId: { } sender } message || shownIds.Contains(message.MessageId)) return;
        if (sender != RecipientId && received.ConversationId != Conversation?.ConversationId) return;
        if (Conversation is null)
        {
            OnFirstMessage(message, ChatSounds.Received);
            return;
        }
        MarkAsConversationRead(Conversation.ConversationId);
        ShowNew(message, ChatSounds.Received);
    }

    /// <summary>It has made the conversation.</summary>
    private void OnFirstMessage(ConversationMessage message, string sound)
    {
        ShowNew(message, sound);
        FindConversation();
    }

    private void OnAuthenticated(bool success)
    {
        if (success && hasStarted) Refresh();
    }

    private void OnFriendAdded(string userId)
    {
        if (userId == RecipientId) Refresh();
    }

    private void OnFriendUpdated(FriendRep friend)
    {
        if (friend.UserRep is not { } user || user.UserId != RecipientId) return;
        RecipientUserRep = user;
        ShowRecipient();
    }

    private void OnParted(string userId)
    {
        if (userId == RecipientId) OnCloseButtonClick?.Invoke();
    }

    private void OnConversationRemoved(long conversationId)
    {
        if (conversationId == Conversation?.ConversationId) OnCloseButtonClick?.Invoke();
    }
}
