/*
 * Registers the services of friends, private games and gifts in three containers: the project's,
 * the menu's and the table's. Menu and table each bind their own TableEntrance and their own
 * handler for invitations, FriendGameInvitationInMenu or FriendGameInvitationInGame.
 */
using Engine;

namespace Game;

/// <summary>The services of friends, private games and gifts.</summary>
public static class SocialBinder
{
    public static void Bind(Container project)
    {
        // Those marked Eager don't wait until somebody asks for them. That matters for services
        // that react to events, which would miss whatever came before their creation.
        project.BindInterfacesAndSelf<FriendsManager>().Eager();
        project.BindInterfacesAndSelf<FriendsOnlineStateMonitor>().Eager();
        project.BindInterfacesAndSelf<FriendSentRequestsManager>().Eager();
        project.BindInterfacesAndSelf<FriendRequestsManager>().Eager();
        project.Bind<BlockedUsersTracker>().Eager();
        project.Bind<FriendRequestsRejectTracker>().Eager();
        project.Bind<FriendSentRequestsTracker>().Eager();
        project.Bind<FriendGameInvitationState>().Eager();
        project.Bind<ConversationPanelGetter>();
        project.BindInterfacesAndSelf<FacebookFriendsAfterLogin>().Eager();
        project.Bind<GiftSpriteList>().ToResource(GiftSpriteList.Path);
    }

    public static void BindMenu(Container menu)
    {
        menu.Bind<TableEntrance>();
        menu.Bind<MainMenuFriendsPanel>().ToSceneComponent().Eager();
        menu.Bind<FriendsButton>().ToSceneComponent();
        menu.Bind<FriendGameInvitationInMenu>().ToNewObject().Eager();
    }

    /// <summary>A lesson isn't disturbed: an invitation waits for the menu.</summary>
    public static void BindTable(Container table, GameLaunchSettings settings)
    {
        table.Bind<TableEntrance>();
        // The return stands after TableEntrance, so a lesson can still resolve that but gets
        // neither the waiting display nor the invitation handler.
        if (settings.GameType == GameType.TUTORIAL) return;
        table.Bind<FriendlyGameWaitingUI>().ToTemplate(new Template<FriendlyGameWaitingUI>(FriendlyGameWaitingUI.Build)).Eager();
        table.Bind<FriendGameInvitationInGame>().ToNewObject().Eager();
    }
}
