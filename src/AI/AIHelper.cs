namespace BackgammonAI;

/// <summary>
/// The moves among which a strategy chooses. They are found for the board of the last refresh; until the next one, moves whose
/// dice are played or whose checkers have left are only passed over.
/// </summary>
public sealed class AIHelper
{
    public const int BarIndex = 24;

    /// <summary>Exactly off the board; lower targets overshoot.</summary>
    public const int HomeIndex = -1;

    private readonly List<CandidateMove> possibleMoveIndexes = [];
    private readonly List<int> possibleMovesFromIndex = [];
    private BoardRepresentation board = new();
    private List<int> diceRollsList = [];

    public static bool CanBearOff(BoardRepresentation board, int myBar) => myBar == 0 && !board.HasOwnBetween(6, 23);

    /// <summary>Whether any of the computer's checkers is still on a point.</summary>
    public static bool CheckersLeft(BoardRepresentation board) => board.HasOwnBetween(0, 23);

    /// <summary>How many pips the computer has to go more than its opponent.</summary>
    public static int CalculatePipCountAdvantage(AIInput input)
    {
        var advantage = BarIndex * (input.MyBar - input.OpponentBar);
        for (var index = 0; index < BoardRepresentation.PointsCount; index++)
            advantage += (input.MyCheckers[index] * (index + 1)) - (input.OpponentCheckers[index] * (24 - index));
        return advantage;
    }

    /// <summary>Finds all moves anew. The list of dice is shared with the strategy: storing a move takes its dice from it.</summary>
    public void RefreshAllPossibleMoves(BoardRepresentation board, List<int> diceRolls, int myBar, bool withoutHome)
    {
        this.board = board;
        diceRollsList = diceRolls;
        possibleMoveIndexes.Clear();
        if (myBar > 0)
        {
            AddMovesFrom(BarIndex, withoutHome);
            return;
        }
        for (var index = 0; index < BoardRepresentation.PointsCount; index++)
            if (board.IsOwn(index))
                AddMovesFrom(index, withoutHome);
    }

    public List<CandidateMove> GetAllPossibleMoves() => possibleMoveIndexes;

    public bool CanMoveToIndex(int index) => FindUsable(index) >= 0;

    public IEnumerable<CandidateMove> CanMoveToIndexRange(int start, int end) =>
        possibleMoveIndexes.Where(move => move.Target >= start && move.Target <= end && IsUsable(move));

    /// <summary>The farthest from home that a usable move ends.</summary>
    public int? FindHighestTarget()
    {
        int? highest = null;
        foreach (var move in possibleMoveIndexes)
            if ((highest is null || move.Target > highest) && IsUsable(move))
                highest = move.Target;
        return highest;
    }

    /// <summary>How the first usable move gets to its target; removing it also uses up its dice.</summary>
    public DicePath? GetDicePathToIndex(int index, bool remove)
    {
        var found = FindUsable(index);
        if (found < 0) return null;
        var move = possibleMoveIndexes[found];
        if (remove) RemoveFromPossibleMoves(move);
        return move.Path;
    }

    public void RemoveFromPossibleMoves(CandidateMove move)
    {
        possibleMoveIndexes.Remove(move);
        for (var step = 0; step < move.Path.Length; step++)
            diceRollsList.Remove(move.Path[step]);
    }

    /// <summary>
    /// The usable targets at the distances of the dice left: of both together, of each, of all three or four. The checker that
    /// gets there may come from elsewhere. The next call reuses the list.
    /// </summary>
    public List<int> MovesFromIndex(int from)
    {
        possibleMovesFromIndex.Clear();
        if (diceRollsList is [var first, var second]) AddIfUsable(from - first - second);
        foreach (var die in diceRollsList)
            AddIfUsable(from - die);
        if (diceRollsList is [var one, _, _, ..]) AddIfUsable(from - (diceRollsList.Count * one));
        return possibleMovesFromIndex;

        void AddIfUsable(int target)
        {
            if (CanMoveToIndex(target)) possibleMovesFromIndex.Add(target);
        }
    }

    /// <summary>Whether two checkers of one point can go to the same target with the dice left.</summary>
    public bool CanMakeAnchorAtIndex(int index)
    {
        if (!CanMoveToIndex(index)) return false;
        CandidateMove? first = null;
        foreach (var move in possibleMoveIndexes)
        {
            if (move.Target != index) continue;
            if (first is not { } one) first = move;
            else if (CanFollow(one.Path, move.Path))
                return move.Origin == one.Origin && one.Origin < BarIndex && board.IsMade(one.Origin);
        }
        return false;
    }

    private bool CanFollow(DicePath one, DicePath other)
    {
        var firstIsShared = other.First == one.First || other.First == one.Last;
        var lastIsShared = other.Last == one.First || other.Last == one.Last;
        return (!firstIsShared && !lastIsShared)
            || (firstIsShared && lastIsShared && one.Length + other.Length >= diceRollsList.Count);
    }

    private void AddMovesFrom(int origin, bool withoutHome)
    {
        foreach (var die in diceRollsList)
            AddPossibleMove(origin, new DicePath(die), withoutHome);
        for (var length = diceRollsList.Count; length > 1; length--)
            AddPossibleMove(origin, new DicePath(diceRollsList[0], diceRollsList[1], length), withoutHome);
    }

    private void AddPossibleMove(int origin, DicePath path, bool withoutHome)
    {
        var target = origin - path.Sum;
        if (target < 0 ? withoutHome : board.IsBlocked(target)) return;
        if (CanMoveOneCheckerMultipleTimes(origin, path)) possibleMoveIndexes.Add(new CandidateMove(target, path));
        else if (path.Length == 2 && CanMoveOneCheckerMultipleTimes(origin, path = new DicePath(path.Next, path.First, 2)))
            possibleMoveIndexes.Add(new CandidateMove(target, path));
    }

    /// <summary>Whether all landings on the way to the target are open.</summary>
    private bool CanMoveOneCheckerMultipleTimes(int origin, DicePath path)
    {
        for (var step = 0; step < path.Length - 1; step++)
        {
            origin -= path[step];
            if (origin >= 0 && board.IsBlocked(origin)) return false;
        }
        return true;
    }

    private int FindUsable(int target)
    {
        for (var i = 0; i < possibleMoveIndexes.Count; i++)
            if (possibleMoveIndexes[i].Target == target && IsUsable(possibleMoveIndexes[i]))
                return i;
        return -1;
    }

    private bool IsUsable(CandidateMove move)
    {
        var path = move.Path;
        if (path.Length > diceRollsList.Count || !diceRollsList.Contains(path.First) || !diceRollsList.Contains(path.Last)) return false;
        if (move.Origin >= BarIndex) return path.Length == 1;
        return board.IsOwn(move.Origin) && (move.Target >= HomeIndex || IsRearmostBeforeLastStep(move));
    }

    /// <summary>Only the rearmost checker may leave the board with a die larger than its distance.</summary>
    private bool IsRearmostBeforeLastStep(CandidateMove move)
    {
        var lastStop = move.Target + move.Path.Last;
        if (lastStop < 0) return false;
        for (var index = lastStop + 1; index < BoardRepresentation.PointsCount; index++)
            if (board.OwnCheckers(index) > (index == move.Origin ? 1 : 0))
                return false;
        return true;
    }
}
