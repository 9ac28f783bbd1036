/*
 * Plays long stretches of ordinary use against a TestServer and expects that no limit gets in the
 * way. Many players share the School address, so whatever is counted by address adds up over all
 * of them. Scorer runs inside the server as one more feature and counts wins on its own, to be
 * compared with the club's points. The tests move the server's time themselves, and Dispose adds a
 * last condition to each: the server has noted nothing.
 */
using DataMainServer.Auth;
using DataMainServer.ClubService;
using DataMainServer.CoinPromoCodes;
using DataMainServer.Friends;
using DataMainServer.FriendsGame;
using DataMainServer.PrivateChat;

namespace LocalServer.Tests;

/// <summary>A club's evening, a school class and two friends: nobody is refused anything, and every win counts.</summary>
public sealed class EveningTests : IDisposable
{
    private const string School = "198.51.100.1";

    private readonly TestServer server = new(options: options => options with { MoreFeatures = [typeof(Scorer)] });

    /// <summary>
    /// An unexpected note fails a test even when its own assertions have passed.
    /// </summary>
    public void Dispose()
    {
        Assert.Empty(server.Notes);
        server.Dispose();
    }

    [Fact]
    public void Who_plays_all_evening_finds_games_at_once_and_each_win_counts()
    {
        var evening = new Evening(server);
        string club = server.ClubNamed("Lemon Grove");
        // Twenty people come: eight club members at the school, three at a second address, and
        // nine at an address each. Of these nine, the first three get another pace and the next
        // two break off with a chance of 0.5.
        evening.Invite(8, address: School, new(), level: 10, club: club);
        evening.Invite(3, address: "198.51.100.2", new(Breaks: 0.3, Leaves: 0.1));
        for (int i = 0; i < 9; i++) evening.Invite(1, address: $"203.0.113.{i}", new(Pace: i < 3 ? 3.5 : 1, Breaks: i is 3 or 4 ? 0.5 : 0));
        evening.Play(TimeSpan.FromHours(1.5));

        var scorer = server.Get<Scorer>();
        Assert.InRange(evening.LongestWait, TimeSpan.Zero, TimeSpan.FromSeconds(10));
        // The division is between whole numbers: of 89 matches two may be missed, of 90 three.
        Assert.InRange(evening.Missed, 0, evening.Matches / 30);
        Assert.InRange(scorer.Wins, 20, evening.Matches);
        var points = server.Get<Battles>().PointsFor(club, Days.Of(server.Now));
        Assert.InRange(scorer.WinsOfClub, 20, evening.Matches);
        // Each win of a member is worth five points. Residents' points are taken out of the sum
        // because Scorer leaves residents' wins out of WinsOfClub. The points are those of the day
        // on which the play ends.
        Assert.Equal(5 * scorer.WinsOfClub, points.Where(one => !server.Get<Residents>().IsResident(one.Key)).Sum(one => one.Value));
    }

