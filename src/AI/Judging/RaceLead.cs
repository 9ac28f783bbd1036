namespace BackgammonAI;

/// <summary>
/// The chance to win a race by the turns that each side needs. A lead of eight percent is a double and one of fourteen a pass, which is
/// finer than the judge alone can tell.
/// </summary>
internal static class RaceLead
{
    private const float PipsOfTurn = 49 / 6f;

    /// <summary>By how much the pips of a turn vary, squared, in turns.</summary>
    private const float SpreadOfTurn = 0.32f;

    /// <summary>A die seldom brings a checker home without pips to spare. These turns are lost by each, and by the last one more.</summary>
    private const float CostOfEntry = 0.08f, CostOfLastEntry = 0.1f;

    /// <summary>For the side that is to roll.</summary>
    public static float ChanceToWin(in Position position)
    {
        var (own, other) = (LengthFor(position.Own), LengthFor(position.Other));

        // Being on roll is worth half a turn.
        return Normal((other.Average - own.Average + 0.5f) / MathF.Sqrt(own.Spread + other.Spread));
    }

    /// <summary>The turns that a side needs on average, and how far they spread, squared.</summary>
    private static (float Average, float Spread) LengthFor(in Side side)
    {
        // Those outside are thought of as standing where they will come in: on the high points, evenly.
        var (home, checkers, pips) = (side, 0, 0);
        for (var point = side.Rearmost; point >= Side.HomePoints; point--)
            for (; home[point] > 0; home[point]--, checkers++)
            {
                var entry = home[5] <= home[4] && home[5] <= home[3] ? 5 : home[4] <= home[3] ? 4 : 3;
                home[entry]++;
                pips += point - entry;
            }
        var (average, spread) = BearOffTable.Shared.LengthFor(home);
        if (checkers == 0) return (average, spread);
        var travel = pips / PipsOfTurn;
        return (average + travel + (checkers * CostOfEntry) + CostOfLastEntry, spread + (travel * SpreadOfTurn));
    }

    /// <summary>The share of a bell curve up to this many of its spreads, to the third digit.</summary>
    private static float Normal(float spreads) => 1 / (1 + MathF.Exp(-spreads * (1.5976f + (0.070565f * spreads * spreads))));
}
