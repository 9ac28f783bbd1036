using System.Numerics;
using Board;
using Engine;

namespace Game;

/// <summary>The checkers on the 24 points of the table.</summary>
public sealed class GameBoard : IGameBoard
{
    private const float AutoDropDistanceNormal = 0.25f, GrabDistanceNormal = 0.4f;

    private readonly CheckerStack[] points = [.. Enumerable.Range(0, GameBoardRules.PointCount).Select(_ => new CheckerStack(capacity: 6))];
    [Inject] private readonly IGameBoardPositions boardPositions = null!;
    [Inject] private readonly IGameCheckerFactory checkerFactory = null!;
    [Inject("MainCamera")] private readonly Camera? mainCamera = null;
    private List<BoardMove> dropMoves = [];
    private Predicate<int>? isDropTarget;

    /// <summary>A held checker hovers over the board: where it would be dropped, and which one.</summary>
    public event Action<Vector3, GameChecker>? OnHoveringChecker;

    /// <summary>A checker is held, but may not be dropped on the board.</summary>
    public event Action? OnHoveringCheckerNone;

    public event Action? OnHoveringCheckerStop;

    /// <summary>How far from a point a checker may be dropped and still land on it.</summary>
    public float AutoDropDistance => AutoDropDistanceNormal;

    /// <summary>How far from a point the pointer may be and still take its checker.</summary>
    public float GrabDistance => GrabDistanceNormal;

    public CheckerStack GetCheckerPoint(int position) => points[position];

    public GameChecker? GetCheckerOnTop(int position) => points[position].Peek();

    /// <summary>Of a point that isn't empty.</summary>
    public GameChecker PopCheckerOnTop(int position)
    {
        var top = points[position].Peek() ?? throw new InvalidOperationException($"There is no checker on point {position}.");
        RemoveChecker(top);
        return top;
    }

    public bool HasCheckerOfColor(int position, CheckerColor color) => points[position].HasCheckerOfColor(color);

    public bool HasCheckersOfColor(CheckerColor color) => CountCheckers(color) > 0;

    public int CountCheckers(CheckerColor color) => points.Sum(point => point.Count(checker => checker.Color == color));

    public void DespawnCheckers()
    {
        foreach (var point in points)
        {
            point.ForEach(checkerFactory.Despawn);
            point.Clear();
        }
    }

    /// <summary>Of one that rests on a point.</summary>
    public void RemoveChecker(GameChecker checker)
    {
        var place = checker.LastStableBoardPosition ?? throw new InvalidOperationException($"{checker} rests on no point.");
        points[place.PointIndex].Remove(checker);
        checker.LastStableBoardPosition = null;
        checker.Dragged = false;
    }

    /// <param name="gameChecker">From another point, or from a stack that has let go of it.</param>
    /// <param name="pointIndex">Its new point.</param>
    /// <param name="setViewPosition">Shows it there at once; otherwise the caller moves it.</param>
    public void PlaceCheckerTo(GameChecker gameChecker, int pointIndex, bool setViewPosition)
    {
        var target = points[pointIndex];
        var old = gameChecker.LastStableBoardPosition;
        bool stays = old?.PointIndex == pointIndex;
        var place = boardPositions.GetPointPosition(pointIndex, stays ? target.Count - 1 : target.Count);
        if (!stays)
        {
            if (old != null && !points[old.PointIndex].Remove(gameChecker))
                throw new InvalidOperationException("Checker we try to remove was not on the stack!");
            target.Add(gameChecker);
        }
        gameChecker.LastStableBoardPosition = place;
        if (!setViewPosition) return;
        gameChecker.Transform.Position = place.WorldPos;
        gameChecker.Transform.Rotation = Quaternion.Identity;
    }

    /// <summary>The move on whose target a checker dropped here would land.</summary>
    public BoardMove? GetValidDropMove(Vector3 checkerDropWorldPos, GameChecker gameChecker, List<BoardMove> boardMoves)
    {
        if (mainCamera is null) return null;
        // Asked every frame while a checker is held: a closure made each time would be garbage.
        dropMoves = boardMoves;
        var ray = Ray.Towards(mainCamera.Transform.Position, checkerDropWorldPos);
        int point = boardPositions.GetClosetPoint(ray, AutoDropDistance, isDropTarget ??= index => FindDropMove(index) != null);
        return point < 0 ? null : FindDropMove(point);
    }

    public GameChecker? GetClosestTopCheckerToRay(Ray ray, float maxDistance, Predicate<int> pickablePointPredicate)
    {
        int point = boardPositions.GetClosetPoint(ray, maxDistance, pickablePointPredicate);
        return point < 0 ? null : GetCheckerOnTop(point);
    }

    public void PickCheckerUp(GameChecker checker) => checker.Dragged = true;

    public void HoveringChecker(Vector3 checkerDropWorldPos, GameChecker checker) => OnHoveringChecker?.Invoke(checkerDropWorldPos, checker);

    public void HoveringCheckerNone() => OnHoveringCheckerNone?.Invoke();

    public void HoveringCheckerStop() => OnHoveringCheckerStop?.Invoke();

    private BoardMove? FindDropMove(int target)
    {
        foreach (var move in dropMoves)
        {
            if (move.Target == target) return move;
        }
        return null;
    }

    ICheckerPoint IGameBoard.GetCheckerPoint(int position) => GetCheckerPoint(position);

    Checker? IGameBoard.GetCheckerOnTop(int position) => GetCheckerOnTop(position)?.Checker;
}
