/*
 * Runs quest scenarios from start to end against a server that lives in the test: quests are dealt
 * to a player, the game is driven by taps, keys, skipped time and a line that can be cut, and the
 * results are read back. Holding builds the stage with its quests, Open brings it to the logbook,
 * and ClaimPlain and Reconnect are the steps that several tests share. Most checks compare sums
 * that start from the coins and charges given in Holding. Where the line fails, the point is that
 * the server's account and the client's view agree again afterwards.
 */
using DataMainServer.FriendInvitation;
using DataMainServer.Quests;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;
using static DataMainServer.Quests.QuestType;

namespace Tests.Stage;

public sealed class QuestJourneyTests
{
    /// <summary>
    /// The stakes are 50,000 coins and 100 charges. The doubled quest pays 3,000 and the week's
    /// step 2,000, so 55,000 must remain after the restart. Two swaps and one refill take 30
    /// charges together, which leaves 70.
    /// </summary>
    [Fact]
    public void A_quest_moves_at_the_table_is_claimed_doubled_and_its_slot_refilled_and_another_is_swapped()
    {
        // Four claims are already counted, so the claim made here is the fifth, and that one
        // brings the week's step which CollectStep collects.
        using var stage = Holding(claims: 4, (ROLL_66, 0, 1), (WIN_GAMES, 0, 2), (HIT_CHECKERS, 0, 8));
        // The four checkers on the one point need two turns: 2 and 1 take off two, the double six
        // takes off the rest. So the first turn leaves ROLL_66 at "0 / 1", and the last one
        // completes it and wins the game, which moves WIN_GAMES to "1 / 2".
        var game = OnlineGame.Begin(stage, OnlineGame.Race([(1, 4)], [(6, 15)], 2, 1, 2, 1, 6, 6)).RunUntilRunning();
        game.PlayTurn();
        stage.Press(Key.Escape);
        game.RunUntilSeen("0 / 1");
        stage.Press(Key.Escape);
        stage.Settle();
        game.PlayToEnd().Leave();
        stage.RunUntil(() => stage.See(LocText.CLAIM_QUEST_TIP) is not null, "tip");
        Assert.Equal("1", stage.Get<MainMenuUI>().QuestsButton.Badge);
        Assert.NotNull(stage.Get<AndroidNotificationsCenter>().DueTimeOf(PushNotificationIds.QUEST_CLAIM_REMINDER));

        long coins = stage.Account.Coins;
        Open(stage);
        Assert.NotNull(stage.See("1 / 2"));
        stage.Tap("Claim1");
        stage.Await<QuestBonusDialog>();
        stage.Tap(Translator.T(LocKey.DAILY_BONUS_DOUBLE_TEXT_3, 2));
        stage.WatchAdvert();
        stage.RunUntil(() => stage.See("Refill1") is not null, "empty slot");
        // Waits on the shown counter and not on the account, since the two payments are animated
        // one after the other and have to be told apart.
        stage.RunUntil(() => ShownCoins(stage) == coins + 3000, "the quest's coins");
        stage.Tap("CollectStep");
        stage.RunUntil(() => ShownCoins(stage) == coins + 5000, "the week's coins");
        Assert.Null(stage.Get<AndroidNotificationsCenter>().DueTimeOf(PushNotificationIds.QUEST_CLAIM_REMINDER));

        foreach (string button in (string[])["Swap3", "Swap3", "Refill1"])
        {
            stage.Tap(button);
        }
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.Equal((0, null), (stage.Get<DialogManager>().CreatedDialogCount, stage.See(LocText.CLAIM_QUEST_TIP)));

        stage.RestartGame();
        stage.RunUntilMenu();
        // Read after a restart, so the numbers come from what was kept and not from the state of
        // the screen that was just used.
        Assert.Equal((coins + 5000, 70), (stage.Get<UserRepStorage>().UserRepData!.Coins, stage.Get<ChargesManager>().TotalCharges));
        Assert.Equal((3, 20), (stage.Get<QuestManager>().Quests.Count, stage.Get<QuestManager>().QuestRenewChargesPrice));
        // The first refill has raised the price from 20 to 40. Skipping 25 hours passes into the
        // next day, and the price is back at 20.
        Assert.Equal(40, stage.Get<QuestRefillCost>().GetCostForUsageNow());
        stage.Skip(TimeSpan.FromHours(25));
        Assert.Equal(20, stage.Get<QuestRefillCost>().GetCostForUsageNow());
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// Five checkers are left to bear off: the 4 takes one, the 1 hits, and the double six takes
    /// the other four. The opponent is still on the bar by then, which makes the win a backgammon.
    /// </summary>
    [Fact]
    public void A_game_counts_its_hits_blocks_doubles_and_its_kind_of_win()
    {
        // Every type is dealt with a target of 9, so no quest completes and a wrongly counted type
        // would show up as well.
        using var stage = Holding(claims: 0, [.. Enum.GetValues<QuestType>().Select(static type => (type, 0, 9))]);
        // The one can only be played by a hit; the opponent's fours don't get him off the bar, and the sixes end the game.
        var setup = new LocalServer.TableSetup
        {
            Position = new()
            {
                BlackBoardCheckers = [new(3, 5)], BlackHomeCheckers = 10,
                WhiteBoardCheckers = [new(21, 1), new(12, 14)],
            },
            Dice = [4, 1, 4, 4, 6, 6], IsOpponentObliging = true,
        };
        OnlineGame.Begin(stage, setup).PlayToEnd();
        stage.Settle();
        // The filter asks for exactly 1, so a type counted twice drops out of the list. The
        // opponent's double four must therefore not count as ROLL_DOUBLE. The names stand in the
        // order in which the quests were dealt.
        Assert.Equal(
            [WIN_GAMES, HIT_CHECKERS, ROLL_DOUBLE, BLOCK_OPPONENT, PLAY_GAMES, WIN_GAMES_BACKGAMMON, WIN_WITHOUT_GETTING_HIT, ROLL_66],
            stage.Server.QuestsOf(stage.UserId).Where(static quest => quest.ProgressCurrent == 1).Select(static quest => quest.QuestType));
    }

    [Fact]
    public void A_game_with_a_friend_counts_itself_an_offered_double_and_only_its_first_emote()
    {
        using var stage = Holding(claims: 0, (OFFER_DOUBLES, 0, 9), (USE_EMOTICONS, 0, 9), (PLAY_WITH_A_FRIEND, 0, 9));
        var friend = stage.Server.NewPlayer();
        stage.Server.Do((LocalServer.Friendships friendships) => friendships.Begin(stage.UserId, friend.Id));
        // The friendship was made on the server while the client was already running; the restart
        // lets the client load it.
        stage.RestartGame();
        stage.RunUntilMenu();
        var game = OnlineGame.Begin(stage, OnlineGame.Race([(1, 6)], [(5, 15)], 1, 2), opponent: friend).RunUntilRunning();
        // Both emotes are sent, as the count of requests below shows, but the quest may move only
        // for the first.
        for (int emote = 0; emote < 2; emote++)
        {
            stage.Tap("Chat");
            stage.Touch("Emote 13");
            stage.Run(4);
        }
        // With the dice 1, 2 the opponent has the first turn. The player can offer the double only
        // when his own turn comes.
        game.Opponent.PlayTurn();
        game.RunUntilSeen("Doubling");
        stage.Touch("Doubling");
        stage.RunUntil(() => game.Opponent.IsAsked, "offer");
        // A refused double ends the game, and with it the game with a friend is counted.
        game.Opponent.Answer(takes: false);
        stage.Settle();
        Assert.Equal(2, stage.Line.Sent<DataGameServer.SendChatMessageReq>().Count);
        Assert.Equal([1, 1, 1], stage.Server.QuestsOf(stage.UserId).Select(static quest => quest.ProgressCurrent));
    }

    [Fact]
    public void A_newcomer_who_follows_the_link_completes_the_invitation_and_can_be_greeted()
    {
        using var stage = Holding(claims: 0, (INVITE_FRIEND_TO_INSTALL, 0, 1));
        Open(stage);
        stage.Tap("Invite1");
        stage.RunUntil(() => stage.See(LocText.INVITE_FRIENDS_QUEST_HINT) is not null, "invitation");
        // Takes the link straight from the server, in the player's own session, because the test
        // has no other app to which it could be shared.
        string link = stage.Server.Do((LocalServer.Invitations invitations) => invitations
            .CreateFriendInvitationLink(stage.Server.Get<LocalServer.Sessions>().Find(stage.UserId)!, new()).InvitationURL!);
        // The invitation's id is the last part of the link's path, hence the split at the slashes.
        stage.Server.NewPlayer(name: "Nikos").Call<ProcessFriendInviteV2Res>(
            new ProcessFriendInviteV2Req { InvitationId = link.Split('/')[^1] });
        // The inviting client has not been restarted yet, so it has to learn of the completed
        // quest while it runs.
        stage.RunUntil(() => stage.Get<QuestManager>().CompleteQuestCount == 1, "complete quest");

        stage.RestartGame();
        stage.RunUntil(() => stage.See(LocText.FRIEND_INVITATION_JOINED_TITLE) is not null, "friend", 30);
        stage.Settle();
        stage.Save("gallery/competitions/friend-joined");
        stage.Tap(LocText.FRIEND_INVITATION_SAY_HELLO);
        stage.RunUntil(() => stage.World.Find<MainMenuFriendsPanel>()?.IsShown == true, "chat");
        // Opening the chat must use up the news, or the same greeting would be offered again at a
        // later start.
        Assert.DoesNotContain(
            stage.Server.Get<LocalServer.Notifications>().Of(stage.UserId),
            static news => news.Type == DataMainServer.PersistentNotifications.PersistentNotificationType.FriendInvitationJoined);

        // The menu's other news waits until this chat is closed, but not the thanks for a gift that is sent from it.
        stage.Settle();
        stage.Tap("SendGift", IAPProductIdList.GiftCoinsPack1, "BuyAndSend");
        stage.ConfirmPurchase();
        stage.RunUntilRead(LocText.SEND_GIFT_SUCCESS_NOTIFICATION);
        stage.Settle();
        stage.Tap(LocText.OK_BUTTON);
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// The quests end at 3 of 9, 1 of 1 and 0 on the new one. WIN_GAMES gets two steps for a target
    /// of 1, so the second must be dropped and not carried over.
    /// </summary>
    [Fact]
    public void Every_step_counts_once_when_the_line_is_cut_and_none_lands_on_a_swapped_quest()
    {
        using var stage = Holding(claims: 0, (HIT_CHECKERS, 0, 9), (WIN_GAMES, 0, 1), (ROLL_66, 0, 2));
        var quests = stage.Get<QuestManager>();
        foreach (var (type, steps) in new[] { (HIT_CHECKERS, 3), (WIN_GAMES, 2) })
        {
            // The server gets the same number of steps on its own side before the client reports
            // them, so a report that is sent again after the cut could be counted twice if the two
            // were simply added.
            stage.Server.Do<LocalServer.QuestFacts>(facts => facts.Count(stage.UserId, type, steps));
            stage.Line.CutAfter<SetSlotProgressReq>();
            for (int i = 0; i < steps; i++) quests.HandleQuestEvent(type);
            Reconnect(stage);
        }
        // The swap is still under way when the next line reports a ROLL_66. That step belongs to
        // the old quest, so the new one in slot 3 must stay at 0. Slots are numbered from 1.
        quests.RenewSlot(3, static (_, _) => { }, static () => { }, QuestManager.RenewType.RenewNotYetCompleted);
        quests.HandleQuestEvent(ROLL_66);
        stage.Settle();

        Assert.Equal([3, 1, 0], stage.Server.QuestsOf(stage.UserId).Select(static quest => quest.ProgressCurrent));
        Assert.Equal([3, 1, 0], quests.Quests.Select(static quest => quest.ProgressCurrent));
        Assert.Equal("1", stage.Get<MainMenuUI>().QuestsButton.Badge);
    }

    /// <summary>
    /// The quest starts at 1 of 3, and the two wins without a line bring it to 3. The handler is
    /// attached before the cut, so a second announcement, made offline or after the return, would
    /// give 2, and a lost one 0.
    /// </summary>
    [Fact]
    public void What_was_completed_while_the_line_was_down_is_announced_once_when_it_is_back()
    {
        using var stage = Holding(claims: 0, (WIN_GAMES, 1, 3));
        int told = 0;
        stage.Get<QuestManager>().OnQuestComplete += _ => told++;
        stage.Line.Cut();
        stage.Run(0.5);
        for (int win = 0; win < 2; win++)
        {
            stage.Server.FinishGame(stage.UserId);
            stage.Get<QuestManager>().HandleQuestEvent(WIN_GAMES);
        }
        Reconnect(stage);
        stage.Settle();
        Assert.Equal(1, told);
    }

    /// <summary>
    /// The request arrives and only its answer is lost, so the client can't know whether it was
    /// paid. One reward of 1,500 makes 51,500; a second payment would make 53,000. The shown
    /// counter is compared too, because it must not stay at the old sum.
    /// </summary>
    [Fact]
    public void A_claim_whose_answer_is_lost_is_paid_once_and_freezes_no_counter()
    {
        using var stage = Holding(claims: 0, (WIN_GAMES, 1, 1));
        Open(stage);
        stage.Line.CutAfter<ClaimQuestReq>();
        ClaimPlain(stage);
        Reconnect(stage);
        stage.RunUntil(() => stage.See("Refill1") is not null, "empty slot");
        Assert.Equal((51_500, 51_500), (stage.Account.Coins, ShownCoins(stage)));
    }

    /// <summary>
    /// The wish to double has to outlast the restart: UpgradedRewardSlot keeps the slot until the
    /// claim succeeds and is then NoSlot. Paid are 50,000 + 2 × 1,500 = 53,000.
    /// </summary>
    [Fact]
    public void A_doubled_claim_that_never_reached_the_server_is_made_at_the_next_start()
    {
        using var stage = Holding(claims: 0, (WIN_GAMES, 1, 1));
        Open(stage);
        stage.Tap("Claim1");
        stage.Await<QuestBonusDialog>();
        // Each call lets one more request fail, so the claim may be tried three times here without
        // success.
        stage.Line.FailNext<ClaimQuestReq>();
        stage.Line.FailNext<ClaimQuestReq>();
        stage.Line.FailNext<ClaimQuestReq>();
        stage.Tap(Translator.T(LocKey.DAILY_BONUS_DOUBLE_TEXT_3, 2));
        stage.WatchAdvert();
        Assert.Equal(50_000, stage.Account.Coins);

        stage.RestartGame();
        stage.RunUntilMenu();
        stage.RunUntil(() => stage.Get<QuestManager>().UpgradedRewardSlot == QuestManager.NoSlot, "claim");
        stage.RunUntil(() => ShownCoins(stage) == 53_000, "coins");
    }

    /// <summary>
    /// Charges go from 100 to 80 with the first refill that succeeds, and then to 39 by hand. The
    /// next refill costs 40, so it is one charge short and must open the offer without sending a
    /// request.
    /// </summary>
    [Fact]
    public void A_refill_is_paid_once_and_only_when_it_succeeds_and_too_few_charges_lead_to_their_offer()
    {
        using var stage = Holding(claims: 0, (WIN_GAMES, 0, 2));
        var charges = stage.Get<ChargesManager>();
        Open(stage);
        stage.Line.FailNext<RenewSlotReq>();
        stage.Tap("Refill2");
        stage.RunUntil(() => stage.See(LocText.NOTIFICATION_ERROR_COMMON) is not null, "apology");
        Assert.Equal(100, charges.TotalCharges);

        // While the line is stalled the first tap has no answer yet, so the second must be
        // ignored. The two requests counted below are the failed one and this one.
        stage.Line.IsStalled = true;
        stage.Tap("Refill2");
        stage.Tap("Refill2");
        stage.Line.IsStalled = false;
        stage.RunUntil(() => stage.See("Swap2") is not null, "new quest");
        Assert.Equal((80, 2), (charges.TotalCharges, stage.Line.Sent<RenewSlotReq>().Count));
        // Only the start of the text is compared, since the seconds of the countdown depend on how
        // long the stage has run.
        Assert.StartsWith("New quest in 11:59:", stage.See("Slot3")!.GetComponentsInChildren<Label>().First().Text);

        charges.ConsumeCharges(41);
        stage.Tap("Refill3");
        // Two dialogs are the logbook and the offer above it.
        stage.RunUntil(() => stage.Get<DialogManager>().CreatedDialogCount == 2, "offer of charges");
        Assert.Equal((39, 2), (charges.TotalCharges, stage.Line.Sent<RenewSlotReq>().Count));
    }

    [Fact]
    public void Midnight_fills_the_empty_slots_of_the_open_logbook()
    {
        // One minute before midnight. The server is made here and not by Holding because the start
        // of its clock matters.
        var server = new TestServer(start: TestServer.UsualStart.Date.AddMinutes(-1));
        using var stage = new OnlineStage(
            level: 12, server: server, prepare: static (server, me) => server.DealQuests(me.Id, (WIN_GAMES, 1, 2)));
        Open(stage);
        Assert.NotNull(stage.See("Refill2"));
        stage.Skip(TimeSpan.FromMinutes(1));
        stage.RunUntil(() => stage.See("Swap2") is not null && stage.See("Swap3") is not null, "new quests");
        // The dealt quest must keep its progress: midnight fills the empty slots and leaves the
        // occupied one alone.
        Assert.NotNull(stage.See("1 / 2"));
    }

    /// <summary>
    /// With nine claims counted, the tenth earns a giftbox. It waits as long as the logbook is
    /// open, so the only dialog is the logbook itself until Escape is pressed.
    /// </summary>
    [Fact]
    public void Escape_shows_the_weeks_waiting_giftbox_before_the_logbook_closes()
    {
        using var stage = Holding(claims: 9, (WIN_GAMES, 1, 1));
        Open(stage);
        ClaimPlain(stage);
        stage.RunUntil(() => stage.See("CollectStep") is not null && stage.World.Find<QuestBonusDialog>() is null, "the week's step");
        Assert.Equal(1, stage.Get<DialogManager>().CreatedDialogCount);
        stage.Press(Key.Escape);
        stage.RunUntil(() => stage.World.Find<QuestsDialog>() is null, "closed logbook");
        Assert.NotNull(stage.World.Find<GiftboxOpeningDialog>());
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// The level and the coins are high so that the week's largest sums appear; the longest numbers
    /// are the ones that might not fit their labels.
    /// </summary>
    [Fact]
    public void What_the_week_pays_at_the_highest_stakes_can_be_read()
    {
        using var stage = new OnlineStage(level: 45, coins: 9_000_000);
        Open(stage);
        Assert.NotNull(stage.See("8,000,000"));
        Assert.Empty(TextFit.MisfitsOf(stage.World));
    }

    /// <summary>
    /// The same stage is resized through wide, nearly square and upright windows, so the word must
    /// also find a new place while it is already shown.
    /// </summary>
    [Fact]
    public void The_word_of_a_complete_quest_finds_its_place_in_every_window()
    {
        using var stage = Holding(claims: 0, (WIN_GAMES, 3, 3));
        foreach (var (width, height) in ((int, int)[])[(1280, 720), (640, 716), (480, 800), (1024, 768)])
        {
            stage.World.Display.Resize(width, height);
            stage.Settle();
            Assert.NotNull(stage.See(LocText.CLAIM_QUEST_TIP));
            stage.Save($"gallery/quests/word-{width}x{height}");
        }
    }

    /// <summary>
    /// Deals the quests to the slots from 1 on in the given order; slots without a quest stay empty
    /// and offer a refill. The claims count towards the week's steps. The expected sums in the
    /// tests rest on the 50,000 coins and 100 charges, so changing them here breaks those.
    /// </summary>
    internal static OnlineStage Holding(int claims, params (QuestType Type, int Done, int Target)[] quests) =>
        new(level: 12, coins: 50_000, charges: 100, prepare: (server, me) =>
        {
            server.DealQuests(me.Id, quests);
            server.CountClaims(me.Id, claims);
        });

    internal static void Open(OnlineStage stage)
    {
        stage.RunUntilMenu();
        stage.Tap("QuestsTile");
        stage.Await<QuestsDialog>();
        stage.Settle();
    }

    /// <summary>
    /// Needs the open logbook with a complete quest in slot 1. It declines the doubling and does
    /// not wait for the server, so that a caller can lose the answer.
    /// </summary>
    internal static void ClaimPlain(OnlineStage stage)
    {
        stage.Tap("Claim1");
        stage.Await<QuestBonusDialog>();
        stage.Tap(LocText.DAILY_BONUS_DOUBLE_TEXT_4);
    }

    /// <summary>
    /// Gives the sum on the coin counter, which can differ from the account while earnings are
    /// still on their way to it. Fails if no counter is there to show coins.
    /// </summary>
    private static long ShownCoins(OnlineStage stage) =>
        stage.Get<EarningAnimatorManager>().GetCurrentTargetForEarning(stage.Get<EarningKinds>().Coins)!.VisibleCurrency;

    /// <summary>
    /// Waits first until the client has noticed the cut. Otherwise it would still count as signed
    /// in, and the second wait would end at once on the old session.
    /// </summary>
    private static void Reconnect(OnlineStage stage)
    {
        stage.RunUntil(() => !stage.IsSignedIn, "cut");
        stage.Line.Mend();
        stage.RunUntilSignedIn();
        stage.Settle();
    }
}
