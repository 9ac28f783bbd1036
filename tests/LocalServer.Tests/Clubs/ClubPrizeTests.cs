using DataMainServer.ClubService;
using DataMainServer.PersistentNotifications;
using DataMainServer.User;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer.Tests;

public sealed class ClubPrizeTests
{
    /// <summary>A leader could take from all others what they had played for, a month long.</summary>
    [Theory]
    [InlineData(ClashBattleEnded, "sends all away")]
    [InlineData(ClashBattleEnded, "closes the club")]
    [InlineData(ClashBattleEnded, "deletes his account")]
    [InlineData(WeeklyClubLeaderboardRank, "sends all away")]
    [InlineData(WeeklyClubLeaderboardRank, "closes the club")]
    [InlineData(WeeklyClubLeaderboardRank, "deletes his account")]
    [InlineData(ClashSeasonEnded, "sends all away")]
    [InlineData(ClashSeasonEnded, "closes the club")]
    [InlineData(ClashSeasonEnded, "deletes his account")]
    public void Who_has_played_for_a_club_has_his_prize_once_whatever_its_leader_does_in_the_last_minute(PersistentNotificationType prize, string deed)
    {
        using var server = new TestServer();
        var end = prize switch
        {
            ClashBattleEnded => server.Now.Date.AddDays(1).AddHours(22),
            WeeklyClubLeaderboardRank => Days.WeekOf(server.Now.AddDays(2)).Until,
            _ => Days.MonthOf(server.Now).Until,
        };
        var leader = server.NewPlayer(level: 12, coins: 50_000);
        string club = server.FoundClub(leader.Id), other = server.ClubNamed("Lemon Grove");
        var members = Enumerable.Range(0, 4).Select(_ => server.NewMember(club)).ToList();
        var (stays, moves, plays) = (members[0], members[1], members[2]);
        server.Skip(end.AddHours(-34) - server.Now);
        for (int i = 0; i < 3; i++) server.FinishGame(leader.Id);
        server.Skip(TimeSpan.FromDays(1));
        server.ChangeClub(club, before => before with { ClashRank = 9 });
        foreach (var one in new[] { stays, moves, plays }) Help(club, one.Id);
        server.Skip(end.AddMinutes(-1) - server.Now);

        leader.SignIn();
        foreach (var member in members) leader.Send(new KickMemberReq { UserIdToKick = member.Id });
        if (deed == "closes the club") Assert.Equal(DisbandClubStatus.SUCCESS, leader.Call<DisbandClubRes>(new DisbandClubReq()).Status);
        if (deed == "deletes his account") leader.Send(new GDPRDeleteAccountReq());
        server.Admit(other, moves.Id);
        server.Admit(other, plays.Id);
        Help(other, plays.Id);
        server.Skip(TimeSpan.FromMinutes(2));

        var prizes = new[] { stays, moves, plays }.Select(one => server.Get<Notifications>().Of(one.Id).FindAll(waiting => waiting.Type == prize)).ToList();
        Assert.All(prizes, own => Assert.NotNull(Assert.Single(own).ClaimableReward));
        Assert.Equal(prizes[0][0].ClaimableReward!.Trophy, prizes[1][0].ClaimableReward!.Trophy);
        Assert.Equal(prize == ClashSeasonEnded, prizes[0][0].ClaimableReward!.Trophy is not null);

        void Help(string clubId, string userId)
        {
            server.Do<ClubWinnings>(winnings => winnings.Add(clubId, userId, server.Now, 5_000_000));
            server.Do<Battles>(battles =>
            {
                if (battles.Of(clubId) is { } battle) battles.Score(battle, clubId, userId, 500, server.Now);
            });
        }
    }

