using System.Runtime.CompilerServices;

namespace Board;

/// <summary>
/// The points as the side to move sees them, by perspective index. Small enough to be copied for every move that is tried.
/// </summary>
internal struct SideView
{
    /// <summary>One step before the first point: a die leads from here to where a checker enters.</summary>
    public const int Bar = GameBoardRules.PointCount;

    public const int Off = -1;

    private readonly ControllerDirection direction;

    /// <summary>Its own checkers count above zero, the other side's below.</summary>
    private Counts counts;

    public SideView(IGameBoard board, CheckerColor color, ControllerDirection direction)
    {
        this.direction = direction;
        for (var index = 0; index < GameBoardRules.PointCount; index++)
            if (board.GetCheckerPoint(ToReal(index)) is { Count: var count, Top: { } top })
                counts[index] = (sbyte)(top.Color == color ? count : -count);
    }

    /// <summary>The checker farthest from home, or -1 without any on the board.</summary>
    public readonly int Rearmost
    {
        get
        {
            var point = GameBoardRules.PointCount - 1;
            while (point >= 0 && !IsOwn(point)) point--;
            return point;
        }
    }

    public readonly bool IsBearingOff => Rearmost < GameBoardRules.HomePointCount;

    public readonly bool IsOwn(int point) => counts[point] > 0;

    public readonly bool IsOther(int point) => counts[point] < 0;

    /// <summary>Whether its checkers may land there; a single checker of the other side is hit.</summary>
    public readonly bool IsOpen(int point) => counts[point] >= -1;

    /// <summary>An exact die always does; a larger one only for the checker farthest from home.</summary>
    public readonly bool CanBearOff(int point, int die) =>
        IsBearingOff && (die == point + 1 || (die > point && point == Rearmost));

    /// <summary>Whether any checker on the board can play this die.</summary>
    public readonly bool CanPlay(int die)
    {
        for (var point = Rearmost; point >= 0; point--)
            if (IsOwn(point) && (point >= die ? IsOpen(point - die) : CanBearOff(point, die)))
                return true;
        return false;
    }

    public readonly SideView After(BoardMove move)
    {
        var after = this;
        if (move.Source != BoardMove.NOT_SET) after.counts[ToPerspective(move.Source)]--;
        if (move.Target != BoardMove.NOT_SET)
        {
            ref var target = ref after.counts[ToPerspective(move.Target)];
            target = (sbyte)(Math.Max((int)target, 0) + 1);
        }
        return after;
    }

    public readonly int ToReal(int point) => GameBoardRules.ToRealPointIndex(point, direction);

    private readonly int ToPerspective(int point) => GameBoardRules.ToPerspectivePointIndex(point, direction);

    [InlineArray(GameBoardRules.PointCount)]
    private struct Counts
    {
        private sbyte first;
    }
}
