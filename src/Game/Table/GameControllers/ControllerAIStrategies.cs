using BackgammonAI;
using Board;
using Engine;

namespace Game;

/// <summary>The computer as an opponent: it plans a whole turn, then plays it move by move.</summary>
public sealed class ControllerAIStrategies : ControllerOpponent
{
    private const float FIRST_MOCE_DELAY = 0.85f;

    private readonly BackgammonAIBasic backgammonAIBase = new(SharedRandom.Range) { IsRandomAI = true };
    private List<CheckerOperation> checkerOperations = [];
    private bool rolledAlready, isStartingAsFirst;

    public override void StartThink()
    {
        base.StartThink();
        if (TurnState != ControllerTurnState.ROLL) return;
        RollDice(instant: false);
        rolledAlready = true;
    }

    protected override void OnDiceRollSet(DiceRollState diceRollState)
    {
        // Dice that it didn't throw itself are those of the opening.
        if (!rolledAlready) isStartingAsFirst = true;
        checkerOperations = backgammonAIBase.ThinkMove(new AIInput(GameBoard, HomesAndBars, CheckerColor, Direction)
        {
            DiceRolls = diceRollState.AsUnconsumedValueArray(),
            IsAIStarting = isStartingAsFirst,
        });
        RunAfter(FIRST_MOCE_DELAY, MakeNextMove);
    }

    private void MakeNextMove()
    {
        if (HasWon)
        {
            TriggerWin?.Invoke();
            return;
        }
        var rolls = DiceRollState?.AsUnconsumedValueArray() ?? [];
        if (PlannedTurn.TakeNextMove(GameBoard, HomesAndBars, CheckerColor, Direction, rolls, checkerOperations) is { } move) Play(move, MakeNextMove);
        else TurnDone();
    }
}