    /// <summary>The week has ended, and its prizes come in the next moment.</summary>
    [Fact]
    public void Whoever_deletes_his_account_at_midnight_takes_nothing_from_his_club()
    {
        using var server = new TestServer();
        string club = server.FoundClub(server.NewPlayer(level: 12, coins: 50_000).Id);
        var (best, other) = (server.NewMember(club), server.NewMember(club));
        server.Do<ClubWinnings>(winnings =>
        {
            winnings.Add(club, best.Id, server.Now, 5_000_000);
            winnings.Add(club, other.Id, server.Now, 20_000);
        });
        var end = Days.WeekOf(server.Now).Until;
        server.Skip(end.AddSeconds(-5) - server.Now);
        best.SignIn();
        server.Clock.Now = end;
        best.Send(new GDPRDeleteAccountReq());
        server.Run(60);
        Assert.Single(server.Get<Notifications>().Of(other.Id), static one => one.Type == WeeklyClubLeaderboardRank);
    }

    /// <summary>Each club has a turn of its own, and calls go between.</summary>
    [Theory]
    [InlineData(ClashBattleEnded)]
    [InlineData(ClashSeasonEnded)]
    public void Who_leaves_his_club_as_soon_as_it_has_paid_has_no_second_prize(PersistentNotificationType prize)
    {
        using var server = new TestServer();
        var player = server.NewPlayer(level: 80);
        var end = prize == ClashBattleEnded ? server.Now.Date.AddDays(1).AddHours(22) : Days.MonthOf(server.Now).Until;
        server.Skip(end.AddHours(-12) - server.Now);
        var running = server.Get<Battles>().Running();
        server.Admit(running[0].Club1.Id!, player.Id);
        server.Do<Battles>(battles =>
        {
            battles.Score(running[0], running[0].Club1.Id!, player.Id, 50_000, server.Now);
            battles.Score(running[^1], running[^1].Club1.Id!, player.Id, 500_000, server.Now);
        });
        server.Skip(TimeSpan.FromHours(11));
        server.Clock.Now += TimeSpan.FromHours(1);
        while (Prizes() == 0) server.Running.RunDueTimers(TimeSpan.Zero);
        server.Running.Do(() => server.Get<ClubMembership>().LeaveClub((Session)server.Get<Sessions>().Of(player.Id), new()));
        server.Skip(TimeSpan.FromHours(1));
        Assert.Equal(1, Prizes());

        int Prizes() => server.Get<Notifications>().Of(player.Id).Count(waiting => waiting.Type == prize && waiting.ClaimableReward is not null);
    }

    /// <summary>Whoever followed a leader who closed the best club and founded another lost his prize with the first game there.</summary>
    [Theory]
    [InlineData(WeeklyClubLeaderboardRank)]
    [InlineData(ClashSeasonEnded)]
    public void Who_goes_on_playing_for_another_club_keeps_the_prize_of_the_best(PersistentNotificationType prize)
    {
        using var server = new TestServer();
        var (leader, player) = (server.NewPlayer(level: 12, coins: 50_000), server.NewPlayer(level: 12));
        var end = prize == ClashSeasonEnded ? Days.MonthOf(server.Now).Until : Days.WeekOf(server.Now.AddDays(2)).Until;
        server.Skip(end.AddHours(-12) - server.Now);
        string best = server.FoundClub(leader.Id, "Sunny Dice");
        server.ChangeClub(best, before => before with { ClashRank = 9 });
        Help(best, 5_000_000);
        leader.Call<DisbandClubRes>(new DisbandClubReq());
        string next = server.FoundClub(leader.Id, "Sunny Dice");
        server.Admit(next, player.Id);
        Help(next, 5);
        server.Skip(TimeSpan.FromHours(13));

        var own = Assert.Single(server.Get<Notifications>().Of(player.Id), waiting => waiting.Type == prize);
        Assert.Equal(prize == ClashSeasonEnded, own.ClaimableReward!.Trophy is not null);

        void Help(string clubId, int share)
        {
            server.Do<ClubWinnings>(winnings => winnings.Add(clubId, player.Id, server.Now, share));
            server.Do<Battles>(battles => battles.Score(battles.Running()[0], clubId, player.Id, share, server.Now));
        }
    }

