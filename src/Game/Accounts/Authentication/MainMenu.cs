using Engine;
using Externals;

namespace Game;

/// <summary>The player is back in the menu: his last table is forgotten, and his friends see where he is.</summary>
public sealed class MainMenu : ZuvoBehaviour
{
    [Inject] private readonly UserWinCountTracker userWinCountTracker = null!;
    [Inject] private readonly GameSceneSetup gameSceneSetup = null!;
    [Inject] private readonly UserStateSharing userStateSharing = null!;

    protected override void OnCreated()
    {
        userWinCountTracker.Reset();
        gameSceneSetup.Reset();
    }

    protected override void OnStarted() => userStateSharing.SetMenuState();
}
