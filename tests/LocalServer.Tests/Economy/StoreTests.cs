/*
 * Checks the store: which orders are accepted, what they deliver, and that an order number is paid
 * for once. Declare tells the server what a personalized product contains, Order sends a purchase
 * under a chosen number, and Buy is the short way when the number does not matter. Tests make
 * their own server here because they need different modes, such as staging or lively. Refusals are
 * checked against the balance and purchase count as well as the result.
 */
using System.Text.Json.Nodes;
using DataMainServer.GameEvents;
using DataMainServer.InAppPurchase;
using DataMainServer.PersistentNotifications;
using WireRecords;
using static DataMainServer.InAppPurchase.ProcessPurchaseResult;

namespace LocalServer.Tests;

public sealed class StoreTests
{
    private const string Tier5 = "backgammon.personalized.tier5";

    /// <summary>
    /// A new object on each read, so a test that changes its bundle cannot affect another.
    /// </summary>
    private static PersonalizedIapRewards Bundle => new() { Coins = 50_000, Charges = 200 };

    [Fact]
    public void A_transaction_is_delivered_once_and_moves_its_buyer_into_a_higher_segment()
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(coins: 0);
        Assert.Equal("offer02", ann.Snapshot.IAPPricingSegmentData!.OfferPricingSegmentData!.ProductId);
        Assert.Equal(120_000, ann.Order(new("coinpack3", "one")).PurchasedCoinAmount);
        server.Restart();
        // The number "one" decides, not the product: a larger pack under the same number delivers
        // nothing. The restart in between proves that processed numbers are stored and not just
        // held in memory.
        Assert.Equal(SUCCESS_ALREADY_PROCESSED, ann.Order(new("coinpack6", "one")).Result);

