using Engine;

namespace Game;

/// <summary>An ordinary game on the device, against the computer or between two people.</summary>
public sealed class SinglePlayerGameController : DeviceGameController
{
    [Inject] private readonly TimeoutMultiClock timeoutMultiClock = null!;

    protected override void OnStart()
    {
        timeoutMultiClock.OnTimeout += OnTimeout;
        OpenBoard(then: RollInitialDice);
    }

    private void OnTimeout(int controllerId, bool hard)
    {
        EngineLog.Info($"OnTimeout hard: {hard}");
        if (hard) OnGameWon(GetNextControllerId(controllerId));
    }
}
