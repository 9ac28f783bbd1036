/*
 * Checks what the hourly, free, welcome, advert and win-point rewards pay and when they refuse, by
 * making the calls a player would make. xUnit builds a new instance for each test case, so each
 * starts with its own server, and Dispose shuts that server down. A test makes a player, moves the
 * server's time with Skip, claims, and compares the answer with the account. Many checks repeat a
 * claim without a skip in between, so the order of the calls is part of what is tested.
 */
using DataMainServer.CollectablesService;
using DataMainServer.FreeCoins;
using DataMainServer.FreeRewards;
using DataMainServer.Giftboxes;
using DataMainServer.HourlyBonus;
using DataMainServer.WelcomeBonus;

namespace LocalServer.Tests;

public sealed class BonusTests : IDisposable
{
    private static readonly TimeSpan Hour = TimeSpan.FromHours(1);

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void The_hourly_bonus_pays_each_stage_once_and_leaves_the_last_to_the_wheel()
    {
        var ann = server.NewPlayer(level: 6, coins: 0);
        List<(int, long)> paid = [];
        // Each round claims too early first, which must neither pay nor use up the stage, and
        // again after an hour. The fifth paid round reports stage 4 once more with 0 coins, so the
        // total is 400 + 500 + 600 + 800 = 2300.
        for (int hour = 0; hour < 5; hour++)
        {
            Assert.Equal(ClaimBonusResult.NOT_READY_YET, ClaimHourly(ann).Result);
            server.Skip(Hour);
            var answer = ClaimHourly(ann);
            paid.Add((answer.BonusInfo!.CurrentStage, answer.ClaimedRewardCoins));
        }
        Assert.Equal([(1, 400), (2, 500), (3, 600), (4, 800), (4, 0)], paid);
        Assert.Equal(2300, ann.Coins);
    }

    [Fact]
    public void After_a_level_boost_the_bonuses_pay_what_was_shown_and_the_next_are_larger()
    {
        var ann = server.NewPlayer(level: 2);
        server.Skip(Hour);
        // Signing in before the boost records the amounts promised at level 2. The claims after it
        // must still pay 240 and 180, and the higher level shows only in the amounts announced
        // next, 1200 and 720. An amount worked out afresh from the level at claim time would fail
        // here.
        var shown = ann.SignIn();
        ann.Buy("starterlevelboost2");
        var (hourly, free) = (ClaimHourly(ann), ann.Call<ClaimFreeRewardRes>(new ClaimFreeRewardReq()));
        Assert.Equal((240, 180), (shown.HourlyBonusInfo!.ClaimRewardCoins, shown.FreeRewardsInfo!.CurrentCoins));
        Assert.Equal((240, 180), (hourly.ClaimedRewardCoins, free.EarnedCoins));
        Assert.Equal((1200, 720), (hourly.BonusInfo!.ClaimRewardCoins, free.RewardsInfo!.NextCoins));
    }

    /// <summary>
    /// The stage is worth 200 coins to this player. A multiplier of 1.125 gives 225, 10 is held to
    /// 2 and gives 400, and -3 and NaN both count as 1. NaN has its own row because every ordered
    /// comparison with it is false, so it slips through a plain range check.
    /// </summary>
    [Theory]
    [InlineData(1.125, 225)]
    [InlineData(10, 400)]
    [InlineData(-3, 200)]
    [InlineData(double.NaN, 200)]
    public void The_hourly_multiplier_is_bounded(double multiplier, long coins)
    {
        var ann = server.NewPlayer(coins: 0);
        server.Skip(Hour);
        ClaimHourly(ann, multiplier);
        Assert.Equal(coins, ann.Coins);
    }

    [Fact]
    public void The_tutorial_ripens_the_first_stage_once()
    {
        var ann = server.NewPlayer();
        // No time is skipped in this test, so the stage can be claimed here only because the
        // tutorial call made it ready. The second call comes after a claim and must leave the wait
        // for the next stage in place, or the call would serve to collect without waiting.
        Assert.True(ann.Call<SetCurrentStageForTutorialRes>(new SetCurrentStageForTutorialReq()).BonusInfo!.CanClaimNow);
        Assert.Equal(ClaimBonusResult.SUCCESS, ClaimHourly(ann).Result);
        var again = ann.Call<SetCurrentStageForTutorialRes>(new SetCurrentStageForTutorialReq()).BonusInfo!;
        Assert.Equal((false, 1), (again.CanClaimNow, again.CurrentStage));
    }

