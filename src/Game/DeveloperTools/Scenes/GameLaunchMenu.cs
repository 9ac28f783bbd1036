using Engine;
using static Game.DeveloperLook;

namespace Game;

/// <summary>Starts each kind of game that needs no server.</summary>
public sealed class GameLaunchMenu : Component
{
    public const string SceneName = "GameLAUNCHER";

    [Inject] private readonly GameLauncher launcher = null!;

    public static IEnumerable<SceneObject> Build()
    {
        var menu = new GameLaunchMenu();
        return Scene("Games on this device", menu, Column(
            1,
            Button("Player against computer", () => menu.launcher.LaunchPlayerVsAI()),
            Button("Two players", () => menu.launcher.LaunchPlayerVsPlayer()),
            Button("Computer against computer", () => menu.launcher.LaunchAIVsAI(randomAI: false)),
            Button("Computer against chance", () => menu.launcher.LaunchAIVsAI(randomAI: true)),
            Button("The first lesson", () => menu.launcher.LaunchTutorial())));
    }
}
