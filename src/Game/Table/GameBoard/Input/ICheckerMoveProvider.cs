using Board;

namespace Game;

/// <summary>What the player whose turn it is may do.</summary>
public interface ICheckerMoveProvider
{
    bool CanPickUp(int pointIndex);

    List<BoardMove>? GetPossibleMoves(int checkerPointIndex);

    List<BoardMove> GetBarExitMoves();

    /// <summary>Moves that the dice reach and the rules forbid.</summary>
    List<BoardMove> GetIllegalMoves(int checkerPointIndex);

    BoardMove? GetIllegalBearOffMove(int checkerPointIndex);

    BoardMove? GetBearOffMove(int checkerPointIndex);
}

/// <summary>May forbid what the rules allow, and take drops over.</summary>
public interface IGameHeldCheckerControllerFilter
{
    bool CanPickChecker(GameChecker checker);

    /// <param name="checker">In the player's hand.</param>
    /// <param name="acceptedTo">A side stack or the <see cref="GameBoard"/>.</param>
    bool CanDropCheckerTo(CheckerBeingHeld checker, object acceptedTo);

    bool CanDropCheckerToPoint(GameChecker checker, int pointIndex);

    /// <summary>True when the filter has decided what becomes of the drop.</summary>
    bool TryDropChecker(CheckerBeingHeld checkerBeingHeld, out GameHeldCheckerDropResult accepted, out object? acceptedTo)
    {
        (accepted, acceptedTo) = (default, null);
        return false;
    }
}
