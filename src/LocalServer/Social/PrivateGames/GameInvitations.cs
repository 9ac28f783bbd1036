using DataMainServer.FriendsGame;
using static DataMainServer.FriendsGame.InviteFriendResult;

namespace LocalServer;

/// <param name="IsAccepted">The guest has agreed to play once his present game is over.</param>
public sealed record GameInvitation(string Host, string Guest, string RoomId, bool IsAccepted);

/// <summary>
/// Invitations of friends to a game. A player takes part in one at most, and only while he is online. The answers have no status, so whatever
/// ends an invitation reaches the host as a decline and the guest as a cancel.
/// </summary>
[StoredAs("GameInvitations")]
public sealed class GameInvitations(
    Database db, PrivateTables privateTables, Friendships friendships, FriendNews friendNews, Quotas quotas, Accounts accounts,
    Sessions sessions, ServerClock clock)
    : Feature, IFriendsGameServiceHandler<Session>
{
    /// <summary>After this time another friend's invitation may take the place of one that wasn't answered.</summary>
    private static readonly TimeSpan TimeToAnswer = TimeSpan.FromMinutes(1);

    /// <summary>When each host has sent his invitation.</summary>
    private readonly Dictionary<string, DateTime> openSince = [];

    public override string[] Schema =>
    [
        """
        CREATE TABLE game_invitations (
            host TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, guest TEXT NOT NULL UNIQUE REFERENCES accounts ON DELETE CASCADE,
            room TEXT NOT NULL, accepted INTEGER NOT NULL);
        """,
    ];

    /// <summary>The invitation in which this player takes part, as its host or its guest.</summary>
    public GameInvitation? Of(string userId) => db.One<GameInvitation>($"SELECT * FROM game_invitations WHERE {userId} IN (host, guest)");

    /// <summary>All hosts and guests.</summary>
    public List<string> Everybody() => db.All<string>($"SELECT host FROM game_invitations UNION ALL SELECT guest FROM game_invitations");

    public override void Start()
    {
        db.Run($"DELETE FROM game_invitations");
        friendships.Ended += (one, other) =>
        {
            if (Of(one) is { } open && open == Of(other)) CallOff(open);
        };
    }

    public override void SignedOut(Session session, string userId)
    {
        if (Of(userId) is { } open) CallOff(open, except: userId);
    }

    public InviteFriendRes InviteFriend(Session caller, InviteFriendReq request)
    {
        var room = privateTables.RoomOf(request.BetRoomId);
        if (request.FriendUserId is not { } guest || !friendships.AreFriends(caller.UserId, guest))
            return new() { Result = FAIL_NOT_FRIENDS };
        if (!friendNews.IsHere(guest)) return new() { Result = FAIL_NOT_ONLINE };
        var (own, theirs) = (Of(caller.UserId), Of(guest));
        if (own is not null && (own.Host == caller.UserId || own.IsAccepted || own == theirs)) return new() { Result = FAIL_EXISTING_INVITE_SELF };
        if (theirs is not null && !IsIdle(theirs, guest)) return new() { Result = FAIL_EXISTING_INVITE_FRIEND };
        quotas.Use(Limits.Challenges, caller.UserId);

        // Whoever invites somebody himself declines the invitation that waits for him.
        foreach (var open in new[] { own, theirs }.OfType<GameInvitation>().Distinct()) CallOff(open);
        db.Run($"INSERT INTO game_invitations VALUES ({caller.UserId}, {guest}, {room.Id}, {false})");
        openSince[caller.UserId] = clock.Now;
        sessions.Of(guest).PushInvitationReceived(new() { SenderUser = accounts.RepOf(caller.UserId), BetRoomId = room.Id });
        return new() { Result = SENT_ONLINE_INVITE };
    }

    public CancelInvitationRes CancelInvitation(Session caller, CancelInvitationReq request)
    {
        if (Of(caller.UserId) is not { } open) privateTables.CallOff(caller.UserId);
        else if (open.Host == caller.UserId) CallOff(open, except: caller.UserId);
        return new();
    }

    public DeclareIntentRes DeclareIntent(Session caller, DeclareIntentReq request)
    {
        if (!Enum.IsDefined(request.Intent)) throw new Refusal("This is no answer");
        if (Of(caller.UserId) is not { } open || open.Guest != caller.UserId)
        {
            // The invitation was cancelled while his answer was on its way.
            if (request.Intent != InviteResponseIntent.DECLINE) caller.PushInvitationCancelled(new());
        }
        else if ((request.SenderUserId ?? open.Host, request.BetRoomId ?? open.RoomId) != (open.Host, open.RoomId))
        {
            // He has answered an invitation that another one has replaced meanwhile. That one still waits for his answer.
        }
        else if (request.Intent == InviteResponseIntent.DECLINE)
        {
            CallOff(open, except: caller.UserId);
        }
        else if (request.Intent == InviteResponseIntent.ACCEPT)
        {
            if (open.IsAccepted) return new();
            db.Run($"UPDATE game_invitations SET accepted = {true} WHERE host = {open.Host}");
            sessions.Of(open.Host).PushIntentReceived(new() { Intent = InviteResponseIntent.ACCEPT });
        }
        else
        {
            Begin(open);
        }
        return new();
    }

    private bool IsIdle(GameInvitation open, string guest) =>
        open.Guest == guest && !open.IsAccepted && clock.Now - openSince.GetValueOrDefault(open.Host) >= TimeToAnswer;

    private void Begin(GameInvitation open)
    {
        if (privateTables.TryOpen(open.RoomId, open.Host, open.Guest) is not var (hostSeat, guestSeat))
        {
            CallOff(open);
            return;
        }
        Delete(open);
        var host = sessions.Of(open.Host);
        host.PushIntentReceived(new() { Intent = InviteResponseIntent.READY });
        host.PushGameStart(new GameStartEvt { OpponentUserRep = accounts.RepOf(open.Guest), GameStartData = hostSeat });
        sessions.Of(open.Guest).PushGameStart(new GameStartEvt { OpponentUserRep = accounts.RepOf(open.Host), GameStartData = guestSeat });
    }

    /// <param name="except">The player who has ended it himself, and needn't be told.</param>
    private void CallOff(GameInvitation open, string? except = null)
    {
        Delete(open);
        if (open.Host != except) sessions.Of(open.Host).PushIntentReceived(new() { Intent = InviteResponseIntent.DECLINE });
        if (open.Guest != except) sessions.Of(open.Guest).PushInvitationCancelled(new() { SenderUser = accounts.RepOf(open.Host) });
    }

    private void Delete(GameInvitation open)
    {
        db.Run($"DELETE FROM game_invitations WHERE host = {open.Host}");
        openSince.Remove(open.Host);
    }
}
