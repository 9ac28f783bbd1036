using DataMainServer.Leaderboards;

namespace LocalServer.Tests;

/// <summary>Accounts that lose to one another on purpose.</summary>
public sealed class EncounterTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(1, null, false)]
    [InlineData(1, null, true)]
    [InlineData(30, "198.51.100.1", false)]
    public void Games_with_one_person_count_only_so_often_a_day_however_many_accounts_or_places_he_has(
        int accounts, string? place, bool moves)
    {
        var winner = server.NewPlayer(coins: 1000);
        List<TestPlayer> losers = [.. Enumerable.Range(0, accounts).Select(_ => server.NewPlayer(coins: 50_000, place: place))];
        Assert.InRange(Counted(games: 30, minutes: 0), 5, 20);
        server.Skip(TimeSpan.FromDays(1));
        Assert.InRange(Counted(games: 300, minutes: 2), 60, 150);

        int Counted(int games, double minutes)
        {
            int before = Wins(winner.Id);
            for (int game = 0; game < games; game++)
            {
                var (coins, loser) = (winner.Coins, losers[game % losers.Count]);
                if (moves) new TestPlayer(server, loser.Id, loser.Token, $"192.0.2.{game}").SignIn();
                server.FinishGame(winner.Id, against: loser.Id);
                Assert.Equal(coins + 50, winner.Coins);
                server.Skip(TimeSpan.FromMinutes(minutes));
            }
            return Wins(winner.Id) - before;
        }
    }

    [Fact]
    public void Two_friends_play_a_whole_evening_and_every_game_counts()
    {
        var (anna, ben) = (server.NewPlayer(coins: 50_000, place: "198.51.100.1"), server.NewPlayer(coins: 50_000, place: "198.51.100.1"));
        for (int game = 0; game < 55; game++)
        {
            server.FinishGame(anna.Id, wins: game % 2 == 0, against: ben.Id, isPrivate: true);
            server.Skip(TimeSpan.FromMinutes(game % 5 == 0 ? 1 : 5));
        }
        Assert.Equal((28, 27), (Wins(anna.Id), Wins(ben.Id)));
    }

    /// <summary>Levels and coins can be had for nothing, and then one game for the highest stake, raised to the utmost, would win the day.</summary>
    [Theory]
    [InlineData("198.51.100.1")]
    [InlineData("203.0.113.1")]
    public void Rankings_count_a_few_stakes_from_one_person_and_more_only_as_fast_as_play_brings_them(string place)
    {
        const int Stake = 50;
        var (winner, loser) = (server.NewPlayer(level: 10, place: "198.51.100.1"), server.NewPlayer(coins: 5000, place: place));
        string club = server.FoundClub(winner.Id);
        server.FinishGame(winner.Id, against: loser.Id, cube: 2);
        Assert.Equal(2 * Stake, RankedCoins());
        server.FinishGame(winner.Id, against: loser.Id, cube: 64);
        server.FinishGame(winner.Id, against: loser.Id);
        Assert.Equal(3 * Stake, RankedCoins());
        server.FinishGame(winner.Id, cube: 4);
        Assert.Equal(7 * Stake, RankedCoins());
        for (int game = 0; game < 5; game++)
        {
            server.Run(TimeSpan.FromMinutes(30));
            server.FinishGame(winner.Id, against: loser.Id);
        }
        Assert.Equal(12 * Stake, RankedCoins());
        Assert.Equal(RankedCoins(), server.Get<ClubWinnings>().ByMember(club, Days.Of(server.Now)).GetValueOrDefault(winner.Id));

        double RankedCoins() => winner.Call<GetSelfRankRes>(new GetSelfRankReq { Id = LeaderboardId.DAILY_COINS }).SelfScore;
    }

    [Fact]
    public void Members_of_a_club_together_take_half_a_knockout_from_one_place_and_more_only_as_they_win_elsewhere()
    {
        string club = server.ClubNamed("Lemon Grove");
        List<TestPlayer> winners = [.. Enumerable.Range(0, 10).Select(_ => server.NewMember(club))];
        List<TestPlayer> losers = [.. Enumerable.Range(0, 10).Select(_ => server.NewPlayer(coins: 5000, place: "203.0.113.1"))];
        Assert.Equal((100, 1000), PlayEachOther());
        server.Skip(TimeSpan.FromHours(2));
        foreach (var winner in winners.Take(4)) server.FinishGame(winner.Id);
        Assert.Equal((140, 1400), PlayEachOther());
        server.Skip(TimeSpan.FromDays(1));
        Assert.Equal((100, 2400), PlayEachOther());

        (int Points, long Coins) PlayEachOther()
        {
            for (int game = 0; game < 30; game++) server.FinishGame(winners[game % 10].Id, against: losers[(game + (game / 10)) % 10].Id);
            var coins = server.Get<ClubWinnings>().ByMember(club, Days.WeekOf(server.Now));
            return (server.Get<Battles>().Of(club)!.ScoresOf(club).Own, winners.Sum(winner => coins.GetValueOrDefault(winner.Id)));
        }
    }

    [Fact]
    public void In_a_dear_room_rankings_count_no_win_over_an_account_that_has_bought_its_level()
    {
        var (winner, loser) = (server.NewPlayer(level: 20, coins: 100_000), server.NewPlayer(level: 20, coins: 100_000));
        server.FinishGame(winner.Id, against: loser.Id, room: "room8");
        Assert.Equal(0, winner.Call<GetSelfRankRes>(new GetSelfRankReq { Id = LeaderboardId.DAILY_COINS }).SelfScore);
        server.BecomeRegular(loser.Id);
        server.FinishGame(winner.Id, against: loser.Id, room: "room8");
        Assert.Equal(20_000, winner.Call<GetSelfRankRes>(new GetSelfRankReq { Id = LeaderboardId.DAILY_COINS }).SelfScore);
    }

    [Fact]
    public void A_fortune_from_one_person_counts_as_far_as_the_computer_has_lost_as_much()
    {
        var (winner, loser) = (server.NewPlayer(level: 40, coins: 20_000_000), server.NewPlayer(level: 40, coins: 20_000_000));
        server.BecomeRegular(loser.Id);
        Assert.Equal([100_000, 100_000, 600_000, 1_100_000, 1_100_000], new[] { true, true, false, true, true }.Select(isFromPerson =>
        {
            server.FinishGame(winner.Id, against: isFromPerson ? loser.Id : null, room: isFromPerson ? "room14" : "room12");
            return winner.Call<GetSelfRankRes>(new GetSelfRankReq { Id = LeaderboardId.DAILY_COINS }).SelfScore;
        }));
    }

    private int Wins(string userId) => server.Get<Shelf<PlayRecord>>().Of(userId).Wins;
}
