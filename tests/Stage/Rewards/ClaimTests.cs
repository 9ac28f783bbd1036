/*
 * Checks that a reward waiting on the local server is claimed through its dialog, paid once and
 * counted up on the counters, also when the line fails. A test leaves a notification on the
 * server, exchanges messages so that the game receives it, opens a dialog and touches its button.
 * Time then moves only by explicit runs and skips, so the durations between the asserts are part
 * of what is tested. The end is judged by the counters, the number of closings and what the game
 * and the server still hold.
 */
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Game;
using LocalServer;
using Zuvo.Localization;

namespace Tests.Stage.Rewards;

/// <summary>Rewards that wait on the real server, from their coming to the counters.</summary>
public sealed class ClaimTests : IDisposable
{
    /// <summary>
    /// The stage starts with 1000 coins and 5 charges, and the usual prize adds 500 and 3, which
    /// gives 1,500 and 8. Changing the start or the prize means changing these texts too.
    /// </summary>
    private static readonly (string, string) Before = ("1,000", "5"), After = ("1,500", "8");
    private static readonly Prize CoinsAndCharges = new() { Coins = 500, Charges = 3 };

    private readonly OnlineStage stage = new(coins: 1000, charges: 5);
    private readonly CounterScene scene;
    /// <summary>
    /// Raised by the OnClose handlers of the dialogs under test. It is a count and not a flag, so
    /// that a dialog closing twice is noticed.
    /// </summary>
    private int closings;

    public ClaimTests() => scene = new CounterScene(stage);

    private PersistentNotificationsManager Waiting => stage.Get<PersistentNotificationsManager>();

