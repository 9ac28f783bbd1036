using Engine;
using Externals;

namespace Game;

/// <summary>Free coins in the menu's offer row, for as long as an advert may be watched.</summary>
public sealed class WatchAdEarnCoinsButton : ZuvoBehaviour
{
    private const string AnalyticsLocationId = "MainMenuWatchAdMiniOffer";

    [Inject] private readonly WatchAdEarnCoinsManager manager = null!;
    [Inject] private readonly WaitForAdManager adverts = null!;
    [Inject] private readonly FreeRewardsInfoRepresentation freeRewards = null!;
    private readonly OfferButton button =
        new() { Picture = new ThingGraphic { Thing = AdvertLook.Screen, HasShadow = false }, Tone = Theme.Leaf };

    public static ScreenObject Build()
    {
        var free = new WatchAdEarnCoinsButton();
        return new ScreenObject("WatchAdButton") { Components = [free.button, free] };
    }

    protected override void OnStarted()
    {
        button.Caption.Text = $"+{CoinFormats.ShortRoundingDown(freeRewards.AdvertCoins)}";
        button.Clicked += () => adverts.Show(AnalyticsLocationId, () => manager.AdWatched(Rect), targetObject: SceneObject);
        manager.OnAdWatched += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => manager.OnAdWatched -= Refresh;

    private void Refresh() => SceneObject.Active = adverts.IsSupported && manager.CanShow();
}
