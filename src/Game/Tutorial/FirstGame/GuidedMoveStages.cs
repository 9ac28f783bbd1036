/*
 * Leads the player through one fixed move with one checker. Begin finds the checker and its
 * target, listens to the held-checker controller and puts the stage in place of that controller's
 * filter; End undoes all of it. In between, the display follows the events: hand and glow while
 * the checker lies, an arrow while it is held, the hand again when it is reverted. A drop sets the
 * flag that IsDone reports. The two subclasses say which drops are allowed and where the target
 * lies.
 */
using System.Numerics;
using Board;
using Engine;

namespace Game;

/// <summary>Lets the checkers glow that the player is asked to move.</summary>
public sealed class TutorialCheckerIndicator
{
    /// <summary>
    /// Remembers what glows, so that ClearHighlights can switch off just those checkers.
    /// </summary>
    private readonly HashSet<GameChecker> highlightedCheckers = [];

    public void HighlightChecker(GameChecker checker)
    {
        // Add returns false for a checker that is already in the set, so showing the hand again
        // after a revert does not start the effect twice.
        if (highlightedCheckers.Add(checker)) checker.View.SetIndicateFlashEffect(true);
    }

    public void ClearHighlights()
    {
        // A checker may have been destroyed while it glowed; its view is then left alone, but it
        // is still forgotten below.
        foreach (var checker in highlightedCheckers.Where(static checker => checker.Transform.Exists())) checker.View.SetIndicateFlashEffect(false);
        highlightedCheckers.Clear();
    }
}

/// <summary>The hand shows one move until the player makes it; no other checker can be taken, and this one goes nowhere else.</summary>
public abstract class GuidedMoveStage(int startPoint) : WaitingStage, IGameHeldCheckerControllerFilter
{
    [Inject] private readonly Container table = null!;
    [Inject] private readonly TutorialHandController hand = null!;
    [Inject] private readonly TutorialArrowController arrow = null!;
    [Inject] private readonly GameHeldCheckerController heldCheckerController = null!;
    [Inject] private readonly TutorialCheckerIndicator checkerIndicator = null!;
    /// <summary>
    /// The filter that was set before this stage, put back by End. It may be null.
    /// </summary>
    private IGameHeldCheckerControllerFilter? filterBackup;
    private GameChecker targetChecker = null!;
    /// <summary>
    /// Functions instead of fixed points, so the screen position can be asked for again while the
    /// hand or the arrow is shown.
    /// </summary>
    private Func<Vector2> from = null!, to = null!;
    private TutorialArrowDirection pointing;
    private bool isCompleted;

    [Inject] protected GameBoard GameBoard { get; private set; } = null!;

    protected override bool IsDone => isCompleted;

    public override void Begin()
    {
        // Throws before any event or filter is touched, so a wrong start point leaves nothing to
        // undo.
        targetChecker = GameBoard.GetCheckerOnTop(startPoint) ?? throw new InvalidOperationException($"There is no checker on point {startPoint}.");
        (var target, pointing) = FindTarget(targetChecker);
        (from, to) = (table.PlaceOnTable(targetChecker.LastStableBoardPosition!.WorldPos), table.PlaceOnTable(target));
        heldCheckerController.OnCheckerPicked += PointAtTarget;
        heldCheckerController.OnCheckerDropped += Complete;
        heldCheckerController.OnCheckerReverted += Demonstrate;
        // Has to be read before the next line, or End would put this stage back as its own
        // predecessor.
        filterBackup = heldCheckerController.GetFilter();
        heldCheckerController.SetFilter(this);
        Demonstrate(targetChecker);
    }

    public override void End()
    {
        heldCheckerController.OnCheckerPicked -= PointAtTarget;
        heldCheckerController.OnCheckerDropped -= Complete;
        heldCheckerController.OnCheckerReverted -= Demonstrate;
        heldCheckerController.SetFilter(filterBackup);
        HideDemonstration();
        HideArrow();
    }

    /// <summary>
    /// A cancelled stage must give back the filter and the events as well, or it would go on
    /// refusing the player's other checkers.
    /// </summary>
    public override void Cancel() => End();

