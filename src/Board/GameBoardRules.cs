namespace Board;

/// <summary>
/// What holds on a board and who may move where. Points are numbered 0 to 23; seen by the side that moves, the same point
/// has a perspective index, by which that side's checkers always go down: from 23 to the home board at 5 to 0, and off.
/// </summary>
public static partial class GameBoardRules
{
    public const int PointCount = 24;

    internal const int HomePointCount = 6;

    private const int PipsFromBar = 25;

    public static int ToPerspectivePointIndex(int realIndex, ControllerDirection direction) =>
        direction == ControllerDirection.REVERSED ? realIndex : PointCount - 1 - realIndex;

    public static int ToRealPointIndex(int perspectiveIndex, ControllerDirection direction) =>
        ToPerspectivePointIndex(perspectiveIndex, direction);

    /// <summary>Carries an index from one frame to another, which may be its mirror: a seat's own and this device's.</summary>
    public static int ToTranslatedPointIndex(int realIndex, ControllerDirection sourceDirection, ControllerDirection targetDirection) =>
        sourceDirection == targetDirection ? realIndex : PointCount - 1 - realIndex;

    /// <summary>How far down the real indices a die takes a checker.</summary>
    public static int ToPerspectiveRoll(int realRoll, ControllerDirection direction) =>
        direction == ControllerDirection.REVERSED ? realRoll : -realRoll;

    public static bool HasCheckerOfColor(IGameBoard gameBoard, CheckerColor checkerColor, int pointIndex) =>
        IsPoint(pointIndex) && gameBoard.GetCheckerOnTop(pointIndex)?.Color == checkerColor;

    /// <summary>Whether one may land there: two checkers of the other side keep it shut, a single one is hit.</summary>
    public static bool CanPlaceCheckerOfColor(IGameBoard gameBoard, CheckerColor checkerColor, int pointIndex) =>
        IsPoint(pointIndex) && (gameBoard.GetCheckerPoint(pointIndex).Count < 2 || HasCheckerOfColor(gameBoard, checkerColor, pointIndex));

    /// <summary>Whether all checkers on the board are in the home board, even if others wait on the bar.</summary>
    public static bool IsBearingOffPhase(IGameBoard gameBoard, CheckerColor checkerColor, ControllerDirection direction) =>
        !HasCheckersOutOfHomeBoard(gameBoard, checkerColor, direction);

    public static bool HasCheckersOutOfHomeBoard(IGameBoard gameBoard, CheckerColor checkerColor, ControllerDirection direction) =>
        HasCheckersBetween(HomePointCount, PointCount, gameBoard, checkerColor, direction);

    public static bool HasCheckersOnHomeBoard(IGameBoard gameBoard, CheckerColor checkerColor, ControllerDirection direction) =>
        HasCheckersBetween(0, HomePointCount, gameBoard, checkerColor, direction);

    public static bool AreAllBarExitPointsBlocked(IGameBoard gameBoard, CheckerColor checkerColor, ControllerDirection direction)
    {
        for (var point = PointCount - HomePointCount; point < PointCount; point++)
            if (CanPlaceCheckerOfColor(gameBoard, checkerColor, ToRealPointIndex(point, direction)))
                return false;
        return true;
    }

    /// <summary>Nothing left on the board or on the bar; how many have been borne off doesn't matter.</summary>
    public static bool HasWon(ICheckerBars bars, IGameBoard gameBoard, CheckerColor checkerColor, ControllerDirection direction) =>
        bars.GetBarCount(direction) == 0 && !gameBoard.HasCheckersOfColor(checkerColor);

    public static int GetPipCount(IGameBoard gameBoard, ICheckerBars bars, CheckerColor checkerColor, ControllerDirection direction)
    {
        var pips = bars.GetBarCount(direction) * PipsFromBar;
        for (var point = 0; point < PointCount; point++)
            if (HasCheckerOfColor(gameBoard, checkerColor, point))
                pips += gameBoard.GetCheckerPoint(point).Count * (ToPerspectivePointIndex(point, direction) + 1);
        return pips;
    }

    private static bool HasCheckersBetween(int first, int end, IGameBoard board, CheckerColor color, ControllerDirection direction)
    {
        for (var point = first; point < end; point++)
            if (HasCheckerOfColor(board, color, ToRealPointIndex(point, direction)))
                return true;
        return false;
    }

    private static bool IsPoint(int index) => index is >= 0 and < PointCount;
}
