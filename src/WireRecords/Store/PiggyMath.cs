namespace WireRecords;

/// <summary>What a dialog promises of a piggy and the server pays: both reckon here, so they can't differ by a coin.</summary>
public static class PiggyMath
{
    public const long MostPremiumCoins = 10_000_000, MostCoinsToDouble = 1_000_000, LeastPremiumCoins = 100_000;

    public static readonly TimeSpan PremiumOfferTime = TimeSpan.FromHours(24);

    public static long WithExtra(long coins, double extra) => (long)((1 + extra) * coins);

    /// <summary>What the first premium piggy holds, after a break that paid so much.</summary>
    public static long PremiumCoins(long paid, long least = LeastPremiumCoins) =>
        Math.Max(least, paid < MostCoinsToDouble ? 2 * paid : Math.Clamp(paid, 2 * MostCoinsToDouble, MostPremiumCoins));
}
