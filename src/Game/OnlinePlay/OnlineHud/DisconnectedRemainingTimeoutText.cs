using DataGameServer;
using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// Tells the player when he will have won against an opponent who doesn't come back, unless that one's reserve ends sooner. After a restart
/// of the server, nobody has won then.
/// </summary>
public sealed class DisconnectedRemainingTimeoutText : Component
{
    /// <summary>Most lines are back by then.</summary>
    private const float ShowDelay = 5, FadeSeconds = 0.25f;

    [Inject] private readonly GameServerConnection gameServer = null!;
    [Inject] private readonly TimeoutMultiClock timeoutMultiClock = null!;
    [Inject] private readonly NetworkGameControllerBase gameController = null!;
    [Inject] private readonly GameLaunchSettings launchSettings = null!;
    private double remainingSecondsBeforeDisconnectionTimeout;
    private int displayedSecondsInt = -1;
    private bool shown, isVoidWithoutHim;

    /// <summary>Switched off at first.</summary>
    public required GroupAlpha Fade { get; init; }

    public required Label Text { get; init; }

    private ControllerNetwork Opponent => (ControllerNetwork)gameController.GetControllerByIndex(1);

    protected override void OnStarted()
    {
        var atJoin = launchSettings.NetworkGameState;
        isVoidWithoutHim = atJoin?.RunningState == GameRunningState.RUNNING
            && (Opponent.SeatId == 0 ? atJoin.GameSeat0 : atJoin.GameSeat1) is { Ready: false };
        gameServer.GameService.OnSeatDisconnected += OnSeatDisconnected;
        gameServer.GameService.OnGameWon += _ => Hide();
        gameServer.GameService.OnSeatConnected += seat =>
        {
            if (seat.SeatId != Opponent.SeatId) return;
            isVoidWithoutHim = false;
            Hide();
        };
    }

    protected override void OnUpdated()
    {
        if (!shown) return;
        if (remainingSecondsBeforeDisconnectionTimeout < 0 || !gameController.HasGameStartEvt) Hide();
        int seconds = (int)remainingSecondsBeforeDisconnectionTimeout;
        remainingSecondsBeforeDisconnectionTimeout -= World.Time.Delta;
        if (seconds == displayedSecondsInt) return;
        Text.Text = Translator.T(
            isVoidWithoutHim ? LocKey.GAMESCENE_INFO_GAME_WAITS_X_SECONDS : LocKey.GAMESCENE_INFO_YOU_WIN_IN_X_SECONDS, displayedSecondsInt = seconds);
    }

    private void OnSeatDisconnected(SeatDisconnectedEvt seat)
    {
        double seconds = seat.RemainingSecondsBeforeDisconnectionTimeout;
        if (seat.SeatId != Opponent.SeatId || seconds <= 0 || seconds > timeoutMultiClock.GetHardTimeLeft(Opponent.ControllerId)) return;
        remainingSecondsBeforeDisconnectionTimeout = seconds;
        if (shown) return;
        Tweens.Kill(Fade);
        (shown, Fade.Alpha, Fade.BlocksPointer, Fade.SceneObject.Active) = (true, 0, false, true);
        Fade.FadeTo(1, FadeSeconds).Ease(Ease.InOutSine).Delay(ShowDelay);
    }

    private void Hide()
    {
        if (!shown) return;
        shown = false;
        Tweens.Kill(Fade);
        Fade.FadeTo(0, FadeSeconds).Ease(Ease.InOutSine).OnComplete(() => Fade.SceneObject.Active = false);
    }
}
