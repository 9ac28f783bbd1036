using Engine;
using Externals;

namespace Game;

/// <summary>The premium piggy in the menu's offer row, while one is offered.</summary>
public sealed class PremiumPiggyMainMenuButton : ZuvoBehaviour
{
    [Inject] private readonly PremiumPiggyManager premium = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly SequenceRunner queue = null!;
    private readonly ThingGraphic picture = new() { Thing = Piggies.Golden, HasShadow = false };
    private readonly OfferButton button;
    private readonly DateTimeTimer timer;

    private PremiumPiggyMainMenuButton() => (button, timer) = BonusLook.TimedButton(picture, Theme.Bloom);

    public static ScreenObject Build()
    {
        var holder = new PremiumPiggyMainMenuButton();
        return new ScreenObject("PremiumPiggyButton") { Components = [holder.button, holder.timer, holder] };
    }

    /// <summary>Behind whatever the menu still has to show.</summary>
    public void QueueDialog() => queue.AddDialog(OpenDialog);

    /// <returns>None when the offer has ended meanwhile.</returns>
    public IDialog? OpenDialog() => premium.OfferedTier is { } tier
        ? ((DialogFadeTo)dialogs.CreateDialog(tier.PiggyDialogTemplate)).SetFadeOutTransform(Rect)
        : null;

    protected override void OnStarted()
    {
        button.Clicked += QueueDialog;
        timer.OnTimeout += () => Refresh(null);
        premium.OnOfferChanged += Refresh;
        Refresh(premium.PremiumPiggyOffer);
    }

    protected override void OnDestroyed() => premium.OnOfferChanged -= Refresh;

    private void Refresh(PremiumPiggyManager.Offer? offer)
    {
        var tier = premium.OfferedTier;
        SceneObject.Active = offer is not null && tier is not null;
        if (offer is null || tier is null) return;
        picture.Thing = tier.Piggy;
        timer.SetDateTime(offer.EndTime);
    }
}
