using DataMainServer;
using DataMainServer.CollectablesService;
using DataMainServer.Giftboxes;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage.Collections;

public sealed class GiftboxJourneyTests
{
    [Fact]
    public void The_tenth_win_fills_a_box_whose_first_die_goes_to_the_table()
    {
        using var stage = new OnlineStage(prepare: static (server, me) => server.Do<WinPoints>(points => points.Add(me.Id, 9)));
        stage.Tap("WinPointStrip");
        Assert.NotNull(stage.See(LocText.WIN_POINTS_TEXT));
        stage.Save("gallery/giftboxes/offer-to-winner");
        OnlineGame.Win(stage);
        stage.RunUntil(() => stage.Get<SequenceRunner>().CurrentTask is null || DismissAny(stage), "a quiet menu", seconds: 30);
        stage.Tap("OpenWinPointBox");
        stage.OpenBox();
        stage.Await<GiftboxExtraRewardsDialog>();
        stage.Tap(LocText.NO_THANKS_TEXT);
        stage.Await<NewCollectableUnlockedDialog>();
        stage.Tap(LocText.EQUIP_BUTTON);
        AssertQuietAndTrue(stage);

        int won = Assert.Single(stage.Server.Get<Collectables>().Collected(stage.UserId, "Dice"));
        Assert.Equal(won, stage.Account.ActiveDiceId);
        Assert.NotNull(stage.See("0/10"));

        // He rolls them once. Then the stage changes sides: his opponent sits down at the same table, and sees the next roll.
        var (winner, charges, ben) = (stage.UserId, stage.Account.Charges, stage.Server.NewPlayer());
        var race = OnlineGame.Race([(5, 8)], [(5, 8)], 2, 1, 2, 1, 2, 1, 2, 1, 2, 1, 2, 1);
        var game = OnlineGame.Begin(stage, race, opponent: ben).RunUntilRunning();
        game.PlayTurn();
        game.Opponent.PlayTurn();
        game.PlayTurn();
        game.Opponent.PlayTurn();
        stage.Get<ChargesManager>().ReportConsumedCharges();
        stage.Exchange();
        Assert.Equal((charges - 1, charges - 1), (stage.Get<ChargesManager>().TotalCharges, stage.Account.Charges));
        var (seat, rep) = (stage.Get<NetworkGameDataProvider>().Data, stage.Server.Get<LocalServer.Accounts>().RepOf(winner));
        var (his, match) = (new TestSeat(stage.Server, seat.GameJoinData!).Ready(), seat.MatchData!);

        game.Opponent.Disconnect();
        stage.SwitchTo(ben);
        stage.Get<GameLauncher>().JoinNetworkGame(game.Opponent.JoinData, rep, match, static reason => Assert.Fail($"{reason}"));
        game.RunUntilAnother(former: null).RunUntilRunning();
        his.Roll();
        stage.RunUntil(() => stage.World.FindAll<DiceSwitcher>().Count(die => die.IsActive && die.CurrentDiceId == won) == 2, "his dice");
        Assert.Equal(charges - 1, stage.Server.Get<LocalServer.Accounts>().Get(winner).Charges);
        Assert.Equal(ben.Account.Charges, stage.Get<ChargesManager>().TotalCharges);
    }

