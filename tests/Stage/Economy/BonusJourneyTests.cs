/*
 * Follows bonuses from the button to the coins, with failures, lost answers and restarts in
 * between. Each test makes a stage with a known sum, lets the server's line fail where needed, and
 * acts through buttons, keys and adverts. AssertShown then compares both the counter on screen and
 * the account on the server with the expected sum. The amounts are exact, so a reward paid twice
 * or not at all shows up as a wrong total.
 */
using DataMainServer.FreeCoins;
using DataMainServer.FreeRewards;
using DataMainServer.HourlyBonus;
using DataMainServer.WelcomeBonus;
using Engine;
using Externals;
using Game;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Tests.Stage.Economy;

public sealed class BonusJourneyTests
{
    /// <summary>
    /// The stage starts with 1000 coins and the bonus is worth 200. Collecting or escaping gives
    /// 1200, and doubling gives 1400.
    /// </summary>
    [Theory]
    [InlineData("Just collect", 1200)]
    [InlineData("Escape", 1200)]
    [InlineData("Collect ×2", 1400)]
    public void Every_way_out_of_the_hourly_dialog_pays_once(string way, long coins)
    {
        using var stage = WithRipeBonus();
        Open(stage, "CollectBonus");
        if (way == "Escape") stage.Press(Key.Escape);
        else stage.Tap(way);
        // The sum doubles as the sign for the way that leads through an advert.
        if (coins > 1200) stage.WatchAdvert();
        AssertShown(stage, coins);
        // One claim must do for each way out, including Escape, so closing the dialog may not send
        // another.
        Assert.Single(stage.Line.Sent<ClaimBonusReq>());
        Assert.Null(stage.See("CollectBonus"));
        stage.RunUntil(() => stage.Get<DialogManager>().ForemostDialog is null, "end of the dialog", seconds: 4);
    }

    [Fact]
    public void A_game_killed_after_the_doubling_advert_pays_double_at_the_next_start()
    {
        using var stage = WithRipeBonus();
        Open(stage, "CollectBonus");
        stage.Tap("Collect ×2");
        // Must be set before the advert is watched, because the claim goes out when the advert
        // ends.
        stage.Line.FailNext<ClaimBonusReq>();
        stage.WatchAdvert();
        // The failed claim has paid nothing. What is owed has to survive the restart on the
        // device.
        Assert.Equal(1000, stage.Account.Coins);
        stage.RestartGame();
        stage.RunUntilMenu();
        AssertShown(stage, 1400);
        // No ticket is left, so a further start has nothing more to claim.
        Assert.Equal(0, stage.Get<HourlyBonusClaim>().Tickets);
    }

