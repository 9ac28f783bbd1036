using DataMainServer;
using DataMainServer.GameEvents;
using DataMainServer.InAppPurchase;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class PurchaseJourneyTests
{
    private const string SmallPack = "Buy-" + IAPProductIdList.CoinsPack1;

    [Fact]
    public void A_player_short_of_coins_meets_the_offer_then_the_store_and_his_coins_fly_in_once()
    {
        using var stage = WithOffer(GameEventId.IAPOFFER_BREAKTHEBANK_V1, coins: 10);
        stage.Get<LocalStatsService>().Modify(static stats => stats.ShowAdEventAcc = 1);
        stage.Tap("BetRoom1_Page0");
        Await<SpecialOfferDialog>(stage);
        stage.Press(Key.Escape);
        Await<StoreDialog>(stage);

        stage.Tap(SmallPack);
        stage.AnswerPurchase(LocText.CANCEL_BUTTON);
        Await<StoreDialog>(stage);
        Assert.Equal(10, stage.Account.Coins);
        Assert.True(stage.Get<IAdInterstitialShowPredicate>().ShouldShow());

        stage.Tap(SmallPack);
        stage.ConfirmPurchase();
        // The show begins before the coins fly.
        stage.Run(0.4);
        Assert.Equal(10, Counter(stage));
        Assert.Equal(1, ShowsWithin(stage, seconds: 8));
        Assert.Equal(20_010, Counter(stage));
        Assert.Equal([20_000], Purchases(stage));
        Assert.False(stage.Get<IAdInterstitialShowPredicate>().ShouldShow());
        LeaveWheel(stage);
        Assert.Equal(0, stage.Get<DialogManager>().CreatedDialogCount);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Who_buys_the_offer_is_spared_the_store_and_sees_the_offer_no_more()
    {
        using var stage = WithOffer(GameEventId.IAPOFFER_BREAKTHEBANK_V1, coins: 10);
        Assert.NotNull(stage.See("CoinOffer"));
        stage.Tap("Shop");
        Await<SpecialOfferDialog>(stage);
        stage.Tap("BuyOffer");
        stage.ConfirmPurchase();
        Assert.Equal([55_000], Purchases(stage));
        LeaveWheel(stage);
        Assert.Equal(0, stage.Get<DialogManager>().CreatedDialogCount);
        Assert.Null(stage.See("CoinOffer"));
        stage.RunUntil(() => !stage.Get<StoreDialogLauncher>().PurchasedRecently, "end of the rest after a purchase");
        stage.Tap("Shop");
        Await<StoreDialog>(stage);
    }

    [Fact]
    public void The_picture_offer_pays_exactly_the_extra_coins_that_it_shows()
    {
        using var stage = WithOffer(GameEventId.IAPOFFER_WEBIMAGE_V1, coins: 0);
        stage.Tap("PictureOffer");
        stage.RunUntilOfferShows();
        Assert.NotNull(stage.See("66,000"));
        stage.Tap("BuyOffer");
        stage.ConfirmPurchase();
        Assert.Equal([66_000], Purchases(stage));
    }

    [Fact]
    public void An_offer_bought_while_the_line_was_down_pays_its_extra_coins_also_after_its_end()
    {
        using var stage = WithOffer(GameEventId.IAPOFFER_WEBIMAGE_V1, coins: 0);
        stage.Tap("PictureOffer");
        stage.RunUntilOfferShows();
        stage.Tap("BuyOffer");
        stage.Line.IsStalled = true;
        stage.ConfirmPurchase();
        stage.Line.Cut();
        stage.Line.IsStalled = false;
        stage.Line.Mend();
        stage.RestartGame(TimeSpan.FromDays(6));
        stage.RunUntilMenu();
        Assert.Equal([66_000], Purchases(stage));
    }

    [Fact]
    public void The_secret_prize_is_a_page_of_the_pager_in_place_of_the_placeholder()
    {
        using var stage = WithOffer(GameEventId.PIGGY_SECRET_PRIZE, coins: 1000);
        Assert.Equal(["SecretPrizePage"], stage.Get<MenuEventView>().Pages.Pages.Select(static page => page.Name));
        stage.Tap("SecretPrizePage");
        Await<SecretPiggyEventDialog>(stage);
    }

    [Theory]
    [InlineData("TournamentTile"), InlineData(nameof(StarterPackPage)), InlineData("TooLowLevel")]
    public void What_is_locked_sells_the_pack_and_the_menu_comes_back_at_its_level(string button)
    {
        using var stage = new OnlineStage(level: 3);
        var menu = stage.Get<MainMenuUI>();
        if (button == nameof(StarterPackPage)) stage.TurnTo(stage.World.Find<StarterPackPage>()!);
        stage.Tap(button);
        Await<StoreDialogPurchaseButton>(stage);
        stage.Tap("Buy-" + IAPProductIdList.StarterPackLevelBoost2);
        stage.ChooseItem();
        stage.ConfirmPurchase();
        stage.RunUntil(() => menu.IsDestroyed, "the new menu");
        stage.RunUntilMenu();
        Assert.True(stage.Get<MainMenuUI>().AreTournamentsUnlocked());
        Assert.Equal(1, ShowsWithin(stage, seconds: 5));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void What_is_locked_offers_the_pack_once_in_a_session_and_then_only_says_what_waits_there()
    {
        using var stage = new OnlineStage(level: 3);
        stage.Touch("TournamentTile");
        Assert.NotNull(stage.See(Translator.T(LocKey.LOCKED_TOURNAMENT, 20)));
        Assert.Equal(1, stage.Get<DialogManager>().CreatedDialogCount);
        stage.Settle();
        stage.Press(Key.Escape);
        stage.Settle();
        stage.ReenterMenu();
        foreach (var (button, text, level) in new[]
        {
            ("ClubsTile", LocKey.LOCKED_CLUBS, 6), ("TooLowLevel", LocKey.LOCKED_EVENTS, 5), ("TournamentTile", LocKey.LOCKED_TOURNAMENT, 20),
        })
        {
            stage.Touch(button);
            stage.Run(0.5);
            Assert.NotNull(stage.See(Translator.T(text, level)));
            stage.Run(8);
            Assert.Equal(0, stage.Get<DialogManager>().CreatedDialogCount);
        }
    }

    [Fact]
    public void Who_lost_his_last_coins_buys_more_at_the_table_and_is_not_shown_them_again_in_the_menu()
    {
        using var stage = new OnlineStage(coins: 60);
        var game = OnlineGame.Begin(stage, TestGames.AboutToLose()).PlayToEnd();
        long left = stage.Account.Coins;
        stage.Tap("Rematch");
        Await<StoreDialog>(stage);
        stage.Tap(SmallPack);
        stage.ConfirmPurchase();
        Assert.Equal(1, ShowsWithin(stage, seconds: 5));
        game.Leave();
        Assert.Equal(0, ShowsWithin(stage, seconds: 4));
        Assert.Equal(left + 20_000, Counter(stage));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void After_a_game_a_piggy_breaks_at_the_table_and_the_end_of_the_adverts_leads_to_the_menu()
    {
        using var stage = new OnlineStage();
        var game = OnlineGame.Begin(stage, TestGames.AboutToLose()).PlayToEnd();
        stage.Buy(IAPProductIdList.PiggyBreak1);
        game.RunUntilSeen("+20,010");
        Await<GameEndRematchDialog>(stage);
        stage.Buy(IAPProductIdList.NoMoreAds1);
        stage.RunUntil(() => stage.Scene == "MainMenu", "menu");
        game.RunUntilSeen("PremiumPiggyButton");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Giftboxes_are_not_sold_where_the_server_forbids_it()
    {
        using var stage = new OnlineStage();
        var store = stage.Get<IAPStore>();
        store.AreGiftboxPurchasesDisabled = true;
        store.PurchaseProduct(IAPProductIdList.DiceGiftboxTier2, "Test");
        store.PurchaseProduct(IAPProductIdList.GiftDiceGiftboxTier3, "Test");
        Assert.Equal(0, stage.Get<DialogManager>().CreatedDialogCount);
        stage.Buy(IAPProductIdList.CoinsPack1);
        Assert.Equal([20_000], Purchases(stage));
    }

    [Fact]
    public void Purchases_that_wait_for_their_turn_are_shown_once_each()
    {
        using var stage = new OnlineStage();
        IIAPStoreListener shop = stage.Get<IAPStore>();
        for (int i = 0; i < 3; i++) shop.ProcessPurchase(IAPProductIdList.CoinsPack1, $"t{i}", new() { PurchasedCoinAmount = 5 });
        Assert.Equal(3, ShowsWithin(stage, seconds: 18));
        Assert.Empty(stage.Get<IAPSuccessHandlerGlobal>().GetPurchasesToShow());
    }

    [Fact]
    public void Coins_bring_the_wheel_also_after_a_purchase_that_has_nothing_to_show()
    {
        using var stage = new OnlineStage();
        stage.Buy(IAPProductIdList.NoMoreAds1);
        stage.Buy(IAPProductIdList.CoinsPack1);
        LeaveWheel(stage);
    }

    [Theory]
    [InlineData("line cut"), InlineData("answer lost"), InlineData("server off"), InlineData("game killed")]
    public void A_purchase_arrives_exactly_once(string mishap)
    {
        using var stage = new OnlineStage(coins: 10);
        stage.Get<IAPStore>().PurchaseProduct(IAPProductIdList.CoinsPack1, "Test");
        stage.Settle();
        if (mishap is "answer lost") stage.Line.LosesNextWebAnswer = true;
        else stage.Line.IsStalled = true;
        stage.ConfirmPurchase();
        if (mishap is "line cut" or "game killed") stage.Line.Cut();
        if (mishap is "server off") stage.Server.Kill();
        stage.Line.IsStalled = false;

        if (mishap is "game killed") stage.RestartGame();
        else stage.RunUntil(() => stage.See(LocText.NOTIFICATION_IAP_PENDING) is not null, "word of the delay");
        if (mishap is "server off") stage.Server.Start();
        stage.Line.Mend();
        stage.RunUntilMenu();
        stage.RunUntil(() => Counter(stage) == 20_010, "the coins", seconds: 15);
        stage.RunUntil(() => ZuvoPlayerPrefs.GetString("OpenPurchaseOrders") == "[]", "the server's last word", seconds: 15);
        stage.Exchange();
        Assert.Equal(1, stage.Get<IAPStore>().TotalIAPCount);

        stage.RestartGame();
        stage.RunUntilMenu();
        Assert.Equal([20_000], Purchases(stage));
        Assert.Equal(1, stage.Get<IAPStore>().TotalIAPCount);
        Assert.Equal("[]", ZuvoPlayerPrefs.GetString("OpenPurchaseOrders"));
    }

    [Fact]
    public void A_forged_declaration_gets_the_failure_toast_and_nothing_else()
    {
        using var stage = new OnlineStage(coins: 10);
        var helper = stage.Get<PersonalizedIAPHelper>();
        for (int taps = 0; taps < 2; taps++)
            helper.DeclareAndPurchase(new() { Coins = 9_000_000 }, IAPProductIdList.PersonalizedTier1, "Test");
        stage.ConfirmPurchase();
        stage.Settle();
        Assert.Single(stage.Line.Sent<DeclarePersonalizedIapRewardsReq>());
        Assert.NotNull(stage.See(LocText.NOTIFICATION_IAP_FAILED));
        Assert.Equal((10, 0, 0), (stage.Account.Coins, stage.Get<IAPStore>().TotalIAPCount, stage.Get<DialogManager>().CreatedDialogCount));
    }

    [Theory]
    [InlineData(StoreSegment.Default, 0)]
    [InlineData(StoreSegment.FreeBonuses, 1)]
    public void The_store_with_segments_opens_at_the_wanted_one_and_its_bundle_is_one_that_the_server_sells(StoreSegment wanted, float place)
    {
        using var stage = new OnlineStage(coins: 0, charges: 0);
        var launcher = stage.Get<StoreDialogLauncher>();
        launcher.StoreVersion = 1;
        launcher.Show("Test", targetSegment: wanted);
        var scroll = Await<SegmentedStoreDialog>(stage).Scroll;
        Assert.Equal(place, scroll.HorizontalNormalizedPosition, 0.001);
        scroll.HorizontalNormalizedPosition = 0;
        stage.Frames(2);
        stage.Tap("Buy-Bundle");
        stage.ConfirmPurchase();
        Assert.Equal(
            (SegmentedStoreDialog.Bundle.Coins, SegmentedStoreDialog.Bundle.Charges), (stage.Account.Coins, stage.Account.Charges));
    }

    [Fact]
    public void The_server_knows_every_product_and_each_larger_pack_is_better_value()
    {
        using var stage = new OnlineStage();
        var store = stage.Get<IAPStore>();
        Assert.Equal(IAPProductIdList.GetAllProductIds(), store.AllPurchaseInfos.Select(static info => info.ItemId));
        Assert.Equal("$2.49", store.GetLocalizedPriceOfProduct(IAPProductIdList.CoinsOffer02));
        Assert.Equal(0.99, store.GetDefaultUSDPriceOfProduct("unknown"));
        Assert.Equal(
            [0, 0.1f, 0.2f, 0.4f, 0.6f, 1],
            Wares.CoinPacks.Select(pack => Discount.RoundDiscountPercentage(Discount.CalculateDiscount(
                1.99m, 20_000, store.GetPriceOfProduct(pack.ProductId), store.GetPurchaseItemInfo(pack.ProductId)!.Coins))));
    }

    [Fact]
    public void The_history_keeps_the_ten_newest_declarations_over_a_restart_and_knows_which_are_recent()
    {
        using var stage = new OnlineStage();
        for (int coins = 1; coins <= 11; coins++)
            stage.Get<PersonalizedPurchaseDeclarationHistory>().Add(new() { Coins = coins }, "tier", "Test");
        stage.RestartGame(after: TimeSpan.FromMinutes(4));
        Assert.Equal([false, true, false, false], [Knows(1), Knows(2), Knows(2, charges: 1), Knows(2, minutes: 3)]);

        bool Knows(long coins, int charges = 0, int minutes = 5) => stage.Get<PersonalizedPurchaseDeclarationHistory>()
            .TryGetRecentDeclaration(new() { Coins = coins, Charges = charges }, "tier", TimeSpan.FromMinutes(minutes), out _);
    }

    /// <summary>It follows every purchase of coins.</summary>
    private static void LeaveWheel(OnlineStage stage)
    {
        stage.Await<SpinTheWheelContainerDialog>();
        stage.Press(Key.Escape);
        stage.Await<SpinTheWheelConfirmCloseDialog>();
        stage.Tap(LocText.MAYBE_LATER_BUTTON);
        stage.AwaitQuietMenu();
    }

    /// <summary>The start sequence has shown the offer, and the player has closed it.</summary>
    private static OnlineStage WithOffer(GameEventId kind, long coins)
    {
        var stage = new OnlineStage(level: 5, coins, prepare: (server, _) => server.Begin(kind));
        stage.RunUntilOfferShows();
        stage.Press(Key.Escape);
        stage.AwaitQuietMenu();
        return stage;
    }

    private static T Await<T>(OnlineStage stage) where T : class
    {
        stage.RunUntil(() => Foremost() is not null, typeof(T).Name);
        stage.Settle();
        return Foremost()!;

        T? Foremost() => stage.Get<DialogManager>().ForemostDialog?.SceneObject.GetComponentInChildren<T>();
    }

    private static int ShowsWithin(OnlineStage stage, int seconds)
    {
        HashSet<CoinsPurchasedAnimation> seen = [];
        for (int i = 0; i < seconds; i++)
        {
            seen.UnionWith(stage.Services.Home!.GetComponentsInChildren<CoinsPurchasedAnimation>());
            stage.Run(1);
        }
        return seen.Count;
    }

    private static long Counter(OnlineStage stage) => long.Parse(
        stage.Services.Home!.GetComponentInChildren<UserCoinsText>()!.GetComponent<Purse>()!.Sum.Text.Where(char.IsDigit).ToArray());

    private static IEnumerable<long> Purchases(OnlineStage stage) => stage.Server.Get<Ledger>().LogOf(stage.UserId)
        .Where(static entry => entry.Reason == CoinChangeReason.IN_APP_PURCHASE).Select(static entry => entry.CoinsDiff);
}
