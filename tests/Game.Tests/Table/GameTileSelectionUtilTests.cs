/*
 * Checks the search for the thing nearest to a ray, with a limit of distance for each thing and an
 * optional filter.
 */
using System.Numerics;

namespace Game.Tests;

public sealed class GameTileSelectionUtilTests
{
    [Fact]
    public void The_nearest_that_is_wanted_and_within_its_own_reach_is_found()
    {
        var down = new Ray(new(0, 5, 0), -Vector3.UnitY);
        var things = new GameTileSelectionUtil<string>(3);
        // The ray falls along the Y axis, so height doesn't count and the squared distances are 9,
        // 1 and 4. The limit is exclusive: 1 is not below 1, so the closest drops out and 4 wins.
        things.AddPosition(new(3, 0, 0), "far", maxDistanceSq: 10);
        things.AddPosition(new(1, 0, 0), "just out of reach", maxDistanceSq: 1);
        things.AddPosition(new(0, -9, 2), "near", maxDistanceSq: 10);

        Assert.Equal(("near", 4), (things.GetClosestToRay(down, out float distanceSq), distanceSq));
        Assert.Equal("far", things.GetClosestToRayFilter(down, out _, static (thing, _) => thing != "near"));
        things.Clear();
        Assert.False(things.GetClosestToRayFilter(down, out _, out _, static (_, _) => true));
    }
}
