using Engine;

namespace Game;

/// <summary>The timed events, for the whole program.</summary>
public static class EventsBinder
{
    public static void Bind(Container project)
    {
        project.BindInterfacesAndSelf<GameEventsManager>().Eager();
    }
}
