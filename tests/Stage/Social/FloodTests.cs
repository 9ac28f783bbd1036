/*
 * Floods the player's client with events and checks that lists, toasts, cards and the board stay
 * readable and that few requests go back. Push sends events through the player's session on the
 * server, while Hear hands them to a game connection's service inside the client. Most tests bound
 * a count from both sides: the lower bound shows that the thing happened at all, the upper that it
 * did not happen per event. Several end with one ordinary event, to show that the client still
 * listens after the flood.
 */
using DataGameServer;
using DataMainServer.ClubService;
using DataMainServer.FriendsGame;
using DataMainServer.PrivateChat;
using DataMainServer.User;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using WireRecords;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Tests.Stage;

/// <summary>A server that passes everything on, and others who make use of it: the window must stay its player's.</summary>
public sealed class FloodTests
{
    /// <summary>
    /// Many is the size of a flood; the other two are the event ids under which Hear delivers a
    /// CheckerMovedEvt and a ChatMessageEvt.
    /// </summary>
    private const int Many = 3000, CheckerMoved = 102, ChatMessage = 151;

    [Fact]
    public void An_open_conversation_makes_rows_only_for_what_can_be_read()
    {
        TestPlayer ben = null!;
        using var stage = new OnlineStage(prepare: (server, me) => ben = server.NewPenFriend(me.Id));
        var panel = stage.OpenChat(ben.Id);
        ben.Writes(stage.UserId, "hello");
        stage.Settle();
        // Taken after one ordinary message has settled, so that what opening the chat costs is not
        // counted as part of the flood.
        int callsBefore = Calls(), rowsBefore = panel.Messages.Rows.Count;
        long id = panel.Conversation!.ConversationId;
        for (int batch = 0; batch < 10; batch++)
        {
            // Ten batches of 300, numbered on from one to the next: batch 2 brings 600 to 899.
            Push(stage, Enumerable.Range(0, Many / 10).Select(i => Message(i + (batch * Many / 10))), (me, message) =>
                me.PushMessageReceived(new() { ConversationId = id, Message = message }));
            stage.Frames(2);
            // The reader is at the end of the list, so nothing has to be announced as lying
            // further down.
            Assert.Null(stage.See("NewMessages"));
        }
        // 3000 messages may add 60 rows at most before the list settles, and the list may hold 250
        // afterwards.
        Assert.InRange(panel.Messages.Rows.Count, rowsBefore, rowsBefore + 60);
        stage.Settle();
        Assert.InRange(panel.Messages.Rows.Count, rowsBefore, 250);
        Assert.InRange(Calls() - callsBefore, 1, 20);

        // Whoever then says something is heard as ever.
        ben.Writes(stage.UserId, "Sorry, a cat on the keyboard");
        stage.Settle();
        Assert.NotNull(stage.See("Sorry, a cat on the keyboard"));

        // Ids rise with the number from a million on, so no two messages of the flood share one
        // and each counts as new.
        ConversationMessage Message(int number) => new()
        {
            MessageId = 1_000_000 + number, SourceUserId = ben.Id, Message = $"{number}",
            MessageTimestampUTC = stage.Server.Clock.GetUtcNow().Ticks,
        };

        // Adds up the three requests that a new message could set off: marking as read, counting
        // the unread and fetching messages.
        int Calls() => stage.Line.Sent<MarkConversationAsReadReq>().Count + stage.Line.Sent<GetUnreadConversationCountReq>().Count
            + stage.Line.Sent<GetMessagesReq>().Count;
    }

    [Fact]
    public void Who_reads_further_up_keeps_his_place_until_he_comes_back()
    {
        TestPlayer ben = null!;
        using var stage = new OnlineStage(prepare: (server, me) =>
        {
            ben = server.NewPenFriend(me.Id);
            // Written before the client starts, so these lines are history when the chat opens,
            // unlike the forty that follow.
            for (int i = 0; i < 60; i++) ben.Writes(me.Id, $"old {i}");
        });
        var messages = stage.OpenChat(ben.Id).Messages;
        messages.Scroll.VerticalNormalizedPosition = 1;
        stage.Settle();
        Assert.NotNull(stage.See("old 0"));
        for (int i = 0; i < 40; i++) ben.Writes(stage.UserId, $"new {i}");
        stage.Run(5);
        Assert.NotNull(stage.See("old 0"));
        stage.Tap("NewMessages");
        stage.RunUntil(() => stage.See("new 39") is not null, "the newest message");
    }

