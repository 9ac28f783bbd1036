/*
 * Keeps the player's friends in a dictionary by user id and tells observers when it changes.
 * Initialize ties the server's events to it: changes to one friend go through Change, while new
 * and lost friends go through AddOrUpdate and Remove. The whole list comes from GetFriendsList,
 * called directly or by Tick after ScheduleFriendListRequest, and Replace swaps it in. Blocking,
 * unblocking and removing share Drop, which touches the list only after the server has agreed.
 * Announce and Withdraw show and take back notices, paired by a tag.
 */
using DataMainServer;
using DataMainServer.Friends;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

public delegate void UserDelegate(string userId);

/// <summary>The player's friends: filled at every sign-in, and kept as the server's news and his own doings change them.</summary>
public sealed class FriendsManager(MainServerConnection mainServer, INotificationAudioPlayer sounds) : IInitializable, ITickable
{
    /// <summary>
    /// Filled only by AddOrUpdate, which refuses entries without a UserRep or with an empty id.
    /// That is why other code may read UserRep without a null check.
    /// </summary>
    private readonly Dictionary<string, FriendRep> friends = [];
    /// <summary>
    /// The first is true while a request is under way, the second remembers a wish for another.
    /// Both are needed so that a wish made during a download is not lost.
    /// </summary>
    private bool downloadingFriends, downloadFriendsScheduled;

    /// <summary>Who is a friend may have changed.</summary>
    public event Action? OnFriendsUpdated;

    /// <summary>One friend's coins, level, looks or whereabouts have changed.</summary>
    public event Action<FriendRep>? OnFriendUpdated;

    /// <summary>
    /// Raised only when a single friend is added or replaced with notice. A new list from the
    /// server raises OnFriendsUpdated alone.
    /// </summary>
    public event UserDelegate? OnFriendAddedOrUpdated;

    /// <summary>By the player himself, as are the next two.</summary>
    public event UserDelegate? OnUserBlocked;

    public event UserDelegate? OnUserUnblocked;

    public event UserDelegate? OnFriendRemoved;

    public void Initialize()
    {
        var service = mainServer.FriendsService;
        service.OnFriendCoinsChanged += news => Change(news.UserId, friend => friend.UserRep!.Coins = news.CoinsAfter);
        service.OnFriendLeveledUp += news => Change(news.UserId, friend => friend.UserRep!.Level = news.LevelAfter);
        // The id is read from the new UserRep itself, so news without one finds no friend and
        // can't set UserRep to null.
        service.OnFriendUserRepChanged += news => Change(news.UserRep?.UserId, friend => friend.UserRep = news.UserRep);
        service.OnFriendOnlineState += news =>
        {
            LogUtil.Log($"Friend online state changed - online: {news.Online}.");
            Change(news.UserId, friend => friend.Online = news.Online);
        };
        service.OnFriendRequestAccepted += news =>
        {
            AddOrUpdate(news.Friend, notifyObservers: true);
            Announce(news.Friend?.UserRep, LocKey.FRIEND_REQUEST_ACCEPTED, InGameNotificationType.POSITIVE);
            Analytics.Event("FriendRequestAccepted");
        };
        service.OnFriendRequestReceived += news =>
        {
            Announce(news.User, LocKey.FRIEND_REQUEST_RECEIVED, InGameNotificationType.CHAT);
            sounds.FriendRequest();
        };
        // Needs the same key as the notice for the received request, since the key is part of the
        // tag by which the notice is found.
        service.OnFriendRequestCancelled += news => Withdraw(news.User, LocKey.FRIEND_REQUEST_RECEIVED);
        service.OnFriendRequestRejected += news =>
        {
            Announce(news.User, LocKey.FRIEND_REQUEST_REJECTED, InGameNotificationType.NEGATIVE);
            Analytics.Event("FriendRequestRejected");
        };
        // Here the other player ended the friendship, so only OnFriendsUpdated is raised and not
        // OnFriendRemoved.
        service.OnFriendRemoved += news =>
        {
            LogUtil.Log($"You ware remove from friends by: {news.UserId}");
            Remove(news.UserId, notifyObservers: true);
        };
        mainServer.UserStateSharingService.OnFriendStateChanged += news =>
        {
            LogUtil.Log($"Friend state changed - state {news.State?.State}.");
            Change(news.UserId, friend => friend.UserState = news.State);
        };
    }

    public void Tick()
    {
        if (!downloadFriendsScheduled || downloadingFriends) return;
        // Cleared before the request starts. A wish made while the answer is awaited sets it again
        // and leads to one more request afterwards; several wishes before one tick make a single
        // request.
        downloadFriendsScheduled = false;
        GetFriendsList();
    }

    public FriendRep? Get(string? userId) => userId is null ? null : friends.GetValueOrDefault(userId);

    /// <summary>Not a copy. Each has its <see cref="FriendRep.UserRep"/>.</summary>
    public IReadOnlyCollection<FriendRep> GetAll() => friends.Values;

    public bool IsYourFriend(string? userId) => Get(userId) is not null;

    public bool IsFriendOnline(string? userId) => Get(userId) is { Online: true };

    public int Count() => friends.Count;

