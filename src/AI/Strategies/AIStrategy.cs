namespace BackgammonAI;

/// <summary>How well a way of playing suits the position.</summary>
public enum StrategyScore
{
    VERY_BAD = 1,
    BAD = 2,
    GOOD = 3,
    VERY_GOOD = 4,
}

/// <summary>
/// Plans one turn, step by step, on the board that all strategies of an engine share. Each step stores moves as long as dice are
/// left; targets count by their index, so the checker that goes there may come from any point that reaches it.
/// </summary>
public abstract class AIStrategy
{
    protected readonly AIHelper helper = new();
    protected readonly List<int> diceRolls = [];
    protected BoardRepresentation board = new();
    protected List<(int From, int To)> moves = [];
    protected int myBarCheckers;

    protected bool DiceRollsLeft => diceRolls.Count > 0;

    protected bool CanBearOff => AIHelper.CanBearOff(board, myBarCheckers);

    protected void SetUpInputData(BoardRepresentation board, int[] diceRolls, int myBar, bool withoutHome)
    {
        this.board = board;
        this.diceRolls.Clear();
        this.diceRolls.AddRange(diceRolls);
        myBarCheckers = myBar;
        moves = new List<(int, int)>(diceRolls.Length);
        RefreshPossibleMoves(withoutHome);
    }

    protected void RefreshPossibleMoves(bool withoutHome = true) =>
        helper.RefreshAllPossibleMoves(board, diceRolls, myBarCheckers, withoutHome);

    /// <summary>Moves a checker to a target that can be reached, die by die.</summary>
    protected void StoreMove(int to)
    {
        if (helper.GetDicePathToIndex(to, remove: true) is not { } path) return;
        var position = to + path.Sum;
        for (var step = 0; step < path.Length; step++)
        {
            var next = position - path[step];
            moves.Add((position, next));
            UpdateBoard(position, next);
            position = next;
        }
    }

    protected void StoreAnchor(int to)
    {
        StoreMove(to);
        StoreMove(to);
    }

    /// <summary>Brings checkers out of the opponent's home board, and the outer ones on if no opponent stands among them.</summary>
    protected void EscapeBackCheckers()
    {
        if (!DiceRollsLeft) return;
        for (var index = 18; index <= 23; index++)
            if (board.IsOwn(index))
                MoveCheckerFromBack(index);
        MoveBackCheckersIfSafe();
    }

    /// <summary>Joins the outer checkers to points that are already held, the farthest first.</summary>
    protected void MoveBackCheckersToSafePoint()
    {
        if (!DiceRollsLeft) return;
        foreach (var point in board.FindPoints(17, 0, board.IsOwn))
            CheckPointAndMove(point);
    }

    /// <summary>Moves pairs of checkers from one point to another.</summary>
    protected void MakeAnchors()
    {
        if (!DiceRollsLeft) return;
        var all = helper.GetAllPossibleMoves();
        var targets = all.Where(move => move.Target >= 0).GroupBy(move => move.Target).Where(group => group.Count() > 1);
        foreach (var target in targets.Select(group => group.Key).ToList())
        {
            if (diceRolls.Count < 2) return;
            if (!helper.CanMakeAnchorAtIndex(target)) continue;
            StoreAnchor(target);
            if (diceRolls.Count > 1) MakeAnchors();
        }
    }

    /// <summary>Plays whatever dice are left, each as near to its checker's start as it can, until bearing off may begin.</summary>
    protected void UseRemainigDices()
    {
        while (DiceRollsLeft && !CanBearOff && AIHelper.CheckersLeft(board))
        {
            RefreshPossibleMoves();
            if (helper.FindHighestTarget() is not { } target) return;
            StoreMove(target);
        }
    }

    private void UpdateBoard(int from, int to)
    {
        if (from == AIHelper.BarIndex) myBarCheckers--;
        else board.TakeOwn(from);
        if (to > AIHelper.HomeIndex) board.PutOwn(to);
    }

    private void MoveCheckerFromBack(int index)
    {
        // The count falls as checkers leave: of two, one stays behind.
        for (var moved = 0; moved < board.OwnCheckers(index); moved++)
            foreach (var target in helper.MovesFromIndex(index))
            {
                if (target is < 6 or > 20) continue;
                StoreMove(target);
                break;
            }
    }

    private void MoveBackCheckersIfSafe()
    {
        var points = board.FindPoints(6, 17, board.IsOwn);
        if (points.Count == 0 || board.FindPoints(6, points[^1], board.IsOpponents).Count > 0) return;
        foreach (var point in points)
            for (var moved = 0; moved < board.OwnCheckers(point); moved++)
            {
                var targets = helper.MovesFromIndex(point);
                if (targets.Count == 0) return;
                StoreMove(targets.Min());
            }
    }

    private void CheckPointAndMove(int point)
    {
        for (var moved = 0; moved < board.OwnCheckers(point); moved++)
            foreach (var target in helper.MovesFromIndex(point))
            {
                if (!board.IsOwn(target)) continue;
                StoreMove(target);
                break;
            }
    }
}
