using Engine;
using Externals;

namespace Game;

/// <summary>Tells a player of some experience, once a run, that dice which roll by themselves cost him his doubles.</summary>
public sealed class AutoRollTip : ZuvoBehaviour
{
    private const int GamesBefore = 8;
    private const float Seconds = 0.25f, ShownSeconds = 8, HiddenScale = 0.4f;

    private static bool wasShown;

    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly LocalStatsService localStatsService = null!;
    [Inject] private readonly IDoublingDiceManager doublingManager = null!;
    [Inject] private readonly HUD hud = null!;

    public required GroupAlpha CanvasGroup { get; init; }

    /// <summary>Switched off at first.</summary>
    public required Transform CloudTransform { get; init; }

    public required Button HideButton { get; init; }

    public required DiceGameButton DiceButton { get; init; }

    protected override void OnStarted()
    {
        CloudTransform.LocalScale = new(HiddenScale);
        HideButton.Clicked += () => Show(false);
        gameController.OnControllerTurnBefore += OnTurn;
    }

    private void OnTurn(int controllerId, bool isStartTurn)
    {
        var stats = localStatsService.Stats;
        if (wasShown || DiceButton.OfferShownOrCanBeShown() || gameController.GetController(controllerId) is ControllerUser) return;
        if (stats.TotalWinCount + stats.TotalLoseCount < GamesBefore || !hud.AutoRoll || !doublingManager.CanDouble) return;
        wasShown = true;
        RunAfter(Seconds, () => Show(true));
        RunAfter(ShownSeconds, () => Show(false));
    }

    private void Show(bool isShown)
    {
        if (isShown) CloudTransform.SceneObject.Active = true;
        CanvasGroup.FadeTo(isShown ? 1 : 0, Seconds).Ease(Ease.OutCubic);
        CloudTransform.ScaleTo(isShown ? 1 : HiddenScale, Seconds).Ease(Ease.OutCubic)
            .OnComplete(() => CloudTransform.SceneObject.Active = isShown);
    }
}
