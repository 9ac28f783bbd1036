using Engine;

namespace Game;

/// <summary>The services of friends, private games and gifts.</summary>
public static class SocialBinder
{
    public static void Bind(Container project)
    {
        project.BindInterfacesAndSelf<FriendsManager>().Eager();
        project.BindInterfacesAndSelf<FriendsOnlineStateMonitor>().Eager();
        project.BindInterfacesAndSelf<FriendSentRequestsManager>().Eager();
        project.BindInterfacesAndSelf<FriendRequestsManager>().Eager();
        project.Bind<BlockedUsersTracker>().Eager();
        project.Bind<FriendRequestsRejectTracker>().Eager();
        project.Bind<FriendSentRequestsTracker>().Eager();
        project.Bind<FriendGameInvitationState>().Eager();
    }
}
