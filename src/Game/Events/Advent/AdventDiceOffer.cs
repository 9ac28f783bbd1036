using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Lies over the calendar's street on its last days: the dice for charges, or a farewell to who has them.</summary>
public sealed partial class AdventDiceOffer : Component
{
    [Inject] private readonly KeyGameEvent keyGameEvent = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly ChargesOfferShower chargesOffer = null!;
    [Inject] private readonly SelectableOrCollectableDialogShower newItemShower = null!;
    [Inject] private readonly StartSequence startSequence = null!;
    private DialogSimple dialog = null!;
    private int diceId;

    public void Show(bool isLastDay, int eventDiceId, bool ownsDice)
    {
        bool wasOffered = panel.Active && offerButton.SceneObject.Active;
        (diceId, panel.Active) = (eventDiceId, isLastDay);
        if (!isLastDay) return;
        diceImage.GetComponent<DiceImage>()!.Set(diceId);
        words.Text = ownsDice ? LocText.SEE_YOU_NEXT_YEAR : LocText.ADVENT_DICE_OFFER;
        offerButton.SceneObject.Active = price.Active = !ownsDice;
        if (!ownsDice && !wasOffered) Analytics.Event("KeyGameEvent_DiceForChargesOfferShown");
    }

    protected override void OnStarted() => offerButton.Clicked += () =>
    {
        SetButtons(false);
        keyGameEvent.SpendChargesAndEarnDice(Celebrate, Fail, this);
    };

    private void SetButtons(bool usable) => offerButton.Interactable = dialog.AutoEscapeClose = dialog.ClickOutsideToClose =
        dialog.MainPanel.SceneObject.GetComponent<DialogFrame>()!.Close.Interactable = usable;

    private void Celebrate()
    {
        var (animation, shower, wonId) = (Celebration.GetComponent<DiceEarnedAnimation>()!, newItemShower, diceId);
        Celebration.Active = true;
        animation.SetDiceSprite(wonId);
        animation.AnimateEarnedDice(scaleMultiplier: 2, onDone: () =>
        {
            Celebration.Active = false;
            startSequence.InsertDialog(0, () => shower.Show(wonId, CollectablesServiceConstants.DiceCollectablesId));
            dialog.CloseDialog();
        });
    }

    private void Fail()
    {
        bool lacksCharges = chargesManager.TotalCharges < KeyGameEvent.CHARGES_COST_LAST_DAY_DICE;
        InGameNotificationManagerSingleton.DisplayNotification(
            lacksCharges ? LocText.DICE_GAME_PANEL_NOT_ENOUGH_CHARGES_TEXT : LocText.NOTIFICATION_ERROR_COMMON);
        if (lacksCharges) chargesOffer.Show(KeyEventDialog.ANALYTICS_ORIGIN);
        SetButtons(true);
    }
}
