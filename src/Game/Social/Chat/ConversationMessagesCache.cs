/*
 * Keeps one answer per conversation and gives it back only for a request that serialises to the
 * same bytes. A message sent or received, or a conversation read, drops that conversation's entry,
 * so the next look finds nothing and must ask the server.
 */
using DataMainServer.PrivateChat;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>The last page of each conversation, for as long as nothing happens in it.</summary>
public sealed class ConversationMessagesCache
{
    private readonly Dictionary<long, CacheItem> cachedMessages = [];

    public ConversationMessagesCache(MainServerConnection mainServer, PrivateChatForwarder forwarder)
    {
        forwarder.OnMessageSent += (_, conversationId) => RemoveCache(conversationId);
        forwarder.OnConversationRead += RemoveCache;
        mainServer.PrivateChatService.OnMessageReceived += received => RemoveCache(received.ConversationId);
        // A new sign-in empties everything, for what happened while the player was away may have
        // raised no event here; a failed one changes nothing.
        mainServer.OnAuthenticated += success =>
        {
            if (success) cachedMessages.Clear();
        };
    }

    /// <summary>To read, not to change.</summary>
    public GetMessagesRes? GetCachedMessages(GetMessagesReq request) =>
        cachedMessages.GetValueOrDefault(request.ConversationId) is { } item
        && NetworkUtil.SerializeThrift(item.Req).SequenceEqual(NetworkUtil.SerializeThrift(request))
            ? item.Res
            : null;

    /// <summary>
    /// Replaces the earlier entry, so storing another page of the same conversation drops the
    /// first.
    /// </summary>
    public void StoreResult(GetMessagesReq request, GetMessagesRes answer) => cachedMessages[request.ConversationId] = new(request, answer);

    public void RemoveCache(long conversationId) => cachedMessages.Remove(conversationId);

    private sealed record CacheItem(GetMessagesReq Req, GetMessagesRes Res);
}
