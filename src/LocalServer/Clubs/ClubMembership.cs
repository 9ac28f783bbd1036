using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.ClubService;
using DataMainServer.PersistentNotifications;
using static DataMainServer.ClubService.ClubMemberRank;

namespace LocalServer;

/// <summary>Coming into a club, rising in it and going. Each change is one push to the members, and then its line in their chat.</summary>
public sealed class ClubMembership(
    Database db,
    Clubs clubs,
    ClubRules rules,
    ClubWinnings winnings,
    ClubViews views,
    ClubChatLog chat,
    Shelf<ClubMembership.FirstClub> firstClubs,
    Accounts accounts,
    Notifications notifications,
    Knocks knocks,
    Places places,
    Timers timers,
    ServerClock clock) : Feature, IClubServiceHandler<Session>
{
    /// <summary>A leader can't leave, so whoever doesn't want to be one must have time to go before he is made one again.</summary>
    private static readonly TimeSpan TimeToGo = TimeSpan.FromMinutes(5), UntilOwn = TimeSpan.FromDays(1);

    private static readonly TimeSpan UntilForgotten = TimeSpan.FromDays(30);

    private readonly Burdens<string> madeLeader = new(clock, db), passedOn = new(clock, db);

    public event Action<Member>? Joined, Left;

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) =>
        snapshot.DidEverBelongToClub = firstClubs.Find(account.Id) is not null;

    /// <summary>Into a closed club only with an invitation that is as good as an accepted request.</summary>
    public JoinClubRes JoinClub(Session caller, JoinClubReq request)
    {
        if (clubs.Find(request.ClubId) is not { } club) return new() { Status = AddUserStatus.FAIL_CLUB_NO_LONGER_EXISTS };
        if (!clubs.IsVouchedFor(club.Id, caller.UserId))
        {
            if (clubs.FoundBy(caller.UserId, club).Entry != MemberAquireMethod.Join)
                return new() { Status = AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD };
            // Where there is no seat for him, nobody is disturbed.
            if (clubs.Obstacle(club, accounts.Get(caller.UserId)) != AddUserStatus.FAIL_CLUB_FULL
                && !knocks.TryAt(club.Id, caller.UserId, Knock.Club))
                return new() { Status = AddUserStatus.FAIL_SENDER_NO_PERMISSIONS };
        }
        var status = TryAdmit(club, caller.UserId, leaving: request.LeavingClubId);
        return new() { Status = status, FullClubInfo = status == AddUserStatus.SUCCESS ? views.ForMember(club, caller.UserId) : null };
    }

    public LeaveClubRes LeaveClub(Session caller, LeaveClubReq request) => new()
    {
        Status = clubs.MemberOf(caller.UserId) switch
        {
            null => RemoveClubMemberStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB,
            { Rank: Leader } => RemoveClubMemberStatus.FAIL_TARGET_IS_LEADER,
            var member => Dismiss(member, MessageType.USER_LEFT),
        },
    };

    public KickMemberRes KickMember(Session caller, KickMemberReq request) => new()
    {
        Status = Pair(caller, request.UserIdToKick) switch
        {
            (null, _) => RemoveClubMemberStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB,
            (_, null) => RemoveClubMemberStatus.FAIL_TARGET_DOESNT_BELONG_TO_CLUB,
            (_, { Rank: Leader }) => RemoveClubMemberStatus.FAIL_TARGET_IS_LEADER,
            var (sender, target) when sender.Rank.Expels() && target.Rank < sender.Rank => Dismiss(target, MessageType.USER_KICKED),
            _ => RemoveClubMemberStatus.FAIL_SENDER_NO_PERMISSIONS,
        },
    };

    /// <summary>Whichever office is asked for, an officer gets the club's powers.</summary>
    public ChangeMemberRankRes ChangeMemberRank(Session caller, ChangeMemberRankReq request)
    {
        var (sender, target) = Pair(caller, request.TargetUserId);
        if (sender is null) return new() { Status = ChangeMemberRankStatus.FAIL_SENDER_NOT_IN_CLUB };
        if (target is null) return new() { Status = ChangeMemberRankStatus.FAIL_TARGET_NOT_IN_CLUB };
        if (sender.Rank != Leader || target == sender || !(request.NewRank == NormalMember || request.NewRank.IsOfficer()))
            return new() { Status = ChangeMemberRankStatus.FAIL_SENDER_NO_PERMISSION };

        var rank = request.NewRank == NormalMember ? NormalMember : clubs.Get(sender.ClubId).OfficerPowers;
        if (rank != target.Rank)
        {
            clubs.Store(target with { Rank = rank });
            views.TellMembers(target.ClubId, target.UserId);
            chat.Note(target.ClubId, rank == NormalMember ? MessageType.USER_DEMOTED : MessageType.USER_PROMOTED, target.UserId);
        }
        return new() { Status = ChangeMemberRankStatus.SUCCESS };
    }

    /// <summary>The former leader stays as an officer. A mistake can be put right at once, but nobody is made leader who has just passed that on.</summary>
    public TransferLeaderRankRes TransferLeaderRank(Session caller, TransferLeaderRankReq request)
    {
        var (sender, target) = Pair(caller, request.TargetUserId);
        if (sender is null) return new() { Status = TransferLeaderRankStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        if (target is null) return new() { Status = TransferLeaderRankStatus.FAIL_TARGET_NOT_IN_CLUB };
        if (sender.Rank != Leader || target == sender || passedOn.Of(target.UserId) > TimeSpan.Zero)
            return new() { Status = TransferLeaderRankStatus.FAIL_SENDER_NO_PERMISSIONS };

        if (madeLeader.Of(sender.UserId) > TimeSpan.Zero) passedOn.Add(sender.UserId, TimeToGo);
        madeLeader.Add(target.UserId, UntilOwn);
        clubs.Store(sender with { Rank = clubs.Get(sender.ClubId).OfficerPowers });
        MakeLeader(target);
        views.TellMembers(sender.ClubId, sender.UserId, target.UserId);
        chat.Note(sender.ClubId, MessageType.TRANSFER_LEADERSHIP_SOURCE, sender.UserId);
        chat.Note(sender.ClubId, MessageType.TRANSFER_LEADERSHIP_TARGET, target.UserId);
        return new() { Status = TransferLeaderRankStatus.SUCCESS };
    }

    /// <summary>
    /// The one way into a club. It ends the player's request and all his invitations, and his membership of the club that he gives up for it: who
    /// can't get in stays where he is.
    /// </summary>
    /// <param name="leaving">The club that he has agreed to give up.</param>
    public AddUserStatus TryAdmit(Club club, string userId, ClubMemberRank rank = NormalMember, string? leaving = null)
    {
        var player = accounts.Get(userId);
        var own = clubs.MemberOf(userId);
        if (own is not null && (own.ClubId != leaving || leaving == club.Id || own.Rank == Leader))
            return AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB;
        if (clubs.Obstacle(club, player) is not AddUserStatus.SUCCESS and var obstacle) return obstacle;

        if (own is not null) Dismiss(own, MessageType.USER_LEFT);
        var member = new Member(userId, club.Id, rank, clock.Now, places.OriginOf(userId));
        clubs.Store(member);
        var courted = EndCourtships(userId);
        views.TellMembers(club.Id);
        TellSoon(courted.Except([club.Id]));
        chat.Note(club.Id, MessageType.USER_JOINED, userId);
        if (courted.Count > 0) views.TellOutsider(userId);
        if (!player.IsResident) WelcomeToFirstClub(userId, club);
        Joined?.Invoke(member);
        return AddUserStatus.SUCCESS;
    }

    public void Dissolve(string clubId)
    {
        var members = clubs.MembersOf(clubId);
        List<string> waiting = [.. clubs.RequestsTo(clubId).Union(clubs.InvitationsBy(clubId).Select(invited => invited.UserId))];
        winnings.Close(clubId);
        clubs.Close(clubId);
        members.ForEach(member => views.TellHeIsOut(member.UserId));
        waiting.ForEach(views.TellOutsider);
        members.ForEach(member => Left?.Invoke(member));
    }

    /// <summary>
    /// No line tells of it, since it would go with the account. His place as leader goes to an officer, whom he has trusted, or else to the person who
    /// came first; of those who still come, for nobody could take it from one who doesn't.
    /// </summary>
    public override void Forget(string userId)
    {
        var blockedBy = db.All<string>($"DELETE FROM club_blacklist WHERE user = {userId} RETURNING club");
        var invited = db.All<(string ClubId, string UserId)>($"DELETE FROM club_invitations WHERE inviter = {userId} RETURNING club, user");
        var member = clubs.MemberOf(userId);
        TellSoon(EndCourtships(userId).Union(blockedBy).Union(invited.Select(pair => pair.ClubId)).Except([member?.ClubId!]));
        foreach (string guest in invited.Select(pair => pair.UserId).Distinct()) timers.After(TimeSpan.Zero, () => views.TellOutsider(guest));
        if (member is null) return;

        var others = clubs.MembersOf(member.ClubId).Where(other => other != member);
        if (others.MinBy(other => (Remoteness(accounts.Get(other.UserId)), !other.Rank.IsOfficer())) is not { } heir || IsLastPerson(member))
        {
            Dissolve(member.ClubId);
            return;
        }
        db.Run($"DELETE FROM club_members WHERE user = {userId}");
        if (member.Rank != Leader)
        {
            views.TellMembers(member.ClubId);
            return;
        }
        MakeLeader(heir);
        views.TellMembers(member.ClubId, heir.UserId);
        chat.Note(member.ClubId, MessageType.TRANSFER_LEADERSHIP_TARGET, heir.UserId);

        int Remoteness(Account account) => account.IsResident ? 2 : account.LastSeenAt < clock.Now - UntilForgotten ? 1 : 0;
    }

    /// <summary>What a club says of itself is read as its leader's words, so he begins without those of the former one.</summary>
    private void MakeLeader(Member member)
    {
        clubs.Store(clubs.Get(member.ClubId) with { Description = "" });
        clubs.Store(member with { Rank = Leader });
    }

    /// <summary>The target is null unless he is in the caller's club.</summary>
    private (Member? Sender, Member? Target) Pair(Session caller, string? targetId)
    {
        var (sender, target) = (clubs.MemberOf(caller.UserId), clubs.MemberOf(targetId));
        return (sender, target?.ClubId == sender?.ClubId ? target : null);
    }

    /// <summary>A club goes with the people who have founded it: nobody could answer for its name any more.</summary>
    private bool IsLastPerson(Member member) =>
        !clubs.IsOfTown(member.ClubId) && clubs.PeopleOf(member.ClubId).TrueForAll(userId => userId == member.UserId);

    private RemoveClubMemberStatus Dismiss(Member member, MessageType how)
    {
        bool isLast = IsLastPerson(member);
        db.Run($"DELETE FROM club_members WHERE user = {member.UserId}");
        chat.DropNotes(member.ClubId, MessageType.USER_JOINED, member.UserId);
        views.TellHeIsOut(member.UserId);
        views.TellMembers(member.ClubId);
        chat.Note(member.ClubId, how, member.UserId);
        Left?.Invoke(member);
        if (isLast) Dissolve(member.ClubId);
        return RemoveClubMemberStatus.SUCCESS;
    }

    /// <returns>The clubs that he had asked, or that had invited him.</returns>
    private List<string> EndCourtships(string userId)
    {
        var asked = db.All<string>($"DELETE FROM club_requests WHERE user = {userId} RETURNING club");
        asked.ForEach(clubId => chat.DropNotes(clubId, MessageType.REQUEST_TO_JOIN, userId));
        return [.. asked, .. db.All<string>($"DELETE FROM club_invitations WHERE user = {userId} RETURNING club")];
    }

    /// <summary>There may be hundreds, full of people, so moves go between.</summary>
    private void TellSoon(IEnumerable<string> clubIds)
    {
        foreach (string clubId in clubIds) timers.After(TimeSpan.Zero, () => views.TellMembers(clubId));
    }

    private void WelcomeToFirstClub(string userId, Club club)
    {
        if (firstClubs.Find(userId) is not null) return;
        firstClubs.Put(userId, new FirstClub(club.Id));
        notifications.Leave(
            userId, PersistentNotificationType.FirstClubJoin, news: null, new Prize { Coins = rules.FirstJoinCoins },
            CoinChangeReason.FIRST_CLUB_JOIN);
    }

    [StoredAs("ClubMembership.FirstClub")]
    public sealed record FirstClub(string ClubId);
}
