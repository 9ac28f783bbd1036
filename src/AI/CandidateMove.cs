namespace BackgammonAI;

/// <summary>A place that one checker can reach, and the dice that carry it there.</summary>
public readonly record struct CandidateMove(int Target, DicePath Path)
{
    public int Origin => Target + Path.Sum;
}

/// <summary>
/// Dice played in a row with one checker. Only a double gives more than two of them, so all that follow the first are alike.
/// </summary>
public readonly record struct DicePath(int First, int Next, int Length)
{
    public DicePath(int die) : this(die, die, 1)
    {
    }

    public int Sum => First + ((Length - 1) * Next);

    public int Last => Length == 1 ? First : Next;

    public int this[int step] => step == 0 ? First : Next;
}
