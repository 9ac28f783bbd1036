/*
 * Describes a planned turn as a series of read-only steps, which the planner creates and a brain's
 * ThinkMove returns. The base class holds the kind of step and its die; each subclass fixes the
 * kind and adds only the indices that this kind needs. Nothing here checks a step against the
 * board or the dice.
 */
namespace BackgammonAI;

public enum CheckerOperationType
{
    MOVE = 0,
    TAKE_FROM_BAR = 1,
    BEAR_OFF = 2,
}

/// <summary>
/// One step of a planned turn, in the computer's frame. Operations are equal when they move a checker alike, whichever die they use.
/// </summary>
public abstract class CheckerOperation(CheckerOperationType operationType, int diceRollConsumed)
{
    public CheckerOperationType OperationType { get; } = operationType;

    /// <summary>
    /// Handed in rather than derived from the indices, because a bear-off from index 2 needs three
    /// pips but may use up a 5.
    /// </summary>
    public int DiceRollConsumed { get; } = diceRollConsumed;
}

public sealed class CheckerOperationMove(int movedFrom, int movedTo, int diceRollConsumed)
    : CheckerOperation(CheckerOperationType.MOVE, diceRollConsumed)
{
    public int MovedFrom { get; } = movedFrom;

    public int MovedTo { get; } = movedTo;

    public override bool Equals(object? other) =>
        other is CheckerOperationMove move && move.MovedFrom == MovedFrom && move.MovedTo == MovedTo;

    /// <summary>
    /// Leaves out the die just as Equals does, since operations that are equal must give equal
    /// hashes.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(OperationType, MovedFrom, MovedTo);

    public override string ToString() => $"{nameof(CheckerOperationMove)} {MovedFrom}/{MovedTo}:{DiceRollConsumed}";
}

public sealed class CheckerOperationTakeFromBar(int movedTo, int diceRollConsumed)
    : CheckerOperation(CheckerOperationType.TAKE_FROM_BAR, diceRollConsumed)
{
    /// <summary>
    /// Both brains enter at 24 minus the die, so a 3 lands on index 21; the start is the bar and
    /// needs no field.
    /// </summary>
    public int MovedTo { get; } = movedTo;

    public override bool Equals(object? other) => other is CheckerOperationTakeFromBar entry && entry.MovedTo == MovedTo;

    public override int GetHashCode() => HashCode.Combine(OperationType, MovedTo);

    public override string ToString() => $"{nameof(CheckerOperationTakeFromBar)} {MovedTo}:{DiceRollConsumed}";
}

public sealed class CheckerOperationBearOff(int movedFrom, int diceRollConsumed)
    : CheckerOperation(CheckerOperationType.BEAR_OFF, diceRollConsumed)
{
    public int MovedFrom { get; } = movedFrom;

    public override bool Equals(object? other) => other is CheckerOperationBearOff bearOff && bearOff.MovedFrom == MovedFrom;

    public override int GetHashCode() => HashCode.Combine(OperationType, MovedFrom);

    public override string ToString() => $"{nameof(CheckerOperationBearOff)} {MovedFrom}:{DiceRollConsumed}";
}
