/*
 * Plans the reply to an opening in fixed steps that share the board and one list of dice. Each
 * step proposes targets to StoreMove, which spends the dice, or does nothing if no path leads
 * there. So the order of the steps sets their priority, and a later one gets what is left.
 */
namespace BackgammonAI;

/// <summary>The computer's first turn when its opponent began: hit, split, make a point, then place what is left.</summary>
public sealed class AIOpeningResponse : AIStrategy
{
    private bool splitedAlready;

    public IReadOnlyList<(int From, int To)> MakeOpeningResponseMoves(BoardRepresentation board, int[] diceRolls, int myBar)
    {
        SetUpInputData(board, diceRolls, myBar, withoutHome: true);
        splitedAlready = false;
        TryToHit();
        SplitBackCheckers();
        TryToMakeAnchor();
        CoverBlots();
        PlaceRemainingDice();
        return moves;
    }

    private void TryToHit()
    {
        var farBlots = board.FindPoints(23, 12, board.IsOpponentsBlot);
        var nearBlots = board.FindPoints(11, 0, board.IsOpponentsBlot);
        // The opponent's runners are worth most on the points that the computer wants for itself.
        if (IsBlot(4)) StoreMove(4);
        if (IsBlot(3)) StoreMove(3);
        HitCheckersOnBoard(farBlots);
        if (moves.Count > 0) HitCheckersOnBoard(nearBlots);
    }

    /// <summary>
    /// Own blots count as well, so the moves to 4 and 3 in TryToHit may cover a checker instead of
    /// hitting one.
    /// </summary>
    private bool IsBlot(int index) => board.IsOpponentsBlot(index) || board.IsOwnBlot(index);

    private void HitCheckersOnBoard(List<int> points)
    {
        foreach (var point in points)
            if (board.IsOpponents(point))
                StoreMove(point);
    }

    private void SplitBackCheckers()
    {
        if (!board.IsBlocked(19) || !helper.CanMoveToIndex(20)) return;
        splitedAlready = true;
        StoreAnchor(20);
    }

    private void TryToMakeAnchor()
    {
        if (FindAnchor() is { } anchor) StoreAnchor(anchor);
    }

    /// <summary>
    /// Matches the dice that are still left, which must be sorted as the patterns put the lower
    /// first. With 1 and 3, checkers on 5 and 7 both reach 4. A double matches while at least two
    /// of its dice remain.
    /// </summary>
    private int? FindAnchor()
    {
        diceRolls.Sort();
        return diceRolls switch
        {
            [1, 3] or [1, 1, ..] => 4,
            [2, 4] or [2, 2, ..] => 3,
            [3, 5] or [3, 3, ..] => 2,
            [1, 6] or [6, 6, ..] => 6,
            [4, 4, ..] => 8,
            [5, 5, ..] => 7,
            _ => null,
        };
    }

    private void CoverBlots()
    {
        foreach (var blot in board.FindPoints(0, 23, board.IsOwnBlot))
            StoreMove(blot);
    }

    private void PlaceRemainingDice()
    {
        // Walks a copy, as StoreMove takes dice out of the list.
        foreach (var die in diceRolls.ToArray())
        {
            if (die <= 2 && splitedAlready) StoreMove(23 - die);
            var outer = helper.CanMoveToIndexRange(12, 17).Select(move => move.Target).DefaultIfEmpty(AIHelper.HomeIndex).Min();
            if (outer > AIHelper.HomeIndex) StoreMove(outer);
            // A 4 tries 8, then 3, then 1; a 2 skips the first and tries 5, then 3.
            if (die > 2 && helper.CanMoveToIndex(12 - die)) StoreMove(12 - die);
            else if (helper.CanMoveToIndex(7 - die)) StoreMove(7 - die);
            else StoreMove(5 - die);
        }
    }
}
