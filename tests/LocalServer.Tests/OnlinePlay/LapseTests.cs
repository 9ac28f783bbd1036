/*
 * Checks whom the search brings together after a match has come to nothing or one player has
 * blocked the other. Both tests work through search, acceptance and seat with real requests, on a
 * simulated clock. New players are made for each round, so that a pause can be put down to the one
 * who caused it.
 */
using DataMainServer.Friends;
using DataMainServer.Matchmaking;
using DataMainServer.Rematch;

namespace LocalServer.Tests;

/// <summary>Matches that one of the two lets lapse, and players who have blocked each other.</summary>
public sealed class LapseTests : IDisposable
{
    /// <summary>
    /// The message number that goes with BlockUserReq. The case that forgives sends the same
    /// request again under the next number.
    /// </summary>
    private const int BlockUser = 404;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("never accepts")]
    [InlineData("cancels")]
    [InlineData("goes")]
    [InlineData("never sits down")]
    [InlineData("leaves the table")]
    [InlineData("blocks and forgives")]
    public void Who_lets_a_match_lapse_plays_with_residents_for_a_while_and_longer_each_time(string how)
    {
        var (absent, lapsed) = (server.NewPlayer(), server.Now);
        // These are the seconds for which he isn't matched with people: none at first, then 5, 10
        // and 20 after the first, second and third lapse.
        foreach (int pause in new[] { 0, 5, 10, 20 })
        {
            var waiting = server.NewPlayer();
            if (pause > 0)
            {
                // Counts from the lapse and not from now, since the searches in between may have
                // taken time. With a pause of 10 he is still refused at 9.5 s and matched at 10.
                server.Run(lapsed.AddSeconds(pause - 0.5) - server.Now);
                Assert.False(AreMatched(absent, waiting));
                server.Run(0.5);
            }
            Assert.True(AreMatched(absent, waiting));
            LetLapse(waiting);
            lapsed = server.Now;
            // Who was left waiting isn't punished: he meets the next person at once.
            Assert.True(AreMatched(waiting, server.NewPlayer()));
        }

        bool AreMatched(TestPlayer one, TestPlayer other)
        {
            foreach (var player in new[] { other, one })
            {
                // An older MatchFoundEvt would otherwise be taken for the answer to this search.
                player.Pushes.Clear();
                server.Search(player);
            }
            return one.Take<MatchFoundEvt>().Exists(found => found.OpponentUserRep!.UserId == other.Id);
        }

        void LetLapse(TestPlayer waiting)
        {
            waiting.Send(new AcceptMatchReq());
            if (how == "cancels") absent.Send(new CancelMatchmakingReq());
            // Signing in anew counts as leaving the match.
            if (how == "goes") absent.SignIn();
            if (how == "never accepts") server.Run(10);
            if (how == "blocks and forgives")
            {
                absent.Send(new BlockUserReq { TargetUserId = waiting.Id }, BlockUser);
                absent.Send(new BlockUserReq { TargetUserId = waiting.Id }, BlockUser + 1);
            }
            // In these cases there is no table to go to. The other two need both to accept, and
            // lapse at the table.
            if (how is "cancels" or "goes" or "never accepts" or "blocks and forgives") return;
            absent.Send(new AcceptMatchReq());
            new TestSeat(server, waiting.WaitFor<GameStartEvt>().StartData!).Ready();
            var seat = new TestSeat(server, absent.WaitFor<GameStartEvt>().StartData!);
            if (how == "never sits down") server.Run(30);
            else seat.Resign();
        }
    }

    [Theory]
    [InlineData("before the search")]
    [InlineData("while they wait to accept")]
    [InlineData("before a rematch")]
    public void Who_has_blocked_whom_is_never_seated_with_him(string when)
    {
        var (anna, ben) = (server.NewPlayer(), server.NewPlayer());
        if (when == "before a rematch")
        {
            server.Seat(anna, ben).First.Resign();
            anna.Send(new DeclareIntentReq { WantRematch = true });
            anna.Send(new BlockUserReq { TargetUserId = ben.Id }, BlockUser);
            // Anna's wish still stood when she blocked him, so Ben's yes would start the game if
            // the block weren't heeded.
            ben.Send(new DeclareIntentReq { WantRematch = true });
            Assert.All([anna, ben], player => Assert.Empty(player.Take<JoinNewGameEvt>()));
            return;
        }
        if (when == "before the search") anna.Send(new BlockUserReq { TargetUserId = ben.Id }, BlockUser);
        // Ben is already waiting when Anna begins to search, so without the block the two would be
        // matched at once, as the second case shows.
        server.Search(ben);
        server.Search(anna);
        if (when != "before the search")
        {
            Assert.Equal(ben.Id, anna.WaitFor<MatchFoundEvt>(seconds: 0).OpponentUserRep!.UserId);
            anna.Send(new BlockUserReq { TargetUserId = ben.Id }, BlockUser);
            // The block ends a match that hasn't been accepted yet, and both are told, once each.
            Assert.All([anna, ben], player => Assert.Single(player.Take<MatchCancelledEvt>()));
            server.Search(ben);
            server.Search(anna);
        }
        // She isn't left without a game: somebody else is found for her.
        Assert.NotEqual(ben.Id, anna.WaitFor<MatchFoundEvt>().OpponentUserRep!.UserId);
    }
}
