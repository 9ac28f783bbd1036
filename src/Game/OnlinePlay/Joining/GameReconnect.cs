using Engine;
using Externals;

namespace Game;

/// <summary>The scene between a lost line and the table.</summary>
public sealed class GameReconnect : Component
{
    public const string SceneName = "GameReconnect";

    [Inject] private readonly DialogManager dialogManager = null!;

    public static IEnumerable<SceneObject> BuildScene() =>
    [
        new SceneObject("Installers") { Components = [new CommonSceneInstaller(), new GameReconnect()] },
        GameViewLook.Floor(),
    ];

    protected override void OnStarted() => dialogManager.CreateDialog(GameReconnectDialog.Path);
}
