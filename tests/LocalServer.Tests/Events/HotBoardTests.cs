/*
 * Plays games in one room and claims the coins that a run of wins earns, to pin down what
 * lengthens a run, what breaks it and what leaves it alone. A win is finished on the server first
 * and then claimed by the client with the room's stake; the amount paid tells how long the run
 * was. The last two tests use a lively town and look at how many players stand on the board, after
 * a restart and after hours of play.
 */
using DataMainServer.EventBroadcast;
using DataMainServer.GameEvents;
using DataMainServer.HotBoard;

namespace LocalServer.Tests;

public sealed class HotBoardTests
{
    /// <summary>
    /// The room and the stake belong together: a win here is claimed with 1000 coins, one in room3
    /// with 500.
    /// </summary>
    private const string Room = "room4";
    private const long Stake = 1000;

    [Fact]
    public void Wins_in_a_row_climb_the_ladder_and_a_loss_keeps_only_the_best()
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(level: 12, coins: 50_000);
        server.Begin(GameEventId.HOT_BOARD);

        // The fifth win reaches the highest pay, and the sixth is paid the same, though the count
        // of wins goes on to 6.
        Assert.Equal([100, 200, 300, 500, 1000, 1000], Enumerable.Range(0, 6).Select(_ => Win()).ToList());
        server.FinishGame(ann.Id, wins: false, room: Room);
        var state = ann.Call<ResetWinCountRes>(new ResetWinCountReq()).HotBoardState!;
        // The loss sets the current run to 0 but leaves the best at 6, and she is the one player
        // counted under 6.
        Assert.Equal((0, 6, 1), (state.SelfCurrentWins, state.SelfTopWins, state.AllPlayerWinsByTopWinAmount![6]));
        Assert.Equal(100, Win());

        server.Skip(TimeSpan.FromDays(4));
        server.Begin(GameEventId.HOT_BOARD);
        // The best run belongs to one board, so a new one starts from nothing.
        Assert.Equal(0, ann.SignIn().HotBoardState!.SelfTopWins);