    [Fact]
    public void A_class_that_begins_together_at_one_address_is_refused_nothing()
    {
        var teacher = server.NewPlayer(level: 10, coins: 50_000, address: School);
        string club = server.FoundClub(teacher.Id);
        List<TestPlayer> pupils = [];
        for (int i = 0; i < 29; i++)
        {
            // Pupils 0, 4, up to 28 ask twice, so 37 requests for a new guest come from one
            // address for 29 pupils.
            var socket = new TestSocket(server, address: School);
            // The line there is poor, and the first answer was lost.
            if (i % 4 == 0) socket.Send(new NewGuestReq());
            string token = socket.Call<NewGuestRes>(new NewGuestReq()).AuthToken!;
            string id = socket.Call<AuthenticateRes>(new AuthenticateReq { AuthToken = token }).UserRep!.UserId!;
            // The level is set in the accounts directly, before the pupil signs in, so no games
            // have to be played for it.
            server.Do<Accounts>(accounts => accounts.Change(id, account => account with { Level = 6 }));
            pupils.Add(new TestPlayer(server, id, token, School));
            pupils[^1].SignIn();
            server.Run(2);
        }
        foreach (var (i, pupil) in pupils.Index())
        {
            Assert.True(pupil.Call<SendFriendRequestRes>(new SendFriendRequestReq { TargetUserId = teacher.Id }).RequestAdded);
            Assert.Equal(AddUserStatus.SUCCESS, pupil.Call<JoinClubRes>(new JoinClubReq { ClubId = club }).Status);
            // Fifteen of the 29 mistype the code first. They must be told that it is invalid, and
            // the right code must still work directly afterwards.
            if (i % 2 == 0) Assert.Equal(UsePromoCodeResult.INVALID_CODE, Enter(pupil, "KALIMERRA"));
            Assert.Equal(UsePromoCodeResult.SUCCESS, Enter(pupil, "KALIMERA"));
        }
        foreach (var pupil in pupils) Assert.True(teacher.Call<AcceptFriendRequestRes>(new AcceptFriendRequestReq { TargetUserId = pupil.Id }).BecameFriends);
        for (int minute = 0; minute < 45; minute++)
        {
            foreach (var pupil in pupils)
            {
                // The minute and the pupil's id together keep each message's id different from the
                // others.
                pupil.Send(new SendClubChatMessageReq { Id = $"{minute} {pupil.Id}", Text = "Good morning!" });
                pupil.Send(new SendMessageToUserReq { TargetUserId = teacher.Id, Message = "Whose turn is it?" });
            }
            server.Run(60);
        }

        // They have found out how to talk. Each says a few words in a row, and waits for what comes back.
        for (int second = 0; second < 120; second++)
        {
            // Each pupil talks for three seconds out of twelve, shifted by one second from the
            // next pupil. That makes 30 messages each in the two minutes, and six to nine from the
            // class in any second.
            foreach (var (i, pupil) in pupils.Index())
                if ((second + i) % 12 < 3) pupil.Send(new SendClubChatMessageReq { Id = $"{second} and {pupil.Id}", Text = "Ha!" });
            server.Run(1);
        }

        // And all watch a game of somebody there who is nobody's friend yet.
        var assistant = server.NewPlayer(address: School);
        server.Seat(assistant, server.NewPlayer(address: "203.0.113.1"));
        foreach (var pupil in pupils) server.Watch(pupil, assistant.Id);

        static UsePromoCodeResult Enter(TestPlayer pupil, string code) => pupil.Call<UsePromoCodeRes>(new UsePromoCodeReq { PromoCode = code }).Result;
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_whole_class_can_ask_for_a_club_before_its_leader_looks(int others)
    {
        string club = server.FoundClub(server.NewPlayer(level: 10, address: School).Id, onRequest: true);
        // These come from addresses of their own, so the leader has up to 32 requests waiting, 29
        // of them from the school.
        for (int i = 0; i < others; i++) Assert.Equal(RequestInviationStatus.SUCCESS, server.NewPlayer(level: 6, address: $"203.0.113.{i}").AskToJoin(club));
        // The index is compared along with the status, so a failure tells which request was the
        // first to be turned away.
        for (int i = 0; i < 29; i++) Assert.Equal((i, RequestInviationStatus.SUCCESS), (i, server.NewPlayer(level: 6, address: School).AskToJoin(club)));
    }

    [Fact]
    public void Two_friends_who_challenge_each_other_all_evening_play_and_every_game_counts()
    {
        var (anna, ben) = (server.NewPlayer(coins: 50_000, address: School), server.NewPlayer(coins: 50_000, address: School));
        server.Do((Friendships friendships) => friendships.Begin(anna.Id, ben.Id));
        for (int game = 0; game < 100; game++)
        {
            // Anna invites in 34 of the 100 games and Ben in the other 66, so the limits are tried
            // from both sides.
            var (host, guest) = game % 3 == 0 ? (anna, ben) : (ben, anna);
            // They are choosing the stake.
            for (int change = game % 10 == 0 ? 2 : 0; change >= 0; change--)
            {
                var invitation = host.Call<InviteFriendRes>(new InviteFriendReq { FriendUserId = guest.Id, BetRoomId = TestGames.FirstRoom });
                Assert.Equal(InviteFriendResult.SENT_ONLINE_INVITE, invitation.Result);
                server.Run(5);
                if (change > 0) host.Send(new CancelInvitationReq());
            }
            // The position has to be laid down before the guest says that he is ready, since his
            // answer starts the game.
            server.NextTable(TestGames.AboutToWin());
            guest.Send(new DeclareIntentReq { Intent = InviteResponseIntent.READY });
            TestSeat[] seats = [.. new[] { host, guest }.Select(player => new TestSeat(server, player.WaitFor<GameStartEvt>().GameStartData!).Ready())];
            server.Run(60);
            seats.Single(seat => seat.IsOnTurn).PlayTurn();
            Assert.NotNull(seats[0].Result);
            foreach (var seat in seats) seat.Disconnect();
            // Odd games are followed by a pause of two minutes, and even ones by the next
            // invitation at once.
            server.Run(game % 2 * 120);
        }
        // Either friend may win a game, so only the sum is certain: one win for each game.
        Assert.Equal(100, new[] { anna, ben }.Sum(player => server.Get<Shelf<PlayRecord>>().Of(player.Id).Wins));
    }

    /// <summary>Counts what people win from each other, and a club's from anybody.</summary>
    private sealed class Scorer(Residents residents, Clubs clubs) : Feature
    {
        public int WinsOfClub { get; private set; }

        public int Wins { get; private set; }

        public override void GameFinished(FinishedGame game)
        {
            // A game that doesn't count in contests is left out of both numbers.
            if (!game.CountsInContests) return;
            // The two counts overlap. A member who beats a resident raises WinsOfClub only, a
            // member who beats another person raises both, and a person without a club who does so
            // raises Wins only.
            if (!residents.IsResident(game.Winner.UserId) && clubs.MemberOf(game.Winner.UserId) is not null) WinsOfClub++;
            if (!game.Players.Any(player => residents.IsResident(player.UserId))) Wins++;
        }
    }
}
