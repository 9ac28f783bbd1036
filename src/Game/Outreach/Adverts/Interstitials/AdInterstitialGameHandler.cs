using Engine;

namespace Game;

/// <summary>Counts a game towards the next advert, and has that loaded while the game is played.</summary>
public sealed class AdInterstitialGameHandler(
    GameController gameController, AdInterstitialHelper helper, AdInterstitialShowCoordinator coordinator) : IInitializable
{
    public void Initialize() => gameController.OnGameStarted += (_, _) =>
    {
        coordinator.HandleNewGameStarted();
        helper.TryLoadAd();
    };
}
