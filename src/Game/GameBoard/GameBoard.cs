using System.Numerics;
using Board;
using Engine;

namespace Game;

/// <summary>The checkers on the 24 points of the table.</summary>
public sealed class GameBoard : IGameBoard
{
    /// <summary>A held checker hovers over the board: where it would be dropped, and which one.</summary>
    public event Action<Vector3, GameChecker>? OnHoveringChecker;

    /// <summary>A checker is held, but may not be dropped on the board.</summary>
    public event Action? OnHoveringCheckerNone;

    public event Action? OnHoveringCheckerStop;

    public float AutoDropDistance => throw new NotImplementedException();

    public float GrabDistance => throw new NotImplementedException();

    public CheckerStack GetCheckerPoint(int position) => throw new NotImplementedException();

    public GameChecker? GetCheckerOnTop(int position) => throw new NotImplementedException();

    public GameChecker PopCheckerOnTop(int position) => throw new NotImplementedException();

    public bool HasCheckerOfColor(int position, CheckerColor color) => throw new NotImplementedException();

    public bool HasCheckersOfColor(CheckerColor color) => throw new NotImplementedException();

    public void DespawnCheckers() => throw new NotImplementedException();

    public void RemoveChecker(GameChecker checker) => throw new NotImplementedException();

    /// <param name="gameChecker">From another point, or from a stack that has let go of it.</param>
    /// <param name="pointIndex">Its new point.</param>
    /// <param name="setViewPosition">Shows it there at once; otherwise the caller moves it.</param>
    public void PlaceCheckerTo(GameChecker gameChecker, int pointIndex, bool setViewPosition) => throw new NotImplementedException();

    /// <summary>The move on whose target a checker dropped here would land.</summary>
    public BoardMove? GetValidDropMove(Vector3 checkerDropWorldPos, GameChecker gameChecker, List<BoardMove> boardMoves) => throw new NotImplementedException();

    public GameChecker? GetClosestTopCheckerToRay(Ray ray, float maxDistance, Predicate<int> pickablePointPredicate) => throw new NotImplementedException();

    public void PickCheckerUp(GameChecker checker) => throw new NotImplementedException();

    public void HoveringChecker(Vector3 checkerDropWorldPos, GameChecker checker) => OnHoveringChecker?.Invoke(checkerDropWorldPos, checker);

    public void HoveringCheckerNone() => OnHoveringCheckerNone?.Invoke();

    public void HoveringCheckerStop() => OnHoveringCheckerStop?.Invoke();

    ICheckerPoint IGameBoard.GetCheckerPoint(int position) => GetCheckerPoint(position);

    Checker? IGameBoard.GetCheckerOnTop(int position) => GetCheckerOnTop(position)?.Checker;
}
