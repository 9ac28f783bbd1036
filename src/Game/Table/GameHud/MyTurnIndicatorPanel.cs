/*
 * Decides anew on each update whether the player must be reminded of the turn, and acts only when
 * the answer changes. Blink then starts or ends the fades of the edge and the words, while
 * ShowSeconds refreshes the countdown as long as the reminder lasts. The field isBlinking ties
 * them together: it is compared on updates and read again when a fade ends.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Reminds the player of the turn while something covers the board: a sound, the edge of the screen that breathes, and the seconds that
/// are left.
/// </summary>
public sealed class MyTurnIndicatorPanel : Component
{
    private const float FadeOutSeconds = 0.5f, WordsSeconds = 0.2f;

    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly PauseMenuPanel pauseMenu = null!;
    [Inject] private readonly TimeoutMultiClock clock = null!;
    private bool isBlinking;
    private int shownSeconds;

    public required GroupAlpha CanvasToBlink { get; init; }

    /// <summary>They stand still: they are to be read.</summary>
    public required GroupAlpha Words { get; init; }

    /// <summary>Switched off at a table without time limits.</summary>
    public required Label Seconds { get; init; }

    public required AudioUnit Sound { get; init; }

    public float BlinkDuration { get; init; } = 1;

    public Ease BlinkEase { get; init; } = Ease.InOutSine;

    /// <summary>
    /// With only the pause menu open there is no foremost dialog, so the last condition yields null
    /// and the reminder still comes.
    /// </summary>
    private bool ShouldBlink =>
        (pauseMenu.IsShown || dialogManager.VisibleDialogCount > 0)
        && gameController.GameState == GameController.State.RUNNING && gameController.GetCurrentController() is ControllerUser
        && dialogManager.ForemostDialog?.SceneObject.GetComponentInChildren<ILeavesBoardFree>() is null;

    protected override void OnEnabled()
    {
        CanvasToBlink.Alpha = Words.Alpha = 0;
        Words.SceneObject.Active = false;
    }

    /// <summary>
    /// Clears isBlinking as well, so that the reminder starts afresh, sound included, if it is due
    /// after the panel is enabled again.
    /// </summary>
    protected override void OnDisabled() => Blink(false);

    protected override void OnUpdated()
    {
        bool shouldBlink = ShouldBlink;
        if (shouldBlink != isBlinking) Blink(shouldBlink);
        if (isBlinking) ShowSeconds();
    }

    private void Blink(bool blinks)
    {
        isBlinking = blinks;
        // Fades still running are stopped first, or they would pull the same alpha two ways.
        Tweens.Kill(CanvasToBlink);
        Tweens.Kill(Words);
        if (blinks) Words.SceneObject.Active = true;
        // The object must be on before the words fade in, but may go off only after they have
        // faded out.
        Words.FadeTo(blinks ? 1 : 0, WordsSeconds).OnComplete(() => Words.SceneObject.Active = isBlinking);
        if (!blinks)
        {
            CanvasToBlink.FadeTo(0, FadeOutSeconds).Ease(Ease.OutSine);
            return;
        }
        CanvasToBlink.FadeTo(1, BlinkDuration).Ease(BlinkEase).BackAndForth();
        Sound.Play();
    }

    private void ShowSeconds()
    {
        var (turn, reserve) = clock.GetTimesLeft(gameController.GetCurrentControllerId());
        // Part of a second counts as a whole one: 0.4 left of the turn shows 1, and a spent turn
        // with 12.3 in reserve shows 13.
        int seconds = (int)MathF.Ceiling(turn > 0 ? turn : reserve);
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        Seconds.SceneObject.Active = seconds >= 0;
        (Seconds.Text, Seconds.Style) = (seconds.ToString(), Seconds.Style with { Color = turn > 0 ? Theme.Ink : Theme.TerracottaDeep });
    }
}
