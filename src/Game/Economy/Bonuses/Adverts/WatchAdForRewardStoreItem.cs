using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Coins for an advert, among the store's free bonuses.</summary>
public sealed class WatchAdForRewardStoreItem : FreeStoreItem
{
    [Inject] private readonly WatchAdEarnCoinsManager manager = null!;
    [Inject] private readonly WaitForAdManager adverts = null!;
    [Inject] private readonly FreeRewardsInfoRepresentation freeRewards = null!;
    [Inject] private readonly PostAdStoreOpen postAdStoreOpen = null!;
    private string analyticsLocationId = nameof(WatchAdForRewardStoreItem);

    protected override TimeSpan? WaitLeft => manager.CanShow() ? null : manager.RemainingTimeForAd;

    protected override (long Coins, int Charges) Reward => (freeRewards.AdvertCoins, 0);

    public static ScreenObject Build() => new WatchAdForRewardStoreItem().Card(AdvertLook.Screen, LocText.STORE_VIDEO_FREE, Signs.Play);

    public void Set(string origin) => analyticsLocationId = $"{origin}/{nameof(WatchAdForRewardStoreItem)}";

    protected override void Claim() => adverts.Show(analyticsLocationId, () =>
    {
        manager.AdWatched(Rect);
        postAdStoreOpen.RequestStoreOpenIfDisconnectsInNextSec(StoreSegment.FreeBonuses);
    }, targetObject: SceneObject);
}
