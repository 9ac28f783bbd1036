namespace BackgammonAI;

/// <summary>A turn before bearing off: whatever is on the bar enters, then the board is played.</summary>
public abstract class AIMiddleGameStrategy : AIStrategy
{
    /// <summary>Plays on the given board, and leaves the dice that could not be used.</summary>
    public IReadOnlyList<(int From, int To)> MakeAMove(BoardRepresentation board, ref int[] diceRolls, int myBar)
    {
        SetUpInputData(board, diceRolls, myBar, withoutHome: true);
        TakeCheckersFromBar();
        if (myBarCheckers == 0) MoveOnBoard();
        diceRolls = [.. this.diceRolls];
        return moves;
    }

    protected abstract void MoveOnBoard();

    /// <summary>Where the next checker enters from the bar, if it can.</summary>
    protected virtual int? ChooseEntry() => helper.FindHighestTarget();

    private void TakeCheckersFromBar()
    {
        while (myBarCheckers > 0 && ChooseEntry() is { } entry)
        {
            StoreMove(entry);
            RefreshPossibleMoves();
        }
    }
}
