using Engine;

namespace Game;

/// <summary>What games over the network keep from scene to scene.</summary>
public static class OnlinePlayBinder
{
    public static void Bind(Container project)
    {
        project.Bind<NetworkGameDataProvider>();
    }
}
