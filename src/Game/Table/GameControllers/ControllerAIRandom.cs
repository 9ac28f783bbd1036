/*
 * Plays a turn without a plan. Once the dice are set, MakeNextMove picks a move, and its landing
 * uses up the dice and calls MakeNextMove again, until the checkers are all home or no move is
 * found.
 */
using Board;
using Engine;

namespace Game;

/// <summary>Plays any legal move.</summary>
public class ControllerAIRandom : ControllerOpponent
{
    private const float FIRST_MOVE_DELAY = 0.85f;

    public override void StartThink()
    {
        base.StartThink();
        // Dice given beforehand are set within the base call, which leaves the state at MOVE;
        // those must not be rolled anew.
        if (TurnState == ControllerTurnState.ROLL) RollDice(instant: false);
    }

    protected override void OnDiceRollSet(DiceRollState diceRollState) => RunAfter(FIRST_MOVE_DELAY, MakeNextMove);

    protected void MakeNextMove()
    {
        if (HasBorneOffAll) TriggerWin?.Invoke();
        else if (FindMove() is { } move) Play(move, MakeNextMove);
        else TurnDone();
    }

    private BoardMove? FindMove()
    {
        var rolls = DiceRollState?.AsUnconsumedValueArray() ?? [];
        if (rolls.Length == 0) return null;
        if (BarStack.IsNotEmpty)
        {
            return GameBoardRules.FindPossibleBarExitDropPoints(
                GameBoard, BarStack.Count, CheckerColor, Direction, useOnlyOneRoll: BarStack.Count > 1, rolls, out _).FirstOrDefault();
        }
        var checkers = GameBoardRules.FindLegalMoves(GameBoard, CheckerColor, Direction, rolls);
        if (checkers.Count == 0) return null;
        var checker = checkers[SharedRandom.Range(0, checkers.Count)];
        // Bearing off goes before the chosen checker's other moves.
        return checker.BearOffMove ?? checker.PossibleMoves[SharedRandom.Range(0, checker.PossibleMoves.Count)];
    }
}
