/*
 * Checks the wheel in its three forms: the spin that ends the hourly bonus, the free spin for a
 * ticket, and the paid spin of a bought tier. Each test spins through the calls of a player and
 * compares the prize in the answer with the coins that arrived. The paid spins are also followed
 * into the public feed and into the state of the Spinsanity events. A last test compares the mean
 * prize with the price and needs no player.
 */
using DataMainServer.EventBroadcast;
using DataMainServer.GameEvents;
using DataMainServer.HourlyBonus;
using DataMainServer.SpinTheWheelService;

namespace LocalServer.Tests;

public sealed class WheelTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void The_last_stage_of_the_hourly_bonus_is_one_spin_and_then_it_starts_over()
    {
        var ann = server.NewPlayer();
        for (int stage = 0; stage < 4; stage++)
        {
            server.Skip(TimeSpan.FromHours(1));
            // An hour has passed, but the wheel belongs to the last stage only, so in the four
            // stages before it the ordinary bonus has to be claimed.
            Assert.Equal(ClaimBonusResult.NOT_READY_YET, SpinHourly().Result);
            ann.Call<ClaimBonusRes>(new ClaimBonusReq());
        }
        // The last stage is reached, but its hour hasn't passed yet. The early attempt must not be
        // recorded as a claim.
        var early = SpinHourly();
        Assert.Equal((ClaimBonusResult.NOT_READY_YET, false), (early.Result, early.SpinTheWheelUserInfo!.FreeWheelState!.DidEverClaim));

        server.Skip(TimeSpan.FromHours(1));
        long before = ann.Coins;
        var (spin, again) = (SpinHourly(), SpinHourly());
        Assert.Equal((ClaimBonusResult.SUCCESS, ClaimBonusResult.NOT_READY_YET), (spin.Result, again.Result));
        // The coins rise by one doubled prize, so the second spin paid nothing.
        Assert.Equal((2 * spin.ChosenBaseRewardCoins, before + spin.ClaimedRewardCoins), (spin.ClaimedRewardCoins, ann.Coins));
        Assert.Equal((0, true), (spin.BonusInfo!.CurrentStage, spin.SpinTheWheelUserInfo!.FreeWheelState!.DidEverClaim));

        ClaimFinalSpinTheWheelRes SpinHourly() =>
            ann.Call<ClaimFinalSpinTheWheelRes>(new ClaimFinalSpinTheWheelReq { RewardMultiplier = 2 });
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    [InlineData(1000, 2)]
    [InlineData(double.NaN, 1)]
    public void A_free_spin_takes_a_ticket_and_pays_once_or_twice(double wanted, int times)
    {
        var ann = server.NewPlayer(coins: 0);
        server.Do<Ledger>(ledger => ledger.Give(ann.Id, new Prize { Spins = 1 }, default));
        Assert.Equal(1, ann.SignIn().SpinTheWheelBaseSpinTickets);
        var spin = ann.Call<ClaimWheelRes>(new ClaimFreeWheelReq { EarningsMultiplier = wanted });
        // The only ticket went with the first spin.
        Assert.True(ann.IsRefused(new ClaimFreeWheelReq()));
        Assert.Equal(times * spin.ChosedBaseReward!.Coins, ann.Coins);
    }

    [Fact]
    public void A_bought_spin_is_of_its_products_tier_and_is_spun_once_for_all_to_see()
    {
        var ann = server.NewPlayer(coins: 0);
        var bought = ann.Buy("deluxespinticket3").ExtraInfo!.UserWheelInfoAfterPurchase!;
        // Products count from 1 and tiers from 0, so the third product gives a ticket of tier 2.
        // The answer names the tickets in two places, which have to agree.
        Assert.Equal(new() { [2] = 1 }, bought.TiersToTicketCountMap);
        Assert.Equal(bought.TiersToTicketCountMap, bought.PaidWheelState!.TiersToTicketCountMap);
        Assert.All([-1, 0, 6], tier => Assert.True(ann.IsRefused(new ClaimPaidWheelReq { Tier = tier })));

        var spin = ann.Call<ClaimWheelRes>(new ClaimPaidWheelReq { Tier = 2, EarningsMultiplier = 1.2f });
        Assert.True(ann.IsRefused(new ClaimPaidWheelReq { Tier = 2 }));
        // The prize is paid six times: 1.2 from the request and a factor of 5 besides. As 1.2f
        // isn't exactly 1.2, this also catches a coin gained or lost in rounding.
        Assert.Equal((6 * spin.ChosedBaseReward!.Coins, 2), (ann.Coins, spin.UserWheelInfo!.PaidWheelState!.LastClaimedTier));

        var feed = ann.Call<GetEventsRes>(new GetEventsReq { Channel = "wheelRewardClaimed", GetLastItemCount = 12 }).LastEvents!;
        // The feed is full although only one spin was made here, so ann's must be found among
        // others.
        Assert.Equal(12, feed.Count);
        Assert.Contains(
            feed.Select(Records.Read<WheelRewardClaimedEvt>), news => news.UserRep!.UserId == ann.Id && news.RewardCoins == ann.Coins);
    }

    [Theory]
    [InlineData(GameEventId.SPINSANITY_CAPPED, true)]
    [InlineData(GameEventId.SPINSANITY, false)]
    public void Only_the_capped_event_remembers_the_highest_tier(GameEventId kind, bool isNamed)
    {
        var ann = server.NewPlayer(level: 10);
        server.Begin(kind);
        // The higher tier comes first. The other way round, the highest tier couldn't be told from
        // the last one.
        foreach (int tier in (int[])[1, 0])
        {
            ann.Buy($"deluxespinticket{tier + 1}");
            ann.Call<ClaimWheelRes>(new ClaimPaidWheelReq { Tier = tier });
        }
        var snapshot = ann.SignIn();
        var state = snapshot.SpinTheWheelFullInfo!.UserWheelInfo!.SpinsanityState!;
        Assert.Equal(isNamed, snapshot.GameEventsInfo!.ActiveEvents!.Exists(running => running.Guid == state.LastKnownSpinsanityEventId));
        // Without the cap the state stays at 0 and names no running event, although a spin of tier
        // 1 was made.
        Assert.Equal(isNamed ? 1 : 0, state.HighestClaimedPaidTier);
    }

    [Fact]
    public void On_average_no_spin_brings_less_than_the_coin_pack_of_its_price()
    {
        var (rules, products) = (server.Get<WheelRules>(), server.Get<ProductList>());
        double average = rules.PaidPrizes.Sum(prize => prize.Coins * prize.Weight) / rules.PaidPrizes.Sum(prize => prize.Weight);
        // Each tier is compared with the one coin pack of exactly its price. Single throws if
        // there is no such pack or more than one, so a change of prices can fail here too.
        Assert.All(rules.Tiers, tier => Assert.True(average * tier.Multiplier >= products.Products
            .Single(pack => pack.Id.StartsWith("coinpack", StringComparison.Ordinal) && pack.Price == products.Find(tier.Product)!.Price)
                .Coins));
    }
}
