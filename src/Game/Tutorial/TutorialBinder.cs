using Engine;
using Externals;

namespace Game;

/// <summary>What of the tutorial outlives scenes. Its aids are made when they are first asked for.</summary>
public static class TutorialBinder
{
    public static void Bind(Container project)
    {
        project.Bind<TutorialState>();
        project.Bind<TutorialHandController>().ToTemplate(TutorialResources.Hand);
        project.Bind<CircleHighlight>().ToTemplate(TutorialResources.Circle);
    }
}
