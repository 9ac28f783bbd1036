using System.Numerics;
using System.Runtime.CompilerServices;

namespace BackgammonAI;

/// <summary>
/// A position as a net sees it, from the side that is to roll: only the inputs that aren't zero, with their places. Most tell how many
/// checkers stand where. While the sides still meet, some tell what a player would reckon: shots, walls, and who is kept in.
/// </summary>
public ref struct PositionInputs
{
    private const int UnitsOfPoint = 4, UnitsOfSide = ((Side.Bar + 1) * UnitsOfPoint) + 3, ReckonedOfSide = 9;

    public const int Count = 2 * (UnitsOfSide + ReckonedOfSide);

    /// <summary>The most that can't be zero at once: three for each checker's point, and all the others.</summary>
    public const int Most = 2 * ((3 * Side.CheckersAtStart) + 3 + ReckonedOfSide);

    public readonly Span<int> Places;
    public readonly Span<float> Values;

    public PositionInputs(in Position position, Span<int> places, Span<float> values)
    {
        Places = places;
        Values = values;
        Describe(position.Own, 0);
        Describe(position.Other, UnitsOfSide);
        if (!position.HasContact)
        {
            // The longer the way, the more the dice even out a lead.
            var (own, other) = (position.Own.Pips, position.Other.Pips);
            Put(2 * UnitsOfSide, (other - own) / MathF.Sqrt(own + other));
            return;
        }
        Reckon(position.Own, position.Other, 2 * UnitsOfSide);
        Reckon(position.Other, position.Own, (2 * UnitsOfSide) + ReckonedOfSide);
    }

    public int Length { get; private set; }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Describe(in Side side, int place)
    {
        var (checkers, pips) = (0, 0);
        for (var held = side.Held; held != 0; held &= held - 1)
        {
            var point = BitOperations.TrailingZeroCount(held);
            int count = side[point];
            checkers += count;
            pips += count * (point + 1);
            var unit = place + (point * UnitsOfPoint);
            Put(count == 1 ? unit : unit + 1, 1);
            if (count > 2) Put(unit + 2, 1);
            if (count > 3) Put(unit + 3, (count - 3) / 2f);
        }
        place += UnitsOfSide - 3;
        Put(place, pips / 100f);
        if (checkers == Side.CheckersAtStart) return;
        Put(place + 1, 1);
        Put(place + 2, (Side.CheckersAtStart - checkers) / 7f);
    }

    /// <summary>What one side's points and blots mean for the other's checkers that have yet to pass them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Reckon(in Side side, in Side other, int place)
    {
        var shots = new Shots(side, other);
        var rearmost = Position.Mirror(other.Rearmost);
        var wall = shots.LongestWallBefore(rearmost);
        var closed = side.ClosedPoints / (float)Side.HomePoints;
        var (chance, loss) = shots.CountHits();
        Put(place, shots.Blocked(rearmost));
        Put(place + 1, shots.Blocked(Position.Mirror(Side.Bar)));
        Put(place + 8, shots.CountHeldIn(other) / 3);
        Put(place + 2, wall / 4f);
        if (wall > 3) Put(place + 3, (wall - 3) / 2f);
        if (other[Side.Bar] > 0) Put(place + 4, closed * closed * 2);
        if (chance == 0) return;
        Put(place + 5, chance * 2);
        Put(place + 6, loss / 6);
        Put(place + 7, chance * other.ClosedPoints / 2);
    }

    private void Put(int place, float value)
    {
        Places[Length] = place;
        Values[Length++] = value;
    }
}
