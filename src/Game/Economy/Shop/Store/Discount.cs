namespace Game;

/// <summary>How much better a deal is, as a fraction. Prices end in 99 cents, so what is nearly round is shown as round.</summary>
public static class Discount
{
    private const float Near = 0.02f;

    private static readonly float[] RoundValues =
        [0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f, 1, 1.2f, 1.4f, 1.5f, 1.6f, 1.8f, 2];

    /// <summary>How much more the same money buys than with the smallest pack; -1 where that can't be said.</summary>
    public static float CalculateDiscount(decimal lowestPrice, long lowestAmount, decimal offerPrice, long offerAmount) =>
        lowestAmount == 0 || lowestPrice == 0 || offerPrice == 0
            ? -1 : (float)((offerAmount / offerPrice / (lowestAmount / lowestPrice)) - 1);

    /// <summary>How much of the old price is saved; null where that is nothing, or all.</summary>
    public static float? Saving(decimal oldPrice, decimal newPrice) =>
        oldPrice != 0 && 1 - (newPrice / oldPrice) is >= 0.001m and < 1 and var saved ? (float)saved : null;

    public static float RoundDiscountPercentage(float value) => RoundToValues(value, RoundValues);

    public static float RoundToValues(float value, float[] values, float distance = Near) =>
        values.Aggregate(value, (rounded, round) => MathF.Abs(rounded - round) <= distance ? round : rounded);
}
