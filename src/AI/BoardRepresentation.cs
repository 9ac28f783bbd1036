namespace BackgammonAI;

/// <summary>
/// The checkers on the 24 points in the computer's frame: it moves from high to low indices. A point never holds both sides.
/// </summary>
public sealed class BoardRepresentation
{
    public const int PointsCount = 24;

    // The computer's checkers count up from zero, the opponent's down.
    private readonly int[] points = new int[PointsCount];

    public void Fill(IReadOnlyList<int> myCheckers, IReadOnlyList<int> opponentCheckers)
    {
        for (var index = 0; index < PointsCount; index++)
            points[index] = myCheckers[index] - opponentCheckers[index];
    }

    public int OwnCheckers(int index) => Math.Max(points[index], 0);

    public int OpponentCheckers(int index) => Math.Max(-points[index], 0);

    public bool IsOwn(int index) => points[index] > 0;

    public bool IsOwnBlot(int index) => points[index] == 1;

    /// <summary>Held by the computer with more than one checker.</summary>
    public bool IsMade(int index) => points[index] > 1;

    public bool IsOpponents(int index) => points[index] < 0;

    public bool IsOpponentsBlot(int index) => points[index] == -1;

    /// <summary>Held by the opponent with more than one checker.</summary>
    public bool IsBlocked(int index) => points[index] < -1;

    public bool HasOwnBetween(int first, int last)
    {
        for (var index = first; index <= last; index++)
            if (IsOwn(index))
                return true;
        return false;
    }

    /// <summary>The points that pass a test now, whatever moves while they are walked. The first may be the higher one.</summary>
    public List<int> FindPoints(int first, int last, Func<int, bool> test)
    {
        var found = new List<int>();
        var step = first <= last ? 1 : -1;
        for (var index = first; index != last + step; index += step)
            if (test(index))
                found.Add(index);
        return found;
    }

    public void TakeOwn(int index) => points[index]--;

    /// <summary>Puts down a checker of the computer; a single opposing one is hit and leaves the points.</summary>
    public void PutOwn(int index) => points[index] = OwnCheckers(index) + 1;
}
