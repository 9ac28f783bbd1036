using DataMainServer.GameEvents;
using DataMainServer.LeaderboardGameEvent;
using DataMainServer.PersistentNotifications;

namespace LocalServer.Tests;

public sealed class RankedEventTests : IDisposable
{
    private readonly TestServer server = new();

    public RankedEventTests() => server.Begin(GameEventId.PEACE_AND_ROLL);

    public void Dispose() => server.Dispose();

    [Fact]
    public void Two_wins_on_the_first_day_open_a_room_of_twenty_that_people_share()
    {
        var (ann, late) = (Winner(wins: 1), Winner(wins: 2));
        server.FinishGame(ann.Id, isPrivate: true);
        Assert.True(ann.IsRefused(new JoinLeaderboardEventReq()));

        server.FinishGame(ann.Id);
        Join(ann);
        Join(ann);
        var room = Join(Winner(wins: 2));
        Assert.Equal(20, room.Select(place => place.UserRep!.UserId).Distinct().Count());
        Assert.Single(room, place => place.UserRep!.UserId == ann.Id);

        server.Skip(TimeSpan.FromDays(1));
        Assert.True(late.IsRefused(new JoinLeaderboardEventReq()));
        var later = ann.SignIn().LeaderboardEventInfoPerUser!.SelfRoomInfo!.ParticipantsSortedByPoints!;
        Assert.Equal(18, later.Count(place => place.Score > 0));
        Assert.Equal(later.OrderByDescending(place => place.Score), later);
    }

    [Fact]
    public void Points_need_a_room_and_games_that_can_have_brought_them()
    {
        var ann = Winner(wins: 2);
        Assert.False(Adds(ann, 40));
        Join(ann);
        Assert.Equal([false, false, true, false], new[] { -5, 81, 80, 1 }.Select(points => Adds(ann, points)).ToList());
    }

    [Fact]
    public void The_places_are_rewarded_once_also_when_the_end_finds_the_server_off()
    {
        var (first, idle) = (Winner(wins: 7), Winner(wins: 2));
        Join(first);
        Join(idle);
        Adds(first, 280);
        server.Restart(after: TimeSpan.FromDays(30));
        server.Restart(after: TimeSpan.FromDays(1));

        var reward = Assert.Single(RewardsOf(first));
        Assert.Equal((20_000, 1), (reward.ClaimableReward!.Coins, reward.ClaimableReward.BaseSpinTheWheelTickets));
        Assert.Empty(RewardsOf(idle));
    }

    private static List<LeaderboardEventParticipantInfo> Join(TestPlayer player) =>
        player.Call<JoinLeaderboardEventRes>(new JoinLeaderboardEventReq()).SelfRoomInfo!.ParticipantsSortedByPoints!;

    private static bool Adds(TestPlayer player, int points) => !player.IsRefused(new AddLeaderboardEventPointsReq { PointsCount = points });

    private List<PersistentNotification> RewardsOf(TestPlayer player) =>
        server.Get<Notifications>().Of(player.Id).FindAll(waiting => waiting.Type == PersistentNotificationType.PeaceAndRollReward);

    private TestPlayer Winner(int wins)
    {
        var player = server.NewPlayer(level: 12, coins: 50_000);
        for (int i = 0; i < wins; i++) server.FinishGame(player.Id);
        return player;
    }
}
