using Board;

namespace BackgammonAI;

/// <summary>
/// The table as the computer sees it when its dice are known: index i is its own (i + 1)-point, its home board 0 to 5.
/// </summary>
public sealed class AIInput
{
    /// <summary>Checkers on each of the 24 points.</summary>
    public List<int> MyCheckers = [];
    public List<int> OpponentCheckers = [];

    /// <summary>The dice still to be played, a double as four. Planning may sort them, and leaves those that it did not use.</summary>
    public int[] DiceRolls = [];

    public int MyBar;
    public int OpponentBar;

    /// <summary>The computer won the opening roll.</summary>
    public bool IsAIStarting;

    /// <summary>Plans the first turn like any later one, as befits a game that does not begin with the usual position.</summary>
    public bool HandleOpeningsAsAnyOtherMove;

    public AIInput()
    {
    }

    /// <summary>The table as one side sees it.</summary>
    public AIInput(IGameBoard board, ICheckerBars bars, CheckerColor color, ControllerDirection direction)
    {
        for (var index = 0; index < GameBoardRules.PointCount; index++)
        {
            var point = GameBoardRules.ToRealPointIndex(index, direction);
            var count = board.GetCheckerPoint(point).Count;
            var isMine = GameBoardRules.HasCheckerOfColor(board, color, point);
            MyCheckers.Add(isMine ? count : 0);
            OpponentCheckers.Add(isMine ? 0 : count);
        }
        MyBar = bars.GetBarCount(direction);
        OpponentBar = bars.GetBarCount(direction.Opposite());
    }
}
