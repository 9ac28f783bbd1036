/*
 * Brings up the advert network in steps. Initialize requests the consent information, Tick polls
 * for the result, and InitializeAdmob runs once consent and the accepted terms have both come, in
 * either order. Actions given to RunAfterInitialized wait in a list until the network reports
 * back.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Starts the advert network once the game's own terms and the network's consent allow it, and then whatever has waited.</summary>
public sealed class AdManagerAdmob(World world, AdNetwork network, IZuvoGoogleUMP consent, SettingsService settingsService)
    : IAdManager, IInitializable, ITickable
{
    private const int FramesBetweenPolls = 30;

    private readonly List<Action> waiting = [];
    private bool isStarted, mayStart, areTermsAccepted;

    public bool Initialized { get; private set; }

    public bool ShouldRequestAdGDPRConsent { get; private set; }

    public void ZuvoGDPRAccepted() => areTermsAccepted = true;

    public void Initialize() => consent.RequestConsentInfoUpdate();

    public void Tick()
    {
        if (world.Time.FrameCount % FramesBetweenPolls == 0)
        {
            // A yes from an earlier poll is kept, as a later no cannot clear it. Only
            // RequestAdGDPRConsent takes the form's flag back.
            ShouldRequestAdGDPRConsent |= consent.ShouldShowConsentForm();
            mayStart |= consent.ShouldInitializeAds();
        }
        if (mayStart && areTermsAccepted && !isStarted) InitializeAdmob();
    }

    public void RunAfterInitialized(Action action)
    {
        if (Initialized) action();
        else waiting.Add(action);
    }

    public void RequestAdGDPRConsent(Action onDone)
    {
        if (ShouldRequestAdGDPRConsent)
        {
            // Cleared before the form opens, so a second call meanwhile takes the path below and
            // does not open another.
            ShouldRequestAdGDPRConsent = false;
            consent.ShowConsentForm(onDone);
            return;
        }
        LogUtil.LogWarning("AdManagerAdmob.RequestAdGDPRConsent was called even though ShouldRequestAdGDPRConsent was false.");
        onDone();
    }

    private void InitializeAdmob()
    {
        // The network answers later, so this flag, and not Initialized, keeps the next Tick from
        // starting it again.
        isStarted = true;
        if (!settingsService.PersonalizedAds) Analytics.Event("NonPersonalizedAdsUser");
        LogUtil.Log("Initializing Admob SDK");
        network.Initialize(() =>
        {
            // Must be set before the loop: an action that calls RunAfterInitialized then runs at
            // once, where adding to the list during the loop would make it throw.
            Initialized = true;
            foreach (var action in waiting) ZuvoRun.TryRun(nameof(AdManagerAdmob), action);
            waiting.Clear();
            LogUtil.Log("Admob Initialized");
        });
    }
}
