/*
 * Holds the jackpot's chance, the clover's share and the coin ranges of the lucky boxes, and
 * checks them against the store's products.
 */
namespace LocalServer;

[DataFile("lucky-boxes.json")]
public sealed record LuckyBoxRules(double JackpotChance, int CloverBonusPercent, LuckyBoxPrizes[] Tiers) : IChecked
{
    /// <summary>Sums are multiples of this, so that the clover's share is whole.</summary>
    public const int CoinStep = 100;

    public void Check(DataCheck check)
    {
        check.That(JackpotChance is > 0 and < 1, nameof(JackpotChance), "it lies between 0 and 1");
        check.That(CloverBonusPercent > 0, nameof(CloverBonusPercent), "the clover must be worth finding");
        check.That(Tiers.Length > 0, nameof(Tiers), "there is one at least");
        var products = check.Files.Read<ProductList>("store.json");
        foreach (var (product, least, most, jackpot) in Tiers)
        {
            // LuckyBoxes draws whole steps between the two ends, so an end that is no multiple
            // would be rounded down. With steps of 100, a share of 15 percent comes out whole:
            // 1300 gives 195.
            check.That(least > 0 && least <= most && least % CoinStep == 0 && most % CoinStep == 0 && jackpot > 0, product,
                $"it needs a jackpot, and a range of multiples of {CoinStep}");
            check.That(products.Find(product) is { IsPersonalized: true }, product, "it must be a personalised tier of the store");
        }
    }
}

public sealed record LuckyBoxPrizes(string Product, int LeastCoins, int MostCoins, int Jackpot);