    [Fact]
    public void A_hundred_invitations_to_clubs_cost_their_reader_no_more_than_those_in_sight()
    {
        TestPlayer ben = null!;
        using var stage = new OnlineStage(prepare: (server, me) =>
        {
            ben = server.NewPenFriend(me.Id);
            for (int i = 0; i < 100; i++) ben.Writes(me.Id, ChatSteps.InvitationTo(server.ClubNamed("Lemon Grove")));
        });
        stage.OpenChat(ben.Id);
        Assert.NotNull(stage.See("Lemon Grove"));
        // At least one request is needed to show the club's name, but a hundred rows must not lead
        // to a hundred requests.
        Assert.InRange(stage.Line.Sent<GetFullClubInfoForOutsidersReq>().Count, 1, 20);
    }

    [Fact]
    public void Only_pictures_in_sight_are_kept()
    {
        TestPlayer ben = null!;
        using var stage = new OnlineStage(charges: 9, prepare: (server, me) => ben = server.NewPenFriend(me.Id));
        var messages = stage.OpenChat(ben.Id).Messages;
        stage.SendPicture();
        // The row itself is held on to, so the checks below follow one row as it loses its Image
        // out of sight and gets it back.
        var row = messages.Rows[0].SceneObject;
        Assert.NotNull(row.GetComponentInChildren<Image>());
        // Twenty lines push the picture out of sight.
        for (int i = 0; i < 20; i++) ben.Writes(stage.UserId, $"{i}");
        stage.Settle();
        Assert.Null(row.GetComponentInChildren<Image>());
        messages.Scroll.VerticalNormalizedPosition = 1;
        stage.AwaitMedia();
        Assert.NotNull(row.GetComponentInChildren<Image>());
    }

    [Fact]
    public void A_club_whose_members_come_and_go_can_be_read_and_left()
    {
        string club = "";
        using var stage = new OnlineStage(level: 12, prepare: (server, me) =>
        {
            club = server.FoundClub(server.NewPlayer(level: 12).Id);
            server.Admit(club, me.Id);
        });
        // The monthly tab is chosen first because it is not to be lost when the member list is
        // refreshed; the last assertion looks at it again.
        stage.Tap("ClubsTile", LocText.MONTHLY_LABEL);
        int callsBefore = Calls();
        for (int i = 0; i < 20; i++)
        {
            stage.Server.NewMember(club);
            for (int frame = 0; frame < 10; frame++)
            {
                stage.Frames(1);
                // Checked frame by frame, 200 times in all, so a button that vanished for a single
                // frame during a refresh would be noticed.
                Assert.NotNull(stage.See(LocText.LEAVE_CLUB));
            }
        }
        // Twenty new members may cause six fetches at most, so changes have to be gathered.
        Assert.InRange(Calls() - callsBefore, 1, 6);
        // Gathering must not swallow the last change: the size shown has to reach the server's own
        // count.
        stage.RunUntil(() => stage.See($"{stage.Server.Get<LocalServer.Clubs>().SizeOf(club)}/30") is not null, "the last change");
        Assert.Equal(
            (int)ClubMemberList.TabType.MonthlyCoins, stage.World.Find<ClubMemberList>()!.SceneObject.GetComponentInChildren<Tabs>()!.Value);

        int Calls() => stage.Line.Sent<GetFullClubInfoForOutsidersReq>().Count;
    }

