/*
 * Fills the menu's start sequence with what concerns friends. Each method of FriendSteps takes the
 * MenuEntry and adds work to it: opened messages and pending requests go to its Queue, while news
 * of acquaintances and the two suggestions go to Limited with a ShowRequestInfo that says how
 * often they may appear. FriendInvitationDialog holds the condition for the invitation, and
 * OpenChatAndWaitTillClosed is the task that keeps the queue waiting while a conversation is open.
 */
using DataMainServer;
using DataMainServer.GameEvents;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;

namespace Game;

/// <summary>What friends have for a player who enters the menu.</summary>
public static class FriendSteps
{
    private const string OpenChatWithUserIdKey = "pn_ocwuid";
    private const int MostRequestPrompts = 3;

    /// <summary>Each opened message opens its conversation once, not at every return to the menu; then the next is awaited.</summary>
    public static void OpenChatFromPushMessage(MenuEntry entry) => entry.Queue.AddAction(() =>
    {
        var pushes = entry.Get<FirebasePushNotificationHelper>();
        pushes.HandleLastFromHistoryOrNextToCome(OpenChatWithUserIdKey, userId =>
        {
            // Must come before the next wait is set up: a message left in the history would be
            // found again and open the same conversation once more. All messages with this user id
            // go, so three from one friend open one chat.
            pushes.History.RemoveAll(message => message.Data.GetValueOrDefault(OpenChatWithUserIdKey) == userId);
            OpenChatFromPushMessage(entry);
            if (entry.Get<FriendsManager>().Get(userId) is { UserRep: { } friend })
            {
                // At the front, so the chat comes before whatever else still waits in the queue.
                entry.Queue.Insert(0, new OpenChatAndWaitTillClosed(friend));
                return;
            }
            LogUtil.LogError($"Got push-notific for key PushNotification_OpenChatWithUserId, but could not handle {userId}. "
                + "Maybe msg is from someone that is no longer on friendlist?");
        }, entry.Get<StartSequence>().SceneObject);
    });

    public static void ShowKnownPeople(MenuEntry entry)
    {
        // One dialog for each piece of news. Showing it removes the notification, so EveryEntry
        // doesn't repeat it at the next return to the menu.
        foreach (var news in entry.Notifications(PersistentNotificationType.FacebookFriendJoined))
        {
            entry.Limited.AddDialog(
                entry.Dialog<FacebookFriendJoinedDialog>(FacebookFriendJoinedDialog.Path, dialog => dialog.SetNotification(news)),
                ShowRequestInfo.EveryEntry("fbFriendJoined"));
        }
    }

    public static void ShowRequests(MenuEntry entry)
    {
        if (!entry.FreshLaunch) return;
        var requests = entry.Get<FriendRequestsManager>();
        foreach (var user in requests.GetAll().Take(MostRequestPrompts))
        {
            // The check is passed as a function, so it reads the state of the request when it is
            // called, not when the dialog is queued.
            entry.Queue.AddDialog(entry.Dialog<FriendRequestAcceptDialog>(
                FriendRequestAcceptDialog.Path, dialog => dialog.Set(user), isWanted: () => requests.IsFriendRequested(user.UserId)));
        }
    }

    public static void SuggestInviting(MenuEntry entry) => entry.Limited.AddDialog(
        entry.Dialog<DialogFadeTo>(SharingInviteDialog.Path, dialog => dialog.SetFadeOutTransform(entry.Get<FriendsButton>().Rect)),
        ShowRequestInfo.OncePerLaunch("FriendInv", () => FriendInvitationDialog.ShouldShow(entry.Services, entry.FreshLaunch)));

    /// <summary>
    /// The count must exceed the limit: with 190, a player with 190 friends is not asked and one
    /// with 191 is.
    /// </summary>
    public static void SuggestTidying(MenuEntry entry) => entry.Limited.AddDialog(CleanFriendListDialog.SuggestionPath, new ShowRequestInfo(
        WhenToShow.EveryXTimePassed, "FriendLimitCloseSuggestion",
        () => entry.Get<FriendsManager>().Count() > FirebaseRemote.Int(FirebaseRemoteKeys.MinFriendsToShowFriendLimitSuggestion, 190),
        EveryXTimePassed: TimeSpan.FromDays(2)));
}

public static class FriendInvitationDialog
{
    /// <summary>At some starts of the program, unless an event asks for the same.</summary>
    public static bool ShouldShow(Container scene, bool isFreshLaunch) =>
        isFreshLaunch && !scene.Resolve<GameEventsManager>().IsEventActive(GameEventId.IAPOFFER_WEBIMAGE_FRIENDINVITE_V1)
        && scene.Resolve<LocalStatsService>().Stats.AppStartCount is var starts && (starts is 6 or 9 || (starts > 0 && starts % 12 == 0));
}

/// <summary>Holds the start sequence while the player writes to a friend.</summary>
public sealed class OpenChatAndWaitTillClosed(UserRep userRep) : BehaviourTask, IBehaviourTaskAllowMenuClicks
{
    [Inject] private readonly MainMenuFriendsPanel? mainMenuFriendsPanel = null;

    public bool AllowMenuClicks => true;

    public override void Begin() => mainMenuFriendsPanel?.ShowConversation(userRep);

    /// <summary>
    /// Success as soon as the panel is hidden, or at the first tick where there is no panel, so the
    /// queue can't get stuck here.
    /// </summary>
    public override Result Tick(float deltaTime) => mainMenuFriendsPanel is { IsShown: true } ? Result.RUNNING : Result.SUCCESS;
}
