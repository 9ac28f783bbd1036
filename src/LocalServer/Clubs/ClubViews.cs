using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>
/// A club as its members see it and as outsiders do, and the pushes that keep the members' picture current. When somebody was here, only fellow
/// members learn, and none of whom one has blocked the other.
/// </summary>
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
    Renown renown,
    Sessions sessions,
    Spaced spaced,
    ServerClock clock) : Feature, IClubServiceHandler<Session>
{
    /// <summary>Presence also tells of every other change of a player's state.</summary>
    private readonly Dictionary<string, bool> toldOnline = [];

    /// <summary>By club, those whose members haven't heard of it yet.</summary>
    private readonly Dictionary<string, HashSet<string>> reranked = [];

    public override void Start() => presence.Changed += userId => spaced.Tell($"presence of {userId}", () => TellPresence(userId));

    /// <summary>Others' names may read like his.</summary>
    public override void AccountChanged(Account before, Account after)
    {
        if (before.Name != after.Name && clubs.MemberOf(after.Id) is { } member) TellMembers(member.ClubId);
    }

    public override void Forget(string userId) => toldOnline.Remove(userId);

    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        snapshot.GeneralClubFeatureInfo = new() { MaxClubMemberCount = rules.MostMembers, CoinsForFirstJoin = rules.FirstJoinCoins };
        snapshot.UserClubInvitationsData = InvitationsOf(account.Id);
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
        // The members' own page asks for this, too.
        bool isFellow = clubs.MemberOf(caller.UserId)?.ClubId == club.Id;
        var reader = renown.CircleOf(caller.UserId);
        var info = new FullClubInfoForOutsiders
        {
            BasicClubInfo = introductions.Of(isFellow ? club : clubs.FoundBy(caller.UserId, club), reader),
            LastWeekRank = place, LastWeekCoins = coins, TrophyList = clubs.TrophiesOf(club.Id),
            ClashRank = club.ClashRank,
            MemberList = MembersOf(club, member => isFellow && !reader.IsBarredFrom(member.Id) ? LastSeen(member) : DaySeen(member))
                .ConvertAll(member => new ClubMemberWithUserRepAndClashPoints
                {
                    ClubMember = Veil(member, reader), UserRep = renown.FaceFor(reader, member.UserId!),
                }),
        };
        clash.Value.Describe(club.Id, info);
        return new() { Status = GetFullClubInfoForOutsidersStatus.SUCCESS, FullClubInfo = info };
    }

    public FullClubInfoForMembers ForMember(Club club, string readerId) => SeenBy(readerId, club, ForMembers(club));

    /// <summary>One push of the whole club to each member who is here.</summary>
    public void TellMembers(string clubId, params List<string> reranked)
    {
        if (reranked.Count > 0) this.reranked[clubId] = [.. this.reranked.GetValueOrDefault(clubId, []), .. reranked];
        spaced.Tell($"club {clubId}", () => Tell(clubId), ListenersOf(clubId).Count);
    }

    public void TellHeIsOut(string userId) =>
        sessions.Find(userId)?.PushClubInfoChanged(new ClubInfoChangedEvt { Timestamp = clock.Stamp(), RankChangedMemberUserIds = [] });

    /// <summary>His request or his invitations have changed.</summary>
    public void TellOutsider(string userId)
    {
        if (sessions.IsSignedIn(userId)) spaced.Tell($"invitations of {userId}", Tell, clubs.InvitationsOf(userId).Count);

        void Tell() => sessions.Find(userId)?.PushUserClubInvitationsChanged(
            new UserClubInvitationsChangedEvt { UserId = userId, Timestamp = clock.Stamp(), UserClubInvitationsData = InvitationsOf(userId) });
    }

    private void Tell(string clubId)
    {
        reranked.Remove(clubId, out var rerankedHere);
        if (ListenersOf(clubId) is not { Count: > 0 } listeners) return;
        var club = clubs.Get(clubId);
        var news = new ClubInfoChangedEvt { Timestamp = clock.Stamp(), RankChangedMemberUserIds = [.. rerankedHere ?? []] };
        var info = ForMembers(club);
        var (members, requests, lastLine) = (info.MemberList, info.RequestsToJoinClub, info.LastChatMessage);
        foreach (var listener in listeners)
        {
            (info.MemberList, info.RequestsToJoinClub, info.LastChatMessage) = (members, requests, lastLine);
            news.FullClubInfoForMembers = SeenBy(listener.UserId, club, info);
            listener.PushClubInfoChanged(news);
        }
    }

    private FullClubInfoForMembers ForMembers(Club club)
    {
        var (place, coins) = LastWeekOf(club);
        return new FullClubInfoForMembers
        {
            MemberList = MembersOf(club, LastSeen),
            RequestsToJoinClub =
                clubs.AskersOf(club.Id).ConvertAll(asker => new InvitationRequest { ClubId = club.Id, InvitingUserId = asker.UserId }),
            UserIdsInvitedToClub = clubs.InvitationsBy(club.Id).ConvertAll(static invited => ToRecord(invited)),
            BlackListedUserIds = clubs.BlacklistOf(club.Id),
            OfficerPowers = club.OfficerPowers,
            LastChatMessage = chat.Page(club.Id, readerId: null, count: 1).FirstOrDefault(),
            TrophyList = clubs.TrophiesOf(club.Id),
            LastWeekRank = place,
            LastWeekCoins = coins,
            EmblemChangeCostCharges = rules.EmblemCharges,
        };
    }

    /// <summary>Hundreds may ask to be let in: those who can't answer them aren't told with each change of the club.</summary>
    private FullClubInfoForMembers SeenBy(string readerId, Club club, FullClubInfoForMembers info)
    {
        var reader = renown.CircleOf(readerId);
        if (info.MemberList!.Find(member => member.UserId == readerId)?.Rank.HandlesRequests() != true) info.RequestsToJoinClub = [];
        info.BasicClubInfo = introductions.Of(club, reader);
        info.MemberList = info.MemberList.ConvertAll(member => !reader.IsBarredFrom(member.UserId!) ? member : Veil(new()
        {
            UserId = member.UserId, Name = member.Name, Rank = member.Rank, JoinTimeTicks = member.JoinTimeTicks,
            WeeklyLeaderboardPoints = member.WeeklyLeaderboardPoints, MonthlyLeaderboardPoints = member.MonthlyLeaderboardPoints,
        }, reader));
        if (friendships.Shuns(readerId, info.LastChatMessage?.MessageData!.UserId, isFellow: true))
            info.LastChatMessage = chat.Page(club.Id, readerId, count: 1).FirstOrDefault();
        return info;
    }

    private static ClubMember Veil(ClubMember member, Renown.Circle reader)
    {
        if (reader.Blocked.Contains(member.UserId!)) member.Name = Renown.AnyGuest;
        return member;
    }

    private List<Session> ListenersOf(string clubId) => [.. clubs.PeopleOf(clubId).Select(sessions.Find).OfType<Session>()];

    private UserClubInvitationsData InvitationsOf(string userId)
    {
        var invitations = clubs.InvitationsOf(userId);
        return new()
        {
            ClubIdThatYouHaveARequestFor = clubs.RequestOf(userId),
            ClubInvitationsForUser = [.. invitations.Zip(accounts.RepsOf(invitations.Select(invited => invited.InviterId)), ToRecord)],
        };
    }

    /// <param name="inviter">For who is invited. The members know one another.</param>
    private static Invitation ToRecord(Clubs.Invited invited, UserRep? inviter = null) =>
        new() { ClubId = invited.ClubId, InvitedUserId = invited.UserId, InvitingUserId = invited.InviterId, InvitingUserRep = inviter };

    private (int Place, long Coins) LastWeekOf(Club club)
    {
        var standings = winnings.RecentStandings(Days.WeekOf(clock.Now.AddDays(-7)));
        int place = standings.FindIndex(line => line.ClubId == club.Id);
        return (place, place < 0 ? -1 : standings[place].Coins);
    }

    private List<ClubMember> MembersOf(Club club, Func<Account, long> lastSeen)
    {
        var (week, month) = (winnings.ByMember(club.Id, Days.WeekOf(clock.Now)), winnings.ByMember(club.Id, Days.MonthOf(clock.Now)));
        var members = clubs.MembersByName(club.Id);
        return [.. members.Zip(accounts.Of(members.Select(member => member.UserId)), (member, account) => new ClubMember
        {
            UserId = member.UserId, Name = account.Name, Rank = member.Rank, JoinTimeTicks = member.JoinedAt.Ticks,
            // Who has just joined was there to do it, whatever his hours.
            LastOnlineTimeTicks = Math.Max(lastSeen(account), member.JoinedAt.Ticks),
            WeeklyLeaderboardPoints = week.GetValueOrDefault(member.UserId),
            MonthlyLeaderboardPoints = month.GetValueOrDefault(member.UserId),
        })];
    }

    /// <summary>Enough to tell who plays no more.</summary>
    private long DaySeen(Account member) => new DateTime(Math.Min(LastSeen(member), clock.Now.Ticks)).Date.Ticks;

    private long LastSeen(Account member) =>
        presence.IsOnline(member.Id) ? ClubRights.OnlineNow
        : residents.Find(member.Id) is { } resident ? (resident.CameBefore(clock.Now) + resident.Stays).Ticks
        : member.LastSeenAt.Ticks;

    private void TellPresence(string userId)
    {
        bool isOnline = presence.IsOnline(userId);
        if (toldOnline.TryGetValue(userId, out bool told) && told == isOnline) return;
        toldOnline[userId] = isOnline;
        if (clubs.MemberOf(userId) is not { ClubId: var clubId }) return;
        var listeners = ListenersOf(clubId).FindAll(listener => listener.UserId != userId
            && !friendships.Shuns(listener.UserId, userId, isFellow: true) && !friendships.HasBlocked(userId, listener.UserId));
        if (listeners.Count == 0) return;
        var (rep, online) = (accounts.RepOf(userId), clubs.MembersOf(clubId).Count(member => presence.IsOnline(member.UserId)));
        foreach (var listener in listeners)
        {
            if (isOnline) listener.PushMemberCameOnline(new() { UserRep = rep, MembersOnlineAfter = online, Timestamp = clock.Stamp() });
            else listener.PushMemberCameOffline(new() { UserRep = rep, MembersOnlineAfter = online, Timestamp = clock.Stamp() });
        }
    }
}
