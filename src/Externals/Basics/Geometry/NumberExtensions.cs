namespace Externals;

public static class IntExtensions
{
    /// <summary>The lower bound is looked at first: crossed bounds lead from below it to the lower, from above it to the upper.</summary>
    public static int Clamp(this int value, int minInclusive, int maxInclusive) =>
        value < minInclusive ? minInclusive : Math.Min(value, maxInclusive);
}

public static class FloatExtensions
{
    /// <summary>From one range to the same place in another, also beyond their ends.</summary>
    public static float Remap(this float value, float fromRangeMin, float fromRangeMax, float toRangeMin, float toRangeMax) =>
        ((value - fromRangeMin) / (fromRangeMax - fromRangeMin) * (toRangeMax - toRangeMin)) + toRangeMin;

    /// <inheritdoc cref="Remap(float, float, float, float, float)"/>
    public static double Remap(this double value, double fromRangeMin, double fromRangeMax, double toRangeMin, double toRangeMax) =>
        ((value - fromRangeMin) / (fromRangeMax - fromRangeMin) * (toRangeMax - toRangeMin)) + toRangeMin;

    /// <summary>Like Remap; an empty source range leads to the end of the other.</summary>
    public static float RemapDivBy0Safe(this float value, float fromRangeMin, float fromRangeMax, float toRangeMin, float toRangeMax) =>
        fromRangeMax - fromRangeMin == 0 ? toRangeMax : value.Remap(fromRangeMin, fromRangeMax, toRangeMin, toRangeMax);

    /// <summary>Where a value lies between two others: 0 at the first, 1 at the second, also beyond them.</summary>
    public static float InverseLerpUnclamped(float a, float b, float value) => a == b ? 0 : (float)(((double)value - a) / ((double)b - a));
}