    [Fact]
    public void Welcome_gifts_open_each_morning_and_bring_only_common_items_on_their_days()
    {
        var ann = server.NewPlayer(coins: 0);
        int dice = ItemCatalogue.Of("Dice").Last(item => item is { Tier: 1, IsDrawn: true }).Id;
        int legendaryBoard = ItemCatalogue.Of("Boards").First(item => item.Tier == 3).Id;
        // The same request goes out on all seven days, with a dice and a tier 3 board in it. The
        // dice may come on the third day only, and the fifth day must answer with a tier 1 board
        // in place of the one asked for.
        var request = new ClaimWelcomeBonusReq { RequestedDiceId = dice, RequestedBoardId = legendaryBoard };
        List<WelcomeBonusReward> gifts = [];
        int charges = ann.Account.Charges;
        for (int day = 0; day < 7; day++)
        {
            var answer = ann.Call<ClaimWelcomeBonusRes>(request);
            gifts.Add(answer.Reward!);
            Assert.Equal(WelcomeBonusResult.FAIL, ann.Call<ClaimWelcomeBonusRes>(request).Result);
            var next = new DateTime(answer.Info!.NextBonusTimestampUTC);
            // The next gift is due at 03:00 on the following calendar day, whatever the hour of
            // the claim. The skip goes exactly to that moment, so the next round also proves that
            // the boundary itself already counts as open.
            Assert.Equal(TestServer.UsualStart.Date.AddDays(day + 1).AddHours(3), next);
            server.Skip(next - server.Now);
        }
        // The clock stands at the eighth opening time, so this refusal comes from the seven gifts
        // being used up and not from the wait.
        Assert.Equal(WelcomeBonusResult.FAIL, ann.Call<ClaimWelcomeBonusRes>(request).Result);
        Assert.Equal((13_750, charges + 110), (ann.Coins, ann.Account.Charges));
        Assert.Equal([-1, -1, dice, -1, -1, -1, -1], gifts.Select(gift => gift.DiceId));
        Assert.Equal(1, ItemCatalogue.Find("Boards", gifts[4].BoardId)!.Tier);
        Assert.True(server.Get<Collectables>().Owns(ann.Id, "AvatarFrames", gifts[6].FrameId));
    }

    [Fact]
    public void An_advert_pays_once_for_its_token_and_24_times_a_day()
    {
        var ann = server.NewPlayer(coins: 0);
        long first = NewToken();
        // Reporting the same token twice gives the same answer of 100, so a repeated request looks
        // like the first one. A number that was not handed out earns 0.
        Assert.Equal([100, 100, 0], [Report(first), Report(first), Report(first + 1)]);
        // With the first one, 26 tokens are issued on this day, yet the balance ends at 24
        // payments of 100. The day after, a new token pays again.
        for (int i = 0; i < 25; i++) Report(NewToken());
        Assert.Equal(2400, ann.Coins);
        server.Skip(TimeSpan.FromDays(1));
        Assert.Equal(100, Report(NewToken()));

        long NewToken() => ann.Call<GenerateCoinTokenRes>(new GenerateCoinTokenReq()).RandomToken;

        long Report(long token) => ann.Call<WatchedRewardedAdRes>(new WatchedRewardedAdReq { RandomToken = token }).CoinsEarned;
    }

    [Fact]
    public void The_free_reward_renews_and_its_charges_stop_at_the_limit()
    {
        var ann = server.NewPlayer(coins: 0, charges: 99);
        var first = Claim();
        // Three charges are granted to a player who has 99, but only one fits below the limit of
        // 100. The answer names both numbers. The claim eight hours later finds the account full
        // and still adds its coins.
        Assert.Equal((3, 1), (first.EarnedCharges, first.ClaimedDiceChargesAfterFreeLimit));
        Assert.Equal(0, Claim().EarnedCoins);
        server.Skip(8 * Hour);
        Claim();
        Assert.Equal((300, 100), (ann.Coins, ann.Account.Charges));

        ClaimFreeRewardRes Claim() => ann.Call<ClaimFreeRewardRes>(new ClaimFreeRewardReq());
    }

    [Fact]
    public void Ten_wins_buy_one_giftbox()
    {
        var ann = server.NewPlayer();
        // Nine points are put in directly to stand just below the price of ten. The lost game adds
        // none, so the claim after it is refused. Two wins would then make eleven, but the count
        // stops at ten.
        server.Do<WinPoints>(points => points.Add(ann.Id, 9));
        server.FinishGame(ann.Id, wins: false);
        Assert.Equal(ClaimWinPointBoxResult.NOT_ENOUGH_POINTS, Claim());
        server.FinishGame(ann.Id, wins: true);
        server.FinishGame(ann.Id, wins: true);
        Assert.Equal(10, ann.SignIn().GiftboxInfo!.WinPointsInfo!.CurrentWinPointCount);
        // The claims run from left to right: the first takes the points, so the second finds too
        // few and only one ticket is handed out.
        Assert.Equal([ClaimWinPointBoxResult.SUCCESS, ClaimWinPointBoxResult.NOT_ENOUGH_POINTS], [Claim(), Claim()]);
        Assert.Equal(1, server.Get<Ledger>().TicketsOf(ann.Id, TicketKind.Giftbox)[1]);

        ClaimWinPointBoxResult Claim() => ann.Call<ClaimWinPointBoxRes>(new ClaimWinPointBoxReq()).Result;
    }

    private static ClaimBonusRes ClaimHourly(TestPlayer player, double multiplier = 1) =>
        player.Call<ClaimBonusRes>(new ClaimBonusReq { BonusMultiplier = multiplier });
}
