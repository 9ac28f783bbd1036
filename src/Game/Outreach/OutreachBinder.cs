using Engine;

namespace Game;

/// <summary>Links, reminders and adverts: what lives as long as the program.</summary>
public static class OutreachBinder
{
    public static void Bind(Container project)
    {
        project.Bind<RedirectLinkGetter>();
        project.Bind<DeepLinkManager>().Eager();

        ExternalsAdsBinder.BindProject(project);
    }
}
