using System.Globalization;
using DataGameServer;
using Engine;
using Externals;

namespace Game;

/// <summary>Each switch of the board costs more than the one before it in the same game, also after a restart.</summary>
public sealed class BoardSwitchChargesCost(GameLaunchSettings launchSettings)
{
    private static readonly List<int> UsualPrices = [10, 20, 50];

    private readonly GetSetWrapperWithPrefsAndTimeouting<int>? switches = launchSettings.NetworkGameState?.GameId is { } gameId
        ? new(TimeSpan.FromMinutes(20), "BoardSwitchChargesCostKey", gameId, static count => count.ToString(CultureInfo.InvariantCulture),
            static text => int.Parse(text, CultureInfo.InvariantCulture))
        : null;

    /// <summary>Of the board that a player brings to the opening roll.</summary>
    public static int InitialRollCost => FirebaseRemote.Int(FirebaseRemoteKeys.BoardSwitchInitialRollChargesCost, 10);

    public int BoardSwitchesNumberInGame => switches?.Get() ?? 0;

    /// <summary>The price of the next switch.</summary>
    public int Get()
    {
        if (switches is null) return 0;
        var prices = FirebaseRemote.ListInt(FirebaseRemoteKeys.BoardSwitchChargesCostList, UsualPrices) is { Count: > 0 } listed
            ? listed : UsualPrices;
        return prices[Math.Clamp(BoardSwitchesNumberInGame, 0, prices.Count - 1)];
    }

    public void MarkBoardSwitch()
    {
        switches?.Set(BoardSwitchesNumberInGame + 1);
        LogUtil.Log($"MarkBoardSwitch after {BoardSwitchesNumberInGame}");
    }
}

/// <summary>Keeps the limiter of boards at the number of turns that the server tells this seat.</summary>
public sealed class BoardSwitchCooldown : Component
{
    [Inject] private readonly GameLaunchSettings launchSettings = null!;
    [Inject] private readonly GameServerConnection gameServer = null!;

    public SelectableChangesLimiter Limiter { get; } = new() { AutomaticDecrement = false, Cooldowns = [new(1, 0)] };

    protected override void OnStarted()
    {
        Limiter.SetCooldown(launchSettings.NetworkGameState?.CooldownBoardSwitchTurns ?? 0);
        gameServer.GameService.OnActiveBoardIdChanged += OnSwitch;
        gameServer.GameService.OnEndTurn += OnEndTurn;
        gameServer.GameService.OnEndSelfTurn += OnEndSelfTurn;
    }

    protected override void OnDestroyed()
    {
        gameServer.GameService.OnActiveBoardIdChanged -= OnSwitch;
        gameServer.GameService.OnEndTurn -= OnEndTurn;
        gameServer.GameService.OnEndSelfTurn -= OnEndSelfTurn;
    }

    private void OnSwitch(ActiveBoardIdChangedEvt change) => Limiter.SetCooldown(change.NextBoardSwitchCooldown);

    private void OnEndTurn(EndTurnEvt ended) => Take(ended.BoardSwitchCooldown);

    private void OnEndSelfTurn(EndSelfTurnEvt ended) => Take(ended.BoardSwitchCooldown);

    private void Take(BoardSwitchCooldownChangedInfo? change)
    {
        if (change is not null) Limiter.SetCooldown(change.NextBoardSwitchCooldown);
    }
}
