using System.Numerics;
using DataMainServer;
using DataMainServer.GameEvents;
using DataMainServer.InAppPurchase;
using DataMainServer.LuckyBoxService;
using DataMainServer.ScratchCardService;
using Engine;
using Externals;
using Game;
using LocalServer;
using SkiaSharp;
using Zuvo.Localization;
using FreeCardReq = DataMainServer.ScratchCardService.ClaimTier0TicketReq;

namespace Tests.Stage.RewardGames;

public sealed class CardAndBoxJourneyTests
{
    [Fact]
    public void A_player_is_told_of_the_free_card_scratches_it_and_buys_the_next()
    {
        using var stage = new OnlineStage(level: 12, coins: 1000, prepare: static (server, _) => server.Begin(GameEventId.SCRATCH_CARD));
        stage.Await<ScratchPopupDialog>();
        stage.Tap(LocText.SCRATCH_TEXT);
        stage.RunUntilCardIsOffered(0);
        stage.Tap("BuyCard");
        stage.RunUntilScratchable();
        stage.Press(Key.Escape);
        Assert.Equal(1000, stage.World.Find<UserCoinsText>()!.VisibleCurrency);
        stage.ScratchCard();
        Assert.NotNull(stage.See($"+{stage.Account.Coins - 1000:N0}"));

        stage.RunUntil(() => stage.See("$1.99") is not null, "the price below the packs");
        stage.RunUntilCardIsOffered(1);
        stage.Press(Key.Escape);
        stage.Await<SpinTheWheelConfirmCloseDialog>();
        stage.Tap(LocText.SCRATCH_TEXT);
        stage.ConfirmPurchase();
        stage.ScratchCard();
        stage.RunUntilCardIsOffered(2);
        stage.Tap("Close");
        stage.Await<SpinTheWheelConfirmCloseDialog>();
        stage.Tap(LocText.MAYBE_LATER_BUTTON);
        AssertLeftWith(stage, CoinChangeReason.SCRATCH_CARD_REWARD, payments: 2);
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Who_presses_a_pack_twice_has_opened_it_and_not_yet_taken_its_card(bool byKey)
    {
        using var stage = CardAndBoxSteps.During(GameEventId.SCRATCH_CARD);
        stage.Tap("ScratchCardButton");
        for (int i = 0; i < 2; i++)
        {
            if (byKey) stage.Press(Key.Enter);
            else stage.Click(new Vector2(850, 350));
            stage.Run(0.3);
        }
        stage.Settle();
        Assert.NotNull(stage.See("BuyCard"));
        Assert.Empty(stage.Line.Sent<FreeCardReq>());
        stage.Press(Key.Enter);
        stage.RunUntilScratchable();
    }

    [Fact]
    public void A_fast_stroke_leaves_no_gaps_and_shows_in_its_own_frame()
    {
        using var stage = CardAndBoxSteps.During(GameEventId.SCRATCH_CARD);
        stage.GiveTicket(TicketKind.ScratchCard, 0);
        stage.Tap("ScratchCardButton");
        var card = stage.RunUntilScratchable();
        Vector2 from = stage.PixelOf(card.Squares[0].AmountText.Rect), to = stage.PixelOf(card.Squares[2].AmountText.Rect);
        using var before = stage.Capture();

        stage.World.Input.Post(InputEvent.Moved(from));
        stage.World.Input.Post(InputEvent.Pressed(from));
        stage.Frames(1);
        stage.World.Input.Post(InputEvent.Moved(to));
        stage.Frames(1);

        Assert.Equal(1, card.Surface.BareShareOf(card.Squares[1].AmountArea));
        Assert.Equal(0, card.Surface.BareShareOf(card.Squares[4].Area));
        using var after = stage.Capture();
        int y = (int)from.Y + 22, onSand = 0, changed = 0;
        for (int x = (int)from.X; x < to.X; x += 3)
        {
            if (!IsSand(before.GetPixel(x, y))) continue;
            (onSand, changed) = (onSand + 1, changed + (before.GetPixel(x, y) == after.GetPixel(x, y) ? 0 : 1));
        }
        Assert.True(onSand > 80 && changed == onSand, $"{changed} of {onSand}");

        static bool IsSand(SKColor color) => color.Red > color.Blue + 20;
    }

    [Fact]
    public void A_free_card_that_was_had_elsewhere_leads_on_to_the_first_paid_one_and_a_new_event_back_to_it()
    {
        using var stage = CardAndBoxSteps.During(GameEventId.SCRATCH_CARD, TimeSpan.FromMinutes(2));
        stage.Server.Do<Shelf<ScratchCards.State>>(shelf => shelf.Change(
            stage.UserId, state => state.FreeCardEvent = stage.Get<ScratchCardRepresentation>().GetCurrentEventString()));
        stage.Tap("ScratchCardButton");
        stage.RunUntilCardIsOffered(0);
        stage.Line.FailNext<FreeCardReq>();
        stage.Tap("BuyCard");
        RunUntilTold(stage);
        stage.Tap("BuyCard");
        stage.RunUntilCardIsOffered(1);

        stage.Get<LuckyBoxRepresentation>().DEBUG_SetTier(4);
        stage.Server.Begin(GameEventId.LUCKY_BOX);
        stage.Skip(TimeSpan.FromMinutes(2));
        stage.Server.Begin(GameEventId.SCRATCH_CARD);
        stage.Exchange();
        Assert.Equal((0, 0), (stage.Get<ScratchCardRepresentation>().CurrentTier, stage.Get<LuckyBoxRepresentation>().CurrentTier));
    }

    [Fact]
    public void Who_reaches_the_level_during_the_event_is_offered_the_next_card_also_after_a_restart()
    {
        using var stage = new OnlineStage(level: 4, prepare: static (server, _) => server.Begin(GameEventId.SCRATCH_CARD));
        stage.Server.Do<Levels>(levels => levels.RaiseTo(stage.UserId, 6));
        stage.Exchange();
        stage.Get<ScratchCardRepresentation>().ClimbFrom(playedTier: 0);
        stage.RestartGame();
        stage.RunUntilSignedIn();
        Assert.Equal(1, stage.Get<ScratchCardRepresentation>().CurrentTier);
    }

    [Fact]
    public void Without_a_ticket_none_is_claimed()
    {
        using var stage = CardAndBoxSteps.During(GameEventId.SCRATCH_CARD);
        int failures = 0;
        stage.Get<ScratchCardClaim>().Claim(null, () => failures++, null, 2);
        stage.Get<LuckyBoxClaim>().Claim(null, () => failures++, null, 2, foundClover: false, forceDebugJackpot: false);
        stage.Exchange();
        Assert.Equal((2, 0), (failures, stage.Line.Sent<ClaimScratchCardReq>().Count + stage.Line.Sent<ClaimLuckyBoxReq>().Count));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_second_card_whose_answer_is_lost_is_paid_once_and_shown_as_soon_as_the_line_is_back(bool isCut)
    {
        using var stage = CardAndBoxSteps.During(GameEventId.SCRATCH_CARD);
        stage.GiveTicket(TicketKind.ScratchCard, 0);
        stage.Tap("ScratchCardButton");
        stage.ScratchCard();
        stage.RunUntilCardIsOffered(1);
        if (isCut) stage.Line.CutAfter<ClaimScratchCardReq>();
        else stage.Line.LoseAnswerTo<ClaimScratchCardReq>();
        stage.Tap("BuyCard");
        stage.ConfirmPurchase();
        stage.Settle();
        stage.Line.Mend();

        if (isCut)
        {
            stage.ScratchCard();
            stage.RunUntilCardIsOffered(2);
            stage.Tap("Close");
            stage.Await<SpinTheWheelConfirmCloseDialog>();
            stage.Tap(LocText.MAYBE_LATER_BUTTON);
        }
        else RunUntilTold(stage);
        AssertLeftWith(stage, CoinChangeReason.SCRATCH_CARD_REWARD, payments: 2);
        Assert.Null(stage.Get<ScratchCardRepresentation>().WaitingTier);
    }

    [Fact]
    public void A_waiting_card_opens_with_the_menu_and_a_prize_that_no_square_bears_needs_no_scratching()
    {
        using var stage = new OnlineStage();
        stage.GiveTicket(TicketKind.ScratchCard, 3);
        stage.Line.AnswerNext<ClaimScratchCardReq>(new ClaimScratchCardRes { EarnedReward = new() { Coins = 777 } });
        stage.Get<SafeMainMenuSceneOpener>().OpenMainMenuOrAuthSceneIfNotAuthenticated();
        stage.RunUntil(() => stage.See("+777") is not null, "the prize", seconds: 20);
        Assert.Equal(3, stage.World.Find<ScratchCardDialogItem>()!.Tier);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Following_the_clover_wins_its_bonus_and_missing_it_does_not()
    {
        using var stage = CardAndBoxSteps.During(GameEventId.LUCKY_BOX);
        stage.Touch("LuckyBoxButton");
        stage.RunUntil(() => stage.Get<DialogManager>().ForemostDialog is { CurrentState: DialogState.SHOWN }, "the pots");
        var besideThem = new Vector2(20, 360);
        stage.Drag(besideThem, besideThem, seconds: 0);
        foreach (bool follows in (bool[])[true, false, true])
        {
            int declared = stage.Line.Sent<DeclarePersonalizedIapRewardsReq>().Count;
            stage.Touch("Pot0");
            int place = (stage.FollowClover() + (follows ? 0 : 1)) % LuckyBoxDeal.Boxes;
            stage.Line.IsStalled = true;
            stage.Tap(stage.World.Find<LuckyBoxDialog>()!.Table.PotAt(place).Name);
            stage.Touch($"BuyBox{(place + 1) % LuckyBoxDeal.Boxes}");
            stage.Line.IsStalled = false;
            stage.ConfirmPurchase();
            stage.RunUntil(() => stage.See(LocText.CONTINUE_BUTTON) is not null, "the prize");
            Assert.Equal(declared + 1, stage.Line.Sent<DeclarePersonalizedIapRewardsReq>().Count);
            Assert.Equal(follows, stage.World.Find<LuckyBoxDialog>()!.CloverReward.Amount != "+0");
            stage.Touch(LocText.CONTINUE_BUTTON);
        }
        stage.Press(Key.Escape);
        AssertLeftWith(stage, CoinChangeReason.LUCKY_BOX_REWARD, payments: 3);
        Assert.Equal([0, 1, 2], stage.Line.Sent<ClaimLuckyBoxReq>().Select(claim => claim.Tier));
        Assert.Empty(stage.Get<IAPSuccessHandlerGlobal>().GetPurchasesToShow());
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData(0), InlineData(10)]
    public void A_box_bought_just_before_a_restart_opens_with_its_bonus_also_when_its_event_and_tier_have_gone(int daysAway)
    {
        using var stage = CardAndBoxSteps.During(GameEventId.LUCKY_BOX);
        stage.Get<LuckyBoxRepresentation>().DEBUG_SetTier(3);
        stage.Tap("LuckyBoxButton");
        stage.Tap($"BuyBox{stage.FollowClover()}");
        stage.Line.FailNext<ClaimLuckyBoxReq>();
        stage.ConfirmPurchase();
        stage.Exchange();
        Assert.Equal(1000, stage.Account.Coins);

        stage.RestartGame(TimeSpan.FromDays(daysAway));
        stage.RunUntilMenu();
        if (stage.Get<SequenceRunner>().CurrentTask is null) stage.Tap("LuckyBoxButton");
        stage.RunUntil(() => stage.See(LocText.CONTINUE_BUTTON) is not null, "the prize");
        Assert.True(stage.Line.Sent<ClaimLuckyBoxReq>()[^1] is { Tier: 3, FoundClover: true });
        Assert.NotEqual("+0", stage.World.Find<LuckyBoxDialog>()!.CloverReward.Amount);
        stage.Tap(LocText.CONTINUE_BUTTON);
        Assert.Equal(daysAway == 0, stage.World.Find<LuckyBoxDialog>() is not null);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_box_whose_answer_is_lost_is_paid_once_and_a_purchase_that_fails_frees_the_pots(bool isCut)
    {
        using var stage = CardAndBoxSteps.During(GameEventId.LUCKY_BOX);
        stage.Tap("LuckyBoxButton");
        stage.FollowClover();
        stage.Line.FailNext<DeclarePersonalizedIapRewardsReq>();
        stage.Tap("BuyBox0");
        RunUntilTold(stage);
        stage.Tap("BuyBox0");
        stage.Await<TestPurchaseDialog>();
        stage.Press(Key.Escape);
        stage.RunUntil(() => stage.See(LocText.NOTIFICATION_ERROR_COMMON) is null && stage.Get<DialogManager>().CreatedDialogCount == 1,
            "calm");

        if (isCut) stage.Line.CutAfter<ClaimLuckyBoxReq>();
        else stage.Line.LoseAnswerTo<ClaimLuckyBoxReq>();
        stage.Tap("BuyBox1");
        stage.ConfirmPurchase();
        stage.Settle();
        stage.Line.Mend();
        if (isCut) stage.RunUntil(() => stage.See(LocText.CONTINUE_BUTTON) is not null, "the prize");
        else RunUntilTold(stage);
        stage.Press(Key.Escape);
        AssertLeftWith(stage, CoinChangeReason.LUCKY_BOX_REWARD, payments: 1);
    }

    [Fact]
    public void In_every_deal_the_clover_moves_first_and_once_more_and_no_swap_undoes_the_last()
    {
        var random = new Random(1);
        var deals = Enumerable.Range(0, 300).Select(_ => LuckyBoxDeal.Draw(random.Next)).ToList();
        Assert.All(deals, deal =>
        {
            bool[] pots = [.. Enumerable.Range(0, 3).Select(place => place == deal.CloverStart)];
            List<bool> moves = [];
            foreach (var (left, right) in deal.Swaps)
            {
                moves.Add(pots[left] || pots[right]);
                (pots[left], pots[right]) = (pots[right], pots[left]);
            }
            Assert.True(pots[deal.CloverEnd] && moves is [true, true, _] or [true, _, true]);
            Assert.DoesNotContain(deal.Swaps.Zip(deal.Swaps.Skip(1)), pair => pair.First == pair.Second);
        });
        Assert.Equal(3, deals.DistinctBy(deal => deal.CloverEnd).Count());
    }

    private static void RunUntilTold(OnlineStage stage) =>
        stage.RunUntil(() => stage.See(LocText.NOTIFICATION_ERROR_COMMON) is not null, "word of the failure", seconds: 15);

    private static void AssertLeftWith(OnlineStage stage, CoinChangeReason reason, int payments)
    {
        stage.RunUntil(() => stage.Get<DialogManager>().CreatedDialogCount == 0, "the menu");
        stage.RunUntil(() => stage.World.Find<UserCoinsText>() is { Paused: false } coins && coins.VisibleCurrency == stage.Account.Coins,
            "coins");
        Assert.Equal(payments, stage.Server.Get<Ledger>().LogOf(stage.UserId).Count(entry => entry.Reason == reason));
    }
}