    private List<PersistentNotification> OnServer => stage.Server.Get<Notifications>().Of(stage.UserId);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Counters_keep_their_sums_until_the_first_hit_and_end_on_those_of_the_server()
    {
        OpenClaim(Leave(CoinsAndCharges));
        Assert.All(["500", "3"], amount => Assert.NotNull(stage.See(amount)));
        Assert.Null(stage.See("GiftboxTier1"));
        stage.Touch("Claim");
        stage.Run(0.7);
        // The answer has already raised the true sums here, while the counters, paused for the
        // flight, still show the old ones.
        Assert.Equal((1500, 8), (scene.Coins.Currency, scene.Charges.Currency));
        Assert.Equal(Before, scene.Shown);
        stage.Run(0.5);
        // Strictly between 1000 and 1500, so a counter that jumps to its end instead of climbing
        // fails here.
        Assert.InRange(scene.Coins.VisibleCurrency, 1001, 1499);

        stage.Run(1);
        AssertSettled(After);
        Assert.Equal(1, closings);
        Assert.Empty(Waiting.GetAll());
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_spinner_turns_only_while_the_server_is_slow()
    {
        var dialog = OpenClaim(Leave(CoinsAndCharges));
        var spinner = dialog.LoadingSpinner.GetComponent<GroupAlpha>()!;
        // The stall comes before the touch, so the request stays unanswered for as long as the
        // test likes.
        stage.Line.IsStalled = true;
        stage.Touch("Claim");
        stage.Run(0.4);
        // After 0.4 seconds of waiting the spinner is still invisible; after 1.2 in all it is
        // fully shown. A quick answer therefore never makes it flash.
        Assert.Equal(0, spinner.Alpha);
        stage.Run(0.8);
        Assert.Equal((true, 1), (spinner.IsActive, spinner.Alpha));
        stage.Save("gallery/rewards/claim-waiting");

        stage.Line.IsStalled = false;
        stage.Run(0.6);
        // The spinner is gone before the dialog is, since the flight still has to play.
        Assert.Equal((false, 0), (spinner.IsActive, closings));
        stage.Run(2);
        AssertSettled(After);
    }

    [Fact]
    public void A_reward_that_was_paid_elsewhere_flies_no_second_time()
    {
        var paid = Leave(CoinsAndCharges);
        OpenClaim(paid);
        // Removing the notification pays it on the server behind the dialog's back. The exchange
        // below lets that finish before the dialog's own claim is made.
        stage.Get<MainServerConnection>().PersistentNotificationsService.RemoveNotification(new() { Id = paid.Id })
            .NotSettingTargetOnPurpose();
        stage.Exchange();
        stage.Touch("Claim");
        stage.Run(0.3);
        Assert.Null(stage.World.Find<ShakeOnParticleHit>());
        // Only 0.3 seconds have passed, too short for a flight, yet the counters must already show
        // the paid sums and be released.
        AssertSettled(After);
        stage.RunUntil(() => closings == 1, "the end of the dialog", seconds: 0.5);
    }

    [Fact]
    public void What_was_claimed_on_another_device_meanwhile_waits_no_longer()
    {
        var (claimed, left) = (Leave(CoinsAndCharges), Leave(CoinsAndCharges));
        stage.Line.Cut();
        stage.Run(1);
        // Withdrawn while the line is cut, so the game gets no word of it then and has to drop the
        // notification when it signs in again.
        stage.Server.Do<Notifications>(notifications => notifications.Withdraw(claimed.Id!));
        stage.Line.Mend();
        stage.RunUntilSignedIn();
        Assert.Equal([left.Id], Waiting.GetAll().Select(static one => one.Id));
    }

    [Fact]
    public void The_claim_of_a_giftbox_stays_open_for_its_ticket()
    {
        OpenClaim(Leave(new Prize { Giftboxes = { [2] = 2 } }));
        stage.Touch("Claim");
        // This prize has no coins or charges, so the counters stay as they were. The dialog must
        // still be open after 4.5 seconds and gone before 5.5.
        stage.Run(4.5);
        Assert.Equal(0, closings);
        AssertSettled(Before);
        stage.RunUntil(() => closings == 1, "the end of the dialog", seconds: 1);
    }

    [Theory]
    [InlineData(false, "5000M", 0)]
    [InlineData(true, "1,100", 1)]
    public void Three_level_ups_are_claimed_in_one_dialog_once_whatever_is_pressed(bool firstFails, string coins, int left)
    {
        // Without a failure the sum is 1000 + 100 + 5,000,000,000, shown as 5000M. The claims go
        // out last prize first, so a failing first request loses the five billion: 1,100 is shown
        // and one notification is left.
        Prize[] prizes = [new() { Coins = 100 }, new() { Trophy = "ring_star" }, new() { Coins = 5_000_000_000 }];
        var all = prizes.Select(prize => Leave(prize, PersistentNotificationType.LeveledUp)).ToList();
        var dialog = scene.Open<LevelUpDialog>(LevelUpDialog.Path);
        dialog.OnClose += () => closings++;
        dialog.Set(new(all), 4);
        stage.Settle();
        Assert.All(["Level 4!", "5,000,000,100"], text => Assert.NotNull(stage.See(text)));
        if (firstFails) stage.Line.FailNext<RemoveNotificationReq>();

        // Both buttons are pressed in a row, yet the list of sent requests below must hold each id
        // only once.
        stage.Touch("Claim");
        stage.Touch("Close");
        stage.Run(0.6);
        Assert.Equal(Before, scene.Shown);
        Assert.Single(stage.World.FindAll<TrophyEarning>());
        stage.Run(0.9);
        Assert.True(scene.Coins.Paused);
        // The lower bound lies halfway between the old sum and the new. With 1,100 coins that is
        // 1,050, so the climb must be at least half done while the counter is still paused.
        Assert.InRange(scene.Coins.VisibleCurrency, (scene.Coins.Currency + 1000) / 2, scene.Coins.Currency);

        stage.Run(1);
        AssertSettled((coins, "5"));
        Assert.Equal(all.Select(each => each.Id).Reverse(), stage.Line.Sent<RemoveNotificationReq>().Select(request => request.Id));
        Assert.Equal((1, left, left), (closings, Waiting.GetAll().Count, OnServer.Count));
        // The trophy belongs to the second request in either order, so it is paid whether or not
        // the first one fails.
        Assert.Equal(1, stage.Server.Get<Ledger>().TrophiesOf(stage.UserId)["ring_star"]);
    }

    [Theory]
    [InlineData(true, "Claim", "1,500")]
    [InlineData(false, "Ok", "1,000")]
    public void A_rank_is_claimed_or_only_noted(bool hasReward, string button, string coins)
    {
        var prize = hasReward ? new Prize { Coins = 500, Trophy = "ring_leaderboard1" } : null;
        var rank = Leave(prize, PersistentNotificationType.DailyLeaderboardsYesterdaysRank);
        scene.Open<LeaderboardYesterdayRankingDialog>(LeaderboardYesterdayRankingDialog.Path).Set("Rank", "First", rank);
        stage.Settle();
        stage.Touch(button);
        stage.Run(2);
        Assert.Equal(hasReward, stage.World.Find<TrophyEarning>() is not null);
        AssertSettled((coins, "5"));
        // A rank without a prize must leave the server as well when it is only noted, or it would
        // be shown again.
        Assert.Empty(OnServer);
        Assert.Null(stage.See("First"));
    }

    [Fact]
    public void Who_comes_later_reads_on_which_day_he_had_his_rank()
    {
        var midnight = stage.Server.Now.Date;
        // The timestamp marks the end of the ranked day. An end at today's midnight means
        // yesterday, and an end 60 days earlier names the day 61 days back, on which that period
        // began.
        Assert.Equal("You were number 5 in the world yesterday.", TextOf(midnight));
        Assert.Equal($"On {midnight.AddDays(-61):d} you were number 5 in the world.", TextOf(midnight.AddDays(-60)));

        static string TextOf(DateTime end) => new PersistentNotification { TimestampUTC = end.Ticks }.TellOfRank(
            5, TimeSpan.FromDays(1), LocKey.CLAIM_COINS_YESTERDAY_RANK_GLOBAL, LocKey.CLAIM_COINS_DAYS_RANK_GLOBAL);
    }

    /// <summary>
    /// The flag tells whether the server had paid when the mishap struck. A lost answer counts as
    /// paid, while a refusal or an earlier cut does not.
    /// </summary>
    [Theory]
    [InlineData("cut before", false)]
    [InlineData("cut after", true)]
    [InlineData("refused", false)]
    [InlineData("answer lost", true)]
    [InlineData("closed early", true)]
    public void No_mishap_freezes_a_counter_or_pays_twice(string mishap, bool isPaid)
    {
        var dialog = OpenClaim(Leave(CoinsAndCharges));
        if (mishap == "cut after") stage.Line.CutAfter<RemoveNotificationReq>();
        if (mishap == "refused") stage.Line.FailNext<RemoveNotificationReq>();
        if (mishap == "answer lost") stage.Line.LoseAnswerTo<RemoveNotificationReq>();
        // Holds the request back, so that the cut or the early closing below comes between the
        // touch and the answer.
        stage.Line.IsStalled = true;
        stage.Touch("Claim");
        // The counters are paused at the touch itself, before any answer; each mishap must
        // therefore release them again.
        Assert.True(scene.Coins.Paused && scene.Charges.Paused);
        if (mishap == "cut before") stage.Line.Cut();
        if (mishap == "closed early") dialog.SceneObject.GetComponentInParent<IDialog>()!.CloseDialog();
        stage.Run(0.3);
        stage.Line.IsStalled = false;
        stage.RunUntil(() => dialog.IsDestroyed, "the end of the dialog", seconds: 15);
        stage.Line.Mend();
        stage.RunUntilSignedIn();
        stage.Exchange();
        AssertSettled(isPaid ? After : Before);
        Assert.Equal((1, isPaid ? 0 : 1), (closings, OnServer.Count));

        // What the game still holds is offered again, paid or not.
        foreach (var again in Waiting.GetAll().ToList())
        {
            // Claiming takes entries out of Waiting, which is why the loop walks over a copy. A
            // refused reward is paid in this round, and one already paid must add nothing, so both
            // kinds end on the same sums.
            OpenClaim(again);
            stage.Touch("Claim");
            stage.Run(2);
        }
        AssertSettled(After);
        Assert.Empty(Waiting.GetAll());
    }

    [Theory]
    [InlineData("answered", "answer")]
    [InlineData("refused", "failure")]
    [InlineData("throws", "answer")]
    [InlineData("owner gone", "")]
    public void Every_ending_of_asking_releases_the_counters(string ending, string heard)
    {
        // The request is made by hand and given to RewardClaims without a dialog, so that each
        // ending can be tested alone.
        var request = new RemoveNotificationReq { Id = Leave(CoinsAndCharges).Id };
        var (owner, told) = (scene.Spot, "");
        if (ending == "refused") stage.Line.FailNext<RemoveNotificationReq>();
        var call = stage.Get<MainServerConnection>().PersistentNotificationsService.RemoveNotification(request);
        stage.Get<RewardClaims>().Ask(owner, call, (answer, claim) =>
        {
            told += "answer";
            if (ending == "throws") throw new InvalidOperationException("A fault of the feature");
            claim.FlyCoins(answer.ClaimedReward!.Coins, owner);
        }, onFailed: () => told += "failure");
        // Destroyed after the request has left but before its answer: neither callback may run,
        // though the server pays all the same.
        if (ending == "owner gone") owner.SceneObject.Destroy();

        stage.Exchange();
        // Only the answered case flies coins, so only there is the coin counter still paused. The
        // charges are not flown and must be free at once, even after a throw.
        Assert.Equal((heard, ending == "answered", false), (told, scene.Coins.Paused, scene.Charges.Paused));
        stage.Run(2);
        AssertSettled(ending == "refused" ? Before : After);
    }

    [Fact]
    public void What_is_scheduled_comes_on_time_and_once_also_after_a_reconnect()
    {
        string id = Schedule(minutes: 1);
        stage.Line.Cut();
        stage.RunUntil(() => !stage.IsSignedIn, "loss of the line");
        stage.Line.Mend();
        // Read from the server, because the game does not know of a scheduled notification before
        // it is due.
        var due = new DateTime(OnServer.Single().ScheduledTimestampUTC);
        stage.RunUntilSignedIn();
        // The server's time is read in the frame after the sign-in.
        stage.Frames(2);
        // Stops one second short of the due time, to show that nothing comes early; the next skip
        // passes it by 0.1 seconds.
        stage.Skip(due - stage.Server.Now - TimeSpan.FromSeconds(1));
        Assert.Null(Waiting.Get(id));

        // A screen at rest has hardly any frames.
        stage.Skip(TimeSpan.FromSeconds(1.1));
        Assert.Equal([id], Waiting.GetAll().Select(each => each.Id));
    }

    [Fact]
    public void Another_account_sees_nothing_of_the_former_one()
    {
        Leave(CoinsAndCharges);
        Schedule(minutes: 1);
        var other = stage.Server.NewPlayer();
        other.Disconnect();
        string own = stage.Server.Do((Notifications all) => all.Leave(other.Id, PersistentNotificationType.AdminMessage, news: null));

        stage.Get<AuthenticationManager>().AuthenticateUserAndAddAsPrimaryTokenUponSuccess(other.Token);
        stage.RunUntil(() => stage.IsSignedIn && stage.UserId == other.Id, "the other account");
        // Two minutes go beyond the one-minute schedule of the former account, so its notification
        // would have shown up by now.
        stage.Skip(TimeSpan.FromMinutes(2));
        Assert.Equal([own], Waiting.GetAll().Select(each => each.Id));
    }

    /// <summary>
    /// Leaves the reward on the server and returns the game's own copy. Without the exchange the
    /// game would not have received it, and Get would find nothing.
    /// </summary>
    private PersistentNotification Leave(Prize? prize, PersistentNotificationType type = PersistentNotificationType.AdminMessage)
    {
        string id = stage.Server.Do((Notifications all) => all.Leave(stage.UserId, type, news: null, prize));
        stage.Exchange();
        return Waiting.Get(id)!;
    }

    /// <summary>
    /// Returns only the id, since Waiting has no entry until the time has come.
    /// </summary>
    private string Schedule(int minutes)
    {
        string id = stage.Server.Do((Notifications all) =>
            all.Leave(stage.UserId, PersistentNotificationType.AdminMessage, news: null, from: stage.Server.Now.AddMinutes(minutes)));
        stage.Exchange();
        return id;
    }

    private ClaimRewardsDialog OpenClaim(PersistentNotification notification)
    {
        var dialog = scene.Open<ClaimRewardsDialog>(ClaimRewardsDialog.Path);
        dialog.Set("Welcome", "For you", notification);
        dialog.OnClose += () => closings++;
        stage.Settle();
        return dialog;
    }

    /// <summary>
    /// Compares the text, the number behind it and the pause. It does not wait, so callers must
    /// first run long enough for a flight to land.
    /// </summary>
    private void AssertSettled((string Coins, string Charges) sums)
    {
        Assert.Equal(sums, scene.Shown);
        Assert.Equal(stage.Account.Coins, scene.Coins.VisibleCurrency);
        Assert.False(scene.Coins.Paused || scene.Charges.Paused);
    }
}
