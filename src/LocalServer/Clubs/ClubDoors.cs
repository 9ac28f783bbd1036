using DataMainServer;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>Who stands before a club: those who ask, those who are invited, and those who are kept out.</summary>
public sealed class ClubDoors(
    Database db, Clubs clubs, ClubRules rules, ClubMembership membership, ClubViews views, ClubChatLog chat, Accounts accounts,
    Friendships friendships, Knocks knocks, Places places, Errands errands)
    : Feature, IClubServiceHandler<Session>, IErrandRunner<ClubDoors.Lapse>
{
    /// <summary>Nobody is taken out of his club by what he asked for long ago.</summary>
    private static readonly TimeSpan MembersPatience = TimeSpan.FromDays(2);

    /// <summary>With the club's id and the player's. Not when that has let him in at once.</summary>
    public event Action<string, string>? Asked, Invited;

    public override void Start() => friendships.Barred += DropInvitations;

    /// <summary>
    /// It takes the place of the player's earlier request. A full club may be asked; it can't accept. A member stays in his club until he is accepted.
    /// </summary>
    [Costs(Price.Word)]
    public RequestInvitationRes RequestInvitation(Session caller, RequestInvitationReq request)
    {
        var club = clubs.Find(request.InvitationRequest?.ClubId);
        var status = club is null ? RequestInviationStatus.FAIL_CLUB_DOES_NOT_EXISTS
            : !membership.IsFreeFor(club, caller.UserId, request.LeavingClubId) ? RequestInviationStatus.FAIL_SENDER_ALREADY_IN_CLUB
            : club.Entry != MemberAquireMethod.RequestInvitation ? RequestInviationStatus.FAIL_CLUB_DOESNT_ACCEPT_INVITATION_REQUESTS
            : clubs.Obstacle(club, accounts.Get(caller.UserId)) switch
            {
                AddUserStatus.FAIL_TARGET_BLACKLISTED => RequestInviationStatus.FAIL_SENDER_BLACKLISTED,
                AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS => RequestInviationStatus.FAIL_SENDER_DOESNT_MEET_REQUIREMENTS,
                _ => RequestInviationStatus.SUCCESS,
            };
        if (status == RequestInviationStatus.SUCCESS && !TryAsk(club!, caller.UserId, request.LeavingClubId))
            status = RequestInviationStatus.FAIL_SENDER_HAS_MAX_INVITATIONS;
        if (status == RequestInviationStatus.SUCCESS && request.LeavingClubId is not null)
            errands.After(MembersPatience, new Lapse(caller.UserId));
        return new() { RequestInviationStatus = status };
    }

    public void Run(Lapse errand, DateTime due)
    {
        if (clubs.MemberOf(errand.UserId) is null || clubs.RequestOf(errand.UserId) is not { } clubId) return;
        DropRequest(clubId, errand.UserId);
        TellBoth(clubId, errand.UserId);
    }

    [Costs(Price.Word)]
    public AcceptInvitationRequestRes AcceptInvitationRequest(Session caller, AcceptInvitationRequestReq request) => new()
    {
        Status = clubs.MemberOf(caller.UserId) is not { } sender ? AddUserStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB
            : !sender.Rank.HandlesRequests() ? AddUserStatus.FAIL_SENDER_NO_PERMISSIONS
            : clubs.RequestOf(request.UserId) == sender.ClubId
                // Coming into a club ends every request, so a member has asked as one.
                ? membership.TryAdmit(clubs.Get(sender.ClubId), request.UserId!, leaving: clubs.MemberOf(request.UserId)?.ClubId)
            : clubs.MemberOf(request.UserId) is not null ? AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB
            : AddUserStatus.FAIL_INVITE_DOESNT_EXIST,
    };

    [Costs(Price.Word)]
    public DenyInvitationRequestRes DenyInvitationRequest(Session caller, DenyInvitationRequestReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { } sender)
            return new() { Status = DenyInvitationStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        if (!sender.Rank.HandlesRequests()) return new() { Status = DenyInvitationStatus.FAIL_SENDER_NO_PERMISSIONS };
        if (!DropRequest(sender.ClubId, request.UserId)) return new() { Status = DenyInvitationStatus.FAIL_INVITE_DOESNT_EXIST };
        TellBoth(sender.ClubId, request.UserId!);
        chat.Note(sender.ClubId, MessageType.USER_REQUEST_REJECTED, request.UserId!);
        return new() { Status = DenyInvitationStatus.SUCCESS };
    }

    [Costs(Price.Word)]
    public SendInvitationToUserRes SendInvitationToUser(Session caller, SendInvitationToUserReq request)
    {
        if (clubs.Of(caller.UserId) is not { } club) return new() { Status = SendInviationStatus.FAIL_SENDER_NOT_IN_CLUB };
        var target = accounts.Get(request.TargetUserId ?? "");
        if (clubs.MemberOf(target.Id) is not null) return new() { Status = SendInviationStatus.FAIL_TARGET_ALREADY_HAS_CLUB };
        if (clubs.Obstacle(club, target) != AddUserStatus.SUCCESS
            || friendships.HasBlocked(caller.UserId, target.Id) || friendships.Shuns(target.Id, caller.UserId))
            return new() { Status = SendInviationStatus.FAIL_SENDER_NO_PERMISSION };
        if (InvitationOf(club.Id, target.Id) is not null) return new() { Status = SendInviationStatus.FAIL_TARGET_ALREADY_INVITED };
        var inviters = clubs.InvitationsOf(target.Id).ConvertAll(invited => invited.InviterId);
        if (!places.HaveRoomFor(caller.UserId, inviters, Clubs.MostWaiting) || !knocks.TryAt(target.Id, caller.UserId, Knock.Club))
            return new() { Status = SendInviationStatus.FAIL_SENDER_NO_PERMISSION };
        db.Run($"INSERT INTO club_invitations VALUES ({club.Id}, {target.Id}, {caller.UserId})");

        if (clubs.RequestOf(target.Id) == club.Id && IsVouchedFor(club, target.Id)) membership.TryAdmit(club, target.Id);
        else
        {
            DropSurplusInvitations(club.Id);
            TellBoth(club.Id, target.Id);
            Invited?.Invoke(club.Id, target.Id);
        }
        return new() { Status = SendInviationStatus.SUCCESS };
    }

    [Costs(Price.Word)]
    public AcceptInvitationByUserRes AcceptInvitationByUser(Session caller, AcceptInvitationByUserReq request) => new()
    {
        Status = clubs.Find(request.ClubId) is not { } club ? AddUserStatus.FAIL_CLUB_NO_LONGER_EXISTS
            : InvitationOf(club.Id, caller.UserId) is null ? AddUserStatus.FAIL_INVITE_DOESNT_EXIST
            : club.Entry == MemberAquireMethod.Join || IsVouchedFor(club, caller.UserId) ? membership.TryAdmit(club, caller.UserId)
            : AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD,
    };

    [Costs(Price.Word)]
    public DenyInvitationByUserRes DenyInvitationByUser(Session caller, DenyInvitationByUserReq request)
    {
        if (DropInvitation(request.ClubId, caller.UserId)) TellBoth(request.ClubId!, caller.UserId);
        return new DenyInvitationByUserRes();
    }

    [Costs(Price.Word)]
    public CancelInvitationByClubRes CancelInvitationByClub(Session caller, CancelInvitationByClubReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { } sender)
            return new() { Status = CancelInvitationByClubStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        if (!sender.Rank.HandlesRequests() && InvitationOf(sender.ClubId, request.UserId)?.InviterId != sender.UserId)
            return new() { Status = CancelInvitationByClubStatus.FAIL_SENDER_NO_PERMISSIONS };
        if (DropInvitation(sender.ClubId, request.UserId)) TellBoth(sender.ClubId, request.UserId!);
        return new() { Status = CancelInvitationByClubStatus.SUCCESS };
    }

    /// <summary>
    /// It ends the player's request to this club, and its invitation of him. A member is removed in the same step: between two he would be back.
    /// </summary>
    [Costs(Price.Word)]
    public AddToBlacklistRes AddToBlacklist(Session caller, AddToBlacklistReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { ClubId: var clubId } sender)
            return new() { Status = AddToBlacklistStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        var (userId, blocked) = (accounts.Get(request.UserId ?? "").Id, clubs.BlacklistOf(clubId));
        var status = !sender.Rank.HandlesRequests() ? AddToBlacklistStatus.FAIL_SENDER_NO_PERMISSIONS
            : blocked.Contains(userId) ? AddToBlacklistStatus.FAIL_ALREADY_BLACKLISTED
            : blocked.Count >= rules.MostBlocked ? AddToBlacklistStatus.FAIL_MAX_LIST_CAPACITY_REACHED
            : clubs.MemberOf(userId)?.ClubId == clubId
                && membership.KickMember(caller, new() { UserIdToKick = userId }).Status != RemoveClubMemberStatus.SUCCESS
                ? AddToBlacklistStatus.FAIL_TARGET_IS_MEMBER
            : AddToBlacklistStatus.SUCCESS;
        if (status != AddToBlacklistStatus.SUCCESS) return new() { Status = status };

        db.Run($"INSERT INTO club_blacklist VALUES ({clubId}, {userId})");
        bool hadToDoWithIt = DropRequest(clubId, userId) | DropInvitation(clubId, userId);
        views.TellMembers(clubId);
        if (hadToDoWithIt) views.TellOutsider(userId);
        return new() { Status = status };
    }

    [Costs(Price.Word)]
    public RemoveFromBlacklistRes RemoveFromBlacklist(Session caller, RemoveFromBlacklistReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { } sender)
            return new() { Status = RemoveFromBlacklistStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        if (!sender.Rank.HoldsOffice()) return new() { Status = RemoveFromBlacklistStatus.FAIL_SENDER_NO_PERMISSIONS };
        if (db.Run($"DELETE FROM club_blacklist WHERE club = {sender.ClubId} AND user = {request.UserId}") == 0)
            return new() { Status = RemoveFromBlacklistStatus.FAIL_NOT_BLACKLISTED };
        views.TellMembers(sender.ClubId);
        return new() { Status = RemoveFromBlacklistStatus.SUCCESS };
    }

    [Costs(Price.Much)]
    public GetSelfClubBlacklistRes GetSelfClubBlacklist(Session caller, GetSelfClubBlacklistReq request) =>
        new() { UserReps = ListFor(caller, ClubRights.HoldsOffice, clubs.BlacklistOf) };

    [Costs(Price.Much)]
    public GetSelfClubRequestsRes GetSelfClubRequests(Session caller, GetSelfClubRequestsReq request) =>
        new() { UserReps = ListFor(caller, ClubRights.HandlesRequests, clubs.RequestsTo) };

    /// <summary>False when he has asked often enough for now, or too many wait already, in all or of his place.</summary>
    private bool TryAsk(Club club, string userId, string? leaving)
    {
        if (IsVouchedFor(club, userId) && membership.TryAdmit(club, userId, leaving: leaving) == AddUserStatus.SUCCESS) return true;
        string? earlier = clubs.RequestOf(userId);
        if (earlier == club.Id) return true;
        if (!places.HaveRoomFor(userId, clubs.RequestsTo(club.Id), Clubs.MostWaiting) || !knocks.TryAt(club.Id, userId, Knock.Club)) return false;
        db.Run($"INSERT OR REPLACE INTO club_requests VALUES ({userId}, {club.Id})");
        if (earlier is not null)
        {
            chat.DropNotes(earlier, MessageType.REQUEST_TO_JOIN, userId);
            views.TellMembers(earlier);
        }
        TellBoth(club.Id, userId);
        chat.Note(club.Id, MessageType.REQUEST_TO_JOIN, userId);
        Asked?.Invoke(club.Id, userId);
        return true;
    }

    private void DropInvitations(string userId, string inviterId)
    {
        foreach (string club in db.All<string>($"DELETE FROM club_invitations WHERE user = {userId} AND inviter = {inviterId} RETURNING club"))
            TellBoth(club, userId);
    }

    /// <summary>The oldest of whoever has invited most: a new member wipes out nobody else's.</summary>
    private void DropSurplusInvitations(string clubId) => db.Run($"""
        DELETE FROM club_invitations WHERE rowid IN (
            SELECT rowid FROM club_invitations WHERE club = {clubId}
            ORDER BY row_number() OVER (PARTITION BY inviter ORDER BY rowid DESC), rowid DESC LIMIT -1 OFFSET {Clubs.MostWaiting})
        """);

    private Clubs.Invited? InvitationOf(string clubId, string? userId) =>
        clubs.InvitationsBy(clubId).Find(invited => invited.UserId == userId);

    /// <summary>He is invited by one who could accept his request today.</summary>
    private bool IsVouchedFor(Club club, string userId) =>
        clubs.MemberOf(InvitationOf(club.Id, userId)?.InviterId) is { } inviter && inviter.ClubId == club.Id
            && inviter.Rank.HandlesRequests();

    private bool DropRequest(string clubId, string? userId)
    {
        if (db.Run($"DELETE FROM club_requests WHERE club = {clubId} AND user = {userId}") == 0) return false;
        chat.DropNotes(clubId, MessageType.REQUEST_TO_JOIN, userId!);
        return true;
    }

    private bool DropInvitation(string? clubId, string? userId) =>
        db.Run($"DELETE FROM club_invitations WHERE club = {clubId} AND user = {userId}") > 0;

    private void TellBoth(string clubId, string userId)
    {
        views.TellMembers(clubId);
        views.TellOutsider(userId);
    }

    private List<UserRep> ListFor(Session caller, Func<ClubMemberRank, bool> mayLook, Func<string, List<string>> listOf) =>
        clubs.MemberOf(caller.UserId) is { } sender && mayLook(sender.Rank)
            ? listOf(sender.ClubId).ConvertAll(accounts.RepOf)
            : throw new Refusal("This list is not for the player");

    /// <summary>Ends the request of one who is still a member elsewhere.</summary>
    [StoredAs("ClubDoors.Lapse")]
    public sealed record Lapse(string UserId);
}