    [Fact]
    public void A_box_bought_from_the_coin_store_opens_in_the_menu()
    {
        using var stage = new OnlineStage();
        stage.Get<DialogManager>().CreateDialog(StoreDialog.Path);
        stage.Await<StoreDialog>();
        stage.Tap(LocText.STORE_GIFTBOXES);
        stage.Tap("BuyLegendaryGiftbox");
        stage.ConfirmPurchase();
        stage.OpenBoxToSummary();

        Assert.Equal(GiftboxType.NORMAL_TIER3, Assert.Single(stage.Line.Sent<OpenBoxReq>()).TypeToOpen);
        Assert.Null(stage.World.Find<StoreDialog>());
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData("Dice", true), InlineData("Boards", true), InlineData("AvatarFrames", false), InlineData("Emotes", false)]
    public void Only_new_items_that_cost_charges_say_so(string collectionId, bool costs)
    {
        using var stage = new OnlineStage();
        NewCollectableUnlockedDialog.Open(stage.Get<DialogManager>(), collectionId, [6, 7]);
        Assert.Equal(costs, stage.Await<NewCollectableUnlockedDialog>().Footer.IsActive);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Three_boxes_open_in_a_row_with_true_counters_and_the_follow_ups_once(bool isPatient)
    {
        // Nearly everything is his already, so that spare cards run into the limit of free charges.
        using var stage = new OnlineStage(prepare: static (server, me) => server.Do<Collectables>(cards => cards.Give(
            me.Id, ItemCatalogue.Of("Boards").Select(board => new ItemCards("Boards", board.Id)), default)));
        stage.Line.Cut();
        stage.Server.Do<Ledger>(ledger =>
            ledger.Give(stage.UserId, new Prize { Giftboxes = { [1] = isPatient ? 3 : 1, [3] = isPatient ? 0 : 2 } }, default));
        stage.Line.Mend();
        stage.RestartGame();
        stage.RunUntilMenu();
        List<string> shown = [];
        stage.Get<DialogManager>().OnDialogAdded += dialog => shown.Add(dialog.Name);

        for (int box = 0; box < 3; box++)
        {
            var views = stage.OpenBoxToSummary(isPatient).Views;
            stage.RunUntil(() => views.Coins.VisibleCurrency == stage.Account.Coins, "the coins of the box");
            Assert.Equal(stage.Account.Charges, views.Charges.VisibleCurrency);
            stage.Tap("TapArea");
        }
        stage.Await<GiftboxExtraRewardsDialog>();
        stage.Tap(LocText.NO_THANKS_TEXT);
        stage.Await<NewCollectableUnlockedDialog>();
        stage.RunUntil(() => stage.Get<SequenceRunner>().CurrentTask is null || DismissAny(stage), "a quiet menu", seconds: 30);

        AssertQuietAndTrue(stage);
        Assert.Equal(3, stage.Line.Sent<OpenBoxReq>().Count);
        Assert.Single(shown, nameof(GiftboxExtraRewardsDialog));
        if (!isPatient) Assert.True(stage.Account.Charges > 30);
    }

    [Fact]
    public void A_box_bought_after_an_opening_is_opened_once_and_has_the_follow_ups()
    {
        using var stage = new OnlineStage();
        stage.RestartWith("""{ "ShowGiftboxOfferOpeningDialog": true }""");
        int closings = 0;
        stage.Get<GiftboxOpeningObserver>().OnPostGiftboxOpening += () => closings++;
        stage.GiveBoxes();
        stage.OpenBox();
        stage.Await<GiftboxSellOfferDialog>();
        Assert.NotNull(stage.See("25,000 - 60,000"));
        stage.Tap("BuyRareGiftbox");
        stage.ConfirmPurchase();
        Assert.EndsWith("GiftboxOpeningDialog/GiftboxSellOfferDialog/RareGiftbox", stage.Get<IAPStore>().PurchaseOrigin);

        stage.OpenBox();
        Dismiss<GiftboxSellOfferDialog>(stage);
        stage.Await<GiftboxExtraRewardsDialog>();
        Assert.Equal(2, closings);
        Assert.Equal([GiftboxType.NORMAL_TIER1, GiftboxType.NORMAL_TIER2], stage.Line.Sent<OpenBoxReq>().Select(sent => sent.TypeToOpen));
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData("refused"), InlineData("lost"), InlineData("cut")]
    public void A_mishap_in_an_opening_pays_the_box_once_and_frees_the_menu(string mishap)
    {
        using var stage = new OnlineStage();
        if (mishap == "refused") stage.Line.FailNext<OpenBoxReq>();
        else if (mishap == "lost") stage.Line.LoseAnswerTo<OpenBoxReq>();
        else stage.Line.CutAfter<OpenBoxReq>();
        stage.GiveBoxes();
        stage.Settle();
        stage.Line.Mend();
        if (mishap != "lost") stage.OpenBox();
        stage.RunUntil(() => stage.IsSignedIn && stage.Scene == "MainMenu" && (stage.Get<SequenceRunner>().CurrentTask is null
            || (stage.Get<DialogManager>().GetDialog<GiftboxOpeningDialog>() is null or { Summary.IsActive: true } && DismissAny(stage))),
            "a quiet menu", seconds: 40);

        AssertQuietAndTrue(stage, allowsErrors: true);
        Assert.Single(stage.Server.Get<Ledger>().LogOf(stage.UserId), entry => entry.Reason == CoinChangeReason.GIFTBOX_DROP);
        Assert.True(stage.Services.Resolve<ICollectableManager>("Dice").IsAnyUnlocked);
    }

    [Theory]
    [InlineData("at once"), InlineData("next entry"), InlineData("answer lost")]
    public void An_advert_pays_one_extra_card(string way)
    {
        using var stage = new OnlineStage();
        stage.GiveBoxes();
        stage.OpenBox();
        stage.Await<GiftboxExtraRewardsDialog>();
        int before = CardsOf(stage);
        if (way == "next entry") stage.Get<TicketCache>().Increment(GiftboxManager.ExtraRewardsTicket);
        else
        {
            if (way == "answer lost") stage.Line.LoseAnswerTo<ClaimExtraRewardsReq>();
            stage.Tap("CardButton");
            stage.WatchAdvert();
        }
        if (way == "answer lost")
            stage.RunUntil(() => stage.See(LocText.NOTIFICATION_ERROR_COMMON) is not null, "the failure", seconds: 15);
        if (way != "at once") stage.Get<SafeMainMenuSceneOpener>().OpenMainMenuOrAuthSceneIfNotAuthenticated();
        stage.TurnSingleCard();

        stage.RunUntil(() => !stage.Get<TicketCache>().Has(GiftboxManager.ExtraRewardsTicket), "the claim's end");
        stage.RunUntil(() => stage.Get<DialogManager>().GetDialog<GiftboxExtraRewardsDialog>() is null, "the dialog's end");
        Assert.Equal(before + 1, CardsOf(stage));
    }

    [Theory]
    [InlineData(2, "Cards still missing: 1"), InlineData(3, "You have all four cards!")]
    [InlineData(4, "Spare cards: 1. They turn into charges for you.")]
    public void A_wild_card_counts_once(int held, string told)
    {
        using var stage = new OnlineStage();
        stage.Draw("Dice", 9, held);
        WildCardDialog.Open(stage.Get<DialogManager>(), [new() { Type = GiftboxRewardType.CHARGE, Count = 5 }, stage.Draw("Dice", 9, 1)]);
        stage.RunUntilPrompt(LocText.TAP_TO_REVEAL_TEXT);
        stage.Tap("TapArea");
        stage.RunUntilPrompt(LocText.TAP_TO_CLAIM_TEXT);

        Assert.NotNull(stage.See(told));
        Assert.Equal(held == 3, stage.See(LocText.ITEM_UNLOCKED_SHOWN_AFTER_IAP) is not null);
        Assert.Equal(stage.Account.Charges, stage.World.Find<GiftboxViews>()!.Charges.VisibleCurrency);
        stage.Tap("TapArea");
        AssertQuietAndTrue(stage);
    }

    [Fact]
    public void Rewards_that_this_game_cannot_show_are_skipped_or_shown_as_unknown()
    {
        using var stage = new OnlineStage();
        stage.Get<DialogManager>().CreateDialog<WildCardDialog>(WildCardDialog.Path)!.Set([]);
        AssertQuietAndTrue(stage);

        stage.Line.AnswerNext<OpenBoxReq>(new OpenBoxRes
        {
            Rewards =
            [
                new() { Type = GiftboxRewardType.CHARGE, Count = 7 },
                new() { Type = GiftboxRewardType.COLLECTABLE, CollectionId = "Dice", TypeItemId = "9999", Count = 1, DuplicateCardsConvertedChargesCount = 9 },
                new() { Type = GiftboxRewardType.COLLECTABLE, CollectionId = "Hats", TypeItemId = "1", Count = 2 },
            ],
        });
        GiftboxOpeningDialog.Open(stage.Get<DialogManager>(), GiftboxType.NORMAL_TIER1, showPostOpeningDialogs: false);
        var summary = stage.OpenBoxToSummary().Summary;
        Assert.Equal((2, "7"), (summary.CentralRow.ChildCount, summary.TotalCharges.AmountText.Text));
        Assert.Contains("CHARGE", Assert.Single(stage.Errors));
    }

    [Fact]
    public void A_claimed_notification_hands_its_boxes_over_and_nothing_follows_them()
    {
        using var stage = new OnlineStage();
        stage.Server.Do<Notifications>(waiting => waiting.Leave(
            stage.UserId, PersistentNotificationType.KeyEventReward, null, new Prize { Coins = 100, Giftboxes = { [2] = 1 } }, default));
        stage.Exchange();
        stage.Get<DialogManager>().CreateDialog<ClaimRewardsDialog>(ClaimRewardsDialog.Path)!
            .Set("", "", stage.Get<PersistentNotificationsManager>().GetAll()[0]);
        stage.Await<ClaimRewardsDialog>();
        stage.Tap(LocText.CLAIM_BUTTON);
        var views = stage.OpenBoxToSummary(isPatient: true).Views;
        Assert.Equal(stage.Account.Coins, views.Coins.VisibleCurrency);
        stage.Tap("TapArea");
        AssertQuietAndTrue(stage);
    }

    [Fact]
    public void A_single_won_frame_is_tried_on_and_a_celebrated_item_is_put_on_only_when_asked()
    {
        using var stage = new OnlineStage();
        var dialogs = stage.Get<DialogManager>();
        stage.Get<GiftboxManager>().InformRewardsEarnedFromExternalSource(Guid.NewGuid(), [stage.Draw("AvatarFrames", 3, 4)]);
        stage.Get<GiftboxFollowUps>().Queue(stage.Get<StartSequence>(), dialogs, hasExtraCard: false);
        stage.Await<EquipAvatarFrameDialog>().EquipButton.Click();
        AssertQuietAndTrue(stage);
        Assert.Equal(3, stage.Account.AvatarFrameId);

        (int Die, bool Selects, bool Hides, string? Button, int Active)[] cases =
            [(9, false, true, null, 0), (10, true, false, null, 10), (11, false, false, "Later", 10), (12, false, false, "Use", 12)];
        foreach (var (die, selects, hides, button, active) in cases)
        {
            stage.Draw("Dice", die, 4);
            dialogs.CreateDialog<CollectionItemUnlockedDialog>(CollectionItemUnlockedDialog.Path)!.Play("Dice", die, selects, hides, 0,
                0.3f);
            stage.Settle();
            if (button is not null) stage.Tap(button);
            AssertQuietAndTrue(stage);
            Assert.Equal(active, stage.Account.ActiveDiceId);
        }
    }

    [Fact]
    public void Handlers_are_asked_from_the_highest_down_and_only_about_news()
    {
        using var stage = new OnlineStage();
        var manager = stage.Get<GiftboxManager>();
        List<int> asked = [];
        foreach (int priority in (int[])[3, 5, 2]) manager.AddHandler(new Handler(priority, asked), priority);
        foreach (int count in (int[])[0, 2, 2, 0])
        {
            manager.SetGiftboxInfo(new()
            {
                GiftboxTicketInfo = new() { BoxTypeToTicketCount = new() { [GiftboxType.NORMAL_TIER2] = count } },
            });
        }
        Assert.Equal([5, 3], asked);
    }

    [Theory]
    [InlineData(0.5, "50%"), InlineData(0.14995, "15%"), InlineData(0.126, "12.60%"), InlineData(1, "1X")]
    public void Chances_read_as_round_as_they_are(double chance, string text) =>
        Assert.Equal(text, GiftboxChancesItem.GetChancesText(chance));

    private static int CardsOf(OnlineStage stage) => stage.Server.Get<Collectables>().AllOf(stage.UserId).Collections!
        .Sum(collection => collection.UserState!.OwnedPiecesByItemId!.Values.Sum());

    private static void Dismiss<T>(OnlineStage stage) where T : Component
    {
        stage.Await<T>();
        stage.Press(Key.Escape);
    }

    /// <returns>False, to go on waiting.</returns>
    private static bool DismissAny(OnlineStage stage)
    {
        if (stage.Get<DialogManager>().ForemostDialog is { CurrentState: DialogState.SHOWN } dialog) dialog.CloseDialog();
        return false;
    }

    private static void AssertQuietAndTrue(OnlineStage stage, bool allowsErrors = false)
    {
        stage.Settle();
        stage.RunUntil(() => stage.Get<DialogManager>().CreatedDialogCount == 0 && stage.Get<SequenceRunner>().CurrentTask is null,
            "the menu");
        stage.RunUntil(() => stage.World.Find<UserCoinsText>() is { Paused: false } coins && coins.VisibleCurrency == stage.Account.Coins,
            "coins");
        Assert.Equal(stage.Account.Charges, stage.World.Find<UserChargesText>()!.VisibleCurrency);
        Assert.False(stage.Get<GiftboxManager>().HasTicket);
        Assert.True(allowsErrors || !stage.Errors.Any(), string.Join('\n', stage.Errors));
    }

    private sealed class Handler(int priority, List<int> asked) : IGiftboxTicketHandler
    {
        public bool OnTicketReceived()
        {
            asked.Add(priority);
            return priority == 3;
        }
    }
}
