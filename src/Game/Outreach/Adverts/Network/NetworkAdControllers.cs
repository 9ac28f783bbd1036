using Externals;

namespace Game;

/// <summary>Holds at most one advert of the network, and asks for the next when that has been shown.</summary>
internal sealed class NetworkAdSlot(
    ZuvoVideoAdDialog.AdType type, AdManagerAdmob manager, AdNetwork network, SettingsService settingsService,
    AudioAndOrientationLimiter audio, Action? onFailed = null)
{
    /// <summary>Before that, a touch is meant for the advert.</summary>
    private const float SilentSeconds = 10;

    private AdNetwork.Ad? ad;

    public bool IsLoading { get; private set; }

    public bool IsLoaded => ad is { CanShow: true };

    public void Load() => manager.RunAfterInitialized(() =>
    {
        if (IsLoading || IsLoaded) return;
        IsLoading = true;
        network.Load(type, settingsService.PersonalizedAds, loaded =>
        {
            (IsLoading, ad) = (false, loaded);
            if (loaded is not null) return;
            LogUtil.Log($"{type} Ad load error: there is none");
            onFailed?.Invoke();
        });
    });

    /// <summary>The game is silent meanwhile. The action is told whether it was watched; without an advert, at once.</summary>
    public void Show(Action<bool> onClosed)
    {
        if (!IsLoaded)
        {
            Closed(false);
            return;
        }
        audio.LimitUntilScreenTouched(SilentSeconds);
        ad!.Show(isWatched =>
        {
            audio.RemoveLimitationsAsap();
            Closed(isWatched);
        });

        void Closed(bool isWatched)
        {
            onClosed(isWatched);
            Load();
        }
    }
}

public sealed class RewardedAdControllerAdmob : RewardedAdController
{
    private readonly NetworkAdSlot slot;

    public RewardedAdControllerAdmob(
        AdManagerAdmob manager, AdNetwork network, SettingsService settingsService, AudioAndOrientationLimiter audio) =>
        slot = new(ZuvoVideoAdDialog.AdType.Rewarded, manager, network, settingsService, audio, TriggerOnAdLoadingFailed);

    public override void RequestAd() => slot.Load();

    public override bool IsLoaded() => slot.IsLoaded;

    public override bool IsLoading() => slot.IsLoading;

    public override void ShowAd(string locationId, Action onReward, Action onCancelled) =>
        slot.Show(isWatched => (isWatched ? onReward : onCancelled)());
}

public sealed class InterstitialAdControllerAdmob(
    AdManagerAdmob manager, AdNetwork network, SettingsService settingsService, AudioAndOrientationLimiter audio) : InterstitialAdController
{
    private readonly NetworkAdSlot slot = new(ZuvoVideoAdDialog.AdType.Interstitial, manager, network, settingsService, audio);

    public override void LoadAd() => slot.Load();

    public override bool IsLoaded() => slot.IsLoaded;

    public override void ShowAd(string location, Action onShown, Action onClosed)
    {
        if (slot.IsLoaded) onShown();
        slot.Show(_ => onClosed());
    }
}
