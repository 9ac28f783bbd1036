using DataMainServer.GameEvents;
using DataMainServer.ScratchCardService;

namespace Game;

/// <summary>What the server says of scratch cards, and the tier that comes next.</summary>
public sealed class ScratchCardRepresentation()
    : TierLadder(GameEventId.SCRATCH_CARD, TierKey, EventKey)
{
    public const string TierKey = "LAST_SCRATCHED_TIER_PREFS_KEY", EventKey = "LAST_SCRATCHED_EVENT_GUID_PREFS_KEY";

    /// <summary>None before the first sign-in.</summary>
    public ScratchCardFullInfo? FullInfo { get; private set; }

    public override IReadOnlyDictionary<int, int>? Tickets => FullInfo?.UserScratchCardInfo?.TiersToTicketCountMap;

    protected override int TierCount => FullInfo?.TiersInfo?.PriceStepsForTiers?.Count ?? 0;

    public override void Initialize()
    {
        base.Initialize();
        MainServer.ScratchCardService.OnScratchCardTicketsEarned += OnTicketsEarned;
    }

    public override void Dispose()
    {
        base.Dispose();
        MainServer.ScratchCardService.OnScratchCardTicketsEarned -= OnTicketsEarned;
    }

    /// <summary>At a sign-in, when the events are known.</summary>
    public void Set(ScratchCardFullInfo? fullInfo)
    {
        FullInfo = fullInfo;
        FollowEvent();
    }

    public void Set(UserScratchCardInfo? userInfo) => FullInfo?.UserScratchCardInfo = userInfo;

    private void OnTicketsEarned(ScratchCardTicketsEarnedEvt earned) => TakePush(() => Set(earned.UserScratchCardInfo));
}
