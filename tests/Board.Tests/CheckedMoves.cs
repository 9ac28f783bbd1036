/*
 * Compares GameBoardRules with the BruteForce search for one board and roll, and hands the moves
 * back so that a game can go on with one of them. Find turns the board into distances from home as
 * the moving side sees them, asks both, and turns the found moves into the search's Ways. With a
 * checker on the bar only entries are compared, otherwise the moves on the points, legal and
 * illegal.
 */
namespace Board.Tests;

/// <summary>Asks the rules what may be played, and fails unless <see cref="BruteForce"/> finds the very same.</summary>
internal static class CheckedMoves
{
    public static List<BoardMove> Find(VirtualGameBoard board, CheckerColor color, ControllerDirection direction, int[] dice)
    {
        var bar = board.GetBarCount(direction);
        // Both sides are measured from the mover's home, so equal distances mean the same point.
        var search = new BruteForce(
            [.. Distances(board, color, direction), .. Enumerable.Repeat(BruteForce.Bar, bar)], Distances(board, color.Opposite(), direction));
        if (bar > 0)
        {
            // The forbidden entries are left unchecked, as the search returns only the legal ones.
            var entries = GameBoardRules.FindPossibleBarExitDropPoints(board, bar, color, direction, bar > 1, dice, out _);
            AssertSame(search.Entries(dice), entries);
            return entries;
        }

        var (legal, illegal) = search.MovesOnBoard(dice);
        List<BoardMove> moves = [.. GameBoardRules.FindLegalMoves(board, color, direction, dice, out var illegalMoves).SelectMany(AllMovesOf)];
        AssertSame(legal, moves);
        AssertSame(illegal, [.. illegalMoves.SelectMany(AllMovesOf)]);
        return moves;

        void AssertSame(List<BruteForce.Way> expected, List<BoardMove> found)
        {
            var ways = found.ConvertAll(move => new BruteForce.Way(
                move.Source == BoardMove.NOT_SET ? BruteForce.Bar : Distance(move.Source, direction),
                move.Target == BoardMove.NOT_SET ? 0 : Distance(move.Target, direction),
                move.RollsUsed));
            // Order counts too: farthest checker first, dice as rolled, bearing off last.
            if (!expected.SequenceEqual(ways))
                Assert.Fail($"{search} with {string.Join(", ", dice)}:\nexpected {Describe(expected)}\nfound    {Describe(ways)}");
        }

        static string Describe(List<BruteForce.Way> ways) => string.Join(", ", ways);
    }

    public static IEnumerable<BoardMove> AllMovesOf(CheckerBoardMove checker) =>
        checker.BearOffMove is { } bearOff ? checker.PossibleMoves.Append(bearOff) : checker.PossibleMoves;

    /// <summary>Of one side: on the points, on the bar and at home.</summary>
    public static int CountCheckers(VirtualGameBoard board, CheckerColor color, ControllerDirection direction) =>
        Distances(board, color, direction).Count + board.GetBarCount(direction) + board.GetHomeCount(direction);

    /// <summary>The checkers of a colour on the points, as their own side or the other sees them.</summary>
    private static List<int> Distances(VirtualGameBoard board, CheckerColor color, ControllerDirection seenBy)
    {
        List<int> result = [];
        // The top checker's colour stands for the whole point.
        for (var point = 0; point < GameBoardRules.PointCount; point++)
            if (board.GetCheckerOnTop(point)?.Color == color)
                result.AddRange(Enumerable.Repeat(Distance(point, seenBy), board.GetCheckerPoint(point).Count));
        return result;
    }

    /// <summary>
    /// Runs from 1 to 24: point 0 is 24 pips from home for FORWARD and 1 for REVERSED.
    /// </summary>
    private static int Distance(int point, ControllerDirection seenBy) => seenBy == ControllerDirection.FORWARD ? 24 - point : point + 1;
}
