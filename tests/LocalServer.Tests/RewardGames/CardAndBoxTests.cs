/*
 * Checks scratch cards and lucky boxes: what a ticket pays, how tickets are earned or bought, and
 * whether a paid one is worth its price. Give puts tickets straight into the ledger, so that the
 * tests of the prizes don't depend on purchases. The others get theirs from an event or from the
 * store. Where the prizes are random, the tests open many and compare the sum with the player's
 * coins, which start at zero for this purpose.
 */
using DataMainServer.GameEvents;
using DataMainServer.InAppPurchase;
using DataMainServer.LuckyBoxService;
using DataMainServer.ScratchCardService;
using Cards = DataMainServer.ScratchCardService;

namespace LocalServer.Tests;

public sealed class CardAndBoxTests : IDisposable
{
    /// <summary>
    /// Tiers count from 0, so they run to 6.
    /// </summary>
    private const int Tiers = 7;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_card_bears_its_prize_three_times_and_nothing_else_more_than_twice()
    {
        var ann = server.NewPlayer(coins: 0);
        var info = ann.SignIn().ScratchCardInfo!.TiersInfo!;
        long paid = 0;
        for (int tier = 0; tier < Tiers; tier++)
        {
            Give(ann, TicketKind.ScratchCard, tier, 30);
            for (int i = 0; i < 30; i++)
            {
                var card = ann.Call<ClaimScratchCardRes>(new ClaimScratchCardReq { Tier = tier });
                var squares = card.CardContent!.RewardsInSquares!.CountBy(square => square.Coins).ToDictionary();
                Assert.Equal(9, squares.Values.Sum());
                // Exactly one amount may appear more than twice; it has to appear three times and
                // be the one paid. The other six squares therefore need at least three different
                // amounts.
                Assert.Equal(new(card.EarnedReward!.Coins, 3), Assert.Single(squares, sum => sum.Value > 2));
                // Each amount on the card, winning or not, must be a base prize times the factor
                // of the tier.
                Assert.Subset(info.BaseRewardsList!.Select(prize => prize.Coins * info.PriceStepsForTiers![tier].Multiplier).ToHashSet(),
                    squares.Keys.ToHashSet());
                paid += card.EarnedReward.Coins;
            }
            // Thirty tickets were given and thirty used, so one more claim has to fail.
            Assert.True(ann.IsRefused(new ClaimScratchCardReq { Tier = tier }));
        }
        Assert.Equal(paid, server.Get<Accounts>().Get(ann.Id).Coins);
    }

    [Fact]
    public void Each_event_has_one_free_card_which_outlasts_it()
    {
        var ann = server.NewPlayer(level: 12);
        Assert.Equal(0, AskForFreeCard());
        server.Begin(GameEventId.SCRATCH_CARD);
        // The second request is answered but adds no further ticket for the same event.
        Assert.Equal([1, 1], [AskForFreeCard(), AskForFreeCard()]);
        server.Skip(TimeSpan.FromDays(10));
        ann.SignIn();
        // The event is over, yet the unused ticket stays. The next event adds its own to it, which
        // makes 2.
        Assert.Equal(1, AskForFreeCard());
        server.Begin(GameEventId.SCRATCH_CARD);
        Assert.Equal(2, AskForFreeCard());

        int AskForFreeCard() =>
            ann.Call<Cards.ClaimTier0TicketRes>(new Cards.ClaimTier0TicketReq()).UserScratchCardInfo!.TiersToTicketCountMap![0];
    }

