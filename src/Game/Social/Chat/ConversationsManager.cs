using DataMainServer.PrivateChat;
using Engine;
using Externals;

namespace Game;

/// <summary>Deletes conversations: those that the player names, and the one with whomever he blocks.</summary>
public sealed class ConversationsManager
{
    private readonly MainServerConnection mainServer;
    private readonly ConversationMessagesCache cache;
    private readonly UnreadConversationCountStorage unread;

    public ConversationsManager(
        MainServerConnection mainServer, FriendsManager friendsManager, ConversationMessagesCache cache,
        UnreadConversationCountStorage unread)
    {
        (this.mainServer, this.cache, this.unread) = (mainServer, cache, unread);
        friendsManager.OnUserBlocked += userId => RemoveConversationByUserId(userId);
    }

    public delegate void ConversationDelegate(long conversationId);

    public event ConversationDelegate? OnConversationRemoved;

    /// <param name="target">Once it is gone, the caller hears nothing; all others still do.</param>
    public void RemoveConversation(
        long conversationId, Action<RemoveConversationRes>? onComplete = null, Action? onFail = null, EngineObject? target = null)
    {
        var caller = new Caller<RemoveConversationRes>(onComplete, onFail, target);
        mainServer.PrivateChatService.RemoveConversation(new() { ConversationId = conversationId }).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                cache.RemoveCache(conversationId);
                unread.Refresh();
                OnConversationRemoved?.Invoke(conversationId);
                caller.Complete(answer);
                Analytics.Event("ConversationDeleted");
            })
            .OnFailed(caller.Fail);
    }

    public void RemoveConversationByUserId(string userId, Action? onComplete = null, Action? onFail = null, EngineObject? target = null)
    {
        var caller = new Caller<GetConversationWithUserRes>(_ => onComplete?.Invoke(), onFail, target);
        mainServer.PrivateChatService.GetConversationWithUser(new() { UserId = userId }).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                if (answer.Conversation is { } found) RemoveConversation(found.ConversationId, _ => onComplete?.Invoke(), onFail, target);
                else caller.Complete(answer);
            })
            .OnFailed(caller.Fail);
    }
}
