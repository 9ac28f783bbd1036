using DataGameServer;
using Engine;

namespace Game;

/// <summary>Lets the clock follow the turns, where the table has time limits.</summary>
public sealed class TimeoutManager : IInitializable, IDisposable
{
    [Inject] private readonly TimeoutMultiClock timeoutMultiClock = null!;
    [Inject] private readonly GameLaunchSettings gameLaunchSettings = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly GameServerConnection? gameServer = null;

    public void Initialize()
    {
        float soft = gameLaunchSettings.NetworkGameConfig?.SoftTimeoutSecs ?? 0, hard = gameLaunchSettings.NetworkGameConfig?.HardTimeoutSecs ?? 0;
        if (soft == 0 && hard == 0) return;
        timeoutMultiClock.SetTimeoutLimits(soft, hard);
        foreach (var controller in gameController.Controllers) timeoutMultiClock.AddTimer(controller.ControllerId);
        gameServer?.GameService.OnSoftTimeoutReset += ResetSeat;
        gameController.OnControllerTurnAfter += Start;
        gameController.OnControllerWon += Stop;
        gameController.OnControllerTurnDone += Refill;
    }

    public void Dispose()
    {
        gameServer?.GameService.OnSoftTimeoutReset -= ResetSeat;
        gameController.OnControllerTurnAfter -= Start;
        gameController.OnControllerWon -= Stop;
        gameController.OnControllerTurnDone -= Refill;
    }

    private void ResetSeat(SoftTimeoutResetEvt reset) => timeoutMultiClock.ResetSoftTimeout(gameLaunchSettings.GetControllerIdBySeatId(reset.SeatId));

    private void Start(int controllerId, bool isStartTurn) => timeoutMultiClock.StartTimer(controllerId);

    private void Stop(int winner, WinType winType) => timeoutMultiClock.StopTimer();

    private void Refill(int controllerId)
    {
        timeoutMultiClock.StopTimer();
        timeoutMultiClock.ResetSoftTimeout(controllerId);
    }
}
