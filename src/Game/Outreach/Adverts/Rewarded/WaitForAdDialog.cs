using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Stands until an advert is there, or the player has had enough. Every way out of it calls the caller back.</summary>
public sealed partial class WaitForAdDialog : ZuvoBehaviour
{
    public const string Path = "UI/WaitForAdDialog";

    private const float RetrySeconds = 2;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly AdRewardedHelper adRewardedHelper = null!;
    [Inject] private readonly ZuvoAdDataFetcher fetcher = null!;

    private Action? onWatch, onCancel, onFailed;
    private string locationId = "";
    private bool done;

    public required Button CancelButton { get; init; }

    public void Set(string locationId, Action? onWatch, Action? onCancel, Action? onFailed) =>
        (this.locationId, this.onWatch, this.onCancel, this.onFailed) = (locationId, onWatch, onCancel, onFailed);

    protected override void OnCreated()
    {
        CancelButton.Clicked += dialog.CloseDialog;
        dialog.OnQuit += Cancel;
    }

    protected override void OnStarted()
    {
        if (adRewardedHelper.IsSupported)
        {
            StartRoutine(KeepAsking());
            return;
        }
        CloseDialog();
        onFailed?.Invoke();
        InGameNotificationManagerSingleton.DisplayNotification(
            LocText.REWARDED_AD_FAILED, notificationType: InGameNotificationType.NEGATIVE);
    }

    protected override void OnUpdated()
    {
        if (done || !adRewardedHelper.Loaded) return;
        // Only then, or it would stay in the blurred picture behind the advert.
        dialog.OnFadeOutComplete += () => adRewardedHelper.ShowLoadedAd(locationId, onWatch, onCancel);
        CloseDialog();
    }

    private IEnumerator<Wait> KeepAsking()
    {
        yield return Wait.Seconds(RetrySeconds);
        while (!done)
        {
            fetcher.TryAgain();
            yield return Wait.Seconds(RetrySeconds);
        }
    }

    private void Cancel()
    {
        if (done) return;
        done = true;
        onCancel?.Invoke();
        Analytics.Event("WaitForAdDialog_CancelClicked");
    }

    private void CloseDialog()
    {
        done = true;
        if (dialog.CurrentState == DialogState.SHOWN) dialog.CloseDialog();
        else dialog.OnFadeInComplete += dialog.CloseDialog;
    }
}
