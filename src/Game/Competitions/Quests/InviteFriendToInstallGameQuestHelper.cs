using DataMainServer.PersistentNotifications;
using DataMainServer.Quests;
using Engine;

namespace Game;

/// <summary>Counts a friend who has come into the game as soon as the news arrives.</summary>
public sealed class InviteFriendToInstallGameQuestHelper(PersistentNotificationsManager notifications, QuestManager questManager)
    : IInitializable, IDisposable
{
    public void Initialize() => notifications.OnNotificationReceived += Count;

    public void Dispose() => notifications.OnNotificationReceived -= Count;

    private void Count(PersistentNotification notification)
    {
        if (notification.Type is PersistentNotificationType.FriendInvitationJoined or PersistentNotificationType.FacebookFriendJoined)
            questManager.HandleQuestEvent(QuestType.INVITE_FRIEND_TO_INSTALL);
    }
}
