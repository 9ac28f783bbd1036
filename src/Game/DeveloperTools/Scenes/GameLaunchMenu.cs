/*
 * Offers a column of buttons that start local games, open the offer of the first lesson, or run
 * the sample lesson. Build makes the component and the buttons together, and each button reaches
 * the injected services through that component when it is clicked.
 */
using Engine;
using Externals;
using static Game.DeveloperLook;

namespace Game;

/// <summary>Starts each kind of game that needs no server.</summary>
public sealed class GameLaunchMenu : Component
{
    public const string SceneName = "GameLAUNCHER";

    [Inject] private readonly GameLauncher launcher = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly TutorialState lessons = null!;
    [Inject] private readonly SettingsService settings = null!;

    public static IEnumerable<SceneObject> Build()
    {
        // The services are still null while the scene is being built. The buttons therefore hold
        // lambdas that read the fields at the click; a method taken straight from menu.launcher
        // here would fail.
        var menu = new GameLaunchMenu();
        return Scene("Games on this device", menu, Column(
            1,
            Button("Player against computer", () => menu.launcher.LaunchPlayerVsAI()),
            Button("Two players", () => menu.launcher.LaunchPlayerVsPlayer()),
            Button("Computer against computer", () => menu.launcher.LaunchAIVsAI(randomAI: false)),
            Button("Computer against chance", () => menu.launcher.LaunchAIVsAI(randomAI: true)),
            Button("The first lesson", () => menu.dialogs.CreateDialog(TutorialOfferDialog.Path)),
            Button("What a lesson can do", () =>
                menu.lessons.SetTutorialStages(new SampleLesson(playsWhite: menu.settings.CheckerColor).GetStages(), nameof(SampleLesson)))));
    }
}
