/*
 * Shows a button to write to a friend at the table, with a marker for unread messages.
 * AssignPlayer says whose card it is; friendship and the server connection then decide whether the
 * button shows, and each change of either checks again. The marker follows the chat's events
 * instead: a message from this user lights it, and reading that conversation puts it out.
 */
using DataMainServer;
using DataMainServer.PrivateChat;
using Engine;

namespace Game;

/// <summary>On the card of a friend at the table: opens the conversation with him, and shows when he has written.</summary>
public sealed class OpenConversationButton : Component
{
    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly PrivateChatForwarder forwarder = null!;
    [Inject] private readonly PauseMenuPanel pauseMenu = null!;
    private UserRep? userRep;
    /// <summary>
    /// Learned from the user's latest message, since a read event names the conversation and not
    /// the person.
    /// </summary>
    private long conversationId;

    public required Button StartChatButton { get; init; }

    /// <summary>Switched off at first.</summary>
    public required SceneObject UnreadMarker { get; init; }

    public void AssignPlayer(UserRep user)
    {
        userRep = user;
        RefreshButtonState();
    }

    public void RefreshButtonState() =>
        StartChatButton.SceneObject.Active = friendsManager.IsYourFriend(userRep?.UserId) && mainServer.IsConnected;

    protected override void OnStarted()
    {
        // The user is read at the click, so the one assigned last is opened.
        StartChatButton.Clicked += () => pauseMenu.ShowConversation(userRep!);
        friendsManager.OnFriendsUpdated += RefreshButtonState;
        mainServer.OnConnectionStateChanged += OnConnectionStateChanged;
        mainServer.PrivateChatService.OnMessageReceived += OnMessageReceived;
        forwarder.OnConversationRead += OnConversationRead;
        RefreshButtonState();
    }

    protected override void OnDestroyed()
    {
        friendsManager.OnFriendsUpdated -= RefreshButtonState;
        mainServer.OnConnectionStateChanged -= OnConnectionStateChanged;
        mainServer.PrivateChatService.OnMessageReceived -= OnMessageReceived;
        forwarder.OnConversationRead -= OnConversationRead;
    }

    /// <summary>
    /// The event passes a bool that RefreshButtonState doesn't take; a named method, unlike a
    /// lambda, can also be unsubscribed in OnDestroyed.
    /// </summary>
    private void OnConnectionStateChanged(bool isConnected) => RefreshButtonState();

    private void OnMessageReceived(MessageReceivedEvt received)
    {
        if (received.Message?.SourceUserId == userRep?.UserId) (UnreadMarker.Active, conversationId) = (true, received.ConversationId);
    }

    private void OnConversationRead(long readId)
    {
        if (readId == conversationId) UnreadMarker.Active = false;
    }
}
