using System.Numerics;

namespace Game;

/// <summary>Where hit checkers wait. They fill the bar as a growing triangle.</summary>
public sealed class CheckerBarStack : GameCheckerStack
{
    private Vector3[]? checkerPositions;

    /// <summary>From one checker to the next: along z on the bar, along y to the next level.</summary>
    public required Vector3 Offset { get; init; }

    public override Vector3 GetPosForChecker(int index) => (checkerPositions ??= FindPositions())[index];

    private Vector3[] FindPositions()
    {
        var places = new Vector3[15];
        int column = 0, level = 0;
        foreach (ref var place in places.AsSpan())
        {
            // Each level up lies half a step back, on the gap below.
            place = Transform.Position + new Vector3(Offset.X, Offset.Y * level, Offset.Z * (column - (level * 0.5f)));
            if (level >= column) (column, level) = (column + 1, 0);
            else level++;
        }
        return places;
    }
}
