/*
 * Keeps the requests others have sent to the player, and answers them. Server events, a block and
 * the answers to its own calls change the list, which the base class holds. Accepting also adds to
 * FriendsManager.
 */
using DataMainServer.Friends;
using Engine;

namespace Game;

/// <summary>Those who have asked to be the player's friend.</summary>
public sealed class FriendRequestsManager(MainServerConnection mainServer, FriendsManager friendsManager)
    : FriendRequestList, IInitializable
{
    public event FriendRequestDelegate? OnFriendRequestAccept;

    public event FriendRequestDelegate? OnFriendRequestReject;

    /// <summary>
    /// Nothing here unsubscribes, so a second call would handle each event twice.
    /// </summary>
    public void Initialize()
    {
        mainServer.FriendsService.OnFriendRequestReceived += news =>
        {
            // The newcomer is shown at once at the end; the full list fetched below then puts it
            // in its place. A single entry needs no order.
            AddOrUpdate(news.User, notifyObservers: true);
            // A person's request comes before a resident's earlier one. Only the server can tell them apart.
            if (Count() > 1) GetFriendRequests();
        };
        mainServer.FriendsService.OnFriendRequestCancelled += news => Remove(news.User?.UserId, notifyObservers: true);
        friendsManager.OnUserBlocked += userId => Remove(userId, notifyObservers: true);
    }

    public override void GetFriendRequests() =>
        mainServer.FriendsService.GetFriendRequests(new()).NotSettingTargetOnPurpose().OnComplete(answer => Replace(answer.FriendRequests));

    public void AcceptRequest(
        string userId, Action<AcceptFriendRequestRes>? onComplete = null, Action? onFail = null, EngineObject? target = null)
    {
        var caller = new Caller<AcceptFriendRequestRes>(onComplete, onFail, target);
        // The call itself isn't tied to the caller's object, so the lists are updated even if that
        // is gone. Caller ties just the two callbacks to it.
        mainServer.FriendsService.AcceptFriendRequest(new() { TargetUserId = userId }).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                // The friend is added before the request is removed. The other way round,
                // observers such as AddFriendButton would briefly find neither and offer a new
                // request.
                if (answer.BecameFriends) friendsManager.AddOrUpdate(answer.FriendRep, notifyObservers: true);
                // The request goes even if no friendship came of it.
                Remove(userId, notifyObservers: true);
                OnFriendRequestAccept?.Invoke(userId);
                caller.Complete(answer);
            })
            .OnFailed(caller.Fail);
    }

    public void RejectRequest(
        string userId, Action<RejectFriendRequestRes>? onComplete = null, Action? onFail = null, EngineObject? target = null)
    {
        var caller = new Caller<RejectFriendRequestRes>(onComplete, onFail, target);
        mainServer.FriendsService.RejectFriendRequest(new() { TargetUserId = userId }).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                // List, event, then caller: whoever asked finds the request already gone.
                Remove(userId, notifyObservers: true);
                OnFriendRequestReject?.Invoke(userId);
                caller.Complete(answer);
            })
            .OnFailed(caller.Fail);
    }
}
