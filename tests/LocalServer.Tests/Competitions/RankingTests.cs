using DataMainServer.Leaderboards;
using DataMainServer.Spectation;
using DataMainServer.PersistentNotifications;

namespace LocalServer.Tests;

public sealed class RankingTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_board_holds_top_neighbours_friends_and_the_caller_each_once()
    {
        var players = Enumerable.Range(0, 8).Select(i => Winner(games: 8 - i, country: i % 2 == 0 ? "GR" : "TR")).ToList();
        var ann = server.NewPlayer();
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, players[4].Id));

        Assert.Equal([1, 2, 5, 8, 9], RanksOf(new() { Id = LeaderboardId.DAILY_COINS, TopCount = 2, AroundCountHalf = 1, IncludeFriends = true }));
        Assert.Equal([1, 5], RanksOf(new() { Target = GetLeaderboardsCountry.SELF_COUNTRY, TopCount = 1 }));
        Assert.Equal([1], RanksOf(new() { Id = LeaderboardId.DAILY_COINS_YESTERDAY }));

        IEnumerable<int> RanksOf(GetLeaderboardsReq request) => ann.Call<GetLeaderboardsRes>(request).Scores!.Select(item => item.Rank);
    }

    [Fact]
    public void A_day_is_paid_once_also_when_the_server_was_off_and_all_time_keeps_its_coins()
    {
        var (first, beginner, third) = (Winner(games: 3, "GR"), Winner(games: 2, "GR", level: 1), Winner(games: 1, Account.NoCountry));
        var midnight = server.Clock.Now.Date.AddDays(1);
        server.Restart(after: TimeSpan.FromDays(60));
        Assert.All(server.Get<Notifications>().Of(first.Id), news => Assert.Equal(midnight.Ticks, news.TimestampUTC));
        server.Restart();
        server.Skip(TimeSpan.FromDays(2));

        Assert.Equal([(null, 1, 50_000 + 3000, "ring_leaderboard1")], PrizesOf(first));
        Assert.Empty(PrizesOf(beginner));
        Assert.Equal([(null, 3, 15_000, "ring_leaderboard3")], PrizesOf(third));
        Assert.Equal(150, server.NewPlayer().Call<GetLeaderboardsRes>(new GetLeaderboardsReq()).Scores![0].Score);
    }

    [Fact]
    public void What_residents_play_before_watchers_counts_in_no_ranking()
    {
        var player = server.NewPlayer();
        for (int i = 0; i < 5; i++)
        {
            Assert.NotEmpty(player.Call<GetGamesToSpectateRes>(new GetGamesToSpectateReq { GameCount = 32 }).Games!);
            server.Run(600);
        }
        Assert.Equal(0, server.Get<Database>().One<long>($"SELECT coalesce(sum(coins), 0) FROM winnings"));
    }

    [Fact]
    public void An_evening_at_middling_stakes_reaches_the_first_twenty()
    {
        using var town = new TestServer(lively: true);
        var ann = town.NewPlayer(level: 20);
        town.Run(11.5 * 3600);
        var scores = ann.Call<GetLeaderboardsRes>(new GetLeaderboardsReq { Id = LeaderboardId.DAILY_COINS, TopCount = 20 }).Scores!;
        // Five games won at a stake of 5,000.
        Assert.InRange(scores[19].Score, 1, 5 * 10_000);
    }

    private TestPlayer Winner(int games, string country, int level = 10)
    {
        var player = server.NewPlayer(level, country: country);
        for (int i = 0; i < games; i++) server.FinishGame(player.Id);
        return player;
    }

    private List<(string? Country, int Rank, long Coins, string Trophy)> PrizesOf(TestPlayer player) =>
    [
        .. from notification in server.Get<Notifications>().Of(player.Id)
           where notification.Type == PersistentNotificationType.DailyLeaderboardsYesterdaysRank
           let news = Records.Read<NotificationDailyLeaderboardsYesterdaysRank>(notification.Data!)
           select (news.CountryCode, news.Rank, notification.ClaimableReward!.Coins, notification.ClaimableReward.Trophy ?? ""),
    ];
}
