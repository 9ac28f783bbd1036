using DataMainServer.PrivateChat;
using Externals;

namespace Game;

/// <summary>In how many private conversations something waits to be read.</summary>
public sealed class UnreadConversationCountStorage
{
    private const float SecondsBetweenQuestions = 1;

    private readonly Spaced question;

    public UnreadConversationCountStorage(MainServerConnection mainServer, PrivateChatForwarder forwarder, FriendsManager friends)
    {
        question = new Spaced(SecondsBetweenQuestions, () => mainServer.PrivateChatService.GetUnreadConversationCount(new())
            .NotSettingTargetOnPurpose().OnComplete(answer => Store(answer.UnreadConversationCount)));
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
    public void Refresh() => question.Ask();

    private void Store(int count)
    {
        UnreadConversationCount = count;
        OnChanged?.Invoke();
    }
}