        long Win()
        {
            server.FinishGame(ann.Id, room: Room);
            return ann.Call<ClaimWinRes>(new ClaimWinReq { BetCoins = Stake }).CoinsEarned;
        }
    }

    /// <summary>
    /// Two wins come before each case. The next win pays 300 if the run has survived as its third,
    /// and 100 if it has to begin again.
    /// </summary>
    [Theory]
    [InlineData("a loss", 100)]
    [InlineData("a loss in a game given up at once", 100)]
    [InlineData("a loss to a new friend", 100)]
    [InlineData("a loss to an old friend", 300)]
    [InlineData("a win against an old friend", 300)]
    [InlineData("a win against who was a friend at its start", 300)]
    [InlineData("a loss elsewhere", 300)]
    [InlineData("a report without a loss", 300)]
    [InlineData("a loss in a private game", 300)]
    [InlineData("a win elsewhere that is claimed", 100)]
    public void A_run_is_of_wins_in_one_room_with_no_loss_between(string between, long nextPays)
    {
        using var server = new TestServer();
        var (ann, ben) = (server.NewPlayer(level: 12, coins: 50_000), server.NewPlayer(level: 12, coins: 50_000));
        server.Begin(GameEventId.HOT_BOARD);
        Assert.Equal([100, 200], new[] { Win(), Win() });

        switch (between)
        {
            case "a loss": server.FinishGame(ann.Id, wins: false, room: Room); break;
            case "a loss elsewhere": server.FinishGame(ann.Id, wins: false, room: "room0"); break;
            case "a report without a loss": ann.Call<ResetWinCountRes>(new ResetWinCountReq()); break;
            case "a loss in a private game": server.FinishGame(ann.Id, wins: false, room: Room, isPrivate: true); break;
            case "a loss in a game given up at once": server.Seat(ann, ben, room: Room).First.Resign(); break;
            case "a win elsewhere that is claimed":
                server.FinishGame(ann.Id, room: "room3");
                // This win pays for a claim of its own, but as it is in another room, the run in
                // the first room starts anew.
                ann.Call<ClaimWinRes>(new ClaimWinReq { BetCoins = 500 });
                break;
            default:
                // Friendship counts as it was when the game started. So the new friend is made
                // only after the server has run on, and the former friend is dropped only then.
                if (between is not "a loss to a new friend") Befriend();
                var (seat, other) = server.Seat(ann, ben, TestGames.AboutToLose(), Room);
                server.Run(1);
                if (between is "a loss to a new friend") Befriend();
                // The loss still counts against a friend made during the game, while a win over
                // somebody who was a friend at the start does not count even after the friendship
                // has ended.
                if (between is "a win against who was a friend at its start")
                    server.Do((Friendships friendships) => friendships.End(ann.Id, ben.Id));
                (between.Contains("loss") ? seat : other).Resign();
                break;
        }
        // Whatever came between, it leaves no win behind that could be claimed now.
        Assert.True(ann.IsRefused(new ClaimWinReq { BetCoins = Stake }));
        Assert.Equal(nextPays, Win());

        void Befriend() => server.Do((Friendships friendships) => friendships.Begin(ann.Id, ben.Id));

        long Win()
        {
            server.FinishGame(ann.Id, room: Room);
            return ann.Call<ClaimWinRes>(new ClaimWinReq { BetCoins = Stake }).CoinsEarned;
        }
    }

    [Fact]
    public void A_claim_needs_its_own_win_for_that_stake_in_a_matched_game()
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(level: 12, coins: 50_000);
        var claim = new ClaimWinReq { BetCoins = Stake };
        server.Begin(GameEventId.HOT_BOARD);
        // Who could save up his wins would claim them when no loss stands between.
        server.FinishGame(ann.Id, room: Room);
        server.FinishGame(ann.Id, room: "room0");
        server.FinishGame(ann.Id, room: Room, wins: false);
        server.FinishGame(ann.Id, room: Room, isPrivate: true);
        Assert.True(ann.IsRefused(claim));

        server.FinishGame(ann.Id, room: Room);
        // The first claim uses up the win, so the same request is refused the second time. The
        // order of the two calls matters.
        Assert.Equal([false, true], [ann.IsRefused(claim), ann.IsRefused(claim)]);
    }

    [Fact]
    public void Between_two_boards_the_next_is_described_and_the_town_is_on_it_when_it_begins()
    {
        // The start lies between two boards, which the check of the next start below makes sure
        // of.
        using var server = new TestServer(lively: true, start: new DateTime(2026, 6, 16, 12, 0, 0, DateTimeKind.Utc));
        var ann = server.NewPlayer(level: 12);
        var next = server.Get<EventCalendar>().RunningOrNext(GameEventId.HOT_BOARD)!;
        Assert.True(next.Start > server.Now);
        Assert.Equal(next.End.Ticks, ann.Snapshot.HotBoardState!.CurrentBoardEndTimeTicks);

        // The board's start passes while the server is down, so the players on it must be there
        // after the restart without anybody having watched them play.
        server.Restart(after: next.Start - server.Now);
        Assert.InRange(ann.SignIn().HotBoardState!.AllPlayerWinsByTopWinAmount!.Values.Sum(), 30, 60);
    }

    [Fact]
    public void However_long_somebody_follows_the_board_few_residents_stand_on_its_last_rung()
    {
        using var town = new TestServer(lively: true);
        var follower = town.NewPlayer(level: 12);
        town.Begin(GameEventId.HOT_BOARD);
        follower.Call<SubscribeRes>(new SubscribeReq { Channel = "hotBoardRewardClaimed1", GetLastItemCount = 6 });
        town.Run(TimeSpan.FromHours(8));
        Assert.NotEmpty(follower.Take<BroadcastEventEvt>());
        var players = follower.Call<GetStatsRes>(new GetStatsReq()).HotBoardState!.AllPlayerWinsByTopWinAmount!;
        // Rungs beyond the last count as the last. At least one player must have got there, but no
        // more than a fifth of those on the board.
        Assert.InRange(players.Where(rung => rung.Key >= HotBoardRules.Rungs).Sum(rung => rung.Value), 1, players.Values.Sum() / 5);
    }
}
