/*
 * Shows private conversations and friends in one sorted list and keeps it up to date. A change
 * takes one of two ways: a fetch, whose answer Rebuild turns into rows over several frames, or an
 * edit of one conversation or friend in place, followed by a sort. Both wait behind flags:
 * isFetchDeferred is served at once while the list is active, otherwise in OnEnabled, and
 * isSortDeferred in OnLateUpdated. Only one fetch runs at a time. Rows are matched by user id, so
 * a row outlives a rebuild as long as its user stays.
 */
using DataMainServer;
using DataMainServer.Friends;
using DataMainServer.PrivateChat;
using DataMainServer.UserStateSharing;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// A row for each friend, and for each other player with whom there is a conversation. It fetches by itself; while it is hidden,
/// fetching and sorting wait until it is seen again.
/// </summary>
public sealed partial class ConversationList : Component
{
    /// <summary>A longer list offers to be tidied.</summary>
    private const int ShortList = 20;

    private const int RowsInAFrame = 3;

    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly ConversationsManager conversationsManager = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly PrivateChatForwarder forwarder = null!;
    [Inject] private readonly Container instantiator = null!;
    [Inject] private readonly RoutineContext routineContext = null!;
    [Inject] private readonly MainMenuFriendsPanel? mainMenuFriendsPanel = null;
    /// <summary>
    /// The last answer. Change edits its objects in place, so a rebuild that is still under way
    /// picks up the new values.
    /// </summary>
    private List<Conversation> conversations = [];
    private string? currentConversationUserId;
    private Routine? rebuild;
    /// <summary>
    /// The fetch starts out as deferred, so that the first OnEnabled loads the list.
    /// </summary>
    private bool isFetchDeferred = true, isSortDeferred, getConversationInProgress;

    public event Action<ConversationListItem>? OnListItemClick;

    public required ClubConversationItem ClubConversationItem { get; init; }

    public required Transform RowContainer { get; init; }

    public required GroupAlpha EmptyListPanel { get; init; }

    public required GroupAlpha LoadingPanel { get; init; }

    public required SceneObject CleanFriendListRow { get; init; }

    /// <summary>From the top.</summary>
    public IReadOnlyList<ConversationListItem> Items => Rows.Items;

    /// <summary>
    /// Made on first use, when the container and RowContainer are set. The handler looks up
    /// OnListItemClick at the click, so it also reaches those who subscribe after the row was made.
    /// </summary>
    private RowPool<ConversationListItem> Rows => field ??= new(
        instantiator, ConversationListItem.Template, RowContainer, row => row.OnItemClick += clicked => OnListItemClick?.Invoke(clicked));

    public void RequestGetConversations()
    {
        // Set even if a fetch can't start now. It stays set while the list is hidden or another
        // fetch runs, and is then served by OnEnabled or by Show.
        isFetchDeferred = true;
        if (IsActive) GetConversations();
    }

    /// <summary>
    /// Several requests within a frame cost one sort.
    /// </summary>
    public void RequestSortConversations() => isSortDeferred = true;

    /// <param name="userId">Null: no private conversation is open.</param>
    public void SetCurrentConversation(string? userId)
    {
        // The old row is found by the old id, so this comes before the id changes. If the new user
        // has no row yet, Rebuild marks it later by the stored id.
        RowOf(currentConversationUserId)?.MarkAsCurrent(false, setUnreadBgFalse: true);
        currentConversationUserId = userId;
        RowOf(userId)?.MarkAsCurrent(true, setUnreadBgFalse: true);
        ClubConversationItem.MarkAsCurrent(false);
    }

    public void SetCurrentConversationClub()
    {
        // This also takes the mark off the club, so the club has to be marked afterwards.
        SetCurrentConversation(null);
        ClubConversationItem.MarkAsCurrent(true);
    }

    protected override void OnCreated()
    {
        // Every sign-in refills the friends, and so fetches anew.
        friendsManager.OnFriendsUpdated += RequestGetConversations;
        friendsManager.OnFriendUpdated += OnFriendUpdated;
        conversationsManager.OnConversationRemoved += OnConversationRemoved;
        mainServer.PrivateChatService.OnMessageReceived += OnMessageReceived;
        forwarder.OnMessageSent += OnMessageSent;
        forwarder.OnConversationRead += OnConversationRead;
    }

