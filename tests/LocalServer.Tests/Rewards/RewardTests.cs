/*
 * Tests prizes, balances, waiting notifications, news feeds and gift codes from the server's own
 * state to what the player is told. A new server and player stand ready for each case, with 1000
 * coins and 30 charges, from which the expected sums are reckoned. Changes go in through server.Do
 * or as requests; Take reads the pushes a player has received, Call the answer to a request. Tests
 * about time move it with Restart and Run, so their steps must keep their order.
 */
using DataMainServer;
using DataMainServer.Charges;
using DataMainServer.CoinPromoCodes;
using DataMainServer.DebugService;
using DataMainServer.EventBroadcast;
using DataMainServer.PersistentNotifications;
using DataMainServer.User;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer.Tests;

public sealed class RewardTests : IDisposable
{
    private readonly TestServer server = new(staging: true);
    private readonly TestPlayer player;

    public RewardTests() => player = server.NewPlayer();

    private Ledger Ledger => server.Get<Ledger>();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_whole_prize_is_stored_told_and_logged_and_can_be_spent_once()
    {
        var prize =
            new Prize { Coins = 500, Charges = 4, Trophy = "ring_default", Giftboxes = { [2] = 1 }, ScratchCards = { [0] = 3 }, Spins = 2 };
        // The prize goes through its wire form and back before it is given, so anything lost in
        // that conversion would be missed below.
        server.Do<Ledger>(ledger => ledger.Give(player.Id, Prize.Of(prize.ToReward(default)), CoinChangeReason.QUEST_REWARD));

        Assert.Equal(1500, player.Take<CoinsChangedEvt>().Single().CoinsAfter);
        Assert.Equal(34, player.Take<ChargesIncreasedEvt>().Single().CurrentChargeAmount);
        // The newest line comes first, and the opening balance is a line of its own: 1000, then
        // 1000 + 500 = 1500.
        Assert.Equal(
            [(500, 1500, CoinChangeReason.QUEST_REWARD), (1000, 1000, CoinChangeReason.ACCOUNT_CREATION)],
            player.Call<GetCoinLogRes>(new GetCoinLogReq()).Logs!.Select(line => (line.CoinsDiff, line.CoinsAfter, line.Reason)));
        Assert.Equal(
            (1, 3, 2), (Ledger.TrophiesOf(player.Id)["ring_default"], TicketsOf(TicketKind.ScratchCard), TicketsOf(TicketKind.FreeSpin)));

        bool TakeBox(int tier) => server.Do((Ledger ledger) => ledger.TryTakeTicket(player.Id, new Ticket(TicketKind.Giftbox, tier)));
        bool TakeCoins(long coins) => server.Do((Ledger ledger) => ledger.TryTakeCoins(player.Id, coins, CoinChangeReason.ARENA_START));
        // The calls run from left to right. There is no box of tier 1; the only one of tier 2 goes
        // once; 1501 coins are refused whole and leave 1500, which can then be taken to the last.
        Assert.Equal([false, true, false, false, true], [TakeBox(1), TakeBox(2), TakeBox(2), TakeCoins(1501), TakeCoins(1500)]);
        Assert.Equal((0, 1500), (player.Coins, player.SignIn().MaxCoinsReached));
    }

    /// <summary>
    /// Of 30 charges, 10 used leave 20, and 31 used leave 0 and no debt. Negative reports change
    /// nothing; with int.MinValue a plain subtraction would overflow.
    /// </summary>
    [Theory]
    [InlineData(10, 20)]
    [InlineData(31, 0)]
    [InlineData(-5, 30)]
    [InlineData(int.MinValue, 30)]
    public void A_report_of_charges_is_never_refused_and_never_gives(int consumed, int left) =>
        Assert.Equal(left, player.Call<ConsumeChargeRes>(new ConsumeChargeReq { ConsumedChargeCount = consumed }).CurrentChargeCount);

    [Fact]
    public void Free_charges_stop_at_their_limit_and_bought_ones_pass_it()
    {
        int GiveFree() => server.Do((Ledger ledger) => ledger.GiveFreeCharges(player.Id, 50));
        // Free charges fill up to 100: from 30 the first 50 make 80, and the next 50 give only 20.
        // Bought ones then lead to 150, where a free gift gives 0 and takes nothing back.
        Assert.Equal([50, 20], [GiveFree(), GiveFree()]);
        server.Do<Ledger>(ledger => ledger.GiveCharges(player.Id, 50));
        Assert.Equal((0, 150), (GiveFree(), player.Account.Charges));
    }

