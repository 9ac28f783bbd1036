/*
 * Checks that games between people, even at one address, count in rankings, clubs and club battles
 * and lead to matches in arena and tournament. The first test lets eight newcomers play for an
 * evening and compares the daily ranking with Score, a feature that the server runs alongside and
 * that adds up each winner's coins by itself. The second finishes one game in different ways and
 * looks in three places for what it was worth.
 */
using DataMainServer.Arena;
using DataMainServer.Leaderboards;
using DataMainServer.Matchmaking;
using DataMainServer.RankedTournament;
using DataMainServer.User;

namespace LocalServer.Tests;

/// <summary>Whose wins count where players compete: everybody's.</summary>
public sealed class ContestTests : IDisposable
{
    private const string Home = "198.51.100.1";

    /// <summary>
    /// Registers Score as a further feature, so that the server tells it of finished games and the
    /// tests can fetch that same instance with Get.
    /// </summary>
    private readonly TestServer server = new(options: options => options with { MoreFeatures = [typeof(Score)] });

    public void Dispose() => server.Dispose();

    [Fact]
    public void Eight_newcomers_at_one_address_are_ranked_by_name_with_all_they_have_won_and_meet_in_arena_and_tournament()
    {
        var evening = new Evening(server);
        var players = evening.Invite(8, Home, new());
        foreach (var (i, player) in players.Index()) player.Send(new SetDisplayNameReq { Name = $"Newcomer {"ABCDEFGH"[i]}" });
        evening.Play(TimeSpan.FromHours(3));
        server.Run(TimeSpan.FromMinutes(30));

        var score = server.Get<Score>();
        // Without at least ten games among people the comparison would say little about them. The
        // upper bound is the number of matches that the evening arranged.
        Assert.InRange(score.GamesAmongPeople, 10, evening.Matches);
        var ranking = players[0].Call<GetLeaderboardsRes>(new GetLeaderboardsReq { Id = LeaderboardId.DAILY_COINS, TopCount = 1000 }).Scores!;
        // Both sides are sorted because only the pairs of name and coins matter here, not the
        // rank. Residents' lines are left out by the intersection.
        Assert.Equal(
            players.Select(player => (player.Account.Name, score.CoinsOf(player.Id))).Order(),
            ranking.IntersectBy(players.Select(player => player.Id), line => line.User!.UserId!).Select(line => (line.User!.Name!, (long)line.Score)).Order());

        foreach (var player in players)
            server.Do<Accounts>(accounts => accounts.Change(player.Id, account => account with { Level = 20, Coins = 50_000 }));
        // Each meets somebody else in the tournament.
        foreach (var (room, inTurn) in new[] { ("arena0", players), ("tournament1", [.. players.Skip(1), players[0]]) })
        {
            // The arena pairs A with B and C with D. The tournament list is moved on by one, so
            // there B meets C and H meets A.
            foreach (var pair in inTurn.ConvertAll(player => new TestPlayer(server, player.Id, player.Token, Home)).Chunk(2))
            {
                foreach (var player in pair)
                {
                    player.SignIn();
                    player.Send(room == "arena0" ? new EnterArenaReq() : new StartRankReq { RankNo = 1 });
                    server.Search(player, room);
                }
                // Zero seconds of waiting: the match has to be there as soon as both have
                // searched.
                Assert.Equal(pair[1].Id, pair[0].WaitFor<MatchFoundEvt>(seconds: 0).OpponentUserRep!.UserId);
                foreach (var player in pair) player.Send(new AcceptMatchReq());
                var seats = Array.ConvertAll(pair, player => new TestSeat(server, player.WaitFor<GameStartEvt>().StartData!).Ready());
                seats[0].Resign();
            }
        }
    }

    /// <summary>Two newcomers at one address, who play for a million.</summary>
    [Theory]
    [InlineData("borne off", true)]
    [InlineData("borne off between friends", true)]
    [InlineData("given up after three rolls each", true)]
    [InlineData("given up after two", false)]
    [InlineData("by invitation", false)]
    public void A_win_counts_whole_in_ranking_club_and_clash_if_it_was_a_matched_game(string game, bool counts)
    {
        var (winner, loser) = (NewPlayer(), NewPlayer());
        string club = server.ClubNamed("Lemon Grove"), room = server.Get<Rooms>().BetRooms[^1].Id;
        server.Admit(club, winner.Id);
        if (game.EndsWith("friends")) server.Do((Friendships friendships) => friendships.Begin(winner.Id, loser.Id));
        // Games that are borne off are finished in one call and differ only in friendship and
        // invitation. Those given up are played turn by turn, because there the number of turns
        // decides.
        if (!game.StartsWith("given up")) server.FinishGame(winner.Id, room: room, against: loser.Id, isPrivate: game == "by invitation");
        else
        {
            var (one, other) = server.Seat(loser, winner, room: room);
            // Starting at 0 gives six turns, three for each player. Starting at 1 gives five, so
            // one of them has had only two when the loser resigns.
            for (int turn = game.EndsWith("two") ? 1 : 0; turn < 6; turn++) (one.IsOnTurn ? one : other).PlayTurn();
            one.Resign();
        }
        long won = counts ? server.Get<Rooms>().Find(room)!.Stake : 0;
        Assert.Equal(won, winner.Call<GetSelfRankRes>(new GetSelfRankReq { Id = LeaderboardId.DAILY_COINS }).SelfScore);
        Assert.Equal(won, server.Get<ClubWinnings>().ByMember(club, Days.Of(server.Now)).GetValueOrDefault(winner.Id));
        // A game that doesn't count must leave no entry at all, not merely one of zero points.
        Assert.Equal(counts, server.Get<Battles>().PointsFor(club, Days.Of(server.Now)).ContainsKey(winner.Id));

        TestPlayer NewPlayer() => server.NewPlayer(level: 60, coins: 20_000_000, address: Home);
    }

    /// <summary>
    /// Keeps the tally that the ranking is measured against. It credits the winner with the coins
    /// won in any finished game, also against residents, but counts a game as one among people only
    /// if neither player is a resident.
    /// </summary>
    private sealed class Score(Residents residents) : Feature
    {
        private readonly Dictionary<string, long> coins = [];

        public int GamesAmongPeople { get; private set; }

        public long CoinsOf(string userId) => coins.GetValueOrDefault(userId);

        public override void GameFinished(FinishedGame game)
        {
            coins[game.Winner.UserId!] = CoinsOf(game.Winner.UserId!) + game.CoinsWon;
            if (!game.Players.Any(player => residents.IsResident(player.UserId))) GamesAmongPeople++;
        }
    }
}
