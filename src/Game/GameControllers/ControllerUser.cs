/*
 * Adds to the common seat what a person needs: commands to roll and to end the turn, and questions
 * about moves, most of them asked by point index and answered with BoardMove values.
 */
using Board;

namespace Game;

/// <summary>The player at this device.</summary>
public sealed class ControllerUser : ControllerBase, ICheckerMoveProvider
{
    public event Action? OnPossibleMovesUpdate { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>No legal move is left.</summary>
    public bool CanEndTurn => throw new NotImplementedException();
    public bool MadeAutoMove => throw new NotImplementedException();
    public bool MadeAutoEndTurn => throw new NotImplementedException();
    public bool MadeAutoMoveLastTurn => throw new NotImplementedException();
    /// <summary>
    /// On unless somebody switches it off; the setter is public.
    /// </summary>
    public bool AutoMoves { get; set; } = true;

    public void Roll() => throw new NotImplementedException();
    public void EndTurn() => throw new NotImplementedException();

    public bool CanPickUp(int pointIndex) => throw new NotImplementedException();
    /// <summary>
    /// The list itself may be null, so test it before looping; the bar exit and illegal move lists
    /// are declared as never null.
    /// </summary>
    public List<BoardMove>? GetPossibleMoves(int checkerPointIndex) => throw new NotImplementedException();
    public List<BoardMove> GetBarExitMoves() => throw new NotImplementedException();
    public List<BoardMove> GetIllegalMoves(int checkerPointIndex) => throw new NotImplementedException();
    public BoardMove? GetIllegalBearOffMove(int checkerPointIndex) => throw new NotImplementedException();
    /// <summary>
    /// A single move or null, not a list.
    /// </summary>
    public BoardMove? GetBearOffMove(int checkerPointIndex) => throw new NotImplementedException();
}