    /// <summary>
    /// Once the move is made nothing can be picked, not even another checker on the same point,
    /// until End restores the former filter.
    /// </summary>
    public bool CanPickChecker(GameChecker checker) => !isCompleted && checker.LastStableBoardPosition?.PointIndex == startPoint;

    public abstract bool CanDropCheckerTo(CheckerBeingHeld checker, object acceptedTo);

    public abstract bool CanDropCheckerToPoint(GameChecker checker, int pointIndex);

    /// <summary>Where on the table it is to go, and how the arrow points there.</summary>
    protected abstract (Vector3 Place, TutorialArrowDirection Pointing) FindTarget(GameChecker checker);

    private void Demonstrate(GameChecker held)
    {
        HideArrow();
        hand.PlayDragDrop([(from, to)]);
        checkerIndicator.HighlightChecker(targetChecker);
    }

    private void HideDemonstration()
    {
        hand.Stop();
        checkerIndicator.ClearHighlights();
    }

    private void PointAtTarget(GameChecker held)
    {
        // Hand and glow go as soon as the checker is held; a revert brings them back through
        // Demonstrate.
        HideDemonstration();
        arrow.Play(to, pointing, 0);
    }

    /// <summary>A quick tap takes and drops the checker in one frame, at whose end the arrow would still begin.</summary>
    private void HideArrow()
    {
        arrow.Stop();
        arrow.RunAtFrameEnd(arrow.Stop);
    }

    /// <summary>
    /// Needs no look at where the checker landed, since the filter has already limited the drops to
    /// the one target.
    /// </summary>
    private void Complete(GameChecker held, bool didHit) => isCompleted = true;
}

public sealed class TutorialStage_CheckerBoardMove(int startPoint, int dropPoint) : GuidedMoveStage(startPoint)
{
    [Inject] private readonly IGameBoardPositions positions = null!;

    /// <summary>
    /// Refuses nothing here; CanDropCheckerToPoint narrows the drop to the one point.
    /// </summary>
    public override bool CanDropCheckerTo(CheckerBeingHeld checker, object acceptedTo) => true;

    public override bool CanDropCheckerToPoint(GameChecker checker, int pointIndex) => pointIndex == dropPoint;

    protected override (Vector3, TutorialArrowDirection) FindTarget(GameChecker checker)
    {
        // A checker of the other colour there will be hit and make room, so the target is slot 0.
        // Otherwise it is the first free slot: with two own checkers on the point, slots 0 and 1
        // are taken and the arrow points at 2.
        int slot = GameBoard.HasCheckerOfColor(dropPoint, checker.Color.Opposite()) ? 0 : GameBoard.GetCheckerPoint(dropPoint).Count;
        // Points 0 to 11 get an arrow that points up, those from 12 on one that points down.
        return (positions.GetPointPosition(dropPoint, slot).WorldPos, dropPoint > 11 ? TutorialArrowDirection.DOWN : TutorialArrowDirection.UP);
    }
}

public sealed class TutorialStage_CheckerBearOff(int startPoint) : GuidedMoveStage(startPoint)
{
    [Inject] private readonly BoardHomesAndBars homesAndBars = null!;
    [Inject] private readonly GameController game = null!;
    /// <summary>
    /// Set by FindTarget, which Begin calls before it installs the filter, so CanDropCheckerTo
    /// finds it filled.
    /// </summary>
    private CheckerHomeStack home = null!;

    /// <summary>
    /// Compares references: only this very home stack is accepted, not the other side's.
    /// </summary>
    public override bool CanDropCheckerTo(CheckerBeingHeld checker, object acceptedTo) => acceptedTo == home;

    public override bool CanDropCheckerToPoint(GameChecker checker, int pointIndex) => false;

    protected override (Vector3, TutorialArrowDirection) FindTarget(GameChecker checker)
    {
        var direction = game.GetCurrentController().Direction;
        home = homesAndBars.GetHome(direction);
        // Count is the index of the next free place: with three checkers at home, 0 to 2 are taken
        // and 3 is the target.
        return (home.GetPosForChecker(home.Count), direction == ControllerDirection.FORWARD ? TutorialArrowDirection.DOWN : TutorialArrowDirection.UP);
    }
}
