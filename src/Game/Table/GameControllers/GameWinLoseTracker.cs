using Engine;
using Externals;

namespace Game;

/// <summary>Counts the wins and defeats of the player at this device.</summary>
public sealed class GameWinLoseTracker : IInitializable, IDisposable
{
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly LocalStatsService localStatsService = null!;

    public void Initialize() => gameController.OnControllerWon += Count;

    public void Dispose() => gameController.OnControllerWon -= Count;

    private void Count(int controllerId, WinType winType)
    {
        // Of two players at one device, the first is its owner. Watching others is neither a win nor a defeat.
        if (gameController.Controllers.OfType<ControllerUser>().FirstOrDefault() is not { } owner) return;
        if (gameController is NetworkGameControllerBase { IsVoid: true }) return;
        bool hasWon = gameController.GetController(controllerId) == owner;
        localStatsService.Modify(stats =>
        {
            if (hasWon) (stats.TotalWinCount, stats.ConsecutiveWinCount, stats.ConsecutiveLoseCount) = (stats.TotalWinCount + 1, stats.ConsecutiveWinCount + 1, 0);
            else (stats.TotalLoseCount, stats.ConsecutiveLoseCount, stats.ConsecutiveWinCount) = (stats.TotalLoseCount + 1, stats.ConsecutiveLoseCount + 1, 0);
        });
    }
}
