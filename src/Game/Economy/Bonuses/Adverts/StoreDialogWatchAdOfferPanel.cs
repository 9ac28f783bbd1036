using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Beside a button of the coin store: it offers coins for an advert, or says how long the next one takes.</summary>
public sealed class StoreDialogWatchAdOfferPanel : ZuvoBehaviour
{
    [Inject] private readonly WatchAdEarnCoinsManager manager = null!;
    [Inject] private readonly WaitForAdManager adverts = null!;

    public GlazedButton Button { get; } = new();

    protected override void OnStarted()
    {
        SceneObject.Active = FirebaseRemote.Bool(FirebaseRemoteKeys.ShowWatchAdOfferInStore, false);
        Button.Clicked += () =>
            adverts.Show(nameof(StoreDialogWatchAdOfferPanel), () => manager.AdWatched(Rect), targetObject: SceneObject);
        if (SceneObject.Active) Refresh();
    }

    private void Refresh()
    {
        Button.Interactable = manager.CanShow();
        (Button.Text, Button.Sign) =
            Button.Interactable
                ? (LocText.MAINMENU_WATCH_AD_BUTTON, Signs.Play)
                : (Countdown.Clock(manager.RemainingTimeForAd), Signs.Clock);
        RunAfter(1, Refresh);
    }
}
