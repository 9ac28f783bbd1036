/*
 * Checks a turn independently of the rules in Board. The constructor copies the board into an
 * array seen by the player, with own checkers positive and the others negative, so it has to run
 * before the first move. Watch then tests each move and repeats it on the copy, and EndTurn tests
 * whether dice were left over rightly.
 */
using Board;

namespace BackgammonAI.Tests;

/// <summary>Watches a turn with rules of its own: points from 24 (the bar) down to 0, and off.</summary>
internal sealed class Referee
{
    private const int Bar = 24;

    private readonly ControllerDirection direction;
    private readonly int[] start;
    private readonly List<int> dice;
    private readonly List<int> diceLeft;
    private readonly int[] now;

    public Referee(VirtualGameBoard board, CheckerColor color, ControllerDirection direction, IEnumerable<int> dice)
    {
        this.direction = direction;
        this.dice = [.. dice];
        diceLeft = [.. dice];
        start = [.. Enumerable.Range(0, Bar).Select(index =>
        {
            var point = board.GetCheckerPoint(Mirror(index));
            return point.Top?.Color == color ? point.Count : -point.Count;
        }), board.GetBarCount(direction)];
        now = [.. start];
    }

    public void Watch(BoardMove move)
    {
        var die = Assert.Single(move.RollsUsed);
        var from = move.Source == BoardMove.NOT_SET ? Bar : Mirror(move.Source);
        // Remove fails if the die isn't left, so a double gives four moves at most and any other
        // roll two.
        Assert.True(diceLeft.Remove(die) && IsAllowed(now, from, die), $"{from} by {die} on [{string.Join(' ', now)}]");
        Assert.Equal(move.Target == BoardMove.NOT_SET, from - die < 0);
        if (from >= die) Assert.Equal(from - die, Mirror(move.Target));
        Play(now, from, die);
    }

    public void EndTurn()
    {
        // Dice may be left only if no order of play from the start uses more of them.
        if (diceLeft.Count == 0) return;
        Assert.True(
            dice.Count - diceLeft.Count == CountPlayable(start, dice), $"{string.Join(' ', diceLeft)} left of [{string.Join(' ', start)}]");
    }

    /// <summary>
    /// Tries each die from each point and goes on with the rest, on copies, so that one attempt
    /// doesn't disturb the next. The search stops once all dice are used.
    /// </summary>
    private static int CountPlayable(int[] position, List<int> dice)
    {
        var most = 0;
        foreach (var die in dice.Distinct())
            for (var from = Bar; from >= 0 && most < dice.Count; from--)
            {
                if (!IsAllowed(position, from, die)) continue;
                int[] after = [.. position];
                Play(after, from, die);
                List<int> rest = [.. dice];
                rest.Remove(die);
                most = Math.Max(most, 1 + CountPlayable(after, rest));
            }
        return most;
    }

    private static bool IsAllowed(int[] position, int from, int die)
    {
        if (position[from] <= 0 || (from != Bar && position[Bar] > 0)) return false;
        // A lone opposing checker, -1, can be hit; two block the point.
        if (from >= die) return position[from - die] >= -1;
        var rearmost = Array.FindLastIndex(position, count => count > 0);
        // With checkers on 5 and 2, a 4 can't bear off from 2: 2 + 1 isn't 4, and the rearmost is
        // 5. The bar is the last index, so a checker there rules out bearing off too.
        return rearmost <= 5 && (from + 1 == die || from == rearmost);
    }

    private static void Play(int[] position, int from, int die)
    {
        position[from]--;
        // Max drops a checker that is hit: -1 becomes 0, then 1.
        if (from >= die) position[from - die] = Math.Max(position[from - die], 0) + 1;
    }

    /// <summary>
    /// The same formula converts both ways, from board to player and back.
    /// </summary>
    private int Mirror(int index) => direction == ControllerDirection.FORWARD ? 23 - index : index;
}
