using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Asks whether the hourly bonus shall grow for an advert. Closing it in any way collects the plain bonus.</summary>
public sealed class HourlyBonusDialog : ZuvoBehaviour
{
    public const string ChoicePath = "UI/HourlyBonusChoiceDialog", NoChoicePath = "UI/HourlyBonusNoChoiceDialog";

    [Inject] private readonly WaitForAdManager adverts = null!;
    [Inject] private readonly HourlyBonusClaim hourlyBonusClaim = null!;
    private readonly DialogSimple dialog = new();
    private readonly RewardChoice multiplied = RewardChoice.ForAdvert();
    private readonly RewardChoice? normal;
    private readonly string analyticsOrigin;
    private ClaimDelegate? onClaim;
    private bool claimedReward;

    private HourlyBonusDialog(RewardChoice? normal) => (this.normal, analyticsOrigin) = (normal, normal is null ? "NoChoice" : "Choice");

    public delegate void ClaimDelegate(bool multiplyReward, RectTransform? animationOrigin, Action? onClaimComplete, Action? onFail);

    public static ScreenObject Build(bool hasChoice)
    {
        var bonus = new HourlyBonusDialog(hasChoice ? RewardChoice.Plain() : null);
        return RewardChoice.Offer(bonus.dialog, bonus, bonus.normal is { } plain ? [plain, bonus.multiplied] : [bonus.multiplied]);
    }

    public void Set(long coins, int charges, double multiplier, ClaimDelegate claim)
    {
        onClaim = claim;
        normal?.Show(coins, charges);
        multiplied.Show((long)(coins * multiplier), (long)(charges * multiplier));
        multiplied.Button.Text = Translator.T(LocKey.DAILY_BONUS_DOUBLE_TEXT_3, Math.Round(multiplier, 2));
    }

    protected override void OnStarted()
    {
        normal?.Button.Clicked += () => Claim(multiply: false, normal.Button.Rect, "HourlyBonusNormalClicked");
        multiplied.Button.Clicked += WatchAdvert;
        dialog.OnQuit += () =>
        {
            if (!claimedReward) Claim(multiply: false, origin: null, "HourlyBonusNormalClicked");
        };
        Report("HourlyBonusDialogShown");
    }

    private void WatchAdvert()
    {
        Report("HourlyBonusMultipliedClicked");
        adverts.Show($"HourlyBonusDialog_{analyticsOrigin}", () =>
        {
            hourlyBonusClaim.Tickets++;
            Claim(multiply: true, multiplied.Button.Rect, "HourlyBonusMultipliedRewarded");
        }, targetObject: SceneObject);
    }

    private void Claim(bool multiply, RectTransform? origin, string success)
    {
        if (claimedReward)
        {
            dialog.CloseDialog();
            return;
        }
        claimedReward = true;
        EnableButtons(false);
        onClaim?.Invoke(multiply, origin, () =>
        {
            Report(success);
            if (!IsDestroyed) dialog.CloseDialog();
        }, SafeClosure(() => EnableButtons(true)));
    }

    private void EnableButtons(bool enabled)
    {
        normal?.Button.Interactable = enabled;
        multiplied.Button.Interactable = enabled;
    }

    private void Report(string what) => Analytics.Event($"{what}_{analyticsOrigin}");
}
