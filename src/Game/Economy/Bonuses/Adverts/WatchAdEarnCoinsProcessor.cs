using DataMainServer.FreeCoins;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Fetches the coins of a watched advert, wherever and whenever it was watched. It lives in the menu.</summary>
public sealed class WatchAdEarnCoinsProcessor : ZuvoBehaviour
{
    private const float ChecksEverySeconds = 0.5f;

    [Inject] private readonly WatchAdEarnCoinsManager manager = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly RewardClaims claims = null!;
    [Inject] private readonly EarningAnimations animations = null!;

    /// <summary>It belongs on a canvas: coins that have no other source set out from it.</summary>
    public static ScreenObject Build() =>
        new("AdvertCoins") { Place = (At.Center, 0, 0, 1, 1), Components = [new WatchAdEarnCoinsProcessor()] };

    protected override void OnStarted() => CheckSoon();

    private void CheckSoon() => RunAfter(ChecksEverySeconds, () =>
    {
        if (!manager.WatchedAd || !mainServer.IsAuthenticated) CheckSoon();
        else if (manager.Token is { } token) Report(token);
        else Insist(mainServer.FreeCoinsService.GenerateCoinToken(new())).OnFailed(Fail).OnComplete(answer => Report(answer.RandomToken));
    });

    private void Report(long token)
    {
        manager.Token = token;
        var claim = claims.Begin(this, Counters.Coins);
        Insist(mainServer.FreeCoinsService.WatchedRewardedAd(new WatchedRewardedAdReq { RandomToken = token }))
            .OnComplete(answer =>
            {
                manager.AdWatchRewardProcessed();
                long coins = answer.CoinsEarned;
                claim.FlyCoins(coins, manager.OverrideEarningSource ?? Rect, animations.SmallCircleCoinsAnimation, () => Thank(coins));
                CheckSoon();
            })
            .OnFailed(() =>
            {
                claim.Release();
                Fail();
            });
    }

    private RpcCall<T> Insist<T>(RpcCall<T> call) =>
        call.SetTarget(this).DelayUntilAuthenticated().RetryUponFailure(TimeSpan.FromSeconds(1));

    private static void Thank(long coins) => Run.After(0.5f, () => InGameNotificationManagerSingleton.DisplayNotification(
        coins > 0 ? Translator.T(LocKey.REWARDED_AD_COMPLETE, GameUtil.FormatChips(coins)) : LocText.WATCHADEARNDIAMONDS_NOTIFICATION_NEXTDAY));

    /// <summary>The advert stays owed until the next menu.</summary>
    private static void Fail() => InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
}
