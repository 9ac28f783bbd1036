/*
 * Checks the room left for the board on screens of many shapes, with the other things above and
 * below it or in columns at its sides.
 */
using System.Numerics;

namespace Game.Tests;

public sealed class TableArrangementTests
{
    private const float Board = 1.375f;

    /// <summary>
    /// Tall doesn't mean higher than wide: 1280 by 1024 counts as tall, 1024 by 768 doesn't.
    /// </summary>
    [Theory]
    [InlineData(480, 800, 1, true)]
    [InlineData(640, 716, 1, true)]
    [InlineData(1200, 1920, 1, true)]
    [InlineData(960, 1432, 2, true)]
    [InlineData(1280, 1024, 1, true)]
    [InlineData(1024, 768, 1, false)]
    [InlineData(1280, 800, 1, false)]
    [InlineData(640, 480, 1, false)]
    public void The_board_gets_all_that_the_things_round_it_leave(int width, int height, float density, bool isTall)
    {
        // The smaller ratio decides: 640 by 480 gives min(0.5, 0.67) = 0.5, and there the lower
        // limit of 0.8 takes over below.
        float usual = MathF.Min(width / 1280f, height / 720f);
        var arrangement = TableArrangement.For(new(width, height), density, usual, Board);
        Assert.Equal(isTall, arrangement.IsTall);
        var (min, max) = arrangement.Room;
        float unit = arrangement.Scale * density;
        Assert.True(unit >= MathF.Max(0.8f * density, usual) - 0.001f);
        Vector2 before = isTall ? new(0, TableArrangement.Below) : new(TableArrangement.LeftColumn, 0);
        Vector2 after = isTall ? new(0, TableArrangement.Above) : new(TableArrangement.RightColumn, 0);
        // One pixel of slack allows for rounding.
        Assert.True(min.X >= (before.X * unit) - 1 && min.Y >= (before.Y * unit) - 1);
        Assert.True(width - max.X >= (after.X * unit) - 1 && height - max.Y >= (after.Y * unit) - 1);
        // No smaller than it must be.
        var room = max - min;
        // The room either has the board's proportions or already fills the screen in one
        // direction.
        Assert.True(MathF.Abs((room.X / room.Y) - Board) < 0.02f || room.X >= width - 1 || room.Y >= height - 1);
    }
}
