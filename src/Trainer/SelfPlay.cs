using BackgammonAI;

namespace Trainer;

/// <summary>
/// Learns by playing against itself: what it expected of a position moves towards what it expects once the next roll is played. Each
/// thread has its own, and all teach the same judge.
/// </summary>
internal sealed class SelfPlay(Judge judge, Random random)
{
    /// <summary>So many games begin with some turns at random, for people leave positions to which it would never come by itself.</summary>
    private const double StrayGames = 0.15;
    private const int MostStrayTurns = 14;

    /// <summary>Some rooms play with three checkers a side.</summary>
    private const double ShortGames = 0.04;

    /// <summary>Long races are rare in games, but the cube often depends on them.</summary>
    private const double Races = 0.1;

    /// <summary>After a turn of a race most of it is known, so many are left.</summary>
    private const double RacesLeft = 0.4;

    private readonly TurnList turns = new();
    private readonly Foresight foresight = new(judge);

    public void PlayGame(float rate)
    {
        var position = random.NextDouble() switch
        {
            < ShortGames => Position.Symmetric((23, 1), (22, 1), (21, 1)),
            < ShortGames + Races => DealRace(),
            _ => Position.Start,
        };
        var strayTurns = random.NextDouble() < StrayGames ? random.Next(1, MostStrayTurns) : 0;
        for (var turn = 0; position is { Own.Rearmost: >= 0, Other.Rearmost: >= 0 } && !position.IsBearOff; turn++)
        {
            if (!position.HasContact)
            {
                // Here all depends on the dice: it learns from the 21 rolls at once, not from the one that falls.
                judge.Learn(position, foresight.Expect(position), rate);
                if (random.NextDouble() < RacesLeft) return;
            }
            var results = turns.Fill(position, Roll(isOpening: turn == 0 && position.HasContact));
            if (turn < strayTurns)
            {
                position = results[random.Next(results.Length)].Result.Turned;
                continue;
            }
            var (next, expected) = ChooseBest(results);

            // The opening roll is no ordinary one, so nothing is learned of the position before it.
            if (turn > 0 && position.HasContact) judge.Learn(position, expected, rate);
            position = next;
        }
    }

    /// <summary>Both sides somewhere on their way home, past each other.</summary>
    private Position DealRace()
    {
        var meeting = random.Next(Side.HomePoints + 1, Side.Bar - Side.HomePoints);
        return new() { Own = Deal(meeting), Other = Deal(Side.Bar - meeting) };

        Side Deal(int points)
        {
            var (side, nearness) = (new Side(), 1 + random.NextDouble());
            for (var checker = 0; checker < Side.CheckersAtStart; checker++)
                side[(int)(points * Math.Pow(random.NextDouble(), nearness))]++;
            return side;
        }
    }

    private (Position Next, Chances Expected) ChooseBest(ReadOnlySpan<WholeTurn> results)
    {
        var (best, expected) = (default(Position), default(Chances));
        var most = float.NegativeInfinity;
        foreach (ref readonly var turn in results)
        {
            var next = turn.Result.Turned;
            var chances = judge.Expect(next).Turned;
            if (chances.Equity <= most) continue;
            (best, expected, most) = (next, chances, chances.Equity);
        }
        return (best, expected);
    }

    private int[] Roll(bool isOpening)
    {
        var (one, other) = (random.Next(1, 7), random.Next(1, 7));
        while (isOpening && one == other) other = random.Next(1, 7);
        return one == other ? [one, one, one, one] : [one, other];
    }
}
