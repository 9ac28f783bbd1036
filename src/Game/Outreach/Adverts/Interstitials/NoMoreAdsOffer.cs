/*
 * Decides whether an advert is followed by the offer to remove adverts. The limits within a launch
 * live in fields, the total and the quiet launches in the player's stored settings. ShouldShow
 * changes the counters, and IncrementShowCount must follow for each offer made, or the limits do
 * not take hold.
 */
using Externals;

namespace Game;

/// <summary>How often an advert is followed by the offer to be rid of them: more seldom once the player knows it well.</summary>
public sealed class NoMoreAdsOffer
{
    public const string DialogPath = NoMoreAdsOfferDialog.Path;

    private const string NO_MORE_ADS_TOTAL_SHOW_KEY = "NO_MORE_ADS_TOTAL_SHOW_KEY";
    private const string NO_MORE_ADS_LAUNCH_COUNTDOWN_KEY = "NO_MORE_ADS_LAUNCH_COUNTDOWN_KEY";
    private const int WellKnownAfter = 15, QuietLaunches = 8;

    private int showCount, intervalCountdown;
    private bool? showOfferDuringThisLaunch;

    public static int NoMorAdsTotalShowCount
    {
        get => ZuvoPlayerPrefs.GetInt(NO_MORE_ADS_TOTAL_SHOW_KEY);
        set => Store(NO_MORE_ADS_TOTAL_SHOW_KEY, value);
    }

    public static int NoMorAdsAppLaunchCountdown
    {
        get => ZuvoPlayerPrefs.GetInt(NO_MORE_ADS_LAUNCH_COUNTDOWN_KEY);
        set => Store(NO_MORE_ADS_LAUNCH_COUNTDOWN_KEY, value);
    }

    /// <summary>Ask once after each advert: asking counts.</summary>
    public bool ShouldShow() => (showOfferDuringThisLaunch ??= CountLaunch())
        && showCount < FirebaseRemote.Int(FirebaseRemoteKeys.NoMoreAdsMaxOfferCountPerLaunch, 2)
        && intervalCountdown-- < 1;

    public void IncrementShowCount()
    {
        showCount++;
        // With an interval of 1 the next question is answered no and lowers the countdown to 0,
        // and the one after that may be yes.
        intervalCountdown = FirebaseRemote.Int(FirebaseRemoteKeys.NoMoreAdsOfferInterval, 1);
        // From the fifteenth offer on, each further one sets the quiet launches anew.
        if (++NoMorAdsTotalShowCount >= WellKnownAfter) NoMorAdsAppLaunchCountdown = QuietLaunches;
    }

    /// <summary>
    /// Runs once per launch, at the first question, as the answer is kept. A countdown of 8
    /// silences eight such launches, and the ninth offers again.
    /// </summary>
    private static bool CountLaunch()
    {
        if (NoMorAdsAppLaunchCountdown <= 0) return true;
        NoMorAdsAppLaunchCountdown--;
        return false;
    }

    private static void Store(string key, int value)
    {
        ZuvoPlayerPrefs.SetInt(key, value);
        ZuvoPlayerPrefs.Save();
    }
}
