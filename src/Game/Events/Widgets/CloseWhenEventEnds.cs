using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>In a dialog that has nothing left to offer once its event is over.</summary>
public sealed class CloseWhenEventEnds(GameEventId kind) : Component
{
    [Inject] private readonly GameEventsManager gameEventsManager = null!;
    [Inject] private readonly IDialog dialog = null!;

    protected override void OnStarted() => gameEventsManager.OnGameEventInfoChanged += Check;

    protected override void OnDestroyed() => gameEventsManager.OnGameEventInfoChanged -= Check;

    private void Check(GameEventsInfo? events)
    {
        if (!gameEventsManager.IsEventActive(kind)) dialog.Withdraw();
    }
}
