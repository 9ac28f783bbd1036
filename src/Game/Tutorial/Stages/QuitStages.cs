/*
 * Lets the player leave the first game by the pause button or the skip button. Both stages inherit
 * ShowConfirmQuit, which asks, and QuitTutorial, which runs on a yes. The handlers they set stay
 * in place after the stage itself is over.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What the ways out of the first game have in common.</summary>
public class TutorialStage_QuitTutorialStage : TutorialStage
{
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly LocalStatsService localStats = null!;
    [Inject] private readonly TutorialStateCleaner cleaner = null!;
    [Inject] private readonly SafeMainMenuSceneOpener menuOpener = null!;

    protected void ShowConfirmQuit()
    {
        // Further taps while the question is open do nothing, so questions don't pile up.
        if (dialogManager.GetDialog<ConfirmationDialog>() is not null) return;
        // NO comes with null for its action and only closes the question; YES comes with
        // QuitTutorial.
        var question = dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.Set(
            LocText.CONFIRM_QUIT_TITLE, LocText.CONFIRM_EXITTUTORIAL, null, LocText.NO_BUTTON, QuitTutorial, LocText.YES_BUTTON,
            cancelable: true, leftButtonColor: ConfirmationDialog.ButtonColor.GREEN, rightButtonColor: ConfirmationDialog.ButtonColor.RED);
        // The question may be gone by the next frame, so each step here allows for null.
        Run.NextFrame(() => question.OrNull()?.GetComponent<ScreenCanvas>()?.Depth = TutorialResources.QuestionDepth);
    }

    protected void QuitTutorial()
    {
        localStats.Modify(static stats => stats.TutorialFinished++);
        // Comes before the menu opens: with steps left, YieldToRunningTutorial would cut the
        // menu's start sequence short.
        cleaner.EndTutorial(dialogManager);
        Analytics.Event("TutorialStage_SkipTutorial");
        menuOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
    }
}

public sealed class TutorialStage_AssignTutorialQuitToPauseButton : TutorialStage_QuitTutorialStage, IPauseMenuButtonHandler
{
    [Inject] private readonly HUD hud = null!;
    [Inject] private readonly GameController game = null!;

    public override void Begin() => hud.PauseMenuButtonHandler = this;

    public void OnPauseMenuClick()
    {
        // Once the game is DONE, a tap on the pause button does nothing here.
        if (game.GameState != GameController.State.DONE) ShowConfirmQuit();
    }
}

public sealed class TutorialStage_SetSkipButtonActive(bool active) : TutorialStage_QuitTutorialStage
{
    [Inject] private readonly TutorialSkipButton skipButton = null!;

    public override void Begin()
    {
        if (active) skipButton.Show(ShowConfirmQuit);
        else skipButton.Hide();
    }
}
