/*
 * Handles the requests, invitations and blacklist of clubs, kept in three tables that it writes
 * directly and reads through Clubs. A player has at most one request, while invitations are stored
 * by club and player with the inviter. Where a request or invitation allows it, ClubMembership
 * admits the player; otherwise TryAsk or Invite stores the wish, tells both sides and raises an
 * event. The Drop helpers for a single request or invitation only delete and report whether there
 * was one, so their callers must tell those concerned.
 */
using DataMainServer;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>Ways into a club, and its blacklist: players ask for admission, and members invite them.</summary>
public sealed class ClubDoors(
    Database db, Clubs clubs, ClubRules rules, ClubMembership membership, ClubViews views, ClubChatLog chat, Accounts accounts,
    Friendships friendships, PlayerViews playerViews, Quotas quotas) : Feature, IClubServiceHandler<Session>
{
    /// <summary>A player has asked a club, or was invited, and isn't a member yet. The arguments are the ids of both.</summary>
    public event Action<string, string>? Asked, Invited;

    /// <summary>
    /// When a friendship ends or one player blocks another, invitations between the two end as
    /// well. Start must have run for this to happen.
    /// </summary>
    public override void Start()
    {
        friendships.Ended += DropInvitations;
        friendships.Blocked += (userId, blockedId) =>
        {
            DropInvitations(userId, blockedId);
            // Only a leader's block reaches further: the blocked player's request to the club, and
            // its invitation to him, end whoever sent it.
            if (clubs.MemberOf(userId) is not { Rank: ClubMemberRank.Leader, ClubId: var led }) return;
            // A single | runs both deletions; with || the invitation would stay whenever a request
            // was found.
            if (DropRequest(led, blockedId) | DropInvitation(led, blockedId)) TellBoth(led, blockedId);
        };
    }

    /// <summary>Asks a club for admission. An earlier request, to another club, ends. A full club can be asked, and can accept once it has room.</summary>
    public RequestInvitationRes RequestInvitation(Session caller, RequestInvitationReq request)
    {
        var club = clubs.Find(request.InvitationRequest?.ClubId);
        // The missing club is tested first, so the later cases can use it. Obstacles without a
        // case of their own, such as a full club, come out as SUCCESS and let the request go on.
        var status = club is null ? RequestInviationStatus.FAIL_CLUB_DOES_NOT_EXISTS
            : clubs.MemberOf(caller.UserId)?.ClubId == club.Id ? RequestInviationStatus.FAIL_SENDER_ALREADY_IN_CLUB
            : club.Entry != MemberAquireMethod.RequestInvitation ? RequestInviationStatus.FAIL_CLUB_DOESNT_ACCEPT_INVITATION_REQUESTS
            : clubs.Obstacle(club, accounts.Get(caller.UserId)) switch
            {
                AddUserStatus.FAIL_TARGET_BLACKLISTED => RequestInviationStatus.FAIL_SENDER_BLACKLISTED,
                AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS => RequestInviationStatus.FAIL_SENDER_DOESNT_MEET_REQUIREMENTS,
                _ => RequestInviationStatus.SUCCESS,
            };
        // SUCCESS rules out a null club. TryAsk runs only now, since it can store the request or
        // admit the player.
        if (status == RequestInviationStatus.SUCCESS && !TryAsk(club!, caller.UserId))
            status = RequestInviationStatus.FAIL_SENDER_HAS_MAX_INVITATIONS;
        return new() { RequestInviationStatus = status };
    }

    /// <summary>Admits a player who has asked. If he is a member elsewhere by now, he is invited instead, and changes clubs himself.</summary>
    public AcceptInvitationRequestRes AcceptInvitationRequest(Session caller, AcceptInvitationRequestReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { } sender) return new() { Status = AddUserStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        if (!sender.Rank.HandlesRequests()) return new() { Status = AddUserStatus.FAIL_SENDER_NO_PERMISSIONS };
        bool isMember = clubs.MemberOf(request.UserId) is not null;
        // Only a request to the sender's own club counts. Passing this test also shows that the
        // user id isn't null, as a request was found for it.
        if (clubs.RequestOf(request.UserId) != sender.ClubId)
            return new() { Status = isMember ? AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB : AddUserStatus.FAIL_INVITE_DOESNT_EXIST };

        var (club, userId) = (clubs.Get(sender.ClubId), request.UserId!);
        if (!isMember) return new() { Status = membership.TryAdmit(club, userId) };
        // The pattern matches any result but SUCCESS and names it. A full club stops here too,
        // although SendInvitationToUser lets it invite.
        if (clubs.Obstacle(club, accounts.Get(userId)) is not AddUserStatus.SUCCESS and var obstacle) return new() { Status = obstacle };
        // Nobody is told yet, because Invite tells both sides once the request is gone and the
        // invitation stored.
        DropRequest(club.Id, userId);
        Invite(club.Id, userId, caller.UserId);
        // The sender learns that the player wasn't admitted, even though an invitation has gone
        // out.
        return new() { Status = AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB };
    }

    public DenyInvitationRequestRes DenyInvitationRequest(Session caller, DenyInvitationRequestReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { } sender)
            return new() { Status = DenyInvitationStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        if (!sender.Rank.HandlesRequests()) return new() { Status = DenyInvitationStatus.FAIL_SENDER_NO_PERMISSIONS };
        if (clubs.RequestOf(request.UserId) != sender.ClubId) return new() { Status = DenyInvitationStatus.FAIL_INVITE_DOESNT_EXIST };
        DropRequest(sender.ClubId, request.UserId);
        // Members are told before the note is added, as ClubChatLog.Note demands.
        TellBoth(sender.ClubId, request.UserId!);
        chat.Note(sender.ClubId, MessageType.USER_REQUEST_REJECTED, request.UserId!);
        return new() { Status = DenyInvitationStatus.SUCCESS };
    }

    /// <summary>Invites a player. A full club may do so, too: he can join once it has room.</summary>
    public SendInvitationToUserRes SendInvitationToUser(Session caller, SendInvitationToUserReq request)
    {
        if (clubs.Of(caller.UserId) is not { } club) return new() { Status = SendInviationStatus.FAIL_SENDER_NOT_IN_CLUB };
        var target = accounts.Get(request.TargetUserId ?? "");
        if (clubs.MemberOf(target.Id) is not null) return new() { Status = SendInviationStatus.FAIL_TARGET_ALREADY_HAS_CLUB };
        var obstacle = clubs.Obstacle(club, target);
        // A full club may go on. Other obstacles, and a block between the two in either direction,
        // share one status, so the sender isn't told which it was.
        if (obstacle is not (AddUserStatus.SUCCESS or AddUserStatus.FAIL_CLUB_FULL) || friendships.IsBlockBetween(caller.UserId, target.Id))
            return new() { Status = SendInviationStatus.FAIL_SENDER_NO_PERMISSION };
        // An open invitation by this club is not renewed, whichever member sent it, and it uses
        // none of the quota.
        if (clubs.InvitationOf(club.Id, target.Id) is not null) return new() { Status = SendInviationStatus.FAIL_TARGET_ALREADY_INVITED };
        quotas.Use(Limits.ClubRequests, caller.UserId);
        // If the player has already asked this club and the sender may handle requests, the
        // invitation answers the request and admits him at once. With a full club, or a sender of
        // lower rank, it is stored as an ordinary invitation.
        bool isAnswer = obstacle == AddUserStatus.SUCCESS && clubs.RequestOf(target.Id) == club.Id
            && clubs.MemberOf(caller.UserId)!.Rank.HandlesRequests();
        if (isAnswer) membership.TryAdmit(club, target.Id);
        else Invite(club.Id, target.Id, caller.UserId);
        return new() { Status = SendInviationStatus.SUCCESS };
    }

    /// <summary>
    /// An invitation alone opens only a club of the Join kind. For other clubs it must also be
    /// vouched for, or the player is told that this way in is not the right one.
    /// </summary>
    public AcceptInvitationByUserRes AcceptInvitationByUser(Session caller, AcceptInvitationByUserReq request) => new()
    {
        Status = clubs.Find(request.ClubId) is not { } club ? AddUserStatus.FAIL_CLUB_NO_LONGER_EXISTS
            : clubs.InvitationOf(club.Id, caller.UserId) is null ? AddUserStatus.FAIL_INVITE_DOESNT_EXIST
            : club.Entry == MemberAquireMethod.Join || clubs.IsVouchedFor(club.Id, caller.UserId) ? membership.TryAdmit(club, caller.UserId)
            : AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD,
    };

    public DenyInvitationByUserRes DenyInvitationByUser(Session caller, DenyInvitationByUserReq request)
    {
        // Nobody is told when there was nothing to drop. A null club id matches no row, so it
        // isn't null once a row was deleted.
        if (DropInvitation(request.ClubId, caller.UserId)) TellBoth(request.ClubId!, caller.UserId);
        return new DenyInvitationByUserRes();
    }

    public CancelInvitationByClubRes CancelInvitationByClub(Session caller, CancelInvitationByClubReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { } sender)
            return new() { Status = CancelInvitationByClubStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        // Whoever can't handle requests may still withdraw an invitation of his own. If there is
        // none, the inviter is null and differs from the sender, so he gets no permission, whereas
        // a member who handles requests gets SUCCESS.
        if (!sender.Rank.HandlesRequests() && clubs.InvitationOf(sender.ClubId, request.UserId)?.InviterId != sender.UserId)
            return new() { Status = CancelInvitationByClubStatus.FAIL_SENDER_NO_PERMISSIONS };
        if (DropInvitation(sender.ClubId, request.UserId)) TellBoth(sender.ClubId, request.UserId!);
        return new() { Status = CancelInvitationByClubStatus.SUCCESS };
    }

    /// <summary>Keeps a player out of the club. His request and invitation end; a member is removed first.</summary>
    public AddToBlacklistRes AddToBlacklist(Session caller, AddToBlacklistReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { ClubId: var clubId } sender)
            return new() { Status = AddToBlacklistStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        var (userId, blocked) = (accounts.Get(request.UserId ?? "").Id, clubs.BlacklistOf(clubId));
        // The list is full at MostBlocked: with a limit of 50, a club with 49 entries can add one
        // more, and one with 50 can't.
        var status = !sender.Rank.HandlesRequests() ? AddToBlacklistStatus.FAIL_SENDER_NO_PERMISSIONS
            : blocked.Contains(userId) ? AddToBlacklistStatus.FAIL_ALREADY_BLACKLISTED
            : blocked.Count >= rules.MostBlocked ? AddToBlacklistStatus.FAIL_MAX_LIST_CAPACITY_REACHED
            : AddToBlacklistStatus.SUCCESS;
        if (status != AddToBlacklistStatus.SUCCESS) return new() { Status = status };

        // The removal goes through KickMember in the caller's name, so its own tests apply. If it
        // fails, the list stays as it was and the player remains a member.
        if (clubs.MemberOf(userId)?.ClubId == clubId
            && membership.KickMember(caller, new() { UserIdToKick = userId }).Status != RemoveClubMemberStatus.SUCCESS)
            return new() { Status = AddToBlacklistStatus.FAIL_TARGET_IS_MEMBER };
        // A plain INSERT is enough, since the player was found not to be on the list.
        db.Run($"INSERT INTO club_blacklist VALUES ({clubId}, {userId})");
        // Again a single |, so that both deletions run.
        bool hasWaited = DropRequest(clubId, userId) | DropInvitation(clubId, userId);
        views.TellMembers(clubId);
        // The player hears of it here only if a request or invitation of his has ended.
        if (hasWaited) views.TellOutsider(userId);
        return new() { Status = status };
    }

    public RemoveFromBlacklistRes RemoveFromBlacklist(Session caller, RemoveFromBlacklistReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { } sender)
            return new() { Status = RemoveFromBlacklistStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        // Taking a player off the list asks for HoldsOffice, as looking at it does, while adding
        // one asks for HandlesRequests.
        if (!sender.Rank.HoldsOffice()) return new() { Status = RemoveFromBlacklistStatus.FAIL_SENDER_NO_PERMISSIONS };
        // The number of deleted rows tells whether the player was listed, so no separate look is
        // needed.
        if (db.Run($"DELETE FROM club_blacklist WHERE club = {sender.ClubId} AND user = {request.UserId}") == 0)
            return new() { Status = RemoveFromBlacklistStatus.FAIL_NOT_BLACKLISTED };
        views.TellMembers(sender.ClubId);
        return new() { Status = RemoveFromBlacklistStatus.SUCCESS };
    }

    /// <summary>
    /// The list is fetched by club id only after the caller's rank has passed the test.
    /// </summary>
    public GetSelfClubBlacklistRes GetSelfClubBlacklist(Session caller, GetSelfClubBlacklistReq request) =>
        new() { UserReps = ListFor(caller, ClubRights.HoldsOffice, clubs.BlacklistOf) };

    public GetSelfClubRequestsRes GetSelfClubRequests(Session caller, GetSelfClubRequestsReq request) =>
        new() { UserReps = playerViews.For(caller.UserId, ListFor(caller, ClubRights.HandlesRequests, clubs.RequestsTo)) };

    /// <summary>Stores a request and tells the club; false if too many wait there already. An invitation can admit the player at once.</summary>
    private bool TryAsk(Club club, string userId)
    {
        // If an invitation is vouched for but the admission fails, for instance because the club
        // is full, the code goes on and stores a request.
        if (clubs.IsVouchedFor(club.Id, userId) && membership.TryAdmit(club, userId) == AddUserStatus.SUCCESS) return true;
        string? earlier = clubs.RequestOf(userId);
        // Asking the same club again counts as success, without using the quota or adding a second
        // note.
        if (earlier == club.Id) return true;
        // Tested before anything is written, so a player turned away here keeps his earlier
        // request.
        if (clubs.RequestsTo(club.Id).Count >= Clubs.MostWaiting) return false;
        quotas.Use(Limits.ClubRequests, userId);
        // The new row takes the place of the player's earlier request, which is why that club's id
        // was read above.
        db.Run($"INSERT OR REPLACE INTO club_requests VALUES ({userId}, {club.Id})");
        // The replacement doesn't pass through DropRequest, so the earlier club's note is deleted
        // and its members are told here.
        if (earlier is not null)
        {
            chat.DropNotes(earlier, MessageType.REQUEST_TO_JOIN, userId);
            views.TellMembers(earlier);
        }
        // The members must know of the request before the chat gets its note; the event comes
        // last, when all is stored.
        TellBoth(club.Id, userId);
        chat.Note(club.Id, MessageType.REQUEST_TO_JOIN, userId);
        Asked?.Invoke(club.Id, userId);
        return true;
    }

    /// <summary>Stores an invitation in the place of an earlier one by this club. If a club or a player has too many, the oldest end.</summary>
    private void Invite(string clubId, string userId, string inviterId)
    {
        // Replacing a row deletes it and inserts a new one, so a renewed invitation gets a new
        // rowid and counts as the newest.
        db.Run($"INSERT OR REPLACE INTO club_invitations VALUES ({clubId}, {userId}, {inviterId})");
        // Skips the newest MostWaiting rows and deletes the rest. SQLite takes an OFFSET only with
        // a LIMIT, and -1 means none. With a limit of 50, the 51st invitation ends the oldest.
        db.Run($"""
            DELETE FROM club_invitations WHERE rowid IN (
                SELECT rowid FROM club_invitations WHERE club = {clubId} ORDER BY rowid DESC LIMIT -1 OFFSET {Clubs.MostWaiting})
            """);
        // The same limit again, now over the invitations that the player has from different clubs.
        db.Run($"""
            DELETE FROM club_invitations WHERE rowid IN (
                SELECT rowid FROM club_invitations WHERE user = {userId} ORDER BY rowid DESC LIMIT -1 OFFSET {Clubs.MostWaiting})
            """);
        TellBoth(clubId, userId);
        Invited?.Invoke(clubId, userId);
    }

    /// <summary>Ends the invitations by which one of two players has invited the other.</summary>
    private void DropInvitations(string one, string other)
    {
        // Matches either player as the inviter of the other, in any club. RETURNING names the rows
        // deleted, so that just those clubs and players are told.
        var dropped = db.All<(string ClubId, string UserId)>($"""
            DELETE FROM club_invitations WHERE (user, inviter) IN (VALUES ({one}, {other}), ({other}, {one})) RETURNING club, user
            """);
        foreach (var (clubId, userId) in dropped) TellBoth(clubId, userId);
    }

    /// <summary>
    /// Deletes the request together with its note in the chat. It returns false, and leaves the
    /// chat alone, if the player had no request to this club.
    /// </summary>
    private bool DropRequest(string clubId, string? userId)
    {
        if (db.Run($"DELETE FROM club_requests WHERE club = {clubId} AND user = {userId}") == 0) return false;
        chat.DropNotes(clubId, MessageType.REQUEST_TO_JOIN, userId!);
        return true;
    }

    private bool DropInvitation(string? clubId, string? userId) =>
        db.Run($"DELETE FROM club_invitations WHERE club = {clubId} AND user = {userId}") > 0;

    /// <summary>
    /// Call this after the change is stored.
    /// </summary>
    private void TellBoth(string clubId, string userId)
    {
        views.TellMembers(clubId);
        views.TellOutsider(userId);
    }

    /// <summary>
    /// Throws a Refusal both for a caller without a club and for one whose rank doesn't pass
    /// mayLook.
    /// </summary>
    private List<UserRep> ListFor(Session caller, Func<ClubMemberRank, bool> mayLook, Func<string, List<string>> listOf) =>
        clubs.MemberOf(caller.UserId) is { } sender && mayLook(sender.Rank)
            ? accounts.RepsOf(listOf(sender.ClubId))
            : throw new Refusal("This list is not for the player");
}
