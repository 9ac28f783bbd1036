using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The gift in the menu's offer row, for as long as one is left.</summary>
public sealed class WelcomeBonusMainMenuButton : ZuvoBehaviour
{
    /// <summary>Its ribbon shows no seconds, and must not say zero while there is still a wait.</summary>
    private static readonly TimeSpan LeastShown = TimeSpan.FromMinutes(1.5);

    [Inject] private readonly WelcomeBonusManager welcome = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    private readonly OfferButton button =
        new() { Picture = new ThingGraphic { Thing = Things.Gift, HasShadow = false }, Tone = Theme.Lemon };
    private long shownMinutes = -1;

    private TimeSpan ShownWait => !welcome.IsActive() || welcome.CanClaimNext()
        ? TimeSpan.Zero
        : TimeSpan.FromTicks(Math.Max(LeastShown.Ticks, (welcome.NextBonusTime - TimeGetter.UtcNow).Ticks));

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
        if ((long)ShownWait.TotalMinutes != shownMinutes) ShowState();
    }

    protected override void OnDestroyed() => welcome.WelcomeBonusChanged -= ShowState;

    private void ShowState()
    {
        (SceneObject.Active, shownMinutes) = (welcome.IsActive(), (long)ShownWait.TotalMinutes);
        (button.Badge, button.Caption.Text) =
            welcome.CanClaimNext() ? ("1", LocText.FREE_TEXT) : ("", Countdown.Clock(ShownWait, "{0:00}:{1:00}"));
    }
}
