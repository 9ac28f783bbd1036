/*
 * Checks the events that open a room of their own, Blitz and VIP: their special offers, their
 * rankings and their tickers of winners. Begin starts an occurrence and Skip or Run carries it on
 * or past its end. The offers are checked through purchases and through the state pushed to the
 * player, the room through games finished in it. Much of this must start afresh with the next
 * occurrence, so several tests begin the same event twice.
 */
using DataMainServer.BlitzEvent;
using DataMainServer.EventBroadcast;
using DataMainServer.GameEvents;
using DataMainServer.Giftboxes;
using DataMainServer.InAppPurchase;
using DataMainServer.Leaderboards;
using DataMainServer.User;
using static DataMainServer.InAppPurchase.ProcessPurchaseResult;

namespace LocalServer.Tests;

public sealed class EventRoomTests : IDisposable
{
    private const string Tier = "backgammon.personalized.tier2", Piggy = "piggybreak1";

    private static readonly PersonalizedIapRewards
        Charges = new() { Charges = 500 }, Giftboxes = new() { Giftboxes = new() { [GiftboxType.NORMAL_TIER2] = 2 } };

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Blitz_sells_its_offers_one_after_the_other_each_once_and_all_anew_next_time()
    {
        var ann = server.NewPlayer(level: 10);
        Assert.Null(ann.Snapshot.AuthFeatureStructs!.BlitzEventAuthInfo);
        Assert.Equal((INVALID_DATA, INVALID_DATA), (ann.Buy(Tier, rewards: Charges).Result, BreakPiggy(0.15).Result));

        server.Begin(GameEventId.BLITZ_GAME);
        Assert.Equal(OfferToShow.Charges, Pushed());
        // Only the offer being shown can be bought. The other two are refused while the charges
        // are still on show, though both are sold later in this test.
        Assert.Equal((INVALID_DATA, INVALID_DATA), (ann.Buy(Tier, rewards: Giftboxes).Result, BreakPiggy(0.15).Result));
        Assert.Equal(SUCCESS_NEW_PURCHASE, ann.Buy(Tier, rewards: Charges).Result);
        Assert.Equal(INVALID_DATA, ann.Buy(Tier, rewards: Charges).Result);
        Assert.Equal(OfferToShow.Giftbox, Report(OfferToShow.Charges));

        // Its report is lost.
        Assert.Equal(SUCCESS_NEW_PURCHASE, ann.Buy(Tier, rewards: Giftboxes).Result);
        Assert.Equal(OfferToShow.Piggy, ann.SignIn().AuthFeatureStructs!.BlitzEventAuthInfo!.OfferToShow);
        Assert.Equal(INVALID_DATA, BreakPiggy(0.16).Result);
        // The expected amount is worked out first, from the snapshot of the sign-in above, and the
        // break follows. The extra is 15 per cent and needs no earlier break while this offer
        // runs.
        Assert.Equal(ann.Snapshot.PiggyBankInfo!.PiggyBankTotalCoins * 115 / 100, BreakPiggy(0.15).PurchasedPiggyBankCoinAmount);
        Assert.Equal(OfferToShow.None, Report(OfferToShow.Piggy));

        server.Skip(TimeSpan.FromDays(4));
        Assert.Equal(OfferToShow.None, Pushed());
        server.Begin(GameEventId.BLITZ_GAME);
        Assert.Equal(OfferToShow.Charges, Pushed());

        OfferToShow Pushed() => ann.Take<AuthStructModifiedEvt>().Single().AuthFeatureStructs!.BlitzEventAuthInfo!.OfferToShow;

        OfferToShow Report(OfferToShow offer) =>
            ann.Call<MarkOfferAsUsedRes>(new MarkOfferAsUsedReq { OfferToShow = offer }).NewAuthInfo!.OfferToShow;

        ProcessPurchaseRes BreakPiggy(double extra) => ann.Buy(Piggy, extra: new() { ExtraPiggyMultiplier = extra });
    }

