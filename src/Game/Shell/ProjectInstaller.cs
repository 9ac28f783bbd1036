/*
 * Prepares stored times, preferences, translation, HTTP and the data store, and only then binds
 * the externals and each wing, so that bindings can rely on them.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The services that live as long as the program.</summary>
public static class ProjectInstaller
{
    public static void InstallBindings(Container project)
    {
        StoredTimes.SetRight();
        GameInitialize.InitializeZuvoPlayerPrefs();
        GameInitialize.InitializeTranslator();
        GameInitialize.InitializeHttpClientConfig();
        GameInitialize.InitializeDataStore();

        ExternalsProjectBinder.Bind(project);
        foreach (var wing in Wings.All) wing.Bind(project);
    }
}
