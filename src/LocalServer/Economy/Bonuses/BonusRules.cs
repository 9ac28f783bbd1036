/*
 * Holds the amounts, waits and limits of the bonuses, read from bonuses.json and tested by Check.
 * AtLevel turns a base bonus into the one for a player's level.
 */
using DataMainServer.CollectablesService;

namespace LocalServer;

[DataFile("bonuses.json")]
public sealed record BonusRules(
    double GrowthPerLevel,
    int HourlyMinutes,
    Bonus[] HourlyStages,
    bool HourlyHasWheel,
    double HourlyMostMultiplier,
    Bonus[] WelcomeDays,
    int WelcomeHour,
    long AdvertCoins,
    int AdvertsPerDay,
    int FreeRewardHours,
    Bonus FreeReward) : IChecked
{
    private const int Week = 7;

    /// <summary>
    /// Coins grow in a straight line from level 1, while charges and collection stay as they are.
    /// With a GrowthPerLevel of 0.1, 1000 coins become 1400 at level 5. Round takes an exact half
    /// to the even number.
    /// </summary>
    public Bonus AtLevel(Bonus bonus, int level) =>
        bonus with { Coins = (long)Math.Round(bonus.Coins * (1 + (GrowthPerLevel * (level - 1)))) };

    public void Check(DataCheck check)
    {
        check.That(GrowthPerLevel >= 0 && AdvertCoins >= 0 && AdvertsPerDay >= 0, "amounts", "none can be below zero");
        // FreeRewards divides by the period made from FreeRewardHours, so 0 would make it fail.
        check.That(HourlyMinutes > 0 && FreeRewardHours > 0, "waits", "a bonus takes some time");
        check.That(HourlyStages.Length > 0, nameof(HourlyStages), "there must be one");
        check.That(HourlyMostMultiplier >= 1, nameof(HourlyMostMultiplier), "it is 1 at least");
        check.That(WelcomeDays.Length == Week, nameof(WelcomeDays), $"there are {Week}");
        check.That(WelcomeHour is >= 0 and < 24, nameof(WelcomeHour), "it is an hour of the day");
    }
}

/// <param name="Collection">A common item of it comes along. Only welcome gifts have one.</param>
public sealed record Bonus(long Coins, int Charges = 0, string? Collection = null) : IChecked
{
    public void Check(DataCheck check)
    {
        check.That(Coins >= 0 && Charges >= 0, "amounts", "none can be below zero");
        // Null passes, as a bonus needs no item.
        check.That(
            Collection is null || ItemCatalogue.CollectionIds.Contains(Collection), nameof(Collection), "there is no such collection");
    }
}
