/*
 * Checks the battle pass from earning points to claiming rewards, including the purchases that
 * open the paid track and the boost. Tests with FollowsCalendar let the seasons come and go with
 * the date, while the others get a pass that runs at once from Running. Earn writes progress
 * straight into the pass, past the limits that a player's own report meets. What was reached but
 * not claimed by the end of a season is expected as a notification with the leftovers.
 */
using DataMainServer.BattlePassService;
using DataMainServer.GameEvents;
using DataMainServer.InAppPurchase;
using static DataMainServer.InAppPurchase.ProcessPurchaseResult;

namespace LocalServer.Tests;

public sealed class BattlePassTests
{
    private const string Ticket = "backgammon.battlepassticket", Both = Ticket + "_withboost", Boost = "backgammon.personalized.tier5";

    [Fact]
    public void Seasons_count_from_the_first_start_and_the_pause_keeps_the_old_record()
    {
        using var server = new TestServer(options: usual => usual with { FollowsCalendar = true });
        var ann = server.NewPlayer(level: 5);
        Assert.Equal((1, 1, true), Season());
        Earn(server, ann, 200);

        server.Restart(after: TimeSpan.FromDays(27));
        // In the pause the snapshot still tells of season 1 with its level, but no active event
        // belongs to it, so a ticket can't be bought.
        Assert.Equal((1, 1, false), Season());
        Assert.Equal(1, ann.SignIn().BattlePassFullInfo!.UserInfo!.CurrentLevelInfinite);
        Assert.Equal(INVALID_DATA, ann.Buy(Ticket).Result);

        server.Restart(after: TimeSpan.FromDays(36));
        // By day 63 the third season runs. The highest played number follows it to 3, though she
        // didn't sign in during the second.
        Assert.Equal((3, 3, true), Season());
        var (snapshot, info) = (ann.SignIn(), ann.SignIn().BattlePassFullInfo!.UserInfo!);
        Assert.Equal((0, 1.0), (info.CurrentLevelInfinite, info.PointEarningMultiplier));
        // Single also makes sure that the repeated sign-ins haven't stored the leftovers of season
        // 1 more than once.
        var left = Records.Read<UncollectedRewardsNotification>(snapshot.PersistentNotifications!.Notifications!
            .Single(one => one.Type == DataMainServer.PersistentNotifications.PersistentNotificationType.UncollectedBattlePassRewards)
                .Data!);
        Assert.Equal((1, 500), (left.SeasonNumber, Assert.Single(left.Uncollected!).CoinReward!.CoinAmount));

        (int Number, int HighestPlayed, bool Runs) Season()
        {
            var told = ann.SignIn();
            var pass = told.BattlePassFullInfo!.PassInfo!;
            return (pass.SeasonNumber, told.HighestPlayedSeasonPassNumber,
                told.GameEventsInfo!.ActiveEvents!.Exists(e => e.Guid == pass.GameEventId));
        }
    }

    [Fact]
    public void A_ticket_that_was_bought_in_the_season_and_arrives_in_the_pause_brings_what_it_adds_to_the_leftovers()
    {
        using var server = new TestServer(options: usual => usual with { FollowsCalendar = true });
        var ann = server.NewPlayer(level: 5);
        Earn(server, ann, 350);
        server.Restart(after: TimeSpan.FromDays(27));
        server.Run(60);
        // 350 points reach two levels, and without a ticket each leaves its free reward.
        Assert.Equal([2], Leftovers());

        Assert.Equal(INVALID_DATA, ann.Buy(Ticket).Result);
        // The age dates the purchase back to the day before, when the season still ran, and that
        // date decides. The second ticket fails because the first already counts.
        Assert.Equal(
            [SUCCESS_NEW_PURCHASE, INVALID_DATA], new[] { Ticket, Ticket }.Select(one => ann.Buy(one, age: TimeSpan.FromDays(1)).Result).ToList());
        // The late ticket adds a second notification with the two paid rewards and leaves the free
        // ones as they were.
        Assert.Equal([2, 2], Leftovers());

        server.Skip(TimeSpan.FromDays(1));
        Assert.False(ann.SignIn().BattlePassFullInfo!.UserInfo!.DidPurchasePaidPass);

        IEnumerable<int> Leftovers() => ann.SignIn().PersistentNotifications!.Notifications!
            .Where(one => one.Type == DataMainServer.PersistentNotifications.PersistentNotificationType.UncollectedBattlePassRewards)
            .Select(one => Records.Read<UncollectedRewardsNotification>(one.Data!).Uncollected!.Count).Order();
    }

