/*
 * Runs a game whose opening and whose limits on the player come from outside. OnStart makes it the
 * filter of the held-checker controller and opens the board, and the dice wait for DoInitialRoll.
 * The Set and Clear methods change two lists, which the filter methods read at each question.
 */
using Engine;

namespace Game;

/// <summary>The first game: it waits for the script to throw the opening dice, and lets the player touch only what the script allows.</summary>
public sealed class TutorialGameController : DeviceGameController, IGameHeldCheckerControllerFilter
{
    [Inject] private readonly GameHeldCheckerController heldCheckerController = null!;
    /// <summary>
    /// Null means no limit, while an empty list allows no point at all.
    /// </summary>
    private int[]? allowedPickPoints, allowedDropPoints;

    public void DoInitialRoll() => RollInitialDice();

    public void SetAllowedPickPoints(IEnumerable<int> points) => allowedPickPoints = [.. points];

    public void ClearAllowedPickPoints() => allowedPickPoints = null;

    public void SetAllowedDropPoints(IEnumerable<int> points) => allowedDropPoints = [.. points];

    public void ClearAllowedDropPoints() => allowedDropPoints = null;

    /// <summary>
    /// A checker without a stable position has no point to compare and may be picked, even while a
    /// limit is set.
    /// </summary>
    public bool CanPickChecker(GameChecker checker) =>
        checker.LastStableBoardPosition is not { } place || allowedPickPoints?.Contains(place.PointIndex) != false;

    public bool CanDropCheckerTo(CheckerBeingHeld checker, object acceptedTo) => true;

    public bool CanDropCheckerToPoint(GameChecker checker, int pointIndex) => allowedDropPoints?.Contains(pointIndex) != false;

    protected override void OnStart()
    {
        heldCheckerController.SetFilter(this);
        // The empty continuation keeps the opening roll from following by itself.
        OpenBoard(then: static () => { });
    }
}
