using System.Numerics;
using Engine;

namespace Game;

/// <summary>A place on a point where a checker can rest. Checkers on the same place share it.</summary>
public sealed record BoardPosition(int PointIndex, Vector3 WorldPos, Quaternion WorldRot);

/// <summary>Where the checkers of the 24 points rest, and which point the pointer means.</summary>
public interface IGameBoardPositions
{
    /// <param name="pointIndex">0 to 23.</param>
    /// <param name="positionIndex">0 to 14, the lowest first.</param>
    BoardPosition GetPointPosition(int pointIndex, int positionIndex);

    /// <summary>The point nearest to where a ray meets the board, or -1.</summary>
    int GetClosetPoint(Ray localRay, float maxDist, Predicate<int>? pointIndexPredicate = null);

    Box3 GetPointBounds(int pointIndex);
}
