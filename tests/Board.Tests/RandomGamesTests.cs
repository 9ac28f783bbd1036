/*
 * Plays whole random games from several set-ups and, before each move, has CheckedMoves compare
 * the offered moves with a full search. Each seed is one game: Play alternates the sides until
 * PlayTurn reports a win, and both work on one board and one random source, so a game repeats from
 * its seed. Play also checks that no checker is lost or added.
 */
namespace Board.Tests;

public sealed class RandomGamesTests
{
    public static TheoryData<string, int> Games => new()
    {
        { nameof(BoardPreset.StartingPosition), 700 },
        { nameof(PresetGames.Hypergammon), 1000 },
        { nameof(PresetGames.BearOffBoth), 2000 },
        { nameof(PresetGames.BearOffPlayer), 500 },
    };

    [Theory]
    [MemberData(nameof(Games))]
    public void Offered_moves_are_all_that_a_search_finds(string start, int games)
    {
        // A name added to Games needs an arm here, or it plays the starting position.
        var preset = start switch
        {
            nameof(PresetGames.Hypergammon) => PresetGames.Hypergammon,
            nameof(PresetGames.BearOffBoth) => PresetGames.BearOffBoth,
            nameof(PresetGames.BearOffPlayer) => PresetGames.BearOffPlayer,
            _ => BoardPreset.StartingPosition,
        };
        for (var seed = 0; seed < games; seed++) new Game(preset, seed).Play();
    }

    /// <summary>Two sides that play whatever they may.</summary>
    private sealed class Game(BoardPreset preset, int seed)
    {
        private readonly VirtualGameBoard board = new(preset, forwardColor: (CheckerColor)(seed % 2));
        private readonly Random random = new(seed);

        public void Play()
        {
            var checkers = (Count(ControllerDirection.FORWARD), Count(ControllerDirection.REVERSED));
            var generator = new DiceRollGenerator(random.Next);
            var direction = (ControllerDirection)random.Next(2);
            for (var turn = 0; !PlayTurn(direction, generator.RollDice()); turn++)
            {
                Assert.True(turn < 10_000, $"Game {seed} never ends.");
                Assert.Equal(checkers, (Count(ControllerDirection.FORWARD), Count(ControllerDirection.REVERSED)));
                direction = direction.Opposite();
            }
            // The loop ends before the sides change, so direction is the winner, with every
            // checker at home.
            Assert.Equal(Count(direction), board.GetHomeCount(direction));
        }

        /// <returns>Whether the side has won.</returns>
        private bool PlayTurn(ControllerDirection direction, int[] roll)
        {
            var dice = new DiceRollState();
            // A double is played four times: 3, 3 becomes 3, 3, 3, 3.
            dice.SetRolls(roll[0] == roll[1] ? [.. roll, .. roll] : roll);
            while (dice.HasUnconsumedDice())
            {
                // Moves are looked up anew after each one, as it changes the board and may use
                // several dice. When none is found the turn passes.
                if (CheckedMoves.Find(board, ColorOf(direction), direction, dice.AsUnconsumedValueArray()) is not { Count: > 0 } moves) return false;
                var move = moves[random.Next(moves.Count)];
                board.Make(move, direction);
                dice.Consume(move.RollsUsed);
                if (GameBoardRules.HasWon(board, board, ColorOf(direction), direction)) return true;
            }
            return false;
        }

        private int Count(ControllerDirection side) => CheckedMoves.CountCheckers(board, ColorOf(side), side);

        /// <summary>
        /// Has to agree with the board's forwardColor, seed % 2, which it does while FORWARD is 0.
        /// </summary>
        private CheckerColor ColorOf(ControllerDirection direction) => (CheckerColor)((seed + (int)direction) % 2);
    }
}
