using DataMainServer;
using DataMainServer.User;
using Engine;

namespace Game;

/// <summary>What the player had before his game was decided: from there the counters of the end dialog set out.</summary>
public sealed class GameKnownRewardsStorage : IInitializable, IDisposable
{
    [Inject] private readonly MainServerConnection mainServerConnection = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly UserRepStorage userRep = null!;
    [Inject] private readonly UserExpRepresentation userExpRepresentation = null!;
    [Inject] private readonly WinPointManager winPointManager = null!;

    public long Coins { get; set; }

    public int Xp { get; set; }

    public int XpToLevelUp { get; set; }

    public int Level { get; set; }

    public int WinPoints { get; set; }

    public void Initialize()
    {
        gameController.OnControllerTurnDone += _ => StoreCurrentData();
        gameController.OnGameStarted += (_, _) => StoreCurrentData();
        mainServerConnection.UserService.OnCoinsChanged += OnCoinsChanged;
        StoreCurrentData();
    }

    public void Dispose() => mainServerConnection.UserService.OnCoinsChanged -= OnCoinsChanged;

    public void StoreCurrentData()
    {
        if (userRep.UserRepData is not { } user) return;
        (Level, Xp, XpToLevelUp) = (userExpRepresentation.Level, userExpRepresentation.Exp, userExpRepresentation.ExpToLevelUp);
        (Coins, WinPoints) = (user.Coins, winPointManager.WinPoints);
    }

    private void OnCoinsChanged(CoinsChangedEvt change)
    {
        if (change.Reason == CoinChangeReason.BET_GAME_START) Coins = change.CoinsAfter;
    }
}
