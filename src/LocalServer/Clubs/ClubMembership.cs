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
    ClubViews views,
    ClubChatLog chat,
    Shelf<ClubMembership.FirstClub> firstClubs,
    Accounts accounts,
    Notifications notifications,
    ServerClock clock) : Feature, IClubServiceHandler<Session>
{
    public event Action<Member>? Joined, Left;

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) =>
        snapshot.DidEverBelongToClub = firstClubs.Find(account.Id) is not null;

    /// <summary>A club that takes members on request is joined with an invitation by somebody who may accept requests.</summary>
    public JoinClubRes JoinClub(Session caller, JoinClubReq request)
    {
        if (clubs.Find(request.ClubId) is not { } club) return new() { Status = AddUserStatus.FAIL_CLUB_NO_LONGER_EXISTS };
        if (club.Entry != MemberAquireMethod.Join && !clubs.IsVouchedFor(club.Id, caller.UserId))
            return new() { Status = AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD };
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

    /// <summary>The former leader stays as an officer.</summary>
    public TransferLeaderRankRes TransferLeaderRank(Session caller, TransferLeaderRankReq request)
    {
        var (sender, target) = Pair(caller, request.TargetUserId);
        if (sender is null) return new() { Status = TransferLeaderRankStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        if (target is null) return new() { Status = TransferLeaderRankStatus.FAIL_TARGET_NOT_IN_CLUB };
        if (sender.Rank != Leader || target == sender) return new() { Status = TransferLeaderRankStatus.FAIL_SENDER_NO_PERMISSIONS };

        clubs.Store(sender with { Rank = clubs.Get(sender.ClubId).OfficerPowers });
        clubs.Store(target with { Rank = Leader });
        views.TellMembers(sender.ClubId, sender.UserId, target.UserId);
        chat.Note(sender.ClubId, MessageType.TRANSFER_LEADERSHIP_SOURCE, sender.UserId);
        chat.Note(sender.ClubId, MessageType.TRANSFER_LEADERSHIP_TARGET, target.UserId);
        return new() { Status = TransferLeaderRankStatus.SUCCESS };
    }

    /// <summary>
    /// Makes somebody a member; nobody comes into a club otherwise. His request and invitations end. If he changes clubs, he leaves the old one only
    /// once the new one has room for him.
    /// </summary>
    /// <param name="leaving">The club that he has agreed to leave.</param>
    public AddUserStatus TryAdmit(Club club, string userId, ClubMemberRank rank = NormalMember, string? leaving = null)
    {
        var player = accounts.Get(userId);
        var own = clubs.MemberOf(userId);
        if (own is not null && (own.ClubId != leaving || leaving == club.Id || own.Rank == Leader))
            return AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB;
        if (clubs.Obstacle(club, player) is not AddUserStatus.SUCCESS and var obstacle) return obstacle;

        if (own is not null) Dismiss(own, MessageType.USER_LEFT);
        var member = new Member(userId, club.Id, rank, clock.Now);
        clubs.Store(member);
        var others = DropRequestAndInvitations(userId);
        foreach (string clubId in others.Union([club.Id])) views.TellMembers(clubId);
        chat.Note(club.Id, MessageType.USER_JOINED, userId);
        if (others.Count > 0) views.TellOutsider(userId);
        if (!player.IsResident) WelcomeToFirstClub(userId, club);
        Joined?.Invoke(member);
        return AddUserStatus.SUCCESS;
    }

    /// <summary>Ends the club of its last member.</summary>
    public void Dissolve(Member last)
    {
        List<string> waiting = [.. clubs.RequestsTo(last.ClubId).Union(clubs.InvitationsBy(last.ClubId).Select(invited => invited.UserId))];
        db.Run($"DELETE FROM clubs WHERE id = {last.ClubId}");
        views.TellHeIsOut(last.UserId);
        waiting.ForEach(views.TellOutsider);
        Left?.Invoke(last);
    }

    /// <summary>
    /// Takes a deleted account out of its club, without a line in the chat: that would go with the account. If he was the leader, the person who was
    /// online last takes his place.
    /// </summary>
    public override void Forget(string userId)
    {
        var blockedBy = db.All<string>($"DELETE FROM club_blacklist WHERE user = {userId} RETURNING club");
        var invited = db.All<(string ClubId, string UserId)>($"DELETE FROM club_invitations WHERE inviter = {userId} RETURNING club, user");
        var member = clubs.MemberOf(userId);
        foreach (string clubId in DropRequestAndInvitations(userId).Union(blockedBy).Union(invited.Select(pair => pair.ClubId)))
        {
            if (clubId != member?.ClubId) views.TellMembers(clubId);
        }
        foreach (string guest in invited.Select(pair => pair.UserId).Distinct()) views.TellOutsider(guest);
        if (member is null) return;

        var others = clubs.MembersOf(member.ClubId).Where(other => other != member);
        if (others.MaxBy(other => accounts.Get(other.UserId) is var account ? (!account.IsResident, account.LastSeenAt) : default) is not { } heir)
        {
            Dissolve(member);
            return;
        }
        db.Run($"DELETE FROM club_members WHERE user = {userId}");
        if (member.Rank != Leader)
        {
            views.TellMembers(member.ClubId);
            return;
        }
        clubs.Store(heir with { Rank = Leader });
        views.TellMembers(member.ClubId, heir.UserId);
        chat.Note(member.ClubId, MessageType.TRANSFER_LEADERSHIP_TARGET, heir.UserId);
    }

    /// <summary>The caller and another player as members. The other is null unless they are in the same club.</summary>
    private (Member? Sender, Member? Target) Pair(Session caller, string? targetId)
    {
        var (sender, target) = (clubs.MemberOf(caller.UserId), clubs.MemberOf(targetId));
        return (sender, target?.ClubId == sender?.ClubId ? target : null);
    }

    private RemoveClubMemberStatus Dismiss(Member member, MessageType how)
    {
        db.Run($"DELETE FROM club_members WHERE user = {member.UserId}");
        chat.DropNotes(member.ClubId, MessageType.USER_JOINED, member.UserId);
        views.TellHeIsOut(member.UserId);
        views.TellMembers(member.ClubId);
        chat.Note(member.ClubId, how, member.UserId);
        Left?.Invoke(member);
        return RemoveClubMemberStatus.SUCCESS;
    }

    /// <summary>Ends a player's request and all his invitations.</summary>
    /// <returns>The clubs that he had asked, or that had invited him.</returns>
    private List<string> DropRequestAndInvitations(string userId)
    {
        var asked = db.All<string>($"DELETE FROM club_requests WHERE user = {userId} RETURNING club");
        asked.ForEach(clubId => chat.DropNotes(clubId, MessageType.REQUEST_TO_JOIN, userId));
        return [.. asked, .. db.All<string>($"DELETE FROM club_invitations WHERE user = {userId} RETURNING club")];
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
