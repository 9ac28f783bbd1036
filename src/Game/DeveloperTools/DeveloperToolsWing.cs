using Engine;
using Externals;

namespace Game;

/// <summary>The developers' scenes and their console. Its pages are bound for everybody; without a console they do nothing.</summary>
public sealed class DeveloperToolsWing : Wing
{
    public override void Register()
    {
        Dialog(DialogPreviewerDialog.Path, DialogPreviewerDialog.Build);
        Dialog(DebugBoardConfigDialog.Path, DebugBoardConfigDialog.Build);
        Dialog(ScratchPanelDebug.Path, ScratchPanelDebug.Build);
    }

    public override void RegisterScenes(SceneLoader scenes)
    {
        scenes.Register(DebugMenuController.SceneName, DebugMenuController.Build);
        scenes.Register(DiceTestController.SceneName, DiceTestController.Build);
        scenes.Register(FirebaseOverrideUI.SceneName, FirebaseOverrideUI.Build);
        scenes.Register(GameLaunchMenu.SceneName, GameLaunchMenu.Build);
        scenes.Register(LibraryDemoScene.SceneName, LibraryDemoScene.Build);
    }

    public override void Bind(Container project)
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

    public override void BindScene(Container scene) => scene.BindInterfacesAndSelf<DebugConsoleExternalSceneOptions>().Eager();

    public override void BindMenu(Container menu) => menu.BindInterfaces<DebugConsoleMainMenuOptions>();

    public override void BindTable(Container table, GameLaunchSettings settings) => table.BindInterfaces<DebugConsoleGameOptions>();
}
