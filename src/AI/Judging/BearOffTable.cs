namespace BackgammonAI;

/// <summary>
/// How many turns a side needs to bear off all its checkers when they are home and nobody can disturb them. That is reckoned
/// exactly, for each of the 54,264 ways in which up to fifteen checkers can stand.
/// </summary>
public sealed class BearOffTable
{
    private static readonly Lazy<BearOffTable> shared = new(() => new BearOffTable());

    /// <summary>Hardly a side ever needs more.</summary>
    private const int MostTurns = 24;

    private const int Dice = 6;

    /// <summary>Before the first position with a checker more on a point, by the point and the checkers not yet placed.</summary>
    private readonly int[,] ways = new int[Side.HomePoints + 1, Side.CheckersAtStart + 1];

    /// <summary>For each position, the chance of needing more than so many turns.</summary>
    private readonly float[] unfinished;

    /// <summary>For each position, the turns that it needs on average, and how far they spread, squared.</summary>
    private readonly (float Average, float Spread)[] lengths;

    private BearOffTable()
    {
        for (var points = 0; points <= Side.HomePoints; points++)
            for (var checkers = 0; checkers <= Side.CheckersAtStart; checkers++)
                ways[points, checkers] = points == 0 || checkers == 0 ? 1 : ways[points - 1, checkers] + ways[points, checkers - 1];
        unfinished = new float[ways[Side.HomePoints, Side.CheckersAtStart] * MostTurns];
        lengths = new (float, float)[unfinished.Length / MostTurns];
        Reckon();
    }

    /// <summary>Reckoned when it is first asked for, which takes a quarter of a second.</summary>
    public static BearOffTable Shared => shared.Value;

    /// <summary>The chance to need more than a number of turns, for each number from 0 to one that hardly any side ever reaches.</summary>
    public ReadOnlySpan<float> TurnsNeeded(in Side side) => Unfinished(NumberOf(side));

    /// <summary>What the side that is to roll may expect when both are home and have passed each other.</summary>
    public Chances Judge(in Position position)
    {
        var own = TurnsNeeded(position.Own);
        var other = TurnsNeeded(position.Other);
        var (win, winGammon, loseGammon) = (0f, 0f, 0f);

        // How likely it is that a side has yet to bear off its first checker. One roll in a row without one is rare, two are more so.
        var (ownWaits, otherWaits) = (ChanceToBearOffNone(position.Own), ChanceToBearOffNone(position.Other));
        var (ownHasNone, otherHasNone) = (ownWaits, position.Other.Checkers == Side.CheckersAtStart ? 1f : 0);
        for (var turn = 1; turn < MostTurns; turn++)
        {
            var finishes = own[turn - 1] - own[turn];
            win += finishes * other[turn - 1];
            winGammon += finishes * otherHasNone;
            loseGammon += (other[turn - 1] - other[turn]) * ownHasNone;
            ownHasNone *= ownWaits;
            otherHasNone *= otherWaits;
        }
        return new(win, winGammon, 0, loseGammon, 0);
    }

    /// <summary>That is zero for a side that has begun, and for nearly all others.</summary>
    private static float ChanceToBearOffNone(in Side side)
    {
        if (side.Checkers < Side.CheckersAtStart) return 0;
        var none = 0;
        for (var one = 1; one <= Dice; one++)
            for (var other = 1; other <= Dice; other++)
                if (!CanBearOff(side, one, other))
                    none++;
        return none / 36f;
    }

    private static bool CanBearOff(in Side side, int one, int other)
    {
        var highest = Math.Max(one, other);
        if (highest > side.Rearmost || side[one - 1] > 0 || side[other - 1] > 0) return true;
        for (var pips = one + other; pips <= (one == other ? 4 * one : one + other); pips += one)
            if (pips <= Side.HomePoints && side[pips - 1] > 0)
                return true;
        return false;
    }

    /// <summary>The turns that a side needs on average to bear off all when it is home, and how far they spread, squared.</summary>
    public (float Average, float Spread) LengthFor(in Side side) => lengths[NumberOf(side)];

    private Span<float> Unfinished(int number) => unfinished.AsSpan(number * MostTurns, MostTurns);

    /// <summary>The positions are in order of their highest point, then of the next, so every move leads to a lower number.</summary>
    private int NumberOf(in Side side)
    {
        var (number, left) = (0, Side.CheckersAtStart);
        for (var point = Side.HomePoints - 1; point >= 0; left -= side[point--])
            for (var fewer = 0; fewer < side[point]; fewer++)
                number += ways[point, left - fewer];
        return number;
    }

    private void Reckon()
    {
        // The best that can be reached with some dice of one number, and how long that takes on average.
        var best = new int[lengths.Length, Dice + 1, 4];
        var side = new Side();
        var moves = new int[Dice + 1][];
        for (var number = 0; number < lengths.Length; number++, Advance(ref side))
        {
            if (number == 0) continue;
            var turns = Unfinished(number);
            turns[0] = 1;
            for (var die = 1; die <= Dice; die++)
            {
                moves[die] = FindMoves(side, die);
                for (var more = 0; more < 4; more++) best[number, die, more] = FindBest(moves[die], die, more);
                Add(best[number, die, 3], 1, turns);
                for (var low = 1; low < die; low++)
                {
                    var (highFirst, lowFirst) = (FindBest(moves[die], low, 1), FindBest(moves[low], die, 1));
                    Add(lengths[highFirst].Average < lengths[lowFirst].Average ? highFirst : lowFirst, 2, turns);
                }
            }
            var (average, square) = (0f, 0f);
            for (var turn = 0; turn < turns.Length; turn++)
            {
                average += turns[turn];
                square += ((2 * turn) + 1) * turns[turn];
            }
            lengths[number] = (average, square - (average * average));
        }

        // After a first move, the rest of the dice; where nothing is left, the game is won.
        int FindBest(int[] moves, int die, int more)
        {
            var least = moves[0];
            for (var i = 0; i < moves.Length; i++)
            {
                var result = more == 0 || moves[i] == 0 ? moves[i] : best[moves[i], die, more - 1];
                if (i == 0 || lengths[result].Average < lengths[least].Average) least = result;
            }
            return least;
        }

        void Add(int result, int ways, Span<float> turns)
        {
            var later = Unfinished(result);
            for (var turn = 1; turn < MostTurns; turn++) turns[turn] += ways / 36f * later[turn - 1];
        }
    }

    private int[] FindMoves(in Side side, int die)
    {
        Span<int> after = stackalloc int[Side.HomePoints];
        var count = 0;
        for (var point = side.Rearmost; point >= 0; point--)
        {
            if (side[point] == 0 || (point + 1 < die && point != side.Rearmost)) continue;
            var moved = side;
            moved[point]--;
            if (point >= die) moved[point - die]++;
            after[count++] = NumberOf(moved);
        }
        return after[..count].ToArray();
    }

    /// <summary>The position with the next number: one checker more on the ace point while there are any, else on the next point.</summary>
    private static void Advance(ref Side side)
    {
        var checkers = side.Checkers;
        for (var point = 0; ; point++)
        {
            if (checkers < Side.CheckersAtStart)
            {
                side[point]++;
                return;
            }
            checkers -= side[point];
            side[point] = 0;
            if (point == Side.HomePoints - 1) return;
        }
    }
}
