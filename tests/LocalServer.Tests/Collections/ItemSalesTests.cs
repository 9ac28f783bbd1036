/*
 * Checks that the shop sells items, sets, packs and charges only on the terms it offers, whatever
 * the client asks for. Each test sends a purchase through Buy, with the wanted rewards or a die
 * declared beforehand, and compares the result with what the player then owns or is told.
 */
using DataMainServer.CollectablesService;
using DataMainServer.InAppPurchase;
using static DataMainServer.InAppPurchase.ProcessPurchaseResult;

namespace LocalServer.Tests;

public sealed class ItemSalesTests : IDisposable
{
    /// <summary>
    /// The price tier is appended as a number, so a product and its wanted rewards can be paired at
    /// will, even wrongly.
    /// </summary>
    private const string Tier = "backgammon.personalized.tier";

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Die 7 sells at tier 10 but not at tier 1. Unknown ids and collections must be refused as
    /// invalid data, not fail otherwise.
    /// </summary>
    [Theory]
    [InlineData("Dice", 7, 10, true)]
    [InlineData("Dice", 7, 1, false)]
    [InlineData("Emotes", 16, 1, true)]
    [InlineData("Boards", 2, 1, false)]
    [InlineData("Dice", 999, 1, false)]
    [InlineData("Hats", 1, 1, false)]
    public void An_item_is_sold_at_the_price_of_its_tier_and_only_once(string collectionId, int itemId, int tier, bool isSold)
    {
        var ann = server.NewPlayer();
        var wanted = new PersonalizedIapRewards
        {
            SpecificItemFromCollection = new() { CollectionId = collectionId, CollectableId = itemId },
        };
        Assert.Equal(isSold ? SUCCESS_NEW_PURCHASE : INVALID_DATA, ann.Buy(Tier + tier, wanted).Result);
        Assert.Equal(isSold, server.Get<Collectables>().Owns(ann.Id, collectionId, itemId));
        // The second order fails in all cases: what was refused stays refused, and what was sold
        // is owned by now.
        Assert.Equal(INVALID_DATA, ann.Buy(Tier + tier, wanted).Result);
    }

    [Theory]
    [InlineData("Dice", 3, 10, 0, true)]
    [InlineData("Dice", 3, 5, 0, false)]
    [InlineData("Dice", 3, 10, 1000, false)]
    [InlineData("Dice", 0, 10, 0, false)]
    [InlineData("Emotes", 1, 10, 0, false)]
    public void A_set_is_sold_only_as_it_is_offered(string collectionId, int setId, int tier, long coinsOnTop, bool isSold)
    {
        var ann = server.NewPlayer();
        ann.Buy(Tier + tier, new() { Coins = coinsOnTop, AllItemsFromSet = new() { CollectionId = collectionId, SetId = setId } });
        Assert.Equal(isSold ? 8 : 0, server.Get<Collectables>().Collected(ann.Id, collectionId).Count);
        // The list pattern holds for exactly one event with this reason, so a refused set must
        // push nothing and a sold one must not push item by item.
        Assert.Equal(isSold, ann.Take<CollectionModifiedEvt>() is [{ CollectionModifiedReason: CollectionModifiedReason.IAP_UNLOCK_SET }]);
    }

    /// <summary>
    /// A die that doesn't fit makes the whole purchase of starterlevelboost2 fail, while
    /// starterlevelboost3 is sold and simply brings no die.
    /// </summary>
    [Theory]
    [InlineData("starterlevelboost2", 7, SUCCESS_NEW_PURCHASE, true)]
    [InlineData("starterlevelboost2", 2, INVALID_DATA, false)]
    [InlineData("starterlevelboost3", 7, SUCCESS_NEW_PURCHASE, false)]
    public void A_declared_die_must_fit_the_pack(string productId, int diceId, ProcessPurchaseResult result, bool isGiven)
    {
        var ann = server.NewPlayer();
        ann.Call<DeclareDiceRes>(new DeclareDiceReq { DiceId = diceId });
        Assert.Equal((result, isGiven), (ann.Buy(productId).Result, server.Get<Collectables>().Owns(ann.Id, "Dice", diceId)));
    }

    /// <summary>
    /// The order matters: 200 charges at this price need the first-offer mark, the mark works once,
    /// and 100 remain on sale without it.
    /// </summary>
    [Fact]
    public void Charges_are_doubled_once_and_only_for_who_says_so()
    {
        var ann = server.NewPlayer();
        (int Charges, bool IsFirst, ProcessPurchaseResult Result)[] orders =
            [(200, false, INVALID_DATA), (200, true, SUCCESS_NEW_PURCHASE), (200, true, INVALID_DATA), (100, false, SUCCESS_NEW_PURCHASE)];
        foreach (var (charges, isFirst, result) in orders)
            Assert.Equal(result, ann.Buy(Tier + 2, new() { Charges = charges, MarkChargesInitialOfferUsed = isFirst }).Result);
        Assert.True(ann.SignIn().AuthFeatureStructs!.InitialChargesOffer!.OfferPurchased);
    }
}
