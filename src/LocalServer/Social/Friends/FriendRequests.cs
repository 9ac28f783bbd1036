using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.Friends;
using DataMainServer.User;

namespace LocalServer;

/// <summary>How friendships begin and end: asking, answering, removing and blocking.</summary>
[StoredAs("FriendRequests")]
public sealed class FriendRequests(
    Database db, Friendships friendships, FriendNews news, FriendPushMessages pushes, Knocks knocks, Places places,
    Renown renown, Accounts accounts, Sessions sessions, Random luck) : Feature, IFriendsServiceHandler<Session>
{
    /// <summary>Of one, and to one.</summary>
    private const int MostWaiting = 100;

    public override string[] Schema =>
    [
        """
        CREATE TABLE friend_requests (
            asker TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, asked TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            PRIMARY KEY (asker, asked));
        CREATE INDEX friend_requests_by_asked ON friend_requests (asked);
        """,
        "ALTER TABLE friend_requests ADD COLUMN origin TEXT",
        "ALTER TABLE friend_requests ADD COLUMN name TEXT",
    ];

    /// <summary>The oldest first.</summary>
    public List<string> AskersOf(string userId, int most = int.MaxValue) =>
        db.All<string>($"SELECT asker FROM friend_requests WHERE asked = {userId} ORDER BY rowid LIMIT {most}");

    public List<string> AskedBy(string userId, int most = int.MaxValue) =>
        db.All<string>($"SELECT asked FROM friend_requests WHERE asker = {userId} ORDER BY rowid LIMIT {most}");

    /// <summary>How the other stands to this player. That he has blocked this one is not told.</summary>
    public ProfileFrienshipState StateOf(string userId, string otherId) =>
        userId == otherId ? ProfileFrienshipState.SELF_PLAYER
        : friendships.AreFriends(userId, otherId) ? ProfileFrienshipState.ALREADY_FRIENDS
        : friendships.HasBlocked(userId, otherId) ? ProfileFrienshipState.BLOCKED
        : HasAsked(userId, otherId) ? ProfileFrienshipState.SENT_FRIEND_REQUEST_PENDING
        : HasAsked(otherId, userId) ? ProfileFrienshipState.RECEIVED_FRIEND_REQUEST
        : ProfileFrienshipState.NONE;

    /// <summary>However two become friends, neither is still asking.</summary>
    public override void Start() => friendships.Began += (one, other) =>
    {
        Withdraw(one, other);
        Withdraw(other, one);
        knocks.Forgive(one, other, Knock.Friendship);
        knocks.Forgive(other, one, Knock.Friendship);
    };

    /// <summary>The game shows new requests at its start. Those of players whom he shuns he finds when he opens the list.</summary>
    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        var reader = renown.CircleOf(account.Id);
        snapshot.FriendsInfo = new FriendsInfo
        {
            Friends = news.ListFor(account.Id),
            FriendRequests = AskersFor(reader).FindAll(asker => !reader.IsKeptAway(asker.UserId!)),
            SentFriendRequests = accounts.RepsOf(AskedBy(account.Id, MostWaiting)),
        };
    }

    public override void Forget(string userId)
    {
        AskedBy(userId).ForEach(asked => Withdraw(userId, asked));
        AskersOf(userId).ForEach(asker => TurnDown(asker, userId));
    }

    /// <summary>Two who ask each other are friends. False when he can't ask, or has asked too often.</summary>
    public bool TryAsk(string asker, string asked)
    {
        if (!friendships.CanBegin(asker, asked)) return false;
        if (HasAsked(asked, asker))
        {
            if (!friendships.Begin(asked, asker)) return false;
            news.Introduce(asker, to: asked);
            news.Introduce(asked, to: asker);
            pushes.TellOfAnswer(asked, asker, isAccepted: true);
        }
        else if (!HasAsked(asker, asked))
        {
            if (AskedBy(asker, MostWaiting).Count == MostWaiting) return false;
            if (!places.HaveRoomFor(asker, db.All<string?>($"SELECT origin FROM friend_requests WHERE asked = {asked}"), MostWaiting)) return false;
            // Three pests of a school would else take the others' word.
            bool isTold = !friendships.Shuns(asked, asker) && knocks.TryAt(asked, asker, Knock.Friendship);
            if (!isTold && !knocks.TryQuietlyAt(asked, asker, Knock.Friendship)) return false;
            string name = accounts.Get(asker).Name;
            db.Run($"INSERT INTO friend_requests VALUES ({asker}, {asked}, {places.OriginOf(asker)}, {name})");
            // A resident reads no list: whom it doesn't hear it never answers.
            if (!isTold && !accounts.Get(asked).IsResident) return true;
            var face = renown.AskersFor(renown.CircleOf(asked), [(asker, name)])[0];
            sessions.Of(asked).PushFriendRequestReceived(new() { User = face });
            pushes.TellOfRequest(asked, asker, face.Name!);
        }
        return true;
    }

    public SendFriendRequestRes SendFriendRequest(Session caller, SendFriendRequestReq request) =>
        new() { RequestAdded = accounts.Find(request.TargetUserId) is { Id: var asked } && TryAsk(caller.UserId, asked) };

    public AcceptFriendRequestRes AcceptFriendRequest(Session caller, AcceptFriendRequestReq request)
    {
        if (request.TargetUserId is not { } asker) return new() { BecameFriends = false };
        if (HasAsked(asker, caller.UserId) && friendships.CanBegin(asker, caller.UserId))
        {
            Delete(asker, caller.UserId);
            if (friendships.Begin(asker, caller.UserId))
            {
                news.Introduce(caller.UserId, to: asker);
                pushes.TellOfAnswer(asker, caller.UserId, isAccepted: true);
            }
            else TellOfRefusal(asker, caller.UserId);
        }
        // The client forgets the request whatever the answer, so one for which there is no room must not stay.
        TurnDown(asker, caller.UserId);
        return friendships.AreFriends(caller.UserId, asker)
            ? new() { BecameFriends = true, FriendRep = news.RepFor(caller.UserId, asker) }
            : new() { BecameFriends = false };
    }

    public RejectFriendRequestRes RejectFriendRequest(Session caller, RejectFriendRequestReq request)
    {
        if (request.TargetUserId is { } asker && TurnDown(asker, caller.UserId))
            pushes.TellOfAnswer(asker, caller.UserId, isAccepted: false);
        return new();
    }

    public CancelFriendRequestRes CancelFriendRequest(Session caller, CancelFriendRequestReq request)
    {
        Withdraw(caller.UserId, request.TargetUserId);
        return new();
    }

    public RemoveFriendRes RemoveFriend(Session caller, RemoveFriendReq request) =>
        new() { RemovedFriend = request.TargetUserId is { } friend && friendships.End(caller.UserId, friend) };

    public BlockUserRes BlockUser(Session caller, BlockUserReq request)
    {
        if (request.TargetUserId is not { } other || other == caller.UserId || (accounts.Find(other) is null && places.FirstOf(other) is null))
            throw new Refusal("There is nobody to block");
        friendships.Block(caller.UserId, other);
        Withdraw(caller.UserId, other);
        TurnDown(other, caller.UserId);
        return new();
    }

    public BlockUserRes UnblockUser(Session caller, BlockUserReq request)
    {
        if (request.TargetUserId is { } other) friendships.Unblock(caller.UserId, other);
        return new();
    }

    public GetFriendsRes GetFriends(Session caller, GetFriendsReq request) => new() { Friends = news.ListFor(caller.UserId) };

    public GetFriendRequestsRes GetFriendRequests(Session caller, GetFriendRequestsReq request) =>
        new() { FriendRequests = AskersFor(renown.CircleOf(caller.UserId)) };

    public GetSentFriendRequestsRes GetSentFriendRequests(Session caller, GetSentFriendRequestsReq request) =>
        new() { SentFriendRequests = accounts.RepsOf(AskedBy(caller.UserId, MostWaiting)) };

    public GetBlockedUsersRes GetBlockedUsers(Session caller, GetBlockedUsersReq request) => new()
    {
        BlockedUsers = friendships.BlockedByName(caller.UserId).ConvertAll(blocked => Renown.Veil(accounts.RepOf(blocked.Id), blocked.Name)),
    };

    /// <summary>By name, by id, or any resident.</summary>
    public DEBUG_AddFriendRes DEBUG_AddFriend(Session caller, DEBUG_AddFriendReq request)
    {
        var named = request switch
        {
            { FriendName: { Length: > 0 } name } => db.All<string>($"SELECT id FROM accounts WHERE name = {name} COLLATE NOCASE"),
            { TargetUserGuid: { } id } => db.All<string>($"SELECT id FROM accounts WHERE id = {id}"),
            _ => accounts.Residents().ConvertAll(resident => resident.Id),
        };
        List<string> possible = [.. named.Except(request.AvoidThesesUserIds ?? []).Where(id => friendships.CanBegin(caller.UserId, id))];
        // A run of random friends goes on until it is refused.
        if (possible.Count == 0) return request.TargetUserGuid is null ? throw new Refusal("Nobody is left to befriend") : new();

        string friend = luck.Pick(possible);
        friendships.Begin(friend, caller.UserId);
        news.Introduce(caller.UserId, to: friend);
        return new() { Friend = news.RepFor(caller.UserId, friend) };
    }

    private bool HasAsked(string asker, string asked) => db.Any($"SELECT 1 FROM friend_requests WHERE asker = {asker} AND asked = {asked}");

    private bool Delete(string? asker, string? asked) =>
        db.Run($"DELETE FROM friend_requests WHERE asker = {asker} AND asked = {asked}") > 0;

    private void Withdraw(string asker, string? asked)
    {
        if (!Delete(asker, asked)) return;
        sessions.Of(asked!).PushFriendRequestCancelled(new() { User = accounts.RepOf(asker) });
        pushes.TakeBackRequest(asked!, asker);
    }

    /// <summary>False when he hadn't asked.</summary>
    private bool TurnDown(string asker, string asked)
    {
        if (!Delete(asker, asked)) return false;
        TellOfRefusal(asker, asked);
        return true;
    }

    private void TellOfRefusal(string asker, string asked) =>
        sessions.Of(asker).PushFriendRequestRejected(new() { User = accounts.RepOf(asked) });

    private List<UserRep> AskersFor(Renown.Circle reader)
    {
        var waiting = db.All<(string Id, string? Name, string? Origin)>(
            $"SELECT asker, name, origin FROM friend_requests WHERE asked = {reader.UserId} ORDER BY rowid");
        return renown.AskersFor(reader, Places.Told(waiting, asker => asker.Origin).ConvertAll(asker => (asker.Id, asker.Name)));
    }
}
