/*
 * Plays one evening on a test server so that its database fills with documents. Friends, events,
 * purchases and finished games are prepared first, then a visitor goes through the screens, and
 * then come a message, an invitation and a game that stops after one move. Only at the end are the
 * kinds still lacking put in directly, by reflection. The stage is returned open, and the caller
 * has to dispose of it.
 */
using DataMainServer;
using DataMainServer.AuthGeneratedTicket;
using DataMainServer.CoinPromoCodes;
using DataMainServer.FriendInvitation;
using DataMainServer.Friends;
using DataMainServer.FriendsGame;
using DataMainServer.GameEvents;
using DataMainServer.PersistentNotifications;
using DataMainServer.PrivateChat;
using DataMainServer.User;
using LocalServer;
using LocalServer.Tests;
using static LocalServer.Tests.StoredContents;

namespace Tests.Stage;

/// <summary>Plays an evening in which there comes to be something of everything that this build stores.</summary>
internal static class WorldMaker
{
    /// <summary>The feast's calendar is open, and so is much else.</summary>
    private static readonly DateTime Evening = new(2026, 12, 10, 18, 0, 0, DateTimeKind.Utc);

    /// <returns>In the middle of his turn.</returns>
    public static OnlineStage Make()
    {
        // Both are assigned in the prepare callback, which must have run before the constructor
        // returns, since the two players are used further down.
        TestPlayer friend = null!, asker = null!;
        var stage = new OnlineStage(level: 14, coins: 300_000, charges: 400, server: new TestServer(lively: true, start: Evening), prepare: (server, me) =>
        {
            (friend, asker) = (server.NewPlayer(12, 100_000, name: Friend), server.NewPlayer(12, 100_000, name: Asker));
            foreach (var kind in (GameEventId[])[GameEventId.SPINNING_FRENZY, GameEventId.HOT_BOARD, GameEventId.BOARD_BRAWL]) server.Begin(kind);
            Befriend(server, me, friend, asker);
            Fill(server, me);
        });
        // The fixed seed gives the visitor the same series of random numbers in each run.
        var visitor = new Visitor(stage, new Random(1));
        visitor.Settle();
        visitor.LookAround(door =>
        {
            visitor.Press(door);
            visitor.Settle(presses: 8);
        });
        // The message and the invitation below come after the visitor's last press, so his tour
        // can't open or answer them.
        stage.Server.Do((Notifications waiting) => waiting.Leave(
            stage.UserId, PersistentNotificationType.AdminMessage,
            new NotificationAdminMessage { MessageType = NotificationAdminMessageType.Friendly, MessageText = Message }, new Prize { Coins = Gift }));
        foreach (var player in (TestPlayer[])[friend, asker]) player.SignIn();
        asker.Call<InviteFriendRes>(new InviteFriendReq { FriendUserId = friend.Id, BetRoomId = TestGames.FirstRoom });
        // The dice are set so that the stored move can be played in each run, and the game must be
        // running before the referee is asked to make it.
        OnlineGame.Begin(stage, new TableSetup { Dice = [6, 5] }, opponent: friend).RunUntilRunning();
        // Plays for whichever seat has the turn at the user's latest table. It is one move of a
        // roll of 6 and 5, and nothing here ends the turn, so the world is kept in the middle of
        // it.
        stage.Server.Do((Tables tables) => tables.Change(
            tables.LastIdOf(stage.UserId), table => stage.Server.Get<Referee>().Move(table, table.Turn.Seat, Move)));
        // Has to come last, because it fills only the gaps that everything before it has left.
        AddMissing(stage.Server, stage.UserId);
        return stage;
    }

    /// <summary>
    /// Leaves the players in different relations: the friend is befriended with both others, the
    /// asker has only sent a request, and the rude one is blocked and reported.
    /// </summary>
    private static void Befriend(TestServer server, TestPlayer me, TestPlayer friend, TestPlayer asker)
    {
        var rude = server.NewPlayer(name: "Rude");
        server.Do((Friendships friendships) => friendships.Begin(friend.Id, me.Id));
        server.Do((Friendships friendships) => friendships.Begin(friend.Id, asker.Id));
        asker.Send(new SendFriendRequestReq { TargetUserId = me.Id });
        me.Send(new BlockUserReq { TargetUserId = rude.Id }, id: 404);
        me.Send(new ReportUserReq { TargetUserId = rude.Id });
        friend.Send(new SendMessageToUserReq { TargetUserId = me.Id, Message = Message });
        // The club must be founded before anyone can ask to join it by name. The friend is
        // admitted directly, while the asker goes the way of a request.
        server.Admit(server.FoundClub(me.Id, ClubName, onRequest: true), friend.Id);
        asker.AskToJoin(server.ClubNamed(ClubName));
    }

    private static void Fill(TestServer server, TestPlayer me)
    {
        server.Do((Ledger ledger) => ledger.Give(
            me.Id, new Prize { Giftboxes = { [1] = 2, [2] = 1 }, Spins = 2, ScratchCards = { [0] = 2 }, LuckyBoxes = { [0] = 2 } }, CoinChangeReason.ADMIN_MODIFICATION));
        me.Buy("coinpack1");
        me.Buy("backgammon.battlepassticket");
        me.Send(new GenerateTicketReq());
        me.Send(new UsePromoCodeReq { PromoCode = "KALIMERA" });
        me.Send(new CreateFriendInvitationLinkReq { ShouldGetRewards = true });
        me.Send(new SetPushNotificationConfigReq { Config = new() { ClubClash = true } });
        // Gives one lost game (i = 0) and two won ones.
        for (int i = 0; i < 3; i++) server.FinishGame(me.Id, wins: i > 0);
    }

    /// <summary>One short document of each kind to which this evening hasn't led.</summary>
    private static void AddMissing(TestServer server, string userId)
    {
        // The names are read once, before anything is added. Two kinds that share a missing name
        // are therefore both put in.
        var kept = server.Get<Database>().All<string>($"SELECT shelf FROM shelves UNION SELECT kind FROM errands").ToHashSet();
        foreach (var (holder, type) in StoredWorlds.Kinds().Where(kind => !kept.Contains(StoredWorlds.NameOf(kind.Document))))
        {
            object document = StoredWorlds.Fill(type, userId);
            // The holder decides the way in: a shelf is closed over the document's type and takes
            // it under the user's id, while anything else becomes an errand with a delay of one
            // day.
            if (holder == typeof(Shelf<>)) Call(typeof(Shelf<>).MakeGenericType(type), "Put", userId, document);
            else Call(typeof(Errands), "After", TimeSpan.FromDays(1), document);

            // The type is known only at run time, so service and method are found by reflection,
            // inside the server's own Do. The methods are named by strings: renaming Get, Put or
            // After still compiles and fails only when this runs, and a second public overload
            // makes GetMethod throw for ambiguity.
            void Call(Type service, string method, params object[] arguments) => server.Running.Do(() =>
            {
                object instance = typeof(Server).GetMethod("Get")!.MakeGenericMethod(service).Invoke(server.Running, null)!;
                var found = service.GetMethod(method)!;
                (found.IsGenericMethod ? found.MakeGenericMethod(type) : found).Invoke(instance, arguments);
            });
        }
    }
}
