/*
 * Checks where checkers lie on a board and which point a pointer's ray finds. The calculated
 * positions are measured from the middle of a board that stands away from the origin, so a result
 * that leaves out the board's own place fails. Points placed by hand follow a simpler rule and
 * have a test of their own.
 */
using System.Numerics;
using Engine;
using Game;

namespace Tests.Stage.Table;

public sealed class BoardPositionsTests
{
    private static readonly Vector3 Middle = new(10, 1, -2);

    private readonly GameBoardPositionsCalculated positions = new()
    {
        XOffset = 1.2f, ZOffset = 5.6f, Spacing = new(1.2f, 0.2f, 1), PointBoundsSize = new(1, 0.4f, 0.5f),
    };

    public BoardPositionsTests()
    {
        var board = new SceneObject("Board") { Components = [positions] };
        board.Transform.Position = Middle;
    }

    /// <summary>
    /// The rows begin at slots 0, 5, 9, 12 and 14. Each lies 0.2 higher and starts half a checker
    /// further in: slot 13 is the second of the fourth row, so z is 5.6 - 3 × 0.5 - 1 = 3.1,
    /// negative on the side of point 18.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 7.2f, 0, 5.6f)]
    [InlineData(5, 4, 1.2f, 0, 1.6f)]
    [InlineData(6, 5, -1.2f, 0.2f, 5.1f)] // the first on top lies on the gap between the two outermost
    [InlineData(11, 8, -7.2f, 0.2f, 2.1f)]
    [InlineData(12, 9, -7.2f, 0.4f, -4.6f)]
    [InlineData(17, 12, -1.2f, 0.6f, -4.1f)]
    [InlineData(18, 13, 1.2f, 0.6f, -3.1f)]
    [InlineData(23, 14, 7.2f, 0.8f, -3.6f)]
    public void Checkers_lie_in_rows_of_five_four_three_two_and_one(int point, int slot, float x, float y, float z)
    {
        var place = positions.GetPointPosition(point, slot);
        Assert.Equal(point, place.PointIndex);
        Assert.True(Vector3.Distance(Middle + new Vector3(x, y, z), place.WorldPos) < 0.001f, $"{place.WorldPos - Middle}");
        // Asking again must give the same object, not an equal one.
        Assert.Same(place, positions.GetPointPosition(point, slot));
    }

    [Fact]
    public void The_pointer_finds_the_nearest_point_that_is_wanted()
    {
        Assert.Equal(20, Find(3.6f, -4));
        Assert.Equal(20, Find(3.6f, -6)); // a quarter beyond its outer end
        Assert.Equal(-1, Find(3.6f, -6.3f));
        // Point 20 lies at x 3.6 and point 21 at 4.8, so 4.25 is nearer to 21. If that isn't
        // wanted, 20 is still near enough.
        Assert.Equal(21, Find(4.25f, -4));
        Assert.Equal(20, Find(4.25f, -4, point => point != 21));
        // A ray along the board and one pointing up from above it never meet it, so no point is
        // found.
        Assert.Equal(-1, positions.GetClosetPoint(new Ray(Middle + new Vector3(0, 5, 0), Vector3.UnitX), 0.4f));
        Assert.Equal(-1, positions.GetClosetPoint(new Ray(Middle + new Vector3(3.6f, 5, -4), Vector3.UnitY), 0.4f));
    }

    /// <summary>
    /// The row is slot / 5 and the place in it slot % 5, with steps of 1.2: slot 14 is in the third
    /// row, 0.4 high and 4 × 1.2 = 4.8 out.
    /// </summary>
    [Theory]
    [InlineData(3, 4, 0, 4.8f), InlineData(11, 5, 0.2f, 0), InlineData(12, 14, 0.4f, -4.8f)]
    public void On_points_placed_by_hand_checkers_lie_in_three_rows_of_five(int point, int slot, float y, float z)
    {
        // Each point stands at x equal to its index, which is why the index serves as the expected
        // x.
        var feet = Enumerable.Range(0, 24).Select(static i => new SceneObject("Point") { Transform = { LocalPosition = new(i, 0, 0) } }.Transform);
        var place = new GameBoardPositionsFixed { Points = [.. feet] }.GetPointPosition(point, slot);
        Assert.True(Vector3.Distance(new(point, y, z), place.WorldPos) < 0.001f, $"{place.WorldPos}");
    }

    private int Find(float x, float z, Predicate<int>? isWanted = null) =>
        positions.GetClosetPoint(new Ray(Middle + new Vector3(x, 5, z), -Vector3.UnitY), 0.4f, isWanted);
}