    /// <summary>In seconds, from the event's end and from the order.</summary>
    [Theory]
    [InlineData(100, 105, true), InlineData(86_400, 86_405, true), InlineData(300, 0, true)]
    [InlineData(3600, 0, false), InlineData(3600, 60, false), InlineData(1_300_000, 1_300_005, false)]
    public void What_was_bought_while_its_event_ran_is_delivered_once_when_it_arrives_after_the_end(int late, int age, bool isDelivered)
    {
        var ann = server.NewPlayer(level: 20, coins: 0);
        server.Begin(GameEventId.VIP_MIRVENS, TimeSpan.FromHours(1));
        server.Skip(TimeSpan.FromSeconds(3600 + late));
        // The orders are sent when the assertion reads this sequence, not here. Reading it twice
        // would buy again and change the results. The second round of three proves that each offer
        // is delivered once.
        var results = Enumerable.Range(0, 2).SelectMany(_ => new[] { Buy(Piggy, extra: 0.15), Buy(Tier, Giftboxes), Buy(Tier, Charges) });
        var first = isDelivered ? SUCCESS_NEW_PURCHASE : INVALID_DATA;
        Assert.Equal([first, first, first, INVALID_DATA, INVALID_DATA, INVALID_DATA], results);

        ProcessPurchaseResult Buy(string product, PersonalizedIapRewards? rewards = null, double extra = 0) =>
            ann.Buy(product, rewards, new() { ExtraPiggyMultiplier = extra }, TimeSpan.FromSeconds(age)).Result;
    }

    [Theory]
    [InlineData(GameEventId.BLITZ_GAME, LeaderboardId.BLITZ_GAME_COINS, "BroadcastChannelBlitzWinner", "room3-blitz", 500)]
    [InlineData(GameEventId.VIP_MIRVENS, LeaderboardId.VIP_MIRVENS_COINS, "BroadcastChannelVipWinner", "vip", 50_000)]
    public void An_event_opens_its_room_with_a_full_ranking_and_ticker_that_count_only_its_own_wins(
        GameEventId kind, LeaderboardId board, string channel, string room, long stake)
    {
        var ann = server.NewPlayer(level: 20, coins: 500_000);
        Assert.False(IsLetIn());
        server.Begin(kind);
        Assert.True(IsLetIn());
        // Six entries are there as soon as the event opens, before she has played, so the ticker
        // does not start empty.
        Assert.Equal(6, ann.Call<SubscribeRes>(new SubscribeReq { Channel = channel, GetLastItemCount = 6 }).LastEvents!.Count);

        // Two games are won but only the one in the event's room counts: one ticker message and a
        // score of one stake.
        server.FinishGame(ann.Id, wins: true, room: room);
        server.FinishGame(ann.Id, wins: true);
        Assert.Single(ann.Take<BroadcastEventEvt>());
        Assert.Equal(stake, OwnScore());
        var ranking = ann.Call<GetLeaderboardsRes>(new GetLeaderboardsReq { Id = board, TopCount = 10 });
        Assert.Equal((true, null), (ranking.Scores!.Count >= 10, ranking.Rewards));

        server.Skip(TimeSpan.FromDays(2));
        // The score can still be read two days later and is back at 0 in the next occurrence.
        Assert.Equal(stake, OwnScore());
        server.Skip(TimeSpan.FromDays(2));
        server.Begin(kind);
        Assert.Equal(0, OwnScore());

        bool IsLetIn() => server.Get<Rooms>().LetIn(ann.Account, server.Get<Rooms>().Find(room)!);

        double OwnScore() => ann.Call<GetSelfRankRes>(new GetSelfRankReq { Id = board }).SelfScore;
    }

    [Fact]
    public void An_events_ticker_moves_while_somebody_follows_it_and_its_ranking_grows_no_faster_for_that()
    {
        using var town = new TestServer(lively: true);
        var ann = town.NewPlayer();
        town.Begin(GameEventId.VIP_MIRVENS);
        double atFirst = Ranked();
        ann.Call<SubscribeRes>(new SubscribeReq { Channel = "BroadcastChannelVipWinner", GetLastItemCount = 6 });
        town.Run(TimeSpan.FromHours(2));
        // Following for two hours brings 300 to 500 messages, about three or four a minute.
        Assert.InRange(ann.Take<BroadcastEventEvt>().Count, 300, 500);
        // Growth is measured in stakes of 50,000. It must stay between 5 and 60, far below the
        // number of messages, so the entries made for a follower cannot all be added to the
        // ranking.
        Assert.InRange((Ranked() - atFirst) / 50_000, 5, 60);

        // The winnings table holds an event's ranking under the negative number of its leaderboard
        // in the day column. The sum covers all players in it.
        double Ranked() => town.Get<Database>().One<long>($"SELECT sum(coins) FROM winnings WHERE day = {-(int)LeaderboardId.VIP_MIRVENS_COINS}");
    }
}
