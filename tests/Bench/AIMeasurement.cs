/*
 * Measures what a planned turn costs the basic player, at random and by strategy, and what it
 * costs to find a single move without a plan. Every figure uses the same board, on which both
 * sides have the same fifteen checkers. Cost.Of repeats each action many times, and Time turns the
 * result into a Figure with its goal.
 */
using BackgammonAI;
using Board;
using Engine;

namespace Bench;

/// <summary>How long the computer player thinks, in the middle of a game with much to choose from.</summary>
internal sealed class AIMeasurement : IMeasurement
{
    private const ControllerDirection Direction = ControllerDirection.REVERSED;
    private const CheckerColor Color = CheckerColor.White;

    private readonly VirtualGameBoard board = new(
        BoardPreset.Symmetric([new(22, 1), new(20, 1), new(15, 2), new(12, 3), new(10, 1), new(7, 2), new(5, 3), new(4, 1), new(2, 1)]),
        forwardColor: CheckerColor.Black);

    public string Name => "ai";

    public IEnumerable<Figure> Measure() =>
    [
        Plan("at random, a plain roll", [6, 3], isRandomAI: true),
        Plan("at random, a double", [2, 2, 2, 2], isRandomAI: true),
        Plan("by strategy, a plain roll", [6, 3], isRandomAI: false),
        Plan("by strategy, a double", [2, 2, 2, 2], isRandomAI: false),
        Time("a move found that no plan has", 0.1, () => PlannedTurn.TakeNextMove(board, board, Color, Direction, [6, 3], [])),
    ];

    private Figure Plan(string name, int[] dice, bool isRandomAI)
    {
        // The player is created outside the measured action, while the input and its dice are
        // built anew in each run and so count towards the cost.
        var player = new BackgammonAIBasic(SharedRandom.Range) { IsRandomAI = isRandomAI, CounterOfAiTurns = 1 };
        return Time(
            $"a turn planned {name}", 1, () => player.ThinkMove(new AIInput(board, board, Color, Direction) { DiceRolls = [.. dice] }));
    }

    private static Figure Time(string name, double goal, Action action)
    {
        var cost = Cost.Of(action);
        // Goals are in milliseconds and costs in nanoseconds: 0.1 ms allows 100,000 ns.
        return new Figure(
            name, $"{cost.Nanoseconds / 1e6:N4} ms, {cost.Bytes:N0} bytes", $"{goal} ms", cost.Nanoseconds < goal * 1e6);
    }
}
