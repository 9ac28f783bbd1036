using DataMainServer.GameEvents;
using DataMainServer.HotBoard;

namespace LocalServer.Tests;

public sealed class HotBoardTests
{
    private const string Room = "room4";
    private const long Stake = 1000;

    [Fact]
    public void Wins_in_a_row_climb_the_ladder_and_a_reset_keeps_only_the_best()
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(level: 12, coins: 50_000);
        server.Begin(GameEventId.HOT_BOARD);

        Assert.Equal([100, 200, 300, 500, 1000, 1000], Enumerable.Range(0, 6).Select(_ => Win()).ToList());
        var state = ann.Call<ResetWinCountRes>(new ResetWinCountReq()).HotBoardState!;
        Assert.Equal((0, 6, 1), (state.SelfCurrentWins, state.SelfTopWins, state.AllPlayerWinsByTopWinAmount![6]));
        Assert.Equal(100, Win());

        server.Skip(TimeSpan.FromDays(4));
        server.Begin(GameEventId.HOT_BOARD);
        Assert.Equal(0, ann.SignIn().HotBoardState!.SelfTopWins);

        long Win()
        {
            server.FinishGame(ann.Id, room: Room);
            return ann.Call<ClaimWinRes>(new ClaimWinReq { BetCoins = Stake }).CoinsEarned;
        }
    }

    [Fact]
    public void A_claim_needs_its_own_win_for_that_stake_against_a_stranger()
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(level: 12, coins: 50_000);
        var claim = new ClaimWinReq { BetCoins = Stake };
        server.Begin(GameEventId.HOT_BOARD);
        server.FinishGame(ann.Id, room: "room0");
        server.FinishGame(ann.Id, room: Room, wins: false);
        server.FinishGame(ann.Id, room: Room, isPrivate: true);
        Assert.True(ann.IsRefused(claim));

        server.FinishGame(ann.Id, room: Room);
        Assert.Equal([false, true], [ann.IsRefused(claim), ann.IsRefused(claim)]);
    }

    [Fact]
    public void Between_two_boards_the_next_is_described_and_the_town_is_on_it_when_it_begins()
    {
        using var server = new TestServer(lively: true, start: new DateTime(2026, 6, 16, 12, 0, 0, DateTimeKind.Utc));
        var ann = server.NewPlayer(level: 12);
        var next = server.Get<EventCalendar>().RunningOrNext(GameEventId.HOT_BOARD)!;
        Assert.True(next.Start > server.Now);
        Assert.Equal(next.End.Ticks, ann.Snapshot.HotBoardState!.CurrentBoardEndTimeTicks);

        server.Restart(after: next.Start - server.Now);
        Assert.InRange(ann.SignIn().HotBoardState!.AllPlayerWinsByTopWinAmount!.Values.Sum(), 30, 60);
    }
}