    [Fact]
    public void A_friend_who_comes_and_goes_all_the_time_moves_no_list_beneath_the_players_hand()
    {
        TestPlayer ben = null!;
        using var stage = new OnlineStage(prepare: (server, me) =>
        {
            ben = server.NewPenFriend(me.Id);
            foreach (string name in (string[])["Cleo", "Dan"]) server.NewPenFriend(me.Id, name);
        });
        stage.Tap("FriendsTile");
        var list = stage.World.Find<ConversationList>()!;
        bool isHere = true;
        for (int i = 0; i < 12; i++)
        {
            string wanted = i % 2 == 0 ? "Cleo" : "Dan";
            // The place is measured once, before the flickers. If the list moved meanwhile, the
            // click would land on another friend's row and the check on the current conversation
            // would fail.
            var place = stage.MiddleOf(wanted);
            stage.World.Input.Post(InputEvent.Moved(place));
            Flicker();
            Flicker();
            stage.World.Input.Post(InputEvent.Pressed(place));
            stage.World.Input.Post(InputEvent.Released(place));
            Flicker();
            Assert.Equal(wanted, list.Items.Single(static row => row.IsCurrentConversation).UserRep.Name);
        }
        // He moves once the hand rests.
        Assert.Equal("Ben", list.Items[0].UserRep.Name);
        // The 37th flicker leaves him offline. With no further input for five seconds, the list
        // may sort him behind the others.
        Flicker();
        stage.Run(5);
        Assert.Equal(["Cleo", "Dan", "Ben"], list.Items.Select(static row => row.UserRep.Name));

        void Flicker()
        {
            isHere = !isHere;
            Push(stage, [isHere], (me, online) => me.PushFriendOnlineState(new() { UserId = ben.Id, Online = online }));
            stage.Run(0.25);
        }
    }

    /// <summary>Each new conversation has the list fetched, and over a slow line the next one comes before the answer.</summary>
    [Fact]
    public void Friends_who_all_begin_to_write_leave_the_list_where_it_is()
    {
        // Thirty residents and the twelve friends below make the 42 rows that are counted after
        // each step.
        using var stage = new OnlineStage(prepare: static (server, me) => server.BefriendResidents(me.Id, 30));
        TestPlayer[] friends = [.. Enumerable.Range(0, 12).Select(i => stage.NewFriend($"Friend {i}"))];
        stage.Tap("FriendsTile");
        var list = stage.World.Find<ConversationList>()!;
        int fetched = Fetched();
        for (int second = 0; second < 12; second++)
        {
            // Cycles through the first four rows, where a conversation moving to the top would
            // shift what lies under the pointer.
            var wanted = list.Items[second % 4];
            var place = stage.MiddleOf(wanted.UserRep.Name!);
            stage.World.Input.Post(InputEvent.Moved(place));
            for (int i = 0; i < friends.Length; i++)
            {
                // Friend i joins in round i, so each round begins one new conversation while the
                // earlier friends write on.
                if (i <= second) friends[i].WriteTo(stage.UserId, $"word {second}");
                // Press and release lie five frames and one more message apart, so a list that
                // moved in between would break the click.
                if (i == 6) stage.World.Input.Post(InputEvent.Pressed(place));
                if (i == 7) stage.World.Input.Post(InputEvent.Released(place));
                stage.Frames(5);
                Assert.Equal(42, list.Items.Count);
            }
            Assert.Same(wanted, list.Items.Single(static row => row.IsCurrentConversation));
        }
        // Twelve new conversations allow twelve fetches, not one for each of the 78 messages.
        Assert.InRange(Fetched() - fetched, 1, 12);
        stage.Run(10);
        // In the last round all twelve friends write, so each preview must end at "word 11",
        // whatever fetches were left out.
        Assert.All(friends, friend => Assert.Equal("word 11", list.Items.Single(row => row.UserId == friend.Id).Conversation?.LastMessagePreview));

        int Fetched() => stage.Line.Sent<GetConversationsReq>().Count;
    }

    [Fact]
    public void Many_messages_of_one_friend_are_told_in_one_sentence()
    {
        TestPlayer ben = null!;
        using var stage = new OnlineStage(prepare: (server, me) => ben = server.NewPenFriend(me.Id));
        for (int i = 0; i < 12; i++) ben.Writes(stage.UserId, $"{i}");
        stage.RunUntil(() => stage.See("Ben: 0") is not null, "first message");
        // The first of the twelve messages has its own toast; the other 11 share this one.
        stage.RunUntil(() => stage.See(Translator.T(LocKey.NOTIFICATION_NEW_MESSAGES_FROM, 11, "Ben")) is not null, "the others");
        stage.RunUntil(() => stage.World.Find<InGameNotificationBase>() is null, "quiet");
    }

