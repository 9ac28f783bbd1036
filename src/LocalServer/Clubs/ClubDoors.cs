using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>Who stands before a club: those who ask, those who are invited, and those who are kept out.</summary>
public sealed class ClubDoors(
    Database db, Clubs clubs, ClubRules rules, ClubMembership membership, ClubViews views, ClubChatLog chat, Accounts accounts,
    Friendships friendships, Renown renown, Knocks knocks, Places places) : Feature, IClubServiceHandler<Session>
{
    /// <summary>With the club's id and the player's. Not when that has let him in at once.</summary>
    public event Action<string, string>? Asked, Invited;

    public override void Start()
    {
        friendships.Ended += DropInvitations;
        friendships.Barred += (userId, blockedId) =>
        {
            DropInvitations(userId, blockedId);
            if (clubs.MemberOf(userId) is not { Rank: ClubMemberRank.Leader, ClubId: var led }) return;
            if (DropRequest(led, blockedId) | DropInvitation(led, blockedId)) TellBoth(led, blockedId);
        };
    }

    /// <summary>It takes the place of the player's earlier request. A full club may be asked; it can't accept.</summary>
    public RequestInvitationRes RequestInvitation(Session caller, RequestInvitationReq request)
    {
        var club = clubs.Find(request.InvitationRequest?.ClubId);
        var status = club is null ? RequestInviationStatus.FAIL_CLUB_DOES_NOT_EXISTS
            : clubs.MemberOf(caller.UserId)?.ClubId == club.Id ? RequestInviationStatus.FAIL_SENDER_ALREADY_IN_CLUB
            : clubs.FoundBy(caller.UserId, club).Entry != MemberAquireMethod.RequestInvitation
                ? RequestInviationStatus.FAIL_CLUB_DOESNT_ACCEPT_INVITATION_REQUESTS
            : clubs.Obstacle(club, accounts.Get(caller.UserId)) switch
            {
                AddUserStatus.FAIL_TARGET_BLACKLISTED => RequestInviationStatus.FAIL_SENDER_BLACKLISTED,
                AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS => RequestInviationStatus.FAIL_SENDER_DOESNT_MEET_REQUIREMENTS,
                _ => RequestInviationStatus.SUCCESS,
            };
        if (status == RequestInviationStatus.SUCCESS && !TryAsk(club!, caller.UserId))
            status = RequestInviationStatus.FAIL_SENDER_HAS_MAX_INVITATIONS;
        return new() { RequestInviationStatus = status };
    }

    /// <summary>Who is a member elsewhere is invited: nobody but himself takes him out of his club.</summary>
    public AcceptInvitationRequestRes AcceptInvitationRequest(Session caller, AcceptInvitationRequestReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { } sender) return new() { Status = AddUserStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        if (!sender.Rank.HandlesRequests()) return new() { Status = AddUserStatus.FAIL_SENDER_NO_PERMISSIONS };
        bool isMember = clubs.MemberOf(request.UserId) is not null;
        if (clubs.RequestOf(request.UserId) != sender.ClubId)
            return new() { Status = isMember ? AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB : AddUserStatus.FAIL_INVITE_DOESNT_EXIST };

        var (club, userId) = (clubs.Get(sender.ClubId), request.UserId!);
        if (!isMember) return new() { Status = membership.TryAdmit(club, userId) };
        if (clubs.Obstacle(club, accounts.Get(userId)) is not AddUserStatus.SUCCESS and var obstacle) return new() { Status = obstacle };
        DropRequest(club.Id, userId);
        Invite(club.Id, userId, caller.UserId);
        return new() { Status = AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB };
    }

    public DenyInvitationRequestRes DenyInvitationRequest(Session caller, DenyInvitationRequestReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { } sender)
            return new() { Status = DenyInvitationStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        if (!sender.Rank.HandlesRequests()) return new() { Status = DenyInvitationStatus.FAIL_SENDER_NO_PERMISSIONS };
        if (clubs.RequestOf(request.UserId) != sender.ClubId) return new() { Status = DenyInvitationStatus.FAIL_INVITE_DOESNT_EXIST };
        string? name = NameInChat(sender.ClubId, request.UserId!);
        DropRequest(sender.ClubId, request.UserId);
        TellBoth(sender.ClubId, request.UserId!);
        chat.Note(sender.ClubId, MessageType.USER_REQUEST_REJECTED, request.UserId!, name);
        return new() { Status = DenyInvitationStatus.SUCCESS };
    }

    /// <summary>A full club may invite; who is invited comes as soon as somebody goes.</summary>
    public SendInvitationToUserRes SendInvitationToUser(Session caller, SendInvitationToUserReq request)
    {
        if (clubs.Of(caller.UserId) is not { } club) return new() { Status = SendInviationStatus.FAIL_SENDER_NOT_IN_CLUB };
        var target = accounts.Get(request.TargetUserId ?? "");
        if (clubs.MemberOf(target.Id) is not null) return new() { Status = SendInviationStatus.FAIL_TARGET_ALREADY_HAS_CLUB };
        // A club's name and a member's can say anything, so beginners invite only friends and who has asked.
        bool mayInvite = clubs.RequestOf(target.Id) == club.Id || friendships.AreFriends(caller.UserId, target.Id)
            || renown.IsKnownToAll(accounts.Get(caller.UserId));
        var obstacle = clubs.Obstacle(club, target);
        if (!mayInvite || obstacle is not (AddUserStatus.SUCCESS or AddUserStatus.FAIL_CLUB_FULL)
            || friendships.HasBlocked(caller.UserId, target.Id) || friendships.Shuns(target.Id, caller.UserId))
            return new() { Status = SendInviationStatus.FAIL_SENDER_NO_PERMISSION };
        if (clubs.InvitationOf(club.Id, target.Id) is not null) return new() { Status = SendInviationStatus.FAIL_TARGET_ALREADY_INVITED };
        var origins = db.All<string?>($"SELECT origin FROM club_invitations WHERE user = {target.Id}");
        if (!places.HaveRoomFor(caller.UserId, origins, Clubs.MostWaiting) || !knocks.TryAt(target.Id, caller.UserId, Knock.Club))
            return new() { Status = SendInviationStatus.FAIL_SENDER_NO_PERMISSION };
        bool isAnswer = obstacle == AddUserStatus.SUCCESS && clubs.RequestOf(target.Id) == club.Id
            && clubs.MemberOf(caller.UserId)!.Rank.HandlesRequests();
        if (isAnswer) membership.TryAdmit(club, target.Id);
        else Invite(club.Id, target.Id, caller.UserId);
        return new() { Status = SendInviationStatus.SUCCESS };
    }

    public AcceptInvitationByUserRes AcceptInvitationByUser(Session caller, AcceptInvitationByUserReq request) => new()
    {
        Status = clubs.Find(request.ClubId) is not { } club ? AddUserStatus.FAIL_CLUB_NO_LONGER_EXISTS
            : clubs.InvitationOf(club.Id, caller.UserId) is null ? AddUserStatus.FAIL_INVITE_DOESNT_EXIST
            : clubs.FoundBy(caller.UserId, club).Entry == MemberAquireMethod.Join || clubs.IsVouchedFor(club.Id, caller.UserId)
                ? membership.TryAdmit(club, caller.UserId)
            : AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD,
    };

    public DenyInvitationByUserRes DenyInvitationByUser(Session caller, DenyInvitationByUserReq request)
    {
        if (DropInvitation(request.ClubId, caller.UserId)) TellBoth(request.ClubId!, caller.UserId);
        return new DenyInvitationByUserRes();
    }

    public CancelInvitationByClubRes CancelInvitationByClub(Session caller, CancelInvitationByClubReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { } sender)
            return new() { Status = CancelInvitationByClubStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        if (!sender.Rank.HandlesRequests() && clubs.InvitationOf(sender.ClubId, request.UserId)?.InviterId != sender.UserId)
            return new() { Status = CancelInvitationByClubStatus.FAIL_SENDER_NO_PERMISSIONS };
        if (DropInvitation(sender.ClubId, request.UserId)) TellBoth(sender.ClubId, request.UserId!);
        return new() { Status = CancelInvitationByClubStatus.SUCCESS };
    }

    /// <summary>
    /// It ends the player's request to this club, and its invitation of him. A member is removed in the same step: between two he would be back.
    /// </summary>
    public AddToBlacklistRes AddToBlacklist(Session caller, AddToBlacklistReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { ClubId: var clubId } sender)
            return new() { Status = AddToBlacklistStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        var (userId, blocked) = (accounts.Get(request.UserId ?? "").Id, clubs.BlacklistOf(clubId));
        // The other half is the leader's: an officer who has filled the list can still be kept out himself.
        int most = sender.Rank == ClubMemberRank.Leader ? rules.MostBlocked : rules.MostBlocked / 2;
        var status = !sender.Rank.HandlesRequests() ? AddToBlacklistStatus.FAIL_SENDER_NO_PERMISSIONS
            : blocked.Contains(userId) ? AddToBlacklistStatus.FAIL_ALREADY_BLACKLISTED
            : blocked.Count >= most ? AddToBlacklistStatus.FAIL_MAX_LIST_CAPACITY_REACHED
            : AddToBlacklistStatus.SUCCESS;
        if (status != AddToBlacklistStatus.SUCCESS) return new() { Status = status };

        // First, so that the line that tells of his removal doesn't bear his name.
        db.Run($"INSERT INTO club_blacklist SELECT {clubId}, id, name FROM accounts WHERE id = {userId}");
        if (clubs.MemberOf(userId)?.ClubId == clubId
            && membership.KickMember(caller, new() { UserIdToKick = userId }).Status != RemoveClubMemberStatus.SUCCESS)
        {
            db.Run($"DELETE FROM club_blacklist WHERE club = {clubId} AND user = {userId}");
            return new() { Status = AddToBlacklistStatus.FAIL_TARGET_IS_MEMBER };
        }
        bool hadToDoWithIt = DropRequest(clubId, userId) | DropInvitation(clubId, userId);
        views.TellMembers(clubId);
        if (hadToDoWithIt) views.TellOutsider(userId);
        return new() { Status = status };
    }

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

    public GetSelfClubBlacklistRes GetSelfClubBlacklist(Session caller, GetSelfClubBlacklistReq request)
    {
        string club = ClubOf(caller, ClubRights.HoldsOffice);
        return new()
        {
            UserReps = db.All<(string Id, string Name)>($"SELECT user, name FROM club_blacklist WHERE club = {club} ORDER BY rowid")
                .ConvertAll(blocked => Renown.Veil(accounts.RepOf(blocked.Id), blocked.Name)),
        };
    }

    public GetSelfClubRequestsRes GetSelfClubRequests(Session caller, GetSelfClubRequestsReq request)
    {
        string club = ClubOf(caller, ClubRights.HandlesRequests);
        return new() { UserReps = renown.AskersFor(renown.CircleOf(caller.UserId), clubs.AskersOf(club)) };
    }

    /// <summary>False when he has asked often enough for now, or too many wait already, in all or of his place.</summary>
    private bool TryAsk(Club club, string userId)
    {
        if (clubs.IsVouchedFor(club.Id, userId) && membership.TryAdmit(club, userId) == AddUserStatus.SUCCESS) return true;
        string? earlier = clubs.RequestOf(userId);
        if (earlier == club.Id) return true;
        var origins = db.All<string?>($"SELECT origin FROM club_requests WHERE club = {club.Id}");
        if (!places.HaveRoomFor(userId, origins, Clubs.MostWaiting) || !knocks.TryAt(club.Id, userId, Knock.Club)) return false;
        db.Run($"INSERT OR REPLACE INTO club_requests VALUES ({userId}, {club.Id}, {places.OriginOf(userId)}, {accounts.Get(userId).Name})");
        if (earlier is not null)
        {
            chat.DropNotes(earlier, MessageType.REQUEST_TO_JOIN, userId);
            views.TellMembers(earlier);
        }
        TellBoth(club.Id, userId);
        if (clubs.LeaderOf(club.Id) is not { } leader || !friendships.Shuns(leader.Id, userId))
            chat.Note(club.Id, MessageType.REQUEST_TO_JOIN, userId, NameInChat(club.Id, userId));
        Asked?.Invoke(club.Id, userId);
        return true;
    }

    /// <summary>
    /// By which he has asked. But all members read it, and whoever has many accounts could write whole pages in their names; or a line with each that
    /// the leader turns down.
    /// </summary>
    private string? NameInChat(string clubId, string askerId)
    {
        string leader = clubs.LeaderOf(clubId)?.Id ?? "";
        bool isNamed = !friendships.Shuns(leader, askerId)
            && places.CountWith(askerId, clubs.RequestsTo(clubId)) <= Places.Household;
        return isNamed ? db.One<string>($"SELECT name FROM club_requests WHERE user = {askerId}") : Renown.AnyGuest;
    }

    /// <summary>An earlier invitation of this club may have been by one who has no say there any more.</summary>
    private void Invite(string clubId, string userId, string inviterId)
    {
        db.Run($"INSERT OR REPLACE INTO club_invitations VALUES ({clubId}, {userId}, {inviterId}, {places.OriginOf(inviterId)})");
        DropSurplusInvitations(clubId);
        TellBoth(clubId, userId);
        Invited?.Invoke(clubId, userId);
    }

    /// <summary>Of either by the other.</summary>
    private void DropInvitations(string one, string other)
    {
        var dropped = db.All<(string ClubId, string UserId)>($"""
            DELETE FROM club_invitations WHERE (user, inviter) IN (VALUES ({one}, {other}), ({other}, {one})) RETURNING club, user
            """);
        foreach (var (clubId, userId) in dropped) TellBoth(clubId, userId);
    }

    /// <summary>
    /// The oldest of whoever has invited most, or from where most are invited: new members wipe out nobody else's, however many they are, nor does
    /// one who comes from ever new places.
    /// </summary>
    private void DropSurplusInvitations(string clubId) => db.Run($"""
        WITH counted AS (
            SELECT rowid AS id, origin, row_number() OVER (PARTITION BY inviter ORDER BY rowid DESC) AS number
            FROM club_invitations WHERE club = {clubId})
        DELETE FROM club_invitations WHERE rowid IN (
            SELECT id FROM counted
            ORDER BY max(number, row_number() OVER (PARTITION BY origin ORDER BY number, id DESC)), id DESC LIMIT -1 OFFSET {Clubs.MostWaiting})
        """);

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

    private string ClubOf(Session caller, Func<ClubMemberRank, bool> mayLook) =>
        clubs.MemberOf(caller.UserId) is { } sender && mayLook(sender.Rank)
            ? sender.ClubId
            : throw new Refusal("This list is not for the player");
}
