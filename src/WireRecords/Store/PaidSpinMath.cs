namespace WireRecords;

/// <summary>The client finds the slot by its sum, so both sides must round alike, down to the last coin.</summary>
public static class PaidSpinMath
{
    public const float BlackFridayFactor = 1.2f;

    public static float Factor(int tier, bool isBlackFriday) => tier != 0 && isBlackFriday ? BlackFridayFactor : 1;

    public static double Multiplier(int ofTier, float factor) => (double)ofTier * factor;

    public static long Coins(long baseCoins, float multiplier) => (long)((double)multiplier * baseCoins);
}
