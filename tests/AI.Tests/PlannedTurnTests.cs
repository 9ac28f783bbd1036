/*
 * Checks how PlannedTurn turns a plan into moves on a board, and what it plays where the plan
 * falls short. Each case runs in both directions, with Black as the side to play. PlayTurn asks
 * for one move at a time, consumes its dice and makes it on the board, until no move comes back.
 * The moves are written in the player's own frame, so one expected text serves both directions.
 */
using Board;

namespace BackgammonAI.Tests;

public sealed class PlannedTurnTests
{
    /// <summary>
    /// In the second row, 3 to 2 first would leave the 6 unplayable, as 12 to 6 is blocked; 12/11
    /// and 11/5 use both dice. In the third, the planned 8 to 6 would leave a 6 that lands on the
    /// blocked 0, so the 6 goes first and the 2 then bears off from 1.
    /// </summary>
    public static TheoryData<string, int[], int[], int, int[], CheckerOperation[], string> Cases => new()
    {
        { "as planned", [12, 7], [], 0, [3, 1], [Move(7, 4), Move(12, 11)], "7/4 12/11" },
        { "later, where it would shut the other die out", [12, 3], [6, 6], 0, [6, 1], [Move(3, 2)], "12/11 11/5" },
        { "in the order that lets both be played", [8, 1, 1], [0, 0], 0, [6, 2], [Move(8, 6)], "8/2 1/off" },
        { "with the die that the rules take", [3, 2], [], 0, [6, 5], [Off(3, 5), Off(2, 6)], "3/off 2/off" },
        { "what the plan leaves", [4], [], 2, [6, 3], [new CheckerOperationTakeFromBar(21, 3)], "bar/21 bar/18" },
        { "nothing where all is blocked", [23], [22, 22, 21, 21], 0, [2, 1], [Move(23, 22)], "" },
        { "no blocked or missing checker", [12, 12], [9, 9], 0, [3, 2], [Move(12, 9), Move(5, 3)], "12/10 10/7" },
        { "a hit by choice", [10, 8, 8], [6, 0, 0], 0, [4], [], "10/6" },
        { "a point by choice", [12, 8, 8, 8, 4], [0, 0], 0, [4], [], "8/4" },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Every_die_that_can_be_played_is_played(
        string rule, int[] own, int[] other, int bar, int[] dice, CheckerOperation[] plan, string expected)
    {
        foreach (var direction in Enum.GetValues<ControllerDirection>())
        {
            // Each direction gets its own copy of the plan, so nothing that the first run takes
            // from the list is missing in the second.
            var played = PlayTurn(Set(own, other, bar, direction), direction, dice, [.. plan]);
            Assert.Equal((rule, direction, expected), (rule, direction, played));
        }
    }

    private static string PlayTurn(VirtualGameBoard board, ControllerDirection direction, int[] rolls, List<CheckerOperation> plan)
    {
        var dice = new DiceRollState();
        dice.SetRolls(rolls);
        var played = new List<string>();
        // Both the dice left and the board have to be up to date before the next move is asked
        // for, hence Consume and Make in each round.
        while (PlannedTurn.TakeNextMove(board, board, CheckerColor.Black, direction, dice.AsUnconsumedValueArray(), plan) is { } move)
        {
            played.Add($"{Name(move.Source, "bar")}/{Name(move.Target, "off")}");
            dice.Consume(move.RollsUsed);
            board.Make(move, direction);
        }
        return string.Join(' ', played);

        string Name(int point, string none) =>
            point == BoardMove.NOT_SET ? none : $"{GameBoardRules.ToPerspectivePointIndex(point, direction)}";
    }

    /// <summary>
    /// Each colour's checkers are given in its own frame, so the other side's are mirrored: its 6
    /// becomes 17. A point named twice makes two elements of one checker each, which have to add up
    /// on the board.
    /// </summary>
    private static VirtualGameBoard Set(int[] own, int[] other, int bar, ControllerDirection direction) => new(
        new BoardPreset
        {
            BlackBoardCheckers = [.. own.Select(point => new SetupElement(point, 1))],
            WhiteBoardCheckers = [.. other.Select(point => new SetupElement(23 - point, 1))],
            BlackBarCheckers = bar,
        },
        forwardColor: direction == ControllerDirection.FORWARD ? CheckerColor.Black : CheckerColor.White);

    private static CheckerOperationMove Move(int from, int to) => new(from, to, from - to);

    private static CheckerOperationBearOff Off(int from, int die) => new(from, die);
}