    [Theory]
    [InlineData(long.MaxValue, Ledger.MostCoins)]
    [InlineData(long.MinValue, 0)]
    public void No_amount_overflows_a_balance(long change, long balance)
    {
        player.Send(new AddCoinsReq { CoinChangeAmount = change });
        player.Send(new AddCoinsReq { CoinChangeAmount = change });
        Assert.Equal(balance, player.Coins);
    }

    [Fact]
    public void A_notification_pays_its_owner_once_and_not_before_its_time()
    {
        var prize = new Prize { Coins = 70, Charges = 2, Giftboxes = { [1] = 1 } };
        string id = server.Do((Notifications waiting) =>
            waiting.Leave(player.Id, FirstClubJoin, null, prize, CoinChangeReason.FIRST_CLUB_JOIN, from: server.Now.AddMinutes(1)));
        PersistentNotificationReward? Remove(TestPlayer who) =>
            who.Call<RemoveNotificationRes>(new RemoveNotificationReq { Id = id }).ClaimedReward;
        Assert.Equal(id, player.Take<NewNotificationEvt>().Single().Notification!.Id);
        // Too early: nothing is paid, and the notification must outlast the failed try.
        Assert.Null(Remove(player));

        server.Restart(after: TimeSpan.FromSeconds(30));
        Assert.Equal(
            70, player.SignIn().PersistentNotifications!.Notifications!.Single(waiting => waiting.Id == id).ClaimableReward!.Coins);
        // With the 30 seconds of the restart the minute is now full. A stranger gets nothing and
        // does not use it up for the owner.
        server.Run(30);
        Assert.Null(Remove(server.NewPlayer()));
        Assert.Equal((70, 1), Remove(player) is { } paid ? (paid.Coins, paid.GiftboxTier1Tickets) : default);
        Assert.Null(Remove(player));

        Assert.Equal(CoinChangeReason.FIRST_CLUB_JOIN, player.Take<CoinsChangedEvt>().Single().Reason);
        Assert.Equal((1070, 32, 1), (player.Coins, player.Account.Charges, TicketsOf(TicketKind.Giftbox)));
    }

    [Fact]
    public void A_notification_holds_only_what_its_dialog_can_show()
    {
        (PersistentNotificationType, Prize)[] unshown =
        [
            (LeveledUp, new() { Charges = 1 }),
            (FirstClubJoin, new() { Trophy = "ring_default" }),
            (BoardBrawlReward, new() { LuckyBoxes = { [1] = 1 } }),
        ];
        // Charges as such are allowed, since the test above pays them with FirstClubJoin; what
        // counts is the pair of type and prize.
        foreach (var (type, prize) in unshown)
            Assert.Throws<ArgumentException>(() => server.Do<Notifications>(waiting => waiting.Leave(player.Id, type, null, prize)));
    }

    [Fact]
    public void A_feed_gives_its_last_items_oldest_first_and_forgets_a_subscriber_with_the_socket()
    {
        const string news = "hotBoardRewardClaimed4";
        static string? NameIn(byte[] item) => Records.Read<UserRep>(item).Name;
        // The name carries the number, so the order can be read back; the publisher is merely some
        // resident.
        void Publish(string channel, int number) => server.Do<Feeds>(feeds =>
            feeds.Publish(channel, server.Get<Residents>().All.ElementAt(number).Id, new UserRep { Name = $"{number}" }));
        for (int i = 1; i <= 60; i++) Publish(news, i);

        Assert.Equal(["59", "60"], player.Call<SubscribeRes>(new SubscribeReq { Channel = news, GetLastItemCount = 2 })
            .LastEvents!.Select(NameIn));
        // He has not subscribed to this channel, so Single below fails if its news reach him.
        Publish("BroadcastChannelVipWinner", 1);
        Publish(news, 61);
        Assert.Equal("61", NameIn(player.Take<BroadcastEventEvt>().Single().EventData!));

        player.SignIn();
        // Of 61 items the feed keeps 50. The new sign-in drops the old socket, and the
        // subscription with it.
        Assert.Equal((false, 50), (server.Get<Feeds>().IsWatched(news), server.Get<Feeds>().CountOf(news)));
    }

