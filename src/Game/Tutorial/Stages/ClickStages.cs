/*
 * Limits what the player may click, and waits for him to click it. TutorialStage_BlockUIClicks
 * puts two filters on the world's input, which outlast the stage until
 * TutorialStage_UnblockUIClicks or TutorialStateCleaner.EndTutorial sets them to null.
 * WaitingForElementStage adds up the time for which an awaited thing is missing, and ends the tour
 * when that grows too long. TutorialStage_WaitForButtonClick builds on it and keeps a hand or an
 * arrow at its button until End or Cancel.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>From now on only what bears one of these tags takes clicks and drags.</summary>
public sealed class TutorialStage_BlockUIClicks(params string[] allowedTags) : TutorialStage
{
    [Inject] private readonly World world = null!;
    [Inject] private readonly IInGameAudioPlayer audioPlayer = null!;

    /// <summary>
    /// These replace the filters of an earlier block, so only this stage's tags count from here on.
    /// A refused click makes a sound in FilterClick, a refused drag is silent.
    /// </summary>
    public override void Begin() => (world.Input.OnFilterClick, world.Input.OnFilterDrag) = (FilterClick, IsAllowed);

    private bool IsAllowed(SceneObject target)
    {
        if (target.GetComponentInParent<DebugConsole>() is not null) return true;
        // A room's arch and the button in it are one.
        var tagged = target.GetComponentInParent<BetRoomButton>()?.SceneObject ?? target;
        // One shared tag is enough. With no allowed tags, nothing but the debug console passes.
        return tagged.GetComponents<TutorialFilterTag>().Any(tag => allowedTags.Contains(tag.FilterTag));
    }

    private bool FilterClick(SceneObject target)
    {
        // A question that may be answered may also be put away.
        if (IsAllowed(target) || (allowedTags.Contains(TutorialTags.CONFIRMATION_DIALOG_TAG)
            && target.GetComponentInParent<ConfirmationDialog>() is not null)) return true;
        audioPlayer.PlayActionDenied();
        return false;
    }
}

public sealed class TutorialStage_UnblockUIClicks : TutorialStage
{
    [Inject] private readonly World world = null!;

    public override void Begin() => world.Input.OnFilterClick = world.Input.OnFilterDrag = null;
}

public sealed class TutorialStage_SetEscCloseDialogs(bool escCloseDialogs) : TutorialStage
{
    [Inject] private readonly DialogManager dialogManager = null!;

    public override void Begin() => dialogManager.EscCloseDialogs = escCloseDialogs;
}

/// <summary>Waits for something on the screen. When that has gone for good, the tour ends: it would hold all clicks for ever.</summary>
public abstract class WaitingForElementStage : WaitingStage
{
    /// <summary>Seconds: long enough for a page to turn or a panel to open.</summary>
    private const float Patience = 2;

    [Inject] private readonly TutorialStateCleaner cleaner = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private float missed;

    protected abstract bool IsThere { get; }

    public override Result Tick(float deltatime)
    {
        // Asked before the search for the element, so that a click which also closes the page
        // counts as success and not as a loss.
        if (IsDone) return Result.SUCCESS;
        // Gaps don't add up: after 1.5 seconds missing, one tick with the element there starts the
        // count at 0 again.
        missed = IsThere ? 0 : missed + deltatime;
        // The stage still answers RUNNING afterwards; it is the clearing of the stages that ends
        // the tour, not this result.
        if (missed > Patience) cleaner.EndTutorial(dialogManager);
        return Result.RUNNING;
    }
}

public sealed class TutorialStage_WaitForButtonClick(
    string buttonInjectId, bool skipIfDisabled, TutorialStage_WaitForButtonClick.Indicator indicator, Vector2 indicatorOffset = default)
    : WaitingForElementStage
{
    [Inject] private readonly TutorialArrowController arrow = null!;
    [Inject] private readonly TutorialHandController hand = null!;
    private Button button = null!;
    private bool complete;

    public enum Indicator { NONE = 0, HAND = 1, ARROW_FROM_TOP = 2 }

    protected override bool IsDone => complete;

    /// <summary>
    /// A button that is shown but can't be pressed counts as there, so Patience doesn't run out on
    /// it.
    /// </summary>
    protected override bool IsThere => button.Exists() && button.IsActive;

    public override void Begin()
    {
        button = TutorialFilterTag.Find(buttonInjectId).GetComponent<Button>() ?? throw new InvalidOperationException($"{buttonInjectId} is no button.");
        button.Clicked += Complete;
        // With skipIfDisabled, a hidden or disabled button completes the stage at once: no pointer
        // appears and the next tick succeeds.
        complete = skipIfDisabled && !(button.IsActive && button.Interactable);
        if (complete) return;
        if (indicator == Indicator.ARROW_FROM_TOP) arrow.Play(TutorialPlaces.On(button.Rect, At.Top), TutorialArrowDirection.DOWN, 0.25f);
        else if (indicator == Indicator.HAND) hand.PlayClick(button.Rect, 0, indicatorOffset);
    }

    public override void End()
    {
        // The button can outlive the stage, so the handler has to come off. The pointer is chosen
        // by the same indicator as in Begin, so that the other one is left alone.
        button.Clicked -= Complete;
        if (indicator == Indicator.ARROW_FROM_TOP) arrow.Stop();
        else if (indicator == Indicator.HAND) hand.Stop();
    }

    public override void Cancel() => End();

    private void Complete() => complete = true;
}
