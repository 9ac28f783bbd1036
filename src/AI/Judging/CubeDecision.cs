namespace BackgammonAI;

/// <summary>What the cube is worth to the side that is to roll, in points at its present value.</summary>
/// <param name="Kept">Without a double.</param>
/// <param name="Taken">After a double that is taken.</param>
public readonly record struct CubeDecision(float Kept, float Taken)
{
    private const float Passed = 1;

    /// <summary>
    /// A cube is at its best when the game could turn at any moment, and worth nothing when it ends before it could be used again. This
    /// is how near to the best it comes in a game of which much is left.
    /// </summary>
    private const float Liveliness = 0.68f;

    /// <summary>
    /// A long race turns slowly, so that both sides can wait for the right moment. With this for each turn beyond the first five, a lead
    /// of 8 in 100 pips is a double, one of 9 a redouble, and 12 the last take.
    /// </summary>
    private const float LivelinessOfLongRace = 0.012f;

    /// <summary>
    /// So much of that is gone when a side plays on for a gammon with the game nearly won: one roll can cost it all before it could double.
    /// </summary>
    private const float RiskOfPlayingOn = 0.6f;

    private enum Holder { Nobody, ThisSide, OtherSide }

    /// <summary>What a double gains; less than nothing if it comes too early, or if playing on for a gammon brings more.</summary>
    public float GainOfDouble => Math.Min(Taken, Passed) - Kept;

    /// <summary>What taking gains over giving up.</summary>
    public float GainOfTake => Passed - Taken;

    /// <param name="holdsCube">Only this side can double, as it has taken the last one.</param>
    public static CubeDecision In(in Position position, bool holdsCube, Foresight foresight)
    {
        var (kept, taken) = (0f, 0f);
        foreach (var (next, judged, share) in foresight.LookAhead(position))
        {
            // In a race the judge and the count err in different ways, and their mean comes nearest.
            var isOnTheWay = !next.HasContact && !next.IsBearOff && next is { Own.Rearmost: >= 0, Other.Rearmost: >= 0 };
            var chances = isOnTheWay ? judged with { Win = (judged.Win + RaceLead.ChanceToWin(next)) / 2 } : judged;
            var liveliness = LivelinessOf(next);
            kept -= share * WorthBeforeRoll(chances, holdsCube ? Holder.OtherSide : Holder.Nobody, liveliness);
            taken -= share * 2 * WorthBeforeRoll(chances, Holder.ThisSide, liveliness);
        }
        return new(kept, taken);
    }

    private static float LivelinessOf(in Position position)
    {
        if (position.HasContact) return Liveliness;

        // A roll bears off two checkers or plays about eight pips.
        var turns = Math.Max(Math.Max(position.Own.Pips, position.Other.Pips) / 8.2f, Math.Max(position.Own.Checkers, position.Other.Checkers) / 2.3f);
        return (Liveliness * Math.Clamp((turns - 1) / 4, 0, 1)) + (LivelinessOfLongRace * Math.Max(0, turns - 5));
    }

    /// <summary>With the choice to double at once.</summary>
    private static float WorthBeforeRoll(in Chances chances, Holder holder, float liveliness)
    {
        var kept = Worth(chances, holder, liveliness);
        return holder == Holder.OtherSide ? kept : Math.Max(kept, Math.Min(2 * Worth(chances, Holder.OtherSide, liveliness), Passed));
    }

    /// <summary>Between the worth of a cube that nobody will use again, and of one that is always used at the best moment.</summary>
    private static float Worth(in Chances chances, Holder holder, float liveliness)
    {
        var (win, lose) = (chances.Win, 1 - chances.Win);
        if (win <= 0 || lose <= 0) return chances.Equity;

        // The points of an average win and of an average loss.
        var won = 1 + ((chances.WinGammon + chances.WinBackgammon) / win);
        var lost = 1 + ((chances.LoseGammon + chances.LoseBackgammon) / lose);

        // Below the one chance the other side would double this one out, above the other this side the other.
        var least = holder == Holder.ThisSide ? 0 : (lost - 0.5f) / (won + lost + 0.5f);
        var most = holder == Holder.OtherSide ? 1 : (lost + 1) / (won + lost + 0.5f);
        var (atLeast, atMost) = (holder == Holder.ThisSide ? -lost : -Passed, holder == Holder.OtherSide ? won : Passed);
        var lively = win < least ? Between(win, 0, -lost, least, atLeast)
            : win > most ? Between(win, most, atMost, 1, won)
            : Between(win, least, atLeast, most, atMost);
        var beyond = win < least ? 1 - (win / least) : win > most ? (win - most) / (1 - most) : 0;
        return chances.Equity + (liveliness * (1 - (RiskOfPlayingOn * beyond)) * (lively - chances.Equity));
    }

    private static float Between(float at, float from, float worthThere, float to, float worthAtEnd) =>
        worthThere + ((worthAtEnd - worthThere) * (at - from) / (to - from));
}
