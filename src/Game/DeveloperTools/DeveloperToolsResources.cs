using Engine;
using Externals;

namespace Game;

/// <summary>The developers' own scenes and dialogs.</summary>
public static class DeveloperToolsResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Resources.Register(DialogPreviewerDialog.Path, static () => new Template<DialogSimple>(DialogPreviewerDialog.Build));
        Resources.Register(DebugBoardConfigDialog.Path, static () => new Template<DialogSimple>(DebugBoardConfigDialog.Build));
        Resources.Register(ScratchPanelDebug.Path, static () => new Template<DialogSimple>(ScratchPanelDebug.Build));
    }

    public static void RegisterScenes(SceneLoader scenes)
    {
        scenes.Register(DebugMenuController.SceneName, DebugMenuController.Build);
        scenes.Register(DiceTestController.SceneName, DiceTestController.Build);
        scenes.Register(FirebaseOverrideUI.SceneName, FirebaseOverrideUI.Build);
        scenes.Register(GameLaunchMenu.SceneName, GameLaunchMenu.Build);
        scenes.Register(LibraryDemoScene.SceneName, LibraryDemoScene.Build);
    }
}
