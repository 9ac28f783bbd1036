namespace Board;

/// <remarks>
/// Dice are the values not yet played, in the order of the roll: two different ones, or any number of equal ones. A checker
/// may play several in one move. Moves come in a fixed order: by point from the farthest to the nearest, then by the dice.
/// </remarks>
public static partial class GameBoardRules
{
    public static List<CheckerBoardMove> FindLegalMoves(
        IGameBoard gameBoard, CheckerColor checkerColor, ControllerDirection direction, ReadOnlySpan<int> rolls) =>
        FindLegalMoves(gameBoard, checkerColor, direction, rolls, out _);

    /// <summary>The moves of a side without checkers on the bar.</summary>
    /// <param name="illegalMoves">Those forbidden because they leave the other die unplayable, while another move wouldn't.</param>
    public static List<CheckerBoardMove> FindLegalMoves(
        IGameBoard gameBoard,
        CheckerColor checkerColor,
        ControllerDirection direction,
        ReadOnlySpan<int> rolls,
        out List<CheckerBoardMove> illegalMoves)
    {
        illegalMoves = [];
        var side = new SideView(gameBoard, checkerColor, direction);
        var moves = FindPossibleBoardMoves(side, rolls);

        // The only point that can move keeps all its moves.
        if (!AreTwoDifferent(rolls) || moves.Count < 2) return moves;

        var legalMoves = new List<CheckerBoardMove>(moves.Count);
        foreach (var checker in moves)
        {
            var (legal, illegal) = (new List<BoardMove>(), new List<BoardMove>());
            foreach (var move in checker.PossibleMoves) (CanPlayBothWith(move, side, rolls) ? legal : illegal).Add(move);
            var bearOff = checker.BearOffMove;
            var isBearOffLegal = bearOff != null && CanPlayBothWith(bearOff, side, rolls);
            AddIfAny(legalMoves, checker.CheckerPointIndex, legal, isBearOffLegal ? bearOff : null);
            AddIfAny(illegalMoves, checker.CheckerPointIndex, illegal, isBearOffLegal ? null : bearOff);
        }
        if (legalMoves.Count > 0) return legalMoves;

        // Only one die can be played, and it may be either.
        illegalMoves.Clear();
        return moves;
    }

    /// <summary>The entries from the bar.</summary>
    /// <param name="useOnlyOneRoll">Ends every move where the checker enters: it has to wait while others are on the bar.</param>
    /// <param name="illegalMoves">Those that leave the other die unplayable. They are taken out only if another entry wouldn't.</param>
    public static List<BoardMove> FindPossibleBarExitDropPoints(
        IGameBoard gameBoard,
        int checkersOnBar,
        CheckerColor checkerColor,
        ControllerDirection direction,
        bool useOnlyOneRoll,
        ReadOnlySpan<int> rolls,
        out List<BoardMove> illegalMoves)
    {
        illegalMoves = [];
        var side = new SideView(gameBoard, checkerColor, direction);
        var entries = FindPossibleDropPoints(side, SideView.Bar, useOnlyOneRoll, rolls);
        if (entries.Count < 2 || checkersOnBar != 1 || !AreTwoDifferent(rolls)) return entries;

        foreach (var entry in entries)
            if (!CanPlayBothWith(entry, side, rolls))
                illegalMoves.Add(entry);
        if (illegalMoves.Count < entries.Count) entries.RemoveAll(illegalMoves.Contains);
        return entries;
    }

    /// <summary>Every move of every checker, also those that waste a die.</summary>
    private static List<CheckerBoardMove> FindPossibleBoardMoves(in SideView side, ReadOnlySpan<int> rolls)
    {
        var result = new List<CheckerBoardMove>();
        for (var point = side.Rearmost; point >= 0; point--)
        {
            if (!side.IsOwn(point)) continue;
            var moves = FindPossibleDropPoints(side, point, useOnlyOneRoll: false, rolls);
            var bearOff = side.IsBearingOff ? FindBearOffMove(side, point, rolls) : null;
            AddIfAny(result, side.ToReal(point), moves, bearOff);
        }
        return result;
    }

    /// <summary>One checker's moves to other points, for every order of the dice.</summary>
    private static List<BoardMove> FindPossibleDropPoints(in SideView side, int start, bool useOnlyOneRoll, ReadOnlySpan<int> rolls)
    {
        var result = new List<BoardMove>();
        FindDropPointsInOrder(side, start, useOnlyOneRoll, rolls, result);
        if (AreTwoDifferent(rolls)) FindDropPointsInOrder(side, start, useOnlyOneRoll, [rolls[1], rolls[0]], result);
        return result;
    }

    /// <summary>Every landing on the way is a move of its own. The way ends where it is blocked, and where it hits.</summary>
    private static void FindDropPointsInOrder(
        in SideView side, int start, bool useOnlyOneRoll, ReadOnlySpan<int> rolls, List<BoardMove> result)
    {
        var point = start;
        for (var used = 1; used <= rolls.Length; used++)
        {
            point -= rolls[used - 1];
            if (point < 0 || !side.IsOpen(point)) return;

            var (dice, target) = (rolls[..used].ToArray(), side.ToReal(point));
            result.Add(start == SideView.Bar ? BoardMove.ExitBar(dice, target) : BoardMove.BoardToBoard(dice, side.ToReal(start), target));
            if (useOnlyOneRoll || side.IsOther(point)) return;
        }
    }

    /// <summary>One way off the board is enough: exactly with one die or several, or else with a larger die.</summary>
    private static BoardMove? FindBearOffMove(in SideView side, int start, ReadOnlySpan<int> rolls)
    {
        var exact = FindBearOffMoveInOrder(side, start, rolls);
        if (exact == null && AreTwoDifferent(rolls)) exact = FindBearOffMoveInOrder(side, start, [rolls[1], rolls[0]]);
        if (exact != null) return exact;

        foreach (var die in rolls)
            if (side.CanBearOff(start, die))
                return BoardMove.BearOff(die, side.ToReal(start));
        return null;
    }

    private static BoardMove? FindBearOffMoveInOrder(in SideView side, int start, ReadOnlySpan<int> rolls)
    {
        var point = start;
        for (var used = 1; used <= rolls.Length; used++)
        {
            point -= rolls[used - 1];
            if (point == SideView.Off) return BoardMove.BearOff(rolls[..used].ToArray(), side.ToReal(start));

            // It can't pass a checker of the other side, not even a single one: the way would end with the hit.
            if (point < 0 || side.IsOther(point)) return null;
        }
        return null;
    }

    private static void AddIfAny(List<CheckerBoardMove> result, int point, List<BoardMove> moves, BoardMove? bearOff)
    {
        if (moves.Count > 0 || bearOff != null) result.Add(new CheckerBoardMove(point, moves, bearOff));
    }

    /// <summary>Whether a move takes both dice, or leaves a move for the other one.</summary>
    private static bool CanPlayBothWith(BoardMove move, in SideView side, ReadOnlySpan<int> rolls) =>
        move.RollCount == 2 || side.After(move).CanPlay(move.RollsUsed[0] == rolls[0] ? rolls[1] : rolls[0]);

    private static bool AreTwoDifferent(ReadOnlySpan<int> rolls) => rolls.Length == 2 && rolls[0] != rolls[1];
}
