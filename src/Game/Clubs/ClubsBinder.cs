using Engine;

namespace Game;

/// <summary>The player's club, for the whole program.</summary>
public static class ClubsBinder
{
    public static void Bind(Container project)
    {
        project.BindInterfacesAndSelf<ClubInfoRepresentation>().Eager();
    }
}