    /// <summary>Five hours' games of theirs went to the rival alone, and with them two close battles of ten.</summary>
    [Fact]
    public void What_residents_have_won_counts_also_when_their_leader_sends_them_away_a_minute_before_the_end()
    {
        using var server = new TestServer(lively: true);
        var leader = server.NewPlayer(level: 12, coins: 50_000);
        string club = server.FoundClub(leader.Id);
        foreach (var resident in server.Get<Clubs>().FreeResidents().Take(5)) server.Admit(club, resident.Id);
        var day = server.Now.Date.AddDays(1);
        server.Skip(day.AddHours(1) - server.Now);
        leader.SignIn();
        server.Skip(day.AddHours(21).AddMinutes(59) - server.Now);
        int before = Points();
        foreach (var resident in server.Get<Clubs>().ResidentsOf(club)) leader.Send(new KickMemberReq { UserIdToKick = resident.Id });
        server.Skip(TimeSpan.FromMinutes(2));
        Assert.True(Points() > before);

        int Points() => server.Get<Battles>().PointsFor(club, Days.Of(day)).Values.Sum();
    }

    [Fact]
    public void A_closed_club_is_gone_for_everybody_and_its_books_go_once_it_owes_nothing()
    {
        using var server = new TestServer();
        var (leader, member, other) = (server.NewPlayer(level: 12, coins: 50_000), server.NewPlayer(level: 12), server.NewPlayer(level: 12, coins: 50_000));
        string best = server.FoundClub(leader.Id, "Sunny Dice");
        server.Admit(best, member.Id);
        server.Do<ClubWinnings>(winnings => winnings.Add(best, member.Id, server.Now, 5_000_000));
        Close();
        string idle = server.FoundClub(leader.Id, "Rainy Dice");
        Close();
        Assert.Equal([true, false], new[] { best, idle }.Select(server.Get<Clubs>().Debtors().Contains));

        string next = server.FoundClub(other.Id, "Sunny Dice");
        server.Do<ClubWinnings>(winnings => winnings.Add(next, other.Id, server.Now, 4_000_000));
        server.Restart(after: TimeSpan.FromMinutes(1));
        other.SignIn();
        Assert.Equal(next, Assert.Single(other.Call<SearchClubRes>(new SearchClubReq { TextToSearch = "dice" }).ResultList!).ClubInfo!.Id);
        var ranking = other.Call<GetClubLeaderboardsRes>(new GetClubLeaderboardsReq { Id = ClubLeaderboardId.WEEKLY_COINS, ClubId = best, TopCount = 9 });
        Assert.Equal((next, 2), (ranking.Scores![0].BasicClubInfo!.Id, ranking.Scores[0].Rank));
        Assert.Equal(
            GetFullClubInfoForOutsidersStatus.FAIL_CLUB_DOESNT_EXIST,
            other.Call<GetFullClubInfoForOutsidersRes>(new GetFullClubInfoForOutsidersReq { ClubId = best }).Status);
        member.SignIn();
        Assert.Equal(AddUserStatus.FAIL_CLUB_NO_LONGER_EXISTS, member.Call<JoinClubRes>(new JoinClubReq { ClubId = best }).Status);

        server.Restart(after: TimeSpan.FromDays(45));
        Assert.Equal(server.Get<Clubs>().All().Count, server.Get<Clubs>().Debtors().Count);

        void Close()
        {
            foreach (var one in server.Get<Clubs>().MembersOf(server.Get<Clubs>().MemberOf(leader.Id)!.ClubId))
                leader.Send(new KickMemberReq { UserIdToKick = one.UserId });
            Assert.Equal(DisbandClubStatus.SUCCESS, leader.Call<DisbandClubRes>(new DisbandClubReq()).Status);
        }
    }
}
