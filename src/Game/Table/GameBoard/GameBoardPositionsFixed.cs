using System.Numerics;
using Engine;

namespace Game;

/// <summary>For boards that are only looked at: their points are placed by hand, and each holds three rows of five, one upon the other.</summary>
public sealed class GameBoardPositionsFixed : Component, IGameBoardPositions
{
    private const int Row = 5;

    private BoardPosition[][]? positions;

    /// <summary>Where the first checker of each of the 24 points lies. They are read once, when the first place is asked for.</summary>
    public required IReadOnlyList<Transform> Points { get; init; }

    public float CheckerHorizontalOffset { get; init; } = 1.2f;

    public float CheckerVerticalOffset { get; init; } = 0.2f;

    public BoardPosition GetPointPosition(int pointIndex, int positionIndex) => (positions ??= [.. Points.Select(PlacesOn)])[pointIndex][positionIndex];

    public int GetClosetPoint(Ray localRay, float maxDist, Predicate<int>? pointIndexPredicate = null) => throw CantBeTouched();

    public Box3 GetPointBounds(int pointIndex) => throw CantBeTouched();

    private static NotSupportedException CantBeTouched() => new("Points that were placed by hand have no area to be touched.");

    private BoardPosition[] PlacesOn(Transform foot, int point)
    {
        float step = point < 12 ? CheckerHorizontalOffset : -CheckerHorizontalOffset;
        return
        [
            .. Enumerable.Range(0, GameController.CheckersOfASide).Select(slot =>
                new BoardPosition(point, foot.Position + new Vector3(0, CheckerVerticalOffset * (slot / Row), step * (slot % Row)), foot.Rotation)),
        ];
    }
}
