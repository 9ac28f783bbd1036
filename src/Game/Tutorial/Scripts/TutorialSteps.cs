/*
 * Puts tours into the menu's task queue. BehaviourRunTutorial hands its stages to TutorialState
 * when its turn comes and, unless told not to wait, holds the queue until no steps are left. The
 * static methods take the menu's entry and either stop it early or add such a task when their
 * conditions hold.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>A tour as a task of the menu's queue.</summary>
public sealed class BehaviourRunTutorial(IEnumerable<TutorialStage> stages, string tutorialName, bool waitForComplete = true)
    : BehaviourTask, IBehaviourTaskAllowMenuClicks
{
    [Inject] private readonly TutorialState tutorialState = null!;

    public bool AllowMenuClicks { get; init; }

    public override void Begin() => tutorialState.SetTutorialStages(stages, tutorialName);

    /// <summary>
    /// With waitForComplete false the task succeeds on its first tick, even if the tour still has
    /// steps.
    /// </summary>
    public override Result Tick(float deltaTime) => waitForComplete && tutorialState.HasSteps ? Result.RUNNING : Result.SUCCESS;
}

/// <summary>The tutorial's turns in the menu's start sequence.</summary>
public static class TutorialSteps
{
    /// <summary>While a tour runs, all other news waits for the next entry.</summary>
    public static void YieldToRunningTutorial(MenuEntry entry) => entry.EarlyQuit |= entry.Get<TutorialState>().HasSteps;

    public static void ExplainFirstGiftbox(MenuEntry entry)
    {
        // Queued tours are counted because HasSteps can't show them: a tour sets its stages only
        // in Begin.
        if (!entry.Get<WinPointManager>().CanClaim || !entry.Get<FirstTimeUserExperienceStarter>().ShouldShowGiftboxClaimTutorial
            || entry.Queue.GetCountOfType(typeof(BehaviourRunTutorial)) > 0) return;
        entry.Queue.Add(new BehaviourRunTutorial(FirstTimeUserExperienceStarter.GetGiftboxClaimTutorial(), "Giftbox claim tutorial") { AllowMenuClicks = true });
    }

    public static void AskForPictureAndName(MenuEntry entry)
    {
        var starter = entry.Get<FirstTimeUserExperienceStarter>();
        if (!starter.AvatarAndNameTutorialScheduled) return;
        // The name matters: TourEndAtTable compares the running tour's name with it, and schedules
        // the questions again when a table cuts them short.
        entry.Queue.Add(new BehaviourRunTutorial(starter.GetAvatarAndNameSetupTutorial(), FirstTimeUserExperienceStarter.ProfileTour) { AllowMenuClicks = true });
    }
}
