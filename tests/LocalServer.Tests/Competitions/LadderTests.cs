using DataMainServer.Arena;
using DataMainServer.GameEvents;
using DataMainServer.Matchmaking;
using DataMainServer.PersistentNotifications;
using DataMainServer.RankedTournament;

namespace LocalServer.Tests;

public sealed class LadderTests : IDisposable
{
    private const string Arena = "arena0";

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory, InlineData(3, 50_000), InlineData(4, 199)]
    public void An_arena_is_shut_without_level_or_fee_and_matches_only_who_has_entered(int level, long coins)
    {
        var ann = server.NewPlayer(level, coins);
        Assert.True(ann.IsRefused(new EnterArenaReq { RoomGroupId = 0 }));
        Assert.True(ann.IsRefused(new StartMatchmakingArenaReq { RoomId = Arena }));
        Assert.True(ann.IsRefused(new ResumeArenaReq { RoomGroupId = 0 }));
        Assert.Equal(coins, CoinsOf(ann));
    }

    [Fact]
    public void A_run_costs_one_fee_and_a_loss_can_be_resumed_until_the_next_entry()
    {
        var ann = server.NewPlayer(level: 10, coins: 50_000);
        ann.Send(new EnterArenaReq());
        ann.Send(new EnterArenaReq());
        Assert.Equal(49_800, CoinsOf(ann));

        server.FinishGame(ann.Id, room: Arena);
        server.FinishGame(ann.Id, wins: false, room: Arena, resigns: true);
        Assert.True(Run() is { Entered: false, ConsecutiveWins: 0, CanResume: true, ResumeConsecutiveWins: 1, ResumeChargesPrice: 40 });
        Assert.Equal(ResumeArenaResult.SUCCESS, ann.Call<ResumeArenaRes>(new ResumeArenaReq()).Result);
        Assert.Equal(ResumeArenaResult.ALREADY_ENTERED, ann.Call<ResumeArenaRes>(new ResumeArenaReq()).Result);

        server.FinishGame(ann.Id, wins: false, room: Arena);
        ann.Send(new EnterArenaReq());
        Assert.True(Run() is { Entered: true, ConsecutiveWins: 0, CanResume: false });

        GetSelfArenaDataRes Run() => ann.Call<GetSelfArenaDataRes>(new GetSelfArenaDataReq());
    }

    [Fact]
    public void A_run_begun_while_all_rooms_were_open_goes_on_when_they_have_shut_but_no_other_begins()
    {
        var ann = server.NewPlayer(level: 10, coins: 100_000, charges: 100);
        server.Begin(GameEventId.ALL_ROOMS_UNLOCKED_WEEKEND, TimeSpan.FromHours(1));
        ann.Send(new EnterArenaReq { RoomGroupId = 2 });
        server.Restart(TimeSpan.FromHours(2));
        ann.SignIn();
        Assert.True(ann.IsRefused(new StartMatchmakingBetReq { RoomId = "room8" }));
        server.FinishGame(ann.Id, room: "arena2");
        server.FindGame(ann, "arena2").Resign();
        Assert.True(ann.IsRefused(new StartMatchmakingArenaReq { RoomId = "arena2" }));
        ann.Send(new ResumeArenaReq { RoomGroupId = 2 });
        server.FindGame(ann, "arena2").Resign();

        Assert.True(ann.IsRefused(new EnterArenaReq { RoomGroupId = 2 }));
        Assert.True(ann.IsRefused(new EnterArenaReq { RoomGroupId = 1 }));
    }

    [Fact]
    public void A_game_counts_for_the_week_that_let_the_player_in_though_his_opponent_is_found_after_its_end()
    {
        var ann = server.NewPlayer(level: 20, coins: 100_000);
        ann.Send(new StartRankReq { RankNo = 1 });
        var monday = TournamentRules.EndOf(TournamentRules.WeekAt(server.Now));
        server.Skip(monday - server.Now - TimeSpan.FromSeconds(2));
        server.NextTable(TestGames.AboutToWin());
        var seat = server.FindGame(ann, "tournament1");
        Assert.True(server.Now > monday);
        seat.PlayTurn();
        Assert.Equal(1, Assert.Single(ann.Take<PointsEarnedEvt>()).ActiveRankPoints);
        Assert.True(Standing(ann) is { IsActiveInRank: false, ActiveRankPoints: 0 });
        Assert.True(ann.IsRefused(new StartMatchmakingTournamentReq { RoomId = "tournament1" }));
    }

    [Theory, InlineData(40, 0), InlineData(39, null)]
    public void The_first_second_try_is_free_and_the_next_costs_its_price_whatever_the_client_reports(int charges, int? left)
    {
        var ann = server.NewPlayer(level: 10, coins: 50_000, charges: charges);
        ann.Send(new EnterArenaReq());
        server.FinishGame(ann.Id, room: Arena);
        server.FinishGame(ann.Id, wins: false, room: Arena);
        ann.Send(new ResumeArenaReq());
        Assert.Equal(charges, ann.Account.Charges);

        server.FinishGame(ann.Id, wins: false, room: Arena);
        Assert.Equal(left is null, ann.IsRefused(new ResumeArenaReq()));
        Assert.Equal(left ?? charges, ann.Account.Charges);
    }

    [Fact]
    public void Ranks_come_in_order_and_only_a_point_just_lost_can_be_resumed()
    {
        var ann = server.NewPlayer(level: 20, coins: 500_000);
        Assert.True(server.NewPlayer(level: 19, coins: 500_000).IsRefused(new StartRankReq { RankNo = 1 }));
        Assert.True(ann.IsRefused(new StartRankReq { RankNo = 2 }));
        ann.Send(new StartRankReq { RankNo = 1 });
        Assert.True(ann.IsRefused(new StartMatchmakingTournamentReq { RoomId = "tournament2" }));

        server.FinishGame(ann.Id, wins: false, room: "tournament1");
        Assert.True(Standing(ann) is { ActiveRankPoints: 0, CanResume: false });
        server.FinishGame(ann.Id, room: "tournament1");
        server.FinishGame(ann.Id, wins: false, room: "tournament1");
        Assert.Equal(1, ann.Call<ResumeTournamentRes>(new ResumeTournamentReq()).ActiveRankPoins);
        Assert.True(ann.IsRefused(new ResumeTournamentReq()));
    }

    [Fact]
    public void Five_ranks_bring_the_weeks_ring_and_the_next_week_begins_anew_with_the_rewards_still_waiting()
    {
        var ann = server.NewPlayer(level: 20, coins: 500_000);
        var week = ann.Call<GetTournamentInfoRes>(new GetTournamentInfoReq());
        Assert.Equal(DayOfWeek.Monday, new DateTime(week.ResetTimeUTCTicks).DayOfWeek);
        Assert.Equal(5, week.RankBoardIds!.Distinct().Count());
        for (int rank = 1; rank <= 5; rank++)
        {
            ann.Send(new StartRankReq { RankNo = rank });
            for (int game = 0; game < 5 && Standing(ann).IsActiveInRank; game++) server.FinishGame(ann.Id, room: $"tournament{rank}");
        }
        Assert.True(ann.IsRefused(new StartRankReq { RankNo = 6 }));

        server.Restart(TimeSpan.FromDays(7));
        ann.SignIn();
        Assert.True(Standing(ann) is { CompletedRankNo: 0, IsActiveInRank: false, ActiveRankPoints: 0 });
        Assert.NotEqual(week.RewardTrophyId, ann.Call<GetTournamentInfoRes>(new GetTournamentInfoReq()).RewardTrophyId);
        var rewards = server.Get<Notifications>().Of(ann.Id).Where(static news => news.Type == PersistentNotificationType.TournamentRankedUp);
        Assert.Equal([null, null, null, null, week.RewardTrophyId], rewards.Select(static news => news.ClaimableReward!.Trophy));
    }

    private static GetSelfRankDataRes Standing(TestPlayer player) => player.Call<GetSelfRankDataRes>(new GetSelfRankDataReq());

    private long CoinsOf(TestPlayer player) => server.Get<Accounts>().Get(player.Id).Coins;
}
