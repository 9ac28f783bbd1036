/*
 * Keeps the friend requests that wait for an answer, one row for each asker and asked player, and
 * turns the client's calls into changes of requests, friendships and blocks. SendFriendRequest
 * adds a row. Withdraw ends one for the asker and tells the asked, while TurnDown ends one for the
 * asked and tells the asker; both stay silent if Delete finds no row. Start listens to
 * Friendships.Began, so a friendship that begins by another way, such as DEBUG_AddFriend, clears
 * the requests between the two as well.
 */
using DataMainServer.Auth;
using DataMainServer.Friends;
using DataMainServer.User;

namespace LocalServer;

/// <summary>How friendships begin and end: asking, answering, removing and blocking.</summary>
[StoredAs("FriendRequests")]
public sealed class FriendRequests(
    Database db, Friendships friendships, FriendNews news, FriendPushMessages pushes, Quotas quotas, Accounts accounts,
    Sessions sessions, Random luck) : Feature, IFriendsServiceHandler<Session>
{
    /// <summary>The most requests without an answer that one player can have sent, and the most that he can have received.</summary>
    private const int MostWaiting = 100;

    /// <summary>
    /// The primary key leads with the asker and allows one row per direction. AskersOf searches by
    /// the asked player alone, which is what the second index is for.
    /// </summary>
    public override string[] Schema =>
    [
        """
        CREATE TABLE friend_requests (
            asker TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, asked TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            PRIMARY KEY (asker, asked));
        CREATE INDEX friend_requests_by_asked ON friend_requests (asked);
        """,
        .. Obsolete.Steps(2),
    ];

    /// <summary>People come before residents, and of each the oldest request first.</summary>
    public List<string> AskersOf(string userId) => db.All<string>(
        $"SELECT asker FROM friend_requests JOIN accounts ON id = asker WHERE asked = {userId} ORDER BY is_resident, friend_requests.rowid");

    /// <summary>
    /// Oldest first, because a new row gets a higher rowid than those present. SendFriendRequest
    /// also counts this list against MostWaiting, so leaving somebody out here would loosen that
    /// limit.
    /// </summary>
    public List<string> AskedBy(string userId) =>
        db.All<string>($"SELECT asked FROM friend_requests WHERE asker = {userId} ORDER BY rowid");

    /// <summary>How the other stands to this player, who isn't told if the other has blocked him.</summary>
    public ProfileFrienshipState StateOf(string userId, string otherId) =>
        userId == otherId ? ProfileFrienshipState.SELF_PLAYER
        : friendships.AreFriends(userId, otherId) ? ProfileFrienshipState.ALREADY_FRIENDS
        : friendships.HasBlocked(userId, otherId) ? ProfileFrienshipState.BLOCKED
        : HasAsked(userId, otherId) ? ProfileFrienshipState.SENT_FRIEND_REQUEST_PENDING
        : HasAsked(otherId, userId) ? ProfileFrienshipState.RECEIVED_FRIEND_REQUEST
        : ProfileFrienshipState.NONE;

    /// <summary>When two become friends, in whatever way, their requests end.</summary>
    public override void Start() => friendships.Began += (one, other) =>
    {
        // A request can stand in either direction, so both are tried. Where no row is left,
        // Withdraw tells nobody.
        Withdraw(one, other);
        Withdraw(other, one);
    };

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.FriendsInfo = new FriendsInfo
    {
        Friends = news.ListFor(account.Id),
        FriendRequests = accounts.RepsOf(AskersOf(account.Id)),
        SentFriendRequests = accounts.RepsOf(AskedBy(account.Id)),
    };

    /// <summary>
    /// The foreign keys would delete the rows along with the account, but only Withdraw and
    /// TurnDown tell the other players. This has to run while the rows still exist, or nobody hears
    /// of it.
    /// </summary>
    public override void Forget(string userId)
    {
        AskedBy(userId).ForEach(asked => Withdraw(userId, asked));
        AskersOf(userId).ForEach(asker => TurnDown(asker, userId));
    }

    /// <summary>
    /// Answers true for a repeated request too, without a second row, push or use of the quota. If
    /// B has already asked A, a request from A to B makes them friends at once.
    /// </summary>
    public SendFriendRequestRes SendFriendRequest(Session caller, SendFriendRequestReq request)
    {
        string asker = caller.UserId;
        // An unknown player, the caller himself, a friend, a block on either side and a full list
        // of friends all get the same answer, so the caller can't tell from it that he is blocked.
        if (accounts.Find(request.TargetUserId) is not { Id: var asked } || !friendships.CanBegin(asker, asked))
            return new() { RequestAdded = false };

        if (HasAsked(asked, asker))
        {
            // The other's request isn't deleted here: Begin raises Began, and the handler in Start
            // withdraws it, which also tells the caller that it no longer waits.
            friendships.Begin(asked, asker);
            news.Introduce(asker, to: asked);
            news.Introduce(asked, to: asker);
            pushes.TellOfAnswer(asked, asker, isAccepted: true);
        }
        else if (!HasAsked(asker, asked))
        {
            // Checked before the quota is used, so a request refused here costs nothing. With 100
            // waiting on either side, the next one is refused.
            if (AskedBy(asker).Count >= MostWaiting || AskersOf(asked).Count >= MostWaiting) return new() { RequestAdded = false };
            quotas.Use(Limits.FriendRequests, asker);
            db.Run($"INSERT INTO friend_requests VALUES ({asker}, {asked})");
            sessions.Of(asked).PushFriendRequestReceived(new() { User = accounts.RepOf(asker) });
            pushes.TellOfRequest(asked, asker);
        }
        return new() { RequestAdded = true };
    }

    public AcceptFriendRequestRes AcceptFriendRequest(Session caller, AcceptFriendRequestReq request)
    {
        if (request.TargetUserId is not { } asker) return new() { BecameFriends = false };
        // CanBegin is asked again because things can change while a request waits; for instance,
        // either player may have reached 200 friends since.
        if (HasAsked(asker, caller.UserId) && friendships.CanBegin(asker, caller.UserId))
        {
            // The row must go before Begin. Otherwise the handler of Began would find it and tell
            // the caller that the request he is just accepting was cancelled.
            Delete(asker, caller.UserId);
            friendships.Begin(asker, caller.UserId);
            // Only the asker is introduced to his new friend, since the caller gets his in the
            // answer. SendFriendRequest introduces both, because its answer carries no friend.
            news.Introduce(caller.UserId, to: asker);
            pushes.TellOfAnswer(asker, caller.UserId, isAccepted: true);
        }
        // The client removes the request whatever the answer is, so it ends here, too, if one of them has no room for more friends.
        TurnDown(asker, caller.UserId);
        // Read from the friendship itself and not from the branch above, so accepting somebody who
        // is a friend already also answers true. After a success TurnDown has found no row and has
        // told nobody.
        return friendships.AreFriends(caller.UserId, asker)
            ? new() { BecameFriends = true, FriendRep = news.RepFor(caller.UserId, asker) }
            : new() { BecameFriends = false };
    }

    public RejectFriendRequestRes RejectFriendRequest(Session caller, RejectFriendRequestReq request)
    {
        // TurnDown tells the asker's session; the push message follows only if a request was
        // there, so rejecting twice sends one.
        if (request.TargetUserId is { } asker && TurnDown(asker, caller.UserId))
            pushes.TellOfAnswer(asker, caller.UserId, isAccepted: false);
        return new();
    }

    public CancelFriendRequestRes CancelFriendRequest(Session caller, CancelFriendRequestReq request)
    {
        Withdraw(caller.UserId, request.TargetUserId);
        return new();
    }

    /// <summary>
    /// True only if a friendship has really ended, so a second call for the same friend answers
    /// false.
    /// </summary>
    public RemoveFriendRes RemoveFriend(Session caller, RemoveFriendReq request) =>
        new() { RemovedFriend = request.TargetUserId is { } friend && friendships.End(caller.UserId, friend) };

    public BlockUserRes BlockUser(Session caller, BlockUserReq request)
    {
        if (accounts.Find(request.TargetUserId) is not { Id: var other } || other == caller.UserId)
            throw new Refusal("There is nobody to block");
        // Friendships.Block ends the friendship but knows nothing of requests, so those of both
        // directions are ended after it. Both pushes go to the other player, who hears that a
        // request is over but not that he is blocked.
        friendships.Block(caller.UserId, other);
        Withdraw(caller.UserId, other);
        TurnDown(other, caller.UserId);
        return new();
    }

    /// <summary>
    /// Brings back neither the friendship nor the requests that the block has ended. For somebody
    /// who isn't blocked it changes nothing.
    /// </summary>
    public BlockUserRes UnblockUser(Session caller, BlockUserReq request)
    {
        friendships.Unblock(caller.UserId, request.TargetUserId);
        return new();
    }

    public GetFriendsRes GetFriends(Session caller, GetFriendsReq request) => new() { Friends = news.ListFor(caller.UserId) };

    public GetFriendRequestsRes GetFriendRequests(Session caller, GetFriendRequestsReq request) =>
        new() { FriendRequests = accounts.RepsOf(AskersOf(caller.UserId)) };

    public GetSentFriendRequestsRes GetSentFriendRequests(Session caller, GetSentFriendRequestsReq request) =>
        new() { SentFriendRequests = accounts.RepsOf(AskedBy(caller.UserId)) };

    public GetBlockedUsersRes GetBlockedUsers(Session caller, GetBlockedUsersReq request) =>
        new() { BlockedUsers = accounts.RepsOf(friendships.BlockedBy(caller.UserId)) };

    /// <summary>Makes a friend of the player with this name or id, or else of any resident.</summary>
    public DEBUG_AddFriendRes DEBUG_AddFriend(Session caller, DEBUG_AddFriendReq request)
    {
        // A name goes before an id, and an empty name counts as none. NOCASE treats only the
        // letters A to Z as equal in both cases.
        var named = request switch
        {
            { FriendName: { Length: > 0 } name } => db.All<string>($"SELECT id FROM accounts WHERE name = {name} COLLATE NOCASE"),
            { TargetUserGuid: { } id } => db.All<string>($"SELECT id FROM accounts WHERE id = {id}"),
            _ => accounts.Residents().ConvertAll(resident => resident.Id),
        };
        // CanBegin drops the caller himself, his friends, anybody with a block between them and
        // those without room, so Begin below finds its conditions met.
        List<string> possible = [.. named.Except(request.AvoidThesesUserIds ?? []).Where(id => friendships.CanBegin(caller.UserId, id))];
        // A developer's client adds random friends until it is refused.
        if (possible.Count == 0) return request.TargetUserGuid is null ? throw new Refusal("Nobody is left to befriend") : new();

        string friend = luck.Pick(possible);
        // The chosen one stands first, in the place of an asker, because Began names last the
        // player who has agreed last, here the caller.
        friendships.Begin(friend, caller.UserId);
        news.Introduce(caller.UserId, to: friend);
        return new() { Friend = news.RepFor(caller.UserId, friend) };
    }

    /// <summary>
    /// Looks in one direction only; whoever needs both asks twice with the ids swapped.
    /// </summary>
    private bool HasAsked(string asker, string asked) => db.Any($"SELECT 1 FROM friend_requests WHERE asker = {asker} AND asked = {asked}");

    /// <summary>
    /// Tells nobody, which AcceptFriendRequest relies on. The result says whether there was a row.
    /// </summary>
    private bool Delete(string? asker, string? asked) =>
        db.Run($"DELETE FROM friend_requests WHERE asker = {asker} AND asked = {asked}") > 0;

    private void Withdraw(string asker, string? asked)
    {
        // Also protects the uses of asked below: the column is NOT NULL, so a null id matches no
        // row and the method ends here.
        if (!Delete(asker, asked)) return;
        sessions.Of(asked!).PushFriendRequestCancelled(new() { User = accounts.RepOf(asker) });
        pushes.TakeBackRequest(asked!, asker);
    }

    /// <summary>Ends a request and tells the one who has asked; false if there was none.</summary>
    private bool TurnDown(string asker, string asked)
    {
        if (!Delete(asker, asked)) return false;
        sessions.Of(asker).PushFriendRequestRejected(new() { User = accounts.RepOf(asked) });
        return true;
    }
}
