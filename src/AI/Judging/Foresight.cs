using System.Runtime.CompilerServices;

namespace BackgammonAI;

/// <summary>Plays each of the 21 rolls for the side that is to roll, as well as the judge can tell.</summary>
public sealed class Foresight(Judge judge)
{
    private const int Rolls = 36, DifferentRolls = 21;

    private readonly TurnList turns = new();
    private readonly (Position Position, Chances Chances, float Share)[] outcomes = new (Position, Chances, float)[DifferentRolls];

    /// <summary>How many positions it has judged, which is what takes the time.</summary>
    public int Judged { get; private set; }

    /// <summary>What each roll leads to, as the other side sees it before its own, and the share of such rolls.</summary>
    public ReadOnlySpan<(Position Position, Chances Chances, float Share)> LookAhead(in Position position)
    {
        var count = 0;
        for (var high = 1; high <= 6; high++)
            for (var low = 1; low <= high; low++)
            {
                var (next, chances) = FindBest(turns.Fill(position, high == low ? [high, high, high, high] : [high, low]));
                outcomes[count++] = (next, chances, (high == low ? 1f : 2f) / Rolls);
            }
        return outcomes;
    }

    /// <summary>What the side to roll may expect, judged a roll later.</summary>
    public Chances Expect(in Position position)
    {
        var sum = default(Chances);
        foreach (var (_, other, share) in LookAhead(position))
        {
            var own = other.Turned;
            sum = new(
                sum.Win + (share * own.Win),
                sum.WinGammon + (share * own.WinGammon),
                sum.WinBackgammon + (share * own.WinBackgammon),
                sum.LoseGammon + (share * own.LoseGammon),
                sum.LoseBackgammon + (share * own.LoseBackgammon));
        }
        return sum;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private (Position Next, Chances Chances) FindBest(ReadOnlySpan<WholeTurn> turns)
    {
        var (best, least) = (default((Position, Chances)), float.PositiveInfinity);
        foreach (ref readonly var turn in turns)
        {
            var next = turn.Result.Turned;
            var chances = judge.Expect(next);
            if (chances.Equity < least) (best, least) = ((next, chances), chances.Equity);
        }
        Judged += turns.Length;
        return best;
    }
}
