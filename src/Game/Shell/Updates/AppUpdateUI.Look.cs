using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class AppUpdateUI
{
    public static IEnumerable<SceneObject> Build()
    {
        var store = new GlazedButton { Text = LocText.UPDATE_NOW, Kind = ButtonKind.Lemon };
        var words = new Label { Text = LocText.UPDATE_NOW_TEXT };
        return
        [
            new SceneObject("Installers") { Components = [new CommonSceneInstaller(), new ClearTutorialOnInitialize()] },
            ArrivalLook.Screen(
                new AppUpdateUI { StoreButton = store, Words = words },
                ArrivalLook.Message(
                    "Update", Things.Boat, new Label { Text = LocText.NEW_VERSION_AVAILABLE }, words, ArrivalLook.Actions(store))),
        ];
    }
}