    /// <summary>
    /// A friend without a usable id is dropped silently, and one already known is replaced as a
    /// whole. The list is changed before the events, so observers find the new entry.
    /// </summary>
    public void AddOrUpdate(FriendRep? friend, bool notifyObservers)
    {
        if (friend?.UserRep?.UserId is not { Length: > 0 } userId) return;
        friends[userId] = friend;
        if (!notifyObservers) return;
        OnFriendsUpdated?.Invoke();
        OnFriendAddedOrUpdated?.Invoke(userId);
    }

    /// <summary>
    /// Adds each one silently and then tells once, even when nothing was added. A null list counts
    /// as empty, and friends not in it stay.
    /// </summary>
    public void AddOrUpdate(IEnumerable<FriendRep>? many, bool notifyObservers)
    {
        foreach (var friend in many ?? []) AddOrUpdate(friend, notifyObservers: false);
        if (notifyObservers) OnFriendsUpdated?.Invoke();
    }

    /// <summary>
    /// With notifyObservers, observers are told even if the id was null or not in the list.
    /// </summary>
    public void Remove(string? userId, bool notifyObservers)
    {
        if (userId is not null) friends.Remove(userId);
        if (notifyObservers) OnFriendsUpdated?.Invoke();
    }

    public void RemoveAll(bool notifyObservers)
    {
        friends.Clear();
        if (notifyObservers) OnFriendsUpdated?.Invoke();
    }

    /// <summary>Observers hear of it once.</summary>
    public void Replace(IEnumerable<FriendRep>? all)
    {
        // Silent, so that observers never see the list empty between the two steps. If the given
        // list is null, the result is an empty one, and they are told of that.
        RemoveAll(notifyObservers: false);
        AddOrUpdate(all, notifyObservers: true);
    }

    /// <summary>In the next frame in which no request for the list is under way.</summary>
    public void ScheduleFriendListRequest() => downloadFriendsScheduled = true;

    public void GetFriendsList()
    {
        // A call during a download is dropped, not remembered; ScheduleFriendListRequest is the
        // way to get a fresh list after it.
        if (downloadingFriends) return;
        downloadingFriends = true;
        mainServer.FriendsService.GetFriends(new GetFriendsReq()).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                LogUtil.Log("On friend list updated.");
                // Reset before Replace, so that an observer of the new list can already ask for
                // another. The failure branch resets it too, or no list could be loaded again.
                downloadingFriends = false;
                Replace(answer.Friends);
            })
            .OnFailed(() => downloadingFriends = false);
    }

    public void BlockUser(string userId, Action<BlockUserRes>? onComplete = null, Action? onFail = null, EngineObject? target = null) =>
        Drop(mainServer.FriendsService.BlockUser(new() { TargetUserId = userId }), userId, new(onComplete, onFail, target),
            () => OnUserBlocked?.Invoke(userId), "UserBlocked");

    public void UnblockUser(string userId, Action<BlockUserRes>? onComplete = null, Action? onFail = null, EngineObject? target = null) =>
        Drop(mainServer.FriendsService.UnblockUser(new() { TargetUserId = userId }), userId, new(onComplete, onFail, target),
            () => OnUserUnblocked?.Invoke(userId), "UserUnblocked");

    public void RemoveFriend(
        string userId, Action<RemoveFriendRes>? onComplete = null, Action? onFail = null, EngineObject? target = null) =>
        Drop(mainServer.FriendsService.RemoveFriend(new() { TargetUserId = userId }), userId, new(onComplete, onFail, target),
            () => OnFriendRemoved?.Invoke(userId), "FriendRemoved");

    /// <summary>A toast with the other player's face.</summary>
    internal static void Announce(UserRep? user, string key, InGameNotificationType type)
    {
        if (user is null) return;
        InGameNotificationManagerSingleton.DisplayNotification(
            Translator.T(key, user.GetLocalizationFixedName()), TagOf(user, key), notificationType: type, extraData: user);
    }

    /// <summary>Takes back a notice that is no longer true.</summary>
    internal static void Withdraw(UserRep? user, string key)
    {
        if (user is not null) InGameNotificationManagerSingleton.HideNotificationTag(TagOf(user, key), clearAllScheduled: true);
    }

    /// <summary>
    /// The user id keeps notices of the same kind about two players apart, so withdrawing one
    /// leaves the other.
    /// </summary>
    private static string TagOf(UserRep user, string key) => $"{key} {user.UserId}";

    /// <summary>
    /// Order matters on success: the friend leaves the list first, so handlers of the specific
    /// event and the caller's callback already find him gone. Unblocking passes here too; somebody
    /// who is not in the list makes Remove change nothing, but OnFriendsUpdated is still raised. On
    /// failure the list stays as it was and only the caller hears of it.
    /// </summary>
    private void Drop<TAnswer>(RpcCall<TAnswer> call, string userId, Caller<TAnswer> caller, Action tell, string analyticsEvent) =>
        call.NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                Remove(userId, notifyObservers: true);
                tell();
                caller.Complete(answer);
                Analytics.Event(analyticsEvent);
            })
            .OnFailed(caller.Fail);

    /// <summary>
    /// News about somebody who is not in the list is ignored. The change is applied before the
    /// event, so observers read the new values from the same object.
    /// </summary>
    private void Change(string? userId, Action<FriendRep> change)
    {
        if (Get(userId) is not { } friend) return;
        change(friend);
        OnFriendUpdated?.Invoke(friend);
    }
}
