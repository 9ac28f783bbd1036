using BackgammonAI;

namespace Trainer;

/// <summary>Chooses one of the ways to play a roll; a double counts as four dice.</summary>
internal delegate Position Choice(in Position position, int[] dice);

/// <summary>What came of many games of one side against another, without a cube.</summary>
internal sealed record Match(int[] Results)
{
    private const int GamesOfOne = 50;

    /// <summary>On average, as a gammon counts two and a backgammon three.</summary>
    public double Points => Results.Average();

    public double ShareWon => ShareOf(points => points > 0);

    /// <summary>Chance alone takes the points farther from the truth only once in twenty times.</summary>
    public double Uncertainty => 1.96 * Math.Sqrt((Results.Average(points => points * points) - (Points * Points)) / Results.Length);

    /// <summary>A side is made for some games at a time, which are played at once with others.</summary>
    public static Match Play(int games, Func<int, Choice> side, Func<int, Choice> other)
    {
        var results = new int[games];
        Parallel.For(0, games / GamesOfOne, part =>
        {
            var (one, two) = (side(part), other(part));
            for (var game = part * GamesOfOne; game < (part + 1) * GamesOfOne; game++)
                results[game] = game % 2 == 0 ? Play(new Random(game), one, two) : -Play(new Random(game), two, one);
        });
        return new(results);
    }

    public override string ToString() =>
        $"{Points:+0.000;-0.000} (± {Uncertainty:N3}) a game, {Percent(points => points > 0)} won; "
        + $"gammons {Percent(points => points > 1)} to {Percent(points => points < -1)}";

    /// <returns>The points of the side that begins.</returns>
    private static int Play(Random dice, Choice first, Choice second)
    {
        var position = Position.Start;
        for (var turn = 0; ; turn++)
        {
            var (one, other) = (dice.Next(1, 7), dice.Next(1, 7));
            while (turn == 0 && one == other) other = dice.Next(1, 7);
            position = (turn % 2 == 0 ? first : second)(position, one == other ? [one, one, one, one] : [one, other]);
            if (position.Own.Rearmost < 0) return (turn % 2 == 0 ? 1 : -1) * (int)Chances.OfWinnerOver(position.Other).Equity;
            position = position.Turned;
        }
    }

    private double ShareOf(Func<int, bool> wanted) => (double)Results.Count(wanted) / Results.Length;

    private string Percent(Func<int, bool> wanted) => $"{100 * ShareOf(wanted):N1} %";
}
