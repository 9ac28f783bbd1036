namespace WireRecords;

/// <summary>Both sides reckon with this, so that the server pays exactly what a dialog has shown.</summary>
public static class PurchaseExtrasMath
{
    public const float HighestMultiplier = 10;

    /// <param name="extraCoinsMultiplier">The added share: 0.5 is half as many again.</param>
    public static long MultiplyCoins(long coins, double extraCoinsMultiplier) =>
        (long)((Math.Clamp(extraCoinsMultiplier, 0, HighestMultiplier) + 1) * coins);
}
