/*
 * Wraps each step that a brain decides on in an operation object and appends it to one list,
 * neither checking nor reordering.
 */
namespace BackgammonAI;

/// <summary>Collects the operations of a turn in playing order.</summary>
public sealed class CheckerOperationPlanner
{
    private readonly List<CheckerOperation> checkerOperations = [];

    /// <summary>
    /// Hands out the list itself, so later calls still add to it; ThinkMove creates a new planner
    /// for each turn.
    /// </summary>
    public List<CheckerOperation> GetOperations() => checkerOperations;

    public void TakeFromBar(int to, int diceRollConsumed) => checkerOperations.Add(new CheckerOperationTakeFromBar(to, diceRollConsumed));

    public void BearOff(int from, int diceRollConsumed) => checkerOperations.Add(new CheckerOperationBearOff(from, diceRollConsumed));

    public void MoveChecker(int from, int to, int diceRollConsumed) =>
        checkerOperations.Add(new CheckerOperationMove(from, to, diceRollConsumed));
}
