using System.Numerics;
using Engine;

namespace Game;

/// <summary>
/// Five checkers lie on a point; more lie on the gaps between them, one level higher each time: five, four, three, two, one.
/// All is computed once, from the place where the component stands by then.
/// </summary>
public sealed class GameBoardPositionsCalculated : Component, IGameBoardPositions
{
    private const int Points = 24, Levels = 5, Slots = 15;

    private readonly BoardPosition[,] positions = new BoardPosition[Points, Slots];
    private readonly Box3[] pointBounds = new Box3[Points];
    private Plane3 plane;
    private bool generated;

    /// <summary>From the middle of the board to the innermost points.</summary>
    public required float XOffset { get; init; }

    /// <summary>From the middle of the board to the outermost checkers.</summary>
    public required float ZOffset { get; init; }

    /// <summary>From point to point, from level to level, and from checker to checker.</summary>
    public required Vector3 Spacing { get; init; }

    /// <summary>Width and height of a point's box, and how much longer it is than the row of its checkers' middles.</summary>
    public required Vector3 PointBoundsSize { get; init; }

    public BoardPosition GetPointPosition(int pointIndex, int positionIndex)
    {
        Generate();
        return positions[pointIndex, positionIndex];
    }

    public int GetClosetPoint(Ray localRay, float maxDist, Predicate<int>? pointIndexPredicate = null)
    {
        Generate();
        if (!plane.TryHit(localRay, out float away)) return -1;
        var hit = localRay.At(away);
        int closest = -1;
        float least = float.MaxValue;
        for (int i = 0; i < Points; i++)
        {
            float distance = Vector3.Distance(hit, pointBounds[i].ClosestPoint(hit));
            if (distance > maxDist || distance >= least || pointIndexPredicate?.Invoke(i) == false) continue;
            (closest, least) = (i, distance);
        }
        return closest;
    }

    public Box3 GetPointBounds(int pointIndex)
    {
        Generate();
        return pointBounds[pointIndex];
    }

    private void Generate()
    {
        if (generated) return;
        generated = true;
        var middle = Transform.Position;
        plane = new Plane3(Vector3.UnitY, middle);
        for (int point = 0; point < Points; point++)
        {
            bool isUpper = point < 12;
            // The upper points run from the right to the left, the lower ones back to the right.
            int column = isUpper ? 11 - point : point - 12;
            float x = column < 6 ? (Spacing.X * (column - 5)) - XOffset : (Spacing.X * (column - 6)) + XOffset;
            int slot = 0;
            for (int level = 0; level < Levels; level++)
            {
                for (int i = 0; i < Levels - level; i++)
                {
                    float z = ZOffset - (Spacing.Z * ((0.5f * level) + i));
                    var place = middle + new Vector3(x, Spacing.Y * level, isUpper ? z : -z);
                    positions[point, slot++] = new BoardPosition(point, place, Quaternion.Identity);
                }
            }
            pointBounds[point] = new Box3(
                (positions[point, 0].WorldPos + positions[point, Levels - 1].WorldPos) / 2,
                PointBoundsSize with { Z = (Spacing.Z * (Levels - 1)) + PointBoundsSize.Z });
        }
    }
}
