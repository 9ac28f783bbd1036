using SkiaSharp;

namespace Engine;

/// <summary>Colours that change into each other from 0 to 1; their opacity may change at times of its own.</summary>
public sealed class Gradient(params (float At, SKColor Color)[] colors)
{
    public IReadOnlyList<(float At, SKColor Color)> Colors { get; } =
        colors.Length > 0 ? colors : throw new ArgumentException("A gradient needs a colour.");

    /// <summary>From 0 to 1; multiplies that of the colours.</summary>
    public IReadOnlyList<(float At, float Alpha)> Alphas { get; init; } = [];

    public static implicit operator Gradient(SKColor color) => new((0, color));

    public SKColor At(float share)
    {
        var color = ColorAt(share);
        return Alphas.Count == 0 ? color : color.WithAlpha((byte)Math.Clamp(color.Alpha * AlphaAt(share), 0, 255));
    }

    private SKColor ColorAt(float share)
    {
        int next = 0;
        while (next < Colors.Count && Colors[next].At < share) next++;
        if (next == 0) return Colors[0].Color;
        if (next == Colors.Count) return Colors[^1].Color;
        var (before, after) = (Colors[next - 1], Colors[next]);
        return Blend<SKColor>.Usual.Between(before.Color, after.Color, (share - before.At) / (after.At - before.At));
    }

    private float AlphaAt(float share)
    {
        int next = 0;
        while (next < Alphas.Count && Alphas[next].At < share) next++;
        if (next == 0) return Alphas[0].Alpha;
        if (next == Alphas.Count) return Alphas[^1].Alpha;
        var (before, after) = (Alphas[next - 1], Alphas[next]);
        return float.Lerp(before.Alpha, after.Alpha, (share - before.At) / (after.At - before.At));
    }
}

/// <summary>What particles take their colour from: a gradient, or for each particle a mixture of its own between two.</summary>
public readonly record struct ParticleColor(Gradient First, Gradient? Second = null)
{
    public static implicit operator ParticleColor(SKColor color) => new(color);

    public static implicit operator ParticleColor(Gradient gradient) => new(gradient);

    internal SKColor At(float share, float mixture) =>
        Second is null ? First.At(share) : Blend<SKColor>.Usual.Between(First.At(share), Second.At(share), mixture);
}
