/*
 * Shows the fetcher's next advert in a dialog and offers this to the game both between games and
 * on the player's request. Both controllers ask the player whether an advert is loaded and hand
 * their callbacks to Play; their load requests do nothing, as the fetcher sees to the downloads.
 */
using Externals;

namespace Game;

/// <summary>Opens the next of our own adverts in whatever scene runs.</summary>
public sealed class OwnAdPlayer(DialogManagerBridgeProject bridge, ZuvoAdDataFetcher fetcher)
{
    public bool IsLoaded => fetcher.IsLoaded();

    /// <summary>Without an advert or a scene, it is cancelled at once.</summary>
    public void Play(ZuvoVideoAdDialog.AdType type, Action onWatched, Action onCancelled)
    {
        if (bridge.DialogManager is null) LogUtil.LogError("DialogManager was null. Not expected.");
        if (bridge.DialogManager is not { } dialogs || fetcher.GetAdToShow() is not { } ad)
        {
            onCancelled();
            return;
        }
        dialogs.CreateDialog<ZuvoVideoAdDialog>(ZuvoVideoAdDialog.DIALOG_RESOURCE_PATH)!
            .Set(type, fetcher.FileOf(ad), ad, onWatched, onCancelled);
        // Must follow Set: it clears the fetcher's choice and moves on to the next advert. An
        // advert thus counts as shown once its dialog is opened, even if it is then cancelled.
        fetcher.RegisterAdShown();
    }
}

public sealed class InterstitialAdControllerZuvo(OwnAdPlayer player) : InterstitialAdController
{
    public override void LoadAd() { }

    public override bool IsLoaded() => player.IsLoaded;

    public override void ShowAd(string location, Action onShown, Action onClosed)
    {
        // Without a loaded advert the caller gets onClosed but no onShown.
        if (!IsLoaded())
        {
            onClosed();
            return;
        }
        onShown();
        // Watched or cancelled, the game between adverts just goes on, so both outcomes lead to
        // onClosed.
        player.Play(ZuvoVideoAdDialog.AdType.Interstitial, onClosed, onClosed);
    }
}

public sealed class RewardedAdControllerZuvo(OwnAdPlayer player) : RewardedAdController
{
    public override void RequestAd() { }

    public override bool IsLoaded() => player.IsLoaded;

    public override bool IsLoading() => false;

    public override void ShowAd(string locationId, Action onReward, Action onCancelled) =>
        player.Play(ZuvoVideoAdDialog.AdType.Rewarded, onReward, onCancelled);
}
