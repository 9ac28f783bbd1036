using DataMainServer.PrivateChat;

namespace Game;

/// <summary>In how many private conversations something waits to be read.</summary>
public sealed class UnreadConversationCountStorage
{
    private readonly MainServerConnection mainServer;

    public UnreadConversationCountStorage(MainServerConnection mainServer, PrivateChatForwarder forwarder, FriendsManager friends)
    {
        this.mainServer = mainServer;
        mainServer.PrivateChatService.OnMessageReceived += _ => Refresh();
        forwarder.OnConversationRead += _ => Refresh();
        friends.OnFriendRemoved += _ => Refresh();
    }

    public event Action? OnChanged;

    public int UnreadConversationCount { get; private set; }

    public void StorePrivateChatInfo(PrivateChatAuthInfo? info)
    {
        if (info is not null) Store(info.UnreadConversationCount);
    }

    /// <summary>Asks the server: after a conversation was read, or has ended with a friendship.</summary>
    public void Refresh() => mainServer.PrivateChatService.GetUnreadConversationCount(new()).NotSettingTargetOnPurpose()
        .OnComplete(answer => Store(answer.UnreadConversationCount));

    private void Store(int count)
    {
        UnreadConversationCount = count;
        OnChanged?.Invoke();
    }
}
