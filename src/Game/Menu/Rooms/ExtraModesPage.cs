using Engine;
using Externals;

namespace Game;

/// <summary>Page 0 of the menu: every way to play that has no room.</summary>
public sealed partial class ExtraModesPage : Component
{
    [Inject] private readonly GameLauncher gameLauncher = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly FirstTimeUserExperienceStarter tutorialStarter = null!;

    /// <summary>Where the maker shows other games; empty as long as there is no such page.</summary>
    public static string MoreGamesAddress => FirebaseRemote.String(FirebaseRemoteKeys.MoreGamesUrl, "") ?? "";

    private void OnPlayerVsAIClick() => gameLauncher.LaunchPlayerVsAI();

    private void OnPlayerVsPlayerClick() => gameLauncher.LaunchPlayerVsPlayer();

    private void OnTutorialClick() => tutorialStarter.StartGameTutorial();

    private static void OnTarvoloClick() => ZuvoUrlOpener.Open(MoreGamesAddress);
}
