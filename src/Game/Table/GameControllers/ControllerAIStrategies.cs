/*
 * Has the AI plan the whole turn once the dice are set, then plays it one checker at a time. Each
 * landing uses up its dice and calls MakeNextMove again, until the game is won or no move comes
 * back. SetupController must run before StartThink, as it ties OnDiceRollSet to the dice.
 */
using BackgammonAI;
using Board;
using Engine;

namespace Game;

/// <summary>The computer as an opponent: it plans a whole turn, then plays it move by move.</summary>
public sealed class ControllerAIStrategies : ControllerOpponent
{
    private const float FIRST_MOCE_DELAY = 0.85f;

    private readonly BackgammonAIBasic backgammonAIBase = new(SharedRandom.Range) { IsRandomAI = true };
    [Inject] private readonly DebugConsoleProjectOptions? debugOptions = null;
    private List<CheckerOperation> checkerOperations = [];
    /// <summary>
    /// Neither is ever cleared: a controller that began with given dice counts as the starter in
    /// its later turns too.
    /// </summary>
    private bool rolledAlready, isStartingAsFirst;

    public override void SetupController(int controllerId, ControllerDirection controllerDirection, CheckerColor checkerColor)
    {
        base.SetupController(controllerId, controllerDirection, checkerColor);
        // The book of openings knows only the usual position.
        if (debugOptions is { DeviceGameBoard: not DebugConsoleProjectOptions.BoardPresets.Usual }) backgammonAIBase.CounterOfAiTurns = 1;
    }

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
        // A fresh double such as 3-3 is planned as four dice, not two.
        checkerOperations = backgammonAIBase.ThinkMove(new AIInput(GameBoard, HomesAndBars, CheckerColor, Direction)
        {
            DiceRolls = diceRollState.AsUnconsumedValueArray(),
            IsAIStarting = isStartingAsFirst,
        });
        RunAfter(FIRST_MOCE_DELAY, MakeNextMove);
    }

    private void MakeNextMove()
    {
        // Asked before the dice, as some may be left over when the last checker is home.
        if (HasBorneOffAll)
        {
            TriggerWin?.Invoke();
            return;
        }
        var rolls = DiceRollState?.AsUnconsumedValueArray() ?? [];
        if (PlannedTurn.TakeNextMove(GameBoard, HomesAndBars, CheckerColor, Direction, rolls, checkerOperations) is { } move) Play(move, MakeNextMove);
        else TurnDone();
    }
}
