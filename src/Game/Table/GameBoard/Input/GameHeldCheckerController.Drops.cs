/*
 * Settles a release in up to three steps: a filter may decide it, then the side stacks are tried
 * for bearing off, then the board. ACCEPT leads to Finish, NOT_ACCEPT puts the checker back, and
 * IGNORE leaves it in the hand. Finish raises the events, partly through Tell, while
 * checkerBeingHeld is still set. A drag uses the moves collected at the pick-up; a tap asks the
 * move provider at the release.
 */
using System.Numerics;
using Board;
using Externals;

namespace Game;

/// <content>What becomes of a checker when the player lets go of it.</content>
public sealed partial class GameHeldCheckerController
{
    private const float LongestTap = 0.3f, WidestTapInInches = 0.15f;

    /// <summary>
    /// True only while Finish runs, so that EndGame leaves the checker alone when a listener's
    /// reaction to the drop ends the game.
    /// </summary>
    private bool isDropping;

    /// <summary>Plays a move with a checker that the player has dropped.</summary>
    /// <returns>The checker that was hit.</returns>
    public GameChecker? DropCheckerByPlayer(BoardMove boardMove, GameChecker gameChecker, bool didTap)
    {
        // Looked up before the mover is called, because afterwards the dropped checker itself
        // could be on top. An empty point or a top checker of the same colour means no hit.
        var hit = gameBoard.GetCheckerOnTop(boardMove.Target) is { } top && top.Color != gameChecker.Color ? top : null;
        if (hit != null)
        {
            checkerMover.HitAndPlaceCheckerTo(gameChecker, boardMove.Target,
                didTap ? CheckerMover.PlaceCheckerAnimation.CHECKER_MOVE_AND_HIT : CheckerMover.PlaceCheckerAnimation.PLAYER_DROP_AND_HIT,
                CheckerMover.PlaceCheckerAnimation.CHECKER_HIT);
        }
        else
        {
            checkerMover.PlaceCheckerTo(gameChecker, boardMove.Target,
                didTap ? CheckerMover.PlaceCheckerAnimation.CHECKER_MOVE : CheckerMover.PlaceCheckerAnimation.PLAYER_DROP_TO_BOARD);
        }
        OnBoardCheckerDropByPlayerSuccess?.Invoke(gameChecker);
        return hit;
    }

    /// <summary>The same for a checker dropped somewhere, if one of the moves leads there.</summary>
    public GameHeldCheckerDropResult DropCheckerByPlayer(
        Vector3 checkerDropWorldPos, GameChecker gameChecker, List<BoardMove> possibleBoardMoves, bool didTap, out GameChecker? hitchecker, out BoardMove? performedMove)
    {
        OnBoardCheckerDropByPlayerAttempt?.Invoke(gameChecker);
        hitchecker = null;
        performedMove = gameBoard.GetValidDropMove(checkerDropWorldPos, gameChecker, possibleBoardMoves);
        // Without a filter the comparison is null with false, which isn't true, so nothing is
        // refused. When the filter refuses, performedMove is still set: go by the result, not by
        // the move.
        if (performedMove is null || filter?.CanDropCheckerToPoint(gameChecker, performedMove.Target) == false) return GameHeldCheckerDropResult.NOT_ACCEPT;
        hitchecker = DropCheckerByPlayer(performedMove, gameChecker, didTap);
        return GameHeldCheckerDropResult.ACCEPT;
    }

    private void Release(Vector2 position)
    {
        if (checkerBeingHeld is not { } held) return;
        gameBoard.HoveringCheckerStop();
        BoardMove? move = null;
        GameChecker? hit = null;
        bool didTap = false;
        // When the filter decides, move stays null and didTap false, so Finish raises only
        // OnCheckerDropped.
        if (filter is null || !filter.TryDropChecker(held, out var result, out var target))
        {
            didTap = ConsiderTap(position);
            result = TryDropToStacks(held, didTap, out move, out target);
            // The stacks came first, so a tap that bears off with one die does that rather than
            // play the largest move on the board.
            if (result != GameHeldCheckerDropResult.ACCEPT && AllowDropToBoard && filter?.CanDropCheckerTo(held, gameBoard) != false)
                result = DropToBoard(held, didTap, result, ref move, ref target, out hit);
        }
        if (result == GameHeldCheckerDropResult.NOT_ACCEPT) RevertHeldCheckerInternal(held);
        else if (result == GameHeldCheckerDropResult.ACCEPT) Finish(held, target, move, hit != null, didTap);
        checkerDropPositions.Clear();
    }

