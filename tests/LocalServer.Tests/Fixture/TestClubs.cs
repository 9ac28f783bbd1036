using DataMainServer.ClubService;
using DataMainServer.PersistentNotifications;

namespace LocalServer.Tests;

/// <summary>Clubs in one line, through the real handlers, and without the first club's gift.</summary>
public static class TestClubs
{
    /// <returns>The club's id.</returns>
    public static string FoundClub(
        this TestServer server, string leaderId, string name = "Blue Shutters", bool onRequest = false, int minLevel = 0,
        ClubMemberRank powers = ClubMemberRank.Officer_InvitesExpels)
    {
        var answer =
            server.Do((ClubCharters charters) => charters.CreateClub(server.As(leaderId), Charter(name, onRequest, minLevel, powers)));
        Assert.Equal(ClubCreateStatus.SUCCESS, answer.ClubCreateStatus);
        server.SkipWelcome(leaderId);
        return answer.ClubId!;
    }

    public static CreateClubReq Charter(
        string name, bool onRequest = false, int minLevel = 0, ClubMemberRank powers = ClubMemberRank.Officer_InvitesExpels) => new()
        {
            OfficerPowers = powers,
            BasicClubInfo = new()
            {
                ClubName = name, CountryCode = "GR", EmblemData = 17, MinRequiredLevelToJoinOrRequestInv = minLevel,
                MemberAquireMethod = onRequest ? MemberAquireMethod.RequestInvitation : MemberAquireMethod.Join,
                Description = "Good games and good company.",
            },
        };

    /// <summary>Whether the club takes requests or not.</summary>
    public static void Admit(this TestServer server, string clubId, string userId, ClubMemberRank rank = ClubMemberRank.NormalMember)
    {
        var status = server.Do((ClubMembership members) => members.TryAdmit(server.Get<Clubs>().Get(clubId), userId, rank));
        Assert.Equal(AddUserStatus.SUCCESS, status);
        server.SkipWelcome(userId);
    }

    /// <summary>A new player of level 12 in the club, with nothing pushed yet.</summary>
    public static TestPlayer NewMember(
        this TestServer server, string clubId, ClubMemberRank rank = ClubMemberRank.NormalMember, string? name = null)
    {
        var member = server.NewPlayer(level: 12, coins: 50_000, name: name);
        server.Admit(clubId, member.Id, rank);
        member.Pushes.Clear();
        return member;
    }

    /// <summary>The id of one of the residents' clubs, or of any other.</summary>
    public static string ClubNamed(this TestServer server, string name) => server.Get<Clubs>().Named(name)!.Id;

    /// <summary>To the evening hours in which no clash is on, and so takes no room in the menu.</summary>
    public static TestServer BetweenClashes(this TestServer server)
    {
        server.Skip(server.Get<ClashRules>().EndOfBattle(server.Now).AddMinutes(1) - server.Now);
        return server;
    }

    /// <summary>To the end of a battle in which this member has scored, and has seen how it ended.</summary>
    public static void ScoreUntilBetweenClashes(this TestServer server, string userId)
    {
        server.Do<Battles>(battles =>
        {
            string club = server.Get<Clubs>().MemberOf(userId)!.ClubId;
            battles.Score(battles.Of(club)!, club, userId, 5, server.Now);
        });
        server.BetweenClashes().Do<Notifications>(all =>
        {
            foreach (var result in all.Of(userId).FindAll(waiting => waiting.Type == PersistentNotificationType.ClashBattleEnded))
                all.Withdraw(result.Id!);
        });
    }

    /// <summary>Lets a member of the rival score against this club.</summary>
    public static void RivalScores(this TestServer server, string clubId, int points) => server.Do<Battles>(battles =>
    {
        var battle = battles.Of(clubId)!;
        var scorer = server.Get<Clubs>().MembersOf(battle.RivalOf(clubId).Id!)[0];
        battles.Score(battle, scorer.ClubId, scorer.UserId, points, server.Now);
    });

    public static void ChangeClub(this TestServer server, string clubId, Func<Club, Club> change) =>
        server.Do<Clubs>(clubs => clubs.Store(change(clubs.Get(clubId))));

    public static RequestInviationStatus AskToJoin(this TestPlayer player, string clubId) =>
        player.Call<RequestInvitationRes>(new RequestInvitationReq { InvitationRequest = new() { ClubId = clubId } })
            .RequestInviationStatus;

    private static void SkipWelcome(this TestServer server, string userId) => server.Do<Notifications>(waiting =>
    {
        foreach (var gift in waiting.Of(userId).Where(one => one.Type == PersistentNotificationType.FirstClubJoin))
            waiting.Withdraw(gift.Id!);
    });

    private static Session As(this TestServer server, string userId) => (Session)server.Get<Sessions>().Of(userId);
}