        var snapshot = ann.SignIn();
        Assert.Equal((120_000, 1, 1), (ann.Coins, snapshot.TotalIAPCount, snapshot.UserIAPInfo!.PurchaseCounts!["coinpack3"]));
        Assert.Equal("offer1", snapshot.IAPPricingSegmentData!.OfferPricingSegmentData!.ProductId);
    }

    [Fact]
    public void A_pending_transaction_keeps_the_declaration_that_it_first_came_with()
    {
        using var server = new TestServer(staging: true);
        var ann = server.NewPlayer(coins: 0);
        ann.Declare(Bundle);
        Assert.Equal(PURCHASE_PENDING, ann.Order(new(Tier5, "one") { IsHeldBack = true }).Result);
        Assert.Equal((0, 0), (ann.Coins, ann.SignIn().TotalIAPCount));

        // The second declaration arrives while the order is still pending. Completing the order
        // must pay the 50,000 declared first, otherwise contents could be raised after the
        // purchase was made.
        ann.Declare(new PersonalizedIapRewards { Coins = 9_000_000 });
        Assert.Equal(SUCCESS_NEW_PURCHASE, ann.Order(new(Tier5, "one")).Result);
        Assert.Equal(50_000, ann.Coins);
    }

    [Fact]
    public void What_no_feature_sells_is_refused()
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(coins: 0);
        // One good purchase comes first, so that the refusals below cannot be explained by the
        // product or the bundle being unknown. It also sets the balance and the count that must be
        // unchanged at the end.
        Assert.Equal(SUCCESS_NEW_PURCHASE, ann.Buy(Tier5, Bundle).Result);
        // Each entry breaks one rule: no bundle, a bundle under another tier, tickets added to a
        // known bundle, a product that is not sold, an extra on the wrong product, an extra that
        // is not a number, and unreadable data.
        ProcessPurchaseRes[] answers =
        [
            ann.Buy(Tier5),
            ann.Buy("backgammon.personalized.tier1", Bundle),
            ann.Buy(Tier5, new() { Coins = 50_000, Charges = 200, LuckyBoxTierToTickets = new() { [6] = 1 } }),
            ann.Buy("backgammon.gift.coinpack1"),
            ann.Buy("nothing"),
            ann.Buy("coinpack1", extra: new() { ExtraPiggyMultiplier = 0.15 }),
            ann.Buy("offer1", extra: new() { ExtraCoinsMultiplier = double.NaN }),
            ann.Order(new("offer1", "garbled", [0xFF, 0xFF, 0xFF])),
        ];
        Assert.All(answers, static answer => Assert.Equal(INVALID_DATA, answer.Result));
        // A wrong token and a broken body are turned away with an HTTP status, while the orders
        // above get a normal answer that carries INVALID_DATA.
        Assert.Equal(401, server.Post(new("coinpack1", "stranger") { Token = "wrong" }).Status);
        Assert.Equal(400, server.Web(PurchaseOrder.Route, "POST", "{"u8.ToArray()).Status);
        Assert.Equal((50_000, 1), (ann.Coins, ann.SignIn().TotalIAPCount));
    }

    /// <summary>
    /// What counts is the day of purchase, which is day minus daysOnTheWay. Day 6 with 5 days on
    /// the way was bought on day 1, while the offer ran, and is paid; with 7 it was bought before
    /// the offer began. Day 40 with 39 also dates from day 1 but arrives too late. An extra that
    /// does not fit refuses the whole purchase, so 0 is paid and not the plain price.
    /// </summary>
    [Theory]
    [InlineData("offer1", 0.2f, 1, 0, 144_000), InlineData("offer1", 0.21f, 1, 0, 0)]
    [InlineData("coinpack3", 0.2f, 1, 0, 0), InlineData("offer1", 0.2f, 4, 0, 0)]
    [InlineData("offer1", 0.2f, 6, 5, 144_000), InlineData("offer1", 0.2f, 6, 7, 0), InlineData("offer1", 0.2f, 40, 39, 0)]
    public void Extra_coins_are_bounded_by_the_offer_that_ran_when_they_were_bought(
        string product, float multiplier, int day, int daysOnTheWay, long paid)
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(level: 5, coins: 0);
        server.Begin(GameEventId.IAPOFFER_WEBIMAGE_V1);
        server.Skip(TimeSpan.FromDays(day));
        ann.Buy(product, extra: new() { ExtraCoinsMultiplier = multiplier }, age: TimeSpan.FromDays(daysOnTheWay));
        Assert.Equal(paid, ann.Coins);
    }

    /// <summary>
    /// From level 3 to 20 there are 17 levels gained, each with its own notification. A player at
    /// 25 is above the target: the answer is 0, the level stays, and nothing is announced.
    /// </summary>
    [Theory]
    [InlineData(3, 20, 17), InlineData(25, 0, 0)]
    public void A_boost_leaves_the_notification_of_every_level_and_lowers_nobody(int level, int boostedTo, int levelUps)
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(level);
        Assert.Equal(boostedTo, ann.Buy("starterlevelboost2").UserLevelBoostedTo);
        Assert.Equal(Math.Max(level, 20), ann.Account.Level);
        Assert.Equal(
            levelUps, server.Get<Notifications>().Of(ann.Id).Count(static news => news.Type == PersistentNotificationType.LeveledUp));
    }

    [Fact]
    public void The_calendar_brings_every_offer_with_its_picture_and_never_more_than_two_at_once()
    {
        using var server = new TestServer(lively: true);
        var calendar = server.Get<EventCalendar>();
        HashSet<GameEventId> seen = [];
        for (int day = 0; day < 28; day++)
        {
            var running = calendar.RunningAt(server.Now.AddDays(day));
            var offers = running.FindAll(
                static one => one.Event is GameEventId.PIGGY_SECRET_PRIZE || $"{one.Event}".StartsWith("IAPOFFER"));
            Assert.InRange(offers.Count, 0, 2);
            // The filter also records: Add returns true only the first time, so each offer's
            // picture is fetched once, and the count after the loop relies on this loop having run
            // through. An offer without extra data is read as an empty object and has no picture
            // to fetch.
            foreach (var offer in offers.Where(offer => seen.Add(offer.Event)))
            {
                if ((string?)JsonNode.Parse(offer.Extra ?? "{}")!["imageUrl"] is { } picture)
                    Assert.Equal(200, server.Web(picture).Status);
            }
        }
        Assert.Equal(5, seen.Count);
        Assert.DoesNotContain(GameEventId.IAPOFFER_PURCHASEREMOVEADS_V1, seen);
    }
}