    [Fact]
    public void A_game_allows_one_report_up_to_its_worth()
    {
        using var server = Running(out var ann);
        var bob = server.NewPlayer(level: 5, coins: 5000);
        // No game has been finished yet, so there is nothing that a report could be paid for.
        Assert.Equal(0, Report(ann, 100));
        server.FinishGame(ann.Id);
        server.FinishGame(bob.Id, wins: false);
        // The win is worth 400 at most. The first report uses it up, and the repeats answer with
        // the same total, whatever they ask for.
        Assert.Equal([400, 400, 400], [Report(ann, 9999), Report(ann, 9999), Report(ann, 50)]);
        // He has borne off one checker, and then none.
        Assert.Equal([0, 10, 10], [Report(bob, -5), Report(bob, 60), Report(bob, 60)]);
        server.FindGame(bob).Resign();
        Assert.Equal(10, Report(bob, 50));

        // A game that was never reported doesn't pay for the repeat of a quest's report.
        server.Do<BattlePass>(pass => pass.Change(bob.Id, progress => (progress.UnreportedGame, progress.UnreportedQuests) = (150, 1)));
        // The first report adds its 100 to the 10 from before; the second finds nothing left to be
        // paid for.
        Assert.Equal([110, 110], [Report(bob, 100), Report(bob, 100)]);

        // Turns the answer back into a total: the points of all completed levels plus those in the
        // current one. This holds while the player is within the levels that PassRules lists.
        int Report(TestPlayer player, int points)
        {
            var info = player.Call<EarnPointsRes>(new EarnPointsReq { Points = points, AllowInfiniteLevelUps = true }).UserInfo!;
            return server.Get<PassRules>().Levels.Take(info.CurrentLevelInfinite)
                .Sum(level => level.Points) + info.PointsInCurrentLevelInfinite;
        }
    }

    [Fact]
    public void A_claim_is_checked_paid_once_and_answered_alike_when_it_comes_again()
    {
        using var server = Running(out var ann);
        Earn(server, ann, 350);
        Assert.All<(int Level, PassType Track)>(
            [(-1, PassType.FREE), (2, PassType.FREE), (0, PassType.PAID), (0, default)],
            claim => Assert.True(ann.IsRefused(new ClaimRewardReq { LevelToClaim = claim.Level, PassType = claim.Track })));

        ann.Buy(Ticket);
        Assert.Equal([1000, 1000, 5000], [Coins(0, PassType.FREE), Coins(0, PassType.FREE), Coins(1, PassType.PAID)]);
        // She began with 5000. The claims add 1000 and 5000, and the repeated one adds nothing
        // although it was answered like the first.
        Assert.Equal(5000 + 6000, ann.Coins);

        // She is given the paid reward of the first level beforehand, so the claim meets an item
        // that she owns and has to pay coins for it.
        server.Do<Ledger>(ledger => ledger.Give(ann.Id, server.Get<PassRules>().RewardOf(13, 0, isPaid: true)!, default));
        Assert.Equal(server.Get<PassRules>().CoinsForOwnedItem, Coins(0, PassType.PAID));

        long Coins(int level, PassType track) => ann
            .Call<ClaimRewardRes>(new ClaimRewardReq { LevelToClaim = level, PassType = track, WatchedAd = true })
                .ClaimedReward!.CoinReward!.CoinAmount;
    }

    [Fact]
    public void Nothing_is_sold_twice_and_only_the_boost_leads_beyond_the_track()
    {
        using var server = Running(out var ann);
        Earn(server, ann, 100_000);
        // The order matters: the boost needs a ticket first, and once she has the ticket, the
        // bundle of both is refused too.
        Assert.Equal(
            [INVALID_DATA, SUCCESS_NEW_PURCHASE, INVALID_DATA, INVALID_DATA, SUCCESS_NEW_PURCHASE, INVALID_DATA],
            new[] { Boost, Ticket, Ticket, Both, Boost, Boost }.Select(Buy).ToList());
        Assert.Equal(
            [(30, 1.0), (35, 2.0)],
            ann.Take<BattlePassPurchaseProcessedEvt>()
                .Select(push => (push.UserInfo!.CurrentLevelInfinite, push.UserInfo.PointEarningMultiplier)));
        // Beyond the track claims go in order: 31 is refused until 30 has been claimed, and 33
        // because 32 is still open.
        Assert.Equal([true, false, false, true], [IsRefused(31), IsRefused(30), IsRefused(31), IsRefused(33)]);

        // Those that nobody can ask for again aren't kept: each report of points reads and writes them all.
        Earn(server, ann, 10_000_000);
        Assert.All(Enumerable.Range(32, 200), level => Assert.False(IsRefused(level)));
        // After 231 its repeat is still answered, 230 is too old, and 232 is next. Of all these
        // claims only the last remains stored.
        Assert.Equal([false, true, false], [IsRefused(231), IsRefused(230), IsRefused(232)]);
        Assert.Single(server.Get<Shelf<PassProgress>>().Of(ann.Id).Claims);

        ProcessPurchaseResult Buy(string product) =>
            ann.Buy(product, rewards: product == Boost ? new PersonalizedIapRewards { BattlePassBoost = true } : null).Result;

        // Asking is claiming: a call that isn't refused takes the reward, so the order of the
        // calls is part of each test.
        bool IsRefused(int level) => ann.IsRefused(new ClaimRewardReq { LevelToClaim = level, PassType = PassType.PAID });
    }

    /// <summary>
    /// The caller owns the server and has to dispose of it.
    /// </summary>
    private static TestServer Running(out TestPlayer player)
    {
        var server = new TestServer();
        server.Begin(GameEventId.BATTLE_PASS);
        player = server.NewPlayer(level: 5, coins: 5000);
        return server;
    }

    private static void Earn(TestServer server, TestPlayer player, int points) => server.Do<BattlePass>(
        pass => pass.Change(player.Id, progress => progress.Climb(server.Get<PassRules>(), points, goesBeyondTrack: true)));
}
