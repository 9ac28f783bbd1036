/*
 * Chooses a source for an interstitial, shows it and deals with what follows. TryShowAd gets a
 * controller from Choose: the primary one if it is loaded, otherwise now and then the fallback
 * with the game's own adverts. Without a controller the caller's action runs at once; with one it
 * runs from Closed. The predicate says whether an advert is due and is told only from Shown, so an
 * attempt without an advert does not use up what has been saved towards it.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Shows an advert between games, when one is due and there.</summary>
public sealed class AdInterstitialHelper
{
    private const string FallbackAdAccFirebaseKey = "FallbackAdAccFirebaseKey";
    private const float ToastSeconds = 0.8f;

    private static readonly TimeSpan Quickly = TimeSpan.FromSeconds(3);

    [Inject] private readonly InterstitialAdController primary = null!;
    [Inject(AdInjectIds.AdControllerFallback)] private readonly InterstitialAdController fallback = null!;
    [Inject] private readonly AppsFlyerWrapper appsFlyerWrapper = null!;
    [Inject] private readonly LocalStatsService localStatsService = null!;
    [Inject] private readonly IAdInterstitialShowPredicate predicate = null!;
    [Inject] private readonly NoMoreAdsOffer noMoreAdsOffer = null!;
    [Inject] private readonly CrossPromoOffer crossPromoOffer = null!;
    [Inject] private readonly SequenceRunner sequenceRunner = null!;
    [Inject] private readonly NotificationImages notificationImages = null!;
    [Inject] private readonly ZuvoAdDataFetcher fetcher = null!;

    public bool IsLoaded => primary.IsLoaded() || fallback.IsLoaded();

    /// <summary>
    /// Both sources are loaded, so that the fallback is ready if the primary has nothing. Nothing
    /// is loaded while no advert is due.
    /// </summary>
    public void TryLoadAd()
    {
        if (!predicate.ShouldShow()) return;
        primary.LoadAd();
        fallback.LoadAd();
    }

    /// <summary>What is queued behind it waits until the attempt is over.</summary>
    public void AddTryShowAdToSequence(SequenceRunner runner, string location) => runner.AddWaitFor(done => TryShowAd(location, done));

    /// <summary>One attempt. The action runs exactly once, whether an advert was shown or not.</summary>
    public void TryShowAd(string location, Action? onDone)
    {
        if (Choose() is not { } controller)
        {
            onDone?.Invoke();
            return;
        }
        // Goes into the event names, which keeps the two sources apart: ShowInterstitialAd for the
        // primary, ShowInterstitialZuvoAd for the fallback.
        string own = controller == primary ? "" : "Zuvo";
        Analytics.Event($"ShowInterstitial{own}Ad", new() { ["location"] = location });
        // Taken before the request, so the time until the advert appears counts towards the three
        // seconds as well.
        var shownAt = TimeGetter.UtcNow;
        controller.ShowAd(location, Shown, Closed);

        void Shown()
        {
            Analytics.Event($"ShowInterstitial{own}AdSuccess", new() { ["location"] = location });
            appsFlyerWrapper.SendEvent("InterstitialAdImpression");
            appsFlyerWrapper.SendAdViewEvent();
            // Takes the whole advert off the saved sum and leaves the rest: 1.25 becomes 0.25.
            predicate.HandleAdShown();
        }

        void Closed()
        {
            Analytics.Event($"CloseInterstitial{own}Ad", new() { ["location"] = location });
            if (TimeGetter.UtcNow - shownAt < Quickly)
                Analytics.Event($"{own}AdInterstitialCancelledQuickly", new() { ["LocationId"] = location });
            localStatsService.Modify(static stats => stats.InterstitialAdsShowCompletes++);
            // Comes before onDone, so the offer is already queued when the caller hears that the
            // attempt is over.
            OfferToRemoveAds();
            onDone?.Invoke();
        }
    }

    private InterstitialAdController? Choose()
    {
        if (MonkeyTester.MonkeyTesterActive || !predicate.ShouldShow()) return null;
        fetcher.TryAgain();
        // With nothing loaded this occasion is lost for an advert. Loading starts for the next
        // one, and the cross promotion may take the place.
        if (!IsLoaded)
        {
            TryLoadAd();
            if (crossPromoOffer.ShouldShow()) crossPromoOffer.Show();
            return null;
        }
        // Counts occasions with something loaded, including those on which the fallback then sits
        // out.
        localStatsService.Modify(static stats => stats.InterstitialAdsShowAttempts++);
        if (primary.IsLoaded()) return primary;
        // The primary is asked to load again even if the fallback steps in, so that it can serve
        // the next occasion.
        primary.LoadAd();
        return CountFallbackOccasion() ? fallback : null;
    }

    /// <summary>Our own adverts take only some of their occasions.</summary>
    private static bool CountFallbackOccasion()
    {
        // Each occasion adds the share, and an advert is due when the sum exceeds 1; exactly 1 is
        // not enough. From 0 with a share of 0.5 the sums are 0.5, 1 and 1.5, so the third
        // occasion shows one and the sum returns to 0. A share of 1 gives every second occasion, a
        // share of 0 none.
        float share = Math.Clamp(FirebaseRemote.Float(FirebaseRemoteKeysExternal.ZuvoInterstitialAdAccIncrement, 0.5f), 0, 1);
        float sum = ZuvoPlayerPrefs.GetFloat(FallbackAdAccFirebaseKey) + share;
        bool isDue = sum > 1;
        LogUtil.Log(isDue
            ? $"Showing zuvo interstitial ad, because fallbackAdAccAfter = {sum}. zuvoInterstitialAdAcc will be set to 0."
            : $"Did not show zuvo interstitial ad, because fallbackAdAccAfter = {sum}");
        ZuvoPlayerPrefs.SetFloat(FallbackAdAccFirebaseKey, isDue ? 0 : sum);
        return isDue;
    }

    private void OfferToRemoveAds()
    {
        if (noMoreAdsOffer.ShouldShow())
        {
            // Queued just ahead of the dialog, so the offer is counted when its turn comes and not
            // when it is decided.
            sequenceRunner.AddAction(noMoreAdsOffer.IncrementShowCount);
            sequenceRunner.AddDialog(NoMoreAdsOffer.DialogPath);
            return;
        }
        Run.AfterRealtime(ToastSeconds, () => InGameNotificationManagerSingleton.DisplayNotification(
            LocText.NOTIFICATION_PURHCASE_TO_REMOVEADS, image: notificationImages.WatchAd));
    }
}
