/*
 * Keeps the requests the player has sent and that are still open. SendFriendRequest adds to the
 * list once the server agrees; an acceptance, a rejection, a block or CancelFriendRequest takes
 * the entry out. GetFriendRequests replaces the whole list with the server's.
 */
using DataMainServer;
using DataMainServer.Friends;
using Engine;
using Externals;

namespace Game;

/// <summary>Those whom the player has asked to be his friend, and who have yet to answer.</summary>
public sealed class FriendSentRequestsManager(MainServerConnection mainServer, FriendsManager friendsManager)
    : FriendRequestList, IInitializable
{
    /// <summary>Also when the server has turned the request down.</summary>
    public event FriendRequestDelegate? OnFriendRequestSent;

    public event FriendRequestDelegate? OnFriendRequestCanceled;

    /// <summary>
    /// Meant to run once, as each call adds its handlers again. They remove by id, and an id that
    /// isn't listed raises no event.
    /// </summary>
    public void Initialize()
    {
        mainServer.FriendsService.OnFriendRequestAccepted += news => Remove(news.Friend?.UserRep?.UserId, notifyObservers: true);
        mainServer.FriendsService.OnFriendRequestRejected += news => Remove(news.User?.UserId, notifyObservers: true);
        friendsManager.OnUserBlocked += userId => Remove(userId, notifyObservers: true);
    }

    public override void GetFriendRequests() => mainServer.FriendsService.GetSentFriendRequests(new()).NotSettingTargetOnPurpose()
        .OnComplete(answer => Replace(answer.SentFriendRequests));

    public void SendFriendRequest(
        UserRep user, Action<SendFriendRequestRes>? onComplete = null, Action? onFail = null, EngineObject? target = null)
    {
        // Wraps the callbacks with their target, so the server call can go on without it and the
        // list stays right after the caller's object is gone.
        var caller = new Caller<SendFriendRequestRes>(onComplete, onFail, target);
        mainServer.FriendsService.SendFriendRequest(new() { TargetUserId = user.UserId }).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                // A refusal arrives here as a completed answer and leaves the list alone; onFail
                // is for a call that failed. The caller has to look at RequestAdded himself, as
                // AskingButtons does.
                if (answer.RequestAdded)
                {
                    // The whole user is stored, not just the id, so the list can show him without
                    // asking the server.
                    AddOrUpdate(user, notifyObservers: true);
                    Analytics.Event("FriendRequestSent");
                }
                OnFriendRequestSent?.Invoke(user.UserId!);
                caller.Complete(answer);
            })
            .OnFailed(caller.Fail);
    }

    public void CancelFriendRequest(
        string userId, Action<CancelFriendRequestRes>? onComplete = null, Action? onFail = null, EngineObject? target = null)
    {
        var caller = new Caller<CancelFriendRequestRes>(onComplete, onFail, target);
        mainServer.FriendsService.CancelFriendRequest(new() { TargetUserId = userId }).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                // Any completed answer removes the entry, whatever it says; a failed call leaves
                // it listed.
                Remove(userId, notifyObservers: true);
                Analytics.Event("FriendRequestCanceled");
                OnFriendRequestCanceled?.Invoke(userId);
                caller.Complete(answer);
            })
            .OnFailed(caller.Fail);
    }
}
