using Engine;
using Externals;

namespace Game;

/// <summary>The most checkers that the player has had off in one game.</summary>
[StoredAs("BearOffData")]
public sealed record BearOffDataJson(int HighestKnownBearOffCount, long LastSaveTimeTicks, string? GameId);

/// <summary>Counts the player's tray in an online game, so that an undo earns nothing twice. The count outlasts a restart.</summary>
public sealed class SelfBearOffBroadcaster_NetworkOnly(GameLaunchSettings settings, GameController game, CheckerMover mover)
    : IInitializable, IDisposable
{
    private const string Key = "BearOffDataJsonPREFS_KEY";

    private static readonly TimeSpan Kept = TimeSpan.FromHours(1);

    public event Action<BearOffDataJson>? OnBearOff;

    public BearOffDataJson BearOffData
    {
        get => field ??= StoredJson.Read<BearOffDataJson>(Key) is { } stored && IsOfThisGame(stored) ? stored : Counted(0);
        private set => StoredJson.Write(Key, field = value);
    }

    private string? GameId => settings.NetworkGameState?.GameId;

    public void Initialize() => mover.OnCheckerPlacedToStack += OnLanded;

    public void Dispose() => mover.OnCheckerPlacedToStack -= OnLanded;

    private bool IsOfThisGame(BearOffDataJson stored) =>
        stored.GameId == GameId && TimeGetter.UtcNow.Ticks - stored.LastSaveTimeTicks < Kept.Ticks;

    private BearOffDataJson Counted(int checkers) => new(checkers, TimeGetter.UtcNow.Ticks, GameId);

    private void OnLanded(GameChecker checker, IGameCheckerStack stack, int count)
    {
        if (stack is not CheckerHomeStack || count <= BearOffData.HighestKnownBearOffCount) return;
        if (game.Controllers.FirstOrDefault(player => player.CheckerColor == checker.Color) is not ControllerUser) return;
        BearOffData = Counted(count);
        OnBearOff?.Invoke(BearOffData);
    }
}

/// <summary>Hands the table's count to the pass. The first one replaces whatever an earlier game has left.</summary>
public sealed class BearOffBroadcasterBridge(SelfBearOffBroadcaster_NetworkOnly broadcaster, BattlePassPointSources points)
    : IInitializable, IDisposable
{
    public void Initialize()
    {
        broadcaster.OnBearOff += points.SetBearOffData;
        points.SetBearOffData(broadcaster.BearOffData);
    }

    public void Dispose() => broadcaster.OnBearOff -= points.SetBearOffData;
}