    [Fact]
    public void A_friend_who_never_stops_writing_leaves_the_board_in_sight()
    {
        TestPlayer ben = null!;
        using var stage = new OnlineStage(coins: 9000, prepare: (server, me) => ben = server.NewPenFriend(me.Id));
        OnlineGame.Begin(stage, new TableSetup { Dice = [3, 1] }).RunUntilRunning();
        int looks = 0, covered = 0;
        for (int second = 0; second < 120; second++)
        {
            // A message every other second makes 60 in two minutes. Looking once a second, a toast
            // may be found 120 / 8 = 15 times at most.
            if (second % 2 == 0) ben.Writes(stage.UserId, $"{second}");
            stage.Run(1);
            looks++;
            if (stage.World.Find<InGameNotificationBase>() is not null) covered++;
        }
        Assert.InRange(covered, 1, looks / 8);
    }

    [Fact]
    public void Friends_who_wrote_while_one_was_away_leave_the_board_in_sight_and_hold_up_no_word_of_the_game()
    {
        using var stage = new OnlineStage(coins: 9000);
        // The client has to have reported its push token before the player is signed out, since
        // the gift is sent to him as a push message while he is away.
        stage.RunUntil(() => stage.Line.Sent<SetFirebaseInstanceIdReq>().Count > 0, "push token", 60);
        stage.Exchange();
        string player = stage.UserId;
        // Made while the client is running, which is not told of them; it learns of these friends
        // after RestartGame.
        TestPlayer[] friends = [.. Enumerable.Range(0, 19).Select(i => stage.Server.NewPenFriend(player, $"Friend {i}"))];
        // Signed out on the server, so that all that follows is written to somebody absent.
        stage.Server.Do((Sessions sessions) => sessions.SignOut(sessions.Find(player)!));
        foreach (var friend in friends) friend.Writes(player, "Shall we play a game tonight, as we did last week? I have got some time.");
        stage.Server.Do((PushMessages messages) => messages.Send(player, "A gift", "waits for you."));
        stage.RestartGame();
        // The gift was sent after 19 messages, yet it has to be seen within 15 seconds and not
        // wait for a toast from each friend.
        stage.RunUntil(() => stage.See("A gift · waits for you.") is not null, "the gift", 15);

        OnlineGame.Begin(stage, new TableSetup { Dice = [3, 1] }).RunUntilRunning();
        int covered = 0;
        for (int second = 0; second < 60; second++)
        {
            stage.Run(1);
            if (stage.World.Find<InGameNotificationBase>() is not null) covered++;
        }
        Assert.InRange(covered, 1, 30);
    }

    [Fact]
    public void Invitations_that_come_and_go_show_one_card_after_the_other_and_leave_none()
    {
        TestPlayer ben = null!, cleo = null!;
        using var stage = new OnlineStage(
            coins: 9000, prepare: (server, me) => (ben, cleo) = (server.NewPenFriend(me.Id), server.NewPenFriend(me.Id)));
        HashSet<FriendGameInvitationDialog> cards = [];
        for (int batch = 0; batch < 60; batch++)
        {
            // Each of the 60 batches brings 50 pairs, first a cancellation and then an invitation,
            // from ben and cleo in turn. A batch therefore ends with an invitation standing.
            Push(stage, Enumerable.Range(0, Many / 60), (me, i) =>
            {
                me.PushInvitationCancelled(new());
                me.PushInvitationReceived(
                    new() { BetRoomId = "room0", SenderUser = stage.Server.Get<Accounts>().RepOf((i % 2 == 0 ? ben : cleo).Id) });
            });
            stage.Frames(3);
            // A set counts each dialog once, however many batches it stays up.
            if (stage.World.Find<FriendGameInvitationDialog>() is { } card) cards.Add(card);
        }
        // Calls off the invitation that the last batch left standing; without this a card could
        // rightly remain.
        Push(stage, [0], static (me, _) => me.PushInvitationCancelled(new()));
        stage.Settle();
        Assert.InRange(cards.Count, 0, 5);
        Assert.Null(stage.World.Find<FriendGameInvitationDialog>());

        // An invitation made the regular way must still come through after the flood.
        ben.Send(new InviteFriendReq { FriendUserId = stage.UserId, BetRoomId = "room0" });
        stage.RunUntil(() => stage.World.Find<FriendGameInvitationDialog>() is not null, "an invitation that stands", seconds: 30);
    }

