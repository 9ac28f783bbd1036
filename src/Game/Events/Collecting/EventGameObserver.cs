using DataGameServer;
using Engine;

namespace Game;

/// <summary>A won online game earns an item in every running event that counts it.</summary>
public sealed class EventGameObserver(
    UniversalEventManager[] managers, GameServerConnection gameServer, NetworkGameDataProvider gameDataProvider)
    : IInitializable, IDisposable
{
    public void Initialize() => gameServer.GameService.OnGameWon += GameService_OnGameWon;

    public void Dispose() => gameServer.GameService.OnGameWon -= GameService_OnGameWon;

    private void GameService_OnGameWon(GameWonEvt won)
    {
        if (gameDataProvider.Data is not { MatchData: { } match } game || won.SeatId != game.MySeatId || won.IsVoid()) return;
        foreach (var manager in managers.Where(manager => manager.IsEventActive && manager.CanEarnItem(match)))
            manager.SendEarnCollectionItemRequest();
    }
}
