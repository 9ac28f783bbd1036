using DataGameServer;
using Engine;

namespace Game;

/// <summary>In a blitz game every second counts, so the server is told when the first turn's clock began to run on this device.</summary>
public sealed class BlitzTimeStartRequest : IInitializable, IDisposable
{
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly Container diContainer = null!;
    [Inject] private readonly GameServerConnection? gameServerConnection = null;
    [Inject] private readonly ClientServerUtcTimeCorrector clientServerUtcTimeCorrector = null!;

    public void Initialize()
    {
        if (BlitzTimerView.ShouldUseBlitzTimer(diContainer)) gameController.OnControllerTurnAfter += Tell;
    }

    public void Dispose() => gameController.OnControllerTurnAfter -= Tell;

    private void Tell(int controllerId, bool isStartTurn)
    {
        if (!isStartTurn || !BlitzTimerView.ShouldUseBlitzTimer(diContainer)) return;
        gameServerConnection?.GameService.StartBlitzTimeoutCounting(new StartBlitzTimeoutCountingMsg
        {
            ClientSideCountdownStartTicksUtc = clientServerUtcTimeCorrector.NowServerTime.Ticks,
        });
    }
}
