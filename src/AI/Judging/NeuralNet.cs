using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace BackgammonAI;

/// <summary>
/// Turns a description of a position into the chances of the side that is to roll. One hidden layer; its size is a multiple of
/// what the processor reckons at once.
/// </summary>
public sealed class NeuralNet(int hidden)
{
    private static int BlockSize => 8 * Vector<float>.Count;

    /// <summary>What each input adds to the hidden units, and what they begin with.</summary>
    private readonly float[] first = new float[(PositionInputs.Count + 1) * hidden];

    /// <summary>What each hidden unit adds to the outputs, and what those begin with.</summary>
    private readonly float[] second = new float[Chances.Count * (hidden + 1)];

    /// <summary>All that it has learned, in the order in which it is kept in a file.</summary>
    public IEnumerable<float[]> Weights => [first, second];

    [SkipLocalsInit]
    public Chances Judge(in PositionInputs inputs)
    {
        Span<float> units = stackalloc float[hidden];
        return Judge(inputs, units);
    }

    /// <summary>Moves the judgement towards what it should have been. Several threads may do so at once.</summary>
    [SkipLocalsInit]
    public void Learn(in PositionInputs inputs, in Chances target, float rate)
    {
        Span<float> units = stackalloc float[hidden], blame = stackalloc float[hidden];
        var judged = Judge(inputs, units);
        blame.Clear();
        LearnOutput(0, target.Win - judged.Win, units, blame);
        LearnOutput(1, target.WinGammon - judged.WinGammon, units, blame);
        LearnOutput(2, target.WinBackgammon - judged.WinBackgammon, units, blame);
        LearnOutput(3, target.LoseGammon - judged.LoseGammon, units, blame);
        LearnOutput(4, target.LoseBackgammon - judged.LoseBackgammon, units, blame);

        var unit = AsVectors(units);
        var blames = AsVectors(blame);
        for (var i = 0; i < blames.Length; i++) blames[i] *= unit[i] * (Vector<float>.One - unit[i]) * rate;
        for (var i = 0; i < inputs.Length; i++) Add(blame, inputs.Values[i], RowOf(inputs.Places[i]));
        Add(blame, 1, RowOf(PositionInputs.Count));

        void LearnOutput(int output, float error, Span<float> units, Span<float> blame)
        {
            var weights = second.AsSpan(output * (hidden + 1), hidden + 1);
            Add(weights[..^1], error, blame);
            Add(units, rate * error, weights[..^1]);
            weights[^1] += rate * error;
        }
    }

    private static void Add(ReadOnlySpan<float> values, float times, Span<float> to)
    {
        ref var source = ref Unsafe.As<float, Vector<float>>(ref MemoryMarshal.GetReference(values));
        var target = AsVectors(to);
        var factor = new Vector<float>(times);
        for (var i = 0; i < target.Length; i++) target[i] = Vector.FusedMultiplyAdd(Unsafe.Add(ref source, i), factor, target[i]);
    }

    private static Span<Vector<float>> AsVectors(Span<float> values) => MemoryMarshal.Cast<float, Vector<float>>(values);

    /// <summary>
    /// 1 / (1 + e^-x), to the fifth digit. The runtime's own power is more exact, and would take most of the time of thinking.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector<float> Squash(Vector<float> x)
    {
        var power = Vector.Min(Vector.Max(x * -1.44269504f, new Vector<float>(-100)), new Vector<float>(100));
        var whole = Vector.Floor(power);
        var part = power - whole;

        // 2^part for a part between 0 and 1.
        var fraction = Vector.FusedMultiplyAdd(part, new Vector<float>(0.0018775767f), new Vector<float>(0.0089893397f));
        fraction = Vector.FusedMultiplyAdd(fraction, part, new Vector<float>(0.055826318f));
        fraction = Vector.FusedMultiplyAdd(fraction, part, new Vector<float>(0.24015361f));
        fraction = Vector.FusedMultiplyAdd(fraction, part, new Vector<float>(0.69315308f));
        fraction = Vector.FusedMultiplyAdd(fraction, part, new Vector<float>(0.99999994f));
        var scale = Vector.AsVectorSingle(Vector.ShiftLeft(Vector.ConvertToInt32(whole) + new Vector<int>(127), 23));
        return Vector<float>.One / Vector.FusedMultiplyAdd(fraction, scale, Vector<float>.One);
    }

    private Span<float> RowOf(int input) => first.AsSpan(input * hidden, hidden);

    [SkipLocalsInit, MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private Chances Judge(in PositionInputs inputs, Span<float> units)
    {
        for (var from = 0; from < hidden; from += BlockSize) SumBlock(inputs, from, units.Slice(from, BlockSize));
        foreach (ref var unit in AsVectors(units)) unit = Squash(unit);

        Span<float> outputs = stackalloc float[Math.Max(Vector<float>.Count, 2 * Vector<float>.Count)];
        for (var output = 0; output < Chances.Count; output++) outputs[output] = SumOf(output, units);
        foreach (ref var output in AsVectors(outputs)) output = Squash(output);
        return new(outputs[0], outputs[1], outputs[2], outputs[3], outputs[4]);
    }

    /// <summary>So many hidden units at once stay in the processor while it runs through the inputs.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void SumBlock(in PositionInputs inputs, int from, Span<float> units)
    {
        ref var weights = ref Unsafe.As<float, Vector<float>>(ref first[from]);
        ref var row = ref Row(ref weights, PositionInputs.Count);
        var (a, b, c, d) = (row, Unsafe.Add(ref row, 1), Unsafe.Add(ref row, 2), Unsafe.Add(ref row, 3));
        var (e, f, g, h) = (Unsafe.Add(ref row, 4), Unsafe.Add(ref row, 5), Unsafe.Add(ref row, 6), Unsafe.Add(ref row, 7));
        var places = inputs.Places[..inputs.Length];
        for (var i = 0; i < places.Length; i++)
        {
            row = ref Row(ref weights, places[i]);
            var value = new Vector<float>(inputs.Values[i]);
            a = Vector.FusedMultiplyAdd(row, value, a);
            b = Vector.FusedMultiplyAdd(Unsafe.Add(ref row, 1), value, b);
            c = Vector.FusedMultiplyAdd(Unsafe.Add(ref row, 2), value, c);
            d = Vector.FusedMultiplyAdd(Unsafe.Add(ref row, 3), value, d);
            e = Vector.FusedMultiplyAdd(Unsafe.Add(ref row, 4), value, e);
            f = Vector.FusedMultiplyAdd(Unsafe.Add(ref row, 5), value, f);
            g = Vector.FusedMultiplyAdd(Unsafe.Add(ref row, 6), value, g);
            h = Vector.FusedMultiplyAdd(Unsafe.Add(ref row, 7), value, h);
        }
        var sums = AsVectors(units);
        (sums[0], sums[1], sums[2], sums[3], sums[4], sums[5], sums[6], sums[7]) = (a, b, c, d, e, f, g, h);
    }

    private ref Vector<float> Row(ref Vector<float> weights, int input) => ref Unsafe.Add(ref weights, input * (hidden / Vector<float>.Count));

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private float SumOf(int output, Span<float> units)
    {
        var weights = second.AsSpan(output * (hidden + 1), hidden + 1);
        var weight = MemoryMarshal.Cast<float, Vector<float>>(weights[..^1]);
        var unit = AsVectors(units);
        var sum = Vector<float>.Zero;
        for (var i = 0; i < unit.Length; i++) sum = Vector.FusedMultiplyAdd(weight[i], unit[i], sum);
        return Vector.Sum(sum) + weights[^1];
    }
}
