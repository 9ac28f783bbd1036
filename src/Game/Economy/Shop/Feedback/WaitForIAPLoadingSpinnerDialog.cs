using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

/// <summary>Covers the screen while a purchase runs, and never for long.</summary>
public sealed class WaitForIAPLoadingSpinnerDialog : ZuvoBehaviour
{
    public const string Path = "UI/WaitForIAPLoadingSpinnerDialog";

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly IAPStore store = null!;

    public static ScreenObject Build() => DialogScreen.Around(
        new DialogSimple { AutoEscapeClose = false, ClickOutsideToClose = false, PlayFadeSounds = false },
        new ScreenObject("WaitForPurchase")
        {
            Place = (At.Center, 0, 0, 120, 120),
            Components = [new Panel { Radius = 60 }, new WaitForIAPLoadingSpinnerDialog()],
            Children = [new ScreenObject("Spinner") { Fill = new(28), Components = [new Spinner()] }],
        });

    // Not only once it has started: an app store can fail in the very call that began the purchase.
    protected override void OnCreated()
    {
        store.OnPurchaseFailed += dialog.CloseDialog;
        store.OnPurchaseSuccess += Close;
        if (FirebaseRemote.Bool(FirebaseRemoteKeys.HideWaitForIapLoadingAfterPurchaseProcessed, false))
            store.OnPurchaseProcessing += dialog.CloseDialog;
    }

    protected override void OnStarted() => RunAfter(
        Math.Clamp(FirebaseRemote.Float(FirebaseRemoteKeys.DelayWaitForIapLoadingAfterPurchase, 20), 0, 100), dialog.CloseDialog);

    protected override void OnDestroyed()
    {
        store.OnPurchaseFailed -= dialog.CloseDialog;
        store.OnPurchaseSuccess -= Close;
        store.OnPurchaseProcessing -= dialog.CloseDialog;
    }

    private void Close(string productId, ProcessPurchaseRes res) => dialog.CloseDialog();
}

public sealed class WaitForIAPLoadingSpinnerDialogShower(IAPStore store, DialogManager dialogs) : IInitializable, IDisposable
{
    public void Initialize() => store.OnPurchaseAttemptMade += ShowLoading;

    public void Dispose() => store.OnPurchaseAttemptMade -= ShowLoading;

    public void ShowLoading() => dialogs.CreateDialog(WaitForIAPLoadingSpinnerDialog.Path);
}