    [Fact]
    public void Only_one_ticket_of_the_tier_that_was_paid_for_is_sold()
    {
        var ann = server.NewPlayer();
        const string twoDollars = "backgammon.personalized.tier2";
        // This product pays for one ticket of tier 1, for a card or for a box. The wishes miss
        // that by tier, by number, by coins on top, by a second tier or by asking for both kinds.
        PersonalizedIapRewards[] notForSale =
        [
            new() { ScratchCardTierToTickets = new() { [6] = 1 } }, new() { ScratchCardTierToTickets = new() { [1] = 2 } },
            new() { ScratchCardTierToTickets = new() { [0] = 1 } }, new() { ScratchCardTierToTickets = new() { [1] = 1 }, Coins = 5 },
            new() { LuckyBoxTierToTickets = new() { [2] = 1 } }, new() { LuckyBoxTierToTickets = new() { [1] = 1, [6] = 1 } },
            new() { LuckyBoxTierToTickets = new() { [1] = 1 }, ScratchCardTierToTickets = new() { [1] = 1 } },
        ];
        Assert.All(notForSale, wish => Assert.Equal(ProcessPurchaseResult.INVALID_DATA, ann.Buy(twoDollars, rewards: wish).Result));

        ann.Buy(twoDollars, rewards: new() { ScratchCardTierToTickets = new() { [1] = 1 } });
        ann.Buy(twoDollars, rewards: new() { LuckyBoxTierToTickets = new() { [1] = 1 } });
        // A count of 1 also shows that none of the refused wishes left a ticket behind.
        Assert.Equal(1, Assert.Single(ann.Take<ScratchCardTicketsEarnedEvt>()).UserScratchCardInfo!.TiersToTicketCountMap![1]);
        Assert.Equal(1, Assert.Single(ann.Take<LuckyBoxTicketsEarnedEvt>()).UserLuckyBoxInfo!.TiersToTicketCountMap![1]);
    }

    [Fact]
    public void A_box_pays_within_its_range_with_the_clovers_share_and_a_jackpot_that_only_luck_brings()
    {
        const int boxes = 1500;
        var ann = server.NewPlayer(coins: 0);
        var tier = ann.SignIn().LuckyBoxInfo!.TiersInfo![2];
        // As many tickets as boxes, so the last claim of the test has to be refused.
        Give(ann, TicketKind.LuckyBox, 2, boxes);
        // ToList opens the boxes once. Without it each later check would run the claims again.
        // Each request also asks for a forced jackpot, which the server must ignore.
        var rewards = Enumerable.Range(0, boxes).Select(i => ann.Call<ClaimLuckyBoxRes>(
            new ClaimLuckyBoxReq { Tier = 2, FoundClover = i % 2 == 0, DEBUG_ForceJackpot = true }).Reward!).ToList();

        Assert.All(rewards, (reward, i) =>
        {
            Assert.InRange(reward.BaseCoins, tier.MinCoins, tier.MaxCoins);
            // Each second request reports a clover, which adds half of the base coins; the others
            // must get nothing for it.
            Assert.Equal(i % 2 == 0 ? reward.BaseCoins / 2 : 0, reward.CloverExtraCoins);
        });
        // Between 5 and 28 jackpots in 1500 boxes are about 0.3 to 1.9 percent. The range leaves
        // room for chance but not for a jackpot in each box, as the requests want it.
        Assert.InRange(rewards.Count(reward => reward.JackpotExtraCoins == tier.JackpotCoins), 5, 28);
        Assert.Equal(
            rewards.Sum(reward => reward.BaseCoins + reward.CloverExtraCoins + reward.JackpotExtraCoins),
            server.Get<Accounts>().Get(ann.Id).Coins);
        Assert.True(ann.IsRefused(new ClaimLuckyBoxReq { Tier = 2 }));
    }

    [Fact]
    public void On_average_nothing_paid_brings_less_than_the_coin_pack_of_its_price()
    {
        var (cards, store) = (server.Get<ScratchCardRules>(), server.Get<Store>());
        // The mean prize of a card by weight, before the factor of its tier.
        double card = cards.Prizes.Sum(prize => prize.Coins * prize.Weight) / cards.Prizes.Sum(prize => prize.Weight);
        var packs = Enumerable.Range(1, 6).Select(size => store.Find($"coinpack{size}")!).ToList();
        // For a box the middle of its range is taken, without clover or jackpot, so the comparison
        // leaves out what these add.
        var offers = cards.PaidTiers.Select(tier => (tier.Product, Mean: card * tier.Multiplier))
            .Concat(server.Get<LuckyBoxRules>().Tiers.Select(tier => (tier.Product, Mean: (tier.LeastCoins + tier.MostCoins) / 2.0)));

        Assert.All(offers, offer =>
        {
            var price = store.Find(offer.Product)!.Price;
            // The first pack that costs at least as much is taken, which needs the packs to rise
            // in price with their size. Its coins are scaled down to the offer: at half the price
            // of the pack, half its coins are enough.
            var pack = packs.First(pack => pack.Price >= price);
            Assert.True(offer.Mean >= pack.Coins * (double)(price / pack.Price));
        });
    }

    private void Give(TestPlayer player, TicketKind kind, int tier, int count) =>
        server.Do<Ledger>(ledger => ledger.GiveTickets(player.Id, new Ticket(kind, tier), count));
}
