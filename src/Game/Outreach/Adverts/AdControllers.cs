namespace Game;

/// <summary>Under these the second source of adverts and its folders are bound.</summary>
public static class AdInjectIds
{
    public const string AdControllerFallback = "AdControllerSecondary";
    public const string ZuvoVideoAdsContentLoader = nameof(ZuvoVideoAdsContentLoader), ZuvoAdIconLoader = nameof(ZuvoAdIconLoader);
}

/// <summary>Starts the advert network, where there is one.</summary>
public interface IAdManager
{
    /// <summary>The player has accepted the game's own terms.</summary>
    void ZuvoGDPRAccepted();
}

/// <summary>A source of adverts between games.</summary>
public abstract class InterstitialAdController
{
    public abstract void LoadAd();

    public abstract bool IsLoaded();

    public abstract void ShowAd(string location, Action onShown, Action onClosed);
}

/// <summary>A source of adverts that the player asks for.</summary>
public abstract class RewardedAdController
{
    public event Action? OnAdLoadingFailed;

    public virtual bool IsSupported => true;

    public abstract void RequestAd();

    public abstract bool IsLoaded();

    public abstract bool IsLoading();

    /// <summary>Exactly one of the two actions follows.</summary>
    public abstract void ShowAd(string locationId, Action onReward, Action onCancelled);

    protected void TriggerOnAdLoadingFailed() => OnAdLoadingFailed?.Invoke();
}

public sealed class AdManagerUnsupported : IAdManager
{
    public void ZuvoGDPRAccepted() { }
}

public sealed class InterstitialAdControllerUnsupported : InterstitialAdController
{
    public override void LoadAd() { }

    public override bool IsLoaded() => false;

    public override void ShowAd(string location, Action onShown, Action onClosed) { }
}

public sealed class RewardedAdControllerUnsupported : RewardedAdController
{
    public override bool IsSupported => false;

    public override void RequestAd() { }

    public override bool IsLoaded() => false;

    public override bool IsLoading() => false;

    public override void ShowAd(string locationId, Action onReward, Action onCancelled) { }
}
