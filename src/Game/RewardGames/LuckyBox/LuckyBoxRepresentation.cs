/*
 * Keeps the server's last word on lucky boxes and feeds it to the tier ladder it derives from. The
 * ladder reads tiers and tickets through TierCount and Tickets, which are views of FullInfo and
 * hold no copy. A sign-in replaces all of it; a claim or a push replaces only the user's part.
 */
using DataMainServer.GameEvents;
using DataMainServer.LuckyBoxService;

namespace Game;

/// <summary>What the server says of lucky boxes, and the tier that comes next.</summary>
public sealed class LuckyBoxRepresentation()
    : TierLadder(GameEventId.LUCKY_BOX, TierKey, EventKey)
{
    public const string TierKey = "LAST_LUCKYBOX_TIER_PREFS_KEY", EventKey = "LAST_LUCKYBOX_EVENT_GUID_PREFS_KEY";

    /// <summary>None before the first sign-in.</summary>
    public LuckyBoxFullInfo? FullInfo { get; private set; }

    public IReadOnlyList<LuckyBoxTier> TierInfo => FullInfo?.TiersInfo ?? [];

    public override IReadOnlyDictionary<int, int>? Tickets => FullInfo?.UserInfo?.TiersToTicketCountMap;

    protected override int TierCount => TierInfo.Count;

    public override void Initialize()
    {
        base.Initialize();
        MainServer.LuckyBoxService.OnLuckyBoxTicketsEarned += OnTicketsEarned;
    }

    public override void Dispose()
    {
        base.Dispose();
        MainServer.LuckyBoxService.OnLuckyBoxTicketsEarned -= OnTicketsEarned;
    }

    /// <summary>At a sign-in, when the events are known.</summary>
    public void Set(LuckyBoxFullInfo? fullInfo)
    {
        // Stored first, so that FollowEvent already works with the new tiers and tickets.
        FullInfo = fullInfo;
        FollowEvent();
    }

    /// <summary>
    /// Does nothing before the first sign-in, when there is no FullInfo to hold the user's part.
    /// </summary>
    public void Set(UserLuckyBoxInfo? userInfo) => FullInfo?.UserInfo = userInfo;

    private void OnTicketsEarned(LuckyBoxTicketsEarnedEvt earned) => TakePush(() => Set(earned.UserLuckyBoxInfo));
}
