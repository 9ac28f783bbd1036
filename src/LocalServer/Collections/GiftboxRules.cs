using DataMainServer.CollectablesService;
using DataMainServer.Giftboxes;

namespace LocalServer;

/// <param name="Boxes">From the plainest to the best.</param>
/// <param name="BegunItemWeight">An item of which the player has some cards is drawn so many times as often as another.</param>
[DataFile("giftboxes.json")]
public sealed record GiftboxRules(GiftboxContents[] Boxes, double BegunItemWeight) : IChecked
{
    private const int MostItems = 6;

    public void Check(DataCheck check)
    {
        check.That(Boxes.Length == Enum.GetValues<GiftboxType>().Length, nameof(Boxes), "there are three kinds");
        check.That(BegunItemWeight >= 1, nameof(BegunItemWeight), "it can't be below 1");
        foreach (var (index, (least, most, cards)) in Boxes.Index())
        {
            string name = $"box {index + 1}";
            check.That(least > 0 && least <= most && least % GiftboxContents.CoinStep == 0 && most % GiftboxContents.CoinStep == 0, name,
                $"its coins are a range of multiples of {GiftboxContents.CoinStep}");
            check.That(cards is [{ Chance: >= ItemCatalogue.CardsToUnlock }, _, _], name,
                "it has cards of three rarities, and enough common ones to complete a first die");
            check.That(cards.Sum(tier => tier.Items) <= MostItems, name, $"it holds at most {MostItems} items");
            check.That(cards.All(tier => tier.Chance is >= 0 and < 1 || double.IsInteger(tier.Chance) && tier.Chance > 0), name,
                "a chance of 1 or more is a whole number");
            check.That(cards.All(tier => tier.Items > 0 && tier.Chance <= tier.Items * ItemCatalogue.CardsToUnlock), name,
                "no item gets more cards than unlock it");
        }
    }
}

/// <summary>Coins from the least to the most, and cards: common, rare, legendary.</summary>
public sealed record GiftboxContents(int LeastCoins, int MostCoins, GiftboxCards[] Cards)
{
    /// <summary>Round sums look like gifts.</summary>
    public const int CoinStep = 50;

    public GiftboxTypeInfo ToInfo() => new()
    {
        CoinDropRangeStart = LeastCoins, CoinDropRangeEnd = MostCoins,
        Tier1CardChance = Cards[0].Chance, Tier2CardChance = Cards[1].Chance, Tier3CardChance = Cards[2].Chance,
    };
}

/// <param name="Chance">Below 1 that of one card; from 1 a number of cards.</param>
/// <param name="Items">To how many items they are dealt.</param>
public sealed record GiftboxCards(double Chance, int Items = 1);
