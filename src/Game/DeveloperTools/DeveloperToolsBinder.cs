using Engine;
using Externals;

namespace Game;

/// <summary>The console's pages are bound for everybody; without a console they do nothing.</summary>
public static class DeveloperToolsBinder
{
    public static void Bind(Container project)
    {
        project.BindInterfacesAndSelf<SetServerConnectionSettingsForDevelopers>().Eager();
        project.BindInterfacesAndSelf<MonkeyTesterStarterLocalProject>().Eager();
        project.BindInterfacesAndSelf<DebugConsoleExternalOptions>().Eager();
        project.BindInterfacesAndSelf<DebugConsoleProjectOptions>().Eager();
        project.Bind<DebugPrefsOptions>();
        project.Bind<DEBUG_ChatSpammer>().ToNewObject();
        if (!BuildFlags.IsDebugBuild) return;
        foreach (var collection in Enum.GetValues<DebugConsoleProjectOptions.CollectionIds>())
            project.BindInterfacesAndSelf<CollectionEditorVerifier>().WithId($"{collection}").WithArguments($"{collection}").Eager();
    }

    public static void BindScene(Container scene) => scene.BindInterfacesAndSelf<DebugConsoleExternalSceneOptions>().Eager();

    public static void BindMenu(Container menu) => menu.BindInterfaces<DebugConsoleMainMenuOptions>();

    public static void BindTable(Container table) => table.BindInterfaces<DebugConsoleGameOptions>();
}
