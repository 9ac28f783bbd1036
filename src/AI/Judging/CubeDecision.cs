namespace BackgammonAI;

/// <summary>
/// What the cube is worth to the side that is to roll, in stakes at its present value. A gammon moves no more coins than a plain win, so
/// nothing counts here but who wins.
/// </summary>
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
    /// A race of fewer turns may end before the cube can be used again. With this the cube errs least where it was reckoned exactly, with
    /// up to ten checkers each.
    /// </summary>
    private const float TurnsOfLivelyRace = 3.5f;

    private enum Holder { Nobody, ThisSide, OtherSide }

    /// <summary>What a double gains; less than nothing if it comes too early.</summary>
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
            var win = isOnTheWay ? (judged.Win + RaceLead.ChanceToWin(next)) / 2 : judged.Win;
            var liveliness = LivelinessOf(next);
            kept -= share * WorthBeforeRoll(win, holdsCube ? Holder.OtherSide : Holder.Nobody, liveliness);
            taken -= share * 2 * WorthBeforeRoll(win, Holder.ThisSide, liveliness);
        }
        return new(kept, taken);
    }

    private static float LivelinessOf(in Position position)
    {
        if (position.HasContact) return Liveliness;

        // A roll bears off two checkers or plays about eight pips.
        var turns = Math.Max(Math.Max(position.Own.Pips, position.Other.Pips) / 8.2f, Math.Max(position.Own.Checkers, position.Other.Checkers) / 2.3f);
        return (Liveliness * Math.Min(turns / TurnsOfLivelyRace, 1)) + (LivelinessOfLongRace * Math.Max(0, turns - 5));
    }

    /// <summary>With the choice to double at once.</summary>
    private static float WorthBeforeRoll(float win, Holder holder, float liveliness)
    {
        var kept = Worth(win, holder, liveliness);
        return holder == Holder.OtherSide ? kept : Math.Max(kept, Math.Min(2 * Worth(win, Holder.OtherSide, liveliness), Passed));
    }

    /// <summary>Between the worth of a cube that nobody will use again, and of one that is always used at the best moment.</summary>
    private static float Worth(float win, Holder holder, float liveliness)
    {
        // Below the one chance the other side would double this one out, above the other this side the other.
        var least = holder == Holder.ThisSide ? 0 : 0.2f;
        var most = holder == Holder.OtherSide ? 1 : 0.8f;
        var (dead, lively) = ((2 * win) - 1, Math.Clamp((2 * (win - least) / (most - least)) - 1, -1, 1));
        return dead + (liveliness * (lively - dead));
    }
}
