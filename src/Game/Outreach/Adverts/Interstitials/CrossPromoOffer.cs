/*
 * Queues a promotion dialog in place of a missing interstitial. Show checks nothing itself, so
 * ShouldShow must be asked first; it wants the remote switch on, a link to lead to and more than
 * 30 seconds since the last offer. That time is stored and therefore also holds across a restart.
 */
using System.Globalization;
using Externals;

namespace Game;

/// <summary>What stands in for an advert that is due and not there.</summary>
public sealed class CrossPromoOffer(SequenceRunner sequenceRunner)
{
    public const string DialogPath = PexaruPromoDialog.Path;

    private const string LAST_OFFER_SHOW_TIME_KEY = "LAST_OFFER_SHOW_TIME_KEY";

    private static readonly TimeSpan MIN_TIME_WITHOUT_OFFER = TimeSpan.FromSeconds(30);

    public static DateTime LastOfferShowTime
    {
        // A missing or unreadable value counts as yesterday, so it does not hold back the first
        // offer. The binary form keeps the kind of time along with the ticks, and a local time
        // comes back as local.
        get => long.TryParse(ZuvoPlayerPrefs.GetString(LAST_OFFER_SHOW_TIME_KEY), out long stored)
            ? DateTime.FromBinary(stored)
            : Now.AddDays(-1);
        set => ZuvoPlayerPrefs.SetString(LAST_OFFER_SHOW_TIME_KEY, value.ToBinary().ToString(CultureInfo.InvariantCulture));
    }

    private static DateTime Now => TimeGetter.UtcNow.ToLocalTime();

    public bool ShouldShow() => FirebaseRemote.Bool(FirebaseRemoteKeys.CrossPromoOfferEnabled, true)
        && LastOfferShowTime + MIN_TIME_WITHOUT_OFFER < Now
        && PexaruPromoDialog.URL.Length > 0;

    public void Show()
    {
        LastOfferShowTime = Now;
        Analytics.Event("OfferInsteadOfInterstitialShown");
        sequenceRunner.AddDialog(DialogPath);
    }
}
