/*
 * Measures the search for legal moves on three boards: the start, fifteen lone checkers and the
 * end. Each run goes through the same list of rolls, and the cost is divided by their number to
 * give time and memory for one search.
 */
using Board;

namespace Bench;

/// <summary>Legal moves are looked for after every move, and by the computer many times in a frame.</summary>
internal sealed class BoardMeasurement : IMeasurement
{
    private const double Goal = 20;

    /// <summary>
    /// Of the 36 rolls the six doubles are left out, which leaves 30, with each pair in both
    /// orders.
    /// </summary>
    private static readonly int[][] rolls =
        [.. Enumerable.Range(0, 36).Select(roll => new[] { (roll / 6) + 1, (roll % 6) + 1 }).Where(dice => dice[0] != dice[1])];

    /// <summary>
    /// Points 8 to 22 hold one checker each, with no opponent in the way.
    /// </summary>
    private static readonly BoardPreset scattered =
        new() { BlackBoardCheckers = [.. Enumerable.Range(8, 15).Select(point => new SetupElement(point, 1))] };

    public string Name => "board";

    public IEnumerable<Figure> Measure() =>
    [
        Measure("at the start", BoardPreset.StartingPosition),
        Measure("of fifteen lone checkers", scattered),
        Measure("at the end", PresetGames.BearOffBoth),
    ];

    private static Figure Measure(string when, BoardPreset preset)
    {
        var board = new VirtualGameBoard(preset, forwardColor: CheckerColor.White);
        var cost = Cost.Of(() =>
        {
            foreach (var roll in rolls) GameBoardRules.FindLegalMoves(board, CheckerColor.Black, ControllerDirection.REVERSED, roll);
        });
        // Nanoseconds become microseconds per roll, so the goal of 20 allows 600 µs for a run of
        // 30.
        var (time, bytes) = (cost.Nanoseconds / 1000 / rolls.Length, cost.Bytes / rolls.Length);
        return new Figure($"legal moves {when}", $"{time:N1} µs, {bytes:N0} bytes", $"{Goal} µs", time < Goal);
    }
}
