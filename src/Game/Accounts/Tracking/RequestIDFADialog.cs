using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Explains the system's question about tracking before it is asked. It comes back ever more rarely.</summary>
public sealed partial class RequestIDFADialog : Component
{
    public const string Path = "UI/RequestIDFADialog";

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly IAppTrackingTransparency tracking = null!;
    [Inject] private readonly LocalStatsService localStats = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    public static void Offer(MenuEntry entry)
    {
        if (!ShouldShow(entry.Services, entry.FreshLaunch)) return;
        // The launch has been counted above.
        entry.Queue.AddDialog(() => ShouldShow(entry.Services, freshLaunch: false) ? entry.Get<DialogManager>().CreateDialog(Path) : null);
    }

    public static bool ShouldShow(Container services, bool freshLaunch)
    {
        var localStats = services.Resolve<LocalStatsService>();
        var stats = localStats.Stats;
        if (!FirebaseRemote.Bool(FirebaseRemoteKeys.RequestIDFA, false) || stats.TotalWinCount == 0) return false;
        if (!services.Resolve<IAppTrackingTransparency>().CanRequestPermission) return false;
        if (freshLaunch && stats.RequestIDFAShowAppStartCountdown > 0)
            localStats.Modify(static stats => stats.RequestIDFAShowAppStartCountdown--);
        return stats.RequestIDFAShowCount == 0 || stats.RequestIDFAShowAppStartCountdown < 1;
    }

    protected override void OnStarted()
    {
        requestButton.Clicked += Request;
        notNowButton.Clicked += NotNow;
        closeButton.Clicked += NotNow;
        localStats.Modify(static stats => stats.RequestIDFAShowAppStartCountdown = 1 << Math.Min(stats.RequestIDFAShowCount++, 3));
        int version = FirebaseRemote.Int(FirebaseRemoteKeys.RequestIDFA_Version, 0);
        title.Text = Worded("Title", LocText.IDFA_REQUEST_TITLE);
        description.Text = Worded("Description", LocText.IDFA_REQUEST_DESCRIPTION);
        callToAction.Text = Worded("CallToAction", LocText.IDFA_REQUEST_CALL_TO_ACTION);
        requestButton.Text = version == 2 ? LocText.CONTINUE_BUTTON : Worded("YesButton", LocText.YES_BUTTON);
        notNowButton.SceneObject.Active = version is not (1 or 2);
        closeButton.SceneObject.Active = version == 1;
        callToAction.SceneObject.Active = version != 2;
        Analytics.Event("RequestIDFAShown");
    }

    private static string Worded(string part, string usual) =>
        Translator.Instance.CurrentLanguage is ("de" or "en" or "ar") and var language
        && FirebaseRemote.String($"RequestIDFA_{part}_{language.ToUpperInvariant()}", "") is { Length: > 0 } remote ? remote : usual;

    private void Request()
    {
        dialog.CloseDialog();
        tracking.RequestPermission();
        Analytics.Event("RequestIDFARequestClick");
    }

    private void NotNow()
    {
        if (!FirebaseRemote.Bool(FirebaseRemoteKeys.RequestIDFA_AreYouSure, true)) Decline();
        else
        {
            dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.Set(
                LocText.CONFIRM_QUIT_TEXT, LocText.IDFA_ARE_YOUR_SURE_CONTENT, Decline, LocText.YES_BUTTON, null, LocText.CANCEL_BUTTON,
                cancelable: true, leftButtonColor: ConfirmationDialog.ButtonColor.GREY,
                rightButtonColor: ConfirmationDialog.ButtonColor.GREEN);
        }
    }

    private void Decline()
    {
        dialog.CloseDialog();
        Analytics.Event("RequestIDFANotNow");
    }
}
