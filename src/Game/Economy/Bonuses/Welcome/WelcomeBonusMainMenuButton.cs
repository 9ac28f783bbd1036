using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The gift in the menu's offer row, for as long as one is left.</summary>
public sealed class WelcomeBonusMainMenuButton : ZuvoBehaviour
{
    [Inject] private readonly WelcomeBonusManager welcome = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    private readonly OfferButton button =
        new() { Picture = new ThingGraphic { Thing = Things.Gift, HasShadow = false }, Tone = Theme.Lemon };
    private long shownSeconds = -1;

    /// <summary>In whole seconds, the last one too: none only when there is nothing to wait for.</summary>
    private TimeSpan Wait => TimeSpan.FromSeconds(Math.Ceiling(ExactWait.TotalSeconds));

    private TimeSpan ExactWait => !welcome.IsActive() || welcome.CanClaimNext()
        ? TimeSpan.Zero
        : TimeSpan.FromTicks(Math.Max(0, (welcome.NextBonusTime - TimeGetter.UtcNow).Ticks));

    public static ScreenObject Build()
    {
        var gift = new WelcomeBonusMainMenuButton();
        return new ScreenObject("WelcomeBonusButton") { Components = [gift.button, gift] };
    }

    public IDialog ShowDialog() => ((DialogFadeTo)dialogs.CreateDialog(WelcomeBonusDialog.Path)).SetFadeOutTransform(Rect);

    protected override void OnStarted()
    {
        button.Clicked += () => ShowDialog();
        welcome.WelcomeBonusChanged += ShowState;
        ShowState();
    }

    protected override void OnUpdated()
    {
        if ((long)Wait.TotalSeconds != shownSeconds) ShowState();
    }

    protected override void OnDestroyed() => welcome.WelcomeBonusChanged -= ShowState;

    private void ShowState()
    {
        var wait = Wait;
        (SceneObject.Active, shownSeconds) = (welcome.IsActive(), (long)wait.TotalSeconds);
        // The last hour counts its seconds: a minute that doesn't end looks like a clock that stands still.
        (button.Badge, button.Caption.Text) = welcome.CanClaimNext()
            ? ("1", LocText.FREE_TEXT)
            : ("", Countdown.Clock(wait, wait.TotalHours < 1 ? "{1:00}:{2:00}" : "{0:00}:{1:00}"));
    }
}
