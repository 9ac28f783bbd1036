using Engine;
using Externals;

namespace Game;

/// <summary>Beside a button of the coin store: coins for an advert, or how long it is until the next.</summary>
public sealed class StoreDialogWatchAdOfferPanel(GlazedButton button, string offerText) : ZuvoBehaviour
{
    [Inject] private readonly WatchAdEarnCoinsManager adverts = null!;
    [Inject] private readonly DialogManager dialogs = null!;

    protected override void OnStarted()
    {
        SceneObject.Active = FirebaseRemote.Bool(FirebaseRemoteKeys.ShowWatchAdOfferInStore, false);
        button.Clicked += () => dialogs.CreateDialog(WatchAdDialog.Path);
        if (SceneObject.Active) Refresh();
    }

    private void Refresh()
    {
        button.Interactable = adverts.CanShow();
        button.Text = button.Interactable ? offerText : Countdown.Clock(adverts.RemainingTimeForAd);
        RunAfter(1, Refresh);
    }
}
