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
    private string shown = "";

    /// <summary>Hours and minutes; the last hour, minutes and seconds.</summary>
    private string Caption
    {
        get
        {
            if (!welcome.IsActive() || welcome.CanClaimNext()) return LocText.FREE_TEXT;
            var wait = TimeSpan.FromTicks(Math.Max(0, (welcome.NextBonusTime - TimeGetter.UtcNow).Ticks));
            return Countdown.Clock(wait, wait.TotalHours < 1 ? "{1:00}:{2:00}" : "{0:00}:{1:00}");
        }
    }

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
        if (Caption != shown) ShowState();
    }

    protected override void OnDestroyed() => welcome.WelcomeBonusChanged -= ShowState;

    private void ShowState()
    {
        SceneObject.Active = welcome.IsActive();
        (button.Badge, button.Caption.Text) = (welcome.CanClaimNext() ? "1" : "", shown = Caption);
    }
}
