using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>On the doubling cube: who presses it is told why he can't double now.</summary>
public sealed class DoubleTipDisplayer : Component, IPointerDown
{
    [Inject] private readonly GameLaunchSettings gameLaunchSettings = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly IDoublingDiceManager doublingDiceManager = null!;
    [Inject] private readonly HUD hud = null!;
    [Inject] private readonly TooltipManager tooltipManager = null!;
    [Inject] private readonly TooltipWithOptionsManager tooltipWithOptionsManager = null!;

    public void OnPointerDown(PointerEvent e)
    {
        if (doublingDiceManager.Doubling >= doublingDiceManager.MaxDoubling) Tell(LocText.DOUBLING_MAX_REACHED);
        else if (doublingDiceManager.LastDoublingSeatId == gameLaunchSettings.Player1.SeatId) Tell(LocText.DOUBLING_OPPONENT);
        else if (hud.AutoRoll) OfferToRollByHand();
        else if (gameController.GetControllerByIndex(0).TurnState != ControllerTurnState.ROLL) Tell(LocText.DOUBLING_ONLY_BEFORE);

        void Tell(string text) => tooltipManager.DisplayTooltip(e.Position, text);

        void OfferToRollByHand() => tooltipWithOptionsManager.DisplayTooltip(
            e.Position, [new(OptionButtonItem.ButtonColor.Blue, LocText.BUTTON_DISABLE, () => hud.AutoRoll = false)],
            LocText.DOUBLING_ENABLE);
    }

    /// <summary>Who only watches has nothing to double.</summary>
    protected override void OnStarted() =>
        GetComponent<SpaceBox>()!.TakesPointer = gameLaunchSettings.Player1.PlayerType == PlayerType.LOCAL;
}