    [Fact]
    public void Who_has_chosen_another_stake_waits_for_nobody_who_calls_off_again_and_again()
    {
        TestPlayer[] friends = [];
        using var stage = new OnlineStage(
            coins: 9000, prepare: (server, me) => friends = [.. Enumerable.Range(0, 5).Select(_ => server.NewPenFriend(me.Id))]);
        var (ben, others) = (friends[0], friends[1..]);
        // Ben calls off once, and the four others four times each, which makes 17 challenges.
        foreach (var friend in others.Concat(others).Concat(others).Prepend(ben).Concat(others))
        {
            Challenge(friend);
            stage.Run(1);
            CallOff();
        }
        // Ben's next challenge shows within four seconds, whereas those who kept calling off are
        // held back for at least seven, though not for good.
        Assert.InRange(SecondsUntilSeen(ben), 0, 4);
        foreach (var friend in others) Assert.InRange(SecondsUntilSeen(friend), 7, 20);

        void Challenge(TestPlayer friend) => Push(stage, [stage.Server.Get<Accounts>().RepOf(friend.Id)], static (me, user) =>
            me.PushInvitationReceived(new() { BetRoomId = "room0", SenderUser = user }));

        // The zero is not used; a list of one element makes Push act once.
        void CallOff() => Push(stage, [0], static (me, _) => me.PushInvitationCancelled(new()));

        // Measures stage time from the challenge to its dialog, then calls it off so that the next
        // friend finds no card in the way.
        double SecondsUntilSeen(TestPlayer friend)
        {
            stage.Settle();
            Challenge(friend);
            double start = stage.World.Time.UnscaledNow;
            stage.RunUntil(() => stage.World.Find<FriendGameInvitationDialog>() is not null, "his challenge", seconds: 30);
            double seconds = stage.World.Time.UnscaledNow - start;
            CallOff();
            return seconds;
        }
    }

    [Fact]
    public void Who_asks_for_friendship_and_withdraws_again_and_again_is_announced_once()
    {
        using var stage = new OnlineStage();
        var ann = stage.Server.NewPlayer(name: "Ann");
        int announced = 0;
        for (int i = 0; i < 100; i++)
        {
            Push(stage, [stage.Server.Get<Accounts>().RepOf(ann.Id)], (me, user) => me.PushFriendRequestReceived(new() { User = user }));
            stage.Frames(3);
            // Counts the rounds in which a toast was up. It must be the first alone, as each later
            // request comes from the same person who has just withdrawn.
            if (stage.World.Find<InGameNotificationBase>() is not null) announced++;
            Push(stage, [stage.Server.Get<Accounts>().RepOf(ann.Id)], (me, user) => me.PushFriendRequestCancelled(new() { User = user }));
            stage.Frames(3);
            Assert.Null(stage.World.Find<InGameNotificationBase>());
        }
        Assert.Equal((1, 0), (announced, stage.Get<FriendRequestsManager>().Count()));
    }

