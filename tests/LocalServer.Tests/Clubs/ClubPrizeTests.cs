/*
 * Plays three club competitions to their end, one for each prize type, and checks who is left with
 * a prize notification. Before the deadline five players win, move, are removed, delete their
 * account or stay idle, and only then does the clock pass it. Winnings count for the club they
 * were made for, so a player's club at the end decides nothing.
 */
using DataMainServer.ClubService;
using DataMainServer.PersistentNotifications;
using DataMainServer.User;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer.Tests;

public sealed class ClubPrizeTests
{
    [Theory]
    [InlineData(ClashBattleEnded)]
    [InlineData(WeeklyClubLeaderboardRank)]
    [InlineData(ClashSeasonEnded)]
    public void Whoever_has_won_for_a_club_has_its_prize_wherever_he_is_by_then_and_nobody_has_those_of_two_clubs(PersistentNotificationType prize)
    {
        using var server = new TestServer();
        string worst = server.ClubNamed("Tavla Kahvesi"), best = server.ClubNamed("Lemon Grove");
        server.ChangeClub(worst, before => before with { ClashRank = 1 });
        server.ChangeClub(best, before => before with { ClashRank = 15 });
        server.Skip(TimeSpan.FromDays(1));
        var end = prize switch
        {
            ClashBattleEnded => server.Now.Date.AddHours(22),
            WeeklyClubLeaderboardRank => Days.WeekOf(server.Now).Until,
            _ => Days.MonthOf(server.Now).Until,
        };
        var officer = server.NewMember(best, ClubMemberRank.Officer_InvitesExpels);
        var (stays, removed, moves, deleted, idle) =
            (server.NewMember(best), server.NewMember(best), server.NewMember(worst), server.NewMember(best), server.NewMember(best));
        // This player wins 7,000,000 for one club and 8,000,000 for the other and ends up back in
        // the first, yet must get exactly what the one who stays gets.
        Win(worst, 7_000_000, moves);
        moves.Send(new LeaveClubReq());
        server.Admit(best, moves.Id);
        Win(best, 8_000_000, stays, removed, moves, deleted);
        moves.Send(new LeaveClubReq());
        server.Admit(worst, moves.Id);
        officer.Send(new KickMemberReq { UserIdToKick = removed.Id });
        deleted.Send(new GDPRDeleteAccountReq());

        server.Skip(end.AddMinutes(1) - server.Now);

        var reward = Assert.Single(Prizes(stays));
        // A notification without a reward reads as null, and the comparisons below would hold for
        // null as well.
        Assert.NotNull(reward);
        Assert.Equal([reward], Prizes(removed));
        Assert.Equal([reward], Prizes(moves));
        Assert.Empty(Prizes(deleted).Concat(Prizes(idle)));

        void Win(string club, int much, params TestPlayer[] winners)
        {
            foreach (var winner in winners)
            {
                // Both records are fed, so the same course of events serves all three prize types.
                server.Do<ClubWinnings>(winnings => winnings.Add(club, winner.Id, server.Now, much));
                server.Do<Battles>(battles => battles.Score(battles.Of(club)!, club, winner.Id, much, server.Now));
            }
        }

        List<string?> Prizes(TestPlayer player) =>
            server.Get<Notifications>().Of(player.Id).FindAll(waiting => waiting.Type == prize).ConvertAll(waiting => waiting.ClaimableReward?.ToString());
    }
}
