using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Game;

/// <summary>
/// Opens the pickers at an online table, for a player who has something to pick. Once a game it proposes new dice to one who lets
/// full charges lie idle.
/// </summary>
public sealed partial class DiceGameButton : Component
{
    private const float BubbleSeconds = 0.35f;

    [Inject(DiceCollectablesId)] private readonly ICollectableManager diceManager = null!;
    [Inject(DiceCollectablesId)] private readonly ISelectableManager diceManagerSelectable = null!;
    [Inject(DiceCollectablesId)] private readonly ICollectableUsageTracker diceLastUsedMap = null!;
    [Inject(BoardsCollectablesId)] private readonly ICollectableManager boardManager = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly HUD hud = null!;
    private Collectable? offerDice;
    private bool offerShown;

    public required CollectableGamePanelContainer Pickers { get; init; }

    public bool OfferShownOrCanBeShown() => offerDice is not null;

    protected override void OnStarted()
    {
        SceneObject.Active = diceManager.IsFeatureActive || boardManager.IsFeatureActive;
        if (!SceneObject.Active) return;
        hud.Ornament.Active = false;
        button.Clicked += Open;
        offerButton.Clicked += TakeOffer;
        gameController.Controllers.OfType<ControllerUser>().First().OnTurnDone += _ => ShowOffer();
        if (!diceManagerSelectable.IsActiveSelectableDefault || chargesManager.TotalCharges < chargesManager.FreeChargeLimit) return;
        if (diceManagerSelectable.TryGetRandomCollected(dice => diceLastUsedMap.IsNew(dice.Id), out offerDice))
            offerImage.Set(offerDice.Id);
    }

    /// <summary>A press on the bubble itself may still become its click.</summary>
    protected override void OnLateUpdated()
    {
        if (offerShown && World.Input.IsHeld(PointerButton.Left) && !offerButton.IsPressed) HideOffer();
    }

    private void Open()
    {
        Pickers.Show();
        HideOffer();
        Analytics.Event("DiceGameButton_ButtonClick");
    }

    private void ShowOffer()
    {
        if (offerDice is null || offerShown) return;
        offerShown = bubble.Active = true;
        Analytics.Event("DiceGameButton_ShowOffer", new() { ["DiceId"] = offerDice.Id });
        bubble.Rect.LocalScale = Vector3.Zero;
        bubble.Rect.ScaleTo(1, BubbleSeconds).Ease(Ease.OutBack);
    }

    private void HideOffer()
    {
        offerDice = null;
        if (!offerShown) return;
        offerShown = false;
        Tweens.Kill(bubble.Rect);
        bubble.Rect.ScaleTo(0, BubbleSeconds).Ease(Ease.InBack).OnComplete(() => bubble.Active = false);
    }

    private void TakeOffer()
    {
        if (offerDice is not { Id: var diceId }) return;
        Analytics.Event("DiceGameButton_FullChargesOfferClick", new() { ["DiceId"] = diceId });
        HideOffer();
        diceManagerSelectable.ChangeActiveSelectable(
            diceId, onFail: static () => InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON),
            target: this);
    }
}

/// <summary>Beside a <see cref="DiceImage"/>: keeps it at the dice that the player uses.</summary>
public sealed class ActiveDiceImage : Component
{
    [Inject(DiceCollectablesId)] private readonly ISelectableManager diceManager = null!;

    protected override void OnEnabled()
    {
        diceManager.OnActiveSelectableChange += Follow;
        Follow(diceManager.ActiveSelectableId, default);
    }

    protected override void OnDisabled() => diceManager.OnActiveSelectableChange -= Follow;

    private void Follow(int diceId, ISelectableManager.ChangeReason reason) => GetComponent<DiceImage>()!.Set(diceId);
}
