using DataMainServer.FriendsGame;
using static DataMainServer.FriendsGame.InviteFriendResult;

namespace LocalServer;

/// <param name="IsAccepted">For after the game that the guest is in.</param>
public sealed record GameInvitation(string Host, string Guest, string RoomId, bool IsAccepted);

/// <summary>
/// A friend's challenge. Everybody takes part in one at most, and only while he is here. The answers have no status, so whatever
/// ends an invitation reaches the host as a decline and the guest as a cancel.
/// </summary>
[StoredAs("GameInvitations")]
public sealed class GameInvitations(
    Database db, PrivateTables privateTables, Friendships friendships, FriendNews friendNews, Knocks knocks, Accounts accounts,
    Sessions sessions, ServerClock clock)
    : Feature, IFriendsGameServiceHandler<Session>
{
    /// <summary>Who hasn't answered by then may not even have seen it.</summary>
    private static readonly TimeSpan TimeToAnswer = TimeSpan.FromMinutes(1);

    /// <summary>As long as a game with a resident may last.</summary>
    private static readonly TimeSpan Turn = TimeSpan.FromMinutes(10);

    /// <summary>By the host.</summary>
    private readonly Dictionary<string, DateTime> openSince = [];

    /// <summary>What each place has asked of a resident's time.</summary>
    private readonly Burdens<(string Resident, string? Place)> turns = new(clock, db);

    public override string[] Schema =>
    [
        """
        CREATE TABLE game_invitations (
            host TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, guest TEXT NOT NULL UNIQUE REFERENCES accounts ON DELETE CASCADE,
            room TEXT NOT NULL, accepted INTEGER NOT NULL);
        """,
    ];

    /// <summary>As its host or its guest.</summary>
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
        if (Of(userId) is not { } open) return;
        if (open.Host == userId) knocks.TakeBack(open.Guest, open.Host, Knock.Challenge);
        CallOff(open, except: userId);
    }

    public InviteFriendRes InviteFriend(Session caller, InviteFriendReq request)
    {
        var room = privateTables.RoomOf(request.BetRoomId);
        if (request.FriendUserId is not { } guest || !friendships.AreFriends(caller.UserId, guest))
            return new() { Result = FAIL_NOT_FRIENDS };
        if (!friendNews.IsHere(guest)) return new() { Result = FAIL_NOT_ONLINE };
        var (own, theirs) = (Of(caller.UserId), Of(guest));
        if (own is not null && (own.Host == caller.UserId || own.IsAccepted || own == theirs)) return new() { Result = FAIL_EXISTING_INVITE_SELF };
        if ((theirs is not null && !GivesWay(theirs, guest, caller.UserId)) || !knocks.TryAt(guest, caller.UserId, Knock.Challenge))
            return new() { Result = FAIL_EXISTING_INVITE_FRIEND };

        // Two who let theirs wait in turn would else leave nobody else a moment to ask.
        if (theirs is { IsAccepted: false }) knocks.TakeBack(guest, theirs.Host, Knock.Challenge);

        // Whoever challenges somebody himself declines what waits for him, seen or not.
        foreach (var open in new[] { own, theirs }.OfType<GameInvitation>().Distinct()) CallOff(open);
        db.Run($"INSERT INTO game_invitations VALUES ({caller.UserId}, {guest}, {room.Id}, {false})");
        openSince[caller.UserId] = clock.Now;
        if (accounts.Get(guest).IsResident)
        {
            turns.Add((guest, caller.Place), Turn);
            if (theirs is not null) turns.Add((guest, sessions.PlaceOf(theirs.Host)), -Turn);
        }
        sessions.Of(guest).PushInvitationReceived(new() { SenderUser = accounts.RepOf(caller.UserId), BetRoomId = room.Id });
        return new() { Result = SENT_ONLINE_INVITE };
    }

    public CancelInvitationRes CancelInvitation(Session caller, CancelInvitationReq request)
    {
        if (Of(caller.UserId) is not { } open) privateTables.CallOff(caller.UserId);
        else if (open.Host == caller.UserId)
        {
            knocks.TakeBack(open.Guest, open.Host, Knock.Challenge);
            CallOff(open, except: caller.UserId);
        }
        return new();
    }

    public DeclareIntentRes DeclareIntent(Session caller, DeclareIntentReq request)
    {
        if (!Enum.IsDefined(request.Intent)) throw new Refusal("This is no answer");
        if (Of(caller.UserId) is not { } open || open.Guest != caller.UserId)
        {
            // His answer has crossed the cancel, and he must not go on waiting.
            if (request.Intent != InviteResponseIntent.DECLINE) caller.PushInvitationCancelled(new());
        }
        else if ((request.SenderUserId ?? open.Host, request.BetRoomId ?? open.RoomId) != (open.Host, open.RoomId))
        {
            // He has answered one that was called off meanwhile, and never saw the stake of this one.
        }
        else if (request.Intent == InviteResponseIntent.DECLINE)
        {
            knocks.Refuse(open.Guest, open.Host, Knock.Challenge);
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

    /// <summary>
    /// Some friends could take turns, or one just go on waiting, and nobody else would ever get through. Residents say yes to everybody, so there the
    /// next game is for whoever comes from where they have been asked less of late.
    /// </summary>
    private bool GivesWay(GameInvitation open, string guest, string newcomer) =>
        open.Guest == guest && (open.IsAccepted
            ? TurnsOf(open.Host, guest) - Turn > TurnsOf(newcomer, guest)
            : clock.Now - openSince.GetValueOrDefault(open.Host) >= TimeToAnswer || knocks.GivesWay(guest, open.Host, newcomer, Knock.Challenge));

    private TimeSpan TurnsOf(string host, string resident) => turns.Of((resident, sessions.PlaceOf(host)));

    private void Begin(GameInvitation open)
    {
        if (privateTables.TryOpen(open.RoomId, open.Host, open.Guest) is not var (hostSeat, guestSeat))
        {
            CallOff(open);
            return;
        }
        Delete(open);
        knocks.Forgive(open.Guest, open.Host, Knock.Challenge);
        var host = sessions.Of(open.Host);
        host.PushIntentReceived(new() { Intent = InviteResponseIntent.READY });
        host.PushGameStart(new GameStartEvt { OpponentUserRep = accounts.RepOf(open.Guest), GameStartData = hostSeat });
        sessions.Of(open.Guest).PushGameStart(new GameStartEvt { OpponentUserRep = accounts.RepOf(open.Host), GameStartData = guestSeat });
    }

    /// <param name="except">He has done it himself.</param>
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
