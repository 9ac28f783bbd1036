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
        Parallel.For(0, games, game => turns[game] = Play(new Random(game), isRandomAI));
        Assert.InRange(turns.Min(), 15, 60);
        Assert.InRange(turns.Average(), 40, 100);
    }

    private static int Play(Random random, bool isRandomAI)
    {
        var board = new VirtualGameBoard(BoardPreset.StartingPosition, forwardColor: CheckerColor.White);
        var dice = new DiceRollGenerator(random.Next);
        BackgammonAIBasic[] players = [new(random.Next) { IsRandomAI = isRandomAI }, new(random.Next) { IsRandomAI = isRandomAI }];
        var first = (ControllerDirection)random.Next(2);
        var direction = first;
        for (var turn = 1; turn < 1000; turn++, direction = direction.Opposite())
        {
            var roll = turn == 1 ? dice.RollDiceUntilDistinct()[^1] : dice.RollDice();
            PlayTurn(board, direction, players[(int)direction], isStarting: direction == first, roll);
            if (!GameBoardRules.HasWon(board, board, ColorOf(direction), direction)) continue;
            Assert.Equal(15, board.GetHomeCount(direction));
            Assert.Equal(15, CheckedMoves.CountCheckers(board, ColorOf(direction.Opposite()), direction.Opposite()));
            return turn;
        }
        throw new InvalidOperationException("The game doesn't end.");
    }

    private static void PlayTurn(
        VirtualGameBoard board, ControllerDirection direction, BackgammonAIBasic player, bool isStarting, int[] roll)
    {
        var color = ColorOf(direction);
        var dice = new DiceRollState();
        dice.SetRolls(roll);
        if (roll[0] == roll[1]) dice.AddRolls(roll);
        var referee = new Referee(board, color, direction, dice.AsValueArray());
        var table = new AIInput(board, board, color, direction) { DiceRolls = dice.AsValueArray(), IsAIStarting = isStarting };
        var plan = player.ThinkMove(table);
        while (dice.AsUnconsumedValueArray() is [_, ..] left)
        {
            CheckedMoves.Find(board, color, direction, left);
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
