namespace BackgammonAI;

/// <summary>One way to play a roll to its end, and the position that it leaves.</summary>
public sealed record WholeTurn(IReadOnlyList<(int From, int Die)> Steps, Position Result)
{
    /// <summary>
    /// Every turn that plays as many dice as can be played, one for each position that can come of it. If no die can, that is the
    /// turn without steps.
    /// </summary>
    /// <param name="dice">Those still to be played, a double as four.</param>
    public static List<WholeTurn> ListAll(Position position, int[] dice)
    {
        var turns = new List<WholeTurn>();
        var found = new HashSet<Position>();
        var steps = new List<(int From, int Die)>();
        var mostSteps = 0;

        Walk(position, dice, Side.Bar);
        if (dice is [var one, var other] && one != other) Walk(position, [other, one], Side.Bar);
        return turns;

        void Walk(Position now, ReadOnlySpan<int> left, int farthest)
        {
            var hasMoved = false;
            for (var from = farthest; from >= 0 && !left.IsEmpty; from--)
            {
                if (!now.CanPlay(from, left[0])) continue;
                hasMoved = true;
                steps.Add((from, left[0]));

                // Equal dice give the same in any order, so they are only tried from back to front.
                Walk(now.After(from, left[0]), left[1..], left.Length > 1 && left[1] == left[0] ? from : Side.Bar);
                steps.RemoveAt(steps.Count - 1);
            }
            if (!hasMoved) Keep(now);
        }

        void Keep(Position result)
        {
            // The turn that wins has no use for the dice that are left.
            var played = result.Own.Rearmost < 0 ? dice.Length : steps.Count;
            if (played < mostSteps) return;
            if (played > mostSteps)
            {
                mostSteps = played;
                turns.Clear();
                found.Clear();
            }
            if (found.Add(result)) turns.Add(new WholeTurn([.. steps], result));
        }
    }
}
