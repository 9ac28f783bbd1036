/*
 * Builds the scene for a version that is too old: an object with the installers, and a screen with
 * a message and one button. That same button is handed to AppUpdateUI, which makes it open the
 * store.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class AppUpdateUI
{
    public static IEnumerable<SceneObject> Build()
    {
        var store = new GlazedButton { Text = LocText.UPDATE_NOW, Kind = ButtonKind.Lemon };
        return
        [
            new SceneObject("Installers") { Components = [new CommonSceneInstaller(), new ClearTutorialOnInitialize()] },
            ArrivalLook.Screen(
                new AppUpdateUI { StoreButton = store },
                ArrivalLook.Message(
                    "Update", Things.Boat, LocText.NEW_VERSION_AVAILABLE, LocText.UPDATE_NOW_TEXT, ArrivalLook.Actions(store))),
        ];
    }
}
