/*
 * Gathers wins from a broadcast channel in a short cache and raises two events from it. SetTier
 * tells which wheel is on show and starts the subscription, which OnDisabled ends and OnEnabled
 * takes up again. A claim passes through AddItem, which keeps the figures of winners whom IsKnown
 * accepts and has MakeUp invent them for others, then raises OnNewEvent at once. OnUpdated looks
 * for the newest item that may be previewed, and passes it on at a slower pace.
 */
using DataMainServer;
using DataMainServer.SpinTheWheelService;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// The feed of recent winners. What the player, friends and club mates have won is shown as it was; for strangers a tier and a
/// prize are made up, so that the feed is lively and fits the wheel on show.
/// </summary>
public sealed class SpinWheelRecentWinnerData : ZuvoBehaviour
{
    public const int MaxCacheCount = 15;

    private const string FeatureFlagKey = "SpinWheelRecentWinnerFeature", Channel = "wheelRewardClaimed";
    private const int RecentItemCount = 12;

    /// <summary>A preview shows only wins of at least this share of the best prize.</summary>
    private const float WorthAPreview = 0.25f;

    [Inject] private readonly FeatureFlagManager flags = null!;
    [Inject] private readonly UserRepStorage me = null!;
    [Inject] private readonly FriendsManager friends = null!;
    [Inject] private readonly ClubInfoRepresentation club = null!;
    [Inject] private readonly EventBroadcastSubscriber subscriber = null!;
    [Inject] private readonly FakeUserRep fakes = null!;
    [Inject] private readonly ISpinTheWheelManager manager = null!;
    [Inject] private readonly SpinTheWheelDeluxeManager deluxe = null!;
    /// <summary>
    /// Grows at the end and loses its oldest item beyond 15. GetCache hands out this very list, so
    /// a holder sees it change.
    /// </summary>
    private readonly List<RewardClaimData> cache = [];
    private readonly Random luck = Random.Shared;
    private EventBroadcastSubscriber.Subscription? subscription;
    private RewardClaimData? lastPreviewed;
    /// <summary>
    /// Null until SetTier is called; until then Subscribe does nothing.
    /// </summary>
    private int? wheelTier;
    private float previewDelay = 5;
    /// <summary>
    /// Stays set when a subscription ends, so that a later one does not add the recent items a
    /// second time.
    /// </summary>
    private bool tookInitialItems;

    /// <summary>One item in several seconds, however many come.</summary>
    public event Action<RewardClaimData>? OnNewDisplay_PurposefullBottleneck;

    public event Action<RewardClaimData>? OnNewEvent;

    public bool FeatureEnabled => flags.IsEnabled(FeatureFlagKey);

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<RewardClaimData> GetCache() => cache;

    /// <param name="tier">-1 for the free wheels.</param>
    public void SetTier(int tier)
    {
        wheelTier = tier;
        try
        {
            Subscribe();
        }
        catch (Exception exception)
        {
            LogUtil.LogException(exception, "Exception occured");
        }
    }

    protected override void OnEnabled() => Subscribe();

    protected override void OnDisabled()
    {
        subscription?.Unsubscribe();
        subscription = null;
    }

    protected override void OnUpdated()
    {
        if (World.Input.WasPressed(Key.V)) AddTestItem(me.UserRepData);
        if (World.Input.WasPressed(Key.B)) AddTestItem(fakes.CreateFakeRandomly());
        if (previewDelay > 0) previewDelay -= World.Time.Delta;
        // Just the last item that may be raised counts; those that came before it during the delay
        // are passed over. The next preview is then 5 to 7.5 seconds away at the earliest.
        if (previewDelay > 0 || cache.FindLast(static item => item.AllowRaise) is not { } newest) return;
        if (ReferenceEquals(newest, lastPreviewed)) return;
        (lastPreviewed, previewDelay) = (newest, 5 + (2.5f * luck.NextSingle()));
        OnNewDisplay_PurposefullBottleneck?.Invoke(newest);
    }

    private void AddTestItem(UserRep? winner)
    {
        if (!ZuvoDebugCheck.IsDebugWeakCheck()) return;
        AddItem(new() { UserRep = winner, RewardCoins = 123, WheelTier = wheelTier ?? 0 }, isLive: true);
    }