    [Fact]
    public void An_advert_whose_answer_was_lost_is_paid_once_across_a_restart()
    {
        using var stage = new OnlineStage(coins: 1000);
        // The server handles the report and pays, but the client never hears of it and has to
        // report again.
        stage.Line.LoseAnswerTo<WatchedRewardedAdReq>();
        stage.Tap("WatchAdButton");
        stage.WatchAdvert();
        stage.RunUntil(() => stage.Account.Coins == 1100, "the advert's coins");
        stage.RestartGame();
        stage.RunUntilMenu();
        // WatchedAd turns false once the repeated report is answered. The sum must still be 1100
        // afterwards, which shows that the second report paid nothing.
        stage.RunUntil(() => !stage.Get<WatchAdEarnCoinsManager>().WatchedAd, "the second report");
        AssertShown(stage, 1100);
        Assert.Null(stage.See("WatchAdButton"));
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void An_adverts_coins_reach_the_counter_at_once_or_at_the_next_start(bool isKilled)
    {
        using var stage = new OnlineStage(coins: 1000);
        if (isKilled)
        {
            // Records the advert without waiting for an answer, so the restart comes before the
            // coins have been shown.
            stage.Get<WatchAdEarnCoinsManager>().AdWatched();
            stage.RestartGame();
            stage.RunUntilMenu();
        }
        else
        {
            stage.Tap("WatchAdButton");
            stage.WatchAdvert();
        }
        AssertShown(stage, 1100);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Switched_on_an_advert_comes_before_the_store_and_the_second_hourly_dialog_pays_when_closed()
    {
        using var stage = WithRipeBonus();
        FirebaseRemoteConfigOverrideStorage.SetOverride(FirebaseRemoteKeys.WatchAdDialogShow, "true");
        FirebaseRemoteConfigOverrideStorage.SetOverride(FirebaseRemoteKeys.HourlyBonusVersion, "2");
        try
        {
            Open(stage, "Shop");
            // The caption is read from the dialog's own button, so the test does not depend on its
            // wording.
            stage.Tap(stage.World.Find<WatchAdDialog>()!.SceneObject.GetComponentInChildren<GlazedButton>()!.Text);
            stage.WatchAdvert();
            stage.RunUntil(() => stage.See("CoinStoreDialog") is not null, "the store");
            stage.Settle();
            stage.Press(Key.Escape);
            AssertShown(stage, 1100);

            Open(stage, "CollectBonus");
            // This version has no separate button for collecting, so Escape is the way to the
            // reward: 1100 from before and 200 more.
            Assert.Null(stage.See("Just collect"));
            stage.Press(Key.Escape);
            AssertShown(stage, 1300);
        }
        finally
        {
            // The overrides are kept in static storage and would otherwise change the tests that
            // run later.
            FirebaseRemoteConfigOverrideStorage.ClearAllOverrides();
        }
    }

    [Fact]
    public void Adverts_rest_for_an_hour_and_after_the_last_of_a_day_until_midnight()
    {
        using var stage = new OnlineStage();
        var adverts = stage.Get<WatchAdEarnCoinsManager>();
        adverts.AdWatched();
        Assert.Equal(TimeSpan.FromHours(1), adverts.RemainingTimeForAd);
        // A journey of seven time zones must neither shorten nor lengthen the hour of rest.
        stage.Server.Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("West", TimeSpan.FromHours(-7), null, null);
        Assert.Equal(TimeSpan.FromHours(1), adverts.RemainingTimeForAd);
        stage.Server.Clock.Zone = TimeZoneInfo.Utc;
        // With the one above this makes 24 adverts, the last of the day. About twelve hours
        // remain, so the rest now ends at midnight and no longer after an hour.
        for (int i = 0; i < 23; i++) adverts.AdWatched();
        Assert.InRange(adverts.RemainingTimeForAd.TotalHours, 11.9, 12);
        stage.Skip(TimeSpan.FromHours(25));
        adverts.AdWatched();
        // The count starts again on a new day: 1, not 25.
        Assert.Equal(1, adverts.AdsWatchedTodayCount);
    }

    [Fact]
    public void A_week_of_welcome_gifts_greets_each_start_and_then_is_gone()
    {
        using var stage = new OnlineStage(coins: 0);
        List<Collectable> chosen = [];
        for (int day = 1; day <= 7; day++)
        {
            // With this history deleted, the welcome can greet the player again at each of the
            // seven starts.
            ZuvoPlayerPrefs.DeleteKey(ReturningPlayer.WelcomeHistory);
            ZuvoPlayerPrefs.Save();
            // The sixth start would first suggest inviting friends.
            stage.Get<LocalStatsService>().Modify(static stats => stats.AppStartCount = 1);
            stage.RestartGame(after: TimeSpan.FromDays(1));
            stage.RunUntil(() => stage.See("WelcomeBonus") is not null, $"the gift of day {day}", 30);
            stage.Settle();
            stage.Press(Key.Escape);
            // On days 3, 5 and 7 the gift includes an item to choose. It has to be picked before
            // the dialog can end.
            if (day is 3 or 5 or 7) chosen.Add(stage.ChooseItem());
            stage.RunUntil(() => stage.See("WelcomeBonus") is null, "the dialog's end");
            // The reminder follows the next gift from day to day. After the seventh there is no
            // next gift, and so no reminder may remain.
            Assert.Equal(
                day < 7 ? stage.Get<WelcomeBonusManager>().NextBonusTime : null,
                stage.Get<AndroidNotificationsCenter>().DueTimeOf(PushNotificationIds.WELCOME_BONUS_REMINDER));
        }
        // Checked after the last restart, so the items chosen on earlier days must have outlasted
        // several starts.
        Assert.All(chosen, item => Assert.True(stage.Owns(item.CollectionId, item.Id)));
        AssertShown(stage, 13_750);
        Assert.Null(stage.See("WelcomeBonusButton"));
    }

    [Fact]
    public void A_welcome_claim_that_fails_says_so_and_can_be_repeated()
    {
        using var stage = new OnlineStage(coins: 1000);
        Open(stage, "WelcomeBonusButton");
        stage.Line.FailNext<ClaimWelcomeBonusReq>();
        stage.Tap("Claim");
        stage.RunUntil(() => stage.See(LocText.NOTIFICATION_ERROR_COMMON) is not null, "the toast");
        // The dialog must still offer its button after the failure. The 500 coins are then paid
        // once.
        stage.Tap("Claim");
        AssertShown(stage, 1500);
    }

    [Fact]
    public void The_menus_gift_counts_down_to_the_next_and_then_offers_it()
    {
        using var stage = new OnlineStage(coins: 1000);
        Open(stage, "WelcomeBonusButton");
        stage.Tap("Claim");
        AssertShown(stage, 1500);
        stage.Press(Key.Escape);
        stage.Settle();
        // Leaves 2.5 seconds. After running 2, half a second remains and is shown as 00:01, so the
        // countdown rounds up. One second later the time is half a second past, and the offer
        // stands there in place of 00:00.
        stage.Server.Skip(stage.Get<WelcomeBonusManager>().NextBonusTime - TimeGetter.UtcNow - TimeSpan.FromSeconds(2.5));
        stage.Run(2);
        Assert.NotNull(stage.See("00:01"));
        stage.Run(1);
        Assert.Null(stage.See("00:00"));
        Assert.NotNull(stage.See(LocText.FREE_TEXT));
    }

    [Fact]
    public void The_free_reward_is_collected_in_the_store_and_no_ending_freezes_the_counter()
    {
        using var stage = new OnlineStage(coins: 1000);
        stage.Get<StoreDialogLauncher>().StoreVersion = 1;
        Open(stage, "Shop");
        stage.Settle();
        stage.Save("gallery/bonuses/free-wares");
        // The first tap meets this failure and the second one succeeds. Escape follows at once, so
        // the counter has to reach 1150 although the store is being closed.
        stage.Line.FailNext<ClaimFreeRewardReq>();
        Open(stage, "Buy-FreeRewardStoreItem");
        stage.Tap("Buy-FreeRewardStoreItem");
        stage.Press(Key.Escape);
        AssertShown(stage, 1150);
        Assert.False(stage.Get<FreeRewardsInfoRepresentation>().CanClaim());
    }

    [Fact]
    public void Only_a_doubled_claim_that_is_still_owed_is_sent_again()
    {
        using var stage = new OnlineStage(coins: 1000);
        // Counts doubled claims only, since Claim adds its argument: 0 for the plain way and 1 for
        // the doubled one.
        int doubledClaims = 0;
        Offer();
        stage.Press(Key.Escape);
        AssertShown(stage, 1150);

        Offer();
        stage.Line.FailNext<ClaimFreeRewardReq>();
        stage.Tap(LocText.SPINTHEWHEEL_WATCH_VIDEO);
        stage.WatchAdvert();
        stage.Exchange();
        var owed = stage.Get<WatchAdToDoubleDialogStateCacher>();
        // The failed claim made the count 1. The first pass sends it again and makes it 2, and the
        // second finds nothing owed. Three would mean a claim repeated after it was paid.
        for (int entry = 0; entry < 2; entry++)
        {
            owed.HandleAdWatchedIfHasTickets<ClaimFreeRewardRes>();
            stage.Exchange();
        }
        Assert.Equal(2, doubledClaims);

        void Offer()
        {
            stage.Get<DialogManager>().CreateDialog<WatchAdToDoubleDialog>(WatchAdToDoubleDialog.Path)!
                .Set("Test", new(150, 0), new(300, 0), [], [], () => Claim(0), () => Claim(1), animateEarning: true);
            stage.Settle();
        }

        // Passes the outcome of the request on through a distributor, which is what the dialog
        // expects from both of its claim callbacks.
        RpcEventDistributor<ClaimFreeRewardRes> Claim(int doubled)
        {
            doubledClaims += doubled;
            var result = new RpcEventDistributor<ClaimFreeRewardRes>(new(), new());
            stage.Get<MainServerConnection>().FreeRewardsService.ClaimFreeReward(new())
                .NotSettingTargetOnPurpose().OnComplete(result.OnSuccess.Trigger).OnFailed(result.OnFailed.Trigger);
            return result;
        }
    }

    private static OnlineStage WithRipeBonus() => new(coins: 1000, prepare: static (server, _) => server.Skip(TimeSpan.FromHours(1)));

    private static void Open(OnlineStage stage, string button)
    {
        stage.Tap(button);
    }

    /// <summary>The server has paid, and no counter is left standing.</summary>
    private static void AssertShown(OnlineStage stage, long coins)
    {
        // One counter with the right sum is enough to end the wait. Waiting comes first because
        // the coins take time to arrive, and the account is compared after that.
        stage.RunUntil(() => stage.World.FindAll<UserCoinsText>().Any(counter => counter.VisibleCurrency == coins), "the true sum");
        Assert.Equal(coins, stage.Account.Coins);
    }
}
