namespace LocalServer;

/// <param name="Prizes">Of the free card.</param>
/// <param name="PaidTiers">From tier 1 on.</param>
[DataFile("scratch-cards.json")]
public sealed record ScratchCardRules(WeightedPrize[] Prizes, ScratchCardTier[] PaidTiers) : IChecked
{
    /// <summary>One to win, and three to fill six squares by twos.</summary>
    private const int FewestPrizes = 4;

    /// <summary>From the free one on.</summary>
    public ScratchCardTier[] Tiers => [new("", Multiplier: 1), .. PaidTiers];

    public void Check(DataCheck check)
    {
        check.That(Prizes.Length >= FewestPrizes, nameof(Prizes), $"a card needs {FewestPrizes} different sums");
        check.Distinct(Prizes, prize => prize.Coins, "the sum");
        var products = check.Files.Read<ProductList>("store.json");
        foreach (var tier in PaidTiers)
        {
            check.That(tier.Multiplier >= 1, tier.Product, "its multiplier is 1 at least");
            check.That(products.Find(tier.Product) is { IsPersonalized: true }, tier.Product,
                "it must be a personalised tier of the store");
        }
    }
}

public sealed record ScratchCardTier(string Product, int Multiplier);
