using DataMainServer.PrivateChat;

namespace Game;

/// <summary>The server pushes only what others write. What the player himself does in a conversation, the screens hear from here.</summary>
public sealed class PrivateChatForwarder
{
    public event Action<ConversationMessage, long>? OnMessageSent;

    public event Action<long>? OnConversationRead;

    public void NotifyMessageSent(ConversationMessage message, long conversationId) => OnMessageSent?.Invoke(message, conversationId);

    public void NotifyConversationRead(long conversationId) => OnConversationRead?.Invoke(conversationId);
}
