using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Offers coins for an advert to a player who has few.</summary>
public sealed class WatchAdDialog : ZuvoBehaviour
{
    public const string Path = "UI/WatchAdDialog";

    private const string Location = "WatchAdDialogButton";

    [Inject] private readonly WatchAdEarnCoinsManager manager = null!;
    [Inject] private readonly WaitForAdManager adverts = null!;
    [Inject] private readonly FreeRewardsInfoRepresentation freeRewards = null!;
    private readonly DialogFadeTo dialog = new();
    private readonly GlazedButton watchButton = AdvertLook.WatchButton();
    private readonly Price coins = BonusLook.Sum();

    public static bool ShouldShow(Container services) =>
        FirebaseRemote.Bool(FirebaseRemoteKeys.WatchAdDialogShow, false)
        && services.Resolve<UserRepStorage>().UserRepData?.Coins < FirebaseRemote.Int(FirebaseRemoteKeys.WatchAdDialogCoinsLimit, 20_000)
        && services.Resolve<WaitForAdManager>().IsSupported
        && services.Resolve<WatchAdEarnCoinsManager>().CanShow();

    public static ScreenObject Build()
    {
        var offer = new WatchAdDialog();
        var panel = Notice.Panel(
            nameof(WatchAdDialog),
            BonusLook.Hero(new ShowCase { Thing = AdvertLook.Screen, Wealth = 0.5f, Place = IslandPlace.Quay }),
            Notice.Row(Notice.Title(LocText.WATCH_AD_DIALOG_TITLE)),
            BonusLook.Line(46, offer.coins),
            Notice.Row(Notice.Text(LocText.WATCH_AD_GET_COINS_INFO)),
            Notice.Buttons(offer.watchButton),
            Notice.Close(offer.dialog));
        panel.AddComponent(offer);
        return DialogScreen.Around(offer.dialog, panel);
    }

    protected override void OnStarted()
    {
        coins.Amount = $"+{GameUtil.FormatChips(freeRewards.AdvertCoins)}";
        watchButton.Clicked += Watch;
    }

    private void Watch()
    {
        if (!manager.CanShow()) return;
        watchButton.Interactable = false;
        Analytics.Event(Location);
        adverts.Show(Location, () =>
        {
            manager.AdWatched();
            dialog.CloseDialog();
        }, () => watchButton.Interactable = true, SceneObject);
    }
}
