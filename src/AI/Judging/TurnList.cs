using System.Runtime.CompilerServices;

namespace BackgammonAI;

/// <summary>
/// Finds every turn that plays as many dice as can be played, one for each position that can come of it. If no die can, that is the
/// turn without steps. It is used again and again, as thinking ahead takes thousands of lists.
/// </summary>
public sealed class TurnList
{
    private const int Slots = 1024;

    /// <summary>For each position found, its number behind that of the search; the place follows from its hash.</summary>
    private readonly long[] found = new long[Slots];
    private long search;

    private WholeTurn[] turns = new WholeTurn[64];
    private int count, mostSteps, diceCount;
    private bool canRepeat;

    public ReadOnlySpan<WholeTurn> Turns => turns.AsSpan(0, count);

    /// <param name="dice">Those still to be played, a double as four.</param>
    public ReadOnlySpan<WholeTurn> Fill(in Position position, ReadOnlySpan<int> dice)
    {
        (count, mostSteps, diceCount) = (0, 0, dice.Length);
        search++;
        canRepeat = dice.Length == 2 && dice[0] != dice[1];
        Walk(position, dice, Side.Bar, steps: 0, made: 0);
        if (canRepeat) Walk(position, [dice[1], dice[0]], Side.Bar, steps: 0, made: 0);
        return Turns;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Walk(in Position now, ReadOnlySpan<int> left, int farthest, uint steps, int made)
    {
        var hasMoved = false;
        if (!left.IsEmpty)
        {
            var die = left[0];
            for (var held = now.Own.Held & (uint.MaxValue >> (31 - farthest)); held != 0;)
            {
                var from = System.Numerics.BitOperations.Log2(held);
                held ^= 1u << from;
                if (!now.CanPlay(from, die)) continue;
                hasMoved = true;

                // Equal dice give the same in any order, so they are only tried from back to front.
                var next = left.Length > 1 && left[1] == die ? from : Side.Bar;
                Walk(now.After(from, die), left[1..], next, WholeTurn.AddStep(steps, made, from, die), made + 1);
            }
        }
        if (!hasMoved) Keep(now, steps, made);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Keep(in Position result, uint steps, int made)
    {
        // The turn that wins has no use for the dice that are left.
        var played = result.Own.Rearmost < 0 ? diceCount : made;
        if (played < mostSteps) return;
        if (played > mostSteps)
        {
            (mostSteps, count) = (played, 0);
            search++;
        }
        if (canRepeat && IsKnown(result)) return;
        if (count == turns.Length) Array.Resize(ref turns, 2 * count);
        turns[count++] = new(result, steps);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool IsKnown(in Position result)
    {
        for (var slot = result.GetHashCode() & (Slots - 1); ; slot = (slot + 1) & (Slots - 1))
        {
            if (found[slot] >> 32 != search)
            {
                found[slot] = (search << 32) | (uint)count;
                return false;
            }
            if (turns[(int)found[slot]].Result.Equals(result)) return true;
        }
    }
}
