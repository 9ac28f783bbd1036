/*
 * Checks the events in which players collect items and claim rewards by stage. Items normally come
 * from Earn, which needs a finished game behind it, while Add puts points in directly so that a
 * test can reach a limit or a stage at once. Claim then asks for a stage, and what is not claimed
 * is handed over when the event ends. The player starts with 50,000 coins, the base of the
 * balances below.
 */
using DataMainServer.BattlePassService;
using DataMainServer.CollectForRewardsEvent;
using DataMainServer.GameEvents;
using static DataMainServer.GameEvents.GameEventId;
using ClaimRewardReq = DataMainServer.CollectForRewardsEvent.ClaimRewardReq;
using ClaimRewardRes = DataMainServer.CollectForRewardsEvent.ClaimRewardRes;

namespace LocalServer.Tests;

public sealed class CollectingEventTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer ann;

    public CollectingEventTests() => ann = server.NewPlayer(level: 12, coins: 50_000);

    public void Dispose() => server.Dispose();

    [Fact]
    public void An_item_needs_a_win_of_this_occurrence_that_it_has_not_had()
    {
        // This win comes before the events begin and must not count for them. The first Earn below
        // is refused although she has won a game.
        server.FinishGame(ann.Id);
        server.Run(1);
        server.Begin(CHRISTMAS_CANDYCANE_COLLECTION);
        server.Begin(HYPERGAMMON);
        server.FinishGame(ann.Id, wins: false);
        Assert.Equal(EarnItemResult.DAILY_LIMIT_REACHED, Earn(CHRISTMAS_CANDYCANE_COLLECTION).Result);

        server.FinishGame(ann.Id);
        // The request asks for 50 points but a win is worth one item, and it is then used up for
        // this event. The game was not played in a hypergammon room, so the other event gets
        // nothing from it.
        Assert.Equal(1, Earn(CHRISTMAS_CANDYCANE_COLLECTION, points: 50).UserState!.TotalCollectedItems);
        Assert.Equal(1, Earn(CHRISTMAS_CANDYCANE_COLLECTION).UserState!.TotalCollectedItems);
        Assert.Equal(0, Earn(HYPERGAMMON).UserState!.TotalCollectedItems);

        // One win in the hypergammon room serves both events, because each keeps its own record of
        // the wins it has used.
        server.FinishGame(ann.Id, room: "room0-hypergammon");
        Assert.Equal(1, Earn(HYPERGAMMON).UserState!.TotalCollectedItems);
        Assert.Equal(2, Earn(CHRISTMAS_CANDYCANE_COLLECTION).UserState!.TotalCollectedItems);
    }

    [Fact]
    public void Points_are_bounded_by_the_rolls_that_were_made()
    {
        server.Begin(DICE_MADNESS_COLLECTION);
        Assert.Equal(0, Earn(DICE_MADNESS_COLLECTION, 500).UserState!.TotalCollectedItems);
        server.FinishGame(ann.Id, wins: false);
        Assert.Equal(0, Earn(DICE_MADNESS_COLLECTION, -5).UserState!.TotalCollectedItems);
        // One finished game allows 36 points at most here, even if it was lost. Before a game the
        // bound is 0, and a negative request neither lowers the total nor uses up what the game
        // allows.
        Assert.Equal(36, Earn(DICE_MADNESS_COLLECTION, int.MaxValue).UserState!.TotalCollectedItems);
    }

    [Fact]
    public void The_day_has_its_limit_and_the_next_occurrence_starts_from_nothing()
    {
        server.Begin(CHRISTMAS_CANDYCANE_COLLECTION);
        // Twenty points fill the day, so even a real win earns nothing more until the next day.
        // The points added directly count towards that limit too.
        Add(CHRISTMAS_CANDYCANE_COLLECTION, 20);
        server.FinishGame(ann.Id);
        Assert.Equal(EarnItemResult.DAILY_LIMIT_REACHED, Earn(CHRISTMAS_CANDYCANE_COLLECTION).Result);

        server.Skip(TimeSpan.FromDays(1));
        server.FinishGame(ann.Id);
        var state = Earn(CHRISTMAS_CANDYCANE_COLLECTION).UserState!;
        Assert.Equal((21, 1), (state.TotalCollectedItems, state.DailyCollectedItems));

        server.Skip(TimeSpan.FromDays(20));
        server.Begin(CHRISTMAS_CANDYCANE_COLLECTION);
        var late = Claim(CHRISTMAS_CANDYCANE_COLLECTION, stage: 0);
        Assert.Equal((false, 0), (late.ClaimSucceeded, late.UserState!.TotalCollectedItems));
    }

    [Fact]
    public void A_tier_is_paid_once_when_it_is_reached_and_from_the_servers_table()
    {
        // With 1500 points only stage 1 is both reached and real: -1 and 6 are out of range, 2 is
        // not reached, and the second try for 1 finds it paid. The claim asks for 1,000,000 coins,
        // yet the balance grows by 500.
        server.Begin(DICE_MADNESS_COLLECTION);
        Add(DICE_MADNESS_COLLECTION, 1500);
        Assert.Equal(
            [false, false, false, true, false],
            new[] { -1, 6, 2, 1, 1 }.Select(stage => Claim(DICE_MADNESS_COLLECTION, stage).ClaimSucceeded).ToList());
        Assert.Equal(50_500, ann.Coins);
    }

    [Fact]
    public void Hypergammon_pays_a_giftbox_for_every_ten_wins()
    {
        server.Begin(HYPERGAMMON);
        // Stages 0 and 1 need 10 and 20 wins. Stage 2 would need 30, so 29 is the closest count
        // that must still be refused.
        Add(HYPERGAMMON, 29);
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(stage => Claim(HYPERGAMMON, stage).ClaimSucceeded).ToList());
        Assert.Equal(2, server.Get<Ledger>().TicketsOf(ann.Id, TicketKind.Giftbox)[1]);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void What_was_reached_and_not_taken_is_handed_over_once_when_the_event_ends(bool isServerOff)
    {
        server.Begin(CHRISTMAS_CANDYCANE_COLLECTION, TimeSpan.FromDays(6));
        for (int day = 0; day < 5; day++)
        {
            Add(CHRISTMAS_CANDYCANE_COLLECTION, 20);
            server.Skip(TimeSpan.FromDays(1));
        }
        // One stage is claimed by hand for 2,000 coins, which must not be paid again at the end.
        // The remaining four bring 16,000 and are listed in a single notification.
        Claim(CHRISTMAS_CANDYCANE_COLLECTION, stage: 1);
        Assert.Equal(52_000, ann.Coins);
        // The event ends within these two days, with the server either running or down. Both ways
        // must lead to the same balance, and the further restart must not hand anything over
        // again.
        if (isServerOff) server.Restart(TimeSpan.FromDays(2));
        else server.Skip(TimeSpan.FromDays(2));
        Assert.Equal(68_000, ann.Coins);
        Assert.True(server.Get<Ledger>().TrophiesOf(ann.Id).ContainsKey("ring_christmas"));
        var news = Assert.Single(server.Get<Notifications>().Of(ann.Id));
        Assert.Equal(4, Records.Read<UncollectedRewardsNotification>(news.Data!).Uncollected!.Count);
        server.Restart();
        Assert.Equal(68_000, ann.Coins);
    }

    private void Add(GameEventId kind, int points) => server.Do((CollectingEvents events) => events.Add(ann.Id, kind, points));

    private EarnItemsRes Earn(GameEventId kind, int points = 1) =>
        ann.Call<EarnItemsRes>(new EarnItemsReq { GameEvent = kind, Points = points });

    private ClaimRewardRes Claim(GameEventId kind, int stage) =>
        ann.Call<ClaimRewardRes>(new ClaimRewardReq { GameEvent = kind, RewardStage = stage, RewardCoinAmount = 1_000_000 });
}