    protected override void OnEnabled()
    {
        // With no fetch due, a list that is shown again keeps its rows as they are.
        if (!isFetchDeferred) return;
        // The list has just been opened: it is filled anew, so that no old row moves under the player's hand.
        rebuild?.Stop();
        Rows.ReturnAll();
        GetConversations();
    }

    protected override void OnLateUpdated()
    {
        if (!isSortDeferred) return;
        isSortDeferred = false;
        // Sort reports false if the rows already stand in order, and the player's input is then
        // left alone.
        if (Rows.Sort(IConversationItemSortableSortFunctor.Compare)) World.Input.Interrupt(SceneObject);
    }

    protected override void OnDestroyed()
    {
        rebuild?.Stop();
        friendsManager.OnFriendsUpdated -= RequestGetConversations;
        friendsManager.OnFriendUpdated -= OnFriendUpdated;
        conversationsManager.OnConversationRemoved -= OnConversationRemoved;
        mainServer.PrivateChatService.OnMessageReceived -= OnMessageReceived;
        forwarder.OnMessageSent -= OnMessageSent;
        forwarder.OnConversationRead -= OnConversationRead;
    }

    private ConversationListItem? RowOf(string? userId) => userId is null ? null : Items.FirstOrDefault(row => row.UserId == userId);

    /// <summary>
    /// A friend's row without a conversation yields null here, which equals no id.
    /// </summary>
    private ConversationListItem? RowOf(long conversationId) =>
        Items.FirstOrDefault(row => row.Conversation?.ConversationId == conversationId);

    private void GetConversations()
    {
        // A change that comes meanwhile may be newer than the answer.
        if (getConversationInProgress) return;
        (isFetchDeferred, getConversationInProgress) = (false, true);
        // Only an empty list gives way to the loading panel. Rows that are already there stay
        // until the answer comes.
        if (Items.Count == 0)
        {
            // A fade that is still running would overwrite the alpha set next, so it is stopped
            // first.
            Tweens.Kill(LoadingPanel);
            (LoadingPanel.Alpha, LoadingPanel.SceneObject.Active) = (1, true);
            Tweens.Kill(EmptyListPanel);
            (EmptyListPanel.Alpha, EmptyListPanel.SceneObject.Active, CleanFriendListRow.Active) = (0, false, false);
        }
        mainServer.PrivateChatService.GetConversations(new() { Filter = ConversationFilter.NORMAL }).SetTarget(this)
            .OnComplete(answer => Show(answer.Conversations ?? []))
            .OnFailed(() =>
            {
                // An empty answer still goes through Show, which ends the loading state and lets
                // the next fetch start. Rebuild then lists the friends alone.
                LogUtil.LogError("Failed to get conversation list.");
                Show([]);
            });

        void Show(List<Conversation> answer)
        {
            conversations = answer;
            LoadingPanel.Fade(isShown: false, 0.1f);
            rebuild?.Stop();
            rebuild = routineContext.StartRoutine(Rebuild());
            getConversationInProgress = false;
            // A request that came during this fetch left the flag set, so the answer may be out of
            // date and is fetched again. This must follow the reset above, or GetConversations
            // would return at once.
            if (isFetchDeferred && IsActive) GetConversations();
        }
    }

