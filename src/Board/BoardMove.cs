using System.Diagnostics.CodeAnalysis;

namespace Board;

public abstract class BaseMove(int[] rollsUsed)
{
    /// <summary>The dice that the move takes, in the order in which they are played on the way.</summary>
    public int[] RollsUsed { get; } = rollsUsed;

    public int RollCount => RollsUsed.Length;
    public int TotalRoll => RollsUsed.Sum();
}

/// <summary>One checker's way. Two moves with the same way are still two moves: lists find and remove them by identity.</summary>
public sealed class BoardMove : BaseMove
{
    /// <summary>No point: as a source the bar, as a target the home.</summary>
    public const int NOT_SET = -1;

    private BoardMove(int[] rollsUsed, int source, int target) : base(rollsUsed) => (Source, Target) = (source, target);

    public int Source { get; }
    public int Target { get; }

    public static BoardMove BoardToBoard(int rollUsed, int source, int target) => BoardToBoard([rollUsed], source, target);
    public static BoardMove BoardToBoard(int[] rollsUsed, int source, int target) => new(rollsUsed, source, target);

    public static BoardMove ExitBar(int rollUsed, int target) => ExitBar([rollUsed], target);
    public static BoardMove ExitBar(int[] rollsUsed, int target) => new(rollsUsed, NOT_SET, target);

    public static BoardMove BearOff(int rollUsed, int source) => BearOff([rollUsed], source);
    public static BoardMove BearOff(int[] rollsUsed, int source) => new(rollsUsed, source, NOT_SET);

    /// <summary>Of the moves that take one die, the one with the largest. Leaves the list ordered by what the dice add up to.</summary>
    public static bool GetLargestSingleRollMove<T>(List<T>? moves, [NotNullWhen(true)] out T? move) where T : BaseMove
    {
        moves?.Sort(static (one, other) => other.TotalRoll.CompareTo(one.TotalRoll));
        move = moves?.Find(static one => one.RollCount == 1);
        return move != null;
    }

    /// <summary>The move that takes one die, if there is exactly one of that kind.</summary>
    public static bool GetOnlySingleRollMove<T>(List<T>? moves, [NotNullWhen(true)] out T? move) where T : BaseMove
    {
        move = moves?.Count(static one => one.RollCount == 1) == 1 ? moves.Find(static one => one.RollCount == 1) : null;
        return move != null;
    }

    public override string ToString() => $"BoardMove({Source}, {Target})";
}
