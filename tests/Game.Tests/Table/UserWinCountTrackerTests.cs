using DataMainServer;

namespace Game.Tests;

public sealed class UserWinCountTrackerTests
{
    [Fact]
    public void Wins_count_for_the_player_whichever_seat_he_has_until_another_opponent_comes()
    {
        var game = new NetworkGameDataProvider(new UserRepStorage());
        var tracker = new UserWinCountTracker(game);
        var told = new List<string>();
        tracker.OnGameWonByPlayer += (winner, _) => told.Add(winner);
        UserRep eleni = new() { UserId = "eleni" }, omar = new() { UserId = "omar" };

        (game.Data.SeatUserReps[0], game.Data.SeatUserReps[1]) = (eleni, omar);
        tracker.OnGameWon(0);
        (game.Data.SeatUserReps[0], game.Data.SeatUserReps[1]) = (null, eleni);
        tracker.OnGameWon(1);
        tracker.OnGameWon(0);
        tracker.OnGameWon(2);

        Assert.Equal(["eleni", "eleni"], told);
        Assert.Equal((2, 0), (tracker.GetWinCount("eleni"), tracker.GetWinCount("omar")));

        (game.Data.SeatUserReps[0], game.Data.SeatUserReps[1]) = (eleni, new UserRep { UserId = "zoe" });
        tracker.OnGameWon(1);
        Assert.Equal((0, 1), (tracker.GetWinCount("eleni"), tracker.GetWinCount("zoe")));
        tracker.OnGameWon(0);
        Assert.Equal((1, 1), (tracker.GetWinCount("eleni"), tracker.GetWinCount("zoe")));
        tracker.Reset();
        Assert.Equal(0, tracker.GetWinCount("eleni"));
    }
}
