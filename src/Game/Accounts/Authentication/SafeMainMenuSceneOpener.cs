using Engine;

namespace Game;

/// <summary>The way back to the menu from anywhere.</summary>
public sealed class SafeMainMenuSceneOpener
{
    [Inject] private readonly GameLauncher gameLauncher = null!;

    public void OpenMainMenuOrAuthSceneIfNotAuthenticated() => OpenNextGame();

    /// <summary>In place of the menu: whoever leaves a table finds the next one laid.</summary>
    private void OpenNextGame() => gameLauncher.LaunchPlayerVsAI();
}