    /// <summary>They are told a few at a time.</summary>
    [Fact]
    public void A_feed_reaches_all_who_listen()
    {
        const string news = "hotBoardRewardClaimed4";
        var listeners = Enumerable.Range(0, 120).Select(_ => server.NewPlayer()).ToList();
        listeners.ForEach(listener => listener.Send(new SubscribeReq { Channel = news }));
        server.Do<Feeds>(feeds => feeds.Publish(news, server.Get<Residents>().All.First().Id, new UserRep { Name = "1" }));
        Assert.All(listeners, static listener => Assert.Single(listener.Take<BroadcastEventEvt>()));
    }

    /// <summary>A battle's news hold its score, and an older one would stay on the screen.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(120)]
    public void Nobody_hears_older_news_after_newer_ones_whoever_has_made_them(int count)
    {
        const string news = "hotBoardRewardClaimed4";
        var listeners = Enumerable.Range(0, count).Select(_ => server.NewPlayer()).ToList();
        listeners.ForEach(listener => listener.Send(new SubscribeReq { Channel = news }));
        server.Run(1);
        for (int i = 1; i <= 3; i++)
        {
            // Only one round of due timers follows, so with 120 listeners the next news can come
            // while the last are still being handed out.
            server.Running.Do(() => server.Get<Feeds>().Publish(news, server.Get<Residents>().All.ElementAt(i).Id, new UserRep { Name = $"{i}" }));
            server.Running.RunDueTimers(TimeSpan.Zero);
        }
        for (int i = 0; i < 50; i++) server.Running.RunDueTimers(TimeSpan.Zero);
        Assert.All(listeners, static listener =>
        {
            string[] told = [.. listener.Take<BroadcastEventEvt>().Select(static one => Records.Read<UserRep>(one.EventData!).Name!)];
            // A listener may miss news in between, but must hear none out of order and must end
            // with the newest.
            Assert.Equal(told.Order(), told);
            Assert.Equal("3", told[^1]);
        });
    }

    [Fact]
    public void A_gift_code_serves_each_account_once_however_it_is_typed()
    {
        static (UsePromoCodeResult, long) Use(TestPlayer who, string? code) =>
            who.Call<UsePromoCodeRes>(new UsePromoCodeReq { PromoCode = code }) is var answer
                ? (answer.Result, answer.ClaimedCoins)
                : default;

        Assert.Equal((UsePromoCodeResult.INVALID_CODE, 0), Use(player, null));
        Assert.Equal((UsePromoCodeResult.SUCCESS, 1000), Use(player, " kalimera "));
        // Spaces around the code and its case do not count, so this is the code he has used
        // already.
        Assert.Equal((UsePromoCodeResult.ALREADY_USED, 0), Use(player, "KALIMERA"));
        Assert.Equal((UsePromoCodeResult.SUCCESS, 1000), Use(server.NewPlayer(), "Kalimera"));
        Assert.Equal(2000, player.Coins);
    }

    [Fact]
    public void An_administrators_message_is_found_once()
    {
        using var assets = new ChangedAssets();
        assets.Write("messages.json", """{ "Messages": [ { "Id": "a", "Text": "Mind the step.", "Type": "Warning" } ] }""");
        server.Options = assets.Use(server.Options);
        server.Restart();
        List<PersistentNotification> Waiting() => player.SignIn().PersistentNotifications!.Notifications!;

        // Signing in twice must not leave a second copy, so the first answer is dropped and the
        // next one is counted.
        Waiting();
        var message = Assert.Single(Waiting());
        Assert.Equal("Mind the step.", Records.Read<NotificationAdminMessage>(message.Data!).MessageText);
        player.Send(new RemoveNotificationReq { Id = message.Id });
        Assert.Empty(Waiting());
    }

    /// <summary>
    /// Adds up the tiers, so a count alone does not tell which tier was given.
    /// </summary>
    private int TicketsOf(TicketKind kind) => Ledger.TicketsOf(player.Id, kind).Values.Sum();
}
