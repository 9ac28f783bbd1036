using Engine;
using Externals;

namespace Game;

/// <summary>An ordinary game on the device, against the computer or between two people.</summary>
public sealed class SinglePlayerGameController : DeviceGameController
{
    [Inject] private readonly TimeoutMultiClock timeoutMultiClock = null!;
    [Inject] private readonly DebugConsoleProjectOptions debugOptions = null!;

    protected override void OnStart()
    {
        timeoutMultiClock.OnTimeout += OnTimeout;
        OpenBoard(then: RollInitialDice, debugOptions.DeviceGameBoardFor(GetControllerByIndex(0).CheckerColor));
    }

    protected override void OnUpdated()
    {
        base.OnUpdated();
        if (World.Input.IsHeld(Key.Control) && World.Input.WasPressed(Key.Q) && HearsDeveloperKeys)
            GameLoseAnim.PlayAnimation(static () => { });
    }

    private void OnTimeout(int controllerId, bool hard)
    {
        LogUtil.Log($"OnTimeout hard: {hard}");
        if (hard) OnGameWon(GetNextControllerId(controllerId));
    }
}