    [Fact]
    public void Who_moves_to_and_fro_all_the_time_leaves_only_his_last_position_on_the_board()
    {
        using var stage = new OnlineStage(coins: 9000);
        var ben = stage.Server.NewPlayer(coins: 9000);
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3] }, opponent: ben).RunUntilRunning();
        var opponent = game.Opponent;
        int shown = 0;
        // Changes of the dice state stand for how often the opponent's moves were actually played
        // out on the screen.
        game.Controller!.GetControllerBySeat(opponent.Number).OnDiceRollStateChange += _ => shown++;
        var move = opponent.Moves.First(static move => move.Source >= 0);
        // Even rounds move the checker and odd ones take it back. The last of the 6000, number
        // 5999, is odd, so the board ends as it began and still fits the server's when the
        // opponent plays his turn.
        for (int i = 0; i < 2 * Many; i++)
        {
            Hear(stage.Get<GameServerConnection>().GameService, CheckerMoved, new CheckerMovedEvt
            {
                SeatId = opponent.Number, SourcePos = move.Source, TargetPos = move.Target, RollsConsumed = [.. move.Dice],
                Undo = i % 2 == 0 ? null : new() { CheckerWasHit = move.DidHit },
            });
            // One frame for every hundred events, so they pile up far faster than they can be
            // shown.
            if (i % 100 == 0) stage.Frames(1);
        }
        opponent.PlayTurn();
        stage.RunUntil(() => game.Controller!.GetCurrentController() is ControllerUser, "own turn", seconds: 8);
        Assert.InRange(shown, 2, 100);
        game.AssertAgreesWithServer();
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void After_a_stall_of_the_line_a_watcher_is_shown_where_the_game_stands()
    {
        using var stage = new OnlineStage();
        TestPlayer anna = stage.Server.NewPlayer(), ben = stage.Server.NewPlayer();
        var (annas, bens) = stage.Server.Seat(anna, ben, new TableSetup { Dice = [6, 5] });
        var game = OnlineGame.Watch(stage, anna.Id).RunUntilRunning();
        stage.Line.IsStalled = true;
        // Twelve turns by each side, 24 in all, wait behind the stalled line.
        for (int turn = 0; turn < 12; turn++)
        {
            annas.PlayTurn();
            bens.PlayTurn();
        }
        stage.Line.IsStalled = false;
        stage.Run(3);
        game.AssertAgreesWithServer();
        // The watcher has to catch up from the events themselves, without asking to watch a second
        // time.
        Assert.Single(stage.Line.Sent<SpectateGameReq>());
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Watchers_and_the_opponent_leave_the_board_in_sight()
    {
        using var stage = new OnlineStage(coins: 9000);
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3] }, opponent: stage.Server.NewPlayer(coins: 9000)).RunUntilRunning();
        var display = stage.World.Find<TableChatDisplay>()!;
        // No frame runs between the 3000 hearts, so the limit of ten has to hold as they arrive
        // and not when they are drawn.
        for (int i = 0; i < Many; i++)
        {
            Hear(stage.Get<GameServerConnection>().InGameChatService, ChatMessage, new ChatMessageEvt
            {
                Message = new() { MessageType = ChatMessageType.SPECTATOR_REACTION, Data = "SPECTATOR_HEART" },
            });
        }
        Assert.InRange(display.ReactionSpawnPoint.ChildCount, 1, 10);
        stage.Run(5);
        Assert.Equal(0, display.ReactionSpawnPoint.ChildCount);

        int covered = 0;
        for (int second = 0; second < 60; second++)
        {
            var word = new ChatMessageEvt
            {
                SenderSeatId = stage.Get<NetworkGameDataProvider>().Data.OpponentUserSeatId,
                Message = new() { MessageType = ChatMessageType.PREDEFINED_TEXT, Data = "HELLO_1" },
            };
            Hear(stage.Get<GameServerConnection>().InGameChatService, ChatMessage, word);
            stage.Run(1);
            // Either bubble counts. A word comes every second, but a bubble may be found in at
            // most 20 of 60 looks.
            if (display.PlayerOneBubble.IsActive || display.PlayerTwoBubble.IsActive) covered++;
        }
        Assert.InRange(covered, 1, 20);
    }

    /// <summary>What the real table would refuse to pass on.</summary>
    private static void Hear(object service, int eventId, TBase news) => ((ServiceClient)service).HandleEvent(eventId, news.ToBytes());

    /// <summary>
    /// Runs as one piece of work on the server, so the events leave in the given order as one
    /// burst. They go straight to the player's session, past the requests that would normally cause
    /// them and without changing what the server stores. The player must be signed in.
    /// </summary>
    private static void Push<T>(OnlineStage stage, IEnumerable<T> things, Action<IEventReceiver, T> push) => stage.Server.Do((Sessions all) =>
    {
        var me = all.Of(stage.UserId);
        foreach (var thing in things) push(me, thing);
    });
}
