using DataMainServer.GameEvents;
using DataMainServer.KeyGameEvent;
using Externals;
using Game;
using LocalServer.Tests;
using Tests.Stage.Menu;
using Zuvo.Localization;

namespace Tests.Stage.Events;

public sealed class AdventJourneyTests
{
    private const GameEventId Advent = GameEventId.ADVENT_CALENDAR;

    [Fact]
    public void A_win_brings_a_key_doors_open_plain_and_doubled_and_the_waiting_giftbox_is_upgraded()
    {
        using var stage = With(keys: 1, opened: [7, 8, 9, 10]);
        Open(stage);
        stage.Tap("Door3");
        stage.RunUntil(() => stage.See(LocText.ADVENT_CALENDAR_NOT_ENOUGH_KEYS) is not null, "refusal");
        Assert.Empty(stage.Line.Sent<OpenLockReq>());

        var game = OnlineGame.Begin(stage, TestGames.AboutToWin()).PlayToEnd();
        game.RunUntilSeen(LocText.ADVENT_HEADLINE);
        game.Leave();
        Open(stage);
        Assert.NotNull(stage.See("Keys today: 1/5"));
        long coins = stage.Account.Coins;
        OpenDoor(stage, 1);
        stage.RunUntil(() => stage.See("Giftbox pieces: 5/6") is not null && stage.See("Dice pieces: 5/24") is not null, "pieces");
        stage.Tap("Door2");
        stage.Await<WatchAdToDoubleDialog>();
        stage.Tap(LocText.SPINTHEWHEEL_WATCH_VIDEO);
        stage.WatchAdvert();
        stage.RunUntil(() => stage.See("UpgradeBox") is not null && stage.World.Find<WatchAdToDoubleDialog>() is null, "waiting box");
        Assert.Equal(coins + 300 + 600, stage.Account.Coins);

        stage.Tap("UpgradeBox");
        stage.Await<AdventSpecialOfferDialog>();
        stage.Tap(stage.Get<IAPStore>().GetLocalizedPriceOfProduct(IAPProductIdList.PersonalizedTier2));
        stage.ConfirmPurchase();
        stage.RunUntil(() => stage.World.Find<KeyEventDialog>() is null && stage.Get<KeyGameEvent>().NextDelivery is null, "upgrade");
        stage.Await<GiftboxOpeningDialog>();
        Assert.InRange(stage.Account.Coins, coins + 20_900, long.MaxValue);
        Assert.Null(stage.Server.Get<LocalServer.AdventGiftboxes>().NextFor(stage.UserId));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void The_calendar_that_begins_during_play_needs_no_new_sign_in()
    {
        var server = new TestServer(lively: true, start: new DateTime(2026, 11, 30, 23, 58, 0, DateTimeKind.Utc));
        using var stage = new OnlineStage(level: 10, server: server);
        var advent = stage.Get<KeyGameEvent>();
        Assert.False(advent.TryGetEvent(out _));
        stage.Skip(TimeSpan.FromMinutes(2));
        OnlineGame.Win(stage);
        stage.RunUntil(advent.HasUnlockableItems, "key");
        Assert.True(advent.TryGetTimeTillLastMomentWhenCanUnlock(out var left));
        Assert.Equal(23, left.Days);
    }

    [Fact]
    public void A_door_that_the_server_keeps_shut_is_not_celebrated_and_frees_the_counters()
    {
        using var stage = With(keys: 1);
        Open(stage);
        Assert.True(stage.World.Find<KeyEventDialog>()!.SceneObject.GetComponentInChildren<TutorialHandController>()!.IsPlaying);
        stage.Settle();
        stage.Save("gallery/events/advent-first-door");
        stage.Server.Do<LocalServer.AdventCalendar>(advent => advent.GiveKeys(stage.UserId, -1));
        OpenDoor(stage, 1);
        stage.RunUntil(() => stage.See(LocText.NOTIFICATION_ERROR_COMMON) is not null, "apology");
        Assert.NotNull(stage.See("Your keys: 0"));
        Assert.Equal(0, stage.See("Door1")!.GetComponentInChildren<AdventHouse>()!.Opening);
        var (earnings, kinds) = (stage.Get<EarningAnimatorManager>(), stage.Get<EarningKinds>());
        Assert.All([kinds.Coins, kinds.Charges], kind => Assert.False(earnings.GetCurrentTargetForEarning(kind)!.Paused));
    }

    [Fact]
    public void A_doubled_opening_that_failed_is_made_at_the_next_entry_into_the_menu()
    {
        using var stage = With(keys: 1);
        Open(stage);
        stage.Tap("Door1");
        stage.Await<WatchAdToDoubleDialog>();
        stage.Line.AnswerNext<OpenLockReq>(new OpenLockRes());
        stage.Tap(LocText.SPINTHEWHEEL_WATCH_VIDEO);
        stage.WatchAdvert();
        stage.RunUntil(() => stage.See(LocText.NOTIFICATION_ERROR_COMMON) is not null, "apology");

        OnlineGame.Lose(stage);
        stage.RunUntil(() => stage.Get<KeyGameEvent>().IsOpen(1), "door");
        Assert.Equal(100_000 - 50 + 600, stage.Account.Coins);
    }

    [Fact]
    public async Task The_last_door_brings_the_dice_and_the_boxes_are_handed_over_when_they_have_arrived()
    {
        await MenuArt.Prepare();
        using var stage = With(keys: 1, opened: [.. Enumerable.Range(2, 23)]);
        Open(stage);
        OpenDoor(stage, 1);
        stage.Await<DicePurchaseReceivedDialog>();
        Assert.NotNull(stage.See(LocText.DICE_COLLECTED));

        stage.RestartGame(after: TimeSpan.FromHours(5));
        stage.RunUntil(() => stage.World.Find<RewardGiftboxDialog>() is not null, "box", 30);
        stage.Settle();
        stage.Save("gallery/events/advent-box");
        Assert.Null(stage.See($"{Advent}_Page"));
        stage.Tap(LocText.OPEN_GIFTBOX);
        stage.Await<GiftboxOpeningDialog>();
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Dice_whose_answer_comes_after_the_calendar_was_closed_are_shown_at_the_next_entry_into_the_menu()
    {
        using var stage = With(keys: 1, opened: [.. Enumerable.Range(2, 23)]);
        var advent = stage.Get<KeyGameEvent>();
        advent.OpenLock(1, doubleRewards: false);
        stage.Exchange();

        OnlineGame.Lose(stage);
        stage.RunUntil(() => stage.CloseForemostUnless(stage.World.Find<DicePurchaseReceivedDialog>() is not null), "dice", seconds: 30);
        Assert.False(advent.HasUnlockedDiceCache);
    }

    [Fact]
    public void A_giftbox_that_arrives_in_the_open_calendar_is_opened()
    {
        using var stage = With(keys: 0, opened: [1, 2, 3, 4, 5, 6]);
        stage.RestartGame(after: stage.Get<KeyGameEvent>().NextDelivery!.Value - stage.Server.Now - TimeSpan.FromMinutes(2));
        Open(stage);
        stage.Skip(TimeSpan.FromMinutes(2));
        stage.Await<GiftboxOpeningDialog>();
        Assert.Null(stage.World.Find<KeyEventDialog>());
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_calendar_that_one_account_has_completed_stays_for_another_on_the_same_device()
    {
        using var stage = With(keys: 0, opened: [.. Enumerable.Range(1, 24)]);
        stage.RestartGame(after: TimeSpan.FromHours(5));
        stage.RunUntilMenu();
        Assert.Null(stage.PageOf(Advent));
        stage.Get<AuthenticationManager>().AuthenticateUser(stage.Server.NewPlayer(level: 12).Token);
        stage.AwaitText("Your keys: 0");
    }

    [Theory]
    [InlineData(199, false)]
    [InlineData(200, true)]
    public void On_the_last_days_the_doors_stay_shut_and_the_dice_cost_200_charges(int charges, bool isSold)
    {
        using var stage = OnLastDay(charges);
        Open(stage);
        stage.Tap("Door1");
        stage.RunUntil(() => stage.See(LocText.ADVENT_CALENDAR_TIME_OVER) is not null, "refusal");
        stage.Tap(LocText.BUY_BUTTON);
        if (isSold) stage.Await<NewCollectableUnlockedDialog>();
        else stage.RunUntil(() => stage.See(LocText.DICE_GAME_PANEL_NOT_ENOUGH_CHARGES_TEXT) is not null, "too few charges");
        int diceId = stage.Get<KeyGameEvent>().Info!.EarnableDice!.DiceId;
        Assert.Equal(isSold, stage.Server.Get<LocalServer.Collectables>().Owns(stage.UserId, "Dice", diceId));
        Assert.Equal(isSold ? 0 : charges, stage.Get<ChargesManager>().TotalCharges);
    }

    [Fact]
    public async Task Gallery()
    {
        await MenuArt.Prepare();
        using (var stage = With(keys: 2, opened: [1, 2, 4, 9, 13]))
        {
            Open(stage);
            stage.Save("gallery/events/advent");
            OpenDoor(stage, 3);
            stage.Settle();
            stage.World.Find<KeyEventDialog>()!.SceneObject.GetComponentInChildren<ZuvoHorizontalScrollSnap>()!.NextScreen();
            stage.Settle();
            stage.Save("gallery/events/advent-second-page");
            stage.Tap("UpgradeBox");
            stage.Await<AdventSpecialOfferDialog>();
            stage.Save("gallery/events/advent-upgrade");
        }
        using var lastDay = OnLastDay(charges: 200);
        Open(lastDay);
        lastDay.Save("gallery/events/advent-last-day");
        lastDay.Tap(LocText.BUY_BUTTON);
        lastDay.Save("gallery/events/advent-dice");
    }

    private static OnlineStage With(int keys, int[]? opened = null) => EventStage.During(Advent, coins: 100_000, prepare: (server, me) =>
    {
        server.Do<LocalServer.AdventCalendar>(advent => advent.GiveKeys(me.Id, 100));
        foreach (int door in opened ?? []) me.Call<OpenLockRes>(new OpenLockReq { LockNumber = door });
        server.Do<LocalServer.AdventCalendar>(advent =>
        {
            advent.GiveKeys(me.Id, -100);
            advent.GiveKeys(me.Id, keys);
        });
    });

    private static OnlineStage OnLastDay(int charges) =>
        new(level: 10, coins: 1000, charges: charges, prepare: static (server, _) => server.Begin(Advent, TimeSpan.FromDays(1)));

    private static void Open(OnlineStage stage) => stage.OpenAnew<KeyEventDialog>(Advent);

    internal static void OpenDoor(OnlineStage stage, int number)
    {
        stage.Tap($"Door{number}");
        stage.Await<WatchAdToDoubleDialog>();
        stage.Tap(LocText.DAILY_BONUS_DOUBLE_TEXT_4);
        stage.RunUntil(() => stage.World.Find<WatchAdToDoubleDialog>() is null, "choice made");
    }
}
