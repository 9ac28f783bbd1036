namespace LocalServer;

[DataFile("wheels.json")]
public sealed record WheelRules(WeightedPrize[] FreePrizes, WeightedPrize[] PaidPrizes, WheelTier[] Tiers) : IChecked
{
    private const int RepeatedPrizes = 5;

    public void Check(DataCheck check)
    {
        foreach (var (prizes, entry) in new[] { (FreePrizes, nameof(FreePrizes)), (PaidPrizes, nameof(PaidPrizes)) })
        {
            check.That(prizes.Length >= RepeatedPrizes, entry, $"a wheel needs {RepeatedPrizes} prizes at least");
            check.Distinct(prizes, prize => prize.Coins, "the sum");
        }
        check.That(
            Tiers is [{ Multiplier: 1 }, ..], nameof(Tiers), "the first has the multiplier 1: the client multiplies its prizes again");
        var products = check.Files.Read<ProductList>("store.json");
        foreach (var (index, tier) in Tiers.Index())
        {
            check.That(tier.Multiplier >= 1, tier.Product, "its multiplier is 1 at least");
            check.That(
                products.Find(tier.Product)?.PaidSpins.ContainsKey(index) is true, tier.Product, $"it must sell a spin of tier {index}");
        }
    }
}

public sealed record WeightedPrize(long Coins, double Weight) : IChecked
{
    public void Check(DataCheck check) => check.That(Coins > 0 && Weight > 0, "prizes", "each needs a sum and a weight");
}

public sealed record WheelTier(string Product, int Multiplier);
