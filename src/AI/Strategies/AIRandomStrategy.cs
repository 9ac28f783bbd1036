using Board;

namespace BackgammonAI;

/// <summary>Plays any move that it finds.</summary>
public sealed class AIRandomStrategy(RandomRange random) : AIMiddleGameStrategy
{
    /// <summary>With the first die of the roll that can enter.</summary>
    protected override int? ChooseEntry() => helper.GetAllPossibleMoves() is [var first, ..] ? first.Target : null;

    protected override void MoveOnBoard()
    {
        while (DiceRollsLeft && !CanBearOff && AIHelper.CheckersLeft(board))
        {
            RefreshPossibleMoves();
            var possibleMoves = helper.GetAllPossibleMoves();
            if (possibleMoves.Count == 0) return;
            StoreMove(possibleMoves[random(0, possibleMoves.Count)].Target);
        }
    }
}
