using Engine;
using Externals;

namespace Game;

/// <summary>Chooses between the network's advert and our own, counts what is watched, and hands the reward on.</summary>
public sealed class AdRewardedHelper : IInitializable, IDisposable
{
    private static readonly TimeSpan
        DistrustAfterFailure = TimeSpan.FromHours(2), BetweenRequests = TimeSpan.FromMinutes(2), Quickly = TimeSpan.FromSeconds(3);

    [Inject] private readonly RewardedAdController primary = null!;
    [Inject(AdInjectIds.AdControllerFallback)] private readonly RewardedAdController fallback = null!;
    [Inject] private readonly LocalStatsService localStatsService = null!;
    [Inject] private readonly IRewardedAdRequestFilter requestFilter = null!;
    [Inject] private readonly AppsFlyerWrapper appsFlyerWrapper = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly ZuvoAdDataFetcher fetcher = null!;

    private DateTime? primaryFailedAt, userAskedAt, primaryRequestedAt;

    public bool IsSupported => !MonkeyTester.MonkeyTesterActive && (primary.IsSupported || fallback.IsSupported);

    /// <summary>Whether <see cref="ShowLoadedAd"/> would have an advert now.</summary>
    public bool Loaded => !MonkeyTester.MonkeyTesterActive && (primary.IsLoaded() || (!IsPrimaryAwaited && fallback.IsLoaded()));

    private bool IsPrimaryAwaited => primary.IsSupported && !IsWithin(primaryFailedAt, DistrustAfterFailure) && IsWithin(
        userAskedAt, TimeSpan.FromSeconds(FirebaseRemote.Float(FirebaseRemoteKeysExternal.RewardedAdPrimaryLoadMinTime, 15)));

    public void Initialize()
    {
        primary.OnAdLoadingFailed += NoteFailure;
        if (!requestFilter.ShouldRequest()) return;
        LogUtil.Log("[Inject] preloading rewarded ads");
        TryLoadPrimaryAd();
        TryLoadFallbackAd();
    }

    public void Dispose() => primary.OnAdLoadingFailed -= NoteFailure;

    public void TryLoadPrimaryAd()
    {
        if (IsWithin(primaryRequestedAt, BetweenRequests))
        {
            LogUtil.Log($"ignoring primary ad load given that we requested one {TimeGetter.UtcNow - primaryRequestedAt} ago");
            return;
        }
        if (primary.IsLoaded() || primary.IsLoading()) return;
        LogUtil.Log("loading primary as because it was not loaded and not loading");
        primary.RequestAd();
        primaryRequestedAt = TimeGetter.UtcNow;
    }

    public void TryLoadFallbackAd() => fallback.RequestAd();

    public void ForcePreload()
    {
        LogUtil.Log("force preloading rewarded ads");
        TryLoadPrimaryAd();
        TryLoadFallbackAd();
    }

    public void UserClickedToViewRewardedAd()
    {
        userAskedAt = TimeGetter.UtcNow;
        ForcePreload();
        fetcher.TryAgain();
    }

    public void ShowLoadedAd(string locationId, Action? onReward, Action? onCancelled)
    {
        if (MonkeyTester.MonkeyTesterActive)
        {
            onCancelled?.Invoke();
            return;
        }
        bool isPrimary = primary.IsLoaded();
        if (isPrimary) primaryRequestedAt = null;
        else TryLoadPrimaryAd();

        Tell("AdRewardedStart");
        var shownAt = TimeGetter.UtcNow;
        localStatsService.Modify(static stats => stats.RewardedAdStartCount++);
        (isPrimary ? primary : fallback).ShowAd(locationId, Watched, Cancelled);

        void Watched()
        {
            localStatsService.Modify(static stats => stats.RewardedAdCompleteCount++);
            Tell("AdRewardedComplete");
            if (isPrimary)
            {
                appsFlyerWrapper.SendEvent("RewardedAdComplete");
                appsFlyerWrapper.SendAdViewEvent();
            }
            requestFilter.RewardedShown();
            // Rewards are claimed from the server, and the line may have been lost behind the advert.
            Run.AfterFrames(2, () => mainServer.RunAfterAuthentication(() => Run.NextFrame(HandOn)));
        }

        void HandOn()
        {
            LogUtil.Log("Loading a new primary ad, because previous primary ad played out fully and onReward was called - ONLINE_ONLY");
            onReward?.Invoke();
            TryLoadPrimaryAd();
        }

        void Cancelled()
        {
            LogUtil.Log("Loading a new primary ad, because previous previous primary ad was cancelled");
            if (IsWithin(shownAt, Quickly)) Tell("AdRewardedCancelledQuickly");
            onCancelled?.Invoke();
            TryLoadPrimaryAd();
        }

        void Tell(string what) => Analytics.Event(isPrimary ? what : "Zuvo" + what, new() { ["LocationId"] = locationId });
    }

    private static bool IsWithin(DateTime? moment, TimeSpan span) => TimeGetter.UtcNow - moment < span;

    private void NoteFailure() => primaryFailedAt = TimeGetter.UtcNow;
}