    private void Subscribe()
    {
        // Both SetTier and OnEnabled come here, in whatever order. The first call that finds a
        // tier and the feature switched on subscribes, and further ones are idle while that
        // subscription lasts.
        if (wheelTier is null || subscription is not null || !FeatureEnabled) return;
        subscription = subscriber.Subscribe<WheelRewardClaimedEvt>(Channel, RecentItemCount, recent =>
        {
            if (!tookInitialItems) recent.ForEach(claim => AddItem(claim, isLive: false));
            tookInitialItems = true;
        }, claim => AddItem(claim, isLive: true), CancellationTarget.Create(this));
    }

    private void AddItem(WheelRewardClaimedEvt claim, bool isLive)
    {
        int shownTier = deluxe.ClampWheelTier(wheelTier ?? 0);
        // A claim without a winner is dropped, and so is one that comes while the wheel on show
        // has no prizes to compare with.
        if (claim.UserRep is not { } winner || manager.GetPaidPrizesList(shownTier) is not [_, ..] shownPrizes) return;
        // A known winner's item is previewed if it came live, from the shown tier or a higher one,
        // and is large enough: with a best prize of 1,000,000 on show, from 250,000 coins.
        var item = IsKnown(winner)
            ? new RewardClaimData(winner, claim.RewardCoins, claim.WheelTier, Jackpot: claim.RewardCoins >= PrizesOf(claim.WheelTier)[^1],
                AllowRaise: isLive && claim.WheelTier >= shownTier
                    && claim.RewardCoins >= WorthAPreview * shownPrizes.Max(static prize => prize.Coins))
            : MakeUp(winner, shownTier);
        cache.Add(item);
        if (cache.Count > MaxCacheCount) cache.RemoveAt(0);
        OnNewEvent?.Invoke(item);
    }

    /// <summary>
    /// An empty club id is ruled out first, or a player without a club could match winners without
    /// one.
    /// </summary>
    private bool IsKnown(UserRep winner) => winner.UserId == me.UserRepData?.UserId || friends.IsYourFriend(winner.UserId)
        || (club.SelfClubId is { Length: > 0 } ours && ours.Equals(winner.BasicClubInfo?.Id, StringComparison.InvariantCultureIgnoreCase));

    /// <summary>The lowest first.</summary>
    private long[] PrizesOf(int tier) =>
    [
        .. manager.GetPaidPrizesList(deluxe.ClampWheelTier(tier))
            .Select(prize => (long)(prize.Coins * (double)manager.GetEarningMultiplier(tier))).Order(),
    ];

    private RewardClaimData MakeUp(UserRep winner, int shownTier)
    {
        // The numbers 0 to 99 give tiers 0 to 5: 17 in 100 for each of 0 to 4, and 15 in 100 for
        // tier 5.
        int tier = luck.Next(100) / 17;
        // Sorted upwards, so the last is the best prize. The tier's list must not be empty, or
        // [^1] throws.
        long[] prizes = PrizesOf(tier);
        long jackpot = prizes[^1], coins;
        // With fewer than 3 items the draw is free; with 3 it is so in two cases of three, with 4
        // in one of three, from 5 on no more. After that, if none of the last ten items may be
        // previewed, the shown tier and one of its three best prizes are taken, to bring forth a
        // candidate.
        if (cache.Count < luck.Next(3, 6))
        {
            coins = luck.OneOf(prizes);
        }
        else if (cache.TakeLast(10).Any(static item => item.AllowRaise))
        {
            // There is always a jackpot in the list, and seldom more than two.
            coins = cache.Count(static item => item.Jackpot) switch
            {
                0 => jackpot,
                1 => luck.OneOf(prizes),
                _ => luck.OneOf([.. prizes.Where(prize => prize < jackpot).DefaultIfEmpty(jackpot)]),
            };
        }
        else
        {
            (tier, coins) = (shownTier, luck.OneOf([.. PrizesOf(shownTier).TakeLast(3)]));
        }
        return new RewardClaimData(
            winner, coins, tier, Jackpot: coins >= jackpot, AllowRaise: tier >= shownTier && coins >= WorthAPreview * jackpot);
    }

    /// <param name="AllowRaise">It may be shown in the preview.</param>
    public sealed record RewardClaimData(UserRep UserRep, long Coins, int WheelTier, bool Jackpot, bool AllowRaise);
}
