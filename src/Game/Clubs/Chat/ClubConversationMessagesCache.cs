using DataMainServer.ClubService;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>The page of the club's chat that was loaded last, for as long as nothing is said.</summary>
public sealed class ClubConversationMessagesCache
{
    private readonly ClubInfoRepresentation model;
    private CacheItem? cached;

    public ClubConversationMessagesCache(MainServerConnection mainServer, ClubInfoRepresentation model)
    {
        this.model = model;
        mainServer.ClubService.OnNewClubChatMessage += _ => ClearCache();
        // Who leaves and comes back has missed what was said meanwhile.
        model.OnClubChanged += ClearCache;
        mainServer.OnAuthenticated += success =>
        {
            if (success) ClearCache();
        };
    }

    /// <summary>To read, not to change.</summary>
    public GetClubChatMessagesRes? GetCachedMessages(GetClubChatMessagesReq request) =>
        cached is not null && cached.ClubId == model.SelfClubId
        && NetworkUtil.SerializeThrift(cached.Req).SequenceEqual(NetworkUtil.SerializeThrift(request))
            ? cached.Res
            : null;

    public void StoreResult(GetClubChatMessagesReq request, GetClubChatMessagesRes answer) =>
        cached = new(model.SelfClubId, request, answer);

    public void ClearCache() => cached = null;

    private sealed record CacheItem(string? ClubId, GetClubChatMessagesReq Req, GetClubChatMessagesRes Res);
}

/// <summary>Makes the chat load anew, after the player has deleted messages in it.</summary>
public sealed class ClubChatInvalidator(ClubConversationMessagesCache cache)
{
    public event Action? OnInvalidate;

    public void Invalidate()
    {
        cache.ClearCache();
        OnInvalidate?.Invoke();
    }
}
