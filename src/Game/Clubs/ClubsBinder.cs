using Engine;

namespace Game;

/// <summary>The player's club, for the whole program.</summary>
public static class ClubsBinder
{
    public static void Bind(Container project)
    {
        project.BindInterfacesAndSelf<ClubInfoRepresentation>().Eager();
        project.Bind<ClubConversationMessagesCache>().Eager();
        project.Bind<ClubChatInvalidator>();
        project.Bind<LastReadClubMessage>();
        project.BindInterfacesAndSelf<FirstClubJoinRewardDisplayer>().Eager();
    }

    public static void BindMenu(Container menu)
    {
        menu.BindInterfaces<ClubInGameNotifications>().Eager();
    }

    public static void BindTable(Container table) => table.BindInterfaces<ClubInGameNotifications>().Eager();
}
