namespace Board.Tests;

/// <summary>Boards for the black side, which moves REVERSED: its perspective indices are the real ones.</summary>
internal static class Positions
{
    /// <param name="own">Black's points, each as often as it has checkers there.</param>
    /// <param name="other">White's points, by the same numbers.</param>
    public static VirtualGameBoard Of(int[] own, int[] other, int bar = 0) => new(
        new BoardPreset
        {
            BlackBoardCheckers = [.. own.CountBy(point => point).Select(pair => new SetupElement(pair.Key, pair.Value))],
            WhiteBoardCheckers = [.. other.CountBy(point => 23 - point).Select(pair => new SetupElement(pair.Key, pair.Value))],
            BlackBarCheckers = bar,
        },
        forwardColor: CheckerColor.White);

    public static string Describe(IEnumerable<CheckerBoardMove> checkers) => string.Join("; ", checkers.Select(checker =>
        $"{checker.CheckerPointIndex}: {Describe(CheckedMoves.AllMovesOf(checker))}"));

    public static string Describe(IEnumerable<BoardMove> moves) => string.Join(", ", moves.Select(move =>
        $"{(move.Target == BoardMove.NOT_SET ? "off" : move.Target)} by {string.Join('+', move.RollsUsed)}"));
}
