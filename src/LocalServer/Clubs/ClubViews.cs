/*
 * Builds the club info that goes out in replies, in the sign-in snapshot and in pushes, reading it
 * anew from the stores each time. The members' form is made in two steps: ForMembers gathers what
 * all members share, then SeenBy adds what depends on the reader. TellMembers sends what is stored
 * at that moment, so a change must be stored before it is called. Presence takes another path:
 * TellPresence hears of changes from Start on and compares them with toldOnline, the only state
 * kept here.
 */
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>A club as its members see it and as outsiders do, and the pushes that keep the members' picture current.</summary>
public sealed class ClubViews(
    Clubs clubs,
    ClubRules rules,
    ClubWinnings winnings,
    ClubChatLog chat,
    Lazy<ClashViews> clash,
    ClubIntroductions introductions,
    Accounts accounts,
    Residents residents,
    Presence presence,
    Friendships friendships,
    PlayerViews playerViews,
    Sessions sessions,
    ServerClock clock) : Feature, IClubServiceHandler<Session>
{
    /// <summary>Whether the members were told last that a player is online. <see cref="Presence.Changed"/> also tells of other changes.</summary>
    private readonly Dictionary<string, bool> toldOnline = [];

    public override void Start() => presence.Changed += TellPresence;

    /// <summary>
    /// Without an entry, the next presence change of this id counts as news again, whichever way it
    /// goes.
    /// </summary>
    public override void Forget(string userId) => toldOnline.Remove(userId);

    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        snapshot.GeneralClubFeatureInfo = new() { MaxClubMemberCount = rules.MostMembers, CoinsForFirstJoin = rules.FirstJoinCoins };
        snapshot.UserClubInvitationsData = InvitationsOf(account.Id);
        // For a player without a club the members' info stays unset. Otherwise he is sure to be in
        // the member list below, since clubs.Of and MembersOf read the same table.
        if (clubs.Of(account.Id) is not { } club) return;
        snapshot.FullClubInfoForMembers = ForMember(club, account.Id);
        // Who signs in counts as here only once he has his snapshot.
        snapshot.FullClubInfoForMembers.MemberList!.Find(member => member.UserId == account.Id)!.LastOnlineTimeTicks = ClubRights.OnlineNow;
    }

    public GetFullClubInfoForMembersRes GetFullClubInfoForMembers(Session caller, GetFullClubInfoForMembersReq request) =>
        new() { FullClubInfo = clubs.Of(caller.UserId) is { } club ? ForMember(club, caller.UserId) : null };

    public GetFullClubInfoForOutsidersRes GetFullClubInfoForOutsiders(Session caller, GetFullClubInfoForOutsidersReq request)
    {
        if (clubs.Find(request.ClubId) is not { } club) return new() { Status = GetFullClubInfoForOutsidersStatus.FAIL_CLUB_DOESNT_EXIST };
        var (place, coins) = LastWeekOf(club);
        var members = MembersOf(club);
        // Zip pairs by position and stops at the shorter list. RepsOf and For must therefore
        // return one entry for each member in the order given, or members would get another's rep
        // or drop out.
        var info = new FullClubInfoForOutsiders
        {
            BasicClubInfo = introductions.Of(club, caller.UserId), LastWeekRank = place, LastWeekCoins = coins,
            TrophyList = clubs.TrophiesOf(club.Id), ClashRank = club.ClashRank,
            MemberList =
            [
                .. members.Zip(playerViews.For(caller.UserId, accounts.RepsOf(members.Select(member => member.UserId!))), static (member, rep) =>
                    new ClubMemberWithUserRepAndClashPoints { ClubMember = member, UserRep = rep }),
            ],
        };
        clash.Value.Describe(club.Id, info);
        return new() { Status = GetFullClubInfoForOutsidersStatus.SUCCESS, FullClubInfo = info };
    }

    public FullClubInfoForMembers ForMember(Club club, string readerId) => SeenBy(readerId, club, ForMembers(club));

    /// <summary>Sends the whole club to each member who is online.</summary>
    /// <param name="reranked">Members whose rank has changed.</param>
    public void TellMembers(string clubId, params List<string> reranked)
    {
        // With nobody to tell, nothing is built. This also comes before Get, which throws if the
        // club is gone.
        if (ListenersOf(clubId) is not { Count: > 0 } listeners) return;
        var club = clubs.Get(clubId);
        // The shared part is built once, as it takes several queries. All events then hold the
        // same info object, and SeenBy overwrites its personal fields on each turn. A push must
        // therefore be written out before the next turn: one that waited would show the values of
        // a later reader.
        var (info, timestamp) = (ForMembers(club), clock.Stamp());
        foreach (var listener in listeners)
        {
            listener.PushClubInfoChanged(new()
            {
                FullClubInfoForMembers = SeenBy(listener.UserId, club, info), Timestamp = timestamp, RankChangedMemberUserIds = reranked,
            });
        }
    }

    /// <summary>
    /// The event carries no club info, unlike the one that TellMembers sends. A player without a
    /// session gets nothing.
    /// </summary>
    public void TellHeIsOut(string userId) =>
        sessions.Find(userId)?.PushClubInfoChanged(new ClubInfoChangedEvt { Timestamp = clock.Stamp(), RankChangedMemberUserIds = [] });

    /// <summary>Tells a player that his request or his invitations have changed.</summary>
    public void TellOutsider(string userId) => sessions.Find(userId)?.PushUserClubInvitationsChanged(
        new UserClubInvitationsChangedEvt { UserId = userId, Timestamp = clock.Stamp(), UserClubInvitationsData = InvitationsOf(userId) });

    /// <summary>
    /// The basic info and the last chat message are still missing from the result, so it must pass
    /// through SeenBy before it goes out.
    /// </summary>
    private FullClubInfoForMembers ForMembers(Club club)
    {
        var (place, coins) = LastWeekOf(club);
        return new FullClubInfoForMembers
        {
            MemberList = MembersOf(club),
            RequestsToJoinClub =
                clubs.RequestsTo(club.Id).ConvertAll(asker => new InvitationRequest { ClubId = club.Id, InvitingUserId = asker }),
            UserIdsInvitedToClub = clubs.InvitationsBy(club.Id).ConvertAll(static invited => ToRecord(invited)),
            BlackListedUserIds = clubs.BlacklistOf(club.Id),
            OfficerPowers = club.OfficerPowers,
            TrophyList = clubs.TrophiesOf(club.Id),
            LastWeekRank = place,
            LastWeekCoins = coins,
            EmblemChangeCostCharges = rules.EmblemCharges,
        };
    }

    /// <summary>Fills in what isn't the same for all members.</summary>
    private FullClubInfoForMembers SeenBy(string readerId, Club club, FullClubInfoForMembers info)
    {
        // This changes the object it was given and returns the same one, not a copy.
        info.BasicClubInfo = introductions.Of(club, readerId);
        info.LastChatMessage = chat.Page(club.Id, readerId, count: 1).FirstOrDefault();
        return info;
    }

    /// <summary>
    /// Residents are left out by PeopleOf, and OfType drops the nulls that stand for people without
    /// a session.
    /// </summary>
    private List<Session> ListenersOf(string clubId) => [.. clubs.PeopleOf(clubId).Select(sessions.Find).OfType<Session>()];

    /// <summary>
    /// Inviters are paired with invitations by position, so RepsOf must return one rep for each id,
    /// repeats included.
    /// </summary>
    private UserClubInvitationsData InvitationsOf(string userId)
    {
        var invitations = clubs.InvitationsOf(userId);
        return new()
        {
            ClubIdThatYouHaveARequestFor = clubs.RequestOf(userId),
            ClubInvitationsForUser = [.. invitations.Zip(accounts.RepsOf(invitations.Select(invited => invited.InviterId)), ToRecord)],
        };
    }

    /// <param name="inviter">Only for the player who is invited: members know one another.</param>
    private static Invitation ToRecord(Clubs.Invited invited, UserRep? inviter = null) =>
        new() { ClubId = invited.ClubId, InvitedUserId = invited.UserId, InvitingUserId = invited.InviterId, InvitingUserRep = inviter };

    private (int Place, long Coins) LastWeekOf(Club club)
    {
        // Seven days back always falls in the week before: on a Wednesday it gives last Wednesday,
        // and WeekOf makes that the Monday before it up to this Monday. The place counts from 0.
        // If the standings are A with 300 and B with 120, B gets (1, 120), and a club that won
        // nothing gets (-1, -1).
        var standings = winnings.Standings(Days.WeekOf(clock.Now.AddDays(-7)));
        int place = standings.FindIndex(line => line.ClubId == club.Id);
        return (place, place < 0 ? -1 : standings[place].Coins);
    }

    private List<ClubMember> MembersOf(Club club)
    {
        // The week can begin in the month before, so a member's weekly points can exceed his
        // monthly ones. Coins that he won for another club count in neither.
        var (week, month) = (winnings.ByMember(club.Id, Days.WeekOf(clock.Now)), winnings.ByMember(club.Id, Days.MonthOf(clock.Now)));
        var members = clubs.MembersOf(club.Id);
        return [.. members.Zip(accounts.Of(members.Select(member => member.UserId)), (member, account) => new ClubMember
        {
            UserId = member.UserId, Rank = member.Rank, JoinTimeTicks = member.JoinedAt.Ticks,
            // A resident can be admitted while it sleeps. It still counts as seen at that moment.
            LastOnlineTimeTicks = Math.Max(LastSeen(account), member.JoinedAt.Ticks),
            WeeklyLeaderboardPoints = week.GetValueOrDefault(member.UserId),
            MonthlyLeaderboardPoints = month.GetValueOrDefault(member.UserId),
        })];
    }

    /// <summary>
    /// For a resident who is away this is the end of its latest stay: if it came at 10:00 and stays
    /// 40 minutes, 10:40. MembersOf takes the later of this and the joining time, so OnlineNow must
    /// be greater than any joining time to get through.
    /// </summary>
    private long LastSeen(Account member) =>
        presence.IsOnline(member.Id) ? ClubRights.OnlineNow
        : residents.Find(member.Id) is { } resident ? (resident.CameBefore(clock.Now) + resident.Stays).Ticks
        : member.LastSeenAt.Ticks;

    private void TellPresence(string userId)
    {
        bool isOnline = presence.IsOnline(userId);
        // A player without an entry passes even if he is offline. After that only a real switch
        // does: a second change while he is online ends here.
        if (toldOnline.TryGetValue(userId, out bool told) && told == isOnline) return;
        // This is noted before the club is looked up, so it holds for players without a club too.
        // One who joins a club while online causes no push here until he goes offline.
        toldOnline[userId] = isOnline;
        if (clubs.MemberOf(userId) is not { ClubId: var clubId }) return;
        var listeners = ListenersOf(clubId).FindAll(listener => listener.UserId != userId && !friendships.IsBlockBetween(listener.UserId, userId));
        if (listeners.Count == 0) return;
        // The count is taken after the change and is the same for every listener. It includes the
        // player himself when he has come online, and members whom a block hides from a listener:
        // if one other member was online, it is now 2.
        var (rep, online) = (accounts.RepOf(userId), clubs.MembersOf(clubId).Count(member => presence.IsOnline(member.UserId)));
        foreach (var listener in listeners)
        {
            if (isOnline) listener.PushMemberCameOnline(new() { UserRep = rep, MembersOnlineAfter = online, Timestamp = clock.Stamp() });
            else listener.PushMemberCameOffline(new() { UserRep = rep, MembersOnlineAfter = online, Timestamp = clock.Stamp() });
        }
    }
}