    /// <summary>
    /// Whoever stays in the list keeps his row, and the player's click finds it. Rows that are built unseen would all wake in one frame, so they
    /// wait until the list is seen.
    /// </summary>
    private IEnumerator<Wait> Rebuild()
    {
        // Conversations without a user are left out. The friend may be null, for a partner who
        // isn't one.
        var partners = conversations.Where(static conversation => conversation.UserRep is not null)
            .Select(conversation => new ConversationItemToCreate(friendsManager.Get(conversation.UserRep!.UserId), conversation));
        var friends = friendsManager.GetAll().Select(static friend => new ConversationItemToCreate(friend, null));
        // UnionBy keeps the first entry for an id, so partners go before friends. Partners A, B
        // and friends B, C give A, B, C, with B keeping his conversation.
        var entries = partners.UnionBy(friends, static entry => entry.UserRep.UserId).ToList();
        entries.Sort(IConversationItemSortableSortFunctor.Compare);
        // Needs a finished list, because Return removes rows from Items while gone is walked
        // through.
        var gone = Items.ExceptBy(entries.Select(static entry => entry.UserRep.UserId), static row => row.UserId).ToList();
        // What stands below moves up.
        if (gone.Count > 0) World.Input.Interrupt(SceneObject);
        gone.ForEach(Rows.Return);
        foreach (var (index, entry) in entries.Index())
        {
            // A row that is kept stays where it is and a new one goes to the end, so the order is
            // right only after the sort requested below.
            var row = RowOf(entry.UserRep.UserId) ?? Rows.Take();
            row.Set(entry);
            row.MarkAsCurrent(row.UserId == currentConversationUserId, setUnreadBgFalse: false);
            // Pauses after the entries 0, 3, 6 and so on: the first frame sets one row, each later
            // one up to three. After the pause it also waits until the list is active.
            if (index % RowsInAFrame != 0) continue;
            yield return Wait.Frame;
            yield return Wait.Until(() => IsActive);
        }
        RequestSortConversations();
        if (entries.Count == 0) EmptyListPanel.Fade(isShown: true, 0.5f);
        // With 20 entries the row stays hidden, with 21 it shows, and only where a
        // mainMenuFriendsPanel was injected.
        CleanFriendListRow.Active = entries.Count > ShortList && mainMenuFriendsPanel is not null;
    }

    private void OnFriendUpdated(FriendRep friend)
    {
        if (RowOf(friend.UserRep!.UserId) is not { } row)
        {
            LogUtil.Log("Item not found: " + friend.UserRep.UserId);
            return;
        }
        // Only the friend is new; the conversation is carried over from the row.
        row.Set(new ConversationItemToCreate(friend, row.Conversation));
        RequestSortConversations();
    }

    private void OnConversationRemoved(long conversationId)
    {
        conversations.RemoveAll(conversation => conversation.ConversationId == conversationId);
        // The row stays for now, without its conversation. The rebuild after the fetch drops it
        // unless the user is a friend.
        RowOf(conversationId)?.SetConversation(null);
        RequestGetConversations();
    }

    private void OnMessageReceived(MessageReceivedEvt received) => Change(received.ConversationId, conversation =>
    {
        conversation.UnreadMessages++;
        SetLastMessage(conversation, received.Message, conversation.UserRep);
    });

    /// <summary>
    /// Leaves the unread count as it is. The sender is the player himself, hence his own record.
    /// </summary>
    private void OnMessageSent(ConversationMessage message, long conversationId) =>
        Change(conversationId, conversation => SetLastMessage(conversation, message, userRepStorage.UserRepData));

    private void OnConversationRead(long conversationId) => Change(conversationId, static conversation => conversation.UnreadMessages = 0);

    /// <summary>A conversation that the last answer didn't name is a new one. Its row may still be to come.</summary>
    private void Change(long conversationId, Action<Conversation> change)
    {
        // Nothing is changed in this case, as the fetched answer will bring the conversation with
        // its current values.
        if (conversations.Find(one => one.ConversationId == conversationId) is not { } conversation)
        {
            RequestGetConversations();
            return;
        }
        change(conversation);
        RowOf(conversationId)?.SetConversation(conversation);
        RequestSortConversations();
    }

    private static void SetLastMessage(Conversation conversation, ConversationMessage? message, UserRep? sender)
    {
        if (message is null) return;
        conversation.LastMessageTimestampUTC = message.MessageTimestampUTC;
        // If either step gives null, the raw text becomes the preview.
        conversation.LastMessagePreview = ChatMessageJson.FromText(message.Message)?.GetMessageBody(sender) ?? message.Message;
    }

    /// <summary>It reads the friend's own record, so a row that is built some frames later shows him as he is then.</summary>
    private sealed record ConversationItemToCreate(FriendRep? Friend, Conversation? Conversation) : IConversationItemSortable
    {
        /// <summary>
        /// An entry has a friend, or a conversation whose user Rebuild has checked, so one of the
        /// two is there. The friend's record goes first.
        /// </summary>
        public UserRep UserRep => Friend?.UserRep ?? Conversation!.UserRep!;

        public bool IsOnline => Friend is { Online: true };

        public bool ArePlayersFriends => Friend is not null;

        /// <summary>
        /// IsOnline is true only with a friend, so Friend can't be null in that branch.
        /// </summary>
        public UserState? UserState => IsOnline ? Friend!.UserState : null;
    }
}
