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
            Assert.Equal(Count(direction), board.GetHomeCount(direction));
        }

        /// <returns>Whether the side has won.</returns>
        private bool PlayTurn(ControllerDirection direction, int[] roll)
        {
            var dice = new DiceRollState();
            dice.SetRolls(roll[0] == roll[1] ? [.. roll, .. roll] : roll);
            while (dice.HasUnconsumedDice())
            {
                if (FindMoves(direction, dice.AsUnconsumedValueArray()) is not { Count: > 0 } moves) return false;
                var move = moves[random.Next(moves.Count)];
                board.Make(move, direction);
                dice.Consume(move.RollsUsed);
                if (GameBoardRules.HasWon(board, board, ColorOf(direction), direction)) return true;
            }
            return false;
        }

        private List<BoardMove> FindMoves(ControllerDirection direction, int[] dice)
        {
            var search = new BruteForce(Distances(direction, direction), Distances(direction.Opposite(), direction));
            var bar = board.GetBarCount(direction);
            if (bar > 0)
            {
                var entries = GameBoardRules.FindPossibleBarExitDropPoints(board, bar, ColorOf(direction), direction, bar > 1, dice, out _);
                AssertSame(search.Entries(dice), entries);
                return entries;
            }

            var (legal, illegal) = search.MovesOnBoard(dice);
            var moves = AllOf(GameBoardRules.FindLegalMoves(board, ColorOf(direction), direction, dice, out var illegalMoves));
            AssertSame(legal, moves);
            AssertSame(illegal, AllOf(illegalMoves));
            return moves;

            void AssertSame(List<BruteForce.Way> expected, List<BoardMove> found)
            {
                var ways = found.ConvertAll(move => new BruteForce.Way(
                    move.Source == BoardMove.NOT_SET ? BruteForce.Bar : Distance(move.Source, direction),
                    move.Target == BoardMove.NOT_SET ? 0 : Distance(move.Target, direction),
                    move.RollsUsed));
                if (!expected.SequenceEqual(ways))
                    Assert.Fail($"{search} with {string.Join(", ", dice)}:\nexpected {Describe(expected)}\nfound    {Describe(ways)}");
            }

            static string Describe(List<BruteForce.Way> ways) => string.Join(", ", ways);
        }

        private static List<BoardMove> AllOf(List<CheckerBoardMove> checkers) => [.. checkers.SelectMany(Positions.AllMovesOf)];

        /// <summary>One side's checkers as the other or itself sees them.</summary>
        private List<int> Distances(ControllerDirection side, ControllerDirection seenBy)
        {
            List<int> result = [];
            for (var point = 0; point < GameBoardRules.PointCount; point++)
                if (board.GetCheckerOnTop(point)?.Color == ColorOf(side))
                    result.AddRange(Enumerable.Repeat(Distance(point, seenBy), board.GetCheckerPoint(point).Count));
            if (side == seenBy) result.AddRange(Enumerable.Repeat(BruteForce.Bar, board.GetBarCount(side)));
            return result;
        }

        private int Count(ControllerDirection side) => Distances(side, side).Count + board.GetHomeCount(side);

        private CheckerColor ColorOf(ControllerDirection direction) => (CheckerColor)((seed + (int)direction) % 2);

        private static int Distance(int point, ControllerDirection seenBy) =>
            seenBy == ControllerDirection.FORWARD ? 24 - point : point + 1;
    }
}
