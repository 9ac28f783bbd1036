using Engine;

namespace Game;

/// <summary>What the menu keeps while the player is elsewhere.</summary>
public static class MenuBinder
{
    public static void Bind(Container project)
    {
        project.Bind<MenuVisits>();
        project.BindInterfacesAndSelf<PostAdStoreOpen>().Eager();
        project.Bind<RoomInfosRepresentation>();
        project.BindInterfacesAndSelf<MainMenuStartMatchMaking>().Eager();
    }
}
