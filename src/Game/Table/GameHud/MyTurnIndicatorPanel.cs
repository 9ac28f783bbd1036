using Engine;
using Externals;

namespace Game;

/// <summary>Reminds the player of the turn while something covers the board: the edge of the screen breathes.</summary>
public sealed class MyTurnIndicatorPanel : Component
{
    private const float FadeOutSeconds = 0.5f;

    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly PauseMenuPanel pauseMenu = null!;
    private bool isBlinking;

    public required GroupAlpha CanvasToBlink { get; init; }

    public float BlinkDuration { get; init; } = 1;

    public Ease BlinkEase { get; init; } = Ease.InOutSine;

    private bool ShouldBlink =>
        (pauseMenu.IsShown || dialogManager.VisibleDialogCount > 0)
        && gameController.GameState == GameController.State.RUNNING && gameController.GetCurrentController() is ControllerUser
        && dialogManager.ForemostDialog?.SceneObject.GetComponentInChildren<DoublingDialog>() is null;

    protected override void OnEnabled() => CanvasToBlink.Alpha = 0;

    protected override void OnDisabled() => Blink(false);

    protected override void OnUpdated()
    {
        bool shouldBlink = ShouldBlink;
        if (shouldBlink != isBlinking) Blink(shouldBlink);
    }

    private void Blink(bool blinks)
    {
        isBlinking = blinks;
        Tweens.Kill(CanvasToBlink);
        if (blinks) CanvasToBlink.FadeTo(1, BlinkDuration).Ease(BlinkEase).BackAndForth();
        else CanvasToBlink.FadeTo(0, FadeOutSeconds).Ease(Ease.OutSine);
    }
}
