/*
 * Plays whole journeys through the friends features on a simulated client and a local server:
 * requests, the conversation list, blocking, gifts, push messages and people known from a network.
 * Each test has its own OnlineStage, and the other people are TestPlayers or residents whose
 * requests reach the server independently of the client. Some tests settle after each step and
 * check the outcome. Others measure a place beforehand, advance time by fractions of a second and
 * press there just as a row, toast or question moves, to prove that a hurried click hits nobody
 * else. Stage.Line makes chosen requests fail, stall or lose their answer. In the timed tests the
 * order of the Run calls and the clicks is the test itself.
 */
using System.Numerics;
using DataMainServer.ClubService;
using DataMainServer.Friends;
using DataMainServer.FriendsGame;
using DataMainServer.GiftPurchase;
using DataMainServer.PersistentNotifications;
using DataMainServer.PrivateChat;
using DataMainServer.User;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class FriendsJourneyTests
{
    [Fact]
    public void Requests_are_answered_above_the_list_and_one_whose_answer_fails_comes_back_last()
    {
        using var stage = new OnlineStage(level: 12);
        var (ann, ben) = (stage.Server.NewPlayer(name: "Ann"), stage.Server.NewPlayer(name: "Ben"));
        ann.Ask(stage.UserId);
        ben.Ask(stage.UserId);
        stage.Settle();
        Assert.Equal("2", stage.World.Find<NotificationCountText>()!.Tile.Badge);
        stage.Tap("OpenFriends");
        Assert.Null(stage.See("Block"));

        // The first "Accept" is for Ann and fails, so she goes back to the end of the list. That
        // brings Ben to the top, and "Reject" reaches him, as his event proves. The second
        // "Accept" then finds Ann again.
        stage.Line.FailNext<AcceptFriendRequestReq>();
        stage.Tap("Accept", "Reject");
        Assert.Single(ben.Take<FriendRequestRejectedEvt>());
        stage.Tap("Accept");
        Assert.Equal(["Ann"], stage.ListedNames());

        ben.Ask(stage.UserId);
        stage.Settle();
        stage.Save("gallery/friends/request-while-open");
        stage.Tap("Block");
        // Ask returns whether the server took the request: false while Ben is blocked, and true
        // again below, once he has been unblocked through the settings.
        Assert.False(ben.Ask(stage.UserId));
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.Equal((0, ""), (stage.Get<DialogManager>().CreatedDialogCount, stage.World.Find<NotificationCountText>()!.Tile.Badge));
        stage.Tap("SettingsButton", LocText.SETTINGS_ACCOUNT, LocText.SETTINGS_BLOCKED_USERS, "Unblock");
        Assert.True(ben.Ask(stage.UserId));
    }

    [Fact]
    public void A_friends_request_shows_at_once_above_the_list_though_a_residents_has_waited_longer()
    {
        using var stage = new OnlineStage(level: 12);
        string resident = stage.Server.Get<Residents>().All.First().Id;
        // The request is made directly on the server's service under the resident's own session,
        // and before Ann's, so by age alone it would stand first. The single "Accept" below must
        // nevertheless befriend Ann.
        stage.Server.Do<FriendRequests>(requests =>
            requests.SendFriendRequest(stage.Server.Get<Residents>().SessionOf(resident), new() { TargetUserId = stage.UserId }));
        stage.Tap("OpenFriends");
        stage.Server.NewPlayer(name: "Ann").Ask(stage.UserId);
        stage.Settle();
        stage.Tap("Accept");
        Assert.Equal(["Ann"], stage.ListedNames());
    }

    [Fact]
    public void Who_closes_the_list_when_a_friend_has_just_written_goes_on_at_once()
    {
        using var stage = new OnlineStage(level: 12);
        var friend = stage.NewFriend("Ann");
        stage.NewFriend("Ben");
        stage.Tap("FriendsTile");
        friend.WriteTo(stage.UserId, "Hello");
        stage.RunUntilRead("Hello");
        stage.Click("Close");
        // Deliberately no settling: the message has only just been read and the list is still
        // closing. The click on the settings must count all the same after 0.3 seconds.
        stage.Run(0.3);
        stage.Click("SettingsButton");
        stage.Settle();
        Assert.NotNull(stage.See(LocText.SETTINGS_ACCOUNT));
    }

    /// <summary>He blocks one after the other from the top, and the third withdraws just before the click that is meant for him.</summary>
    [Theory]
    [InlineData(0.1), InlineData(0.25), InlineData(0.6)]
    public void Who_goes_through_his_requests_answers_those_whom_he_has_seen(double seconds)
    {
        using var stage = new OnlineStage(level: 12);
        // The fourth player has a name of her own because she is the one at risk: when Guest 2
        // withdraws, her row moves up to where the third click falls.
        List<TestPlayer> asking = [.. Enumerable.Range(0, 10).Select(index => stage.Server.NewPlayer(name: index == 3 ? "Hanna" : $"Guest {index}"))];
        foreach (var player in asking) player.Ask(stage.UserId);
        stage.Settle();
        stage.Get<DialogManager>().CreateDialog(FriendRequestsListDialog.Path);
        stage.Run(2);
        var place = stage.MiddleOf("Block");
        // A drag from a place to itself is a click held for 0.05. Each click follows the last
        // after a pause of 0.85, and the withdrawal falls the given seconds before the third: for
        // 0.25 the stage runs 0.60, Guest 2 withdraws, and it runs 0.25 more.
        stage.Drag(place, place, 0.05);
        stage.Run(0.85);
        stage.Drag(place, place, 0.05);
        stage.Run(0.85 - seconds);
        asking[2].Send(new CancelFriendRequestReq { TargetUserId = stage.UserId });
        stage.Run(seconds);
        stage.Drag(place, place, 0.05);
        stage.Run(3);
        // Ten asked, the first two were blocked and the third withdrew, which leaves seven. If the
        // third click had hit the row that moved up, Hanna would be missing.
        Assert.Equal(
            ["Hanna", "Guest 4", "Guest 5", "Guest 6", "Guest 7", "Guest 8", "Guest 9"],
            stage.Get<FriendRequestsManager>().GetAll().Select(static user => user.Name));
        Assert.Null(stage.See("Guest 2"));
    }

    [Theory]
    [InlineData(0.1), InlineData(0.35), InlineData(0.7)]
    public void A_strangers_request_does_not_slide_under_the_hand_that_is_on_its_way_to_a_friend(double seconds)
    {
        using var stage = new OnlineStage(level: 12);
        stage.NewFriend("Ann");
        stage.NewFriend("Ben");
        stage.Tap("FriendsTile");
        // The names tell places, not the order of clicks: "second", Ben's row, is pressed first.
        // "first" is a fixed point, since it is pressed only after the stranger's request may have
        // moved the rows.
        var (first, second) = (new Vector2(1192, 208), stage.MiddleOf("Ben"));
        stage.Drag(second, second, 0.05);
        stage.Run(0.75 - seconds);
        stage.Server.NewPlayer(name: "Stranger").Ask(stage.UserId);
        stage.Run(seconds);
        stage.Drag(first, first, 0.05);
        stage.Settle();
        // Ann and Ben are still the only friends. Had the second click accepted the stranger,
        // there would be three.
        Assert.Equal(2, stage.Get<FriendsManager>().Count());
    }

    /// <summary>He opens one conversation, and then Cleo's. Whoever has gone above her moves her, be it his club, and leaves him where he was.</summary>
    [Theory]
    [InlineData("Bob", false, 0.2, "Ann"), InlineData("Bob", false, 0.45, "Ann"), InlineData("Bob", false, 0.7, "Ann")]
    [InlineData("Dora", true, 0.2, "Ann"), InlineData("Dora", true, 0.45, "Ann")]
    [InlineData("Leader", false, 0.2, "Ann"), InlineData("Leader", false, 0.45, "Ann")]
    public void Who_goes_through_his_friends_opens_nobody_else_because_one_has_gone_or_written(
        string other, bool writes, double seconds, string expected)
    {
        // Assigned inside the prepare callback, because the club must exist with the player in it
        // before he signs in. The test itself uses it only in the case where the leader expels
        // him.
        TestPlayer leader = null!;
        using var stage = new OnlineStage(level: 12, prepare: (server, me) =>
            server.Admit(server.FoundClub((leader = server.NewPlayer(level: 12)).Id), me.Id, ClubMemberRank.NormalMember));
        var friends = new[] { "Ann", "Bob", "Cleo", "Dora" }.ToDictionary(static name => name, name => stage.NewFriend(name));
        stage.Tap("FriendsTile");
        stage.Run(2);
        var list = stage.World.Find<ConversationList>()!;
        // Both places are measured while the list is at rest and are not looked up again, as a
        // hand keeps to its aim. Cleo's row may have left its place by the time it is pressed.
        var (first, second) = (stage.MiddleOf("Ann"), stage.MiddleOf("Cleo"));
        stage.Drag(first, first, 0.05);
        stage.Run(0.85 - seconds);
        if (writes) friends[other].WriteTo(stage.UserId, "Hello");
        else if (other == "Leader") leader.Send(new KickMemberReq { UserIdToKick = stage.UserId });
        else friends[other].Send(new RemoveFriendReq { TargetUserId = stage.UserId });
        stage.Run(seconds);
        stage.Drag(second, second, 0.05);
        // Only a moment passes, so the check sees what the click itself did. Ann is expected
        // throughout: the press on Cleo's old place must open neither a neighbour nor anybody who
        // moved there.
        stage.Run(0.1);
        Assert.Equal(expected, list.Items.Single(static row => row.IsCurrentConversation).UserRep.Name);
    }

    /// <summary>His hand comes from the button that has opened the list, so nothing waited for it, and he wrote to the neighbour.</summary>
    [Theory]
    [InlineData(0.9, 0.3), InlineData(0.85, 0.45), InlineData(0.5, 0.7)]
    public void Who_has_just_opened_the_list_opens_nobody_else_because_a_friend_comes(double before, double after)
    {
        using var stage = new OnlineStage();
        foreach (string name in (string[])["Ann", "Ben", "Cleo"]) stage.NewFriend(name);
        var dora = stage.NewFriend("Dora");
        // Dora leaves a message and goes offline, so that her return will lift her to the top and
        // push the others down a row.
        dora.WriteTo(stage.UserId, "Goodbye");
        dora.Disconnect();
        stage.Tap("FriendsTile");
        // The list is opened once just to learn where Ben's row lies, and closed again. The run
        // that counts starts with the touch below.
        var wanted = stage.MiddleOf("Ben");
        stage.Press(Key.Escape);
        stage.Settle();

        stage.Touch("FriendsTile");
        stage.Run(before);
        dora.SignIn();
        stage.Run(after);
        stage.Drag(wanted, wanted, 0.05);
        var list = stage.World.Find<ConversationList>()!;
        Assert.Equal("Dora", list.Items[0].UserRep.Name);
        // Two outcomes are allowed: the click opens Ben, or it opens nobody. Only another person's
        // conversation is wrong. The line above makes sure that Dora really did move to the top,
        // as otherwise nothing would have been tested.
        Assert.DoesNotContain(list.Items, static row => row.IsCurrentConversation && row.UserRep.Name != "Ben");
    }

    /// <summary>His first line moves a friend up the list, which takes no click meanwhile.</summary>
    [Fact]
    public void Who_turns_to_another_friend_at_once_writes_nothing_more_to_the_first()
    {
        using var stage = new OnlineStage();
        TestPlayer ann = stage.NewFriend("Ann"), ben = stage.NewFriend("Ben");
        stage.Tap("FriendsTile", "Ben");
        stage.Type("Hello Ben");
        stage.Press(Key.Enter);
        // Short enough that Ben's row may still be moving up because of the line just sent, which
        // is when the click on Ann is not taken.
        stage.Run(0.35);
        stage.Click("Ann");
        stage.Type("Only for Ann");
        stage.Press(Key.Enter);
        stage.Settle();
        // "Only for Ann" must not reach Ben although the click that should have left his
        // conversation came too early. It is missing from Ann's messages below too, so the text
        // went to nobody.
        Assert.Equal(["Hello Ben"], ben.Take<MessageReceivedEvt>().Select(static news => news.Message!.Message));

        stage.Tap("Ann");
        stage.Type("Hello Ann");
        stage.Press(Key.Enter);
        stage.Settle();
        Assert.Equal(["Hello Ann"], ann.Take<MessageReceivedEvt>().Select(static news => news.Message!.Message));
    }

    [Fact]
    public void The_list_follows_words_and_whereabouts_and_a_toast_leads_to_the_conversation()
    {
        using var stage = new OnlineStage(level: 12);
        var (ann, ben, cleo, dan) = (stage.NewFriend("Ann"), stage.NewFriend("Ben"), stage.NewFriend("Cleo"), stage.NewFriend("Dan"));
        // He writes before he ends the friendship. The conversation keeps him in the list, marked
        // as removed, where a mere former friend would have no row.
        dan.WriteTo(stage.UserId, "Goodbye");
        dan.Send(new RemoveFriendReq { TargetUserId = stage.UserId });
        stage.Tap("FriendsTile");
        Assert.Equal(["Ann", "Ben", "Cleo", "Dan"], stage.ListedNames());
        Assert.NotNull(stage.See(LocText.REMOVED_TEXT.ToUpperInvariant()));

        ann.Disconnect();
        cleo.WriteTo(stage.UserId, "Hello");
        stage.Settle();
        // Cleo leads because she has just written, Ben is online, Ann has gone offline and drops
        // behind him, and Dan, who is no friend any more, stays last.
        Assert.Equal(["Cleo", "Ben", "Ann", "Dan"], stage.ListedNames());
        stage.Press(Key.Escape);
        InGameNotificationManagerSingleton.HideAllNotifications();
        ben.WriteTo(stage.UserId, "A game?");
        stage.Settle();
        stage.Tap("OpenChat");
        Assert.Equal(ben.Id, stage.World.Find<ConversationPanel>()!.RecipientUserRep!.UserId);
        // Ben's message counts as read because the toast opened his conversation. Cleo's "Hello"
        // was never opened, so hers still shows one unread.
        Assert.Equal([("Ben", 0), ("Cleo", 1)], stage.World.Find<ConversationList>()!.Items.Take(2)
            .Select(static row => (row.UserRep.Name, row.Conversation!.UnreadMessages)));

        // A conversation in a hidden panel must not keep toasts away.
        stage.Press(Key.Escape);
        stage.Settle();
        cleo.WriteTo(stage.UserId, "Still there?");
        stage.RunUntilRead("Cleo: Still there?");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_friend_whose_line_flickers_is_announced_once()
    {
        using var stage = new OnlineStage(level: 12);
        var ann = stage.NewFriend("Ann");
        // In its first minute a server may have been restarted, and whoever comes has never been away.
        stage.Server.Skip(TimeSpan.FromMinutes(1));
        // The seconds away decide: 11 and 10.5 are announced and 5 is not, so the limit lies
        // somewhere between 5 and 10.5. The third round shows that a brief flicker does not
        // silence later news.
        foreach (var (away, isAnnounced) in new[] { (11, true), (5, false), (10.5, true) })
        {
            ann.Disconnect();
            stage.Run(away);
            ann.SignIn();
            stage.Settle();
            Assert.Equal(isAnnounced, stage.See("Ann is online") is not null);
        }
    }

    /// <summary>He aimed at the news of a friend, who went at that moment, and sat at a table for 200,000.</summary>
    [Fact]
    public void A_click_on_news_that_is_withdrawn_finds_nothing_beneath_it()
    {
        using var stage = new OnlineStage(level: 12);
        var ann = stage.NewFriend("Ann");
        stage.Server.Skip(TimeSpan.FromMinutes(1));
        ann.Disconnect();
        stage.Run(11);
        ann.SignIn();
        stage.RunUntil(() => stage.See("Ann is online") is not null, "news");
        stage.Run(1);
        // Measured after a second in which the toast can come to rest. The same point is used for
        // both clicks below, since the toast can no longer be found once it is withdrawn.
        var place = stage.MiddleOf("Ann is online");
        stage.World.Input.Post(InputEvent.Moved(place));
        ann.Disconnect();
        stage.RunUntil(() => stage.See("Ann is online") is null, "her going");
        stage.Run(0.45);
        Assert.Null(OpenedByClick());
        // The second click proves the first: with the pause over, the same place does open a
        // dialog. Without this, the null above could mean merely that nothing lies beneath the
        // toast.
        stage.Run(2);
        Assert.NotNull(OpenedByClick());

        // Clicks the remembered place by posting raw input, which needs no visible target there,
        // then gives a dialog half a second to open and returns the foremost one, or null.
        IDialog? OpenedByClick()
        {
            stage.World.Input.Post(InputEvent.Pressed(place));
            stage.World.Input.Post(InputEvent.Released(place));
            stage.Run(0.5);
            return stage.Get<DialogManager>().ForemostDialog;
        }
    }

    [Fact]
    public void A_failed_removal_is_told_and_a_block_bars_everything_and_takes_the_conversation()
    {
        using var stage = new OnlineStage(level: 12);
        var ben = stage.NewFriend("Ben");
        stage.Tap("FriendsTile", "Ben");
        ben.WriteTo(stage.UserId, "Loser!");
        // Only the next removal fails. The friend must stay in the list and the player must be
        // told, while the block that follows goes through normally.
        stage.Line.FailNext<RemoveFriendReq>();
        stage.Tap("ConversationOptions", LocText.REMOVE_FRIEND_BUTTON, LocText.YES_BUTTON);
        stage.RunUntilRead(LocText.NOTIFICATION_ERROR_COMMON);
        Assert.Equal(["Ben"], stage.ListedNames());

        stage.Tap("ConversationOptions", LocText.BLOCK_USER_BUTTON, LocText.YES_BUTTON);
        Assert.Empty(stage.ListedNames());
        Assert.Null(stage.World.Find<ConversationPanel>());
        // The block is checked from Ben's side against the server's own answers: message, friend
        // request and invitation to a game are each refused. An emptied list on the client alone
        // would not prove that.
        Assert.Equal((SendMessageResult.NOT_FRIENDS, false), (ben.WriteTo(stage.UserId, "Hey"), ben.Ask(stage.UserId)));
        Assert.Equal(InviteFriendResult.FAIL_NOT_FRIENDS,
            ben.Call<InviteFriendRes>(new InviteFriendReq { FriendUserId = stage.UserId, BetRoomId = "room0" }).Result);
    }

    [Fact]
    public void Tidying_keeps_the_friend_who_has_written_and_was_never_answered_and_tells_when_one_stays()
    {
        using var stage = new OnlineStage(level: 12, prepare: static (server, me) => server.BefriendResidents(me.Id, 20, awake: false));
        // Ben is the twenty-first friend. His unanswered message is what should keep him from
        // being ticked for removal along with the twenty sleeping residents.
        stage.NewFriend("Ben").WriteTo(stage.UserId, "Keep me");
        stage.Tap("FriendsTile");
        stage.World.Find<ConversationList>()!.SceneObject.GetComponentInChildren<ScrollList>()!.VerticalNormalizedPosition = 0;
        stage.Settle();
        stage.Tap("TidyUp");
        var ticked = stage.World.FindAll<CleanFriendListItem>().Where(static item => item.RemoveToggleIsOn).ToList();
        Assert.Equal((20, false), (ticked.Count, ticked.Exists(static item => item.UserItem.UserRep.Name == "Ben")));
        stage.Save("gallery/friends/tidying-many");
        stage.Tap("Remove");
        stage.Save("gallery/friends/tidying-question");
        // One of the twenty ticked removals fails, so nineteen friends go. That one resident and
        // Ben remain, which makes the two names counted below.
        stage.Line.FailNext<RemoveFriendReq>();
        stage.Tap(LocText.YES_BUTTON);
        stage.RunUntilRead(LocText.CLEAN_FRIEND_LIST_FAILED);
        stage.Settle();
        Assert.Equal(2, stage.ListedNames().Count);
        Assert.Contains("Ben", stage.ListedNames());
    }

    [Fact]
    public void What_came_while_the_player_was_away_greets_him_in_order()
    {
        using var stage = new OnlineStage(level: 12, coins: 1000, prepare: static (server, me) =>
        {
            for (int i = 0; i < 4; i++) server.NewPlayer().Ask(me.Id);
            var ben = server.NewPlayer(name: "Ben");
            // The friendship is made directly on the server, without a request, so that Ben adds
            // none to the four that are waiting. It has to exist before he sends his gift.
            server.Do((Friendships friendships) => friendships.Begin(me.Id, ben.Id));
            ben.Send(new DeclareGiftReq { RecipientUserId = me.Id });
            ben.Buy(IAPProductIdList.GiftDiceGiftboxTier2);
        });
        // Four requests wait, but only three questions greet the player, and the gift comes after
        // them. Two are accepted and one rejected: with Ben that makes three friends, and one
        // request is left in the list.
        foreach (string answer in new[] { LocText.ACCEPT_BUTTON, LocText.REJECT_BUTTON, LocText.ACCEPT_BUTTON })
        {
            stage.Await<FriendRequestAcceptDialog>();
            stage.Tap(answer);
        }
        stage.Await<ClaimGiftDialog>();
        Assert.Equal((3, 1), (stage.Get<FriendsManager>().Count(), stage.Get<FriendRequestsManager>().Count()));
        stage.Settle();
        stage.Tap("Claim");
        stage.Await<GiftboxOpeningDialog>();
        Assert.Null(stage.World.Find<GiftRepayDialog>());
        Assert.Empty(stage.Errors);
    }

    /// <summary>Who wants to get to the menu once made friends of them.</summary>
    [Fact]
    public void Enter_accepts_no_request_that_greets_the_player()
    {
        using var stage = new OnlineStage(level: 12, prepare: static (server, me) =>
        {
            for (int i = 0; i < 5; i++) server.NewPlayer().Ask(me.Id);
        });
        for (int i = 0; i < 3; i++)
        {
            stage.Await<FriendRequestAcceptDialog>();
            // The dialog stands for two seconds before the key, so the test does not pass just
            // because a newly opened question ignores input for a moment. Escape then closes it
            // without an answer and lets the next one come.
            stage.Run(2);
            stage.Press(Key.Enter);
            stage.Press(Key.Escape);
        }
        stage.Settle();
        Assert.Null(stage.World.Find<FriendRequestAcceptDialog>());
        // All five requests are still open and nobody has become a friend, so neither Enter nor
        // Escape counted as an answer.
        Assert.Equal((0, 5), (stage.Get<FriendsManager>().Count(), stage.Get<FriendRequestsManager>().Count()));
    }

    [Fact]
    public void A_request_that_is_withdrawn_takes_its_question_with_it()
    {
        List<TestPlayer> asking = [];
        using var stage = new OnlineStage(level: 12, prepare: (server, me) =>
        {
            for (int i = 0; i < 2; i++) asking.Add(server.NewPlayer());
            asking.ForEach(player => player.Ask(me.Id));
        });
        stage.Await<FriendRequestAcceptDialog>();
        // Call waits for the server's reply, so both withdrawals are done before the stage
        // settles. The open question must close, and the one queued behind it must not take its
        // place.
        foreach (var player in asking) player.Call<CancelFriendRequestRes>(new CancelFriendRequestReq { TargetUserId = stage.UserId });
        stage.Settle();
        Assert.Null(stage.World.Find<FriendRequestAcceptDialog>());
    }

    [Theory]
    [InlineData(0.5), InlineData(0.6), InlineData(0.7)]
    public void Who_accepts_a_request_twice_has_not_accepted_the_next(double pause)
    {
        using var stage = new OnlineStage(level: 12, prepare: static (server, me) =>
        {
            for (int i = 0; i < 2; i++) server.NewPlayer().Ask(me.Id);
        });
        stage.Await<FriendRequestAcceptDialog>();
        stage.Settle();
        var place = stage.MiddleOf(LocText.ACCEPT_BUTTON);
        // Two quick clicks on the same spot. The first accepts, and by the second the next
        // person's question may lie there. One friend and one open request show that it was not
        // answered.
        stage.Drag(place, place, 0.05);
        stage.Run(pause);
        stage.Drag(place, place, 0.05);
        stage.Settle();
        Assert.Equal((1, 1), (stage.Get<FriendsManager>().Count(), stage.Get<FriendRequestsManager>().Count()));
        // The protection is only a pause: a later, deliberate tap does accept the second request.
        stage.Tap(LocText.ACCEPT_BUTTON);
        Assert.Equal(2, stage.Get<FriendsManager>().Count());
    }

    /// <summary>The next one's question comes in the same place, or else a room's "Play" lies there.</summary>
    [Theory]
    [InlineData(1, 0.1), InlineData(1, 0.4), InlineData(1, 0.7), InlineData(2, 0.1), InlineData(2, 0.4), InlineData(2, 0.7)]
    public void Who_accepts_a_request_that_is_withdrawn_in_that_moment_presses_nothing_else(int count, double seconds)
    {
        List<TestPlayer> asking = [];
        using var stage = new OnlineStage(level: 12, prepare: (server, me) =>
        {
            for (int i = 0; i < count; i++) asking.Add(server.NewPlayer());
            asking.ForEach(player => player.Ask(me.Id));
        });
        stage.Await<FriendRequestAcceptDialog>();
        stage.Settle();
        var place = stage.MiddleOf(LocText.ACCEPT_BUTTON) - new Vector2(50, 16);
        asking[0].Send(new CancelFriendRequestReq { TargetUserId = stage.UserId });
        stage.Run(seconds);
        stage.Drag(place, place, 0.05);
        stage.Run(3);
        // With one asker no question is left, and with two the second's must still stand
        // unanswered: count - 1 in both cases. The check for MatchMakingDialog covers the room
        // button that lies beneath.
        Assert.Equal((0, count - 1), (stage.Get<FriendsManager>().Count(), stage.World.FindAll<FriendRequestAcceptDialog>().Count()));
        Assert.Null(stage.World.Find<MatchMakingDialog>());
    }

    [Fact]
    public void Inviting_is_suggested_at_few_starts()
    {
        using var stage = new OnlineStage();
        // The filter sets the start count and then asks twice. At no count from 0 to 39 may a
        // launch that is not fresh suggest it, and a fresh one does so at just these five: at 6 it
        // does, at 7 it does not.
        Assert.Equal([6, 9, 12, 24, 36], Enumerable.Range(0, 40).Where(starts =>
        {
            stage.Get<LocalStatsService>().Modify(stats => stats.AppStartCount = starts);
            Assert.False(FriendInvitationDialog.ShouldShow(stage.Services, isFreshLaunch: false));
            return FriendInvitationDialog.ShouldShow(stage.Services, isFreshLaunch: true);
        }));
    }

    [Fact]
    public void Each_push_message_opens_the_conversation_with_its_writer_once()
    {
        using var stage = new OnlineStage(level: 12);
        var (ben, cleo) = (stage.NewFriend("Ben"), stage.NewFriend("Cleo"));
        // The server can push only to a client whose token it has, so the token must be sent and
        // exchanged before the session ends.
        stage.RunUntil(() => stage.Line.Sent<DataMainServer.User.SetFirebaseInstanceIdReq>().Count > 0, "push token", 60);
        stage.Exchange();
        string me = stage.UserId;
        // Ends the player's session on the server, so that the two messages find him away and come
        // as push messages instead of over the open line.
        stage.Server.Do((Sessions sessions) => sessions.SignOut(sessions.Find(me)!));
        ben.WriteTo(me, "Where are you?");
        cleo.WriteTo(me, "A game?");
        stage.RestartGame();
        foreach (var (writer, toast) in new[] { (ben, "Ben · Where are you?"), (cleo, "Cleo · A game?") })
        {
            stage.Await(() => stage.See(toast) is not null);
            stage.Settle();
            stage.Tap(toast);
            Assert.Equal(writer.Id, stage.Await<ConversationPanel>().RecipientUserRep!.UserId);
            stage.Tap("CloseConversation");
            stage.Press(Key.Escape);
        }

        // Returning to the menu from a game must not open a conversation again: a push message
        // that has been followed is used up.
        OnlineGame.Begin(stage, TestGames.AboutToWin()).RunUntilRunning().PlayToEnd().Leave();
        stage.Settle();
        Assert.False(stage.Get<ConversationPanelGetter>().MainMenuFriendsPanel!.IsShown);
    }

    [Fact]
    public void A_lone_player_befriends_his_opponent_plays_it_again_sends_a_gift_and_hears_of_it()
    {
        using var stage = new OnlineStage(level: 12, coins: 9000);
        var server = stage.Server;
        // The journey needs somebody who accepts the request, claims the gift and takes the
        // challenge, so the awake resident with the highest Sociability is chosen.
        var resident = server.Get<Residents>().Awake.MaxBy(static one => one.Sociability)!;
        string name = server.Get<LocalServer.Accounts>().Get(resident.Id).Name;
        PlayerProfileUI.Open(stage.Get<DialogManager>()).SetUserProfile(resident.Id, canAdd: true);
        stage.Settle();
        stage.Tap("AddFriend");
        Assert.NotNull(stage.See(LocText.REQUEST_PENDING_INFO));
        stage.Press(Key.Escape);
        // Skipped time in which the resident can answer the request. The 95 seconds further down
        // do the same for the gift.
        stage.Skip(TimeSpan.FromSeconds(45));

        stage.Tap("OpenChat", "SendGift", IAPProductIdList.GiftCoinsPack2, "Wrapping 3", "BuyAndSend");
        stage.ConfirmPurchase();
        stage.RunUntilRead(LocText.SEND_GIFT_SUCCESS_NOTIFICATION);
        stage.Settle();
        stage.Tap(LocText.OK_BUTTON);
        // "Wrapping 3" arrives as PackageId 3. The coins are still 9000 because the gift was paid
        // for by the confirmed purchase and not out of the player's coins.
        Assert.Equal((3, 9000), (stage.Line.Sent<DeclareGiftReq>().Single().PackageId, stage.Account.Coins));
        stage.Skip(TimeSpan.FromSeconds(95));

        // Must be set before the challenge, as it lays out the next table that is opened. The game
        // then starts close to a win, and the stake of 200 turns 9000 coins into 9200.
        server.NextTable(TestGames.AboutToWin());
        stage.Tap("PlayWithFriend", "Stake 200", "SendChallenge");
        var game = new OnlineGame(stage).RunUntilAnother(former: null).PlayToEnd();
        Assert.Equal(9200, stage.Account.Coins);
        game.Leave();
        stage.Await<GiftClaimedByFriendDialog>();
        Assert.NotNull(stage.See(name));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_gift_whose_claim_fails_is_offered_again_and_pays_once()
    {
        using var stage = new OnlineStage(level: 12, coins: 1000);
        var ben = stage.NewFriend("Ben");
        // The tags and the braces must appear exactly as typed, so the message may be read neither
        // as markup nor as a format with a placeholder.
        ben.Send(new DeclareGiftReq { RecipientUserId = stage.UserId, Message = "<b>{0}</b>" });
        ben.Buy(IAPProductIdList.GiftCoinsPack1);
        // Makes the first claim fail. In the first round the coins stay at 1000 and the gift is
        // offered again. The second pays 20,000, giving 21,000, after which the gift is gone from
        // the bar.
        stage.Line.FailNext<DataMainServer.PersistentNotifications.RemoveNotificationReq>();
        foreach (long coins in new[] { 1000, 21_000 })
        {
            stage.Settle();
            stage.Tap("WaitingGift");
            Assert.NotNull(stage.See("<b>{0}</b>"));
            stage.Tap("Claim");
            Assert.Equal(coins, stage.Account.Coins);
        }
        stage.Await<GiftRepayDialog>();
        stage.Tap(LocText.MAYBE_LATER_BUTTON);
        Assert.Null(stage.See("WaitingGift"));
    }

    [Fact]
    public void A_friends_gifts_bring_one_card_that_comes_once_and_the_others_wait_in_the_bar()
    {
        using var stage = new OnlineStage(level: 12, coins: 1000, prepare: static (server, me) =>
        {
            // Two friends send three gifts each, six in all. One card greets the player for each
            // friend and Escape puts it off. After that none comes by itself, not even after a
            // game.
            foreach (var friend in new[] { server.NewPenFriend(me.Id), server.NewPenFriend(me.Id, "Cleo") })
            {
                for (int i = 0; i < 3; i++)
                {
                    friend.Send(new DeclareGiftReq { RecipientUserId = me.Id });
                    friend.Buy(IAPProductIdList.GiftCoinsPack1);
                }
            }
        });
        for (int i = 0; i < 2; i++)
        {
            stage.Await<ClaimGiftDialog>();
            stage.Settle();
            stage.Press(Key.Escape);
            stage.Settle();
        }
        Assert.Null(stage.World.Find<ClaimGiftDialog>());
        OnlineGame.Win(stage);
        stage.Settle();
        Assert.Null(stage.World.Find<ClaimGiftDialog>());
        stage.Tap("WaitingGift", "Claim");
        // One of the six was claimed from the bar, so five remain.
        Assert.Equal(5, stage.Get<PersistentNotificationsManager>().GetAll(PersistentNotificationType.GiftReceived).Count());
    }

    [Fact]
    public void A_gift_outlives_the_account_of_its_giver_and_asks_for_none_in_return()
    {
        using var stage = new OnlineStage(level: 12, coins: 1000, prepare: static (server, me) =>
        {
            var friend = server.NewPenFriend(me.Id, "Cleo");
            friend.Send(new DeclareGiftReq { RecipientUserId = me.Id, Message = "You smell" });
            friend.Buy(IAPProductIdList.GiftCoinsPack1);
            // The account is deleted after the gift has been paid for and before the player first
            // looks. Name and message must vanish with it, but the coins must not: 1000 and 20,000
            // make 21,000.
            friend.Send(new GDPRDeleteAccountReq());
        });
        stage.Await<ClaimGiftDialog>();
        stage.Settle();
        stage.Save("gallery/friends/gift-of-nobody");
        Assert.DoesNotContain(stage.World.FindAll<Engine.Label>(), static label => label.Text is "Cleo" or "You smell");
        stage.Tap("Claim");
        stage.Settle();
        Assert.Equal(21_000, stage.Server.Get<Accounts>().Get(stage.UserId).Coins);
        Assert.Null(stage.World.Find<GiftRepayDialog>());
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData("answer lost"), InlineData("line stalled")]
    public void A_gift_on_a_bad_line_is_confirmed_late_and_given_once(string mishap)
    {
        using var stage = new OnlineStage(level: 12);
        var ben = stage.NewFriend("Ben");
        stage.OpenChat(ben.Id);
        stage.Tap("SendGift", IAPProductIdList.GiftCoinsPack1, "BuyAndSend");
        // Two ways for the confirmation to go missing: the answer to the purchase is lost, or
        // nothing gets through until the line is released ten seconds later. Releasing it does
        // nothing in the first case.
        if (mishap is "answer lost") stage.Line.LosesNextWebAnswer = true;
        else stage.Line.IsStalled = true;
        stage.ConfirmPurchase();
        stage.Run(10);
        stage.Line.IsStalled = false;
        stage.RunUntilRead(LocText.SEND_GIFT_SUCCESS_NOTIFICATION);
        stage.Settle();
        stage.Save("gallery/friends/gift-late-" + mishap.Replace(' ', '-'));
        stage.Tap(LocText.OK_BUTTON);
        Assert.Null(stage.See("BuyAndSend"));
        // Time for a repeated request to do harm. Exactly one notification from the player on the
        // server shows that trying again did not send a second gift.
        stage.Run(10);
        Assert.Single(stage.Server.Get<Notifications>().From(stage.UserId));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void People_from_the_network_are_listed_and_a_newcomer_among_them_is_announced()
    {
        using var stage = new OnlineStage(level: 12);
        stage.Tap("FriendsTile");
        Assert.Null(stage.See("KnownPeople"));
        // The entry for known people depends on this setting, which is why it was absent above.
        // The restart also brings the question that "Allow" answers.
        stage.RestartWith("""{ "PhoneServices": true, "AdInterstitialConfig": null }""");
        stage.Await(() => stage.See("Allow") is not null);
        stage.Settle();
        stage.Tap("Allow", "FriendsTile", "KnownPeople", "ProfileName");
        stage.Type("Ann Lee");
        stage.Tap("Password");
        stage.Type("my dog likes cheese");
        stage.Tap("EnterProfile");
        stage.Await(() => stage.Server.Get<SocialLogins>().Links(1).Count == 1);

        var ben = stage.Server.NewPlayer();
        // Ben enters the test network through the server's web interface. The body that comes back
        // is his token there, and the request below ties it to his game account. He does this
        // after the player has joined, which makes him the newcomer.
        var entered = stage.Server.Web("/test-network/enter", "POST", """{ "Name": "Ben Okafor", "Password": "my dog likes cheese" }"""u8.ToArray());
        ben.Send(new DataMainServer.AuthFacebook.UpgradeToFacebookAuthReq
        {
            AuthToken = ben.Token, FacebookToken = System.Text.Encoding.UTF8.GetString(entered.Body),
        });
        stage.RestartGame();
        stage.Await(() => stage.See("KnownPersonJoined") is not null);
        stage.Settle();
        stage.Save("gallery/friends/known-joined");
        stage.Tap(LocText.ADD_TO_FRIENDS_BUTTON);
        Assert.Single(ben.Take<FriendRequestReceivedEvt>());

        stage.AwaitQuietMenu();
        stage.Tap("FriendsTile", "KnownPeople");
        stage.Save("gallery/friends/known");
        Assert.Equal(5, stage.World.FindAll<FacebookFriendElement>().Count());
        Assert.NotNull(stage.See(LocText.FACEBOOK_FRIEND_PENDING));
        // Puts a refusal in place of the server's next answer, so that the message for an
        // impossible request can be tested without arranging a real case.
        stage.Line.AnswerNext<SendFriendRequestReq>(new SendFriendRequestRes { RequestAdded = false });
        stage.Tap(LocText.ADD_TO_FRIENDS_BUTTON);
        stage.RunUntilRead(LocText.FRIEND_REQUEST_NOT_POSSIBLE);
    }

    [Fact]
    public void A_state_is_written_in_the_capitals_of_its_language()
    {
        using var stage = new OnlineStage(level: 12, language: SupportedLanguages.Turkish);
        stage.NewFriend("Ann");
        stage.Tap("FriendsTile");
        // Turkish has a dotted capital İ for the small i. Capitals made by the invariant rules
        // would give "ÇEVRIMIÇI", with the wrong letter, and would not be found.
        Assert.NotNull(stage.See("ÇEVRİMİÇİ"));
    }
}
