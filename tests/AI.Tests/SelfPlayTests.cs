/*
 * Lets computer players finish whole games under supervision. Play sets up the board, draws the
 * dice and the players' choices from one Random, and alternates the directions until HasWon.
 * PlayTurn has a player plan once, then fetches the moves one by one from PlannedTurn, while a
 * Referee follows each of them. The tests look at the length of the games and at how often the
 * higher level wins.
 */
using Board;
using Board.Tests;

namespace BackgammonAI.Tests;

public sealed class SelfPlayTests
{
    [Theory]
    [InlineData(true, 5000)]
    [InlineData(false, 5000)]
    public void The_computer_plays_whole_games_against_itself(bool isRandomAI, int games)
    {
        var turns = new int[games];
        // Each game has its own seed and its own place in the array, so the outcome doesn't depend
        // on how the threads are scheduled.
        Parallel.For(0, games, game => turns[game] = Play(new Random(game), Basic, Basic).Turns);
        Assert.InRange(turns.Min(), 15, 60);
        Assert.InRange(turns.Average(), 40, 100);

        BackgammonAIBase Basic(RandomRange random) => new BackgammonAIBasic(random) { IsRandomAI = isRandomAI };
    }

    [Theory]
    [InlineData(30, 15, 55)]
    [InlineData(15, 1, 58)]
    [InlineData(30, 1, 78)]
    public void The_higher_level_wins_more_often(int higher, int lower, int leastPercent)
    {
        const int Games = 200;
        var wins = Enumerable.Range(0, Games).Count(game => ControllerDirection.FORWARD == Play(
            new Random(game),
            random => new BackgammonAIWeighing(Learned.Judge, Skill.OfLevel(higher), random),
            random => new BackgammonAIWeighing(Learned.Judge, Skill.OfLevel(lower), random)).Winner);
        // The division drops fractions: 155 wins of 200 count as 77 %, so a limit of 78 needs 156.
        Assert.InRange(100 * wins / Games, leastPercent, 97);
    }

    private static (int Turns, ControllerDirection Winner) Play(Random random, params Func<RandomRange, BackgammonAIBase>[] brains)
    {
        var board = new VirtualGameBoard(BoardPreset.StartingPosition, forwardColor: CheckerColor.White);
        var dice = new DiceRollGenerator(random.Next);
        // Players are picked by the number of their direction, so the first brain has to belong to
        // FORWARD, whose wins the test above counts.
        BackgammonAIBase[] players = [.. brains.Select(brain => brain(random.Next))];
        var first = (ControllerDirection)random.Next(2);
        var direction = first;
        for (var turn = 1; turn < 1000; turn++, direction = direction.Opposite())
        {
            // The first roll can't be a double, so the dice are thrown until they differ and the
            // last throw counts.
            var roll = turn == 1 ? dice.RollDiceUntilDistinct()[^1] : dice.RollDice();
            PlayTurn(board, direction, players[(int)direction], isStarting: direction == first, roll);
            if (!GameBoardRules.HasWon(board, board, ColorOf(direction), direction)) continue;
            Assert.Equal(15, board.GetHomeCount(direction));
            // The loser's fifteen checkers still have to add up, so a hit or a move that loses or
            // doubles one is noticed.
            Assert.Equal(15, CheckedMoves.CountCheckers(board, ColorOf(direction.Opposite()), direction.Opposite()));
            return (turn, direction);
        }
        throw new InvalidOperationException("The game doesn't end.");
    }

    private static void PlayTurn(
        VirtualGameBoard board, ControllerDirection direction, BackgammonAIBase player, bool isStarting, int[] roll)
    {
        var color = ColorOf(direction);
        var dice = new DiceRollState();
        dice.SetRolls(roll);
        // A double is played four times, so the same two dice are added once more.
        if (roll[0] == roll[1]) dice.AddRolls(roll);
        // Created before any move, as it copies the board at the start of the turn.
        var referee = new Referee(board, color, direction, dice.AsValueArray());
        var table = new AIInput(board, board, color, direction) { DiceRolls = dice.AsValueArray(), IsAIStarting = isStarting };
        var plan = player.ThinkMove(table);
        while (dice.AsUnconsumedValueArray() is [_, ..] left)
        {
            CheckedMoves.Find(board, color, direction, left);
            // No move with dice left ends the turn early; EndTurn below decides whether that was
            // right.
            if (PlannedTurn.TakeNextMove(board, board, color, direction, left, plan) is not { } move) break;
            referee.Watch(move);
            dice.Consume(move.RollsUsed);
            board.Make(move, direction);
        }
        referee.EndTurn();
    }

    private static CheckerColor ColorOf(ControllerDirection direction) =>
        direction == ControllerDirection.FORWARD ? CheckerColor.White : CheckerColor.Black;
}
