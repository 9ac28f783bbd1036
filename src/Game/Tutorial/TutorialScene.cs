using Engine;

namespace Game;

/// <summary>A scene with nothing in it but the start of the first game.</summary>
public sealed class TutorialScene : Component
{
    [Inject] private readonly FirstTimeUserExperienceStarter starter = null!;

    public static IEnumerable<SceneObject> Build() =>
        [new SceneObject("Tutorial") { Components = [new CommonSceneInstaller(), new TutorialScene()] }, GameViewLook.Floor()];

    protected override void OnStarted() => starter.StartGameTutorial();
}