    /// <summary>
    /// Only the two ends count, not the way between: pressed at 10.0 and released at 10.2 seconds,
    /// it is a tap if the pointer is then less than 0.15 inches from where it went down.
    /// </summary>
    private bool ConsiderTap(Vector2 position) =>
        ZuvoInput.GetMouseButtonTime(0) < pressTime + LongestTap
        && Vector2.Distance(position, pressScreenPosition) < ScreenUtils.InchesToPixels(WidestTapInInches);

    private GameHeldCheckerDropResult TryDropToStacks(CheckerBeingHeld held, bool didTap, out BoardMove? move, out object? target)
    {
        (move, target) = (null, null);
        var result = GameHeldCheckerDropResult.NOT_ACCEPT;
        // A checker from the bar has no board position and so no bear-off move; NOT_ACCEPT then
        // lets Release go on to the board.
        var bearOff = held.Checker.LastStableBoardPosition is { } place ? checkerMoveProvider?.GetBearOffMove(place.PointIndex) : null;
        if (bearOff is null) return result;
        var ray = mainCamera.ScreenPointToRay(new Vector2(ZuvoInput.mousePosition.X, ZuvoInput.mousePosition.Y));
        foreach (var (_, stack) in checkerStacks)
        {
            // A tap needs no aim, but only when a single roll bears off; with a RollCount of 2 the
            // pointer must be over the stack.
            bool isMeant = (didTap && bearOff.RollCount == 1) || stack.IsHittingArea(ray);
            if (!isMeant || !stack.AllowDrop || filter?.CanDropCheckerTo(held, stack) == false) continue;
            result = stack.DropChecker(held.Checker,
                didTap ? CheckerMover.PlaceCheckerAnimation.CHECKER_BEAROFF_TO_HOME : CheckerMover.PlaceCheckerAnimation.PLAYER_DROP_TO_HOME);
            if (result != GameHeldCheckerDropResult.ACCEPT) continue;
            (move, target) = (bearOff, stack);
            break;
        }
        return result;
    }

    private GameHeldCheckerDropResult DropToBoard(
        CheckerBeingHeld held, bool didTap, GameHeldCheckerDropResult result, ref BoardMove? move, ref object? target, out GameChecker? hit)
    {
        hit = null;
        if (didTap)
        {
            var moves = held.Checker.LastStableBoardPosition is { } place
                ? checkerMoveProvider?.GetPossibleMoves(place.PointIndex) : checkerMoveProvider?.GetBarExitMoves();
            if (filter is not null) moves = moves?.FindAll(allowed => filter.CanDropCheckerToPoint(held.Checker, allowed.Target));
            // Without a move the answer from the stacks stands, so after NOT_ACCEPT the checker
            // goes back.
            if (!BoardMove.GetLargestSingleRollMove(moves, out var largest)) return result;
            hit = DropCheckerByPlayer(largest, held.Checker, didTap: true);
            move = largest;
            result = GameHeldCheckerDropResult.ACCEPT;
        }
        else
        {
            result = DropCheckerByPlayer(
                heldCheckerPositionController.GetHeldCheckerDropPosition(), held.Checker, checkerDropPositions, didTap: false, out hit, out move);
        }
        if (result == GameHeldCheckerDropResult.ACCEPT) target = gameBoard;
        return result;
    }

    private void Finish(CheckerBeingHeld held, object? target, BoardMove? move, bool didHit, bool didTap)
    {
        var checker = held.Checker;
        isDropping = true;
        try
        {
            checker.Dragged = false;
            held.OnRemoveFromSource?.Invoke();
            if (move != null) Tell(held, target, move, didHit);
            OnCheckerDropped?.Invoke(checker, didTap);
        }
        finally
        {
            // Also runs when Tell or a listener throws; otherwise the hand would stay full and
            // EndGame would go on skipping its revert.
            isDropping = false;
            checkerBeingHeld = null;
        }
    }

    private void Tell(CheckerBeingHeld held, object? target, BoardMove move, bool didHit)
    {
        bool comesFromBoard = held.PickupSource == gameBoard, goesToBoard = target == gameBoard;
        // Source and target choose the event: board to board is a move, stack to board leaves the
        // bar, board to CheckerHomeStack bears off. Stack to stack, and board to another kind of
        // stack, throw.
        if (goesToBoard && comesFromBoard) OnCheckerMoved?.Invoke(held.Checker, didHit, move);
        else if (goesToBoard) OnCheckerExitBar?.Invoke(held.Checker, didHit, move);
        else if (!comesFromBoard) throw new InvalidOperationException("Illegal move, we can't move checker from one stack to other.");
        else if (target is CheckerHomeStack) OnCheckerBearOff?.Invoke(held.Checker, move);
        else throw new InvalidOperationException("Illegal move, we can't move checker to bar manualy.");
    }
}
