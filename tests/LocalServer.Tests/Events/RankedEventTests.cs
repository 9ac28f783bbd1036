/*
 * Covers the events in which players share a room and are ranked by points. The constructor begins
 * one of them, the helpers make players with a number of wins, let them join and report points,
 * and the tests check who may join, how many points the games played can account for, and what is
 * paid out at the end. Points are reported by the client, so most checks look for the exact number
 * at which the server starts to refuse.
 */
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
        // The second player has wins enough but doesn't join today, to show that tomorrow is too
        // late.
        var (ann, late) = (Winner(wins: 1), Winner(wins: 2));
        // A private win doesn't count, so she still has one of the two she needs.
        server.FinishGame(ann.Id, isPrivate: true);
        Assert.True(ann.IsRefused(new JoinLeaderboardEventReq()));

        server.FinishGame(ann.Id);
        Join(ann);
        // Joining again must not give her a second place, which is checked below.
        Join(ann);
        var room = Join(Winner(wins: 2));
        Assert.Equal(20, room.Select(place => place.UserRep!.UserId).Distinct().Count());
        Assert.Single(room, place => place.UserRep!.UserId == ann.Id);

        server.Skip(TimeSpan.FromDays(1));
        Assert.True(late.IsRefused(new JoinLeaderboardEventReq()));
        var later = ann.SignIn().LeaderboardEventInfoPerUser!.SelfRoomInfo!.ParticipantsSortedByPoints!;
        // Two of the twenty, she and the other winner, have added no points; the other 18 have
        // gained some in a day.
        Assert.Equal(18, later.Count(place => place.Score > 0));
        Assert.Equal(later.OrderByDescending(place => place.Score), later);
    }

    [Fact]
    public void No_room_is_easier_than_another()
    {
        for (int i = 0; i < 40; i++) Join(Winner(wins: 2));
        var best = server.Get<Database>().All<int>($"SELECT max(pace) FROM ranked_places GROUP BY room");
        // The 40 players share four rooms. The fastest pace in the weakest room may be at most 15
        // percent below that in the strongest.
        Assert.Equal(4, best.Count);
        Assert.InRange(best.Min(), 0.85 * best.Max(), best.Max());
    }

    [Fact]
    public void Points_need_a_room_and_games_that_can_have_brought_them()
    {
        var ann = Winner(wins: 2);
        Assert.False(Adds(ann, 40));
        Join(ann);
        Win(ann, games: 2);
        // Two wins since joining allow 2 * 40 = 80 points; the two before it add nothing. So 81 is
        // refused, 80 is taken whole, and not even 1 is left.
        Assert.Equal([false, false, true, false], new[] { -5, 81, 80, 1 }.Select(points => Adds(ann, points)).ToList());
    }

    [Theory]
    [InlineData(2, 7, true)]
    [InlineData(20, 61, false, true)]
    [InlineData(20, 61, false, false, true)]
    public void Points_of_a_brawl_are_those_that_were_earned_in_matched_games_with_others_than_friends(
        int hits, int earned, bool count, bool isPrivate = false, bool areFriends = false)
    {
        server.Skip(TimeSpan.FromDays(10));
        server.Begin(GameEventId.BOARD_BRAWL);
        var (ann, ben) = (Winner(wins: 4), server.NewPlayer(coins: 50_000));
        Join(ann);
        if (areFriends) server.Do((Friendships friendships) => friendships.Begin(ann.Id, ben.Id));
        var (seat, _) = server.Seat(ann, ben, isPrivate: isPrivate);
        server.Do((Tables tables) => tables.Change(seat.JoinData.GameId, table =>
        {
            var anns = table.Seats[table.SeatOf(ann.Id)];
            anns.Note(Deed.HitChecker, hits);
            anns.Note(Deed.BlockOpponent);
        }));
        // The points of one turn, 13 at most, may come before its end.
        Assert.Equal([false, count], new[] { earned + 14, earned + 13 }.Select(points => Adds(ann, points)).ToList());
        seat.Resign();
        // Where the game counts, the points just taken have used up the allowance. Where it
        // doesn't, nothing was taken before, and the 13 of one turn still pass.
        Assert.Equal(!count, Adds(ann, 13));

        server.FinishGame(ann.Id, against: ben.Id, isPrivate: isPrivate);
        // One more finished game makes room for exactly 15 points if it counts, and for none
        // otherwise.
        Assert.Equal([false, count, false], new[] { 16, 15, 1 }.Select(points => Adds(ann, points)).ToList());
    }

    [Fact]
    public void The_places_are_rewarded_once_also_when_the_end_finds_the_server_off()
    {
        var (first, idle) = (Winner(wins: 2), Winner(wins: 2));
        Join(first);
        Join(idle);
        // Seven wins at 40 points allow the 280 that are added next.
        Win(first, games: 7);
        Assert.True(Adds(first, 280));
        server.Restart(after: TimeSpan.FromDays(30));
        // The first start after the end pays the rewards; this second one must not pay them again.
        server.Restart(after: TimeSpan.FromDays(1));

        var reward = Assert.Single(RewardsOf(first));
        Assert.Equal((20_000, 1), (reward.ClaimableReward!.Coins, reward.ClaimableReward.BaseSpinTheWheelTickets));
        Assert.Empty(RewardsOf(idle));
    }

    private static List<LeaderboardEventParticipantInfo> Join(TestPlayer player) =>
        player.Call<JoinLeaderboardEventRes>(new JoinLeaderboardEventReq()).SelfRoomInfo!.ParticipantsSortedByPoints!;

    /// <summary>
    /// Asking is doing: when this returns true the points have been added, so the order of calls
    /// changes the answers.
    /// </summary>
    private static bool Adds(TestPlayer player, int points) => !player.IsRefused(new AddLeaderboardEventPointsReq { PointsCount = points });

    private List<PersistentNotification> RewardsOf(TestPlayer player) =>
        server.Get<Notifications>().Of(player.Id).FindAll(waiting => waiting.Type == PersistentNotificationType.PeaceAndRollReward);

    private TestPlayer Winner(int wins)
    {
        var player = server.NewPlayer(level: 12, coins: 50_000);
        Win(player, wins);
        return player;
    }

    private void Win(TestPlayer player, int games)
    {
        for (int i = 0; i < games; i++) server.FinishGame(player.Id);
    }
}
